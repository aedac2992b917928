import { countFilters, readFilters } from './filters';

const read = (address: string) => readFilters(new URLSearchParams(address));

it('reads the filters of an address, and passes over what it does not know', () => {
  expect(read('')).toEqual({
    list: '',
    period: '1Y',
    risk: [],
    category: [],
    maxFee: '',
    maxMinimum: '',
    sort: 'largestDrop',
    order: 'asc',
    search: '',
  });
  expect(read('list=lowFees&risk=HIGH&risk=LOW&risk=huge&category=forex&sort=result&search=%20wind%20')).toMatchObject({
    list: 'lowFees',
    risk: ['LOW', 'HIGH'],
    category: ['forex'],
    sort: 'result',
    order: 'desc',
    search: 'wind',
  });
  expect(read('list=constructor&period=9Y&sort=password&order=up&maxFee=0')).toEqual(read(''));
  expect(countFilters(read('risk=LOW&maxFee=10&list=lowFees'))).toBe(2);
});
