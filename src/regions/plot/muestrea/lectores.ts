import { bloqueDeNumeros } from '../../../core/comun/bloque';
import { coma, numEs } from '../../../core/comun/texto';
import { evaluate } from '../../../core/evaluador/despacho';
import { isComplex, isMatrix, isQuantity, type Matrix, type Valor } from '../../../core/evaluador/valores';
import { dimIsZero } from '../../../core/unidades/dimension';
import { format } from '../../../core/unidades/formato';
import { Quantity } from '../../../core/unidades/tipos';
import { conDecimales } from '../../../kits/coma-decimal';
import type { P2 } from '../../../kits/plano/tipos';
import { leeVectores, unComplejo } from '../../../math/calculo/riemann/lectores';
import { puntosEscritos } from '../../../math/curvas/plot-comando/puntos';
import { juntaMiles, leeNumero, nombreDeHoja, nombresDeFormula } from '../../../math/formulas/lectura-llana';
import type { Lugar } from '../tipos';
import { nodoDe } from './lee';

/** The value of the sheet that a text names; undefined when it is data. */
function deLaHoja(texto: string, { ambito }: Lugar, falta: string): Valor | undefined {
  if (!nombreDeHoja(texto)) return undefined;
  const valor = ambito.get(nombresDeFormula(texto));
  if (valor === undefined) throw new Error(`«${texto}» no está definido más arriba${falta}`);
  return valor;
}

const si = (v: unknown): number => (isQuantity(v) && Number.isFinite(v.si) ? v.si : Number.NaN);
const filas = (m: Matrix): number[][] => m.data.map((f) => f.map(si));
const vivos = (f: readonly number[]): number[] => f.filter((x) => !Number.isNaN(x));

/** What came from a spreadsheet, with its tabs and its decimal commas. Lines that begin with # are titles. */
function deTabla(texto: string): number[][] | null {
  if (!texto.includes('\t')) return null;
  const lineas = texto.split('\n').filter((l) => !l.startsWith('#'));
  return bloqueDeNumeros(lineas.join('\n'))?.map((f) => f.map(Number)) ?? null;
}

/** «3 x 10^4» and «2,5 · 10^3» are one number each, with blanks inside. */
const AIRE_DE_POTENCIA = /(?<=\d)\s*[x×·*]\s*(?=10(?:\^|[⁻⁰¹²³⁴-⁹]))/g;
const CALCULADO = /[\^/√π×·*¼½¾⅓⅔!²³⁻⁰¹⁴-⁹]/;

/** A piece of the data: a number with something behind it counts as that number, and 1/3 and 10^-7 are what they say. */
function numeroDe(pieza: string): number {
  const leido = CALCULADO.test(pieza) ? leeNumero(pieza) : null;
  return leido?.ok ? leido.n : Number.parseFloat(pieza.replace('−', '-'));
}

const numerosDe = (texto: string, separador: RegExp): number[] =>
  vivos(texto.replace(AIRE_DE_POTENCIA, '·').split(separador).filter(Boolean).map(numeroDe));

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

const DECIMAL = /(?<![\d.,])\d+,\d+(?![\d.,])/;
const CIFRAS = String.raw`[+\-−]?\d+(?:,\d+)?`;
/** Two numbers with nothing but a blank between them: the commas inside can only be decimal. */
const DOS = new RegExp(`^\\s*(${CIFRAS})\\s+(${CIFRAS})\\s*$`);
const UNO = new RegExp(`^${CIFRAS}$`);
/** With commas alone «1,2,1» can only be 1 and 2,1; among such rows «0,5,1,2» is 0,5 and 1,2. */
const ENTERO = String.raw`[+\-−]?\d+`;
const TRES = new RegExp(`^\\s*(${ENTERO}),(${ENTERO},\\d+)\\s*$`);
const PEGADOS = [TRES, ...[String.raw`,\d+`, ''].map((d) => new RegExp(`^\\s*(${ENTERO}${d}),(${ENTERO}${d})\\s*$`))];
const pegados = (fila: string): RegExpExecArray | null => PEGADOS.map((p) => p.exec(fila)).find(Boolean) ?? null;

/** What was read otherwise than many people mean it, and the same data written so that they are read as meant. */
export interface DudaDeComas {
  aviso: string;
  corregido?: string;
}

const unPunto = ([x, y]: readonly [number, number]): string => `(${numEs(x, 6)}; ${numEs(y, 6)})`;

/** Rows such as «0,02 0,95» or «1,2,1», in which commas were taken to part the coordinates. */
function dudaDePares(filas: readonly string[]): DudaDeComas | null {
  const pegada = filas.find((f) => TRES.test(f));
  const dos = filas.map((f) => (pegada ? pegados : DOS.exec.bind(DOS))(f));
  const dudosa = pegada ?? filas.find((f) => DECIMAL.test(f));
  if (!dudosa || dos.some((d) => !d)) return null;
  const leidos = numerosDe(dudosa, /[,\t\s]+/);
  const pares = leidos.flatMap((x, i) => (i % 2 === 0 && i + 1 < leidos.length ? [unPunto([x, leidos[i + 1]!])] : []));
  return {
    aviso: `«${dudosa.trim()}» se leyó como ${pares.join(' y ')}: en los datos de una gráfica la coma separa.`,
    corregido: dos.map((d) => `(${d![1]}; ${d![2]})`).join(' '),
  };
}

/** Here commas part data: whoever has written decimals with them beside blanks or semicolons is told. */
export function dudaDeComas(datos: string, enPares: boolean): DudaDeComas | null {
  if (datos.includes('\t') || puntosEscritos(datos)) return null;
  const filas = datos.split(/[;\n]+/).filter((f) => f.trim());
  const dePares = enPares ? dudaDePares(filas) : null;
  if (dePares) return dePares;
  const dudosas = enPares
    ? filas.filter((f) => numerosDe(f, /[,\t\s]+/).length % 2 === 1)
    : /[;\s]/.test(datos.trim())
      ? [datos]
      : [];
  const [n] = dudosas.flatMap((f) => DECIMAL.exec(f) ?? []);
  if (!n) return null;
  const piezas = datos.trim().split(/[\s;]+/);
  return {
    aviso: `«${n}» se leyó como dos números: en los datos de una gráfica la coma separa. Escribe ${conDecimales(n, '.')}.`,
    ...(!enPares && piezas.every((t) => UNO.test(t)) && { corregido: conDecimales(piezas.join(' '), '.') }),
  };
}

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

export function leeVectoresTrazo(datos: string, lugar: Lugar): (readonly number[])[] {
  const texto = datos.trim();
  if (!texto) return [];
  const valor = deLaHoja(texto, lugar, `. Define el vector con «${texto} := [3; 4]» o escribe sus componentes aquí.`);
  if (valor === undefined) {
    const { v, dudas } = leeVectores(puntosEscritos(texto) ?? texto);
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
