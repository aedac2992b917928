import { Service, signal } from '@angular/core';
import { IMG_BB_API_KEY, IMG_BB_URL } from '@wv/domains/shared/config';
import * as z from 'zod/mini';

const answerSchema = z.object({ success: z.boolean(), data: z.object({ url: z.string() }) });

/** Hands pictures to the image host, and keeps their links for the report that is under way. */
@Service()
export class BugReportImageUploadService {
  private readonly links = signal<readonly string[]>([]);
  readonly imagesUrl = this.links.asReadonly();

  /** Past the requests' usual way, which would add the client's session. */
  async uploadImage(picture: string): Promise<string> {
    const body = new FormData();
    body.append('key', IMG_BB_API_KEY);
    body.append('image', picture.slice(picture.indexOf(',') + 1));
    const answer = await fetch(IMG_BB_URL, { method: 'POST', body });
    const { success, data } = z.parse(answerSchema, await answer.json());
    if (!success) throw new Error('Failed to upload image');
    this.links.update((links) => [...links, data.url]);
    return data.url;
  }

  clearImagesState(): void {
    this.links.set([]);
  }
}
