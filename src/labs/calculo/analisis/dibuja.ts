import type { FuncionReal } from '../../../core/evaluador/real';
import type { P2, Pts } from '../../../kits/plano/tipos';
import { esAsintota } from '../../../math/curvas/funciones/asintotas';
import type { ObjetoPlano, ResultadoLab } from '../../../regions/lab';
import { type Colores, curva, linea, PLANO, puntos, texto } from '../../comun';
import type { Analisis } from '../numerico/estudio';
import { equis, punto } from './escribe';

/** More places, of all kinds together, have no room for their names. */
const SE_NOMBRAN = 10;

/** Where the heights are that matter: those of the marked points with as much again, else those away from the poles. */
function alturas(f: FuncionReal, A: Analisis): [y0: number, y1: number] {
  const { a, b, eventos, extremos, inflexiones, asintotas } = A;
  const w = b - a;
  const polos = eventos.filter((e) => e.tipo === 'polo' || (e.tipo === 'borde' && e.inf)).map((e) => e.x);
  const ys = Array.from({ length: 401 }, (_, i) => a + (w * i) / 400)
    .filter((x) => polos.every((c) => Math.abs(x - c) > 0.04 * w))
    .map((x) => f(x))
    .filter(Number.isFinite);
  const [lo, hi] = [Math.min(0, ...ys), Math.max(0, ...ys)];
  const marcas = [...extremos, ...inflexiones].map((p) => p.y);
  const llanas = asintotas.filter((o) => o.m === 0).map((o) => o.n);
  const aire = 0.1 * (hi - lo) || 1;
  const [m0, m1] = [Math.min(0, ...marcas, ...llanas), Math.max(0, ...marcas, ...llanas)];
  const todo = !(m1 - m0 > 0.02 * (hi - lo));
  if (todo) return Number.isFinite(hi - lo) && hi + aire > lo - aire ? [lo - aire, hi + aire] : [-1, 1];
  return [Math.max(lo - aire, m0 - 1.3 * (m1 - m0)), Math.min(hi + aire, m1 + 1.3 * (m1 - m0))];
}

/** The curve with everything that was found on it. */
export function dibuja(f: FuncionReal, A: Analisis, T: Colores): Partial<ResultadoLab> {
  const { a, b, eventos, extremos, inflexiones, raices, asintotas } = A;
  const [y0, y1] = alturas(f, A);
  const alto = y1 - y0;
  const raya = { estilo: 'dash', grosor: 1.2, encuadrar: false, grupo: 'as', nombre: 'asíntotas' } as const;
  const rayas: [P2, P2][] = [
    ...eventos.filter(esAsintota).map(({ x }): [P2, P2] => [
      [x, y0 - 100 * alto],
      [x, y1 + 100 * alto],
    ]),
    ...asintotas.map(({ m, n, lados }): [P2, P2] => {
      const [x0, x1] = [
        lados.includes('−∞') ? a - 9 * (b - a) : (a + b) / 2,
        lados.includes('+∞') ? b + 9 * (b - a) : (a + b) / 2,
      ];
      return [
        [x0, m * x0 + n],
        [x1, m * x1 + n],
      ];
    }),
  ];
  const marcados = extremos.length + inflexiones.length;
  const grupo = (
    id: string,
    ps: readonly { x: number; y: number }[],
    color: string,
    nombre: string,
    simbolo = 'circle',
  ): ObjetoPlano[] =>
    ps.length
      ? [
          puntos(
            id,
            ps.map(({ x, y }): P2 => [x, y]),
            color,
            { radio: 5, simbolo, nombre },
          ),
          ...(marcados <= SE_NOMBRAN ? ps.map((p, k) => texto(`t${id}${k}`, [p.x, p.y], punto(p), color)) : []),
        ]
      : [];
  const huecos = eventos.flatMap((e): Pts => {
    if (e.tipo !== 'hueco') return [];
    const [izq, der] = [-1, 1].map((lado) => f(e.x + lado * 1e-5 * (b - a))) as [number, number];
    // both sides meet there, and only the point is missing
    if (Math.abs(izq - der) <= 1e-3 * alto) return [[e.x, (izq + der) / 2]];
    return [];
  });
  const [max, min] = (['max', 'min'] as const).map((t) => extremos.filter((e) => e.tipo === t));
  return {
    objetos: [
      ...rayas.map((pts, i) => linea(`as${i}`, pts, T.s, { ...raya, leyenda: i === 0 })),
      linea('f', curva(f, a, b, 800, 60 * alto + Math.abs(y0) + Math.abs(y1)), T.a, { grosor: 2.4, nombre: 'f(x)' }),
      ...(raices.length
        ? [
            puntos(
              'r',
              raices.map((x): P2 => [x, 0]),
              T.tinta,
              { radio: 3.5, nombre: 'cortes con el eje x', leyenda: false },
            ),
          ]
        : []),
      ...grupo('max', max!, T.c, 'máximos'),
      ...grupo('min', min!, T.d, 'mínimos'),
      ...grupo('inf', inflexiones, T.b, 'inflexión', 'diamond'),
      ...(huecos.length ? [puntos('hu', huecos, T.a, { radio: 4.5, simbolo: 'circle-open', nombre: 'huecos' })] : []),
      ...A.picos
        .slice(0, 6)
        .flatMap((x, i) =>
          extremos.some((e) => e.x === x) ? [] : [texto(`pi${i}`, [x, f(x)], `pico en x = ${equis(x)}`, T.s)],
        ),
    ],
    vista: { x0: a, x1: b, y0, y1 },
    opcionesPlano: PLANO,
  };
}
