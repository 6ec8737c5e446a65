/*
 * Solves several inequalities in one unknown at once and stacks them: each has a line of its own,
 * with the intersection at the bottom. The solver returns the parts and their common solution in
 * one result. All the lines share one horizontal window, so a point of the intersection can be
 * followed straight up through every part.
 */
import { Inecuaciones } from '../../math/algebra/inecuaciones';
import type { ResultadoLab } from '../../regions/lab';
import { type Colores, claveDe, PAPEL } from '../comun';
import type { InecuacionesLab } from '.';
import { bonita, incognitaDe, intervalosDe, lineas, notaciones, pasosDe } from './escribe';
import { dibujaRecta, ejeRecta, rotulo, ventanaDe, vistaDeRecta } from './recta';

/**
 * Each inequality adds a row to the drawing, so this also bounds its height.
 */
const MAXIMO = 8;

/** Several inequalities that must hold at once, each on a line of its own above their intersection. */
export function sistema(lab: InecuacionesLab, T: Colores): ResultadoLab {
  const textos = lineas(lab.val('sis'));
  const n = textos.length;
  if (!n) throw new Error('Escribe al menos una inecuación (una por línea).');
  if (n > MAXIMO) throw new Error(`Ocho inecuaciones son suficientes para ver la idea; has escrito ${n}.`);
  // The unknown is sought in all the texts joined together, so that every line is solved for the
  // same one even if some line does not mention it.
  const r = Inecuaciones.resuelveSistema(
    textos.map((t) => lab.comoFormula(t)),
    { variable: incognitaDe(textos.join(' '), lab.val('sincog')) },
  );
  const partes = r.partes ?? [];
  // The marks of all the parts set the width. Rows stand at heights 0 to n, and 0.7 leaves room
  // for the outer ones and their labels.
  const v = {
    ...ventanaDe(partes.flatMap((p) => vistaDeRecta(p.recta).marcas.map((m) => m.x))),
    y0: -0.7,
    y1: n + 0.7,
  };
  const ancho = v.x1 - v.x0;
  // Takes an index from 0 and writes it from 1. It quotes the text as typed, not the converted
  // formula.
  const dicho = (k: number): string => `(${k + 1}) ${bonita(textos[k]!)}`;
  return {
    resultados: [
      {
        rot: 'tipo',
        txt: `${n} ${n === 1 ? 'inecuación' : 'inecuaciones'} · la solución es la INTERSECCIÓN`,
        clase: 'ok',
      },
      ...notaciones(r),
      ...partes.map((p, k) => ({ rot: dicho(k), txt: intervalosDe(p) })),
      ...(r.vacia
        ? [
            {
              rot: 'sin solución',
              txt: 'Las condiciones se contradicen: no hay ningún número que las cumpla todas.',
              clase: 'bad',
            },
          ]
        : []),
    ],
    pasos: pasosDe(r),
    objetos: [
      ...partes.flatMap((p, k) => {
        // The first inequality goes on top: with n = 3 the rows are 3, 2 and 1, and 0 is kept for
        // the intersection.
        const y = n - k;
        return [
          ...ejeRecta(`e${k}`, v, y, T, vistaDeRecta(p.recta).marcas),
          ...dibujaRecta(`s${k}`, p.solucion, v, y, T, { grosor: 4.5, nombre: `solución (${k + 1})` }),
          rotulo(`t${k}`, [v.x0 + 0.01 * ancho, y], `${dicho(k)}  →  ${intervalosDe(p)}`, T.s, {
            align: 'left',
            dy: 18,
          }),
        ];
      }),
      ...ejeRecta('ef', v, 0, T, vistaDeRecta(r.recta).marcas),
      ...dibujaRecta('sf', r.solucion, v, 0, T, { grosor: 7, nombre: 'intersección' }),
      rotulo('tf', [v.x0 + 0.01 * ancho, 0], `intersección  →  ${intervalosDe(r)}`, T.a, {
        size: 12.5,
        align: 'left',
        dy: 19,
      }),
    ],
    vista: v,
    claveVista: claveDe(v),
    opcionesPlano: PAPEL,
    aviso: r.aviso,
    nota: r.nota,
  };
}
