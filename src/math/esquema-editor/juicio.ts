import { dentroDelTramo, mismo, pega } from '../circuito-comun/puntos';
import type { P2, Pieza } from '../circuito-comun/tipos';
import type { Fondo } from './fondo';
import type { Ref } from './indice';
import { distancia, seCruzan, solapan, tramosDe } from './polilinea';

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

/** Points and legs of other nets that the line would join. */
function ajenos(q: readonly P2[], f: Fondo, red: Ref): number {
  const nudos = [f.bornes, f.codos];
  const otros = f.tramos.filter((t) => t.red !== red);
  let n = 0;
  for (const [k, p] of q.entries()) {
    if (!pega(q, k)) continue;
    const toca = nudos.some((l) => l.some((x) => x.red !== red && mismo(x.p, p)));
    if (toca || otros.some((t) => enTramo(p, t.A, t.B))) n++;
  }
  for (const [A, B] of tramosDe(q)) {
    for (const l of nudos) n += cuenta(l, (x) => x.red !== red && dentroDelTramo(x.p, A, B));
    n += cuenta(otros, (t) => solapan(A, B, t.A, t.B));
  }
  return n;
}

const porDentro = (A: P2, B: P2, { a, b }: Pieza): boolean =>
  solapan(A, B, a, b) || seCruzan(A, B, a, b) || dentroDelTramo(A, a, b) || dentroDelTramo(B, a, b);

/** An end leaves a part sideways, or a ground through its symbol. */
function salidaMala(fin: P2, vecino: P2, f: Fondo): number {
  const [sx, sy] = [Math.sign(vecino[0] - fin[0]), Math.sign(vecino[1] - fin[1])];
  const deLado = (borne: P2, otro: P2): boolean =>
    mismo(borne, fin) && (Math.sign(borne[0] - otro[0]) !== sx || Math.sign(borne[1] - otro[1]) !== sy);
  return (
    cuenta(f.piezas, ({ a, b }) => deLado(a, b) || deLado(b, a)) + cuenta(f.tierras, (t) => mismo(t, fin) && sy > 0)
  );
}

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
  if (q.length > 1) total += PESOS.salida * (salidaMala(q[0]!, q[1]!, f) + salidaMala(q.at(-1)!, q.at(-2)!, f));
  return total;
}
