/*
 * Turns the elements of the bench into drawn shapes, and gives them their names and focal points.
 * `dibujaElementos` makes the bodies and `rotulosDeElementos` the labels; both get their heights
 * from the same functions, so a name sits on top of the shape that was drawn. Heights depend on
 * the rays, which must have been traced before: their hits come in through `toques`. Neighbouring
 * surfaces also limit each other, so that the two faces of a lens end where they meet.
 */
import type { P2 } from '../../../kits/plano/tipos';
import type { Dioptrio, ElementoOptico } from '../../../math/fisica/optica';
import { LabRegion, type ObjetoPlano } from '../../../regions/lab';
import { area, linea, rgba } from '../../comun';
import type { ColoresOptica } from '../comun/colores';
import { arcoDe, enEje, espejoEn, lenteEn, MUDO, rotulo } from '../comun/elementos';
import { alturaDe, type Escena } from '../comun/escena';
import type { Estorbos } from '../comun/rotulos';
import type { Toque } from './superficie';
import { nombreDe, subindice } from './textos';

const { cif } = LabRegion;
const mejor = (x: number): string => cif(Number(x.toPrecision(4)), 4);

interface Dibujo {
  elementos: readonly ElementoOptico[];
  /**
   * Where the rays meet the elements; a curved one is drawn high enough to take them where its
   * radius allows.
   */
  toques: readonly Toque[];
  /** The highest thing that is shown. */
  ymax: number;
  escena: Escena;
  estorbos: Estorbos;
  /** The names over the elements keep away from each other. */
  nombres: Estorbos;
  T: ColoresOptica;
}

/**
 * Half the height that the element was given, or a little above the highest thing shown when it
 * has none.
 */
const altura = (e: ElementoOptico, { ymax }: Dibujo): number => (e.alto ? e.alto / 2 : 1.15 * ymax);

/** How far a surface bends away from its vertex at a height: to the right when R is above 0. */
const flecha = ({ R }: Dioptrio, y: number): number =>
  Number.isFinite(R) ? R - Math.sign(R) * Math.sqrt(Math.max(0, R * R - y * y)) : 0;

/** Where the two faces of a lens would meet. */
function filo(a: Dioptrio, b: Dioptrio): number {
  // Glass between the faces at height y; below zero, the faces have crossed.
  const grueso = (y: number): number => b.x + flecha(b, y) - a.x - flecha(a, y);
  // Above the smaller radius one of the spheres has ended, so no meeting point is sought there.
  const tope = Math.min(Math.abs(a.R), Math.abs(b.R));
  // Two flat faces, or faces still apart at the top of the smaller sphere, set no limit.
  if (!Number.isFinite(tope) || grueso(tope) > 0) return Infinity;
  let [lo, hi] = [0, tope];
  // Halves the interval 40 times, keeping `lo` where there is still glass. Faces at x = 0 and 1
  // with R = 10 and −10 meet where each has bent by 0.5, at y = √(100 − 9.5²) ≈ 3.12.
  for (let i = 0; i < 40; i++) {
    const y = (lo + hi) / 2;
    if (grueso(y) > 0) lo = y;
    else hi = y;
  }
  return lo;
}

/** The next element to the right, and to the left. */
const vecino = (e: ElementoOptico, elementos: readonly ElementoOptico[], lado: 1 | -1): ElementoOptico | undefined =>
  elementos.filter((o) => lado * (o.x - e.x) > 1e-9).sort((a, b) => lado * (a.x - b.x))[0];

/** How high a curved element is drawn. */
function alturaCurva(e: ElementoOptico & { R: number }, D: Dibujo): number {
  // The highest hit on this element, or 0 if no ray meets it.
  const toque = D.toques.reduce((m, t) => (t.i === e.i ? Math.max(m, t.y) : m), 0);
  const H = Number.isFinite(e.R) ? alturaDe(altura(e, D), e.R, toque) : altura(e, D);
  if (e.tipo !== 'dioptrio') return H;
  const [antes, sigue] = [vecino(e, D.elementos, -1), vecino(e, D.elementos, 1)];
  // Both faces of a pair call `filo` with the left one first, so they get the same limit.
  return Math.min(
    H,
    antes?.tipo === 'dioptrio' ? filo(antes, e) : Infinity,
    sigue?.tipo === 'dioptrio' ? filo(e, sigue) : Infinity,
  );
}

const arcoDioptrio = (e: Dioptrio, D: Dibujo): P2[] => arcoDe(e.x, e.R, alturaCurva(e, D), 1);

/** What lies behind a surface, as far as the next element. */
function medio(e: Dioptrio, arco: readonly P2[], D: Dibujo): ObjetoPlano[] {
  const { elementos, escena, T } = D;
  // Air, or what is as thin as air, is left unpainted.
  if (!(e.n2 > 1.0001)) return [];
  const sigue = vecino(e, elementos, 1);
  // Denser media are painted stronger: n = 1.5 gives 0.25, and from 1.6 on it stays at 0.28.
  const alfa = Math.min(0.28, 0.1 + 0.3 * (e.n2 - 1));
  const H = Math.abs(arco[0]![1]);
  // Closes the outline. A curved neighbour lends its own arc, reversed because both arcs run the
  // same way and the outline would cross itself otherwise. Anything else gives a straight side,
  // which lies beyond the right edge when nothing follows.
  const fin: P2[] =
    sigue?.tipo === 'dioptrio' && Number.isFinite(sigue.R)
      ? arcoDioptrio(sigue, D).reverse()
      : [
          [sigue?.x ?? escena.vista.x1 + escena.span, -H],
          [sigue?.x ?? escena.vista.x1 + escena.span, H],
        ];
  return [area(`el${e.i}m`, [...arco, ...fin], T.sup, { ...MUDO, fill: rgba(T.sup, alfa), borde: false })];
}

function cuerpo(e: ElementoOptico, D: Dibujo): ObjetoPlano[] {
  const { elementos, ymax, escena, T } = D;
  const [id, nombre] = [`el${e.i}`, nombreDe(e, elementos)];
  switch (e.tipo) {
    case 'lente': {
      const como = `${nombre} (${e.f > 0 ? 'convergente' : 'divergente'}, f = ${mejor(e.f)})`;
      return lenteEn(id, e.x, e.f, altura(e, D), escena.span, como, T);
    }
    case 'espejo': {
      const como = Number.isFinite(e.R) ? `(${e.R > 0 ? 'cóncavo' : 'convexo'}, R = ${mejor(e.R)})` : '(plano)';
      const lado = e.hacia === 'izq' ? 1 : -1;
      return espejoEn(id, e.x, e.R, alturaCurva(e, D), lado, [escena.s, escena.sy], `${nombre} ${como}`, T);
    }
    case 'dioptrio': {
      const arco = arcoDioptrio(e, D);
      const curva = Number.isFinite(e.R) ? `, R = ${mejor(e.R)}` : ', plano';
      const como = `${nombre} (n₁ = ${mejor(e.n1)} → n₂ = ${mejor(e.n2)}${curva})`;
      return [...medio(e, arco, D), linea(id, arco, T.sup, { grosor: 2.4, nombre: como })];
    }
    case 'pantalla':
      return [
        linea(
          id,
          [
            [e.x, -1.15 * ymax],
            [e.x, 1.15 * ymax],
          ],
          T.s,
          { grosor: 5, nombre: `${nombre} (pantalla)` },
        ),
      ];
  }
}

/** The focal points of an element, with their names. */
function focos(e: ElementoOptico, { elementos, escena, estorbos, T }: Dibujo): ObjetoPlano[] {
  const n = subindice(e, elementos);
  const { vista, s } = escena;
  // A diverging lens has f below 0, so its F and F′ change sides by themselves. A mirror has one
  // focus, at half its radius: facing left at x = 30 with R = 20, it is at 20. Flat mirrors,
  // surfaces and screens get none.
  const suyos: [x: number, txt: string][] =
    e.tipo === 'lente'
      ? [
          [e.x - e.f, `F${n}`],
          [e.x + e.f, `F${n}′`],
        ]
      : e.tipo === 'espejo' && Number.isFinite(e.R)
        ? [[e.x + ((e.hacia === 'izq' ? -1 : 1) * e.R) / 2, `F${n}`]]
        : [];
  return suyos
    .filter(([x]) => x > vista.x0 && x < vista.x1)
    .flatMap(([x, txt], k) => enEje(`f${e.i}${k}`, x, txt, T.tinta, estorbos, s));
}

export const dibujaElementos = (D: Dibujo): ObjetoPlano[] => D.elementos.flatMap((e) => cuerpo(e, D));

export const rotulosDeElementos = (D: Dibujo): ObjetoPlano[] =>
  D.elementos.flatMap((e) => {
    const H = e.tipo === 'espejo' || e.tipo === 'dioptrio' ? alturaCurva(e, D) : altura(e, D);
    // labels look for room in units of the axis
    const y = (H * D.escena.sy) / D.escena.s;
    // Three places to try, one above the other, for names of elements that stand close together.
    const cands = [10, 24, 38].map((dy) => ({ x: e.x, y, dx: 0, dy, align: 'center' as const }));
    const nombre = rotulo(`el${e.i}t`, nombreDe(e, D.elementos), D.T.tinta, cands, D.nombres, D.escena.s, 11);
    // The place was chosen with y in units of the x axis; the label itself needs the true height
    // back.
    return [...focos(e, D), { ...nombre, y: H } as ObjetoPlano];
  });
