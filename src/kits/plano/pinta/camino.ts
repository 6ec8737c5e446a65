import { esPunto, recorta } from '../geometria';
import type { CuadroPlano, P2, Pts, Recuadro } from '../tipos';

/** An unbroken piece of a line that can be seen, in pixels. */
export interface Tirada {
  pts: P2[];
  /** Pixels of the same line that lie before it, out of sight: its dashes go on from there. */
  antes: number;
}

const dentro = ([x, y]: P2, c: Recuadro): boolean => x >= c.x0 && x <= c.x1 && y >= c.y0 && y <= c.y1;

export const crece = ({ x0, y0, x1, y1 }: Recuadro, m: number): Recuadro => ({
  x0: x0 - m,
  y0: y0 - m,
  x1: x1 + m,
  y1: y1 + m,
});

/**
 * What can be seen of a line in world units, with a margin in pixels. Zoomed in, the rest lies so far out that a canvas
 * would no longer draw the line, or spend its time on dashes that nobody sees.
 */
export function tiradas({ X, Y, caja }: CuadroPlano, pts: Pts, margen: number): Tirada[] {
  const marco = crece(caja, margen);
  const todas: Tirada[] = [];
  let actual: P2[] | null = null;
  let previo: P2 | null = null;
  let previoDentro = false;
  let largo = 0;
  for (const punto of pts) {
    if (!esPunto(punto)) {
      previo = actual = null;
      continue;
    }
    const p: P2 = [X(punto[0]), Y(punto[1])];
    const pDentro = dentro(p, marco);
    if (!previo) largo = 0;
    else {
      const tramo = Math.hypot(p[0] - previo[0], p[1] - previo[1]);
      const visto =
        pDentro && previoDentro
          ? null
          : recorta(previo[0], previo[1], p[0], p[1], marco.x0, marco.y0, marco.x1, marco.y1);
      if ((pDentro && previoDentro) || visto) {
        const a: P2 = visto ? [visto[0], visto[1]] : previo;
        if (!actual) {
          actual = [a];
          todas.push({ pts: actual, antes: largo + Math.hypot(a[0] - previo[0], a[1] - previo[1]) });
        }
        actual.push(visto ? [visto[2], visto[3]] : p);
      }
      if (!pDentro) actual = null;
      largo += tramo;
    }
    previo = p;
    previoDentro = pDentro;
  }
  return todas;
}

/** Several pieces as one line with breaks. */
export const enUna = (piezas: Tirada[]): Pts =>
  piezas.length === 1 ? piezas[0]!.pts : piezas.flatMap(({ pts }): Pts => [...pts, null]);

/** How far a line may pass beside the points that it leaves out. */
const HOLGURA = 1.2;

/** Where a straight piece from `a` may still go and pass near all points so far; angles from `rumbo`. */
interface Cono {
  a: P2;
  rumbo: number | null;
  menos: number;
  mas: number;
  /** How far the points have gone. */
  hasta: number;
}

const conoDesde = (a: P2): Cono => ({ a, rumbo: null, menos: -Math.PI, mas: Math.PI, hasta: 0 });

/** Whether a point can be reached straight on; it narrows what comes after it. */
function alcanza(cono: Cono, [x, y]: P2): boolean {
  const [dx, dy] = [x - cono.a[0], y - cono.a[1]];
  const lejos = Math.hypot(dx, dy);
  // A line that turns back has its turn there.
  if (lejos < cono.hasta - HOLGURA) return false;
  cono.hasta = Math.max(cono.hasta, lejos);
  if (lejos <= HOLGURA) return true;
  const angulo = Math.atan2(dy, dx);
  cono.rumbo ??= angulo;
  const giro = angulo - cono.rumbo;
  const corto = giro > Math.PI ? giro - 2 * Math.PI : giro < -Math.PI ? giro + 2 * Math.PI : giro;
  const cabe = corto >= cono.menos && corto <= cono.mas;
  cono.menos = Math.max(cono.menos, corto - HOLGURA / lejos);
  cono.mas = Math.min(cono.mas, corto + HOLGURA / lejos);
  return cabe;
}

/** A line with fewer points: what stands in the way of a label need not be exact. */
export function aligera(pts: readonly P2[]): P2[] {
  const queda = [pts[0]!];
  let cono = conoDesde(pts[0]!);
  for (let i = 1; i < pts.length; i++) {
    if (alcanza(cono, pts[i]!)) continue;
    queda.push(pts[i - 1]!);
    cono = conoDesde(pts[i - 1]!);
    alcanza(cono, pts[i]!);
  }
  if (pts.length > 1) queda.push(pts.at(-1)!);
  return queda;
}

type Lado = [eje: 0 | 1, valor: number, signo: 1 | -1];

/** A polygon in pixels without what lies outside a box. */
export function recortaPoligono(pts: P2[], caja: Recuadro): P2[] {
  if (pts.every((p) => dentro(p, caja))) return pts;
  const lados: Lado[] = [
    [0, caja.x0, 1],
    [0, caja.x1, -1],
    [1, caja.y0, 1],
    [1, caja.y1, -1],
  ];
  let queda = pts;
  for (const [eje, valor, signo] of lados) {
    const cabe = (p: P2): boolean => (p[eje] - valor) * signo >= 0;
    const sigue: P2[] = [];
    queda.forEach((p, i) => {
      const q = queda.at(i - 1)!;
      if (cabe(p) !== cabe(q)) {
        const t = (valor - q[eje]) / (p[eje] - q[eje]);
        sigue.push([q[0] + (p[0] - q[0]) * t, q[1] + (p[1] - q[1]) * t]);
      }
      if (cabe(p)) sigue.push(p);
    });
    queda = sigue;
  }
  return queda;
}
