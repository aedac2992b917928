/** The switches of this application with their defaults: none so far. */
export const flags = {};
