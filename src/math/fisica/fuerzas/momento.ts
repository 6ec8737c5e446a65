import type { P2 } from '../../../kits/plano/tipos';
import { cruz3, modulo, R3 } from '../../vectores/base/aritmetica';
import { coma } from './numeros';

export type Giro = 'antihorario' | 'horario' | 'ninguno';

const giroDe = (M: number): Giro => (M > 0 ? 'antihorario' : M < 0 ? 'horario' : 'ninguno');

export interface MomentoPlano {
  ok: true;
  dim: 2;
  /** Positive counterclockwise; 0 when the line of action passes through the pivot. */
  M: number;
  sentido: Giro;
  /** From the pivot to the line of action; null for a null force. */
  brazo: number | null;
  /** The foot of that perpendicular. */
  pie: P2 | null;
  r: P2;
  alineado: boolean;
  porque: string;
}

export type ResultadoMomento =
  | { ok: false; error: string }
  | MomentoPlano
  | { ok: true; dim: 3; M: number[]; modulo: number; r: number[]; brazo: number | null };

const ALINEADO = 'La línea de acción pasa por el pivote: el brazo es cero y no hace girar.';

function enPlano(en: readonly number[], [x, y]: P2, F: readonly number[]): MomentoPlano {
  const [fx, fy] = F as P2;
  const M = x * fy - y * fx;
  const talla = Math.hypot(fx, fy);
  const alineado = Math.abs(M) <= 1e-12 * Math.max(Math.hypot(x, y) * talla, 1e-300);
  const t = talla > 0 ? -(x * fx + y * fy) / talla ** 2 : null;
  const sentido = alineado ? 'ninguno' : giroDe(M);
  return {
    ok: true,
    dim: 2,
    M: alineado ? 0 : M,
    sentido,
    brazo: t === null ? null : Math.abs(M) / talla,
    pie: t === null ? null : [en[0]! + t * fx, en[1]! + t * fy],
    r: [x, y],
    alineado,
    porque: alineado ? ALINEADO : `M = rₓFᵧ − rᵧFₓ = ${coma(M, 3)} (${sentido}: ${M > 0 ? 'positivo' : 'negativo'})`,
  };
}

/** How much a force turns a body about a pivot, and which way. */
export function momento(
  en: readonly number[] | null | undefined,
  F: readonly number[] | null | undefined,
  pivote: readonly number[] = [0, 0],
): ResultadoMomento {
  if (!Array.isArray(en) || !Array.isArray(F)) {
    return { ok: false, error: 'El momento necesita el punto de aplicación y la fuerza.' };
  }
  const P = R3(pivote);
  const r = R3(en).map((x, i) => x - P[i]!);
  const fuerza = R3(F);
  if (![...r, ...fuerza].every(Number.isFinite)) return { ok: false, error: 'El momento necesita números.' };
  if (en.length < 3 && F.length < 3) return enPlano(R3(en), [r[0]!, r[1]!], fuerza);
  const M = cruz3(r, fuerza);
  const talla = modulo(fuerza);
  return { ok: true, dim: 3, M, modulo: modulo(M), r, brazo: talla > 0 ? modulo(M) / talla : null };
}

export interface Aplicada {
  nombre: string;
  /** Without it there is no moment. */
  en?: readonly number[] | null;
  comps: readonly number[];
}

export interface MomentosSumados {
  ok: true;
  lista: (MomentoPlano & { nombre: string })[];
  total: number;
  sentido: Giro;
  equilibrio: boolean;
}

export type ResultadoMomentos = MomentosSumados | { ok: false; error: string };

/** The moments of forces of the plane, and their sum. */
export function momentos(fuerzas: readonly Aplicada[], pivote: readonly number[] = [0, 0]): ResultadoMomentos {
  const lista: MomentosSumados['lista'] = [];
  for (const { nombre, en, comps } of fuerzas) {
    const m = momento(en?.slice(0, 2), comps.slice(0, 2), pivote);
    if (!m.ok) return { ok: false, error: `${nombre}: ${m.error}` };
    if (m.dim === 2) lista.push({ nombre, ...m });
  }
  const suma = lista.reduce((s, m) => s + m.M, 0);
  const tallas = lista.reduce((s, m) => s + Math.abs(m.M), 0);
  const equilibrio = Math.abs(suma) <= 1e-9 * Math.max(tallas, 1e-300);
  const total = equilibrio ? 0 : suma;
  return { ok: true, lista, total, sentido: giroDe(total), equilibrio };
}
