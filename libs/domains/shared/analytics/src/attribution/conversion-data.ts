import { usableHeaders } from './header-values';

/** What the attribution service tells of the link that brought a client, with the headers that carry it. */
const HEADERS = {
  affId: ['vz-aff-id'],
  affIdTs: ['vz-aff-id-timestamp'],
  campaignId: ['vz-campaign-id'],
  clickId: ['vz-click-id'],
  clickIdTs: ['vz-click-id-timestamp'],
  rafId: ['vz-raf-id'],
  rafIdTs: ['vz-raf-id-timestamp'],
  gId: ['vz-google-id'],
  gIdTs: ['vz-google-id-timestamp'],
  refererUrl: ['Referer', 'vz-referer-url'],
  aff_debug: ['vz-aff-debug'],
};

export type ConversionData = Partial<Record<keyof typeof HEADERS, string>>;

/** The service tells much more than we need. */
export const readConversionData = (attributes: Record<string, unknown>): ConversionData =>
  Object.fromEntries(
    Object.entries(attributes).flatMap(([name, value]) => (name in HEADERS && value ? [[name, String(value)]] : [])),
  );

export const mapConversionDataToVzHeaders = (data: ConversionData): Record<string, string> =>
  usableHeaders(
    Object.fromEntries(
      Object.entries(readConversionData(data)).flatMap(([name, value]) =>
        HEADERS[name as keyof ConversionData].map((header) => [header, value]),
      ),
    ),
  );
