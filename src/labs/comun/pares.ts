import { numeroEscrito } from '../../core/comun/bloque';
import { juntaMilesDePares, partirPares } from '../../math/formulas/lectura-llana';
import { LabRegion } from '../../regions/lab';
import { sinCorchetes } from './matriz';

export interface Pares {
  x: number[];
  y: number[];
  /** The line of each pair in the text, from 0. */
  mapa: number[];
}

type Lector = Pick<LabRegion, 'evalua' | 'doc'>;

const COMENTARIO = /^(?:#|\/\/)/;
const CABECERA = /^[\p{L} ]+[,;\t ]+[\p{L} ]+$/u;
const PALABRAS = /[\p{L}_][\p{L}\d_]*/gu;
const EMPIEZA_NUMERO = /(?:^|[\s,;])[-−+]?[.,]?\d/;

/** Names over the columns. The first line may have units too, «Tiempo (s)»; what the sheet defines is data. */
function esCabecera(lab: Lector, linea: string, primera: boolean): boolean {
  if (!CABECERA.test(linea) && !(primera && !EMPIEZA_NUMERO.test(linea))) return false;
  return !(linea.match(PALABRAS) ?? []).some((n) => lab.doc.graph.esVariable(n));
}

/** Plain numbers with a point, which a large cloud under a hand is made of. */
const LLANO = /^([-+]?\d+(?:\.\d+)?(?:e[-+]?\d+)?)(?:,\s+|\s*;\s*|\s+)([-+]?\d+(?:\.\d+)?(?:e[-+]?\d+)?)$/i;

function numero(lab: Lector, texto: string): number {
  const llano = numeroEscrito(texto);
  if (!Number.isNaN(llano)) return llano;
  try {
    return LabRegion.aNumero(lab.evalua(texto));
  } catch {
    return Number.NaN;
  }
}

/**
 * The pairs x, y of a text, one a line: «1.5, 3.2», «1,5; 3,2», «(1, 2)», two columns of a spreadsheet, names of the sheet. With
 * `varios`, a line may hold more of them.
 */
export function leePares(lab: Lector, texto: string, varios = false): Pares {
  const pares: Pares = { x: [], y: [], mapa: [] };
  let primera = true;
  for (const [i, entera] of juntaMilesDePares(texto.replace(/\r\n?/g, '\n')).split('\n').entries()) {
    const linea = sinCorchetes(entera);
    if (!linea || COMENTARIO.test(linea)) continue;
    const [, a, b] = LLANO.exec(linea) ?? [];
    if (a !== undefined && b !== undefined) {
      pares.x.push(Number(a));
      pares.y.push(Number(b));
      pares.mapa.push(i);
      primera = false;
      continue;
    }
    const cabecera = esCabecera(lab, linea, primera);
    primera = false;
    if (cabecera) continue;
    const trozos = (varios ? partirPares : LabRegion.partirLista)(linea);
    const cuantos = trozos.length;
    if (varios ? cuantos % 2 || !cuantos : cuantos !== 2) {
      throw new Error(
        `Renglón ${i + 1}: «${linea}» no es un par x, y. Escribe un par por renglón: 1.5, 3.2 (o 1,5; 3,2 con coma decimal).`,
      );
    }
    const valores = trozos.map((t) => numero(lab, t));
    if (!valores.every(Number.isFinite)) throw new Error(`Renglón ${i + 1}: «${linea}» no es un par de números.`);
    for (let k = 0; k < cuantos; k += 2) {
      pares.x.push(valores[k]!);
      pares.y.push(valores[k + 1]!);
      pares.mapa.push(i);
    }
  }
  return pares;
}
