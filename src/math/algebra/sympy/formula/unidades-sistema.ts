import type { Ambito } from '../../../../core/evaluador/contexto';
import { PREFIJADAS_CORRIENTES, SIN_PREFIJO_CORRIENTES } from '../../../../core/evaluador/corrientes';
import { queMiden } from '../../../../core/evaluador/miden';
import { nombreUnidad } from '../../../../core/evaluador/unidad';
import { recorre } from '../../../../core/lenguaje/arbol';
import { medidasDe } from '../../../../core/lenguaje/medidas';
import type { Nodo, NodoCmp, NodoId } from '../../../../core/lenguaje/tipos';
import { isUnit } from '../../../../core/unidades/lee';
import { pela } from '../tareas/derivadas';
import { deNuevo } from './de-nuevo';
import { esInequivoca, marca, sonMagnitudes, trasNumeros } from './medida';

/** What stands behind one number: the m of 5 m, the m and s of 9.8 m/s². */
interface Grupo {
  nodos: readonly Nodo[];
  nombres: string[];
  /** It is all that stands on its side of the equation: h = 5 m. */
  entero: boolean;
}

/** Letters that a class writes behind a number as units. */
const DE_CLASE = /^(?:[AJKLNVWCdgmsh]|Omega|min)$/;

const nombresEn = (nodo: Nodo, fuera: ReadonlySet<Nodo>): string[] => {
  const nombres: string[] = [];
  recorre(nodo, (n) => void (n.type === 'id' && !n.unitHint && !fuera.has(n) && nombres.push(n.name)));
  return nombres;
};

const idsDe = (nodo: Nodo): NodoId[] => {
  const ids: NodoId[] = [];
  recorre(nodo, (n) => void (n.type === 'id' && ids.push(n)));
  return ids;
};

const esSuma = (nodo: Nodo): boolean => {
  let hay = false;
  recorre(nodo, (n) => void (hay ||= n.type === 'bin' && (n.op === '+' || n.op === '-')));
  return hay;
};

function gruposDe(ecuacion: NodoCmp, esLetra: (n: string) => boolean): Grupo[] {
  return [ecuacion.left, ecuacion.right].flatMap((lado) => {
    const detras = trasNumeros(lado);
    const ids = idsDe(lado);
    const otros = ids.filter((n) => !detras.has(n));
    const solo = detras.size > 0 && !esSuma(lado) && otros.every((n) => isUnit(n.name) && !esLetra(n.name));
    // 0.082 atm·L/(mol·K): where nothing else stands on a side, all of it is one unit
    if (solo) return [{ nodos: ids, nombres: ids.map((n) => n.name), entero: true }];
    return [...new Set(detras.values())].map((numero): Grupo => {
      const nodos = ids.filter((n) => detras.get(n) === numero);
      return { nodos, nombres: nodos.map((n) => n.name), entero: false };
    });
  });
}

/** The names that stand alone on a side somewhere. */
const solas = (ecuaciones: readonly NodoCmp[]): string[] =>
  ecuaciones.flatMap(({ left, right }) =>
    [left, right].flatMap((l) => (pela(l).type === 'id' ? nombresEn(l, new Set()) : [])),
  );

/** The x of every 1/x. */
function inversasEn(nodo: Nodo): string[] {
  const nombres: string[] = [];
  recorre(nodo, (n) => {
    if (n.type !== 'bin' || n.op !== '/' || pela(n.left).type !== 'num') return;
    const abajo = pela(n.right);
    if (abajo.type === 'id' && !abajo.unitHint) nombres.push(abajo.name);
  });
  return nombres;
}

/** The t of 5t + 2t²: no unit is added to its own square. */
function conSuCuadrado(lado: Nodo): string[] {
  const [solas, elevadas] = [new Set<string>(), new Set<string>()];
  recorre(lado, (n) => {
    const hijos = n.type === 'bin' && n.op !== '/' ? [n.left, n.right] : [];
    for (const h of hijos.map(pela)) {
      if (h.type === 'id' && !h.unitHint) solas.add(h.name);
      else if (h.type === 'pow' && pela(h.base).type === 'id') elevadas.add((pela(h.base) as NodoId).name);
    }
  });
  return esSuma(lado) ? [...solas].filter((n) => elevadas.has(n)) : [];
}

/** The letters of a system: what is asked for, stands alone on a side, or stands where no unit can. */
function letrasDelSistema(ecuaciones: readonly NodoCmp[], pedidas: readonly string[]): Set<string> {
  const letras = new Set([...pedidas, ...solas(ecuaciones)]);
  for (const e of ecuaciones) {
    for (const lado of [e.left, e.right]) {
      const detras = trasNumeros(lado);
      for (const n of conSuCuadrado(lado)) letras.add(n);
      if (detras.size === 0 || esSuma(lado)) for (const n of nombresEn(lado, new Set(detras.keys()))) letras.add(n);
    }
  }
  for (const e of ecuaciones) {
    const inversas = inversasEn(e);
    // 1/f = 1/s + 1/d: where one of them is a letter, all are
    if (inversas.some((n) => letras.has(n))) for (const n of inversas) letras.add(n);
  }
  for (;;) {
    const detras = new Set(ecuaciones.flatMap((e) => gruposDe(e, (n) => letras.has(n))).flatMap((g) => g.nodos));
    const nuevas = ecuaciones.flatMap((e) => nombresEn(e, detras)).filter((n) => !letras.has(n));
    if (nuevas.length === 0) return letras;
    for (const n of nuevas) letras.add(n);
  }
}

const esClara = (n: Nodo): boolean =>
  n.type === 'id' &&
  (n.unitHint === true || esInequivoca(n.name) || (n.name.length > 1 && SIN_PREFIJO_CORRIENTES.has(n.name)));

/** More doubts than these are left as they are. */
const DUDAS = 6;

const subconjuntos = <T>(de: readonly T[]): Set<T>[] =>
  Array.from({ length: 2 ** de.length }, (_, k) => new Set(de.filter((__, i) => k & (1 << i))));

/** The measures that were written apart from their number: 600 m. */
function escritasAparte(ecuaciones: readonly NodoCmp[]): ReadonlySet<Nodo> {
  const aparte = ecuaciones.flatMap(({ left, right }) =>
    medidasDe({ type: 'equation', left, right }).filter((m) => m.aparte),
  );
  return new Set(aparte.flatMap((m) => m.simbolos.map(({ nodo }) => (nodo.type === 'pow' ? pela(nodo.base) : nodo))));
}

/** The a of 2 kg·a and the t of 20 m/s·t, which have a unit of their own name. What stands below a stroke is a unit. */
function posiblesFactores(ecuaciones: readonly NodoCmp[], grupos: readonly Grupo[]): string[] {
  const abajo = new Set<string>();
  for (const e of ecuaciones)
    recorre(e, (n) => {
      if (n.type === 'bin' && n.op === '/') for (const { name } of idsDe(n.right)) abajo.add(name);
      return undefined;
    });
  const detras = new Set(grupos.flatMap((g) => g.nombres.slice(1)));
  return [...detras].filter((n) => n.length === 1 && !abajo.has(n));
}

/** Whether the equations leave as many letters open as they are, each for something that a class measures. */
function sonDeClase(ecuaciones: readonly NodoCmp[], ambito: Ambito): boolean {
  const nombres = [...new Set(ecuaciones.flatMap((e) => nombresEn(e, new Set())))];
  const abiertas = nombres.filter((n) => ambito.get(n) === undefined);
  const conValor = nombres.filter((n) => !abiertas.includes(n));
  const letras = [...abiertas, ...deNuevo(ecuaciones, abiertas.length, conValor)];
  return letras.length === ecuaciones.length && sonMagnitudes(queMiden(ecuaciones, letras, ambito));
}

export interface ConUnidades {
  ecuaciones: NodoCmp[];
  /** How letters were read that are a letter of the system too. */
  lecturas: string[];
}

/**
 * Which letters behind numbers are units, in equations that belong together: in F = m·a, F = 20 N, m = 4 kg the N is one,
 * and below h = 5 m the m of ½·m·v² is the mass. `pedidas`: letters that are asked for.
 */
export function unidadesDelSistema(
  ecuaciones: readonly NodoCmp[],
  pedidas: readonly string[],
  ambito: Ambito,
): ConUnidades {
  const letras = letrasDelSistema(ecuaciones, pedidas);
  const esLetra = (n: string): boolean => letras.has(n);
  const sueltos = ecuaciones.flatMap((e) => gruposDe(e, esLetra));
  const propias = new Set([...pedidas, ...solas(ecuaciones)]);
  // I = 50 mA, where neither m nor A is a letter
  const esPrefijada = (n: string): boolean => PREFIJADAS_CORRIENTES.has(n) && ![n, ...n].some(esLetra);
  const esClaro = ({ nodos, nombres, entero }: Grupo): boolean =>
    nodos.some(esClara) ||
    (entero && nombres.every(esPrefijada)) || // the g of ½·g·t², which has a value of its own, may be no gram
    (entero && new Set(nombres).size > 1 && !nombres.some((n) => propias.has(n)) && !nombres.every(esLetra));
  const claras =
    sueltos.some(esClaro) ||
    ecuaciones.some((e) => {
      let escrita = false;
      recorre(e, (n) => void (escrita ||= n.type === 'id' && n.unitHint === true));
      return escrita;
    });
  const aparte = escritasAparte(ecuaciones);
  const deClase = sueltos.some(
    ({ nodos, nombres, entero }) =>
      (entero || new Set(nombres).size > 1 || nodos.some((n) => aparte.has(n))) &&
      nombres.every((n) => DE_CLASE.test(n) && !esLetra(n)),
  );
  const sinUnidades = { ecuaciones: [...ecuaciones], lecturas: [] };
  if (!claras && !deClase) return sinUnidades;

  const dudosos = sueltos.filter((g) => !esClaro(g) && g.nombres.some(esLetra));
  let factores: ReadonlySet<string> = new Set();
  const leidas = (letrasSon: ReadonlySet<Grupo>): NodoCmp[] => {
    const nodos = sueltos.filter((g) => !letrasSon.has(g)).flatMap((g) => g.nodos);
    const son = new Set(nodos.filter((n) => n.type !== 'id' || !factores.has(n.name)));
    return ecuaciones.map((e) => marca(e, son) as NodoCmp);
  };
  const cuadra = (candidatas: NodoCmp[]): boolean => {
    const nombres = [...new Set(candidatas.flatMap((e) => nombresEn(e, new Set())))];
    const sinValor = nombres.filter((n) => propias.has(n) || ambito.get(n) === undefined);
    return queMiden(candidatas, sinValor, ambito, []) !== null;
  };
  // h = 5 m is a length where it is all that is said, and l = 2a is no number of years; a compound unit is one wherever
  // some of it is no letter
  const primera = new Set(
    dudosos.filter((g) => g.nombres.every(esLetra) && !(g.entero && g.nombres.every((n) => DE_CLASE.test(n)))),
  );
  let elegida: ReadonlySet<Grupo> = primera;
  if (dudosos.length > 0 && dudosos.length <= DUDAS && !cuadra(leidas(primera))) {
    elegida = subconjuntos(dudosos).find((o) => cuadra(leidas(o))) ?? primera;
  }
  // T − 19.6 N = 2 kg·a holds with an acceleration, not with a year
  const sueltas = posiblesFactores(ecuaciones, sueltos);
  if (sueltas.length > 0 && sueltas.length <= DUDAS && !cuadra(leidas(elegida))) {
    const valen = (letrasSon: ReadonlySet<string>): boolean => {
      factores = letrasSon;
      return sonDeClase(leidas(elegida), ambito);
    };
    factores = subconjuntos(sueltas).find(valen) ?? new Set();
  }
  // y = 2m beside x + y = 3 speaks of numbers
  if (!claras && !cuadra(leidas(elegida)) && !sonDeClase(leidas(elegida), ambito)) return sinUnidades;
  const comoUnidad = dudosos
    .filter((g) => !elegida.has(g) && g.nombres.length === 1)
    .flatMap((g) => g.nombres)
    // who gives V = 12 V knows which is which
    .filter((n) => !propias.has(n));
  return {
    ecuaciones: leidas(elegida),
    lecturas: [...new Set(comoUnidad)].map(
      (n) =>
        `«${n}» detrás de un número se ha leído como unidad (${nombreUnidad(n)}), y en los demás sitios como letra.`,
    ),
  };
}
