import { aliasGriego } from '../../../core/lenguaje/griegas';
import type { Duda, OpcionesPuente, PuenteLatex } from '../../../core/lenguaje/latex';
import { traduce } from './bucle';
import { prepara } from './prepara';
import type { Llamada } from './tipos';

/** Groups inside groups; nobody writes deeper. */
const MAX_HONDURA = 100;
/** Characters that one translation may read again. */
const MAX_GASTO = 6e5;

const AFIRMA = /[^:<>!=]=\s*[^\s=]/;

class DemasiadoLarga extends Error {}

/** The formula field's LaTeX as plain formula text. Never throws: what cannot be read becomes a doubt. */
function aPlano(latex: unknown, opciones: OpcionesPuente = {}): string {
  const dudas: Duda[] = opciones?.dudas ?? [];
  let hondura = 0;
  let gasto = 0;
  const ll: Llamada = {
    unidades: opciones?.unidades === true,
    afirma: AFIRMA.test(String(latex ?? '')),
    duda: (tipo, mensaje, soloEscritura) => {
      if (dudas.some((d) => d.mensaje === mensaje)) return;
      dudas.push({ tipo, mensaje, ...(soloEscritura && { soloEscritura }) });
    },
    gasta: (n) => {
      gasto += n;
      if (gasto > MAX_GASTO) throw new DemasiadoLarga();
    },
    conv: (texto) => {
      ll.gasta(texto.length);
      if (++hondura > MAX_HONDURA) throw new DemasiadoLarga();
      const plano = traduce(texto, ll);
      hondura--;
      return plano;
    },
  };
  try {
    return ll
      .conv(prepara(String(latex ?? '')))
      .replace(opciones?.huecos ? /[^\S\u2009]+/g : /\s+/g, ' ')
      .trim();
  } catch (e) {
    if (!(e instanceof DemasiadoLarga || e instanceof RangeError)) throw e;
    ll.duda(
      'larga',
      'La fórmula es demasiado larga o tiene demasiados grupos unos dentro de otros: pártela en varias.',
    );
    return '';
  }
}

/** The bridge between the formula field and the formula language. */
export const BRVLATEX: PuenteLatex = { aPlano, aliasGriego };

(globalThis as { BRVLATEX?: PuenteLatex }).BRVLATEX = BRVLATEX;
