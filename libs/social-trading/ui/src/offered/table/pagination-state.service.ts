import { Service } from '@angular/core';
import { BehaviorSubject } from 'rxjs';

export interface PaginationRecord {
  id?: string;
  currentPage?: number;
}

/** Which page of which list the client has come to. */
@Service()
export class PaginationStateService {
  readonly change = new BehaviorSubject<unknown>(null);
  private readonly records = new Map<string, PaginationRecord>();

  /** The record whose id came last. */
  get pipeArgs(): PaginationRecord | null {
    return [...this.records.values()].at(-1) ?? null;
  }

  set pipeArgs(record: PaginationRecord) {
    if (record.id) this.records.set(record.id, record);
  }

  getInstance(id: string): PaginationRecord | undefined {
    return this.records.get(id);
  }

  getCurrentPage(id: string): number {
    return this.records.get(id)?.currentPage || 1;
  }

  reset(): void {
    this.records.clear();
  }
}
