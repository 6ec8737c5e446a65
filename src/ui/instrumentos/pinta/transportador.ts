import type { P2 } from '../../../kits/plano/tipos';
import { asaRotTransp, chipsTransp, GRADO, type Transportador } from '../medidas';
import { asa, camino, chip, disco, linea, lleno, raya, rect, texto } from './comun';

const n1 = (v: number): number => Math.round(v * 10) / 10;

/** A point of the scale: degrees counter-clockwise from the zero line. */
const en = (g: number, r: number): P2 => [n1(r * Math.cos(g * GRADO)), n1(-r * Math.sin(g * GRADO))];

const disco180 = (r: number): string => `M${-r} 0A${r} ${r} 0 0 1 ${r} 0Z`;

/** An arc of so many degrees must be this long for a number. */
const CABE = 15;
const pasoNumeros = (r: number): number => [10, 20].find((g) => g * GRADO * r >= CABE) ?? 30;

function escala({ r, modo }: Transportador): SVGElement[] {
  const fin = modo === 180 ? 180 : 359;
  const [l10, l5, l1] = [Math.max(8, 0.078 * r), Math.max(5, 0.05 * r), Math.max(3, 0.028 * r)];
  const marcas = (toca: (g: number) => boolean, largo: number): string => {
    let d = '';
    for (let g = 0; g <= fin; g++) if (toca(g)) d += `M${en(g, r - largo).join(' ')}L${en(g, r - 1.5).join(' ')}`;
    return d;
  };
  const rOut = r - l10 - Math.max(9, 0.052 * r);
  const rIn = rOut - Math.max(14, 0.105 * r);
  const paso = pasoNumeros(rOut);
  const [grande, chico] = [n1(Math.max(9, 0.068 * r)), n1(Math.max(7.5, 0.052 * r))];
  // on the base line itself the first and the last would be struck out
  const sobre = (g: number, radio: number): P2 => {
    const [x, y] = en(g, radio);
    return modo === 180 && g % 180 === 0 ? [x, -16] : [x, y];
  };
  const numeros: SVGElement[] = [];
  for (let g = 0; g <= fin; g += paso) {
    const fuerte = g % 30 === 0;
    numeros.push(texto(String(g), sobre(g, rOut), { px: fuerte ? grande : chico, peso: fuerte ? 700 : 500 }));
    if (modo === 180 && paso * GRADO * rIn >= CABE) {
      numeros.push(texto(String(180 - g), sobre(g, rIn), { token: 'ink-3', px: chico, peso: 500 }));
    }
  }
  return [
    ...(r >= 105
      ? [
          camino(
            marcas((g) => g % 5 !== 0, l1),
            raya('ink', 0.7, 0.4),
          ),
        ]
      : []),
    camino(
      marcas((g) => g % 10 === 5, l5),
      raya('ink', 0.9, 0.6),
    ),
    camino(
      marcas((g) => g % 10 === 0, l10),
      raya('ink', 1.3, 0.9),
    ),
    ...numeros,
  ];
}

function brazo({ r, brazoDeg, brazoOn }: Transportador): SVGElement[] {
  const dentro = 0.42 * r * 0.88;
  const fin = en(brazoDeg, dentro);
  const cuna = `M0 0L${dentro} 0A${dentro} ${dentro} 0 ${brazoDeg > 180 ? 1 : 0} 0 ${fin.join(' ')}Z`;
  const [x, y] = en(brazoDeg, r + 6);
  const tinta = brazoOn ? lleno('accent', 0.95) : lleno('ink-4', 0.9);
  return [
    ...(brazoOn ? [camino(cuna, lleno('accent', 0.14), raya('accent', 1.2, 0.55))] : []),
    linea([0, 0], en(brazoDeg, r + 2), brazoOn ? raya('accent', 2.2, 0.95) : raya('ink-4', 1.4, 0.55)),
    rect(x - 14, y - 7.5, 28, 15, 7.5, tinta, raya('surface', 1.6), { transform: `rotate(${-brazoDeg} ${x} ${y})` }),
  ];
}

/** In its own frame; its readings stand upright and are painted apart. */
export function pintaTransportador(o: Transportador): SVGElement[] {
  const { r, modo, brazoOn } = o;
  const dentro = 0.42 * r;
  const fila = chipsTransp(o);
  const cuerpo = [lleno('surface', 0.78), raya('ink-4', 1.2)];
  const circulo = [{ fill: 'none' }, raya('ink', 1, 0.22)];
  const [izq, der] = modo === 180 ? [-r + 3, r - 3] : [-dentro, r - 18];
  return [
    ...(modo === 180
      ? [camino(disco180(r), ...cuerpo), camino(disco180(dentro), ...circulo)]
      : [disco([0, 0], r, ...cuerpo), disco([0, 0], dentro, ...circulo)]),
    ...escala(o),
    linea([izq, 0], [der, 0], raya('accent', 2.2, 0.88)),
    ...brazo(o),
    camino('M-8 0H8M0 -8V8', raya('bad', 1.4, 0.9)),
    ...chip(fila.x, fila.y, 46, `${modo}° ▾`, true),
    ...chip(fila.x + 52, fila.y, 22, '✎', brazoOn),
    ...chip(fila.x + 80, fila.y, 22, '×'),
    ...asa([asaRotTransp(o), 0], 11, '↻'),
    rect(-r + 13, -11, 22, 22, 7, lleno('accent', 0.92), raya('surface', 2)),
    texto('↔', [-r + 24, 0.5], { token: 'on-accent', px: 11, peso: 700 }),
  ];
}
