/**
 * Cuts text into trimmed lines with their indentation, leaving out blank ones but still counting
 * them, and words the errors about a line.
 */
export interface Renglon {
  sangria: number;
  txt: string;
  /** Counted over all lines, as messages say it. */
  numero: number;
}

export const renglones = (src: string): Renglon[] =>
  src.split(/\r?\n/).flatMap((linea, i) => {
    const txt = linea.trim();
    // A tab counts as two columns: a tab and a space make 3.
    const sangria = linea.replaceAll('\t', '  ').search(/[^ ]/);
    return txt ? { sangria, txt, numero: i + 1 } : [];
  });

export const error = ({ numero, txt }: Renglon, motivo: string): Error =>
  new Error(`Renglón ${numero} («${txt}»): ${motivo}`);
