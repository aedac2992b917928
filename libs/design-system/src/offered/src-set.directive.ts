import { Directive, computed, input } from '@angular/core';

/** One picture in several densities: "coin" stands for "coin.webp", "coin-2x.webp" and so on. */
@Directive({
  selector: 'img[wvIonSrcSet], [wvIonBgSrcSet]',
  host: {
    '[attr.srcset]': 'sources()',
    '[attr.src]': 'wvIonSrcSet() ? nameFile(wvIonSrcSet()) : null',
    '[style.background-image]': 'background()',
  },
})
export class SrcSetDirective {
  /** The picture's address without its ending. */
  readonly wvIonSrcSet = input('');
  readonly wvIonBgSrcSet = input('');
  readonly extension = input('webp');
  readonly scales = input(['1x']);

  protected readonly sources = computed(() => this.list(this.wvIonSrcSet(), (file) => file));
  protected readonly background = computed(() => {
    const files = this.list(this.wvIonBgSrcSet(), (file) => `url(${file})`);
    return files && `image-set(${files})`;
  });

  protected nameFile(base: string, scale = '1x'): string {
    return `${base}${scale === '1x' ? '' : `-${scale}`}.${this.extension()}`;
  }

  private list(base: string, write: (file: string) => string): string | null {
    if (!base) return null;
    return this.scales()
      .map((scale) => `${write(this.nameFile(base, scale))} ${scale}`)
      .join(',');
  }
}
