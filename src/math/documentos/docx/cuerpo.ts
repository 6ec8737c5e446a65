import { escapaXml } from '../../../core/comun/texto';
import { avisa } from './avisos';
import { enLinea, type Renglon } from './linea';
import { Papel } from './papel';
import { nivelDe } from './partes';
import type { BloqueDocx, BloqueImagen, Lectura } from './tipos';
import { atributo, dentro, hijo, type Nodo, textoDe, valor } from './xml';

/** A longer text becomes a second region: one of this length is still pleasant to type in. */
const LARGO = 30_000;

const ALINEA = new Map([
  ['center', 'center'],
  ['right', 'right'],
  ['end', 'right'],
  ['both', 'justify'],
  ['distribute', 'justify'],
]);

const VACIO = '<br>';

interface Parrafo {
  html: string;
  vacio: boolean;
  imagenes: BloqueImagen[];
}

/** A paragraph in some text: an item of a list, a heading or a plain one. Alone with its pictures it writes nothing. */
function parrafo(l: Lectura, papel: Papel, n: Nodo, conTitulos: boolean): BloqueImagen[] {
  const pPr = hijo(n, 'w:pPr');
  const r: Renglon = { l, imagenes: [], campos: [] };
  const html = n.h.map((h) => (h === pPr ? '' : enLinea(h, r))).join('');
  const p: Parrafo = { html, vacio: html.replaceAll(VACIO, '').trim() === '', imagenes: r.imagenes };
  const estilo = l.estilos.get(valor(pPr, 'w:pStyle') ?? '');
  const numPr = hijo(pPr, 'w:numPr');
  const id = valor(numPr, 'w:numId') ?? (estilo?.titulo ? undefined : estilo?.numero);
  if (id && id !== '0' && l.listas.has(id)) {
    l.cuenta.parrafos++;
    papel.item(id, hijo(numPr, 'w:ilvl') ? nivelDe(numPr) : (estilo?.nivel ?? 0), p.html);
  } else if (!p.vacio || p.imagenes.length === 0) {
    l.cuenta.parrafos++;
    suelto(l, papel, p, conTitulos && !p.vacio ? estilo?.titulo : undefined, valor(pPr, 'w:jc'));
  } else papel.cierraListas();
  return p.imagenes;
}

function suelto(l: Lectura, papel: Papel, p: Parrafo, titulo: number | undefined, jc: string | undefined): void {
  const alinea = ALINEA.get(jc ?? '');
  const etiqueta = titulo ? `h${Math.min(3, titulo)}` : 'p';
  if (titulo) l.cuenta.titulos++;
  const estilo = alinea ? ` style="text-align:${alinea}"` : '';
  papel.pon(`<${etiqueta}${estilo}>${p.vacio ? VACIO : p.html}</${etiqueta}>`);
}

/** The elements of a name among some, also inside what only wraps them. */
function entre(nodos: readonly Nodo[], nombres: readonly string[]): Nodo[] {
  return nodos.flatMap((n) => {
    if (nombres.includes(n.n)) return [n];
    if (n.n === 'w:sdt') return entre(hijo(n, 'w:sdtContent')?.h ?? [], nombres);
    return n.n === 'w:customXml' || n.n === 'w:ins' ? entre(n.h, nombres) : [];
  });
}

interface Celda {
  columna: number;
  ancho: number;
  alto: number;
  /** Begins a merge with the cells below, or goes on with one. */
  une: 'empieza' | 'sigue' | '';
  html: string;
}

function celda(l: Lectura, tc: Nodo, columna: number, imagenes: BloqueImagen[]): Celda {
  const tcPr = hijo(tc, 'w:tcPr');
  const papel = new Papel(l);
  for (const n of entre(tc.h, ['w:p', 'w:tbl'])) {
    if (n.n === 'w:p') imagenes.push(...parrafo(l, papel, n, false));
    else {
      avisa(l, 'anidadas');
      papel.pon(`<p>${escapaXml(dentro(n, 'w:t').map(textoDe).join(' '))}</p>`);
    }
  }
  papel.cierraListas();
  const une = hijo(tcPr, 'w:vMerge');
  return {
    columna,
    ancho: Math.max(1, Number.parseInt(valor(tcPr, 'w:gridSpan') ?? '1', 10) || 1),
    alto: 1,
    une: !une ? '' : atributo(une, 'w:val') === 'restart' ? 'empieza' : 'sigue',
    html: papel.html || VACIO,
  };
}

function fila(l: Lectura, tr: Nodo, imagenes: BloqueImagen[]): Celda[] {
  let columna = 0;
  return entre(tr.h, ['w:tc']).map((tc) => {
    const c = celda(l, tc, columna, imagenes);
    columna += c.ancho;
    return c;
  });
}

/** Cells that go on with a merge leave their place to the one that began it. */
function une(filas: Celda[][]): Celda[][] {
  const fuera = new Set<Celda>();
  filas.forEach((celdas, f) => {
    for (const c of celdas.filter(({ une: u }) => u === 'empieza')) {
      for (const otra of filas.slice(f + 1)) {
        const sigue = otra.find((o) => o.columna === c.columna && o.une === 'sigue');
        if (!sigue) break;
        fuera.add(sigue);
        c.alto++;
      }
    }
  });
  return filas.map((celdas) => celdas.filter((c) => !fuera.has(c)));
}

async function tabla(l: Lectura, papel: Papel, n: Nodo, turno: () => Promise<void>): Promise<BloqueImagen[]> {
  l.cuenta.tablas++;
  const imagenes: BloqueImagen[] = [];
  const vivas = entre(n.h, ['w:tr']).filter((tr) => !hijo(hijo(tr, 'w:trPr'), 'w:del'));
  const leidas: Celda[][] = [];
  for (const tr of vivas) {
    leidas.push(fila(l, tr, imagenes));
    await turno();
  }
  const filas = une(leidas);
  const mas = (clave: string, k: number): string => (k > 1 ? ` ${clave}="${k}"` : '');
  const html = filas.map((celdas) => {
    const suyas = celdas.map((c) => `<td${mas('colspan', c.ancho)}${mas('rowspan', c.alto)}>${c.html}</td>`);
    return `<tr>${suyas.join('')}</tr>`;
  });
  papel.pon(`<table><tbody>${html.join('')}</tbody></table>`);
  if (imagenes.length > 0) avisa(l, 'imgtabla');
  return imagenes;
}

/** For so long, in ms, the page may wait while a document is being read. */
const TURNO = 50;

function porTurnos(): () => Promise<void> {
  let desde = performance.now();
  return async () => {
    if (performance.now() - desde < TURNO) return;
    await new Promise((sigue) => setTimeout(sigue));
    desde = performance.now();
  };
}

/** The body as blocks in its order: texts, and the pictures between them. */
export async function recorre(l: Lectura, cuerpo: Nodo): Promise<BloqueDocx[]> {
  const turno = porTurnos();
  const bloques: BloqueDocx[] = [];
  let papel = new Papel(l);
  const cierra = (): void => {
    papel.cierraListas();
    if (papel.html.trim()) bloques.push({ tipo: 'html', html: papel.html });
    papel = new Papel(l);
  };
  for (const n of entre(cuerpo.h, ['w:p', 'w:tbl'])) {
    await turno();
    const imagenes = n.n === 'w:p' ? parrafo(l, papel, n, true) : await tabla(l, papel, n, turno);
    if (imagenes.length > 0 || (papel.html.length > LARGO && !papel.enLista)) cierra();
    bloques.push(...imagenes);
  }
  cierra();
  return bloques;
}
