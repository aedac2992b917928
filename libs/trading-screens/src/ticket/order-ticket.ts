import { Component, ElementRef, computed, inject, linkedSignal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormsModule } from '@angular/forms';
import { TranslocoPipe, TranslocoService } from '@jsverse/transloco';
import { getDecimals } from '@qk/trading-math';
import { ButtonComponent } from '@wv/design-system/button';
import { DialogService } from '@wv/design-system/dialog';
import { DropdownComponent } from '@wv/design-system/dropdown';
import { SegmentButtonComponent, SegmentComponent } from '@wv/design-system/segment';
import { SkeletonComponent } from '@wv/design-system/skeleton';
import { TabButtonComponent } from '@wv/design-system/tab-button';
import { ToggleComponent } from '@wv/design-system/toggle';
import {
  AccountFigures,
  OpenPositionsStore,
  OrderDirection,
  OrderFormPresetStore,
  PendingOrdersStore,
  TickRequestSource,
  TradingDesk,
  differenceInPips,
  followPrices,
  getUniqueSymbolsWithIntermediates,
  SymbolsStore,
} from '@wv/domains/shared/client-trading/data-access';
import { MoneyPipe, PnlValueComponent } from '@wv/domains/shared/ui';
import { NotificationController } from '@wv/domains/shared/ui-features/notification';
import { UserStore } from '@wv/domains/shared/user';
import { IncrementalInputComponent } from './incremental-input';
import { InstrumentTerms } from './instrument-terms';
import { OneClickDialog } from './one-click.dialog';
import { OrderButtonsComponent } from './order-buttons';
import { OrderDraft } from './order-draft';
import { SendButtonComponent } from './send-button';
import { TargetsComponent } from './targets';
import { TicketService } from './ticket.service';
import { VALIDITIES } from './validity';
import { volumePresets } from './volume-presets';
import { VolumeWorthComponent } from './volume-worth';
