/** A name on either side: of a worksheet, or of an object of GeoGebra. */
const RE_NOMBRE = /^[A-Za-z_\u00C0-\u024F\u0370-\u03FF][A-Za-z_\u00C0-\u024F\u0370-\u03FF\d\u2032']{0,39}$/;
const SEPARADOR = /^(.+?)\s*(?:→|->|=>|\bcomo\b)\s*(.+)$/;

export const esNombre = (v: unknown): v is string => typeof v === 'string' && v !== '__proto__' && RE_NOMBRE.test(v);

/** What goes from one side to the other, under the name that it has there. */
export interface Enlace {
  de: string;
  a: string;
}

/** «A, B → P» as somebody types it. `malos` are the pieces that hold no names. */
export function leeEnlaces(texto: string): { lista: Enlace[]; malos: string[] } {
  const lista: Enlace[] = [];
  const malos: string[] = [];
  for (const pieza of texto.split(/[,;\r\n]+/).map((p) => p.trim())) {
    if (!pieza) continue;
    const [, de = pieza, a = pieza] = SEPARADOR.exec(pieza) ?? [];
    if (!esNombre(de) || !esNombre(a)) malos.push(pieza);
    else if (!lista.some((e) => e.a === a)) lista.push({ de, a });
  }
  return { lista, malos };
}

export const escribeEnlaces = (lista: readonly Enlace[]): string =>
  lista.map(({ de, a }) => (de === a ? de : `${de} → ${a}`)).join(', ');
