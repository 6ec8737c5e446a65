import type { P2 } from '../../../kits/plano/tipos';
import { analiza, aOriginal } from './analiza';
import type { AnalisisConica, Coeficientes, LocalCentrada, LocalParabola, Recta, Tangentes } from './tipos';

const SINGULAR =
  'Ese punto es un punto SINGULAR de la cónica degenerada (donde se cortan sus rectas): no hay una sola tangente.';
const CENTRO = 'Desde el centro no sale ninguna tangente.';
const DENTRO = 'El punto está DENTRO de la curva: desde ahí no sale ninguna tangente.';
const ASINTOTA = 'El punto está en una asíntota: desde ahí sale una sola tangente, además de la propia asíntota.';
const SIN_CURVA: Partial<Record<AnalisisConica['tipo'], string>> = {
  punto: 'La cónica es un solo punto: no tiene tangentes.',
  vacia: 'Ningún punto cumple la ecuación: no hay curva a la que trazar una tangente.',
};
const RECTAS = 'La cónica está hecha de rectas: desde un punto fuera de ellas no sale ninguna tangente.';

const sin = (posicion: Tangentes['posicion'], nota: string): Tangentes => ({ posicion, rectas: [], puntos: [], nota });

const porDos = ([x0, y0]: P2, [x1, y1]: P2): Recta => {
  const [a, b] = [y1 - y0, x0 - x1];
  return { a, b, c: -(a * x0 + b * y0) };
};

/** How a conic looks in units of its own: U² + σV² = 1, or U² = V. */
interface Propia {
  forma: 'circulo' | 'hiperbola' | 'parabola';
  /** Of the own frame, and back. */
  entra(p: P2): P2;
  sale(u: number, v: number): P2;
  /** What rounding leaves in its coordinates. */
  ruido: number;
}

function gira(l: LocalCentrada | LocalParabola, [x, y]: P2): P2 {
  const [dx, dy] = 'x0' in l ? [x - l.x0, y - l.y0] : [x, y];
  const [co, si] = [Math.cos(l.theta), Math.sin(l.theta)];
  return [dx * co + dy * si, dy * co - dx * si];
}

function propia(R: AnalisisConica, P: P2): Propia {
  const l = R.local!;
  const lejos = Math.max(...P.map(Math.abs), ...(R.centro ?? R.vertice!).map(Math.abs));
  if ('x0' in l) {
    const [a, b] = [R.a!, R.b!];
    return {
      forma: R.tipo === 'hiperbola' ? 'hiperbola' : 'circulo',
      entra: (p) => {
        const [X, Y] = gira(l, p);
        return l.eje ? [Y / a, X / b] : [X / a, Y / b];
      },
      sale: (u, v) => (l.eje ? aOriginal(l, v * b, u * a) : aOriginal(l, u * a, v * b)),
      ruido: (1e-14 * lejos) / Math.min(a, b),
    };
  }
  const s = 4 * l.p;
  // From the vertex: h and k alone may be large.
  const [vx, vy] = R.vertice!;
  return {
    forma: 'parabola',
    entra: ([x, y]) => {
      const [X, Y] = gira(l, [x - vx, y - vy]);
      return l.enX ? [X / s, Y / s] : [Y / s, X / s];
    },
    sale: (u, v) => {
      const [x, y] = l.enX ? aOriginal(l, u * s, v * s) : aOriginal(l, v * s, u * s);
      return [x + vx, y + vy];
    },
    ruido: (1e-14 * lejos) / Math.abs(s),
  };
}

/** The points in which the tangents from (u, v) touch, and the polar's direction. */
function toques(forma: Propia['forma'], u: number, v: number): P2[] {
  if (forma === 'parabola') {
    const r = Math.sqrt(u * u - v);
    return Number.isNaN(r) ? [] : [u + r, u - r].map((t) => [t, t * t]);
  }
  const s = forma === 'circulo' ? 1 : -1;
  const w = u * u + s * v * v;
  const n = u * u + v * v;
  const en = (t: number): P2 => [u / n - s * v * t, (s * v) / n + u * t];
  // On an asymptote one of the two points has gone to infinity.
  if (Math.abs(w) <= 1e-12 * n) return [en(n / (4 * u * v))];
  const r = Math.sqrt(s * (w - 1));
  if (Number.isNaN(r)) return [];
  const medio = s === 1 ? 0 : (-2 * u * v) / n;
  return [r, -r].map((q) => en((medio + q) / (s * w)));
}

/** On one of the lines of a degenerate conic. */
const encima = (r: Recta, [x, y]: P2): boolean => {
  const terminos = [r.a * x, r.b * y, r.c];
  return Math.abs(terminos[0]! + terminos[1]! + terminos[2]!) <= 1e-9 * terminos.reduce((s, t) => s + Math.abs(t), 0);
};

function deRectas(R: AnalisisConica, P: P2): Tangentes {
  const { rectas = [], centro } = R;
  if (R.tipo === 'punto') {
    const [x, y] = centro!;
    const cerca = Math.hypot(P[0] - x, P[1] - y) <= 1e-9 * Math.max(Math.abs(x), Math.abs(y));
    return cerca ? sin('singular', SINGULAR) : sin('dentro', SIN_CURVA.punto!);
  }
  const suyas = rectas.filter((r) => encima(r, P));
  if (!suyas.length) return sin('dentro', SIN_CURVA[R.tipo] ?? RECTAS);
  if (suyas.length > 1 || R.tipo === 'doble') return sin('singular', SINGULAR);
  return { posicion: 'sobre', rectas: [{ ...suyas[0]!, toca: P }], puntos: [P] };
}

/** The tangents from a point, or at it where the conic passes through it. */
export function tangentes(c: Coeficientes, P: P2): Tangentes {
  const R = analiza(c);
  if (!R.local) return deRectas(R, P);
  const { forma, entra, sale, ruido } = propia(R, P);
  const [u, v] = entra(P);
  const terminos = forma === 'parabola' ? [u * u, -v] : [u * u, forma === 'circulo' ? v * v : -v * v, -1];
  const valor = terminos.reduce((s, t) => s + t, 0);
  const talla = terminos.reduce((s, t) => s + Math.abs(t), 0);
  if (Math.abs(valor) <= 1e-9 * talla + ruido * (1 + Math.abs(u) + Math.abs(v))) {
    // The tangent runs along the polar, whose normal is the gradient.
    const lejos =
      forma === 'parabola'
        ? ([u + 1, v + 2 * u] as const)
        : forma === 'circulo'
          ? ([u - v, v + u] as const)
          : ([u + v, v + u] as const);
    return { posicion: 'sobre', rectas: [{ ...porDos(P, sale(...lejos)), toca: P }], puntos: [P] };
  }
  if (forma !== 'parabola' && Math.hypot(u, v) <= 1e-12 + ruido) return sin('centro', CENTRO);
  const puntos = toques(forma, u, v).map(([a, b]) => sale(a, b));
  if (!puntos.length) return sin('dentro', DENTRO);
  const [T, S] = puntos as [P2, P2?];
  return {
    posicion: 'fuera',
    rectas: puntos.map((toca) => ({ ...porDos(P, toca), toca })),
    puntos,
    ...(S ? { polar: porDos(T, S) } : { nota: ASINTOTA }),
  };
}
