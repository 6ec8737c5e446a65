import { Document } from '../../core/documento';
import type { Region } from '../../core/documento/tipos';
import type { ServiciosApp } from '../../core/servicios';
import { textoEnCelda } from './busca';

/** A Python cell, as the recipes write into it. */
export type CeldaPython = Region & {
  /** Its code, with what is being written. */
  codigo(): string;
  /** Replaces the code in one step that the cell's own undo takes back. */
  ponCodigo(codigo: string): void;
  run(): unknown;
  pintada(alMenos?: number): Promise<void>;
};

const ANCHO = 560;
const RENGLON = 18;
const MARCO = 60;
/** A cell is seen at least so long before it runs, in ms. */
const ESPERA = 200;

export const hayCeldas = (): boolean => Document.hay('code');

async function ejecuta(celda: Region): Promise<void> {
  const { pintada, run } = celda as Partial<CeldaPython>;
  await pintada?.call(celda, ESPERA);
  run?.call(celda);
}

/** Room for the code and a few lines of what it writes. */
const altoCelda = (codigo: string): number => MARCO + RENGLON * (codigo.split('\n').length + 4);

/** A new cell with the code, which runs. */
export async function enPython(app: ServiciosApp, code: string): Promise<void> {
  const celda = await app.nuevaRegion('code', { code, w: ANCHO, h: altoCelda(code) });
  if (celda) void ejecuta(celda);
}

/** The code goes under what the cell has, and the cell runs. */
export function enCelda(app: ServiciosApp, celda: CeldaPython, receta: string): void {
  celda.ponCodigo(textoEnCelda(celda.codigo(), receta));
  app.sheet.scrollToRegion(celda);
  void ejecuta(celda);
}
