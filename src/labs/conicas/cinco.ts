/*
 * Draws the conic through five typed points, with optional tangents from a sixth point P. The
 * lines of the field `pts` become coordinates first, and these give the window and the draggable
 * points. The conic then comes from `Conicas`, and its coefficients, analysis and window feed the
 * chips, steps and drawing. Reading the five points throws to the caller, while a failure after
 * that returns an error together with the points.
 */
import { motivoDe } from '../../kits/comun';
import type { P2 } from '../../kits/plano/tipos';
import { Conicas } from '../../math/curvas/conicas';
import {
  type ChipLab,
  LabRegion,
  type ObjetoPlano,
  type PasoLab,
  type ResultadoLab,
  type Ventana,
} from '../../regions/lab';
import { linea, puntos, texto, vistaDe } from '../comun';
import type { ConicasLab } from '.';
import { dibujaConica } from './dibuja';
import { rectasTex } from './escribe';
import { ficha, general } from './ficha';
import { pasosDe } from './pasos';
import type { Tinta } from './tinta';

const { aNumero, partirLista } = LabRegion;
const CUANTOS = 5;

/**
 * Accepts «1, 2» as well as «(1, 2)», and each coordinate may be an expression, since `lab.evalua`
 * works it out. `cual` only names the point in the error message.
 */
function lee(lab: ConicasLab, linea: string, cual: string): P2 {
  const suelta = linea.replace(/^\((.*)\)$/, '$1');
  const [x, y, ...mas] = partirLista(suelta).map((item) => aNumero(lab.evalua(item)));
  // With a single coordinate `y` is undefined, which `Number.isFinite` rejects like NaN or
  // infinity; a third coordinate lands in `mas`. Past this check both values are finite numbers,
  // which the assertions in the return rely on.
  if (mas.length || !Number.isFinite(x) || !Number.isFinite(y)) {
    throw new Error(`El punto ${cual} («${linea}») no son dos números x, y.`);
  }
  return [x!, y!];
}

/** How far the points lie from each other. */
const tamano = (pts: readonly P2[]): number =>
  Math.max(...[0, 1].map((i) => Math.max(...pts.map((p) => p[i]!)) - Math.min(...pts.map((p) => p[i]!))));

/** The window stays where it is, whatever is typed: so far away the points could not be found. */
function fuera({ plano }: ConicasLab, pts: readonly P2[]): boolean {
  // Without a drawing yet there is no view to compare with, and the answer is false. One point
  // inside the window or on its edge is enough to leave the note out.
  const v = plano?.getView();
  return !!v && pts.every(([x, y]) => x < v.x0 || x > v.x1 || y < v.y0 || y > v.y1);
}

const lineas = (texto: string): string[] => texto.split('\n').map((l) => l.trim());

interface Pieza {
  chips: ChipLab[];
  pasos: PasoLab[];
  objetos: ObjetoPlano[];
}

/**
 * Takes the conic and the window `cinco` has already worked out, so that the tangents are cut to
 * the same window. An empty field gives empty lists, which the caller spreads without asking; a
 * malformed P throws.
 */
function desdeP(lab: ConicasLab, T: Tinta, c: Parameters<typeof Conicas.tangentes>[0], vista: Ventana): Pieza {
  const escrito = lab.val('P').trim();
  if (!escrito) return { chips: [], pasos: [], objetos: [] };
  const P = lee(lab, escrito, 'P');
  const { posicion, rectas, puntos: toques, nota } = Conicas.tangentes(c, P);
  const rot = { sobre: 'tangente en P', fuera: 'tangentes desde P' }[posicion as string] ?? 'tangentes';
  // Where there are no tangents, the note explaining it takes the place of the formula. Where
  // there are some, the note becomes the title of the chip instead.
  const tex = rectas.length ? rectasTex(rectas) : `\\text{${nota ?? 'ninguna'}}`;
  return {
    chips: [{ rot, tex, clase: 'ancho', ...(nota && rectas.length && { title: nota }) }],
    pasos:
      posicion === 'fuera'
        ? [
            {
              txt: 'Los puntos de tangencia están en la recta POLAR de P: [x y 1]·M·[x₀ y₀ 1]ᵀ = 0. Se corta esa recta con la cónica y salen los dos.',
            },
          ]
        : [],
    objetos: [
      ...rectas.map((r, i) =>
        linea(`tg${i}`, Conicas.segmentoRecta(r, vista), T.rueda, {
          grosor: 1.8,
          estilo: 'solid',
          nombre: 'tangentes',
          grupo: 'tangentes',
          leyenda: i === 0,
          encuadrar: false,
        }),
      ),
      ...(toques.length ? [puntos('toca', toques, T.rueda, { radio: 4.5, nombre: 'puntos de tangencia' })] : []),
      puntos('P', [P], T.rueda, { radio: 7, nombre: 'P (arrástralo)', drag: true }),
      texto('tP', P, 'P', T.rueda, { leyenda: false }),
    ],
  };
}

export function cinco(lab: ConicasLab, T: Tinta): ResultadoLab {
  // Blank lines are dropped before counting, so a trailing line break does no harm, and the number
  // in an error counts only the written lines.
  const escritos = lineas(lab.val('pts')).filter(Boolean);
  if (escritos.length !== CUANTOS) {
    throw new Error(`Escribe exactamente cinco puntos, uno por línea (ahora hay ${escritos.length}).`);
  }
  const pts = escritos.map((l, i) => lee(lab, l, String(i + 1)));
  // The last argument is the larger of the horizontal and vertical extents, capped at 2: points
  // spread over 10 units give 2, points within half a unit give 0.5, and five equal points give 0.
  const vista = vistaDe(pts, 0.6, Math.min(2, tamano(pts)));
  const suyos = [
    puntos('cinco', pts, T.tinta, { radio: 7, nombre: 'los cinco puntos (arrástralos)', drag: true }),
    ...pts.map((p, i) => texto(`n${i}`, p, String(i + 1), T.tinta, { leyenda: false })),
  ];
  // The key is constant, unlike one from `claveDe`, so moving a point does not change it. That is
  // why `fuera` has to tell when the points have left the view.
  const comun = { vista, iguales: true, claveVista: 'cinco' } as const;
  try {
    const c = Conicas.porCincoPuntos(pts);
    const R = Conicas.analiza(c);
    // Runs inside the `try`, so an unreadable P also ends in the `catch`: its message is shown
    // with the five points, but without the conic.
    const P = desdeP(lab, T, c, vista);
    return {
      ...comun,
      resultados: [general('la cónica', c), ...ficha(R), ...P.chips],
      pasos: [
        {
          txt: 'Cada punto da una ecuación LINEAL en A, B, C, D, E, F (Ax² + Bxy + Cy² + Dx + Ey + F = 0 con x e y conocidos). Cinco ecuaciones y seis incógnitas definidas salvo un factor: una sola cónica.',
        },
        ...pasosDe(R, c),
        ...P.pasos,
      ],
      objetos: [...dibujaConica(R, vista, T), ...suyos, ...P.objetos],
      ...(fuera(lab, pts) && { nota: 'Los cinco puntos quedan fuera de la ventana: pulsa «Encuadrar» para verlos.' }),
    };
  } catch (error) {
    // the points stay in the hand that put one upon another
    return { ...comun, error: motivoDe(error), objetos: suyos };
  }
}
