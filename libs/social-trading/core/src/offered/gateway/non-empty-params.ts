import { type Filter, removeEmptyValues } from '../../gateway/filters';

export const NonEmptyParams = (params: Filter = {}) => (Object.keys(params).length ? removeEmptyValues(params) : null);
