/** The visible box of a drawing: left, top, right, bottom; all infinite while nothing is in it. */
export interface Contorno {
  x0: number;
  y0: number;
  x1: number;
  y1: number;
}

// Numbers that each command of a path takes at a time.
const CUANTOS: Record<string, number> = { M: 2, L: 2, H: 1, V: 1, Q: 4, C: 6, A: 7, Z: 0 };

type Punto = [x: number, y: number];
type Anota = (x: number, y: number, radio?: number) => void;

/** The point where a command ends, after noting all that it may reach. */
function paso(letra: string, n: number[], [x, y]: Punto, [ox, oy]: Punto, anota: Anota): Punto {
  if (letra === 'H') return [ox + n[0]!, y];
  if (letra === 'V') return [x, oy + n[0]!];
  const fin: Punto = [ox + n.at(-2)!, oy + n.at(-1)!];
  if (letra === 'Q' || letra === 'C') {
    for (let i = 0; i < n.length - 2; i += 2) anota(ox + n[i]!, oy + n[i + 1]!);
  }
  // An arc may bulge beyond its ends by up to its radius around the middle of its chord.
  if (letra === 'A') anota((x + fin[0]) / 2, (y + fin[1]) / 2, Math.max(n[0]!, n[1]!));
  return fin;
}

function recorre(d: string, anota: Anota): void {
  let aqui: Punto = [0, 0];
  let inicio: Punto = [0, 0];
  for (const [, orden, resto] of d.matchAll(/([a-zA-Z])([^a-zA-Z]*)/g)) {
    const letra = orden!.toUpperCase();
    const relativa = orden !== letra;
    const numeros = (resto!.match(/-?(?:\d+\.?\d*|\.\d+)/g) ?? []).map(Number);
    if (letra === 'Z') aqui = inicio;
    const cuantos = CUANTOS[letra];
    if (!cuantos) continue;
    for (let i = 0; i + cuantos <= numeros.length; i += cuantos) {
      aqui = paso(letra, numeros.slice(i, i + cuantos), aqui, relativa ? aqui : [0, 0], anota);
      anota(...aqui);
      if (letra === 'M' && i === 0) inicio = aqui;
    }
  }
}

/** Reads every path of a drawing's text and the width of its stroke. */
export function contorno(svg: string): Contorno {
  const c: Contorno = { x0: Infinity, y0: Infinity, x1: -Infinity, y1: -Infinity };
  for (const [etiqueta] of svg.matchAll(/<path\b[^>]*>/g)) {
    const d = / d="([^"]*)"/.exec(etiqueta)?.[1] ?? '';
    const medio = Number(/ stroke-width="([^"]*)"/.exec(etiqueta)?.[1] ?? 0) / 2;
    recorre(d, (x, y, radio = 0) => {
      const r = radio + medio;
      c.x0 = Math.min(c.x0, x - r);
      c.y0 = Math.min(c.y0, y - r);
      c.x1 = Math.max(c.x1, x + r);
      c.y1 = Math.max(c.y1, y + r);
    });
  }
  return c;
}
