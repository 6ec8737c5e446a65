import { nameToLatex } from '../../../core/escritura';
import { CONSTANTES } from '../../../core/evaluador/constantes';
import type { Nodo } from '../../../core/lenguaje/tipos';
import { textoLlano } from '../a-texto';
import { seCumple } from '../lecturas/datos/otra-ley';
import { leyConValor } from '../lecturas/ecuaciones/pasos';
import { lecturaEn } from '../lecturas/lectura';
import { nombreConTodoDado } from './asigna';
import { comoDefinicion } from './como-definicion';
import { enCorto } from './forma';
import { ecuacionAqui, incognitas, nombresDe } from './incognitas';
import { conSusLeyes } from './leyes-seguidas';
import { comoSiContara, loDado, quienesDan } from './lo-dado';
import { datoDe, esperaDatosDebajo, hayPreguntaEntre } from './pregunta';
import { funcionAsignada } from './reglas';
import {
  ambitoAqui,
  antes,
  dadaConIgual,
  deDonde,
  ecuacion,
  formulaDe,
  type Igualdad,
  igualdadDe,
  type NodoHoja,
  nombrePedido,
  type Sitio,
  ultimoAntes,
  valorAqui,
} from './sitio';

/**
 * How a line is written as a law for a letter. «E = m·g·h = 196 J» is m·g·h = 196 J, also where it cannot be read as it stands:
 * there it is E = m·g·h below a newer E, and nothing for a letter that was given before it.
 */
function comoLeyPara(nombre: string, { id, order, statement: s }: NodoHoja, e: Sitio): string | null {
  const escrita = formulaDe(id, e);
  const cadena = escrita && leyConValor(escrita);
  if (s?.type !== 'empty') return cadena && s?.type === 'eval' && s.nombre !== undefined ? cadena.valor : escrita;
  const alli = { id, doc: e.doc };
  if (!cadena || valorAqui(nombre, alli) !== undefined || dadaConIgual(nombre, alli)) return null;
  const otroValor = ultimoAntes(e, ({ statement }) => datoDe(statement) === textoLlano(cadena.nombre));
  return otroValor && antes(order, otroValor.order) ? cadena.ley : cadena.valor;
}

/** What a line says to who looks for a letter. */
export function leyPara(nombre: string, nodo: NodoHoja, e: Sitio, lee = ecuacion): Igualdad | undefined {
  const otra = nodo.statement?.type === 'empty' ? comoLeyPara(nombre, nodo, e) : null;
  return lee(otra === null ? nodo.statement : lecturaEn({ id: nodo.id, doc: e.doc })(otra));
}

/** The R of P·V = n·R·T needs no value of the sheet's own. */
const oConstante =
  (dada: (n: string) => boolean) =>
  (n: string): boolean =>
    dada(n) || CONSTANTES[n] !== undefined;

/** 1/f = 1/p + 1/q for a q: the last equation above that holds the name, when every other letter is given. */
export function leyCon(
  nombre: string,
  e: Sitio,
  dada: (n: string) => boolean,
  igualdad = (nodo: NodoHoja): Igualdad | undefined => leyPara(nombre, nodo, e),
): NodoHoja | undefined {
  const vale = oConstante(dada);
  return ultimoAntes(e, (nodo) => {
    const lados = igualdad(nodo);
    const letras = lados ? incognitas(lados, e, nombre, vale) : [];
    if (!letras.includes(nombre) || !letras.every((n) => n === nombre || vale(n))) return false;
    // f = 1/T = 2 Hz holds the f too
    return letras.length > 1 || leyConValor(formulaDe(nodo.id, e) ?? '') !== null;
  });
}

const sinContar = (n: string, e: Sitio): boolean => valorAqui(n, e) === undefined && dadaConIgual(n, e) !== undefined;

/** The law that «q =» asks for, be its data given with «=» too. */
const leyPedida = (nombre: string, e: Sitio): NodoHoja | undefined =>
  esPregunta(nombre, e)
    ? leyCon(
        nombre,
        e,
        (n) => valorAqui(n, e) !== undefined || sinContar(n, e),
        (nodo) => leyPara(nombre, nodo, e, igualdadDe),
      )
    : undefined;

/** «t =» below t = 2 s and a newer v = e/t with its data: that t belongs to another exercise. */
function esDeOtro(dada: NodoHoja | undefined, nombre: string, e: Sitio): boolean {
  const ley = dada && datoDe(dada.statement) !== null ? leyPedida(nombre, e) : undefined;
  return !!ley && antes(dada!.order, ley.order);
}

/** E_p = m·g·h below m = 5 kg: the law of a name, and its data, were all written with «=». */
export function esperaSusDatos(nombre: string, e: Sitio): boolean {
  const dada = dadaConIgual(nombre, e);
  const { right } = ecuacion(dada?.statement) ?? {};
  const vale = (n: string): boolean => valorAqui(n, e) !== undefined || sinContar(n, e);
  if (right && !esDeOtro(dada, nombre, e)) return nombresDe(right, e, undefined, vale).some((n) => sinContar(n, e));
  return !!leyPedida(nombre, e);
}

/** «q =» */
const esPregunta = (nombre: string, { _st }: Sitio): boolean => nombrePedido(_st) === nombre;

/** What a press writes, here or where the law stands. */
interface Dada {
  boton: string;
  latex: string;
  en?: string;
  /** The laws of its letters, above it. */
  encima?: readonly string[];
  /** The law stands there with its value: E = m·g·h = 196 J. */
  conValor?: boolean;
}

const usar = (ley: string): string => `Usar ${enCorto(ley)}`;

/** «x =» below x + y = 10 and a newer f′(x) = 0 asks for that x, also while the algebra engine still looks for it. */
const seBuscaDebajo = (nombre: string, ley: NodoHoja, e: Sitio): boolean =>
  !!ultimoAntes(e, ({ order, statement }) => {
    const lados = antes(ley.order, order) ? ecuacion(statement) : undefined;
    return !!lados && incognitas(lados, e, nombre).join() === nombre;
  });

/** The h of h = ½·g·t² below «h = 20 m» waits for that value, and is not Planck's constant. */
const esperaSuDato = (n: string, e: Sitio): boolean =>
  valorAqui(n, e) === undefined && !!ultimoAntes(e, ({ statement }) => datoDe(statement) === n);

/** «q =» below 1/f = 1/p + 1/q and the values of its other letters, or their laws: that one solved for it. */
function despejada(nombre: string, e: Sitio): Dada | null {
  if (!esPregunta(nombre, e)) return null;
  const vale = (n: string): boolean => valorAqui(n, e) !== undefined;
  const conTodo = leyCon(nombre, e, vale);
  const dado = conTodo && loDado(e);
  const suya = dado && leyCon(nombre, e, (n) => vale(n) || dado.nombres.has(n));
  // Q = I·t waits for its data, though V = I·R = 12 V above it could do with the R of gases
  if (suya && antes(conTodo.order, suya.order)) return null;
  const ley = conTodo ?? leyCon(nombre, e, (n) => vale(n) || !!dadaConIgual(n, e));
  const letras = ley ? incognitas(leyPara(nombre, ley, e)!, e, nombre, oConstante(vale)) : [];
  if (letras.some((n) => n !== nombre && esperaSuDato(n, e))) return null;
  const escrita = ley && !seBuscaDebajo(nombre, ley, e) && comoLeyPara(nombre, ley, e);
  if (!escrita) return null;
  const { encima = [] } = conSusLeyes(escrita, ley.id, e, nombre) ?? {};
  if (!conTodo && encima.length === 0) return null;
  const cadena = leyConValor(formulaDe(ley.id, e) ?? '');
  const conValor = escrita === cadena?.valor;
  const latex = `${conValor ? cadena.ley : escrita}\\to ${nameToLatex(nombre)}`;
  const todas = conValor ? [...encima, cadena.dato] : encima;
  return { boton: usar(escrita), latex, conValor, ...(todas.length > 0 && { encima: todas }) };
}

/** Whether the V that «V = I·R = 15 V» tells is another one than that of the sheet. */
export function daOtroValor(
  { nombre }: NonNullable<ReturnType<typeof leyConValor>>,
  { right }: Igualdad,
  e: Sitio,
): boolean {
  const left: Nodo = { type: 'id', name: textoLlano(nombre) };
  return valorAqui(left.name, e) !== undefined && !seCumple({ left, right }, ambitoAqui(e));
}

/**
 * «E = m·g·h = 98 J» below the h of another exercise: where that gives another energy, or the E was another one, the line asks
 * for a new h, which may come to the same.
 */
export function cadenaNueva(nombre: string, { id }: Pick<NodoHoja, 'id'>, e: Sitio): Igualdad | undefined {
  const cadena = leyConValor(formulaDe(id, e) ?? '');
  const lados = cadena && cadena.nombre !== nombre ? ecuacionAqui(lecturaEn(e)(cadena.valor), e) : undefined;
  if (!lados || !incognitas(lados, e, nombre).includes(nombre)) return undefined;
  const dado = loDado(e);
  const seSabe = seCumple(lados, dado ? comoSiContara(dado, e).ambito : ambitoAqui(e));
  if (seSabe && !daOtroValor(cadena!, lados, e)) return undefined;
  const alli = { id, doc: e.doc };
  const hallada = ultimoAntes(alli, ({ hallazgo }) => !!hallazgo);
  const esDeAntes = (de: NodoHoja): boolean =>
    (!!hallada && !antes(hallada.order, de.order)) || hayPreguntaEntre(de.id, id, e);
  return deDonde(nombre, alli).every(esDeAntes) ? lados : undefined;
}

/** «V = I·R = 20 V» below the I that another exercise has found tells a new V, and is no slip of who works out that one. */
export function daDatoNuevo(e: Sitio): boolean {
  const { valor } = leyConValor(formulaDe(e.id, e) ?? '') ?? {};
  const lados = valor && ecuacionAqui(lecturaEn(e)(valor), e);
  const esHallada = (n: string): boolean => deDonde(n, e).some(({ hallazgo }) => hallazgo);
  return !!lados && incognitas(lados, e).some((n) => esHallada(n) && cadenaNueva(n, e, e));
}

/** «E = ½·m·v² = 100 J» above «v =»: until that line has taken its law, it is no E := 100 J. */
export function respondeDebajo({ id, doc, latex }: Sitio & { latex: string }): boolean {
  const responde = ({ id: debajo, statement: _st }: NodoHoja): boolean => {
    const pedido = nombrePedido(_st);
    if (pedido === null) return false;
    const e: Sitio = { id: debajo, doc, _st };
    if (valorAqui(pedido, e) === undefined) return leyPedida(pedido, e)?.id === id;
    const suya = ultimoAntes(e, (linea) => !!cadenaNueva(pedido, linea, e));
    // a g that was given below the law is what «g =» shows
    return suya?.id === id && !deDonde(pedido, e).some((de) => antes(suya.order, de.order));
  };
  return leyConValor(latex) !== null && [...doc.graph.nodes.values()].some(responde);
}

/** «n =» above «c =» has a button of its own, which it would lose once n := m/M stood below it. */
function sePreguntaArriba(nombre: string, e: Sitio): boolean {
  const { id, statement: _st } = ultimoAntes(e, ({ statement }) => nombrePedido(statement) === nombre) ?? {};
  const latex = id === undefined ? null : formulaDe(id, e);
  return latex !== null && porSuLey(nombre, { id: id!, doc: e.doc, _st: _st!, latex }) !== null;
}

/** F = μ·N and N = m·g below their data: a press for all of them gives both their values where they stand. */
function cuentaEnSuSitio(nombre: string, e: Sitio): boolean {
  const dado = loDado(e);
  const dan = dado ? [...quienesDan(dado, [nombre])] : [];
  const sobreSusDatos = (id: string): boolean => {
    const { right } = ecuacion(e.doc.graph.nodes.get(id)?.statement) ?? {};
    const vale = (n: string, sitio: Sitio): boolean => valorAqui(n, sitio) !== undefined;
    return !!right && nombresDe(right, e).some((n) => vale(n, e) && !vale(n, { id, doc: e.doc }));
  };
  return dan.length > 0 && !dan.some(sobreSusDatos);
}

/**
 * A name without value, and the law F = m·a above that gives it one: in the place of «F =», else where it stands, if its
 * letters have their values there.
 */
export function porSuLey(nombre: string, e: Sitio & { latex: string }): Dada | null {
  const ley = ultimoAntes(e, ({ statement }) => {
    const { left } = ecuacion(statement) ?? {};
    // f(x) = x² is a product until f is a function
    const cabeza = left?.type === 'bin' && left.implicit && left.right.type === 'group' ? left.left : left;
    return cabeza?.type === 'id' && cabeza.name === nombre;
  });
  const escrita = ley && !esDeOtro(ley, nombre, e) && formulaDe(ley.id, e);
  if (!escrita) return despejada(nombre, e);
  const en = (id: string): Sitio => ({ id, doc: e.doc, _st: ley.statement });
  const definida = (id: string): Dada => ({ boton: usar(escrita), latex: comoDefinicion(escrita, en(id), true) });
  if (esPregunta(nombre, e)) {
    const seguida = conSusLeyes(escrita, ley.id, e);
    if (!seguida) return null;
    const { encima, nombres, sitio } = seguida;
    if (encima.length > 0 && (cuentaEnSuSitio(nombre, e) || nombres.some((n) => sePreguntaArriba(n, e)))) return null;
    if (nombreConTodoDado(encima.length > 0 ? sitio : en(e.id))) {
      const { boton, latex } = definida(e.id);
      const pregunta = `${latex}=${/=([^=]*)$/.exec(e.latex)?.[1] ?? ''}`;
      return { boton, latex: pregunta, ...(encima.length > 0 && { encima }) };
    }
  }
  const alli = en(ley.id);
  const sirve = (esperaDatosDebajo(alli) ? null : nombreConTodoDado(alli)) ?? funcionAsignada(escrita, alli);
  if (sirve) return { ...definida(ley.id), en: ley.id };
  // «p = F/A =» stays as it is below F := m·a
  const seguida = esPregunta(nombre, e) ? null : conSusLeyes(e.latex, e.id, e);
  return seguida?.encima.length ? { boton: usar(escrita), latex: e.latex, encima: seguida.encima } : null;
}
