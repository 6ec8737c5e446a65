import { dimDiv, dimKey, dimMul, SIN_DIMENSION } from './dimension';
import { parseUnit } from './lee';
import type { Dim } from './tipos';

/**
 * What schoolbooks measure with several units below the stroke. Each stands for all that measures the same: J/(kg·K) for
 * cal/(g·°C) too.
 */
const MAGNITUDES =
  // heat
  'J/(kg*K) J/(mol*K) J/(m^3*K) J/(m*s*K) J/(m^2*s*K) J/(m^2*s) W/(m*K) W/(m^2*K) W/(m^2*K^4) W/(kg*K) K*m/(W) ' +
  // matter that flows and reacts
  'kg/(m*s) kg/(m*s^2) kg/(m^2*s) m^3/(kg*s^2) mol/(L*s) L/(mol*s) L^2/(mol^2*s) L/(mol*m) ' +
  // electricity
  'C^2/(N*m^2) C^2/(J*m) C/(V*m) A*s/(V*m) A/(V*m) m^2/(V*s) N/(A*m) N*s/(C*m) Wb/(A*m) V*s/(A*m) J/(A*m^2) A/(m^2*K^2) ' +
  // the units that have a name, in those that they are made of
  'kg*m^2/(s^3*A) kg*m^2/(s^3*A^2) kg*m/(s^3*A) kg/(s^2*A) kg*m^2/(s^2*A) kg*m^2/(s^2*A^2) kg*m/(s^2*A^2) ' +
  'A^2*s^4/(kg*m^2) A^2*s^4/(kg*m^3) A^2*s^3/(kg*m^2) kg*m^2/(s^2*K) kg*m^2/(s^2*K*mol) kg*m^2/(s^2*mol) m^2/(s^2*K) ' +
  'kg/(s^3*K) kg*m/(s^3*K)';

/** What a laboratory or a doctor measures so; below a value of its letters nobody thinks of it. */
const DE_OFICIO =
  'kg/(L*s) kg/(kg*s) L/(kg*s) L/(m^2*s) J/(kg*s) mol/(m^2*s) mol/(kg*s) J/(m^3*s) C/(m^2*s) C/(kg*s) V/(m*s) J/(mol*s) m/(s*s)';

const dimDe = (unidad: string): Dim => parseUnit(unidad).dim;

/** The dimension of the whole, and those of what stands below in any order. */
function claveDe(arriba: readonly string[], abajo: readonly string[]): string {
  const debajo = abajo.map(dimDe);
  const total = dimDiv(arriba.map(dimDe).reduce(dimMul, SIN_DIMENSION), debajo.reduce(dimMul, SIN_DIMENSION));
  return [dimKey(total), ...debajo.map(dimKey).sort()].join(' ');
}

const claves = (lista: string): ReadonlySet<string> =>
  new Set(
    lista.split(' ').map((unidad) => {
      const [arriba = '', abajo = ''] = unidad.split('/');
      return claveDe(arriba.split('*'), abajo.slice(1, -1).split('*'));
    }),
  );

let indice: Record<'libro' | 'oficio', ReadonlySet<string>> | undefined;

/**
 * What becomes of a quotient when more units go below: what every book measures, what a trade does, something rare, or
 * nothing, since such a unit stands there already: m/(s²·m).
 */
export type Cociente = 'de-libro' | 'de-oficio' | 'raro' | 'repetido';

export function cocienteDe(arriba: readonly string[], abajo: readonly string[], mas: readonly string[]): Cociente {
  indice ??= { libro: claves(MAGNITUDES), oficio: claves(DE_OFICIO) };
  try {
    const clave = claveDe(arriba, [...abajo, ...mas]);
    if (indice.libro.has(clave)) return 'de-libro';
    if (indice.oficio.has(clave)) return 'de-oficio';
    const puestas = new Set([...arriba, ...abajo].map((u) => dimKey(dimDe(u))));
    return mas.some((u) => puestas.has(dimKey(dimDe(u)))) ? 'repetido' : 'raro';
  } catch {
    return 'repetido';
  }
}
