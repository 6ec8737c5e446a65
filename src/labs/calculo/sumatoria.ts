/*
 * Adds up a finite sum numerically and shows it at once, while the symbolic engine looks for the
 * exact value and a closed formula. `sumatoria` checks the limits first, then `suma` evaluates the
 * terms, and chips, steps and table are built from its record. The symbolic answer travels as a
 * promise in `pendiente`, so the numeric result never waits for it.
 */
import type { FuncionReal } from '../../core/evaluador/real';
import { TexFmt } from '../../math/formulas/texfmt';
import { type ChipLab, LabRegion, type PasoLab, type ResultadoLab } from '../../regions/lab';
import { funcionTex, paraMotor, simbolico } from '../comun';
import type { CalculoLab } from '.';

const { cif, cifTex } = LabRegion;

const MAX_SALTO = 100_000;
/**
 * `FILAS` must stay at least `ESCRITOS` + 1, because `escrita` takes up to that many terms from
 * the stored rows.
 */
const [FILAS, ESCRITOS] = [12, 5];

interface Suma {
  a: number;
  b: number;
  n: number;
  total: number;
  /** The first terms, each with the sum up to it. */
  primeros: { k: number; t: number; s: number }[];
  ultimo: number;
}

function suma(f: FuncionReal, a: number, b: number): Suma {
  const n = b - a + 1;
  const r: Suma = { a, b, n, total: 0, primeros: [], ultimo: 0 };
  for (let i = 0; i < n; i++) {
    const k = a + i;
    r.ultimo = f(k);
    // One undefined term ends the whole sum, before anything is asked of the engine.
    if (!Number.isFinite(r.ultimo)) throw new Error(`El término no está definido en k = ${cif(k, 16)}.`);
    r.total += r.ultimo;
    if (i < FILAS) r.primeros.push({ k, t: r.ultimo, s: r.total });
  }
  return r;
}

/** The sum written out: 1 + 4 + 9 + … + 100. */
function escrita({ n, primeros, ultimo, total }: Suma): string {
  // Up to six terms are written in full. With seven squares, four are followed by dots and the
  // last: 1 + 4 + 9 + 16 + ⋯ + 49 = 140.
  const todos = n <= ESCRITOS + 1;
  const sumandos = TexFmt.terminos(primeros.slice(0, todos ? n : ESCRITOS - 1).map(({ t }) => cifTex(t, 5) || '0'));
  // The sign is written apart from the absolute value, so a negative last term does not read as "+
  // −49".
  const resto = todos ? '' : ` + \\cdots ${ultimo < 0 ? '-' : '+'} ${cifTex(Math.abs(ultimo), 5)}`;
  return `${sumandos}${resto} = ${cifTex(total, 10)}`;
}

const FORMULAS =
  'Las sumas de potencias tienen fórmula cerrada: Σk = n(n+1)/2, Σk² = n(n+1)(2n+1)/6, Σk³ = [n(n+1)/2]².';

/** A finite sum, term by term. */
export function sumatoria(lab: CalculoLab): ResultadoLab {
  const f = lab.funcion('sk', 'k');
  const [a, b] = [lab.entero('sa'), lab.entero('sb')];
  if (b < a) throw new Error('El límite superior debe ser mayor o igual que el inferior.');
  // Bounds the loop in `suma`, which runs without a pause; a difference of exactly 100,000 still
  // passes.
  if (b - a > MAX_SALTO) {
    throw new Error('Más de cien mil términos: usa SymPy con la fórmula cerrada (o un rango menor).');
  }
  if (Math.max(Math.abs(a), Math.abs(b)) >= Number.MAX_SAFE_INTEGER) {
    throw new Error('Los índices pasan de 9·10¹⁵: a esa altura k y k + 1 ya son el mismo número.');
  }
  const s = suma(f, a, b);
  const termino = funcionTex(lab.val('sk'));
  const resultados: ChipLab[] = [
    {
      rot: 'Σ',
      tex: `\\displaystyle\\sum_{k=${a}}^{${b}} ${TexFmt.par(termino)} = ${cifTex(s.total, 10)}`,
      clase: 'ok',
    },
    { rot: 'términos', txt: s.n },
    { rot: 'promedio del término', tex: cifTex(s.total / s.n, 6) },
  ];
  const cuantos =
    s.n === 1
      ? `Hay un solo término (k = ${cif(a, 16)}).`
      : `Se suman los ${s.n} términos uno a uno (tabla con los primeros).`;
  const pasos: PasoLab[] = [
    ...(s.n > 1
      ? [{ tex: escrita(s), nota: `Se da a k cada valor de ${cif(a, 16)} a ${cif(b, 16)} y se suma lo que sale.` }]
      : []),
    { txt: `${cuantos} ${FORMULAS}` },
  ];
  // Kept as a function so that the translation runs inside `exacta`, where an exception becomes a
  // rejected promise and leaves the numeric result standing.
  const expresion = (): string => paraMotor(lab, lab.val('sk'), 'k');
  const pide = (hasta: string): ReturnType<typeof simbolico> =>
    simbolico(lab, 'sumatoria', { expresion: expresion(), variable: 'k', desde: String(a), hasta });
  const exacta = async (): Promise<Partial<ResultadoLab>> => {
    // The exact value is required: if it fails, the formula is not requested either. A failed
    // formula only costs its own chip.
    const valor = await pide(String(b));
    // the same sum up to any n, which is the formula that one learns; not every term has one
    const formula = await pide('n').catch(() => null);
    const chip = (rot: string, latex: string): ChipLab => ({ rot, tex: `\\displaystyle ${latex}`, clase: 'ancho' });
    // The numeric chips are repeated ahead of the new ones. A formula that still contains \sum is
    // left out, since it is not closed.
    return {
      resultados: [
        ...resultados,
        { ...chip('suma exacta (SymPy)', valor.latex), pide: false },
        ...(formula && !/\\sum/.test(formula.latex_corto ?? '')
          ? [chip('fórmula cerrada (SymPy)', formula.latex)]
          : []),
      ],
    };
  };
  // `exacta()` is already running when this returns, and any failure in it resolves to undefined
  // instead of an unhandled rejection.
  return {
    resultados,
    tabla: {
      cab: ['k', 'término', 'suma parcial'],
      filas: s.primeros.map(({ k, t, s: parcial }) => [k, cif(t, 8), cif(parcial, 8)]),
    },
    pasos,
    pendiente: exacta().catch(() => undefined),
  };
}
