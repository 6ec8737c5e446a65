import type { P2 } from '../../../kits/plano/tipos';
import { Lissajous, type ParLissajous, type RelacionLissajous } from '../../../math/fisica/lissajous';
import type { ObjetoPlano } from '../../../regions/lab';
import { type Colores, linea, puntos, rgba, texto } from '../../comun';
import { reduceGrados } from '../campos/lissajous';
import type { GeoLis } from './geometria';

/** Pieces of the trail, each fainter than the one after it. */
const LIS_TRAMOS = 14;
/** Oscillations of the faster signal in a second: few enough to follow the point; more where one waits for the figure to turn. */
const [RITMO, RITMO_GIRA] = [0.7, 2.5];
const GRIS = '#787878';
const SUELTO = { seleccionable: false, leyenda: false, encuadrar: false } as const;

export interface Figura {
  par: ParLissajous;
  R: RelacionLissajous;
  G: GeoLis;
  T: Colores;
  conSenales: boolean;
}

/** Seconds of the figure for each one of the animation, how long its trail is, and what the panels show. */
export function tiempos({ fx, fy }: ParLissajous, { caso, cerca, T, sencilla }: RelacionLissajous) {
  const rapida = Math.max(fx, fy) || 1;
  const lenta = Math.min(...[fx, fy].filter((f) => f > 0), rapida);
  const entera = sencilla && T ? T : cerca ? cerca.p / fx : 3 / lenta;
  return {
    lenta: (cerca ? RITMO_GIRA : RITMO) / rapida,
    dEst: caso === 'una' ? 0.4 / rapida : 0.6 * entera,
    W: Math.min(2 / lenta, 8 / rapida),
    /** After it, everything is as before. */
    T: sencilla && T ? T : null,
  };
}

/** The simple figure that the present one looks like, at the phase that it has now. */
function fantasma({ par, R, G, T }: Figura, t: number): ObjetoPlano[] {
  if (!R.cerca) return [];
  const { df, p, q } = R.cerca;
  const delta = par.delta + 2 * Math.PI * df * t;
  const suya = { ...par, fy: (par.fx * q) / p, delta };
  const T0 = p / par.fx;
  const grados = Math.round(reduceGrados((delta * 180) / Math.PI)) % 360;
  const aguja: P2 = [G.C[0] + 0.92 * G.Rk * Math.cos(delta), G.C[1] + 0.92 * G.Rk * Math.sin(delta)];
  return [
    linea('fantasma', Lissajous.muestras(suya, 0, T0, Lissajous.nMuestras(suya, T0)), rgba(T.s, 0.45, GRIS, 3), {
      ...SUELTO,
      grosor: 1.2,
    }),
    linea('kne', [G.C, aguja], T.d, { ...SUELTO, grosor: 2.4 }),
    texto('kv', [G.C[0], G.C[1] - G.Rk], `δ ef. ≈ ${grados}°`, T.tinta, { ...SUELTO, align: 'center', dx: 0, dy: -14 }),
  ];
}

/** x(t) runs down and y(t) to the left, at the scale of the figure. */
function senales({ par, G, T }: Figura, t: number, W: number, P: P2): ObjetoPlano[] {
  const m = Math.max(48, Lissajous.nMuestras(par, W));
  const [tx, ty]: [P2[], P2[]] = [[], []];
  for (let i = 0; i <= m; i++) {
    const [x, y] = Lissajous.punto(par, t - (W * i) / m);
    const d = (G.Lp * i) / m;
    tx.push([x, G.yb0 - d]);
    ty.push([G.xl0 - d, y]);
  }
  const [abajo, lado]: [P2, P2] = [
    [P[0], G.yb0],
    [G.xl0, P[1]],
  ];
  const guia = { ...SUELTO, grosor: 1, estilo: 'dash' } as const;
  return [
    linea('tx', tx, T.b, { ...SUELTO, grosor: 1.8, nombre: 'x(t)' }),
    linea('ty', ty, T.c, { ...SUELTO, grosor: 1.8, nombre: 'y(t)' }),
    linea('gx', [P, abajo], T.b, guia),
    linea('gy', [P, lado], T.c, guia),
    puntos('hx', [abajo], T.b, { ...SUELTO, radio: 4 }),
    puntos('hy', [lado], T.c, { ...SUELTO, radio: 4 }),
  ];
}

/** The figure a time after it began: its point with the trail, and what follows them. */
export function mueveLis(f: Figura): (animado: number) => ObjetoPlano[] {
  const { par, T } = f;
  const { lenta, dEst, W, T: vuelta } = tiempos(par, f.R);
  const n = Math.max(4 * LIS_TRAMOS, Lissajous.nMuestras(par, dEst));
  return (animado) => {
    // a closed figure repeats itself, and small times keep their digits
    const t = vuelta ? (animado * lenta) % vuelta : animado * lenta;
    const P = Lissajous.punto(par, t);
    const pts = Lissajous.muestras(par, t - dEst, t, n);
    const estela = Array.from({ length: LIS_TRAMOS }, (_, k) => {
      const tramo = pts.slice(Math.floor((k * n) / LIS_TRAMOS), Math.floor(((k + 1) * n) / LIS_TRAMOS) + 1);
      const fuerza = (k + 1) / LIS_TRAMOS;
      return linea(`e${k}`, tramo, rgba(T.a, fuerza ** 1.5, GRIS, 3), { ...SUELTO, grosor: 1.2 + 1.6 * fuerza });
    });
    return [
      ...fantasma(f, t),
      ...(f.conSenales ? senales(f, t, W, P) : []),
      ...estela,
      puntos('pto', [P], T.a, { ...SUELTO, radio: 6.5, nombre: 'el punto' }),
    ];
  };
}
