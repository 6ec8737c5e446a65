import type { P2 } from '../../../kits/plano/tipos';
import { LabRegion, type PasoLab, type ResultadoLab } from '../../../regions/lab';
import { type Colores, linea, PLANO, puntos } from '../../comun';
import type { LabCombinatoria } from '..';
import { letrero } from './piezas';

const { cif, cifTex } = LabRegion;

const [MAX_PERSONAS, MAX_DIAS] = [1e6, 1e12];
const MUESTRAS = 80;
const FILAS = [1, 5, 10, 15, 20, 23, 30, 40, 50, 60, 70];

/**
 * The logarithm of the chance that k people among D days all differ, one after another: a million factors may be written
 * off as 0 or 1, their sum of logarithms is not.
 */
class Distintos {
  private k = 1;
  private ln = 0;

  constructor(private readonly D: number) {}

  en(k: number): number {
    if (k > this.D) return Number.NEGATIVE_INFINITY;
    for (; this.k < k; this.k++) this.ln += Math.log1p(-this.k / this.D);
    // one back is one step; farther back nobody asks
    for (; this.k > k; this.k--) this.ln -= Math.log1p(-(this.k - 1) / this.D);
    return this.ln;
  }
}

/** The chance that two of k people share one of D days. */
export const coinciden = (k: number, D: number): number => -Math.expm1(new Distintos(D).en(k));

/** The fewest people among whom it is as likely as not. */
export function mitad(D: number): number {
  const d = new Distintos(D);
  const pasa = (k: number): boolean => -Math.expm1(d.en(k)) >= 0.5;
  let k = Math.max(1, Math.min(D + 1, Math.ceil(Math.sqrt(2 * D * Math.LN2)) - 2));
  while (k > 1 && pasa(k - 1)) k--;
  while (k < D + 1 && !pasa(k)) k++;
  return k;
}

function curva(ultimo: number, D: number): P2[] {
  const paso = Math.max(1, Math.ceil(ultimo / MUESTRAS));
  const d = new Distintos(D);
  const ks = Array.from({ length: Math.floor((ultimo - 1) / paso) + 1 }, (_, i) => 1 + i * paso);
  if (ks.at(-1) !== ultimo) ks.push(ultimo);
  return ks.map((k) => [k, -Math.expm1(d.en(k))]);
}

const CASI_NADA = 1e-4;
/** Below this the chance that all are different leaves the written one at a plain 1, which it is not. */
const CASI_UNO = 5e-7;
const esCasiUno = (q: number): boolean => q > 0 && q < CASI_UNO;

/** In per cent. Only more people than days make it sure. */
function porciento(x: number, cifras: number, seguro: boolean): string {
  const escrito = cif(100 * x, cifras);
  return `${escrito === '100' && !seguro ? 'casi ' : ''}${escrito} %`;
}

function pasos(n: number, D: number, q: number, p: number): PasoLab[] {
  // beyond all the days the next factor is 0, and the rest need not be written
  const m = Math.min(n, D + 1);
  const factor = (i: number): string => `\\frac{${cifTex(D - i, 13)}}{${cifTex(D, 13)}}`;
  const factores =
    m <= 4
      ? Array.from({ length: m }, (_, i) => factor(i)).join(' \\cdot ')
      : `${factor(0)} \\cdot ${factor(1)} \\cdots ${factor(m - 1)}`;
  const parejas = (n * (n - 1)) / 2;
  // written out, 1 less a hundred millionth would be a plain 1
  const contrario = p > 0 && p < CASI_NADA ? `1 - ${cifTex(p)}` : cifTex(q);
  return [
    {
      tex: `P(\\text{todos distintos}) = ${factores} = ${contrario}`,
      nota:
        n === 1
          ? 'Una sola persona: no hay con quién coincidir.'
          : `El primero puede cumplir cualquier día; el segundo, cualquiera menos ese; el tercero, cualquiera menos dos… ${m} factores${n > D ? ': en el último ya no queda ningún día libre' : ''}.`,
    },
    {
      tex: `P(\\text{alguna coincidencia}) = 1 - ${contrario === cifTex(q) ? contrario : `(${contrario})`}${esCasiUno(q) ? '' : ` = ${cifTex(p)}`}`,
      nota: `La probabilidad del suceso contrario. Parece pequeña porque uno piensa en «alguien conmigo» y no en «cualquier pareja»: hay C(n, 2) = ${cif(parejas)} ${parejas === 1 ? 'pareja' : 'parejas'}.`,
    },
  ];
}

export function cumple(lab: LabCombinatoria, T: Colores): ResultadoLab {
  const [n, D] = [lab.entero('np'), lab.entero('dias')];
  if (n < 1 || D < 1) throw new Error('n y los días deben ser positivos.');
  if (n > MAX_PERSONAS) {
    throw new Error(
      'Con más de un millón de personas la cuenta ya no cabe en un instante: usa n ≤ 1 000 000. (Con más de 2·√días personas la probabilidad ya es prácticamente 1.)',
    );
  }
  if (D > MAX_DIAS) {
    throw new Error('Con más de 10¹² días la cuenta ya no cabe en un instante: usa días ≤ 10¹².');
  }
  const ln = new Distintos(D).en(n);
  const [p, q] = [-Math.expm1(ln), Math.exp(ln)];
  const ultimo = n > D ? Math.max(80, n + 5) : Math.min(Math.max(80, n + 5), D + 5);
  const filas = new Distintos(D);
  return {
    resultados: [
      { rot: 'P(al menos dos coinciden)', tex: esCasiUno(q) ? `1 - ${cifTex(q, 3)}` : cifTex(p), clase: 'ok' },
      { rot: 'en porcentaje', txt: porciento(p, 4, n > D) },
      { rot: 'P(todos distintos)', tex: cifTex(q) },
      { rot: 'pasa del 50 % con', txt: `${mitad(D)} personas` },
    ],
    pasos: pasos(n, D, q, p),
    tabla: {
      cab: ['personas', 'P(coincidencia)'],
      filas: FILAS.filter((k) => k <= ultimo).map((k) => [k, porciento(-Math.expm1(filas.en(k)), 4, k > D)]),
    },
    objetos: [
      linea('p', curva(ultimo, D), T.a, { grosor: 2.2, nombre: 'P(n)' }),
      linea(
        'mitad',
        [
          [0, 0.5],
          [ultimo, 0.5],
        ],
        T.s,
        { grosor: 1, estilo: 'dash', nombre: '50 %', encuadrar: false },
      ),
      puntos('n', [[n, p]], T.d, { radio: 6, nombre: `n = ${n}` }),
      letrero('tn', [n, p], porciento(p, 3, n > D), T.d, 11, {
        align: 'left',
        dx: n > 0.8 * ultimo ? -48 : 8,
        dy: -13,
      }),
    ],
    vista: { x0: 0, x1: ultimo, y0: -0.05, y1: 1.08 },
    opcionesPlano: { ...PLANO, xlab: 'personas', ylab: 'P' },
    iguales: false,
  };
}
