/*
 * Plots one property of the elements against the atomic number, marks its greatest and least value
 * and sums them up in chips. The fields give the property, the last Z and perhaps one group;
 * elements without a value are left out before anything is measured. The remaining points set the
 * range, and the range sets the height of the lines between periods and the view. Those lines
 * appear only when no group is chosen; with a group, a sentence on its trend is added instead.
 */
import { acota } from '../../kits/comun';
import { type ElementoQuimico, TablaPeriodica } from '../../math/tabla-periodica';
import type { ChipLab, ObjetoPlano } from '../../regions/lab';
import { type Colores, linea, puntos, texto } from '../comun';
import type { PeriodicaLab } from '.';
import { conUnidad, propiedadDe, type ResultadoTabla } from './escribe';

const { ELEMENTOS, propiedad } = TablaPeriodica;

/** The first element of each period, from the second on. */
const COMIENZOS = [3, 11, 19, 37, 55, 87];
const FUERA = { leyenda: false, encuadrar: false } as const;

interface Dato {
  el: ElementoQuimico;
  x: number;
}

/** The group that was asked for; null stands for all. */
function grupoDe(texto: string): number | null {
  if (!texto) return null;
  // Decimals are rounded, so "2.4" is group 2. Text that is no number becomes NaN, fails both
  // comparisons and reaches the error.
  const grupo = Math.round(Number(texto));
  if (grupo >= 1 && grupo <= 18) return grupo;
  throw new Error('El grupo va del 1 al 18 (o déjalo en blanco para ver todos).');
}

/** Lines between the periods, each named at its top. */
const rayas = (hasta: number, lo: number, hi: number, color: string): ObjetoPlano[] =>
  COMIENZOS.filter((z) => z <= hasta).flatMap((z, i, todos) => {
    // Half a step before the period's first element, so the line falls between two points: for
    // lithium, Z = 3, it stands at 2.5.
    const x = z - 0.5;
    const raya = [
      [x, lo],
      [x, hi],
    ] satisfies [number, number][];
    // The period's number comes from the place in COMIENZOS: 3 is at index 0, hence period 2. The
    // label may take 0.88 of the way to the next line, or to the last Z, but no less than 6: from
    // 11 to 19 that is 7.04.
    return [
      linea(`per${z}`, raya, color, { ...FUERA, grosor: 1, estilo: 'dash', nombre: 'periodos', grupo: 'periodos' }),
      texto(`perT${z}`, [x, hi], `periodo ${COMIENZOS.indexOf(z) + 2}`, color, {
        ...FUERA,
        size: 10,
        ancho: Math.max(0.88 * ((todos[i + 1] ?? hasta) - z), 6),
        dx: 3,
        dy: 12,
        seleccionable: false,
      }),
    ];
  });

const extremo = ({ el, x }: Dato, cual: 'máximo' | 'mínimo', color: string): ObjetoPlano[] => [
  puntos(`m${cual}`, [[el.z, x]], color, { ...FUERA, radio: 6, nombre: cual, respuesta: true }),
  texto(`mt${cual}`, [el.z, x], `${el.simbolo} (${cual})`, color, {
    ...FUERA,
    size: 11,
    seleccionable: false,
    respuesta: true,
  }),
];

/** What the values of a group do from its top to its foot; few do it all the way. */
function tendencia(xs: readonly number[]): string {
  // A step against the overall direction adds "con altibajos"; level steps do not. For 5, 3, 4, 2
  // the total is negative and one step rises, so it says "disminuye, con altibajos". A single
  // value ends as it begins.
  const saltos = xs.slice(1).map((x, i) => Math.sign(x - xs[i]!));
  const total = Math.sign(xs.at(-1)! - xs[0]!);
  if (total === 0) return 'acaba como empieza';
  return `${total > 0 ? 'aumenta' : 'disminuye'}${saltos.includes(-total) ? ', con altibajos' : ''}`;
}

export function propiedades(lab: PeriodicaLab, T: Colores): ResultadoTabla {
  const prop = propiedadDe(lab.val('prop') || 'electronegatividad');
  // A 0 counts as blank because of the ||, and so gives 86 and not the lower limit.
  const hasta = acota(lab.entero('hasta', true) || 86, 2, 118);
  const grupo = grupoDe(lab.val('grupo').trim());
  const datos = ELEMENTOS.filter((el) => el.z <= hasta && (grupo === null || el.grupo === grupo)).flatMap((el) => {
    const x = propiedad(el, prop.k);
    return x === null ? [] : [{ el, x }];
  });
  const [primero, ultimo] = [datos[0], datos.at(-1)];
  // Past this check there is at least one point, which the reduces below need, as they have no
  // starting value.
  if (!primero || !ultimo) {
    throw new Error(
      `No hay ningún elemento con «${prop.rot}» en ese recorte. De los transactínidos apenas hay medidas: prueba con «hasta Z» = 86.`,
    );
  }
  // The strict comparison keeps the earliest element of the list when several share the extreme.
  const max = datos.reduce((a, b) => (b.x > a.x ? b : a));
  const min = datos.reduce((a, b) => (b.x < a.x ? b : a));
  // Twelve per cent of the spread. When all values are equal that is 0, so the value's own size is
  // used, and 1 if that is 0 too; the plot thus never has zero height.
  const margen = 0.12 * (max.x - min.x) || 0.12 * Math.abs(max.x) || 1;
  const [lo, hi] = [min.x - margen, max.x + margen];
  const pts = datos.map(({ el, x }): [number, number] => [el.z, x]);
  const chip = (rot: string, { el, x }: Dato, clase?: string): ChipLab => ({
    rot,
    txt: `${el.simbolo} = ${conUnidad(x, prop, 5)}`,
    ...(clase && { clase }),
  });
  return {
    objetos: [
      ...(lab.val('unir') === '1' && pts.length > 1
        ? [linea('curva', pts, T.a, { grosor: 1.8, nombre: 'propiedad', leyenda: false })]
        : []),
      puntos('pts', pts, T.a, { radio: 3.6, nombre: 'elementos', leyenda: false }),
      ...(grupo === null ? rayas(hasta, lo, hi, T.s) : []),
      ...extremo(max, 'máximo', T.d),
      ...extremo(min, 'mínimo', T.c),
    ],
    // the numbers of the axis stand to its left
    vista: { x0: -0.05 * hasta, x1: hasta + 3, y0: lo, y1: max.x + 2 * margen },
    opcionesPlano: {
      ejes: true,
      rejilla: true,
      menor: true,
      reglas: false,
      xlab: 'Z',
      ylab: prop.uni || prop.rot,
    },
    resultados: [
      { rot: 'propiedad', pide: false, txt: prop.rot },
      {
        rot: 'elementos con dato',
        txt: `${datos.length} de ${grupo === null ? hasta : ELEMENTOS.filter((e) => e.grupo === grupo && e.z <= hasta).length}`,
      },
      chip('máximo', max, 'ok'),
      chip('mínimo', min),
      ...(grupo === null ? [] : [{ rot: `bajando por el grupo ${grupo}`, txt: tendencia(datos.map(({ x }) => x)) }]),
    ],
    nota: prop.desc,
  };
}
