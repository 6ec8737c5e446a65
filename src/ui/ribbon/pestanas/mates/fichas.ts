import { TORV } from '../../../../torv';
import { conCasillas, pistaHuecos } from '../../../huecos';
import type { CintaPropia, Ficha } from '../../tipos';

export const escribe = (cinta: CintaPropia, latex: string): void =>
  void cinta.app.insertLatex(latex, { source: 'cinta' });

/** The cards of a family of the catalogue, which comes after the ribbon: who shows them waits for it. */
export function plantillas(cinta: CintaPropia, familia: string): Ficha[] {
  const items = TORV.TEMPLATE_FAMILIES?.find((f) => f.id === familia)?.items ?? [];
  return items.map(([label, latex]) => ({
    tex: conCasillas(latex),
    label,
    title: (TORV.NombresPlantillas?.de(latex) ?? label) + pistaHuecos(latex),
    aria: label,
    run: () => escribe(cinta, latex),
  }));
}
