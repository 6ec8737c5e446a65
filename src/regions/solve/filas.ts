import { soloUnidades } from '../../core/evaluador/corrientes';
import { conHijos } from '../../core/lenguaje/arbol';
import { nombresLibres } from '../../core/lenguaje/libres';
import type { Nodo, NodoCmp } from '../../core/lenguaje/tipos';
import { pela } from '../../math/algebra/sympy/tareas/derivadas';
import { nodoDe } from '../../math/algebra/sympy/texto/aPython';
import { leeFormula } from '../math/lecturas/lectura';

/** What one row of «Dado» says. */
export interface Fila {
  ecuaciones: NodoCmp[];
  /** «v = ?» and «v =» ask for a letter. */
  pregunta?: string;
  /** How it was read, where there are two ways. */
  notas: string[];
}

const HUECO = /\\placeholder(?:\[[^\]]*\])?\{[^{}]*\}|[?¿]/g;
const PREGUNTA = /^([^=]+)=(?:\\[,;: ]|\s)*$/;

const sobreCero = (nodo: Nodo): NodoCmp => ({
  type: 'cmp',
  op: '=',
  left: nodo,
  right: { type: 'num', value: 0, text: '0' },
});

const esNumero = (n: Nodo): boolean => nombresLibres(n).letras.size === 0;
const conPista = (n: Nodo): Nodo => (n.type === 'id' ? { ...n, unitHint: true } : conHijos(n, conPista));

/** «v (m/s) = 20»: behind a name and in parentheses stands the unit of the number. In v(t) = 20 the t is none. */
function conSuUnidad(e: NodoCmp): NodoCmp {
  const { left, right } = e;
  if (e.op !== '=' || left.type !== 'bin' || !left.implicit || left.left.type !== 'id') return e;
  if (left.right.type !== 'group' || !esNumero(right)) return e;
  const unidad = pela(left.right);
  const entre = soloUnidades(unidad, []);
  if (entre === null || /^[txyz]$/.test(entre)) return e;
  return {
    ...e,
    left: left.left,
    right: { type: 'bin', op: '*', left: right, right: conPista(left.right), implicit: true },
  };
}

/** «T (K) =» asks for T. */
function sinUnidad(n: Nodo): Nodo {
  const conUnidad = n.type === 'bin' && n.implicit && n.left.type === 'id' && n.right.type === 'group';
  return conUnidad && soloUnidades(pela(n.right), []) !== null ? n.left : n;
}

/** A number with a blank behind it, and nothing else than letters, powers and a line: «20 m», «10 m/s²». */
const DATO = /=\s*-?\d(?:\d|\.|\{,\})*(?:\\cdot\s*10\^(?:\d|\{-?\d+\}))?\\,(?:\\frac|[\s{}^\d/]|[a-zA-Z])+$/;
/** What a class writes behind a number as its unit; 3 a may be years, and is not. */
const DE_CLASE = /^(?:[AJKNVWCTLgmsh]|min)$/;

/** A whole side such as «50 m» or «12 cm²». */
const MEDIDA = /^-?\d(?:\d|\.|\{,\})*\\,\s*([a-zA-Z]+)(?:\^(?:\d|\{-?\d\}))?$/;

/** «50 m = v·t»: its blank tells that the side beside the letters is a measure. */
function conLadoMedido(e: NodoCmp, latex: string): NodoCmp {
  const lados = latex.split('=');
  for (const [escrito, lado, otro] of [
    [lados[0], 'left', e.right],
    [lados[1], 'right', e.left],
  ] as const) {
    const unidad = lados.length === 2 ? (MEDIDA.exec(escrito!.trim())?.[1] ?? '') : '';
    const { letras } = nombresLibres(otro);
    if (DE_CLASE.test(unidad) && letras.size > 1 && !letras.has(unidad)) return { ...e, [lado]: conPista(e[lado]) };
  }
  return e;
}

/** Who types the blank of «h = 20 m» means metres, whatever else is called m. */
function conUnidadAparte(e: NodoCmp, latex: string): NodoCmp {
  const letras = [...nombresLibres(e.right).letras];
  const esDato = DATO.test(latex) && pela(e.left).type === 'id' && letras.every((l) => DE_CLASE.test(l));
  return esDato && letras.length > 0 ? { ...e, right: conPista(e.right) } : conLadoMedido(e, latex);
}

const ESCALA: Readonly<Record<string, string>> = { degC: 'deltaC', degF: 'deltaF' };

/** ΔT = 60 °C is a difference of degrees, and no point of the scale. */
function conDiferencias(e: NodoCmp, notas: string[]): NodoCmp {
  const [letra, lado] =
    pela(e.left).type === 'id' ? [pela(e.left), 'right' as const] : [pela(e.right), 'left' as const];
  if (letra.type !== 'id' || !/^(?:Delta|Δ)/.test(letra.name) || !esNumero(e[lado])) return e;
  let hay = false;
  const va = (n: Nodo): Nodo => {
    if (n.type !== 'id' || !Object.hasOwn(ESCALA, n.name)) return conHijos(n, va);
    hay = true;
    return { ...n, name: ESCALA[n.name]!, unitHint: true };
  };
  const leida = { ...e, [lado]: va(e[lado]) };
  if (hay)
    notas.push(
      `«${letra.name.replace(/^Delta/, 'Δ')}» se ha leído como una diferencia de grados, no como una temperatura.`,
    );
  return hay ? leida : e;
}

const NOMBRE = /^\\?[a-zA-Z]+\s?(?:_(?:\w|\{[^{}]*\}))?$/;

/** F = m·a = 20 says that F = m·a and that m·a = 20. */
function encadenadas(latex: string): string[] | null {
  const lados = latex.split('=').map((l) => l.trim());
  if (
    lados.length < 3 ||
    !NOMBRE.test(lados[0]!) ||
    lados.some((l) => !l) ||
    /[<>,;:]|\\[lg]eq?(?![a-z])/.test(latex.replaceAll('{,}', ''))
  )
    return null;
  return lados.slice(1).map((l, i) => `${lados[i]}=${l}`);
}

/** Reads a row; throws in words for the user. */
export function leeFila(latex: string, esFuncion: (nombre: string) => boolean): Fila {
  const limpia = latex.replace(HUECO, '').trim();
  const preguntada = PREGUNTA.exec(limpia)?.[1];
  const nombre = preguntada && leeFormula(preguntada, esFuncion).sentencia;
  const preguntado = nombre && nombre.type !== 'empty' && pela(nodoDe(nombre)!);
  const sola = preguntado && sinUnidad(preguntado);
  if (sola && sola.type === 'id') return { ecuaciones: [], pregunta: sola.name, notas: [] };

  const { sentencia, error } = leeFormula(limpia, esFuncion);
  if (error !== null) {
    const partes = encadenadas(limpia.replace(/=$/, ''));
    if (!partes) throw new Error(error);
    const filas = partes.map((p) => leeFila(p, esFuncion));
    return { ecuaciones: filas.flatMap((f) => f.ecuaciones), notas: filas.flatMap((f) => f.notas) };
  }
  if (sentencia.type === 'empty') return { ecuaciones: [], notas: [] };
  if (sentencia.type === 'define') {
    throw new Error('aquí va una ecuación con «=», no una definición con «:=».');
  }
  const leido = nodoDe(sentencia);
  if (!leido) throw new Error('no la entiendo como ecuación.');
  const varias = leido.type === 'call' && leido.name === 'resolver' ? leido.args.map(pela) : [leido];
  const notas: string[] = [];
  const ecuaciones = varias
    .map((n) => (n.type === 'cmp' ? n : sobreCero(n)))
    .map((e) => conDiferencias(conSuUnidad(varias.length === 1 ? conUnidadAparte(e, limpia) : e), notas));
  return { ecuaciones, notas };
}
