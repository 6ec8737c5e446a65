import { esNumero } from '../lenguaje/arbol';
import { cadenaNumerica } from '../lenguaje/nombres';
import type { Nodo, NodoBin, NodoId } from '../lenguaje/tipos';
import { isUnit } from '../unidades/registro';

const lista = (texto: string): ReadonlySet<string> => new Set(texto.split(' '));

/**
 * Everyday compound units. Behind a number they are units whatever the sheet defines, and as target units they need no
 * explanation.
 */
export const COMPUESTAS_CORRIENTES = lista(
  'km/h m/s cm/s mm/s km/s m/min km/min mi/h ft/s m/s^2 cm/s^2 ft/s^2 rad/s rad/s^2 rev/min rev/s N/m N/m^2 ' +
    'N/cm^2 kg/m^3 g/cm^3 g/mL g/L mol/L kg/L L/s L/min m^3/s J/s J/kg J/mol W/m^2 J/(kg·K) J/(mol·K) ' +
    'cal/(g·degC) V/m N/C C/s A/m kg·m/s kg·m/s^2 kg·m^2 N·m N·s J·s W·h kW·h N·m^2/kg^2 N·m^2/C^2',
);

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

/** Of those, what laws write as a product: the weight 3mg, the way v²/2μg to a stop, the energies ½CV² and 2eV, the phase 2πft. */
export const DE_LEY = lista('mg μg CV ft eV');

/** Of all units, those that behind «=» may be two letters of a law: the weight mg, the heat mL, the force kA. */
export const DE_DOS_LETRAS = lista('mg Mg mL kA kT mV CV at Ah dV cV pV PV pA PA PS Pt ft');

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

/** What stands alone between brackets inside a calculation is itself. */
export function loDeDentro(nodo: Nodo): Nodo {
  const n = sinGrupo(nodo);
  return n.type === 'matrix' && n.rows.length === 1 && n.rows[0]!.length === 1 ? n.rows[0]![0]! : nodo;
}

/** A name marked as a unit, alone or with a power. */
export const marcado = (nodo: Nodo): boolean =>
  nodo.type === 'id' ? nodo.unitHint === true : nodo.type === 'pow' && marcado(nodo.base);

/** The number with its units in "m*9.8 m/s^2", where the division stands outside of it. */
export const cadenaMultiplicada = (nodo: NodoBin): NodoBin | null =>
  nodo.op === '*' && !nodo.implicit && nodo.right.type === 'bin' && nodo.right.implicit && cadenaNumerica(nodo.right)
    ? nodo.right
    : null;

/** Behind any multiple of the ampere or the watt, "h" is the hour: 2000 mA·h. */
const POR_HORAS = /^[a-zA-Z]{0,2}(?:W|A|V·?A)·h$/;
/** Any specific heat: in 4.18 J/(g·K) nobody means the gravity of the sheet. */
const CALOR = /^k?(?:J|cal)\/\(k?g·(?:K|degC)\)$/;
/** The constant of gases in any of its units: behind 0.082 atm·L/(mol·K) the L is the litre, and no length of the sheet. */
const DE_GASES = /^(?:J|cal|(?:atm|bar|mmHg|torr|kPa)·L|L·(?:atm|bar|mmHg|torr|kPa))\/\((?:mol·K|K·mol)\)$/;
/** What a litre holds, in either spelling. */
const EN_LITROS = /^(?:[kmuμµ]?g|m?mol)\/[mcd]?[lL]$/;
/** The rate of a reaction, also as M/s. */
const DE_REACCION = /^m?mol\/\(L·(?:s|min|h)\)$/;

/** Whether units written so are an everyday compound one. */
export const esCompuestaCorriente = (texto: string): boolean =>
  COMPUESTAS_CORRIENTES.has(texto) || [POR_HORAS, CALOR, DE_GASES, EN_LITROS, DE_REACCION].some((re) => re.test(texto));
