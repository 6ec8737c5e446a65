export interface Rectangulo {
  id: string;
  x: number;
  y: number;
  w: number;
  h: number;
}

export interface Colocado extends Rectangulo {
  /** Where it was. */
  x0: number;
  y0: number;
}

export interface OpcionesEncaje {
  /** Height of a page; without one there are no pages. */
  ph?: number;
  enc?: number;
  pie?: number;
  /** Clear of the bands. */
  aire?: number;
  /** Clear of what stands above. */
  margen?: number;
}

export interface PlanEncaje {
  R: Colocado[];
  /** Higher than a page. */
  altas: number;
}

/** What may be off without being seen. */
const CASI = 0.5;
const ROCE = 4;

/** Where each region goes so that none lies in a band, across a page's end or on another. Things only move down. */
export function planEncajar(rects: readonly Rectangulo[], o: OpcionesEncaje = {}): PlanEncaje {
  const { ph = 0, enc = 0, pie = 0, aire = 14, margen = 12 } = o;
  const arriba = (k: number): number => k * ph + enc + aire;
  const abajo = (k: number): number => (k + 1) * ph - pie - aire;
  const altas = new Set<Rectangulo>();

  /** The nearest place in a page's body, at or below a height. */
  const enCuerpo = (r: Rectangulo, desde: number): number => {
    let y = desde;
    if (!(ph > 0)) return y;
    for (let pasada = 0; pasada < 8; pasada++) {
      const k = Math.floor(y / ph);
      const cabe = r.h <= abajo(k) - arriba(k);
      if (y < arriba(k) - CASI) y = arriba(k);
      else if (y + r.h <= abajo(k) + CASI) return y;
      else if (cabe) y = arriba(k + 1);
      else {
        altas.add(r);
        if (y <= arriba(k) + CASI) return arriba(k);
        y = arriba(k + 1);
      }
    }
    return y;
  };

  const puestos: Colocado[] = [];
  const sinEncimar = (r: Rectangulo, desde: number): number => {
    let y = desde;
    for (let pasada = 0; pasada < 60; pasada++) {
      let y2 = enCuerpo(r, y);
      for (const p of puestos) {
        const alLado = Math.min(p.x + p.w, r.x + r.w) - Math.max(p.x, r.x) <= ROCE;
        if (alLado || p.y >= y2 + r.h || p.y + p.h + margen <= y2 || p.y > y2 + ROCE) continue;
        y2 = p.y + p.h + margen;
      }
      if (Math.abs(y2 - y) < CASI) return y;
      y = y2;
    }
    return y;
  };

  let corrido = 0;
  for (const r of [...rects].sort((a, b) => a.y - b.y || a.x - b.x)) {
    const y = sinEncimar(r, r.y + corrido);
    corrido = y - r.y;
    puestos.push({ id: r.id, x: r.x, y: Math.round(y * 100) / 100, x0: r.x, y0: r.y, w: r.w, h: r.h });
  }
  return { R: puestos, altas: altas.size };
}
