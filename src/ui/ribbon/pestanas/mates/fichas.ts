import { NombresPlantillas, TEMPLATE_FAMILIES } from '../../../../datos/simbolos';
import { conCasillas, pistaHuecos } from '../../../huecos';
import type { CintaPropia, Ficha } from '../../tipos';

export const escribe = (cinta: CintaPropia, latex: string): void =>
  void cinta.app.insertLatex(latex, { source: 'cinta' });

/** The cards of a family of the catalogue. */
export function plantillas(cinta: CintaPropia, familia: string): Ficha[] {
  const items = TEMPLATE_FAMILIES.find((f) => f.id === familia)?.items ?? [];
  return items.map(([label, latex]) => ({
    tex: conCasillas(latex),
    label,
    title: (NombresPlantillas.de(latex) ?? label) + pistaHuecos(latex),
    aria: label,
    run: () => escribe(cinta, latex),
  }));
}
