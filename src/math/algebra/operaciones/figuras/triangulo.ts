import type { Triangulo } from '../ejecuta/resuelve-triangulo';
import { cifras, dibujo, disco, letrero, poligono, rotuloHacia } from './lienzo';

const [ANCHO, ALTO, MARGEN] = [440, 320, 62];

type Punto = readonly [number, number];
const medio = (p: Punto, q: Punto): Punto => [(p[0] + q[0]) / 2, (p[1] + q[1]) / 2];

/** A solved triangle to scale, with its data. `unidad` stands behind each length. */
export function triangulo(t: Triangulo, unidad: string): string {
  const angulo = (t.A * Math.PI) / 180;
  const propios: Punto[] = [
    [0, 0],
    [t.c, 0],
    [t.b * Math.cos(angulo), t.b * Math.sin(angulo)],
  ];
  const xs = propios.map((p) => p[0]);
  const [izquierda, derecha] = [Math.min(...xs), Math.max(...xs)];
  const alto = propios[2]![1];
  const k = Math.min((ANCHO - 2 * MARGEN) / (derecha - izquierda), (ALTO - 2 * MARGEN - 20) / alto);
  const sobra = (ANCHO - 2 * MARGEN - (derecha - izquierda) * k) / 2;
  const enPapel = ([x, y]: Punto): Punto => [MARGEN + sobra + (x - izquierda) * k, ALTO - MARGEN - 14 - y * k];
  const [A, B, C] = propios.map(enPapel) as [Punto, Punto, Punto];
  const centro: Punto = [(A[0] + B[0] + C[0]) / 3, (A[1] + B[1] + C[1]) / 3];
  const afuera = (p: Punto): Punto => [p[0] - centro[0], p[1] - centro[1]];
  const vertice = (p: Punto, nombre: string, grados: number): string =>
    disco(p, 3.2) + rotuloHacia(p, afuera(p), 10, `${nombre} ${cifras(grados, 3)}°`, { size: 12, peso: 600 });
  const lado = (p: Punto, q: Punto, nombre: string, largo: number): string => {
    // straight out of the side, away from the opposite corner
    const normal: Punto = [q[1] - p[1], p[0] - q[0]];
    const m = medio(p, q);
    const sentido = normal[0] * afuera(m)[0] + normal[1] * afuera(m)[1] < 0 ? -1 : 1;
    return rotuloHacia(m, [normal[0] * sentido, normal[1] * sentido], 11, `${nombre} = ${cifras(largo, 4)}${unidad}`, {
      size: 12,
    });
  };
  return dibujo(ANCHO, ALTO, 'Triángulo resuelto', [
    poligono([A, B, C], {
      'fill-opacity': 0.08,
      stroke: 'currentColor',
      'stroke-width': 2,
      'stroke-linejoin': 'round',
    }),
    vertice(A, 'A', t.A),
    vertice(B, 'B', t.B),
    vertice(C, 'C', t.C),
    lado(B, C, 'a', t.a),
    lado(C, A, 'b', t.b),
    lado(A, B, 'c', t.c),
    letrero([ANCHO / 2, ALTO - 8], `${t.tipo} · área = ${cifras(t.area, 4)}${unidad && `${unidad}²`}`, { tenue: 0.8 }),
  ]);
}
