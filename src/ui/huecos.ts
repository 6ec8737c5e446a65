/** The empty slots of a template: "#?", "#0" where what is selected goes, "#@" where what stands before the caret goes. */
const HUECO = /#[?@0]/g;
/** Those that stay empty when one writes from left to right: "x²" finds its x before the caret. */
const QUEDA = /#[?0]/g;

/** A further line for the tooltip of what inserts a template; empty when it leaves no slot. */
export function pistaHuecos(latex: string): string {
  const n = latex.match(QUEDA)?.length ?? 0;
  if (n === 0) return '';
  return n === 1 ? '\nDeja 1 hueco: el tabulador lleva a él.' : `\nDeja ${n} huecos: el tabulador pasa de uno a otro.`;
}

/** A template as it is shown: each slot an empty square. */
export const conCasillas = (latex: string): string => latex.replace(HUECO, '{\\placeholder{}}');
