/*
 * Analyses an equation typed by hand: the text becomes six coefficients, the coefficients an
 * analysis, and this one gives the window, the chips, the steps and the drawing.
 */
import { Conicas } from '../../math/curvas/conicas';
import type { ResultadoLab } from '../../regions/lab';
import type { ConicasLab } from '.';
import { dibujaConica } from './dibuja';
import { general as ecuacion, ficha } from './ficha';
import { leeEcuacion } from './lee';
import { pasosDe } from './pasos';
import type { Tinta } from './tinta';
import { vistaConica } from './vista';

const VACIA = 'Ningún punto del plano cumple la ecuación: no hay nada que dibujar (y no se dibuja nada parecido).';

export function general(lab: ConicasLab, T: Tinta): ResultadoLab {
  // Trimmed first, so a field with nothing but spaces gets the message with the example.
  const escrita = lab.val('ec').trim();
  if (!escrita) throw new Error('Escribe una ecuación, por ejemplo 9x² + 4y² − 36x + 8y + 4 = 0.');
  const c = leeEcuacion(escrita, lab);
  const R = Conicas.analiza(c);
  // The window depends on the analysis and the drawing on the window, which fixes the order here.
  const vista = vistaConica(R, { margen: 0.5, abierta: 0.6 });
  return {
    resultados: [ecuacion('ecuación general', c), ...ficha(R)],
    pasos: pasosDe(R, c),
    objetos: dibujaConica(R, vista, T, { elementos: lab.val('elem') !== '0' }),
    vista,
    iguales: true,
    ...(R.tipo === 'vacia' && { nota: VACIA }),
  };
}
