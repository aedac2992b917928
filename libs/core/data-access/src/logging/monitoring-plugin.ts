import { getNativePlugin } from '@wv/core/util';

/** The native monitoring agent of the phone shell. */
export interface MonitoringPlugin {
  recordError(entry: {
    name: string;
    message: string;
    stack: string;
    isFatal: boolean;
    attributes: Record<string, unknown>;
  }): Promise<void>;
  logAll(entry: { error: string; attributes: Record<string, unknown> }): Promise<void>;
  setAttribute(attribute: { name: string; value: string }): Promise<void>;
  recordMetric(metric: { name: string; category: string; value: number }): Promise<void>;
}

export const getMonitoringPlugin = () => getNativePlugin<MonitoringPlugin>('NewRelicCapacitorPlugin');
