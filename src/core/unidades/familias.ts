import { filasDe } from '../comun/texto';
import { dimKey } from './dimension';
import { parseUnit } from './lee';
import type { Dim } from './tipos';

/** The magnitudes, each with the units usually offered for it. */
const FAMILIAS = filasDe(`longitud: m km cm mm um nm in ft yd mi nmi thou braza vara au ly pc angstrom
área: m^2 cm^2 mm^2 km^2 ha acre ft^2 in^2 yd^2 mi^2
volumen: m^3 L mL cm^3 dm^3 gal galUK qt pt floz bbl ft^3 in^3
masa: kg g mg ug t quintal lb oz ozt ct shton lgton slug u
tiempo: s ms us ns min h d semana quincena mes yr decada siglo
velocidad: m/s km/h cm/s mph fps knot Mach
aceleración: m/s^2 cm/s^2 ft/s^2 Gal
fuerza: N kN MN dyn kgf gf lbf pdl tonf
presión: Pa kPa MPa hPa bar mbar atm at psi ksi torr mmHg inHg mH2O mmH2O
energía: J kJ MJ cal kcal Cal Wh kWh MWh eV MeV erg BTU therm tep ftlbf
potencia: W kW MW mW hp CV BTUh TR
temperatura: K degC degF degR
ángulo: rad mrad deg arcmin arcsec grad rev milang
frecuencia: Hz kHz MHz GHz
velocidad angular: rad/s rpm rps deg/s
corriente: A mA uA kA
carga: C mC uC nC Ah mAh
voltaje (potencial eléctrico): V mV kV MV
resistencia: ohm kohm Mohm mohm
conductancia: S mS uS
capacitancia: F mF uF nF pF
inductancia: H mH uH nH
campo magnético B (inducción): T mT uT G
flujo magnético: Wb mWb Mx
campo magnético H (intensidad): A/m Oe
iluminancia: lx klx fc ph
intensidad y flujo luminosos: cd mcd lm
cantidad de sustancia: mol mmol kmol
dosis de radiación: Gy mGy Sv mSv uSv rd rem
actividad radiactiva: Bq kBq MBq Ci mCi uCi
información: bit byte kB MB GB TB KiB MiB GiB kbit Mbit Gbit
caudal: m^3/s L/s L/min L/h gal/min ft^3/min m^3/h
caudal másico: kg/s kg/h t/h g/s lb/h
densidad: kg/m^3 g/cm^3 kg/L lb/ft^3 lb/in^3
viscosidad dinámica: Pa*s mPa*s P cP
viscosidad cinemática: m^2/s mm^2/s St cSt
torque (momento de fuerza): N*m kN*m kgf*m lbf*ft
constante elástica: N/m kN/m N/mm lbf/in
calor específico: J/(kg*K) kJ/(kg*K) cal/(g*K) BTU/(lb*deltaF)
conductividad térmica: W/(m*K) kcal/(h*m*K) BTU/(h*ft*deltaF)
entropía: J/K kJ/K cal/K
capacidad calorífica molar: J/(mol*K) cal/(mol*K)
concentración: mol/m^3 mol/L mmol/L
consumo de combustible: km/L mi/gal L/km
campo eléctrico: V/m kV/m N/C
momento lineal: kg*m/s N*s
tensión superficial: N/m mN/m dyn/cm`);

export interface Familia {
  readonly nombre: string;
  /** Unit texts as they are typed into a formula. */
  readonly unidades: readonly string[];
}

/** Magnitudes that no list of units is offered for, but that a class calls by a name. */
const SIN_FAMILIA = filasDe(`masa molar: g/mol
volumen molar: L/mol
energía molar: J/mol
molalidad: mol/kg
velocidad de reacción: mol/(L*s)
momento de inercia: kg*m^2
momento angular: kg*m^2/s
densidad lineal: kg/m
densidad superficial: kg/m^2
intensidad de radiación: W/m^2
gradiente de temperatura: K/m
coeficiente de dilatación: 1/K
densidad de carga: C/m^3
densidad superficial de carga: C/m^2
densidad de corriente: A/m^2
resistividad: ohm*m
conductividad eléctrica: S/m
permitividad: F/m
permeabilidad magnética: H/m
momento magnético: A*m^2
momento dipolar eléctrico: C*m
flujo eléctrico: N*m^2/C
constante de gravitación: N*m^2/kg^2
constante de Coulomb: N*m^2/C^2
constante de Wien: m*K
constante de Stefan-Boltzmann: W/(m^2*K^4)
transmitancia térmica: W/(m^2*K)
resistencia térmica: K/W
aislamiento térmico: m^2*K/W
capacidad calorífica volumétrica: J/(m^3*K)
constante crioscópica: K*kg/mol
constante de velocidad de segundo orden: L/(mol*s)
flujo másico por superficie: kg/(m^2*s)
volumen específico: m^3/kg
relación carga-masa: C/kg
sobreaceleración: m/s^3
rapidez de cambio de la corriente: A/s
rapidez de cambio de la temperatura: K/s`);

const LISTA: readonly Familia[] = FAMILIAS.map(([nombre, unidades]) => ({ nombre, unidades: unidades.split(' ') }));

/** The families in their order. */
export const familias = (): readonly Familia[] => LISTA;

interface Indice {
  nombres: ReadonlyMap<string, string>;
  unidades: ReadonlyMap<string, readonly string[]>;
}

let indice: Indice | null = null;

/** Families by the dimension of their first unit. Several may share one: energy and torque. */
function porDimension(): Indice {
  if (indice) return indice;
  const nombres = new Map<string, string>();
  const unidades = new Map<string, string[]>();
  for (const familia of LISTA) {
    const clave = dimKey(parseUnit(familia.unidades[0]).dim);
    if (!nombres.has(clave)) nombres.set(clave, familia.nombre);
    const lista = unidades.get(clave) ?? [];
    lista.push(...familia.unidades.filter((u) => !lista.includes(u)));
    unidades.set(clave, lista);
  }
  return (indice = { nombres, unidades });
}

/** The name of the first family of that dimension; empty when there is none. */
export const familiaDe = (dim: Dim): string => porDimension().nombres.get(dimKey(dim)) ?? '';

let otras: ReadonlyMap<string, string> | null = null;

/** What a quotient of units means that has the dimension of a unit of its own: latent heat is no dose of radiation. */
const COMO_COCIENTE: ReadonlyMap<string, string> = new Map([['dosis de radiación', 'energía por unidad de masa']]);

/**
 * What a value of that dimension is called, also where no family is; empty when it has no name of its own. `unidad`: as it
 * is written.
 */
export function magnitudDe(dim: Dim, unidad = ''): string {
  const cociente = unidad.includes('/') && COMO_COCIENTE.get(familiaDe(dim));
  if (cociente) return cociente;
  otras ??= new Map(SIN_FAMILIA.map(([nombre, unidad]) => [dimKey(parseUnit(unidad).dim), nombre]));
  return familiaDe(dim) || (otras.get(dimKey(dim)) ?? '');
}

/** The unit texts offered for that dimension. */
export const unidadesDe = (dim: Dim): readonly string[] => porDimension().unidades.get(dimKey(dim)) ?? [];
