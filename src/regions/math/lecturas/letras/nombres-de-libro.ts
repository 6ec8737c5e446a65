import { SIGNOS_EN_NOMBRE } from '../../../../core/escritura';
import type { Medida } from '../../../../core/lenguaje/tipos';
import { isUnit } from '../../../../core/unidades/lee';
import { esElemento, esMaterial, esSustancia } from '../../../../kits/sustancias';
import { conSucesos } from '../escrituras/suceso';
import { conConcentraciones } from './concentracion';
import { conEstandar } from './estado-estandar';

/** «largo: ancho =», «largo: 2 =»: one name or number alone behind a colon divides. */
const UNO_SOLO = String.raw`\\;\\?(?:[\p{L}\d_.]|\{,\}|\\,)+=`;
/**
 * The label of an exercise, with the blank that its field keeps: «a) 2x − 4 = 6», «1. 3 + 4 =», «Total: 12 + 5 =». And
 * «Datos: m = 2 kg».
 */
const DE_EJERCICIO = new RegExp(
  String.raw`^\s*(?:(?:(?:[a-z]|\d{1,2})\)|\d{1,2}\.-?|\p{L}{3,}:(?=.*=)(?!${UNO_SOLO}))\\;|[A-Z][a-zá-úñ]{3,}:(?:\\;)?(?=[^:=]+(?:=|\\coloneq)\s*[^\s=]))`,
  'u',
);
export const rotuloDeEjercicio = (latex: string): string => DE_EJERCICIO.exec(latex)?.[0] ?? '';

/** What is measured of a substance: M(H₂SO₄), n(HCl), c(agua), ρ(aceite), T(Cu), ΔH_f(CO₂). */
const DE_SUSTANCIA =
  /((?<![a-zA-Z\\])[MmnVcCdkLQTS]|\\(?:rho|lambda|alpha)|\\Delta\s*[GHS](?:_(?:\w|\{\w+\}))?)\\left\(((?:[^()]|\\left\([^()]*\\right\))*)\\right\)/g;

/** What is measured at a point: V(A), h(B), E_p(A), Ec(A). P(A) is a probability, n(A) counts a set and r(A) is a rank. */
const EN_PUNTO =
  /((?:(?<![a-zA-Z\\])(?:E[ckmp]|(?![einprINP])[a-zA-Z])|\\(?:rho|omega|phi|varphi|theta))(?:_(?:\w|\{\w+\}))?)\\left\(([A-DOPQ])\\right\)/g;

/** The energy of a bond: E(H−H), ΔH(C=O), E_{N≡N}. */
const DE_ENLACE =
  /((?<![a-zA-Z\\])[DE]|\\Delta\s*H)(?:\\left\(|_\{)([A-Z][a-z]?)(-|=|\\equiv\s*)([A-Z][a-z]?)(?:\\right\)|\})/g;

const conEnlaces = (latex: string): string =>
  latex.replace(DE_ENLACE, (escrito, letra: string, uno: string, enlace: string, otro: string) =>
    esElemento(uno) && esElemento(otro)
      ? `${letra}_{${uno}${SIGNOS_EN_NOMBRE[enlace.replace(/\\equiv\s*/, '≡')]}${otro}}`
      : escrito,
  );

/** What books measure at a point, of a thing or between two: E_p(A), I(R₁), x(0), d(A, B), W(A → B), n(A ∩ B). */
const CUAL = String.raw`[a-zA-Zá-úñÁ-ÚÑ\d](?:[\wá-üñÁ-ÜÑ{},;\s]|\\(?:,|;|(?:to|rightarrow|cap|cup)(?![a-z])))*`;
const GRIEGA = String.raw`\\(?:alpha|beta|theta|lambda|mu|rho|sigma|phi|varphi|omega)\s*`;
const DELANTE = String.raw`(?:\\Delta\s*(?:${GRIEGA}|[a-zA-Z]+)|${GRIEGA}|(?<!\\[a-zA-Z]*)[a-zA-Z]+)(?:_(?:\w|\{\w+\}))?`;
const MEDIDA = new RegExp(String.raw`(${DELANTE})\\left\((${CUAL})\\right\)`, 'g');

/** What functions run over: f(x) := 5 is one. */
const CORRE = /^[kns-z](?:,[kns-z])*$/;

/** The head of a definition or a rule, and what is said of it. */
const CABEZA = /^((?:(?!\\coloneq|=).)*?)\s*(\\coloneq|=)\s*(.+)$/;
const ENTRE = /[,;]|\\,/;

const llano = (latex: string): string => latex.replace(/\\(?:left|right)(?![a-z])|[^\wá-üÁ-Ü]/g, '');
const comoIndice = (dentro: string): string =>
  llano(
    dentro
      .replace(/\\cap/g, 'y')
      .replace(/\\cup/g, 'o')
      .replace(/\\(?:to|rightarrow)|_/g, ''),
  );

/** Whether the sheet has given a measure its value. */
export type EsMedida = (medida: Medida) => boolean;

export interface HojaLeida {
  isFunction(nombre: string): boolean;
  esMedida: EsMedida;
  seDice(letra: string): boolean;
}

/** «E_p» and «A» as the name E_pA. */
function nombrada(letra: string, dentro: string): string {
  const [, base, indice = ''] = /^([^_]+)(?:_\{?(\w+)\}?)?$/.exec(letra)!;
  return `${base}_{${indice}${comoIndice(dentro)}}`;
}

const medida = (letra: string, dentro: string): Medida => ({
  nombre: llano(nombrada(letra, dentro)),
  f: llano(letra),
  de: comoIndice(dentro),
});

/**
 * I(A) := 2 A and T(N) := 5 N say in what they are measured. Nobody adds a plain number to that, nor takes its square:
 * F(C) := 1,8 C + 32 and S(L) := 6 L² run over their letter.
 */
const CON_NUMERO_O_POTENCIA = /(?:^|[-+])[\d{},]+(?:[-+]|$)|\\,[A-Z]\^/;

/**
 * The letters over which a rule runs: C(sal) := 2sal, V(A) := 3A and f(a) := g(a) + 1 are functions of them; c(agua) := 4186 says
 * nothing more of its water, nor do I(A) := 2 A and E_c(A) := E − E_p(A) of their point.
 */
function parametrosDe(cabeza: string, cuerpo: string, { isFunction, esMedida }: HojaLeida): string[] {
  const letras = (/\\left\((.*)\\right\)$/.exec(cabeza)?.[1] ?? '').split(ENTRE);
  // 2 A·10⁻³ and 5 L/(3 − 1): what an exponent or a divisor adds is added to no measure
  const suelto = cuerpo.replace(/\{,\}/g, ',').replace(/\{[^{}A-Z]*\}/g, '1');
  const resto = conSucesos(cuerpo, (m) => !isFunction(m.f) || esMedida(m))
    .replace(MEDIDA, (escrita, letra: string, de: string) =>
      isFunction(llano(letra)) && !esMedida(medida(letra, de)) ? escrita : ' ',
    )
    // what is upright is a unit
    .replace(/\\mathrm\{[^{}]*\}/g, ' ')
    .replace(/\\,([a-zA-Z]+)/g, (escrita, u: string) => {
      const esUnidad = /[A-Z]/.test(u) || (u.length > 1 && isUnit(u));
      return esUnidad && !(u.length === 1 && letras.includes(u) && CON_NUMERO_O_POTENCIA.test(suelto)) ? ' ' : escrita;
    })
    .replace(/_(?:\{[\p{L}\d]+\}|\w)|\\operatorname\{\w+\}|\\[a-zA-Z]+/gu, ' ');
  return letras.filter((l) => /^[a-zA-Z]\w*$/.test(l) && resto.includes(l));
}

/** «E_p(A) = 100 J» is a datum too; «m(9,8) = 49» asks for m. */
const NUMERO = /^-?[\d{},]+(?:\\cdot10\^(?:\d|\{-?\d+\}))?$/;
/** A stroke typed behind 3·10⁸ m takes only the 10⁸ with it. */
const CIFRAS = String.raw`[\d{},]+(?:\^(?:\d|\{-?\d+\}))?`;
const CON_UNIDAD = new RegExp(
  String.raw`^-?(?:${CIFRAS}\\cdot)*(?:\\frac\{)?${CIFRAS}(?:\\cdot${CIFRAS})*(?:\\[,%]|\\degree|((?:\\frac)?\{?[a-zA-Z]+))(?!.*(?:=|\\to))`,
);

/** «500 J», also with its unit right behind the number. */
function tieneUnidad(cuerpo: string): boolean {
  const [entero, pegada] = CON_UNIDAD.exec(cuerpo) ?? [];
  const letras = cuerpo.replace(/\\[a-zA-Z]+/g, ' ').match(/[a-zA-Z]+/g) ?? [];
  return !!entero && (pegada === undefined || (letras.length > 0 && letras.every((u) => isUnit(u))));
}

/** F(x) := 3 N is a component, as is v(x) := v·cos α; f(x) := 5 is a function, and so is f(x) := 5a. */
const COMPONENTE = /^(?![fgh]\().*\([xyz]\)$/;

/** Each of them is a name of its own, and no function that the next one takes the place of. */
function conMedidas(latex: string, hoja: HojaLeida): string {
  const { isFunction, esMedida } = hoja;
  const [, cabeza = '', signo, cuerpo = ''] = CABEZA.exec(latex) ?? [];
  const parametros = parametrosDe(cabeza, cuerpo, hoja);
  const nombradas = [...cuerpo.matchAll(MEDIDA)].map(([, letra = '', de = '']) => medida(letra, de)).filter(esMedida);
  /** m(total) = m(agua) + m(sal), Ec(B) = m·v(B)²/2: what is said of the same letter, or at the same point. */
  const comoOtra = (f: string, de: string): boolean => nombradas.some((m) => m.f === f || m.de === de);
  const esComponente = (f: string, de: string): boolean =>
    COMPONENTE.test(`${f}(${de})`) &&
    (tieneUnidad(cuerpo) ||
      comoOtra(f, de) ||
      new RegExp(String.raw`(?<![a-zA-Z\\_{])${f}(?![a-zA-Z]|\\left\()`).test(cuerpo));
  const seDa = (escrita: string, f: string, de: string): boolean => {
    if (escrita !== cabeza || (CORRE.test(de) && !esComponente(f, de))) return false;
    if (signo === '\\coloneq') return true;
    // below a function f, f(a) = 9 asks for a; h(A) = 15 m says how high A is
    const esPunto = /^[A-Z]/.test(de);
    if (tieneUnidad(cuerpo)) return esPunto || !isFunction(f);
    return (
      !isFunction(f) &&
      ((esPunto && NUMERO.test(cuerpo)) ||
        (!/^\d/.test(de) && cuerpo.includes('=')) ||
        // v(antes) = d/t
        /^[a-zá-ú]{4,}$/.test(de) ||
        comoOtra(f, de))
    );
  };
  const sinFuncion = (escrita: string, letra: string, dentro: string): string =>
    parametros.includes(dentro) || isFunction(llano(letra)) ? escrita : nombrada(letra, dentro);
  return conSucesos(latex, (m, escrita) => seDa(escrita, m.f, m.de) || esMedida(m) || !isFunction(m.f))
    .replace(MEDIDA, (escrita, letra: string, dentro: string) => {
      if (dentro.split(ENTRE).some((p) => parametros.includes(p))) return escrita;
      if (esMedida(medida(letra, dentro)) || seDa(escrita, llano(letra), dentro)) return nombrada(letra, dentro);
      // F(2 m) of a force F(x) := 3 N that is the same everywhere
      if (/^\d/.test(dentro) && !isFunction(llano(letra)) && esMedida(medida(letra, 'x'))) return nombrada(letra, 'x');
      // mgh(A) is m·g·h(A)
      const [, otras, suya] = /^([a-zA-Z]+)([a-zA-Z])$/.exec(letra) ?? [];
      return suya && esMedida(medida(suya, dentro)) ? [...otras!, nombrada(suya, dentro)].join('\\cdot ') : escrita;
    })
    .replace(DE_SUSTANCIA, (escrita, letra: string, dentro: string) =>
      (esSustancia(dentro) || esMaterial(dentro)) && !/[+-]|cdot/.test(dentro)
        ? sinFuncion(escrita, letra, dentro)
        : escrita,
    )
    .replace(EN_PUNTO, sinFuncion);
}

const SOLA: HojaLeida = { isFunction: () => false, esMedida: () => false, seDice: () => false };

/** The formula without its label, and with names that the sheet can keep in the place of those that books write: P(A ∪ B), [H⁺], E°. */
export const conNombresDeLibro = (latex: string, hoja: Partial<HojaLeida> = {}): string =>
  conConcentraciones(
    conMedidas(conEnlaces(conEstandar(latex.slice(rotuloDeEjercicio(latex).length))), { ...SOLA, ...hoja }),
    hoja.esMedida,
  );
