/*
 * Writes one block of a region as LaTeX, choosing the form by its `es`. Words pass through
 * `trozoTex`, formulas through `enLinea`, and tables become cells with a measured length, from
 * which `escribeTabla` sets the widths. A blank formula or a list without rows gives an empty
 * string, so that no empty environment is left behind. `literal` also serves the HTML converter
 * for preformatted text.
 */
import type { Bloque } from '../../../core/documento/contenido';
import { nombreTex } from '../../../core/evaluador/muestra';
import { escTex, texSeguro } from '../../../math/formulas/exporta-tex';
import { conRespuesta } from '../formula';
import { TOPE_FILAS } from '../topes';
import { enLinea, largoDeTrozo, trozoTex } from './formula';
import { type Celda, escribeTabla } from './tabla';

/** Text as it was typed. Nothing in it can end the block: a blank before the brace would not be enough for every package. */
export const literal = (texto: string): string =>
  `\\begin{verbatim}\n${texto.replaceAll('\\end{verbatim}', '\\end{ verbatim}')}\n\\end{verbatim}`;

const celda = (t: Parameters<typeof trozoTex>[0]): Celda => ({ tex: trozoTex(t), largo: largoDeTrozo(t) });

type De<K extends Bloque['es']> = Extract<Bloque, { es: K }>;

function texto({ trozos, como }: De<'texto'>): string {
  const dice = trozos.map(trozoTex).join('');
  switch (como) {
    case 'titulo':
      return `\\paragraph{${dice}}\\mbox{}`;
    case 'rotulo':
      return `\\noindent\\textbf{${dice}}`;
    case 'error':
    case 'aviso':
      return `\\noindent\\textit{${dice}}`;
    default:
      return `\\noindent ${dice}`;
  }
}

/**
 * A pair with an empty value shows its label alone: x with 2 and then y with nothing give `x $=$
 * \textbf{2}; y.`
 */
const datos = ({ pares }: De<'datos'>): string =>
  `\\noindent ${pares.map(([rot, valor]) => escTex(rot) + (valor && ` $=$ \\textbf{${escTex(valor)}}`)).join('; ')}.`;

function lista({ filas }: De<'lista'>): string {
  const items = filas.map(({ rot, valor }) => {
    const dice = (rot ? `${escTex(rot)}: ` : '') + trozoTex(valor);
    // `\item` takes a bracket right behind it as its optional label, so `[1, 2]` is written as
    // `{}[1, 2]`.
    return `  \\item ${dice.startsWith('[') ? '{}' : ''}${dice}`;
  });
  return ['\\begin{itemize}', ...items, '\\end{itemize}'].join('\n');
}

function codigo({ texto: escrito, lengua }: De<'codigo'>): string {
  // Only what is marked as plain text gets the heading and its arrows spelled out; a program goes
  // through `literal` as it was written.
  return lengua === 'text'
    ? `\\noindent\\textit{Salida:}\n${literal(escrito.replaceAll('→', '->'))}`
    : literal(escrito);
}

/** One thing that a region holds, in LaTeX. */
export function bloqueTex(b: Bloque): string {
  switch (b.es) {
    case 'formula': {
      const tex = conRespuesta(b, texSeguro);
      return tex.trim() ? enLinea(tex) : '';
    }
    case 'texto':
      return texto(b);
    case 'datos':
      return datos(b);
    case 'lista':
      return b.filas.length > 0 ? lista(b) : '';
    case 'tabla':
      // Tables of numbers keep all their rows, because `slice` with an undefined end cuts nothing;
      // others stop at `TOPE_FILAS`.
      return escribeTabla({
        ...(b.cab && { cab: b.cab.map(celda) }),
        filas: b.filas.slice(0, b.numeros ? undefined : TOPE_FILAS).map((fila) => fila.map(celda)),
        alinea: 'r',
      });
    case 'codigo':
      return codigo(b);
    case 'valor':
      return enLinea(`${nombreTex(b.nombre || 'resultado')} = ${texSeguro(b.tex)}`);
    case 'figura':
      return `\\begin{center}\n${b.tex?.().trim() ?? ''}\n\\end{center}`;
  }
}
