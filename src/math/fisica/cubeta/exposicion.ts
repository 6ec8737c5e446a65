const VUELTA = 2 * Math.PI;

/** A screen that is exposed like a film, over whole cycles of the wave: neither the pace nor the frames matter. */
export interface Exposicion {
  /** The field down the screen, for a piece of the cycle. */
  suma(columna: ArrayLike<number>, dth: number): void;
  media(): Float64Array;
  ciclos(): number;
  /** How much of the present cycle is done. */
  fraccion(): number;
  reinicia(): void;
}

export function Exposicion(n: number): Exposicion {
  const [total, actual] = [new Float64Array(n), new Float64Array(n)];
  let [peso, ciclos] = [0, 0];
  const anota = (sumas: Float64Array, columna: ArrayLike<number>, w: number): void => {
    for (let j = 0; j < n; j++) sumas[j]! += columna[j]! * columna[j]! * w;
  };
  return {
    suma(columna, dth) {
      if (!(dth > 0 && dth < Number.POSITIVE_INFINITY)) return;
      const falta = VUELTA - peso;
      if (dth < falta - 1e-12) {
        anota(actual, columna, dth);
        peso += dth;
        return;
      }
      // It ends the present cycle, may fill others, and begins a new one.
      anota(actual, columna, falta);
      const enteros = Math.floor(Math.max(0, dth - falta) / VUELTA + 1e-12);
      for (let j = 0; j < n; j++) total[j]! += actual[j]!;
      anota(total, columna, enteros * VUELTA);
      ciclos += 1 + enteros;
      peso = Math.max(0, dth - falta - enteros * VUELTA);
      actual.fill(0);
      anota(actual, columna, peso);
    },
    media() {
      const [sumas, p] = ciclos ? [total, ciclos * VUELTA] : [actual, peso];
      return p > 0 ? sumas.map((v) => v / p) : new Float64Array(n);
    },
    ciclos: () => ciclos,
    fraccion: () => peso / VUELTA,
    reinicia() {
      total.fill(0);
      actual.fill(0);
      [peso, ciclos] = [0, 0];
    },
  };
}
