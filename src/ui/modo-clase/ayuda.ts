import { el, type Hijo, type Oyentes } from '../../kits/dom';

const QUEDA = 5200;

/** Each line: keys, and what they do. */
const LINEAS: readonly (readonly [teclas: readonly string[], hace: string])[][] = [
  [
    [['→', 'espacio'], 'siguiente'],
    [['←'], 'anterior'],
    [['Inicio', 'Fin'], 'extremos'],
  ],
  [
    [['F'], 'foco'],
    [['P'], 'puntero'],
    [['L'], 'láser'],
    [['M'], 'resaltador'],
    [['T'], 'cronómetro'],
    [['+', '−'], 'zoom'],
  ],
  [[['Esc'], 'salir y dejar la hoja como estaba']],
];

const parte = ([teclas, hace]: (typeof LINEAS)[number][number]): HTMLElement =>
  el(
    'span',
    null,
    teclas.map((t): Hijo => [el('kbd', { class: 'torv-tecla' }, t), ' ']),
    hace,
  );

/** Shows the keys for a moment; the first press anywhere takes them away. */
export function muestraAyuda(vida: Oyentes): void {
  const tarjeta = el(
    'div',
    { class: 'torv-clase-ayuda', role: 'note' },
    el('h2', null, 'Modo clase'),
    LINEAS.map((linea) =>
      el(
        'p',
        null,
        linea.map((p, i): Hijo => [i > 0 && ' · ', parte(p)]),
      ),
    ),
    el('p', null, 'La hoja no se toca: esto es solo cómo se ve.'),
  );
  const quita = (): void => tarjeta.remove();
  document.body.append(tarjeta);
  const reloj = setTimeout(quita, QUEDA);
  vida.en(document, 'pointerdown', quita, { capture: true, once: true });
  vida.alAcabar(() => {
    clearTimeout(reloj);
    quita();
  });
}
