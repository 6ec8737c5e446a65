/** «(1,2,3)×(0,1,−1)», «3(2,5)−(1,−4)» and «|(3,−4)|», as books calculate with vectors. */

const SUELTO = /(?:(?<![a-zA-Z}])|(?<=\\(?:coloneq|cdot|times)\s*))\\left\(((?:(?!\\left|\\right)[\s\S])*)\\right\)/g;
/** Before a bracket that is no number: |(3, 4)|, 3(2, 5), A·(1, 1), P+(1, 1). */
const SOLO = /(?:\d|\\left\||\\(?:cdot|times)\s*|[a-zA-Z}][+-])$/;
const DECIMAL = /^-?\d+\{,\}\d+$/;

const SEPARA = /(?<![{\\]),(?!\})/;
/** No number has two commas. */
const DOS_COMAS = /\{,\}\d+\{,\}/;

/** Its components, when there are so many. In (0,1,−1) a comma between digits parts them too, in 2·(2,5 + x) it does not. */
function enPartes(dentro: string, cuantas: number): string[] | null {
  const todas = SEPARA.test(dentro) || DOS_COMAS.test(dentro) || DECIMAL.test(dentro);
  const cortes = dentro.includes(';') ? [/;/] : [SEPARA, ...(todas ? [/\{,\}|,/] : [])];
  const partes = cortes.map((c) => dentro.split(c).map((x) => x.replace(/^(?:\\,|\s)+/, '')));
  return partes.find((p) => p.length === cuantas && p.every((x) => /\w/.test(x))) ?? null;
}

/** t(2, 1, −2) in the equation of a line: the letter multiplies. */
const TRAS_PARAMETRO = /([-+=]\s*(?:[krst]|\\(?:lambda|mu|alpha|beta)\s?))(?=\\left\([^()]*[,;])/g;
const COORDENADAS = /^\\left\(x,(?:\\,|\s)*y(?:,(?:\\,|\s)*z)?\\right\)=/;

/** The same with brackets, where all have as many components; `decimales`: all of them may be numbers. */
export function vectoresRedondos(escrito: string): { latex: string; decimales: boolean } | null {
  const esRecta = COORDENADAS.test(escrito);
  const latex = esRecta ? escrito.replace(TRAS_PARAMETRO, '$1\\cdot ') : escrito;
  const grupos = [...latex.matchAll(SUELTO)].filter(([, dentro]) => /[,;]/.test(dentro!));
  const [uno] = grupos;
  if (!uno || (grupos.length === 1 && !esRecta && !SOLO.test(latex.slice(0, uno.index)))) return null;
  const tamano = [3, 2].find((n) => grupos.every(([, dentro]) => enPartes(dentro!, n)));
  if (!tamano) return null;
  const otro = latex.replace(SUELTO, (todo, dentro: string) => {
    const partes = /[,;]/.test(dentro) ? enPartes(dentro, tamano) : null;
    return partes ? `\\left\\lbrack ${partes.join(',')}\\right\\rbrack ` : todo;
  });
  return { latex: otro.trim(), decimales: grupos.every(([, dentro]) => DECIMAL.test(dentro!)) };
}
