import { conSombrero } from '../../../core/evaluador/sin-sombrero';
import { isQuantity, type Valor } from '../../../core/evaluador/valores';
import { esNumero } from '../../../core/lenguaje/arbol';
import { type Medida, medidasDe } from '../../../core/lenguaje/medidas';
import type { Nodo, Sentencia } from '../../../core/lenguaje/tipos';
import { Units } from '../../../core/unidades';
import type { Quantity } from '../../../core/unidades/tipos';
import { UNIDADES_DE_LETRA } from '../../../kits/unidades-de-letra';
import { valorEscrito } from '../../../math/formulas/texfmt/coma';
import { ASIGNA } from '../definiciones/forma';
import { esSoloMedida } from '../definiciones/incognitas';
import { resultadoAqui, type Sitio, valorAqui } from '../definiciones/sitio';
import type { EstadoFormula } from '../vista';
import type { Duda, Lee } from './lecturas';
import { loMide } from './letras/letras-de-libro';

/** What a formula gives its value to: E := h·f, E = h·f =, and E = h·f = 6·10⁻³⁴ J·s·f =. */
export const nombreDe = ({
  _st: s,
  lastResult,
  latex,
}: Pick<EstadoFormula, '_st' | 'lastResult' | 'latex'>): string | undefined =>
  typeof lastResult?.writes === 'string'
    ? lastResult.writes
    : s?.type === 'eval'
      ? (s.nombre ?? ASIGNA.exec(latex)?.[1]?.replace(/[{}\\\s]/g, ''))
      : undefined;

/** What a formula calculates; null for an equation and for the rule of a function. */
export const expresion = (s: Sentencia | null | undefined): Nodo | null =>
  s?.type === 'eval' || (s?.type === 'define' && !s.params) ? s.expr : null;

/** A number and its unit with nothing else in their product. */
export const estaSola = ({ producto, numero, simbolos }: Medida): boolean =>
  producto.length === numero + 1 + simbolos.length && producto.slice(0, numero).every((f) => esNumero(f.nodo));

/** The measures of a formula that is made of nothing else, whatever their letters were read as. */
export function soloMedidas({ _st }: EstadoFormula): readonly Medida[] {
  const s = _st && conSombrero(_st);
  const expr = expresion(s);
  const medidas = expr && esSoloMedida(expr) ? medidasDe(s!) : [];
  return medidas.every(estaSola) ? medidas : [];
}

/** «q := 2,5·10³ J/g» is what it says, whatever books call q. */
export function esDato(e: EstadoFormula): boolean {
  const unidades = soloMedidas(e).flatMap((m) => m.simbolos);
  return unidades.length > 0 && unidades.every(({ nombre }) => e.lastResult?.unidades?.includes(nombre));
}

const LETRA = `([${[...UNIDADES_DE_LETRA].join('')}])`;
const POTENCIA = String.raw`(\^\{?[23]\}?)?`;
const ACABA = String.raw`(?=\s*(?:$|[=+\-)}]|\\(?:right|cdot|times|sin|cos|tan|operatorname)))`;
/** «s/2 s», where the blank ended the fraction. */
const TRAS_FRACCION = new RegExp(
  String.raw`(\\frac\{[^{}]*\}\{(?:\d|\{,\}|\.)+)\}(?:\\,)*${LETRA}${POTENCIA}${ACABA}`,
  'g',
);
/** «2m²», «20N + 5N», «4π m²». */
const PEGADA = new RegExp(
  String.raw`(?<=(?:^|[^\p{L}_\d.}]|\\[a-z]+)(?:\d|\{,\}|\.)+(?:\\pi\s*)?)(?:\\,)*${LETRA}${POTENCIA}${ACABA}`,
  'gu',
);

/** «v²/2 g», where the blank ended the fraction, and people mean v²/(2g). */
const FACTOR_DETRAS = new RegExp(
  String.raw`(\\frac\{(?!(?:\d|\{,\}|\.)+\})(?:[^{}]|\{[^{}]*\})*\}\{(?:\d|\{,\}|\.)+)\}(?:\\,)*([a-zA-Z](?:_(?:\w|\{\w+\}))?)${ACABA}`,
  'g',
);
/** «x²/4 m» with metres below the stroke; «b/2 h» is the area of a triangle. */
const conUnidadDebajo = (latex: string): string =>
  latex.replace(FACTOR_DETRAS, (todo, antes: string, letra: string) =>
    UNIDADES_DE_LETRA.has(letra) && !/[hlL]/.test(letra) ? `${antes}\\,\\mathrm{${letra}}}` : todo,
  );

const bajaUnidad = (latex: string): string =>
  latex.replace(TRAS_FRACCION, (_, antes: string, u: string, n = '') => `${antes}\\,\\mathrm{${u}}${n}}`);

const comoUnidades = (latex: string): string =>
  bajaUnidad(latex).replace(PEGADA, (_, u: string, n = '') => `\\,\\mathrm{${u}}${n}`);

interface Otra {
  latex: string;
  /** How the formula was read. */
  aviso: string;
  value: Quantity;
}

/**
 * The other reading of a formula whose letter behind a number, or behind a fraction, may have been meant as its unit. `valor`:
 * what it came to, or null where its units did not fit.
 */
export function otraConSentido(
  latex: string,
  nombre: string | undefined,
  valor: Valor | null | undefined,
  e: Sitio,
  lee: Lee,
): Otra | null {
  if (valor !== null && !isQuantity(valor)) return null;
  const tiene = valor !== null && loMide(nombre, valor) !== false;
  // «x²/4 m» is kg·m² below a mass, which has a name as well: only what the formula is called leaves no doubt
  if (tiene && nombre !== undefined && loMide(nombre, valor)) return null;
  const otro = tiene ? conUnidadDebajo(latex) : comoUnidades(latex);
  const letra = [...otro.matchAll(/mathrm\{(.)\}/g)].map((m) => m[1]!).find((l) => valorAqui(l, e) !== undefined);
  const { value } = letra && otro !== latex ? resultadoAqui(lee(otro), e) : {};
  return isQuantity(value) && loMide(nombre, value) !== false
    ? { latex: otro, aviso: `«${letra}» se leyó como tu variable, no como la unidad.`, value }
    : null;
}

export const botonDeValor = (q: Quantity): string => `Son ${valorEscrito(Units.format(q, { sig: 4 }).texto)}`;

/**
 * «v := s/2 s» in square metres, «A := 2m²» in square kilograms, «1,80m + 5cm» and «F·A/2 m² = N» below a mass m: the letters
 * were read as the sheet's variables, and only as units do they give something that makes sense.
 */
export function comoUnidadesConSentido(e: EstadoFormula, lee: Lee): Duda | null {
  const { latex, lastResult } = e;
  const nombre = typeof lastResult?.writes === 'string' ? lastResult.writes : undefined;
  const noCaben = lastResult?.errorName === 'ErrorDimensional';
  const otra = otraConSentido(latex, nombre, noCaben ? null : lastResult?.value, e, lee);
  if (!otra) return null;
  const fuera = bajaUnidad(latex) !== latex && `${otra.aviso.split(' ')[0]} se leyó fuera de la fracción`;
  const boton = { boton: botonDeValor(otra.value), latex: otra.latex, ayuda: 'Lee así la fórmula' };
  return { aviso: otra.aviso, pide: fuera || true, calla: ['variable'], otra: boton };
}
