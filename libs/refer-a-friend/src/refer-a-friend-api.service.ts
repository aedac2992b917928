import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import { Gateway, getVzReferenceId } from '@wv/core/data-access';
import type { Observable } from 'rxjs';
import {
  type HistoryEntry,
  HistoryResponseSchema,
  type Invitation,
  type NotifyResponse,
  NotifyResponseSchema,
  ParticipantResponseSchema,
} from './referral-records';

const { raf } = API.loyalty;

@Service()
export class ReferAFriendApiService {
  private readonly gateway = inject(Gateway);

  getParticipant() {
    return this.gateway.get(raf.participantV2, ParticipantResponseSchema, {
      tag: '[Loyalty][RaF] Failed to fetch participant',
    });
  }

  /** Both days as "yyyy-MM-dd"; they belong to the period. */
  getHistory(firstDay: string, lastDay: string): Observable<HistoryEntry[]> {
    return this.gateway.get(raf.history, HistoryResponseSchema, {
      tag: '[Loyalty][RaF] Failed to fetch history',
      query: { 'from-date': firstDay, 'to-date': lastDay },
    });
  }

  /** The answer names one result for each invitation, in their order. */
  sendEmailInvites(invitations: readonly Invitation[]): Observable<NotifyResponse> {
    return this.gateway.post(raf.notify, NotifyResponseSchema, {
      tag: '[Loyalty][RaF] Failed to send email invites',
      reference: getVzReferenceId(), // browsers repeat a request whose line breaks
      body: invitations,
    });
  }
}
