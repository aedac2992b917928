import { encode } from 'uqr';

/** In px of the picture, for each module of the code: sharp on any screen, and in a message. */
const MODULE = 12;

/** The address of a PNG: that is what clipboards take. It is drawn here, and goes to nobody else. */
export function drawQrCode(text: string): string {
  const { data, size } = encode(text, { ecc: 'M', border: 4 });
  const canvas = document.createElement('canvas');
  canvas.width = canvas.height = size * MODULE;
  const pen = canvas.getContext('2d');
  if (!pen) throw new Error('This browser draws no pictures');
  // Cameras need dark on light, in the dark theme too.
  pen.fillStyle = 'white';
  pen.fillRect(0, 0, canvas.width, canvas.height);
  pen.fillStyle = 'black';
  data.forEach((row, y) => row.forEach((isDark, x) => isDark && pen.fillRect(x * MODULE, y * MODULE, MODULE, MODULE)));
  return canvas.toDataURL('image/png');
}
