import { unitLatex } from './unidades/rotulo';

const GRIEGAS = new Set(
  (
    'alpha beta gamma delta epsilon varepsilon zeta eta theta vartheta iota kappa lambda mu nu xi pi rho sigma tau ' +
    'upsilon phi varphi chi psi omega Gamma Delta Theta Lambda Xi Pi Sigma Upsilon Phi Psi Omega'
  ).split(' '),
);
/** Names that stand for another symbol. */
const ESPECIALES = new Map([
  ['hbar', '\\hbar'],
  ['eps', '\\varepsilon'],
]);

const RE_NOMBRE = /^([^_]+)(?:_(?:\{([^{}]*)\}|([^{}]*)))?$/;

/** The LaTeX of a name of the sheet: v_0 → v_{0}, m_alpha → m_{\alpha }. What follows never joins its command. */
export function nameToLatex(nombre: string): string {
  const partes = RE_NOMBRE.exec(nombre);
  if (!partes) return nombre;
  const [, base = '', enLlaves, suelto] = partes;
  const sub = enLlaves ?? suelto ?? '';
  const b = ESPECIALES.get(base) ?? (GRIEGAS.has(base) ? `\\${base}` : base);
  if (sub) return `${b}_{${GRIEGAS.has(sub) ? `\\${sub} ` : sub}}`;
  return base.length > 1 ? `${b} ` : b;
}

/** A unit as it is written into a formula, in the form that is read back as that unit. */
export function unidadEnFormula(sym: string): string {
  const latex = unitLatex(sym);
  return /\\(circ|Delta)/.test(latex) ? `\\,\\mathrm{${sym}}` : latex;
}
