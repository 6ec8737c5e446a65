import { esObjeto, type Objeto } from './copia';
import { MAX_PROF, MAX_REGIONES } from './limites';

/** What a byte becomes that belongs to no letter. */
const ROTO = '\uFFFD';
/** A file made to hold the page is given up after so many times its length. */
const VUELTAS = 10;
const ENTRE = /[\s,:]*/y;
const SUELTO = /-?\d[\d.eE+-]*|true|false|null/y;

const trasDe = (re: RegExp, json: string, i: number): number => {
  re.lastIndex = i;
  return re.test(json) ? re.lastIndex : -1;
};

/** Behind the text in quotes that begins here; −1 when it has no end, which comes before the line's. */
function trasTexto(json: string, i: number): number {
  for (let fin = json.indexOf('"', i + 1); fin > 0; fin = json.indexOf('"', fin + 1)) {
    let barras = 0;
    while (json[fin - 1 - barras] === '\\') barras++;
    if (barras % 2 === 0) return json.slice(i, fin).includes('\n') ? -1 : fin + 1;
  }
  return -1;
}

/** How far the object that begins here can be followed, and whether that is all of it. */
function sigue(json: string, desde: number): { hasta: number; entero: boolean } {
  const cierran: string[] = [];
  let hasta = desde;
  for (let i = desde; i >= 0 && i < json.length && cierran.length <= MAX_PROF; ) {
    hasta = i;
    const c = json[i]!;
    if (c === '"') i = trasTexto(json, i);
    else if (c === '{' || c === '[') {
      cierran.push(c === '{' ? '}' : ']');
      i++;
    } else if (c === '}' || c === ']') {
      if (cierran.pop() !== c) break;
      i++;
      if (cierran.length === 0) return { hasta: i, entero: true };
    } else i = trasDe(SUELTO, json, i);
    if (i >= 0) i = trasDe(ENTRE, json, i);
  }
  return { hasta, entero: false };
}

function lee(json: string): Objeto | null {
  try {
    const leido: unknown = JSON.parse(json);
    return esObjeto(leido) ? leido : null;
  } catch {
    return null;
  }
}

/** The keys that every region is written with: what lies inside one has others. */
const esRegion = (v: Objeto): boolean => typeof v.type === 'string' && 'y' in v && 'locked' in v;

/**
 * The sheet of a file that was cut off or written over in places: its title, its settings and every region that is still
 * whole; null when there is none. A region with a byte that belongs to no letter is not.
 */
export function rescata(json: string): Objeto | null {
  const regions: unknown[] = [];
  let [meta, principio, trabajo]: [Objeto | null, number, number] = [null, json.length, VUELTAS * json.length];
  for (let i = json.indexOf('{'); i >= 0 && trabajo > 0 && regions.length < MAX_REGIONES; ) {
    const { hasta, entero } = sigue(json, i);
    trabajo -= hasta - i + 1;
    const leido = entero ? lee(json.slice(i, hasta)) : null;
    // what follows a whole sheet is the end of a longer one that stood there before, or another sheet
    if (Array.isArray(leido?.regions)) {
      return { ...leido, regions: leido.regions.filter((r) => !JSON.stringify(r).includes(ROTO)) };
    }
    const region = leido !== null && esRegion(leido);
    const ajustes = regions.length === 0 && /"meta"\s*:\s*$/.test(json.slice(Math.max(0, i - 20), i));
    if (region) {
      principio = Math.min(principio, i);
      if (!json.slice(i, hasta).includes(ROTO)) regions.push(leido);
    } else if (ajustes) meta = leido;
    i = json.indexOf('{', region || (ajustes && leido) ? hasta : i + 1);
  }
  if (regions.length === 0) return null;
  const cabeza = json.slice(0, principio);
  const titulo = /"title"\s*:\s*("(?:[^"\\\n]|\\.){0,2000}")/.exec(cabeza)?.[1];
  const formato = /"formato"\s*:\s*"(torv-\d+)"/.exec(cabeza)?.[1] ?? 'torv-1';
  return { ...(titulo ? lee(`{"title":${titulo}}`) : null), formato, meta, regions };
}
