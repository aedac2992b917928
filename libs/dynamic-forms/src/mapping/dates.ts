import { parseISO } from 'date-fns';
import { buildDateValidators } from '../checks/date-checks';
import { DatePickerMaskPattern, type FormElement } from '../description/form-description';
import { FormFieldType } from '../description/form-field-type';
import { toDisplayDate } from '../description/server-date';
import { type Step, answer, as, hooks, props, required } from './steps';

const readDay = (day?: string) => (day ? parseISO(day) : undefined);

const bounds: Step = props(({ date_min: min, date_max: max }) => ({
  dateMin: readDay(min),
  dateMax: readDay(max),
  maskPattern: DatePickerMaskPattern.DEFAULT,
}));

const rules: Step = ({ element }) => {
  const { dateValidators, dateMessages } = buildDateValidators(element);
  return { props: { validators: dateValidators }, messages: dateMessages };
};

export const date: Step[] = [
  as(() => FormFieldType.Date),
  answer,
  ({ element: { value, placeholder }, information: { translate } }) => ({
    defaultValue: typeof value === 'string' ? toDisplayDate(value) : '',
    props: { placeholder: placeholder || translate('onboarding_common_selectAdate') },
  }),
  bounds,
  required,
  rules,
  hooks('js_value'),
];

const toRangeText = ({ value }: FormElement) => {
  const { start, end } = (value ?? {}) as { start?: string; end?: string };
  return start && end ? `${toDisplayDate(start)} - ${toDisplayDate(end)}` : '';
};

export const dateRange: Step[] = [
  as(() => FormFieldType.DateRange),
  answer,
  ({ element, information: { translate } }) => ({
    defaultValue: toRangeText(element),
    props: {
      startPlaceholder: translate('onboarding_common_selectFromDate'),
      endPlaceholder: translate('onboarding_common_selectToDate'),
    },
  }),
  bounds,
  required,
  rules,
];
