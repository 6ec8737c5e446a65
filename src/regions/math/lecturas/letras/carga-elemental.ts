import { FIJOS } from '../../../../core/evaluador/factores';
import { constanteFisica } from '../../../../core/evaluador/fisicas';
import { isQuantity } from '../../../../core/evaluador/valores';
import { conLocales } from '../../../../core/grafo/ambito';
import { esDos } from '../../../../core/lenguaje/arbol';
import { nodosDe } from '../../../../core/lenguaje/nombres';
import type { Nodo, Sentencia } from '../../../../core/lenguaje/tipos';
import { D, dimEq, dimIsZero } from '../../../../core/unidades/dimension';
import { parseUnit } from '../../../../core/unidades/lee';
import type { Dim } from '../../../../core/unidades/tipos';
import { DOS_IGUALES } from '../../definiciones/forma';
import {
  ambitoAqui,
  ecuacion,
  esDeLaHoja,
  nombrePedido,
  resultadoAqui,
  ultimoAntes,
  valorAqui,
} from '../../definiciones/sitio';
import { nodos } from '../../graficas/ecuacion-diferencial';
import type { EstadoFormula } from '../../vista';
import { nombreDe } from '../con-sentido';
import type { Duda, Lee } from '../lecturas';
import { loMide } from './letras-de-libro';
import { enLetras, queBusca } from './otra-cosa';

const esE = (n: Nodo): boolean => n.type === 'id' && n.name === 'e' && !n.unitHint;
const esFactorE = (n: Nodo): boolean =>
  n.type === 'group' ? esFactorE(n.arg) : esE(n) || (n.type === 'pow' && esE(n.base));
/** e^x and e^(−t/τ) are what everybody means; of charges there is a square, as in k·e²/r². */
const esPotencia = (n: Nodo): boolean => n.type === 'pow' && esE(n.base) && !esDos(n.exp);

/** «V_0/e» is what is left of a voltage when a time constant has gone by. */
const DE_DESCARGA = /\\frac\{?[a-zA-Z]_(?:0|\{0\})\}?\{?e\}?(?![a-zA-Z])/;
const SUELTA = /(?<![a-zA-Z_]|_\{|\\[a-zA-Z]*)e(?![a-zA-Z_])/g;
const PEGADA = /(?<![a-zA-Z_\d}]|\\,|\\[a-zA-Z]*)e(?=[A-Z](?![a-zA-Z]))/g;
const AMPERIO = 3;

const ELECTRICA = /^(?:[BEIQUVq]|Delta[UV]|m_e)(?:_|$)/;
/**
 * What e is in a law without its values: the charge in «F = e·E», «r = m·v/(e·B)», «q = n·e», «F = k·e²/r²», and a letter like
 * any other in «e = v·t», in the «V = A·e» of a wall and the «I = e/R» of a battery. V = V₀/e is what is left of a voltage,
 * and in «E = 2e + 1» nothing is charged.
 */
function queEsEnLey(s: Sentencia, partes: readonly Nodo[], latex: string): 'carga' | 'letra' | null {
  const igualdad = s.type === 'equation' ? s : ecuacion(s);
  if (!igualdad || DE_DESCARGA.test(latex)) return null;
  const nombres = new Set(partes.flatMap((n) => (n.type === 'id' && !n.unitHint ? [n.name] : [])));
  if (esE(igualdad.left)) {
    const esCuenta = igualdad.right.type === 'bin' && partes.every((n) => n.type !== 'call');
    return esCuenta && [...nombres].some((n) => !FIJOS.has(n)) ? 'letra' : null;
  }
  const conE = partes.flatMap((n) => (n.type === 'bin' && [n.left, n.right].some(esFactorE) ? [n.op] : []));
  if (conE.length === 0 || conE.some((op) => !/[*/]/.test(op))) return null;
  const electricas = [...nombres].filter((n) => ELECTRICA.test(n));
  // I = I₀·e has one quantity twice
  if (electricas.some((n) => nombres.has(`${n}_0`))) return null;
  const tiene = (...letras: string[]): boolean => letras.some((l) => nombres.has(l));
  if (electricas.length === 0) return tiene('k') && tiene('r') ? 'carga' : null;
  return tiene('I') ? (tiene('R') ? 'letra' : 'carga') : tiene('A', 'S', 'DeltaT') ? 'letra' : 'carga';
}

/** Whether a value without a name makes more sense with a charge in it: 100 V·e is an energy, and q/e a number. */
const eligeCarga = (con: Dim, sin: Dim | null): boolean =>
  loMide(undefined, con) !== false &&
  (!sin || loMide(undefined, sin) === false || sin[AMPERIO] !== 0 || dimEq(sin, D.energia));

/** Whether a law above speaks of an e: below v = e/t nobody asks for the number. */
const hayLeyConE = (e: EstadoFormula): boolean =>
  !!ultimoAntes(e, ({ statement: s }) => {
    const partes = s && ecuacion(s) ? nodosDe(s).flatMap((n) => [...nodos(n)]) : [];
    const otras = new Set(partes.flatMap((n) => (n.type === 'id' && !n.unitHint && !esE(n) ? [n.name] : [])));
    const conE = partes.flatMap((n) =>
      n.type === 'bin' && n.left.type !== 'num' && [n.left, n.right].some(esFactorE) ? [n.op] : [],
    );
    return otras.size > 1 && conE.length > 0 && conE.every((op) => /[*/]/.test(op)) && !partes.some(esPotencia);
  });

const SE_LEYO = '«e» se leyó como el número e, 2,718.';

/** «q := 5e», «E := e·V», «k·e²/r²»: among charges and voltages e is no 2.718. */
export function cargaElemental(e: EstadoFormula): Duda[] | null {
  const { lastResult } = e;
  // eV = ½mv², where nobody has one electronvolt
  const s = lastResult?.needsSymbolic ? enLetras(e) : e._st;
  const latex = e.latex.replace(PEGADA, 'e\\cdot ');
  if (!s || !/e/.test(latex) || esDeLaHoja('e', e)) return null;
  if (nombrePedido(e._st) === 'e') return hayLeyConE(e) ? [{ aviso: SE_LEYO, aLaVista: true }] : null;
  const partes = nodosDe(s).flatMap((n) => [...nodos(n)]);
  if (!partes.some(esE) || partes.some(esPotencia)) return null;
  const ambito = conLocales(ambitoAqui(e), { e: constanteFisica('q_e')! });
  const { nombre, mide: sin = null, mediria } = queBusca(e) ?? {};
  const con = mediria?.(ambito) ?? null;
  const mide = (dim: Dim | null): boolean => !!nombre && !!dim && loMide(nombre, dim) === true;
  // E := e·V is in volts what some call E, and with the charge what others do
  if (mide(sin) && !mide(con)) return null;
  const enLey = lastResult?.needsSymbolic && !mide(con) ? queEsEnLey(s, partes, latex) : null;
  const aviso = SE_LEYO;
  if (enLey === 'letra') {
    const otra = {
      boton: 'Es otra letra: e_1',
      latex: latex.replace(SUELTA, 'e_1'),
      ayuda: 'Escribe e_1 donde dice e',
    };
    return [{ aviso, aLaVista: true, otra }];
  }
  if (!mide(con) && !enLey) {
    const cuenta = lastResult?.error || (sin && !dimIsZero(sin));
    if (!con || !cuenta || lastResult?.needsSymbolic || DE_DESCARGA.test(latex)) return null;
    // e/m_e, N_A·e
    const conOtra = partes.some((n) => n.type === 'id' && /_/.test(n.name) && constanteFisica(n.name));
    if (!conOtra && !eligeCarga(con, sin)) return null;
  }
  const otra = {
    boton: 'Es la carga elemental',
    latex: latex.replace(SUELTA, 'q_{e}'),
    ayuda: 'Escribe q_e, que aquí vale 1,602·10⁻¹⁹ C',
  };
  // «F = k·e²/r² = N»: beside a name nothing else is said
  return [{ aviso, aLaVista: true, otra, ...(DOS_IGUALES.test(latex) && { pide: '«e» se leyó como el número e' }) }];
}

/** «E := eV» and «E = eV =», but not the 2 eV of a datum nor the unit that is asked for. */
const EV_SUELTO = /(?<![a-zA-Z\d}=]|\\,)eV(?![a-zA-Z_])|(?<==)eV(?=\s*=)/;
/** «√(2eV/m)», «√(2meV)»: nobody has just two electronvolts there. */
const EV_DE_RAIZ = /(?<=\\sqrt\{(?:\\frac\{)?2)(m?)eV(?![a-zA-Z_])/;

/** v = √(2eV/m) below V := 100 V: the letters of a law that together are the electronvolt. */
export function cargaPorTension(e: EstadoFormula, lee: Lee): Duda[] | null {
  const { latex, lastResult } = e;
  const V = lastResult?.error || !latex.includes('eV') ? undefined : valorAqui('V', e);
  if (!isQuantity(V) || !dimEq(V.dim, parseUnit('V').dim)) return null;
  // below a charge e they are multiplied already
  if (['e', 'eV'].some((n) => valorAqui(n, e) !== undefined)) return null;
  const otro = latex
    .replace(EV_DE_RAIZ, (_, m: string) => `${m && '\\cdot m'}\\cdot eV`)
    .replace(EV_SUELTO, 'q_{e}\\cdot V');
  const s = otro === latex ? null : lee(otro);
  const { value } = s ? resultadoAqui(s, e) : {};
  if (!isQuantity(value) || loMide(nombreDe(e), value) === false) return null;
  const otra = { boton: 'Es e·V', latex: otro, ayuda: 'Multiplica la carga elemental por tu «V»' };
  return [{ aviso: '«eV» se leyó como el electronvoltio.', aLaVista: true, otra, calla: ['suelta:eV'] }];
}
