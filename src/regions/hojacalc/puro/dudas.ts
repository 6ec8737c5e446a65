import { numeroEscrito } from '../../../core/comun/bloque';
import { queToma } from '../../../core/evaluador/funciones/toma';
import { isUnit } from '../../../core/unidades/lee';
import { tomaDatos } from '../../../kits/coma-decimal';
import {
  avisoDeMiles,
  botonDeMiles,
  milesDudosos,
  type Signos,
  sinComaDeMiles,
  sinSignoDeMiles,
} from '../../../math/formulas/lectura-llana';
import { lee } from '../../../math/hojacalc/formulas/compila';
import { aEspanol, canonica } from '../../../math/hojacalc/formulas/escribe';
import { formulasDe } from '../../../math/hojacalc/formulas/formulas-de';
import { EN } from '../../../math/hojacalc/formulas/nombres';
import { ref } from '../../../math/hojacalc/libro/notacion';
import { numeroEntero } from '../../../math/hojacalc/libro/texto';
import type { CeldaCal, HojaCal } from '../../../math/hojacalc/libro/tipos';
import { celdaDe, conCeldas, numeroSuelto } from './celdas';

/** Something typed that may have been meant otherwise, and the sheet as a press leaves it. */
export interface Duda {
  aviso: string;
  boton?: string;
  hoja?: HojaCal;
  etiqueta?: string;
}

interface Puesta {
  r: number;
  c: number;
  celda: CeldaCal;
}

const con = (hoja: HojaCal, puestas: readonly Puesta[]): HojaCal =>
  puestas.reduce((h, { r, c, celda }) => conCeldas(h, r, c, [[celda]]), hoja);

// --- a point or a comma before three digits --------------------------------------------------------------------------

/** What was typed into a cell of a sheet, with a point or a comma in it. */
export interface Tecleada {
  hoja: string;
  r: number;
  c: number;
  texto: string;
}

/** It still holds what was typed: of a formula the value may be another by now. */
function sigue(hoja: HojaCal, { r, c, texto }: Tecleada): boolean {
  const [antes, ahora] = [celdaDe(texto), hoja.celdas[r]?.[c]];
  return (
    !!antes && !!ahora && antes[0] !== 's' && (antes[3] === undefined ? antes[1] === ahora[1] : antes[3] === ahora[3])
  );
}

/** Cells where «1.250» or «12,000» was typed and 1,25 or 12 was read. `fuera`: how the worksheet writes its decimals. */
export function dudaDeMiles(hoja: HojaCal, tecleadas: readonly Tecleada[], fuera: Signos): Duda | null {
  const vivas = tecleadas.filter((t) => t.hoja === hoja.nombre && sigue(hoja, t));
  const todas = vivas.map((t) => t.texto).join(' ; ');
  const numeros = milesDudosos(todas, fuera);
  if (numeros.length === 0) return null;
  const puestas = vivas.flatMap(({ r, c, texto }) => {
    const entero = sinSignoDeMiles(texto, numeros);
    const celda = entero !== texto && celdaDe(entero);
    return celda ? [{ r, c, celda }] : [];
  });
  return {
    aviso: avisoDeMiles(numeros)!,
    boton: botonDeMiles(numeros),
    hoja: con(hoja, puestas),
    etiqueta: 'Quitar el signo de los miles',
  };
}

// --- a number with something behind ----------------------------------------------------------------------------------

const MONEDA = /^(?:[$€£]|US\$|USD|EUR|euros?|pesos?|dólares)$/i;
const ALREDEDOR = /^([$€£]?)\s*([+\-−]?\d[\d.,\s]*?)\s*([^\d\s.,].*)?$/u;

interface ConCola {
  n: number;
  /** The currency or unit; empty for a power of ten. */
  cola: string;
  /** «1/2», which a cell counts as a formula. */
  division?: string;
}

/** «12,50 €», «9,8 m/s2», «1,5·10^3»: what a cell keeps as a text, though a number is in it. */
function numeroConCola(texto: string): ConCola | null {
  const limpio = texto.trim();
  if (/10\s*(?:\^|[⁻⁰¹²³⁴-⁹])/.test(limpio)) {
    const n = numeroEscrito(limpio);
    return Number.isNaN(n) ? null : { n, cola: '' };
  }
  const [, arriba, abajo] = /^([+\-−]?\d+)\s*\/\s*(\d+)$/.exec(limpio) ?? [];
  if (Number(abajo) > 0)
    return {
      n: Number(arriba!.replace('−', '-')) / Number(abajo),
      cola: '',
      division: `=${arriba!.replace('−', '-')}/${abajo}`,
    };
  // a date, and no unit
  if (/^\d+\s*\/\s*\d/.test(limpio)) return null;
  const [, delante = '', cifras = '', detras = ''] = ALREDEDOR.exec(limpio) ?? [];
  const cola = delante || detras;
  const esMoneda = MONEDA.test(cola);
  if (!cola || (delante && detras) || !(esMoneda || cola.split(/[·*/^\d\s()²³⁻¹-]+/).every((u) => !u || isUnit(u)))) {
    return null;
  }
  // prices have no thousandths, whichever the sign: but a litre may cost 1,459 €
  const sinComa = /€|eur/i.test(cola) ? cifras : sinComaDeMiles(cifras);
  const n = numeroSuelto(esMoneda ? sinSignoDeMiles(sinComa) : cifras);
  return n === null ? null : { n, cola };
}

/** Cells that are looked at for the formulas of a sheet; whoever has more of them knows what a text is. */
const MAX_MIRADAS = 50_000;

/** The texts with a number in them that formulas of the same sheet read. */
function leidas(hoja: HojaCal): (Puesta & ConCola & { texto: string })[] {
  const halladas = new Map<string, Puesta & ConCola & { texto: string }>();
  let miradas = 0;
  const mira = (r: number, c: number): void => {
    miradas++;
    const celda = hoja.celdas[r]?.[c];
    if (celda?.[0] !== 's' || celda[3] !== undefined) return;
    const texto = String(celda[1]);
    const suyo = /\d/.test(texto) && numeroConCola(texto);
    if (!suyo) return;
    const como: CeldaCal = suyo.division
      ? celdaDe(suyo.division)!
      : suyo.cola
        ? ['n', suyo.n, texto.trim()]
        : ['n', suyo.n];
    halladas.set(`${r},${c}`, { r, c, texto, celda: como, ...suyo });
  };
  for (const [r, columnas] of formulasDe(hoja.celdas).entries()) {
    for (const c of columnas) {
      for (const nodo of lee(hoja.celdas[r]![c]![3]!).siempre) {
        if (nodo.a.hoja !== null && nodo.a.hoja !== hoja.nombre) continue;
        const fin = nodo.t === 'rng' ? nodo.b : nodo.a;
        const [c0, c1] = [Math.min(nodo.a.c, fin.c), Math.min(hoja.ncol - 1, Math.max(nodo.a.c, fin.c))];
        const [r0, r1] = [Math.min(nodo.a.r, fin.r), Math.min(hoja.nfil - 1, Math.max(nodo.a.r, fin.r))];
        for (let i = r0; i <= r1; i++) {
          for (let j = c0; j <= c1; j++) {
            if (miradas >= MAX_MIRADAS) return [...halladas.values()];
            mira(i, j);
          }
        }
      }
    }
  }
  return [...halladas.values()];
}

// --- angles, and names of the worksheet ---------------------------------------------------------------------------------

const ANGULO = /(?<![A-Z.])(SIN|COS|TAN)\((\$?([A-Z]{1,3})\$?(\d+)|\d+)\)/g;

/** 30, 45, 60, 90: nobody means radians. */
const parecenGrados = (n: unknown): boolean => typeof n === 'number' && n % 5 === 0 && Math.abs(n) >= 15;

/** The cells of a sheet with a formula that `cambia` writes anew. */
function conFormulas(hoja: HojaCal, cambia: (formula: string) => string): Puesta[] {
  return formulasDe(hoja.celdas).flatMap((columnas, r) =>
    columnas.flatMap((c) => {
      const antes = hoja.celdas[r]![c]![3]!;
      const nueva = cambia(antes);
      return nueva === antes ? [] : [{ r, c, celda: ['f', null, null, nueva] as CeldaCal }];
    }),
  );
}

const columna = (letras: string): number => [...letras].reduce((n, l) => n * 26 + l.charCodeAt(0) - 64, 0) - 1;

/** SENO(30), where degrees are meant. */
function dudaDeGrados(hoja: HojaCal): Duda | null {
  const puestas = conFormulas(hoja, (f) =>
    f.replace(ANGULO, (todo, fn: string, dentro: string, c?: string, r?: string) => {
      const celda = c && r ? hoja.celdas[Number(r) - 1]?.[columna(c)] : undefined;
      return parecenGrados(c ? celda?.[0] === 'n' && celda[1] : Number(dentro)) ? `${fn}(RADIANS(${dentro}))` : todo;
    }),
  );
  if (puestas.length === 0) return null;
  const aviso = 'SENO, COS y TAN cuentan en radianes. Para grados se escribe, por ejemplo, =SENO(RADIANES(30)).';
  return { aviso, boton: 'Contar en grados', hoja: con(hoja, puestas), etiqueta: 'Contar en grados' };
}

// --- a comma between two values -----------------------------------------------------------------------------------------

const CON_UNO = /(?<![\w.])([A-Z][A-Z\d.]*)\((-?\d+)\.(\d+)\)/g;
/** Functions of two or more values that only cells have. */
const DE_CELDAS = /^(?:COMBINA|PERMUTACIONES|POTENCIA|RESIDUO|MEDIA\.|DESV|VAR)/;

/** Whether a function of cells has no use for one number alone: MCD, MAX, PROMEDIO. */
function quiereVarios(interno: string): boolean {
  const nombre = EN[interno] ?? interno;
  const toma = queToma(nombre.toLowerCase().replaceAll('.', ''));
  return DE_CELDAS.test(nombre) || tomaDatos(toma) || (toma?.minimo ?? 0) > 1;
}

/**
 * ROUND(B2/3.2): something is calculated with the number, and behind the mark stands one digit. Nobody adds 0 nor multiplies
 * by 1, as B2+0 and B2*1 would, and few round to five decimals.
 */
const CON_CUENTA =
  /(?<![\w.])(ROUND(?:UP|DOWN)?|TRUNC|MAX|MIN)\(((?:[^(),"]|\([^()"]*\))+[-+*/^])(?!0\.|(?<=[*/^])1\.)(\d+)\.(\d)\)/g;

/** =MCD(12,18), which is the divisor of 12,18 alone; =REDONDEAR(B2/3,2), which divides by 3,2. */
function dudaDeComa(hoja: HojaCal): Duda | null {
  let [leido, escrito] = ['', ''];
  const separa = (fn: string, antes: string, a: string, b: string): string => {
    const dos = `${fn}(${antes}${a},${b})`;
    leido ||= `${a},${b}`;
    escrito ||= aEspanol(dos);
    return dos;
  };
  const puestas = conFormulas(hoja, (f) =>
    f
      .replace(CON_UNO, (todo, fn: string, a: string, b: string) => (quiereVarios(fn) ? separa(fn, '', a, b) : todo))
      .replace(CON_CUENTA, (todo, fn: string, antes: string, a: string, b: string) =>
        /^M/.test(fn) || Number(b) < 5 ? separa(fn, antes, a, b) : todo,
      ),
  );
  const [una] = puestas;
  if (!una) return null;
  const aviso = `En ${ref(una.c, una.r)}, «${leido}» se leyó como un solo número. Entre dos valores va punto y coma: ${escrito}.`;
  const boton = puestas.length > 1 ? `Separar los valores de ${puestas.length} celdas` : `Es ${escrito}`;
  return { aviso, boton, hoja: con(hoja, puestas), etiqueta: 'Separar los valores con punto y coma' };
}

// --- signs of class, and percentages ------------------------------------------------------------------------------------

/** What is written on a blackboard, and in a cell. */
const DE_PIZARRA: readonly [RegExp, string][] = [
  [/\s*[·×]\s*|(?<=[\d)])\s*x\s*(?=[\d(])/g, '*'],
  [/\s*÷\s*|(?<=\)|(?<![A-Za-z$\d])\d+(?:,\d+)?)\s*:\s*(?=[\d(])/g, '/'],
  [/(?<=\()\s*(\d+(?:,\d+)?)\s*[°º](?=\s*\))/g, 'RADIANES($1)'],
];

function alLeer(formula: string): string | null {
  try {
    return canonica(`=${formula}`);
  } catch {
    return null;
  }
}

/** =3·4, =12:4, =COS(60º): what cannot be read stays as it was typed. */
function dudaDeSignos(hoja: HojaCal): Duda | null {
  let escrita = '';
  const puestas = conFormulas(hoja, (f) => {
    const otra = DE_PIZARRA.reduce((t, [de, a]) => t.replace(de, a), f);
    const leida = otra === f || alLeer(f) !== null ? null : alLeer(otra);
    if (leida !== null) escrita ||= otra;
    return leida ?? f;
  });
  const [una] = puestas;
  if (!una) return null;
  const aviso = `${ref(una.c, una.r)} no se entiende. En una celda se escribe =${escrita}.`;
  return { aviso, boton: 'Escribirlo así', hoja: con(hoja, puestas), etiqueta: 'Escribir los signos de las celdas' };
}

const PARTE = /^(\$?([A-Z]{1,3})\$?(\d+))([+-])(\d+(?:\.\d+)?)%$/;

/** =A1-15%, which takes 0,15 away. */
function dudaDePorcentaje(hoja: HojaCal): Duda | null {
  let aviso = '';
  const puestas = conFormulas(hoja, (f) => {
    const [, celda = '', c = '', r, signo = '', parte = ''] = PARTE.exec(f) ?? [];
    const valor = celda ? hoja.celdas[Number(r) - 1]?.[columna(c)]?.[1] : null;
    if (typeof valor !== 'number' || Math.abs(valor) <= 1) return f;
    const [suma, n] = [signo === '+', parte.replace('.', ',')];
    aviso ||= `${celda}${signo}${n}% ${suma ? 'suma' : 'resta'} ${numeroEntero(Number(parte) / 100)}, no el ${n} % de ${celda}.`;
    return `${celda}*(1${signo}${parte}%)`;
  });
  if (puestas.length === 0) return null;
  return { aviso, boton: 'Contar la parte', hoja: con(hoja, puestas), etiqueta: 'Contar el tanto por ciento' };
}

/** Who has so many formulas has learned how they are written, and would wait for each edit while all are looked through. */
const MAX_FORMULAS = 2000;

function sonMuchas(hoja: HojaCal): boolean {
  let n = 0;
  for (const columnas of formulasDe(hoja.celdas)) n += columnas.length;
  return n > MAX_FORMULAS;
}

/** =m*2, where m is a variable of the worksheet: cells read cells alone. */
export function dudaDeNombre(hoja: HojaCal, esVariable: (nombre: string) => boolean): Duda | null {
  if (sonMuchas(hoja)) return null;
  for (const [r, columnas] of formulasDe(hoja.celdas).entries()) {
    for (const c of columnas) {
      const nombre = lee(hoja.celdas[r]![c]![3]!)
        // names of cells have no capitals of their own
        .faltan.flatMap((n) => [n, n.toLowerCase()])
        .find(esVariable);
      if (nombre) {
        return {
          aviso: `${ref(c, r)} usa «${nombre}», que está en la hoja de trabajo: las celdas solo leen otras celdas. Escribe su valor en una celda y usa esa, por ejemplo A1.`,
        };
      }
    }
  }
  return null;
}

const vistas = new WeakMap<HojaCal, Duda | null>();

function dudaDeLeidas(hoja: HojaCal): Duda | null {
  const todas = leidas(hoja);
  const [primera] = todas;
  if (!primera) return null;
  const { r, c, n, texto, cola, division } = primera;
  const escribe =
    division ?? (cola ? numeroEntero(n) : numeroEntero(Number(n.toExponential().split('e')[0])) + orden(n));
  const aviso = `${ref(c, r)} dice «${texto.trim()}», que es un texto: las fórmulas no lo cuentan. Escribe solo ${escribe}.`;
  // 5 kg and 300 g do not add up as 5 and 300
  if (todas.some((t) => t.cola && t.cola !== todas.find((o) => o.cola)!.cola)) return { aviso };
  const boton = todas.length > 1 ? `Contar los ${todas.length} como números` : `Contar como ${escribe}`;
  return { aviso, boton, hoja: con(hoja, todas), etiqueta: 'Contar textos como números' };
}

const orden = (n: number): string => `E${Number(n.toExponential().split('e')[1])}`;

const dudaNueva = (hoja: HojaCal): Duda | null =>
  dudaDeComa(hoja) ?? dudaDeLeidas(hoja) ?? dudaDeSignos(hoja) ?? dudaDeGrados(hoja) ?? dudaDePorcentaje(hoja);

/** The first text with a number in it that a formula reads, or angles in degrees, and what to write in its place. */
export function dudaDeTexto(hoja: HojaCal): Duda | null {
  if (!vistas.has(hoja)) vistas.set(hoja, sonMuchas(hoja) ? null : dudaNueva(hoja));
  return vistas.get(hoja)!;
}
