interface Lugar {
  readonly id: string;
  readonly x: number;
  readonly y: number;
}

/** Less than this apart in height, two regions stand in one row. */
const RENGLON = 14;

const tras = (a: Lugar, b: Lugar): boolean => {
  const dy = a.y - b.y;
  return Math.abs(dy) >= RENGLON ? dy > 0 : a.x > b.x;
};

/**
 * The order in which a class goes through the sheet, by names: a region may be replaced while it is shown. Of three, each
 * may share its row with the next and the outer two not, so they are put into place one by one: other ways of sorting
 * give any order then.
 */
export function ordenDeClase(regiones: Iterable<Lugar>): string[] {
  const orden: Lugar[] = [];
  for (const r of regiones) {
    let i = orden.length;
    while (i > 0 && tras(orden[i - 1]!, r)) i--;
    orden.splice(i, 0, r);
  }
  return orden.map(({ id }) => id);
}
