import { esPunto, recorta } from '../../kits/plano/geometria';
import type { ObjetoPlano, P2, Recuadro, Ventana } from '../../kits/plano/tipos';
import type { PestanaLab, ResultadoLab } from '../../regions/lab';
import { comienzo, conCursor, objetosEn } from '../../regions/lab/anim';

const USUAL: Ventana = { x0: -6, x1: 6, y0: -4, y1: 4 };
/** A drawing that fills less of its window, on both axes, is a speck. */
const MOTA = 0.05;

/** The instants at which a motion is looked at. */
function instantes({ anim, grafica }: ResultadoLab): number[] {
  if (!anim) return grafica?.cursor ? [0, 1] : [];
  return Number.isFinite(anim.tf) ? [comienzo(anim), 0, anim.tf / 3, anim.tf] : [0, 0.7, 10];
}

/** What each instant of a result draws and tells. */
export function* enMarcha(res: ResultadoLab): Generator<{ t: number; objetos: ObjetoPlano[]; lectura?: string }> {
  const { anim, grafica } = res;
  for (const t of instantes(res)) {
    const objetos = [...(anim ? objetosEn(anim, t) : []), ...(grafica ? conCursor(grafica, t) : [])];
    yield { t, objetos, lectura: anim?.lectura?.(t) };
  }
}

export const puntosDe = (o: ObjetoPlano): readonly (P2 | null)[] => {
  if (o.tipo === 'vector') return [o.de, o.a];
  if (o.tipo === 'texto') return [[o.x, o.y]];
  return o.tipo === 'imagen'
    ? [
        [o.x0, o.y0],
        [o.x1, o.y1],
      ]
    : o.pts;
};

/** What is wrong with objects that cannot be drawn, or not told apart. */
export function* faltasDeObjetos(objetos: readonly ObjetoPlano[]): Generator<string> {
  const ids = objetos.map((o) => o.id);
  for (const id of new Set(ids)) {
    if (id !== undefined && ids.indexOf(id) !== ids.lastIndexOf(id)) yield `dos objetos «${id}»`;
  }
  for (const o of objetos) {
    const puntos = puntosDe(o);
    if (puntos.length > 0 && puntos.some((p) => p) && !puntos.some(esPunto)) yield `«${o.id}» no tiene ningún punto`;
  }
}

/** The part of some objects that a window shows. */
function visto(objetos: readonly ObjetoPlano[], { x0, x1, y0, y1 }: Ventana): Recuadro | null {
  const trozos = objetos.flatMap((o) => {
    const pts = puntosDe(o);
    const sueltos = o.tipo === 'puntos' || pts.length === 1;
    return pts.flatMap((p, i) => {
      const q = sueltos ? p : pts[i + 1];
      return esPunto(p) && esPunto(q) ? (recorta(...p, ...q, x0, y0, x1, y1) ?? []) : [];
    });
  });
  const [xs, ys] = [trozos.filter((_, i) => i % 2 === 0), trozos.filter((_, i) => i % 2 === 1)];
  if (!xs.length) return null;
  return { x0: Math.min(...xs), x1: Math.max(...xs), y0: Math.min(...ys), y1: Math.max(...ys) };
}

/** Whether what a result draws can be seen, and taken hold of, in the window that its plane has then. */
export function* faltasDeVentana(res: ResultadoLab, antes: ResultadoLab, p: PestanaLab): Generator<string> {
  const quieta = res.claveVista !== undefined && String(res.claveVista) === String(antes.claveVista);
  const v = (quieta ? antes : res).vista ?? p.vista ?? USUAL;
  const { anim } = res;
  const objetos = (anim ? objetosEn(anim, comienzo(anim)) : (res.objetos ?? [])).filter(
    (o) => o.visible !== false && o.alpha !== 0,
  );
  const deVer = objetos.filter((o) => o.encuadrar !== false && puntosDe(o).some(esPunto));
  const caja = visto(deVer, v);
  if (deVer.length > 0 && !caja) yield 'el dibujo queda fuera de su ventana';
  const [ancho, alto] = [v.x1 - v.x0, v.y1 - v.y0];
  const solo = deVer.length < 2 && deVer.every((o) => puntosDe(o).length < 2);
  if (caja && !solo && caja.x1 - caja.x0 < MOTA * ancho && caja.y1 - caja.y0 < MOTA * alto) {
    yield 'el dibujo es una mota en su ventana';
  }
  for (const o of objetos) {
    if (o.tipo !== 'puntos' || !o.drag) continue;
    const fuera = o.pts.some((q) => esPunto(q) && !recorta(...q, ...q, v.x0, v.y0, v.x1, v.y1));
    if (fuera) yield `«${o.id}» se arrastra y queda fuera de la ventana`;
  }
}
