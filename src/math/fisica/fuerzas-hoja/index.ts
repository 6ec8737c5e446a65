import type { FilasDeBloques } from '../../../core/ajenos';
import { nombreUnico } from '../../../core/grafo/nombres';
import { isUnit } from '../../../core/unidades/registro';
import { registra } from '../../../torv';
import { mismaDim, unidadDe } from '../../vectores/base/dimension';
import type { Modelo } from '../../vectores/base/modelo';
import { Contexto } from '../../vectores/hoja/contexto';
import { nombreDe, plano } from '../../vectores/hoja/nombre';
import { tipoDe } from '../fuerzas/plantillas';
import type { TipoFisica } from '../fuerzas/tipos';
import { cadena } from './cadena';
import type { Encargo, Escrito, FuerzaHoja } from './comun';
import { equilibrio } from './equilibrio';
import { momento } from './momento';
import { FALTAN, relativa } from './relativa';
import { rozamiento } from './rozamiento';

const ESCRIBE: Readonly<Record<TipoFisica, (e: Encargo) => Escrito>> = {
  equilibrio,
  rozamiento,
  momento,
  relativa,
  cadena,
};

export interface OpcionesFisica {
  /** By vector id: what the region reads, in SI units. */
  valores: Readonly<Record<string, { comps: readonly number[]; unidad: string } | undefined>>;
  /** Names that the rest of the sheet defines. */
  ocupados?: Iterable<string>;
}

export type BloqueFisica =
  | { ok: false; error: string }
  | {
      ok: true;
      tipo: TipoFisica;
      filas: FilasDeBloques;
      /** What the engine answered. */
      resultado: object;
      definidos: string[];
      /** Ends every new name, when the sheet already used some of them. */
      sufijo: string;
    };

const SUFIJOS = ['', 'b', 'c', 'd', 'e'];

const ESPERADA = { relativa: 'm/s', fuerza: 'N' };

/** Those that can be added: of the magnitude of the first force, or velocity. The drawing leaves out the rest too. */
function sumables(fuerzas: readonly FuerzaHoja[], tipo: TipoFisica, valores: OpcionesFisica['valores']): FuerzaHoja[] {
  const dim = (f: FuerzaHoja) => unidadDe(valores[f.v.id]?.unidad ?? '')?.dim ?? null;
  const { dim: buscada } = unidadDe(tipo === 'relativa' ? ESPERADA.relativa : ESPERADA.fuerza)!;
  const primera = fuerzas.find((f) => mismaDim(dim(f), buscada)) ?? fuerzas[0];
  return fuerzas.filter((f) => mismaDim(dim(f), dim(primera!)));
}

/** The forces on show, each with its name in the sheet; a text when one has none, or no value. */
function fuerzasDe(m: Pick<Modelo, 'vectores'>, valores: OpcionesFisica['valores']): FuerzaHoja[] | string {
  const todas = m.vectores
    .filter((v) => !v.oculto)
    .map((v) => {
      const leido = valores[v.id];
      const n = nombreDe(v.deHoja ? v.valor || v.nombre : v.nombre, 'vec');
      const [x, y] = leido?.comps ?? [];
      return n && !isUnit(plano(n)) && x !== undefined && y !== undefined
        ? { v, n, comps: [x, y] as [number, number] }
        : v;
    });
  const malas = todas.flatMap((f) => ('n' in f ? [] : [f.nombre || '?']));
  return malas.length
    ? `Hay fuerzas sin un valor que se entienda (${malas.join(', ')}).`
    : todas.filter((f): f is FuerzaHoja => 'n' in f);
}

/** The drawn problem solved in five steps, as rows for the sheet whose formulas read the drawn forces. */
function bloque(m: Pick<Modelo, 'vectores' | 'fisica'>, { valores, ocupados = [] }: OpcionesFisica): BloqueFisica {
  if (!m.vectores.length || !m.fisica) return { ok: false, error: 'No hay fuerzas en el dibujo.' };
  const { fisica } = m;
  const tipo = tipoDe(fisica);
  // The boat and its river are the first two, whatever else is drawn.
  const legibles = fuerzasDe(tipo === 'relativa' ? { vectores: m.vectores.slice(0, 2) } : m, valores);
  if (typeof legibles === 'string') return { ok: false, error: tipo === 'relativa' ? FALTAN : legibles };
  const fuerzas = sumables(legibles, tipo, valores);
  const unidad = valores[fuerzas[0]?.v.id ?? '']?.unidad ?? '';
  const k = unidadDe(unidad)?.factor ?? 1;
  const tomados = new Set([...ocupados].map(nombreUnico));
  const propios = fuerzas.map((f) => plano(f.n));
  for (const sufijo of SUFIJOS) {
    const cx = new Contexto(propios, sufijo);
    const escrito = ESCRIBE[tipo]({ fisica, fuerzas, unidad, k, cx });
    if (!escrito.ok) return escrito;
    const libre = !cx.definidos.some((n) => tomados.has(n));
    if (libre || sufijo === SUFIJOS.at(-1)) return { ...escrito, tipo, definidos: cx.definidos, sufijo };
  }
  return { ok: false, error: 'No quedan nombres libres en la hoja.' };
}

export const VectoresFisicaHoja = { bloque };

declare module '../../../torv' {
  interface Modulos {
    VectoresFisicaHoja: typeof VectoresFisicaHoja;
  }
}
registra('VectoresFisicaHoja', VectoresFisicaHoja);
