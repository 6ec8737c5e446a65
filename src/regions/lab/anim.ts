import { aplicaEstilos } from './plano/aplica';
import type { LabRegion } from './region';
import { limpiaObjetos, separaTxt } from './separa';
import type { AnimLab, GraficaLab, ObjetoPlano, ResultadoLab } from './tipos';

/** What stands still is cleaned once, however many frames follow. */
const limpios = new WeakMap<AnimLab, readonly ObjetoPlano[]>();

function prepara(lista: readonly ObjetoPlano[]): ObjetoPlano[] {
  for (const o of lista) {
    if (typeof o.nombre === 'string') o.nombre = separaTxt(o.nombre);
    if (o.tipo === 'texto' && typeof o.txt === 'string') o.txt = separaTxt(o.txt);
  }
  return limpiaObjetos([...lista]);
}

function estaticos(anim: AnimLab): readonly ObjetoPlano[] {
  const hechos = limpios.get(anim) ?? prepara(anim.estaticos ?? []);
  limpios.set(anim, hechos);
  return hechos;
}

/** What an instant shows, as the objects of any result are drawn. */
export const objetosEn = (anim: AnimLab, t: number): ObjetoPlano[] => [
  ...estaticos(anim),
  ...prepara(anim.moviles(t).filter((o) => o !== null)),
];

/** The graph below with its mark of an instant. */
export const conCursor = (g: GraficaLab, t: number): ObjetoPlano[] => [
  ...(g.objetos ?? []),
  ...(g.cursor ? prepara(g.cursor(t)) : []),
];

/** Where a new one starts, in seconds. */
export function comienzo({ tf, t0 }: AnimLab): number {
  const t = Number(t0) * tf;
  return Number.isFinite(t) ? t : 0;
}

/** Puts an instant into a result, so that whoever paints it shows that one. */
export function ponInstante(res: ResultadoLab, t: number): void {
  if (res.anim) res.objetos = objetosEn(res.anim, t);
}

/** Draws an instant of the last result and nothing else: no calculation, no texts, no step. */
export function dibujaInstante(lab: LabRegion, t: number): void {
  const { _res: res, _grande, plano, planoGrafica } = lab;
  if (!res?.anim) return;
  ponInstante(res, t);
  for (const p of [plano, _grande?.plano]) {
    if (!p) continue;
    p.setObjects(res.objetos);
    // a new list of objects has none of the user's styles
    aplicaEstilos(lab, p);
  }
  if (res.grafica?.cursor) planoGrafica?.setObjects(conCursor(res.grafica, t));
}
