import { empujado, hayHueco, llevadas } from './hueco';
import type { Documento, Empuje, Region, SitioHecho } from './tipos';

/**
 * What the file keeps of the room that regions have made below themselves: steps that were open when it was saved are
 * closed when it is opened again. Null when there is none.
 */
export function sitioHecho(doc: Documento): SitioHecho | null {
  const ordenadas = [...doc.regions.values()].toSorted((a, b) => a.y - b.y || a.x - b.x);
  const hecho = ordenadas.flatMap((r) => {
    const hueco = empujado(doc, r);
    if (!hayHueco(hueco)) return [];
    const { cuanto, desde } = hueco;
    // a box that waits for its region has not its height; what is half typed takes less when it is opened, and moves nobody
    const ahora = r.pendiente ? 0 : r.bounds().h;
    // one that is lower already gives the room back once the hand rests, perhaps only when the sheet is opened again
    const alto = r.conLoDeAntes ? 1 : Math.max(hueco.alto, ahora);
    let antes = cuanto;
    const tramos = llevadas(hueco, ordenadas).flatMap((llevada) => {
      if (llevada.cuanto === antes) return [];
      antes = llevada.cuanto;
      return { desde: llevada.r.y, cuanto: antes };
    });
    return [[r.id, { cuanto, desde, alto, ...(tramos.length > 0 && { tramos }) }] as const];
  });
  return hecho.length > 0 ? Object.fromEntries(hecho) : null;
}

/** Takes up what the file has kept of it; answers the regions that have made room. */
export function retomaSitio(doc: Documento, hecho: SitioHecho = {}): Region[] {
  return Object.entries(hecho).flatMap(([id, { cuanto, desde, alto, tramos = [] }]) => {
    const r = doc.regions.get(id);
    const siguen = [...doc.regions.values()].filter((o) => o !== r && o.y >= desde - 1);
    // somebody else has laid out the sheet since
    if (!r || !siguen.some((o) => o.y <= desde + 1)) return [];
    const suyo = (y: number): number => tramos.findLast((t) => t.desde <= y + 1)?.cuanto ?? cuanto;
    const movidas = siguen.map((o) => ({ id: o.id, arriba: o.y - suyo(o.y), abajo: o.y }));
    const empuje: Empuje = { por: new Map([[id, { cuanto, alto }]]), movidas };
    for (const o of [r, ...siguen]) doc.empujes.set(o.id, new Set(doc.empujes.get(o.id)).add(empuje));
    return [r];
  });
}
