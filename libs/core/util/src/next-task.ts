/** Lets the browser answer taps before the work goes on: a phone takes half a second for what it would do in one go. */
export const nextTask = (): Promise<void> => new Promise((resolve) => setTimeout(resolve, 0));
