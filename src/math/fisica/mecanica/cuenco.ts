/*
 * Models balls released from rest in a frictionless cycloidal bowl, where the distance along the
 * curve from the bottom oscillates harmonically. All the balls share one frequency, so the time to
 * the bottom, a quarter of the period, is computed once without any height. For comparison each
 * ball also carries its time in a round bowl, which does depend on height.
 */
import { numEs } from '../../../core/comun/texto';
import { agm } from '../../../core/numerico/elipticas';
import type { P2 } from '../../../kits/plano/tipos';
import { exige, menosSeno, numeroDe, type Pedido } from './numerico';

export interface BolaCuenco {
  h: number;
  /** Along the bowl, from its bottom. */
  s0: number;
  s(t: number): number;
  pos(t: number): P2;
  rapidez(t: number): number;
  /** The time to the bottom of a round bowl. */
  llegaCirculo: number;
}

export interface Cuenco {
  tipo: 'tautocrona';
  bolas: BolaCuenco[];
  /** To the bottom, from whatever height. */
  T: number;
  w: number;
  tf: number;
  r: number;
  g: number;
}

function bola(altura: number, r: number, w: number): BolaCuenco {
  // The check on heights admits a hair above the rim; cutting it here keeps s0 at 4r or less.
  const h = Math.min(altura, 2 * r);
  const s0 = Math.sqrt(8 * r * h);
  const s = (t: number) => s0 * Math.cos(w * t);
  return {
    h,
    s0,
    s,
    pos(t) {
      // Turns arc length into the cycloid's angle, with the clamp guarding acos against rounding.
      // For r = 1 and h = 0.5, s0 = 2 gives θ = 2π/3 and y = −1.5, which is 0.5 above the bottom
      // at −2.
      const th = 2 * Math.acos(Math.min(1, Math.max(-1, s(t) / (4 * r))));
      return [r * menosSeno(th), -2 * r * Math.sin(th / 2) ** 2];
    },
    rapidez: (t) => Math.abs(s0 * w * Math.sin(w * t)),
    llegaCirculo: Math.PI / (2 * w * agm(1, Math.sqrt(1 - h / (8 * r)))),
  };
}

/** Balls in a bowl whose section is a cycloid: all reach its bottom at once. */
export function tautocrona(p: Pedido<'r' | 'g'> & { alturas?: readonly number[] }): Cuenco {
  const [r, g] = [numeroDe(p, 'r', 'r'), numeroDe(p, 'g', 'g')];
  // Anything but an array becomes an empty list, which the count check then refuses with its
  // message.
  const alturas = Array.isArray(p.alturas) ? (p.alturas as readonly number[]) : [];
  exige(r > 0, 'El radio r del círculo que genera la cicloide tiene que ser mayor que cero.');
  exige(g > 0, 'La gravedad g tiene que ser positiva.');
  exige(
    alturas.length >= 1 && alturas.length <= 6,
    'Pon entre una y seis alturas de salida, separadas por punto y coma.',
  );
  exige(
    alturas.every((h) => h > 0 && h <= 2 * r * (1 + 1e-12)),
    `Las alturas de salida van entre 0 y 2r = ${numEs(2 * r, 4)} m (el borde del cuenco).`,
  );
  const w = Math.sqrt(g / (4 * r));
  const T = Math.PI * Math.sqrt(r / g);
  return { tipo: 'tautocrona', bolas: alturas.map((h) => bola(h, r, w)), T, w, tf: 2 * T, r, g };
}
