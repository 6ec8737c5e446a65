/** Cuts a text at the signs of its first level for which `corta` is true; the signs open the pieces that follow them. */
function trocea(texto: string, corta: (k: number) => boolean): string[] {
  const trozos: string[] = [];
  let hondo = 0;
  let desde = 0;
  for (let k = 0; k < texto.length; k++) {
    if ('([{'.includes(texto[k]!)) hondo++;
    else if (')]}'.includes(texto[k]!)) hondo--;
    else if (hondo === 0 && corta(k)) {
      trozos.push(texto.slice(desde, k));
      desde = k;
    }
  }
  return [...trozos, texto.slice(desde)];
}

/** An equation and its conditions, with a comma or a semicolon between them. */
const entreSignos = (texto: string): string[] => trocea(texto, (k) => texto[k] === ',' || texto[k] === ';');
const porComas = (texto: string): string[] => entreSignos(texto).map((t, i) => (i > 0 ? t.slice(1) : t));

const PETICION = /(?:=|->) ?$/;

/** Sets aside the final "=" or "->" that asks for the result of an equation. */
function separaPeticion(texto: string): [ecuacion: string, peticion: string] {
  const i = texto.search(PETICION);
  return i > 0 && texto.slice(0, i).includes('=') ? [texto.slice(0, i), texto.slice(i)] : [texto, ''];
}

const HAY_DIFERENCIAL = /d[a-z] ?(?:[-+=,]|$)/;
const TERMINO = /^(.*?)\*? ?d([a-z])$/;

/** The coefficient of each differential of a sum, by its letter; null when some term has none. */
function coeficientes(suma: string): Map<string, string[]> | null {
  const esSigno = (k: number) =>
    k > 0 && '+-'.includes(suma[k]!) && !/[*/(^,] ?$/.test(suma.slice(Math.max(0, k - 2), k));
  const grupos = new Map<string, string[]>();
  for (const termino of trocea(suma, esSigno)) {
    const m = TERMINO.exec(termino.trim());
    if (!m) return null;
    const coef = m[1]!.trim().replace(/^\+ ?/, '');
    grupos.set(m[2]!, [...(grupos.get(m[2]!) ?? []), coef === '' ? '1' : coef === '-' ? '-1' : coef]);
  }
  return grupos;
}

/** M dx + N dy = 0, as textbooks write exact and separable equations, as the equation that `dsolve` takes. */
export function formaDiferencial(texto: string): string {
  if (!HAY_DIFERENCIAL.test(texto)) return texto;
  const [cabeza, ...resto] = entreSignos(texto);
  const [ecuacion, peticion] = resto.length > 0 ? [cabeza, ''] : separaPeticion(cabeza!);
  const lados = /^([^=]*)= ?0 ?$/.exec(ecuacion!);
  const grupos = lados && coeficientes(lados[1]!.trim());
  if (grupos?.size !== 2) return texto;
  const letras = [...grupos.keys()];
  const dep = letras.includes('y') ? 'y' : letras[1];
  const indep = letras.find((l) => l !== dep)!;
  const M = grupos.get(indep)!.join('+');
  const N = grupos.get(dep!)!.join('+');
  const edo = `(${M})+(${N})*(d${dep}/d${indep})=0`.replace(/\+ ?-/g, '-');
  return resto.length > 0 ? edo + resto.join('') : `dsolve(${edo})${peticion}`;
}

/** A derivative in any of its written forms: y′, dy/dx, d²y/dx² or the call that d/dx makes. */
const HAY_DERIVADA =
  /[A-Za-z]['′]|(?<![\w])d[A-Za-z](?: ?\))? ?\/ ?\(?d[A-Za-z]|\(d\*\*\(?\d\)?[A-Za-z]\)\/|Derivative\(/;
const CONDICION = /^ ?[A-Za-z]['′]*\([^()]*\) ?= ?[^ ]/;

/** An equation followed by its conditions, y″ + y = 0, y(0) = 1, as the call of `dsolve` that solves them together. */
export function edoConCondiciones(texto: string): string {
  const trozos = porComas(texto);
  if (trozos.length < 2) return texto;
  const [ecuacion] = trozos;
  if (/^ ?dsolve\(/.test(ecuacion!) || !ecuacion!.includes('=') || !HAY_DERIVADA.test(ecuacion!)) return texto;
  const [ultima, peticion] = separaPeticion(trozos.at(-1)!);
  trozos[trozos.length - 1] = ultima;
  return trozos.slice(1).every((t) => CONDICION.test(t)) ? `dsolve(${trozos.join(',')})${peticion}` : texto;
}
