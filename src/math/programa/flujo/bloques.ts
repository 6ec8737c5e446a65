/*
 * Turns the blocks of a program into the pieces of its flowchart. `cuerpo` stacks the pieces of a
 * list, `dibuja` picks the drawing by the kind of block, and blocks with bodies come back to
 * `cuerpo` for them. `elige` is handed down unchanged, so choices at every depth are laid out the
 * same way.
 */
import { leeCaso, type Prueba } from '../bloques/lee/caso';
import type { Bloque, NodoPrograma, RamaPrograma, TipoBloque } from '../bloques/tipos';
import { ciclo, type eleccion, repetir, secuencia } from './estructuras';
import { figura, pieza } from './figura';
import type { Color, Pieza } from './tipos';

/**
 * A blank field shows as «…», so a block that is half written still has its figure.
 */
const o = (txt: string | undefined): string => txt?.trim() || '…';
const pregunta = (txt: string): string => `¿${o(txt)}?`;

/** How the ways of a choice stand. */
export type Elige = typeof eleccion;

/**
 * A null list, as of a «si» without «si no», gives the empty piece. Blocks whose drawing is null
 * take no room.
 */
export const cuerpo = (lista: NodoPrograma[] | null, elige: Elige): Pieza =>
  secuencia((lista ?? []).flatMap((n) => dibuja(n, elige) ?? []));

function escrita(sujeto: string, p: Prueba): string {
  if (p.tipo === 'otro') return 'cualquiera';
  if (p.tipo === 'rango') return `${sujeto} en ${p.a}..${p.b}`;
  return `${sujeto} ${p.tipo === 'cmp' ? p.op : '='} ${p.txt}`;
}

/**
 * The tests of a case are joined with «o»: for n, a range from 1 to 5 and the value 7 give «¿n en
 * 1..5 o n = 7?». If the case cannot be read, its raw text is shown after the equals sign.
 */
function preguntaCaso(sujeto: string, txt: string): string {
  try {
    const pruebas = leeCaso(txt).map((p) => escrita(o(sujeto), p));
    return `¿${pruebas.join(' o ')}?`;
  } catch {
    return `¿${o(sujeto)} = ${o(txt)}?`;
  }
}

/**
 * Serves «si» and «según» alike. Each diamond carries the id of its branch, not that of the block.
 */
const ramas = (
  lista: RamaPrograma[],
  resto: NodoPrograma[] | null,
  color: Color,
  texto: (txt: string) => string,
  elige: Elige,
): Pieza =>
  elige(
    lista.map((r) => ({ rombo: figura(r.id, 'rombo', texto(r.txt), color), cuerpo: cuerpo(r.cuerpo, elige) })),
    cuerpo(resto, elige),
  );

const vueltas = (
  n: Bloque<'para' | 'paracada' | 'veces'>,
  texto: string,
  color: Color,
  si: string,
  elige: Elige,
): Pieza => ciclo(figura(n.id, 'hexagono', texto, color), cuerpo(n.cuerpo, elige), si, 'terminó');

type Dibuja<T extends TipoBloque> = (n: Bloque<T>, elige: Elige) => Pieza | null;

/**
 * Typed over each kind of block, so a new kind does not compile until it has an entry. `termina`
 * marks figures from which no line goes on below.
 */
const DIBUJA: { readonly [T in TipoBloque]: Dibuja<T> } = {
  linea: (n) => (n.txt.trim() ? pieza(figura(n.id, 'caja', n.txt, 'ink')) : null),
  nota: (n) => (n.texto.trim() ? pieza(figura(n.id, 'nota', n.texto, 'gris')) : null),
  mostrar: (n) => pieza(figura(n.id, 'salida', `mostrar ${n.txt}`, 'gris'), { mas: 8 }),
  devolver: (n) => pieza(figura(n.id, 'ovalo', `devolver ${n.txt}`, 'rojo'), { termina: true }),
  romper: (n) => pieza(figura(n.id, 'salto', 'romper: sale del ciclo', 'rojo'), { termina: true }),
  continuar: (n) => pieza(figura(n.id, 'salto', 'continuar: vuelta siguiente', 'verde'), { termina: true }),
  si: (n, elige) => ramas(n.ramas, n.sino, 'violeta', pregunta, elige),
  segun: (n, elige) => ramas(n.casos, n.otro, 'cobre', (txt) => preguntaCaso(n.txt, txt), elige),
  mientras: (n, elige) => ciclo(figura(n.id, 'rombo', pregunta(n.txt), 'verde'), cuerpo(n.cuerpo, elige), 'sí', 'no'),
  // From 1 to 10 with step 2 reads «k = 1 … 10 (paso 2)»; a blank step is left out.
  para(n, elige) {
    const paso = n.paso?.txt.trim() ? ` (paso ${n.paso.txt.trim()})` : '';
    return vueltas(
      n,
      `${n.var || 'k'} = ${o(n.desde.txt)} … ${o(n.hasta.txt)}${paso}`,
      'cobalto',
      'cada vuelta',
      elige,
    );
  },
  paracada: (n, elige) => vueltas(n, `cada ${n.var || 'x'} en ${o(n.en.txt)}`, 'cobalto', 'cada uno', elige),
  veces: (n, elige) => vueltas(n, `repetir ${o(n.txt)} veces`, 'verde', 'cada vez', elige),
  repetir: (n, elige) => repetir(cuerpo(n.cuerpo, elige), figura(n.id, 'rombo', pregunta(n.txt), 'verde')),
  // Each function has a chart of its own.
  funcion: () => null,
};

/**
 * The cast is needed because TypeScript does not tie the entry found by `n.t` to the type of `n`;
 * the type of `DIBUJA` does guarantee that they match.
 */
const dibuja = (n: NodoPrograma, elige: Elige): Pieza | null => (DIBUJA[n.t] as Dibuja<TipoBloque>)(n, elige);
