import { esDoble, pulsacionLarga, siLevanta } from '../../../kits/gestos';
import { type Asa, conocido, rutaTexto } from '../../../math/dibujo/trazos';
import { TORV } from '../../../torv';
import { agrupa, desagrupa, refleja } from '../ediciones';
import type { Pintor } from '../pinta/pintor';
import type { DibujoRegion } from '../region';
import { empiezaEscalar, empiezaGirar, empiezaMover, empiezaSolido } from './arrastre';
import type { NombreAsa } from './asas';

function elige(r: DibujoRegion, i: number): void {
  if (!r.selected) r.doc.select([r.id]);
  TORV.App?.sheet.clearCrosshair();
  if (!r.elegidos().includes(i)) r.eligeVarios([i]);
}

function pulsaTrazo(r: DibujoRegion, i: number, ev: PointerEvent): void {
  ev.stopPropagation();
  const t = r.trazos[i];
  if (!conocido(t)) return;
  if (ev.button !== 0) {
    elige(r, i);
    return;
  }
  const dedo = ev.pointerType === 'touch';
  if (!dedo) ev.preventDefault();
  const suma = (): void => {
    if (!r.selected) r.doc.select([r.id]);
    r.alternaEnSeleccion(i);
  };
  if (ev.shiftKey || r.varias) {
    if (dedo) siLevanta(ev, { toca: suma });
    else suma();
    return;
  }
  if (esDoble(r, String(i), ev) && rutaTexto(t) && !r.locked) {
    // a window that opens while the finger is down would get its end
    siLevanta(ev, { toca: () => r.editaTexto(i) });
    return;
  }
  const elegido = r.selected && r.elegidos().includes(i);
  if (dedo && !elegido) {
    // it may be scrolling the sheet
    siLevanta(ev, { toca: () => elige(r, i) });
    return;
  }
  elige(r, i);
  r.focus();
  if (elegido && t.t === 'solido' && r.multi.length === 0) empiezaSolido(r, ev);
  else empiezaMover(r, ev);
}

function pulsaAsa(r: DibujoRegion, ev: PointerEvent): void {
  const asa = ev.target instanceof Element ? ev.target.closest<SVGElement>('.torv-dib-asa')?.dataset.asa : undefined;
  if (!asa) return;
  ev.stopPropagation();
  if (ev.button !== 0) return;
  ev.preventDefault();
  r.focus();
  const nombre = asa as NombreAsa;
  if (nombre === 'mover') empiezaMover(r, ev);
  else if (nombre === 'girar') empiezaGirar(r, ev);
  else if (nombre === 'espejo-h') refleja(r, 'h');
  else if (nombre === 'espejo-v') refleja(r, 'v');
  else if (nombre === 'agrupar') agrupa(r);
  else if (nombre === 'desagrupar') desagrupa(r);
  else empiezaEscalar(r, ev, nombre satisfies Asa);
}

/** Listens once for all strokes and handles: repaints replace them. */
export function escucha(r: DibujoRegion, pintor: Pintor): void {
  r.svg.addEventListener('pointerdown', (ev) => {
    const t = pintor.trazoDe(ev.target);
    if (t) pulsaTrazo(r, r.trazos.indexOf(t), ev);
  });
  r.svgAsas.addEventListener('pointerdown', (ev) => pulsaAsa(r, ev));
  pulsacionLarga(
    r.svg as unknown as HTMLElement,
    (ev) => {
      const t = pintor.trazoDe(ev.target);
      const hoja = TORV.Sheet?.instancia;
      if (!t || !hoja) return;
      // let go where it rested, the finger opens the menu; moved on, it drags
      siLevanta(ev, {
        toca() {
          elige(r, r.trazos.indexOf(t));
          hoja.app.menu(hoja._menuItems(r), ev.clientX, ev.clientY);
        },
      });
    },
    undefined,
    { soloToque: true },
  );
}
