/*
 * Turns a computed model into the list of objects that the 3D scene draws at one instant. The
 * bounding curves are first made finite and cut to a drawable reach, then sampled as points of the
 * sheet and swept round the axis up to the live angle. Surfaces are grids of such points, and
 * lines and polygons are single rows of them. The solid, the region and the slice obey the
 * switches in `ver`, while the centroid and the axis do not. No state is kept between calls, so
 * each instant is built anew from its model.
 */
import type { ObjetoEscena, P3, Pts3 } from '../../kits/escena3d/tipos';
import type { P2 } from '../../kits/plano/tipos';
import { type Funcion, Revolucion } from '../../math/calculo/revolucion';
import { LabRegion } from '../../regions/lab';
import type { ModeloRevolucion } from './tipos';

/** What of the drawing is shown. */
export interface Ver {
  /** The solid, the region that turns, the slice and the wire. */
  sup: boolean;
  reg: boolean;
  cor: boolean;
  ala: boolean;
}

/** A model as it stands at this instant: open so far, in radians, with its slice there. */
export interface Instante extends ModeloRevolucion {
  ver: Ver;
  thVivo: number;
  tcVivo: number;
}

/**
 * In radians, unlike the constant of the same name in `lee.ts`, which holds 360 degrees.
 */
const VUELTA = 2 * Math.PI;
/** Steps along the curve and round the axis. */
const [FINA, GRUESA] = [
  [36, 48],
  [16, 24],
];
/** The slice is as thick as this share of the interval. */
const GROSOR = 0.02;

/** A value; at an end that has none, what it is beside it. */
function valor(f: Funcion, u: number, a: number, b: number): number {
  // The step aside is a millionth of the interval, tried inwards and outwards, so either end finds
  // its neighbour. A function with no finite value at any of the three places is drawn at 0.
  const d = 1e-6 * (b - a);
  const v = [u, u + d, u - d].map(f).find(Number.isFinite);
  return v ?? 0;
}

/** How far from `medio` a curve is drawn: to its end, unless it has none. */
function alcance(f: Funcion, a: number, b: number, medio: number): number {
  // The samples sit at midpoints, so neither end is evaluated here. `usual` is the 49th of the 81
  // sorted distances, which a narrow spike cannot move much. An end counts as endless when the
  // curve still at least doubles between 1e-3 and 1e-6 of the width and is there at least 3 times
  // `usual`. The tests are negated so that NaN counts as endless too. For 1/x on [0, 1] about 0,
  // `usual` is 81/32.5 ≈ 2.49 and the drawing stops near 4.98.
  const w = b - a;
  const lejos = (u: number): number => Math.abs(f(u) - medio);
  const dentro = Array.from({ length: 81 }, (_, i) => lejos(a + (w * (i + 0.5)) / 81)).sort((p, q) => p - q);
  const usual = dentro[48]!;
  const sinFin = [a, b].some((e, i) => {
    const s = i ? -w : w;
    const [cerca, antes] = [lejos(e + 1e-6 * s), lejos(e + 1e-3 * s)];
    return !(cerca < 2 * antes) && !(cerca < 3 * usual);
  });
  return sinFin || dentro.at(-1)! > 1e3 * usual ? 2 * usual : Infinity;
}

/** The curves that bound the region, cut off where they go on without end. */
function bordes({ f, g, a, b, eje, etiqueta }: ModeloRevolucion): { alto: Funcion; bajo: Funcion; hueco: boolean } {
  // With discs the region reaches down to the axis, so distances are measured from `k` and the
  // lower edge sweeps no wall. Otherwise they are measured from 0, which is also the lower edge
  // when there is no second curve.
  const k = Revolucion.ejeK(eje);
  const alEje = etiqueta === 'disco';
  const medio = alEje ? k : 0;
  const tope = (h: Funcion): Funcion => {
    // Measured once per curve, outside the returned function, because each call costs 85
    // evaluations.
    const lejos = alcance(h, a, b, medio);
    return (u) => Math.min(medio + lejos, Math.max(medio - lejos, valor(h, u, a, b)));
  };
  return { alto: tope(f), bajo: g ? tope(g) : () => medio, hueco: !alEje };
}

export function objetos3D(m: Instante, rapida: boolean): ObjetoEscena[] {
  const { tok } = LabRegion;
  const { a, b, eje, variable, ver, thVivo, tcVivo, soloPiel } = m;
  const [n, vueltas] = (rapida ? GRUESA : FINA) as [number, number];
  // Angular steps shrink with the opening, so facets keep about the same width. In the fine mesh 4
  // radians give ceil(30.6) = 31 steps, and a tiny opening still gets 3.
  const angulos = Math.max(3, Math.ceil((vueltas * thVivo) / VUELTA));
  const { alto, bajo, hueco } = bordes(m);
  const en = (u: number, v: number): P2 => Revolucion.aHoja(u, v, variable);
  const gira = (p: P2, th: number): P3 => Revolucion.giraPunto(...p, eje, th);
  /** What some points of the sheet sweep. */
  const barre = (pts: readonly P2[], hasta = thVivo, m = angulos): Pts3[] =>
    Array.from({ length: m + 1 }, (_, j) => pts.map((p) => gira(p, (hasta * j) / m)));
  const curva = (h: Funcion, u0: number, u1: number, k: number): P2[] =>
    Array.from({ length: k + 1 }, (_, i) => {
      const u = u0 + ((u1 - u0) * i) / k;
      return en(u, h(u));
    });
  // The margin absorbs rounding in the angle, so that a full turn is not taken for an open one.
  const abierto = thVivo < VUELTA - 1e-9;
  const objetos: ObjetoEscena[] = [];

  if (ver.sup || ver.ala) {
    // With only the wire wanted, the surfaces are still built but with opacity 0.
    const piel = { color: tok('--accent', '#1F4FB5'), opacidad: ver.sup ? 0.28 : 0, alambre: ver.ala, grupo: 'solido' };
    const superficie = (id: string, pts: readonly P2[]): void => {
      objetos.push({ tipo: 'superficie', id, malla: barre(pts), etiqueta: 'el sólido', ...piel });
    };
    superficie('piel', curva(alto, a, b, n));
    if (!soloPiel) {
      // Without a second curve the inner wall comes from a constant, and 8 steps along it are
      // enough.
      if (hueco) superficie('dentro', curva(bajo, a, b, m.g ? n : 8));
      for (const [id, u] of [
        ['tapaA', a],
        ['tapaB', b],
      ] as const) {
        // Where both edges meet there is nothing to close. sqrt(x) and x/2 on [0, 4] meet at 0 and
        // at 4, so that solid gets no lids.
        if (alto(u) !== bajo(u)) superficie(id, [en(u, bajo(u)), en(u, alto(u))]);
      }
    }
  }

  const color = tok('--copper', '#B4611D');
  if (ver.reg && soloPiel) {
    objetos.push({
      tipo: 'linea',
      id: 'region',
      pts: curva(alto, a, b, 2 * n).map((p) => gira(p, 0)),
      color,
      grosor: 3,
      etiqueta: 'la curva que gira',
    });
  } else if (ver.reg) {
    // The lower edge runs backwards so that the two join into one outline. A constant lower edge
    // needs just its two ends.
    const borde = [...curva(alto, a, b, 2 * n), ...curva(bajo, a, b, m.g ? 2 * n : 1).reverse()];
    for (const th of abierto ? [0, thVivo] : [0]) {
      objetos.push({
        tipo: 'poligono',
        id: th ? 'regionFin' : 'region',
        pts: borde.map((p) => gira(p, th)),
        color,
        opacidad: 0.75,
        borde: true,
        grupo: 'region',
        etiqueta: 'la región que gira',
      });
    }
  }

  if (ver.cor && m.corte !== 'ninguno') {
    const medio = (GROSOR * (b - a)) / 2;
    // Clamped so that the slice never sticks out of the solid: on [0, 4] a cut at 2 spans 1.96 to
    // 2.04, and a cut at 0 spans 0 to 0.04.
    const [u0, u1] = [Math.max(a, tcVivo - medio), Math.min(b, tcVivo + medio)];
    const [p, q, r, s] = [en(u0, bajo(tcVivo)), en(u0, alto(tcVivo)), en(u1, alto(tcVivo)), en(u1, bajo(tcVivo))];
    // A band follows the curve itself. The other slices are a rectangle with the heights taken at
    // the cut, and repeating `p` closes it.
    const perfil = m.corte === 'banda' ? curva(alto, u0, u1, 2) : [p, q, r, s, p];
    objetos.push({
      tipo: 'superficie',
      id: 'corte',
      malla: barre(perfil),
      color: tok('--ok', '#1E7F5C'),
      opacidad: 0.9,
      alambre: false,
      etiqueta: 'la rebanada',
    });
  }

  if (m.centroide) {
    const rojo = tok('--bad', '#B8322A');
    const c = m.centroide;
    objetos.push(
      {
        tipo: 'linea',
        id: 'camino',
        pts: Array.from({ length: 65 }, (_, i) => gira(c, (thVivo * i) / 64)),
        color: rojo,
        grosor: 2.5,
        etiqueta: 'el camino del centroide',
      },
      { tipo: 'punto', id: 'centroide', p: gira(c, 0), color: rojo, radio: 6, etiqueta: 'el centroide' },
    );
  }

  objetos.push({
    tipo: 'linea',
    id: 'eje',
    pts: ejeDeGiro(m, alto, bajo),
    color: tok('--ink', '#16202B'),
    grosor: 1.8,
    estilo: 'dashdot',
    etiqueta: 'el eje de giro',
  });
  return objetos;
}

/** The axis, a little longer than what turns round it. */
function ejeDeGiro({ a, b, eje, variable }: ModeloRevolucion, alto: Funcion, bajo: Funcion): Pts3 {
  const { P, D } = Revolucion.rectaDelEje(eje);
  // Both edges are projected on the axis direction at 21 places. The product is the parameter `t`
  // used below only while `D` has length 1.
  const lugares = Array.from({ length: 21 }, (_, i) => a + ((b - a) * i) / 20).flatMap((u) =>
    [alto(u), bajo(u)].map((v) => {
      const [x, y] = Revolucion.aHoja(u, v, variable);
      return (x - P[0]) * D[0] + (y - P[1]) * D[1];
    }),
  );
  const [lo, hi] = [Math.min(...lugares), Math.max(...lugares)];
  // If everything projects to a single spot the margin would be 0 and the axis would vanish, so 1
  // is used instead.
  const aire = 0.15 * (hi - lo) || 1;
  return [lo - aire, hi + aire].map((t): P3 => [P[0] + t * D[0], 0, P[1] + t * D[1]]);
}
