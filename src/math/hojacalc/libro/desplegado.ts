const FICHA = 0x0201_4b50;
const MAX_DESPLEGADO = 700 * 1_048_576;

/** A small file can unfold to gigabytes. Its own list of contents tells how much there is in it. */
export function revisaTamano(bytes: Uint8Array): void {
  const vista = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  let total = 0;
  for (let i = bytes.indexOf(0x50); i >= 0 && i + 46 <= bytes.length; i = bytes.indexOf(0x50, i + 1)) {
    if (vista.getUint32(i, true) === FICHA) total += vista.getUint32(i + 24, true);
  }
  if (total > MAX_DESPLEGADO) {
    throw new Error(`desplegado ocuparía ${Math.round(total / 1_048_576)} MB, demasiado para abrirlo aquí.`);
  }
}
