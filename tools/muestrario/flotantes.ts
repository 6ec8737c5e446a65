import { el, type Hijo } from '../../src/kits/dom';

const fa = (nombre: string) => el('i', { class: `fa-solid fa-${nombre}`, 'aria-hidden': 'true' });

const entrada = (nombre: string, texto: string, pista = '', clase = '') =>
  el(
    'li',
    { role: 'none' },
    el(
      'button',
      { type: 'button', role: 'menuitem', class: clase },
      fa(nombre),
      el('span', null, texto),
      pista && el('small', null, pista),
      clase === 'tiene-sub' && el('i', { class: 'fa-solid fa-chevron-right torv-menu-chev', 'aria-hidden': 'true' }),
    ),
  );

const aviso = (tipo: string, nombre: string, texto: string, cierra = false) =>
  el(
    'div',
    { class: `torv-toast is-${tipo} muestra-quieto` },
    fa(nombre),
    el('span', null, texto),
    cierra && el('button', { type: 'button', class: 'torv-toast-x', 'aria-label': 'Cerrar el aviso' }, fa('xmark')),
  );

const fila = (...hijos: Hijo[]) => el('div', { class: 'muestra-fila es-alta' }, hijos);

export const flotantes = () =>
  el(
    'section',
    null,
    el('h2', null, 'Menú, avisos, globo'),
    fila(
      el(
        'ul',
        { class: 'torv-menu muestra-quieto', role: 'menu' },
        entrada('copy', 'Copiar', 'Ctrl+C'),
        entrada('clone', 'Duplicar', 'Ctrl+D'),
        entrada('layer-group', 'Capas', '', 'tiene-sub'),
        entrada('table-columns', 'Distribuir', 'hacen falta tres', 'is-off'),
        el('li', { class: 'torv-menu-sep', role: 'separator' }),
        entrada('trash-can', 'Borrar', 'Supr', 'is-danger'),
      ),
      el(
        'div',
        { style: { display: 'grid', gap: '10px', justifyItems: 'start', flex: '1 1 220px' } },
        aviso('ok', 'circle-check', 'Hoja guardada en tiro-parabólico.torv.'),
        aviso('info', 'circle-info', 'Tabulador eliminado.'),
        aviso('warn', 'triangle-exclamation', 'El archivo traía 2 imágenes demasiado grandes: se recortaron.', true),
        aviso('bad', 'circle-xmark', 'No se pudo completar la acción: el disco está lleno.', true),
        el('div', { class: 'torv-tip is-on muestra-quieto' }, 'Insertar una gráfica de la función elegida'),
      ),
    ),
  );

export const cuadro = () =>
  el(
    'section',
    null,
    el('h2', null, 'Cuadro de diálogo'),
    el(
      'div',
      { class: 'torv-modal-root muestra-quieto', style: { 'z-index': 0 } },
      el(
        'div',
        { class: 'torv-modal' },
        el(
          'div',
          { class: 'torv-modal-h' },
          el('h2', null, 'Guardar como'),
          el('button', { type: 'button', class: 'torv-ibtn', 'aria-label': 'Cerrar' }, fa('xmark')),
        ),
        el(
          'div',
          { class: 'torv-modal-b' },
          el(
            'label',
            { class: 'torv-campo-rotulo' },
            el('span', null, 'Nombre del archivo'),
            el('input', { class: 'torv-campo', value: 'Tiro parabólico' }),
          ),
        ),
        el(
          'div',
          { class: 'torv-modal-f' },
          el('button', { type: 'button', class: 'torv-mbtn' }, 'Cancelar'),
          el('button', { type: 'button', class: 'torv-mbtn is-primary' }, 'Guardar'),
        ),
      ),
    ),
  );
