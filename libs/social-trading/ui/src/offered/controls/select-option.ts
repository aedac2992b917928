export interface SelectOption {
  value: unknown;
  label: string;
}
