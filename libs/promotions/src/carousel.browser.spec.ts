import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { provideTestTexts } from '@wv/testing';
import { page } from 'vitest/browser';
import { FeaturedProductCarouselComponent } from './featured-product-carousel';

it('shows an offer whose picture is broken', async () => {
  TestBed.configureTestingModule({ providers: [provideRouter([]), provideTestTexts()] });
  const fixture = TestBed.createComponent(FeaturedProductCarouselComponent);
  const offer = { title: 'A {amount} bonus', amount: 30, currency: 'USD', imageUrl: 'data:image/png;base64,AAAA' };
  fixture.componentRef.setInput('featuredProductCards', [{ ...offer, relativeActionUrl: '/webinars' }]);
  await expect.element(page.getByRole('link', { name: 'A $30 bonus' })).toHaveAttribute('href', '/webinars');
});
