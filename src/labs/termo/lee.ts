import { numeroEscrito } from '../../core/comun/bloque';
import { isQuantity } from '../../core/evaluador/valores';
import { Termometria } from '../../math/fisica/termometria';
import type { LabRegion } from '../../regions/lab';

const { CERO_ABS, ESCALAS, aCelsius, deCelsius, lee } = Termometria;

export type IdEscala = keyof typeof ESCALAS;

export const escalaDe = (id: string): (typeof ESCALAS)[IdEscala] =>
  Object.hasOwn(ESCALAS, id) ? ESCALAS[id as IdEscala] : ESCALAS.C;

export interface Temperatura {
  valor: number;
  escala: IdEscala;
  c: number;
  nota?: string;
}

type Lector = Pick<LabRegion, 'val' | 'evalua' | 'numero' | 'numeroEn'>;

/** A field's number in a scale. A temperature of the sheet is converted: 25 °C are no 298 °C. */
export function enEscala(lab: Lector, k: string, escala: string): number {
  const texto = lab.val(k).trim();
  const v = texto && Number.isNaN(numeroEscrito(texto)) ? lab.evalua(texto) : null;
  if (!isQuantity(v) || v.isDimensionless()) return lab.numero(k);
  const K = lab.numeroEn(k, 'K');
  return escala === 'K' ? K : Number(deCelsius(K + CERO_ABS, escala).toPrecision(13));
}

/** The temperature that a field holds: with a scale written behind it, or in the chosen one. */
export function leeTemp(lab: Lector, k: string, ke: string): Temperatura {
  const texto = lab.val(k).trim();
  const elegida = escalaDe(lab.val(ke));
  if (!texto) throw new Error('Escribe una temperatura (por ejemplo 37) y elige su escala.');
  try {
    const { valor, escala } = lee(texto);
    const suya = escala ? ESCALAS[escala] : elegida;
    return {
      valor,
      escala: suya.id,
      c: aCelsius(valor, suya.id),
      ...(suya !== elegida && {
        nota: `Escribiste «${texto}»: manda la escala escrita (${suya.simbolo}), no la elegida en la lista (${elegida.simbolo}).`,
      }),
    };
  } catch (error) {
    const valor = deHoja(lab, k, elegida.id);
    if (valor === null) throw error;
    return { valor, escala: elegida.id, c: aCelsius(valor, elegida.id) };
  }
}

/** What the sheet makes of a text that is no plain temperature; null when it makes nothing. A mass is refused in its words. */
function deHoja(lab: Lector, k: string, escala: IdEscala): number | null {
  try {
    lab.evalua(lab.val(k));
  } catch {
    return null;
  }
  return enEscala(lab, k, escala);
}
