/*
 * Lays out lists of groups as numbered cards of equal size and returns the plane objects with the
 * window that frames them. The longest group sets the card size, the card size sets the grid, and
 * the grid sets the letter size. Each card is then built from its background, its elements and its
 * number, in that order.
 */
import { acota } from '../../../kits/comun';
import type { P2, Ventana } from '../../../kits/plano/tipos';
import type { ObjetoPlano } from '../../../regions/lab';
import { type Colores, linea, ptsCaja, ptsCirculo } from '../../comun';
import { disco, figura, letrero, SUELTO } from '../pestanas/piezas';
import { type Piel, pintaObjeto } from './pinta';

/** In a row where order counts, in a bag where it does not, round a table where only turning changes nothing. */
export type Forma = 'fila' | 'bolsa' | 'ronda';

export interface GruposDibujados {
  objetos: ObjetoPlano[];
  vista: Ventana;
  /** Another one when the cards are laid out in another way. */
  firma: string;
  /**
   * True when the list was longer than the 60 cards that are drawn.
   */
  recortado: boolean;
  dibujados: number;
}

const MAXIMO = 60;
/** What a card measures on the screen. */
const ANCHO = 560;

/**
 * From three seats on, neighbours sit 2R·sin(π/L) = 1.32 apart whatever L is, so elements about
 * one unit wide don't touch; for L = 4, R is about 0.93.
 */
const radioMesa = (L: number): number => (L <= 1 ? 0.3 : L === 2 ? 0.62 : 0.66 / Math.sin(Math.PI / L));

function medidas(forma: Forma, L: number): [ancho: number, alto: number] {
  if (forma === 'ronda') return [2 * radioMesa(L) + 1.35, 2 * radioMesa(L) + 1.35];
  return forma === 'bolsa' ? [L + 1.1, 1.7] : [L + 0.6, 1.45];
}

interface Ficha {
  id: string;
  centro: P2;
  ancho: number;
  /** Of the letters of an element. */
  tam: number;
  R: number;
}

function fondo(forma: Forma, { id, centro: [x, y], ancho, R }: Ficha, T: Colores): ObjetoPlano[] {
  if (forma === 'ronda') {
    return [
      figura(`${id}mesa`, disco([x, y], 0.58 * R, 40), T.b, 0.13, 'mesas'),
      linea(`${id}aro`, ptsCirculo([x, y], R, 48), T.s, { grosor: 1, estilo: 'dot', ...SUELTO }),
    ];
  }
  if (forma === 'bolsa') {
    const ovalo = disco([0, 0], 1).map(([u, v]): P2 => [x + (ancho / 2 - 0.12) * u, y + 0.66 * v]);
    return [figura(`${id}bolsa`, ovalo, T.c, 0.1, 'bolsas')];
  }
  return [
    figura(`${id}fila`, ptsCaja(x - ancho / 2 + 0.1, y - 0.5, x + ancho / 2 - 0.1, y + 0.5), T.a, 0.07, 'fichas'),
  ];
}

/**
 * Row places are one unit apart and centred: three elements stand at -1, 0 and 1. Round a table
 * the first is at the top and the rest follow clockwise.
 */
function lugares(forma: Forma, { centro: [x, y], R }: Ficha, cuantos: number): P2[] {
  return Array.from({ length: cuantos }, (_, k): P2 => {
    if (forma !== 'ronda') return [x + k - (cuantos - 1) / 2, y];
    const a = Math.PI / 2 - (2 * Math.PI * k) / cuantos;
    return [x + R * Math.cos(a), y + R * Math.sin(a)];
  });
}

/** The groups as numbered cards on a grid. */
export function dibujaGrupos(
  lista: readonly (readonly string[])[],
  forma: Forma,
  T: Colores,
  piel: (e: string) => Piel = () => 'texto',
): GruposDibujados {
  const suyos = lista.slice(0, MAXIMO);
  const L = Math.max(1, ...suyos.map((g) => g.length));
  const [ancho, alto] = medidas(forma, L);
  const cuantos = Math.max(1, suyos.length);
  // Aims at a grid about 2.2 times as wide as high. For 12 rows of 2, cards measure 2.6 by 1.45,
  // the root is 3.84, and less 0.2 and rounded up that gives 4 columns and 3 rows.
  const columnas = Math.max(1, Math.min(cuantos, Math.ceil(Math.sqrt((cuantos * 2.2 * alto) / ancho) - 0.2)));
  const filas = Math.ceil(cuantos / columnas);
  const [W, H] = [columnas * ancho, filas * alto];
  // Estimated pixels per plane unit, limited by width or height, whichever is tighter; 0.4 is the
  // margin of the window below.
  const p = ANCHO / Math.max(W + 0.4, (H + 0.4) * 2.1);
  const tam = acota(p * (forma === 'ronda' ? 0.52 : 0.62), 9, 30);
  const objetos = suyos.flatMap((grupo, i): ObjetoPlano[] => {
    const [izq, arriba] = [(i % columnas) * ancho, -Math.floor(i / columnas) * alto];
    const ficha: Ficha = { id: `g${i}`, centro: [izq + ancho / 2, arriba - alto / 2], ancho, tam, R: radioMesa(L) };
    const O = fondo(forma, ficha, T);
    for (const [k, [x, y]] of lugares(forma, ficha, grupo.length).entries()) {
      pintaObjeto(O, `g${i}e${k}`, x, y, grupo[k]!, piel(grupo[k]!), tam, T);
    }
    // A group of no elements is still a group, so its card shows ∅ instead of staying blank.
    if (!grupo.length) O.push(letrero(`g${i}vacio`, ficha.centro, '∅', T.s, tam));
    else if (forma === 'ronda') O.push(letrero(`g${i}giro`, ficha.centro, '⟳', T.s, Math.max(9, tam * 0.6)));
    const numero = acota(p * 0.28, 8, 11);
    O.push(letrero(`g${i}n`, [izq + 0.08, arriba - 0.16], String(i + 1), T.s, numero, { align: 'left' }));
    return O;
  });
  return {
    objetos,
    vista: { x0: -0.2, x1: W + 0.2, y0: -H - 0.2, y1: 0.2 },
    firma: `${columnas}x${filas}|${L}`,
    recortado: lista.length > MAXIMO,
    dibujados: suyos.length,
  };
}
