import { UNIDADES_DE_LETRA } from '../unidades-de-letra';
import { EN_LETRAS, olvidaEspacio, PALABRAS, trasBlanco, trasElBlanco } from './atajos';
import { ponAspa, trasAspa } from './escuela';
import { type Atomo, type Campo, type Nucleo, nucleo } from './nucleo';

let esUnidad = (_: string): boolean => false;

/** Tells the fields which words are units: this folder knows none. */
export function conoceUnidades(prueba: (palabra: string) => boolean): void {
  esUnidad = prueba;
}

let tieneValor = (_: string): boolean => false;
let esNombre = tieneValor;

/**
 * Tells the fields which pieces of a formula name something that the sheet has given a value, and which are names at all:
 * «cuota = 3·k» has none until its sign is changed.
 */
export function conoceValores(prueba: (latex: string) => boolean, nombrado = prueba): void {
  tieneValor = prueba;
  esNombre = nombrado;
}

/** Whether a name, in LaTeX, is a variable of the sheet. */
export const esVariable = (latex: string): boolean => /^[a-z]/i.test(latex) && tieneValor(latex);

/** Letters of the formula from a place on, to the left or to the right. */
function letrasDesde(modelo: Nucleo['model'], posicion: number, sentido: 1 | -1, hasta: number): string {
  let texto = '';
  for (let i = posicion; i !== hasta + sentido; i += sentido) {
    const { type, value = '' } = modelo.at(i);
    if (type !== 'mord' || !/^[a-zA-Z]$/.test(value)) return sentido < 0 ? texto : '';
    texto = sentido < 0 ? value + texto : texto + value;
  }
  return texto;
}

/** «n precio», below both: as one word it would be a name that nobody gave a value. */
const sonNombres = (antes: string, despues: string): boolean =>
  antes.length + despues.length > 2 && esNombre(antes) && esNombre(despues) && !esNombre(antes + despues);

/**
 * After «J/(kg K»: two units with a blank between them are a product, and not the name «kgK»; nor is «G m» the
 * gigametre, «p i» the number π or «P i» its capital.
 */
export function separaUnidades(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  const blanco = trasElBlanco(mf);
  if (!modelo || blanco === undefined || blanco >= mf.position) return;
  const [antes, despues] = [letrasDesde(modelo, blanco, -1, 0), letrasDesde(modelo, blanco + 1, 1, mf.position)];
  const juntas = antes + despues;
  if (!antes || !despues) return;
  const seguidas = esUnidad(antes) && esUnidad(despues);
  const esOtraCosa = EN_LETRAS.test(despues) || esUnidad(juntas) || juntas.toLowerCase() in PALABRAS;
  // «20 % de precio»
  if (!seguidas && !esOtraCosa && antes !== 'de' && !sonNombres(antes, despues)) return;
  olvidaEspacio(mf);
  const fin = mf.position;
  mf.position = blanco;
  mf.insert('\\,', { silenceNotifications: true, selectionMode: 'after' });
  mf.position = fin + 1;
}

const pareceUnidad = (letras: string): boolean =>
  letras.length > 1 ? esUnidad(letras) : UNIDADES_DE_LETRA.has(letras);

/** The unit of «120km», «9.8m»: a number with its unit at the end of what stands on one side of a fraction. */
function unidadFinal(atomos: readonly Atomo[]): string {
  const texto = atomos.map((a) => (a.type === 'mord' ? (a.value ?? '') : ' ')).join('');
  const unidad = /\d([a-zA-Z]+)$/.exec(texto)?.[1] ?? '';
  return pareceUnidad(unidad) ? unidad : '';
}

const esCantidad = (atomos: readonly Atomo[]): boolean => unidadFinal(atomos) !== '';

/** «(20 m/s − 10 m/s)», by its last value. */
function acabaEnCantidad(atomos: readonly Atomo[]): boolean {
  const ultimo = atomos.at(-1);
  const dentro = ultimo?.type === 'leftright' ? 'body' : ultimo?.type === 'genfrac' ? 'above' : '';
  return esCantidad(atomos) || (dentro !== '' && acabaEnCantidad(ultimo!.branch(dentro) ?? []));
}

/** A sign of a number; the decimal comma is a group. */
const esDeNumero = (a: Atomo): boolean =>
  /^[\d.]$/.test(a.value ?? '') || (a.type === 'group' && a.branch('body')?.[1]?.value === ',');

function latexDe(modelo: Nucleo['model'], atomos: readonly Atomo[]): string {
  const [desde, hasta] = [atomos[0]!, atomos.at(-1)!].map((a) => modelo.offsetOf(a)) as [number, number];
  return desde === hasta ? '' : modelo.getValue([desde, hasta], 'latex');
}

/**
 * Before the second stroke of «1 m/9.8 m/s^2» and, below the value of d, of «d/90km/h»: it belongs to the unit.
 */
export function unidadConBarra(modelo: Nucleo['model'], fraccion: Atomo): boolean {
  const [arriba, abajo] = [fraccion.branch('above') ?? [], fraccion.branch('below') ?? []];
  const unidad = unidadFinal(abajo);
  return unidad !== '' && (esCantidad(arriba) || (!tieneValor(unidad) && tieneValor(latexDe(modelo, arriba))));
}

/** After «120 km/1,5» a blank goes before another unit, «120 km/1,5 h»; after plain numbers and names it ends the fraction. */
export function esperaUnidad(mf: Campo): boolean {
  const atomo = nucleo(mf)?.model.at(mf.position);
  const fraccion = atomo?.parent;
  if (fraccion?.type !== 'genfrac' || atomo?.parentBranch !== 'below') return false;
  const cifras = atomo.siblings.slice(1);
  return cifras.length > 0 && cifras.every(esDeNumero) && esCantidad(fraccion.branch('above') ?? []);
}

/** Before a digit, after «2 h » or «n R »: what comes is another factor, and the name is not «h30min» nor «nR273K». */
export function separaNumero(mf: Campo): void {
  if (ponAspa(mf)) return;
  const atomo = nucleo(mf)?.model.at(mf.position);
  if (atomo?.type !== 'mord' || !/^[a-z]$/i.test(atomo.value ?? '') || !trasBlanco(mf)) return;
  mf.insert('\\,', { silenceNotifications: true, selectionMode: 'after' });
}

/** Whether a number stands before the caret, and not the digits of a name: «v0», «x_2». */
function trasNumero(mf: Campo, modelo: Nucleo['model']): boolean {
  const atomo = modelo.at(mf.position);
  const antes = atomo.siblings.slice(1, atomo.siblings.indexOf(atomo) + 1);
  const previo = antes.findLast((a) => !esDeNumero(a));
  return antes.at(-1) !== previo && !/^[a-z]$/i.test(previo?.value ?? '');
}

/**
 * Before the m of «h := 5 m» and «3 m + 2 m», below a variable m: who leaves a blank behind the number writes a measure,
 * and the blank stays to say so. «M := 2m» is twice the variable.
 */
export function separaMedida(mf: Campo, tecla: string): void {
  const modelo = nucleo(mf)?.model;
  if (!modelo || !UNIDADES_DE_LETRA.has(tecla) || !trasBlanco(mf) || !esVariable(tecla) || !trasNumero(mf, modelo))
    return;
  mf.insert('\\,', { silenceNotifications: true, selectionMode: 'after' });
}

/** Before a letter: «b x h» and «base x altura», below the value of the first. */
export function separaFactor(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  const fin = trasAspa(mf);
  const nombre = modelo && fin !== undefined ? letrasDesde(modelo, fin, -1, 0) : '';
  if (nombre && tieneValor(nombre) && (nombre.length > 2 || !tieneValor('x'))) ponAspa(mf);
}

/** «min», «km/h», «m/s²», «J/(g K)»: units alone, which no names of the sheet hide. */
function esMedida(latex: string): boolean {
  const llano = latex.replace(/\\Omega(?![a-zA-Z])/g, 'ohm');
  const texto = llano.replace(/\\(?:frac|left|right|cdot|mathrm|,)(?![a-zA-Z])/g, ' ');
  if (!/^(?:[\sa-zA-Z{}()]|\^\{?\d\}?)+$/.test(texto)) return false;
  const unidades = texto.match(/[a-zA-Z]+/g) ?? [];
  return unidades.length > 0 && unidades.every(pareceUnidad) && !unidades.every(tieneValor);
}

/** «x²/40 m» below a mass m: nobody multiplies by forty what stands below, but «p²/2 m» has a factor. */
const METROS_O_SEGUNDOS = /^[ms](?:\^\{?[23]\}?)?$/;
const dePorMedio = (abajo: string, medida: string): boolean => !/^\d$/.test(abajo) && METROS_O_SEGUNDOS.test(medida);

const GRADO = /^(?:K|\\degree\s*C)$/;

/** Whether what was typed behind a fraction, with a blank between, belongs under its stroke. */
function vaDebajo(arriba: string, abajo: string, medida: string, cantidad: boolean): boolean {
  // «4186 J/kg K», as every table writes it
  if (GRADO.test(medida))
    return pareceUnidad(abajo) && pareceUnidad(/[a-zA-Z]+$/.exec(arriba)?.[0] ?? '') && !tieneValor(medida);
  if (!/^\d+(?:(?:\.|\{,\})\d+)?$/.test(abajo)) return false;
  const conNombre = /[a-zA-Z]/.test(arriba.replace(/\\[a-zA-Z]+/g, ''));
  return dePorMedio(abajo, medida) ? cantidad || conNombre : esMedida(medida) && (cantidad || tieneValor(arriba));
}

/**
 * «d/90 km/h», «v/6 s», below the values of d and v, and «(20 m/s − 10 m/s)/5 s»: divided by a measure. The blank had ended the fraction at its number,
 * as it must in «1/2 m v²» and «a/2 t²».
 */
export function bajaMedida(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  const blanco = trasElBlanco(mf);
  if (!modelo || blanco === undefined || blanco >= mf.position || !mf.selectionIsCollapsed) return;
  const fraccion = modelo.at(blanco);
  let ultimo = modelo.at(mf.position);
  // the caret may still stand in the exponent of the unit
  while (ultimo.parent && ultimo.parent !== fraccion.parent && ultimo.isLastSibling) ultimo = ultimo.parent;
  if (fraccion.type !== 'genfrac' || ultimo.parent !== fraccion.parent) return;
  const fin = modelo.offsetOf(ultimo);
  const [arriba = '', abajo = ''] = ['above', 'below'].map((rama) => latexDe(modelo, fraccion.branch(rama)!));
  const medida = modelo.getValue([blanco, fin], 'latex');
  if (!vaDebajo(arriba, abajo, medida, acabaEnCantidad(fraccion.branch('above')!))) return;
  olvidaEspacio(mf);
  mf.selection = { ranges: [[modelo.offsetOf(fraccion.leftSibling!), fin]] };
  mf.insert(`\\frac{${arriba}}{${abajo}${/\d$/.test(abajo) && !esVariable(medida[0]!) ? '' : '\\,'}${medida}}`, {
    silenceNotifications: true,
    insertionMode: 'replaceSelection',
    selectionMode: 'after',
  });
}

/** Before a deletion: the 7 of «7 g» is a number alone again, without the thin space that came with the unit. */
export function borraHueco(mf: Campo, clase: string): void {
  const modelo = nucleo(mf)?.model;
  const atomo = modelo?.at(mf.position);
  const hueco = atomo?.leftSibling;
  const deUnidad = atomo?.style.variantStyle === 'up' && hueco?.command === '\\,' && esDeNumero(hueco.leftSibling!);
  if (clase !== 'deleteContentBackward' || !mf.selectionIsCollapsed || !deUnidad) return;
  // the unit is still there; whoever replaces it has written the next one by then
  queueMicrotask(() => {
    if (modelo!.at(mf.position) === hueco) mf.executeCommand('deleteBackward');
  });
}
