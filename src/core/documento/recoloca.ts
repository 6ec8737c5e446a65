import type { Caja, Documento, Region } from './tipos';

export interface Sitio {
  readonly id: string;
  readonly x: number;
  readonly y: number;
}

const comun = (a: Caja, b: Caja): number =>
  Math.max(0, Math.min(a.x + a.w, b.x + b.w) - Math.max(a.x, b.x)) *
  Math.max(0, Math.min(a.y + a.h, b.y + b.h) - Math.max(a.y, b.y));

/**
 * What a region lies on and goes with: tracing paper goes with what it covers most, and what stands inside a text that
 * flows round it with that text.
 */
function soporte(r: Region, bajo: readonly Region[], mide: (r: Region) => Caja): Region | null {
  const caja = mide(r);
  let mejor: Region | null = null;
  let mayor = r.calco ? 0 : (caja.w * caja.h) / 2;
  for (const otra of bajo) {
    const area = comun(caja, mide(otra));
    if (area > mayor) [mejor, mayor] = [otra, area];
  }
  return mejor;
}

/** Tells of each region which other one it lies on and goes with; null when it stands by itself. */
export function soportes({ regions }: Documento): (r: Region) => Region | null {
  const medidas = new Map<Region, Caja>();
  const mide = (r: Region): Caja => {
    const caja = medidas.get(r) ?? r.bounds();
    medidas.set(r, caja);
    return caja;
  };
  const suelos = [...regions.values()].filter((r) => !r.calco);
  const textos = suelos.filter((r) => r.envuelve);
  return (r) => {
    const bajo = r.calco ? suelos : r.envuelve ? [] : textos;
    return bajo.length > 0 ? soporte(r, bajo, mide) : null;
  };
}

/** Where everything comes to stand when some regions go to new places: those, and what lies on them. */
export function destinos(doc: Documento, lugares: readonly Sitio[]): Sitio[] {
  const pedidos = new Map(lugares.map((l) => [l.id, l]));
  const sueloDe = soportes(doc);
  const mueve = (r: Region): { dx: number; dy: number } | null => {
    const pedido = pedidos.get(r.id);
    if (pedido) return { dx: Math.round(pedido.x) - r.x, dy: Math.round(pedido.y) - r.y };
    const suelo = sueloDe(r);
    return suelo && mueve(suelo);
  };
  return [...doc.regions.values()].flatMap((r) => {
    const { dx = 0, dy = 0 } = mueve(r) ?? {};
    return dx || dy ? { id: r.id, x: r.x + dx, y: r.y + dy } : [];
  });
}
