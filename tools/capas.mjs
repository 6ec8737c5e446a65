// Checks that imports point one way: none upward, no cycle, no file outside the layers, and none left to the registry
// that could simply stand there.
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

// What it leads to is there before anything else.
const NECESARIOS = 'arranque/necesarios.ts';

// Found by their place: `regions/tarjetas.ts` takes each folder with a card.
const POR_SITIO = /^regions\/[^/]+\/(index|tarjeta)\.ts$/;

const EXTENSIONES = ['', '.ts', '/index.ts', '.d.ts'];

/** Where a file stands: its layer and, inside core, its folder there. -1 when it has no place. */
function lugar(ruta) {
  const [capa, dentro, ...resto] = ruta.split('/');
  const nucleo = capa === 'core' && resto.length ? CAPAS_CORE.indexOf(dentro) : CAPAS_CORE.length;
  return { capa: nucleo < 0 ? -1 : CAPAS.indexOf(capa), nucleo };
}

const esTexto = (nodo) => !!nodo && ts.isStringLiteralLike(nodo);

/**
 * What a source imports, whether only its types and whether only when asked for; the names that it publishes in the
 * registry, and those that it reads there.
 */
function relaciones(ruta, texto) {
  const importa = [];
  const publica = [];
  const lee = new Set();
  const anota = (nodo, soloTipo, aplazada) => {
    if (esTexto(nodo) && nodo.text.startsWith('.')) {
      importa.push({ de: nodo.text.replace(/\?.*$/, ''), soloTipo, aplazada });
    }
  };
  const visita = (nodo) => {
    if (ts.isImportDeclaration(nodo)) anota(nodo.moduleSpecifier, !!nodo.importClause?.isTypeOnly, false);
    else if (ts.isExportDeclaration(nodo)) anota(nodo.moduleSpecifier, nodo.isTypeOnly, false);
    else if (ts.isImportTypeNode(nodo)) anota(nodo.argument.literal, true, false);
    else if (ts.isCallExpression(nodo) && nodo.expression.kind === ts.SyntaxKind.ImportKeyword) {
      anota(nodo.arguments[0], false, true);
    } else if (ts.isCallExpression(nodo) && nodo.expression.name?.text === 'glob') {
      const [rutas] = nodo.arguments;
      for (const una of ts.isArrayLiteralExpression(rutas) ? rutas.elements : [rutas]) anota(una, false, true);
    } else if (ts.isCallExpression(nodo) && nodo.expression.text === 'registra' && esTexto(nodo.arguments[0])) {
      publica.push(nodo.arguments[0].text);
    } else if (ts.isPropertyAccessExpression(nodo) && nodo.expression.text === 'TORV') lee.add(nodo.name.text);
    ts.forEachChild(nodo, visita);
  };
  visita(ts.createSourceFile(ruta, texto, ts.ScriptTarget.Latest, false));
  return { importa, publica, lee };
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

/** The files of the tree that an import names, or its bare path when there is none. */
function destinos(fuentes, ruta, de) {
  const base = normalize(join(dirname(ruta), de)).replaceAll('\\', '/');
  if (base.includes('*')) {
    const modelo = new RegExp(`^${base.replaceAll('.', '\\.').replaceAll('*', '[^/]*')}$`);
    return [...fuentes.keys()].filter((candidata) => modelo.test(candidata));
  }
  return [EXTENSIONES.map((extension) => base + extension).find((candidata) => fuentes.has(candidata)) ?? base];
}

/** The faults of a tree of sources, given as path → text, in words. */
export function revisa(fuentes) {
  const faltas = [];
  const grafo = new Map();
  const publicado = new Map();
  const leido = new Map();
  for (const [ruta, texto] of fuentes) {
    const desde = lugar(ruta);
    if (desde.capa < 0) {
      faltas.push(`${ruta}: no pertenece a ninguna capa`);
      continue;
    }
    const vecinas = [];
    const { importa, publica, lee } = relaciones(ruta, texto);
    for (const nombre of publica) publicado.set(nombre, ruta);
    leido.set(ruta, lee);
    const todas = importa.flatMap(({ de, ...como }) => destinos(fuentes, ruta, de).map((otra) => ({ otra, ...como })));
    for (const { otra, soloTipo, aplazada } of todas) {
      const hasta = lugar(otra);
      if (hasta.capa >= 0 && haciaArriba(desde, hasta, soloTipo)) {
        faltas.push(`${ruta}: importa hacia arriba, de ${otra}`);
      }
      if (!soloTipo && !aplazada && fuentes.has(otra)) vecinas.push(otra);
    }
    grafo.set(ruta, vecinas);
  }
  for (const ciclo of ciclos(grafo)) faltas.push(`ciclo: ${ciclo.join(' → ')}`);
  const siempre = alcance([NECESARIOS], (ruta) => grafo.get(ruta) ?? []);
  for (const [ruta, nombres] of leido) {
    for (const nombre of nombres) {
      const otra = publicado.get(nombre);
      if (siempre.has(otra) && lugar(otra).capa < lugar(ruta).capa) {
        faltas.push(`${ruta}: TORV.${nombre} está siempre; se importa de ${otra}`);
      }
    }
  }
  return faltas;
}

/** All that some files lead to, themselves included. */
function alcance(desde, vecinas) {
  const alcanzadas = new Set(desde);
  for (const ruta of alcanzadas) for (const otra of vecinas(ruta)) alcanzadas.add(otra);
  return alcanzadas;
}

/** The files that no entry of the program reaches: not written into its list yet, or left over. */
export function sinCargar(fuentes) {
  const entradas = [...fuentes.keys()].filter((ruta) => ENTRADAS.includes(ruta) || POR_SITIO.test(ruta));
  const alcanzadas = alcance(entradas, (ruta) =>
    relaciones(ruta, fuentes.get(ruta))
      .importa.flatMap(({ de }) => destinos(fuentes, ruta, de))
      .filter((otra) => fuentes.has(otra)),
  );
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
