/** A piece of a text: on the line, below it or above it. */
export interface TrozoTexto {
  t: string;
  sub: boolean;
  sup?: boolean;
}

const LETRA = 'A-Za-zÀ-ÖØ-öø-ÿΑ-Ωα-ωµ';
const INDICES = new RegExp(`([${LETRA}])_(?:\\{([^{}]*)\\}|([A-Za-z0-9]+))|\\^\\{([^{}]*)\\}`, 'g');

/**
 * Splits "v_0 (t)", "x_{max}" and "10^{−3}" at their subscripts and superscripts. An underscore that belongs to none
 * stays as written; without `bajos` every one does.
 */
export function trozosSub(texto: unknown, bajos = true): TrozoTexto[] {
  const t = texto === null || texto === undefined ? '' : String(texto);
  const trozos: TrozoTexto[] = [];
  let desde = 0;
  const llano = (hasta: number): void => {
    const trozo = t.slice(desde, hasta);
    // The lowered letters already keep the bracket away.
    trozos.push({ t: trozos.at(-1)?.sub && trozo.startsWith(' (') ? trozo.slice(1) : trozo, sub: false });
  };
  for (const hallado of t.matchAll(INDICES)) {
    const [entero, letra, enLlaves, suelto, alto] = hallado;
    if (letra && !bajos) continue;
    llano(hallado.index + (letra?.length ?? 0));
    trozos.push(letra ? { t: enLlaves ?? suelto ?? '', sub: true } : { t: alto ?? '', sub: false, sup: true });
    desde = hallado.index + entero.length;
  }
  llano(t.length);
  return trozos.filter((trozo) => trozo.t !== '');
}
