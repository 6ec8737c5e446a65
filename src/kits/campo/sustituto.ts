import { el, oyentes } from '../dom';
import { texCampo } from '../tipografia';
import { ajustaCampo, cuentaPulsacion } from './ajustes';
import { cargaCampo } from './carga';
import { enfocaCampo } from './foco';
import { recogeLarga } from './largo';
import { type Campo, contenido, dibujaYa, nucleo } from './nucleo';
import { type Redondas, redondeaCampo, redondeaCompuesta } from './redondas';
import { apuntaValor, muestra, paraCampo, ponValor } from './valor';
import { nombraCampo, nombreHablado } from './voz';

export interface OpcionesPerezoso {
  /** Name for screen readers. */
  etiqueta?: string;
  /** Called once, when the field is made and before it stands in the page: settings and listeners of the caller. */
  alCrear?(mf: Campo): void;
  /** The formula takes more lines than a moment ago. */
  alDoblar?(): void;
}

/** A formula that is typeset until somebody writes in it, and from then on a formula field in the same place. */
export interface CampoPerezoso {
  /** Stands in the page; holds the typeset formula or the field. */
  readonly el: HTMLElement;
  /** The field. Reading it makes it. */
  readonly mf: Campo;
  /** Whether the field has been made. */
  readonly vivo: boolean;
  /** Shows another formula. */
  pon(latex: string): void;
  /** Makes the field if needed and gives it the focus at once; `texto` is typed first. */
  enfoca(texto?: string): void;
  /** Says which words of the formula are units. */
  redondea(unidades: Redondas): void;
  /** The caret goes behind the formula. */
  alFinal(): void;
  /** Its room or its size changed: what no longer fits goes on in the next line. */
  acomoda(): void;
}

/**
 * Gives the field the press that it was made by: it puts the caret there and follows a drag. Of one that has ended it would
 * wait for the end, and choose whatever the mouse goes over: that one ends too, and only the field hears of it.
 */
function repitePulsacion(mf: Campo, ev: PointerEvent, acabada: boolean): void {
  const { clientX, clientY, pointerId, pointerType, isPrimary, button, buttons, shiftKey } = ev;
  const datos = { clientX, clientY, button, buttons, shiftKey, bubbles: true, cancelable: true };
  if (acabada) {
    // as of a mouse: a finger that has gone cannot be held
    for (const tipo of ['pointerdown', 'pointerup']) contenido(mf)?.dispatchEvent(new MouseEvent(tipo, datos));
    cuentaPulsacion(mf, ev);
    return;
  }
  const dedo = { pointerId, pointerType, isPrimary };
  contenido(mf)?.dispatchEvent(new PointerEvent('pointerdown', { ...datos, ...dedo, composed: true }));
}

/** Tells whether this press has ended since. */
function sigueFin({ pointerId }: PointerEvent): () => boolean {
  let acabada = false;
  const vida = oyentes();
  const acaba = (ev: PointerEvent): void => void (acabada ||= ev.pointerId === pointerId);
  for (const tipo of ['pointerup', 'pointercancel'] as const) vida.en(window, tipo, acaba, { capture: true });
  return () => {
    vida.termina();
    return acabada;
  };
}

function creaCampo(
  latex: string,
  { etiqueta, alCrear }: Required<Pick<OpcionesPerezoso, 'etiqueta' | 'alCrear'>>,
): Campo {
  cargaCampo().catch(() => {});
  const mf = el('math-field', { class: 'torv-mf', aria: { label: etiqueta } }) as Campo;
  mf.textContent = paraCampo(latex);
  ajustaCampo(mf);
  alCrear(mf);
  return mf;
}

/** Puts the field where the typeset formula is, which stays until the field's package has come. */
function reemplaza(quieto: HTMLElement, mf: Campo, latex: string, alMontar: () => void): void {
  const cambia = (): void => {
    quieto.hidden = true;
    alMontar();
    apuntaValor(mf, latex);
    mf.position = mf.lastOffset;
  };
  quieto.after(mf);
  if (nucleo(mf)) cambia();
  else mf.addEventListener('mount', cambia, { once: true });
}

export function campoPerezoso(inicial: string, opciones: OpcionesPerezoso = {}): CampoPerezoso {
  const { etiqueta = 'Fórmula', alCrear = () => {}, alDoblar } = opciones;
  let latex = inicial;
  let mf: Campo | null = null;
  let redondas: Redondas = new Set();
  const quieto = el('span', { class: 'torv-mf-fallback', role: 'textbox', tabindex: 0 });
  const sitio = el('span', { class: 'torv-mf-sitio' }, quieto);
  const compone = (): void => {
    texCampo(quieto, latex);
    redondeaCompuesta(quieto, redondas);
    quieto.ariaLabel = nombreHablado(etiqueta, latex);
  };
  compone();

  const descansa = (): void => {
    if (!mf) return;
    const doblada = recogeLarga(mf, quieto, () => {
      latex = mf!.value;
      compone();
    });
    if (doblada) alDoblar?.();
  };
  const redondea = (): void => void (mf && redondas.size > 0 && redondeaCampo(mf, redondas));
  const acomoda = (): void => void (mf && requestAnimationFrame(descansa));
  const campo = (): Campo => {
    if (!mf) {
      mf = creaCampo(latex, { etiqueta, alCrear });
      reemplaza(quieto, mf, latex, redondea);
      mf.addEventListener('focusout', acomoda);
      mf.addEventListener('input', redondea);
      // back on the page it has another tree
      mf.addEventListener('mount', redondea);
    }
    return mf;
  };
  const enfoca = (texto?: string): void => enfocaCampo(campo(), texto);

  quieto.addEventListener('focus', () => enfoca());
  quieto.addEventListener('pointerdown', (ev) => {
    if (ev.button !== 0) return;
    const estabaPartida = mf?.hidden;
    enfoca();
    // the field would show the place of the last caret, and the press would fall somewhere else
    if (estabaPartida) mf!.position = 0;
    // a busy page is late with its next frame: whatever one does before it finds the caret where the press was
    const vida = oyentes();
    const haAcabado = sigueFin(ev);
    const repite = (): void => {
      if (vida.signal.aborted) return;
      vida.termina();
      dibujaYa(campo());
      repitePulsacion(campo(), ev, haAcabado());
    };
    for (const tipo of ['keydown', 'pointerdown'] as const) vida.en(window, tipo, repite, { capture: true });
    requestAnimationFrame(repite);
  });
  // the press goes on and would take the focus from the field that it has just made
  quieto.addEventListener('mousedown', (ev) => ev.preventDefault());

  return {
    el: sitio,
    get mf() {
      return campo();
    },
    get vivo() {
      return mf !== null;
    },
    pon(nueva) {
      // somebody may have written in it since it was told the last one
      const antes = !mf || muestra(mf, latex) ? latex : mf.value;
      const sigue = nueva.startsWith(antes) || antes.startsWith(nueva);
      latex = nueva;
      if (!mf || mf.hidden) compone();
      if (!mf) return;
      if (!muestra(mf, nueva)) {
        // what is behind the caret is seldom what changes: an undone edit leaves it where it was
        const { position } = mf;
        const detras = nucleo(mf) ? mf.lastOffset - position : 0;
        // «v» of «v = h/t» stays as it is when only what follows the caret changes
        const delante =
          detras > 0 &&
          !nueva.endsWith(mf.getValue(position, mf.lastOffset, 'latex')) &&
          nueva.startsWith(mf.getValue(0, position, 'latex'));
        ponValor(mf, nueva);
        redondea();
        if (detras > 0)
          mf.position = sigue || delante ? Math.min(position, mf.lastOffset) : Math.max(0, mf.lastOffset - detras);
        nombraCampo(mf);
      }
    },
    enfoca,
    redondea(unidades) {
      redondas = unidades;
      if (!mf || mf.hidden) redondeaCompuesta(quieto, redondas);
      if (mf) redondeaCampo(mf, redondas);
    },
    acomoda,
    alFinal() {
      // a field that is not ready yet puts it there by itself
      if (mf && nucleo(mf)) mf.position = mf.lastOffset;
    },
  };
}
