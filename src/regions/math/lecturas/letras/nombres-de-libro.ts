import { esMaterial, esSustancia } from '../../../../kits/sustancias';
import { conSucesos } from '../escrituras/suceso';
import { conConcentraciones } from './concentracion';
import { conEstandar } from './estado-estandar';

/** The label of an exercise, with the blank that its field keeps: «a) 2x − 4 = 6», «1. 3 + 4 =». */
const DE_EJERCICIO = /^\s*(?:(?:[a-z]|\d{1,2})\)|\d{1,2}\.-?)\\;/;
export const rotuloDeEjercicio = (latex: string): string => DE_EJERCICIO.exec(latex)?.[0] ?? '';

/** The molar mass, the mass, the moles, the volume or the concentration of a substance: M(H₂SO₄), n(HCl). */
const DE_SUSTANCIA = /(?<![a-zA-Z\\])([MmnVcC])\\left\(((?:[^()]|\\left\([^()]*\\right\))*)\\right\)/g;

/** C(sal) := 2sal is a function of what it calls so; c(agua) := 4186 says nothing more of its water. */
const esParametro = (nombre: string, latex: string): boolean =>
  /^[a-z]/.test(nombre) &&
  latex
    .replaceAll(`\\left(${nombre}\\right)`, '')
    .replace(/_\{\w+\}/g, '')
    .includes(nombre);

const conSustancias = (latex: string, isFunction: (nombre: string) => boolean = () => false): string =>
  latex.replace(DE_SUSTANCIA, (escrito, letra: string, dentro: string) =>
    (esSustancia(dentro) || esMaterial(dentro)) &&
    !/[+-]|cdot/.test(dentro) &&
    !isFunction(letra) &&
    !esParametro(dentro, latex)
      ? `${letra}_{${dentro.replace(/\\left\(|\\right\)|[_{}]/g, '')}}`
      : escrito,
  );

/** The formula without its label, and with names that the sheet can keep in the place of those that books write: P(A ∪ B), [H⁺], E°. */
export const conNombresDeLibro = (latex: string, isFunction?: (nombre: string) => boolean): string =>
  conConcentraciones(
    conSucesos(conSustancias(conEstandar(latex.slice(rotuloDeEjercicio(latex).length)), isFunction), isFunction),
  );
