import type { P2, Ventana } from '../../kits/plano/tipos';
import { Complejos } from '../../math/algebra/complejos';
import type { ObjetoPlano } from '../../regions/lab';
import { flecha, linea, ptsArco, texto } from '../comun';
import type { Z } from './escribe';

type Flecha = Parameters<typeof flecha>[4];

export const punto = ({ re, im }: Z): P2 => [re, im];
const O: Z = Complejos.C(0);

/** A number as an arrow, from the origin or from another number. */
export const vector = (id: string, z: Z, color: string, o: Flecha & { desde?: Z } = {}): ObjetoPlano => {
  const { desde = O, ...resto } = o;
  return flecha(id, punto(desde), punto(Complejos.suma(desde, z)), color, { grosor: 2.4, punta: 'tri', ...resto });
};

const SUELTO = { seleccionable: false, leyenda: false, encuadrar: false } as const;

/** The name of an arrow from the origin, where there is room at its tip. */
export const nombra = (id: string, z: Z, txt: string, color: string): ObjetoPlano =>
  texto(id, punto(z), txt, color, { ...SUELTO, colocar: 'punta', de: [0, 0] });

/** An arc about the origin, and what it measures outside its middle. */
export function arco(id: string, r: number, desde: number, giro: number, txt: string, color: string): ObjetoPlano[] {
  const medio = desde + giro / 2;
  const [x, y] = [Math.cos(medio), Math.sin(medio)];
  const align = x > 0.4 ? 'left' : x < -0.4 ? 'right' : 'center';
  return [
    linea(id, ptsArco([0, 0], r, desde, desde + giro, 32), color, { ...SUELTO, grosor: 1.4 }),
    texto(`${id}t`, [r * x, r * y], txt, color, { ...SUELTO, dx: 8 * x, dy: 12 * y, align }),
  ];
}

/** A window about the origin that holds all numbers. */
export function vistaPara(zs: readonly Z[]): Ventana {
  const lejos = (parte: 're' | 'im'): number => 1.25 * zs.reduce((m, z) => Math.max(m, Math.abs(z[parte])), 0);
  const x = Math.max(lejos('re'), lejos('im')) || 1.25;
  const y = Math.max(0.75 * x, lejos('im'));
  return { x0: -x, x1: x, y0: -y, y1: y };
}
