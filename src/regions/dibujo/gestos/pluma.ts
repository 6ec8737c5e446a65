import type { Region } from '../../../core/documento/tipos';
import { conPluma } from '../../../kits/gestos';
import { pide, TORV } from '../../../torv';
import type { DibujoRegion } from '../region';
import { capa } from '../tipos';

const trae = async (): Promise<void> => {
  if (!TORV.Instrumentos) await pide('Instrumentos');
};

/** Who opens an empty drawing with a pen wants to write in it: the pencil is in hand. */
export async function tomaLapiz(r: DibujoRegion): Promise<void> {
  if (!conPluma() || r.trazos.length > 0 || r.locked) return;
  try {
    await trae();
  } catch (error) {
    console.error('Instrumentos', error);
    return;
  }
  const c = capa();
  if (r.selected && c?.modo === 'puntero') c.setModo('lapiz');
}

/** The drawing under a pen, also where it is bare: there it lets presses through to what lies below, if anything does. */
function dibujoEn(ev: PointerEvent): Region | null {
  const { App } = TORV;
  const blanco = ev.target instanceof Element ? ev.target : null;
  if (!App || !blanco || !App.sheet.els.paper.contains(blanco)) return null;
  const suya = blanco.closest('.torv-region');
  if (suya && !suya.classList.contains('torv-dibujo')) return null;
  const { x, y } = App.sheet.paperPoint(ev);
  const dentro = (r: Region): boolean => {
    const b = r.bounds();
    return r.type === 'dibujo' && x >= b.x && x <= b.x + b.w && y >= b.y && y <= b.y + b.h;
  };
  return [...App.doc.regions.values()].findLast(dentro) ?? null;
}

if (typeof document !== 'undefined') {
  // near the paper a pen is felt before it touches
  const acercada = (ev: PointerEvent): void => {
    if (ev.pointerType !== 'pen') return;
    document.removeEventListener('pointerover', acercada, { capture: true });
    trae().catch((error) => console.error('Instrumentos', error));
  };
  document.addEventListener('pointerover', acercada, { capture: true, passive: true });
  // It writes on a drawing that it touches. Once the drawing is chosen, the tool that its bar shows is what counts.
  document.addEventListener(
    'pointerdown',
    (ev) => {
      const r = ev.pointerType === 'pen' && ev.button === 0 ? dibujoEn(ev) : null;
      if (!r || r.selected || r.locked) return;
      const c = capa();
      if (c?.modo !== 'puntero' || c.hayAlguno()) return;
      ev.preventDefault();
      // the layer hears the press too, and would end the line that begins here
      ev.stopImmediatePropagation();
      r.doc.select([r.id]);
      c.setModo('lapiz');
      c.empieza(ev);
    },
    { capture: true },
  );
}
