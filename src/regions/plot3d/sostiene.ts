import { conSitio } from '../plot/sostiene';
import type { Datos3D, Eje, Serie3D, Trazo3D } from './tipos';

type Rango = [number, number];
/** The ends of the three axes. */
export type Caja = Record<Eje, Rango>;

const EJES: readonly Eje[] = ['x', 'y', 'z'];
/** The package leaves so much room at both ends of what it draws. */
const AIRE = 1 / 32;

function rangoDe(ns: readonly number[]): Rango | null {
  let [a, b] = [Number.POSITIVE_INFINITY, Number.NEGATIVE_INFINITY];
  for (const n of ns) if (Number.isFinite(n)) [a, b] = [Math.min(a, n), Math.max(b, n)];
  return a <= b ? [a, b] : null;
}

function conAire([a, b]: Rango): Rango {
  const aire = b > a ? AIRE * (b - a) : 1;
  return [a - aire, b + aire];
}

/** The places along an axis that have to be seen: a hilltop, but not where a surface runs out at its edge. */
function cimas(t: Trazo3D, datos: Datos3D, eje: Eje, todos: Rango): number[] {
  if (t.tipo !== 'sup' || datos.clase !== 'superficie' || eje !== 'z') return todos;
  const dentro = rangoDe(datos.z.slice(1, -1).flatMap((fila) => fila.slice(1, -1)));
  const borde = rangoDe([datos.z[0]!, datos.z.at(-1)!, ...datos.z.map((fila) => [fila[0]!, fila.at(-1)!])].flat());
  if (!dentro || !borde) return todos;
  return [...(dentro[0] <= borde[0] ? [dentro[0]] : []), ...(dentro[1] >= borde[1] ? [dentro[1]] : [])];
}

/** The axes stay while only values of the sheet change: a steeper surface has to look steeper, a larger sphere larger. */
export class Ejes {
  private de: readonly Trazo3D[] | null = null;
  private caja: Caja | null = null;
  private llana = false;

  /** The ends of the axes for these; null: as the package chooses them. */
  para(traces: readonly Trazo3D[], series: readonly Serie3D[]): Caja | null {
    const vistos = traces.flatMap((t, i) => {
      const datos = series[i]?.datos;
      return datos && t.visible ? [{ t, datos }] : [];
    });
    // arrows reach beyond the places where they begin
    if (vistos.length === 0 || vistos.some(({ datos }) => datos.clase === 'campo')) return null;
    const rangos = EJES.map((eje) => vistos.map(({ datos }) => rangoDe(datos[eje].flat())));
    const todos = rangos.map((r) => rangoDe(r.flatMap((uno) => uno ?? [])));
    if (!todos.every((r) => r !== null)) return null;
    const [z0, z1] = todos[2]!;
    const suya = Object.fromEntries(EJES.map((eje, k) => [eje, conAire(todos[k]!)])) as Caja;
    const antes = this.de === traces ? this.caja : null;
    const sale = this.llana && z1 > z0;
    this.llana = z1 === z0 && (this.llana || !antes);
    this.de = traces;
    this.caja = suya;
    if (!antes) return null;
    for (const [k, eje] of EJES.entries()) {
      const puntos = vistos.flatMap(({ t, datos }, i) => {
        const r = rangos[k]![i];
        return r ? cimas(t, datos, eje, r) : [];
      });
      suya[eje] = conSitio(antes[eje], suya[eje], puntos) ?? antes[eje];
    }
    // a plane says nothing about how steep it may get
    if (sale) suya.z = [z0 - (z1 - z0), z1 + (z1 - z0)];
    return suya;
  }
}
