import { FUNCION_PEGADA, GRIEGA, PALABRAS } from './atajos';
import { type Atomo, type Campo, type Nucleo, nucleo } from './nucleo';
import { revisaPegadas } from './pegadas';
import { esNombre } from './sabidas';
import { reemplaza } from './trozos';

/**
 * Where an index ends that nobody ends with an arrow. «v_0t» is v₀·t in every book, «v_0x» a component and «T_máx» a name;
 * in all other cases the names of the sheet tell. What is drawn below the line is read as part of the name.
 */

type Modelo = Nucleo['model'];

/** A component or a moment: «v_0x», «p_1z», «v_1i», «v_2f». */
const MARCA = /^[xyzif]$/;
/** Behind one of them stands the time that multiplies a speed: «v_xt», «v_0yt», «v_it». */
const POR_TIEMPO = /^\d*[xyzif]t$/;

/** What a function goes on with: «F_xcosα», «v_0xsen30º». */
const ARGUMENTO = /^[(\d\p{Script=Greek}µ]$/u;

/** The letter that carries the index, with its Δ. */
function baseDe(modelo: Modelo, sub: Atomo): { desde: number; latex: string } {
  const letra = sub.leftSibling!;
  const primera = letra.leftSibling?.command === '\\Delta' ? letra.leftSibling : letra;
  const desde = modelo.offsetOf(primera.leftSibling!);
  return { desde, latex: modelo.getValue([desde, modelo.offsetOf(letra)], 'latex') };
}

/** The same letter with another index. */
const conIndice = (modelo: Modelo, sub: Atomo, indice: string): string => `${baseDe(modelo, sub).latex}_{${indice}}`;

/** Before a letter: whether it is a factor behind the name whose index has been written. */
export function acabaIndice(modelo: Modelo, sub: Atomo, indice: string, letra: string): boolean {
  const conCifras = /^\d+$/.test(indice);
  // «log_2x»: a base
  if (sub.type !== 'subsup') return conCifras;
  if (esNombre(conIndice(modelo, sub, indice + letra))) return false;
  if (GRIEGA.test(letra)) return !GRIEGA.test(indice.at(-1)!);
  return conCifras && !MARCA.test(letra);
}

const esLetra = (a: Atomo): boolean => a.type === 'mord' && /^\p{L}$/u.test(a.value ?? '') && !a.style.variantStyle;

/** What an index holds, when that is letters and digits alone. */
function indiceDe(sub: Atomo): string | null {
  const [, ...dentro] = sub.branch('subscript') ?? [];
  return dentro.length > 0 && dentro.every((a) => /^[\p{L}\d]$/u.test(a.value ?? ''))
    ? dentro.map((a) => a.value).join('')
    : null;
}

/** Whether the name stands where a definition has its own: «v_0x := v_0 cos α». */
const empieza = (sub: Atomo): boolean => sub.parent?.type === 'root' && sub.siblings.indexOf(sub) === 2;

const sonNombres = (letras: string): boolean => esNombre(letras) || [...letras].every(esNombre);

/** How much of an index is its own, when the rest are factors: «k_BT» below k_B and T, «F_rd», «v_xt». */
function loSuyo(modelo: Modelo, sub: Atomo, indice: string, tecla: string): number | undefined {
  const define = empieza(sub) && (tecla === ':' || (tecla === '=' && MARCA.test(indice.at(-1)!)));
  if (define || esNombre(conIndice(modelo, sub, indice))) return undefined;
  if (POR_TIEMPO.test(indice)) return indice.length - 1;
  const [, antes, funcion] = FUNCION_PEGADA.exec(indice) ?? [];
  if (antes && funcion && ARGUMENTO.test(tecla)) return antes.length;
  for (let n = indice.length - 1; n > 0; n--) {
    const resto = indice.slice(n);
    // «N_02^(-t/T)»
    const multiplica = /^\d/.test(resto) ? tecla === '^' && /^\d+$/.test(resto) : sonNombres(resto);
    if (multiplica && esNombre(conIndice(modelo, sub, indice.slice(0, n)))) return n;
  }
  return undefined;
}

/** Writes the name anew, as far as the caret, which stays behind it. */
function reescribe(mf: Campo, modelo: Modelo, sub: Atomo, indice: string, resto = ''): void {
  const { desde, latex } = baseDe(modelo, sub);
  reemplaza(mf, desde, mf.position, `${latex}_{${indice}}${resto}`);
}

function sacaFactores(mf: Campo, modelo: Modelo, sub: Atomo, tecla: string): void {
  const indice = indiceDe(sub);
  const n = indice ? loSuyo(modelo, sub, indice, tecla) : undefined;
  if (!indice || n === undefined) return;
  const resto = indice.slice(n);
  mf.position = modelo.offsetOf(sub);
  reescribe(mf, modelo, sub, indice.slice(0, n), PALABRAS[resto] ?? resto);
  // an arrow may come before «:=»
  const fin = mf.position - resto.length;
  if (!tecla && modelo.at(fin)?.type === 'subsup') dejados.set(mf, fin);
}

/** Where an index was left, by the caret itself or by what was taken out of it. */
const dejados = new WeakMap<Campo, number>();

/** After a letter has ended an index. */
export function dejaIndice(mf: Campo): void {
  if (nucleo(mf)?.model.at(mf.position).type === 'subsup') dejados.set(mf, mf.position);
}

/** «máx», «agua»: nobody writes three factors that can be said in one. */
const seDice = (letras: string): boolean =>
  /[áéíóúñ]/.test(letras) || (letras.length > 2 && /[aeiou]/.test(letras) && !(letras in PALABRAS));

/** «T_1máx», and «a_1t :=»: the letters belong to the name after all. */
function vuelveAlIndice(mf: Campo, modelo: Modelo, tecla: string): void {
  const donde = dejados.get(mf);
  const sub = donde === undefined ? undefined : modelo.at(donde);
  const indice = sub?.type === 'subsup' ? indiceDe(sub) : null;
  if (!sub || !indice || donde! >= mf.position) return;
  const letras: Atomo[] = [];
  for (let i = donde! + 1; i <= mf.position; i++) letras.push(modelo.at(i));
  if (!letras.every(esLetra)) return;
  const palabra = letras.map((a) => a.value).join('');
  const esSuyo =
    (tecla === ':' && empieza(sub)) ||
    esNombre(conIndice(modelo, sub, indice + palabra)) ||
    (seDice(palabra) && !sonNombres(palabra));
  if (esSuyo) reescribe(mf, modelo, sub, indice + palabra);
}

/** Whether the key ends a word; a digit does so behind a function. */
const acabaPalabra = (tecla: string, escrito: string): boolean =>
  /^(?:[^\p{L}\d_]|\p{Script=Greek}|)$/u.test(tecla) || (/\d/.test(tecla) && FUNCION_PEGADA.test(escrito));

/** Before a key that ends a word: what was written behind «_» is the name's or a factor, as its whole word tells. */
export function revisaIndice(mf: Campo, tecla = ''): void {
  const modelo = nucleo(mf)?.model;
  const atomo = modelo?.at(mf.position);
  if (!modelo || !atomo || !mf.selectionIsCollapsed) return;
  const { parent: sub, parentBranch: rama } = atomo;
  const dentro = sub?.type === 'subsup' && rama === 'subscript' && atomo.isLastSibling;
  if (!acabaPalabra(tecla, dentro ? (indiceDe(sub) ?? '') : '')) return;
  if (!dentro) vuelveAlIndice(mf, modelo, tecla);
  dejados.delete(mf);
  if (dentro) sacaFactores(mf, modelo, sub, tecla);
  else revisaPegadas(mf, tecla);
}
