import { el } from '../../kits/dom';
import type { Otra } from './lecturas/lecturas';
import { botonDeFormula, icono, siCambia } from './piezas';
import type { Notas } from './vista';

const primeraFrase = (texto: string): string => /^.*?[:.](?=\s|$)/s.exec(texto)?.[0].slice(0, -1) ?? texto;

const linea = (texto: string): HTMLElement => el('span', null, icono('fa-circle-info'), ` ${texto}`);

/**
 * The notices about how the formula was read: one quiet line beside the result that opens with a press. Beside it, a
 * button that writes a hidden unit as such.
 */
export function creaNota(caja: HTMLElement, escribe: (otra: Otra) => void): (notas: Notas) => boolean {
  let nota: HTMLElement | null = null;
  let botones: HTMLElement[] = [];
  return siCambia(({ avisos, aLaVista, otra }: Notas) => {
    nota?.remove();
    for (const b of botones) b.remove();
    nota = null;
    if (avisos.length === 0) return;
    const mas = avisos.length > 1 ? ` (+${avisos.length - 1})` : '';
    const plegada = (): HTMLElement[] => [linea(primeraFrase(avisos[0]!) + mas)];
    const titulo = `${avisos.join('\n')}\n(pulsa para verlo entero)`;
    nota = botonDeFormula('torv-result-nota', titulo, plegada(), (boton) => {
      const abierta = boton.classList.toggle('is-abierta');
      boton.replaceChildren(...(abierta ? avisos.map(linea) : plegada()));
      boton.setAttribute('aria-expanded', String(abierta));
    });
    nota.setAttribute('aria-expanded', 'false');
    nota.classList.toggle('se-pliega', !aLaVista);
    caja.append(nota);
    botones = [otra, otra?.ademas].flatMap((o) => {
      const clase = `torv-err-fix torv-unidad-tapada${o?.alMirar ? ' al-mirar' : ''}`;
      return o ? [botonDeFormula(clase, o.ayuda, [o.boton], () => escribe(o))] : [];
    });
    caja.append(...botones);
  });
}

/** Tells how many holes are left while the formula is being written; a press goes to the next. */
export function creaPistaDeHuecos(caja: HTMLElement, alSiguiente: () => void): (cuantos: number) => boolean {
  const titulo = 'Ir al siguiente hueco por rellenar (tabulador)';
  const texto = el('span');
  const pista = botonDeFormula(
    'torv-hueco',
    titulo,
    [el('i', { class: 'fa-regular fa-square' }), texto, el('span', { class: 'torv-hueco-tecla' }, '· Tab')],
    alSiguiente,
  );
  return siCambia((n: number) => {
    texto.textContent = n === 1 ? 'falta 1 hueco' : `faltan ${n} huecos`;
    if (n > 0) caja.append(pista);
    else pista.remove();
  });
}
