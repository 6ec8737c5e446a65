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

/** The run that is being followed, as x and y in turns: a line of thousands of points makes no record of each. */
let tirada = new Float64Array(2048);

function anota(n: number, x: number, y: number): number {
  if (2 * n === tirada.length) {
    const mas = new Float64Array(2 * tirada.length);
    mas.set(tirada);
    tirada = mas;
  }
  tirada[2 * n] = x;
  tirada[2 * n + 1] = y;
  return n + 1;
}

/**
 * The first `n` points of the run without those that a straight piece passes within `fino` of. From the last point that
 * was kept it may go anywhere between two directions, which each further point brings closer together.
 */
function sueltaTirada(n: number, fino: number): P2[] {
  let ax = tirada[0]!;
  let ay = tirada[1]!;
  const pts: P2[] = [[ax, ay]];
  // the two directions, and how far the points have gone; 0 while none has given them
  let ux = 0;
  let uy = 0;
  let vx = 0;
  let vy = 0;
  let lejos = 0;
  for (let i = 1; i < n; i++) {
    let dx = tirada[2 * i]! - ax;
    let dy = tirada[2 * i + 1]! - ay;
    let d = dx * dx + dy * dy;
    // a line that turns back has its turn there
    if (fino === 0 || (lejos > 0 && (d < lejos || ux * dy < uy * dx || vx * dy > vy * dx))) {
      if (i > 1) {
        ax = tirada[2 * i - 2]!;
        ay = tirada[2 * i - 1]!;
        pts.push([ax, ay]);
        dx = tirada[2 * i]! - ax;
        dy = tirada[2 * i + 1]! - ay;
        d = dx * dx + dy * dy;
      }
      lejos = 0;
    }
    if (d <= fino * fino) continue;
    const k = fino / Math.sqrt(d);
    if (lejos === 0 || ux * (dy - dx * k) > uy * (dx + dy * k)) {
      ux = dx + dy * k;
      uy = dy - dx * k;
    }
    if (lejos === 0 || vx * (dy + dx * k) < vy * (dx - dy * k)) {
      vx = dx - dy * k;
      vy = dy + dx * k;
    }
    lejos = d;
  }
  if (n > 1) pts.push([tirada[2 * n - 2]!, tirada[2 * n - 1]!]);
  return pts;
}

/**
 * What can be seen of a line in world units, with a margin in pixels. Zoomed in, the rest lies so far out that a canvas
 * would no longer draw the line, or spend its time on dashes that nobody sees. `fino`: how far, in pixels, the line may
 * pass beside points that it leaves out; 0 keeps them all.
 */
export function tiradas({ X, Y, caja }: CuadroPlano, pts: Pts, margen: number, fino = 0): Tirada[] {
  const marco = crece(caja, margen);
  const todas: Tirada[] = [];
  let n = 0;
  let antes = 0;
  const acaba = (): void => {
    if (n) todas.push({ pts: sueltaTirada(n, fino), antes });
    n = 0;
  };
  let hay = false;
  let previoDentro = false;
  let px = 0;
  let py = 0;
  let largo = 0;
  for (const punto of pts) {
    if (!esPunto(punto)) {
      acaba();
      hay = false;
      continue;
    }
    const x = X(punto[0]);
    const y = Y(punto[1]);
    const estaDentro = x >= marco.x0 && x <= marco.x1 && y >= marco.y0 && y <= marco.y1;
    if (!hay) largo = 0;
    else {
      const visto = estaDentro && previoDentro ? null : recorta(px, py, x, y, marco.x0, marco.y0, marco.x1, marco.y1);
      if (visto || (estaDentro && previoDentro)) {
        const [ax, ay, bx, by] = visto ?? [px, py, x, y];
        if (!n) {
          antes = largo + Math.hypot(ax - px, ay - py);
          n = anota(n, ax, ay);
        }
        n = anota(n, bx, by);
      }
      if (!estaDentro) acaba();
      largo += Math.sqrt((x - px) ** 2 + (y - py) ** 2);
    }
    hay = true;
    px = x;
    py = y;
    previoDentro = estaDentro;
  }
  acaba();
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
