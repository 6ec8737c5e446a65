/**
 * Moves one shared position through the bytes of an equation, so the returned functions must be
 * called in the order in which the fields are stored. Reading or skipping past the end throws, and
 * the two limits stop damaged input from being taken for endless names or numbers.
 */
const MAX_NOMBRE = 4096;
const MAX_CIFRAS = 64;

/** What the bytes of an equation are made of, read one after another: numbers, names and settings. */
export function lectorDeBytes(b: Uint8Array) {
  let i = 0;
  const byte = (): number => {
    if (i >= b.length) throw new Error('se acaba antes de tiempo');
    return b[i++]!;
  };
  // The low byte comes first: 1, 2 gives 1 + 256 * 2 = 513.
  const u16 = (): number => byte() + 256 * byte();
  const uint = (): number => {
    const corto = byte();
    return corto === 255 ? u16() : corto;
  };
  const salta = (n: number): void => {
    if (i + n > b.length) throw new Error('se acaba antes de tiempo');
    i += n;
  };
  const cadena = (): void => {
    for (let n = 0; byte() !== 0; n++) if (n >= MAX_NOMBRE) throw new Error('nombre demasiado largo');
  };
  const empuje = (): void => {
    const [dx, dy] = [byte(), byte()];
    // 128 in both announces four more bytes.
    if (dx === 128 && dy === 128) salta(4);
  };
  const regla = (): void => salta(3 * byte());
  const preferencias = (): void => {
    byte();
    for (let vez = 0; vez < 2; vez++) {
      // Each byte holds two digits, and 15 ends a value. If the high half ends the last value, the
      // low half is ignored.
      for (let quedan = byte(), cifras = 0; quedan > 0; ) {
        const dos = byte();
        for (const cifra of [dos >> 4, dos & 15]) {
          if (quedan === 0) break;
          if (cifra === 15) [quedan, cifras] = [quedan - 1, 0];
          else if (++cifras > MAX_CIFRAS) throw new Error('preferencias dañadas');
        }
      }
    }
    for (let estilos = byte(); estilos > 0; estilos--) if (byte() !== 0) byte();
  };

  return {
    ...{ byte, u16, uint, salta, cadena, empuje, regla, preferencias },
    /** Everything was read. */
    acabado: (): boolean => i === b.length,
  };
}
