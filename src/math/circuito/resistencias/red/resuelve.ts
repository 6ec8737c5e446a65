import { bonito } from '../../comun/palabras';
import { rotuloDeLibro } from '../../tarjeta-pieza/rotulo';
import { conUnidad, conUnidadTex, numTex } from '../numeros';
import { hojasDe } from './escribe';
import type { GrupoRed, GrupoResuelto, HojaRed, Red, RedResuelta } from './tipos';

export interface PasoRed {
  tex: string;
  nota: string;
  nombre: string;
  tipo: GrupoRed['tipo'];
  valor: number;
}

export interface FilaRed {
  k: number;
  nombre: string | null;
  valor: number;
  V: number;
  I: number;
  P: number;
}

export interface SolucionRed {
  Req: number;
  /** Of the source. */
  I: number;
  P: number;
  /** The resistors in the order of writing. */
  filas: FilaRed[];
  pasos: PasoRed[];
  /** What must add up at the first level: voltages of a series, currents of a parallel. */
  kirchhoff: { tipo: 'tensiones' | 'corrientes'; suma: number; total: number } | null;
  sumaP: number;
  arbol: RedResuelta;
}

interface Nombres {
  txt: string;
  tex: string;
}

// without those that are read as a digit, and R itself
const LETRAS = 'ABCDEFGHJKLMNPQSTUVWXYZ';

const nombresDeHoja = (h: HojaRed): Nombres =>
  h.nombre
    ? { txt: bonito(rotuloDeLibro(h.nombre).texto), tex: h.nombre.replace(/R(\d+)/, 'R_{$1}') }
    : { txt: conUnidad(h.valor, 'Ω'), tex: conUnidadTex(h.valor, 'Ω') };

const suma = (xs: readonly number[]): number => xs.reduce((s, x) => s + x, 0);
const equivale = (tipo: GrupoRed['tipo'], valores: readonly number[]): number =>
  tipo === 'serie' ? suma(valores) : 1 / suma(valores.map((v) => 1 / v));

function paso(tipo: GrupoRed['tipo'], propio: Nombres, hijos: readonly Nombres[], valores: readonly number[]): PasoRed {
  const valor = equivale(tipo, valores);
  const nombres = hijos.map((h) => h.tex);
  const numeros = valores.map((v) => numTex(v));
  const da = conUnidadTex(valor, 'Ω');
  const comun = { nombre: propio.txt, tipo, valor };
  if (tipo === 'serie') {
    return {
      ...comun,
      tex: `${propio.tex} = ${nombres.join(' + ')} = ${valores.map((v) => conUnidadTex(v, 'Ω')).join(' + ')} = ${da}`,
      nota: `En SERIE la corriente es la misma y las resistencias se SUMAN: ${hijos.map((h) => h.txt).join(', ')}.`,
    };
  }
  if (hijos.length === 2) {
    const [[a, b], [na, nb]] = [nombres, numeros];
    return {
      ...comun,
      tex: `${propio.tex} = ${a} \\parallel ${b} = \\frac{${a}\\,${b}}{${a} + ${b}} = \\frac{${na}\\cdot ${nb}}{${na} + ${nb}}\\ \\Omega = ${da}`,
      nota: 'En PARALELO la tensión es la misma; con dos, «producto entre suma». La equivalente es menor que la menor de ellas.',
    };
  }
  const inversas = (de: readonly string[]): string => de.map((x) => `\\frac{1}{${x}}`).join(' + ');
  return {
    ...comun,
    tex: `\\frac{1}{${propio.tex}} = ${inversas(nombres)} = ${inversas(numeros)}\\ \\Omega^{-1} \\Rightarrow ${propio.tex} = ${da}`,
    nota: 'En PARALELO la tensión es la misma y se suman las INVERSAS (las conductancias). La equivalente es menor que la menor de ellas.',
  };
}

/** A node reduced to one resistance, and what is left to say of it once the current is known. */
interface Reducida extends Nombres {
  valor: number;
  reparte(V: number, I: number): RedResuelta;
}

function reduce(red: Red, pasos: PasoRed[], siguiente: () => string, esRaiz: boolean): Reducida {
  if (red.tipo === 'R') {
    return { ...nombresDeHoja(red), valor: red.valor, reparte: (V, I) => ({ ...red, V, I }) };
  }
  const hijos = red.hijos.map((h) => reduce(h, pasos, siguiente, false));
  const letra = esRaiz ? 'eq' : siguiente();
  const propio: Nombres = { txt: `R_${letra}`, tex: `R_{${letra}}` };
  const hecho = paso(
    red.tipo,
    propio,
    hijos,
    hijos.map((h) => h.valor),
  );
  pasos.push(hecho);
  return {
    ...propio,
    valor: hecho.valor,
    reparte: (V, I): GrupoResuelto => ({
      tipo: red.tipo,
      hijos: hijos.map((h) => (red.tipo === 'serie' ? h.reparte(I * h.valor, I) : h.reparte(V, V / h.valor))),
      valor: hecho.valor,
      _nombre: propio.txt,
      V,
      I,
    }),
  };
}

function kirchhoff(arbol: RedResuelta): SolucionRed['kirchhoff'] {
  if (arbol.tipo === 'R') return null;
  return arbol.tipo === 'serie'
    ? { tipo: 'tensiones', suma: suma(arbol.hijos.map((h) => h.V)), total: arbol.V }
    : { tipo: 'corrientes', suma: suma(arbol.hijos.map((h) => h.I)), total: arbol.I };
}

/** What a source of V volts does in a network, reduced step by step. */
export function resuelveRed(red: Red, V: number): SolucionRed {
  if (!Number.isFinite(V)) throw new Error('Falta la tensión de la fuente.');
  const pasos: PasoRed[] = [];
  let letras = 0;
  const { valor: Req, reparte } = reduce(red, pasos, () => LETRAS[letras++ % LETRAS.length]!, true);
  const I = V / Req;
  const arbol = reparte(V, I);
  const filas = hojasDe(arbol)
    .map((h) => ({ k: h.k, nombre: h.nombre, valor: h.valor, V: h.V, I: h.I, P: h.V * h.I }))
    .sort((a, b) => a.k - b.k);
  return {
    Req,
    I,
    P: V * I,
    filas,
    pasos,
    kirchhoff: kirchhoff(arbol),
    sumaP: suma(filas.map((f) => f.P)),
    arbol,
  };
}
