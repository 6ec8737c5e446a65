import type { AlgunTrazo, Trazo } from '../../../core/ajenos';
import { sigue } from '../../../kits/gestos';
import type { P2 } from '../../../kits/plano/tipos';
import { type Asa, conocido, escalaConAsa, giraConAsa, mueve, sueltaGrupo } from '../../../math/dibujo/trazos';
import { TORV } from '../../../torv';
import { estuche } from '../barra';
import { conNuevos, deVarios } from '../ediciones';
import { guarda } from '../guarda';
import type { DibujoRegion } from '../region';
import { zoom } from '../tipos';
import { separa } from './asas';

/** A hand that presses trembles. */
const UMBRAL = 3;

type Cambia = (t: Trazo, p0: P2, p: P2, mayus: boolean) => AlgunTrazo;

const decimo = (v: number): number => Math.round(v * 10) / 10;

const mover: Cambia = (t, p0, p) => mueve(t, decimo(p[0] - p0[0]), decimo(p[1] - p0[1]));
const girar: Cambia = (t, p0, p, mayus) => giraConAsa(t, p0, p, mayus ? 15 : 0);

/** A solid that is chosen turns under the pointer, as if it were held. */
const RADIANES = 0.012;
const girarSolido: Cambia = (t, p0, p) => {
  if (t.t !== 'solido') return t;
  const [rx, ry, rz] = t.rot;
  return { ...t, rot: [rx + RADIANES * (p[1] - p0[1]), ry + RADIANES * (p[0] - p0[0]), rz] };
};

const enCurso = new WeakMap<DibujoRegion, () => void>();
/** Gives up what is being dragged on a paper: it goes back. */
export const sueltaGesto = (r: DibujoRegion): void => enCurso.get(r)?.();

/** A repaint replaces what a finger has pressed: the sheet would not hear its moves any more, and scroll. */
function sinRodar({ target, pointerType }: PointerEvent): () => void {
  if (pointerType !== 'touch' || !target) return () => undefined;
  const frena = (ev: Event): void => ev.preventDefault();
  target.addEventListener('touchmove', frena, { passive: false });
  return () => target.removeEventListener('touchmove', frena);
}

/**
 * Follows the pointer with the chosen strokes: each time from how they were when it was pressed. What is let go is one
 * step; what is given up leaves nothing.
 */
function arrastra(r: DibujoRegion, ini: PointerEvent, cambia: Cambia, label: string): void {
  const elegidos = r.elegidos();
  const lista = r.trazos;
  const uno = lista[elegidos[0] ?? -1];
  if (r.locked || !conocido(uno)) return;
  const t0 = elegidos.length > 1 ? deVarios(r, elegidos) : uno;
  const p0 = r.local(ini);
  let movido = false;
  const rueda = TORV.App?.sheet.els.canvas;
  const suelta = sinRodar(ini);
  const corta = sigue(ini, null, {
    ...(rueda ? { rueda } : {}),
    arrastra: () => movido,
    mueve(ev) {
      const p = r.local(ev);
      movido ||= Math.hypot(p[0] - p0[0], p[1] - p0[1]) * zoom() >= UMBRAL;
      if (!movido) return;
      estuche.arrastra(true);
      const nuevo = cambia(t0, p0, p, ev.shiftKey);
      const nuevos = elegidos.length > 1 && conocido(nuevo) && nuevo.t === 'grupo' ? sueltaGrupo(nuevo) : [nuevo];
      r.muestra(conNuevos(lista, elegidos, nuevos));
    },
    acaba(_, anula) {
      enCurso.delete(r);
      suelta();
      estuche.arrastra(false);
      if (!movido) return;
      if (anula) r.muestra(null);
      else guarda(r, r.trazos, label);
    },
  });
  enCurso.set(r, corta);
}

const deVarias = (r: DibujoRegion, que: string): string => `${que} ${r.multi.length > 0 ? 'las figuras' : 'la figura'}`;

export const empiezaMover = (r: DibujoRegion, ev: PointerEvent): void => arrastra(r, ev, mover, deVarias(r, 'Mover'));
export const empiezaGirar = (r: DibujoRegion, ev: PointerEvent): void => arrastra(r, ev, girar, deVarias(r, 'Girar'));
export const empiezaSolido = (r: DibujoRegion, ev: PointerEvent): void =>
  arrastra(r, ev, girarSolido, 'Girar el sólido');

export function empiezaEscalar(r: DibujoRegion, ev: PointerEvent, asa: Asa): void {
  const varias = r.multi.length > 0;
  let fuera: P2 | undefined;
  const escala: Cambia = (t, _, p, mayus) => {
    // the corner follows the pointer at the distance that its handle had from it
    fuera ??= separa(t, asa);
    return escalaConAsa(t, asa, [p[0] - fuera[0], p[1] - fuera[1]], mayus || varias);
  };
  arrastra(r, ev, escala, deVarias(r, 'Escalar'));
}
