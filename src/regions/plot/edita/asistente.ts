import type { ClaseTrazo } from '../../../core/ajenos';
import { el } from '../../../kits/dom';
import { TORV } from '../../../torv';
import { icono } from '../../base/piezas';
import { EJEMPLOS } from '../ejemplos';

const GRUPOS: readonly (readonly [string, readonly ClaseTrazo[]])[] = [
  ['Funciones', ['fx', 'gy', 'trozos', 'implicita', 'param', 'polar']],
  ['Cálculo', ['area', 'riemann', 'campo', 'vline', 'hline']],
  ['Datos', ['puntos', 'barras', 'histograma', 'poligono', 'ojiva', 'distribucion']],
  ['Vectores y complejos', ['vector', 'argand']],
];

/** The nineteen kinds of plot with their examples. */
export function abreAsistente(elige: (tipo: ClaseTrazo) => void): void {
  const app = TORV.App;
  if (!app) return;
  const ficha = (tipo: ClaseTrazo): HTMLElement => {
    const { nombre, como, icono: dibujo, trazo } = EJEMPLOS[tipo];
    const codigo = trazo.expr
      ? [trazo.expr, trazo.expr2].filter(Boolean).join('  ·  ')
      : (trazo.datos ?? '-x en [-3,0) · x² en [0,3]');
    return el(
      'button',
      {
        type: 'button',
        title: como,
        onclick: () => {
          app._cierraModal?.();
          elige(tipo);
        },
      },
      icono(dibujo),
      el('b', null, nombre),
      el('code', null, codigo),
      el('small', null, como),
    );
  };
  const grupos = GRUPOS.flatMap(([titulo, tipos]) => [
    el('h3', null, titulo),
    el('div', { class: 'torv-plot-fichas' }, tipos.map(ficha)),
  ]);
  void app.modal({
    title: 'Asistente de gráficas',
    wide: true,
    cls: 'torv-plot-asistente',
    body: [
      el(
        'p',
        null,
        'Elige la clase de gráfica. Cada ficha trae un ejemplo que se dibuja al momento; después cambia la fórmula o los datos por los tuyos.',
      ),
      ...grupos,
    ],
    buttons: [{ label: 'Cerrar', value: null }],
  });
}
