import { Service, inject } from '@angular/core';
import type { LoggerTransport, QkLogLevel } from '@qk/libraries';
import { getDeviceId, getNativePlugin } from '@wv/core/util';
import { timer } from 'rxjs';
import { ServerTimeService } from '../server-time.service';
import { ignoreFailure } from './log-record';

/** 45 minutes, in ms: how often the server's time is written to the log file. */
export const POLL_DELAY = 2_700_000;

interface LogFileManager {
  store(entry: { logLevel: QkLogLevel; message: string; context: unknown }): Promise<void>;
  setCustomAttribute(attribute: { name: string; value: unknown }): Promise<void>;
  setServerTime(options: { time: Date }): Promise<void>;
  sendStoredLogs(mail: { mailSubject: string; mailBody: string; toRecipients: string[] }): Promise<unknown>;
}

export interface StoredLogsMail {
  toRecipients: string[];
  profileId?: string | number;
  tradingAccountId?: string | number;
}

/** The log file that the phone keeps and can mail to support. In a browser there is none, and nothing happens. */
@Service()
export class FileLoggerTransport implements LoggerTransport {
  private readonly serverTime = inject(ServerTimeService);
  private readonly file = getNativePlugin<LogFileManager>('LogFileManager');

  readonly isKept = !!this.file;

  /** Runs for the life of the page. */
  init(): void {
    if (this.file) timer(0, POLL_DELAY).subscribe(() => this.setServerTime(this.serverTime.getDate()));
  }

  log(logLevel: QkLogLevel, message: string, context: unknown): void {
    this.file?.store({ logLevel, message, context }).catch(ignoreFailure);
  }

  setCustomAttribute(name: string, value: unknown): void {
    this.file?.setCustomAttribute({ name, value }).catch(ignoreFailure);
  }

  setServerTime(time: Date): void {
    this.file?.setServerTime({ time }).catch(ignoreFailure);
  }

  async sendStoredLogs({ toRecipients, profileId = '', tradingAccountId = '' }: StoredLogsMail): Promise<unknown> {
    if (!this.file) return { status: 'success' };
    const lines = [`DeviceId: ${getDeviceId() ?? ''}`, `ProfileId: ${profileId}`, `TradingAccountId: ${tradingAccountId}`, ''];
    const mailBody = `\n\n${lines.map((line) => `\n    ${line}`).join('')}`;
    return this.file.sendStoredLogs({ mailSubject: 'Device Logs', mailBody, toRecipients });
  }
}
