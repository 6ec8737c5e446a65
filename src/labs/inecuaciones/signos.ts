/*
 * Studies the sign of an expression in one unknown by comparing it with 0. The solver's sign table
 * feeds both the written table and the coloured bands, while the curve and the solution are
 * painted over those bands. The bands take their width and height from the graph, so without a
 * graph there is no drawing, though the chips, steps and table remain.
 */
import type { P2 } from '../../kits/plano/tipos';
import { Inecuaciones, type Resultado } from '../../math/algebra/inecuaciones';
import type { ObjetoPlano, ResultadoLab } from '../../regions/lab';
import { area, type Colores, rgba } from '../comun';
import type { InecuacionesLab } from '.';
import { fichaCriticos, incognitaDe, nombreTipo, notaciones, pasosDe, tablaDe } from './escribe';
import { CON_EJES, type Grafica, graficaDe, pintaCriticos, pintaCurva } from './grafica';
import { conCorte, dibujaRecta, rotulo, vistaDeRecta } from './recta';

/**
 * Shown when the result brings no note of its own.
 */
const REGLA =
  'Regla del método: el signo de un producto o de un cociente es el producto de los signos de sus factores. Un factor con exponente PAR no cambia el signo al pasar por su raíz (solo la toca); con exponente impar, sí.';

/** One coloured band for each piece of the line, with its sign. */
function bandas(ts: Resultado['tablaSignos'], { x0, x1, ymax }: Grafica, T: Colores): ObjetoPlano[] {
  if (!ts) return [];
  // Only points strictly inside the window cut it, so no band has width 0. From −5 to 10 with
  // points 2 and 3 the cuts are −5, 2, 3, 10: three bands.
  const cortes = [x0, ...ts.puntos.map((p) => p.x).filter((x) => x > x0 && x < x1), x1];
  const alto = 1.15 * ymax;
  return cortes.slice(1).flatMap((b, j) => {
    const a = cortes[j]!;
    // Bands and signs are paired by position, which needs the window to start to the left of the
    // first point of the table.
    const signo = ts.total.signos[j] ?? '';
    const [color, nombre] = signo === '+' ? [T.c, 'zonas positivas'] : [T.d, 'zonas negativas'];
    const caja: P2[] = [
      [a, -alto],
      [b, -alto],
      [b, alto],
      [a, alto],
    ];
    // Bands of equal sign share name and group, and they stay out of the legend, where each piece
    // would repeat the same entry.
    const suyo = { fill: rgba(color, 0.09), borde: false, leyenda: false, encuadrar: false };
    return [
      area(`z${j}`, caja, color, { ...suyo, nombre, grupo: nombre }),
      rotulo(`zs${j}`, [(a + b) / 2, 0.95 * ymax], signo, color, { size: 17 }),
    ];
  });
}

/** An expression compared with 0 by the signs of its factors. */
export function signos(lab: InecuacionesLab, T: Colores): ResultadoLab {
  const texto = lab.comoFormula(lab.val('expr')).trim();
  if (!texto) throw new Error('Escribe la expresión, por ejemplo (x−1)(x+2)/(x−3).');
  const variable = incognitaDe(texto, lab.val('sincog2'));
  // The user writes only the expression; the relation is added here, `>` if none is chosen. For x
  // − 1 the solver receives "x − 1 > 0".
  const r = Inecuaciones.resuelve(`${texto} ${lab.val('rel') || '>'} 0`, { variable, numerico: false });
  // A table has a single line of values, so two unknowns are refused here instead of being drawn.
  if (r.tipo === 'region')
    throw new Error('La tabla de signos es de una sola incógnita. Con x e y, usa «Región del plano».');
  const v = vistaDeRecta(r.recta);
  // May be null; spreading null below adds neither `objetos` nor `vista`.
  const g = graficaDe(r, v);
  const { factorizacion, tablaSignos: ts } = r;
  return {
    resultados: [
      { rot: 'tipo', txt: nombreTipo(r.tipo), clase: 'ok' },
      ...(factorizacion ? [{ rot: 'factorizada', tex: factorizacion.tex }] : []),
      ...notaciones(r),
      ...fichaCriticos(r),
      ...(ts
        ? []
        : [
            {
              rot: 'sin tabla',
              txt: 'Esta expresión no se estudia por factores (no queda nada que factorizar).',
              clase: 'warn',
            },
          ]),
    ],
    pasos: pasosDe(r),
    tabla: tablaDe(ts),
    ...(g && {
      objetos: [
        ...bandas(ts, g, T),
        ...pintaCriticos(g, T, false),
        pintaCurva(g, T),
        ...dibujaRecta('s', r.solucion, v, 0, T, { grosor: 6 }),
      ],
      vista: { x0: g.x0, x1: g.x1, y0: -1.15 * g.ymax, y1: 1.15 * g.ymax },
    }),
    opcionesPlano: CON_EJES,
    aviso: conCorte(r.aviso, v),
    nota: r.nota || REGLA,
  };
}
