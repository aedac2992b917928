// Apart, so that the drawing is loaded with the first code.
export { drawQrCode } from '@wv/design-system/qr-code';
