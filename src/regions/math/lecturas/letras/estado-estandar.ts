import { ESTANDAR, SIGNOS_EN_NOMBRE } from '../../../../core/escritura';

/** E°, ΔH°_f, ΔG°(CO₂): behind the letter of a quantity ° says «in its standard state», and is part of the name. */

const GRADO = String.raw`(?:\\degree(?![a-zA-Z])\s*|\^(?:\{\s*\\circ\s*\}|\\circ(?![a-zA-Z])\s*)|[°º])`;
const GRUPO = String.raw`\{(?:[^{}]|\{[^{}]*\})*\}`;
const INDICE = String.raw`_(\w|${GRUPO})`;
const ENTRE = String.raw`\\left\(((?:(?!\\left\(|\\right\)).|\\left\([a-z]{1,2}\\right\))*)\\right\)`;
const CON_GRADO = new RegExp(
  String.raw`([A-Za-z])(?:${INDICE})?${GRADO}(?:${INDICE}|([A-Z][a-z]\d*|[a-z]+)(?![a-zA-Z]))?(?:${ENTRE})?`,
  'g',
);
/** What has a standard state, or is written so: T° and N° too. The other letters are angles. */
const MAGNITUD = /[EGHKNPSTUV]/;
const DE_ANGULO =
  /\\(?:sin|cos|tan|cot|sec|csc|angle|operatorname\{(?!log|ln)[a-z]+\})(?:\^\{?-?\d\}?)?\s*(?:\\left\()?[\d{},]*$/;

/**
 * «E^0», «ΔH_f^0», «P_A^0», «sen 30^0», «α := 90^0−35^0», «cos 60^o», «E(Cu²⁺/Cu)»: without the key °. 5⁰ is 1, and so is
 * the P⁰ of a matrix, which has no letter below it.
 */
const ELEVADO = new RegExp(
  String.raw`(?<=(?:\\Delta\s*[A-Z]|[EGHS]|[PV](?=_\{?[a-zA-Z]))(?:${INDICE})?|(?:sin|cos|tan|sen\}|tg\}|^\\\w+\s*(?:=|\\coloneq))\s*(?:\\left\()?[\d{},^+-]*\d)\^0(?![\d{])|\^\{o\}|(?<=(?<![a-zA-Z\\])E)(?=\\left\(\\frac\{[A-Z][a-z]?\d*\^\{?\d*[+-])`,
  'g',
);

const ION = String.raw`(?:[A-Z][a-z]?\d*)+[+-]?`;
const SUSTANCIA = new RegExp(`^(?![AD-GJLMQRTXZ]$)${ION}(?:/${ION})?(?:,(?:g|l|s|ac|aq))?$`);

/** «Cu2+/Cu», «H2O,l»: a substance in one line, and the rest as it is. */
const enLinea = (escrito: string): string =>
  escrito
    .replace(new RegExp(String.raw`\\frac(${GRUPO})(${GRUPO})`), '$1/$2')
    .replace(/\\left\(([a-z]{1,2})\\right\)/, ',$1')
    .replace(/\\(?:left|right)(?:\\[lr]brace|[()])|\\(?:mathrm|text|,)|[{}\s_^]/g, '')
    .replace(/\\(?:left|right)?\||\\(?:mid|vert)|\|/g, '/')
    .replace(/\/$/, '');

const conSignos = (indice: string): string => indice.replace(/[-+/]/g, (s) => SIGNOS_EN_NOMBRE[s]!);

function indiceDe(escrito: string | undefined): string[] {
  if (!escrito) return [];
  const llano = enLinea(escrito);
  return [SUSTANCIA.test(llano) ? conSignos(llano) : escrito.replace(/^\{(.*)\}$/, '$1')];
}

/** In −nFE° the nF is no nanofarad. */
const CARGA_DE_MOLES = new RegExp(String.raw`(?<![a-zA-Z\\])([nz])F(?=E(?:${INDICE})?${GRADO})`, 'g');

/** A formula whose standard quantities are names that the sheet can keep. */
export const conEstandar = (escrita: string): string => {
  const latex = escrita.replace(ELEVADO, '\\degree ').replace(CARGA_DE_MOLES, '$1\\cdot F\\cdot ');
  return latex.replace(CON_GRADO, (...partes) => {
    const [entero, letra, delante, detras, pegado, dentro] = partes as unknown as string[];
    const en = partes.at(-2) as number;
    const antes = latex.slice(0, en);
    const resto = latex.slice(en + entero!.length);
    const deDelta = /\\Delta\s*$/.test(antes);
    const esNombre = deDelta || !!detras || MAGNITUD.test(letra!);
    if (!esNombre || /\\[a-zA-Z]*$/.test(antes) || DE_ANGULO.test(antes)) return entero!;
    // 300 K°, and the heading T °C
    if (letra === 'K' && /\d\}?(?:\\,|\s)*$/.test(antes)) return entero!;
    if (/[Tt]/.test(letra!) && !detras && /^[CFKR](?![a-zA-Z])/.test(resto)) return entero!;
    const sustancia = dentro !== undefined && SUSTANCIA.test(enLinea(dentro)) ? dentro : undefined;
    const indices = [delante, detras, pegado, sustancia].flatMap(indiceDe).join(',');
    const detrasDe = dentro !== undefined && !sustancia ? `\\left(${dentro}\\right)` : '';
    const nombre = `${letra}${ESTANDAR}${indices && `_{${indices}}`}${detrasDe}`;
    return `${/[a-zA-Z]$/.test(antes) ? '\\cdot ' : ''}${nombre}${/^[a-zA-Z]/.test(resto) ? '\\cdot ' : ''}`;
  });
};
