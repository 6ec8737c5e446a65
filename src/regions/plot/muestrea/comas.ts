// Decimal commas in the data of a plot, where commas part: how they were read, and how they may be meant.
import { numeroEscrito } from '../../../core/comun/bloque';
import { numEs } from '../../../core/comun/texto';
import { conDecimales } from '../../../kits/coma-decimal';
import { CON_ORDEN, puntosEscritos } from '../../../math/curvas/plot-comando/puntos';
import { avisoDeMiles, milesEnDatos } from '../../../math/formulas/lectura-llana';
import { deTabla } from './lectores';
import { numerosDe, sinAireDePotencia } from './numeros';

/** What was read otherwise than many people mean it, and the same data written so that they are read as meant. */
export interface DudaDeComas {
  aviso: string;
  /** Two of them where one is as likely as the other. */
  corregidos: string[];
}

const CIFRAS = String.raw`[+\-−]?\d+(?:,\d+)?${CON_ORDEN}`;
const UNO = new RegExp(`^${CIFRAS}$`);
/** Between them stands a blank: the commas inside can only be decimal. */
const DOS = new RegExp(`^(${CIFRAS}),?\\s+(${CIFRAS})$`);
const DECIMAL = /(?<![\d.,])\d+,\d+(?![\d.,])/;

type Par = readonly [x: string, y: string];
const valor = numeroEscrito;

/** The points that a row can be with decimal commas: «1,2,1» is (1; 2,1) or (1,2; 1). */
function puntosDe(fila: string, sola: boolean): Par[] {
  const dos = DOS.exec(fila);
  if (dos) return [[dos[1]!, dos[2]!]];
  const trozos = fila.split(',');
  // four numbers alone are two points
  if (trozos.length > (sola ? 3 : 4)) return [];
  return trozos
    .slice(1)
    .map((_, i): Par => [trozos.slice(0, i + 1).join(','), trozos.slice(i + 1).join(',')])
    .filter((par) => par.every((n) => UNO.test(n)));
}

/** Rows whose x goes on in equal steps from the first two, as most measurements do. */
function enPasos(filas: readonly Par[][]): Par[][] {
  const [primera = [], segunda = []] = filas;
  return primera.flatMap((a) =>
    segunda.flatMap((b) => {
      const [x, paso] = [valor(a[0]), valor(b[0]) - valor(a[0])];
      const todas = filas.map((f, i) => f.find((p) => Math.abs(valor(p[0]) - x - i * paso) < 1e-9 * Math.abs(paso)));
      return todas.every((p) => p !== undefined) ? [todas as Par[]] : [];
    }),
  );
}

const crece = (pares: readonly Par[]): boolean => pares.every(([x], i) => !i || valor(x) > valor(pares[i - 1]![0]));

/** The likeliest readings of all rows together, two at most. */
function lecturas(filas: readonly Par[][]): Par[][] {
  // rows that are all written in one way come before those that take turns
  const iguales = [0, -1].map((i) => filas.map((f) => f.at(i)!));
  if (filas.length > 2) {
    const regulares = [iguales.filter((pares) => enPasos(pares.map((p) => [p])).length), enPasos(filas)];
    const mejores = regulares.find((r) => r.length);
    if (mejores) return mejores.slice(0, 2);
  }
  return iguales.some(crece) ? iguales.filter(crece) : iguales;
}

const unPunto = ([x, y]: readonly [number, number]): string => `(${numEs(x, 6)}; ${numEs(y, 6)})`;

/** Rows such as «0,02 0,95» or «1,2,1», in which commas were taken to part the coordinates. */
function dudaDePares(filas: readonly string[]): DudaDeComas | null {
  const leidas = filas.map((f) => numerosDe(f, /[,\t\s]+/));
  const i = leidas.findIndex((f) => f.length > 2);
  const posibles = filas.map((f) => puntosDe(f, filas.length === 1));
  if (i < 0 || posibles.some((p) => !p.length)) return null;
  const leidos = leidas[i]!;
  const pares = leidos.flatMap((x, k) => (k % 2 === 0 && k + 1 < leidos.length ? [unPunto([x, leidos[k + 1]!])] : []));
  const escritas = lecturas(posibles).map((p) => p.map(([x, y]) => `(${x}; ${y})`).join(' '));
  return {
    aviso: `«${filas[i]}» se leyó como ${pares.join(' y ')}: en los datos de una gráfica la coma separa.`,
    corregidos: [...new Set(escritas)],
  };
}

const avisoDe = (n: string): string =>
  `«${n}» se leyó como dos números: en los datos de una gráfica la coma separa. Escribe ${conDecimales(n, '.')}.`;

/** The 1,200 and the 980 of a spreadsheet, which come as 1.200 and 980. */
function milesDePares(filas: readonly string[]): DudaDeComas | null {
  const pares = filas.map((f) => f.split(/[,\t\s]+/));
  const miles = pares.every((p) => p.length === 2) ? milesEnDatos([0, 1].map((j) => pares.map((p) => p[j]!))) : [];
  if (miles.length === 0) return null;
  const entero = (n: string): string => (miles.includes(n.replace(/^[+\-−]/, '')) ? n.replace('.', '') : n);
  return {
    aviso: avisoDeMiles(miles)!,
    corregidos: [pares.map(([x, y]) => `(${entero(x!)}; ${entero(y!)})`).join(' ')],
  };
}

/** Here commas part points: whoever has written decimals with them is told. */
export function comasDePares(datos: string): DudaDeComas | null {
  if (deTabla(datos) || puntosEscritos(datos)) return null;
  const filas = sinAireDePotencia(datos)
    .split(/[;\n]+/)
    .map((f) => f.trim())
    .filter(Boolean);
  const dePares = dudaDePares(filas);
  if (dePares) return dePares;
  const [n] = filas
    .filter((f) => numerosDe(f, /[,\t\s]+/).length % 2 === 1)
    .flatMap((f) => DECIMAL.exec(f)?.slice(0, 1) ?? []);
  return n === undefined ? milesDePares(filas) : { aviso: avisoDe(n), corregidos: [] };
}

/** The same of a list of numbers, «12,5 13,1» and «12,5, 13,1». */
export function comasDeLista(datos: string): DudaDeComas | null {
  const texto = sinAireDePotencia(datos).trim();
  if (deTabla(texto)) return null;
  const conComas = /,\s/.test(texto);
  const piezas = texto.split(conComas ? /,\s+|[;\s]+/ : /[;\s]+/);
  const decimales = piezas.filter((t) => UNO.test(t) && t.includes(','));
  const [n] = decimales;
  // one blank that was forgotten between commas makes no decimal
  if (n === undefined || piezas.length < 2 || (conComas && decimales.length < piezas.length / 2)) return null;
  const claras = piezas.every((t) => UNO.test(t));
  return { aviso: avisoDe(n), corregidos: claras ? [conDecimales(piezas.join(' '), '.')] : [] };
}

const CON_NOMBRE = new RegExp(String.raw`^\s*(.*\p{L}\D*?)[\s,:]+([+\-−]?\d+(?:[.,]\d+)?${CON_ORDEN})\s*$`, 'gu');

/** The same of bars with names: «lunes 4,5» is a bar «lunes 4», as «grupo 1,4» is the first group's. */
export function comasConNombre(filas: readonly string[]): DudaDeComas | null {
  const escritas = filas.filter((f) => f.trim());
  const leidas = escritas.flatMap((f) => [...f.matchAll(CON_NOMBRE)].map(([, nombre, y]) => [nombre!, y!] as const));
  const dudosa = leidas.find(([, y]) => y.includes(','));
  const nombres = new Set(leidas.map(([nombre]) => nombre));
  if (!dudosa || escritas.length < 2 || nombres.size < escritas.length) return null;
  const corregido = leidas.map(([nombre, y]) => `${nombre}: ${conDecimales(y, '.')}`).join('; ');
  return { aviso: avisoDe(dudosa[1]), corregidos: [corregido] };
}
