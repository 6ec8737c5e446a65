import { numEs } from '../../core/comun/texto';
import { adaptativa } from '../../core/numerico/cuadratura';
import type { Serie3D, Trazo3D } from './tipos';

const TOL = 1e-8;

/** The volume of a solid of revolution, or why it has none. */
export function volumenDe({ eje, u0, u1 }: Trazo3D, f: (u: number) => number): number | string {
  const [a, b] = u0 < u1 ? [u0, u1] : [u1, u0];
  if (eje === 'y' && a < 0 && b > 0) {
    return 'El intervalo pasa por el eje de giro, y el sólido se taparía a sí mismo: para su volumen, empieza en 0.';
  }
  const capa = eje === 'y' ? (u: number): number => 2 * Math.abs(u * f(u)) : (u: number): number => f(u) ** 2;
  const V = Math.PI * adaptativa(capa, a, b, TOL);
  return Number.isFinite(V) ? V : 'El volumen no se pudo calcular: el perfil no tiene valor en todo el intervalo.';
}

/** The volumes of the solids, a sentence for each. */
export function lineasDeVolumen(trazos: readonly Trazo3D[], series: readonly Serie3D[]): string[] {
  return trazos.flatMap((t, i) => {
    const s = series[i];
    if (t.tipo !== 'revolucion' || !t.visible || !s || s.error || s.volumen === undefined) return [];
    const { u, u0, u1 } = t;
    const F = t.expr || `f(${u})`;
    const [eje, formula] = t.eje === 'y' ? ['Y', `2π∫ ${u}·(${F}) d${u}`] : ['X', `π∫ (${F})² d${u}`];
    const limites = `de ${numEs(u0, 4)} a ${numEs(u1, 4)}`;
    return `${t.label || F} girada en ${eje}:  V = ${formula}  ${limites}  =  ${numEs(s.volumen, 6)} unidades cúbicas`;
  });
}
