import type { P2 } from '../../../kits/plano/tipos';
import { modulo } from '../../vectores/base/aritmetica';
import { visible } from './numeros';

/** What the badge of a drawing says. */
export interface Veredicto {
  color: 'verde' | 'ambar' | 'rojo' | 'gris' | 'cian';
  texto: string;
  /** A second line. */
  sub?: string;
}

export interface VeredictoFuerzas extends Veredicto {
  estado?: 'equilibrio' | 'casi' | 'no';
  suma: P2;
  modulo: number;
  /** Against the largest force. */
  relativo: number;
}

const sumaDe = (fuerzas: readonly (readonly number[])[]): P2 => [
  fuerzas.reduce((s, f) => s + (f[0] ?? 0), 0),
  fuerzas.reduce((s, f) => s + (f[1] ?? 0), 0),
];

type Entrada = readonly number[] | { comps?: readonly number[] | null } | null | undefined;

/** Whether the forces of a drawing cancel, measured against the largest of them. */
export function veredicto(entradas: readonly Entrada[], { unidad = '' }: { unidad?: string } = {}): VeredictoFuerzas {
  const fuerzas = entradas.flatMap((f) => {
    const comps = f && 'comps' in f ? f.comps : (f as readonly number[] | null | undefined);
    return Array.isArray(comps) ? [comps as readonly number[]] : [];
  });
  if (!fuerzas.length) return { color: 'gris', texto: 'Sin fuerzas', suma: [0, 0], modulo: 0, relativo: 0 };
  const suma = sumaDe(fuerzas);
  const S = modulo(suma);
  const relativo = S / Math.max(1e-300, ...fuerzas.map((f) => modulo(f.slice(0, 2))));
  const cuanto = `${visible(S, S < 10 ? 2 : 1)}${unidad && ` ${unidad}`}`;
  if (relativo <= 1e-6) {
    return { color: 'verde', estado: 'equilibrio', texto: 'EQUILIBRIO · ΣF = 0', suma, modulo: 0, relativo };
  }
  if (relativo <= 0.03) {
    return { color: 'ambar', estado: 'casi', texto: `CASI · falta ${cuanto} para cerrar`, suma, modulo: S, relativo };
  }
  return { color: 'rojo', estado: 'no', texto: `NO HAY EQUILIBRIO · |ΣF| = ${cuanto}`, suma, modulo: S, relativo };
}

/** The exact components that close the drawing, when a dragged force comes near them. */
export function iman(arrastrada: readonly number[], otras: readonly (readonly number[])[], radio: number): P2 | null {
  if (!Array.isArray(arrastrada) || !(radio > 0)) return null;
  const [x, y] = sumaDe(otras);
  const meta: P2 = [0 - x, 0 - y];
  const mayor = Math.max(0, ...otras.map((f) => modulo(f.slice(0, 2))));
  if (!(modulo(meta) > 1e-12 * mayor)) return null;
  return Math.hypot(arrastrada[0]! - meta[0], arrastrada[1]! - meta[1]) <= radio ? meta : null;
}
