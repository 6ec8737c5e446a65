import type { Ambito } from '../../../../core/evaluador/contexto';
import { queMiden } from '../../../../core/evaluador/miden';
import { isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { contiene } from '../../../../core/lenguaje/arbol';
import type { Sentencia } from '../../../../core/lenguaje/tipos';
import { dimEq } from '../../../../core/unidades/dimension';
import { comoDefinicion } from '../../definiciones/como-definicion';
import { dondeSeEligio } from '../../definiciones/de-quien';
import { paraLetra } from '../../definiciones/forma';
import { ecuacionAqui, incognitas, NUMEROS } from '../../definiciones/incognitas';
import { comoSiContara, deDondeConIgual, type LoDado, loDado } from '../../definiciones/lo-dado';
import { cadenaNueva, daOtroValor, leyCon } from '../../definiciones/por-su-ley';
import { datoDe, esDeFisica, pedidaConSusDatos, sinPegar, yaSirvio } from '../../definiciones/pregunta';
import {
  ambitoAqui,
  antes,
  deDonde,
  formulaDe,
  type Igualdad,
  igualdadDe,
  type NodoHoja,
  type Sitio,
  valorAqui,
} from '../../definiciones/sitio';
import { leyConValor } from '../ecuaciones/pasos';
import { lecturaEn } from '../lectura';
import { loMide } from '../letras/letras-de-libro';
import { CALCULADO, type Ley, leyConIgual, seCumple, sigueDe } from './otra-ley';

/** I₁ − I₂ = A, with an upright unit, asks in what it is to be shown. */
const pideEnUnidad = (s: Sentencia): boolean =>
  s.type === 'eval' && !!s.unit && contiene(s.unit, (n) => n.type === 'id' && n.unitHint === true);

const leidas = new WeakMap<Sentencia, { ley: Igualdad | undefined }>();

/**
 * What an equation says, and a definition too: below d := v·t a newer d is another exercise with the same law. Each question
 * asks it of all lines above.
 */
function comoLey(s: Sentencia | null | undefined): Igualdad | undefined {
  const sabida = s && leidas.get(s);
  if (!s || sabida) return sabida?.ley;
  const ley: Igualdad | undefined =
    s.type === 'define' && s.expr && !s.params && datoDe(s) === null
      ? { left: { type: 'id', name: s.name }, right: s.expr }
      : pideEnUnidad(s)
        ? undefined
        : igualdadDe(s);
  leidas.set(s, { ley });
  return ley;
}

const esSuNombre = ({ left }: Igualdad, nombre: string): boolean => left.type === 'id' && left.name === nombre;

/** A name that is asked for, on the sheet as it is or as it would be if what «=» gives counted too. */
interface Pedido {
  nombre: string;
  aqui: Sitio;
  sitio: Sitio;
  dado: LoDado | null;
  /** What «=» gives, where that does not count. */
  sinContar: LoDado | null;
  /** What gives the name its value. */
  suyos: readonly NodoHoja[];
}

/** A law that holds the name, inside. */
interface LeyConEl {
  nodo: NodoHoja;
  escrita: string;
  lados: Igualdad;
  /** It has found the value that the name has. */
  loHallo: boolean;
  /** It stands there with its value: V = I·R = 20 V. */
  cadena: ReturnType<typeof leyConValor>;
}

const trasTodos =
  (viejos: readonly NodoHoja[]) =>
  ({ order }: NodoHoja): boolean =>
    viejos.every((de) => antes(de.order, order));

const daElDato = (n: string, { aqui, dado }: Pedido): NodoHoja[] => deDondeConIgual(n, aqui, dado);

/**
 * Whether a line only counts with the name, as v := a·t does with the a, until its own letter is given anew. What somebody asked
 * a law for belongs to his exercise too.
 */
function soloCuentaConEl({ id, statement: s, hallazgo }: NodoHoja, pedido: Pedido): boolean {
  if (s?.type === 'equation' && s.tail) return true;
  const da = hallazgo?.nombres ?? (s?.type === 'define' ? [s.name] : []);
  return da.some((n) => n !== pedido.nombre && daElDato(n, pedido).some((de) => de.id === id));
}

function leyConEl(pedido: Pedido, salvo: ReadonlySet<string>): LeyConEl | null {
  const { nombre, aqui, sitio, suyos } = pedido;
  const loHalla = ({ id }: NodoHoja): boolean => suyos.some((de) => de.id === id);
  const nodo = leyCon(
    nombre,
    sitio,
    (n) => valorAqui(n, sitio) !== undefined,
    (linea) => {
      const sirve = !salvo.has(linea.id) && (loHalla(linea) || !soloCuentaConEl(linea, pedido));
      return sirve ? (comoLey(linea.statement) ?? cadenaNueva(nombre, linea, aqui)) : undefined;
    },
  );
  const suya = nodo && formulaDe(nodo.id, aqui);
  if (!suya) return null;
  const loHallo = loHalla(nodo);
  const escrita = leyConIgual(suya);
  const lados = ecuacionAqui(lecturaEn(sitio)(escrita), sitio);
  if (!lados) return null;
  const debajo = trasTodos(suyos.filter(({ id }) => id !== nodo.id))(nodo);
  // A := b·h/2, and A = b·h/2 below an older A, are asked elsewhere
  const deOtros = esSuNombre(lados, nombre) && (nodo.statement?.type === 'define' || (debajo && !loHallo));
  return deOtros || (loHallo && !debajo) ? null : { nodo, escrita, lados, loHallo, cadena: leyConValor(suya) };
}

/** Which other letters of the law were given since: all of them, or some where the law has found the name. */
function datosNuevos({ nodo, lados, loHallo, cadena }: LeyConEl, pedido: Pedido): 'todos' | 'algunos' | null {
  const { nombre, aqui, sitio, sinContar, suyos } = pedido;
  const alli = { ...aqui, id: nodo.id };
  const letras = incognitas(lados, sitio, nombre);
  // N = n·N_A below an N that is still to count is not to be solved with the older one
  const cuentan = !letras.some((n) => n !== nombre && sinContar?.nombres.has(n));
  // the 20 V of V = I·R = 20 V are newer than that I
  if (cadena && !loHallo) return cuentan && trasTodos(suyos)(nodo) ? 'todos' : null;
  if (cuentan && pedidaConSusDatos({ ...sitio, id: nodo.id, _st: nodo.statement }) === nombre) return 'todos';
  // a distance may be called e
  const numeros = [...NUMEROS].filter((n) => aqui.doc.graph.nodes.get(nodo.id)!.reads.has(n));
  const datos = [...letras, ...numeros]
    .filter((n) => n !== nombre && !esDeFisica(n, sitio))
    .map((n) => daElDato(n, pedido))
    .filter((de) => de.length > 0);
  // F = m·a below an m and an a has given that F itself, and contradicts no m
  if (datos.some((de) => de.some(({ id }) => id === nodo.id))) return null;
  // what a law has answered with belongs to its own exercise
  const esNuevo = trasTodos(nodo.hallazgo || nodo.statement?.type === 'define' ? [...suyos, nodo] : suyos);
  const nuevos = datos.filter((de) => de.some(esNuevo));
  if (nuevos.length === 0 || (nuevos.length < datos.length && !loHallo)) return null;
  if (nuevos.flat().some((de) => esNuevo(de) && suyos.some(({ id }) => sigueDe(de, { ...aqui, id })))) return null;
  // V = 4/3·π·r³ below a V that has served may give another one
  const { name } = lados.left.type === 'id' ? lados.left : {};
  if (name && daElDato(name, pedido).every((de) => antes(de.order, nodo.order)) && yaSirvio(name, alli)) return null;
  return nuevos.length < datos.length ? 'algunos' : 'todos';
}

/** So many laws with the name are looked at, the nearest first. */
const MAX_LEYES = 4;

/**
 * The nearest law whose data are newer. Below new values of P and V the I is that of P = V·I, although V = I·R, with its older R,
 * has found the one of before.
 */
function leyConDatosNuevos(pedido: Pedido): LeyConEl | null {
  const vistas = new Set<string>();
  let laQueLoHallo: LeyConEl | null = null;
  while (vistas.size < MAX_LEYES) {
    const ley = leyConEl(pedido, vistas);
    if (!ley) break;
    const nuevos = datosNuevos(ley, pedido);
    if (nuevos === 'todos') return ley;
    if (nuevos) laQueLoHallo ??= ley;
    vistas.add(ley.nodo.id);
  }
  return laQueLoHallo;
}

/** What the name is worth: of several answers nobody has said which. */
function loQueValia({ nodo, loHallo }: LeyConEl, { nombre, sitio }: Pedido): Valor[] {
  const vale = valorAqui(nombre, sitio);
  const soluciones = (loHallo && nodo.hallazgo?.soluciones) || [];
  return vale ? [vale] : soluciones.flatMap((s) => s[nombre] ?? []);
}

/** Whether the value that the name has contradicts the law. */
function loContradice(ley: LeyConEl, pedido: Pedido, conUnidad: boolean): boolean {
  const { lados } = ley;
  const { nombre, sitio } = pedido;
  const [left, right] = [sinPegar(lados.left, sitio), sinPegar(lados.right, sitio)];
  const ambito = ambitoAqui(sitio);
  const dim = queMiden([{ type: 'cmp', op: '=', left, right }], [nombre], ambito)?.get(nombre)?.dim;
  const viejos = loQueValia(ley, pedido);
  if (!dim || viejos.length === 0 || loMide(nombre, dim) === false) return false;
  const con = (viejo: Valor): Ambito => ({ ...ambito, get: (n) => (n === nombre ? viejo : ambito.get(n)) });
  // the same I may follow from a newer V
  if (ley.cadena && !ley.loHallo && daOtroValor(ley.cadena, lados, sitio)) return true;
  // V = L asks for the litres of an older volume, and for no voltage
  return viejos.every(
    (v) =>
      isQuantity(v) &&
      (dimEq(v.dim, dim, true) ? !seCumple({ left, right }, con(v), ley.loHallo ? CALCULADO : undefined) : !conUnidad),
  );
}

/**
 * «v =» below an older v and d = v·t, whose other letters were all given after that v and contradict it: the law is to be
 * solved for the v. So is one that has found its v, once any of them is newer.
 */
export function leyParaDespejar(nombre: string, aqui: Sitio, conUnidad: boolean): Ley | null {
  const suyos = deDonde(nombre, aqui).map((de) => dondeSeEligio(nombre, { ...aqui, id: de.id }) ?? de);
  // the g that a pendulum has told is no constant
  const loHallaron = suyos.some(({ hallazgo }) => hallazgo);
  if (suyos.length === 0 || (esDeFisica(nombre, aqui) && !loHallaron)) return null;
  const conIgual = loDado(aqui);
  for (const dado of conIgual ? [null, conIgual] : [null]) {
    const sitio = { id: aqui.id, doc: dado ? comoSiContara(dado, aqui).doc : aqui.doc };
    const pedido = { nombre, aqui, sitio, dado, sinContar: dado ? null : conIgual, suyos };
    const ley = leyConDatosNuevos(pedido);
    if (!ley || !loContradice(ley, pedido, conUnidad)) continue;
    const { escrita, cadena } = ley;
    const despejada = !esSuNombre(ley.lados, nombre);
    return {
      escrita,
      definida: despejada ? paraLetra(cadena?.ley ?? escrita, nombre).latex : comoDefinicion(escrita, sitio, true),
      ...(cadena && { antes: [cadena.dato] }),
      despejada,
      conDatos: dado !== null,
      conDatosViejos: ley.loHallo,
    };
  }
  return null;
}
