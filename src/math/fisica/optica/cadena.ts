import { numeroLlano } from '../../../core/comun/texto';
import { type Etapa, enSuSentido, etapa } from './etapa';
import { type ElementoOptico, EPS, type ObjetoEtapa, type ObjetoOptico, type Sentido } from './tipos';

/** Two mirrors that face each other would go on for ever. */
const MAX_ETAPAS = 40;
/** Where the light of an object at infinity begins. */
const LEJOS = -1e15;

/** An element that the light meets; `sSale` is 0 where it stops. */
export interface PasoLuz {
  /** Its place in the list. */
  i: number;
  s: Sentido;
  sSale: Sentido | 0;
}

export type ImagenFinal =
  | { sinElementos: true; infinito?: false }
  | { infinito: true; thSale: number; s: Sentido; sinElementos?: false }
  | { x: number; h: number; s: Sentido; real: boolean; m: number; infinito?: false; sinElementos?: false };

export interface PantallaAlcanzada {
  i: number;
  x: number;
  s: Sentido;
  /** From the screen to the image. */
  desenfoque?: number;
  enfocada?: boolean;
}

export interface Cadena {
  etapas: Etapa[];
  final: ImagenFinal;
  secuencia: PasoLuz[];
  pantalla: PantallaAlcanzada | null;
  avisos: string[];
}

/**
 * The next element on the way of the light. Places are compared, not distances: from infinitely far two lenses are equally
 * distant. What stands on the first element is seen by it.
 */
function siguiente(elementos: readonly ElementoOptico[], x: number, s: Sentido, dejado: number): number {
  let mejor = -1;
  for (const [k, e] of elementos.entries()) {
    if (k === dejado || s * (e.x - x) < (dejado < 0 ? -EPS : 0)) continue;
    if (mejor < 0 || s * (e.x - elementos[mejor]!.x) < 0) mejor = k;
  }
  return mejor;
}

const porDetras = (e: ElementoOptico, s: Sentido): boolean => e.tipo === 'espejo' && (e.hacia === 'izq') === s < 0;

function finalDe(etapas: readonly Etapa[]): ImagenFinal {
  const ultima = etapas.at(-1);
  if (!ultima) return { sinElementos: true };
  const { sSale: s, xImg: x, hImg: h, thSale } = ultima;
  if (thSale !== undefined) return { infinito: true, thSale, s };
  return { x, h, s, real: s * (x - ultima.x) > EPS, m: etapas.reduce((m, e) => m * e.m, 1) };
}

/** Follows the light from element to element, each looking at the image that the one before made. */
export function cadena(elementos: readonly ElementoOptico[], objeto: ObjetoOptico): Cadena {
  const etapas: Etapa[] = [];
  const secuencia: PasoLuz[] = [];
  const avisos = new Set<string>();
  let pantalla: PantallaAlcanzada | null = null;
  let ve: ObjetoEtapa = objeto.infinito
    ? { inf: true, th: -Math.tan(((objeto.angulo ?? 0) * Math.PI) / 180) }
    : { x: objeto.x, h: objeto.h };
  let x = ve.inf ? LEJOS : ve.x;
  let s: Sentido = 1;
  let dejado = -1;
  /** What the last surface left the light in. */
  let medio: number | undefined;

  while (true) {
    const i = siguiente(elementos, x, s, dejado);
    const e = elementos[i];
    if (!e) break;
    if (e.tipo === 'pantalla') {
      pantalla = { i, x: e.x, s };
      secuencia.push({ i, s, sSale: s });
      break;
    }
    if (porDetras(e, s)) {
      secuencia.push({ i, s, sSale: 0 });
      avisos.add(`la luz llega al espejo ${i + 1} por DETRÁS (su cara sin plata) y se detiene ahí`);
      break;
    }
    if (etapas.length === MAX_ETAPAS) {
      avisos.add(
        `la luz rebota más de ${MAX_ETAPAS} veces entre los elementos (dos espejos enfrentados): se corta ahí`,
      );
      break;
    }
    if (e.tipo === 'dioptrio') {
      const { n1, n2 } = enSuSentido(e, s);
      if (medio !== undefined && Math.abs(medio - n1) > 1e-9 * medio) {
        avisos.add(
          `al dioptrio ${i + 1} la luz llega por un medio de índice ${numeroLlano(medio)}, y él empieza en n=${numeroLlano(n1)}: si es el mismo vidrio, escríbele n${s > 0 ? 1 : 2}=${numeroLlano(medio)}`,
        );
      }
      medio = n2;
    }
    const hecha = etapa(e, s, ve, i);
    etapas.push(hecha);
    secuencia.push({ i, s, sSale: hecha.sSale });
    ve = hecha.thSale === undefined ? { x: hecha.xImg, h: hecha.hImg } : { inf: true, th: hecha.thSale };
    x = e.x;
    s = hecha.sSale;
    dejado = i;
  }

  const final = finalDe(etapas);
  if (pantalla && 'x' in final) {
    const desenfoque = final.x - pantalla.x;
    const enfocada = Math.abs(desenfoque) < 1e-4 * Math.max(1, Math.abs(pantalla.x));
    pantalla = { ...pantalla, desenfoque, enfocada };
  }
  return { etapas, final, secuencia, pantalla, avisos: [...avisos] };
}
