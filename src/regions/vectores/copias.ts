import { tipoDe } from '../../math/fisica/fuerzas/plantillas';
import type { Modelo } from '../../math/vectores/base/modelo';
import { ajeno, trae } from './ajenos';
import type { VectoresRegion } from './region';

/** The solved set-up of physics; else the operations with these ids, or all of them. */
export const FISICA = 'fisica';

/** What written lines hold of a region: the vectors themselves they read under their names. */
export function valoresCopiados({ vectores, operaciones, fisica, modo }: Modelo, que: readonly string[]): unknown {
  const leidos = vectores.map(({ id, nombre, valor, deHoja }) => [id, nombre, deHoja && valor]);
  if (que[0] !== FISICA) {
    const suyas = que.length > 0 ? operaciones.filter((o) => que.includes(o.id)) : operaciones;
    return [modo, leidos, suyas.map(({ color, rotulos, estilo, ...o }) => o)];
  }
  if (!fisica) return null;
  const { vista, verSuma, verR, iman, ejes, izquierda, escalaF, ancla, ...montaje } = fisica;
  return [montaje, leidos, tipoDe(fisica) === 'momento' && vectores.map((v) => v.desde)];
}

export async function escribeDeNuevo(
  r: VectoresRegion,
  que: readonly string[],
  enLugarDe: readonly string[],
): Promise<void> {
  if (que[0] !== FISICA) ajeno('VectoresResolver')?.escribe(r, que.length > 0 ? que : undefined, enLugarDe);
  else if (await trae('fisica')) ajeno('VectoresFisicaUI')?.escribe(r, enLugarDe);
}
