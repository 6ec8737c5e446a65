import type { P2 } from '../../../kits/plano/tipos';
import { type ConLado, cables, marco, rotulo, type Simbolo } from './marco';

/** Its long plate, the positive one, on B's side. The signs stay to the left of the way from A to B. */
export function pila(A: P2, B: P2, o: ConLado & { hueco?: number; alto?: number } = {}): Simbolo {
  const M = marco(A, B);
  const [g, larga] = [o.hueco ?? 0.22, o.alto ?? 0.6];
  const corta = 0.5 * larga;
  return {
    cables: cables(M, A, B, g),
    cuerpo: [
      [M.p(-g / 2, -corta), M.p(-g / 2, corta)],
      [M.p(g / 2, -larga), M.p(g / 2, larga)],
    ],
    mas: M.p(g / 2 + 0.28, 0.85 * larga),
    menos: M.p(-g / 2 - 0.28, 0.85 * larga),
    ...rotulo(M, larga + 0.4, o.lado),
  };
}

const EN_CIRCULO = 48;
const EN_ONDA = 24;

/** A circle with a wave across the segment, so that an upright source shows a level ∼. */
export function alterna(A: P2, B: P2, o: ConLado & { radio?: number } = {}): Simbolo {
  const M = marco(A, B);
  const r = o.radio ?? 0.5;
  const circulo = Array.from({ length: EN_CIRCULO + 1 }, (_, j) => {
    const t = (2 * Math.PI * j) / EN_CIRCULO;
    return M.p(r * Math.cos(t), r * Math.sin(t));
  });
  const onda = Array.from({ length: EN_ONDA + 1 }, (_, j) => {
    const parte = -1 + (2 * j) / EN_ONDA;
    return M.p(0.28 * r * Math.sin(Math.PI * parte), 0.6 * r * parte);
  });
  return { cables: cables(M, A, B, 2 * r), cuerpo: [circulo, onda], ...rotulo(M, r + 0.35, o.lado) };
}

/** The sign of the common return, always downwards from its point. */
export function tierra(p: P2, o: { largo?: number; ancho?: number } = {}): { cuerpo: P2[][] } {
  const [l, a] = [o.largo ?? 0.4, o.ancho ?? 0.42];
  const y = p[1] - l;
  const barra = (medio: number, bajo: number): P2[] => [
    [p[0] - medio, y - bajo],
    [p[0] + medio, y - bajo],
  ];
  return { cuerpo: [[p, [p[0], y]], barra(a, 0), barra(0.62 * a, 0.14), barra(0.26 * a, 0.28)] };
}
