/** The first prices come first: until then, nothing below them is fetched. */
export const afterPrices = (): Promise<unknown> => new Promise((resolve) => setTimeout(resolve, 2000));
