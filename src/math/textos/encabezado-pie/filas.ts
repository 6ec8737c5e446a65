import { type Colocado, type OpcionesEncaje, type PlanEncaje, planEncajar, type Rectangulo } from './encaja';

/** Tops this near belong to one row. */
const FILA = 12;

const alLado = (a: Rectangulo, b: Rectangulo): boolean => a.x + a.w <= b.x || b.x + b.w <= a.x;

/** Rows of regions side by side, from above. */
function filas(rects: readonly Rectangulo[]): Rectangulo[][] {
  const todas: Rectangulo[][] = [];
  for (const r of [...rects].sort((a, b) => a.y - b.y || a.x - b.x)) {
    const fila = todas.at(-1);
    if (fila && r.y - fila[0]!.y <= FILA && fila.every((otro) => alLado(r, otro))) fila.push(r);
    else todas.push([r]);
  }
  return todas.filter((fila) => fila.length > 1);
}

/**
 * As `planEncajar`, with rows kept whole: an exercise and the plot beside it go to the next page together. Each torn row
 * goes down with all that follows, and what follows is planned again.
 */
export function planPorFilas(rects: readonly Rectangulo[], o: OpcionesEncaje): PlanEncaje {
  const { ph = 0, enc = 0, pie = 0, aire = 14 } = o;
  const origen = new Map(rects.map((r) => [r.id, r.y]));
  const hechas: Colocado[] = [];
  const pagina = (y: number): number => Math.floor(y / ph);
  let quedan = [...rects];
  for (;;) {
    const plan = planEncajar(quedan, o);
    const donde = new Map(plan.R.map((r) => [r.id, r.y]));
    const paginas = (fila: readonly Rectangulo[]): number[] => fila.map((r) => pagina(donde.get(r.id)!));
    const rota = ph > 0 && filas(quedan).find((fila) => new Set(paginas(fila)).size > 1);
    if (!rota) {
      const cuerpo = ph > 0 ? ph - enc - pie - 2 * aire : Number.POSITIVE_INFINITY;
      const R = [...hechas, ...plan.R].map((r) => ({ ...r, y0: origen.get(r.id)! }));
      return { R, altas: rects.filter(({ h }) => h > cuerpo).length };
    }
    const arriba = rota[0]!.y;
    const baja = Math.max(...paginas(rota)) * ph + enc + aire - arriba;
    // Nothing above the row reaches into its new page, but what is higher than a page.
    const encima = plan.R.filter(({ y0 }) => y0 < arriba);
    const alcanza = encima.filter(({ y, h }) => y + h > arriba + baja - aire);
    hechas.push(...encima.filter((r) => !alcanza.includes(r)));
    quedan = [
      ...alcanza.map(({ id, x, y, w, h }) => ({ id, x, y, w, h })),
      ...quedan.filter((r) => r.y >= arriba).map((r) => ({ ...r, y: r.y + baja })),
    ];
  }
}
