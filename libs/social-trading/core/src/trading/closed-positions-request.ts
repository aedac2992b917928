import { type Filter, removeEmptyValues } from '@wv/social-trading/core/gateway';

type Fields = Partial<
  Record<'accountId' | 'perPage' | 'page', number> &
    Record<'subscriptionId' | 'from' | 'to', string> & { symbols: readonly string[] }
>;

/** Which closed positions a page asks for. */
export class ClosedPositionsRequest {
  private constructor(private readonly fields: Fields) {}

  static create(fields: Fields): ClosedPositionsRequest {
    return new ClosedPositionsRequest(fields);
  }

  /** The same question for another page. */
  atPage(page: number): ClosedPositionsRequest {
    return new ClosedPositionsRequest({ ...this.fields, page });
  }

  /** One parameter for each symbol. */
  getRequestParams(): Filter {
    const { symbols, ...fields } = this.fields;
    return removeEmptyValues<Filter[string]>({ ...fields, 'symbols[]': symbols });
  }
}
