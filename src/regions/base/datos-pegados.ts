import { bloqueDeNumeros } from '../../core/comun/bloque';
import { volado } from '../../core/comun/texto';
import { TORV } from '../../torv';

const sinBlancos = (t: string): string => t.replace(/\s/g, '');

/** 10⁴, 2^(0,5), e^x; but neither 1.º nor the [1] of a note. */
function enAlto(dentro: string): string {
  const alto = dentro.replaceAll('–', '−');
  if (/^[+\-−]?\d+$/.test(alto)) return volado(alto);
  return /^(?:[+\-−\d].*|[b-np-z])$/i.test(alto) ? `^(${alto})` : dentro;
}

const ALTOS = 'sup, [style*="vertical-align:super"], [style*="vertical-align: super"]';

/** The copied text of a page, where 10<sup>4</sup> is 104, with what the page raises. */
function conAltos(texto: string, html: string): string {
  if (!/<sup[\s>]|vertical-align:\s?super/i.test(html)) return texto;
  const { body } = new DOMParser().parseFromString(html, 'text/html');
  if (sinBlancos(body.textContent) !== sinBlancos(texto)) return texto;
  const altos = new Map<number, string>();
  for (const alto of body.querySelectorAll(ALTOS)) {
    const antes = body.ownerDocument.createRange();
    antes.setStart(body, 0);
    antes.setEndBefore(alto);
    altos.set(sinBlancos(antes.toString()).length, sinBlancos(alto.textContent));
  }
  let [leidos, hasta] = [0, 0];
  return texto.replace(/\S/g, (signo) => {
    const alto = altos.get(leidos++);
    if (alto) hasta = leidos - 1 + alto.length;
    return alto ? enAlto(alto) : leidos <= hasta ? '' : signo;
  });
}

/** What somebody pastes where numbers belong: of a table only those, and what is missing then is told. */
export function datosPegados(ev: ClipboardEvent): { texto: string; deTabla: boolean } {
  const html = ev.clipboardData?.getData('text/html') ?? '';
  const texto = conAltos(ev.clipboardData?.getData('text/plain') ?? '', html);
  const deTabla = texto.includes('\t') || /<table/i.test(html);
  // of a plain text, only a heading over a column, and the empty lines of one
  const leidos = TORV.SoloDatos?.(texto, deTabla || bloqueDeNumeros(texto.replace(/^\s*\n/gm, '')) !== null);
  if (leidos?.fuera) TORV.App?.toast(leidos.fuera, { ms: 6000 });
  return { texto: leidos?.texto ?? texto, deTabla };
}
