import type { Ambito, Contexto } from '../../core/evaluador/contexto';
import { type Matrix, type Valor, vec } from '../../core/evaluador/valores';
import { nombreUnico } from '../../core/grafo/nombres';
import { BUILTIN_FUNCTIONS } from '../../core/lenguaje/funciones';
import { quantity, scalar } from '../../core/unidades/magnitud';
import { recuerda } from '../../core/unidades/memo';
import { type Hoja, lecturasDe, valor } from '../../math/formulas/lectura-llana';
import { dimCero, mismaDim, unidadDe } from '../../math/vectores/base/dimension';
import type { Lectura, Modelo, Vector } from '../../math/vectores/base/modelo';
import type { OpInterpreta } from '../../math/vectores/tarjeta';
import { TarjetaVector as T } from '../../math/vectores/tarjeta';
import type { Leido } from './tipos';

/** By id or name: a vector may be called `constructor`. */
export const mapaVacio = <V>(): Record<string, V> => Object.create(null) as Record<string, V>;

export const textoDe = (v: Vector): string => (v.deHoja ? v.valor || v.nombre : v.valor);

export const esFuncion = (n: string): boolean => BUILTIN_FUNCTIONS.has(n);

/** The names that a region gives the sheet, each with its vector. Of two equal ones the first counts. */
export function nombresPropios(vectores: readonly Vector[]): Map<string, Vector> {
  const propios = new Map<string, Vector>();
  for (const v of vectores) {
    const r = v.deHoja ? null : T.nombreValido(v.nombre);
    if (r?.ok && !propios.has(r.nombre)) propios.set(r.nombre, v);
  }
  return propios;
}

const DEL_PLANO = 'Es un vector del plano: en el espacio vale con z = 0.';

/** Reads a text in a region's mode: in space a plane vector counts with z = 0. */
export function interpretaEn(modo: Modelo['modo'], texto: string, op: Omit<OpInterpreta, 'dim'> = {}): Lectura {
  const r = T.interpreta(texto, { ...op, dim: modo === '3d' ? 3 : 2 });
  if (r.ok || modo === '2d') return r;
  const plana = T.interpreta(texto, { ...op, dim: 2 });
  if (!plana.ok) return r;
  const comps = [...plana.comps, 0];
  const legible = T.legible(comps, plana.unidad);
  return { ...plana, comps, legible, delPlano: true, avisos: [...plana.avisos, DEL_PLANO] };
}

export interface Lugar {
  ambito: Ambito;
  ctx?: Contexto;
  hoja: Hoja;
}

/** Reads pieces of a text through the sheet. `propios`: names that the piece must not use. */
export function lectorDe({ ambito, ctx, hoja }: Lugar, propios?: ReadonlySet<string>) {
  return (texto: string, unidad?: string): Valor => {
    if (propios?.size) {
      const suyo = [...lecturasDe([[texto, []]], hoja).reads].find((n) => propios.has(nombreUnico(n)));
      if (suyo) {
        throw new Error(
          `usa ${suyo}, que es un vector de esta misma región: para sumarlo o multiplicarlo está «Operar»; aquí escriba las componentes.`,
        );
      }
    }
    return valor(texto, { ambito, ctx, hoja, unidad });
  };
}

function enColumna({ comps, unidad }: Extract<Lectura, { ok: true }>): Matrix {
  return vec(comps.map((c) => (unidad ? quantity(c, unidad) : scalar(c))));
}

export interface Evaluado {
  lect: Record<string, Lectura>;
  errores: { id?: string; texto: string }[];
}

/** What the region gives the sheet: each name's vector, or why it has none. */
export interface ParaLaHoja {
  valores: Record<string, Valor>;
  fallos: Record<string, string>;
}

/** Reads every vector. One that fails keeps no other from its value. */
export function evaluaTodos({ modo, vectores }: Modelo, lugar: Lugar): Evaluado & ParaLaHoja {
  const lect = mapaVacio<Lectura>();
  const errores: Evaluado['errores'] = [];
  const valores: Record<string, Valor> = {};
  const fallos: Record<string, string> = {};
  const propios = nombresPropios(vectores);
  const unicos = new Set([...propios.keys()].map(nombreUnico));
  for (const v of vectores) {
    const lee = lectorDe(lugar, v.deHoja ? undefined : unicos);
    const r = interpretaEn(modo, textoDe(v), { lee, formula: v.deHoja });
    lect[v.id] = r;
    const quien = v.nombre || 'Un vector sin nombre';
    const nombre = T.plano(v.nombre);
    const falla = (texto: string): void => {
      errores.push({ id: v.id, texto });
      if (propios.get(nombre) === v) fallos[nombre] = texto;
    };
    if (!r.ok) falla(`${quien}: ${r.error}`);
    if (!r.ok || v.deHoja) continue;
    const bueno = T.nombreValido(v.nombre, { esFuncion });
    if (!bueno.ok) {
      lect[v.id] = { ...r, nombreMalo: bueno.error };
      falla(bueno.error);
    } else if (propios.get(bueno.nombre) !== v) {
      falla(`Hay dos vectores llamados ${bueno.nombre}: cambie el nombre de uno (doble clic sobre él).`);
    } else {
      valores[bueno.nombre] = enColumna(r);
    }
  }
  return { lect, errores, valores, fallos };
}

/** A unit's dimension and size; the texts are few and come again at every frame. */
const medidaDe = recuerda((unidad: string) => {
  const u = unidadDe(unidad);
  return { unidad, dim: dimCero(u?.dim) ? null : u!.dim, factor: u?.factor ?? 1 };
});

/** From the unit as written to SI. */
export const factorDe = (unidad: string): number => medidaDe(unidad).factor;

/**
 * Every vector with its components in the unit in which its magnitude is drawn: that of the axes, else that of the first
 * vector that can be read. So 1 km is longer than 5 m.
 */
export function enComun(m: Modelo, lect: Readonly<Record<string, Lectura>>): Leido[] {
  const comunes = [medidaDe(m.vista.unidadEje)];
  return m.vectores.map((v) => {
    const r = lect[v.id] ?? null;
    if (!r?.ok) return { v, r, comps: null, comun: '', f: 1 };
    const suya = medidaDe(r.unidad);
    let comun = comunes.find((c) => mismaDim(c.dim, suya.dim));
    if (!comun) {
      comun = suya;
      comunes.push(suya);
    }
    const f = suya.factor / comun.factor;
    return { v, r, comps: f === 1 ? r.comps : r.comps.map((c) => c * f), comun: comun.unidad, f };
  });
}
