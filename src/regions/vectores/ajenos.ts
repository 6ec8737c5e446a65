import type { P2, TramoObstaculo } from '../../kits/plano/tipos';
import type { Lectura, Modelo, OperacionVector, Vector, Vista } from '../../math/vectores/base/modelo';
import type { ResultadoVectores } from '../../math/vectores/resultados/tipos';
import type { OpcionesTikz } from '../../math/vectores/tikz/tipos';
import { TORV } from '../../torv';
import { traeArchivo } from '../base/carga';
import type { VectoresRegion } from './region';
import type { GestoVector, MapaPlano, OpcionesVectores } from './tipos';

/** Where the plan of labels puts that of an operation's item; null leaves the place to the painter. */
export type SitioDeRotulo = (opId: string, k: number) => { c: P2 | null; omitido: boolean; alfa: number } | null;

/** What the region asks of its further modules, each under its name in the registry. Any of them may be missing. */
interface Ajenos {
  VectoresResultados: {
    todas(m: Modelo, op: Partial<OpcionesVectores>): ResultadoVectores[];
  };
  VectoresResolver: {
    abreMenu(r: VectoresRegion, boton: HTMLElement): void;
    anade(r: VectoresRegion, o: Omit<OperacionVector, 'id' | 'color'>): OperacionVector | null;
    escribe(r: VectoresRegion, ops?: readonly string[], enLugarDe?: readonly string[]): string[];
    /** What it answers paints the labels. */
    dibuja(
      ctx: CanvasRenderingContext2D,
      resultados: readonly ResultadoVectores[],
      M: MapaPlano,
      op: { papel: string; vista: Vista; rotulos: SitioDeRotulo },
    ): () => void;
  };
  VectoresTablaUI: { monta(r: VectoresRegion): void };
  VectoresTikz: { tex(m: Modelo, op: OpcionesTikz): string };
  Vectores3D: { aPlano(m: Modelo, lecturas: Record<string, Lectura>): { modelo: Modelo; avisos: string[] } };
  Vectores3DUI: {
    monta(r: VectoresRegion): void;
    desmonta(r: VectoresRegion): void;
  };
  VectoresFisicaUI: {
    colaPoligono(r: VectoresRegion, v: Vector): P2 | null;
    colaMontaje(r: VectoresRegion, v: Vector): P2 | null;
    bloqueaArrastre(r: VectoresRegion, g: GestoVector): boolean;
    /** The components that bring equilibrium, when a dragged tip comes near. */
    iman(r: VectoresRegion, id: string, comps: number[], M: MapaPlano): P2 | null;
    /** Where the tail goes when a tip is dragged to a point of the plane; null: it stays. */
    colaPara(r: VectoresRegion, v: Vector, punta: P2): P2 | null;
    /** What of the set-up can be dragged at a pixel: the answer moves it to a point of the plane. */
    tirador(r: VectoresRegion, M: MapaPlano, px: P2, radio: number): ((mundo: P2, px: P2) => void) | null;
    /** Brings what a drag has taken out of the view back into it. */
    asegura(r: VectoresRegion): void;
    /** Fits the view to a scene that has its own way of standing in it; false when it has none. */
    encuadra(r: VectoresRegion): boolean;
    fuerzasEscala(r: VectoresRegion, M: MapaPlano): { F: number; tapa: number }[];
    /** What of a rope set-up a fitted view shows, in units of the plane. */
    puntosMontaje(r: VectoresRegion): P2[];
    /** Lines that the names of the vectors keep away from. */
    estorbos(r: VectoresRegion, M: MapaPlano): TramoObstaculo[];
    dibujaFondo(ctx: CanvasRenderingContext2D, r: VectoresRegion, M: MapaPlano, papel: string): void;
    dibujaEncima(ctx: CanvasRenderingContext2D, r: VectoresRegion, M: MapaPlano, papel: string): void;
    /** What the badge says; empty without physics. */
    enPalabras(r: VectoresRegion): string;
    abreMenu(r: VectoresRegion, boton: HTMLElement): void;
    /** Writes the solution below the region, in the place of some lines or of none. */
    escribe(r: VectoresRegion, enLugarDe?: readonly string[]): string[] | null;
  };
}

/** A further module, once it is loaded. */
export const ajeno = <K extends keyof Ajenos>(nombre: K): Ajenos[K] | undefined =>
  (TORV as unknown as Partial<Ajenos>)[nombre];

/** Each folder of them comes as a file of its own, and registers itself. */
const ARCHIVOS = {
  ...import.meta.glob(['./operar/index.ts', './tabla/index.ts', './fisica/index.ts', './espacio/index.ts']),
  ...import.meta.glob('../../math/vectores/tikz/index.ts'),
};
const RUTAS = {
  operar: './operar/index.ts',
  tabla: './tabla/index.ts',
  fisica: './fisica/index.ts',
  espacio: './espacio/index.ts',
  tikz: '../../math/vectores/tikz/index.ts',
};

export type Modulo = keyof typeof RUTAS;

/** Whether this version has it: what it lacks shows no button. */
export const hay = (m: Modulo): boolean => RUTAS[m] in ARCHIVOS;

/** Brings a module; false when it did not come. */
export async function trae(m: Modulo): Promise<boolean> {
  const importa = ARCHIVOS[RUTAS[m]];
  if (!importa) return false;
  try {
    return await traeArchivo(`regions/vectores/${m}`, importa);
  } catch {
    return false;
  }
}

/** The modules that every region shows. */
const DE_TODAS = (['operar', 'tabla'] as const).filter(hay);

export const traeLosDeTodas = (): Promise<boolean[]> => Promise.all(DE_TODAS.map(trae));
