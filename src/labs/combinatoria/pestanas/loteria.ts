/*
 * Works out the chances in a lottery that draws r numbers out of N, with an extra ball from 1 to S
 * when S is not 0. `lee` turns the fields into one checked `Sorteo`, and `aciertosDe` makes a list
 * from r hits down to none, which the table, the steps and the bars share. That order matters: the
 * bars reverse it and the steps take its last entry as the chance of no hits. Counts stay bigint
 * until a probability is needed.
 */
import { big, bigTex, nCr } from '../../../math/estadistica/combinatoria';
import { LabRegion, type ObjetoPlano, type PasoLab, type ResultadoLab, type TablaLab } from '../../../regions/lab';
import { type Colores, PAPEL } from '../../comun';
import type { LabCombinatoria } from '..';
import { lg } from './graficas';
import { barra, escalaDeDieces, figura, letrero } from './piezas';

const { cif } = LabRegion;

interface Sorteo {
  N: number;
  r: number;
  S: number;
  /** Tickets in each draw, and draws in a week. */
  b: bigint;
  f: number;
  /** All drawings of r numbers, and with the extra ball. */
  C: bigint;
  Q: bigint;
}

/**
 * In Spanish a billón is a million millions, so wording in millions stops there.
 */
const [MILLON, BILLON] = [1e6, 1e12];
const SEMANAS = 52;

const p4 = (p: number): string => cif(p, 4);

/** «1 en 15,4 millones». */
function enUno(p: number): string {
  // Zero does occur: with N = 6 and r = 5 only one number stays in the urn, so having none right
  // is impossible, and 1 / p would be infinite.
  if (p === 0) return '—';
  const x = 1 / p;
  // The small tolerance keeps an exact million in the millions when the division lands a hair
  // below it.
  return x >= MILLON * (1 - 1e-12) && x < BILLON ? `1 en ${cif(x / MILLON, 4)} millones` : `1 en ${cif(x, 4)}`;
}

/** One winning ticket in so many: to the unit, and with its decimals where they count. */
const unoDe = (Q: bigint, b: bigint): string =>
  Q % b === 0n || Q / b >= 1000n ? big((2n * Q + b) / (2n * b)) : cif(Number(Q) / Number(b), 4);

function lee(lab: LabCombinatoria): Sorteo {
  const [N, r, S] = [lab.entero('lN'), lab.entero('lr'), lab.entero('lS')];
  const [boletos, f] = [lab.entero('lb'), lab.numero('lf')];
  if (N < 2 || N > 200) throw new Error('Números en la urna entre 2 y 200.');
  // No more than N numbers can be drawn, and never more than 20.
  const tope = Math.min(N, 20);
  if (r < 1 || r > tope) throw new Error(`Se escogen entre 1 y ${tope}.`);
  if (S < 0 || S > 100) throw new Error('Superbalota entre 0 (no hay) y 100.');
  const C = nCr(N, r);
  // S = 0 means no extra ball and multiplies by 1. For 5 of 43 and S = 16 it is 962,598 · 16 =
  // 15,401,568.
  const Q = C * BigInt(Math.max(1, S));
  const b = BigInt(boletos);
  // The tickets count as different ones, so more than `Q` would give a probability above 1; this
  // check has to wait for `Q`.
  if (b < 1n || b > Q) throw new Error(`Los boletos van de 1 a ${big(Q)}.`);
  // Written as a negation so that NaN is refused as well.
  if (!(f > 0)) throw new Error('Los sorteos por semana tienen que ser más de 0.');
  return { N, r, S, b, f, C, Q };
}

interface Aciertos {
  k: number;
  w: bigint;
  p: number;
}

/** The ways to have k of the r numbers right, the most first. */
const aciertosDe = ({ N, r, C }: Sorteo): Aciertos[] =>
  Array.from({ length: r + 1 }, (_, i) => {
    const k = r - i;
    // Choose k among the r drawn numbers and the rest among the N - r others. For 5 of 43 and k =
    // 3 that is 10 · 703 = 7,030, and over all k the ways add up to `C`.
    const w = nCr(r, k) * nCr(N - r, r - k);
    return { k, w, p: Number(w) / Number(C) };
  });

/**
 * With an extra ball each k splits in two rows, one way for the right ball and S - 1 for the wrong
 * ones: 7,030 becomes 7,030 and 105,450 when S = 16. With S = 1 the second row is zero and shows a
 * dash.
 */
function tabla({ S }: Sorteo, todos: readonly Aciertos[]): TablaLab {
  const fila = (rot: string | number, w: bigint, p: number): (string | number)[] => [rot, big(w), p4(p), enUno(p)];
  return {
    cab: ['aciertos', 'combinaciones', 'probabilidad', 'es decir'],
    filas: todos.flatMap(({ k, w, p }) =>
      S > 0
        ? [fila(`${k} + superbalota`, w, p / S), fila(`${k} sin superbalota`, w * BigInt(S - 1), (p * (S - 1)) / S)]
        : [fila(k, w, p)],
    ),
  };
}

function barras({ r, S, Q }: Sorteo, todos: readonly Aciertos[], T: Colores) {
  // An impossible result would be infinitely high and gets a flat bar instead; a probability of
  // 0.0073 stands about 2.14 high.
  const alto = (p: number): number => (p === 0 ? 0 : Math.max(0, -Math.log10(p)));
  let top = 1;
  // Reversed so that hits grow from left to right. `toReversed` makes a copy, so the shared list
  // keeps its order.
  const objetos = todos.toReversed().flatMap(({ k, p }): ObjetoPlano[] => {
    const h = alto(p);
    top = Math.max(top, h);
    const color = k === r ? T.d : k === r - 1 ? T.b : T.a;
    // Beyond 8 numbers the bars stand too close for long labels: the odds above them go, and below
    // only the number of hits stays.
    const muchas = r > 8;
    const dicho = `${k} ${k === 1 ? 'acierto' : 'aciertos'}`;
    const nombre = muchas ? String(k) : dicho;
    return [
      figura(`b${k}`, barra(k - 0.35, 0.7, h), color, 0.45, dicho),
      ...(muchas ? [] : [letrero(`v${k}`, [k, h], enUno(p), T.tinta, 10, { ancho: 0.96, dy: 10 })]),
      letrero(`n${k}`, [k, 0], nombre, T.s, 10, { ancho: 0.96, dy: -12 }),
    ];
  });
  // The bars above leave the extra ball out, so the top prize gets its own from `Q`. That is at
  // least 1, so `lg` gives no null here; 15,401,568 stands about 7.19 high.
  if (S > 0) {
    const h = lg(Q)!;
    top = Math.max(top, h);
    const x = r + 1.1;
    objetos.push(
      figura('bmayor', barra(x - 0.35, 0.7, h), T.d, 0.7, 'premio mayor'),
      letrero('vmayor', [x, h], `1 en ${big(Q)}`, T.d, 10, { ancho: 1.2, dy: 10 }),
      letrero('nmayor', [x, 0], 'premio mayor', T.d, 10, { ancho: 1, dy: -12 }),
    );
  }
  // The right edge has to take in the top prize bar, which ends at r + 1.45, or else the last bar
  // at r + 0.35.
  const x1 = r + (S > 0 ? 1.7 : 0.6);
  return {
    objetos: [...escalaDeDieces(top, -0.5, x1, T.s), ...objetos],
    // the numbers of the scale stand to its left, however many bars there are
    vista: { x0: -0.5 - 0.09 * (x1 + 0.5), x1: x1 + 0.2, y0: -0.12 * top - 0.9, y1: 1.25 * top + 1 },
  };
}

/**
 * `p0` is for the r numbers of a single ticket and does not look at the extra ball.
 */
function pasos({ N, r, S, C, Q, b }: Sorteo, p0: number): PasoLab[] {
  const conExtra = S > 0 ? `\\qquad ${bigTex(C)} \\cdot ${S} = ${bigTex(Q)}` : '';
  return [
    {
      tex: `\\binom{${N}}{${r}} = \\frac{${N}!}{${r}!\\,${N - r}!} = ${bigTex(C)}${conExtra}`,
      nota: `No importa el orden en que salen las balotas: son combinaciones.${S > 0 ? ` La superbalota sale aparte, de 1 a ${S}: se multiplica.` : ''}`,
    },
    {
      tex: `P(k \\text{ aciertos}) = \\frac{\\binom{${r}}{k}\\binom{${N - r}}{${r} - k}}{\\binom{${N}}{${r}}}`,
      nota: `Distribución hipergeométrica: ${r === 1 ? 'del número que salió' : `de los ${r} números que salieron`} escoges k, y los otros ${r} − k de los ${N - r} que NO salieron.`,
    },
    {
      txt: `Las barras miden la DIFICULTAD (el número de cifras de «1 en …»): una barra con una cifra más es diez veces más difícil. La probabilidad de no acertar ninguno${b > 1n ? ' con uno de los boletos' : ''} es ${cif(100 * p0, 3)} %.`,
    },
  ];
}

export function loteria(lab: LabCombinatoria, T: Colores): ResultadoLab {
  const L = lee(lab);
  const { N, r, S, b, f, Q } = L;
  const todos = aciertosDe(L);
  const p = Number(b) / Number(Q);
  // The average wait is one over the expected top prizes in a year. One ticket in two draws a week
  // at 15,401,568 gives 15,401,568 / 104, about 148 thousand years.
  const anos = 1 / (p * f * SEMANAS);
  // Waits under a year are told in days and those from 1000 years in thousands; from a billón on
  // the plain number of years goes to `cif`.
  const cada =
    anos < 1
      ? `${cif(365.25 * anos, 2)} días`
      : `${anos >= 1000 && anos < BILLON ? `${cif(anos / 1000, 4)} mil` : cif(anos, 4)} años`;
  return {
    resultados: [
      { rot: 'boletos distintos', txt: big(Q), clase: 'ok' },
      { rot: 'P(premio mayor)', txt: p4(p) },
      { rot: 'es decir', txt: `1 en ${unoDe(Q, b)}` },
      {
        rot: `jugando ${big(b)} ${b === 1n ? 'boleto' : 'boletos'} en cada sorteo`,
        txt: `en promedio, un premio mayor cada ${cada}`,
      },
    ],
    tabla: tabla(L, todos),
    pasos: pasos(L, todos.at(-1)!.p),
    ...barras(L, todos, T),
    claveVista: `lot|${N}|${r}|${S}`,
    opcionesPlano: PAPEL,
    iguales: false,
    nota: 'Baloto (Colombia): 5 números de 1 a 43 y una superbalota de 1 a 16, dos sorteos por semana. Cambia los campos para cualquier otra lotería (por ejemplo 6 de 49, sin superbalota).',
  };
}
