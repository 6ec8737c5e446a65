/*
 * Shows the groups that a count yields, as a list in text and LaTeX and as an SVG picture of
 * numbered tiles. A group is a row of indices into the elements, so the elements are written once
 * with the writer received and then looked up. For the picture, each group first becomes a tile
 * with its measures, and then the tiles are placed in rows, whose end gives the height of the
 * image. The total is carried apart from the groups listed, since there may be far more groups
 * than the ones at hand.
 */
import { numEs } from '../../comun/texto';
import type { DibujoGrupos } from '../valores';
import type { Escritor } from './conjunto';
import { type Escrito, escrito, junta, lista } from './escrito';
import { elemento, imagen, rotulo } from './svg';

/** Each kind of count: its groups in singular and plural, and how they are made. */
const CLASES: Readonly<Record<DibujoGrupos['clase'], [uno: string, varios: string, como: string]>> = {
  V: ['variación', 'variaciones', 'importa el orden · sin repetir'],
  VR: ['variación con repetición', 'variaciones con repetición', 'importa el orden · se puede repetir'],
  C: ['combinación', 'combinaciones', 'no importa el orden · sin repetir'],
  CR: ['combinación con repetición', 'combinaciones con repetición', 'no importa el orden · se puede repetir'],
  P: ['permutación', 'permutaciones', 'se ordenan todos'],
  PR: ['permutación con repetición', 'permutaciones con repetición', 'se ordenan todos · los iguales no se distinguen'],
  PC: ['permutación circular', 'permutaciones circulares', 'en círculo: girar no cambia nada'],
  PCR: ['permutación circular', 'permutaciones circulares', 'en círculo · con elementos repetidos'],
};

const EN_TEXTO = 12;
const DIBUJADOS = 120;

const MILES = new Intl.NumberFormat('es');
/**
 * Below 1e15 a whole number is exact in a double, so all its digits can be written.
 */
const totalTexto = (n: number): string => (n < 1e15 ? MILES.format(n) : numEs(n, 4));
/**
 * Only a total of exactly 1 takes the singular; 0 takes the plural.
 */
const titulo = ({ clase, total }: DibujoGrupos): string => `${totalTexto(total)} ${CLASES[clase][total === 1 ? 0 : 1]}`;

function grupo(d: DibujoGrupos, indices: readonly number[], elems: readonly Escrito[]): Escrito {
  const dentro = lista(
    indices.map((i) => elems[i]!),
    escrito(', ', ',\\,'),
  );
  // A circular group gets parentheses even if `conOrden` is false, and in LaTeX a subscript arrow
  // too. Braces need a backslash there.
  const [abre, cierra] = d.conOrden || d.circular ? ['(', ')'] : ['{', '}'];
  return junta(
    escrito(abre, abre === '{' ? '\\{' : abre),
    dentro,
    escrito(cierra, d.circular ? ')_{\\circlearrowleft}' : cierra === '}' ? '\\}' : cierra),
  );
}

/** The first groups as a list, and how many there are in all. */
export function muestraGrupos(d: DibujoGrupos, escribe: Escritor): Escrito {
  const elems = d.elems.map(escribe);
  const vistos = d.grupos.slice(0, EN_TEXTO).map((g) => grupo(d, g, elems));
  // Compared with the total and not with `d.grupos`: one group listed out of a total of 2 still
  // gets the ellipsis.
  const todos = d.total <= vistos.length;
  return junta(
    escrito('{', '\\left\\{'),
    lista(vistos, escrito(', ', ',\\ ')),
    todos ? escrito('') : escrito(', …', ',\\ \\ldots'),
    escrito('}', '\\right\\}'),
    escrito(`   (${titulo(d)})`, ''),
  );
}

interface Ficha {
  ancho: number;
  alto: number;
  dentro: string;
}

/** A table seen from above: the first element at the top, the others clockwise. */
function mesa(textos: readonly string[]): Ficha {
  // Three elements give R = 21 and a tile of side 76; with one or two, R stays at 18.
  const R = Math.max(18, 7 * textos.length);
  const lado = 2 * R + 34;
  const [cx, cy] = [lado / 2, lado / 2 + 4];
  const sentados = textos.map((t, k) => {
    // Starts at 90° and goes down, which is clockwise because y is subtracted below: SVG's y grows
    // downwards. With three elements the angles are 90°, -30° and -150°.
    const angulo = Math.PI / 2 - (2 * Math.PI * k) / textos.length;
    return rotulo('g-el', (cx + R * Math.cos(angulo)).toFixed(1), (cy - R * Math.sin(angulo) + 4).toFixed(1), t, true);
  });
  const circulo = (clase: string, r: number): string => elemento('circle', { class: clase, cx, cy, r });
  return { ancho: lado, alto: lado, dentro: circulo('g-mesa', 0.55 * R) + circulo('g-anillo', R) + sentados.join('') };
}

function ficha(d: DibujoGrupos, textos: readonly string[]): Ficha {
  if (d.circular) return mesa(textos);
  const dentro = textos.join(', ') || ' ';
  const texto = d.conOrden ? `(${dentro})` : `{${dentro}}`;
  // The width is estimated from the number of characters: `{a, b}` has 6, so 7.6 · 6 + 22 = 67.6.
  const ancho = Math.max(40, 7.6 * texto.length + 22);
  return { ancho, alto: 30, dentro: rotulo('g-el', (ancho / 2).toFixed(1), 20, texto, true) };
}

const ANCHO = 560;
const MARGEN = 8;

/** The tiles in rows, each with its number, and where the last row ends. */
function coloca(d: DibujoGrupos, fichas: readonly Ficha[]): { svg: string; fin: number } {
  // The rows begin at 44, under the two header lines at 20 and 36. `fila` is the height of the
  // tallest tile in the current row.
  let [x, y, fila] = [MARGEN, 44, 0];
  const piezas = fichas.map(({ ancho, alto, dentro }, i) => {
    // The second condition keeps a tile wider than the row from leaving an empty row before it.
    // Tiles of 90.4 go five to a row: a sixth would start at 500 and pass 552.
    if (x + ancho > ANCHO - MARGEN && x > MARGEN) {
      [x, y, fila] = [MARGEN, y + fila + MARGEN, 0];
    }
    const marco = elemento('rect', {
      class: d.conOrden ? 'g-ficha' : 'g-bolsa',
      width: ancho.toFixed(1),
      height: alto,
      rx: d.conOrden ? 6 : 14,
    });
    const pieza = elemento(
      'g',
      { transform: `translate(${x.toFixed(1)},${y})` },
      marco + rotulo('g-n', 4, 9, String(i + 1)) + dentro,
    );
    x += ancho + MARGEN;
    fila = Math.max(fila, alto);
    return pieza;
  });
  return { svg: piezas.join(''), fin: y + fila + 12 };
}

/** One tile for each group, numbered, in rows. */
export function svgGrupos(d: DibujoGrupos, escribe: Escritor): string {
  const elems = d.elems.map((e) => escribe(e).texto);
  const fichas = d.grupos.slice(0, DIBUJADOS).map((g) =>
    ficha(
      d,
      g.map((i) => elems[i]!),
    ),
  );
  const cabecera = rotulo('g-cab', 8, 20, titulo(d)) + rotulo('g-sub', 8, 36, CLASES[d.clase][2]);
  let { svg, fin } = coloca(d, fichas);
  // Without tiles `coloca` ends at 56, above the message at 60, so the end is set by hand.
  if (fichas.length === 0) {
    const porque = d.clase === 'V' || d.clase === 'C' ? 'se toman más de los que hay.' : 'no hay elementos.';
    svg = rotulo('g-mas', 8, 60, `Ningún grupo: ${porque}`);
    fin = 76;
  } else if (d.total > fichas.length) {
    svg += rotulo('g-mas', 8, fin + 6, `… se dibujan las primeras ${fichas.length} de ${totalTexto(d.total)}`);
    fin += 18;
  }
  return imagen('torv-grupos', ANCHO, fin, muestraGrupos(d, escribe).texto, cabecera + svg);
}
