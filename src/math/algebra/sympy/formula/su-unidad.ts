import { type Ambito, capa } from '../../../../core/evaluador/contexto';
import { type Miden, vale } from '../../../../core/evaluador/miden';
import { conHijos, hijos } from '../../../../core/lenguaje/arbol';
import { toText } from '../../../../core/lenguaje/imprime';
import type { Nodo, NodoCmp } from '../../../../core/lenguaje/tipos';
import { D, dimEq, dimIsZero } from '../../../../core/unidades/dimension';
import { parseUnit } from '../../../../core/unidades/lee';
import { scalar } from '../../../../core/unidades/magnitud';
import { Quantity, type Unit } from '../../../../core/unidades/tipos';

const esTemperatura = ({ dim }: Quantity): boolean => dimEq(dim, D.temperatura, true);

export const esAngulo = ({ dim }: Quantity): boolean => dimEq(dim, D.angulo);

/** The units of the values in some equations that pass a test. */
function unidadesEn(ecuaciones: readonly Nodo[], ambito: Ambito, sirve: (u: Unit) => boolean): ReadonlySet<string> {
  const halladas = new Set<string>();
  const va = (n: Nodo): void => {
    const unit = vale(n, ambito)?.unit;
    if (unit && sirve(unit)) halladas.add(unit.texto);
    else for (const h of hijos(n)) va(h);
  };
  for (const e of ecuaciones) va(e);
  return halladas;
}

/** Whether angles are written in degrees there. */
export const hayGrados = (ecuaciones: readonly Nodo[], ambito: Ambito): boolean =>
  unidadesEn(ecuaciones, ambito, (u) => u.texto === 'deg').size > 0;

/** The scale of the temperatures in some equations, where all of them share one. */
function escalaDe(ecuaciones: readonly NodoCmp[], ambito: Ambito): string | null {
  const escalas = unidadesEn(ecuaciones, ambito, (u) => u.offset !== 0);
  return escalas.size === 1 ? [...escalas][0]! : null;
}

const GRADOS = 10;

/** Whether the equations hold as well when every temperature in them is some degrees higher. */
function aguantanSubir(
  ecuaciones: readonly NodoCmp[],
  valores: ReadonlyMap<string, Quantity>,
  ambito: Ambito,
): boolean {
  let incognitas = ambito;
  for (const [l, q] of valores) {
    incognitas = capa(incognitas, l, esTemperatura(q) ? new Quantity(q.si + GRADOS, q.dim) : q);
  }
  return ecuaciones.every((ecuacion) => {
    let todas = incognitas;
    const sube = (n: Nodo): Nodo => {
      const v = vale(n, ambito);
      if (!v?.unit?.offset) return conHijos(n, sube);
      const name = `temperatura_${toText(n)}`;
      todas = capa(todas, name, new Quantity(v.si + GRADOS, v.dim));
      return { type: 'id', name };
    };
    const subida = sube(ecuacion) as NodoCmp;
    const parten = ({ left, right }: NodoCmp, con: Ambito): number =>
      Math.abs((vale(left, con)?.si ?? Number.NaN) - (vale(right, con)?.si ?? Number.NaN));
    const talla = Math.max(parten(ecuacion, incognitas), Math.abs(vale(subida.left, todas)?.si ?? 0));
    return parten(subida, todas) <= 1e-6 * talla;
  });
}

/**
 * The solutions with the units that they are read in. A temperature among others in °C is in °C too, unless it is a
 * difference or stands in a law of absolute temperatures; an angle is in degrees where others are.
 */
export function conSuUnidad(
  soluciones: ReadonlyMap<string, number>,
  miden: Miden,
  ecuaciones: readonly NodoCmp[],
  ambito: Ambito,
): ReadonlyMap<string, Quantity> {
  const deFuera: Ambito = { get: (n) => (miden.has(n) ? undefined : ambito.get(n)) };
  const grados = hayGrados(ecuaciones, deFuera) ? parseUnit('deg') : null;
  const valores = new Map(
    [...soluciones].map(([l, si]) => {
      const una = miden.get(l)!;
      if (dimIsZero(una.dim, true))
        return [l, grados && esAngulo(una) ? new Quantity(si, una.dim, grados) : scalar(si)];
      return [l, new Quantity(si, una.dim, una.unit)];
    }),
  );
  const escala = [...valores.values()].some(esTemperatura) ? escalaDe(ecuaciones, deFuera) : null;
  if (!escala || !aguantanSubir(ecuaciones, valores, deFuera)) return valores;
  const unidad = parseUnit(escala);
  return new Map([...valores].map(([l, q]) => [l, esTemperatura(q) ? new Quantity(q.si, q.dim, unidad) : q]));
}
