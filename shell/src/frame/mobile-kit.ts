// The kit starts with this file.
export { mobileKit } from '@wv/design-system/mobile-kit';
