/** More rows or columns than this are no reading, and the typesetter refuses some hundreds of them. */
const MAXIMO = 40;
const PRIMERAS = 8;
const ULTIMAS = 2;
const MATRIZ = /\\begin\{(b?matrix)\}(.*?)\\end\{\1\}/gs;

const recorta = <T>(lista: T[], puntos: T): T[] =>
  lista.length > MAXIMO ? [...lista.slice(0, PRIMERAS), puntos, ...lista.slice(-ULTIMAS)] : lista;

/** A long matrix by its first and last rows, with its size: «T=» below a table of 500 rows. */
export const abreviaMatrices = (latex: string): string =>
  latex.replace(MATRIZ, (entera: string, entorno: string, dentro: string) => {
    const filas = dentro.split(' \\\\ ').map((f) => f.split(' & '));
    const columnas = filas[0]!.length;
    if (filas.length <= MAXIMO && columnas <= MAXIMO) return entera;
    const cortas = recorta(
      filas,
      filas[0]!.map(() => '\\vdots'),
    ).map((f) => recorta(f, '\\cdots').join(' & '));
    const tamano = `_{${filas.length}\\times${columnas}}`;
    return `\\begin{${entorno}}${cortas.join(' \\\\ ')}\\end{${entorno}}${tamano}`;
  });
