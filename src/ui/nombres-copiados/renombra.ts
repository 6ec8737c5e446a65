import type { Documento, Region } from '../../core/documento/tipos';
import { CONST_FIS } from '../../core/evaluador/constantes';
import { nombreUnico } from '../../core/grafo/nombres';
import { BUILTIN_FUNCTIONS } from '../../core/lenguaje/funciones';
import { isUnit } from '../../core/unidades/registro';
import { redondeaTex } from '../../kits/campo';
import { conSubindices, type Subindices } from './texto';

/** Where records keep names and formulas; what else they hold is the user's prose or somebody else's file. */
const CLAVES = new Set(
  (
    'latex tex txt given find cells expr expr2 values desde hasta paso valor coef name name2 nombre hoja ' +
    'x y r f prueba datos args traces items ramas columns prog cuerpo sino otro casos vectores operaciones enlaces publica'
  ).split(' '),
);
const EN_LATEX = new Set(['latex', 'tex', 'given']);

type Cambia = (texto: string, latex?: boolean) => string;

/** The value with its formulas changed; the same one when nothing in it changes. */
function recorre(v: unknown, clave: string, cambia: Cambia): unknown {
  if (typeof v === 'string') return cambia(v, EN_LATEX.has(clave) || undefined);
  if (Array.isArray(v)) {
    const otro = v.map((x) => recorre(x, clave, cambia));
    return otro.some((x, i) => x !== v[i]) ? otro : v;
  }
  if (typeof v !== 'object' || v === null) return v;
  let cambio = false;
  const otro = Object.fromEntries(
    Object.entries(v).map(([k, x]) => {
      const y = CLAVES.has(k) ? recorre(x, k, cambia) : x;
      cambio ||= y !== x;
      return [k, y];
    }),
  );
  return cambio ? otro : v;
}

/** The text with the formulas of its live values changed. */
function conVivos(html: string, cambia: Cambia): string {
  const caja = document.createElement('template');
  caja.innerHTML = html;
  for (const { dataset } of caja.content.querySelectorAll<HTMLElement>('[data-expr]'))
    dataset.expr = cambia(dataset.expr!);
  return caja.innerHTML;
}

/** Formulas that stand among other things: what a text, a circuit and a program in Python read of the sheet. */
function deOtros({ html, piezas, code }: Region['data'], cambia: Cambia, leidos: Subindices): Record<string, unknown> {
  if (typeof html === 'string') return { html: conVivos(html, cambia) };
  if (Array.isArray(piezas)) return { piezas: piezas.map((p) => ({ ...p, valor: cambia(p.valor) })) };
  // within the program the name stays
  const suyos = [...leidos].map(([n, sub]) => `${n} = ${n.split('_')[0]}_${sub}\n`);
  return typeof code === 'string' ? { code: suyos.join('') + code } : {};
}

/** A subscript that makes the name one that nobody uses: of F_1 the next number, of m the 2. */
function subindiceLibre(nombre: string, tomados: Set<string>): string {
  const [, raiz = nombre, sub = ''] = /^([^_]+)_(.+)$/.exec(nombre) ?? [];
  const [, letras = '', cifras = ''] = /^(.*?)(\d*)$/.exec(sub) ?? [];
  let k = Number(cifras || 1) + 1;
  while (tomados.has(`${raiz}_${letras}${k}`)) k++;
  tomados.add(`${raiz}_${letras}${k}`);
  return `${letras}${k}`;
}

function tomados({ graph }: Documento): Set<string> {
  const nombres = [...graph.nodes.values()].flatMap((n) =>
    [n.writes ?? [], ...n.reads, ...n.funcs, ...n.posibles].flat(),
  );
  return new Set([...nombres, ...CONST_FIS.map(([n]) => n)].map(nombreUnico));
}

/** The region with the new subscripts: what has to change in its record. */
function parcheDe(r: Region, nuevos: Subindices, suyas: ReadonlySet<string>): Record<string, unknown> {
  const { graph } = r.doc;
  const nodo = graph.nodes.get(r.id);
  if (!nodo) return {};
  const escritos = [nodo.writes ?? []].flat();
  const leidos = new Set([...nodo.reads, ...nodo.funcs, ...nodo.posibles]);
  const deCopia = (n: string): boolean => suyas.has(graph._resuelve(n, r.order(), r.id).nodo?.id ?? '');
  const mios = new Map([...nuevos].filter(([n]) => escritos.includes(n) || (leidos.has(n) && deCopia(n))));
  if (mios.size === 0) return {};
  // upright letters are units: the mass m is renamed, and «5 m» stays five metres. The g of P = m·g waits for its value
  const unidades = new Set(r.lastResult?.error ? [] : (r as Region & { rectas?(): string[] }).rectas?.());
  // «ma» is the product m·a unless somebody defines it
  const esPalabra = (t: string): boolean =>
    unidades.has(t) ||
    graph.esVariable(t) ||
    graph.isFunction(t) ||
    BUILTIN_FUNCTIONS.has(t) ||
    (isUnit(t) && ![...t].every((letra) => leidos.has(letra)));
  const cambia: Cambia = (t, latex) => conSubindices(latex ? redondeaTex(t, unidades) : t, mios, esPalabra, latex);
  const parche = Object.entries(r.data).flatMap(([k, v]) => {
    const otro = CLAVES.has(k) ? recorre(v, k, cambia) : v;
    return otro === v ? [] : [[k, otro]];
  });
  const deFuera = new Map([...mios].filter(([n]) => !escritos.includes(n)));
  return { ...Object.fromEntries(parche), ...deOtros(r.data, cambia, deFuera) };
}

/** Gives these names of copies free ones, wherever a copy means them: what was copied together goes on belonging together. */
export function daOtrosNombres(doc: Documento, copias: readonly string[], nombres: readonly string[]): void {
  const usados = tomados(doc);
  const nuevos = new Map([...new Set(nombres.map(nombreUnico))].map((n) => [n, subindiceLibre(n, usados)]));
  const regiones = copias.flatMap((id) => doc.regions.get(id) ?? []);
  const suyas = new Set(copias);
  // all are read before the first one changes
  const parches = regiones.map((r) => [r, parcheDe(r, nuevos, suyas)] as const);
  for (const [r, parche] of parches) {
    if (Object.keys(parche).length > 0) r.commit({ ...parche, ...('palabras' in r.data && { palabras: undefined }) });
  }
}
