import { Component, computed, signal, viewChild } from '@angular/core';
import { scaleOf } from '../charts';
import { TableCellTemplatesComponent } from '../offered/table/cell-templates';
import type { TableColumn } from './column';
import { TableComponent } from './table';

const curveOf = (rise: number, swing: number) =>
  Array.from({ length: 60 }, (_, at) => (rise * at) / 60 + swing * Math.sin(at / 4) - swing * Math.cos(at / 9));

const strategies = [
  { name: 'Baltic Carry', username: 'elina.kask', country: 'EE', risk: 'LOW', curve: curveOf(14, 0.8), hof: true },
  {
    name: 'Quantitative Mean Reversion on Major Currency Pairs',
    username: 'm.vandenberghe',
    country: 'BE',
    risk: 'MEDIUM',
    curve: curveOf(7, 2),
  },
  { name: 'Aurora', username: 's.nieminen', country: 'FI', risk: 'LOW', curve: curveOf(10, 1), isPasswordProtected: true },
  { name: 'Gold Breakout', username: 'f.amadori', country: 'IT', risk: 'HIGH', curve: curveOf(-10, 6) },
].map((row, at) => ({
  ...row,
  result: row.curve.at(-1),
  investors: 2381 - at * 500,
  commission: 15 + at,
  minimum: 250 * (at + 1),
  isSubscribed: at === 1,
  since: '2024-01-05',
}));

@Component({
  selector: 'st-table-gallery',
  imports: [TableCellTemplatesComponent, TableComponent],
  template: `
    <common-table-cell-templates />
    <div style="overflow-x: auto">
      <div style="inline-size: 1080px">
        <common-table
          [columns]="columns()"
          [defaultSorts]="[{ prop: 'result', dir: 'desc' }]"
          [rowHeight]="76"
          [rows]="strategies"
        />
        <small>Details, the client's own row, cells that act</small>
        <common-table
          [columns]="acting()"
          [expandedContent]="details"
          [expandedRowHeight]="60"
          [rowClass]="tint"
          [rowExpandable]="always"
          [rows]="rows"
        />
      </div>
    </div>
    <ng-template #details let-row>Details of {{ row.username }}</ng-template>
    <div class="grid">
      <common-table [columns]="columns()">Nobody has joined yet</common-table>
      <common-table [columns]="columns()" [loadingIndicator]="true" />
    </div>
  `,
})
export default class TableGallery {
  private readonly cells = viewChild.required(TableCellTemplatesComponent);
  protected readonly strategies = strategies;
  protected readonly columns = computed((): TableColumn[] => [
    { prop: 'name', name: 'Strategy', cellTemplate: this.cells().strategyUser(), width: 300, showBadge: (row) => 'hof' in row },
    { prop: 'risk', name: 'Risk', cellTemplate: this.cells().riskScore(), width: 100 },
    {
      prop: 'curve',
      name: 'One year',
      cellTemplate: this.cells().areaChart(),
      width: 140,
      sortable: false,
      scale: scaleOf(strategies.map(({ curve }) => curve)),
    },
    {
      prop: 'result',
      name: 'Result',
      cellTemplate: this.cells().percentage(),
      width: 100,
      isFigure: true,
      isDividedBy100: true,
      positiveNegative: true,
    },
    { prop: 'investors', name: 'Investors', cellTemplate: this.cells().number(), width: 90, isFigure: true },
    {
      prop: 'minimum',
      name: 'Minimum',
      cellTemplate: this.cells().currency(),
      width: 90,
      isFigure: true,
      currency: 'USD',
      digits: '1.0-0',
    },
    { prop: 'copy', name: '', cellTemplate: this.cells().copyStrategy(), width: 120, isFigure: true, canCopyStrategy: true },
  ]);
  protected readonly price = signal(1.08734);
  protected readonly rows = [
    {
      rank: 1,
      profile: { username: 'Yuki Tanabe' },
      side: 'buy',
      symbol: 'EURUSD',
      price: this.price,
      digits: 5,
      tp: 1.1,
      sl: 1.07,
      state: 'Open',
      country: 'JP',
      isOn: true,
    },
    {
      rank: 2,
      profile: { username: 'carlos.m' },
      side: 'sell',
      symbol: 'XAUUSD',
      price: 2341.17,
      digits: 2,
      state: '',
      country: 'ES',
      isOn: false,
    },
    {
      rank: 14,
      profile: { username: 'Elena Marin' },
      side: 'buy',
      symbol: '#GER40',
      price: 18423.6,
      digits: 1,
      state: 'Closed',
      country: 'RO',
      isOn: true,
      isHiddenByRules: true,
    },
  ];
  protected readonly acting = computed((): TableColumn[] => [
    { prop: 'checked', name: '', cellTemplate: this.cells().checkbox(), width: 30 },
    { prop: 'rank', name: 'Trader', cellTemplate: this.cells().hofProfile(), width: 200 },
    { prop: 'symbol', name: 'Instrument', cellTemplate: this.cells().symbol(), width: 120 },
    { prop: 'side', name: 'Side', cellTemplate: this.cells().buySell(), width: 70 },
    { prop: 'price', name: 'Price', cellTemplate: this.cells().livePrice(), width: 90, isFigure: true },
    { prop: 'tp', name: 'Targets', cellTemplate: this.cells().tpsl(), width: 130, click: () => undefined },
    { prop: 'state', name: 'State', cellTemplate: this.cells().badge(), width: 80 },
    { prop: 'country', name: '', cellTemplate: this.cells().countryFlag(), width: 50 },
    { prop: 'isOn', name: 'Public', cellTemplate: this.cells().slideToggle(), width: 80 },
    {
      prop: 'id',
      name: '',
      cellTemplate: this.cells().buttonAction(),
      width: 80,
      isFigure: true,
      action: { type: 'closePosition', onClick: () => undefined },
    },
  ]);
  protected readonly always = () => true;
  protected readonly tint = (row: object) => ('rank' in row && row.rank === 14 ? 'mine' : '');

  constructor() {
    setInterval(() => this.price.update((price) => price + (Math.random() - 0.5) / 1000), 700);
  }
}
