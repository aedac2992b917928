export { type Suggestion } from './autocomplete-overlay';
export * from './autocomplete-overlay.service';
