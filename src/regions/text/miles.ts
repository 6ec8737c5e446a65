import type { Aviso } from '../../core/evaluador/contexto';
import { el, sinFoco } from '../../kits/dom';
import {
  avisoDeEscritura,
  avisoDeMiles,
  avisosDeLectura,
  botonDeMiles,
  milesDudosos,
  sinSignoDeMiles,
  valor,
} from '../../math/formulas/lectura-llana';
import { signosDecimales } from '../math/lecturas/escrituras/signo-decimal';
import type { TextRegion } from './region';

/** The formulas of a text's cells and its live values, each with where it is kept. */
const escritas = (r: TextRegion): { en: HTMLElement; clave: 'f' | 'expr'; texto: string }[] =>
  Array.from(r.cuerpo.querySelectorAll<HTMLElement>('[data-f], .torv-vivo'), (en) => {
    const clave = en.dataset.f === undefined ? ('expr' as const) : ('f' as const);
    return { en, clave, texto: en.dataset[clave] ?? '' };
  });

/** Their numbers that may be thousands, by what they and the formulas of the sheet show. */
const miles = (r: TextRegion): string[] => {
  const todas = escritas(r).map(({ texto }) => texto);
  return milesDudosos(todas.join(' ; '), signosDecimales(r));
};

/** Where a letter may be a unit, or stand below a stroke. */
const CON_LETRAS = /\d\p{L}|\p{L}\s*[·*]|\/\s*\p{L}/u;

/** How the first of them was read that could be meant otherwise: «5m» below a mass m, and «log(x+2,5)». */
function otraLectura(r: TextRegion): string | undefined {
  const { graph } = r.doc;
  const ambito = graph.scopeFor(r.order());
  for (const { texto } of escritas(r)) {
    const escrita = avisoDeEscritura(texto);
    if (!escrita && !CON_LETRAS.test(texto)) continue;
    const avisos: Aviso[] = [];
    try {
      valor(texto.replace(/^\s*=|=\s*$/g, ''), { ambito, hoja: graph, ctx: { avisos } });
    } catch {
      // the cell itself tells why it has no value
      continue;
    }
    const [dice = escrita] = avisosDeLectura(avisos, texto);
    if (dice) return dice;
  }
  return undefined;
}

function quitaPuntos(r: TextRegion): void {
  r.commitNow();
  const dudosos = miles(r);
  for (const { en, clave, texto } of escritas(r)) en.dataset[clave] = sinSignoDeMiles(texto, dudosos);
  r.alDia();
  r.pintaVivos();
  r.onInput();
  r.commitNow();
}

const avisos = new WeakMap<TextRegion, HTMLElement>();

/** Below the text: «=1.250·9,8» was calculated with 1,25, and one press writes 1250; or how a letter was taken. */
export function avisaMiles(r: TextRegion): void {
  const dudosos = miles(r);
  const otra = dudosos.length > 0 ? undefined : otraLectura(r);
  const todas = otra ?? dudosos.join(' ; ');
  const dice = otra ?? avisoDeMiles(dudosos);
  const antes = avisos.get(r);
  if (antes?.dataset.de === todas && antes.isConnected) return;
  antes?.remove();
  avisos.delete(r);
  if (!dice) return;
  const boton = (): HTMLElement =>
    sinFoco(
      el(
        'button',
        { type: 'button', class: 'torv-btn is-sm', hidden: r.locked, onclick: () => quitaPuntos(r) },
        botonDeMiles(dudosos),
      ),
    );
  const aviso = el(
    'p',
    { class: 'torv-tx-miles torv-no-imprime', dataset: { de: todas } },
    dice,
    ' ',
    !otra && boton(),
  );
  avisos.set(r, aviso);
  r.ui.env.append(aviso);
}
