/*
 * Draws the numbers from 1 to n as a board coloured by the smallest prime that crosses each one
 * out, and tells the sieve round by round. The sieve itself is computed elsewhere and gives two
 * things: for each number its smallest prime divisor, empty for primes, and the count crossed out
 * in each round. The results, the steps and the drawing are all built from that one run.
 */
import { LabRegion, type ObjetoPlano, type ResultadoLab } from '../../regions/lab';
import { area, type Colores, SIN_EJES, texto } from '../comun';
import type { AritmeticaLab } from '.';
import { criba } from './enteros';

const { cif, cifTex, tok } = LabRegion;

const MARGEN = 0.05;

/** The colour of a cell, and the name that it shares with its like. */
function grupoDe(k: number, menor: number, T: Colores): readonly [color: string, grupo: string] {
  // The 1 has to be settled first, or it could pass for a prime, since the next test just asks
  // whether some prime crossed the number out.
  if (k === 1) return [T.s, 'el 1'];
  if (!menor) return [T.a, 'primos'];
  const suyo = new Map([
    [2, T.b],
    [3, T.c],
    [5, T.d],
    [7, tok('--torv-serie-6', '#a68d2b')],
  ]).get(menor);
  // The map covers 2, 3, 5 and 7; numbers first crossed out by 11 or more share the ink colour and
  // one group.
  return suyo ? [suyo, `tachados por ${menor}`] : [T.tinta, 'tachados por primos mayores'];
}

/** A number in its cell of the board. */
function casilla(k: number, menor: number, cols: number, filas: number, T: Colores): ObjetoPlano[] {
  // The row counts down because the y axis points up, and y is the top edge of the cell. On a
  // board of 10 by 10, 1 sits at (0, 10), 11 at (0, 9) and 100 at (9, 1).
  const [x, y] = [(k - 1) % cols, filas - Math.floor((k - 1) / cols)];
  const [color, grupo] = grupoDe(k, menor, T);
  const primo = k > 1 && !menor;
  const [x0, x1, y0, y1] = [x + MARGEN, x + 1 - MARGEN, y - 1 + MARGEN, y - MARGEN];
  const esquinas: [number, number][] = [
    [x0, y0],
    [x1, y0],
    [x1, y1],
    [x0, y1],
  ];
  const letra = { align: 'center', dx: 0, dy: 0, halo: null, seleccionable: false, alto: 0.42, ancho: 0.8 } as const;
  return [
    area(`c${k}`, esquinas, color, { borde: primo, leyenda: false, grupo, nombre: grupo }),
    texto(`t${k}`, [x + 0.5, y - 0.5], String(k), primo ? T.a : T.tinta, {
      ...letra,
      leyenda: false,
      planteado: { color: T.tinta },
    }),
  ];
}

/** The sieve of Eratosthenes as a board of coloured numbers. */
export function primos(lab: AritmeticaLab, T: Colores): ResultadoLab {
  const n = lab.entero('crn');
  // From 10 up there are always primes to list, so the largest one below exists.
  if (n < 10 || n > 400) {
    throw new Error(`«${lab.rotDe('crn')}» entre 10 y 400 (más no cabe en el dibujo).`);
  }
  const { menor, rondas } = criba(n);
  const numeros = Array.from({ length: n }, (_, i) => i + 1);
  const lista = numeros.filter((k) => k > 1 && !menor[k]);
  // The number between twins is even, so they are neighbours in the list; the last prime is
  // compared with undefined and drops out.
  const gemelos = lista.filter((p, i) => lista[i + 1] === p + 2).map((p) => `(${p}, ${p + 2})`);
  // Keeps the board from growing past 20 rows: 200 gives 10 by 20, and 400 gives 20 by 20.
  const cols = n > 200 ? 20 : 10;
  const filas = Math.ceil(n / cols);
  const cuantos = lista.length;
  return {
    resultados: [
      { rot: `primos hasta ${n}: π(n)`, txt: String(cuantos), clase: 'ok' },
      { rot: 'lista', txt: lista.join(', '), clase: 'ancho' },
      { rot: 'mayor primo ≤ n', txt: String(lista.at(-1)) },
      { rot: 'primos gemelos', txt: gemelos.join(' ') || 'ninguno', clase: 'ancho' },
      { rot: 'proporción', txt: `${cif((100 * cuantos) / n, 3)} % de los números hasta n` },
    ],
    pasos: [
      {
        txt: `Se escriben los números del 1 al ${n}. El 1 no es primo. Se toma el 2 y se tachan sus múltiplos desde 4; el siguiente sin tachar (3) es primo y se tachan sus múltiplos desde 9; y así con cada primo p, empezando en p², hasta que p² pasa de n (√${n} ≈ ${cif(Math.sqrt(n), 3)}).`,
      },
      ...rondas.map(([p, tachados]) => ({
        tex: `p = ${p}:\\ \\text{${tachados === 1 ? 'se tacha' : 'se tachan'} } ${tachados} \\text{ múltiplo${tachados === 1 ? '' : 's'}, desde } ${p}^2 = ${p * p}`,
        nota: 'Los múltiplos menores que p² ya estaban tachados por primos más pequeños.',
      })),
      {
        tex: `\\pi(${n}) = ${cuantos}\\qquad \\frac{n}{\\ln n} = ${cifTex(n / Math.log(n), 4)}`,
        nota: 'El teorema de los números primos dice que π(n) se parece a n/ln n cuando n crece.',
      },
    ],
    objetos: numeros.flatMap((k) => casilla(k, menor[k]!, cols, filas, T)),
    vista: { x0: -0.3, x1: cols + 0.3, y0: -0.3, y1: filas + 0.3 },
    opcionesPlano: SIN_EJES,
    nota: 'Azul: primo. Cobre: múltiplo de 2; verde: de 3; rojo: de 5; ámbar: de 7; tinta: de un primo mayor. Gris: el 1.',
  };
}
