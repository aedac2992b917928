import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { SrcSetDirective } from '../offered/src-set.directive';

@Component({
  imports: [SrcSetDirective],
  template: '<img alt="" wvIonSrcSet="coin" [scales]="scales" /><div wvIonBgSrcSet="wheel" [scales]="scales"></div>',
})
class Reward {
  readonly scales = ['1x', '2x'];
}

it('names one file for each density', () => {
  const fixture = TestBed.createComponent(Reward);
  fixture.detectChanges();
  const [picture, banner] = fixture.nativeElement.children;
  expect([picture.getAttribute('src'), picture.getAttribute('srcset')]).toEqual(['coin.webp', 'coin.webp 1x,coin-2x.webp 2x']);
  expect(banner.style.backgroundImage).toBe('image-set(url("wheel.webp") 1x, url("wheel-2x.webp") 2x)');
});
