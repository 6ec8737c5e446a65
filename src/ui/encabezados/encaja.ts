import { soportes } from '../../core/documento/recoloca';
import type { Caja, Documento, Region } from '../../core/documento/tipos';
import type { VistaHoja } from '../../core/servicios';
import { EncabezadoPie } from '../../math/textos/encabezado-pie';
import { cierra } from './editor/cierra';
import { altos as altosDe, hfDe, margenes } from './franjas';

const AIRE = 14;
const MARGEN = 12;

/** How many regions lie in a band that their page has. */
export function invaden(hoja: VistaHoja): number {
  const hf = hfDe(hoja.doc);
  if (!hf || hoja.pageMode === 'libre') return 0;
  const limpio = EncabezadoPie.sanea(hf);
  const { h: ph } = hoja.pageSize();
  const { enc, pie } = altosDe(margenes());
  const planes = Array.from({ length: Math.max(1, hoja.pages) }, (_, k) =>
    EncabezadoPie.planLimpio(limpio, { k, total: hoja.pages }),
  );
  return [...hoja.doc.regions.values()].filter((r) => {
    const { y, h } = r.bounds();
    const k = Math.max(0, Math.floor(y / ph));
    const plan = planes[Math.min(k, planes.length - 1)]!;
    const arriba = y - k * ph;
    return (plan.enc && arriba < enc) || (plan.pie && arriba + h > ph - pie);
  }).length;
}

const une = (a: Caja, b: Caja): Caja => {
  const [x, y] = [Math.min(a.x, b.x), Math.min(a.y, b.y)];
  return { x, y, w: Math.max(a.x + a.w, b.x + b.w) - x, h: Math.max(a.y + a.h, b.y + b.h) - y };
};

/** What moves by itself, each with what stands in it. Tracing paper takes no place: it goes with what lies under it. */
function bloques(doc: Documento): { r: Region; caja: Caja }[] {
  const sueloDe = soportes(doc);
  const cajas = new Map<Region, Caja>();
  for (const r of doc.regions.values()) {
    if (r.calco || !r.el?.isConnected) continue;
    const base = sueloDe(r) ?? r;
    const caja = r.bounds();
    const ya = cajas.get(base);
    cajas.set(base, ya ? une(ya, caja) : caja);
  }
  return Array.from(cajas, ([r, caja]) => ({ r, caja }));
}

/** Regions whose answer is still being worked out: they may grow. */
const pendientes = (doc: Documento): number => [...doc.regions.values()].filter((r) => r.aunCalcula).length;

export interface Encajado {
  movidas: number;
  altas: number;
  pendientes?: number;
}

function cuenta({ movidas, altas, pendientes: quedan = 0 }: Encajado): string {
  const regiones = movidas === 1 ? '1 región movida' : `${movidas} regiones movidas`;
  const hecho = movidas
    ? `Encajado en las páginas: ${regiones} fuera del encabezado, del pie y de los saltos, sin encimar nada (Ctrl+Z lo deshace).`
    : 'Ya estaba encajado: nada en las franjas ni encimado.';
  const grandes =
    altas === 1
      ? ' 1 región es más alta que una página y no cabe entera en ninguna: empieza arriba de una.'
      : ` ${altas} regiones son más altas que una página y no caben enteras en ninguna: empiezan arriba de una.`;
  const resultados = quedan === 1 ? '1 resultado' : `${quedan} resultados`;
  const luego = ` Hay ${resultados} calculándose todavía: cuando terminen, si algo creció, vuelva a pulsar Encajar.`;
  return hecho + (altas ? grandes : '') + (quedan ? luego : '');
}

/**
 * Moves what lies in a band, across the end of a page or on something else, as one step to undo; `callado`: without a
 * step and without telling.
 */
export function encajar(hoja: VistaHoja, { callado = false } = {}): Encajado {
  const { doc, app } = hoja;
  cierra();
  const { enc, pie } = altosDe(margenes());
  const ph = hoja.pageMode === 'libre' ? 0 : hoja.pageSize().h;
  if (ph && ph - enc - pie - 2 * AIRE < 1) {
    const porque = 'Los márgenes no dejan sitio en la página: hazlos menores en Diseño → Diseño de página.';
    if (!callado) app.toast(porque, { tipo: 'warn', ms: 6000 });
    return { movidas: 0, altas: 0 };
  }
  const suyos = new Map(bloques(doc).map(({ r, caja }) => [r.id, { r, caja }]));
  const rects = Array.from(suyos, ([id, { caja }]) => ({ id, ...caja }));
  const { R, altas } = EncabezadoPie.planPorFilas(rects, { ph, enc, pie, aire: AIRE, margen: MARGEN });
  const movidos = R.filter(({ y, y0 }) => Math.abs(y - y0) > 0.5);
  doc.recoloca(
    // whole pixels, and never back into the band
    movidos.map(({ id, y, y0 }) => {
      const { r } = suyos.get(id)!;
      return { id, x: r.x, y: Math.ceil(r.y + y - y0) };
    }),
    { label: 'Encajar en las páginas', callado },
  );
  hoja.fitPages();
  const hecho = { movidas: movidos.length, altas, pendientes: pendientes(doc) };
  const ojo = altas > 0 || hecho.pendientes > 0;
  if (!callado) app.toast(cuenta(hecho), { tipo: ojo ? 'warn' : 'ok', ms: ojo ? 8000 : 3000 });
  return hecho;
}
