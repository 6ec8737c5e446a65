import { type CuerpoSolar, SistemaSolar } from '../../math/fisica/sistema-solar';
import { LabRegion, type ResultadoLab } from '../../regions/lab';
import type { SolarLab } from '.';
import { escSup, gSup, saltoSup, TIERRA } from './superficie';

const { ENANOS, PLANETAS, SOL, por } = SistemaSolar;
const { cif, cifTex } = LabRegion;

const [LUNA, MARTE] = [por('Luna')!, por('Marte')!];
const MUNDOS = [
  SOL,
  ...PLANETAS,
  ...ENANOS.slice(0, 2),
  ...['Luna', 'Ío', 'Europa', 'Titán', 'Encélado'].map((nombre) => por(nombre)!),
];

const SALTO = 0.45;
const MUCHO = 1e6;
/** Standard gravity, which defines the kilogram-force. */
const KGF = 9.80665;

const porciento = (c: CuerpoSolar): number => (100 * gSup(c)) / gSup(TIERRA);

export function peso(lab: SolarLab): ResultadoLab {
  const m = lab.numeroEn('m', 'kg');
  const salta = lab.val('h').trim() ? lab.numeroEn('h', 'm') : 0;
  const h = salta || SALTO;
  if (!(m > 0)) throw new Error('La masa tiene que ser un número positivo, en kilogramos.');
  if (m > MUCHO) throw new Error(`Eso son ${cif(m / 1000, 4)} toneladas. Escribe tu masa en KILOGRAMOS.`);
  if (!(h > 0)) throw new Error('Lo que saltas tiene que ser un número positivo, en metros.');
  const gT = gSup(TIERRA);
  const en = (c: CuerpoSolar): string => `${cif(m * gSup(c), 5)} N (${cif(porciento(c), 3)} %)`;
  return {
    aviso: salta ? '' : `Sin lo que saltas, se cuenta con un salto de ${cif(SALTO, 2)} m.`,
    resultados: [
      { rot: 'tu masa', txt: `${cif(m, 5)} kg (la misma en todas partes)` },
      {
        rot: 'peso en la Tierra',
        txt: `${cif(m * gT, 5)} N = ${cif((m * gT) / KGF, 4)} kgf`,
        clase: 'ok',
        title: '1 kgf = 9,806 65 N (gravedad estándar); aquí g = GM/R² de la Tierra',
      },
      { rot: 'peso en la Luna', txt: en(LUNA) },
      { rot: 'peso en Marte', txt: en(MARTE) },
      { rot: 'saltarías en la Luna', txt: `${cif(saltoSup(h, LUNA), 4)} m` },
    ],
    pasos: [
      {
        tex: `P = m g = ${cifTex(m, 5)} \\cdot ${cifTex(gT, 5)} = ${cifTex(m * gT, 5)}\\ \\text{N}`,
        nota: 'MASA y PESO no son lo mismo. La masa (kg) es cuánta materia hay y no cambia; el peso (N) es la fuerza con que un mundo tira de ti, y cambia con cada mundo. La báscula del baño mide fuerza y te la escribe en kg: solo acierta en la Tierra.',
      },
      {
        tex: `h' = h \\cdot \\frac{g_{\\oplus}}{g} = ${cifTex(h, 4)} \\cdot \\frac{${cifTex(gT, 4)}}{${cifTex(gSup(LUNA), 4)}} = ${cifTex(saltoSup(h, LUNA), 4)}\\ \\text{m}`,
        nota: 'Con la misma velocidad de despegue, la altura del salto es v²/(2g): si la gravedad es seis veces menor, se sube seis veces más alto.',
      },
    ],
    tabla: {
      dadas: [0, 1],
      cab: ['cuerpo', 'g (m/s²)', 'tu peso (N)', '% del de aquí', 'saltas (m)', 'v escape (km/s)'],
      filas: MUNDOS.map((c) => [
        c.nombre,
        cif(gSup(c), 4),
        cif(m * gSup(c), 5),
        `${cif(porciento(c), 4)} %`,
        c === SOL ? '—' : cif(saltoSup(h, c), 4),
        cif(escSup(c) / 1000, 4),
      ]),
    },
    nota: 'En el Sol no se puede saltar —ni estar— : la columna va con raya. La velocidad de escape es a qué velocidad hay que lanzar algo desde la superficie para que no vuelva; de la Tierra son 11,2 km/s, o 40 000 km/h. En los cuatro gigantes, que no tienen suelo, la «superficie» es el nivel de 1 bar en el ecuador, como en las tablas.',
  };
}
