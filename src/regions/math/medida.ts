import { unidadEnFormula } from '../../core/escritura';
import type { Lectura } from '../../core/evaluador/contexto';
import { COMPUESTAS_CORRIENTES } from '../../core/evaluador/corrientes';
import { conArticulo } from '../../core/evaluador/unidad';
import { isQuantity, type Valor } from '../../core/evaluador/valores';
import { UNIDADES_DE_LETRA } from '../../kits/unidades-de-letra';
import type { OtraLectura } from './cociente';

/** Areas and volumes are measures too; in «6 t²» and «2 s²» nobody measures. */
const UNA = String.raw`m\^\{?[23]\}?|[${[...UNIDADES_DE_LETRA].join('')}]`;
const ABAJO = String.raw`[^{}]*(?:\{[^{}]*\}[^{}]*)*`;
/** Where a term ends, or another number multiplies it: «2 m·g» and «2 m g h» are products of names. */
const ACABA = String.raw`(?=\s*(?:$|[=+\-)}\]&,;]|\\(?:right|to|rightarrow|\\|(?:cdot|times)\s*\d)))`;
/** What was typed with a blank behind a number, below a variable of that name: «5 m», «2 m²», «96500 C/mol». */
const MEDIDA = new RegExp(String.raw`\\,(?:\\frac\{(${UNA})\}\{(${ABAJO})\}|(${UNA}))${ACABA}`, 'g');
const TRAS_NUMERO = /(?<![\p{L}_\d.}])(?:\d|\{,\}|\.)+$|10\^\{?-?\d+\}?$/u;
/** «2 N =» asks for twice the variable, and «P := 4 l =» for four sides: nobody asks what a measure is worth. */
const SOLA = /^(?:[^=]*(?:\\coloneq|=)(?=.*l=\s*$))?\s*-?(?:\d|\{,\}|\.)+\\,[a-zA-Z](?:\^\{?\d\}?)?=\s*$/;
const DA_VALOR = /^[^=]*\\coloneq\s*-?(?:\d|\{,\}|\.)+\\,[^=+-]*(?:=[^=]*)?$/;

const enRedonda = (unidad: string): string => `\\mathrm{${unidad[0]}}${unidad.slice(1)}`;
const SUELTA = new RegExp(`^(?:${UNA})$`);

/** Writes anew what was typed as a measure. */
function cambiaMedidas(latex: string, como: (arriba: string, abajo: string | undefined) => string): string {
  if (SOLA.test(latex)) return latex;
  return latex.replace(MEDIDA, (todo, arriba?: string, abajo?: string, sola?: string, en = 0) => {
    // «9.8 m/s²» is one whatever the sheet calls m
    if (COMPUESTAS_CORRIENTES.has(`${arriba}/${abajo}`.replace(/[{}]/g, ''))) return todo;
    const antes = latex.slice(0, en).replace(/\\[a-zA-Z]+/g, ' ');
    return TRAS_NUMERO.test(antes) ? como(arriba ?? sola!, abajo) : todo;
  });
}

/** The formula with those letters as the units that they are; the same text where there are none. */
export const conMedidas = (latex: string): string =>
  cambiaMedidas(latex, (arriba, abajo) => {
    if (abajo === undefined) return `\\,${enRedonda(arriba)}`;
    return `\\,\\frac{${enRedonda(arriba)}}{${SUELTA.test(abajo) ? enRedonda(abajo) : abajo}}`;
  });

/** The same in «h := 5 m», where there is nothing else to make sense of. */
export const conMedida = (latex: string): string => (DA_VALOR.test(latex) ? conMedidas(latex) : latex);

/** «x²/40 m», where the stroke might have ended at the number. */
const BAJO_NOMBRE = /\\frac\{[^\d{}][^{}]*(?:\{[^{}]*\}[^{}]*)*\}\{(?:\d|\{,\}|\.)+\\,[ms](?:\^\{?\d\}?)?\}/;

/** The measures as numbers times the variables of those names, and what tells that they were not read so. */
export function comoProducto(
  latex: string,
  unidades: readonly string[],
  valorDe: (nombre: string) => Valor | undefined,
): (OtraLectura & { dudosa: boolean }) | null {
  const letras = new Set<string>();
  const otro = cambiaMedidas(latex, (arriba, abajo) => {
    letras.add(arriba[0]!);
    return abajo === undefined ? arriba : `\\frac{${arriba}}{${abajo}}`;
  });
  const [letra] = [...letras].filter((l) => unidades.includes(l) && valorDe(l) !== undefined);
  if (!letra) return null;
  const valor = valorDe(letra);
  return {
    unidad: `tu variable ${letra}`,
    latex: otro,
    aviso: `«${letra}» se leyó como ${conArticulo(letra)}, no como tu variable.`,
    // twice the number m is as likely as two metres, and four sides as four litres
    dudosa: letra === 'l' || BAJO_NOMBRE.test(latex) || (isQuantity(valor) && valor.isDimensionless()),
  };
}

/** «h := 2 m», with a variable m above. In «2g·h» nobody thinks of the gram. */
const SOLO_UNIDAD = /^(.*\\coloneq\s*-?(?:\d|\{,\}|\.)+)\s*([a-zA-Z]+)(\s*=?\s*)$/;

/**
 * The same definition with its letters written as the unit, and how that unit is called; null where none was hidden.
 * In «b := 2a» with a plain number a nobody thinks of the year.
 */
export function comoUnidad(
  latex: string,
  lecturas: readonly Lectura[],
  valor: unknown,
): { unidad: string; latex: string } | null {
  const [, antes, sym = '', cola = ''] = SOLO_UNIDAD.exec(latex) ?? [];
  if (!antes || !isQuantity(valor) || valor.isDimensionless()) return null;
  const unidad = lecturas.find((l) => l.nombre === sym)?.unidad;
  return unidad ? { unidad, latex: `${antes}\\,${unidadEnFormula(sym).replace(/^\\,/, '')}${cola}` } : null;
}
