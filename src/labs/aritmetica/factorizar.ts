/*
 * Finds the real roots of a typed polynomial numerically, draws the curve with them and asks SymPy
 * for the exact factors. The numeric half runs at once: the roots decide the window, and both go
 * into the returned result. The symbolic half travels as a promise in pendiente, which asks for
 * the factored form first and the expanded form after it.
 */
import type { FuncionReal } from '../../core/evaluador/real';
import { TexFmt } from '../../math/formulas/texfmt';
import { type ChipLab, LabRegion, type ResultadoLab, type Ventana } from '../../regions/lab';
import {
  type Colores,
  curva,
  linea,
  llano,
  PLANO,
  paraMotor,
  pasosDelMotor,
  puntos,
  raicesEscritas,
  simbolico,
  texto,
} from '../comun';
import type { AritmeticaLab } from '.';

const { cif } = LabRegion;

/**
 * Half-width of the interval searched for roots. The chip label and the step text write 20 out by
 * hand, so they have to change with it.
 */
const LADO = 20;

/** Wide enough for the roots, and as high as the curve goes beside them. */
function vistaDe(p: FuncionReal, raices: readonly number[]): Ventana {
  const [a, b] = [Math.min(...raices), Math.max(...raices)];
  const aire = Math.max(2, 0.35 * (b - a));
  // With no roots, a is Infinity and b is −Infinity, so the fallback [−6, 6] is needed. Roots −10
  // and 10 give aire = 7 and the window [−17, 17].
  const [x0, x1] = raices.length ? [Math.min(-6, a - aire), Math.max(6, b + aire)] : [-6, 6];
  const ys = Array.from({ length: 481 }, (_, i) => p(x0 + ((x1 - x0) * i) / 480)).filter(Number.isFinite);
  let [lo, hi] = ys.length ? [Math.min(...ys), Math.max(...ys)] : [-5, 5];
  const talla = Math.max(Math.abs(lo), Math.abs(hi)) || 1;
  // Nine heights per root, from r − 1 to r + 1 in quarters, measure the curve beside it. For x² −
  // 1 the largest is p(2) = 3, so tope becomes 4.5 and the 35 reached at x = 6 is cut off.
  const cerca = raices.flatMap((r) => Array.from({ length: 9 }, (_, i) => Math.abs(p(r + (i - 4) / 4))));
  const m = Math.max(0, ...cerca.filter(Number.isFinite));
  // without roots, the part of the curve that comes nearest to the axis
  const tope = m > 0 ? 1.5 * m : Math.max(60, 2 * Math.min(...ys.map(Math.abs)));
  [lo, hi] = [Math.max(lo, -tope), Math.min(hi, tope)];
  // A strip on both sides of y = 0 keeps the axis in view, and keeps hi above lo even when p is 0
  // everywhere.
  const eje = Math.min(1, talla / 20);
  [lo, hi] = [Math.min(lo, -eje), Math.max(hi, eje)];
  const margen = 0.1 * (hi - lo);
  return { x0, x1, y0: lo - margen, y1: hi + margen };
}

/** A polynomial by its roots, in the drawing and as factors. */
export function factorizar(lab: AritmeticaLab, T: Colores): ResultadoLab {
  const p = lab.funcion('pol', 'x');
  const escrito = lab.val('pol');
  const { puntos: raices, siempre } = raicesEscritas(lab, escrito, p, [-LADO, LADO]);
  const vista = vistaDe(p, raices);
  const resultados: ChipLab[] = [
    { rot: 'p(x)', dado: true, tex: TexFmt.texto(escrito) },
    {
      rot: 'raíces reales en [−20; 20]',
      txt:
        raices.map((r) => llano(r, 6)).join(', ') || (siempre ? 'todos los números: p(x) es 0' : 'ninguna a la vista'),
    },
  ];
  const pasos = [
    {
      txt: 'Las raíces reales se buscan en [−20, 20]: donde p(x) cambia de signo se afinan por bisección, y donde toca el eje sin cruzarlo (raíz doble) se afina el mínimo de |p|. Factorizar es escribir p(x) como producto: cada raíz r da un factor (x − r).',
    },
  ];
  const pregunta = { expresion: paraMotor(lab, escrito, 'x'), variable: 'x' };
  const exacta = async (): Promise<Partial<ResultadoLab>> => {
    const f = await simbolico(lab, 'factorizar', pregunta);
    const suyos = [...resultados, { rot: 'factorizado (SymPy)', tex: f.latex, clase: 'ancho' }];
    const camino = { pasos: [...pasos, ...pasosDelMotor(f)] };
    // The second handler covers desarrollar alone: if that fails, the factors already obtained are
    // still delivered. A failure of factorizar rejects exacta itself and ends in the catch below,
    // which yields just a note.
    return simbolico(lab, 'desarrollar', pregunta).then(
      (d) => ({ ...camino, resultados: [...suyos, { rot: 'desarrollado', tex: d.latex, clase: 'ancho' }] }),
      () => ({ ...camino, resultados: suyos }),
    );
  };
  return {
    resultados,
    pasos,
    objetos: [
      linea('p', curva(p, vista.x0, vista.x1, 480), T.a, { grosor: 2.2, nombre: 'p(x)' }),
      ...(raices.length
        ? [
            puntos(
              'r',
              raices.map((r) => [r, 0]),
              T.d,
              { radio: 5.5, nombre: 'raíces reales' },
            ),
          ]
        : []),
      ...raices.slice(0, 12).map((r, k) => texto(`tr${k}`, [r, 0], `x = ${cif(r, 5)}`, T.d)),
    ],
    vista,
    opcionesPlano: PLANO,
    pendiente: exacta().catch(() => ({
      nota: 'La factorización exacta la da SymPy cuando el motor está listo; las raíces numéricas de arriba no dependen de él.',
    })),
  };
}
