export interface Caja {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

export interface Obstaculo extends Caja {
  /** Belongs to the formula being edited: hardly anything justifies covering it. */
  propio?: boolean;
}

export interface Punto {
  x: number;
  y: number;
}

const PESO_PROPIO = 1000;

export const solape = (a: Caja, b: Caja): number =>
  Math.max(0, Math.min(a.right, b.right) - Math.max(a.left, b.left)) *
  Math.max(0, Math.min(a.bottom, b.bottom) - Math.max(a.top, b.top));

export const cajaEn = ({ x, y }: Punto, w: number, h: number): Caja => ({
  left: x,
  top: y,
  right: x + w,
  bottom: y + h,
});

const redondo = ({ x, y }: Punto): Punto => ({ x: Math.round(x), y: Math.round(y) });

function union(cajas: Caja[]): Caja {
  return {
    left: Math.min(...cajas.map((c) => c.left)),
    top: Math.min(...cajas.map((c) => c.top)),
    right: Math.max(...cajas.map((c) => c.right)),
    bottom: Math.max(...cajas.map((c) => c.bottom)),
  };
}

/**
 * Where a bar of this size goes beside a field: below, above, right or left of it and of what belongs to it, where it
 * covers least, inside the canvas. Where no side has room, below or above the field alone. All in window pixels.
 */
export function colocaGuia(r: Caja, w: number, hh: number, lim: Caja, vh: number, obst: Obstaculo[] = []): Punto {
  const suelo = Math.min(vh || Number.POSITIVE_INFINITY, lim.bottom) - 4;
  const x = Math.max(lim.left + 6, Math.min(r.left, lim.right - w - 8));
  const debajo = r.bottom + 6;
  const suelto = { x, y: debajo + hh > suelo ? Math.max(4, r.top - hh - 6) : debajo };
  if (obst.length === 0) return redondo(suelto);

  const todo = union([r, ...obst.filter((o) => o.propio)]);
  const techo = Math.max(4, lim.top + 2);
  const alLado = Math.max(techo, r.top - 4);
  const sitios: Punto[] = [
    { x, y: todo.bottom + 6 },
    { x, y: todo.top - hh - 6 },
    { x: todo.right + 10, y: alLado },
    { x: todo.left - w - 10, y: alLado },
  ];
  const cabe = ({ x: izq, y }: Punto): boolean =>
    y >= techo && y + hh <= suelo && izq >= lim.left + 4 && izq + w <= lim.right - 4;
  const tapa = (p: Punto): number =>
    obst.reduce((suma, o) => suma + solape(cajaEn(p, w, hh), o) * (o.propio ? PESO_PROPIO : 1), 0);
  const [mejor] = sitios
    .filter(cabe)
    .map((p) => ({ p, tapado: tapa(p) }))
    .sort((a, b) => a.tapado - b.tapado);
  return redondo(mejor?.p ?? suelto);
}

/** Where the bar covers no line, also at an edge of the canvas; null when there is no such place. */
export function colocaSinTapar(r: Caja, w: number, hh: number, lim: Caja, vh: number, obst: Obstaculo[]): Punto | null {
  const sitio = colocaGuia(r, w, hh, lim, vh, obst);
  const alPie = Math.round(Math.min(vh, lim.bottom) - hh - 4);
  const sitios = [sitio, { ...sitio, y: alPie }, { ...sitio, y: Math.round(lim.top + 4) }];
  return (
    sitios.find((p) => p.y >= lim.top && p.y <= alPie && obst.every((o) => solape(cajaEn(p, w, hh), o) === 0)) ?? null
  );
}
