import { Termometria } from '../../math/fisica/termometria';
import type { LabRegion } from '../../regions/lab';
import type { MetaLab } from '../../regions/lab/tipos';
import { PROBLEMAS } from './problemas';
import { PUNTOS } from './puntos';

const { ESCALAS, REFERENCIAS } = Termometria;

const ESCALA_OPS = Object.values(ESCALAS).map(({ id, simbolo, nombre }) => [id, `${simbolo} (${nombre})`] as const);
const PUNTO_OPS = PUNTOS.map(([id, rot]) => [id, rot] as const);

/** Which button is lit is known by the class. */
type ConReferencia = LabRegion & { referencia(): string | null };

type Lab = Pick<LabRegion, 'val'>;
const es =
  (k: string, ...valores: string[]) =>
  (lab: Lab): boolean =>
    valores.includes(lab.val(k));
const ideal = es('ley', 'ideal');
const busca =
  (k: string) =>
  (lab: Lab): boolean =>
    !(ideal(lab) && lab.val('inc') === k);
/** P of the ideal gas, P₁ of a state that changes. */
const inicial =
  (letra: string) =>
  (lab: Lab): string =>
    ideal(lab) ? letra : `${letra}₁`;

const presiones = ['atm', 'kPa', 'Pa', 'hPa', 'MPa', 'bar', 'mbar', 'mmHg', 'torr', 'psi'].map((u) => [u, u] as const);
const VOLUMENES = [
  ['L', 'L'],
  ['mL', 'mL'],
  ['cL', 'cL'],
  ['cm3', 'cm³'],
  ['dm3', 'dm³'],
  ['m3', 'm³'],
] as const;

export const meta = {
  id: 'termo',
  titulo: 'Termómetros y gases',
  corto: 'Termometría',
  desc: 'La misma temperatura en cinco escalas, una escala inventada con dos puntos fijos, y las leyes de los gases con émbolo, moléculas y datos medidos',
  icono: 'fa-solid fa-temperature-half',
  grupo: 'Física',
  segunSitio: true,
  orden: 26,
  w: 720,
  pestanas: [
    {
      id: 'escalas',
      nombre: 'Escalas',
      ayuda:
        'Cinco termómetros en el mismo baño: la altura del líquido es la misma y el número no. Arrastra una columna, el botón de abajo o el punto de la gráfica; o escribe una temperatura (vale poner la escala detrás: 98,6 °F).',
      busca: 'Celsius Fahrenheit Kelvin Rankine Réaumur convertir grados temperatura termómetro cero absoluto',
      dibujo: 'plano',
      grafica: true,
      alto: true,
      dibujoAncho: true,
      dibujoAntes: true,
      campos: [
        { k: 'val', rot: 'temperatura', def: '37' },
        { k: 'esc', rot: 'en la escala', tipo: 'sel', def: 'C', opciones: ESCALA_OPS },
        {
          k: 'ran',
          rot: 'lo que abarcan',
          deVista: true,
          tipo: 'sel',
          def: 'auto',
          opciones: [
            ['auto', 'lo que haga falta'],
            ['fiebre', 'termómetro clínico'],
            ['ambiente', 'el tiempo que hace'],
            ['agua', 'del hielo al vapor'],
            ['horno', 'un horno'],
            ['frio', 'el frío extremo'],
            ['fundicion', 'una fundición'],
          ],
        },
        {
          k: 'ref',
          rot: 'llevar a',
          tipo: 'botones',
          ancho: 'largo',
          opciones: REFERENCIAS.map(({ id, nombre }) => [id, nombre] as const),
          activo: (lab: ConReferencia) => lab.referencia(),
        },
      ],
    },
    {
      id: 'inventada',
      nombre: 'Escala inventada',
      ayuda:
        'Dos temperaturas que todo el mundo pueda repetir (los puntos fijos) y un número para cada una: con eso ya hay escala. Lo demás es una recta. Así nacieron todas.',
      busca: 'puntos fijos escala termométrica nueva problema ecuación de la recta Newton Delisle Rømer',
      dibujo: 'plano',
      grafica: true,
      alto: true,
      campos: [
        {
          k: 'prob',
          rot: 'problemas',
          tipo: 'botones',
          ancho: 'largo',
          opciones: Object.entries(PROBLEMAS).map(([k, { rot }]) => [k, rot] as const),
        },
        { k: 'nom', rot: 'nombre de la escala', tipo: 'txt', def: 'Zeta' },
        { k: 'val2', rot: 'convertir', def: '37' },
        {
          k: 'esc2',
          rot: 'que está en',
          tipo: 'sel',
          def: 'C',
          opciones: [['X', 'la escala inventada'], ...ESCALA_OPS],
        },
        { k: 'p1', rot: 'punto fijo 1', tipo: 'sel', def: 'hielo', opciones: PUNTO_OPS },
        { k: 'x1', rot: 'marca 1', def: '10', ancho: 'corto' },
        { k: 'p2', rot: 'punto fijo 2', tipo: 'sel', def: 'agua', opciones: PUNTO_OPS },
        { k: 'x2', rot: 'marca 2', def: '130', ancho: 'corto' },
        { k: 'c1', rot: 'punto 1 (°C)', def: '20', si: es('p1', 'otro') },
        { k: 'c2', rot: 'punto 2 (°C)', def: '80', si: es('p2', 'otro') },
      ],
    },
    {
      id: 'gases',
      nombre: 'Gases',
      ayuda:
        'Un gas en un cilindro con émbolo. Elige la ley, escribe el estado inicial y lo que cambia; o arrastra el émbolo, el termómetro y el punto de la gráfica. Con «tomar un dato» apuntas lo que marca el aparato, como en el laboratorio.',
      busca:
        'Boyle Mariotte Charles Gay-Lussac ley combinada gas ideal PV=nRT presión volumen isoterma isobara isócora moles moléculas cero absoluto',
      dibujo: 'plano',
      grafica: true,
      alto: true,
      campos: [
        {
          k: 'ley',
          rot: 'ley',
          tipo: 'sel',
          def: 'boyle',
          ancho: 'medio',
          opciones: [
            ['boyle', 'Boyle (T constante)'],
            ['charles', 'Charles (P constante)'],
            ['gay', 'Gay-Lussac (V constante)'],
            ['general', 'combinada (cambian las tres)'],
            ['ideal', 'gas ideal, PV = nRT'],
          ],
        },
        { k: 'uP', rot: 'presión en', tipo: 'sel', def: 'atm', ancho: 'corto', opciones: presiones },
        { k: 'uV', rot: 'volumen en', tipo: 'sel', def: 'L', ancho: 'corto', opciones: VOLUMENES },
        {
          k: 'uT',
          rot: 'temperatura en',
          tipo: 'sel',
          def: 'C',
          ancho: 'corto',
          opciones: [
            ['C', '°C'],
            ['K', 'K'],
            ['F', '°F'],
            ['R', '°R'],
          ],
        },
        {
          k: 'inc',
          rot: 'se busca',
          tipo: 'sel',
          def: 'P',
          si: ideal,
          opciones: [
            ['P', 'la presión P'],
            ['V', 'el volumen V'],
            ['T', 'la temperatura T'],
            ['n', 'la cantidad n'],
          ],
        },
        { k: 'P1', rot: 'P₁', def: '1', ancho: 'corto', rotDin: inicial('P'), si: busca('P') },
        { k: 'V1', rot: 'V₁', def: '10', ancho: 'corto', rotDin: inicial('V'), si: busca('V') },
        { k: 'T1', rot: 'T₁', def: '25', ancho: 'corto', rotDin: inicial('T'), si: busca('T') },
        { k: 'n', rot: 'n (mol)', def: '1', ancho: 'corto', si: (lab) => ideal(lab) && busca('n')(lab) },
        { k: 'V2', rot: 'V₂', def: '5', ancho: 'corto', si: es('ley', 'boyle', 'general') },
        { k: 'T2', rot: 'T₂', def: '100', ancho: 'corto', si: es('ley', 'charles', 'gay', 'general') },
        {
          k: 'grafB',
          rot: 'gráfica',
          deVista: true,
          tipo: 'sel',
          def: 'pv',
          si: es('ley', 'boyle'),
          opciones: [
            ['pv', 'P contra V'],
            ['inv', 'P contra 1/V'],
          ],
        },
        {
          k: 'ejeT',
          rot: 'eje de temperaturas',
          tipo: 'sel',
          def: 'C',
          si: es('ley', 'charles', 'gay'),
          opciones: [
            ['C', 'en °C'],
            ['K', 'en kelvin'],
          ],
        },
        {
          k: 'dato',
          rot: 'mediciones',
          tipo: 'botones',
          ancho: 'medio',
          opciones: [
            ['tomar', 'Tomar un dato'],
            ['borrar', 'Borrar los datos'],
          ],
        },
        { k: 'ruido', deVista: false, rot: 'con error de medida (0,5 %)', tipo: 'chk', def: '0', ancho: 'medio' },
        {
          k: 'datos',
          rot: 'datos',
          tipo: 'area',
          ancho: 'largo',
          ph: '# P (kPa)  V (L)  T (K)  n (mol)',
        },
      ],
    },
  ],
} as const satisfies MetaLab;
