import type { Ambito } from '../../../../core/evaluador/contexto';
import { queMiden } from '../../../../core/evaluador/miden';
import { isQuantity, type Valor } from '../../../../core/evaluador/valores';
import type { Sentencia } from '../../../../core/lenguaje/tipos';
import { dimEq } from '../../../../core/unidades/dimension';
import { paraLetra, sinPregunta } from '../../definiciones/forma';
import { incognitas } from '../../definiciones/incognitas';
import { comoSiContara, type LoDado, loDado } from '../../definiciones/lo-dado';
import { leyCon } from '../../definiciones/por-su-ley';
import { datoDe, esDeFisica, sinPegar, yaSirvio } from '../../definiciones/pregunta';
import {
  ambitoAqui,
  antes,
  deDonde,
  dondeSeEligio,
  ecuacion,
  formulaDe,
  type Igualdad,
  type NodoHoja,
  type Sitio,
  valorAqui,
  valorCon,
} from '../../definiciones/sitio';
import { lecturaEn } from '../lectura';
import { loMide } from '../letras/letras-de-libro';
import { esElMismo, type Ley, sigueDe } from './otra-ley';

/** Whether both sides of a law are worth the same. */
function seCumple({ left, right }: Igualdad, ambito: Ambito): boolean {
  const [a, b] = [valorCon(left, ambito), valorCon(right, ambito)];
  return !!a && !!b && esElMismo(a, b);
}

/** What an equation says, and a definition too: below d := v·t a newer d is another exercise with the same law. */
const comoLey = (s: Sentencia | null | undefined): Igualdad | undefined =>
  s?.type === 'define' && s.expr && !s.params && datoDe(s) === null
    ? { left: { type: 'id', name: s.name }, right: s.expr }
    : s?.type === 'equation'
      ? s
      : ecuacion(s);

/** A name that is asked for, on the sheet as it is or as it would be if what «=» gives counted too. */
interface Pedido {
  nombre: string;
  aqui: Sitio;
  sitio: Sitio;
  dado: LoDado | null;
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
}

const trasTodos =
  (viejos: readonly NodoHoja[]) =>
  ({ order }: NodoHoja): boolean =>
    viejos.every((de) => antes(de.order, order));

function leyConEl({ nombre, aqui, sitio, suyos }: Pedido): LeyConEl | null {
  const nodo = leyCon(nombre, sitio, (n) => valorAqui(n, sitio) !== undefined, comoLey);
  const suya = nodo && formulaDe(nodo.id, aqui);
  if (!suya || !trasTodos(suyos.filter(({ id }) => id !== nodo.id))(nodo)) return null;
  const loHallo = suyos.some(({ id }) => id === nodo.id);
  // what somebody asked a law for belongs to his exercise, unless it is the answer that stands here
  const deMas = loHallo ? /\\to(?![a-z]).*$/ : /^$/;
  const escrita = sinPregunta(suya.replace(/\\coloneqq?(?![a-z])/, '=').replace(deMas, ''));
  const lados = ecuacion(lecturaEn(sitio)(escrita));
  return !lados || (lados.left.type === 'id' && lados.left.name === nombre) ? null : { nodo, escrita, lados, loHallo };
}

/** Whether the other letters of the law were given since: all of them, or any where the law has found the name. */
function conDatosNuevos({ nodo, lados, loHallo }: LeyConEl, { nombre, aqui, sitio, dado, suyos }: Pedido): boolean {
  const alli = { ...aqui, id: nodo.id };
  const daElDato = (n: string): NodoHoja[] => {
    const suyo = aqui.doc.graph.nodes.get(dado?.nombres.get(n)?.id ?? '');
    return suyo ? [suyo] : deDonde(n, aqui);
  };
  const datos = incognitas(lados, sitio, nombre)
    .filter((n) => n !== nombre && !esDeFisica(n, sitio))
    .map(daElDato)
    .filter((de) => de.length > 0);
  // F = m·a below an m and an a has given that F itself, and contradicts no m
  if (datos.some((de) => de.some(({ id }) => id === nodo.id))) return false;
  // what a law has answered with belongs to its own exercise
  const esNuevo = trasTodos(nodo.hallazgo || nodo.statement?.type === 'define' ? [nodo] : suyos);
  const nuevos = datos.filter((de) => de.some(esNuevo));
  if (nuevos.length === 0 || (nuevos.length < datos.length && !loHallo)) return false;
  if (loHallo && nuevos.flat().some((de) => esNuevo(de) && sigueDe(de, alli))) return false;
  // V = 4/3·π·r³ below a V that has served may give another one
  const { name } = lados.left.type === 'id' ? lados.left : {};
  return !(name && daElDato(name).every((de) => antes(de.order, nodo.order)) && yaSirvio(name, alli));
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
  // V = L asks for the litres of an older volume, and for no voltage
  return viejos.every(
    (v) => isQuantity(v) && (dimEq(v.dim, dim, true) ? !seCumple({ left, right }, con(v)) : !conUnidad),
  );
}

/**
 * «v =» below an older v and d = v·t, whose other letters were all given after that v and contradict it: the law is to be
 * solved for the v. So is one that has found its v, once any of them is newer.
 */
export function leyParaDespejar(nombre: string, aqui: Sitio, conUnidad: boolean): Ley | null {
  const suyos = deDonde(nombre, aqui).map((de) => dondeSeEligio(nombre, { ...aqui, id: de.id }) ?? de);
  if (suyos.length === 0 || esDeFisica(nombre, aqui)) return null;
  const conIgual = loDado(aqui);
  for (const dado of conIgual ? [null, conIgual] : [null]) {
    const sitio = { id: aqui.id, doc: dado ? comoSiContara(dado, aqui).doc : aqui.doc };
    const pedido = { nombre, aqui, sitio, dado, suyos };
    const ley = leyConEl(pedido);
    if (!ley || !conDatosNuevos(ley, pedido) || !loContradice(ley, pedido, conUnidad)) continue;
    const { escrita } = ley;
    return {
      escrita,
      definida: paraLetra(escrita, nombre).latex,
      despejada: true,
      conDatos: dado !== null,
      conDatosViejos: ley.loHallo,
    };
  }
  return null;
}
