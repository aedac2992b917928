import type { ConfigOption } from '@ngx-formly/core';
import { CollapseExpandWrapper } from './collapse-expand.wrapper';
import { EditPositionHeaderField } from './edit-position-header.field';
import { IncrementBoxSmallField } from './increment-box-small.field';
import { IncrementTpslField } from './increment-tpsl.field';
import { OrderByField } from './order-by.field';
import { ActionWrapper, BorderWrapper } from './plain.wrappers';
import { WvStopLossField, WvTakeProfitField } from './wv-target.fields';

/** For forms of others that trade or sort. */
export const moreTicketFields: ConfigOption = {
  types: [
    { name: 'edit-position-header', component: EditPositionHeaderField },
    { name: 'increment-box-small', component: IncrementBoxSmallField },
    { name: 'increment-tpsl', component: IncrementTpslField },
    { name: 'order-by', component: OrderByField },
    { name: 'wv-take-profit', component: WvTakeProfitField },
    { name: 'wv-stop-loss', component: WvStopLossField },
  ],
  wrappers: [
    { name: 'action', component: ActionWrapper },
    { name: 'border', component: BorderWrapper },
    { name: 'collapse-expand', component: CollapseExpandWrapper },
  ],
};
