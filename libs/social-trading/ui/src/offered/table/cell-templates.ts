import { NgTemplateOutlet } from '@angular/common';
import { Component, type TemplateRef, inject, viewChild } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { RouterLink } from '@angular/router';
import { TranslocoPipe, TranslocoService } from '@jsverse/transloco';
import { getAssetsPath, ltrIsolate } from '@wv/core/util';
import { BadgeComponent } from '@wv/design-system/badge';
import { ButtonComponent } from '@wv/design-system/button';
import { CheckboxComponent } from '@wv/design-system/checkbox';
import { IconComponent as SheetIcon } from '@wv/design-system/icon';
import { ProgressBarComponent } from '@wv/design-system/progress-bar';
import { InvestorAccountAccessControlDirective } from '@wv/social-trading/core/users';
import { SmallCurveComponent } from '../../curve';
import { LivePriceComponent, SymbolComponent, writeNumber } from '../../figures';
import {
  AvatarBadgeWrapperComponent,
  AvatarComponent,
  IconComponent,
  PersonComponent,
  RankComponent,
  RiskComponent,
  SlideToggleComponent,
  StrategyHiddenByRulesComponent,
  TooltipComponent,
} from '../../pieces';
import { type CellContext, type Row, type TableColumn, valueOf } from '../../table/column';
import { decimalsOf, digitsOf, writeAmount, writeDate, writeShare } from './cell-texts';

type CellTemplate = TemplateRef<CellContext>;

/**
 * The named cells of all tables. A page places this once and gives its columns what they need:
 * `cellTemplate: this.cells().currency()`.
 */
@Component({
  selector: 'common-table-cell-templates',
  imports: [
    AvatarBadgeWrapperComponent,
    AvatarComponent,
    BadgeComponent,
    ButtonComponent,
    CheckboxComponent,
    FormsModule,
    IconComponent,
    InvestorAccountAccessControlDirective,
    LivePriceComponent,
    NgTemplateOutlet,
    PersonComponent,
    ProgressBarComponent,
    RankComponent,
    RiskComponent,
    RouterLink,
    SheetIcon,
    SlideToggleComponent,
    SmallCurveComponent,
    StrategyHiddenByRulesComponent,
    SymbolComponent,
    TooltipComponent,
    TranslocoPipe,
  ],
  templateUrl: './cell-templates.html',
  styleUrl: './cell-templates.css',
})
export class TableCellTemplatesComponent {
  readonly badge = viewChild.required<CellTemplate>('badge');
  readonly percentage = viewChild.required<CellTemplate>('percentage');
  readonly buttonAction = viewChild.required<CellTemplate>('buttonAction');
  readonly text = viewChild.required<CellTemplate>('text');
  readonly customTranslationHeader = viewChild.required<CellTemplate>('customTranslationHeader');
  readonly checkbox = viewChild.required<CellTemplate>('checkbox');
  readonly checkCircle = viewChild.required<CellTemplate>('checkCircle');
  readonly slideToggle = viewChild.required<CellTemplate>('slideToggle');
  readonly editStrategy = viewChild.required<CellTemplate>('editStrategy');
  readonly shareStrategy = viewChild.required<CellTemplate>('shareStrategy');
  readonly currency = viewChild.required<CellTemplate>('currency');
  readonly campaign = viewChild.required<CellTemplate>('campaign');
  readonly name = viewChild.required<CellTemplate>('name');
  readonly number = viewChild.required<CellTemplate>('number');
  readonly numberOrOpen = viewChild.required<CellTemplate>('numberOrOpen');
  readonly investorsProgressBar = viewChild.required<CellTemplate>('investorsProgressBar');
  readonly date = viewChild.required<CellTemplate>('date');
  readonly dateOrOpen = viewChild.required<CellTemplate>('dateOrOpen');
  readonly symbol = viewChild.required<CellTemplate>('symbol');
  readonly countryFlag = viewChild.required<CellTemplate>('countryFlag');
  readonly livePrice = viewChild.required<CellTemplate>('livePrice');
  readonly position = viewChild.required<CellTemplate>('position');
  readonly username = viewChild.required<CellTemplate>('username');
  readonly oneLine = viewChild.required<CellTemplate>('oneLine');
  readonly isHiddenByRules = viewChild.required<CellTemplate>('isHiddenByRules');
  readonly strategyUser = viewChild.required<CellTemplate>('strategyUser');
  readonly riskScore = viewChild.required<CellTemplate>('riskScore');
  readonly areaChart = viewChild.required<CellTemplate>('areaChart');
  readonly leaderboardPerformanceChart = this.areaChart;
  readonly information = viewChild.required<CellTemplate>('information');
  readonly copyStrategy = viewChild.required<CellTemplate>('copyStrategy');
  readonly strategyType = viewChild.required<CellTemplate>('strategyType');
  readonly avatar = viewChild.required<CellTemplate>('avatar');
  readonly icon = viewChild.required<CellTemplate>('icon');
  readonly investmentType = viewChild.required<CellTemplate>('investmentType');
  readonly rankingsChart = this.areaChart;
  readonly buySell = viewChild.required<CellTemplate>('buySell');
  readonly tpsl = viewChild.required<CellTemplate>('tpsl');
  readonly expand = viewChild.required<CellTemplate>('expand');
  readonly hofProfile = viewChild.required<CellTemplate>('hofProfile');
  readonly simpleText = viewChild.required<CellTemplate>('simpleText');
  readonly currencyInfo = this.simpleText;

  private readonly texts = inject(TranslocoService);
  protected readonly isolate = ltrIsolate;
  protected readonly decimalsOf = decimalsOf;
  protected readonly digitsOf = digitsOf;
  protected readonly writeAmount = writeAmount;
  protected readonly writeDate = (value: unknown, pattern?: string) => writeDate(value, this.texts.getActiveLang(), pattern);
  protected readonly writeNumber = writeNumber;
  protected readonly writeShare = writeShare;

  protected flagOf(country: string): string {
    return getAssetsPath(`flags/${country.toUpperCase()}.svg`, 'host');
  }

  protected labelOf(row: Row, value: unknown, column: TableColumn): string {
    const key = column.translationKey?.(row);
    return key ? this.texts.translate(key) : String(value ?? '');
  }

  /** Put together so that no page loads all texts of that name. */
  protected commonText(value: unknown): string {
    return value ? this.texts.translate(['common', value].join('.')) : '';
  }

  protected classesFor(own: string, value: unknown, column: TableColumn): string {
    return [own, column.className, value].filter(Boolean).join(' ');
  }

  protected toneOf(value: unknown): string {
    const sign = Math.sign(Number(value));
    return sign > 0 ? 'text-pricePositive' : sign < 0 ? 'text-priceNegative' : 'text-priceNeutral';
  }

  protected numberOf(row: Row, value: unknown, column: TableColumn): string {
    const text = writeNumber(value, digitsOf(column, row), column.positiveNegative);
    const { defaultValue = '', formatter, bypassTranslation } = column;
    if (text) return formatter ? formatter(text) : text;
    return (defaultValue && !bypassTranslation ? this.texts.translate(defaultValue) : defaultValue) || '0';
  }

  /** "1.0950 / 1.0700", or nothing without targets. */
  protected targetsOf(row: Row, column: TableColumn): string {
    const targets = ['tp', 'sl'].map((name) => valueOf(row, name) || null); // 0 is no target
    const { formatter = (text: string) => text } = column;
    return targets.some(Boolean) ? targets.map((price) => formatter(writeNumber(price, digitsOf(column, row)))).join('/') : '';
  }

  protected isDisabled(row: Row, column: TableColumn): boolean {
    return !!column.disabled && !!valueOf(row, column.disabled.prop);
  }
}
