/** A cell in LaTeX; `largo`: how many letters it shows, about. */
export interface Celda {
  tex: string;
  largo: number;
  cs?: number;
}

export interface Tabla {
  cab?: Celda[];
  filas: Celda[][];
  alinea: 'l' | 'r';
  /** Lines between all cells. */
  rayada?: boolean;
}

/** Letters in a line of the page. */
const LINEA = 64;
/** Room between two columns, in letters. */
const ENTRE = 2.4;
/** A column this narrow still reads. */
const ESTRECHA = 7;
/** Lines of a table that surely fit on a page: what is longer goes on in another one. */
const RENGLONES = 30;

/** The letters that each column gets; null when all have room as they are. */
function anchos(filas: readonly Celda[][], n: number): number[] | null {
  const pide = Array.from({ length: n }, () => 1);
  for (const fila of filas) {
    let c = 0;
    for (const { largo, cs = 1 } of fila) {
      if (cs === 1) pide[c] = Math.max(pide[c]!, largo);
      c += cs;
    }
  }
  const hay = LINEA - ENTRE * n;
  if (pide.reduce((a, b) => a + b, 0) <= hay) return null;
  // narrow columns keep what they need, and the others share the rest
  const orden = pide.map((largo, c) => ({ largo, c })).sort((a, b) => a.largo - b.largo);
  let queda = hay;
  orden.forEach(({ largo, c }, i) => {
    pide[c] = Math.max(ESTRECHA, Math.min(largo, queda / (n - i)));
    queda -= pide[c]!;
  });
  return pide;
}

const suma = (xs: readonly number[]): number => xs.reduce((a, b) => a + b, 0);

class Escribe {
  private readonly n: number;
  private readonly anchos: number[] | null;

  constructor(private readonly t: Tabla) {
    const todas = [...(t.cab ? [t.cab] : []), ...t.filas];
    this.n = Math.max(1, ...todas.map((fila) => suma(fila.map((c) => c.cs ?? 1))));
    this.anchos = anchos(todas, this.n);
  }

  private fila(celdas: readonly Celda[], raya: boolean): string {
    let c = 0;
    const partes = celdas.map(({ tex, largo, cs = 1 }) => {
      const ancho = this.anchos && suma(this.anchos.slice(c, c + cs)) + ENTRE * (cs - 1);
      c += cs;
      const caja =
        ancho && largo > ancho
          ? `\\parbox[t]{${(ancho / LINEA).toFixed(2)}\\linewidth}{\\raggedright\\strut ${tex}\\strut}`
          : tex;
      const lados = this.t.rayada ? `|${this.t.alinea}|` : this.t.alinea;
      return cs > 1 ? `\\multicolumn{${cs}}{${lados}}{${caja}}` : caja;
    });
    // behind the end of a row these would be its options
    if (/^\s*[[*]/.test(partes[0] ?? '')) partes[0] = `{}${partes[0]}`;
    return `${partes.join(' & ')} \\\\${raya ? ' \\hline' : ''}`;
  }

  private renglones(fila: readonly Celda[]): number {
    if (!this.anchos) return 1;
    return Math.max(1, ...fila.map(({ largo, cs = 1 }, c) => (cs > 1 ? 1 : Math.ceil(largo / (this.anchos![c] ?? 1)))));
  }

  private tramos(): Celda[][][] {
    const tramos: Celda[][][] = [[]];
    let lleva = 0;
    for (const fila of this.t.filas) {
      const suyos = this.renglones(fila);
      if (lleva > 0 && lleva + suyos > RENGLONES) {
        tramos.push([]);
        lleva = 0;
      }
      tramos.at(-1)!.push(fila);
      lleva += suyos;
    }
    return tramos;
  }

  todo(): string {
    const { cab, alinea, rayada } = this.t;
    const columnas = rayada ? `|${`${alinea}|`.repeat(this.n)}` : alinea.repeat(this.n);
    const sobra = this.anchos && suma(this.anchos) + ENTRE * this.n > LINEA + 1;
    return this.tramos()
      .map((filas) => {
        const tabla = [
          `\\begin{tabular}{${columnas}}\\hline`,
          ...(cab ? [this.fila(cab, true)] : []),
          ...filas.map((fila) => this.fila(fila, Boolean(rayada))),
          ...(rayada ? [] : ['\\hline']),
          '\\end{tabular}',
        ].join('\n');
        // so many columns fit only when all of it gets smaller
        return sobra ? `\\noindent\\resizebox{\\linewidth}{!}{%\n${tabla}}` : tabla;
      })
      .join('\n\n');
  }
}

/** A table that stays on the paper, however long or wide it is. */
export const escribeTabla = (t: Tabla): string => new Escribe(t).todo();
