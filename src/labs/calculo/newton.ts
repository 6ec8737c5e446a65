/*
 * Finds a root of f by Newton's method and turns the run into chips, a table, worked steps and a
 * drawing. `newton` reads the inputs and lets `corre` iterate; the record that comes back, with
 * its rows, iterates and way of ending, feeds all the rest. `razonLineal` judges from the iterates
 * whether convergence was only linear, and `hallada` settles which number is shown as the root.
 * The formula of f′ arrives later through `pendiente`, which puts it before the steps already
 * shown.
 */
import type { FuncionReal } from '../../core/evaluador/real';
import { sinRuidoEn } from '../../core/numerico/ruido';
import { type ChipLab, LabRegion, type ObjetoPlano, type PasoLab, type ResultadoLab } from '../../regions/lab';
import { type Colores, curva, derivadaTex, funcionTex, linea, PLANO, puntos, rangoY, texto } from '../comun';
import type { CalculoLab } from '.';
import { derivaSuave } from './numerico/derivadas';

const { cif, cifTex } = LabRegion;

/**
 * Both are relative: `NULA` is multiplied by the size of f or of the largest step, `CERCA` by the
 * size of x.
 */
const [NULA, CERCA] = [1e-14, 1e-12];
/** So many growing steps in a row run away. */
const HUIDAS = 3;

/**
 * One row of the table. A missing `dfx` marks the closing row of a run that arrived, and the table
 * shows a dash for it.
 */
interface Vuelta {
  x: number;
  fx: number;
  /** Not calculated at the last one. */
  dfx?: number;
}

interface Corrida {
  vueltas: Vuelta[];
  /** The iterates, the first one included. */
  xs: number[];
  /**
   * Never true together with a `motivo`. If it is false and there is no `motivo`, the allowed
   * iterations ran out.
   */
  llega: boolean;
  /** Why it ended before. */
  motivo?: string;
}

/** Newton's method. Nearness counts beside the size of f and of x, which in SI are often tiny. */
function corre(f: FuncionReal, x0: number, tope: number): Corrida {
  const r: Corrida = { vueltas: [], xs: [x0], llega: false };
  let [x, huye, talla] = [x0, 0, 0];
  const para = (motivo: string): Corrida => ({ ...r, motivo });
  for (let i = 0; i < tope; i++) {
    const [fx, dfx] = [f(x), derivaSuave(f, x)];
    r.vueltas.push({ x, fx, dfx });
    if (!Number.isFinite(fx) || !Number.isFinite(dfx)) return para(`f o f′ no están definidas en x = ${cif(x, 6)}.`);
    // The largest |f| met so far, capped at 1. For an f of size 10⁻¹² the thresholds become 10⁻²⁶,
    // where a fixed 10⁻¹⁴ would take the first value for a zero.
    talla = Math.min(1, Math.max(talla, Math.abs(fx)));
    // An exact zero of f is let through even with a flat tangent, since x is then a root and no
    // failure.
    if (fx !== 0 && Math.abs(dfx) <= NULA * talla) {
      return para('f′(xₙ) ≈ 0: la tangente es horizontal y el método no puede seguir (prueba otro x₀).');
    }
    // At an exact zero x stays put, which avoids 0/0 at a multiple root; the step of 0 then counts
    // as arrival below.
    const sig = fx === 0 ? x : x - fx / dfx;
    if (!Number.isFinite(sig) || Math.abs(sig) > 1e12 * Math.max(1, Math.abs(x0))) {
      return para('El método diverge desde ese x₀: las aproximaciones se van al infinito.');
    }
    // A step counts as fleeing only if |x| grows by more than half and |f| does not fall. One step
    // that does neither sets the count back to 0, and so does an f without a value at `sig`.
    huye = Math.abs(sig) > 1.5 * Math.abs(x) && Math.abs(f(sig)) >= Math.abs(fx) ? huye + 1 : 0;
    r.xs.push(sig);
    const paso = Math.abs(sig - x);
    x = sig;
    // Measuring the step against |x| alone would hardly ever end at a root at 0, so the size of
    // x₀, up to 1, counts too. `fx` is still the value before this step.
    if (paso <= CERCA * Math.max(Math.abs(x), Math.min(1, Math.abs(x0))) || Math.abs(fx) <= NULA * talla) {
      r.vueltas.push({ x, fx: f(x) });
      return { ...r, llega: true };
    }
    if (huye === HUIDAS) {
      return para('Diverge: |xₙ| crece paso tras paso y f no se acerca a cero. Prueba un x₀ más cerca de la raíz.');
    }
  }
  return r;
}

/** The constant ratio of the last steps at a multiple root; null where they shrink faster. */
function razonLineal(xs: readonly number[]): number | null {
  const pasos = xs.slice(1).map((x, i) => Math.abs(x - xs[i]!));
  // Each step is divided by the one before it, leaving out divisors lost in rounding. For x² from
  // 1 the iterates 1, 0.5, 0.25 give steps 0.5 and 0.25, ratio 0.5.
  const razones = pasos.slice(1).flatMap((d, i) => (pasos[i]! > NULA * Math.max(...pasos) ? [d / pasos[i]!] : []));
  const fin = razones.slice(-3);
  const media = fin.reduce((s, r) => s + r, 0) / fin.length;
  // With fewer than three ratios `media` may be NaN, but the length test already yields null.
  return fin.length === 3 && media > 0.2 && media < 0.95 && fin.every((r) => Math.abs(r - media) <= 0.08)
    ? media
    : null;
}

function final({ llega, motivo, xs }: Corrida, tope: number, lineal: boolean): ChipLab {
  if (motivo) return { rot: 'aviso', txt: motivo, clase: 'warn' };
  if (llega) {
    const como = lineal ? 'alcanzada, pero lineal (raíz múltiple)' : 'alcanzada';
    return { rot: 'convergencia', txt: `${como}: |xₙ₊₁ − xₙ| < 10⁻¹²`, clase: lineal ? 'warn' : 'ok' };
  }
  // Reached only when the iterations ran out; as `tope` is at least 1, two iterates exist.
  const ultimo = cif(Math.abs(xs.at(-1)! - xs.at(-2)!), 3);
  return {
    rot: 'aviso',
    txt: `No convergió en ${tope} iteraciones: |xₙ₊₁ − xₙ| sigue siendo ${ultimo}. Prueba otro x₀ o más iteraciones; si la curva no llega al eje x, no hay raíz que encontrar.`,
    clase: 'warn',
  };
}

function pasosDe({ vueltas, xs }: Corrida, razon: number | null): PasoLab[] {
  const pasos: PasoLab[] = [
    {
      tex: "x_{n+1} = x_n - \\frac{f(x_n)}{f'(x_n)}",
      nota: 'La tangente en xₙ corta al eje x en xₙ₊₁. Cerca de una raíz simple la convergencia es cuadrática: el número de cifras correctas se duplica en cada paso.',
    },
  ];
  if (razon !== null) {
    pasos.push({
      tex: `\\frac{|x_{n+1} - x_n|}{|x_n - x_{n-1}|} \\approx ${cifTex(razon, 3)}`,
      nota: 'Convergencia LINEAL (el cociente se mantiene): la raíz es múltiple (f y f′ se anulan juntas). Newton modificado x − m·f/f′ con m la multiplicidad recupera la rapidez; con m = 2 el cociente 0,5 lo delata.',
    });
  }
  // `xs.length - 1` leaves out rows without a following iterate, which `xs[i + 1]` needs.
  for (const [i, { x, fx, dfx }] of vueltas.slice(0, Math.min(3, xs.length - 1)).entries()) {
    if (dfx === undefined || fx === 0) continue;
    const cociente = `\\frac{${cifTex(fx, 5)}}{${cifTex(dfx, 5)}}`;
    pasos.push({
      tex: `x_{${i + 1}} = ${cifTex(x, 6)} - ${cociente} = ${cifTex(xs[i + 1]!, 8)}`,
      ...(i === 0 && { nota: 'Así sale cada fila de la tabla de la anterior.' }),
    });
  }
  return pasos;
}

/** What the run came to: the iterates of x·eˣ pass 10⁻²⁸ on their way, and its root is 0. */
function hallada(f: FuncionReal, { xs, llega }: Corrida): number {
  const r = xs.at(-1)!;
  const cerca = Math.abs(r) <= CERCA * Math.max(...xs.map(Math.abs));
  // 0 is taken only if f is no larger there; where f(0) is NaN the comparison fails and r stays.
  return llega && cerca && Math.abs(f(0)) <= Math.abs(f(r)) ? 0 : r;
}

function dibuja(f: FuncionReal, r: number, { xs, llega }: Corrida, T: Colores): Partial<ResultadoLab> {
  const [lo, hi] = [Math.min(...xs), Math.max(...xs)];
  const lejos = Math.max(Math.abs(lo), Math.abs(hi));
  // Half the width of the window. From 3 to the root 2.0946 the iterates span 0.905, so it is
  // 1.36; if all of them are 0 it is 1.
  const ancho = Math.max(1.5 * (hi - lo), lejos > 0 ? Math.min(1, lejos) : 1, 1e-6 * lejos);
  const [x0, x1] = [(lo + hi) / 2 - ancho, (lo + hi) / 2 + ancho];
  const pts = curva(f, x0, x1, 480);
  const recorridos = xs.map((x): [number, number] => [x, f(x)]).filter(([, y]) => Number.isFinite(y));
  const [y0, y1] = rangoY(
    pts.filter((p) => p && Math.abs(p[0] - (lo + hi) / 2) <= 0.8 * ancho),
    0,
    ...recorridos.map(([, y]) => y),
  );
  const fuera = { leyenda: false, encuadrar: false } as const;
  const tangentes = xs.slice(0, -1).flatMap((x, i): ObjetoPlano[] => {
    const y = f(x);
    if (!Number.isFinite(y)) return [];
    const de = { grosor: 1.3, estilo: 'dash', grupo: 't', nombre: 'tangentes de Newton', ...fuera } as const;
    const baja = { grosor: 1, estilo: 'dot', grupo: 'v', nombre: 'verticales de cada paso', ...fuera } as const;
    return [
      linea(
        `t${i}`,
        [
          [x, y],
          [xs[i + 1]!, 0],
        ],
        T.b,
        de,
      ),
      linea(
        `v${i}`,
        [
          [x, 0],
          [x, y],
        ],
        T.s,
        baja,
      ),
    ];
  });
  return {
    objetos: [
      linea('f', pts, T.a, { grosor: 2.4, nombre: 'f(x)' }),
      ...tangentes,
      puntos('pts', recorridos, T.b, { radio: 4, nombre: 'iteraciones xₙ', leyenda: false }),
      puntos('raiz', [[r, 0]], T.d, {
        radio: 5.5,
        simbolo: 'diamond',
        nombre: llega ? 'raíz' : 'última aproximación',
        leyenda: false,
      }),
      texto('tr', [r, 0], `x ≈ ${cif(r, 7)}`, T.d),
    ],
    vista: { x0, x1, y0, y1 },
    opcionesPlano: PLANO,
  };
}

/** A root by tangents, with every iterate. */
export function newton(lab: CalculoLab, T: Colores): ResultadoLab {
  const f = lab.funcion('h', 'x');
  const [x0, tope] = [lab.numero('nx0'), lab.entero('iter')];
  if (tope < 1 || tope > 50) throw new Error('Entre 1 y 50 iteraciones.');
  const c = corre(f, x0, tope);
  const razon = razonLineal(c.xs);
  const r = hallada(f, c);
  const pasos = pasosDe(c, razon);
  // A run that stopped in its first pass has one iterate; `r` is then that same number and the
  // difference 0.
  const ultimo = Math.abs(c.xs.at(-1)! - (c.xs.at(-2) ?? r));
  return {
    resultados: [
      { rot: c.llega ? 'raíz' : 'última aproximación', tex: cifTex(r, 10), clase: c.llega ? 'ok' : 'warn' },
      { rot: c.llega ? 'f(raíz)' : 'f(xₙ)', tex: cifTex(sinRuidoEn(f, r), 3) },
      { rot: 'iteraciones', pide: false, txt: c.xs.length - 1 },
      final(c, tope, razon !== null),
    ],
    tabla: {
      cab: ['n', 'xₙ', 'f(xₙ)', 'f′(xₙ)'],
      filas: c.vueltas.map(({ x, fx, dfx }, n) => [n, cif(x, 9), cif(fx, 5), dfx === undefined ? '—' : cif(dfx, 6)]),
    },
    pasos,
    // at a multiple root f is nothing long before x has come to rest
    ...(c.llega &&
      ultimo > CERCA * Math.max(1, Math.abs(r)) && {
        nota: `Se ha parado porque f(x) ya no se distingue de 0, pero el último paso aún medía ${cif(ultimo, 2)}: la raíz solo es segura hasta ahí.`,
      }),
    ...dibuja(f, r, c, T),
    pendiente: derivadaTex(lab, lab.val('h'), 'x').then(
      (tex) => ({ pasos: [{ tex: `f(x) = ${funcionTex(lab.val('h'))} \\quad f'(x) = ${tex}` }, ...pasos] }),
      () => undefined,
    ),
  };
}
