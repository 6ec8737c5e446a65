/** Names of substances behind what is measured of them, as chemistry writes: 10 g CaCO₃, 1 mol SO₄²⁻, 25 mL HCl. */

const ELEMENTOS = new Set(
  (
    'H He Li Be B C N O F Ne Na Mg Al Si P S Cl Ar K Ca Sc Ti V Cr Mn Fe Co Ni Cu Zn Ga Ge As Se Br Kr Rb Sr Y Zr Nb ' +
    'Mo Tc Ru Rh Pd Ag Cd In Sn Sb Te I Xe Cs Ba La Ce Pr Nd Pm Sm Eu Gd Tb Dy Ho Er Tm Yb Lu Hf Ta W Re Os Ir Pt Au ' +
    'Hg Tl Pb Bi Po At Rn Fr Ra Ac Th Pa U Np Pu'
  ).split(' '),
);

export const esElemento = (simbolo: string): boolean => ELEMENTOS.has(simbolo);

const AGUA = String.raw`\\cdot\s*\d*H_?2O`;
const PARTE = String.raw`[A-Z][a-z]?|_?\d|_\{\d+\}`;
const NOMBRE = String.raw`(?:${PARTE}|\\left\((?:${PARTE})+\\right\)(?=_?\d))+(?:\^(?:[+-]|\{\d*[+-]\}))?(?:\\left\((?:s|l|g|ac|aq)\\right\))?(?:${AGUA})?`;
const UNIDAD = '[kmnuµ]?mol|[kmuµ]?g|[mcd]?[Ll]|moléculas?|átomos?';
/** What is no single substance, as exercises call it. */
const MEZCLA =
  'agua|aire|sal|gas|hielo|alcohol|azúcar|metal|mineral|mezcla|muestra|dis(?:olución|olvente)?|solución|soluto';

/** What tables of heats and densities have besides pure substances. */
const MATERIAL =
  /^(?:acero|aceite|aluminio|arena|bronce|cobre|estaño|etanol|hierro|madera|mercurio|oro|plata|plomo|vidrio|zinc|cinc)$/;
export const esMaterial = (nombre: string): boolean => MATERIAL.test(nombre);

export const esUnidadDeCantidad = (texto: string): boolean => new RegExp(`^(?:${UNIDAD})$`).test(texto);
/** The water of a hydrate, CuSO₄·5H₂O. */
export const esDeHidrato = (latex: string): boolean => new RegExp(`^${AGUA}$`).test(latex);

/** What stands alone as H₂ does; the V₂ of «3 L V₂» is a volume. */
const DE_UNO = /^(?:[A-Z][a-z]|[HNOFI]2|O3|P4|S8)/;
/** One letter that few call a factor so. */
const LETRA = /^[CHNOSP]$/;

const ENTERA = new RegExp(`^(?:${NOMBRE})$`);
const ES_MEZCLA = new RegExp(`^(?:${MEZCLA})$`);

/** Whether a piece of a formula names a substance. `tambienLetra`: the C of «12 g C» does. */
export function esSustancia(latex: string, tambienLetra = false): boolean {
  if (!ENTERA.test(latex)) return ES_MEZCLA.test(latex);
  const simbolos = latex.replace(new RegExp(`(?:${AGUA})$`), '').match(/[A-Z][a-z]?/g) ?? [];
  if (!simbolos.every(esElemento) || simbolos[0] === 'Pa') return false;
  const llana = latex.replace(/[_{}]/g, '');
  return simbolos.length > 1 || /[+-]/.test(latex) || DE_UNO.test(llana) || (tambienLetra && LETRA.test(llana));
}

const TRAS_MEDIDA = new RegExp(
  String.raw`((?:[\d}]|\\,)(?:\\,|\s)*(?:\\mathrm\{(?:${UNIDAD})\}|(?:${UNIDAD}))|\{mol)((?:\\,|\s)*(?:de(?:\\,|\s)*)?)(${NOMBRE}|${MEZCLA})(?![\p{L}\d_^])`,
  'gu',
);

/** A formula in LaTeX with the names taken away that `es` knows, each given with the blank before it. */
export const sinNombresDe = (latex: string, es: (nombre: string, hueco: string) => boolean): string =>
  latex.replace(TRAS_MEDIDA, (todo, medida: string, hueco: string, nombre: string) =>
    es(nombre, hueco) ? medida : todo,
  );

/** The names of an acidity, pH, pK_a or pKw: no products, not even below a Ka. */
export const esDeAcidez = (nombre: string): boolean => /^p(?:O?H(?:_\w+)?|K(?:_\w+|[abhw]\d?|ps|sp))$/.test(nombre);
