/*
 * Draws the orbits round the Sun out to a chosen body, with every body at its place after a number
 * of days from perihelion. The limit's aphelion decides which bodies enter and how large the view
 * is; each of them then gives an ellipse, optional apsis marks and a point, and the names are
 * added afterwards. SistemaSolar works in metres with the Sun at the origin, and the drawing is in
 * astronomical units, so lengths are divided by UA on the way.
 */
import type { P2 } from '../../kits/plano/tipos';
import { type CuerpoSolar, SistemaSolar } from '../../math/fisica/sistema-solar';
import { LabRegion, type ObjetoPlano, type ResultadoLab } from '../../regions/lab';
import { type Colores, linea, PLANO, puntos, texto } from '../comun';
import type { SolarLab } from '.';
import { ANIO } from './superficie';
import { anios } from './textos';

const { CUERPOS, SOL, UA, afelio, busca, elipse, perihelio, posicion } = SistemaSolar;
const { cif } = LabRegion;

/** Their own, so that the drawing reads without a legend. */
export const COLOR: Readonly<Record<string, string>> = {
  Sol: '#E8A33D',
  Mercurio: '#9A8E86',
  Venus: '#D8A657',
  Tierra: '#2E6FBF',
  Marte: '#C1552E',
  Júpiter: '#C08B5C',
  Saturno: '#D6BE86',
  Urano: '#7FC3C9',
  Neptuno: '#3D5FBF',
  Ceres: '#8A8A8A',
  Plutón: '#B79A82',
  Haumea: '#A9A9B8',
  Makemake: '#B08A6E',
  Eris: '#9FA8B0',
};

/** Bodies whose orbit passes the last one's by a hair are still shown. */
const HOLGURA = 1.02;
/**
 * Room round the outermost orbit: an aphelion of 1.666 UA gives a view that reaches about 1.866 UA
 * each way.
 */
const AIRE = 1.12;
const PASOS = 200;

const ORIGEN: P2 = [0, 0];
const enUA = ([x, y]: P2): P2 => [x / UA, y / UA];
const FUERA = { leyenda: false, encuadrar: false } as const;

/** Closer to another one, as a share of the drawing, a name has no room beside its point. */
const APRETADO = 0.05;

/** Beside the point that it names or, in a crowd, out where there is room, tied to it. */
const nombre = (id: string, p: P2, txt: string, color: string, solo: boolean): ObjetoPlano =>
  texto(id, p, txt, color, {
    ...FUERA,
    size: txt === SOL.nombre ? 11 : 10,
    seleccionable: false,
    ...(!solo && { colocar: 'punta', de: [0, 0] }),
  });

/**
 * The Sun joins the list at the origin, so its name also counts when deciding whether a planet's
 * name has room.
 */
function nombres(cuerpos: readonly CuerpoSolar[], dias: number, R: number, color: string): ObjetoPlano[] {
  const sitios = [...cuerpos, SOL].map((c) => ({ c, p: c === SOL ? ORIGEN : enUA(posicion(c, dias)) }));
  return sitios
    .map(({ c, p }) => {
      // A place is told from the others by identity, which skips the comparison with itself. The
      // drawing is 2R wide, so the share is taken of 2R: with R = 2 UA, bodies need more than 0.2
      // UA between them.
      const lejos = ({ p: q }: { p: P2 }): boolean =>
        q === p || Math.hypot(q[0] - p[0], q[1] - p[1]) > 2 * APRETADO * R;
      // One near neighbour is enough to lose the place beside the point, and both bodies lose it,
      // since the distance is the same from either. Names with room are then put first, and the
      // rest keep their order.
      return { id: c === SOL ? 'solT' : `t${c.nombre}`, c, p, solo: sitios.every(lejos) };
    })
    .sort((a, b) => Number(b.solo) - Number(a.solo))
    .map(({ id, c, p, solo }) => nombre(id, p, c.nombre, color, solo));
}

/**
 * With the focus at the origin and the long axis along x, perihelion falls on the positive side
 * and aphelion on the negative one. The prefixes o, ap and p keep the ids of one body apart, and t
 * is left for its name. A body without a colour of its own takes siNo.
 */
function dibuja(c: CuerpoSolar, dias: number, apsides: boolean, siNo: string): ObjetoPlano[] {
  const color = COLOR[c.nombre] ?? siNo;
  const suyo = { leyenda: false, nombre: c.nombre, grupo: c.nombre } as const;
  const p = enUA(posicion(c, dias));
  const puntas: P2[] = [
    [perihelio(c) / UA, 0],
    [-afelio(c) / UA, 0],
  ];
  return [
    linea(`o${c.nombre}`, elipse(c, PASOS).map(enUA), color, { ...suyo, grosor: 1.3 }),
    ...(apsides
      ? [puntos(`ap${c.nombre}`, puntas, color, { ...suyo, encuadrar: false, simbolo: 'square', radio: 2.5 })]
      : []),
    puntos(`p${c.nombre}`, [p], color, { ...suyo, encuadrar: false, radio: 5 }),
  ];
}

/**
 * No number of days counts as zero, and zero leaves out the chips on elapsed time and turns.
 */
export function orbitas(lab: SolarLab, T: Colores): ResultadoLab {
  const limite = busca(lab.val('hasta') || 'Marte');
  const dias = lab.numeroEn('dias', 'd', true) ?? 0;
  const L = afelio(limite);
  // Moons are left out by their parent. The limit always passes its own test, as L is below
  // 1.02·L, so a body of the Sun as limit keeps the list from being empty, which the reduce below
  // needs because it has no starting value.
  const cuerpos = CUERPOS.filter((c) => c.padre === 'Sol' && c.semieje > 0 && afelio(c) <= HOLGURA * L);
  const excentrica = cuerpos.reduce((a, b) => (b.excentricidad > a.excentricidad ? b : a));
  // Turns are days over the period: 687 days are about 1 for Mars and 1.88 for Earth.
  const vueltas = cuerpos.map((c) => `${c.nombre}: ${cif(dias / c.periodo, 3)}`).join(' · ');
  const R = (AIRE * L) / UA;
  const apsides = lab.val('apsides') === '1';
  return {
    objetos: [
      puntos('sol', [ORIGEN], COLOR.Sol!, { ...FUERA, radio: 9, nombre: 'Sol' }),
      ...cuerpos.flatMap((c) => dibuja(c, dias, apsides, T.s)),
      ...nombres(cuerpos, dias, R, T.tinta),
    ],
    resultados: [
      { rot: 'órbitas dibujadas', pide: false, txt: String(cuerpos.length) },
      { rot: 'radio del dibujo', pide: false, txt: `${cif(L / UA, 4)} UA = ${cif(L / 1e9, 4)}·10⁶ km` },
      { rot: 'la más excéntrica', txt: `${excentrica.nombre} (e = ${cif(excentrica.excentricidad, 4)})` },
      ...(dias
        ? [
            {
              rot: 'han pasado',
              txt: `${cif(dias, 6)} ${dias === 1 ? 'día' : 'días'} = ${cif(dias / ANIO, 4)} ${anios(cif(dias / ANIO, 4))}`,
              clase: 'ok',
            },
            { rot: 'vueltas dadas', txt: vueltas, title: vueltas },
          ]
        : []),
    ],
    vista: { x0: -R, x1: R, y0: -R, y1: R },
    opcionesPlano: { ...PLANO, xlab: 'UA', ylab: 'UA' },
    nota: `El Sol está en un FOCO de cada elipse, no en el centro: es la primera ley de Kepler y por eso las órbitas salen corridas. ${apsides ? 'Los cuadraditos son el perihelio (lo más cerca) y el afelio (lo más lejos). ' : ''}Las posiciones suponen velocidad angular constante, que es una aproximación: de verdad, cerca del Sol se va más deprisa (segunda ley).`,
  };
}
