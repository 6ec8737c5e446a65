import {
  acceptCompletion,
  autocompletion,
  type Completion,
  CompletionContext,
  type CompletionResult,
  completionStatus,
  insertCompletionText,
  snippetCompletion,
} from '@codemirror/autocomplete';
import { syntaxTree } from '@codemirror/language';
import type { Extension } from '@codemirror/state';
import type { Command } from '@codemirror/view';
import type { EntradaPy } from '../../../../datos/catalogo-python';
import type { ClasePy, Contestaciones } from '../../../../math/algebra/sympy/celdas/tipos';
import type { CeldaDelEditor } from '../../tipos';
import { catalogo, conAlias } from './catalogo';
import { type ClaseNombre, nombresDelTexto, variablesDeHoja } from './nombres';
import { enSitio, hayPython, pregunta } from './pregunta';
import { type Parrafo, rico } from './rico';

const PALABRA = /[\p{L}\p{N}_]*$/u;
const TRAS_PUNTO = /([\p{L}_][\p{L}\p{N}_]*)\s*\.\s*[\p{L}\p{N}_]*$/u;
const SIGUE = /^[\p{L}\p{N}_]*$/u;
const SIN_AYUDA = new Set(['Comment', 'String', 'FormatString']);

/** Python's kinds → those of the list, and how people call them. */
export const CLASES: Record<ClasePy, [clase: string, es: string]> = {
  function: ['function', 'función'],
  class: ['class', 'clase'],
  module: ['namespace', 'módulo'],
  keyword: ['keyword', 'palabra de Python'],
  property: ['property', 'propiedad'],
  param: ['variable', 'parámetro'],
  instance: ['variable', 'valor'],
  statement: ['variable', 'variable'],
  path: ['text', 'fichero'],
};

const DE_LA_CELDA: Record<ClaseNombre, [clase: string, es: string]> = {
  funcion: ['function', 'función de esta celda'],
  modulo: ['namespace', 'módulo importado aquí'],
  variable: ['variable', 'de esta celda'],
};

/** What stands first among equally good matches: the digit of its group, and the name. */
const orden = (grupo: number, label: string): Pick<Completion, 'sortText' | 'boost'> => ({
  sortText: `${grupo}${label}`,
  boost: -grupo,
});

const opcion = (grupo: number, label: string, type: string, detail: string, ...doc: Parrafo[]): Completion => ({
  label,
  type,
  detail,
  ...orden(grupo, label),
  ...(doc.length > 0 && { info: () => rico(...doc) }),
});

/** An entry of the catalogue, with the module's name as the program writes it. */
function sugerencia(e: EntradaPy, grupo: number, alias?: string): Completion {
  const firma = conAlias(e.f, alias);
  const ejemplo = e.ej && { codigo: conAlias(e.ej, alias) };
  return opcion(grupo, e.n, firma.includes('(') ? 'function' : 'constant', firma, e.d, ejemplo);
}

const deModulos = (): Completion[] =>
  Object.entries(catalogo().MODULOS).map(([alias, { importa, nombre }]) =>
    opcion(2, alias, 'namespace', importa, `${nombre}. Escribe «${alias}.» y salen sus funciones.`),
  );

/** A template's text as the list shows it: with its words in place of the stops. */
const muestra = (c: string): string => c.replace(/\$\{\d+:([^{}]*)\}/g, '$1').replace(/\$0/g, '');

const dePlantillas = (): Completion[] =>
  catalogo().PLANTILLAS.map(({ n, t, c }) =>
    snippetCompletion(c.replace(/\$0/g, '#{}'), opcion(0, n, 'text', t, t, { codigo: muestra(c) })),
  );

const deLaCelda = (texto: string): Completion[] =>
  [...nombresDelTexto(texto)]
    .filter(([n]) => !Object.hasOwn(catalogo().MODULOS, n))
    .map(([n, clase]) => opcion(1, n, ...DE_LA_CELDA[clase]));

const deLaHoja = (celda: CeldaDelEditor): Completion[] =>
  variablesDeHoja(celda).map(({ n, valor, unidad }) => {
    const si = unidad && ` en unidades del SI (${unidad})`;
    const doc = `Variable de la hoja, definida más arriba. La celda la recibe como número${si}; su unidad está en \`unidades["${n}"]\`.`;
    return opcion(0, n, 'variable', `de la hoja · ${valor}`, doc);
  });

/** What the editor proposes by itself; after a dot, only what the catalogue knows of that module. */
function sugerenciasCatalogo(antes: string, texto: string, celda: CeldaDelEditor): Completion[] {
  const alias = TRAS_PUNTO.exec(antes)?.[1];
  if (alias !== undefined)
    return catalogo()
      .miembrosDe(alias)
      .map((e) => sugerencia(e, 1, alias));
  return [
    ...deModulos(),
    ...catalogo().BUILTINS.map((e) => sugerencia(e, 3)),
    ...catalogo().PALABRAS.map((n) => opcion(5, n, 'keyword', '')),
    ...dePlantillas(),
    ...deLaCelda(texto),
    ...deLaHoja(celda),
  ];
}

interface Sitio {
  from: number;
  palabra: string;
  antes: string;
}

/** Where a name is being written, when a list belongs there. */
function sitio({ state, pos, explicit }: CompletionContext): Sitio | null {
  const linea = state.doc.lineAt(pos);
  const antes = linea.text.slice(0, pos - linea.from);
  const palabra = PALABRA.exec(antes)![0];
  if (!explicit && palabra === '' && !/[\p{L}\p{N}_)\]]\.$/u.test(antes)) return null;
  if (/^\p{N}/u.test(palabra) || /\\$/.test(antes.slice(0, antes.length - palabra.length))) return null;
  for (let n = syntaxTree(state).resolveInner(pos, -1); n.parent; n = n.parent) {
    // inside the braces of f"…" there is code again
    if (n.name === 'FormatReplacement') break;
    if (SIN_AYUDA.has(n.name)) return null;
  }
  return { from: pos - palabra.length, palabra, antes };
}

/** One thing twice in the list helps nobody: the first stays. */
function sinRepetir(opciones: Completion[]): Completion[] {
  const vistas = new Set<string>();
  return opciones.filter(({ label }) => !vistas.has(label) && vistas.add(label));
}

async function detalle(celda: CompletionContext, nombre: string): Promise<HTMLElement | null> {
  const r = await pregunta({ tipo: 'detalle', nombre, ...enSitio(celda.state, celda.pos) }, 3000);
  return r && (r.firma || r.doc) ? rico(r.firma && `**${r.firma}**`, r.doc && { codigo: r.doc }) : null;
}

function dePython(c: CompletionContext, hallados: Contestaciones['completar'], yaEstan: Set<string>): Completion[] {
  const { palabra } = sitio(c) ?? { palabra: '' };
  return hallados
    .filter(({ n }) => !yaEstan.has(n) && !n.startsWith('_torv') && (!n.startsWith('_') || palabra.startsWith('_')))
    .map(({ n, t, m }) => {
      const [clase, es] = CLASES[t] ?? ['variable', t];
      return { label: n, type: clase, detail: m ? `${es} · ${m}` : es, ...orden(4, n), info: () => detalle(c, n) };
    });
}

/** What the editor knows without asking Python. */
function local(celda: CeldaDelEditor, c: CompletionContext): CompletionResult | null {
  const s = sitio(c);
  if (!s) return null;
  const options = sugerenciasCatalogo(s.antes, c.state.doc.toString(), celda).toSorted(porGrupo);
  return { from: s.from, options: sinRepetir(options), validFor: SIGUE };
}

/**
 * Takes what the list offers. The list waits for a pause in typing, and after each letter once more: who types on takes
 * what it would offer then.
 */
export const toma =
  (celda: CeldaDelEditor): Command =>
  (view) => {
    if (acceptCompletion(view)) return true;
    const { state } = view;
    const { head } = state.selection.main;
    const hay = completionStatus(state) && local(celda, new CompletionContext(state, head, false));
    if (!hay) return false;
    const palabra = state.sliceDoc(hay.from, head);
    const dada =
      hay.options.find(({ label }) => label === palabra) ?? hay.options.find(({ label }) => label.startsWith(palabra));
    if (!dada) return false;
    if (typeof dada.apply === 'function') dada.apply(view, dada, hay.from, head);
    else view.dispatch(insertCompletionText(state, dada.label, hay.from, head));
    return true;
  };

/** The completion list: what the editor knows at once, and what Python adds a moment later. */
export function completa(celda: CeldaDelEditor): Extension {
  const python = async (c: CompletionContext): Promise<CompletionResult | null> => {
    const s = sitio(c);
    if (!s || !hayPython()) return null;
    const hallados = await pregunta({ tipo: 'completar', ...enSitio(c.state, c.pos) });
    if (!hallados || hallados.length === 0 || c.aborted) return null;
    const yaEstan = new Set(local(celda, c)?.options.map((o) => o.label));
    return { from: s.from, options: dePython(c, hallados, yaEstan), validFor: SIGUE };
  };
  return autocompletion({
    override: [(c) => local(celda, c), python],
    defaultKeymap: false,
    icons: false,
    maxRenderedOptions: 120,
  });
}

const porGrupo = (a: Completion, b: Completion): number => (a.sortText ?? '').localeCompare(b.sortText ?? '');
