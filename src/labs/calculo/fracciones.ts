import type { FuncionReal } from '../../core/evaluador/real';
import { motivoDe } from '../../kits/comun';
import { type ChipLab, LabRegion, type ObjetoPlano, type PasoLab, type ResultadoLab } from '../../regions/lab';
import {
  type Colores,
  curva,
  formulaTex,
  linea,
  PLANO,
  paraMotor,
  pasosDelMotor,
  puntos,
  raicesEscritas,
  simbolico,
  texto,
} from '../comun';
import type { CalculoLab } from '.';

const { cif } = LabRegion;

const LADO = 12;

/** What a zero of Q does to the quotient. */
type Rotura = { c: number; tipo: 'asintota' } | { c: number; tipo: 'hueco' | 'salto'; y: number };

/** Between these distances from c a pole grows a good deal, and what only has a hole hardly changes. */
const [LEJOS, CERCA] = [0.1, 1e-3];

/** `aire`: how far the next zero is. */
function rotura(f: FuncionReal, c: number, aire: number): Rotura {
  const u = Math.min(1, aire);
  const en = (h: number): number[] => [f(c - h * u), f(c + h * u)].filter(Number.isFinite);
  const alto = (h: number): number => Math.max(0, ...[...en(h), ...en(0.7 * h)].map(Math.abs));
  if (!en(CERCA).length || alto(CERCA) > 3 * alto(LEJOS)) return { c, tipo: 'asintota' };
  const media = (h: number): number => en(h).reduce((s, y) => s + y, 0) / en(h).length;
  const y = (4 * media(CERCA) - media(2 * CERCA)) / 3;
  const [izq = y, der = y] = en(CERCA);
  const tipo = Math.abs(der - izq) <= 0.1 * alto(LEJOS) ? 'hueco' : 'salto';
  return { c, tipo, y: Math.abs(y) < 1e-9 * alto(LEJOS) ? 0 : Number(y.toPrecision(9)) };
}

function roturas(f: FuncionReal, cs: readonly number[]): Rotura[] {
  return cs.map((c) => rotura(f, c, Math.min(...cs.filter((o) => o !== c).map((o) => Math.abs(o - c)), 1)));
}

const punto = (r: Rotura, n: number): string => `(${cif(r.c, n)}; ${cif('y' in r ? r.y : NaN, n)})`;

/** The height at which the shape of the curve is seen: what it does a little away from its asymptotes. */
function altura(f: FuncionReal, x0: number, x1: number, asintotas: readonly number[]): [number, number] {
  const ys = Array.from({ length: 301 }, (_, i) => x0 + ((x1 - x0) * i) / 300)
    .filter((x) => asintotas.every((c) => Math.abs(x - c) > 0.25))
    .map((x) => f(x))
    .filter(Number.isFinite);
  const [lo, hi] = [Math.min(0, ...ys), Math.max(0, ...ys)];
  const aire = 0.12 * (hi - lo) || 1;
  return [lo - aire, hi + aire];
}

function dibuja(f: FuncionReal, rs: readonly Rotura[], T: Colores): Partial<ResultadoLab> {
  const cs = rs.map((r) => r.c);
  const [x0, x1] = cs.length ? [Math.min(-4, cs[0]! - 3), Math.max(4, cs.at(-1)! + 3)] : [-6, 6];
  const asintotas = rs.filter((r) => r.tipo === 'asintota').map((r) => r.c);
  const [y0, y1] = altura(f, x0, x1, asintotas);
  const tope = 20 * (y1 - y0);
  const raya = {
    estilo: 'dash',
    grosor: 1.2,
    encuadrar: false,
    grupo: 'as',
    nombre: 'asíntotas verticales',
    leyenda: false,
  } as const;
  const sueltos = rs.filter((r) => r.tipo !== 'asintota');
  /** The name of an asymptote stands in the corner beside it into which the curve does not go. */
  const rotulo = (id: string, c: number): ObjetoPlano => {
    const [izq, der] = [-1, 1].map((s) => f(c + 0.01 * s * (x1 - x0)) > 0);
    const y = izq && der ? y0 + 0.08 * (y1 - y0) : y1 - 0.08 * (y1 - y0);
    return texto(
      id,
      [c, y],
      `x = ${cif(c, 4)}`,
      T.d,
      der && !izq ? { align: 'right', dx: -7 } : { align: 'left', dx: 7 },
    );
  };
  return {
    objetos: [
      linea('f', curva(f, x0, x1, 600, tope), T.a, { grosor: 2.2, nombre: 'P(x)/Q(x)' }),
      ...asintotas.flatMap((c, i): ObjetoPlano[] => [
        linea(
          `as${i}`,
          [
            [c, y0 - 1e3 * (y1 - y0)],
            [c, y1 + 1e3 * (y1 - y0)],
          ],
          T.d,
          raya,
        ),
        rotulo(`ta${i}`, c),
      ]),
      ...sueltos.flatMap((r, i): ObjetoPlano[] => {
        if (!('y' in r) || r.tipo === 'salto') return [];
        const p: [number, number] = [r.c, r.y];
        const aspecto = { radio: 5, simbolo: 'circle-open', grupo: 'hu' } as const;
        return [
          puntos(`hu${i}`, [p], T.b, { ...aspecto, ...(i === 0 && { nombre: 'hueco' }) }),
          texto(`th${i}`, p, punto(r, 4), T.b),
        ];
      }),
    ],
    vista: { x0, x1, y0, y1 },
    opcionesPlano: PLANO,
  };
}

function chips(rs: readonly Rotura[], pTex: string, qTex: string): ChipLab[] {
  const de = (tipo: Rotura['tipo']): Rotura[] => rs.filter((r) => r.tipo === tipo);
  const lista: ChipLab[] = [{ rot: 'función', dado: true, tex: `\\dfrac{${pTex}}{${qTex}}` }];
  const [asintotas, huecos, saltos] = [de('asintota'), de('hueco'), de('salto')];
  const equis = (l: Rotura[]): string => l.map((r) => `x = ${cif(r.c, 5)}`).join(', ');
  if (asintotas.length) lista.push({ rot: 'asíntotas verticales', txt: equis(asintotas) });
  if (huecos.length) {
    const txt = huecos.map((r) => punto(r, 5)).join(', ');
    lista.push({ rot: 'huecos (P y Q se anulan a la vez)', txt, clase: 'warn' });
  }
  if (saltos.length) lista.push({ rot: 'saltos (P y Q se anulan a la vez)', txt: equis(saltos), clase: 'warn' });
  if (!rs.length) lista.push({ rot: 'asíntotas verticales', txt: 'ninguna en [−12, 12]: Q no se anula ahí' });
  return lista;
}

const PASO: PasoLab = {
  tex: '\\frac{P(x)}{Q(x)} = \\sum \\frac{A_i}{(x - r_i)^{k}} + \\sum \\frac{B_j x + C_j}{x^2 + p_j x + q_j}',
  nota: 'Se factoriza Q; a cada raíz real le toca una fracción simple (y una por cada potencia si está repetida); a cada factor cuadrático irreducible, una con numerador lineal. Si P tiene grado ≥ Q, primero se divide.',
};
const CON_HUECO: PasoLab = {
  txt: 'Donde P y Q se anulan a la vez el factor común se cancela: la función tiene un hueco (punto abierto), no una asíntota. Antes de descomponer conviene simplificar.',
};

/** The decomposition and then the antiderivative, each with the engine's steps. */
async function exacta(lab: CalculoLab, cociente: string, res: ResultadoLab): Promise<Partial<ResultadoLab>> {
  const ancho = { clase: 'ancho' } as const;
  const pregunta = { expresion: paraMotor(lab, cociente, 'x'), variable: 'x' };
  const d = await simbolico(lab, 'fracciones_parciales', pregunta);
  const conSuma = [...res.resultados!, { rot: 'descomposición (SymPy)', tex: `\\displaystyle ${d.latex}`, ...ancho }];
  const pasos = [...res.pasos!, ...pasosDelMotor(d)];
  return simbolico(lab, 'integral', pregunta).then(
    (i) => ({
      resultados: [...conSuma, { rot: '∫ dx (SymPy)', tex: `\\displaystyle ${i.latex}`, ...ancho }],
      pasos,
      nota: '',
    }),
    () => ({ resultados: conSuma, pasos, nota: '' }),
  );
}

/** A rational function: its asymptotes and holes, and later its partial fractions and its integral. */
export function fracciones(lab: CalculoLab, T: Colores): ResultadoLab {
  const [P, Q] = [lab.val('P').trim(), lab.val('Q').trim()];
  if (!P || !Q) throw new Error('Escribe el numerador y el denominador.');
  const cociente = `(${P})/(${Q})`;
  const lee = (txt: string, rot: string): FuncionReal => {
    try {
      return lab.funcionTexto(txt, rot, ['x']);
    } catch (error) {
      throw new Error(`${rot}: ${motivoDe(error).replace(/^«[^»]*»:?\s*/, '')}`, { cause: error });
    }
  };
  lee(P, 'numerador P(x)');
  const q = lee(Q, 'denominador Q(x)');
  const f = lee(cociente, 'P(x)/Q(x)');
  if ([-1.7, 0.3, 2.9, 7.1].every((x) => q(x) === 0)) {
    throw new Error('El denominador vale 0 para cualquier x: el cociente no existe.');
  }
  const rs = roturas(f, raicesEscritas(lab, Q, q, [-LADO, LADO], { n: 960 }).puntos);
  const res: ResultadoLab = {
    resultados: chips(rs, formulaTex(P), formulaTex(Q)),
    pasos: [PASO, ...(rs.some((r) => r.tipo === 'hueco') ? [CON_HUECO] : [])],
    ...dibuja(f, rs, T),
    nota: 'La descomposición y la integral exacta llegan de SymPy en un momento (la primera vez descarga el motor).',
  };
  const falla = (error: unknown): Partial<ResultadoLab> => ({
    aviso: `La descomposición la hace SymPy y no respondió: ${motivoDe(error)}`,
    nota: '',
  });
  return { ...res, pendiente: exacta(lab, cociente, res).catch(falla) };
}
