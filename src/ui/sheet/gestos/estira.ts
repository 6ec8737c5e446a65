import type { Direccion, Region } from '../../../core/documento/tipos';
import { cm } from '../../../core/medidas';
import { anuncia, el } from '../../../kits/dom';
import { enRafaga } from '../orden/rafaga';
import type { Sheet } from '../sheet';
import { type Alturas, alturas, haceSitio } from '../sitio';
import { enGesto, enMano } from './comun';
import { sigue } from './sigue';

const MIN = 24;

export interface Estirable {
  x: number;
  y: number;
  w: number;
  h: number;
  /** Stored height; null keeps growing with the content. */
  alto: number | null;
  ejes: 'x' | 'y' | 'xy';
  razon: number | null;
  altoPara(w: number): number;
  min: { w: number; h: number };
}

/**
 * Where a side stands that was dragged by `d`: the opposite one stays where it was. What was smaller than it may be grows
 * on both sides, and never jumps away from the hand.
 */
const lado = (desde: number, largo: number, nuevo: number, min: number, d: number): number =>
  Math.max(desde + largo - nuevo, largo < min ? desde + Math.min(0, d) : Number.NEGATIVE_INFINITY);

/** The box after dragging a handle by (dx, dy) paper pixels. `ajusta` snaps a length to the grid. */
export function estirada(e: Estirable, dir: Direccion, dx: number, dy: number, ajusta: (v: number) => number) {
  const tocaAlto = /[ns]/.test(dir) && e.ejes !== 'x';
  const plana = dir === 'n' || dir === 's';
  // A handle that leaves the width alone does not snap it either.
  const ajustaAncho = plana && !e.razon ? (v: number): number => v : ajusta;
  let w = e.w + (dir.includes('e') ? dx : dir.includes('w') ? -dx : 0);
  let h = e.h + (tocaAlto ? (dir.includes('s') ? dy : -dy) : 0);
  if (e.razon && plana) w = h * e.razon;
  w = Math.max(e.min.w, ajustaAncho(Math.max(e.min.w, w)));
  h = Math.max(e.min.h, h);
  if (e.razon) h = e.altoPara(w);
  else if (tocaAlto) h = Math.max(e.min.h, ajusta(h));
  const otroAlto = tocaAlto || e.razon !== null;
  return {
    w: Math.round(w),
    h: otroAlto ? Math.round(h) : e.alto,
    x: Math.round(dir.includes('w') ? lado(e.x, e.w, w, e.min.w, dx) : e.x),
    y: Math.round(dir.includes('n') && otroAlto ? lado(e.y, e.h, h, e.min.h, dy) : e.y),
  };
}

function estirable(r: Region): Estirable {
  const b = r.bounds();
  const razon = r.keepAspect?.() ? (r.aspect?.() ?? b.w / b.h) : null;
  const min = r.minSize?.();
  return {
    ...b,
    alto: r.h,
    ejes: r.resizeAxes?.() ?? 'xy',
    razon: razon && Number.isFinite(razon) ? razon : null,
    altoPara: (w) => r.altoPara?.(w) ?? Math.round(w / (razon || 1)),
    min: { w: Math.max(MIN, min?.w ?? 0), h: Math.max(MIN, min?.h ?? 0) },
  };
}

function intenta(fn: () => void): void {
  try {
    fn();
  } catch (error) {
    console.error('cambio de tamaño', error);
  }
}

/** Its height follows its content: one that was only made narrower takes more lines. */
const creceSola = (r: Region): boolean => r.h === null || r.vigila === true;

const enCentimetros = (w: number, h: number | null): string => (h === null ? cm(w) : `${cm(w)} × ${cm(h)}`);

/** Makes the selected regions wider or taller by keys, as their right and lower handles do. False when none can be. */
export function estiraSeleccion(hoja: Sheet, dx: number, dy: number): boolean {
  const { doc } = hoja;
  const otroEje = dx === 0 ? 'x' : 'y';
  const regiones = doc.selected().filter((r) => !r.locked && r.resizable?.() && r.resizeAxes?.() !== otroEje);
  if (regiones.length === 0) return false;
  const destinos = regiones.map((r) => {
    const e = estirable(r);
    return { r, ...estirada(e, dx === 0 ? 's' : 'e', dx, dy, (v) => v), soloAncho: e.ejes === 'x' };
  });
  let antes: Alturas = new Map();
  enRafaga(
    doc.history,
    'Cambiar tamaño',
    regiones.map((r) => r.id),
    () => {
      antes = alturas(regiones.filter(creceSola));
      for (const { r, w, h, soloAncho } of destinos) {
        intenta(() => r.onResizeStart?.('se'));
        doc.resize(r.id, w, h);
        r.onGeometry?.();
        intenta(() => r.onResizeEnd?.('se'));
        anuncia('sitio', enCentimetros(w, soloAncho ? null : (h ?? r.bounds().h)));
      }
    },
  );
  haceSitio(hoja, antes);
  hoja.fitPages();
  hoja.updateCtxbar();
  return true;
}

function medida(): { pinta(w: number, h: number | null, x: number, y: number): void; quita(): void } {
  const rotulo = el('div', { class: 'torv-medida', 'aria-hidden': 'true' });
  document.body.append(rotulo);
  return {
    pinta(w, h, x, y) {
      rotulo.textContent = enCentimetros(w, h);
      rotulo.style.left = `${Math.min(innerWidth - 130, x + 16)}px`;
      rotulo.style.top = `${Math.max(6, y - 30)}px`;
    },
    quita: () => rotulo.remove(),
  };
}

/** The handle must go this far: a mere press on it changes nothing. */
const QUIETO = 2;

export function empiezaEstirar(hoja: Sheet, ini: PointerEvent, r: Region, dir: Direccion, asa: Element): void {
  const { doc } = hoja;
  r._gesto = true;
  intenta(() => r.onResizeStart?.(dir));
  const e = estirable(r);
  const mano = enMano(hoja, r);
  const antes = { w: r.w, h: r.h };
  const rotulo = medida();
  const vertical = /[ns]/.test(dir) && e.ejes !== 'x';
  const p0 = hoja.paperPoint(ini);
  let movido = false;
  const devuelve = (): void => {
    doc.resize(r.id, antes.w, antes.h, true);
    mano.devuelve();
  };
  hoja.els.ctxbar.hidden = true;
  enGesto(true);
  sigue(hoja, ini, asa, {
    mueve(ev) {
      movido ||= Math.hypot(ev.clientX - ini.clientX, ev.clientY - ini.clientY) > QUIETO;
      if (!movido) return;
      const ajusta = (v: number): number => (ev.altKey ? v : hoja.snapTo(v));
      const p = hoja.paperPoint(ev);
      const n = estirada(e, dir, p.x - p0.x, p.y - p0.y, ajusta);
      doc.resize(r.id, n.w, n.h, true);
      const { x, y } = mano.empujada();
      mano.pon(n.x + x, n.y + y);
      rotulo.pinta(n.w, vertical ? (n.h ?? r.bounds().h) : null, ev.clientX, ev.clientY);
    },
    acaba(_, anula) {
      enGesto(false);
      rotulo.quita();
      const final = { x: r.x, y: r.y, w: r.w, h: r.h };
      if (movido) devuelve();
      if (movido && !anula) {
        doc.history.batch('Cambiar tamaño', () => {
          doc.resize(r.id, final.w, final.h);
          doc.move(r.id, final.x, final.y);
        });
      }
      r.onGeometry?.();
      intenta(() => r.onResizeEnd?.(dir));
      r._gesto = false;
      if (movido && !anula && creceSola(r)) haceSitio(hoja, new Map([[r, e.h]]));
      hoja.fitPages();
      hoja.updateCtxbar();
    },
  });
}
