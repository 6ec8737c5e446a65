/*
 * Writes the power balance of a circuit as rows of sheet blocks. The voltage and current that the
 * equations give for each source and each consuming part become one definition of a power, and two
 * sums close the balance. Numbers are worked out only to choose units; the formulas themselves
 * stay symbolic. If any of those parts lacks a voltage or a current, a notice replaces the whole
 * balance.
 */
import type { FilasDeBloques } from '../../../core/ajenos';
import { conjugado, por } from '../../../core/numerico/complejo';
import { cuadro } from '../../vectores/hoja/piezas';
import { nombreDe } from '../comun/palabras';
import type { Convenio, ModeloCircuito, Pieza } from '../comun/tipos';
import { type Entorno, evalua } from '../ecuaciones/evalua';
import { type Expr, eNeg, esNulo } from '../ecuaciones/expresion';
import { porRamas } from '../ecuaciones/terminos';
import type { Sistema } from '../ecuaciones/tipos';
import { type Contexto, exprTex, productoTex } from './escribe';
import { escalar, type Nombre, subDe, tex } from './nombre';
import type { Nombres } from './nombres';
import { define, porFilas, unidadPara } from './piezas';

const FUENTES: ReadonlySet<string> = new Set(['V', 'sV', 'I', 'VCVS', 'VCCS', 'CCVS', 'CCCS']);

/** Complex power, from the LaTeX of a voltage and a current. */
export function potenciaTex(V: string, I: string, ca: boolean, convenio: Convenio): string {
  // Peak values need the half: 10 V and 2 A in phase are 10 W as peaks, but 20 W as effective
  // values.
  if (!ca) return productoTex([V, I]);
  return `${convenio === 'pico' ? '\\frac{1}{2}\\cdot ' : ''}${V}\\cdot \\overline{${I}}`;
}

/** Two minus signs in a product are none. */
const sinMenos = (a: Expr, b: Expr): [Expr, Expr] => (a.t === 'neg' && b.t === 'neg' ? [a.x, b.x] : [a, b]);

/** V²/R or R·I², by what the equations give of a resistance; null where they give neither in one piece. */
function cuadradoTex(V: Expr, I: Expr, R: string, cx: Contexto): string | null {
  // A leading minus is dropped, since the square removes it anyway.
  const [v, i] = [V, I].map((e) => exprTex(e.t === 'neg' ? e.x : e, cx, '*')) as [string, string];
  // A fraction or a product does not count as one piece, because the exponent would then fall on
  // its last factor only. The voltage is tried first, then the current.
  const entero = (t: string): boolean => !/\\frac|\\cdot/.test(t);
  if (entero(v)) return `\\frac{${v}^{2}}{${R}}`;
  return entero(i) ? `${R}\\cdot ${i}^{2}` : null;
}

/** The sum of powers, with its total. */
export const totalTex = (nombres: readonly Nombre[]): string => nombres.map(tex).join('+') || '0\\,\\mathrm{W}';

/** What each source delivers and each resistor consumes, and that both come to the same. */
export function balance(modelo: ModeloCircuito, eq: Sistema, ent: Entorno, N: Nombres, cx: Contexto): FilasDeBloques {
  const { convenio } = modelo.analisis;
  // a coil given in ohms may have a resistance
  const consume = (p: Pieza): boolean => p.tipo === 'R' || p.tipo === 'Z' || ent.valores[p.id]?.papel === 'Z';
  // Ideal coils and capacitors are left out: they take no mean power, so the sums agree without
  // them.
  const suyas = modelo.piezas.filter((p) => N.deId.has(p.id) && (consume(p) || FUENTES.has(p.tipo)));
  const faltan = suyas.filter((p) => !eq.piezas[p.id]!.V || !eq.piezas[p.id]!.I);
  // This returns before any name is defined, so a balance that is not written uses up no names.
  if (faltan.length) {
    const quien = faltan.map(nombreDe).join(', ');
    return [
      [
        cuadro(
          'aviso',
          'Sin balance de potencia',
          `Con estas ecuaciones no se puede escribir la tensión o la corriente de ${quien}, y sin su potencia las dos sumas no darían lo mismo. Pruebe por el otro método.`,
        ),
      ],
    ];
  }
  const [entregan, consumen]: [Nombre[], Nombre[]] = [[], []];
  // Holds the largest single power and not the sum; it gives both totals the same unit.
  let total = 0;
  const potencias = suyas.map((p) => {
    const { V, I } = eq.piezas[p.id]!;
    // Used for nothing but the choice of unit, so the sign is dropped and the half for peak values
    // does not enter.
    const vatios = Math.abs(por(evalua(V!, ent), conjugado(evalua(I!, ent))).re);
    total = Math.max(total, vatios);
    const P = N.define(escalar('P', subDe(N.de(p.id))));
    (consume(p) ? consumen : entregan).push(P);
    if (esNulo(V!) || esNulo(I!)) return define(P, '0\\,\\mathrm{W}');
    const cuadrado = eq.modo === 'cc' && consume(p) ? cuadradoTex(V!, I!, tex(N.de(p.id)), cx) : null;
    if (cuadrado) return define(P, cuadrado, unidadPara('W', vatios));
    const [v, i] = sinMenos(consume(p) ? V! : porRamas(eNeg(V!)), I!);
    const S = potenciaTex(exprTex(v, cx, '*'), exprTex(i, cx, '*'), eq.modo === 'ca', convenio);
    return define(P, eq.modo === 'ca' ? `\\operatorname{Re}\\left(${S}\\right)` : S, unidadPara('W', vatios));
  });
  // Named after the single powers, and placed in the last row, so that the sums follow the terms
  // they add.
  const [suma, cons] = ['ent', 'cons'].map((sub) => N.define(escalar('P', sub))) as [Nombre, Nombre];
  return [
    [
      cuadro(
        'comprobacion',
        'Balance de potencia',
        'Lo que entregan las fuentes es lo que consumen las resistencias. Una fuente con potencia negativa la recibe.',
      ),
    ],
    ...porFilas(potencias, 2),
    [
      define(suma, totalTex(entregan), unidadPara('W', total)),
      define(cons, totalTex(consumen), unidadPara('W', total)),
    ],
  ];
}
