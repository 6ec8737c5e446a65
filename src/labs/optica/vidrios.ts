/** How the index of a glass follows the wavelength: n = A + B/λ², λ in µm. */
export interface Vidrio {
  nombre: string;
  A: number;
  B: number;
}

/** A and B give the indices that catalogues have for the lines d, F and C: 587.6, 486.1 and 656.3 nm. */
export const VIDRIOS = {
  crown: { nombre: 'vidrio crown (BK7)', A: 1.5046, B: 0.0042 },
  flint: { nombre: 'vidrio flint denso (SF10)', A: 1.6894, B: 0.01342 },
  bario: { nombre: 'vidrio de bario (BaF10)', A: 1.6485, B: 0.00745 },
  cuarzo: { nombre: 'cuarzo fundido', A: 1.4482, B: 0.00354 },
  agua: { nombre: 'agua', A: 1.324, B: 0.00313 },
} as const satisfies Record<string, Vidrio>;

/** Yellow sodium light, for which an index without more is given. */
export const AMARILLO = 589.3;

export const indiceDe = ({ A, B }: Vidrio, nm: number): number => A + B / (nm / 1000) ** 2;
