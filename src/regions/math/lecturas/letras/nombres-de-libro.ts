import { SIGNOS_EN_NOMBRE } from '../../../../core/escritura';
import { esElemento, esMaterial, esSustancia } from '../../../../kits/sustancias';
import { conSucesos, type EsLlamada } from '../escrituras/suceso';
import { conConcentraciones } from './concentracion';
import { conEstandar } from './estado-estandar';

/** The label of an exercise, with the blank that its field keeps: «a) 2x − 4 = 6», «1. 3 + 4 =». */
const DE_EJERCICIO = /^\s*(?:(?:[a-z]|\d{1,2})\)|\d{1,2}\.-?)\\;/;
export const rotuloDeEjercicio = (latex: string): string => DE_EJERCICIO.exec(latex)?.[0] ?? '';

/** What is measured of a substance: M(H₂SO₄), n(HCl), c(agua), ρ(aceite), T(Cu), ΔH_f(CO₂). */
const DE_SUSTANCIA =
  /((?<![a-zA-Z\\])[MmnVcCdkLQTS]|\\(?:rho|lambda|alpha)|\\Delta\s*[GHS](?:_(?:\w|\{\w+\}))?)\\left\(((?:[^()]|\\left\([^()]*\\right\))*)\\right\)/g;

/** What is measured at a point: V(A), h(B), E_p(A). P(A) is a probability, n(A) counts a set and r(A) is a rank. */
const EN_PUNTO =
  /((?:(?<![a-zA-Z\\])(?![einprINP])[a-zA-Z]|\\(?:rho|omega|phi|varphi|theta))(?:_(?:\w|\{\w+\}))?)\\left\(([A-DOPQ])\\right\)/g;

/** C(sal) := 2sal and V(A) := 3A are functions of what they call so; c(agua) := 4186 says nothing more of its water. */
const esParametro = (nombre: string, latex: string): boolean => {
  const resto = latex.replaceAll(`\\left(${nombre}\\right)`, '').replace(/_(?:\{\w+\}|\w)/g, '');
  return /^[a-z]/.test(nombre)
    ? resto.includes(nombre)
    : nombre.length === 1 && new RegExp(`(?<![a-zA-Z\\\\])${nombre}(?![a-zA-Z])`).test(resto);
};

/** The energy of a bond: E(H−H), ΔH(C=O), E_{N≡N}. */
const DE_ENLACE =
  /((?<![a-zA-Z\\])[DE]|\\Delta\s*H)(?:\\left\(|_\{)([A-Z][a-z]?)(-|=|\\equiv\s*)([A-Z][a-z]?)(?:\\right\)|\})/g;

const conEnlaces = (latex: string): string =>
  latex.replace(DE_ENLACE, (escrito, letra: string, uno: string, enlace: string, otro: string) =>
    esElemento(uno) && esElemento(otro)
      ? `${letra}_{${uno}${SIGNOS_EN_NOMBRE[enlace.replace(/\\equiv\s*/, '≡')]}${otro}}`
      : escrito,
  );

/** Each of them is a name of its own, and no function that the next one takes the place of. */
function conMedidos(latex: string, esLlamada: EsLlamada): string {
  const comoNombre = (escrito: string, letra: string, dentro: string): string => {
    const [, base, indice = ''] = /^([^_]+)(?:_\{?(\w+)\}?)?$/.exec(letra)!;
    const nombre = `${base}_{${indice}${dentro.replace(/\\left\(|\\right\)|[_{}]/g, '')}}`;
    return esParametro(dentro, latex) || esLlamada(letra, nombre, escrito) ? escrito : nombre;
  };
  return latex
    .replace(DE_SUSTANCIA, (escrito, letra: string, dentro: string) =>
      (esSustancia(dentro) || esMaterial(dentro)) && !/[+-]|cdot/.test(dentro)
        ? comoNombre(escrito, letra, dentro)
        : escrito,
    )
    .replace(EN_PUNTO, comoNombre);
}

/** `comoNombre`: and the sheet has no such name for what stands there. */
export type EsFuncion = (nombre: string, comoNombre?: string) => boolean;

const llano = (nombre: string): string => nombre.replace(/[\\{}\s]/g, '');

/**
 * The formula without its label, and with names that the sheet can keep in the place of those that books write: P(A ∪ B), [H⁺],
 * E°. Below a function h, h(A) is a name where it is given a value, and wherever the sheet has one for it.
 */
export function conNombresDeLibro(escrita: string, isFunction: EsFuncion = () => false): string {
  const latex = conEnlaces(conEstandar(escrita.slice(rotuloDeEjercicio(escrita).length)));
  const definida = /^(.*?)\s*\\coloneq/.exec(latex)?.[1];
  const esLlamada: EsLlamada = (f, nombre, llamada) => llamada !== definida && isFunction(llano(f), llano(nombre));
  return conConcentraciones(conSucesos(conMedidos(latex, esLlamada), esLlamada));
}
