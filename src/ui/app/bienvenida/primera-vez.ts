import { conDedo, el, prefs } from '../../../kits/dom';
import type { Aplicacion } from '../app';

const CLAVE = 'torv-empezo';

/** On the first visit the blank paper says what it is for, until something stands on it. */
export function primeraVez(app: Aplicacion): void {
  if (prefs.lee(CLAVE)) return;
  const pista = el(
    'div',
    { class: 'torv-empieza torv-no-imprime' },
    el('p', null, el('b', null, `${conDedo() ? 'Toca' : 'Haz clic'} donde quieras y escribe.`)),
    el('p', null, 'Por ejemplo ', el('code', null, 'v := 72 km/h'), ' y debajo ', el('code', null, 'v = m/s')),
    el(
      'button',
      {
        type: 'button',
        class: 'torv-btn',
        // the paper would take the press for its own
        onpointerdown: (ev: Event) => ev.stopPropagation(),
        onclick: () => void app.loadDemo(true),
      },
      'Ver una hoja de ejemplo',
    ),
  );
  const quita = (): void => {
    prefs.guarda(CLAVE, '1');
    pista.remove();
    for (const suelta of sueltas) suelta();
  };
  app.sheet.els.paper.append(pista);
  const sueltas = [app.doc.on('add', quita), app.doc.on('load', quita)];
}
