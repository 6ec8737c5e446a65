import { anuncia } from '../../dom';
import { pide } from '../ciclo';
import { esPunto } from '../geometria';
import { numeroEje } from '../numeros';
import type { P2 } from '../tipos';
import { estiloEn, objetoDe, type Vivo } from '../vivo';
import { FLECHAS } from './flechas';
import { llevaPunto } from './mueve';

interface Mango {
  id: string;
  k: number;
}

/** After this the point has been left where it is. */
const REPOSO = 400;

/** About a hundredth of a window, as a round number: points moved with the keys land on round values. */
const pasoPara = (tramo: number): number => Number(`1e${Math.floor(Math.log10(tramo / 40))}`);

/** So many steps are tried where the host rounds to more than one of them, and never more than a part of the window. */
const [INTENTOS, PARTE] = [[1, 2, 5, 10, 20, 50, 100], 0.25];

const salta = (v: number, sentido: number, paso: number): number =>
  sentido ? Number(((Math.round(v / paso) + sentido) * paso).toPrecision(12)) : v;

const mangos = (p: Vivo): Mango[] =>
  p.objs.flatMap((o) => {
    if (o.tipo !== 'puntos' || !o.drag || o.id === undefined || !estiloEn(p, o).visible) return [];
    return o.pts.flatMap((q, k) => (esPunto(q) ? [{ id: o.id!, k }] : []));
  });

export const hayMangos = (p: Vivo): boolean => mangos(p).length > 0;

/**
 * Draggable points for who has no pointer: Enter takes the next one, the arrows move it (with Shift ten steps), Escape
 * lets it go. The answer tells whether a key was one of these.
 */
export function puntosConTeclas(p: Vivo): (ev: KeyboardEvent) => boolean {
  let mano: Mango | null = null;
  let reloj: ReturnType<typeof setTimeout> | undefined;
  let pendiente: Mango | null = null;

  const posa = (): void => {
    clearTimeout(reloj);
    const posado = pendiente;
    pendiente = null;
    if (posado) p.cfg.onDragEnd?.(posado.id, posado.k);
  };
  const toma = (siguiente: Mango | null): void => {
    posa();
    mano = siguiente;
    p.encima = mano && `${mano.id}:${mano.k}`;
    pide(p);
  };
  const donde = ({ id, k }: Mango): P2 | null => {
    const o = objetoDe(p, id);
    const q = o?.tipo === 'puntos' ? o.pts[k] : null;
    return esPunto(q) ? q : null;
  };
  const pasos = (): P2 => [pasoPara(p.v.x1 - p.v.x0), pasoPara(p.v.y1 - p.v.y0)];
  const lleva = ({ id, k }: Mango, [x, y]: P2, [dx, dy]: P2): void => {
    const [px, py] = pasos();
    const da = (n: number): boolean => llevaPunto(p, id, k, salta(x, n * dx, px), salta(y, n * dy, py));
    const cabe = (n: number): boolean =>
      n === 1 || n * Math.max(Math.abs(dx * px) / (p.v.x1 - p.v.x0), Math.abs(dy * py) / (p.v.y1 - p.v.y0)) <= PARTE;
    if (!INTENTOS.filter(cabe).some(da)) da(1);
  };
  const di = (m: Mango): void => {
    const q = donde(m);
    const [px, py] = pasos();
    const lugar = q ? `x ${numeroEje(q[0], px / 10)}, y ${numeroEje(q[1], py / 10)}` : '';
    anuncia('plano', `${objetoDe(p, m.id)?.nombre || 'Punto'} ${m.k + 1}: ${lugar}`);
  };

  p.vida.en(p.canvas, 'blur', () => mano && toma(null));
  p.vida.en(p.canvas, 'pointerdown', () => mano && toma(null));
  p.vida.alAcabar(() => clearTimeout(reloj));

  return (ev) => {
    if (ev.key === 'Enter') {
      const todos = mangos(p);
      if (!todos.length) return false;
      const actual = todos.findIndex((m) => m.id === mano?.id && m.k === mano.k);
      toma(todos[(actual + 1) % todos.length]!);
      di(mano!);
      return true;
    }
    if (!mano) return false;
    if (ev.key === 'Escape') {
      toma(null);
      return true;
    }
    const flecha = Object.hasOwn(FLECHAS, ev.key) ? FLECHAS[ev.key]! : null;
    const q = donde(mano);
    if (!flecha || !q) return false;
    const veces = ev.shiftKey ? 10 : 1;
    pendiente = mano;
    lleva(mano, [q[0], q[1]], [flecha[0] * veces, flecha[1] * veces]);
    di(mano);
    clearTimeout(reloj);
    reloj = setTimeout(() => {
      posa();
      // where its host has put it in the meantime
      if (mano) di(mano);
    }, REPOSO);
    return true;
  };
}
