import { registra } from '../../torv';
import { palabras, type Simbolo, versionPara } from './datos';
import { aCanvas, aSVG, type MatrizQR } from './dibuja';
import { enmascara, MASCARAS, penaliza } from './mascaras';
import { plantilla, ponDatos, ponFormato } from './plantilla';
import type { NivelQR } from './tablas';

export interface CodigoQR {
  matriz: MatrizQR;
  /** 1 to 40: how large the symbol is. */
  version: number;
  nivel: NivelQR;
  /** Modules on a side. */
  lado: number;
}

const esNivel = (nivel: unknown): nivel is NivelQR => typeof nivel === 'string' && /^[LMQH]$/.test(nivel);

/** The mask that leaves the symbol easiest to read; of equal ones the first. */
function mejor(base: Simbolo, nivel: NivelQR): Simbolo {
  let elegido = base;
  let menos = Number.POSITIVE_INFINITY;
  for (let m = 0; m < MASCARAS.length; m++) {
    const s = { ...base, celdas: base.celdas.slice() };
    enmascara(s, m);
    ponFormato(s, nivel, m);
    const puntos = penaliza(s);
    if (puntos < menos) [elegido, menos] = [s, puntos];
  }
  return elegido;
}

/** A text as a QR code. An error says so when it is too long for one. */
export function codifica(texto: string, nivelPedido?: string, minVersion = 1): CodigoQR {
  const nivel = esNivel(nivelPedido) ? nivelPedido : 'M';
  const bytes = new TextEncoder().encode(texto);
  const version = versionPara(bytes.length, nivel, Math.max(1, minVersion));
  const base = plantilla(version);
  ponDatos(base, palabras(bytes, version, nivel));
  const { n, celdas } = mejor(base, nivel);
  const matriz = Array.from({ length: n }, (_, i) => [...celdas.subarray(i * n, (i + 1) * n)] as (0 | 1)[]);
  return { matriz, version, nivel, lado: n };
}

export const matriz = (texto: string, nivel?: string): MatrizQR => codifica(texto, nivel).matriz;

export { aCanvas, aSVG };

/** Draws QR codes: `codifica`, then `aCanvas` or `aSVG`. */
export const QR = { codifica, matriz, aCanvas, aSVG };

declare module '../../torv' {
  interface Modulos {
    QR: typeof QR;
  }
}
registra('QR', QR);
