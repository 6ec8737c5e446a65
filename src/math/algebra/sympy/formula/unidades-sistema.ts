import type { Ambito } from '../../../../core/evaluador/contexto';
import { SIN_PREFIJO_CORRIENTES } from '../../../../core/evaluador/corrientes';
import { nombreUnidad } from '../../../../core/evaluador/unidad';
import { recorre } from '../../../../core/lenguaje/arbol';
import type { Nodo, NodoCmp } from '../../../../core/lenguaje/tipos';
import { pela } from '../tareas/derivadas';
import { SIN_DUDA } from '../texto/pegadas';
import { marca, trasNumeros } from './medida';
import { queMiden } from './miden';

/** One number with what stands behind it: the m of 5 m, the m and s of 9.8 m/s². */
interface Grupo {
  nodos: Nodo[];
  nombres: string[];
  /** It is all that stands on its side of the equation: h = 5 m. */
  entero: boolean;
}

/** Letters that a class writes behind a number as units. */
const DE_CLASE = /^(?:[AJKLNVWCgmsh]|Omega|min)$/;

const nombresEn = (nodo: Nodo, fuera: ReadonlySet<Nodo>): string[] => {
  const nombres: string[] = [];
  recorre(nodo, (n) => void (n.type === 'id' && !n.unitHint && !fuera.has(n) && nombres.push(n.name)));
  return nombres;
};

function gruposDe(ecuacion: NodoCmp): Grupo[] {
  const porNumero = new Map<Nodo, Nodo[]>();
  const detras = trasNumeros(ecuacion);
  for (const [n, numero] of detras) porNumero.set(numero, [...(porNumero.get(numero) ?? []), n]);
  const todos = new Set(detras.keys());
  return [...porNumero.values()].map((nodos) => {
    const lado = [ecuacion.left, ecuacion.right].find((l) => {
      let esta = false;
      recorre(l, (n) => void (esta ||= n === nodos[0]));
      return esta;
    })!;
    const arriba = pela(lado);
    const suma = arriba.type === 'bin' && (arriba.op === '+' || arriba.op === '-');
    return {
      nodos,
      nombres: nodos.flatMap((n) => (n.type === 'id' ? [n.name] : [])),
      entero: !suma && nombresEn(lado, todos).length === 0,
    };
  });
}

const esClara = (n: Nodo): boolean =>
  n.type === 'id' &&
  (n.unitHint === true || SIN_DUDA.test(n.name) || (n.name.length > 1 && SIN_PREFIJO_CORRIENTES.has(n.name)));

/** More doubts than these are left as they are. */
const DUDAS = 6;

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
  const grupos = ecuaciones.map(gruposDe);
  const detras = new Set(grupos.flat().flatMap((g) => g.nodos));
  const letras = new Set([...pedidas, ...ecuaciones.flatMap((e) => nombresEn(e, detras))]);
  const esLetra = (n: string): boolean => letras.has(n);
  const sueltos = grupos.flat();
  const claras =
    sueltos.some(({ nodos }) => nodos.some(esClara)) ||
    ecuaciones.some((e) => {
      let escrita = false;
      recorre(e, (n) => void (escrita ||= n.type === 'id' && n.unitHint === true));
      return escrita;
    });
  const deClase = sueltos.some(
    ({ nombres, entero }) => entero && nombres.every((n) => DE_CLASE.test(n) && !esLetra(n)),
  );
  const sinUnidades = { ecuaciones: [...ecuaciones], lecturas: [] };
  if (!claras && !deClase) return sinUnidades;

  const dudosos = sueltos.filter((g) => !g.nodos.some(esClara) && g.nombres.some(esLetra));
  const unidades = (letrasSon: ReadonlySet<Grupo>): Set<Nodo> =>
    new Set(sueltos.filter((g) => !letrasSon.has(g)).flatMap((g) => g.nodos));
  const leidas = (letrasSon: ReadonlySet<Grupo>): NodoCmp[] => {
    const son = unidades(letrasSon);
    return ecuaciones.map((e) => marca(e, son) as NodoCmp);
  };
  const cuadra = (candidatas: NodoCmp[]): boolean => {
    const nombres = [...new Set(candidatas.flatMap((e) => nombresEn(e, new Set())))];
    const sinValor = nombres.filter((n) => letras.has(n) && (pedidas.includes(n) || ambito.get(n) === undefined));
    return queMiden(candidatas, sinValor, ambito, []) !== null;
  };
  // 5 m is a length where it is all that is said, and a compound unit is one wherever some of it is no letter
  const primera = new Set(dudosos.filter((g) => !g.entero && g.nombres.every(esLetra)));
  let elegida: ReadonlySet<Grupo> = primera;
  if (dudosos.length > 0 && dudosos.length <= DUDAS && !cuadra(leidas(primera))) {
    const otras = Array.from(
      { length: 2 ** dudosos.length },
      (_, k) => new Set(dudosos.filter((__, i) => k & (1 << i))),
    );
    elegida = otras.find((o) => cuadra(leidas(o))) ?? primera;
  }
  // y = 2m beside x + y = 3 speaks of numbers
  if (!claras && !cuadra(leidas(elegida))) return sinUnidades;
  const comoUnidad = dudosos.filter((g) => !elegida.has(g) && g.nombres.length === 1).flatMap((g) => g.nombres);
  return {
    ecuaciones: leidas(elegida),
    lecturas: [...new Set(comoUnidad)].map(
      (n) =>
        `«${n}» detrás de un número se ha leído como unidad (${nombreUnidad(n)}), y en los demás sitios como letra.`,
    ),
  };
}
