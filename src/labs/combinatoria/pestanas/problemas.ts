/*
 * Turns one counting problem of the bank into a result: the question, its answer, the technique
 * and a drawn example. `problemas` picks the problem and seeds a generator; that generator then
 * feeds either one of the three special drawings or the rows that `p.m` makes and `filas` lays
 * out. Both routes hand back objects, a view and perhaps chips, which are merged into the result.
 * The draws share one generator, so adding or moving a call to `azar` changes the examples that
 * follow it. The answer comes from `p.r()` and does not depend on the draw.
 */
import { mulberry32 } from '../../../core/numerico/azar';
import { acota } from '../../../kits/comun';
import type { P2, Pts, Ventana } from '../../../kits/plano/tipos';
import { big, bigTex } from '../../../math/estadistica/combinatoria';
import type { ChipLab, ObjetoPlano, ResultadoLab } from '../../../regions/lab';
import { type Colores, linea, PAPEL, ptsCaja, ptsCirculo, puntos } from '../../comun';
import type { LabCombinatoria } from '..';
import { pintaObjeto } from '../objetos/pinta';
import { PROBLEMAS } from '../problemas/banco';
import { type Azar, type FilaMuestra, sinRep, TEC } from '../problemas/tipos';
import { disco, figura, letrero } from './piezas';

interface Muestra {
  objetos: ObjetoPlano[];
  vista: Ventana;
  fichas?: ChipLab[];
}

/**
 * Sets the letter size: 0.62 · 560 = 347.2 is divided by the larger of w and 2.1·h. A drawing of
 * 13 by 6 gives 347.2 / 13 ≈ 26.7, between the limits 10 and 34.
 */
const ANCHO = 560;

/** Of an element, in a drawing of w by h units. */
const letraPara = (w: number, h: number): number => acota((0.62 * ANCHO) / Math.max(w, 2.1 * h), 10, 34);

const R = 3;
/**
 * Leaves room for the vertex names, which `conNombres` puts at 1.14 · 3 = 3.42 from the centre.
 */
const ALREDEDOR: Ventana = { x0: -4.2, x1: 4.2, y0: -4.2, y1: 4.2 };

/**
 * The first vertex is at the top and the angle grows from there, so consecutive indices are
 * neighbours; `poligono` relies on that to tell sides from diagonals.
 */
const vertices = (n: number, r = R): P2[] =>
  Array.from({ length: n }, (_, k) => {
    const a = Math.PI / 2 + (2 * Math.PI * k) / n;
    return [r * Math.cos(a), r * Math.sin(a)];
  });

const conNombres = (n: number, T: Colores): ObjetoPlano[] => [
  puntos('vertices', vertices(n), T.tinta, { radio: 5, nombre: 'vértices', leyenda: false }),
  ...vertices(n, 1.14 * R).map((p, k) => letrero(`t${k}`, p, `P${k + 1}`, T.s)),
];

function poligono(azar: Azar, T: Colores): Muestra {
  const V = vertices(10);
  // Taking j at least i + 2 gives each pair once and skips the sides, except the one from 0 to 9
  // that closes the polygon, excluded apart. That leaves 45 − 9 − 1 = 35, the number in the chip.
  // The null lifts the pen between segments.
  const diagonales: Pts = V.flatMap((p, i) =>
    V.flatMap((q, j): Pts => (j - i >= 2 && !(i === 0 && j === 9) ? [p, q, null] : [])),
  );
  const i = Math.floor(azar() * 10);
  // The step from i is 2 to 8, never 1 or 9, so this is never a side. With i = 7 and a step of 8,
  // 15 % 10 gives vertex 5.
  const j = (i + 2 + Math.floor(azar() * 7)) % 10;
  return {
    objetos: [
      linea('diagonales', diagonales, T.s, { grosor: 0.8, nombre: 'diagonales', grupo: 'diagonales', leyenda: false }),
      linea('lados', [...V, V[0]!], T.a, { grosor: 2.6, nombre: 'lados', leyenda: false }),
      linea('sorteada', [V[i]!, V[j]!], T.d, { grosor: 3, nombre: 'una diagonal sorteada', leyenda: false }),
      ...conNombres(10, T),
    ],
    vista: ALREDEDOR,
    fichas: [{ rot: 'segmentos entre vértices', txt: '45 = 10 lados + 35 diagonales' }],
  };
}

function triangulo(azar: Azar, T: Colores): Muestra {
  const V = vertices(6);
  // Sorted so that the chip names the vertices in rising order, whatever the order of the draw.
  const tres = sinRep(azar, [0, 1, 2, 3, 4, 5], 3).sort((a, b) => a - b);
  return {
    objetos: [
      linea('circunferencia', ptsCirculo([0, 0], R, 60), T.s, {
        ...{ grosor: 1, estilo: 'dot', nombre: 'circunferencia', leyenda: false },
      }),
      figura(
        'triangulo',
        tres.map((k) => V[k]!),
        T.c,
        0.25,
        'triángulo sorteado',
      ),
      ...conNombres(6, T),
    ],
    vista: ALREDEDOR,
    fichas: [{ rot: 'triángulo sorteado', txt: tres.map((k) => `P${k + 1}`).join(' ') }],
  };
}

function nidos(azar: Azar, T: Colores): Muestra {
  const cuantas = [0, 0, 0, 0];
  // The counts add up to 21, so the fullest of the four nests holds at least 6: with 5 in each
  // there would be only 20.
  for (let i = 0; i < 21; i++) cuantas[Math.floor(azar() * 4)]!++;
  const mayor = Math.max(...cuantas);
  const tam = 0.7 * letraPara(13, 6);
  const objetos = cuantas.flatMap((c, k): ObjetoPlano[] => {
    // Nests that tie for the largest count are all highlighted.
    const [lleno, x] = [c === mayor, 3.2 * k];
    const nido = ptsCaja(x, -4.3, x + 2.8, -0.1);
    return [
      figura(`nido${k}`, nido, lleno ? T.d : T.b, lleno ? 0.18 : 0.08, 'nidos'),
      letrero(`t${k}`, [x + 1.4, 0.35], `nido ${k + 1}: ${c}`, lleno ? T.d : T.tinta, 13),
      ...Array.from({ length: c }, (_, q) => {
        // a nest that is too full would spill over
        const paso = Math.min(0.75, 3.4 / Math.max(1, Math.ceil(c / 3) - 1));
        // Three birds to a row. Up to 15 birds the rows are 0.75 apart; 21 birds make 7 rows,
        // squeezed to 3.4 / 6 ≈ 0.57, and the last one lies at −3.95, still above the floor at
        // −4.3.
        const p: P2 = [x + 0.45 + 0.95 * (q % 3), -0.55 - paso * Math.floor(q / 3)];
        return letrero(`p${k}-${q}`, p, '🐦', T.tinta, tam, { alto: 0.5 });
      }),
    ];
  });
  return {
    objetos,
    vista: { x0: -0.4, x1: 12.8, y0: -4.6, y1: 1 },
    fichas: [{ rot: 'este reparto', txt: `${cuantas.join(' + ')} = 21; el más lleno tiene ${mayor}` }],
  };
}

const [MESA, RENGLON] = [4.2, 2];
const altoDe = (f: FilaMuestra): number => (f.ronda ? MESA : RENGLON);

function filas(lista: readonly FilaMuestra[], T: Colores): Muestra {
  const suyo = Math.max(...lista.map((f) => (f.ronda ? 4 : 1.05 * f.els.length + 0.2)));
  const ancho = Math.max(6, suyo + 0.8);
  const alto = lista.reduce((s, f) => s + altoDe(f), 0);
  const tam = letraPara(ancho + 0.8, alto + 0.6);
  const O: ObjetoPlano[] = [];
  // The top of the current row; it goes down by the height of each row, the same heights that
  // `alto` adds up.
  let y = 0;
  for (const [i, f] of lista.entries()) {
    const n = f.els.length;
    O.push(letrero(`r${i}`, [0.1, y - 0.2], f.rot, T.s, 11, { align: 'left' }));
    if (f.ronda) O.push(figura(`mesa${i}`, disco([2, y - 2.1], 0.75, 40), T.b, 0.18, 'mesa'));
    if (f.placa) {
      // The plate is centred between its first and last element: six of them give a centre of
      // 3.175 and a width of 6.6.
      const [medio, w] = [0.55 + (1.05 * (n - 1)) / 2, 1.05 * n + 0.3];
      const placa = ptsCaja(medio - w / 2, y - 1.7, medio + w / 2, y - 0.5);
      O.push(figura(`placa${i}`, placa, '#FACC15', 1, 'placa', { fill: '#FACC15' }));
      O.push(letrero(`pais${i}`, [medio, y - 1.6], 'COLOMBIA', '#3B2A10', 9, { alto: 0.17, halo: null }));
    }
    for (const [k, [e, piel]] of f.els.entries()) {
      // The minus sign seats them clockwise from the top, on a ring of 1.3 around a table of
      // radius 0.75.
      const a = Math.PI / 2 - (2 * Math.PI * k) / n;
      const [ex, ey] = f.ronda ? [2 + 1.3 * Math.cos(a), y - 2.1 + 1.3 * Math.sin(a)] : [0.55 + 1.05 * k, y - 1.1];
      // ink on yellow is dark in every theme
      pintaObjeto(
        O,
        `e${i}-${k}`,
        ex,
        ey,
        e,
        piel,
        f.placa ? 1.1 * tam : tam,
        f.placa ? { ...T, tinta: '#111111' } : T,
      );
    }
    y -= altoDe(f);
  }
  // Centres the content when the minimum width of 6 is in force: three elements take 3.35, so the
  // view runs from −1.625 to 4.975, with its middle at 1.675.
  const x0 = (suyo - ancho) / 2 - 0.3;
  return { objetos: O, vista: { x0, x1: x0 + ancho + 0.6, y0: y - 0.2, y1: 0.4 } };
}

const ESPECIALES = { poligono, triangulo, nidos };

export function problemas(lab: LabCombinatoria, T: Colores): ResultadoLab {
  const p = PROBLEMAS.find(({ id }) => id === lab.val('prob')) ?? PROBLEMAS[0]!;
  // The same draw number gives the same seed, and so the same example again.
  const azar = mulberry32(Math.round(7919 * lab.numero('psem')));
  // The chips are taken out because they belong among the results; objects and view are spread
  // into the result further down.
  const { fichas = [], ...muestra } = p.especial ? ESPECIALES[p.especial](azar, T) : filas(p.m?.(azar) ?? [], T);
  const respuesta = p.r();
  return {
    resultados: [
      // the question before its answer
      { txt: p.e, clase: 'titulo' },
      { rot: 'respuesta', txt: big(respuesta), clase: 'ok' },
      { rot: 'técnica', txt: TEC[p.tec] },
      { rot: '¿importa el orden?', txt: p.orden },
      { rot: '¿se repite?', txt: p.rep },
      ...fichas,
    ],
    pasos: [{ tex: `${p.f} = ${bigTex(respuesta)}`, nota: p.por }],
    ...muestra,
    claveVista: `prob|${p.id}`,
    opcionesPlano: PAPEL,
    nota: `${p.g} · ${p.t}. Cambia el «sorteo n.º» para ver otro ejemplo dibujado.`,
  };
}
