/*
 * Counts the ways to share r equal objects among n boxes, lists them and draws the one asked for.
 * The count comes from a binomial coefficient and the list from a recursion that stops at `TOPE`;
 * comparing the two tells whether the list was cut short. `repartos` checks r and n before it
 * counts, and builds the list before it checks the chosen number, whose range is the length of
 * that list. The chosen sharing then feeds the drawing, the result chips and the highlighted row
 * of the table.
 */
import type { P2 } from '../../../kits/plano/tipos';
import { big, bigTex, nCr, TOPE } from '../../../math/estadistica/combinatoria';
import type { ObjetoPlano, PasoLab, ResultadoLab } from '../../../regions/lab';
import { type Colores, PAPEL, ptsCaja, puntos } from '../../comun';
import { conPlural } from '../../comun/plural';
import type { LabCombinatoria } from '..';
import { CALLADO, figura, letrero } from './piezas';

/** The ways to share r things among n boxes, the fullest first box first; at most `tope`. */
export function listaRepartos(r: number, n: number, minimo: number, tope = TOPE): number[][] {
  const lista: number[][] = [];
  // Fills the boxes from left to right, carrying what is still to be shared. n must be at least 1,
  // since a branch is completed only when one box is left.
  const sigue = (antes: number[], quedan: number): void => {
    if (lista.length >= tope) return;
    const cajas = n - antes.length;
    // The last box has no choice: it takes the remainder, provided that reaches the minimum.
    if (cajas === 1) {
      if (quedan >= minimo) lista.push([...antes, quedan]);
      return;
    }
    // Starts at the most this box can take while the others still get their minimum, and goes
    // down, which puts the fullest first box first. With r = 3, n = 2 and a minimum of 1 it gives
    // (2, 1) and (1, 2).
    for (let x = quedan - minimo * (cajas - 1); x >= minimo; x--) sigue([...antes, x], quedan - x);
  };
  sigue([], r);
  return lista;
}

/**
 * Empty boxes leave bars side by side: (2, 0, 1) becomes ★★||★.
 */
const enEstrellas = (x: readonly number[]): string => x.map((k) => '★'.repeat(k)).join('|');
const enLista = (x: readonly number[]): string => `(${x.join(', ')})`;

/**
 * Width of a box, and distance from one box to the next; the gap between them is 0.4.
 */
const [CAJA, PASO] = [2.2, 2.6];

function dibujo(x: readonly number[], H: number, T: Colores): ObjetoPlano[] {
  const cajas = x.flatMap((cuantas, c): ObjetoPlano[] => {
    const izq = PASO * c;
    // Two balls to a row, from the bottom up, with rows 0.9 apart. `repartos` works out H from the
    // same spacing, so both must change together.
    const bolas = Array.from(
      { length: cuantas },
      (_, q): P2 => [izq + (q % 2 ? 1.6 : 0.6), 0.5 + 0.9 * Math.floor(q / 2)],
    );
    return [
      figura(`caja${c}`, ptsCaja(izq, 0, izq + CAJA, H), T.a, 0.07, 'cajas'),
      letrero(`n${c}`, [izq + CAJA / 2, H + 0.45], `caja ${c + 1}`, T.s),
      letrero(`k${c}`, [izq + CAJA / 2, -0.5], String(cuantas), T.a, 14),
      ...(cuantas ? [puntos(`b${c}`, bolas, T.b, { radio: 9, nombre: 'objetos', grupo: 'bolas', ...CALLADO })] : []),
    ];
  });
  return [
    ...cajas,
    letrero('estrellas', [(PASO * x.length) / 2, -1.5], enEstrellas(x), T.tinta, 20, { ancho: PASO * x.length }),
  ];
}

/** How the bars part the stars, in words that also fit one bar, and none. */
function enFila(r: number, n: number, minimo: number): string {
  if (n === 1) return 'Con una sola caja no hay barras: todo va a ella.';
  const estrellas = r === 1 ? 'la estrella' : `las ${r} estrellas`;
  const [barras, van] = n === 2 ? ['la barra', 'va la barra'] : [`las ${n - 1} barras`, 'van las barras'];
  // With no empty box, a bar goes in a gap between two stars and no gap takes two bars. Five stars
  // and three boxes: 4 gaps, 2 bars, 6 ways.
  if (minimo) {
    const huecos = `entre ${estrellas} hay ${conPlural(r - 1, 'hueco')}`;
    return n === 2
      ? `Ninguna caja vacía: ${huecos}, y se escoge uno para poner la barra.`
      : `Ninguna caja vacía: ${huecos}, y se escogen ${n - 1} para poner las barras (nunca dos barras juntas).`;
  }
  const cajas =
    n === 2
      ? 'Lo que queda antes de la barra va a la caja 1, y lo demás, a la caja 2.'
      : 'Lo que queda antes de la primera barra va a la caja 1, entre la primera y la segunda a la caja 2…';
  return `Se ponen en fila ${estrellas} y ${barras}: ${conPlural(r + n - 1, 'lugar', 'lugares')}, y se escoge dónde ${van}. ${cajas}`;
}

function pasos(r: number, n: number, minimo: number, total: bigint): PasoLab[] {
  // The symbols and the upper number must follow the same case as `total` in `repartos`, which
  // comes in already computed.
  const [formula, arriba] = minimo ? ['\\binom{r - 1}{n - 1}', r - 1] : ['\\binom{r + n - 1}{n - 1}', r + n - 1];
  return [
    {
      tex: `${formula} = \\binom{${arriba}}{${n - 1}} = ${bigTex(total)}`,
      nota: enFila(r, n, minimo),
    },
    {
      tex: `${n > 3 ? `x_1 + x_2 + \\cdots + x_{${n}}` : Array.from({ length: n }, (_, i) => `x_${i + 1}`).join(' + ')} = ${r}, \\quad x_i \\ge ${minimo}`,
      ...(!minimo && {
        nota: `Es la misma cuenta que las soluciones enteras de esta ecuación, y la de las combinaciones con repetición CR(${n}, ${r}) (pedir ${conPlural(r, 'bola')} de helado entre ${conPlural(n, 'sabor', 'sabores')}).`,
      }),
    },
  ];
}

export function repartos(lab: LabCombinatoria, T: Colores): ResultadoLab {
  const [r, n] = [lab.entero('rr'), lab.entero('rn')];
  const minimo = lab.val('rmin') === '1' ? 1 : 0;
  if (r < 0 || r > 30) throw new Error('Objetos r entre 0 y 30.');
  if (n < 1 || n > 8) throw new Error('Cajas n entre 1 y 8.');
  // Together with the limits above, this ensures there is at least one sharing, so the list is not
  // empty.
  if (minimo && r < n) {
    throw new Error(`Con ${r} objetos no se puede dejar al menos uno en cada una de las ${n} cajas.`);
  }
  // For r = 5 and n = 3 there are C(7, 2) = 21 sharings, or C(4, 2) = 6 with no box empty.
  const total = minimo ? nCr(r - 1, n - 1) : nCr(r + n - 1, n - 1);
  const lista = listaRepartos(r, n, minimo);
  // A bigint and a number compare exactly here, without converting the total.
  const recortada = total > lista.length;
  const k = lab.entero('rk');
  if (k < 1 || k > lista.length) {
    throw new Error(
      `El reparto n.º va de 1 a ${lista.length}${recortada ? ` (se generan los primeros ${TOPE})` : ''}.`,
    );
  }
  const x = lista[k - 1]!;
  // Tall enough for the fullest box: 5 balls make 3 rows and a height of 3.7. Up to 4 balls the
  // minimum of 3 holds.
  const H = Math.max(3, Math.ceil(Math.max(...x) / 2) * 0.9 + 1);
  // No objects in a single box give neither stars nor bars, hence the words instead of an empty
  // cell.
  const texto = (reparto: readonly number[]): string => enEstrellas(reparto) || '(nada)';
  return {
    ...(recortada && { aviso: `Se generan los primeros ${TOPE} de ${big(total)}.` }),
    resultados: [
      { rot: 'repartos', txt: big(total), clase: 'ok' },
      { rot: `este (n.º ${k})`, txt: enLista(x) },
      { rot: 'estrellas y barras', txt: texto(x) },
    ],
    pasos: pasos(r, n, minimo, total),
    tabla: {
      dadas: [],
      cab: ['#', 'estrellas y barras', '(x₁, …, xₙ)'],
      filas: lista.map((reparto, i) => [
        i + 1,
        i === k - 1 ? { txt: texto(reparto), clase: 'v' } : texto(reparto),
        enLista(reparto),
      ]),
    },
    objetos: dibujo(x, H, T),
    vista: { x0: -0.6, x1: PASO * n + 0.2, y0: -2.3, y1: H + 1 },
    claveVista: `rep|${n}|${H}`,
    opcionesPlano: PAPEL,
  };
}
