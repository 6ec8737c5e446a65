import type { Caja, Region } from '../../../core/documento/tipos';
import type { Alineacion, Referencia, Reparto } from '../../../core/servicios';
import { TORV } from '../../../torv';
import type { Sheet } from '../sheet';
import { conMedidas } from '../sitio';
import { enRafaga } from './rafaga';
import { posicionesReparto } from './reparto';

const movibles = (hoja: Sheet): Region[] => hoja.doc.selected().filter((r) => !r.locked);
const enHoja = (v: number): number => Math.max(0, Math.round(v));

/** The page, or its margins, that holds the topmost of these regions; null to use the selection itself. */
export function marcoRef(ref: Referencia, regiones: Region[]): Caja | null {
  const medidas = ref === 'seleccion' ? null : TORV.Pagina?.medidas();
  if (!medidas?.wpx || !medidas.hpx) return null;
  const arriba = regiones.length > 0 ? Math.min(...regiones.map((r) => r.bounds().y)) : 0;
  const y0 = Math.max(0, Math.floor(arriba / medidas.hpx)) * medidas.hpx;
  if (ref === 'pagina') return { x: 0, y: y0, w: medidas.wpx, h: medidas.hpx };
  const m = TORV.Pagina?.margenesPx() ?? { arriba: 0, abajo: 0, izq: 0, der: 0 };
  return {
    x: m.izq,
    y: y0 + m.arriba,
    w: medidas.wpx - m.izq - m.der,
    h: medidas.hpx - m.arriba - m.abajo,
  };
}

function union(cajas: Caja[]): Caja {
  const x = Math.min(...cajas.map((b) => b.x));
  const y = Math.min(...cajas.map((b) => b.y));
  return { x, y, w: Math.max(...cajas.map((b) => b.x + b.w)) - x, h: Math.max(...cajas.map((b) => b.y + b.h)) - y };
}

const DONDE: Record<Alineacion, (m: Caja, b: Caja) => Partial<{ x: number; y: number }>> = {
  left: (m) => ({ x: m.x }),
  right: (m, b) => ({ x: m.x + m.w - b.w }),
  centerx: (m, b) => ({ x: m.x + m.w / 2 - b.w / 2 }),
  top: (m) => ({ y: m.y }),
  bottom: (m, b) => ({ y: m.y + m.h - b.h }),
  centery: (m, b) => ({ y: m.y + m.h / 2 - b.h / 2 }),
};

export function align(hoja: Sheet, clase: Alineacion, { ref = 'seleccion' as Referencia } = {}): void {
  const regiones = movibles(hoja);
  const marco = marcoRef(ref, regiones);
  if (regiones.length < (marco ? 1 : 2)) {
    const mensaje = marco
      ? 'Selecciona al menos una región (y que no esté bloqueada).'
      : 'Selecciona al menos dos regiones para alinearlas entre sí.';
    hoja.app.toast(mensaje, { tipo: 'warn' });
    return;
  }
  const sinMedir = clase === 'left' || clase === 'top';
  conMedidas(hoja, sinMedir ? [] : regiones, () => {
    const cajas = regiones.map((r) => r.bounds());
    const m = marco ?? union(cajas);
    hoja.doc.history.batch('Alinear', () => {
      regiones.forEach((r, i) => {
        const { x, y } = DONDE[clase](m, cajas[i]!);
        hoja.doc.move(r.id, x === undefined ? r.x : enHoja(x), y === undefined ? r.y : enHoja(y));
      });
    });
  });
}

export function distribute(
  hoja: Sheet,
  eje: 'x' | 'y',
  modo: Reparto = 'espacio',
  { a = 'seleccion', hueco = 0 }: { a?: Referencia; hueco?: number } = {},
): void {
  const regiones = movibles(hoja);
  if (regiones.length < (modo === 'fijo' ? 2 : 3)) {
    const cuantas = modo === 'fijo' ? 'dos regiones para separarlas.' : 'tres regiones para repartirlas.';
    hoja.app.toast(`Selecciona al menos ${cuantas}`, { tipo: 'warn' });
    return;
  }
  const marco = marcoRef(a, regiones);
  const tam = eje === 'x' ? 'w' : 'h';
  conMedidas(hoja, regiones, () => {
    const items = regiones
      .map((r) => ({ r, caja: r.bounds() }))
      .map(({ r, caja }) => ({ r, ini: caja[eje], tam: caja[tam] }))
      .toSorted((p, q) => p.ini - q.ini);
    const ultimo = items.at(-1)!;
    const [A, B] = marco ? [marco[eje], marco[eje] + marco[tam]] : [items[0]!.ini, ultimo.ini + ultimo.tam];
    const nuevas = posicionesReparto(items, modo, A, B, marco !== null, Math.max(0, hueco));
    hoja.doc.history.batch('Distribuir', () => {
      items.forEach(({ r }, i) => {
        const p = enHoja(nuevas[i]!);
        hoja.doc.move(r.id, eje === 'x' ? p : r.x, eje === 'y' ? p : r.y);
      });
    });
  });
}

function desplaza(hoja: Sheet, label: string, dx: number, dy: number): void {
  hoja.doc.history.batch(label, () => {
    for (const r of movibles(hoja)) hoja.doc.move(r.id, enHoja(r.x + dx), enHoja(r.y + dy));
  });
}

/** Puts the top left corner of the movable selection at a point; a missing coordinate stays. */
export function ponerEn(hoja: Sheet, x: number | null, y: number | null, label = 'Colocar'): void {
  const regiones = movibles(hoja);
  if (regiones.length === 0) return;
  const grupo = union(regiones.map((r) => r.bounds()));
  const [dx, dy] = [(x ?? grupo.x) - grupo.x, (y ?? grupo.y) - grupo.y];
  if (dx !== 0 || dy !== 0) desplaza(hoja, label, dx, dy);
}

/** Puts the selection in the middle of its page, arranged as it is: one by one they would end on top of each other. */
export function centraEnPagina(hoja: Sheet): void {
  const regiones = movibles(hoja);
  const marco = marcoRef('pagina', regiones);
  if (!marco || regiones.length === 0) {
    align(hoja, 'centerx', { ref: 'pagina' });
    return;
  }
  conMedidas(hoja, regiones, () => enMedio(hoja, regiones, marco));
}

function enMedio(hoja: Sheet, regiones: Region[], marco: Caja): void {
  const grupo = union(regiones.map((r) => r.bounds()));
  const medio = (eje: 'x' | 'y', tam: 'w' | 'h'): number => enHoja(marco[eje] + (marco[tam] - grupo[tam]) / 2);
  ponerEn(hoja, medio('x', 'w'), medio('y', 'h'), 'Alinear');
}

/** Moves the selection by keys. */
export function nudge(hoja: Sheet, dx: number, dy: number): void {
  const destino = movibles(hoja).map((r) => ({ id: r.id, x: enHoja(r.x + dx), y: enHoja(r.y + dy) }));
  const ids = destino.map((d) => d.id);
  enRafaga(hoja.doc.history, 'Mover', ids, () => {
    for (const d of destino) hoja.doc.move(d.id, d.x, d.y);
  });
}
