import { CONSTANTES } from '../evaluador/constantes';
import { FIJOS } from '../evaluador/factores';
import { isQuantity } from '../evaluador/valores';
import { contiene } from '../lenguaje/arbol';
import { letrasDe } from '../lenguaje/letras';
import { nombresSueltos } from '../lenguaje/medidas';
import { cadenaNumerica, nodosDe } from '../lenguaje/nombres';
import type { NodoCmp, Sentencia } from '../lenguaje/tipos';
import { enOrdenDeLectura } from './filas';
import type { NodoGrafo, Resuelto } from './nodo';
import { nombreUnico } from './nombres';

/** What an equation may take from above so that one of its letters is left. */
export interface PorTomar {
  nombres: ReadonlySet<string>;
  /** Those among them that somebody gave, and no equation has looked for. */
  dadas: ReadonlySet<string>;
  ecuacion: NodoCmp;
  /** The letter that an arrow asks for. */
  pedida: string | undefined;
  /** It speaks of magnitudes; x + y = 5 only says how two numbers hang together. */
  conMedidas: boolean;
}

const esMedida = ({ result: r }: NodoGrafo, nombre: string): boolean => {
  const v = r?.valores?.[nombre] ?? r?.value;
  return isQuantity(v) && !v.isDimensionless();
};

/** The V₂ of «P₁ = 2 atm, V₂ = 1 L». Plain numbers are data where the law speaks of magnitudes. */
const esDato = ({ statement }: NodoGrafo, nombre: string, conMedidas: boolean): boolean =>
  nodosDe(statement).some((expr) =>
    contiene(expr, (n) => {
      if (n.type !== 'cmp' || n.op !== '=' || n.left.type !== 'id' || n.left.name !== nombre) return false;
      return cadenaNumerica(n.right) && (conMedidas || contiene(n.right, ({ type }) => type === 'id'));
    }),
  );

/** Whether a line counted with what another one has found, itself or through those above it. */
function cuelgaDe({ resuelto }: NodoGrafo, otra: NodoGrafo, vistos = new Set<NodoGrafo>()): boolean {
  for (const n of [...resuelto.values()].flatMap(({ nodo, hallado }) => hallado ?? nodo ?? [])) {
    if (n === otra) return true;
    if (vistos.has(n)) continue;
    vistos.add(n);
    if (cuelgaDe(n, otra, vistos)) return true;
  }
  return false;
}

/**
 * In v = a·t below an a that was just found the t of an older exercise is looked for anew. Of letters that were all found
 * above it is the one that was found first, unless another one has its value from it.
 */
function deNuevo(halladas: readonly string[], conMedidas: boolean, halla: (nombre: string) => NodoGrafo): string[] {
  if (halladas.length < 2) return [...halladas];
  const [vieja, ...nuevas] = enOrdenDeLectura(halladas, (n) => halla(n).order);
  const suya = halla(vieja!);
  return conMedidas && nuevas.every((n) => halla(n) !== suya && !cuelgaDe(halla(n), suya)) ? [vieja!] : [...halladas];
}

/** E = h·c/λ asks for the wavelength. */
function sinConstantes(letras: readonly string[]): readonly string[] {
  const otras = letras.filter((n) => !Object.hasOwn(CONSTANTES, n));
  return otras.length > 0 ? otras : letras;
}

/**
 * The letters of V = ε − I·r that were found above and have no other value, where without them a single one is left to look
 * for. Null where there are none, or more are left.
 */
export function dejanUnaLetra({ resuelto }: NodoGrafo, s: Sentencia | null): PorTomar | null {
  const ecuacion = s?.type === 'equation' ? s : s?.type === 'eval' ? s.alt : undefined;
  if (!ecuacion) return null;
  const { left, right } = ecuacion;
  const pedida = ecuacion.tail?.trim();
  const abiertas = new Set<string>();
  const nombres = new Set<string>();
  const sabidas = new Set<string>();
  let conMedidas = false;
  const mira = (nombre: string): Resuelto | undefined => resuelto.get(nombreUnico(nombre));
  const vale = (nombre: string): boolean => !!(mira(nombre)?.nodo || mira(nombre)?.hallado);
  const una = (nombre: string): void => {
    const { nodo, hallado } = mira(nombre) ?? {};
    const juntas = nodo || hallado ? null : letrasDe(nombre);
    if ((nodo || hallado) && nombre !== pedida) sabidas.add(nombre);
    if (nodo) conMedidas ||= esMedida(nodo, nombreUnico(nombre));
    // «→ t» asks for it, whatever another exercise called so
    if (nombre === pedida) abiertas.add(nombre);
    else if (juntas?.some(vale)) juntas.forEach(una);
    // beside the letter that is asked for, what was found since counts and not its older value
    else if (!nodo || (pedida && hallado)) (hallado ? nombres : abiertas).add(nombre);
  };
  // e = v·t is a space
  for (const n of nombresSueltos({ type: 'equation', left, right }, { aparte: true }))
    if (!FIJOS.has(n.name) || n === left) una(n.name);
  if (nombres.size === 0) return null;
  const halla = (nombre: string): NodoGrafo => mira(nombre)!.hallado!;
  const deDonde = (nombre: string): NodoGrafo => (mira(nombre)!.hallado ?? mira(nombre)!.nodo)!;
  // a datum above newer ones of all other letters belongs to an older exercise
  const [vieja, otra] = enOrdenDeLectura([...sabidas], (n) => deDonde(n).order);
  const esVieja = (n: string): boolean => n === vieja && otra !== undefined && deDonde(n) !== deDonde(otra);
  const dadas = new Set([...nombres].filter((n) => !esVieja(n) && esDato(halla(n), n, conMedidas)));
  // K_h = x²/0,1 below «K_h = K_w/K_a =», which is as good as a datum
  const halladas = [...nombres].filter((n) => !halla(n).hallazgo?.deLinea && !dadas.has(n));
  const [letra, ...mas] = abiertas.size > 0 ? sinConstantes([...abiertas]) : deNuevo(halladas, conMedidas, halla);
  if (letra !== undefined) nombres.delete(letra);
  // «0,1 = e^(−k·t)» below «k = ln 2/t =» asks which one is meant, and an arrow for the k that was shown
  const conTodas = halladas.length === 0 && !('symbolic' in ecuacion && ecuacion.symbolic);
  const quedaUna = mas.length === 0 && (!pedida || pedida === letra) && (letra !== undefined || conTodas);
  if (!quedaUna || nombres.size === 0) return null;
  return {
    nombres,
    dadas,
    conMedidas: conMedidas || halladas.every((n) => n === letra),
    ecuacion: { type: 'cmp', op: '=', left, right },
    pedida,
  };
}
