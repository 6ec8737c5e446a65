/*
 * Draws the layer that physics adds over the vectors of the region. First the room taken by
 * existing arrows and labels is noted, then the drawer for the kind of physics runs, and the
 * verdict badge closes. The drawers share the Lienzo, whose list of taken boxes grows along the
 * way, so the order of the calls decides which label finds room.
 */
import type { P2 } from '../../../../kits/plano/tipos';
import { tipoDe } from '../../../../math/fisica/fuerzas/plantillas';
import type { TipoFisica } from '../../../../math/fisica/fuerzas/tipos';
import { estaCallada } from '../../pinta/operaciones';
import { COLOR } from '../colores';
import type { Cuadro } from '../cuadro';
import { enPx, type Lienzo } from '../pinta/lienzo';
import { cubreCaja, ocupa, texto } from '../pinta/trazos';
import { mas } from '../rampa';
import { veredictoDe } from '../veredictos';
import { encimaCadena } from './cadena';
import { encimaCuerpo } from './cuerpo';
import { calculada } from './fuerza';
import { insignia } from './insignia';
import { encimaMomento, pivote } from './momento';
import { encimaRelativa } from './relativa';

/** The region's own arrows and labels stand already. */
function respeta(l: Lienzo, q: Cuadro): void {
  for (const { caja } of q.region._plan?.lista ?? []) {
    if (!caja) continue;
    l.cajas.push(caja);
    cubreCaja(l, caja);
  }
  for (const { v, comps } of q.lista) {
    const cola = q.region.colaDe(v);
    const [a, b] = [enPx(l, cola), enPx(l, mas(cola, comps, q.kF))];
    ocupa(l, a, b);
    // Keeps a square of 14 px around the tip, so that the arrowhead counts as taken too.
    l.cajas.push({ x0: b[0] - 7, x1: b[0] + 7, y0: b[1] - 7, y1: b[1] + 7 });
  }
}

/** A question mark behind the names of the forces that are looked for. */
function incognitas(l: Lienzo, q: Cuadro): void {
  for (const id of q.fisica.incognitas ?? []) {
    // The mark hangs from the label the region has placed: without a label box, or if the force is
    // not in the list, none is drawn.
    const caja = q.region._plan?.porClave.get(`v:${id}`)?.caja;
    const v = q.lista.find((x) => x.v.id === id)?.v;
    if (caja && v) texto(l, '?', [caja.x1 + 5, (caja.y0 + caja.y1) / 2 + 4], v.color, 14);
  }
}

/** What all forces add up to. */
function suma(l: Lienzo, q: Cuadro): void {
  // Forces that cancel out, or an empty list, add up to about (0, 0), and calculada draws no arrow
  // of 1 px or less.
  const S: P2 = [q.lista.reduce((s, x) => s + x.comps[0], 0), q.lista.reduce((s, x) => s + x.comps[1], 0)];
  calculada(l, enPx(l, q.centro), enPx(l, mas(q.centro, S, q.kF)), { nombre: 'R', color: COLOR.res, rayas: [7, 5] });
}

/**
 * Being a Record over TipoFisica, a new kind does not compile until it has a drawer here.
 */
const ENCIMA: Readonly<Record<TipoFisica, (l: Lienzo, q: Cuadro) => void>> = {
  equilibrio: (l, q) => {
    if (q.fisica.verSuma) suma(l, q);
    incognitas(l, q);
  },
  rozamiento: encimaCuerpo,
  momento: encimaMomento,
  relativa: encimaRelativa,
  cadena: encimaCadena,
};

/** What physics computes, drawn over the vectors; the badge last. */
export function encima(l: Lienzo, q: Cuadro): void {
  // Must come first: names placed later look for room among what is noted here.
  respeta(l, q);
  // A silenced region shows no computed forces and no badge; for moments the pivot stays.
  if (estaCallada(q.region)) {
    if (tipoDe(q.fisica) === 'momento') pivote(l, enPx(l, (q.fisica.pivote ?? [0, 0]) as P2));
    return;
  }
  ENCIMA[tipoDe(q.fisica)](l, q);
  insignia(l, veredictoDe(q));
}
