const turn = (from: string, to: string) => (date: string) => date.split(from).reverse().join(to);

/** "yyyy-MM-dd" as "dd/MM/yyyy". */
export const toDisplayDate = turn('-', '/');
/** "dd/MM/yyyy" as "yyyy-MM-dd". */
export const toServerDate = turn('/', '-');
