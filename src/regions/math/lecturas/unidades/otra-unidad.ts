import { isUnit, parseUnit, resolveSym } from '../../../../core/unidades/lee';
import { loMide } from '../letras/letras-de-libro';

/** A unit of length, and what stands between it and the one before. */
const TRAS_RAYA = String.raw`(?=\}*(?:\}\{|\/)(?:\\mathrm\{)?`;
const DE_LIBRAS = 'in|pulg|plg|ft|pies?';
const CABEZA = String.raw`(?:_(?:\w|\{\w+\}))?\s*(?:=|\\coloneq)`;
const POR = String.raw`(?:\\,|\s|\\cdot|\\mathrm\{|\}(?!\{))+`;
/** The value of a letter, from its number on. */
const DATO = String.raw`\s*-?(?:\\frac\{)?[\d{},.]*(?:\\,|\s|\\mathrm\{)*`;

/** Where workshops write kilograms and pounds for the weight of them: what they measure there, and as what they are read. */
const FUERZAS: readonly (readonly [masas: RegExp, es: string, leida: string])[] = [
  [new RegExp(String.raw`(?<![a-zA-Z])(kg)s?${TRAS_RAYA}([cm]m)\}?\^\{?2)`), 'una presión', 'masa por superficie'],
  [
    new RegExp(String.raw`(?<![a-zA-Z])(lb)s?${TRAS_RAYA}(${DE_LIBRAS})\}?\^\{?2)`),
    'una presión',
    'masa por superficie',
  ],
  // a torque wrench; «5 kg·m» is one below its name
  [
    new RegExp(String.raw`(?<=(?:=|\\coloneq)${DATO})(lb)s?(?=${POR}(${DE_LIBRAS})\}?\s*=?\s*$)`),
    'un torque',
    'masa por distancia',
  ],
  [
    new RegExp(String.raw`(?<=(?:=|\\coloneq)${DATO}(${DE_LIBRAS})${POR})(lb)s?(?=\}?\s*=?\s*$)`),
    'un torque',
    'masa por distancia',
  ],
  [
    new RegExp(String.raw`(?<=^(?:[MT]|\\tau|\\Gamma)\s*${CABEZA}(?:[^;]*=)?${DATO})(kg)s?(?=${POR}(c?m)\}?\s*=?\s*$)`),
    'un torque',
    'masa por distancia',
  ],
  // the constant of a spring
  [
    new RegExp(
      String.raw`(?<=^[kK]${CABEZA}(?:[^;]*=)?${DATO})(kg|lb|g)s?${TRAS_RAYA}([cm]?m|${DE_LIBRAS})\}*\s*=?\s*$)`,
    ),
    'la constante de un muelle',
    'densidad lineal',
  ],
  [new RegExp(String.raw`(?<=^F${CABEZA}(?:[^;]*=)?${DATO})(kg|lb)s?(?=\}?\s*=?\s*$)`), 'una fuerza', 'masa'],
];

export interface ComoFuerza {
  /** «kg/cm²», as it was written. */
  escrita: string;
  leida: string;
  boton: string;
  latex: string;
}

/** «20 lb-ft», as torque wrenches say it. */
const CON_GUION = new RegExp(
  String.raw`(?<=\d(?:\\,)*)(lbs?|${DE_LIBRAS})(?:\\,)*-(?:\\,)*(?=(?:lbs?|${DE_LIBRAS})\s*=?\s*$)`,
);

/** A pressure, a torque or a force in kilograms or pounds, with the unit of force that is meant; null where there is none. */
export function comoFuerza(escrito: string): ComoFuerza | null {
  const latex = escrito.replace(CON_GUION, '$1\\cdot ');
  for (const [masas, es, leida] of FUERZAS) {
    const [escritas, ...grupos] = masas.exec(latex) ?? [];
    if (!escritas) continue;
    const masa = escritas.replace(/s$/, '');
    const largo = grupos.find((g) => g && g !== masa);
    const resto = !largo ? '' : es === 'una presión' ? `/${largo}²` : es === 'un torque' ? `·${largo}` : `/${largo}`;
    return {
      escrita: masa + resto,
      leida,
      boton: `Es ${es}, ${masa}f${resto}`,
      latex: latex.replace(new RegExp(masas, 'g'), `${masa}f`),
    };
  }
  return null;
}

/** A lens of −2 D has no other letter beside it. */
const CON_SU_NUMERO = /(?<=\d(?:\\,|\s)*)(?:[A-Z]{2,4}(?![a-zA-Z_])|(?:D|dp)(?=\s*=?\s*$))/;
const OTRAS: Readonly<Record<string, string>> = { ML: 'mL', D: 'dpt', dp: 'dpt' };

/** «20 MM», «5 LT», «200 MPA»: a unit behind its number, in the letters of a drawing or a label; null where it is something else. */
export function conSusLetras(latex: string): { escrita: string; unidad: string; latex: string } | null {
  const [escrita] = CON_SU_NUMERO.exec(latex) ?? [];
  if (!escrita || (isUnit(escrita) && escrita !== 'ML')) return null;
  const unidad = OTRAS[escrita] ?? escrita.replace(/(?<=^[MG]P)A$/, 'a');
  const suya = (resolveSym(unidad) ?? resolveSym(unidad.toLowerCase()))?.sym;
  return suya ? { escrita, unidad: suya, latex: latex.replace(CON_SU_NUMERO, `\\mathrm{${suya}}`) } : null;
}

const LETRA_DE_GRADO = /(?<=\d)(?:\\,|\s)*([CF])(?=\s*(?:=\s*K?\s*)?$)/;
const KELVIN = parseUnit('K').dim;

/** «T := 80 F»: a temperature in farads lacks only a sign; null where the name says that those are meant. */
export function conSignoDeGrado(latex: string, nombre: string | undefined): { unidad: string; latex: string } | null {
  const [, letra] = LETRA_DE_GRADO.exec(latex) ?? [];
  return letra && loMide(nombre, KELVIN) && loMide(nombre, parseUnit(letra).dim) === false
    ? { unidad: letra, latex: latex.replace(LETRA_DE_GRADO, `\\degree ${letra}`) }
    : null;
}
