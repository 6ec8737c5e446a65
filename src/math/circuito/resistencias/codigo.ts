/*
 * Translates between a resistance and its colour bands in both directions, for 4, 5 or 6 bands.
 * The colour table is the common source: reading asks what a colour says in a given role, writing
 * searches for the colour that says a given value. The band count fixes the roles and with them
 * whether two or three digits fit. Input that cannot be coded throws an error with a Spanish
 * message for the user, while valid but unusual results carry notes in `avisos`. A resistor
 * without a tolerance band still counts as four bands, the last being an entry without `css`.
 */
import {
  COLORES_RESISTENCIA as COLORES,
  type ColorResistencia,
  diceColor,
  type PapelBanda,
} from '../../../datos/resistencias';
import { conUnidad, limpio, numTxt } from './numeros';

export interface Decodificada {
  R: number;
  /** In percent. */
  tol: number;
  min: number;
  max: number;
  /**
   * Kept as text, so that a leading 0 survives.
   */
  cifras: string;
  mult: number;
  n: number;
  avisos: string[];
  /** In ppm/K, with six bands. */
  tc?: number;
}

export interface Codificada {
  bandas: string[];
  /** What the bands say, which may be rounded. */
  R: number;
  exacto: boolean;
  /**
   * Signed fraction of the value asked for: negative when the bands say less.
   */
  errorRel: number;
  cifras: string;
  /**
   * Stays 4 when only three bands are painted.
   */
  n: number;
  avisos: string[];
  /** What is painted, when the tolerance has no band. */
  bandasDibujadas?: string[];
  /** Another way to write it, with a leading 0. */
  alternativa?: string[];
}

const POR_ID: ReadonlyMap<string, ColorResistencia> = new Map(COLORES.map((c) => [c.id, c]));
export const colorDe = (id: string): ColorResistencia | undefined => POR_ID.get(id);

/** The names of colours, joined: marrón-negro-negro-oro. */
export const nombresDe = (ids: readonly string[]): string => ids.map((id) => colorDe(id)?.nombre ?? id).join('-');

/**
 * Entries without `css` are left out, so these lists hold only values that can be painted. The
 * comparison is needed because a plain sort would order numbers as text.
 */
const valores = (papel: PapelBanda): number[] =>
  COLORES.flatMap((c) => (c.css ? (diceColor(c, papel) ?? []) : [])).sort((a, b) => a - b);
export const TOLERANCIAS: readonly number[] = valores('tol');
export const COEF_TEMP: readonly number[] = valores('tc');

const PAPELES: ReadonlyMap<number, readonly PapelBanda[]> = new Map([
  [4, ['cifra', 'cifra', 'mult', 'tol']],
  [5, ['cifra', 'cifra', 'cifra', 'mult', 'tol']],
  [6, ['cifra', 'cifra', 'cifra', 'mult', 'tol', 'tc']],
]);

/** What each band says, from the left. */
export function papeles(n: number): readonly PapelBanda[] {
  // Also serves as the check of the band count: callers rely on this throwing before they work out
  // digits or read colours.
  const lista = PAPELES.get(n);
  if (lista) return lista;
  throw new Error(`El código de colores tiene 4, 5 o 6 bandas, no ${numTxt(n)}.`);
}

/** The colours that can stand in a band, by id. */
export const opcionesPara = (papel: string, n: number): string[] =>
  COLORES.filter((c) => diceColor(c, papel as PapelBanda) !== undefined && (c.css || n === 4)).map((c) => c.id);

/**
 * Indexed by the position of the band, which works because the digits come first.
 */
const ORDINALES = ['primera', 'segunda', 'tercera'];
const SIRVE: readonly (readonly [PapelBanda, string])[] = [
  ['cifra', 'cifra'],
  ['mult', 'multiplicador'],
  ['tol', 'tolerancia'],
  ['tc', 'coeficiente de temperatura'],
];

function nombrePapel(papel: PapelBanda, i: number): string {
  if (papel === 'mult') return 'el multiplicador';
  if (papel === 'tc') return 'el coeficiente de temperatura';
  return papel === 'tol' ? 'la tolerancia' : `la ${ORDINALES[i]} cifra`;
}

function paraQueSirve(c: ColorResistencia): string {
  const usos = SIRVE.filter(([papel]) => diceColor(c, papel) !== undefined).map(([, uso]) => uso);
  // Three uses give «cifra, multiplicador o tolerancia»; with a single use the first part is empty
  // and the filter drops it, so no stray «o» appears.
  return [usos.slice(0, -1).join(', '), usos.at(-1)].filter(Boolean).join(' o ');
}

function dice(id: string, papel: PapelBanda, i: number, n: number): number {
  const c = colorDe(id);
  if (!c) throw new Error(`La banda ${i + 1} tiene un color desconocido («${id}»).`);
  // Has to come before the lookup: the missing band does stand for a tolerance and would otherwise
  // pass with five or six bands.
  if (!c.css && n !== 4) {
    throw new Error(
      'Solo la resistencia de 4 bandas puede quedarse sin banda de tolerancia (y entonces tiene 3 y ±20 %).',
    );
  }
  const v = diceColor(c, papel);
  // Compared with undefined because 0 is a valid reading, as for a black digit.
  if (v !== undefined) return v;
  const cual = c.css ? `el ${c.nombre}` : `«${c.nombre}»`;
  throw new Error(
    `La banda ${i + 1} es ${nombrePapel(papel, i)}, y ${cual} no sirve para eso (es ${paraQueSirve(c)}).`,
  );
}

const AVISO_CERO =
  'La primera cifra es 0 (negro): no es lo corriente; mira si la resistencia está al revés (la banda de tolerancia, separada de las demás, va a la derecha).';
const AVISO_PUENTE =
  'Todas las cifras son 0: es una resistencia de cero ohmios (un puente), que se marca con una sola banda negra.';

/** The resistance that colours say, from the left. */
export function decodifica(ids: readonly string[]): Decodificada {
  const n = ids.length;
  const leidas = papeles(n).map((papel, i) => dice(ids[i]!, papel, i, n));
  const d = n === 4 ? 2 : 3;
  // Joined as text, not added: readings 4, 7, 100 and 5 give "47", then 4700 Ω, with limits 4465
  // and 4935.
  const cifras = leidas.slice(0, d).join('');
  // `tc` stays undefined with four or five bands, and the result then has no such field.
  const [mult, tol, tc] = leidas.slice(d) as [number, number, number?];
  const R = limpio(Number(cifras) * mult);
  return {
    R,
    tol,
    min: limpio(R * (1 - tol / 100)),
    max: limpio(R * (1 + tol / 100)),
    cifras,
    mult,
    n,
    avisos: [...(cifras.startsWith('0') ? [AVISO_CERO] : []), ...(R === 0 ? [AVISO_PUENTE] : [])],
    ...(tc === undefined ? {} : { tc }),
  };
}

/**
 * Uses the digit as an index, so the table must begin with the colours for 0 to 9 in that order.
 */
const deDigito = (digitos: string): string[] => [...digitos].map((c) => COLORES[Number(c)]!.id);
const queDice = (papel: PapelBanda, v: number): ColorResistencia | undefined =>
  COLORES.find((c) => {
    const suyo = diceColor(c, papel);
    // The margin is relative, so that rounding noise does not hide a match, even for multipliers
    // as small as 0.001. A colour that says 0 matches only 0 itself.
    return suyo !== undefined && Math.abs(suyo - v) <= 1e-9 * suyo;
  });

/** d digits and a power of ten. */
function cifrasDe(R: number, d: number): [numero: number, e: number] {
  // The exponent is read from the text form, which avoids a logarithm that could land just beside
  // a whole number. With d = 2, 4700 is "4.7e+3" and becomes 47 and 2, that is 47 × 10².
  const [mantisa, e] = limpio(R).toExponential().split('e') as [string, string];
  const numero = Math.round(limpio(Number(mantisa) * 10 ** (d - 1)));
  // Rounding can add a digit: 9.96 with d = 2 gives 99.6, then 100, which is returned as 10 with
  // the exponent one higher.
  return numero === 10 ** d ? [numero / 10, Number(e) - d + 2] : [numero, Number(e) - d + 1];
}

function fueraDeEscala(e: number, d: number, n: number): Error {
  const grande = e > 9;
  // With two digits the limits are 99 × 10⁹ Ω and 10 × 0.001 = 0.01 Ω.
  const limite = grande ? (10 ** d - 1) * 1e9 : 10 ** (d - 1) * 1e-3;
  const colores = nombresDe(deDigito(grande ? '9'.repeat(d) : String(10 ** (d - 1))));
  return new Error(
    grande
      ? `Demasiado grande para ${n} bandas: lo más que se escribe es ${conUnidad(limite, 'Ω', d)} (${colores} × 10⁹, blanco).`
      : `Demasiado pequeño para ${n} bandas: lo menos es ${conUnidad(limite, 'Ω', d)} (${colores} × 0,001, rosa).`,
  );
}

function bandaTolerancia(tol: number, n: number): string {
  const banda = queDice('tol', tol);
  if (!banda) {
    const lista = TOLERANCIAS.map((t) => `±${numTxt(t)} %`).join(', ');
    throw new Error(`±${numTxt(tol)} % no tiene color en la norma. Las tolerancias con color: ${lista}.`);
  }
  // ±20 % is found in the table, but as an absent band, which only the four-band form allows.
  if (!banda.css && n !== 4) {
    throw new Error(`±20 % es la resistencia SIN banda de tolerancia (3 bandas): no se hace de ${n} bandas.`);
  }
  return banda.id;
}

function bandaTemperatura(tc: number): string {
  const banda = queDice('tc', tc);
  if (banda) return banda.id;
  throw new Error(`${numTxt(tc, 3)} ppm/K no tiene color. Los que tienen: ${COEF_TEMP.join(', ')} ppm/K.`);
}

const AVISO_ROSA = 'El rosa (×0,001) es de la edición 2016 de la norma IEC 60062 y casi no se ve.';
const CON_CERO = ' Muchos fabricantes escriben lo mismo con un primer dígito negro.';

function avisoRedondeo(R: number, escrito: number, d: number): string {
  // The sign is written separately from the size. For 4740 Ω with two digits 4700 is written, an
  // error of about −0.84 %.
  const porciento = (100 * (escrito - R)) / R;
  const error = `${porciento > 0 ? '+' : '−'}${numTxt(Math.abs(porciento), 2)} %`;
  return `Con ${d} cifras, ${conUnidad(R, 'Ω', 8)} se redondea a ${conUnidad(escrito, 'Ω', 6)} (error ${error}).`;
}

function comprueba(R: number): void {
  // Comes first because NaN would slip through both comparisons below.
  if (!Number.isFinite(R)) throw new Error('El valor no es un número.');
  // Zero has no leading digit to write, and the relative error would divide by it.
  if (R === 0) {
    throw new Error('0 Ω no lleva código: es una resistencia de cero ohmios (un puente), con una sola banda negra.');
  }
  if (R < 0) throw new Error('Una resistencia tiene que ser mayor que 0.');
}

/** The colours of a resistance, rounded to the digits that fit. */
export function codifica(R: number, n: number, tol?: number, tc = 100): Codificada {
  comprueba(R);
  papeles(n);
  const d = n === 4 ? 2 : 3;
  // Without a given tolerance, four bands take 5 % and the others 1 %.
  const deTol = bandaTolerancia(tol ?? (n === 4 ? 5 : 1), n);
  const [numero, e] = cifrasDe(R, d);
  // The power is parsed from text, which gives the double nearest to it, as a literal would.
  // Exponents outside −3 to 9 have no colour and end in the error of scale.
  const mult = e < -3 || e > 9 ? undefined : queDice('mult', Number(`1e${e}`));
  if (!mult) throw fueraDeEscala(e, d, n);
  // A temperature coefficient is looked up only with six bands; with fewer, `tc` is ignored, even
  // one without a colour.
  const cola = [deTol, ...(n === 6 ? [bandaTemperatura(tc)] : [])];
  const bandas = [...deDigito(String(numero)), mult.id, ...cola];
  const escrito = limpio(Number(`${numero}e${e}`));
  const errorRel = (escrito - R) / R;
  // The margin absorbs floating-point noise, so a value that fits its digits gets no rounding
  // note.
  const exacto = Math.abs(errorRel) <= 1e-9;
  const rosa = mult.id === 'rosa';
  // A final 0 can move to the front with a multiplier ten times larger: with three digits, 0.5 Ω
  // is 500 × 0.001 or 050 × 0.01.
  const conCero = rosa && numero % 10 === 0;
  // `bandas` keeps the id of the absent band, so it can go back into `decodifica`;
  // `bandasDibujadas` has just the three painted ones. The optional fields are missing altogether
  // when they do not apply.
  return {
    bandas,
    R: escrito,
    exacto,
    errorRel,
    cifras: String(numero),
    n,
    avisos: [
      ...(exacto ? [] : [avisoRedondeo(R, escrito, d)]),
      ...(rosa ? [AVISO_ROSA + (conCero ? CON_CERO : '')] : []),
    ],
    ...(deTol === 'ninguna' && { bandasDibujadas: bandas.slice(0, 3) }),
    ...(conCero && {
      alternativa: [...deDigito(String(numero / 10).padStart(d, '0')), queDice('mult', 0.01)!.id, ...cola],
    }),
  };
}
