export const isValueDefined = <T>(value: T): value is NonNullable<T> => value != null;
