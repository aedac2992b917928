import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import { Gateway } from '@wv/core/data-access';
import type { Observable } from 'rxjs';
import * as z from 'zod/mini';

/** The team that answers a question. */
export const AskQuestionDepartment = { Support: 'support', Validation: 'validation' } as const;
export type AskQuestionDepartment = (typeof AskQuestionDepartment)[keyof typeof AskQuestionDepartment];

/** The application that a question comes from. */
export const AskQuestionOrigin = { MembersArea: 'Members Area', PwaMa: 'PWA MA' } as const;

export interface Question {
  subject: string;
  message: string;
  files?: readonly File[];
}

/** In ms: three files of 2 MB over a poor mobile line. */
const LONGEST_UPLOAD = 300_000;

/** Sends clients' questions to the broker's people. */
@Service()
export class AskQuestionApiService {
  private readonly gateway = inject(Gateway);

  /** @param onProgress Hears what share has been sent, from 0 to 1. */
  contactDepartment(
    department: AskQuestionDepartment,
    { subject, message, files = [] }: Question,
    onProgress?: (share: number) => void,
  ): Observable<unknown> {
    const body = new FormData();
    for (const [name, text] of Object.entries({ department, subject, message, origin: AskQuestionOrigin.PwaMa }))
      body.append(name, text);
    for (const file of files) body.append('files', file);
    const call = { tag: '[CORE] Failed to send email to support', body, timeout: LONGEST_UPLOAD, onProgress };
    return this.gateway.post(API.clientSupport.sendEmail, z.unknown(), call);
  }
}
