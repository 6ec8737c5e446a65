import { esDeAcidez, esSustancia } from '../sustancias';
import { esFactor, FUNCION_PEGADA, LETRA_GRIEGA, PALABRAS, ponFunciones, trasElBlanco } from './atajos';
import { type Atomo, type Campo, type Nucleo, nucleo } from './nucleo';
import { esNombre, esUnidad } from './sabidas';
import { reemplaza } from './trozos';

/**
 * Names of several letters that were typed without a sign between them: «μe» and «ρagua» are one letter with its index,
 * «½mvf²» is m·vf² where the sheet has a vf, and «absenC» a·b·sen C.
 */

type Modelo = Nucleo['model'];

/** The letters and digits right before the caret, back to a blank or a sign. */
function pegadasAntes(mf: Campo, modelo: Modelo): { desde: number; texto: string } {
  const blanco = trasElBlanco(mf);
  let desde = mf.position;
  let texto = '';
  for (; desde > 0 && desde !== blanco; desde--) {
    const { type, value = '', style } = modelo.at(desde);
    if (type !== 'mord' || !/^[\p{Script=Latin}\d]$/u.test(value) || style.variantStyle) break;
    texto = value + texto;
  }
  const cifras = /^\d*/.exec(texto)![0].length;
  return { desde: desde + cifras, texto: texto.slice(cifras) };
}

/** «máx», «agua»: nobody multiplies so many letters in that order. */
const seDice = (letras: string): boolean =>
  /^(?:m[aá]x|m[ií]n|med|ext|int|tot)$/.test(letras) || /^(?=.*[aeiouáéíóú])[a-záéíóúñ]{4,}$/.test(letras);

/** The friction at rest and in motion, and the angles and turns at the beginning and at the end. */
const USUALES: readonly [griegas: RegExp, indices: RegExp][] = [
  [/^\\mu$/, /^[ecdk]$/],
  [/^\\(?:omega|theta|alpha|varphi)$/, /^[if]$/],
];

/** How many of the letters behind a Greek one are its index. */
function indice(base: string, griega: Atomo, letras: string, empieza: boolean, tecla: string): number {
  if (empieza && tecla === ':') return letras.length;
  for (let n = letras.length; n > 0; n--) if (esNombre(`${base}_{${letras.slice(0, n)}}`)) return n;
  // «μmgcosα»: the function's letters are no name's
  const [, factores = letras] = FUNCION_PEGADA.exec(letras) ?? [];
  if (esNombre(letras) || [...factores].every(esNombre)) return 0;
  const usual = USUALES.some(([g, i]) => g.test(griega.command ?? '') && i.test(letras));
  return seDice(letras) || usual ? letras.length : 0;
}

function ponIndice(mf: Campo, modelo: Modelo, desde: number, letras: string, tecla: string): void {
  const griega = modelo.at(desde);
  const primera = griega.leftSibling?.command === '\\Delta' ? griega.leftSibling : griega;
  const inicio = modelo.offsetOf(primera.leftSibling!);
  const base = modelo.getValue([inicio, desde], 'latex');
  const empieza = griega.parent?.type === 'root' && primera.leftSibling?.type === 'first';
  if (!empieza && esUnidad(`μ${letras}`) && griega.command === '\\mu') return;
  const n = indice(base, griega, letras, empieza, tecla);
  if (n > 0) reemplaza(mf, inicio, mf.position, `${base}_{${letras.slice(0, n)}}${letras.slice(n)}`);
}

/** «v0» below v₀. */
function conSubindice(nombre: string): string {
  const suyo = nombre.replace(/^([a-zA-Z])(\d+)$/, '$1_{$2}');
  return !esNombre(nombre) && esNombre(suyo) ? suyo : nombre;
}

/** A word as names of the sheet, the longest first; one letter may be what is looked for. */
function nombresDe(palabra: string, sinValor = 1): string[] | null {
  if (!palabra) return [];
  for (let n = palabra.length; n > 0; n--) {
    const [nombre, resto] = [conSubindice(palabra.slice(0, n)), palabra.slice(n)];
    if (/^\d/.test(resto)) continue;
    const sabido = esNombre(nombre);
    if (!sabido && (n > 1 || sinValor === 0)) continue;
    const otros = nombresDe(resto, sabido ? sinValor : sinValor - 1);
    if (otros) return [nombre, ...otros];
  }
  return null;
}

/**
 * «Ecf» below Ec, «Kps» below Kp: a letter behind a word of the sheet says which one it is. In «mvf» it stands before the
 * word, and multiplies.
 */
const diceCual = (nombres: readonly string[], daNombre: boolean): boolean =>
  nombres.some((n, i) => /^[a-z]$/i.test(n) && /^[a-z]{2,}$/i.test(nombres[i - 1] ?? '') && (daNombre || !esNombre(n)));

/** «mNaOH = 8 g» below a molar mass NaOH: what is measured of a substance. */
const esDeSustancia = (nombres: readonly string[]): boolean =>
  nombres.length === 2 && nombres[0]!.length === 1 && nombres[1]!.length > 1 && esSustancia(nombres[1]!);

const MAX_PALABRA = 8;

/** «20 m2», «5 m/s2». */
function esPotencia(mf: Campo, desde: number, palabra: string): boolean {
  const { parent, parentBranch } = nucleo(mf)!.model.at(desde + 1);
  const tras = trasElBlanco(mf) === desde || (parentBranch === 'below' && parent!.branch('above')!.some(esHueco));
  return tras && /^\D[23]$/.test(palabra) && esUnidad(palabra[0]!);
}
const esHueco = (a: Atomo): boolean => a.type === 'spacing';

function separaNombres(mf: Campo, desde: number, palabra: string, tecla: string): void {
  if (palabra.length < 2 || palabra.length > MAX_PALABRA || palabra in PALABRAS) return;
  if (esUnidad(palabra) || esDeAcidez(palabra)) return;
  const nombres = esNombre(palabra) || esPotencia(mf, desde, palabra) ? null : nombresDe(palabra);
  // «mgh» is read letter by letter anyway
  if (!nombres || nombres.length > 3 || nombres.every((n) => /^.\d*$/.test(n))) return;
  const daNombre = desde === 0 && tecla === '=';
  if (diceCual(nombres, daNombre) || (daNombre && esDeSustancia(nombres))) return;
  reemplaza(mf, desde, mf.position, nombres.join(nombres.every((n) => /^.(?:_|$)/.test(n)) ? '' : '\\cdot '));
}

const FUNCION = '(sen|sin|cos|tan|tg|ln|log)([a-zA-Z])';
const CON_FUNCIONES = new RegExp(`^([a-zA-Z]*?)((?:${FUNCION})+)(d\\4)?$`);

/** «asenB», «xlnx», «senxcosx», «senxdx»: factors, and functions of one letter each. «costa» is a word. */
function separaFunciones(mf: Campo, desde: number, palabra: string): boolean {
  const [, factores = '', funciones = '', , , dx = ''] = CON_FUNCIONES.exec(palabra) ?? [];
  const letras = factores + funciones.replace(new RegExp(FUNCION, 'g'), '$2');
  if (!funciones || esNombre(palabra) || ![...letras].every(esFactor)) return false;
  const escritas = funciones.replace(new RegExp(FUNCION, 'g'), (_, f: string, de: string) => `${PALABRAS[f]} ${de}`);
  ponFunciones(mf, desde + factores.length, escritas + dx);
  return true;
}

/** Before a key that ends a word: the caret stands behind it. */
export function revisaPegadas(mf: Campo, tecla = ''): void {
  const modelo = nucleo(mf)?.model;
  if (!modelo || modelo.at(mf.position).parentBranch === 'subscript') return;
  const { desde, texto } = pegadasAntes(mf, modelo);
  if (!texto) return;
  const griega = modelo.at(desde).command?.slice(1) ?? '';
  if (griega === 'Delta' || griega === 'Sigma') return;
  if (!/[:(]/.test(tecla) && separaFunciones(mf, desde, texto)) return;
  if (LETRA_GRIEGA.has(griega) && trasElBlanco(mf) !== desde) ponIndice(mf, modelo, desde, texto, tecla);
  else if (!/[:(]/.test(tecla) || /^\D\d+$/.test(texto)) separaNombres(mf, desde, texto, tecla);
}
