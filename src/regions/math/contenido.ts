import type { Bloque } from '../../core/documento/contenido';
import { isBool } from '../../core/evaluador/valores';
import { redondeaTex } from '../../kits/campo';
import { comaEnTex } from '../../math/formulas/texfmt/coma';
import { nombreAsignado } from './definiciones/asigna';
import { DOS_IGUALES } from './definiciones/forma';
import type { MathRegion } from './region';
import { vistaDe } from './vista';

/** V = 12 V gives V a value, which is no result; v = d/t = asks for one. */
const pideResultado = (r: MathRegion): boolean => DOS_IGUALES.test(r.latex) || nombreAsignado(r.latex, r) === null;

/** Up to the sign behind which a unit is asked for: 2 m = cm, 20 °C → K. */
const HASTA_SIGNO = /^.*(?:=|\\(?:to|rightarrow)(?![a-zA-Z]))/s;

/** The formula up to that sign, where the unit stands in the result. */
export function sinUnidadPedida(r: MathRegion): string {
  const { latex, lastResult, _st: leida } = r;
  // below a time t, x = 25 m/s·t was checked: there the t is none of its units
  const medida = lastResult?.display && !(lastResult.value && isBool(lastResult.value));
  const pedida = leida && 'unit' in leida && leida.unit && medida && pideResultado(r);
  return (pedida && HASTA_SIGNO.exec(latex)?.[0]) || latex;
}

const EN_CALMA = { eligiendoUnidad: false, hayMotor: true };

/** Whether the sheet shows what the formula comes to. Where it says in its place what is still missing, nothing else has it. */
export function muestraValor(r: MathRegion): boolean {
  const { display, symbolicLatex } = r.lastResult ?? {};
  const vista = display || symbolicLatex ? vistaDe(r, EN_CALMA) : null;
  return !!vista?.latex || !!vista?.svg;
}

/** A unit by itself: behind a number its first letter is no name of the sheet. */
const trasNumero = (unidad: string, rectas: ReadonlySet<string>): string =>
  redondeaTex(`1${unidad}`, rectas).replace(/^1(?:\\,)?/, '');

/** A formula with its result, as they stand on the sheet. */
export function contenido(r: MathRegion): Bloque[] {
  const { latex, frase, lastResult } = r;
  if (frase) return [{ es: 'texto', trozos: [frase] }];
  if (!latex.trim()) return [];
  const tex = sinUnidadPedida(r);
  const rectas = new Set(r.rectas());
  const unidad = latex.slice(tex.length).trim();
  const { display, symbolicLatex: responde } = (muestraValor(r) && lastResult) || {};
  return [
    {
      es: 'formula',
      tex: redondeaTex(tex, rectas),
      ...(unidad && { unidad: trasNumero(unidad, rectas) }),
      ...(display?.latex && { da: comaEnTex(display.latex) }),
      ...(responde && { responde: comaEnTex(responde) }),
      ...(lastResult?.error && { error: lastResult.error }),
    },
  ];
}
