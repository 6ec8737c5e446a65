import type { Campo, Densa } from './tipos';

const esEstado = (u: unknown, largo: number): u is number[] =>
  Array.isArray(u) && u.length === largo && u.every(Number.isFinite);

const avanza = (u: readonly number[], k: readonly number[], h: number): number[] => u.map((y, i) => y + h * k[i]!);

/** The state after one classical Runge-Kutta step; null where the field is not defined on the way. */
export function rk4Paso(F: Campo, x: number, u: readonly number[], h: number): number[] | null {
  const k1 = F(x, u);
  if (!esEstado(k1, u.length)) return null;
  const k2 = F(x + h / 2, avanza(u, k1, h / 2));
  if (!esEstado(k2, u.length)) return null;
  const k3 = F(x + h / 2, avanza(u, k2, h / 2));
  if (!esEstado(k3, u.length)) return null;
  const k4 = F(x + h, avanza(u, k3, h));
  if (!esEstado(k4, u.length)) return null;
  const nuevo = u.map((y, i) => y + (h * (k1[i]! + 2 * k2[i]! + 2 * k3[i]! + k4[i]!)) / 6);
  return esEstado(nuevo, u.length) ? nuevo : null;
}

/** The states at the points of xs, which lead away from x0, with steps of hmax at most. */
export function rk4Denso(F: Campo, x0: number, u0: readonly number[], xs: readonly number[], hmax: number): Densa {
  if (!(hmax > 0)) throw new Error('rk4Denso: el paso máximo hmax debe ser positivo.');
  if (!Array.isArray(u0) || !u0.every(Number.isFinite)) {
    throw new Error('rk4Denso: el estado inicial u0 debe ser un array de números finitos.');
  }
  const r: Densa = { us: [], explota: false, xExplota: null };
  let [x, u]: [number, readonly number[]] = [x0, u0];
  for (const meta of xs) {
    // A gap of three times hmax takes three steps, whatever rounding says.
    const m = Math.max(1, Math.ceil(Math.abs(meta - x) / hmax - 1e-9));
    const h = (meta - x) / m;
    for (let i = 1; i <= m && !r.explota; i++) {
      const nuevo = rk4Paso(F, x, u, h);
      x = i === m ? meta : x + h;
      if (nuevo) u = nuevo;
      else [r.explota, r.xExplota] = [true, x];
    }
    r.us.push(r.explota ? u0.map(() => Number.NaN) : [...u]);
  }
  return r;
}
