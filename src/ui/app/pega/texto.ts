import type { Region, RegionRecord } from '../../../core/documento';
import { Document } from '../../../core/documento';
import { pegadosEnOrden, registraPegado } from '../../../core/entradas';
import { ALIAS, BUILTIN_FUNCTIONS, SIN_PARENTESIS } from '../../../core/lenguaje/funciones';
import type { ServiciosApp } from '../../../core/servicios';
import { isUnit } from '../../../core/unidades/lee';
import { comillasATexto } from '../../../kits/comillas';
import { analiza, urlSuelta } from '../../../math/documentos/direccion-web';
import { comoCampo } from '../../../math/formulas/lectura-llana/como-campo';
import { htmlDeTexto } from '../../../math/textos/html';
import { formulaTecleada } from '../../../regions/math/definiciones/pega-datos';
import { leeFormula } from '../../../regions/math/lecturas/lectura';
import { TORV } from '../../../torv';
import type { Aplicacion } from '../app';
import { acomoda, acomodaJuntas } from '../inserta/region';
import { pegaPaquete, portapapeles } from './clip';
import { desempaqueta } from './paquete';

const LLEVA_URL = /(^|\s)(https?:\/\/|www\.)\S/i;
const PARECE_FORMULA = /:=|\\[a-z]|[=^*/]|^\s*\$.+\$\s*$/;
const MAX_FORMULA = 300;

export { urlSuelta as urlPegada };

const AVISOS_WEB: Record<string, [string, 'ok' | 'info']> = {
  video: ['Vídeo incrustado: elígelo con un clic y pulsa ▶.', 'ok'],
  enlace: ['Ese sitio no se deja ver dentro de la hoja: queda como tarjeta con su enlace.', 'info'],
  pdf: ['Los PDF no se ven dentro de la hoja: queda como tarjeta con su enlace.', 'info'],
};

/** A web address as a region, or null when it cannot be shown. */
export function insertaUrl(app: ServiciosApp, url: string, punto?: { x: number; y: number }): Region | null {
  const leida = analiza(url);
  if (!leida || !Document.hay('web')) return null;
  const p = punto ?? app.sheet.insertPoint();
  const baja = leida.tipo === 'enlace' || leida.tipo === 'pdf' || (leida.tipo === 'media' && leida.medio === 'audio');
  const region = app.doc.add({
    type: 'web',
    x: Math.max(0, p.x),
    y: Math.max(0, p.y),
    w: 560,
    h: baja ? 230 : 380,
    url,
    titulo: '',
  });
  acomoda(app, region, { suelta: !punto });
  app.sheet.clearCrosshair();
  if (region.el) app.sheet.scrollToRegion(region);
  const [mensaje, tipo] = AVISOS_WEB[leida.tipo] ?? ['Página incrustada.', 'ok'];
  app.toast(mensaje, { tipo, ms: 2600 });
  return region;
}

/** Lines of a paragraph of its own, when there are very many: the page lays out only the paragraphs that are seen. */
const TRAMO = 100;

function tramos(lineas: string[]): string {
  let html = '';
  for (let i = 0; i < lineas.length; i += TRAMO) {
    html += `<p class="torv-tramo">${htmlDeTexto(lineas.slice(i, i + TRAMO).join('\n'))}</p>`;
  }
  return html;
}

/** Plain text as one paragraph, with its formulas between dollar signs, or else its https addresses as links. */
function parrafo(texto: string): string {
  const lineas = texto.split('\n');
  if (lineas.length > 10 * TRAMO) return tramos(lineas);
  const html = htmlDeTexto(texto);
  if (html.includes('class="torv-tex"')) return `<p>${html}</p>`;
  return `<p>${html.replace(/https:\/\/[^\s<]+/gi, (url) => `<a href="${url}">${url}</a>`)}</p>`;
}

const comoLatex = (texto: string): string => comoCampo(texto.replaceAll(':=', '\\coloneq '));

/** The same as a region has it. Some plain texts say only with keys where a root ends: those are typed. */
const comoRegion = (texto: string): { latex: string } => ({ latex: formulaTecleada(texto) ?? comoLatex(texto.trim()) });

const esPalabra = (t: string): boolean => !isUnit(t) && !BUILTIN_FUNCTIONS.has(t) && !ALIAS.has(t);

const sinOrdenes = (texto: string): string => texto.replace(/\\text\s*\{[^{}]*\}|\\[a-zA-Z]+/g, ' . ');

/** «Calcula la velocidad en m/s»: words in a row that are no units nor functions. */
const llevaFrase = (texto: string): boolean =>
  [...sinOrdenes(texto).matchAll(/(?<!\p{L})\p{L}{2,}(?=\s+(\p{L}{2,}))/gu)].some((m) =>
    [m[0], m[1]!].every(esPalabra),
  );

/** «Calcula 2^(n+1)», «Nota: 10^-3», «Resuelve 2x = 7»: a word, no «ab (a + b)», that a formula would multiply by what follows. */
const MANDATO =
  /^\s*\p{L}{2,}(?=:?\s+\d[^=]*$|(?<=(?<!\p{L})\p{Lu}\p{Ll}+|\p{L}{4})\s+(?:\d+\p{L}|\d*\p{L}[²³^(/]|√|\([^()]+[+\-−]))/u;
/** «1º: 3 + 4 =», «[1]: 2x = 7»: an exercise whose number a formula would divide. */
const ORDINAL = /^\s*(?:\d{1,2}\s*[º°]|\[\d{1,2}\]):\s/;
/** The number of an exercise, «a) » or «2.- ». */
const APARTADO = /^\s*\(?(?:\d{1,2}|\p{L})(?:\)|\.-?)\s+/u;
/** «Área 1 = 3 m · 4 m =», «Total a pagar = 3·12,5 =», «P(no A) = 1 − 0,3 =»: what has a name, and is asked for its value. */
const PIDE_VALOR = /^[^\s=(]+(?:(?:\s(?:[\p{L}\p{M}]+|\d+))+|\([^=]*\))?\s*=.*=\s*$/u;
/** «W = Fd cos α»: what multiplies a function is no word. */
const FUNCION = String.raw`(?<=[=].*)(?:sen|cos|tan|tg|ln|log)(?!\p{L})`;
const CORTA = String.raw`(?<![\p{L}\d_])(?!de\s)\p{L}\p{Ll}{1,2}(?=:|\s+(?!${FUNCION})[\p{L}\d√])`;
const LARGA = String.raw`(?<![\p{L}_])(?:\p{L}[a-zà-ÿ]{3,}|\p{Lu}{4,})(?![\p{L}(]|(?<=^\p{L}+)\s*=)`;
/** The words of an exercise: neither «mgh = 5» nor «v_final» nor «3/4 de 120», «mcΔT» nor the name in «masa = 5 kg». */
const PALABRAS = new RegExp(`${CORTA}|${LARGA}`, 'gu');

/** Whether a line says something and does not only calculate. In an exercise every word does: «a) Halla v si m = 5 kg». */
function diceAlgo(texto: string): boolean {
  const dicho = texto.replace(APARTADO, '');
  const palabras = sinOrdenes(dicho).match(dicho === texto || PIDE_VALOR.test(dicho) ? MANDATO : PALABRAS);
  // before what it takes, «seno» is the function
  return llevaFrase(dicho) || !!palabras?.some((p) => esPalabra(p.trim()) && !SIN_PARENTESIS.has(p.trim()));
}

/** Words that a formula would only run together. */
export const esFrase = (texto: string): boolean =>
  !PARECE_FORMULA.test(texto) && texto.trim().split(/\s+/).length > 3 && llevaFrase(texto);

/** saluda("Ana")=, which nobody writes in a sentence. */
const PIDE_LLAMADA = /^\s*[\p{L}_][\p{L}\d_]*\(.*\)\s*=\s*$/u;

/** Only a call takes texts: one that is asked for its value, or of a function of the sheet. */
const llama = (texto: string, nombre: string): boolean =>
  /["“«]/.test(texto) && (PIDE_LLAMADA.test(texto) || !!TORV.App?.doc.graph.isFunction(nombre));

export function esFormula(texto: string): boolean {
  const parece = PARECE_FORMULA.test(texto) && texto.length < MAX_FORMULA && !/[\r\n]/.test(texto.trim());
  if (!parece || LLEVA_URL.test(texto) || ORDINAL.test(texto) || diceAlgo(comillasATexto(texto))) return false;
  return leeFormula(comoLatex(texto.trim()), (nombre) => llama(texto, nombre)).error === null;
}

function pegaFiguras(texto: string, app: ServiciosApp): boolean {
  const dibujo = TORV.DibujoRegion;
  const figuras = dibujo?.desempaqueta(texto);
  if (!dibujo || !figuras) return false;
  if (dibujo.paqueteFiguras() !== texto) dibujo.fijaPortapapeles(figuras, texto, null);
  portapapeles.que = 'figuras';
  return dibujo.pegaFigurasEnHoja(app);
}

registraPegado({ orden: 20, texto: pegaFiguras });
registraPegado({
  orden: 30,
  texto(texto, app) {
    const url = urlSuelta(texto);
    return url !== null && insertaUrl(app, url) !== null;
  },
});

/** A new region, chosen but not open: the next thing pasted goes beside it, not into it. */
function pon(app: Aplicacion, type: string, extra: Partial<RegionRecord>): void {
  // says that it is missing
  if (!Document.hay(type)) {
    app.insertRegion(type, extra);
    return;
  }
  const region = app.doc.add({ type, ...app.sheet.insertPoint(), ...extra });
  acomoda(app, region, { suelta: true });
  app.sheet.clearCrosshair();
  app.sheet.scrollToRegion(region);
}

/** Plain text on the sheet: figures, regions, an address, a formula or a text. True when something was pasted. */
export function pegarTexto(app: Aplicacion, texto: string): boolean {
  if (texto.trim() === '') return false;
  const { regiones: copiadas, texto: copiado } = portapapeles;
  // the package that went beside this text did not come back
  if (copiadas.length > 0 && copiado && texto.replace(/\r\n/g, '\n').trim() === copiado) {
    pegaPaquete(app, copiadas);
    return true;
  }
  if (pegadosEnOrden().some((p) => p.texto?.(texto, app))) return true;
  const regiones = desempaqueta(texto);
  if (regiones) {
    pegaPaquete(app, regiones);
    return true;
  }
  const lineas = renglones(texto);
  if (esFormula(texto)) pon(app, 'math', comoRegion(texto));
  // A program without text regions still takes a list of formulas.
  else if (!Document.hay('text') && lineas.length > 1 && lineas.every(igualaAlgo)) {
    pegarRenglones(app, texto);
  } else pon(app, 'text', { html: parrafo(texto) });
  return true;
}

const INTERLINEA = 14;

const renglones = (texto: string): string[] => texto.split(/\r?\n/).filter((r) => r.trim() !== '');
const igualaAlgo = (renglon: string): boolean => renglon.includes('=') && esFormula(renglon);

/** "Solo el texto": each line with "=" becomes a formula, one below the other, and the rest stays text. */
export function pegarRenglones(app: Aplicacion, texto: string): void {
  const lineas = renglones(texto);
  if (lineas.length < 2 || !lineas.some(igualaAlgo)) {
    pegarTexto(app, texto);
    return;
  }
  const grupos: { formula: boolean; texto: string }[] = [];
  for (const r of lineas) {
    const formula = igualaAlgo(r);
    const ultimo = grupos.at(-1);
    if (!formula && ultimo && !ultimo.formula) ultimo.texto += `\n${r}`;
    else grupos.push({ formula, texto: r });
  }
  const { doc, sheet } = app;
  const { x, y } = sheet.insertPoint();
  const hechas = doc.history.batch('Pegar', () => {
    let linea = y;
    const ids = grupos.flatMap(({ formula, texto }) => {
      const type = formula ? 'math' : 'text';
      if (!Document.hay(type)) return [];
      const dice = formula ? comoRegion(texto) : { html: parrafo(texto) };
      const r = doc.add({ type, x, y: linea, ...dice }, { select: false });
      linea += Math.max(30, r.bounds().h) + INTERLINEA;
      return r.id;
    });
    acomodaJuntas(app, ids);
    return ids;
  });
  doc.select(hechas);
  sheet.clearCrosshair();
  const primera = doc.regions.get(hechas[0] ?? '');
  if (primera) sheet.scrollToRegion(primera);
}
