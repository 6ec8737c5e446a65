/*
 * Converts a number from one unit to another of the same kind. While the module loads, the text
 * tables are unpacked into one map from unit name to kind and factor, the factor being relative to
 * the base unit of that kind. A conversion looks up both names there: first as written, then as
 * prefix and unit, then as the square or cube of a length. The number then goes through the base
 * unit, times one factor and divided by the other.
 */
import { aNumero, aTexto, num } from '../valores';
import { conArgs, type Funcion, ND } from './base';

/**
 * What each unit is in the first of its kind, as files name them. A star: it takes prefixes. Of lengths there are squares
 * and cubes too.
 */
const TABLA: Readonly<Record<string, string>> = {
  masa: `*g 1|sg 14593.90293720636|lbm 453.59237|*u 1.6605390666e-24|ozm 28.349523125|grain 0.06479891
cwt,shweight 45359.237|lcwt,uk_cwt,hweight 50802.34544|stone 6350.29318|ton 907184.74|uk_ton,LTON,brton 1016046.9088`,
  longitud: `*m 1|mi 1609.344|Nmi 1852|in 0.0254|ft 0.3048|yd 0.9144|*ang 1e-10|ell 1.143|*ly 9460730472580800
*parsec,pc 30856775814913673|Picapt,Pica 3.527777777777778e-4|pica 4.233333333333333e-3|survey_mi 1609.3472186944374`,
  tiempo: '*sec,s 1|mn,min 60|hr 3600|day,d 86400|yr 31557600',
  presion: '*Pa,p 1|*atm,at 101325|*mmHg 133.322387415|Torr 133.32236842105263|psi 6894.757293168361',
  fuerza: '*N 1|*dyn,dy 1e-5|lbf 4.4482216152605|*pond 9.80665e-3',
  energia: `*J 1|*e 1e-7|*c 4.184|*cal 4.1868|*eV,ev 1.602176634e-19|HPh,hh 2684519.537696173|*Wh,wh 3600
flb 1.3558179483314004|BTU,btu 1055.05585262`,
  potencia: '*W,w 1|HP,h 745.6998715822702|PS 735.49875',
  magnetismo: '*T 1|*ga 1e-4',
  longitud2: '*ar 100|ha 10000|uk_acre 4046.8564224|us_acre 4046.872609874252|Morgen 2500',
  longitud3: `*l,L,lt 1e-3|tsp 4.92892159375e-6|tspm 5e-6|tbs 1.478676478125e-5|oz 2.95735295625e-5|cup 2.365882365e-4
pt,us_pt 4.73176473e-4|uk_pt 5.6826125e-4|qt 9.46352946e-4|uk_qt 1.1365225e-3|gal 3.785411784e-3|uk_gal 4.54609e-3
barrel 0.158987294928|bushel 0.03523907016688|GRT,regton 2.8316846592|MTON 1.13267386368`,
  informacion: '*bit 1|*byte 8',
  velocidad: '*m/s,m/sec 1|*m/h,m/hr 2.777777777777778e-4|mph 0.44704|kn 0.5144444444444445|admkn 0.5147733333333333',
};

const PREFIJOS: Readonly<Record<string, number>> = {
  Y: 1e24,
  Z: 1e21,
  E: 1e18,
  P: 1e15,
  T: 1e12,
  G: 1e9,
  M: 1e6,
  k: 1e3,
  h: 1e2,
  da: 10,
  e: 10,
  d: 0.1,
  c: 0.01,
  m: 1e-3,
  u: 1e-6,
  n: 1e-9,
  p: 1e-12,
  f: 1e-15,
  a: 1e-18,
  z: 1e-21,
  y: 1e-24,
};
const BINARIOS: Readonly<Record<string, number>> = Object.fromEntries(
  ['ki', 'Mi', 'Gi', 'Ti', 'Pi', 'Ei', 'Zi', 'Yi'].map((p, i) => [p, 1024 ** (i + 1)]),
);

interface Unidad {
  clase: string;
  factor: number;
  /** What is added before: scales of temperature begin at different places. */
  cero?: number;
  conPrefijo?: boolean;
}

const UNIDADES = new Map<string, Unidad>();
for (const [clase, lista] of Object.entries(TABLA)) {
  // A name ends at a space and a factor at a bar or white space, so a line break inside a table
  // separates units just as a bar does. «*sec,s 1» gives two names with factor 1, both open to
  // prefixes.
  for (const [, estrella, nombres = '', factor] of lista.matchAll(/(\*?)([^|*\s]+) ([^|\s]+)/g)) {
    for (const nombre of nombres.split(',')) {
      UNIDADES.set(nombre, { clase, factor: Number(factor), conPrefijo: estrella === '*' });
    }
  }
}
const GRADOS: readonly [nombres: string, factor: number, cero: number][] = [
  ['K,kel', 1, 0],
  ['C,cel', 1, 273.15],
  ['F,fah', 5 / 9, 459.67],
  ['Rank', 5 / 9, 0],
  ['Reau', 1.25, 218.52],
];
for (const [nombres, factor, cero] of GRADOS) {
  for (const nombre of nombres.split(',')) {
    // Of the temperatures only kelvin takes prefixes: its zero is 0, so scaling the factor is
    // enough.
    UNIDADES.set(nombre, { clase: 'temperatura', factor, cero, conPrefijo: nombres === 'K,kel' });
  }
}

function conPrefijo(nombre: string): Unidad | undefined {
  const sola = UNIDADES.get(nombre);
  // A name in the table wins over a reading with a prefix: «pc» is the length listed there, not p
  // before c.
  if (sola) return sola;
  // One letter is tried before two. «dag» finds no unit «ag», so the second round takes da and g,
  // with factor 10.
  for (const largo of [1, 2]) {
    const [prefijo, resto] = [nombre.slice(0, largo), nombre.slice(largo)];
    const unidad = UNIDADES.get(resto);
    if (!unidad?.conPrefijo) continue;
    // Powers of 1024 apply to information alone: «kibyte» is 1024 × 8 = 8192 bits.
    const veces = PREFIJOS[prefijo] ?? (unidad.clase === 'informacion' ? BINARIOS[prefijo] : undefined);
    if (veces !== undefined) return { ...unidad, factor: unidad.factor * veces };
  }
  return undefined;
}

function unidadDe(nombre: string): Unidad | undefined {
  const unidad = conPrefijo(nombre);
  if (unidad) return unidad;
  const [, base = '', potencia] = /^(.+?)\^?([23])$/.exec(nombre) ?? [];
  const lado = conPrefijo(base);
  if (lado?.clase !== 'longitud') return undefined;
  // The prefix counts before the power: «km2» is 1000 ** 2 = 1e6. The class built here must match
  // the table's keys for areas and volumes; that is how «m2» converts to «ha».
  return { clase: `longitud${potencia}`, factor: lado.factor ** Number(potencia) };
}

/** A number in another unit: of «km» in «mi», of «C» in «F». */
export const convierte: Funcion = conArgs(3, 3, ([x, de, a]) => {
  const n = aNumero(x!);
  if (typeof n !== 'number') return n;
  const nombres = [aTexto(de!), aTexto(a!)];
  const [desde, hasta] = nombres.map((nombre) => (typeof nombre === 'string' ? unidadDe(nombre) : undefined));
  if (!desde || !hasta) return ND('no hay ninguna unidad con ese nombre');
  if (desde.clase !== hasta.clase) return ND('las dos unidades no miden lo mismo');
  // Equal scales give the number back untouched, without the rounding of a trip through the base
  // unit.
  if (desde.factor === hasta.factor && desde.cero === hasta.cero) return n;
  // 100 «C» in «F»: (100 + 273.15) × 1 / (5/9) − 459.67 = 212.
  return num(((n + (desde.cero ?? 0)) * desde.factor) / hasta.factor - (hasta.cero ?? 0));
});
