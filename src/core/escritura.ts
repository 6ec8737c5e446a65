import { unitLatex } from './unidades/rotulo';

/** Names that are a Greek letter. Those in "var" stay words: their sign reads back as the plain letter. */
const GRIEGAS = new Set(
  (
    'alpha beta gamma delta epsilon zeta eta theta iota kappa lambda mu nu xi pi rho sigma tau upsilon chi psi omega ' +
    'Gamma Delta Theta Lambda Xi Pi Sigma Upsilon Phi Psi Omega'
  ).split(' '),
);
const ESPECIALES = new Map([
  ['hbar', '\\hbar'],
  ['eps', '\\varepsilon'],
  ['phi', '\\varphi'],
]);

const NOMBRE = /^([^_]+)(?:_(?:\{([^{}]*)\}|([^{}]*)))?$/;

function baseTex(base: string): string {
  const deDelta = /^Delta(?=[A-Za-z])/.test(base);
  if (deDelta) return `\\Delta ${baseTex(base.slice(5))}`;
  if (/^Sigma[A-Za-z]/.test(base)) return `\\sum ${baseTex(base.slice(5))}`;
  return ESPECIALES.get(base) ?? (GRIEGAS.has(base) ? `\\${base}` : base);
}

/** The half of a half-life: t_frac12 is t_{1/2}. */
const FRACCION = /^frac(\d)(\d)$/;

/** A second subscript typesets inside the first only when it is one sign; a longer one follows a comma. */
function subindiceTex(sub: string): string {
  if (GRIEGAS.has(sub)) return `\\${sub} `;
  if (FRACCION.test(sub)) return sub.replace(FRACCION, '$1/$2');
  return /^[^_]+(?:_[^_])?$/.test(sub) ? sub : sub.replaceAll('_', ',');
}

/** The letters that names have in the place of signs that no name can have: E°_Cu2+/Cu, E_C=O, P(X ≥ 1,5). */
export const ESTANDAR = 'ȯ';
export const SIGNOS_EN_NOMBRE: Readonly<Record<string, string>> = {
  '+': 'ǂ',
  '-': 'ƻ',
  '/': 'ǀ',
  '=': 'ǁ',
  '≡': 'ǃ',
  '<': 'ƨ',
  '>': 'ƪ',
  '≤': 'ƽ',
  '≥': 'ƫ',
  '≠': 'ƾ',
  ',': 'ƿ',
};
const EN_NOMBRE = /[ȯǂƻǀǁǃƨƪƽƫƾƿ]/g;

const CON_QUE = '(?:ƻ?\\d+(?:ƿ\\d+)?|[a-cknmrt])';
/** X ≥ 1 and 0 < Z ≤ 1,5, as the names of their probabilities have them. */
export const COMPARACION = `(?:${CON_QUE}[ƨƽƪƫ])?[A-Zxz]\\d?[ǁƾƨƪƽƫ]${CON_QUE}`;

/** Stands on both sides of a word that is an event: no «si» nor «y» within it parts two of them. */
export const DE_PALABRA = 'ƍ';
export const PALABRA = `${DE_PALABRA}[^${DE_PALABRA}]+${DE_PALABRA}`;

/** The name of a probability, P_deAyB, or of a mean, E_deX, and what it says: P(A ∩ B). */
const DE_SUCESO = new RegExp(
  `(?<!\\w)([PpEV]|Var)_de((?:${COMPARACION}|${PALABRA}|no|si|[yo]|[A-Z]\\d?|[ǂƻ])+)(?![\\wƨƪƽƫƾƿǁ])`,
);
const PARTES_DE_SUCESO = new RegExp(`${COMPARACION}|(?:no)?${PALABRA}|no|si|[yo]|\\d`, 'g');
const SIGNOS_DE_SUCESO: Readonly<Record<string, readonly [texto: string, tex: string]>> = {
  y: ['∩', '\\cap '],
  o: ['∪', '\\cup '],
  si: ['|', '|'],
  no: ['no ', '\\bar '],
};
const EN_TEX: Readonly<Record<string, string>> = { ƽ: '\\le ', ƫ: '\\ge ', ƾ: '\\ne ', ƿ: '{,}' };
const sucesos = (dicho: string, en: 0 | 1): string =>
  dicho.replace(PARTES_DE_SUCESO, (s) => {
    const [no, palabra] = s.split(DE_PALABRA);
    if (palabra) return no ? (en ? `\\overline{${palabra}}` : `no ${palabra}`) : palabra;
    if (s.length > 2) return en ? s.replace(/[ƽƫƾƿ]/g, (l) => EN_TEX[l]!) : s;
    return SIGNOS_DE_SUCESO[s]?.[en] ?? (en ? `_${s}` : s);
  });

/** A text, or a formula, with those signs as people write them. */
export const conSusSignos = (texto: string, grado = '°'): string =>
  texto.replace(EN_NOMBRE, (l) => Object.keys(SIGNOS_EN_NOMBRE).find((s) => SIGNOS_EN_NOMBRE[s] === l) ?? grado);

/**
 * The LaTeX of a name of the sheet, in the form that is read back as that name: v_0 → v_{0}, eps_0 → \varepsilon_{0}.
 * What is written behind it does not join its command.
 */
export const nameToLatex = (nombre: string): string => conSusSignos(nombreEnTex(nombre), '\\degree');

function nombreEnTex(nombre: string): string {
  const conRaya = /^([^_]+)(?:_(.+))?_bar$/.exec(nombre);
  if (conRaya) return `\\bar{${baseTex(conRaya[1]!)}}${conRaya[2] ? `_{${subindiceTex(conRaya[2])}}` : ''}`;
  const [entero, p, dicho] = DE_SUCESO.exec(nombre) ?? [];
  if (entero === nombre) return `${p}\\left(${sucesos(dicho!, 1)}\\right)`;
  const partes = NOMBRE.exec(nombre);
  if (!partes) return nombre;
  const [, base = '', enLlaves, suelto] = partes;
  const sub = enLlaves ?? suelto ?? '';
  if (sub) return `${baseTex(base)}_{${subindiceTex(sub)}}`;
  return base.length > 1 ? `${baseTex(base)} ` : base;
}

/** A unit as it is written into a formula, in the form that is read back as that unit. */
export function unidadEnFormula(sym: string): string {
  // signs and not commands: a field keeps them together with their letter
  return unitLatex(sym).replaceAll('^{\\circ}', '°').replaceAll('\\Delta', 'Δ');
}

/** Greek names by their letter. Not «psi», which is a pressure. */
const LETRAS = new Map(
  (
    'alpha α beta β gamma γ delta δ epsilon ε eps ε zeta ζ eta η theta θ iota ι kappa κ lambda λ mu μ nu ν xi ξ pi π rho ρ ' +
    'sigma σ tau τ upsilon υ phi φ chi χ omega ω Gamma Γ Delta Δ Theta Θ Lambda Λ Xi Ξ Pi Π Sigma Σ Phi Φ Psi Ψ Omega Ω ' +
    'hbar ħ'
  )
    .match(/\S+ \S+/g)!
    .map((par) => par.split(' ') as [string, string]),
);
const GRIEGA = new RegExp(`(?<![A-Za-z_]\\d*)(?:${[...LETRAS.keys()].join('|')})(?![A-Za-z\\d])`, 'g');

const conProbabilidades = (mensaje: string): string =>
  mensaje.includes('_de')
    ? mensaje.replace(new RegExp(DE_SUCESO, 'g'), (_, p: string, dicho: string) => `${p}(${sucesos(dicho, 0)})`)
    : mensaje;

/** A message with the names in it as they were typed: «omega» is ω, and «Deltat» Δt. */
export const comoSeTecleo = (mensaje: string): string =>
  conSusSignos(conProbabilidades(mensaje)).replace(/«[^»]*»|[\w°]+(?= :=)/g, (citado) =>
    citado
      .replace(/(?<![A-Za-z\d_])(Delta|Sigma)(?=[A-Za-z])/g, (n) => LETRAS.get(n)!)
      .replace(GRIEGA, (nombre) => LETRAS.get(nombre)!)
      .replace(/_frac(\d)(\d)/g, '_$1/$2')
      .replace(/(\p{L})((?:_\w+?)?)_bar(?!\w)/gu, '$1\u0304$2'),
  );

/** A name, or a formula in words, as it was typed: omega is ω. */
export const nombreTecleado = (dicho: string): string => comoSeTecleo(`«${dicho}»`).slice(1, -1);
