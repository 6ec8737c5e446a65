import { Evaluator } from '../../../../core/evaluador';
import { isFn, isQuantity } from '../../../../core/evaluador/valores';
import { AST } from '../../../../core/lenguaje';
import { isUnit } from '../../../../core/unidades/lee';
import type { Quantity } from '../../../../core/unidades/tipos';
import { medidaAqui, ultimoAntes, valorAqui } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import type { Duda, Lee } from '../lecturas';
import { estaEnLey } from './sin-derivada';

/** s′ in a formula, but not s″ nor s′(x). */
export const primaDe = (letra: string): RegExp => {
  const escrita = letra.replace(/_(\w+)/, '_(?:$1|\\{$1\\})');
  return new RegExp(
    `(?<![a-zA-Z\\\\])${escrita}\\s*(?:\\^\\{\\\\prime\\}|\\^\\\\prime(?![a-z])|['′’](?!['′’]))(?!\\()`,
    'g',
  );
};

/** The textbook's s′ as s₂, or the next number that is free; null when none is. */
export function sinPrima(letra: string, ocupada: (nombre: string) => boolean): string | null {
  const base = letra.replace(/_.*/, '');
  return [2, 3, 4, 5, 6, 7, 8, 9].map((n) => `${base}_${n}`).find((nombre) => !ocupada(nombre)) ?? null;
}

const CON_PRIMA = /(?<![a-zA-Z\\])([a-zA-Z](?:_(?:\d|\{\d\}))?)\^(?:\{\\prime\}|\\prime(?![a-z]))(?!\\left\()/g;

/** The v₁′ after a collision as v₁f: told by its name alone, so that the datum and the law agree. */
const alFinal = (letra: string): string | null => {
  const [, base, n] = /^([a-zA-Z])_\{?(\d)\}?$/.exec(letra) ?? [];
  return base ? `${base}_{${n}f}` : null;
};

/** Whether this exercise has a v_f: that of one above stands before the v₁ of this one. */
const tieneFinal = (base: string, e: EstadoFormula): boolean =>
  ultimoAntes(e, ({ writes }) => writes === `${base}_1` || writes === `${base}_f`)?.writes === `${base}_f`;

/** The letter that stands for s′ on this sheet: s₂, or the next one where s₁ and s₂ are two things of their own. */
function enLaHoja(letra: string, e: EstadoFormula): string | null {
  const base = letra.replace(/_.*/, '');
  const primera = valorAqui(`${base}_1`, e) === undefined ? 2 : 3;
  const final = primera === 3 && tieneFinal(base, e) ? [`${base}_f`] : [];
  const suyas = [...final, ...[2, 3, 4, 5, 6, 7, 8, 9].slice(primera - 2).map((n) => `${base}_${n}`)];
  const dada = ultimoAntes(e, ({ writes }) => typeof writes === 'string' && suyas.includes(writes))?.writes;
  // the law above may have found it
  return typeof dada === 'string' ? dada : (suyas.find((n) => valorAqui(n, e) !== undefined) ?? null);
}

/**
 * What a letter with its mark is called here; null where it is the derivative of a function. `seDa`: the line gives it its
 * value, and a T_f that stands above keeps its own.
 */
function comoLetra(letra: string, e: EstadoFormula, seDa = false): string | null {
  const valor = valorAqui(letra, e);
  if (valor && isFn(valor)) return null;
  const suya = enLaHoja(letra, e);
  return alFinal(letra) ?? (seDa && suya?.endsWith('_f') ? null : suya) ?? otraLetra(letra, e, seDa);
}

const conLetras = (latex: string, e: EstadoFormula): string =>
  latex.replace(CON_PRIMA, (escrita, letra: string) => comoLetra(letra, e) ?? escrita);

const DATO = /^\s*([a-zA-Z](?:_(?:\w|\{\w+\}))?)\^(?:\{\\prime\}|\\prime(?![a-z]))\s*(\\coloneq|=)\s*(?=\S)/;

/** Beside a v₁ the v′ is v_f: as v₂ it would be taken for the second of two. One of another exercise can be given anew. */
function otraLetra(letra: string, e: EstadoFormula, seDa = false): string | null {
  const base = letra.replace(/_.*/, '');
  const haySuya = valorAqui(`${base}_1`, e) !== undefined;
  const ocupada = (n: string): boolean =>
    e.latex.includes(n) || valorAqui(n, e) !== undefined || (haySuya && n === `${base}_2`);
  const final = `${base}_f`;
  const libre = !ocupada(final) || (seDa && !e.latex.includes(final) && !tieneFinal(base, e));
  return alFinal(letra) ?? (haySuya && libre ? final : sinPrima(letra, ocupada));
}

/** «P′ := 5 N», «f′ = 20 cm»: the same datum under another letter. */
export function datoConPrima(latex: string, e: EstadoFormula): string | null {
  const [escrito, letra] = DATO.exec(latex) ?? [];
  const otra = letra && comoLetra(letra, e, true);
  return otra ? `${otra}\\coloneq ${conLetras(latex.slice(escrito!.length), e)}` : null;
}

const sinLlaves = (nombre: string): string => nombre.replace(/[{}]/g, '');

/** Letters whose slope is given as a plain number in mathematics. */
const DE_PENDIENTE = /[fgxy]/;

/** «f′ = 20 cm» says how long something is, and no function has a slope of 20 cm for every x. */
function medidaConPrima(e: EstadoFormula, lee: Lee): Duda[] | null {
  const [escrito, letra] = DATO.exec(e.latex) ?? [];
  const dado = e.latex.slice(escrito?.length);
  // «s′ = cm» asks for it in centimetres
  const valor = escrito && /\d/.test(dado) ? lee(`${dado}=`) : null;
  if (!letra || !valor || ![...AST.statementReads(valor).vars].every(isUnit)) return null;
  const { value } = Evaluator.runStatement(valor, null);
  const latex = isQuantity(value) ? datoConPrima(e.latex, e) : null;
  if (latex === null) return null;
  const otra = {
    boton: `Es otra letra: ${sinLlaves(comoLetra(letra, e, true)!)}`,
    latex,
    ayuda: `Le da el valor a ella, y no a ${letra}′`,
  };
  const aLaVista = !(value as Quantity).isDimensionless() || !DE_PENDIENTE.test(letra);
  return [{ aviso: `«${letra}′» se leyó como la derivada de «${letra}».`, aLaVista, otra }];
}

/** «1/s + 1/s′ = 1/f» for an s: its s′ is the s₂ that the sheet gives. Where nothing else is unknown, it is a new letter. */
function enLey(letra: string, e: EstadoFormula, lee: Lee): string | null {
  // «P := 1/f′» and «P = 1/f′ =» look for nothing
  const suya = e._st?.type === 'define' || e.latex.endsWith('=') ? enLaHoja(letra, e) : null;
  if (suya && !e.latex.includes(suya)) return suya;
  const dada = `${letra}_2`;
  const esDada = !/_/.test(letra) && !e.latex.includes(dada) && valorAqui(dada, e) !== undefined;
  const sin = esDada ? lee(e.latex.replace(primaDe(letra), '1')) : null;
  const faltan = [...AST.statementReads(sin).vars].some((n) => valorAqui(n, e) === undefined);
  return faltan ? dada : otraLetra(letra, e);
}

/** «m₁·v₁ = (m₁ + m₂)·v′» below masses and speeds: the v′ is what is asked for, as nothing else is said of a v. */
function pedida(letra: string, e: EstadoFormula, lee: Lee): string | null {
  const otra = alFinal(letra) ?? `${letra}_f`;
  const { vars } = AST.statementReads(lee(e.latex.replace(primaDe(letra), otra)));
  return [...vars].filter((n) => medidaAqui(n, e)).length > 1 &&
    !vars.has(letra) &&
    valorAqui(sinLlaves(otra), e) === undefined
    ? otra
    : null;
}

/** «v′ = (m₁·v₁ + m₂·v₂)/(m₁ + m₂)»: a speed among others of its kind, and no slope. */
function entreLasSuyas(letra: string, latex: string): string | null {
  const esLey = !/_/.test(letra) && !DE_PENDIENTE.test(letra) && latex.startsWith(`${letra}^{\\prime}=`);
  return esLey && new RegExp(`(?<![a-zA-Z\\\\])${letra}_[12]`).test(latex) ? `${letra}_f` : null;
}

/** A = s′/s below the s₂ that stands for s′, where it came to an error: nothing has a derivative there. */
function sinDerivada(letra: string, e: EstadoFormula): string | null {
  const valor = valorAqui(letra, e);
  const esLetra = medidaAqui(letra, e) || e.lastResult?.motivo?.clase === 'letra-con-prima' || estaEnLey(letra, e);
  return valor && isFn(valor) ? null : (enLaHoja(letra, e) ?? (esLetra ? otraLetra(letra, e) : null));
}

/** «1/s′ = 1/f − 1/s»: a length that the sheet gives has no derivative there, and no slope is written below a 1. */
export function otraConPrima(e: EstadoFormula, lee: Lee): Duda[] | null {
  const { latex, lastResult } = e;
  const medida = medidaConPrima(e, lee);
  if (medida || !(lastResult?.needsSymbolic || lastResult?.error)) return medida;
  for (const [, letra] of latex.matchAll(CON_PRIMA)) {
    const enCociente = latex.includes(`\\frac{1}{${letra}^{\\prime}}`);
    const otra = lastResult.error
      ? sinDerivada(letra!, e)
      : medidaAqui(letra!, e) || enCociente
        ? enLey(letra!, e, lee)
        : valorAqui(letra!, e) === undefined && (pedida(letra!, e, lee) ?? entreLasSuyas(letra!, latex));
    if (!otra) continue;
    const aviso = `«${letra}′» se leyó como la derivada de «${letra}».`;
    const boton = {
      boton: `Es otra letra: ${sinLlaves(otra)}`,
      latex: conLetras(latex.replace(primaDe(letra!), otra), e),
      ayuda: `Escribe ${otra} donde dice ${letra}′`,
    };
    // «P := 1/f′» before f′ has its value: the words stand without the button, which leads nowhere yet
    const espera = !lastResult.error && e._st?.type === 'define' && valorAqui(sinLlaves(otra), e) === undefined;
    return espera ? [{ otra: boton }, { aviso, aLaVista: true }] : [{ aviso, pide: true, otra: boton }];
  }
  return null;
}

/** The letters that a formula writes with a mark. */
export const conMarca = (latex: string): string[] => [...latex.matchAll(CON_PRIMA)].map(([, letra]) => letra!);

/** The same of a formula whose own answer leaves nothing in doubt: «s′ = 1/(1/f + 1/s) =» above A = s′/s. */
export const tambienLetras = (e: EstadoFormula): string => conLetras(e.latex, e);

/** A formula with its s′ as a letter, as its own button writes it; null where that has none. */
export const comoLetras = (e: EstadoFormula, lee: Lee): string | null =>
  e.parseError ? datoConPrima(e.latex, e) : (otraConPrima(e, lee)?.[0]?.otra?.latex ?? null);
