import type { DisenoPagina, Fondo, Hf, Margenes } from '../../core/ajenos';
import type { Meta } from '../../core/documento/tipos';
import { PX_CM } from '../../core/medidas';
import { TORV } from '../../torv';

export const MIN_CM = 5;
/** Widest paper; it may be twice as high. */
export const MAX_CM = 100;
const MAX_ALTO = 200;
const MAX_MARGEN = 100;
/** An inch, in millimetres. */
export const MARGEN = 25.4;

interface Tamano {
  nombre: string;
  /** Upright, in centimetres. */
  w: number;
  h: number;
}

export const TAMANOS: Record<string, Tamano> = {
  carta: { nombre: 'Carta', w: 21.59, h: 27.94 },
  oficio: { nombre: 'Oficio', w: 21.59, h: 35.56 },
  a4: { nombre: 'A4', w: 21, h: 29.7 },
  a3: { nombre: 'A3', w: 29.7, h: 42 },
  a5: { nombre: 'A5', w: 14.8, h: 21 },
  tabloide: { nombre: 'Tabloide', w: 27.94, h: 43.18 },
  personalizado: { nombre: 'Personalizado', w: 21.59, h: 27.94 },
  libre: { nombre: 'Lienzo libre', w: 21.59, h: 27.94 },
};

/** The paper pattern and what older sheets call it. */
export const FONDOS = [
  { id: 'liso', nombre: 'Liso', icono: 'fa-regular fa-file', grid: 'ninguna' },
  { id: 'cuadricula', nombre: 'Cuadriculado', icono: 'fa-solid fa-table-cells', grid: 'cuadricula' },
  { id: 'rayado', nombre: 'Rayado', icono: 'fa-solid fa-bars', grid: 'ninguna' },
  { id: 'puntos', nombre: 'Puntos', icono: 'fa-solid fa-braille', grid: 'puntos' },
  { id: 'isometrico', nombre: 'Isométrico', icono: 'fa-solid fa-cube', grid: 'ninguna' },
  { id: 'milimetrado', nombre: 'Milimetrado', icono: 'fa-solid fa-ruler-combined', grid: 'milimetrada' },
  { id: 'ingenieria', nombre: 'Ingeniería', icono: 'fa-solid fa-compass-drafting', grid: 'ninguna' },
  { id: 'polar', nombre: 'Polar', icono: 'fa-solid fa-bullseye', grid: 'ninguna' },
];

const LADOS = ['arriba', 'abajo', 'izq', 'der'] as const;
const RE_COLOR = /^#[0-9a-f]{6}$/i;

type Crudo = Record<string, unknown>;
const objeto = (v: unknown): Crudo => (typeof v === 'object' && v !== null ? (v as Crudo) : {});

/** A finite number within bounds, rounded to so many decimals; anything else is the default. */
export function acota(v: unknown, min: number, max: number, def: number, decimales = 3): number {
  const n = typeof v === 'number' && Number.isFinite(v) ? v : def;
  return Number(Math.min(max, Math.max(min, n)).toFixed(decimales));
}

/** Its size follows the table, not the record. */
const esFijo = (tamano: string): boolean =>
  Object.hasOwn(TAMANOS, tamano) && tamano !== 'personalizado' && tamano !== 'libre';

const estiloGrid = (id: string): string => FONDOS.find((f) => f.id === id)?.grid ?? 'ninguna';

/** Header and footer live through a build without the module that knows them. */
function cabecera(hf: unknown): DisenoPagina['hf'] {
  if (typeof hf !== 'object' || hf === null) return undefined;
  return TORV.EncabezadoPie?.sanea(hf) ?? (hf as Hf);
}

function limpiaPagina(crudo: unknown, antigua: unknown): DisenoPagina {
  const p = objeto(crudo);
  const existe = (t: unknown): t is string => typeof t === 'string' && Object.hasOwn(TAMANOS, t);
  const tamano = [p.tamano, antigua].find(existe) ?? 'carta';
  const fijo = esFijo(tamano);
  const { w, h } = TAMANOS[tamano]!;
  const margenes = objeto(p.margenes);
  const hf = cabecera(p.hf);
  const numero = objeto(hf?.num).activo;
  return {
    tamano,
    orientacion: p.orientacion === 'apaisada' ? 'apaisada' : 'vertical',
    anchoCm: acota(fijo ? w : p.anchoCm, MIN_CM, MAX_CM, w),
    altoCm: acota(fijo ? h : p.altoCm, MIN_CM, MAX_ALTO, h),
    margenes: Object.fromEntries(
      LADOS.map((l) => [l, acota(margenes[l], 0, MAX_MARGEN, MARGEN, 2)]),
    ) as unknown as Margenes,
    numeracion: typeof numero === 'boolean' ? numero : p.numeracion !== false,
    saltos: p.saltos !== false,
    ...(hf && { hf }),
  };
}

function limpiaFondo(crudo: unknown, grid: unknown): Fondo {
  const f = objeto(crudo);
  const conocido = FONDOS.find((x) => x.id === f.id) ?? FONDOS.find((x) => x.grid === grid);
  return {
    id: conocido?.id ?? 'cuadricula',
    paso: acota(f.paso, 4, 200, 24),
    color: typeof f.color === 'string' && RE_COLOR.test(f.color) ? f.color : null,
    opacidad: acota(f.opacidad, 0.05, 1, 1),
  };
}

export interface Registros {
  pagina: DisenoPagina;
  fondo: Fondo;
}

/** Records that `normaliza` made: nothing to clean in them. */
const limpios = new WeakSet<object>();

/** Both records of a sheet's settings, cleaned only when they came from elsewhere. */
export function registrosDe(meta: Meta): Registros {
  const pagina = meta.pagina as DisenoPagina;
  const fondo = meta.fondo as Fondo;
  return pagina && fondo && limpios.has(pagina) && limpios.has(fondo) ? { pagina, fondo } : normaliza(meta);
}

/** Brings both records of a sheet's settings into shape, and the keys that older versions read. */
export function normaliza(meta: Meta): Registros {
  const pagina = limpiaPagina(meta.pagina, meta.page);
  const fondo = limpiaFondo(meta.fondo, meta.grid);
  meta.pagina = pagina;
  meta.fondo = fondo;
  meta.page = pagina.tamano === 'libre' || pagina.tamano === 'a4' ? pagina.tamano : 'carta';
  meta.grid = estiloGrid(fondo.id);
  limpios.add(pagina).add(fondo);
  return { pagina, fondo };
}

/** The page as it lies on the screen: in centimetres and in paper pixels. */
export function medidas({ anchoCm, altoCm, orientacion }: DisenoPagina) {
  const [w, h] = orientacion === 'apaisada' ? [altoCm, anchoCm] : [anchoCm, altoCm];
  return { w, h, wpx: Math.round(w * PX_CM), hpx: Math.round(h * PX_CM) };
}

export const margenesPx = ({ margenes }: DisenoPagina): Margenes =>
  Object.fromEntries(LADOS.map((l) => [l, Math.round((margenes[l] * PX_CM) / 10)])) as unknown as Margenes;

/** A copy of its own. The header and footer hold pictures and are never changed in place: they go by reference. */
export const copia = <T extends { hf?: Hf }>({ hf, ...resto }: T): T =>
  ({ ...structuredClone(resto), ...(hf && { hf }) }) as T;

/** The record after a patch; one margin may change alone. */
export function mezcla(antes: DisenoPagina, parche: ParchePagina): DisenoPagina {
  const despues = copia({ ...antes, ...parche, margenes: { ...antes.margenes, ...parche.margenes } });
  const { hf } = despues;
  if (parche.numeracion === undefined || parche.hf || !hf?.num) return despues;
  return { ...despues, hf: { ...hf, num: { ...hf.num, activo: parche.numeracion } } };
}

export type ParchePagina = Partial<Omit<DisenoPagina, 'margenes'>> & { margenes?: Partial<Margenes> };

/** The standard size that a paper of another width was made from: the one that shares its other side. */
export function tamanoEstandar({ anchoCm, altoCm, orientacion }: DisenoPagina): string {
  const igual = ([, t]: [string, Tamano]): boolean => (orientacion === 'apaisada' ? t.w === anchoCm : t.h === altoCm);
  return Object.entries(TAMANOS).find(igual)?.[0] ?? 'carta';
}
