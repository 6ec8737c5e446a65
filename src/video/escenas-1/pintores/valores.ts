import { CONST_FIS } from '../../../core/evaluador/constantes';
import { F } from '../../kit/escenario';
import { piezasDe } from '../../kit/piezas-de';
import { ancho } from '../../kit/texto';
import type { CajasFormula, Pieza } from '../../kit/tipos';
import type { Lienzo } from '../../tipos';

const VALOR = /^([−-]?[\d.,\s]+?)(?:×10(?:\^?([−-]?\d+))?)?(?:\s+((?:1\/)?\D.*))?$/u;

/** A value such as "6.626×10^-34 J·s", which a plain reader would take apart. */
export function valor(s: string): readonly Pieza[] {
  const hallado = VALOR.exec(s.trim());
  if (!hallado) return piezasDe(s);
  const [, mantisa, exponente, unidad] = hallado;
  return [
    { n: mantisa!.trim().replace('-', '−') },
    ...(exponente ? [{ op: '×' }, { n: '10' }, { sup: [{ n: exponente.replace('-', '−') }] }] : []),
    ...(unidad ? [{ u: unidad }] : []),
  ];
}

const GRIEGAS: Readonly<Record<string, string>> = { sigma: 'σ', eps: 'ε', mu: 'μ', rho: 'ρ', alpha: 'α', lambda: 'λ' };

/** A constant's sign as the sheet writes it: k_B, eps_r_agua. */
export function simbolo(s: string): readonly Pieza[] {
  const [base, ...resto] = s.split('_');
  const griega = GRIEGAS[base!];
  const letra: Pieza = griega ? { griega } : { v: base === 'hbar' ? 'ħ' : base! };
  const bajo = resto.join(',');
  return bajo ? [letra, { sub: [/^\d+$/.test(bajo) ? { n: bajo } : { t: bajo }] }] : [letra];
}

const nueva = (s: Pieza): string | undefined => {
  const primero = 'sup' in s ? s.sup[0] : undefined;
  return primero && 'n' in primero ? String(primero.n) : undefined;
};

/** Makes the minus of small exponents seen: a bar over the sign, which alone would melt into the ten. */
export function menos(
  c: Lienzo,
  { cajas }: CajasFormula,
  piezas: readonly Pieza[],
  y: number,
  tam: number,
  color: string,
  a = 1,
): void {
  if (!(a > 0)) return;
  const chica = 0.7 * tam;
  const largo = 0.86 * ancho(c, '−', chica, 400, F.main);
  const grueso = Math.max(1.2, 0.11 * chica);
  c.save();
  c.globalAlpha *= a;
  c.fillStyle = color;
  for (const [i, pieza] of piezas.entries()) {
    if (!nueva(pieza)?.startsWith('−')) continue;
    c.fillRect(cajas[i]![0] - 0.01 * tam, y - 0.42 * tam - 0.32 * chica - grueso / 2, largo, grueso);
  }
  c.restore();
}

const UNIDAD: readonly [RegExp, string][] = [
  [/\^(-?\d+)/g, '^$1'],
  [/\*/g, '·'],
  [/\bohm\b/g, 'Ω'],
];
const ALTOS = '⁰¹²³⁴⁵⁶⁷⁸⁹';

/** A number with few digits, in powers of ten when it is very large or small. */
function cifras(n: number): string {
  const exponente = Math.floor(Math.log10(Math.abs(n)));
  if (exponente >= -3 && exponente < 7) return String(Number(n.toPrecision(6)));
  return `${Number((n / 10 ** exponente).toPrecision(5))}×10^${exponente}`;
}

export interface Constante {
  simbolo: string;
  nombre: string;
  valor: string;
}

const TODAS = new Map(CONST_FIS.map(([id, n, unidad, nombre]) => [id, { n, unidad, nombre }]));

/** A constant of the program's own table, ready to be shown. */
export function constante(id: string): Constante {
  const { n, unidad, nombre } = TODAS.get(id)!;
  const escrita = UNIDAD.reduce((s, [de, a]) => s.replace(de, a), unidad).replace(/\^(\d)/g, (_, d) => ALTOS[d]!);
  return { simbolo: id, nombre, valor: `${cifras(n)}${escrita ? ` ${escrita}` : ''}` };
}
