import { anuncia } from '../../../kits/dom';
import type { P2 } from '../../../kits/plano/tipos';
import { TarjetaVector as T } from '../../../math/vectores/tarjeta';
import { POR_EJES } from '../por-ejes';
import type { VectoresRegion } from '../region';
import type { Leido } from '../tipos';
import { type Agarre, arrastra, atado, pasoUtil } from './arrastra';
import { diez } from './busca';

/** Where vectors snap to nothing. */
const SIN_AJUSTE = 0.1;

/** Tells a vector by its name and value. */
function dice(r: VectoresRegion, id: string): void {
  const [v, leido] = [r._vector(id), r._lect[id]];
  if (v) anuncia('vectores', `${T.plano(v.nombre) || 'Un vector'}: ${leido?.ok ? leido.legible : v.valor}`);
}

/**
 * With the keyboard alone: Enter takes the first vector, and Tab goes on to the next; after the last comes the bar. False
 * where the key belongs to the sheet.
 */
export function pasaAlSiguiente(r: VectoresRegion, atras = false): boolean {
  const { vectores } = r.modelo;
  const i = vectores.findIndex((v) => v.id === r.selId);
  const otro = vectores[i + (atras ? -1 : 1)];
  if (otro) {
    r.elige(otro.id);
    dice(r, otro.id);
  } else if (atras) return false;
  else r.enfocaBarra();
  return true;
}

/** In space the tip goes along an axis. */
function enEspacio(r: VectoresRegion, { v, r: leido, comps, f }: Leido, eje: number, pasos: number): void {
  if (!leido?.ok || !comps) return;
  const paso = r.modelo.vista.ajuste || SIN_AJUSTE;
  const nuevas = [0, 1, 2].map((k) => diez(((comps[k] ?? 0) + (k === eje ? pasos * paso : 0)) / f));
  if (!nuevas.some(Boolean)) return;
  const valor = T.reescribe(v.valor, nuevas, leido.unidad);
  const vectores = r._vigente().vectores.map((x) => (x === v || x.id === v.id ? { ...x, valor } : x));
  r.arrastra({ vectores }, `Estirar el vector ${v.nombre}`);
}

/** Moves the tip of the chosen vector as a hand would, by a step of the grid or by ten. False for other keys. */
export function estiraConTecla(r: VectoresRegion, { key, shiftKey }: KeyboardEvent): boolean {
  const [eje, sentido] = (Object.hasOwn(POR_EJES, key) && POR_EJES[key]) || [];
  const leido = r.leidos().find(({ v }) => v.id === r.selId);
  if (eje === undefined || !sentido || !leido || (eje === 2 && !r._esp)) return false;
  const pasos = sentido * (shiftKey ? 10 : 1);
  const M = r._mapa();
  if (atado({}, leido) || !leido.comps) return true;
  if (r._esp) enEspacio(r, leido, eje, pasos);
  else if (M) {
    const k = r._kF();
    const paso = k * (pasoUtil(r.modelo.vista.ajuste, k * M.sx, r.modelo.fisica ? 'fuerzas' : 'ejes') || SIN_AJUSTE);
    const g: Agarre = {
      ...{ tipo: 'punta', id: leido.v.id, inicio: [0, 0], px0: [0, 0], etq0: { dx: 0, dy: 0 } },
      ...{ comps0: leido.comps, f: leido.f, cola0: r.colaDe(leido.v) },
    };
    const hasta: P2 = eje === 0 ? [pasos * paso, 0] : [0, pasos * paso];
    arrastra(r, g, hasta, [M.X(hasta[0]), M.Y(hasta[1])], M);
  }
  // the run of presses is one step, once they rest
  r.escribe({}, 0);
  dice(r, leido.v.id);
  return true;
}
