/** Workers have no page, and some code that they share with one asks. */
declare var document: { querySelector(place: string): { textContent: string } | null } | undefined;
