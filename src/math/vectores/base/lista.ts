import { numeroEscrito } from '../../../core/comun/bloque';
import type { Unit } from '../../../core/unidades/tipos';
import { dimCero, dimEnPalabras, mismaDim, unidadDe } from './dimension';
import { type Juntadas, juntaComponentes, textoDe } from './junta';
import { leeMagnitud, type Magnitud } from './magnitud';
import { cierre, partePorNivel, sinParentesis } from './texto';
import type { OpLectura } from './tipos';
import { leeUnitarios, parecenUnitarios } from './unitarios';

/** The refusal of a comma that may be decimal or separate. */
export class ComaAmbigua extends Error {}

export interface Lista extends Juntadas {
  /** What separated the components: "" for a single piece, "î" for unit vectors. */
  sep: ';' | ',' | ' ' | '' | 'î';
  avisos: string[];
}

const conPuntoYComa = (texto: string): string => `[${texto.split(/\s*(?:(?<!\d),|,(?!\d))\s*/).join('; ')}]`;

const SOLO_BLANCOS = /^[+\-−]?\d+(?:[.,]\d+)?(?:\s+[+\-−]?\d+(?:[.,]\d+)?)+$/;

/** Where a list is cut: at semicolons, else at commas, else at blanks between numbers. */
function parteComponentes(texto: string): { partes: string[]; sep: Lista['sep'] } {
  const fuera = sinParentesis(texto);
  if (fuera.includes(';')) return { partes: partePorNivel(texto, ';'), sep: ';' };
  // «2,5 4»: blanks part the numbers, so that the comma can only be decimal
  if (SOLO_BLANCOS.test(texto)) return { partes: texto.split(/\s+/), sep: ' ' };
  if (fuera.includes(',')) {
    if (/\d,\d/.test(fuera) && /,\s/.test(fuera)) {
      throw new ComaAmbigua(
        `La coma de «${texto}» es ambigua: puede ser coma decimal o separar componentes. Separe las componentes con punto y coma —${conPuntoYComa(texto)}— o escriba los decimales con punto.`,
      );
    }
    return { partes: partePorNivel(texto, ','), sep: ',' };
  }
  if (/\s/.test(texto) && !/[A-Za-zµΩπ°([{⟨]/.test(texto)) return { partes: texto.split(/\s+/), sep: ' ' };
  return { partes: [texto], sep: '' };
}

/** «1,500» was read 1.5, and may have been meant 1500. */
function avisoMillar(parte: string): string | null {
  const [, enteras, tres] = /^[+-]?([1-9]\d{0,2}),(\d{3})(?!\d|e[+-]?\d|\s*[·×*]\s*10)/i.exec(parte) ?? [];
  if (!enteras) return null;
  const decimales = tres!.replace(/0+$/, '');
  const leido = decimales ? `${enteras},${decimales}` : enteras;
  return `«${parte}» se leyó ${leido} (coma decimal). Si era un millar, escríbalo sin separador: ${enteras}${tres}.`;
}

interface SinCorchetes {
  dentro: string;
  detras: string;
  comun: Unit | null;
  /** [3; 4]·2 N is [6; 8] N. */
  veces: number;
}

/** The list without its brackets, and the number and the unit behind them. */
function sinCorchetes(texto: string): SinCorchetes {
  if (!/^[[({⟨]/.test(texto)) return { dentro: texto, detras: '', comun: null, veces: 1 };
  const fin = cierre(texto, 0);
  if (fin < 0) throw new Error(`Falta cerrar el paréntesis o el corchete en «${texto}».`);
  const detras = texto
    .slice(fin + 1)
    .trim()
    .replace(/^[·*]\s*/, '');
  // «(3 - 1)î + 2ĵ», «(1 + 2) N, 4 N», «(F_1 + F_2)/2»: they are those of its first piece
  if (/[,;+îĵŷẑ]|k̂|x̂|\\hat|^\/\s*[\w.]+$/.test(detras)) return { dentro: texto, detras: '', comun: null, veces: 1 };
  const [, por, unidad = ''] = /^(\d[\d.,]*)\s*[·*]?\s*(.*)$/.exec(detras) ?? [undefined, undefined, detras];
  const comun = unidadDe(unidad);
  if (unidad && !comun) {
    throw new Error(`«${detras}», detrás de las componentes, no es una unidad que yo conozca.`);
  }
  if (comun?.offset) throw new Error('Una temperatura en °C o °F no es la unidad de un vector: escríbala en K.');
  const veces = por === undefined ? 1 : numeroEscrito(por);
  return { dentro: texto.slice(1, fin).trim(), detras: unidad, comun, veces };
}

const enComun = (m: Magnitud, unit: Unit): Magnitud => ({ si: m.si * unit.factor, dim: unit.dim, unit });
const conUnidad = (m: Magnitud): boolean => !dimCero(m.dim) || !!m.unit;

/** A list of components, in brackets or without, each with its unit or all with the one behind them. */
export function leeLista(escrito: string, op: OpLectura = {}): Lista {
  const texto = escrito.trim();
  const entera = sinCorchetes(texto);
  const lista = leeComponentes(texto, entera, op);
  return entera.veces === 1 ? lista : { ...lista, comps: lista.comps.map((x) => x * entera.veces) };
}

function leeComponentes(texto: string, { dentro, detras, comun }: SinCorchetes, op: OpLectura): Lista {
  const unitarios = parecenUnitarios(dentro) ? leeUnitarios(dentro, op) : null;
  if (unitarios) {
    if (comun && unitarios.mags.some(conUnidad)) {
      throw new Error(`«${texto}» lleva la unidad dos veces (dentro y fuera del paréntesis).`);
    }
    const mags = comun ? unitarios.mags.map((m) => enComun(m, comun)) : unitarios.mags;
    return { ...juntaComponentes(mags, unitarios.textos, comun), sep: 'î', avisos: [] };
  }
  const { partes, sep } = parteComponentes(dentro);
  if (partes.some((p) => !p))
    throw new Error(`Hay una componente vacía en «${texto}»: escriba su valor (0 si es cero).`);
  const mags = partes.map((parte) => {
    const m = leeMagnitud(parte, op);
    if (!comun) return m;
    if (!conUnidad(m)) return enComun(m, comun);
    // A name of the sheet may bring the unit along; only a written one comes twice.
    if (m.escrita) throw new Error(`«${texto}» lleva la unidad dos veces: «${parte}» dentro y «${detras}» fuera.`);
    if (!mismaDim(m.dim, comun.dim)) {
      throw new Error(`«${parte}» está ${dimEnPalabras(m.dim, textoDe(m.unit))}, y la unidad de fuera es «${detras}».`);
    }
    return m;
  });
  return {
    ...juntaComponentes(mags, partes, comun),
    sep,
    avisos: sep === ';' ? partes.flatMap((p) => avisoMillar(p) ?? []) : [],
  };
}
