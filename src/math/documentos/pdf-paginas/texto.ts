/** A piece of text as PDF readers give it. `transform` holds its place in its last two numbers, y growing upward. */
export interface Trozo {
  str?: string;
  transform?: readonly number[];
  width?: number;
  height?: number;
}

interface Letras {
  texto: string;
  x: number;
  y: number;
  alto: number;
  ancho: number;
}

/** The italic and bold letters of formulas as plain ones, which can be searched and edited. */
export const letrasNormales = (texto: string): string =>
  texto.replace(/[\u{1d400}-\u{1d7ff}]/gu, (c) => c.normalize('NFKC'));

function letras({ str, transform, width = 0, height = 0 }: Trozo): Letras | null {
  if (typeof str !== 'string' || !transform) return null;
  const [, , , d = 0, x = 0, y = 0] = transform;
  return { texto: str, x, y, alto: Math.abs(d) || Math.abs(height) || 10, ancho: width };
}

function junta(fila: Letras[]): string {
  let texto = '';
  let fin = Number.POSITIVE_INFINITY;
  for (const l of fila.sort((a, b) => a.x - b.x)) {
    const hueco = l.x - fin > l.alto / 4 && !/\s$/.test(texto) && !/^\s/.test(l.texto);
    texto += (hueco ? ' ' : '') + l.texto;
    fin = l.x + l.ancho;
  }
  return letrasNormales(texto).replace(/\s+/g, ' ').trim();
}

/** The lines of a page, from its top. */
export function renglones(trozos: readonly Trozo[]): string[] {
  const filas: { y: number; letras: Letras[] }[] = [];
  for (const l of trozos.flatMap((trozo) => letras(trozo) ?? [])) {
    const suya = filas.find(({ y }) => Math.abs(y - l.y) <= Math.max(2, l.alto / 2));
    if (suya) suya.letras.push(l);
    else filas.push({ y: l.y, letras: [l] });
  }
  return filas
    .sort((a, b) => b.y - a.y)
    .map((fila) => junta(fila.letras))
    .filter(Boolean);
}
