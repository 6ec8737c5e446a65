import { abrevia } from '../../core/comun/texto';
import { el, icono, segunManos } from '../../kits/dom';
import type { DatoPy, ErrorPython } from '../../math/algebra/sympy/celdas/tipos';
import { valorDe } from './publica';
import type { CodeRegion } from './region';
import type { Salidas } from './tipos';

const PISTA =
  'Ctrl+Enter ejecuta. Deja «resultado = …» para publicar un valor en la hoja. ¿Buscas un ejemplo? Pulsa «ejemplos», arriba.';
/** Of a long list the line shows the beginning. */
const LARGO_VALOR = 240;

/** As Python writes data. */
function completo(r: DatoPy): string {
  // The sheet holds 16 digits of a longer whole number: zeros in place of the others would look exact.
  if (typeof r === 'number') return Math.abs(r) > Number.MAX_SAFE_INTEGER ? r.toExponential() : String(r);
  if (Array.isArray(r)) return `[${r.map(completo).join(', ')}]`;
  if (typeof r !== 'object' || r === null) return JSON.stringify(r);
  const entradas = Object.entries(r).map(([k, v]) => `${JSON.stringify(k)}: ${completo(v)}`);
  return `{${entradas.join(', ')}}`;
}

const escrito = (r: DatoPy): string => abrevia(typeof r === 'string' ? r : completo(r), LARGO_VALOR);

function fallo({ msg, traza }: Pick<ErrorPython, 'msg' | 'traza'>): HTMLElement {
  return el(
    'div',
    { class: 'torv-py-error' },
    icono('fa-solid fa-triangle-exclamation'),
    el(
      'div',
      null,
      el('p', null, msg || 'Error'),
      // Where Python did not run, the trace is the message again.
      traza &&
        !msg.includes(traza) &&
        el('details', null, el('summary', null, 'Traza completa'), el('pre', null, traza)),
    ),
  );
}

/** Width and height of a PNG, which stand at the start of the file. */
function talla(png: string): { width: number; height: number } {
  const cabeza = Uint8Array.from(atob(png.slice(0, 32)), (c) => c.charCodeAt(0));
  const datos = new DataView(cabeza.buffer);
  return { width: datos.getUint32(16), height: datos.getUint32(20) };
}

const figura = (png: string, i: number, todas: readonly string[]): HTMLElement =>
  el('img', {
    alt: todas.length > 1 ? `Figura ${i + 1} de ${todas.length}` : 'Figura de matplotlib',
    loading: 'lazy',
    draggable: 'false',
    // The room is there before the picture is.
    ...talla(png),
    src: `data:image/png;base64,${png}`,
  });

function publicado({ name }: CodeRegion, resultado: DatoPy): HTMLElement {
  const cabe = valorDe(resultado) !== null;
  return el(
    'div',
    { class: ['torv-py-publica', !cabe && 'is-off'] },
    icono(`fa-solid ${cabe ? 'fa-arrow-up-from-bracket' : 'fa-circle-info'}`),
    el(
      'span',
      null,
      el('b', null, name),
      ` = ${escrito(resultado)}`,
      el(
        'small',
        null,
        cabe ? '  (publicado en la hoja)' : '  (no es un número ni una tabla de números: se queda aquí)',
      ),
    ),
  );
}

function partes(celda: CodeRegion, s: Salidas): HTMLElement[] {
  const conRepr = s.repr !== null && s.repr !== 'None';
  const lista = [
    s.stdout && el('pre', { class: 'torv-py-stdout' }, s.stdout),
    conRepr && el('div', { class: 'torv-py-repr' }, el('span', null, '→ '), el('pre', null, s.repr)),
    s.error && fallo(s.error),
    ...s.figuras.map(figura),
    s.resultado !== null && publicado(celda, s.resultado),
  ].filter((p) => p instanceof HTMLElement);
  return lista.length > 0 ? lista : [el('p', { class: 'torv-py-pista' }, 'Sin salida.')];
}

/** Shows what a run gave, or how to begin. */
export function pintaSalidas(caja: HTMLElement, celda: CodeRegion, s: Salidas | null): void {
  caja.classList.toggle('is-error', Boolean(s?.error));
  caja.classList.toggle('tiene-figura', Boolean(s?.figuras.length));
  caja.replaceChildren(...(s ? partes(celda, s) : [el('p', { class: 'torv-py-pista' }, segunManos(PISTA))]));
}

/** An error that is not kept with the sheet: the run did not take place. */
export function pintaFallo(caja: HTMLElement, msg: string): void {
  caja.classList.add('is-error');
  caja.classList.remove('tiene-figura');
  caja.replaceChildren(fallo({ msg, traza: '' }));
}
