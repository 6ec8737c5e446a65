import { filasDe } from '../comun/texto';
import { esNumero } from '../lenguaje/arbol';
import { cadenaNumerica } from '../lenguaje/nombres';
import type { Nodo, NodoBin, NodoId } from '../lenguaje/tipos';
import { isUnit, resolveSym } from '../unidades/registro';

/**
 * Everyday compound units and how they are read. Behind a number they are units whatever the sheet defines, and as
 * target units they need no explanation.
 */
export const COMPUESTAS_CORRIENTES: ReadonlyMap<string, string> = new Map(
  filasDe(`km/h: kilómetros por hora
m/s: metros por segundo
cm/s: centímetros por segundo
mm/s: milímetros por segundo
km/s: kilómetros por segundo
m/min: metros por minuto
km/min: kilómetros por minuto
mi/h: millas por hora
ft/s: pies por segundo
m/s^2: metros por segundo al cuadrado
cm/s^2: centímetros por segundo al cuadrado
ft/s^2: pies por segundo al cuadrado
rad/s: radianes por segundo
rad/s^2: radianes por segundo al cuadrado
rev/min: revoluciones por minuto
rev/s: revoluciones por segundo
N/m: newtons por metro
N/m^2: newtons por metro cuadrado
N/cm^2: newtons por centímetro cuadrado
kg/m^3: kilogramos por metro cúbico
g/cm^3: gramos por centímetro cúbico
g/mL: gramos por mililitro
g/L: gramos por litro
mol/L: moles por litro
kg/L: kilogramos por litro
L/s: litros por segundo
L/min: litros por minuto
m^3/s: metros cúbicos por segundo
J/s: julios por segundo
J/kg: julios por kilogramo
J/mol: julios por mol
W/m^2: vatios por metro cuadrado
J/(kg·K): julios por kilogramo y kelvin
J/(mol·K): julios por mol y kelvin
cal/(g·degC): calorías por gramo y grado Celsius
V/m: voltios por metro
N/C: newtons por culombio
C/s: culombios por segundo
A/m: amperios por metro
kg·m/s: kilogramos metro por segundo
kg·m/s^2: kilogramos metro por segundo al cuadrado
kg·m^2: kilogramos metro cuadrado
N·m: newtons metro
N·s: newtons segundo
J·s: julios segundo
W·h: vatios hora
kW·h: kilovatios hora
N·m^2/kg^2: newtons metro cuadrado por kilogramo cuadrado
N·m^2/C^2: newtons metro cuadrado por culombio cuadrado`),
);

const lista = (texto: string): ReadonlySet<string> => new Set(texto.split(' '));

/** Prefixed units that nobody who writes them behind a number means as a product of letters. */
export const PREFIJADAS_CORRIENTES = lista(
  'km hm dm cm mm um μm µm nm pm fm kg mg ug μg µg ng dL cL mL uL μL µL ml cl dl ms us μs µs ns ps kN MN mN uN μN µN ' +
    'kPa hPa MPa GPa mPa kJ MJ GJ mJ kcal kW MW GW mW uW kWh MWh GWh eV keV MeV GeV Hz kHz MHz GHz THz ' +
    'mA uA μA µA nA kA mAh mC uC μC µC nC pC mV uV μV µV kV MV mS uS mF uF μF µF nF pF mH uH μH µH nH mT uT μT µT nT ' +
    'mWb kohm Mohm mohm mmol umol nmol kmol mmHg mbar mSv uSv μSv µSv mGy kBq MBq GBq kB MB GB TB KiB MiB GiB Mbit kbit Gbit ' +
    'mrad mcd klx kgf dam hL hl daL dal dag daN kbar ubar uJ nJ Mcal TWh kVA MVA meV TeV Gohm uWb klm uGy cGy TBq mCi uCi ' +
    'kvar cSt kpc Mpc Gpc dB kDa bps kbps Mbps Gbps PB mHz urad',
);
/** Prefixed units that a class uses, and that may also be a product where the sheet has their letters. */
export const PREFIJADAS_SABIDAS = lista('hg dg cg Mg kL ML fs ks pA nS nV kC kT mK uK TW TJ PJ GN cP Mt kt Gt');
/** Units without a prefix, in the same use. */
export const SIN_PREFIJO_CORRIENTES = lista(
  'h Pa mol rad deg rev rpm rps min cd lm lx Wb Hz ohm atm bar torr psi cal eV Wh Ah Bq Gy Sv ha ft in mi lb oz yd gal hp CV ' +
    'mca dB yr pc ly au kgf dyn erg bit byte ppm BTU mph',
);

/** Of those, what laws write as a product: the weight 3mg, the energies ½CV² and 2eV, the phase 2πft. */
export const DE_LEY = lista('mg CV ft eV');
/** Of all units, those that behind «=» may be two letters of a law: the weight mg, the heat mL, the force kA. */
export const DE_DOS_LETRAS = lista('mg Mg mL kA kT mV CV at Ah dV cV pV pA PA PS Pt ft');

/** Whether a unit stays one right behind a number, below values of all its letters. */
export const esCorriente = (sym: string): boolean =>
  !DE_LEY.has(sym) && (PREFIJADAS_CORRIENTES.has(sym) || SIN_PREFIJO_CORRIENTES.has(sym));

const ARITMETICA = new Set(['*', '/']);

/** The number under parentheses and signs, or nothing. */
function literal(nodo: Nodo): string | null {
  if (nodo.type === 'num') return nodo.text ?? String(nodo.value);
  if (nodo.type === 'group') return literal(nodo.arg);
  if (nodo.type === 'pow') {
    const [base, exponente] = [literal(nodo.base), literal(nodo.exp)];
    return base === null || exponente === null ? null : `${base}^${exponente}`;
  }
  if (nodo.type !== 'neg') return null;
  const texto = literal(nodo.arg);
  return texto === null ? null : `-${texto}`;
}

const compuesto = (texto: string): boolean => /[·/]/.test(texto);

/** The normalised text of a node made only of unit names, which are added to `ids`; null for any other node. */
export function soloUnidades(nodo: Nodo, ids: NodoId[]): string | null {
  switch (nodo.type) {
    case 'id':
      if (!isUnit(nodo.name)) return null;
      ids.push(nodo);
      return nodo.name;
    case 'pow': {
      const exponente = literal(nodo.exp);
      const base = exponente === null ? null : soloUnidades(nodo.base, ids);
      return base === null || compuesto(base) ? null : `${base}^${exponente}`;
    }
    case 'group': {
      const dentro = soloUnidades(sinGrupo(nodo), ids);
      return dentro !== null && compuesto(dentro) ? `(${dentro})` : dentro;
    }
    case 'bin': {
      if (!ARITMETICA.has(nodo.op)) return null;
      const izquierda = soloUnidades(nodo.left, ids);
      const derecha = izquierda === null ? null : soloUnidades(nodo.right, ids);
      return derecha === null ? null : `${izquierda}${nodo.op === '*' ? '·' : '/'}${derecha}`;
    }
    default:
      return null;
  }
}

/** [3; 4] m, (3 m + 4 m) and √2 kg: numbers and their units, with no letter of the sheet. */
export const esNumeroConUnidad = (nodo: Nodo): boolean =>
  esNumero(nodo, (n) =>
    n.type === 'bin' && ARITMETICA.has(n.op) && soloUnidades(n.right, []) !== null ? [n.left] : undefined,
  );

export const sinGrupo = (nodo: Nodo): Nodo => (nodo.type === 'group' ? sinGrupo(nodo.arg) : nodo);

/** A name marked as a unit, alone or with a power. */
export const marcado = (nodo: Nodo): boolean =>
  nodo.type === 'id' ? nodo.unitHint === true : nodo.type === 'pow' && marcado(nodo.base);

/** The number with its units in "m*9.8 m/s^2", where the division stands outside of it. */
export const cadenaMultiplicada = (nodo: NodoBin): NodoBin | null =>
  nodo.op === '*' && !nodo.implicit && nodo.right.type === 'bin' && nodo.right.implicit && cadenaNumerica(nodo.right)
    ? nodo.right
    : null;

const POR_HORAS = /^([a-zA-Z]{0,2}(?:W|A|V·?A))·h$/;

/** Behind any multiple of the ampere or the watt, "h" is the hour: 2000 mA·h. */
function porHoras(texto: string): string | undefined {
  const sym = POR_HORAS.exec(texto)?.[1];
  return sym && `${resolveSym(sym.replace('·', ''))?.nombre}s hora`;
}

const CALOR: Readonly<Record<string, string>> = {
  J: 'julios',
  kJ: 'kilojulios',
  cal: 'calorías',
  kcal: 'kilocalorías',
  g: 'gramo',
  kg: 'kilogramo',
  K: 'kelvin',
  degC: 'grado Celsius',
};

/** Any specific heat: in 4.18 J/(g·K) nobody means the gravity of the sheet. */
function calorEspecifico(texto: string): string | undefined {
  const [, calor, masa, grado] = /^(k?J|k?cal)\/\((k?g)·(K|degC)\)$/.exec(texto) ?? [];
  return calor && `${CALOR[calor]} por ${CALOR[masa!]} y ${CALOR[grado!]}`;
}

/** The constant of gases in any of its units: behind 0.082 atm·L/(mol·K) the L is the litre, and no length of the sheet. */
function constanteDeGases(texto: string): string | undefined {
  const deGas = /^(?:J|cal|(?:atm|bar|mmHg|torr|kPa)·L|L·(?:atm|bar|mmHg|torr|kPa))\/\((?:mol·K|K·mol)\)$/.test(texto);
  return deGas ? 'la unidad de la constante de los gases' : undefined;
}

/** The Spanish name of an everyday compound unit, written as in the table. */
export const nombreCorriente = (texto: string): string | undefined =>
  COMPUESTAS_CORRIENTES.get(texto) ?? porHoras(texto) ?? calorEspecifico(texto) ?? constanteDeGases(texto);
