/*
 * Builds the sheet of one body: chips with its measures, chips with its orbit, and worked steps
 * for gravity, escape speed, density and Kepler's third law. The body is looked up once and the
 * same object goes through the functions that write each part. Two radii are in play: gravity and
 * escape speed use the one from radioSup, which for a gas giant is the equatorial radius at 1 bar,
 * while density uses the mean one. The texts for giants say which applies, so a change of radius
 * in the calculation has to reach them too.
 */
import { type CuerpoSolar, SistemaSolar } from '../../math/fisica/sistema-solar';
import { TexFmt } from '../../math/formulas/texfmt';
import { type ChipLab, LabRegion, type PasoLab, type ResultadoLab } from '../../regions/lab';
import type { SolarLab } from '.';
import { ANIO, escSup, esGigante, gSup, radioSup, TIERRA } from './superficie';
import { anios, distancia, esLuna, lunasDe, texNum } from './textos';

const { UA, afelio, busca, densidad, gravedad, perihelio, periodoKepler, por } = SistemaSolar;
const { cif, cifTex } = LabRegion;

/** The nearest and the farthest point of an orbit are named after what it goes round. */
const APSIDES: Readonly<Record<string, readonly [string, string]>> = {
  Sol: ['perihelio', 'afelio'],
  Tierra: ['perigeo', 'apogeo'],
};

/** Longer periods are also told in years. */
const MUCHOS_DIAS = 400;

/**
 * Earth is not compared with itself. The test is by identity, so it works only while busca returns
 * the very object that TIERRA holds.
 */
const veces = (c: CuerpoSolar, x: number, que: string, cifras = 4): string =>
  c === TIERRA ? '' : ` = ${cif(x, cifras)} ${que}`;

/**
 * Null measures become a dash, and a moon gets one in place of its own moons. The sign of the
 * rotation carries its sense, so the hours are shown without it and a negative value adds the
 * retrograde remark. Kelvin and Celsius come from one figure: 288 K is written with 14.85 °C
 * before rounding.
 */
function medidas(c: CuerpoSolar): ChipLab[] {
  const ecuador = cif(radioSup(c) / 1000, 6);
  const { temperatura: K, rotacion: h, inclinacion } = c;
  return [
    { rot: 'cuerpo', txt: c.nombre, clase: 'ok' },
    { rot: 'tipo', txt: c.tipo },
    { rot: 'masa', txt: `${cif(c.masa, 5)} kg${veces(c, c.masa / TIERRA.masa, 'masas terrestres')}` },
    {
      rot: 'radio',
      txt: `${cif(c.radioKm, 6)} km${veces(c, c.radio / TIERRA.radio, 'radios terrestres')}${
        esGigante(c) ? ` (medio; en el ecuador, a 1 bar: ${ecuador} km, el que se usa para g y el escape)` : ''
      }`,
    },
    {
      rot: 'gravedad',
      txt: `${cif(gSup(c), 4)} m/s²${veces(c, gSup(c) / gSup(TIERRA), 'g⊕', 3)}`,
      title: esGigante(c) ? `Con el radio ecuatorial a 1 bar, ${ecuador} km, como en las tablas` : 'Con el radio medio',
    },
    { rot: 'velocidad de escape', txt: `${cif(escSup(c) / 1000, 4)} km/s` },
    { rot: 'densidad media', txt: `${cif(densidad(c) / 1000, 4)} g/cm³` },
    { rot: 'temperatura media', txt: K === null ? '—' : `${cif(K, 4)} K (${cif(K - 273.15, 4)} °C)` },
    {
      rot: 'rotación',
      txt: h === null ? '—' : `${cif(Math.abs(h), 5)} h${h < 0 ? ' (RETRÓGRADA: gira al revés)' : ''}`,
    },
    { rot: 'inclinación del eje', txt: inclinacion === null ? '—' : `${cif(inclinacion, 4)}°` },
    { rot: 'lunas', txt: esLuna(c) ? '—' : lunasDe(c) },
  ];
}

/**
 * An empty list, for a body with no parent, with a parent that por does not find or with no
 * semi-major axis, makes the orbit chips vanish from the sheet. The period loses its sign here. At
 * 687 days it passes MUCHOS_DIAS and is also told in years; at 365 it is not. Parents outside
 * APSIDES give the general names, periapsis and apoapsis.
 */
function orbita(c: CuerpoSolar): ChipLab[] {
  if (c.padre === null || !por(c.padre) || c.semieje <= 0) return [];
  const dias = Math.abs(c.periodo);
  const km = `${cif(c.semiejeKm, 6)} km`;
  const [cerca, lejos] = APSIDES[c.padre] ?? ['periapsis', 'apoapsis'];
  return [
    { rot: 'gira alrededor de', txt: c.padre },
    { rot: 'semieje mayor', txt: c.padre === 'Sol' ? `${distancia(c.semieje, c, 6)} = ${km}` : km },
    { rot: 'excentricidad', txt: cif(c.excentricidad, 5) },
    {
      rot: 'periodo orbital',
      txt: `${cif(dias, 6)} días${dias > MUCHOS_DIAS ? ` = ${cif(dias / ANIO, 5)} años` : ''}`,
    },
    { rot: `${cerca} (lo más cerca)`, txt: distancia(perihelio(c), c, 6) },
    { rot: `${lejos} (lo más lejos)`, txt: distancia(afelio(c), c, 6) },
  ];
}

/**
 * The percentage compares the gravity from the mean radius with the one shown. Gravity goes as
 * 1/R², so a radius 2 % smaller gives 1/0.98² = 1.041, about 4 % more. The wording «más» relies on
 * the equatorial radius being the larger of the two.
 */
function notaDeG(c: CuerpoSolar): string {
  const medio = gravedad(c);
  return [
    'La gravedad en la superficie NO está guardada en ninguna tabla aquí: sale de la masa y el radio.',
    ...(c === TIERRA
      ? [
          'Para la Tierra da 9,82 y en los libros pone 9,80665: la diferencia es la rotación (que resta) y que la Tierra no es una esfera.',
        ]
      : []),
    esGigante(c)
      ? `Un gigante de gas no tiene suelo: su «superficie» es donde la presión vale 1 bar, medida en el ECUADOR. Por eso R es aquí el radio ecuatorial (${cif(radioSup(c) / 1000, 6)} km, el de las tablas de la NASA) y no el medio de la ficha (${cif(c.radioKm, 6)} km): gira tan deprisa que está achatado, y con el medio g saldría ${cif(medio, 4)} m/s², un ${cif(100 * (medio / gSup(c) - 1), 2)} % más que en las tablas.`
      : 'R es el radio medio.',
  ].join(' ');
}

/**
 * The Kepler step is kept for bodies that go round the Sun, since T² = a³ with years and
 * astronomical units holds only there: a = 4 gives T = √64 = 8. The same condition keeps the Sun
 * itself, with no orbit, away from the division by its measured period. The value of G is typed
 * into the formula text, so it has to agree with the one behind gSup. The density test is in
 * kg/m³, where 1000 is 1 g/cm³.
 */
function pasosDe(c: CuerpoSolar): PasoLab[] {
  const rho = densidad(c);
  const gigante = esGigante(c);
  const a = c.semieje / UA;
  const [Tm, Tk] = [c.periodo / ANIO, periodoKepler(a)];
  return [
    {
      tex: `g = \\frac{G M}{R^2} = \\frac{6{,}6743 \\times 10^{-11} \\cdot ${texNum(c.masa)}}{\\left(${texNum(radioSup(c))}\\right)^2} = ${cifTex(gSup(c), 5)}\\ \\text{m/s}^2`,
      nota: notaDeG(c),
    },
    {
      tex: `v_{\\text{escape}} = \\sqrt{\\frac{2 G M}{R}} = ${cifTex(escSup(c) / 1000, 5)}\\ \\text{km/s}`,
      nota: `La velocidad mínima para irse y no volver, sin más empuje. Es √2 veces la de una órbita rasante.${gigante ? ' Con el mismo R ecuatorial que g.' : ''}`,
    },
    {
      tex: `\\rho = \\frac{M}{\\frac{4}{3} \\pi R^3} = ${cifTex(rho, 5)}\\ \\text{kg/m}^3 = ${cifTex(rho / 1000, 4)}\\ \\text{g/cm}^3`,
      nota: `${
        rho < 1000
          ? '¡Menos de 1 g/cm³! Flotaría en el agua.'
          : 'Por encima de 3 g/cm³ el cuerpo es rocoso o metálico; cuanto menor es la densidad, más hielo, gas o huecos tiene.'
      }${gigante ? ' Aquí R es el radio MEDIO, el que da el volumen.' : ''}`,
    },
    ...(c.padre === 'Sol' && c.semieje > 0
      ? [
          {
            tex: `T^2 = a^3 \\;\\Rightarrow\\; T = \\sqrt{a^3} = \\sqrt{${TexFmt.base(cifTex(a, 6))}^3} = ${cifTex(Tk, 6)}\\ \\text{${anios(cifTex(Tk, 6))}}`,
            nota: `Tercera ley de Kepler. Medido de verdad: ${cif(Tm, 6)} años. Se separan un ${cif((100 * Math.abs(Tk - Tm)) / Tm, 2)} %.`,
          },
        ]
      : []),
  ];
}

/**
 * An empty field falls back to Earth. The orbit chips follow the measures, so a body without an
 * orbit simply has a shorter list.
 */
export function cuerpo(lab: SolarLab): ResultadoLab {
  const c = busca(lab.val('c') || 'Tierra');
  return { resultados: [...medidas(c), ...orbita(c)], pasos: pasosDe(c), nota: c.apodo };
}
