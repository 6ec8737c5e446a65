import { esDoble } from './clases';
import { num } from './numeros';
import { saneaItem } from './registro';
import type { ClaseControl, ItemControl } from './tipos';

/** One value that a control gives the sheet. */
export type Entrada = { name: string; n: number; unidad: string } | { name: string; texto: string };

/**
 * A missing name becomes an empty string here, so the entries may be nameless until `valoresDe`
 * filters them.
 */
function todos(it: ItemControl): Entrada[] {
  const { clase, name = '', name2 = '', unidad = '', valor, valor2 } = it;
  switch (clase) {
    case 'boton':
      return [];
    case 'casilla':
    case 'interruptor':
      // Only a strict `true` counts as 1; a 1 or the text 'true' gives 0. A unit saved on the
      // control is ignored.
      return [{ name, n: valor === true ? 1 : 0, unidad: '' }];
    case 'texto':
      return [{ name, texto: typeof valor === 'string' ? valor : '' }];
    default: {
      // The fallback is NaN and not 0, because 0 would look like a value somebody had set.
      const primero = { name, n: num(valor, Number.NaN), unidad };
      // Both values of a double class share one unit. If `name2` is empty, the second entry is
      // made here but dropped later, and the first still counts.
      return esDoble(clase) ? [primero, { name: name2, n: num(valor2, Number.NaN), unidad }] : [primero];
    }
  }
}

/**
 * No control gives an empty list, so callers can flatten the result without a check.
 */
export const valoresDe = (it: ItemControl | null | undefined): Entrada[] => (it ? todos(it).filter((v) => v.name) : []);

/** What an export writes: a definition for each name. */
export type Definida = { name: string; unidad: string } & ({ valor: number } | { texto: string });

/**
 * Gaps in the saved list are removed before `saneaItem` sees them. Order is kept, and two controls
 * with the same name give two definitions.
 */
export const definiciones = (items: readonly unknown[] | undefined): Definida[] =>
  (items ?? [])
    .filter((it) => it !== null && it !== undefined)
    .flatMap((it) => valoresDe(saneaItem(it)))
    .map((v) =>
      'texto' in v ? { name: v.name, texto: v.texto, unidad: '' } : { name: v.name, valor: v.n, unidad: v.unidad },
    );

/**
 * The value is text because it must match what stands before the «=» of an option, here that of
 * Tierra.
 */
const PLANETAS = { opciones: '9.81=Tierra; 1.62=Luna; 3.71=Marte', valor: '9.81', unidad: 'm/s^2' };

/** What a new control begins with; `saneaItem` adds the rest. */
const NACE: Partial<Record<ClaseControl, Partial<ItemControl>>> = {
  deslizador: { min: 0, max: 10, paso: 0.1, valor: 1 },
  numero: { min: 0, max: 100, paso: 1, valor: 10 },
  rango: { min: 0, max: 10, paso: 0.1, valor: 2, valor2: 6 },
  perilla: { unidad: 'deg', giro: 'vuelta', min: 0, paso: 1, marcas: 12, valor: 30 },
  casilla: { valor: false },
  interruptor: { valor: false },
  lista: PLANETAS,
  opciones: { ...PLANETAS, estilo: 'segmentado' },
  texto: { valor: 'Grupo 1' },
  pad: {
    xmin: -10,
    xmax: 10,
    ymin: -10,
    ymax: 10,
    paso: 0.5,
    valor: 3,
    valor2: 4,
    unidad: 'm/s',
    rejilla: true,
    flecha: true,
  },
  tiempo: { min: 0, max: 10, paso: 0.05, valor: 0, unidad: 's', velocidad: 1, alFinal: 'parar' },
  onda: { min: 380, max: 780, paso: 1, valor: 550 },
};

/**
 * The copy matters: `lista` points straight at the shared PLANETAS object. A class without an
 * entry, such as `boton`, gives an empty object.
 */
export const nacimiento = (clase: ClaseControl): Partial<ItemControl> => ({ ...NACE[clase] });

/**
 * Wraps each name in a list of one, so single and double classes have the same shape: 'g_p op_1'
 * becomes [['g_p'], ['op_1']].
 */
const sueltos = (nombres: string): string[][] => nombres.split(' ').map((n) => [n]);

/** Names that a class is usually called by. Time is t, whatever tonnes are. */
export const PROPUESTAS: Partial<Record<ClaseControl, readonly string[][]>> = {
  deslizador: sueltos('x k q p'),
  numero: sueltos('n r w'),
  casilla: sueltos('activo marca_1'),
  interruptor: sueltos('on on_2'),
  lista: sueltos('g_p op_1'),
  opciones: sueltos('g_p op_1'),
  texto: sueltos('grupo nombre'),
  rango: [
    ['x_1', 'x_2'],
    ['t_1', 't_2'],
  ],
  perilla: sueltos('θ φ α'),
  pad: [
    ['v_x', 'v_y'],
    ['F_x', 'F_y'],
    ['p_x', 'p_y'],
  ],
  tiempo: sueltos('t t_1 τ'),
  onda: sueltos('λ λ_0'),
};

/** How such a control is used in a formula of the sheet. */
export const EJEMPLOS: Partial<Record<ClaseControl, string>> = {
  deslizador: 'y := 2·x + 1',
  numero: 'total := n·25',
  perilla: 'y := sen(θ)',
  rango: 'd := x_2 − x_1',
  pad: 'v := √(v_x² + v_y²)',
  tiempo: 'x := 3 m/s·t',
  lista: 'P := 5 kg·g_p',
  opciones: 'P := 5 kg·g_p',
  casilla: 'F := activo·20 N',
  interruptor: 'I := on·12 V/(6 ohm)',
  onda: 'f := c/λ',
};

/** One name for a new control, two for a double one. `usados` are taken; `respaldo` finds one when all are. */
export function nombresPropuestos(clase: ClaseControl, usados: ReadonlySet<string>, respaldo?: () => string): string[] {
  // A proposal is taken whole or not at all. With x_1 in use, a range skips x_2 as well and gets
  // t_1 and t_2.
  const libres = PROPUESTAS[clase]?.find((nombres) => nombres.every((n) => !usados.has(n)));
  if (libres) return [...libres];
  const base = respaldo?.() ?? 'v1';
  if (!esDoble(clase)) return [base];
  // The second name is the base with the first free number from 2: for base v1 with v1_2 taken, it
  // is v1_3.
  for (let k = 2; k <= 98; k++) if (!usados.has(`${base}_${k}`)) return [base, `${base}_${k}`];
  return [base, `${base}_2`];
}
