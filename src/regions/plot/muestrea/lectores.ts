import { bloqueDeNumeros } from '../../../core/comun/bloque';
import { coma } from '../../../core/comun/texto';
import { evaluate } from '../../../core/evaluador/despacho';
import { isComplex, isMatrix, isQuantity, type Matrix, type Valor } from '../../../core/evaluador/valores';
import { dimIsZero } from '../../../core/unidades/dimension';
import { format } from '../../../core/unidades/formato';
import { Quantity } from '../../../core/unidades/tipos';
import type { P2 } from '../../../kits/plano/tipos';
import { leeVectores, unComplejo } from '../../../math/calculo/riemann/lectores';
import { puntosEscritos } from '../../../math/curvas/plot-comando/puntos';
import { juntaMiles, nombreDeHoja, nombresDeFormula } from '../../../math/formulas/lectura-llana';
import type { Lugar } from '../tipos';
import { nodoDe } from './lee';
import { numerosDe, vivos } from './numeros';

/** The value of the sheet that a text names; undefined when it is data. */
function deLaHoja(texto: string, { ambito }: Lugar, falta: string): Valor | undefined {
  if (!nombreDeHoja(texto)) return undefined;
  const valor = ambito.get(nombresDeFormula(texto));
  if (valor === undefined) throw new Error(`«${texto}» no está definido más arriba${falta}`);
  return valor;
}

const si = (v: unknown): number => (isQuantity(v) && Number.isFinite(v.si) ? v.si : Number.NaN);
const filas = (m: Matrix): number[][] => m.data.map((f) => f.map(si));

/** Remembers what the last texts said: a long table beside a curve that moves is read once. */
function conMemoria<T>(lee: (texto: string) => T): (texto: string) => T {
  const leidos = new Map<string, T>();
  return (texto) => {
    const antes = leidos.get(texto);
    if (antes !== undefined) return antes;
    const leido = lee(texto);
    if (leidos.size >= 8) leidos.clear();
    leidos.set(texto, leido);
    return leido;
  };
}

/** What came from a spreadsheet, with its tabs and its decimal commas. Lines that begin with # are titles. */
export const deTabla = conMemoria((texto): number[][] | null => {
  if (!texto.includes('\t')) return null;
  const lineas = texto.split('\n').filter((l) => !l.startsWith('#'));
  return bloqueDeNumeros(lineas.join('\n'))?.map((f) => f.map(Number)) ?? null;
});

const numerosSueltos = conMemoria((texto) => {
  const numeros = deTabla(texto)?.flat() ?? numerosDe(juntaMiles(texto), /[\s,;]+/);
  if (!numeros.length) throw new Error('No reconocí números en los datos. Escríbelos separados por espacios o comas.');
  return numeros;
});

const paresSueltos = conMemoria((texto) => {
  const listas =
    deTabla(texto) ?? (puntosEscritos(texto) ?? texto).split(/[;\n]+/).map((f) => numerosDe(f, /[,\t\s]+/));
  const pares = listas.flatMap((f) =>
    f.flatMap((x, i): P2[] => (i % 2 === 0 && i + 1 < f.length ? [[x, f[i + 1]!]] : [])),
  );
  if (!pares.length) {
    throw new Error('No reconocí pares de números en los datos pegados. Usa «0,0; 1,1; 2,4» o una línea por punto.');
  }
  return pares;
});

/** Loose data: "12 15 11", or a list of the sheet. Throws a sentence. */
export function leeNumeros(datos: string, lugar: Lugar): number[] {
  const texto = datos.trim();
  if (!texto) return [];
  const valor = deLaHoja(texto, lugar, ': define una matriz con los datos, o pégalos aquí separados por espacios.');
  if (valor !== undefined) {
    if (isMatrix(valor)) return vivos(filas(valor).flat());
    if (isQuantity(valor)) return [valor.si];
    throw new Error(`«${texto}» no es una lista de datos.`);
  }
  return numerosSueltos(texto);
}

/** The quantities of the first row of a matrix, which say in what its columns are measured. */
export function medidasDe(datos: string, { ambito }: Lugar): Quantity[] {
  const texto = datos.trim();
  const valor = nombreDeHoja(texto) ? ambito.get(nombresDeFormula(texto)) : undefined;
  return valor && isMatrix(valor) ? (valor.data[0] ?? []).filter(isQuantity) : [];
}

/** "0,0; 1,1", one point a line, or a matrix with two columns. */
export function leePares(datos: string, lugar: Lugar): P2[] {
  const texto = datos.trim();
  if (!texto) return [];
  const valor = deLaHoja(texto, lugar, ': define una matriz de dos columnas o pega los pares «0,0; 1,1».');
  if (valor !== undefined) {
    if (!isMatrix(valor))
      throw new Error(`«${texto}» no es una matriz de datos; la nube necesita dos columnas (x, y).`);
    if (valor.cols < 2) {
      throw new Error(`La matriz «${texto}» tiene ${valor.cols} columna(s); la nube necesita dos: x e y.`);
    }
    return filas(valor).flatMap(([x, y]): P2[] => (Number.isNaN(x! + y!) ? [] : [[x!, y!]]));
  }
  return paresSueltos(texto);
}

/** "3,4; 1,2", "(1,5; 2)" or a vector of the sheet. `avisa` hears of those that are left out. Throws a sentence. */
export function leeVectoresTrazo(datos: string, lugar: Lugar, avisa: (t: string) => void): (readonly number[])[] {
  const texto = datos.trim();
  if (!texto) return [];
  const valor = deLaHoja(texto, lugar, `. Define el vector con «${texto} := [3; 4]» o escribe sus componentes aquí.`);
  if (valor === undefined) {
    if (puntosEscritos(texto)) return paresSueltos(texto);
    const { v, malos, dudas } = leeVectores(texto);
    if (malos.length) avisa(dudas[0] ?? `No se entiende como vector: ${malos.map((m) => `«${m}»`).join(', ')}.`);
    if (v.length) return v;
    throw new Error(
      dudas[0] ??
        'No reconocí las componentes. Escríbelas «3,4» (plano) o «1,2,3» (espacio), y varias separadas por «;».',
    );
  }
  if (!isMatrix(valor)) throw new Error(`«${texto}» no es un vector ni una matriz.`);
  if (valor.cols === 1) {
    const v = vivos(filas(valor).flat());
    if (v.length === 2 || v.length === 3) return [v];
    throw new Error(`Un vector dibujable tiene 2 o 3 componentes; «${texto}» tiene ${valor.rows}.`);
  }
  const usables = filas(valor)
    .map((f) => vivos(f.slice(0, 3)))
    .filter((f) => f.length >= 2);
  if (!usables.length) throw new Error(`No salieron componentes usables de «${texto}».`);
  return usables;
}

export interface Fasor {
  re: number;
  im: number;
  txt: string;
  /** The modulus with its unit, for values of the sheet. */
  modulo?: string;
}

function evaluado(txt: string, lugar: Lugar): Fasor | null {
  const nodo = nodoDe(txt, [], lugar);
  const v = nodo && evaluate(nodo, lugar.ambito, { ...lugar.ctx, depth: 0, avisos: undefined });
  if (!v || !(isQuantity(v) || isComplex(v))) return null;
  const [re, im] = isComplex(v) ? [v.re, v.im] : [v.si, 0];
  if (!Number.isFinite(re + im)) return null;
  if (dimIsZero(v.dim, true)) return { re, im, txt };
  return { re, im, txt, modulo: coma(format(new Quantity(Math.hypot(re, im), v.dim, v.unit), { sig: 4 }).texto) };
}

/** "3+4i; V_1; I·R": numbers, and formulas of the sheet. */
export function leeArgand(datos: string, lugar: Lugar): { z: Fasor[]; malos: string[] } {
  const leida: { z: Fasor[]; malos: string[] } = { z: [], malos: [] };
  for (const txt of datos
    .split(/[;\n]+/)
    .map((t) => t.trim())
    .filter(Boolean)) {
    const z = unComplejo(txt);
    let fasor: Fasor | null = z && { re: z[0], im: z[1], txt };
    try {
      fasor ??= evaluado(txt, lugar);
    } catch {
      // told with the others that could not be read
    }
    if (fasor) leida.z.push(fasor);
    else leida.malos.push(txt);
  }
  return leida;
}
