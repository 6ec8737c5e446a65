import type { P2 } from '../../comun/tipos';
import { MEDIDAS, RLEN, SIGNO } from '../medidas';
import type { CuerpoPieza, PrimitivaCuerpo } from './tipos';

const { fuente, dependiente, medidor } = MEDIDAS;

/** The + towards b and the −, both turned with the part. */
function signos(dist: number, s = SIGNO, cu = 0, cv = 0): PrimitivaCuerpo[] {
  const raya = (...p: P2[]): PrimitivaCuerpo => ({ t: 'l', p, c: 'signo' });
  const traves = (u: number): PrimitivaCuerpo => raya([u, cv - s], [u, cv + s]);
  return [raya([cu + dist - s, cv], [cu + dist + s, cv]), traves(cu + dist), traves(cu - dist)];
}

function flecha(R: number): PrimitivaCuerpo[] {
  const [u, punta, media] = [0.19 * R, 0.13 * R, 0.05 * R];
  return [
    {
      t: 'l',
      p: [
        [-u, 0],
        [u - punta, 0],
      ],
      c: 'cuerpo',
    },
    {
      t: 'f',
      p: [
        [u, 0],
        [u - punta, media],
        [u - punta, -media],
      ],
      c: 'cable',
    },
  ];
}

const redondo = (r: number, dentro: PrimitivaCuerpo[]): CuerpoPieza => ({
  prims: [{ t: 'o', u: 0, v: 0, r, c: 'cuerpo' }, ...dentro],
  ancho: 2 * r,
  fuera: [r, r],
  arriba: r,
  abajo: r,
});

function rombo(r: number, dentro: PrimitivaCuerpo[]): CuerpoPieza {
  const p: P2[] = [
    [-r, 0],
    [0, r],
    [r, 0],
    [0, -r],
  ];
  return { ...redondo(r, []), prims: [{ t: 'z', p, c: 'cuerpo' }, ...dentro] };
}

/** Signs keep their proportion on a part that is drawn small. */
const signosEn = (R: number, dist: number): PrimitivaCuerpo[] => signos(dist * R, (SIGNO * R) / RLEN);

export const cuerpoTension = (R: number): CuerpoPieza => redondo(fuente.radio * R, signosEn(R, fuente.signo));
export const cuerpoCorriente = (R: number): CuerpoPieza => redondo(fuente.radio * R, flecha(R));
export const cuerpoTensionMandada = (R: number): CuerpoPieza =>
  rombo(dependiente.radio * R, signosEn(R, dependiente.signo));
export const cuerpoCorrienteMandada = (R: number): CuerpoPieza => rombo(dependiente.radio * R, flecha(R));

export const cuerpoMedidor = (R: number, letra: string): CuerpoPieza =>
  redondo(medidor.radio * R, [{ t: 'tx', u: 0, v: 0, s: letra }]);

/** One wave, and the polarity outside: + towards b, on the side `lado`. */
export function cuerpoAlterna(R: number, lado: 1 | -1): CuerpoPieza {
  const r = fuente.radio * R;
  const onda = Array.from({ length: 25 }, (_, k): P2 => {
    const t = k / 12 - 1;
    return [0.3 * r * Math.sin(Math.PI * t), 0.5 * r * t];
  });
  const s = (SIGNO * R) / RLEN;
  const [u, v] = [r + 0.3 * r, 0.55 * r + s];
  const sg = (signo: '+' | '-'): PrimitivaCuerpo => ({
    t: 'sg',
    u: signo === '+' ? u : -u,
    v: v * lado,
    s,
    signo,
    c: 'signo',
  });
  const cuerpo = redondo(r, [{ t: 'l', p: onda, c: 'cuerpo' }, sg('+'), sg('-')]);
  return { ...cuerpo, fuera: lado > 0 ? [Math.max(r, v + s), r] : [r, Math.max(r, v + s)] };
}
