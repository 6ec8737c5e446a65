import type { LabRegion } from '../../../regions/lab';
import type { CampoLab } from '../../../regions/lab/tipos';

/** Fields that show while something holds. */
export const soloSi = <const C extends readonly CampoLab[]>(si: (lab: LabRegion) => boolean, campos: C) =>
  campos.map((c) => ({ ...c, si })) as unknown as C;
