import { isNumber, isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { conLocales } from '../../../../core/grafo/ambito';
import { statementReads } from '../../../../core/lenguaje/nombres';
import type { Nodo, Sentencia } from '../../../../core/lenguaje/tipos';
import { hallazgoDe } from '../../definiciones/hallazgo';
import { DE_ALGEBRA } from '../../definiciones/incognitas';
import { loDado } from '../../definiciones/lo-dado';
import { datoDe, datosDelEjercicio, encima, esDeFisica } from '../../definiciones/pregunta';
import {
  ambitoAqui,
  antes,
  ecuacion,
  igualdadDe,
  type NodoHoja,
  type Sitio,
  ultimoAntes,
  valorAqui,
  valorCon,
} from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import { cercanas, comoEcuacion, iguala, type Linea, letrasDe, seguidas } from './seguidas';

/** Equations that have to be solved together, and the letters that they ask for. */
export interface Sistema {
  lineas: readonly Linea[];
  letras: readonly string[];
  /** What else stands in them: data. */
  datos: readonly string[];
  /** Lines y = 2x + 1, which are drawn: nobody says that they meet. */
  sonCurvas: boolean;
}

const union = (conjuntos: readonly ReadonlySet<string>[]): Set<string> => new Set(conjuntos.flatMap((c) => [...c]));

const comparten = (a: ReadonlySet<string>, b: ReadonlySet<string>): boolean => [...a].some((l) => b.has(l));

const MAX_JUNTAS = 6;

/** V = I·R finds the I, and P = V·I below it the P: read from top to bottom, each finds the one letter that it adds. */
function unaTrasOtra(ecuaciones: readonly (readonly string[])[]): boolean {
  const sabidas = new Set<string>();
  return ecuaciones.every((letras) => {
    const antes = sabidas.size;
    for (const l of letras) sabidas.add(l);
    return sabidas.size === antes + 1;
  });
}

/**
 * Whether some equations tell as many letters as they are, and only all together. `otros`: one above has found another value, so
 * that R₂·4 m = 500 N·1,5 m, which needs none, speaks of R₁ + R₂ = 500 N all the same.
 */
function seNecesitan(ecuaciones: readonly ReadonlySet<string>[], letras: ReadonlySet<string>, otros = false): boolean {
  const suyas = ecuaciones.map((e) => [...e].filter((l) => letras.has(l)));
  // 2x = 10 above them is answered already
  if (letras.size !== suyas.length || new Set(suyas.flat()).size < letras.size || suyas[0]!.length < 2) return false;
  for (let parte = 1; parte < 2 ** suyas.length - 1; parte++) {
    const [una, otra] = [1, 0].map((bit) => new Set(suyas.filter((_, i) => ((parte >> i) & 1) === bit).flat()));
    const cuantas = suyas.filter((_, i) => (parte >> i) & 1).length;
    if (una!.size < cuantas + Number(!otros) || !comparten(una!, otra!)) return false;
  }
  return !unaTrasOtra(suyas);
}

/** v = e/t and t = e/v say what each letter is. Where v is given, v = e/t asks for another one. */
const sonReglas = (lineas: readonly Linea[], esDada: (nombre: string) => boolean): boolean =>
  lineas.every(({ regla }) => regla !== null && !esDada(regla)) &&
  new Set(lineas.map((l) => l.regla)).size === lineas.length;

const hallazgoAqui = (id: string, e: Sitio) => hallazgoDe((e.doc.regions!.get(id) ?? {}) as Partial<EstadoFormula>);

/** What an equation has answered by itself, where it has one answer. */
function respuestaDe({ id }: Linea, e: Sitio): Readonly<Record<string, Valor>> {
  const [una, otra] = hallazgoAqui(id, e)?.soluciones ?? [];
  return (!otra && una) || {};
}

const seParecen = (a: Valor | undefined, b: Valor | undefined): boolean =>
  isQuantity(a) && isQuantity(b) && Math.abs(a.si - b.si) <= 0.01 * Math.max(Math.abs(a.si), Math.abs(b.si));

/** Whether the equations hold with the values that their letters have: who checks an answer looks for nothing. */
function seCumplen({ lineas, letras }: Sistema, e: Sitio): boolean {
  const hallados = Object.assign({}, ...lineas.map((l) => respuestaDe(l, e))) as Record<string, Valor>;
  if (!letras.every((n) => hallados[n] ?? valorAqui(n, e))) return false;
  // for want of a datum an equation has answered with the one that fits
  if (Object.keys(hallados).some((n) => !letras.includes(n))) return false;
  const ambito = conLocales(ambitoAqui(e), hallados);
  const vale = (n: Nodo): Valor | undefined => valorCon(n, ambito);
  return lineas.every(({ nodo }) => seParecen(vale(nodo.left), vale(nodo.right)));
}

/**
 * The letters of some equations by how surely they are looked for: those without a value, and the numbers of older exercises;
 * then older measures; then what the steps right above have found; then the data that stand there.
 */
function porBuscar(
  todas: ReadonlySet<string>,
  lineas: readonly Linea[],
  e: Sitio,
  seguidas: readonly Linea[],
): string[][] {
  const sitio = { ...e, id: lineas[0]!.id };
  // x₁ = 20·t gives no datum
  const esEcuacion = ({ id, statement }: NodoHoja): boolean =>
    datoDe(statement) !== null && seguidas.some((l) => l.id === id);
  const datos = datosDelEjercicio(
    sitio,
    encima(sitio).filter((n) => !esEcuacion(n)),
  );
  // below the data of many exercises only those at the foot are its own
  const ajeno = [...datos.keys()].findIndex((n) => !todas.has(n));
  const propios = new Set([...datos.keys()].slice(0, ajeno < 0 ? undefined : ajeno));
  const nivelDe = (n: string): number => {
    const [valor, esDato] = [valorAqui(n, e), datos.get(n)];
    const esNumero = isNumber(valor);
    if (valor === undefined ? !esDato : esNumero && (DE_ALGEBRA.test(n) || esDato === undefined)) return 0;
    if (esDato || esDeFisica(n, e)) return propios.has(n) || !esDato ? 4 : 3;
    return esDato === undefined ? 1 : 2;
  };
  return [0, 1, 2, 3, 4].map((nivel) => [...todas].filter((n) => nivelDe(n) === nivel));
}

/** Whether each of them has found another value for the same letter: q = 100 − 2p and q = 20 + 3p below an older p. */
function seContradicen(lineas: readonly Linea[], e: Sitio): boolean {
  const [primera, ...otras] = lineas.map((l) => respuestaDe(l, e));
  return Object.entries(primera!).some(([n, v]) => otras.every((o) => o[n] && !seParecen(o[n], v)));
}

/** Some equations as a system; null where they have not as many letters, or where each is found by itself. */
function comoSistema(lineas: readonly Linea[], e: Sitio, seguidas: readonly Linea[]): Sistema | null {
  const leidas = letrasDe(lineas, e);
  if (!leidas) return null;
  // f′(−1) = 0 has lost the c of f's rule
  const ecuaciones = leidas.map((l) =>
    union([l.letras, ...leidas.filter((o) => comparten(o.funciones, l.funciones)).map((o) => o.deReglas)]),
  );
  const todas = union(ecuaciones);
  const otros = lineas.slice(0, -1).some((l) => Object.keys(respuestaDe(l, e)).length > 0);
  const juntas = (letras: readonly string[]): boolean =>
    seNecesitan(ecuaciones, new Set(letras), otros) && !sonReglas(lineas, (n) => todas.has(n) && !letras.includes(n));
  const con = (letras: readonly string[]): Sistema => ({
    lineas,
    letras: [...todas].filter((n) => letras.includes(n)),
    datos: [...todas].filter((n) => !letras.includes(n)),
    sonCurvas: lineas.every((l) => l.regla === 'y'),
  });
  let buscadas: string[] = [];
  for (const nivel of porBuscar(todas, lineas, e, seguidas)) {
    const hasta = [...buscadas, ...nivel];
    if (hasta.length === lineas.length) return juntas(hasta) ? con(hasta) : null;
    if (hasta.length > lineas.length) {
      const falta = buscadas.length === lineas.length - 1 && seContradicen(lineas, e);
      const comunes = falta ? nivel.filter((n) => ecuaciones.every((ec) => ec.has(n))) : [];
      const [una, otra] = comunes.filter((n) => juntas([...buscadas, n]));
      return una !== undefined && otra === undefined ? con([...buscadas, una]) : null;
    }
    buscadas = hasta;
  }
  return null;
}

/** What was said of a formula holds as long as neither the sheet nor what those above it have found has changed. */
const hechos = new WeakMap<Sentencia, { de: readonly unknown[]; sistema: Sistema | null }>();

/** The system that a formula ends. */
export function sistemaDe(e: Sitio): Sistema | null {
  if (!e._st || !e.doc.regions || !iguala(e)) return null;
  const cerca = cercanas(e);
  const lineas = cerca.flatMap((n) => [n.statement, n.result, n.hallazgo]);
  const propio = [e.id, e.doc.regions.get(e.id)?.lastResult, hallazgoAqui(e.id, e)];
  const de = [...propio, ambitoAqui(e).version?.(), ...lineas];
  let hecho = hechos.get(e._st);
  if (!hecho || hecho.de.length !== de.length || de.some((d, i) => d !== hecho!.de[i])) {
    hecho = { de, sistema: busca(e, seguidas(e, cerca)) };
    hechos.set(e._st, hecho);
  }
  return hecho.sistema;
}

/**
 * Whether a system looks for the CV of CT = CF + CV although CV = 20Q above it counts with a Q that the system takes as given: its
 * answer would contradict that line.
 */
function contradiceSusDatos({ lineas, letras, datos }: Sistema, e: Sitio): boolean {
  const dice = (n: string, { id, statement: s }: NodoHoja): boolean => {
    const { left } = ecuacion(s) ?? {};
    const suyo = s?.type === 'define' ? !s.params && s.name === n : left?.type === 'id' && left.name === n;
    return suyo && !lineas.some((l) => l.id === id);
  };
  return letras.some((n) => {
    const { statement } = ultimoAntes({ ...e, id: lineas[0]!.id }, (nodo) => dice(n, nodo)) ?? {};
    const { vars } = statementReads(statement ?? null);
    return datos.some((d) => vars.has(d));
  });
}

/** What it takes from a system above it that is whole already is all of that one. */
function busca(e: Sitio, todas: readonly Linea[]): Sistema | null {
  /** Where a system may begin. */
  let desde = todas.map((_, i) => i);
  let sistema: Sistema | null = null;
  for (const [i, { nombres }] of todas.entries()) {
    sistema = null;
    // I₁ = I₂ + I₃ speaks of those below it too
    for (const k of desde.filter((d) => d < i && i - d < MAX_JUNTAS)) {
      const lineas = todas.slice(k, i + 1);
      if (!lineas.slice(0, -1).some((l) => comparten(l.nombres, nombres))) continue;
      sistema = comoSistema(lineas, e, todas);
      if (sistema && contradiceSusDatos(sistema, e)) sistema = null;
      if (!sistema) continue;
      desde = desde.filter((d) => d <= k || d > i);
      break;
    }
  }
  return sistema && !seCumplen(sistema, e) ? sistema : null;
}

/** The system that one of the next lines ends, if a formula belongs to it. */
function conLasDeAbajo({ id, doc }: Sitio): { id: string; sistema: Sistema } | null {
  const aqui = doc.graph.nodes.get(id);
  if (!aqui || !doc.regions) return null;
  const debajo = [...doc.graph.nodes.values()].filter((n) => antes(aqui.order, n.order));
  for (const n of debajo.sort((a, b) => (antes(a.order, b.order) ? -1 : 1)).slice(0, MAX_JUNTAS)) {
    if (!igualdadDe(n.statement)) return null;
    const sistema = sistemaDe({ id: n.id, doc, _st: n.statement });
    if (sistema?.lineas.some((l) => l.id === id)) return { id: n.id, sistema };
  }
  return null;
}

/** Whether a formula is one of a system that ends further down. */
export const esDeSistema = (e: Sitio): boolean => conLasDeAbajo(e) !== null;

/** The last equation of the system above a formula that looks for a letter. */
export function dondeSeBusca(letra: string, e: Sitio): string | null {
  const ultima = ultimoAntes(e, (n) => {
    const { statement: s } = comoEcuacion(n);
    return !!ecuacion(s) && statementReads(s).vars.has(letra);
  });
  if (!ultima) return null;
  const { id, statement: _st } = ultima;
  const suya = sistemaDe({ id, doc: e.doc, _st });
  const hay = suya ? { id, sistema: suya } : conLasDeAbajo({ id, doc: e.doc });
  if (!hay?.sistema.letras.includes(letra)) return null;
  // «y =» below x = 5 asks for a point of the last curve, not for where they meet
  const esDada = (n: string): boolean => n !== letra && (valorAqui(n, e) ?? loDado(e)?.nombres.get(n)) !== undefined;
  return hay.sistema.sonCurvas && hay.sistema.letras.some(esDada) ? null : hay.id;
}
