/*
 * Builds the truth table of a proposition, with its verdict and an optional comparison with a
 * second one. Conjuntos does the parsing and evaluation; the code here turns its answer into
 * header texts, cells and chips. The small formatters for truth values, cells, assignments and
 * headers are exported.
 */
import { Conjuntos } from '../../math/algebra/conjuntos';
import type { CeldaLab, ChipLab, ResultadoLab } from '../../regions/lab';
import type { ConjuntosLab } from '.';
import { logTex } from './escribe';

export const VF = (v: boolean): 'V' | 'F' => (v ? 'V' : 'F');
/**
 * These two objects are shared by every cell that celda returns, so changing one in place would
 * change all cells with that value.
 */
const [CIERTA, FALSA]: CeldaLab[] = [
  { txt: 'V', clase: 'v' },
  { txt: 'F', clase: 'f' },
];
export const celda = (v: boolean): CeldaLab => (v ? CIERTA! : FALSA!);

/** «p = V, q = F» */
export const asigna = (vars: readonly string[], valores: Readonly<Record<string, boolean>>): string =>
  vars.map((v) => `${v} = ${VF(valores[v] ?? false)}`).join(', ');

/**
 * The keys must be the names that tablaVerdad gives in `clase`, since logica looks up the chip
 * style and the explanation by them.
 */
const CLASES = {
  tautología: ['ok', 'Verdadera en todas las filas: es una ley lógica, vale digan lo que digan las variables.'],
  contradicción: ['bad', 'Falsa en todas las filas: no hay manera de que sea verdadera.'],
  contingencia: ['warn', 'Verdadera en unas filas y falsa en otras: depende de los valores de las variables.'],
} as const;

function compara(prop: string, otra: string): ChipLab {
  // The assignment in the message comes from the counterexample, and asigna writes a variable
  // without a value as F.
  const { iguales, contraejemplo, vars } = Conjuntos.equivalentes(prop, otra);
  if (iguales) return { rot: 'comparación', txt: `equivalente a «${otra}» (misma tabla)`, clase: 'ok' };
  const donde = contraejemplo ? ` (difieren cuando ${asigna(vars, contraejemplo)})` : '';
  return { rot: 'comparación', txt: `NO equivalente a «${otra}»${donde}`, clase: 'bad' };
}

const pegado = (t: string): string => t.replaceAll(' ', '\u00a0');

/** Short propositions over a column stay in one line. */
const UNA_LINEA = 9;
/**
 * A text of up to nine characters, such as p ∧ q, never breaks. A longer one such as (p ∧ q) → r,
 * with eleven, can break around the arrow but not inside its innermost parentheses.
 */
export const cabecera = (t: string): string => (t.length > UNA_LINEA ? t.replace(/\([^()]*\)/g, pegado) : pegado(t));

/** The truth table of a proposition. */
export function logica(lab: ConjuntosLab): ResultadoLab {
  const prop = lab.val('prop').trim();
  if (!prop) throw new Error('Escribe una proposición, por ejemplo (p ∧ q) → r.');
  const t = Conjuntos.tablaVerdad(prop, { pasos: lab.val('pasos') === '1' });
  // the last column is the proposition itself
  const columnas = (t.columnas ?? []).filter((c) => c.texto !== t.texto);
  const [clase, porque] = CLASES[t.clase];
  // Left blank, the second proposition adds no chip at all, instead of being compared as an empty
  // formula.
  const otra = lab.val('prop2').trim();
  return {
    tabla: {
      dadas: t.vars.map((_, j) => j),
      cab: [...t.vars, ...columnas.map((c) => c.texto), t.texto].map(cabecera),
      filas: t.filas.map((f, i) => [...f.valores, ...columnas.map((c) => c.valores[i]!), f.r].map(celda)),
    },
    resultados: [
      { rot: 'proposición', dado: true, tex: logTex(t.texto), copia: t.texto },
      { rot: 'veredicto', txt: `${t.clase} (${t.ciertas} de ${t.total} filas verdaderas)`, clase },
      ...(otra ? [compara(prop, otra)] : []),
    ],
    pasos: [{ txt: porque }],
    nota: 'Las columnas intermedias enseñan el trabajo: cada conectivo se evalúa de dentro hacia fuera. La última columna es la proposición completa.',
  };
}
