import { PX_CM } from '../../../core/medidas';
import type { P2 } from '../../../kits/plano/tipos';
import { asaRotEsc, CIERRA, type Escuadra, vertsEsc } from '../medidas';
import { asa, camino, chip, LUZ, linea, lleno, raya, rect, texto } from './comun';

const NIVELES = [
  [PX_CM / 10, 4],
  [PX_CM / 2, 7],
  [PX_CM, 12],
] as const;

/** Both set squares, in their own frame. */
export function pintaEscuadra(o: Escuadra): SVGElement[] {
  const [v0, v1, v2] = vertsEsc(o);
  const [ancho, alto] = [v1[0] - v0[0], v0[1] - v2[1]];
  const cuantas = (largo: number, paso: number): number => Math.max(0, Math.floor(largo / paso));
  const escala = NIVELES.map(([paso, largo], i) => {
    const abajo = Array.from(
      { length: cuantas(ancho - 8, paso) + 1 },
      (_, k) => `M${v0[0] + k * paso} ${v0[1]}v${-largo}`,
    );
    const lado = Array.from(
      { length: cuantas(alto - 8, paso) + 1 },
      (_, k) => `M${v0[0]} ${v0[1] - k * paso}h${largo}`,
    );
    return camino([...abajo, ...lado].join(''), raya('ink', i === 2 ? 1.2 : 0.7, i === 0 ? 0.42 : 0.85));
  });
  const numero = (i: number, p: P2, alinea: 'start' | 'middle', base: 'hanging' | 'central') =>
    texto(String(i), p, { px: 9, alinea, base });
  const numeros = [
    ...Array.from({ length: cuantas(ancho - 14, PX_CM) }, (_, k) =>
      numero(k + 1, [v0[0] + (k + 1) * PX_CM, v0[1] - 21], 'middle', 'hanging'),
    ),
    ...Array.from({ length: cuantas(alto - 14, PX_CM) }, (_, k) =>
      numero(k + 1, [v0[0] + 15, v0[1] - (k + 1) * PX_CM], 'start', 'central'),
    ),
  ];
  const [a1, a2] = o.tipo === 'escuadra' ? ['45°', '45°'] : ['30°', '60°'];
  // inside the corners, beyond the numbers of both scales
  const angulo = { token: 'accent', peso: 700 };
  const sube = alto / ancho;
  const en1: P2 = [v1[0] - 32 / sube - 4, v1[1] - 23];
  const en2: P2 = [v2[0] + 24, v2[1] + 48 * sube];
  // all three edges keep the same distance from the middle of the circle that touches them
  const radio = (ancho + alto - Math.hypot(ancho, alto)) / 2;
  const k = 1 - LUZ / radio;
  const cuerpo = [v0, v1, v2].map(([x, y]) => [k * x + (1 - k) * (v0[0] + radio), k * y + (1 - k) * (v0[1] - radio)]);
  return [
    camino(`M${cuerpo.join('L')}Z`, lleno('surface', 0.82), raya('accent', 2.2, 0.85)),
    ...escala,
    ...numeros,
    texto('cm', [v0[0] + PX_CM / 2, v0[1] - 21], { token: 'ink-3', px: 8, base: 'hanging' }),
    rect(v0[0] + 26, v0[1] - 40, 13, 13, 0, { fill: 'none' }, raya('ink', 1.1, 0.5)),
    texto(a1, en1, { ...angulo, alinea: 'end', base: 'auto' }),
    texto(a2, en2, { ...angulo, alinea: 'start', base: 'hanging' }),
    ...chip(-0.1 * o.tam - 11, v0[1] - CIERRA, 22, '×'),
    linea([v2[0], v2[1] - 26], [v2[0], v2[1] - 4], raya('accent', 1.2, 0.6)),
    ...asa(asaRotEsc(o), 10, '↻'),
  ];
}
