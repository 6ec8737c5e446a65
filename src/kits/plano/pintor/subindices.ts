/** A piece of a text, above or below the line. */
export interface TrozoTexto {
  t: string;
  sub: boolean;
}

const LETRA = 'A-Za-zÀ-ÖØ-öø-ÿΑ-Ωα-ωµ';
const SUBINDICE = new RegExp(`([${LETRA}])_(?:\\{([^{}]*)\\}|([A-Za-z0-9]+))`, 'g');

/** Splits "v_0 (t)" and "x_{max}" at their subscripts. An underscore that belongs to none stays as written. */
export function trozosSub(texto: unknown): TrozoTexto[] {
  const t = texto === null || texto === undefined ? '' : String(texto);
  const trozos: TrozoTexto[] = [];
  let desde = 0;
  const llano = (hasta: number): void => {
    const trozo = t.slice(desde, hasta);
    // The lowered letters already keep the bracket away.
    trozos.push({ t: trozos.at(-1)?.sub && trozo.startsWith(' (') ? trozo.slice(1) : trozo, sub: false });
  };
  for (const hallado of t.matchAll(SUBINDICE)) {
    llano(hallado.index + 1);
    trozos.push({ t: hallado[2] ?? hallado[3] ?? '', sub: true });
    desde = hallado.index + hallado[0].length;
  }
  llano(t.length);
  return trozos.filter((trozo) => trozo.t !== '');
}
