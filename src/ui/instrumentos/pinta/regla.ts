import { coma } from '../../../core/comun/texto';
import { grados, pasosUnidad, REGLA_ALTO, type Regla, valorTick } from '../medidas';
import { asa, camino, chip, LUZ, linea, lleno, raya, rect, texto } from './comun';

/** In the frame of the ruler, whose middle is its origin. */
export function pintaRegla(o: Regla): SVGElement[] {
  const [L, A] = [o.len / 2, REGLA_ALTO / 2];
  const niveles = pasosUnidad(o.unidad);
  const marcas = niveles.map(([paso, largo], i) => {
    const d = Array.from(
      { length: Math.floor((o.len - 4) / paso) + 1 },
      (_, k) => `M${-L + 2 + k * paso} ${-A}v${largo}`,
    );
    return camino(d.join(''), raya('ink', i === 2 ? 1.3 : 0.8, i === 0 ? 0.42 : 0.85));
  });
  const paso = niveles[2]![0];
  const numeros = Array.from({ length: Math.floor((o.len - 12) / paso) }, (_, i) =>
    texto(valorTick(o.unidad, i + 1), [-L + 2 + (i + 1) * paso, -A + 19], { base: 'hanging' }),
  );
  return [
    rect(-L, -A + LUZ, o.len, REGLA_ALTO - 2 * LUZ, 8, lleno('surface', 0.86), raya('line-strong', 1.2)),
    ...[-A + LUZ, A - LUZ].map((y) => linea([-L + 6, y], [L - 6, y], raya('accent', 2.2, 0.85))),
    ...marcas,
    ...numeros,
    ...chip(-L + 8, A - 23, 40, `${o.unidad} ▾`, true),
    ...chip(L - 30, A - 23, 22, '×'),
    linea([0, -A - 30], [0, -A - 4], raya('accent', 1.2, 0.6)),
    ...asa([0, -A - 40], 10, '↻'),
    texto(coma(`${grados(o)}°`), [16, -A - 40], { px: 11, alinea: 'start' }),
    ...[-L, L].map((x) => rect(x - 5, -8, 10, 16, 2, lleno('accent', 0.85), raya('surface', 1.5))),
  ];
}
