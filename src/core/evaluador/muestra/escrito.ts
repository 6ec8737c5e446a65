/** What is shown, in its two forms: they are made together, since every result needs both. */
export interface Escrito {
  texto: string;
  latex: string;
}

export const escrito = (texto: string, latex = texto): Escrito => ({ texto, latex });

/** One after another. */
export const junta = (...partes: Escrito[]): Escrito =>
  escrito(partes.map((p) => p.texto).join(''), partes.map((p) => p.latex).join(''));

/** A list with its separator: `entre` writes it in text and in LaTeX. */
export const lista = (partes: readonly Escrito[], entre: Escrito): Escrito =>
  escrito(partes.map((p) => p.texto).join(entre.texto), partes.map((p) => p.latex).join(entre.latex));

const ESPECIALES: Readonly<Record<string, string>> = {
  '\\': '\\textbackslash ',
  '^': '\\textasciicircum ',
  '~': '\\textasciitilde ',
};

/** Text that may stand inside \text{…}. */
export const texEscapa = (texto: string): string => texto.replace(/[\\^~{}$&#_%]/g, (c) => ESPECIALES[c] ?? `\\${c}`);

export const prosa = (texto: string): Escrito => escrito(texto, `\\text{${texEscapa(texto)}}`);
