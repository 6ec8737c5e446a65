import { UNIDADES_DE_LETRA } from '../unidades-de-letra';
import { olvidaEspacio, trasElBlanco } from './atajos';
import { type Atomo, type Campo, type Nucleo, nucleo } from './nucleo';
import { esUnidad, esVariable, tieneValor } from './sabidas';
import { esDeNumero } from './unidades';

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
