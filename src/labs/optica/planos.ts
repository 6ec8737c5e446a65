/*
 * Counts and draws the images that an object forms between two plane mirrors meeting at the
 * origin, mirror 1 along the positive x axis and mirror 2 at α from it. `planos` checks the input
 * and, only when the object lies within the angle, hands it to `imagenesDe`, which reflects the
 * point in the two mirrors by turns. The count, the notice and the drawing all take the resulting
 * list; the textbook formula is shown beside the count and never feeds it.
 */
import type { P2 } from '../../kits/plano/tipos';
import { TexFmt } from '../../math/formulas/texfmt';
import { type ChipLab, LabRegion, type ObjetoPlano, type ResultadoLab } from '../../regions/lab';
import { linea, ptsCirculo, puntos, texto } from '../comun';
import type { OpticaLab } from '.';
import type { ColoresOptica } from './comun/colores';
import { MUDO } from './comun/elementos';
import { GRADOS, rad } from './comun/vectores';

const { cif, cifTex } = LabRegion;
const [ESPEJO, RAYA] = [9, 0.35];
/** So many reflections are followed, and so many images drawn. */
const [MAX_IMAGENES, DIBUJADAS] = [1000, 80];
/**
 * Two points nearer than this are one image. Each reflection goes through a sine and a cosine, so
 * an exact comparison could count one place twice.
 */
const JUNTAS = 1e-6;

const cerca = (p: P2, x: number, y: number): boolean => Math.hypot(p[0] - x, p[1] - y) < JUNTAS;

/** Two chains of reflections, each of which begins in one mirror. They end behind both, or where an image is already. */
export function imagenesDe(O: P2, alfa: number): { imagenes: P2[]; mas: boolean } {
  const a = rad(alfa);
  const imagenes: P2[] = [];
  const vista = (x: number, y: number): boolean => cerca(O, x, y) || imagenes.some((p) => cerca(p, x, y));
  for (const primero of [0, 1]) {
    let [x, y] = O;
    for (let k = primero; ; k++) {
      const doble = k % 2 ? 2 * a : 0;
      // Reflection in the line through the origin at half of `doble`: an even k flips y for mirror
      // 1, an odd k uses 2α for mirror 2. With α = 90° and O = (2, 1) the first chain gives (2,
      // −1) and (−2, −1), the second gives (−2, 1) and then (−2, −1) again, so three images
      // remain.
      [x, y] = [x * Math.cos(doble) + y * Math.sin(doble), x * Math.sin(doble) - y * Math.cos(doble)];
      // An object on a mirror is its own image there, and this ends that chain before anything is
      // added.
      if (vista(x, y)) break;
      // Comes after the test for repeats, so `mas` is true only when one more new image was found.
      if (imagenes.length === MAX_IMAGENES) return { imagenes, mas: true };
      imagenes.push([x, y]);
      // Below y = 0 is behind mirror 1, and a positive cross product with the direction of mirror
      // 2 is behind that one. The image itself is already in the list and still counts.
      if (y < 1e-9 && y * Math.cos(a) - x * Math.sin(a) > -1e-9) break;
    }
  }
  return { imagenes, mas: false };
}

/**
 * One mark per unit of mirror, each running from the mirror along `hacia`, which has to point away
 * from the space between the mirrors.
 */
const rayas = (id: string, en: (s: number) => P2, hacia: P2, T: ColoresOptica): ObjetoPlano[] =>
  Array.from({ length: ESPEJO }, (_, i) => {
    const [x, y] = en(i + 1);
    return linea(
      `${id}${i + 1}`,
      [
        [x, y],
        [x + hacia[0], y + hacia[1]],
      ],
      T.s,
      { ...MUDO, grosor: 1 },
    );
  });

function porque(angulo: number, distancia: number, alfa: number): string {
  const A = cif(Number(alfa.toPrecision(4)), 4);
  return distancia <= 0.1
    ? 'el objeto está en el vértice: sepáralo de los espejos'
    : `el objeto está a ${cif(Number(angulo.toPrecision(4)), 4)}° del espejo 1 y α = ${A}°: arrástralo dentro del ángulo (entre 0° y ${A}°)`;
}

/** Two plane mirrors that meet at an angle, and all the images between them. */
export function planos(lab: OpticaLab, T: ColoresOptica): ResultadoLab {
  const alfa = lab.numeroEn('alfa', '°');
  const O: P2 = [lab.numeroEn('ox', 'm'), lab.numeroEn('oy', 'm')];
  if (!(alfa > 0 && alfa <= 180)) throw new Error('α debe estar entre 0° y 180° (180° es un solo espejo plano).');
  const [c, s] = [Math.cos(rad(alfa)), Math.sin(rad(alfa))];
  const [angulo, distancia] = [Math.atan2(O[1], O[0]) * GRADOS, Math.hypot(O[0], O[1])];
  // Rounding can put an object on mirror 2 a hair past α, hence the slack. The 0.1 must agree with
  // `porque`, which chooses its message by the same limit.
  const dentro = angulo >= 0 && angulo <= alfa * (1 + 1e-12) && distancia > 0.1;
  const { imagenes, mas } = dentro ? imagenesDe(O, alfa) : { imagenes: [], mas: false };
  const N = 360 / alfa;
  const k = Math.round(N);
  const entero = Math.abs(N - k) < 1e-9;
  const cuantas: ChipLab = dentro
    ? { rot: 'imágenes', txt: mas ? `más de ${MAX_IMAGENES}` : String(imagenes.length), clase: 'ok' }
    : { rot: 'imágenes', txt: porque(angulo, distancia, alfa), clase: 'bad ancho' };
  const formula = entero
    ? `${k - 1}${k % 2 ? ' (360/α impar: sale una más si el objeto no está en la bisectriz)' : ''}`
    : 'solo vale cuando 360/α es entero';
  const A = TexFmt.grados(alfa, 5);
  const r = Math.max(ESPEJO, distancia) * 1.1;
  const conNombre = imagenes.length <= 24;
  return {
    resultados: [cuantas, { rot: '360/α', tex: cifTex(N, 5) }, { rot: 'fórmula N = 360/α − 1', txt: formula }],
    aviso:
      imagenes.length > DIBUJADAS
        ? `Se dibujan las primeras ${DIBUJADAS} imágenes; la cuenta las tiene todas.`
        : undefined,
    pasos: [
      {
        tex: `N = \\frac{360^\\circ}{\\alpha} - 1 = \\frac{360^\\circ}{${A}} - 1${entero ? ` = ${k - 1}` : ''}`,
        nota: 'Con 360/α par la fórmula es exacta; con impar depende de dónde esté el objeto. Aquí se cuentan las imágenes de verdad, reflejando una y otra vez.',
      },
      {
        txt: 'Cada imagen es la reflexión de la anterior en el otro espejo, y todas quedan sobre la circunferencia centrada en el vértice que pasa por el objeto (la reflexión conserva distancias). Una imagen que cae detrás de los dos espejos ya no se refleja más.',
      },
    ],
    objetos: [
      linea(
        'm1',
        [
          [0, 0],
          [ESPEJO, 0],
        ],
        T.tinta,
        { grosor: 3.2, nombre: 'espejo 1' },
      ),
      linea(
        'm2',
        [
          [0, 0],
          [ESPEJO * c, ESPEJO * s],
        ],
        T.tinta,
        { grosor: 3.2, nombre: 'espejo 2' },
      ),
      ...rayas('h1', (t) => [t, 0], [-RAYA, -RAYA], T),
      ...rayas('h2', (t) => [t * c, t * s], [-RAYA * s, RAYA * c], T),
      ...(dentro
        ? [
            linea('circ', ptsCirculo([0, 0], distancia, 90), T.s, {
              grosor: 1,
              estilo: 'dot',
              encuadrar: false,
              leyenda: false,
              nombre: 'circunferencia de las imágenes',
            }),
          ]
        : []),
      ...imagenes.slice(0, DIBUJADAS).flatMap((p, i) => [
        puntos(`im${i}`, [p], T.d, {
          radio: 5,
          simbolo: 'circle-open',
          grupo: 'imágenes',
          nombre: 'imágenes',
          leyenda: false,
        }),
        ...(conNombre ? [texto(`ti${i}`, p, `I${i + 1}`, T.d, { ...MUDO, size: 12 })] : []),
      ]),
      puntos('pobj', [O], T.a, { radio: 7, drag: true, nombre: 'objeto' }),
      texto('to', O, 'O', T.a, { ...MUDO, size: 13 }),
    ],
    vista: { x0: -r, x1: r, y0: -r, y1: r },
    opcionesPlano: { ejes: false, rejilla: true, menor: false, reglas: false },
  };
}
