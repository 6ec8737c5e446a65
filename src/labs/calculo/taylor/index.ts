import { factorial } from '../../../core/numerico/gamma';
import { sinRuidoEn } from '../../../core/numerico/ruido';
import { fraccionDe } from '../../../core/unidades/numero';
import { GaussJordan } from '../../../math/algebra/gauss-jordan';
import type { Fraccion } from '../../../math/algebra/inecuaciones/fraccion';
import { type Pol, pMul, pSuma } from '../../../math/algebra/inecuaciones/poli';
import { R0, R1, type Rac, rDeNumero, rDiv, rEs0, rMul, rNum, rRes } from '../../../math/algebra/inecuaciones/rac';
import { esVertical } from '../../../math/curvas/funciones/singulares';
import { TexFmt } from '../../../math/formulas/texfmt';
import { type ChipLab, LabRegion, type ObjetoPlano, type PasoLab, type ResultadoLab } from '../../../regions/lab';
import {
  type Colores,
  curva,
  exacto,
  fraccionEscrita,
  funcionTex,
  linea,
  llano,
  numeroTex,
  PLANO,
  paraMotor,
  puntos,
  rangoY,
  simbolico,
} from '../../comun';
import type { CalculoLab } from '..';
import {
  ajusteTaylorEn,
  CERRADO,
  derivadaExacta,
  derivadaLateralRota,
  errorDe,
  rotaEn,
  serieDe,
} from '../numerico/taylor';
import { CATALOGO, type Conocida } from './catalogo';

const { cif, cifTex } = LabRegion;
const { sub } = GaussJordan;

type F = (x: number) => number;

const ORDEN_MAX = 12;

interface Serie {
  f: F;
  fTex: string;
  a: number;
  aTex: string;
  n: number;
  /** Entry k belongs to (x − a)ᵏ. */
  coef: number[];
  /** How far from a the curve is worth seeing. */
  ancho?: number;
  /** Known exactly, not fitted. */
  deCatalogo?: Conocida;
  aviso?: string;
}

/** A coefficient as the fraction that it is: 1/5040. */
function coefTex(c: number, exacta: boolean): string {
  const f = fraccionDe(c, 1e-13, 5e8);
  const simple = f && f.q > 1 && Math.abs(f.p) * f.q <= (exacta ? 1e10 : 1e5);
  if (!simple) return cifTex(c, 6);
  return `${f.p < 0 ? TexFmt.MENOS : ''}\\frac{${cifTex(Math.abs(f.p), 10)}}{${cifTex(f.q, 10)}}`;
}

/** A fitted coefficient as what it stands for: 0, a simple fraction, or the digits that are sure. */
function limpio(c: number, error: number): number {
  if (Math.abs(c) <= 10 * error) return 0;
  const f = fraccionDe(c, 3e-7, 3000);
  if (f && Math.abs(f.p) * f.q <= 3000) return f.p / f.q;
  const cifras = Math.floor(Math.log10(Math.abs(c) / error));
  return Number(c.toPrecision(Math.min(12, Math.max(2, cifras))));
}

const horner = (c: readonly number[], t: number): number => c.reduceRight((s, ck) => s * t + ck, 0);

/** x − a, as it is written in the polynomial. */
const baseDe = ({ a, aTex }: Serie): string =>
  a === 0 ? 'x' : a < 0 ? `(x + ${aTex.replace(/^(?:\\text\{−\}|-|−)/, '')})` : `(x - ${aTex})`;

function polinomio(s: Serie, hasta = s.n): string {
  const base = baseDe(s);
  const terminos = s.coef.slice(0, hasta + 1).flatMap((c, k): (string | readonly [number | string, string])[] => {
    if (c === 0) return [];
    const potencia = k === 0 ? '' : k === 1 ? base : `${base}^{${k}}`;
    const uno = k > 0 && coefTex(Math.abs(c), !!s.deCatalogo) === '1';
    return [[uno ? Math.sign(c) : coefTex(c, !!s.deCatalogo), potencia]];
  });
  return TexFmt.terminos(terminos);
}

/** The first coefficients of a quotient of polynomials round a, without rounding; null where it has no exact ones. */
function serieRacional({ P, Q }: Fraccion, a: number, n: number): number[] | null {
  if (String(a).length > 12 || P.length > ORDEN_MAX || Q.length > ORDEN_MAX) return null;
  try {
    const x: Pol = [rDeNumero(a), R1];
    const en = (p: Pol): Pol => p.reduceRight<Pol>((s, c) => pSuma(pMul(s, x), [c]), []);
    const [p, q] = [en(P), en(Q)];
    if (!q[0] || rEs0(q[0])) return null;
    const c: Rac[] = [];
    for (let k = 0; k <= n; k++) {
      const resto = c.reduce((s, cj, j) => rRes(s, rMul(cj, q[k - j] ?? R0)), p[k] ?? R0);
      c.push(rDiv(resto, q[0]));
    }
    return c.map(rNum);
  } catch {
    // numbers too long
    return null;
  }
}

/** The series of a typed function: from the largest piece on which a polynomial is f. */
function deFuncion(lab: CalculoLab, a: number, aTex: string, n: number): Serie {
  const g = lab.funcion('tg', 'x');
  const f: F = (x) => g(x);
  const fTex = funcionTex(lab.val('tg'));
  const donde = `x = ${llano(a)}`;
  if (!Number.isFinite(f(a))) throw new Error(`f no tiene valor en ${donde}: elige otro centro.`);
  const ajuste = serieDe(f, a, n);
  if (!ajuste) throw new Error(`f no tiene valores a los dos lados de ${donde}: ahí no hay polinomio de Taylor.`);
  const abierto = ajuste.residuo > CERRADO;
  if (abierto && n > 0 && esVertical(f, a, 1)) {
    throw new Error(`En ${donde} la tangente es vertical: la primera derivada no existe y no hay polinomio de Taylor.`);
  }
  const peor = (r: number): number => (ajusteTaylorEn(f, a, n, r) || { residuo: 0 }).residuo;
  // a smooth function fits better and better as the piece shrinks
  const dudosa = abierto && peor(1 / 32) > peor(1 / 16) / 16;
  const rota = dudosa && (rotaEn(f, a, 1) || derivadaLateralRota(f, a, Math.min(n, 5)));
  if (rota && rota.k <= n) {
    const [izq, der] = [cif(rota.izq, 4), cif(rota.der, 4)];
    const cual = ['', 'primera', 'segunda', 'tercera', 'cuarta', 'quinta'][rota.k];
    throw new Error(
      `La ${cual} derivada no existe en ${donde}: por la izquierda vale ${izq} y por la derecha ${der}. El polinomio solo llega hasta el orden ${rota.k - 1}.`,
    );
  }
  const escrita = fraccionEscrita(lab, lab.val('tg'));
  const exactos = escrita && serieRacional(escrita, a, n);
  const coef = exactos ?? ajuste.coef.map((c, k) => limpio(c, errorDe(ajuste, k)));
  const aviso = abierto
    ? `Cerca de ${donde} la función cambia demasiado deprisa para calcular bien sus derivadas: los coeficientes son aproximados.`
    : undefined;
  return { f, fTex, a, aTex, n, coef, aviso, ancho: Math.min(3, 8 * ajuste.r) };
}

function deCatalogo(nombre: string, c: Conocida, a: number, aTex: string, n: number): Serie {
  const coef = Array.from({ length: n + 1 }, (_, k) => derivadaExacta(nombre, a, k) / factorial(k));
  if (!coef.every(Number.isFinite))
    throw new Error(`${c.texto} no tiene derivadas en x = ${llano(a)}: elige otro centro.`);
  return { f: c.f, fTex: c.tex, a, aTex, n, coef, deCatalogo: c };
}

/** How far from its centre the series is the function. */
const radioDe = ({ deCatalogo: c, a }: Serie): number | null =>
  !c ? null : c.singular === undefined ? Infinity : Math.abs(c.singular - a);

function pasosDe(s: Serie): PasoLab[] {
  const { a, aTex, coef, n, deCatalogo: c } = s;
  const en = (k: number): string => (k < 4 ? `f${"'".repeat(k)}` : `f^{(${k})}`);
  const filas = coef.slice(0, 7).map((ck, k): PasoLab => {
    const d = ck * factorial(k);
    const valor =
      Math.abs(d - Math.round(d)) < 1e-6 * Math.max(1, Math.abs(d)) ? cifTex(Math.round(d), 10) : exacto(d, 6);
    return {
      tex: `${en(k)}(${aTex}) = ${valor} \\;\\Rightarrow\\; c_{${k}} = \\frac{${valor}}{${k}!} = ${coefTex(ck, !!c)}`,
    };
  });
  return [
    {
      tex: `T_n(x) = \\sum_{k=0}^{n} \\frac{f^{(k)}(a)}{k!}\\,(x - a)^k`,
      nota: 'Es el polinomio que en a tiene el mismo valor, la misma pendiente, la misma curvatura… que f.',
    },
    ...filas,
    { tex: `T_{${n}}(x) = ${polinomio(s)}` },
    ...(c && a === 0
      ? [{ tex: `${c.tex} = ${c.serie}`, nota: 'Siguiendo sin parar sale la serie de Maclaurin.' }]
      : []),
  ];
}

function vistaDe(s: Serie, x: number | null): [x0: number, x1: number, y0: number, y1: number] {
  const radio = radioDe(s);
  const lejos = Math.max(
    radio === null ? (s.ancho ?? 3) : Number.isFinite(radio) ? 1.6 * radio : 6,
    x === null ? 0 : 1.3 * Math.abs(x - s.a),
  );
  const [x0, x1] = [s.a - lejos, s.a + lejos];
  // the curve near its centre tells the scale: further out an exponential would make it flat
  const ys = Array.from({ length: 201 }, (_, i) => s.f(s.a + (lejos * (i - 100)) / 170))
    .filter(Number.isFinite)
    .sort((p, q) => p - q);
  const nucleo = ys.slice(Math.floor(0.05 * ys.length), Math.ceil(0.95 * ys.length));
  const [y0, y1] = rangoY([], s.f(s.a), 0, ...nucleo, ...(x === null ? [] : [s.f(x)]));
  const aire = 0.4 * (y1 - y0);
  const T = x === null ? 0 : horner(s.coef, x - s.a);
  // an approximation that has gone astray need not be seen whole
  const cerca = Math.min(Math.max(T, y0 - 2 * aire), y1 + 2 * aire);
  return [x0, x1, Math.min(y0 - aire, cerca - 0.2 * aire), Math.max(y1 + aire, cerca + 0.2 * aire)];
}

function dibuja(s: Serie, x: number | null, T: Colores): Partial<ResultadoLab> {
  const { f, a, coef, n } = s;
  const [x0, x1, y0, y1] = vistaDe(s, x);
  const tope = 20 * (y1 - y0) + Math.abs(y0) + Math.abs(y1);
  // those before it, each that has a term of its own
  const ordenes = coef
    .flatMap((c, k) => (c !== 0 && k < n ? [k] : []))
    .filter((k) => k !== coef.findLastIndex((c) => c !== 0));
  const antes = ordenes.slice(-4).map(
    (k, i, todos): ObjetoPlano =>
      linea(
        `T${k}`,
        curva((z) => horner(coef.slice(0, k + 1), z - a), x0, x1, 300, tope),
        T.c,
        {
          grosor: 1.2,
          estilo: 'dash',
          alpha: 0.35 + (0.5 * (i + 1)) / todos.length,
          nombre: `T${sub(k)}(x)`,
          encuadrar: false,
          grupo: `T${k}`,
        },
      ),
  );
  return {
    objetos: [
      ...antes,
      linea('f', curva(f, x0, x1, 500, tope), T.a, { grosor: 2.6, nombre: 'f(x)' }),
      linea(
        'T',
        curva((z) => horner(coef, z - a), x0, x1, 400, tope),
        T.b,
        { grosor: 2, nombre: `T${sub(n)}(x)`, encuadrar: false },
      ),
      puntos('a', [[a, f(a)]], T.tinta, { radio: 5, nombre: 'centro', drag: true, leyenda: false }),
      ...(x === null
        ? []
        : [
            linea(
              'e',
              [
                [x, f(x)],
                [x, horner(coef, x - a)],
              ],
              T.d,
              { grosor: 2, nombre: 'error', encuadrar: false },
            ),
            puntos(
              'x',
              [
                [x, f(x)],
                [x, horner(coef, x - a)],
              ],
              T.d,
              { radio: 4, leyenda: false, encuadrar: false },
            ),
          ]),
    ],
    vista: { x0, x1, y0, y1 },
    opcionesPlano: PLANO,
  };
}

/** An error of a hundredth is a good approximation, one of a fifth is none. */
const calidad = (error: number, talla: number): string =>
  error <= 0.01 * talla ? 'ok' : error <= 0.2 * talla ? 'warn' : 'bad';

function chips(s: Serie, x: number | null): ChipLab[] {
  const radio = radioDe(s);
  const lista: ChipLab[] = [
    {
      rot: `polinomio de orden ${s.n}`,
      tex: `${s.fTex} \\approx ${polinomio(s)}`,
      clase: `ancho ${s.aviso ? 'warn' : 'ok'}`,
    },
  ];
  if (radio !== null) {
    const donde = Number.isFinite(radio)
      ? `|x - ${s.a < 0 ? `(${s.aTex})` : s.aTex}| < ${exacto(radio)}`
      : '\\text{toda } x';
    lista.push({
      rot: 'la serie converge para',
      tex: s.a === 0 && Number.isFinite(radio) ? `|x| < ${exacto(radio)}` : donde,
    });
  }
  if (x === null) return lista;
  const [y, p] = [s.f(x), horner(s.coef, x - s.a)];
  const fuera = radio !== null && Math.abs(x - s.a) > radio;
  lista.push(
    { rot: `T(${llano(x)})`, tex: cifTex(p, 10) },
    { rot: `f(${llano(x)})`, tex: cifTex(sinRuidoEn(s.f, x), 10) },
  );
  if (Number.isFinite(y))
    lista.push({ rot: 'error |f − T|', tex: cifTex(Math.abs(y - p), 3), clase: calidad(Math.abs(y - p), Math.abs(y)) });
  if (fuera)
    lista.push({ rot: 'ojo', txt: 'x cae fuera de donde la serie converge: más orden no acerca', clase: 'bad' });
  return lista;
}

/** The polynomial that goes with a function near a point, order by order. */
export function taylor(lab: CalculoLab, T: Colores): ResultadoLab {
  const n = lab.entero('tn');
  if (n < 0 || n > ORDEN_MAX) throw new Error(`El orden va de 0 a ${ORDEN_MAX}.`);
  const a = lab.numero('ta');
  const aTex = numeroTex(lab, lab.val('ta'), a);
  const nombre = lab.val('tf');
  const conocida = CATALOGO.get(nombre);
  const s = conocida ? deCatalogo(nombre, conocida, a, aTex, n) : deFuncion(lab, a, aTex, n);
  const x = lab.numero('tx', true);
  const resultados = chips(s, x);
  const pasos = pasosDe(s);
  const error = (k: number): string =>
    x === null ? '' : cif(Math.abs(s.f(x) - horner(s.coef.slice(0, k + 1), x - a)), 3);
  const pregunta = async (): Promise<Partial<ResultadoLab>> => {
    const expresion = paraMotor(lab, conocida?.texto ?? lab.val('tg'), 'x');
    const r = await simbolico(lab, 'taylor', {
      expresion,
      variable: 'x',
      centro: paraMotor(lab, lab.val('ta')),
      terminos: n + 1,
    });
    return {
      resultados: [
        ...resultados,
        { rot: 'serie exacta (SymPy)', pide: false as const, tex: `\\displaystyle ${r.latex}`, clase: 'ancho' },
      ],
    };
  };
  return {
    resultados,
    aviso: s.aviso,
    tabla: {
      cab: ['orden', 'coeficiente', ...(x === null ? [] : [`T(${llano(x)})`, 'error'])],
      filas: s.coef.map((c, k) => [
        k,
        { tex: coefTex(c, !!conocida) },
        ...(x === null ? [] : [cif(horner(s.coef.slice(0, k + 1), x - a), 9), error(k)]),
      ]),
    },
    pasos,
    ...dibuja(s, x, T),
    // the series of the list are exact already
    ...(!conocida && { pendiente: pregunta().catch(() => undefined) }),
    nota: 'Arrastra el centro por la curva, o sube el orden, y mira hasta dónde acompaña el polinomio.',
  };
}
