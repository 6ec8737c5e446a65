import { valorAqui } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';

const EXTREMO = String.raw`\s*(?:\{([^{}]+)\}|(\d|\\pi|[a-z]))`;
const ENTRE_EXTREMOS = new RegExp(
  String.raw`(?:^|=)\s*\\left(?:\\lbrack|\[)((?:(?!\\lbrack|\\rbrack|[;=])[\s\S])+)\\right(?:\\rbrack|\])\s*_${EXTREMO}\s*\^${EXTREMO}\s*=?\s*$`,
);
const LETRA = /(?<![a-zA-Z\\])[a-df-zA-Z](?![a-zA-Z])/;

/** «[x³/3 − 2x²]_1^3 =»: the antiderivative with a name of its own, and the difference of its values at both ends. */
export function porBarrow(latex: string, e: EstadoFormula): string[] | null {
  const [, primitiva = '', a, a1, b, b1] = ENTRE_EXTREMOS.exec(latex) ?? [];
  const x = LETRA.exec(primitiva.replace(/\\[a-zA-Z]+/g, ' '))?.[0];
  const F = ['F', 'G', 'H', 'P'].find((f) => valorAqui(f, e) === undefined);
  if (!x || !F) return null;
  const en = (punto?: string): string => `${F}\\left(${punto}\\right)`;
  return [`${en(x)}\\coloneq ${primitiva.trim()}`, `${en(b ?? b1)}-${en(a ?? a1)}=`];
}
