/*
 * Turns a symbol length R into the strokes and reach of four two-terminal symbols. Each builder
 * scales its shares from MEDIDAS by R and halves the height, since points are measured from the
 * axis. The bodies that reach equally far on both sides go through one helper; the coil fills in
 * its own sides.
 */
import type { P2 } from '../../comun/tipos';
import { MEDIDAS } from '../medidas';
import type { CuerpoPieza } from './tipos';

const { resistencia, bobina, condensador, impedancia } = MEDIDAS;

const simetrico = (ancho: number, alto: number, prims: CuerpoPieza['prims']): CuerpoPieza => ({
  prims,
  ancho,
  fuera: [alto, alto],
  arriba: alto,
  abajo: alto,
});

/** A zigzag of three peaks on each side. */
export function cuerpoResistencia(R: number): CuerpoPieza {
  const [ancho, alto] = [resistencia.ancho * R, (resistencia.alto * R) / 2];
  // Peaks sit at the middles of six equal slices: with R = 2.8 the width is 2.24, so the first is
  // at -0.93 and the last at 0.93.
  const picos = Array.from({ length: 6 }, (_, k): P2 => [ancho * ((2 * k + 1) / 12 - 0.5), k % 2 ? -alto : alto]);
  const p: P2[] = [[-ancho / 2, 0], ...picos, [ancho / 2, 0]];
  return simetrico(ancho, alto, [{ t: 'l', p, c: 'cuerpo', zigzag: true }]);
}

const PASOS = 12;

/** Half ellipses in a row, on the left of the axis. */
export function cuerpoBobina(R: number): CuerpoPieza {
  const { vueltas } = bobina;
  const [ancho, alto] = [bobina.ancho * R, (bobina.alto * R) / 2];
  const r = ancho / (2 * vueltas);
  const arco = (centro: number): P2[] =>
    Array.from({ length: PASOS + 1 }, (_, k) => {
      // Runs from π down to 0, so an arc begins at its left end and the next one starts where it
      // stops, which keeps the joined line unbroken.
      const angulo = Math.PI * (1 - k / PASOS);
      return [centro + r * Math.cos(angulo), alto * Math.sin(angulo)];
    });
  const p = Array.from({ length: vueltas }, (_, k) => arco((2 * k + 1) * r - ancho / 2)).flat();
  // Nothing is drawn right of the axis, hence the zeros.
  return { prims: [{ t: 'l', p, c: 'cuerpo' }], ancho, fuera: [alto, 0], arriba: alto, abajo: 0 };
}

export function cuerpoCondensador(R: number): CuerpoPieza {
  const [u, alto] = [(condensador.ancho * R) / 2, (condensador.alto * R) / 2];
  const placa = (x: number) =>
    ({
      t: 'l',
      p: [
        [x, -alto],
        [x, alto],
      ] as P2[],
      c: 'cuerpo',
    }) as const;
  return simetrico(2 * u, alto, [placa(-u), placa(u)]);
}

export function cuerpoImpedancia(R: number): CuerpoPieza {
  const [u, v] = [(impedancia.ancho * R) / 2, (impedancia.alto * R) / 2];
  const p: P2[] = [
    [-u, -v],
    [-u, v],
    [u, v],
    [u, -v],
  ];
  return simetrico(2 * u, v, [{ t: 'z', p, c: 'cuerpo' }]);
}
