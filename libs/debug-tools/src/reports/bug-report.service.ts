import { Injector, Service, effect, inject } from '@angular/core';
import { environment, settings } from '@wv/core/config';
import { Logger } from '@wv/core/data-access';
import { loadScript } from '@wv/core/util';
import { DialogService } from '@wv/design-system/dialog';
import { UserStore } from '@wv/domains/shared/user';
import { BugReportImageUploadService } from './image-upload.service';
import { injectReportDetails } from './report-details';

interface Report {
  session: { description?: string };
}

/** What the bug-report service's script puts on the page. */
interface BugKit {
  setOptions(options: object): void;
  /** Begins a report. */
  trigger(): void;
}

interface OutsideTools {
  birdeatsbug?: BugKit;
  FS?: (command: 'getSessionAsync', options: { format: 'url.now' }) => Promise<string>;
  showBebModal?: () => void;
}

/** The kit's own mark of a dialog that lets the focus go. */
const FREE_FOCUS = 'ion-disable-focus-trap';

/** Lets testers report a fault, with a picture if they like. Clients don't get any of this. */
@Service()
export class BugReportService {
  private readonly dialogs = inject(DialogService);
  private readonly pictures = inject(BugReportImageUploadService);
  private readonly user = inject(UserStore);
  private readonly logger = inject(Logger);
  private readonly injector = inject(Injector);
  private readonly describe = injectReportDetails();
  private readonly page = globalThis as OutsideTools;
  /** A link to the moment at which the report began. */
  private replay?: string;
  private released?: Element;

  async init(): Promise<void> {
    if (!environment.enableBirdeatsbug) return;
    this.page.showBebModal = () => void this.openModal();
    try {
      await loadScript(settings.bugReportScript);
      this.setUp();
    } catch (error) {
      this.logger.warn('[CORE][BugReports] loading', error);
    }
  }

  /** First the picture, then the report itself. */
  async openModal(): Promise<void> {
    if (!environment.enableBirdeatsbug) return;
    const { UploaderComponent } = await import('./uploader');
    const { data: isWanted } = await this.dialogs.openDialog<boolean>(UploaderComponent, {}, { cssClass: 'birdeatsbug-modal' });
    if (isWanted) this.page.birdeatsbug?.trigger();
  }

  private setUp(): void {
    const kit = this.page.birdeatsbug;
    if (!kit) return;
    effect(() => kit.setOptions({ user: { email: this.user.email() ?? '' }, ui: { previewScreen: { email: 'required' } } }), {
      injector: this.injector,
    });
    kit.setOptions({
      hooks: {
        afterTrigger: () => this.begin(),
        beforeUpload: (report: Report) => this.complete(report),
        afterClose: () => this.end(),
      },
    });
  }

  private async begin(): Promise<void> {
    // The service's own dialogs need the focus.
    this.released = [...document.querySelectorAll('ion-modal:not(.overlay-hidden)')].at(-1);
    this.released?.classList.add(FREE_FOCUS);
    this.replay = await this.page.FS?.('getSessionAsync', { format: 'url.now' }).catch(() => undefined);
  }

  private async complete(report: Report): Promise<Report> {
    const words = report.session.description?.trim();
    const details = await this.describe(this.replay);
    report.session.description = words ? `${words}\n\n${details}` : details;
    return report;
  }

  private end(): void {
    this.released?.classList.remove(FREE_FOCUS);
    this.released = undefined;
    this.pictures.clearImagesState();
  }
}
