import { numeroLlano } from '../../../core/comun/texto';
import { type Etapa, enSuSentido, etapa } from './etapa';
import { type Dioptrio, type ElementoOptico, EPS, type ObjetoEtapa, type ObjetoOptico, type Sentido } from './tipos';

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

/** A surface that begins in another medium than the light comes through; null when all is well. */
function avisoMedio(e: Dioptrio, i: number, s: Sentido, medio: number | undefined): string | null {
  const { n1 } = enSuSentido(e, s);
  if (medio === undefined || Math.abs(medio - n1) <= 1e-9 * medio) return null;
  const n = numeroLlano(medio);
  return `al dioptrio ${i + 1} la luz llega por un medio de índice ${n}, y él empieza en n=${numeroLlano(n1)}: si es el mismo vidrio, escríbele n${s > 0 ? 1 : 2}=${n}`;
}

/** The light on its way: where it is, which way it goes, and what it carries. */
interface Luz {
  x: number;
  s: Sentido;
  ve: ObjetoEtapa;
  /** The element just left. */
  dejado: number;
  /** What the last surface left it in. */
  medio?: number;
}

function sale(objeto: ObjetoOptico): Luz {
  if (!objeto.infinito) return { x: objeto.x, s: 1, ve: { x: objeto.x, h: objeto.h }, dejado: -1 };
  return { x: LEJOS, s: 1, ve: { inf: true, th: -Math.tan(((objeto.angulo ?? 0) * Math.PI) / 180) }, dejado: -1 };
}

const tras = (luz: Luz, hecha: Etapa): Luz => ({
  x: hecha.x,
  s: hecha.sSale,
  ve: hecha.thSale === undefined ? { x: hecha.xImg, h: hecha.hImg } : { inf: true, th: hecha.thSale },
  dejado: hecha.idx,
  medio: hecha.n2 ?? luz.medio,
});

function enPantalla({ i, x, s }: PantallaAlcanzada, final: ImagenFinal): PantallaAlcanzada {
  if (!('x' in final)) return { i, x, s };
  const desenfoque = final.x - x;
  return { i, x, s, desenfoque, enfocada: Math.abs(desenfoque) < 1e-4 * Math.max(1, Math.abs(x)) };
}

/** Follows the light from element to element, each looking at the image that the one before made. */
export function cadena(elementos: readonly ElementoOptico[], objeto: ObjetoOptico): Cadena {
  const etapas: Etapa[] = [];
  const secuencia: PasoLuz[] = [];
  const avisos = new Set<string>();
  let pantalla: PantallaAlcanzada | null = null;
  let luz = sale(objeto);
  while (true) {
    const { x, s, ve, dejado, medio } = luz;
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
    const aviso = e.tipo === 'dioptrio' ? avisoMedio(e, i, s, medio) : null;
    if (aviso) avisos.add(aviso);
    const hecha = etapa(e, s, ve, i);
    etapas.push(hecha);
    secuencia.push({ i, s, sSale: hecha.sSale });
    luz = tras(luz, hecha);
  }
  const final = finalDe(etapas);
  return { etapas, final, secuencia, pantalla: pantalla && enPantalla(pantalla, final), avisos: [...avisos] };
}
