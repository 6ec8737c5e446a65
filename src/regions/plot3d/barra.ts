import { el, ponEstilo } from '../../kits/dom';
import { icono } from '../math/piezas';
import estilo from './barra.css?inline';
import type { Vista } from './camara';

ponEstilo(estilo, 'regiones');

/** What the buttons do. Those that a scene has no use for are left out. */
export interface Mandos {
  gira?(): void;
  acerca(f: number): void;
  proyecta?(): void;
  /** Back to a view that is the scene's own, and not the isometric one. */
  inicia?(): void;
  ponVista(v: Vista): void;
  exporta(): void;
}

export interface Barra {
  el: HTMLElement;
  alDia(girando: boolean, ortogonal: boolean): void;
}

const PASO = 1.2;

const TEXTOS: [vista: Vista, texto: string, titulo: string][] = [
  ['xy', 'XY', 'Planta: mirar desde arriba (plano XY)'],
  ['xz', 'XZ', 'Alzado: mirar de frente (plano XZ)'],
  ['yz', 'YZ', 'Perfil: mirar de lado (plano YZ)'],
  ['iso', '3D', 'Vista inicial'],
];

/** The buttons that turn and move the scene, over its corner. They fold to their header. */
export function hazBarra(nombre: string, m: Mandos): Barra {
  const boton = (que: HTMLElement | string, titulo: string, onclick: () => void, clase = ''): HTMLButtonElement =>
    el(
      'button',
      { type: 'button', class: ['torv-ibtn is-sm', clase], title: titulo, 'aria-label': titulo, onclick },
      que,
    );
  const giro = boton(icono('fa-arrows-spin'), 'Girar la escena sola (otra vez para parar)', () => m.gira?.());
  const proyeccion = boton(icono('fa-eye'), '', () => m.proyecta?.());
  const flecha = icono('fa-chevron-up');
  const pliega = boton(flecha, 'Plegar la barra de vista', () => {
    const plegada = nodo.classList.toggle('is-plegada');
    flecha.className = `fa-solid fa-chevron-${plegada ? 'down' : 'up'}`;
    pliega.title = plegada ? 'Desplegar' : 'Plegar';
    pliega.ariaExpanded = String(!plegada);
  });
  pliega.title = 'Plegar';
  pliega.ariaExpanded = 'true';
  const nodo = el(
    'div',
    { class: 'torv-p3-barra torv-no-imprime', role: 'toolbar', 'aria-label': nombre },
    el('div', { class: 'torv-p3-cab' }, icono('fa-cube'), el('span', null, 'Vista'), pliega),
    m.gira && giro,
    boton(icono('fa-magnifying-glass-plus'), 'Acercar', () => m.acerca(PASO), 'es-de-raton'),
    boton(icono('fa-magnifying-glass-minus'), 'Alejar', () => m.acerca(1 / PASO), 'es-de-raton'),
    m.proyecta && proyeccion,
    m.inicia && boton(icono('fa-rotate-left'), 'Vista inicial', () => m.inicia?.()),
    TEXTOS.map(([vista, texto, titulo]) =>
      boton(texto, m.inicia && vista === 'iso' ? 'Vista isométrica' : titulo, () => m.ponVista(vista)),
    ),
    boton(icono('fa-download'), 'Descargar PNG', () => m.exporta(), 'es-de-raton'),
  );
  return {
    el: nodo,
    alDia(girando, ortogonal) {
      giro.ariaPressed = String(girando);
      proyeccion.ariaPressed = String(ortogonal);
      const titulo = ortogonal ? 'Ortogonal (clic: perspectiva)' : 'Perspectiva (clic: ortogonal)';
      proyeccion.title = titulo;
      proyeccion.ariaLabel = titulo;
    },
  };
}
