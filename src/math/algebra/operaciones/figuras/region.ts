import { conDecimales } from '../ejecuta/escribe';
import type { Programa, Restriccion } from '../ejecuta/programa';
import { cifras, dibujo, disco, letrero, linea, poligono } from './lienzo';

const [ANCHO, ALTO, MARGEN] = [460, 340, 46];

type Punto = readonly [number, number];

/** What a half-plane leaves of a polygon. */
function corta(zona: readonly Punto[], { a, b }: Restriccion, signo: 1 | -1): Punto[] {
  const dentro = (p: Punto): number => signo * (b - a[0] * p[0] - a[1] * p[1]);
  return zona.flatMap((p, i) => {
    const q = zona[(i + 1) % zona.length]!;
    const [f, g] = [dentro(p), dentro(q)];
    const queda = f >= 0 ? [p] : [];
    if ((f > 0 && g < 0) || (f < 0 && g > 0)) {
      const t = f / (f - g);
      queda.push([p[0] + t * (q[0] - p[0]), p[1] + t * (q[1] - p[1])]);
    }
    return queda;
  });
}

/** What the restrictions leave of the picture: a region without end goes on to its edge. */
export function zonaFactible(restricciones: readonly Restriccion[], X: number, Y: number): Punto[] {
  let zona: Punto[] = [
    [0, 0],
    [X, 0],
    [X, Y],
    [0, Y],
  ];
  for (const r of restricciones) {
    if (r.signo !== '>=') zona = corta(zona, r, 1);
    if (r.signo !== '<=') zona = corta(zona, r, -1);
  }
  return zona;
}

const rotulo = (p: Punto): string => `(${p.map((x) => cifras(x, conDecimales(x, 3))).join('; ')})`;

/** The region of a linear programme with its corners, the best one marked. */
export function region({ vars, restricciones, vertices, optimo }: Programa): string {
  const [X, Y] = [0, 1].map((i) => 1.25 * Math.max(...vertices.map((v) => v.p[i]!)) || 1) as [number, number];
  const enPapel = ([x, y]: Punto): Punto => [
    MARGEN + (x / X) * (ANCHO - MARGEN - 22),
    ALTO - MARGEN - (y / Y) * (ALTO - MARGEN - 22),
  ];
  const origen = enPapel([0, 0]);
  const esquina = (p: Punto, esOptimo: boolean): string => {
    const [x, y] = enPapel(p);
    return (
      disco([x, y], esOptimo ? 5 : 3.2, { 'fill-opacity': esOptimo ? 1 : 0.6 }) +
      letrero([x + 8, y - 8], `${rotulo(p)}${esOptimo ? ' ★' : ''}`, {
        ancla: 'start',
        ...(esOptimo ? { peso: 600 } : { tenue: 0.8 }),
      })
    );
  };
  return dibujo(ANCHO, ALTO, 'Región factible', [
    linea(origen, [ANCHO - 12, origen[1]], { 'stroke-opacity': 0.5 }),
    linea(origen, [origen[0], 12], { 'stroke-opacity': 0.5 }),
    letrero([ANCHO - 14, origen[1] + 16], vars[0], { ancla: 'end' }),
    letrero([origen[0] - 8, 18], vars[1], { ancla: 'end' }),
    poligono(zonaFactible(restricciones, X, Y).map(enPapel), {
      'fill-opacity': 0.12,
      stroke: 'currentColor',
      'stroke-width': 1.6,
      'stroke-linejoin': 'round',
    }),
    ...vertices.map((v) => esquina(v.p, v === optimo)),
    letrero([ANCHO / 2, ALTO - 8], `Óptimo en ${rotulo(optimo.p)} con z = ${cifras(optimo.z, 6)}`, { tenue: 0.8 }),
  ]);
}
