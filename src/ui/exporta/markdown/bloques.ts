/*
 * Writes one block of a region as Markdown, choosing the form by its `es`; escaping and dollar
 * signs come from the helpers in `escapa`. Blank words and figures give an empty string.
 */
import type { Bloque, Trozo } from '../../../core/documento/contenido';
import { conRespuesta } from '../formula';
import { TOPE_FILAS } from '../topes';
import { alPrincipio, aparte, cerca, enLinea, escMd, fila, trozoMd } from './escapa';

type De<K extends Bloque['es']> = Extract<Bloque, { es: K }>;

/**
 * A table row has to stay on one line, so line ends within a cell become blanks.
 */
const celda = (t: Trozo): string => (typeof t === 'string' ? escMd(t) : enLinea(t.tex, true)).replace(/\s*\n\s*/g, ' ');

function texto({ trozos, como }: De<'texto'>): string {
  const dice = trozos.map(trozoMd).join('').trim();
  if (!dice) return '';
  if (como === 'titulo') return `### ${dice}`;
  if (como === 'rotulo') return `**${dice}**`;
  // Only plain words need `alPrincipio`; the other forms already begin with a mark of their own.
  return como ? `*${dice}*` : alPrincipio(dice);
}

function tabla({ cab, filas, numeros }: De<'tabla'>): string {
  // The head sets the width, or else the first row: under a head of three, a row of two gains an
  // empty cell and a row of four loses its last.
  const n = Math.max(1, cab?.length ?? filas[0]?.length ?? 0);
  const llena = (celdas: readonly string[]): string[] => Array.from({ length: n }, (_, c) => celdas[c] ?? '');
  // A table without `cab` gets a head of empty cells, because pipe tables require one.
  return [
    fila(llena(cab?.map(celda) ?? [])),
    `|${(numeros ? ' ---: |' : ' --- |').repeat(n)}`,
    ...filas.slice(0, numeros ? undefined : TOPE_FILAS).map((f) => fila(llena(f.map(celda)))),
  ].join('\n');
}

/** One thing that a region holds, in Markdown. */
export function bloqueMd(b: Bloque): string {
  switch (b.es) {
    case 'formula':
      // what the algebra engine answered is no part of this format
      return aparte(conRespuesta({ ...b, responde: undefined }, (latex) => latex));
    case 'texto':
      return texto(b);
    case 'datos':
      return b.pares.map(([rot, valor]) => escMd(rot) + (valor && ` = **${escMd(valor)}**`)).join(' · ');
    case 'lista':
      return b.filas.map(({ rot, valor }) => `- ${rot ? `${escMd(rot)}: ` : ''}${trozoMd(valor)}`).join('\n');
    case 'tabla':
      return tabla(b);
    case 'codigo':
      return cerca(b.texto, b.lengua);
    case 'valor':
      return cerca(b.nombre ? `${b.nombre} = ${b.texto}` : `→ ${b.texto}`, 'text');
    case 'figura':
      return '';
  }
}
