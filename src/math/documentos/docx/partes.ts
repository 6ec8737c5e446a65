import type { ZipAbierto } from '../zip';
import { avisa } from './avisos';
import type { Estilo, Lectura, NivelLista, Relacion } from './tipos';
import { atributo, dentro, hijo, hijos, lee, type Nodo, textoDe, valor } from './xml';

const PRINCIPAL = 'word/document.xml';
const HONDO = 9;
/** Of a text with its markup: thousands of pages. More would hold up the page for many seconds. */
const MAX_MB = 30;

const raizDe = async (zip: ZipAbierto, ruta: string): Promise<Nodo | undefined> => {
  const texto = await zip.texto(ruta);
  return texto === undefined ? undefined : lee(texto).raiz.h.find((h) => h.n !== '#t');
};

/** The parts that another one names, by their ids. */
async function relaciones(zip: ZipAbierto, ruta: string): Promise<Map<string, Relacion & { tipo: string }>> {
  const raiz = await raizDe(zip, ruta.replace(/([^/]*)$/, '_rels/$1.rels'));
  return new Map(
    hijos(raiz, 'Relationship').map((r) => [
      atributo(r, 'Id') ?? '',
      {
        destino: atributo(r, 'Target') ?? '',
        externo: atributo(r, 'TargetMode')?.toLowerCase() === 'external',
        tipo: atributo(r, 'Type') ?? '',
      },
    ]),
  );
}

/** Where in the package a part is that another one names. */
function rutaDe(destino: string, desde: string): string {
  const tramos = destino.startsWith('/') ? [] : desde.split('/').slice(0, -1);
  for (const tramo of destino.split('/')) {
    if (tramo === '..') tramos.pop();
    else if (tramo && tramo !== '.') tramos.push(tramo);
  }
  return tramos.join('/');
}

/** The main part of a document; undefined when the package is no document. Some programs call it otherwise. */
export async function partePrincipal(zip: ZipAbierto): Promise<string | undefined> {
  if (zip.nombres.includes(PRINCIPAL)) return PRINCIPAL;
  const principal = [...(await relaciones(zip, '')).values()].find((r) => r.tipo.endsWith('/officeDocument'));
  const ruta = principal && rutaDe(principal.destino, '');
  return ruta && /^word\/[^/]+\.xml$/.test(ruta) && zip.nombres.includes(ruta) ? ruta : undefined;
}

const entero = (texto: string | undefined, otro: number): number => {
  const n = Number.parseInt(texto ?? '', 10);
  return Number.isNaN(n) ? otro : n;
};

export const nivelDe = (numPr: Nodo | undefined): number =>
  Math.min(HONDO - 1, Math.max(0, entero(valor(numPr, 'w:ilvl'), 0)));

function leeEstilo(estilo: Nodo): Estilo {
  const pPr = hijo(estilo, 'w:pPr');
  const nombre = valor(estilo, 'w:name') ?? '';
  const deNombre = entero(/^(?:heading|t[ií]tulo) (\d)$/i.exec(nombre)?.[1], 0);
  const esquema = entero(valor(pPr, 'w:outlineLvl'), HONDO);
  const titulo = deNombre || (/^(?:title|t[ií]tulo|puesto)$/i.test(nombre) ? 1 : esquema < HONDO ? esquema + 1 : 0);
  const numPr = hijo(pPr, 'w:numPr');
  const numero = valor(numPr, 'w:numId');
  return { ...(titulo > 0 && { titulo }), ...(numero && { numero, nivel: nivelDe(numPr) }) };
}

/** Paragraph styles by id, each with what it takes from those on which it is based. */
function leeEstilos(raiz: Nodo | undefined): Map<string, Estilo> {
  const nodos = new Map(hijos(raiz, 'w:style').map((e) => [atributo(e, 'w:styleId') ?? '', e]));
  const completo = (id: string, quedan: number): Estilo => {
    const nodo = nodos.get(id);
    if (!nodo || quedan === 0) return {};
    return { ...completo(valor(nodo, 'w:basedOn') ?? '', quedan - 1), ...leeEstilo(nodo) };
  };
  return new Map([...nodos.keys()].map((id) => [id, completo(id, HONDO)]));
}

function niveles(padre: Nodo | undefined): Map<number, NivelLista> {
  return new Map(
    hijos(padre, 'w:lvl').map((lvl) => [
      entero(atributo(lvl, 'w:ilvl'), 0),
      { fmt: valor(lvl, 'w:numFmt') ?? 'decimal', inicio: entero(valor(lvl, 'w:start'), 1) },
    ]),
  );
}

/** The lists of a document by id, each with its levels. */
function leeListas(raiz: Nodo | undefined): Map<string, NivelLista[]> {
  const abstractas = new Map(
    hijos(raiz, 'w:abstractNum').map((a) => [atributo(a, 'w:abstractNumId') ?? '', niveles(a)]),
  );
  return new Map(
    hijos(raiz, 'w:num').map((num) => {
      const base = abstractas.get(valor(num, 'w:abstractNumId') ?? '');
      const propios = new Map(hijos(num, 'w:lvlOverride').map((o) => [entero(atributo(o, 'w:ilvl'), 0), o]));
      const lista = Array.from({ length: HONDO }, (_, i): NivelLista => {
        const nivel = niveles(propios.get(i)).get(i) ?? base?.get(i) ?? { fmt: 'decimal', inicio: 1 };
        return { ...nivel, inicio: entero(valor(propios.get(i), 'w:startOverride'), nivel.inicio) };
      });
      return [atributo(num, 'w:numId') ?? '', lista];
    }),
  );
}

/** Makes something of a part once. */
export function hazUnaVez<T>({ hecho }: Lectura, clave: string, haz: () => T): T {
  if (!hecho.has(clave)) hecho.set(clave, haz());
  return hecho.get(clave) as T;
}

/** What is written at the head or the foot of every page, other than its number. */
async function hayMargenes(
  zip: ZipAbierto,
  ruta: string,
  rels: Iterable<Relacion & { tipo: string }>,
): Promise<boolean> {
  for (const { destino, externo, tipo } of rels) {
    if (externo || !/\/(?:header|footer)$/.test(tipo)) continue;
    const textos = dentro(await raizDe(zip, rutaDe(destino, ruta)), 'w:t').map(textoDe);
    if (/\p{L}/u.test(textos.join(''))) return true;
  }
  return false;
}

/** Everything that the body of a document refers to, and its body. */
export async function abreLectura(zip: ZipAbierto, ruta: string): Promise<{ l: Lectura; cuerpo: Nodo }> {
  const mb = Math.round(zip.tamano(ruta) / 1_048_576);
  if (mb > MAX_MB) {
    throw new Error(`El texto del documento ocupa ${mb} MB: es demasiado. Pártelo en varios y tráelos uno a uno.`);
  }
  const { raiz, fuente } = lee((await zip.texto(ruta)) ?? '');
  const cuerpo = hijo(hijo(raiz, 'w:document'), 'w:body');
  if (!cuerpo) throw new Error('El documento no tiene texto que se pueda leer: está dañado o es de otro programa.');
  const rels = await relaciones(zip, ruta);
  const parte = async (clase: string): Promise<Nodo | undefined> => {
    const suya = [...rels.values()].find((r) => !r.externo && r.tipo.endsWith(`/${clase}`));
    return suya && raizDe(zip, rutaDe(suya.destino, ruta));
  };
  const l: Lectura = {
    fuente,
    rels: new Map([...rels].map(([id, r]) => [id, { ...r, destino: r.externo ? r.destino : rutaDe(r.destino, ruta) }])),
    estilos: leeEstilos(await parte('styles')),
    listas: leeListas(await parte('numbering')),
    numeros: new Map(),
    bin: new Map(),
    hecho: new Map(),
    cuenta: {
      parrafos: 0,
      titulos: 0,
      tablas: 0,
      ecuaciones: 0,
      imagenes: 0,
      mathtype: 0,
      mathtypeFormulas: 0,
      enlaces: 0,
    },
    avisos: new Map(),
    problemas: [],
  };
  if (await hayMargenes(zip, ruta, rels.values())) avisa(l, 'margenes');
  return { l, cuerpo };
}
