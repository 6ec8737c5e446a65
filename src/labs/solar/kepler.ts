/*
 * Checks Kepler's third law on the planets, with the dwarfs if asked, and solves it for a distance
 * or a period that the user types. Each body becomes a point (a³, T²), where the law is a straight
 * line of slope 1, and the same figures fill the table and give the worst deviation. The typed
 * values follow a path of their own, as answers with a chip and a step, and do not move the
 * drawing.
 */
import { SistemaSolar } from '../../math/fisica/sistema-solar';
import { TexFmt } from '../../math/formulas/texfmt';
import { type ChipLab, LabRegion, type PasoLab, type ResultadoLab } from '../../regions/lab';
import { type Colores, junta, linea, PLANO, puntos, texto } from '../comun';
import type { SolarLab } from '.';
import { ANIO } from './superficie';
import { anios } from './textos';

const { ENANOS, PLANETAS, UA, periodoKepler, semiejeKepler } = SistemaSolar;
const { cif, cifTex } = LabRegion;

/**
 * The semi-major axis is kept whichever of the two was typed, because dentroDelSol checks it in
 * both cases.
 */
interface Respuesta {
  a: number;
  chip: ChipLab;
  paso: PasoLab;
}

/**
 * Written as a negation so that NaN is refused along with zero and negatives. For a = 4, T is √64
 * = 8 years, and ANIO turns the years into days.
 */
function periodoDe(a: number): Respuesta {
  if (!(a > 0)) throw new Error('El semieje mayor tiene que ser un número positivo, en unidades astronómicas.');
  const t = periodoKepler(a);
  return {
    a,
    chip: { rot: `con a = ${cif(a, 5)} UA`, txt: `T = ${cif(t, 6)} ${anios(cif(t, 6))}`, clase: 'ok' },
    paso: {
      tex: `T = \\sqrt{a^3} = \\sqrt{${TexFmt.base(cifTex(a, 5))}^3} = ${cifTex(t, 6)}\\ \\text{${anios(cifTex(t, 6))}} = ${cifTex(t * ANIO, 6)}\\ \\text{días}`,
      nota: 'Un cuerpo a esa distancia del Sol tarda eso en dar una vuelta, sea lo que sea: la masa del cuerpo que gira no aparece en la fórmula.',
    },
  };
}

/**
 * The way back from periodoDe: T = 8 gives the cube root of 64, a = 4. Dividing metres by 1e9
 * leaves millions of kilometres, as the 10^6 beside the number says.
 */
function semiejeDe(t: number): Respuesta {
  if (!(t > 0)) throw new Error('El periodo tiene que ser un número positivo, en años.');
  const a = semiejeKepler(t);
  return {
    a,
    chip: { rot: `con T = ${cif(t, 5)} ${anios(cif(t, 5))}`, txt: `a = ${cif(a, 6)} UA`, clase: 'ok' },
    paso: {
      tex: `a = \\sqrt[3]{T^2} = \\sqrt[3]{${TexFmt.base(cifTex(t, 5))}^2} = ${cifTex(a, 6)}\\ \\text{UA} = ${cifTex((a * UA) / 1e9, 5)} \\cdot 10^6\\ \\text{km}`,
    },
  };
}

/** In astronomical units. */
const RADIO_SOL = SistemaSolar.por('Sol')!.radio / UA;

/**
 * Gives false, not a text, when the orbit clears the Sun. The Sun's radius is about 0.00465 UA, so
 * a = 0.003 is warned about and a = 0.01 is not. The answer is still shown with the warning.
 */
const dentroDelSol = ({ a }: Respuesta): string | false =>
  a < RADIO_SOL &&
  `a = ${cif(a, 5)} UA cae dentro del Sol, que tiene ${cif(RADIO_SOL, 3)} UA de radio: ahí no gira nada. Esta ley es la de lo que da vueltas al Sol, no la de las lunas.`;

interface Punto {
  nombre: string;
  a3: number;
  T2: number;
}

/** Points closer than this share of the drawing are one on the screen, and have one text with all their names. */
const JUNTOS = 0.03;

/**
 * Sorting a copy first means that each point need only be compared with the one before it. The gap
 * is measured from the last of the group, not from its first, so groups can chain: with X = 100
 * the limit is 3, and 0, 2, 4, 9 give [0, 2, 4] and [9].
 */
function montones(cuerpos: readonly Punto[], X: number): Punto[][] {
  const grupos: Punto[][] = [];
  for (const c of cuerpos.toSorted((a, b) => a.a3 - b.a3)) {
    const ultimo = grupos.at(-1);
    if (ultimo && c.a3 - ultimo.at(-1)!.a3 < JUNTOS * X) ultimo.push(c);
    else grupos.push([c]);
  }
  return grupos;
}

/**
 * A value left null adds no answer, and with both typed there are two independent ones, first the
 * period and then the distance.
 */
export function kepler(lab: SolarLab, T: Colores): ResultadoLab {
  const [a, t] = [lab.numeroEn('a', 'au', true), lab.numeroEn('T', 'yr', true)];
  const respuestas = [...(a === null ? [] : [periodoDe(a)]), ...(t === null ? [] : [semiejeDe(t)])];
  // Inside this callback a and T are the body's distance and period, and hide the typed value and
  // the colours of the same names. The deviation is a percentage of the measured period.
  const cuerpos = [...PLANETAS, ...(lab.val('incluir') === 'todos' ? ENANOS : [])].map((c) => {
    const [a, T] = [c.semieje / UA, c.periodo / ANIO];
    return { nombre: c.nombre, a, T, a3: a ** 3, T2: T ** 2, desvio: (100 * Math.abs(periodoKepler(a) - T)) / T };
  });
  const peor = cuerpos.reduce((x, y) => (y.desvio > x.desvio ? y : x));
  // The largest values set the scale for the line, the grouping of names and the margins of the
  // view.
  const X = Math.max(...cuerpos.map((c) => c.a3));
  const Y = Math.max(...cuerpos.map((c) => c.T2));
  const ley = [
    [0, 0],
    [X, X],
  ] satisfies [number, number][];
  // The ids ley, pts and r with a name are those listed in RESPUESTAS of SolarLab, so they change
  // together.
  return {
    objetos: [
      linea('ley', ley, T.s, { leyenda: false, grosor: 1.4, estilo: 'dash', nombre: 'T² = a³' }),
      puntos(
        'pts',
        cuerpos.map((c) => [c.a3, c.T2]),
        T.a,
        { leyenda: false, radio: 4.5, nombre: 'cuerpos' },
      ),
      ...montones(cuerpos, X).map((juntos) => {
        // The outermost body of a group lends its name to the id, while the text has all the names
        // from the inside out.
        const { nombre, a3, T2 } = juntos.at(-1)!;
        // a heap lies at the origin: its names fit between the axis and the line
        const monton = juntos.length > 1;
        return texto(`r${nombre}`, monton ? [0, 0] : [a3, T2], juntos.map((c) => c.nombre).join(', '), T.a, {
          leyenda: false,
          encuadrar: false,
          size: 10,
          seleccionable: false,
          ...(monton && { dx: 42, dy: 8 }),
        });
      }),
    ],
    resultados: [
      { rot: 'cuerpos', dado: true, txt: String(cuerpos.length) },
      { rot: 'la ley', txt: 'T² = a³ (T en años, a en UA)', clase: 'ok' },
      { rot: 'peor desviación de T', txt: `${cif(peor.desvio, 3)} % (${peor.nombre})` },
      ...respuestas.map((r) => r.chip),
    ],
    aviso: junta(...respuestas.map(dentroDelSol)),
    pasos: respuestas.map((r) => r.paso),
    tabla: {
      dadas: [0, 1, 2],
      cab: ['cuerpo', 'a (UA)', 'T (años)', 'a³', 'T²', 'T²/a³'],
      filas: cuerpos.map((c) => [c.nombre, ...[c.a, c.T, c.a3, c.T2, c.T2 / c.a3].map((x) => cif(x, 6))]),
    },
    vista: { x0: -0.05 * X, x1: 1.12 * X, y0: -0.12 * Y, y1: 1.12 * Y },
    opcionesPlano: { ...PLANO, xlab: 'a³ (UA³)', ylab: 'T² (años²)' },
    nota: 'La última columna es la prueba: T²/a³ tiene que dar 1 para todos. Que salga 1 en Mercurio y en Neptuno —con órbitas que se diferencian en un factor de 78— es lo que convirtió una regularidad en una LEY. Newton demostró después de dónde sale: T² = 4π²a³/(G·M), y ese «1» es en realidad 4π²/(G·M☉) escrito en años y UA.',
  };
}
