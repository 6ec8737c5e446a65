import type { Caja } from '../../../core/documento/tipos';

export interface Marco extends Caja {
  id: string;
}

/** Where a frame stood, and where it goes. */
export interface Plan extends Marco {
  x0: number;
  y0: number;
}

/** Regions that share no more than this do not cover each other. */
const ROCE = 4;
const PAGINA = 816;

const comun = (a: number, la: number, b: number, lb: number): number => Math.min(a + la, b + lb) - Math.max(a, b);

/** Those whose tops are on one line, from left to right. */
function filas(plan: Plan[], margen: number): Plan[][] {
  const hechas: Plan[][] = [];
  for (const r of plan.toSorted((a, b) => a.y0 - b.y0 || a.x0 - b.x0)) {
    const fila = hechas.at(-1);
    if (fila && r.y0 - fila[0]!.y0 <= margen) fila.push(r);
    else hechas.push([r]);
  }
  return hechas.map((fila) => fila.sort((a, b) => a.x - b.x));
}

/** What overlaps in a row goes to the right, when all that has to move stays on the page. */
function abre(fila: Plan[], margen: number, ancho: number): void {
  for (let i = 1; i < fila.length; i++) {
    const [a, b] = [fila[i - 1]!, fila[i]!];
    const falta = a.x + a.w + margen - b.x;
    if (falta <= 0 || comun(a.y, a.h, b.y, b.h) <= ROCE) continue;
    const mueven = fila.slice(i);
    if (Math.max(...mueven.map((r) => r.x + r.w)) + falta > ancho) continue;
    for (const r of mueven) r.x += falta;
  }
}

/**
 * Where regions have to stand so that none covers another: nothing goes up, and what one pushes down takes all that
 * follows with it, so that rows stay rows.
 */
export function planAcomodo(marcos: readonly Marco[], margen = 12, ancho = PAGINA): Plan[] {
  const plan = marcos.map((m) => ({ ...m, x0: m.x, y0: m.y }));
  for (const fila of filas(plan, margen)) abre(fila, margen, ancho);
  let caida = 0;
  /** Only what still reaches this far down can be in the way. */
  let puestas: Plan[] = [];
  for (const r of plan.sort((a, b) => a.y0 - b.y0 || a.x - b.x)) {
    r.y = r.y0 + caida;
    puestas = puestas.filter((p) => p.y + p.h + margen > r.y);
    for (const p of puestas.toSorted((a, b) => a.y + a.h - (b.y + b.h))) {
      const tapa = p.y < r.y + r.h && p.y + p.h + margen > r.y && p.y - r.y <= ROCE;
      if (!tapa || comun(r.x, r.w, p.x, p.w) <= ROCE) continue;
      caida += p.y + p.h + margen - r.y;
      r.y = p.y + p.h + margen;
    }
    puestas.push(r);
  }
  return plan;
}
