// Checks that imports point one way: none upward, no cycle, no file outside the layers.
import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, normalize, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import ts from 'typescript';

// Each folder imports only from those before it.
const CAPAS = [
  'torv.ts',
  'css',
  'kits',
  'datos',
  'core',
  'math',
  'regions',
  'labs',
  'ui',
  'video',
  'workers',
  'arranque',
];
// Files that stand directly in core build on its folders and serve what comes after them.
const CAPAS_CORE = ['comun', 'unidades', 'lenguaje', 'numerico', 'evaluador', 'grafo', 'documento', 'hoja', 'ajenos'];

const ENTRADAS = [
  'arranque/inicio.ts',
  'arranque/cargador.ts',
  'arranque/index.ts',
  'workers/sw.ts',
  'ui/visor-geogebra/index.ts',
];

// Found by their place: `regions/tarjetas.ts` takes each folder with a card.
const POR_SITIO = /^regions\/[^/]+\/(index|tarjeta)\.ts$/;

const EXTENSIONES = ['', '.ts', '/index.ts', '.d.ts'];

/** Where a file stands: its layer and, inside core, its folder there. -1 when it has no place. */
function lugar(ruta) {
  const [capa, dentro, ...resto] = ruta.split('/');
  const nucleo = capa === 'core' && resto.length ? CAPAS_CORE.indexOf(dentro) : CAPAS_CORE.length;
  return { capa: nucleo < 0 ? -1 : CAPAS.indexOf(capa), nucleo };
}

/** The imports of a source: what, whether only its types, whether only when asked for. */
function importaciones(ruta, texto) {
  const lista = [];
  const anota = (nodo, soloTipo, aplazada) => {
    if (nodo && ts.isStringLiteralLike(nodo) && nodo.text.startsWith('.')) {
      lista.push({ de: nodo.text.replace(/\?.*$/, ''), soloTipo, aplazada });
    }
  };
  const visita = (nodo) => {
    if (ts.isImportDeclaration(nodo)) anota(nodo.moduleSpecifier, !!nodo.importClause?.isTypeOnly, false);
    else if (ts.isExportDeclaration(nodo)) anota(nodo.moduleSpecifier, nodo.isTypeOnly, false);
    else if (ts.isImportTypeNode(nodo)) anota(nodo.argument.literal, true, false);
    else if (ts.isCallExpression(nodo) && nodo.expression.kind === ts.SyntaxKind.ImportKeyword) {
      anota(nodo.arguments[0], false, true);
    }
    ts.forEachChild(nodo, visita);
  };
  visita(ts.createSourceFile(ruta, texto, ts.ScriptTarget.Latest, false));
  return lista;
}

function haciaArriba(desde, hasta, soloTipo) {
  if (desde.capa !== hasta.capa) return hasta.capa > desde.capa;
  return !soloTipo && hasta.nucleo > desde.nucleo;
}

/** The cycles among the imports that run when a module loads, each as the list of its files. */
function ciclos(grafo) {
  const hallados = [];
  const estado = new Map();
  const recorre = (ruta, camino) => {
    estado.set(ruta, 'abierta');
    for (const otra of grafo.get(ruta) ?? []) {
      if (estado.get(otra) === 'abierta') hallados.push([...camino.slice(camino.indexOf(otra)), otra]);
      else if (!estado.has(otra)) recorre(otra, [...camino, otra]);
    }
    estado.set(ruta, 'cerrada');
  };
  for (const ruta of grafo.keys()) if (!estado.has(ruta)) recorre(ruta, [ruta]);
  return hallados;
}

/** The file of the tree that an import names, or its bare path when there is none. */
function destino(fuentes, ruta, de) {
  const base = normalize(join(dirname(ruta), de)).replaceAll('\\', '/');
  return EXTENSIONES.map((extension) => base + extension).find((candidata) => fuentes.has(candidata)) ?? base;
}

/** The faults of a tree of sources, given as path → text, in words. */
export function revisa(fuentes) {
  const faltas = [];
  const grafo = new Map();
  for (const [ruta, texto] of fuentes) {
    const desde = lugar(ruta);
    if (desde.capa < 0) {
      faltas.push(`${ruta}: no pertenece a ninguna capa`);
      continue;
    }
    const vecinas = [];
    for (const { de, soloTipo, aplazada } of importaciones(ruta, texto)) {
      const otra = destino(fuentes, ruta, de);
      const hasta = lugar(otra);
      if (hasta.capa >= 0 && haciaArriba(desde, hasta, soloTipo)) {
        faltas.push(`${ruta}: importa hacia arriba, de ${otra}`);
      }
      if (!soloTipo && !aplazada && fuentes.has(otra)) vecinas.push(otra);
    }
    grafo.set(ruta, vecinas);
  }
  for (const ciclo of ciclos(grafo)) faltas.push(`ciclo: ${ciclo.join(' → ')}`);
  return faltas;
}

/** The files that no entry of the program reaches: not written into its list yet, or left over. */
export function sinCargar(fuentes) {
  const alcanzadas = new Set([...fuentes.keys()].filter((ruta) => ENTRADAS.includes(ruta) || POR_SITIO.test(ruta)));
  for (const ruta of alcanzadas) {
    for (const { de } of importaciones(ruta, fuentes.get(ruta))) {
      const otra = destino(fuentes, ruta, de);
      if (fuentes.has(otra)) alcanzadas.add(otra);
    }
  }
  return [...fuentes.keys()].filter((ruta) => !alcanzadas.has(ruta) && !ruta.endsWith('.d.ts'));
}

function fuentesDe(carpeta) {
  const rutas = readdirSync(carpeta, { recursive: true }).map((ruta) => ruta.replaceAll('\\', '/'));
  const propias = rutas.filter((ruta) => /\.ts$/.test(ruta) && !/\.(test|prueba)\.ts$/.test(ruta)).sort();
  return new Map(propias.map((ruta) => [ruta, readFileSync(join(carpeta, ruta), 'utf8')]));
}

if (import.meta.url === pathToFileURL(process.argv[1]).href) {
  const fuentes = fuentesDe(resolve(import.meta.dirname, '../src'));
  const faltas = revisa(fuentes);
  console.log(faltas.length ? faltas.join('\n') : `${fuentes.size} archivos en orden`);
  const sueltos = sinCargar(fuentes);
  if (sueltos.length) console.log(`\nLa página no carga:\n${sueltos.join('\n')}`);
  process.exitCode = faltas.length || !fuentes.size ? 1 : 0;
}
