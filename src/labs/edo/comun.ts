import type { P2 } from '../../kits/plano/tipos';
import type { Etiqueta, Resumen, Ventana } from '../../math/calculo/edo-metodos';
import { TexFmt } from '../../math/formulas/texfmt';
import {
  type CeldaLab,
  type ChipLab,
  LabRegion,
  type ObjetoPlano,
  type PasoLab,
  type ResultadoLab,
} from '../../regions/lab';
import { type Colores, coteja, linea, pasosDelMotor, puntos, rangoDe, simbolico, texto } from '../comun';
import type { EdoLab } from '.';

const { cif, cifTex } = LabRegion;

/** From here on, the doubled step of Runge-Kutta says that the numbers cannot be trusted. */
const TOPE_DISCREPANCIA = 1e-5;
/** Air at both ends of the x axis, as a share of the interval. */
const AIRE = 0.06;

/** The end of a solution beside what Runge-Kutta comes to. It is in doubt where both may have crossed a singularity. */
export function cotejaRK(
  r: Resumen,
  xf: number,
  y: readonly number[],
  yRK: readonly number[],
  titulo: string,
): ChipLab {
  const [yf, rk] = [y.at(-1)!, yRK.at(-1)!];
  return coteja(`RK4 en x = ${cif(xf, 4)}`, cifTex(rk, 8), yf - rk, yf, 1e-6, {
    titulo,
    dudoso: r.discrepanciaPaso > TOPE_DISCREPANCIA,
    talla: Math.max(...y.filter(Number.isFinite).map(Math.abs)),
  });
}

export function avisoDiscrepancia({ discrepancia: d }: Resumen, que?: string): string {
  if (!(Number.isFinite(d) && d > TOPE_DISCREPANCIA)) return '';
  return `Los cotejos no coinciden${que ? ` en ${que}` : ''}: la diferencia entre la fórmula cerrada y Runge-Kutta (o entre RK4 con paso h y con paso 2h) llega a ${cif(d, 3)}. Eso quiere decir que la solución CRUZA un polo o una singularidad dentro del intervalo sin que aparezca un valor infinito: los números de ahí en adelante NO son fiables. Acorta el intervalo hasta antes de la singularidad.`;
}

/** Steps that are this long beside what changes in them lose their digits. */
const PASO_LARGO = 1.6;

const mediana = (valores: readonly number[]): number =>
  valores.filter(Number.isFinite).sort((a, b) => a - b)[Math.floor(valores.length / 2)] ?? 0;

/** Whether much of a function happens between the points of a mesh. */
function seEscapa(f: (x: number) => number, xs: readonly number[]): boolean {
  const ys = xs.map((x) => f(x)).filter(Number.isFinite);
  const ancho = ys.reduce((m, y) => Math.max(m, y), -Infinity) - ys.reduce((m, y) => Math.min(m, y), Infinity);
  const lejos = xs.slice(1).filter((x, i) => {
    const a = xs[i]!;
    // no simple share, which a whole number of waves could hide
    const k = 0.382;
    return Math.abs(f(a + k * (x - a)) - (f(a) + k * (f(x) - f(a)))) > 0.25 * ancho;
  });
  return lejos.length > xs.length / 5;
}

/**
 * Whether an interval is too long for its mesh: then two ways differ, or end, without any singularity. `rapidez` is how
 * fast solutions change at each point, `dato` what drives them.
 */
export function esLargo(xs: readonly number[], rapidez: readonly number[], dato?: (x: number) => number): boolean {
  const h = Math.abs(xs[1]! - xs[0]!);
  return h * mediana(rapidez.map(Math.abs)) > PASO_LARGO || (!!dato && seEscapa(dato, xs));
}

export const avisoLargo = (xs: readonly number[]): string =>
  `El intervalo es muy largo para los ${xs.length - 1} pasos en que se parte (cada uno mide ${cif(Math.abs(xs[1]! - xs[0]!), 3)}): los números no son fiables. Acórtalo.`;

type Clave = Parameters<EdoLab['rotDe']>[0];

export function compruebaTramo(lab: EdoLab, ka: Clave, kb: Clave, x0: number, xf: number): void {
  if (x0 === xf) throw new Error(`«${lab.rotDe(kb)}» debe ser distinto de «${lab.rotDe(ka)}» (${cif(x0, 4)}).`);
}

/** A window from four fields. */
export function ventanaDe(lab: EdoLab, ka: Clave, kb: Clave, kc: Clave, kd: Clave): Ventana {
  const [x0, x1, y0, y1] = [ka, kb, kc, kd].map((k) => lab.numero(k)) as [number, number, number, number];
  const orden = (k0: Clave, a: number, k1: Clave, b: number): void => {
    if (b > a) return;
    throw new Error(`«${lab.rotDe(k1)}» = ${cif(b, 4)} tiene que ser mayor que «${lab.rotDe(k0)}» = ${cif(a, 4)}.`);
  };
  orden(ka, x0, kb, x1);
  orden(kc, y0, kd, y1);
  return { x0, x1, y0, y1 };
}

/** The heights of a solution. Where it shot off, what came before is what one wants to see. */
export function rangoSolucion(ys: readonly number[], explota: boolean, ...mas: number[]): P2 {
  const finitos = ys.filter(Number.isFinite);
  if (!explota || finitos.length < 5) return rangoDe(finitos, ...mas);
  const talla = finitos.map(Math.abs).sort((a, b) => a - b)[Math.floor(0.8 * finitos.length)]!;
  return rangoDe(
    finitos.filter((y) => Math.abs(y) <= 4 * talla),
    ...mas,
  );
}

export const rangoX = (x0: number, xf: number): P2 => {
  const aire = AIRE * Math.abs(xf - x0);
  return [Math.min(x0, xf) - aire, Math.max(x0, xf) + aire];
};

export const puntosXY = (xs: readonly number[], ys: readonly number[]): P2[] => xs.map((x, i) => [x, ys[i]!]);

/** About `cuantos` indices spread over a mesh, its ends among them. */
export const indices = (n: number, cuantos: number): number[] => [
  ...new Set(
    Array.from({ length: Math.min(n, cuantos) }, (_, i) => Math.round((i * (n - 1)) / (Math.min(n, cuantos) - 1))),
  ),
];

/** The last cell of a row that compares two ways. */
export function celdaDif(y: number, rk: number): CeldaLab {
  const d = Math.abs(y - rk);
  return { txt: cif(d, 3), clase: d <= 1e-6 * Math.max(1, Math.abs(y)) ? 'v' : 'f' };
}

/** A solution with its check, and the point that it starts from. */
export function curvas(
  T: Colores,
  xs: readonly number[],
  y: readonly number[],
  yRK: readonly number[],
  [x0, y0]: P2,
): ObjetoPlano[] {
  return [
    linea('y', puntosXY(xs, y), T.a, { grosor: 2.6, nombre: 'solución y(x)' }),
    linea('rk', puntosXY(xs, yRK), T.c, { grosor: 1.3, estilo: 'dot', nombre: 'RK4 (cotejo)', encuadrar: false }),
    puntos('p0', [[x0, y0]], T.d, { radio: 5, nombre: 'condición inicial (x₀, y₀)', leyenda: false }),
    texto('t0', [x0, y0], `(${cif(x0, 4)}; ${cif(y0, 4)})`, T.d, { leyenda: false }),
  ];
}

export const matriz = (J: readonly (readonly number[])[], n: number): string =>
  `\\begin{pmatrix} ${J.map((f) => f.map((v) => cifTex(v, n)).join(' & ')).join(' \\\\ ')} \\end{pmatrix}`;

const factor = (x: number, letra: string): string => TexFmt.terminos([[Number(x.toPrecision(6)), letra]]);

/** e^{αx}; nothing for α = 0. */
const expTex = (alfa: number): string => (alfa === 0 ? '' : `e^{${factor(alfa, 'x')}}`);

/** One function of a fundamental basis. */
export function baseTex({ k, alfa, beta, tipo }: Etiqueta): string {
  const potencia = k === 0 ? '' : k === 1 ? 'x' : `x^{${k}}`;
  const onda = { cos: `\\cos ${factor(beta, 'x')}`, sen: `\\sin ${factor(beta, 'x')}`, exp: '' }[tipo];
  return [potencia, expTex(alfa), onda].filter(Boolean).join('\\,') || '1';
}

export type Respuesta = Awaited<ReturnType<typeof simbolico>>;

/** What the algebra engine said of an equation: its general solution, and other formulas that were asked for. */
export interface Sabida {
  expresion: string;
  r: Respuesta | null;
  formulas: string[];
}

/** The engine's own way, with the formulas of this very equation. Its usual form stands above already. */
export function conFormulas({ r }: Sabida): PasoLab[] {
  const suyos = r ? pasosDelMotor({ ...r, pasos: r.pasos.filter((p) => !p.planteo) }) : [];
  return suyos.length > 1 ? [{ txt: 'Y con las fórmulas de este caso:' }, ...suyos] : [];
}

interface Mas {
  /** Other questions, each answered by a formula. */
  pide?(): Promise<string[]>;
  /** All steps, once the answers are there; without it, those of the result and then the engine's. */
  pasos?(s: Sabida): PasoLab[];
}

/**
 * A result with the general solution that the algebra engine finds, now or later. It does not depend on where a curve
 * starts: what was found for the same equation is there at once, and nothing jumps while a point is dragged.
 */
export function conGeneral(lab: EdoLab, ecuacion: () => string, res: ResultadoLab, mas: Mas = {}): ResultadoLab {
  let expresion: string;
  try {
    expresion = ecuacion();
  } catch {
    // the numbers stand without it
    return res;
  }
  const parte = (s: Sabida): Partial<ResultadoLab> => ({
    ...(s.r && {
      resultados: [...res.resultados!, { rot: 'solución general (SymPy)', tex: s.r.latex, clase: 'ancho' }],
    }),
    pasos: mas.pasos?.(s) ?? [...res.pasos!, ...conFormulas(s)],
  });
  if (lab.sabida?.expresion === expresion) return { ...res, ...parte(lab.sabida) };
  const pregunta = async (): Promise<Partial<ResultadoLab>> => {
    const formulas = (await mas.pide?.()) ?? [];
    const r = await simbolico(lab, 'edo', { expresion, independiente: 'x', dependiente: 'y' }).catch(() => null);
    lab.sabida = { expresion, r, formulas };
    return parte(lab.sabida);
  };
  return { ...res, pendiente: pregunta().catch(() => undefined) };
}

/** Numbers past a pole are none of the solution, though the method goes on for some steps. */
export const TRAS_DESBORDE =
  'suele haber antes una asíntota vertical, y los últimos valores ya no valen. Con un paso menor se ve mejor dónde está.';
