/** A piece of a text: on the line, below it or above it. */
export interface TrozoTexto {
  t: string;
  sub: boolean;
  sup?: boolean;
}

const DE_FUNCION = /^ \([txnω]\)/;
const INDICES =
  /(\p{L})_(?:\{([^{}]*)\}|([\p{L}\d]+))|\^(?:\{([^{}]*)\}|\(([^()]{1,12})\)|([-−]?(?:\d+|\p{L}(?!\p{L}))))/gu;

/**
 * Splits "v_0 (t)", "x_{máx}", "m/s^2", "(−1)^(i+j)" and "10^{−3}" at what stands below and above the line. An underscore that belongs
 * to none stays as written; without `bajos` every one does.
 */
export function trozosSub(texto: unknown, bajos = true): TrozoTexto[] {
  const t = texto === null || texto === undefined ? '' : String(texto);
  const trozos: TrozoTexto[] = [];
  let desde = 0;
  const llano = (hasta: number): void => {
    const trozo = t.slice(desde, hasta);
    // The lowered letters already keep the bracket of v_0 (t) away; a unit stands apart.
    trozos.push({ t: trozos.at(-1)?.sub && DE_FUNCION.test(trozo) ? trozo.slice(1) : trozo, sub: false });
  };
  for (const hallado of t.matchAll(INDICES)) {
    const [entero, letra, enLlaves, suelto, ...altos] = hallado;
    if (letra && !bajos) continue;
    llano(hallado.index + (letra?.length ?? 0));
    const indice = letra ? (enLlaves ?? suelto) : altos.find((alto) => alto !== undefined)?.replaceAll('-', '−');
    trozos.push({ t: indice ?? '', sub: !!letra, ...(!letra && { sup: true }) });
    desde = hallado.index + entero.length;
  }
  llano(t.length);
  return trozos.filter((trozo) => trozo.t !== '');
}
