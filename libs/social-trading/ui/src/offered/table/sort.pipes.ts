import { Pipe, type PipeTransform } from '@angular/core';

/** A copy in the order of one property: `{{ rows | sort: 'rank' : 'asc' }}`. Without a direction the largest comes first. */
@Pipe({ name: 'sort' })
export class SortPipe implements PipeTransform {
  transform<T extends object>(list: readonly T[] = [], key?: keyof T, direction?: string): readonly T[] {
    if (!list.length || !key) return list;
    const turn = direction === 'asc' ? 1 : -1;
    return list.toSorted((a, b) => turn * (Number(a[key] > b[key]) - Number(a[key] < b[key])));
  }
}

/** A copy in the order that a comparison gives. */
@Pipe({ name: 'sortBy' })
export class SortByPipe implements PipeTransform {
  transform<T>(list: readonly T[] = [], comparison: (a: T, b: T) => number): readonly T[] {
    return list.toSorted(comparison);
  }
}
