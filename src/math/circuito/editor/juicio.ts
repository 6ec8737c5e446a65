import { dentroDelTramo, mismo, pega } from '../comun/puntos';
import type { P2, Pieza } from '../comun/tipos';
import type { Fondo, TramoDeRed } from './fondo';
import type { Ref } from './indice';
import { distancia, seCruzan, solapan, tramosDe } from './polilinea';
import { cajaDePuntos } from './seleccion';

/** What a line costs, from what is wrong to what is only less nice. */
const PESOS = { ajeno: 1000, cuerpo: 200, montado: 100, codo: 4, largo: 1, cruce: 3, salida: 2 } as const;
/** From here on a line does something that it must not. */
export const MAL = PESOS.montado;

const enTramo = (p: P2, A: P2, B: P2): boolean => mismo(p, A) || mismo(p, B) || dentroDelTramo(p, A, B);

const cuenta = <T>(lista: readonly T[], cumple: (x: T) => boolean): number => {
  let n = 0;
  for (const x of lista) if (cumple(x)) n++;
  return n;
};

/** What of other nets lies within the box of a line: most of a drawing is elsewhere. */
function cercanos(q: readonly P2[], f: Fondo, red: Ref): { nudos: P2[]; tramos: TramoDeRed[] } {
  const [x0, y0, x1, y1] = cajaDePuntos(q)!;
  const nudos: P2[] = [];
  for (const lista of [f.bornes, f.codos]) {
    for (const { p, red: suya } of lista) {
      if (suya !== red && p[0] >= x0 && p[0] <= x1 && p[1] >= y0 && p[1] <= y1) nudos.push(p);
    }
  }
  const tramos = f.tramos.filter(
    ({ A, B, red: suya }) =>
      suya !== red &&
      Math.max(A[0], B[0]) >= x0 &&
      Math.min(A[0], B[0]) <= x1 &&
      Math.max(A[1], B[1]) >= y0 &&
      Math.min(A[1], B[1]) <= y1,
  );
  return { nudos, tramos };
}

/** Points and legs of other nets that the line would join. */
export function ajenos(q: readonly P2[], f: Fondo, red: Ref): number {
  const { nudos, tramos } = cercanos(q, f, red);
  let n = 0;
  for (const [k, p] of q.entries()) {
    if (!pega(q, k)) continue;
    if (nudos.some((x) => mismo(x, p)) || tramos.some((t) => enTramo(p, t.A, t.B))) n++;
  }
  for (const [A, B] of tramosDe(q)) {
    n += cuenta(nudos, (x) => dentroDelTramo(x, A, B)) + cuenta(tramos, (t) => solapan(A, B, t.A, t.B));
  }
  return n;
}

const porDentro = (A: P2, B: P2, { a, b }: Pieza): boolean =>
  solapan(A, B, a, b) || seCruzan(A, B, a, b) || dentroDelTramo(A, a, b) || dentroDelTramo(B, a, b);

/** An end leaves a part sideways, or a ground through its symbol. */
function salidaMala(fin: P2, vecino: P2, f: Pick<Fondo, 'piezas' | 'tierras'>): number {
  const [sx, sy] = [Math.sign(vecino[0] - fin[0]), Math.sign(vecino[1] - fin[1])];
  const deLado = (borne: P2, otro: P2): boolean =>
    mismo(borne, fin) && (Math.sign(borne[0] - otro[0]) !== sx || Math.sign(borne[1] - otro[1]) !== sy);
  return (
    cuenta(f.piezas, ({ a, b }) => deLado(a, b) || deLado(b, a)) + cuenta(f.tierras, (t) => mismo(t, fin) && sy > 0)
  );
}

/** How many ends of a line leave a part sideways, or a ground through its symbol. */
export const salidasMalas = (q: readonly P2[], f: Pick<Fondo, 'piezas' | 'tierras'>): number =>
  q.length > 1 ? salidaMala(q[0]!, q[1]!, f) + salidaMala(q.at(-1)!, q.at(-2)!, f) : 0;

/** How a line of a net would look on a background; less is better. `suyos`: points whose labels it may touch. */
export function puntua(q: readonly P2[], f: Fondo, red: Ref, suyos: readonly P2[] = []): number {
  const tramos = tramosDe(q);
  const rotulos = f.rotulos.filter((p) => !suyos.some((s) => mismo(s, p)));
  const codos = q.filter((_, k) => pega(q, k)).length - 2;
  let total = PESOS.ajeno * ajenos(q, f, red) + PESOS.codo * codos;
  for (const [A, B] of tramos) {
    total += PESOS.largo * distancia(A, B) + PESOS.cuerpo * cuenta(f.piezas, (p) => porDentro(A, B, p));
    total += PESOS.montado * cuenta(f.tramos, (t) => t.red === red && solapan(A, B, t.A, t.B));
    total += PESOS.montado * cuenta(rotulos, (p) => mismo(p, A) || dentroDelTramo(p, A, B));
    total += PESOS.cruce * cuenta(f.tramos, (t) => seCruzan(A, B, t.A, t.B));
  }
  return total + PESOS.salida * salidasMalas(q, f);
}
