import { numeroEscrito } from '../../core/comun/bloque';
import { type Carga, Electrostatica } from '../../math/fisica/electrostatica';
import { partirPares } from '../../math/formulas/lectura-llana';
import { LabRegion } from '../../regions/lab';

/** A charge in coulombs and metres, and as it was typed: in µC and in the chosen unit. */
export interface CargaLab extends Carga {
  qu: number;
  xu: number;
  yu: number;
}

const MAX = 12;
const TOPE = 1000;
const MICRO = 1e-6;
/** Positions closer than this, beside the size of the whole set, are one. */
const JUNTAS = 1e-9;

/** The numbers of a line, whose charge may have its unit. */
const numerosDe = (trozo: string): number[] =>
  partirPares(trozo.replace(/(?<=\d)\s*[µμu]C(?!\p{L})/u, '')).map(numeroEscrito);

function leeRenglon(trozo: string, renglon: number, f: number): CargaLab {
  const numeros = numerosDe(trozo);
  const [qu = 0, xu = 0, yu = 0] = numeros;
  if (numeros.length !== 3 || !numeros.every(Number.isFinite)) {
    throw new Error(`Renglón ${renglon} («${trozo}»): hacen falta tres números: la carga en µC y su posición x, y.`);
  }
  if (qu === 0) throw new Error(`Renglón ${renglon}: una carga de 0 µC no hace campo; quítala de la lista.`);
  if (Math.abs(qu) > TOPE) throw new Error(`Renglón ${renglon}: la carga tiene que estar entre −1000 y 1000 µC.`);
  return { q: qu * MICRO, x: xu * f, y: yu * f, qu, xu, yu };
}

/** «2,5; 0; 0,3» is one charge: semicolons part numbers there, not charges. */
const UNA = /^\s*[^\s;]+\s*;\s*[^\s;]+\s*;\s*[^\s;]+\s*$/;

/** The charges of a text with «q x y» in each line; `f` is the unit of its distances in metres. */
export function leeCargas(txt: string, f: number): CargaLab[] {
  const lineas = txt.split(/\r?\n/).flatMap((l) => (UNA.test(l) ? l.replace(/\s*;\s*/g, ' ') : l.split(';')));
  const cuantas = lineas.filter((l) => /^\s*[^\s#]/.test(l)).length;
  if (cuantas > MAX) throw new Error(`Como mucho ${MAX} cargas (hay ${cuantas}).`);
  const cargas = lineas.flatMap((linea, i) => {
    const trozo = linea.replace(/[−–]/g, '-').trim();
    return !trozo || trozo.startsWith('#') ? [] : [leeRenglon(trozo, i + 1, f)];
  });
  if (!cargas.length) {
    throw new Error('Escribe al menos una carga: «q x y» en cada renglón (q en µC), o elige una plantilla.');
  }
  const cerca = JUNTAS * Electrostatica.escalaDe(cargas);
  for (const [i, a] of cargas.entries()) {
    const j = cargas.findIndex((b, k) => k > i && Math.hypot(a.x - b.x, a.y - b.y) < cerca);
    if (j < 0) continue;
    throw new Error(
      `Las cargas ${i + 1} y ${j + 1} están en el mismo punto: ahí la fuerza entre ellas no está definida. Separa una.`,
    );
  }
  return cargas;
}

export const escribeCargas = (cs: readonly CargaLab[]): string =>
  cs.map((c) => [c.qu, c.xu, c.yu].map((v) => LabRegion.cifCampo(v, 12)).join(' ')).join('\n');
