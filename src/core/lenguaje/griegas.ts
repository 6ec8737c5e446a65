const LETRAS =
  'α alpha β beta γ gamma δ delta ε epsilon ζ zeta η eta θ theta ι iota κ kappa λ lambda μ mu ν nu ξ xi ο omicron π pi ' +
  'ρ rho ς varsigma σ sigma τ tau υ upsilon φ varphi χ chi ψ psi ω omega Γ Gamma Δ Delta Θ Theta Λ Lambda Ξ Xi Π Pi Σ Sigma ' +
  'Υ Upsilon Φ Phi Ψ Psi Ω Omega ϕ phi ϵ epsilon ϑ vartheta ϱ varrho ϖ varpi ϰ varkappa';
const palabras = LETRAS.split(' ');

/** Greek letter → its LaTeX command, without the backslash. */
export const GRIEGA_A_LATEX: ReadonlyMap<string, string> = new Map(
  palabras.flatMap((letra, i): [string, string][] => (i % 2 ? [] : [[letra, palabras[i + 1]!]])),
);

/** The two forms of a letter are one name: φ and ϕ are phi. ϖ is kept apart from the number π. */
const sinVariante = (orden: string): string => (orden === 'varpi' ? orden : orden.replace(/^var/, ''));

/** LaTeX command of a Greek letter → its name in plain text. */
export const NOMBRE_GRIEGO: ReadonlyMap<string, string> = new Map([
  ...[...GRIEGA_A_LATEX.values()].map((orden): [string, string] => [orden, sinVariante(orden)]),
  // the sheet's own short name, as in the constant eps_0
  ['varepsilon', 'eps'],
]);

const GRIEGA = /[\u0370-\u03ff]/;

/**
 * The name as a typed formula writes it, its Greek letters spelled: ω is omega, Δ_2 is Delta_2. Null when nothing
 * changes or a letter has no Latin name.
 */
export function aliasGriego(nombre: unknown): string | null {
  const texto = String(nombre ?? '');
  if (!GRIEGA.test(texto)) return null;
  let alias = '';
  for (const c of texto) {
    const letra = GRIEGA.test(c) ? NOMBRE_GRIEGO.get(GRIEGA_A_LATEX.get(c) ?? '') : c;
    if (letra === undefined) return null;
    alias += letra;
  }
  return alias;
}
