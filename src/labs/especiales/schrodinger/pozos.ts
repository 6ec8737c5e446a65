import { biseca } from '../../../core/numerico/ceros';
import type { Pozo } from '../../../math/calculo/funciones-especiales';
import { exacto } from '../../comun';
import type { EspecialesLab } from '..';

/** Lengths and energies as the fields have them. */
export interface Unidades {
  /** 2m/ħ² */
  c: number;
  x: string;
  E: string;
}

/** An electron: 2m/ħ² in 1/(eV·nm²). */
const ELECTRON = 26.246842396;

export const UNIDADES: Readonly<Record<'naturales' | 'electron', Unidades>> = {
  naturales: { c: 2, x: '', E: '' },
  electron: { c: ELECTRON, x: ' nm', E: ' eV' },
};

export interface Caso {
  pozo: Omit<Pozo, 'N' | 'c'>;
  tex: string;
  /** The levels, where there is a formula for them, n from 0. */
  exacta?: { E(n: number): number; tex: string; nota?: string };
  /** From here on nothing is bound. */
  tope?: number;
  /** How many levels there are below it. */
  ligados?: number;
  /** Drawn beside the walls of a box. */
  paredes?: true;
}

const positivo = (lab: EspecialesLab, k: 'sL' | 'sV' | 'sk'): number => {
  const x = lab.numero(k);
  if (!(x > 0)) throw new Error(`«${lab.rotDe(k)}» tiene que ser positivo.`);
  return x;
};

/** Intervals of the grid. */
export const MALLA = 900;

/**
 * How far the window of a well reaches beyond its walls, about `aire`. They come to stand halfway between two points of the
 * grid: anywhere else its error would change with their place, and could not be told from a second grid.
 */
function haciaFuera(L: number, aire: number): number {
  const dentro = 2 * Math.floor((MALLA * L) / (L + 2 * aire) / 2) + 1;
  return (((MALLA - dentro) / 2) * L) / dentro;
}

/** A weakly bound wave reaches further than a grid that sees the well. */
const FUERA_MAX = 40;

/** √(V₀) in units of the well: every quarter turn of it holds one level more. */
const fondo = (L: number, V0: number, c: number): number => (Math.sqrt(c * V0) * L) / 2;
const ligados = (L: number, V0: number, c: number): number => Math.ceil(fondo(L, V0, c) / (Math.PI / 2));

/** The n-th level of a well with walls of height V0, from how its waves join at the wall. */
function nivelFinito(n: number, L: number, V0: number, c: number): number {
  const z0 = fondo(L, V0, c);
  // even waves are cosines inside, odd ones sines: both end in z = n·π/2 + arctan(κ/k)
  const g = (z: number): number => z - (n * Math.PI) / 2 - Math.atan(Math.sqrt(Math.max(0, z0 * z0 - z * z)) / z);
  const z = biseca(g, Math.max((n * Math.PI) / 2, 1e-12 * z0), Math.min(((n + 1) * Math.PI) / 2, z0)) ?? Number.NaN;
  return ((2 * z) / L) ** 2 / c;
}

/** The well of the fields. `n`: how many levels will be asked for. */
export function casoDe(lab: EspecialesLab, c: number, n: number): Caso {
  switch (lab.val('sp')) {
    case 'caja': {
      const L = positivo(lab, 'sL');
      return {
        pozo: { V: () => 0, a: 0, b: L },
        tex: `V(x) = 0 \\text{ en } 0 < x < ${exacto(L)}, \\quad \\infty \\text{ fuera}`,
        exacta: { E: (k) => ((k + 1) * Math.PI) ** 2 / (c * L * L), tex: 'E_n = \\frac{n^2\\pi^2\\hbar^2}{2mL^2}' },
        paredes: true,
      };
    }
    case 'finito': {
      const [L, V0] = [positivo(lab, 'sL'), positivo(lab, 'sV')];
      const E = (k: number): number => nivelFinito(k, L, V0, c);
      // outside a wave fades the more slowly the nearer its level is to the edge
      const ultimo = Math.min(n, ligados(L, V0, c)) - 1;
      const fuera = 8 / Math.sqrt(c * (V0 - E(ultimo)));
      if (fuera > FUERA_MAX * L && ultimo === 0) {
        throw new Error(
          'El pozo retiene un solo estado, y tan débilmente que su onda no cabe en el dibujo: hazlo más hondo o más ancho.',
        );
      }
      const borde = L / 2 + haciaFuera(L, Math.min(fuera, 8 * L));
      return {
        pozo: { V: (x) => (Math.abs(x) < L / 2 ? 0 : V0), a: -borde, b: borde },
        tex: `V(x) = 0 \\text{ dentro}, \\quad V_0 = ${exacto(V0)} \\text{ fuera}`,
        exacta: {
          E,
          tex: '\\tfrac{kL}{2}\\tan\\tfrac{kL}{2} = \\tfrac{\\kappa L}{2}\\ \\text{(pares)}, \\quad -\\tfrac{kL}{2}\\cot\\tfrac{kL}{2} = \\tfrac{\\kappa L}{2}\\ \\text{(impares)}',
          nota: 'Con k = √(2mE)/ħ dentro y κ = √(2m(V₀ − E))/ħ fuera: ψ y ψ′ tienen que empalmar en la pared. De ahí salen los niveles por otro camino.',
        },
        tope: V0,
        ligados: ligados(L, V0, c),
      };
    }
    case 'oscilador': {
      const k = positivo(lab, 'sk');
      const hw = Math.sqrt((2 * k) / c);
      const lejos = 1.25 * Math.sqrt((2 * (n + 0.5) * hw) / k) + 3 / Math.sqrt(Math.sqrt((c * k) / 2));
      return {
        pozo: { V: (x) => (k * x * x) / 2, a: -lejos, b: lejos },
        tex: 'V(x) = \\tfrac{1}{2}kx^2',
        exacta: { E: (j) => (j + 0.5) * hw, tex: 'E_n = \\left(n - \\tfrac{1}{2}\\right)\\hbar\\sqrt{k/m}' },
      };
    }
    case 'doble': {
      const [L, V0] = [positivo(lab, 'sL'), positivo(lab, 'sV')];
      const a = L / 2;
      return {
        pozo: { V: (x) => V0 * ((x / a) ** 2 - 1) ** 2, a: -2.4 * a, b: 2.4 * a },
        tex: 'V(x) = V_0\\left(\\frac{4x^2}{L^2} - 1\\right)^2',
      };
    }
    default: {
      const [a, b] = [lab.numero('sa'), lab.numero('sb')];
      if (!(b > a)) throw new Error('El pozo debe ir de «desde» a un «hasta» mayor.');
      const V = lab.funcion('sf', 'x');
      return { pozo: { V: (x) => V(x), a, b }, tex: 'V(x)' };
    }
  }
}
