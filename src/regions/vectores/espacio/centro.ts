import { el } from '../../../kits/dom';
import { TarjetaVector as T } from '../../../math/vectores/tarjeta';
import { boton } from '../../base/piezas';
import { casilla, llena } from '../../base/tarjeta';
import { avisa } from '../avisa';
import { centraEn, mueveCentro } from './camara';
import type { VistaEspacio } from './espacio';
import type { P3 } from './tipos';

export interface Centro {
  abierto(): boolean;
  /** Opens it, or closes it. */
  alterna(): void;
  alDia(): void;
}

const EJES = ['x', 'y', 'z'] as const;
const SIN_NUMERO = 'El centro de la vista necesita un número (con coma decimal): por ejemplo 2,5.';
const SIN_VECTOR = 'Elija antes un vector (un clic en él) para centrar la vista en su punta.';

/** The panel that tells the middle of the view, and moves it. */
export function panelCentro(e: VistaEspacio): Centro {
  const centro = (): P3 => e.esc?.getVista().centro ?? [0, 0, 0];
  const pon = (i: number, texto: string): boolean => {
    const x = T.num(texto);
    if (Number.isFinite(x)) centraEn(e, centro().with(i, x) as P3);
    else avisa(SIN_NUMERO, 'warn', 4500);
    alDia();
    return Number.isFinite(x);
  };
  const campos = EJES.map((eje, i) =>
    casilla({
      clave: `centro-${eje}`,
      etiqueta: `Coordenada ${eje} del centro de la vista`,
      texto: '',
      alConfirmar: (t) => pon(i, t),
    }),
  );
  const filas = EJES.map((eje, i) => {
    const mueve = (clase: string, sentido: 1 | -1): HTMLElement => {
      const hacia = sentido < 0 ? 'atrás' : 'adelante';
      const nodo = boton(clase, `Correr el centro por ${eje} un paso de la rejilla hacia ${hacia}`, () =>
        mueveCentro(e, i, sentido),
      );
      nodo.ariaLabel = `${eje} ${sentido < 0 ? 'menos' : 'más'} un paso`;
      return nodo;
    };
    return el('div', null, el('i', null, eje), mueve('fa-solid fa-minus', -1), campos[i], mueve('fa-solid fa-plus', 1));
  });
  const enPunta = (): void => {
    const g = e.dibujo.geo.find((x) => x.id === e.r.selId);
    if (g) centraEn(e, g.punta);
    else avisa(SIN_VECTOR, 'info', 4500);
  };
  const orden = (texto: string, title: string, onclick: () => void): HTMLElement =>
    el('button', { type: 'button', class: 'torv-btn is-sm', title, onclick }, texto);
  const titulo = 'Centro de la vista';
  const panel = el(
    'div',
    { class: 'torv-ve-centro torv-no-imprime', role: 'group', 'aria-label': titulo },
    el('b', null, titulo),
    filas,
    el(
      'div',
      null,
      orden('En el origen', 'Poner el centro de la vista en el origen O', () => centraEn(e, [0, 0, 0])),
      orden('En la punta', 'Poner el centro de la vista en la punta del vector elegido', enPunta),
    ),
  );
  const abierto = (): boolean => panel.isConnected;
  function alDia(): void {
    if (abierto()) for (const [i, c] of centro().entries()) llena(campos[i]!, T.coma(c, 4));
  }
  function alterna(): void {
    if (abierto()) panel.remove();
    else e.host.append(panel);
    alDia();
    e.alDia();
  }
  panel.addEventListener('pointerdown', (ev) => ev.stopPropagation());
  panel.addEventListener('keydown', (ev) => {
    ev.stopPropagation();
    if (ev.key !== 'Escape') return;
    ev.preventDefault();
    alterna();
    e.lienzo?.focus({ preventScroll: true });
  });
  return { abierto, alterna, alDia };
}
