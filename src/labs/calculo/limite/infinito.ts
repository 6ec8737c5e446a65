/*
 * Reads the limit of f as x goes to +∞ or −∞ from a table of growing x, with the same kind of
 * result as a limit at a point. limiteInfinito turns x into h = 1/x, so that estudia sees a path
 * towards 0, and veredicto maps the tendency to a text, a class and the TeX of the value. Those
 * fill the chips and the drawing, and exacto gets the verdict to set against the engine's answer.
 */
import type { FuncionReal } from '../../../core/evaluador/real';
import { alLado, estudia, type Tendencia, tallaDe } from '../../../math/curvas/funciones/tendencia';
import { TexFmt } from '../../../math/formulas/texfmt';
import { LabRegion, type ResultadoLab } from '../../../regions/lab';
import { type Colores, curva, linea, PLANO, rangoY } from '../../comun';
import type { CalculoLab } from '..';
import { exacto } from './exacto';
import { avisoDe, extra, infTxt, signoDe, type Veredicto } from './veredicto';

const { cif, cifTex } = LabRegion;

const ABSCISAS = [10, 100, 1e3, 1e4, 1e5, 1e6];
const LARGO = 40;

/** The verdict, and how the chip writes the value. */
function veredicto(t: Tendencia): Veredicto & { vale: string } {
  switch (t.tipo) {
    case 'valor': {
      const L = cif(t.L, 6);
      const txt = `f(x) se estabiliza: el límite es ${L}${extra(t)}. La recta y = ${L} es asíntota horizontal.`;
      return { txt, clase: 'ok', L: t.L!, vale: cifTex(t.L, 6) };
    }
    case 'inf':
    case '-inf':
      return {
        txt: `f(x) crece sin cota: tiende a ${infTxt(t)} (no existe como número; no hay asíntota horizontal)`,
        clase: 'warn',
        infinito: signoDe(t),
        vale: t.tipo === 'inf' ? '+\\infty' : '-\\infty',
      };
    case 'nodef':
      // Values that stop partway are not the same as none at all. With acaba the verdict stays
      // open, and its 'no basta' lets the engine's answer take over; without it sinF keeps the
      // engine from being asked.
      if (t.acaba) {
        const txt =
          'a partir de cierta x la tabla se queda sin valores, porque f se acaba ahí o porque sus números no caben: la tabla no basta para decidir';
        return { txt, clase: 'warn', vale: '\\text{?}' };
      }
      return {
        txt: 'f no está definida para x grandes con ese signo',
        clase: 'bad',
        sinF: true,
        vale: '\\text{no existe}',
      };
    case 'lento':
      return {
        txt: `f(x) se mueve cada vez menos (≈ ${cif(t.L, 4)}) pero la tabla no basta para decidir: converge muy despacio o no converge`,
        clase: 'warn',
        vale: '\\text{?}',
      };
    case 'oscila':
      return { txt: 'f(x) oscila sin estabilizarse: el límite no existe', clase: 'bad', vale: '\\text{no existe}' };
  }
}

function dibuja(f: FuncionReal, s: 1 | -1, L: number | undefined, T: Colores): Partial<ResultadoLab> {
  const [x0, x1] = s > 0 ? [0, LARGO] : [-LARGO, 0];
  const pts = curva(f, x0, x1, 400);
  // The part with |x| < 4 is drawn but doesn't set the heights: for 1/x they then stop at 0.25
  // instead of following the pole at 0.
  const vistos = pts.filter((p) => p && Math.abs(p[0]) >= LARGO / 10);
  const [y0, y1] = rangoY(vistos, ...(L === undefined ? [] : [L]));
  return {
    objetos: [
      linea('f', pts, T.a, { grosor: 2.4, nombre: 'f(x)' }),
      ...(L === undefined
        ? []
        : [
            linea(
              'hl',
              [
                [x0, L],
                [x1, L],
              ],
              T.d,
              { estilo: 'dash', grosor: 1.2, nombre: `asíntota y = ${cif(L, 5)}`, encuadrar: false },
            ),
          ]),
    ],
    vista: { x0: x0 - 2, x1: x1 + 2, y0, y1 },
    opcionesPlano: PLANO,
  };
}

/** A limit at infinity, from a table of ever larger x. */
export function limiteInfinito(lab: CalculoLab, T: Colores, f: FuncionReal, s: 1 | -1, fTex: string): ResultadoLab {
  // The distances 0.1 to 0.000001 stand for sizes of x from 10 to a million, and s chooses the
  // direction: s = −1 with h = 0.01 gives f(−100).
  const camino = (h: number): number => f(s / h);
  const xs = ABSCISAS.map((x) => s * x);
  const filas = ABSCISAS.map((x) => 1 / x);
  const ys = xs.map((x) => f(x));
  const talla = tallaDe(ys, alLado(camino, filas));
  const t = estudia(camino, filas, talla);
  // vale goes to the chip alone, and v is the plain verdict for the rest. When the limit is a
  // number, exacto searches the chip for ' = ' and its six digits to put in the exact ones, so
  // that form has to stay.
  const { vale, ...v } = veredicto(t);
  const [hacia, desde, signo] = s > 0 ? ['+\\infty', 'x > M', ''] : ['-\\infty', 'x < -M', '−'];
  // Limit and verdict come first here too, because exacto drops the first two chips when it writes
  // its own verdict.
  const res: ResultadoLab = {
    resultados: [
      { rot: 'límite', tex: `\\displaystyle\\lim_{x \\to ${hacia}} ${TexFmt.par(fTex)} = ${vale}`, clase: v.clase },
      { rot: 'veredicto', txt: v.txt, clase: v.clase },
    ],
    aviso: avisoDe(t),
    tabla: { cab: ['x', 'f(x)'], filas: xs.map((x, i) => [cif(x, 8), cif(ys[i], 8)]) },
    pasos: [
      {
        tex: `\\lim_{x \\to ${hacia}} f(x) = L \\iff \\forall\\varepsilon > 0\\ \\exists M:\\ ${desde} \\Rightarrow |f(x) - L| < \\varepsilon`,
        nota: 'Límite en el infinito: por grande que sea |x|, f(x) queda a menos de ε de L. Si existe, y = L es asíntota horizontal.',
      },
      {
        txt: `La tabla toma x = ${signo}10, ${signo}100, … hasta ${signo}10⁶ y mira si f(x) se estabiliza (converge), sube sin frenar (infinito) o va y viene (oscila).`,
      },
    ],
    ...dibuja(f, s, v.L, T),
  };
  const punto = (): string => (s > 0 ? 'oo' : '-oo');
  // The sign of oo already gives the direction, so lado goes as 'ambos'.
  return { ...res, pendiente: exacto(lab, { punto, lado: 'ambos' }, v, talla, res) };
}
