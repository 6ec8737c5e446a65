/*
 * Solves one inequality and shows its type, notations, critical points, steps and sign table. The
 * text is checked and handed to the solver together with its unknown and an optional search
 * window. A result in two unknowns goes whole to `pintaRegion`; any other gets a view of the line,
 * on which `dibujo` paints either the curve with the solution on its axis or the number line
 * alone.
 */
import { Inecuaciones, type Resultado } from '../../math/algebra/inecuaciones';
import { LabRegion, type ResultadoLab } from '../../regions/lab';
import { type Colores, PAPEL } from '../comun';
import type { InecuacionesLab } from '.';
import {
  avisosClave,
  fichaCriticos,
  incognitaDe,
  intervalosDe,
  nombreTipo,
  notaciones,
  pasosDe,
  relTex,
  sinPuntos,
  tablaDe,
} from './escribe';
import { CON_EJES, graficaDe, pintaCriticos, pintaCurva } from './grafica';
import { conCorte, dibujaRecta, ejeRecta, rotulo, type Vista, vistaDeRecta } from './recta';
import { pintaRegion } from './region';

/**
 * Goes as a notice with the drawn region, so two unknowns are answered and not refused.
 */
const DOS =
  'La inecuación tiene DOS incógnitas: la solución no es un trozo de recta, es una región del plano. La pestaña «Región del plano» hace esto mismo con sistemas y con función objetivo.';

/** Where a numeric study looks: two numbers, the second larger. */
function ventanaDe(lab: InecuacionesLab): { x0: number; x1: number } | undefined {
  try {
    const [x0, x1, ...mas] = LabRegion.partirLista(lab.val('ventana')).map((t) => LabRegion.aNumero(lab.evalua(t)));
    // Exactly two increasing numbers are accepted. A pair such as 3 and 1, a third number or a NaN
    // gives undefined, as does a text that fails to evaluate, so this field never stops the study.
    return x0 !== undefined && x1 !== undefined && x1 > x0 && !mas.length ? { x0, x1 } : undefined;
  } catch {
    return undefined;
  }
}

function dibujo(r: Resultado, v: Vista, conCurva: boolean, T: Colores): Partial<ResultadoLab> {
  const { x0, x1 } = v;
  // Null when the curve is not asked for or `graficaDe` has none to give; both cases fall through
  // to the number line.
  const g = conCurva ? graficaDe(r, v) : null;
  if (g) {
    // The view is symmetric about y = 0, which keeps the solution bar at mid-height, with 15% of
    // air beyond the curve.
    const alto = 1.15 * g.ymax;
    const formula = r.expr ? `y = ${sinPuntos(Inecuaciones.nodoTxt(r.expr))}` : '';
    return {
      objetos: [
        ...pintaCriticos(g, T),
        pintaCurva(g, T),
        ...dibujaRecta('s', r.solucion, v, 0, T, { grosor: 6 }),
        rotulo('rotf', [x1 - 0.02 * (x1 - x0), 0.88 * alto], formula, T.b, { size: 12, align: 'right' }),
      ],
      vista: { x0, x1, y0: -alto, y1: alto },
      opcionesPlano: CON_EJES,
    };
  }
  // Heights mean nothing on a bare line, so they are fixed.
  const vista = { x0, x1, y0: -1.2, y1: 1.2 };
  return {
    objetos: [
      ...ejeRecta('e', vista, 0, T, v.marcas),
      ...dibujaRecta('s', r.solucion, vista, 0, T, { grosor: 7 }),
      rotulo('rot', [x0 + 0.02 * (x1 - x0), 0], `solución: ${intervalosDe(r)}`, T.a, {
        size: 13,
        align: 'left',
        dy: 36,
      }),
    ],
    vista,
    opcionesPlano: PAPEL,
  };
}

/** One inequality, of whatever kind. */
export function resolver(lab: InecuacionesLab, T: Colores): ResultadoLab {
  const texto = lab.comoFormula(lab.val('ine')).trim();
  if (!texto) throw new Error('Escribe una inecuación, por ejemplo x² − 5x + 6 ≥ 0.');
  const r = Inecuaciones.resuelve(texto, { variable: incognitaDe(texto, lab.val('incog')), ventana: ventanaDe(lab) });
  // Must come before the lines below: this result has no line, table or domain to read, and the
  // return narrows the type for them.
  if (r.tipo === 'region') return pintaRegion(r, lab, T, DOS);
  const { factorizacion, dominio } = r;
  // The drawing and the notice share this view, so `conCorte` speaks of the same stretch that is
  // painted.
  const v = vistaDeRecta(r.recta);
  return {
    resultados: [
      { rot: 'tipo', txt: nombreTipo(r.tipo), clase: 'ok' },
      ...avisosClave(r),
      ...notaciones(r),
      ...(factorizacion ? [{ rot: 'factorizada', tex: `${factorizacion.tex} \\ ${relTex(r.relacion)} \\ 0` }] : []),
      ...(Inecuaciones.I.esTodo(dominio) ? [] : [{ rot: 'dominio', txt: Inecuaciones.I.txt(dominio), clase: 'warn' }]),
      ...fichaCriticos(r),
    ],
    pasos: pasosDe(r),
    tabla: tablaDe(r.tablaSignos),
    ...dibujo(r, v, lab.val('verf') === '1', T),
    aviso: conCorte(r.aviso, v),
    nota: r.nota,
  };
}
