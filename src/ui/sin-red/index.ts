import { conParte } from '../../core/modulos';
import { el } from '../../kits/dom';
import { registra, TORV } from '../../torv';

let ofrecido = false;

const abre = (app: unknown): void => conParte(import('./ventana'), (v) => v.abre(app));

/** Preparing the program for a class without network: its dialog, and the offer when the engine could not start. */
export const SinRedUI = {
  abre,
  ofrece(_mensaje: string): void {
    const { App } = TORV;
    if (ofrecido || !App) return;
    ofrecido = true;
    const aviso = App.toast(
      'Sin conexión no se pudo arrancar el motor simbólico (derivada, factor, solve, dsolve, límites…). Con wifi, prepárelo una vez y funcionará en clase sin señal.',
      { tipo: 'warn', ms: 20_000 },
    );
    aviso.classList.add('torv-sinred-toast');
    const prepara = (): void => {
      aviso.remove();
      abre(App);
    };
    aviso.append(
      el(
        'button',
        { type: 'button', class: 'torv-mbtn is-primary torv-sinred-toast-btn', onclick: prepara },
        el('i', { class: 'fa-solid fa-plane-slash', 'aria-hidden': 'true' }),
        ' Preparar para clase sin conexión',
      ),
    );
  },
};

registra('SinRedUI', SinRedUI);
