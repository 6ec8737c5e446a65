import type { LabRegion } from '../../../regions/lab';

/** What a field holds now, or null: hooks ask while something is being typed. */
export function numeroCampo(lab: LabRegion, k: string, unidad = ''): number | null {
  try {
    return lab.numeroEn(k, unidad, true);
  } catch {
    return null;
  }
}

export const gradosCampo = (lab: LabRegion, k: string): number | null => numeroCampo(lab, k, '°');
