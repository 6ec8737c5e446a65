import { TORV } from '../../../torv';
import type { ProgramaRegion } from '../region';

const DEBAJO = 24;
const ANCHO = 560;
const ALTO_BASE = 60;
const RENGLON = 18;
const DE_MAS = 4;

/** Puts a Python text into a cell of its own under the program, and runs it. */
export async function abreEnCelda(r: ProgramaRegion, code: string): Promise<void> {
  const { App } = TORV;
  const { x, y, h } = { ...r.bounds() };
  const celda = await App?.nuevaRegion(
    'code',
    { code, w: ANCHO, h: ALTO_BASE + RENGLON * (code.split('\n').length + DE_MAS) },
    { x, y: y + h + DEBAJO },
  );
  if (!celda) return;
  App?.sheet.scrollToRegion(celda);
  await (celda as Partial<{ run(): Promise<unknown> }>).run?.();
}
