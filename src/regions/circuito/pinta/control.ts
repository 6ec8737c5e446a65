import { fichaDe } from '../../../datos/piezas-circuito';
import type { P2 } from '../../../math/circuito/comun/tipos';
import { linea, marca, puntos } from '../../../math/circuito/simbolos-ctikz/svg';
import type { CircuitoRegion } from '../region';

/** How far the mark stands from the axis of the part. */
const FUERA = 1.7;

/** While the card of a dependent source is open: which voltage or current drives it, on the part that has it. */
export function marcaControl({ modelo, tarjeta }: CircuitoRegion, s: number): string {
  const fuente = tarjeta?.abierta ? modelo.piezas.find((p) => p.id === tarjeta.pid) : undefined;
  const mide = fuente && fichaDe(fuente.tipo).mide;
  const c = mide && modelo.piezas.find((p) => p.id === fuente.control);
  if (!c) return '';
  const largo = Math.hypot(c.b[0] - c.a[0], c.b[1] - c.a[1]) || 1;
  const u: P2 = [(c.b[0] - c.a[0]) / largo, (c.b[1] - c.a[1]) / largo];
  // on the other side of its label
  const n: P2 = [-u[1] * c.lado, u[0] * c.lado];
  const en = (desde: P2, ku: number, kn: number): P2 => [
    desde[0] + ku * u[0] + kn * n[0],
    desde[1] + ku * u[1] + kn * n[1],
  ];
  const medio: P2 = [(c.a[0] + c.b[0]) / 2, (c.a[1] + c.b[1]) / 2];
  const texto = ([x, y]: P2, dentro: string): string =>
    marca('text', { class: 'torv-cir-ctlt', x: x * s, y: y * s }, dentro);
  const equis = marca('tspan', { 'font-size': '70%', dy: '0.3em' }, 'x');
  const eje = linea([c.a, c.b], 'currentColor', 0.2 * s, s, { class: 'torv-cir-ctl' });
  if (mide === 'V') {
    const signos = texto(en(c.a, 0.8, FUERA), '+') + texto(en(c.b, -0.8, FUERA), '−');
    return marca('g', { class: 'torv-cir-control' }, eje + signos + texto(en(medio, 0, FUERA), `V${equis}`));
  }
  const [A, B] = [en(c.a, 1.1, FUERA), en(c.b, -1.1, FUERA)];
  const punta = [B, en(B, -0.5, 0.28), en(B, -0.5, -0.28)];
  const flecha =
    linea([A, en(B, -0.35, 0)], 'currentColor', 2, s, { class: 'torv-cir-ctlf' }) +
    marca('polygon', { class: 'torv-cir-ctlp', points: puntos(punta, s) });
  return marca('g', { class: 'torv-cir-control' }, eje + flecha + texto(en(medio, 0, FUERA + 0.6), `I${equis}`));
}
