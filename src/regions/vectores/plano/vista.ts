import type { ExtraVista, P2, Ventana } from '../../../kits/plano/tipos';
import type { Vista } from '../../../math/vectores/base/modelo';
import { TarjetaVector as T } from '../../../math/vectores/tarjeta';
import { ajeno } from '../ajenos';
import { puntosOps } from '../pinta/operaciones';
import type { VectoresRegion } from '../region';

export const ventanaDe = ({ xmin, xmax, ymin, ymax }: Vista): Ventana => ({ x0: xmin, x1: xmax, y0: ymin, y1: ymax });
export const deVentana = ({ x0, x1, y0, y1 }: Ventana): Pick<Vista, 'xmin' | 'xmax' | 'ymin' | 'ymax'> => ({
  xmin: x0,
  xmax: x1,
  ymin: y0,
  ymax: y1,
});

/** Shows the saved window whole, whatever size the plane has. Nothing is saved. */
export function muestraVentana({ plano, modelo: { vista } }: VectoresRegion): void {
  plano?.muestra(ventanaDe(vista), { entera: true, casa: true, iguales: vista.iguales });
}

/** Shows all vectors, with what operations and set-ups draw. */
export function encuadra(r: VectoresRegion): void {
  if (r._esp) {
    r._esp.encuadra();
    return;
  }
  const { plano } = r;
  if (!plano || (r.modelo.fisica && ajeno('VectoresFisicaUI')?.encuadra(r))) return;
  const k = r._kF();
  const cajas = r
    .leidos()
    .flatMap(({ v, comps }) => (comps && !v.oculto ? { desde: r.colaDe(v), comps: comps.map((c) => c * k) } : []));
  const sueltos = [...(ajeno('VectoresFisicaUI')?.puntosMontaje(r) ?? []), ...puntosOps(r)];
  const todo = T.encuadre([...cajas, ...sueltos.map((desde) => ({ desde, comps: [0, 0] }))]);
  plano.muestra(ventanaDe({ ...r.modelo.vista, ...todo }), { entera: true, avisa: true });
}

/** Frames the view when some of these points do not lie well inside it; true when it did. */
export function aseguraPuntos(r: VectoresRegion, puntos: readonly P2[]): boolean {
  const { x0, x1, y0, y1 } = r.plano?.getView() ?? ventanaDe(r.modelo.vista);
  const [mx, my] = [0.06 * (x1 - x0), 0.06 * (y1 - y0)];
  if (puntos.every(([x, y]) => x >= x0 + mx && x <= x1 - mx && y >= y0 + my && y <= y1 - my)) return false;
  r.encuadra();
  return true;
}

/** The same for a vector, from its tail to its tip. */
export function aseguraVisible(r: VectoresRegion, id: string): boolean {
  const leido = r.leidos().find(({ v }) => v.id === id);
  if (!leido?.comps) return false;
  const { v, comps } = leido;
  if (r._esp) {
    const [x = 0, y = 0, z = 0] = comps;
    const [a = 0, b = 0, c = 0] = v.desde ?? v.pos ?? [];
    return r._esp.asegura([a + x, b + y, c + z]);
  }
  const cola = r.colaDe(v);
  const k = r._kF();
  return aseguraPuntos(r, [cola, [cola[0] + k * comps[0]!, cola[1] + k * comps[1]!]]);
}

/** The vectors whose tips are in the window. */
export function puntasALaVista(r: VectoresRegion): Set<string> {
  const ventana = r.plano?.getView();
  if (!ventana || r._esp || r.modelo.fisica) return new Set();
  const { x0, x1, y0, y1 } = ventana;
  const k = r._kF();
  const seVe = ({ v, comps }: ReturnType<VectoresRegion['leidos']>[number]): boolean => {
    if (!comps) return false;
    const [a, b] = r.colaDe(v);
    const [x, y] = [a + k * comps[0]!, b + k * comps[1]!];
    return x >= x0 && x <= x1 && y >= y0 && y <= y1;
  };
  return new Set(r.leidos().flatMap((leido) => (seVe(leido) ? [leido.v.id] : [])));
}

export interface SigueVista {
  avisa(v: Ventana, extra: ExtraVista): void;
  cancela(): void;
}

/** The user moved the plane: the window is saved when it rests, without a step of undo. */
export function sigueVista(r: VectoresRegion): SigueVista {
  let reloj: ReturnType<typeof setTimeout> | undefined;
  const cancela = (): void => clearTimeout(reloj);
  return {
    cancela,
    avisa(v, { iguales }) {
      cancela();
      if (iguales !== undefined && iguales !== r.modelo.vista.iguales) r._guardaVista({ iguales });
      reloj = setTimeout(() => {
        if (r.plano && r.doc.regions.get(r.id) === r) r._guardaVista(deVentana(v));
      }, 300);
    },
  };
}

const PASO_ZOOM = 1.25;

/** Nearer, or further away, about the middle. */
export function acerca({ plano }: VectoresRegion, cerca: boolean): void {
  if (!plano) return;
  const { x0, x1, y0, y1 } = plano.getView();
  const f = (cerca ? 1 / PASO_ZOOM : PASO_ZOOM) / 2;
  const [cx, cy, w, h] = [(x0 + x1) / 2, (y0 + y1) / 2, (x1 - x0) * f, (y1 - y0) * f];
  plano.setView({ x0: cx - w, x1: cx + w, y0: cy - h, y1: cy + h });
}
