import { el, icono, sinFoco } from '../../kits/dom';
import { alcanzable, TORV } from '../../torv';
import type { Clase } from './clase';

export interface Barra {
  el: HTMLElement;
  pinta(): void;
  pintaCrono(): void;
}

/** The bar at the foot of the window. */
export function creaBarra(clase: Clase): Barra {
  const boton = (dibujo: string, nombre: string, hace: () => void, rotulo?: string): HTMLButtonElement =>
    el(
      'button',
      {
        type: 'button',
        class: rotulo ? 'torv-btn is-tenue' : 'torv-ibtn',
        title: nombre,
        'aria-label': nombre,
        onclick: hace,
      },
      icono(`fa-solid ${dibujo}`),
      rotulo && el('span', null, rotulo),
    );
  const raya = (): HTMLElement => el('span', { class: 'torv-vsep' });

  const antes = boton('fa-chevron-left', 'Anterior (←)', () => clase.anterior());
  const paso = el('span', { class: 'torv-clase-paso' }, '—');
  const despues = boton('fa-chevron-right', 'Siguiente (→, espacio)', () => clase.siguiente());
  const foco = boton('fa-bullseye', 'Foco: apagar todo menos lo que se explica (F)', () => clase.alternaFoco());
  const puntero = boton('fa-hand-pointer', 'Puntero grande para señalar (P)', () => clase.alternaPuntero());
  const laser = boton('fa-wand-magic-sparkles', 'Puntero láser: estela roja que se apaga sola (L)', () =>
    clase.conPuntero((p) => p.alterna('laser')),
  );
  const resaltador = boton(
    'fa-highlighter',
    'Resaltador: cinco colores (1-5), fino o grueso (G); se borra solo (M)',
    () => clase.conPuntero((p) => p.alterna('resaltador')),
  );
  const tiempo = el('span', { class: 'torv-clase-crono', role: 'timer' }, '00:00');
  const marcha = boton('fa-play', 'Cronómetro: arrancar o parar (T)', () => clase.alternaCrono());
  const cero = boton('fa-rotate-left', 'Poner el cronómetro a cero', () => clase.reiniciaCrono());
  const salir = boton('fa-xmark', 'Salir del modo clase (Esc)', () => clase.salir(), 'Salir');
  const barra = el(
    'div',
    { class: 'torv-barra torv-clase', role: 'toolbar', 'aria-label': 'Mandos del modo clase' },
    [antes, paso, despues, raya(), foco, puntero, laser, resaltador],
    [raya(), tiempo, marcha, cero, raya(), salir],
  );

  const pintaCrono = (): void => {
    tiempo.textContent = clase.crono.texto();
  };
  return {
    // The bar keeps what has the keys: the space bar would press again what the mouse pressed last.
    el: sinFoco(barra),
    pintaCrono,
    pinta() {
      const { orden, i, crono } = clase;
      paso.textContent = orden.length > 0 ? `${i + 1} de ${orden.length}` : 'hoja vacía';
      antes.disabled = i <= 0;
      despues.disabled = i >= orden.length - 1;
      const modo = TORV.PunteroClase?.modo;
      const luces: [HTMLButtonElement, boolean][] = [
        [foco, clase.foco],
        [puntero, clase.puntero],
        [laser, modo === 'laser'],
        [resaltador, modo === 'resaltador'],
        [marcha, crono.corriendo],
      ];
      for (const [b, encendida] of luces) b.setAttribute('aria-pressed', String(encendida));
      for (const b of [laser, resaltador]) b.disabled = !alcanzable('PunteroClase');
      marcha.firstElementChild!.className = `fa-solid ${crono.corriendo ? 'fa-pause' : 'fa-play'}`;
      tiempo.classList.toggle('is-on', crono.corriendo);
      pintaCrono();
    },
  };
}
