/*
 * Turns values and results of the vector engine into what the lab's cards show: numbers with
 * units, as text or as a formula, steps and chips. `opera` changes a failed result into an
 * exception, so its callers go on with a successful one only.
 */
import { TexFmt } from '../../math/formulas/texfmt';
import type { PasoOperacion } from '../../math/vectores/base';
import { type LecturaVector, Vectores } from '../../math/vectores/base';
import { type ChipLab, LabRegion, type PasoLab } from '../../regions/lab';

const { cif, cifTex } = LabRegion;

/** The unit behind a value, in texts and in formulas. */
export const uTxt = (u: string | null): string => (u ? ` ${u}` : '');
export const uT = (u: string | null): string => (u ? Vectores.unidadTex(u) : '');

/** «(3; 4) N». */
export const comp = (v: readonly number[], u: string | null = '', n = 4): string =>
  `(${v.map((x) => cif(x, n)).join('; ')})${uTxt(u)}`;

export const vtex = (v: readonly number[], u: string | null = '', n?: number): string =>
  `(${v.map((x) => cifTex(x, n)).join(',\\ ')})${uT(u)}`;

export const gradosTex = (x: number, n?: number): string => TexFmt.grados(x, n);

/** What the engine wrote of an operation, as steps of the card. */
export const pasosDe = (pasos: readonly PasoOperacion[]): PasoLab[] =>
  pasos.map(({ titulo, txt, tex, nota }) => {
    // A step with a formula keeps its words in the note: text, then title, then the engine's own
    // note, with empty ones left out.
    if (tex) return { tex, nota: [txt, `${titulo}.`, nota].filter(Boolean).join(' ') };
    // The title «Paso 0» is not shown; other titles stand before the text.
    return { txt: titulo === 'Paso 0' ? txt : `${titulo}: ${txt}`, ...(nota && { nota }) };
  });

type Operacion = Parameters<typeof Vectores.opera>[0];

/** An operation of the engine, whose failure is told. */
export function opera<K extends Operacion>(
  tipo: K,
  lista: readonly LecturaVector[],
  nombres?: readonly string[],
): Extract<ReturnType<typeof Vectores.opera<K>>, { ok: true }> {
  const r = Vectores.opera(tipo, lista, nombres ? { nombres } : {});
  if (!r.ok) throw new Error(r.error);
  return r as Extract<typeof r, { ok: true }>;
}

/** The cross product of two vectors of space. */
export function operaCruz(lista: readonly LecturaVector[], nombres?: readonly string[]) {
  // A result can succeed without `valores`; the check turns that into an error and narrows the
  // type for the callers.
  const r = opera('cruz', lista, nombres);
  if (!('valores' in r)) throw new Error('El producto cruz necesita dos vectores del espacio.');
  return r;
}

/**
 * An absent class leaves the key out altogether, instead of storing it as undefined.
 */
export const ficha = (rot: string, tex: string, clase?: string): ChipLab => ({ rot, tex, ...(clase && { clase }) });
export const fichaTxt = (rot: string, txt: string, clase?: string): ChipLab => ({ rot, txt, ...(clase && { clase }) });
