import { el } from '../dom';
import { texCampo } from '../tipografia';
import { ajustaCampo } from './ajustes';
import { cargaCampo } from './carga';
import { enfocaCampo } from './foco';
import { type Campo, contenido } from './nucleo';
import { muestra, ponValor } from './valor';

export interface OpcionesSustituto {
  /** Name for screen readers. */
  etiqueta: string;
  /** Called once, when the field is made and before it stands in the page: settings and listeners of the caller. */
  alCrear?(mf: Campo): void;
}

/** A formula that is typeset until somebody writes in it, and then a formula field in the same place. */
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
}

/** A press on the typeset formula reaches the field that took its place, which puts the caret and follows a drag. */
function repitePulsacion(mf: Campo, ev: PointerEvent): void {
  const caja = contenido(mf);
  if (!caja) return;
  const { clientX, clientY, pointerId, pointerType, isPrimary, button, buttons, shiftKey } = ev;
  const datos = { clientX, clientY, pointerId, pointerType, isPrimary, button, buttons, shiftKey };
  caja.dispatchEvent(new PointerEvent('pointerdown', { ...datos, bubbles: true, composed: true, cancelable: true }));
}

export function campoPerezoso(inicial: string, { etiqueta, alCrear }: OpcionesSustituto): CampoPerezoso {
  let latex = inicial;
  let mf: Campo | null = null;
  const quieto = el('span', { class: 'torv-mf-fallback', role: 'textbox', tabindex: 0, aria: { label: etiqueta } });
  const sitio = el('span', { class: 'torv-mf-sitio' }, quieto);
  texCampo(quieto, latex);

  const crea = (): Campo => {
    const nuevo = document.createElement('math-field') as Campo;
    nuevo.className = 'torv-mf';
    nuevo.setAttribute('aria-label', etiqueta);
    ajustaCampo(nuevo);
    alCrear?.(nuevo);
    nuevo.textContent = latex;
    // without the package the typeset formula stays until the field can take its place
    nuevo.addEventListener(
      'mount',
      () => {
        quieto.hidden = true;
      },
      { once: true },
    );
    quieto.hidden = Boolean(customElements.get('math-field'));
    sitio.append(nuevo);
    nuevo.position = nuevo.lastOffset;
    void cargaCampo();
    return nuevo;
  };
  const campo = (): Campo => (mf ??= crea());

  quieto.addEventListener('focus', () => enfocaCampo(campo()));
  quieto.addEventListener('pointerdown', (ev) => {
    if (ev.button !== 0) return;
    enfocaCampo(campo());
    // the field knows where its signs are once it is painted
    requestAnimationFrame(() => repitePulsacion(campo(), ev));
  });
  // the press would take the focus from the field that it has just made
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
      latex = nueva;
      if (!mf) texCampo(quieto, nueva);
      else if (!muestra(mf, nueva)) ponValor(mf, nueva);
    },
    enfoca: (texto) => enfocaCampo(campo(), texto),
  };
}
