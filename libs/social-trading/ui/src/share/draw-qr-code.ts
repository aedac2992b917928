// In a file of its own, so that it is only loaded with the first code.
export { drawQrCode } from '@wv/design-system/qr-code';
