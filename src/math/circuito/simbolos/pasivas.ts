/*
 * Draws four two-terminal symbols as polylines in a frame laid along the segment from A to B. Each
 * function gets its frame from marco, works in coordinates centred on the middle of the segment
 * and maps them to the plane with M.p. The body length it settles on also goes to cables, so that
 * the leads end where the body begins.
 */
import type { P2 } from '../../../kits/plano/tipos';
import { type ConLado, cables, marco, rotulo, type Simbolo } from './marco';

const PICOS = 8;
const VUELTAS = 4;
const PUNTOS_VUELTA = 12;

/** A zigzag of eight peaks. */
export function resistencia(A: P2, B: P2, o: ConLado & { largo?: number; alto?: number } = {}): Simbolo {
  const M = marco(A, B);
  // Capped at the length of the segment, so the leads never have to run backwards.
  const l = Math.min(o.largo ?? 1.6, M.L);
  const a = o.alto ?? 0.16 * l;
  // Each peak stands in the middle of its slot: with l = 1.6 the first two lie at −0.7 and −0.5,
  // at heights 0.256 and −0.256.
  const picos = Array.from({ length: PICOS }, (_, k) => M.p(-l / 2 + ((k + 0.5) * l) / PICOS, k % 2 ? -a : a));
  return {
    cables: cables(M, A, B, l),
    cuerpo: [[M.p(-l / 2, 0), ...picos, M.p(l / 2, 0)]],
    ...rotulo(M, a + 0.28 * l, o.lado),
  };
}

/** Four turns that bulge to the left of the way from A to B. */
export function bobina(A: P2, B: P2, o: ConLado & { largo?: number } = {}): Simbolo {
  const M = marco(A, B);
  const l = Math.min(o.largo ?? 1.6, M.L);
  const r = l / (2 * VUELTAS);
  const vueltas: P2[] = [];
  for (let k = 0; k < VUELTAS; k++) {
    const centro = -l / 2 + r + 2 * r * k;
    for (let j = 0; j <= PUNTOS_VUELTA; j++) {
      // The angle falls from π to 0, so each turn ends at the point where the next begins.
      const angulo = Math.PI - (Math.PI * j) / PUNTOS_VUELTA;
      vueltas.push(M.p(centro + r * Math.cos(angulo), 1.15 * r * Math.sin(angulo)));
    }
  }
  return { cables: cables(M, A, B, l), cuerpo: [vueltas], ...rotulo(M, 1.15 * r + 0.25 * l, o.lado) };
}

export function condensador(A: P2, B: P2, o: ConLado & { hueco?: number; alto?: number } = {}): Simbolo {
  const M = marco(A, B);
  const [g, a] = [o.hueco ?? 0.28, o.alto ?? 0.55];
  return {
    cables: cables(M, A, B, g),
    cuerpo: [-g / 2, g / 2].map((s) => [M.p(s, -a), M.p(s, a)]),
    placas: [M.p(-g / 2, 0), M.p(g / 2, 0)],
    ...rotulo(M, a + 0.35, o.lado),
  };
}

/** The open blade turns 30° to the left of the way from A to B. */
export function interruptor(A: P2, B: P2, o: ConLado & { largo?: number; abierto?: boolean } = {}): Simbolo {
  const M = marco(A, B);
  const l = Math.min(o.largo ?? 0.9, M.L);
  // At 0 the tip of the blade lands exactly on the second terminal.
  const giro = o.abierto ? Math.PI / 6 : 0;
  const eje = M.p(-l / 2, 0);
  return {
    cables: cables(M, A, B, l),
    cuerpo: [[eje, M.p(-l / 2 + l * Math.cos(giro), l * Math.sin(giro))]],
    bornes: [eje, M.p(l / 2, 0)],
    ...rotulo(M, 0.6 * l, o.lado),
  };
}
