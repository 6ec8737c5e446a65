/*
 * Draws complex numbers as labelled arrows on a pair of axes and returns the SVG as a string, with
 * one scale for all the arrows so that their lengths can be compared.
 */
import type { Complejo } from '../../../../core/numerico/complejo';
import { dibujo, flecha, letrero, linea, rotuloHacia } from './lienzo';

interface VectorArgand extends Complejo {
  nombre: string;
  /** Drawn stronger than the others. */
  resultado?: boolean;
}

const [ANCHO, ALTO] = [420, 300];
/**
 * The origin sits a little above the middle, which leaves room for the title below.
 */
const [CX, CY] = [210, 146];
const RADIO = 106;

/** Complex numbers as arrows from the origin. */
export function argand(vectores: readonly VectorArgand[], titulo: string): string {
  // The largest real or imaginary part reaches RADIO: 3 + 4i alone gives 106 / 4 = 26.5 pixels per
  // unit.
  const escala = RADIO / Math.max(...vectores.flatMap((v) => [Math.abs(v.re), Math.abs(v.im)]), Number.MIN_VALUE);
  const flechas = vectores.map((v) => {
    // SVG's y grows downwards, hence the minus: 3 + 4i ends at (289.5, 40).
    const punta = [CX + v.re * escala, CY - v.im * escala] as const;
    return (
      flecha([CX, CY], punta, v.resultado ? 2.6 : 1.6, v.resultado ? 1 : 0.6) +
      rotuloHacia(punta, [v.re, -v.im], 8, v.nombre, { peso: v.resultado ? 600 : undefined })
    );
  });
  return dibujo(ANCHO, ALTO, titulo, [
    linea([14, CY], [ANCHO - 14, CY], { 'stroke-opacity': 0.4 }),
    linea([CX, 12], [CX, ALTO - 22], { 'stroke-opacity': 0.4 }),
    letrero([ANCHO - 14, CY - 6], 'Re', { ancla: 'end', tenue: 0.75 }),
    letrero([CX + 6, 20], 'Im', { ancla: 'start', tenue: 0.75 }),
    ...flechas,
    letrero([CX, ALTO - 6], titulo, { tenue: 0.8 }),
  ]);
}
