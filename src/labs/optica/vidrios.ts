/** How the index of a glass follows the wavelength: n = A + B/λ², λ in µm. */
export interface Vidrio {
  nombre: string;
  A: number;
  B: number;
}

export const VIDRIOS = {
  crown: { nombre: 'vidrio crown (BK7)', A: 1.5046, B: 0.0042 },
  flint: { nombre: 'vidrio flint denso (SF10)', A: 1.728, B: 0.01342 },
  bario: { nombre: 'vidrio de bario (BaF10)', A: 1.67, B: 0.00743 },
  cuarzo: { nombre: 'cuarzo fundido', A: 1.458, B: 0.00354 },
  agua: { nombre: 'agua', A: 1.3244, B: 0.0031 },
} as const satisfies Record<string, Vidrio>;

/** Yellow sodium light, for which an index without more is given. */
export const AMARILLO = 589.3;

export const indiceDe = ({ A, B }: Vidrio, nm: number): number => A + B / (nm / 1000) ** 2;
