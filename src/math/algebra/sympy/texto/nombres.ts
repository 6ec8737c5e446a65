const ESCRITAS =
  'α alpha β beta γ gamma δ delta ε epsilon ζ zeta η eta θ theta ϑ theta ι iota κ kappa λ lamda μ mu µ mu ν nu ξ xi ο omicron π pi ρ rho σ sigma ς sigma τ tau υ upsilon φ phi ϕ phi χ chi ψ psi ω omega Γ Gamma Δ Delta Θ Theta Λ Lamda Ξ Xi Π Pi Σ Sigma Φ Phi Ψ Psi Ω Omega'.split(
    ' ',
  );

/** Greek letter → the name that the engine uses for it. */
export const GRIEGAS: ReadonlyMap<string, string> = new Map(
  ESCRITAS.flatMap((letra, i) => (i % 2 ? [] : [[letra, ESCRITAS[i + 1]!] as const])),
);

/** Engine names that are constants wherever they stand. */
export const RESERVADOS_PY: ReadonlySet<string> = new Set(['pi', 'E', 'I', 'oo']);

/** Names of the sheet that are numbers unless something there has them: sheet name → engine text. */
export const CONSTANTES_PY: ReadonlyMap<string, string> = new Map([
  ['pi', 'pi'],
  ['π', 'pi'],
  ['e', 'E'],
  ['i', 'I'],
  ['iu', 'I'],
  ['inf', 'oo'],
  ['oo', 'oo'],
  ['infty', 'oo'],
  ['∞', 'oo'],
]);

// Constants of the engine's texts, whose letters are other things on the sheet, and words of Python's grammar.
const OCUPADOS = new Set(
  'E I e i pi oo inf zoo nan and as assert async await break class continue def del elif else except finally for from global if import in is lambda nonlocal not or pass raise return try while with yield None True False'.split(
    ' ',
  ),
);

/** The engine's name for an unknown function: before its parenthesis an E, an I or an i is no constant. */
export const funcionPy = (nombre: string): string => (/^[EIi]$/.test(nombre) ? nombre : nombrePy(nombre));

/** The engine's name for a name of the sheet: always the same one, and a valid identifier. */
export function nombrePy(nombre: string): string {
  const latino = nombre
    .replace(/./gu, (c) => GRIEGAS.get(c) ?? c)
    .replace(/^([Ll])ambda(?![a-z])/, '$1amda')
    .replace(/[^\p{L}\p{N}_]/gu, '_');
  const propio = /^\p{N}/u.test(latino) ? `_${latino}` : latino;
  return OCUPADOS.has(propio) ? `${propio}_` : propio;
}
