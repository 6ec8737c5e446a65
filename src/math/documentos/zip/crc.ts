const TABLA = Int32Array.from({ length: 256 }, (_, n) => {
  let c = n;
  for (let k = 0; k < 8; k++) c = c & 1 ? 0xedb88320 ^ (c >>> 1) : c >>> 1;
  return c;
});

/** The checksum that archives keep of each part. */
export function crc32(datos: Uint8Array): number {
  let c = -1;
  // by index and in whole numbers of 32 bits: a big workbook unfolds to 30 MB
  for (let i = 0; i < datos.length; i++) c = TABLA[(c ^ datos[i]!) & 0xff]! ^ (c >>> 8);
  return ~c >>> 0;
}
