import type { Region } from '../../core/documento/tipos';
import { traeFormulas } from '../../math/documentos/pegado-ajeno/origen';
import { htmlDeTexto } from '../../math/textos/html';
import { pide, TORV } from '../../torv';
import { porTurnos } from '../base/por-turnos';
import { type Ajeno, preparaAjeno } from './ajeno';
import { ATOMO, estaVacio, SITIO } from './kit/atomos';
import { conMathML } from './kit/formulas';
import { listasDeWord } from './kit/listas';
import { textoPlano } from './kit/plano';
import { rangoActual } from './kit/seleccion';
import { enLetraSymbol, symbolDeVerdad } from './kit/symbol';
import { enPartes, limpiaCuerpo, sanitizeHTML } from './limpia';
import type { TextRegion } from './region';
import { copiaCeldas, di, insertaTabla, pegaEnTabla, tablaDeTexto } from './tabla';
import { conValores } from './vivos';

/** HTML that this program wrote; anybody can write these names, so they decide the look and never the cleaning. */
const NUESTRO = /class="torv-|torv-(?:tx|tex|tt|st|c|hl)-/;

/** Tells what did not fit. */
export function avisaCortes(notas: string[]): void {
  if (notas.length > 0) TORV.App?.toast(`Algo no cabía entero: ${notas.join('; ')}.`, { tipo: 'warn' });
}

/** Plain text as paragraphs, one for each line; an empty line only parts them. */
function deTexto(txt: string): string {
  const lineas = htmlDeTexto(txt).split('<br>');
  if (lineas.length === 1) return lineas[0]!;
  return lineas
    .filter((l) => l.trim())
    .map((l) => `<p>${l}</p>`)
    .join('');
}

function avisaAjeno({ html, avisos, mal }: Ajeno, pista: string): void {
  const partes = [...avisos, ...(pista ? [pista] : [])];
  if (partes.length === 0 && !/<a\s[^>]*href/i.test(html)) return;
  const frase = ['Se pegó el texto con la tipografía de la hoja.', ...partes].join(' ');
  TORV.App?.toast(frase, { tipo: mal ? 'warn' : 'info' });
}

/** Puts what a clipboard holds at the caret: clean, whole and in the sheet's own look. */
export function pegaDatos(r: TextRegion, html: string, txt = '', pista = ''): void {
  if (TORV.PegadoAjeno || NUESTRO.test(html) || !traeFormulas(html)) {
    pon(r, html, txt, pista);
    return;
  }
  // what reads the formulas of others comes with the first of them
  r.guardaRango();
  const sigue = (): void => {
    if (r.cuerpo.isConnected) pon(r, html, txt, pista);
  };
  pide('PegadoAjeno').then(sigue, sigue);
}

function pon(r: TextRegion, html: string, txt: string, pista: string): void {
  r.restaura();
  const externo = !NUESTRO.test(html);
  if (pegaEnTabla(r, html, txt, !externo)) return;
  const datos = html.trim() ? null : tablaDeTexto(txt);
  if (datos) {
    insertaTabla(r, datos.length, datos[0]!.length, datos);
    if (!r.locked) di(`Se creó una tabla de ${datos.length} × ${datos[0]!.length} con lo pegado.`, 'ok');
    return;
  }
  const notas: string[] = [];
  let limpio = deTexto(txt);
  if (html.trim()) {
    const ajeno = externo ? preparaAjeno(html) : null;
    const preparado = ajeno?.html ?? html;
    const conListas = /mso-list|MsoListParagraph/i.test(preparado) ? listasDeWord(preparado) : preparado;
    limpio = sanitizeHTML(conListas, { externo, recorta: (nota) => notas.push(nota) });
    if (ajeno) avisaAjeno(ajeno, pista);
  }
  avisaCortes(notas);
  const partes = estaVacio(r.cuerpo) ? enPartes(limpio) : [limpio];
  if (partes.length > 1) void ponLargo(r, partes);
  else r.insertaHTML(limpio);
}

const ENTRE_PARTES = 16;

/** What is too long to be typed in as one text becomes several, one below the other. */
async function ponLargo(r: TextRegion, partes: readonly string[]): Promise<void> {
  const { doc } = r;
  const { caja } = r.data;
  let ultima: Region = r;
  function* piezas(): Generator<() => void> {
    yield () => {
      r.insertaHTML(partes[0]!);
      r.commitNow();
    };
    for (const html of partes.slice(1)) {
      yield () => {
        const y = ultima.y + ultima.bounds().h + ENTRE_PARTES;
        ultima = doc.add({ type: 'text', x: r.x, y, w: r.w, html, caja }, { select: false });
        doc.apartaDebajo(ultima);
      };
    }
  }
  let aviso: HTMLElement | undefined;
  const entero = await porTurnos(doc, 'Pegar', piezas(), () => {
    aviso = TORV.App?.toast('Lo pegado es largo: va llegando por partes. Puedes seguir trabajando.', { ms: 60_000 });
  });
  aviso?.remove();
  if (entero) di(`Lo pegado era largo: quedó en ${partes.length} textos, uno debajo de otro.`, 'info');
}

/** What is chosen; rows without their table would lose their cells. */
function conTabla(rango: Range): Node {
  let contenido: Node = rango.cloneContents();
  const comun = rango.commonAncestorContainer;
  if (!(comun instanceof HTMLElement) || !/^(?:table|thead|tbody|tr)$/.test(comun.localName)) return contenido;
  for (let marco: Element = comun; ; marco = marco.parentElement!) {
    const copia = marco.cloneNode(false);
    copia.appendChild(contenido);
    contenido = copia;
    if (marco.localName === 'table') return contenido;
  }
}

/** Clean HTML that other programs can read too. */
const paraOtros = (r: TextRegion, html: string): string => conMathML(conValores(html, r._vivos));

/** Writes the chosen text down, for this program and for others. */
function escribe(r: TextRegion, rango: Range, datos: DataTransfer): void {
  const caja = document.createElement('div');
  caja.append(conTabla(rango));
  symbolDeVerdad(caja, enLetraSymbol(rango.commonAncestorContainer, r.cuerpo));
  datos.setData('text/plain', textoPlano(caja).replace(/\n+$/, ''));
  datos.setData('text/html', paraOtros(r, limpiaCuerpo(caja).replaceAll(SITIO, '')));
}

/** Puts the chosen text on the clipboard. */
export function onCopy(r: TextRegion, ev: ClipboardEvent, corta: boolean): void {
  const rango = rangoActual(r.cuerpo);
  if (!rango || !ev.clipboardData) return;
  if (rango.collapsed) {
    copiaCeldas(r, ev, corta, (html) => paraOtros(r, html));
    return;
  }
  ev.preventDefault();
  ev.stopPropagation();
  escribe(r, rango, ev.clipboardData);
  if (!corta) return;
  document.execCommand('delete');
  r.prepara();
  r.onInput();
}

/**
 * Formulas and live values are dragged as they are copied: the browser would take along how they are painted. Answers
 * whether there are any.
 */
export function alArrastrar(r: TextRegion, { dataTransfer }: DragEvent): boolean {
  const rango = rangoActual(r.cuerpo);
  if (!rango?.cloneContents().querySelector(ATOMO) || !dataTransfer || dataTransfer.types.includes('text/uri-list')) {
    return false;
  }
  escribe(r, rango, dataTransfer);
  return true;
}
