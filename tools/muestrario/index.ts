import '../../src/css/index.css';
import './muestrario.css';
import { el, type Hijo, vacio } from '../../src/kits/dom';
import { Iconos } from '../../src/kits/iconos';
import { DIBUJOS } from '../../src/ui/cursores/dibujos';
import { css } from '../../src/ui/cursores/valor';
import { escenas } from './escenas';
import { film } from './film';
import { cuadro, flotantes } from './flotantes';
import { hoja } from './hoja';
import { planos } from './planos';

const icono = (nombre: string) => el('i', { class: `fa-solid fa-${nombre}`, 'aria-hidden': 'true' });
const fila = (...hijos: Hijo[]) => el('div', { class: 'muestra-fila' }, hijos);
const seccion = (titulo: string, ...hijos: Hijo[]) => el('section', null, el('h2', null, titulo), hijos);
const boton = (texto: string, clase = '', nombre = '') =>
  el('button', { type: 'button', class: `torv-btn ${clase}` }, nombre && icono(nombre), texto);
const iboton = (nombre: string, titulo: string, clase = '') =>
  el('button', { type: 'button', class: `torv-ibtn ${clase}`, title: titulo, 'aria-label': titulo }, icono(nombre));
const campo = (rotulo: string, control: HTMLElement, nota = '') =>
  el('label', { class: 'torv-campo-rotulo' }, el('span', null, rotulo), control, nota && el('small', null, nota));

const COLORES = [
  ...['ink', 'ink-2', 'ink-3', 'ink-4', 'line-strong', 'line', 'line-soft', 'torv-mesa', 'sunk', 'chassis-2'],
  ...['torv-barra', 'surface', 'paper', 'accent', 'accent-soft', 'result', 'copper', 'ok', 'warn', 'bad'],
  ...Array.from({ length: 8 }, (_, i) => `torv-serie-${i + 1}`),
];

const colores = () =>
  seccion(
    'Colores',
    el(
      'div',
      { class: 'muestra-tinta' },
      COLORES.map((c) => el('div', { style: { '--color': `var(--${c})` } }, c.replace('torv-', ''))),
    ),
  );

const botones = () =>
  seccion(
    'Botones',
    fila(
      boton('Guardar hoja', 'is-primary'),
      boton('Exportar', '', 'file-export'),
      boton('Cancelar'),
      boton('Radianes', 'is-on'),
      boton('Más opciones', 'is-tenue'),
      boton('Borrar', 'is-danger'),
      boton('Borrar todo', 'is-primary is-danger'),
      boton('Sin permiso', 'is-off'),
    ),
    fila(
      boton('Pequeño', 'is-sm'),
      boton('Insertar', 'is-sm is-primary'),
      iboton('bold', 'Negrita', 'is-on'),
      iboton('italic', 'Cursiva'),
      iboton('underline', 'Subrayado'),
      el('span', { class: 'torv-vsep' }),
      iboton('lock', 'Bloquear'),
      iboton('trash-can', 'Borrar', 'is-danger'),
      el('span', { class: 'torv-vsep' }),
      el(
        'div',
        { class: 'torv-segmento', role: 'radiogroup' },
        ['Grados', 'Radianes', 'Vueltas'].map((t, i) =>
          el('button', { type: 'button', role: 'radio', 'aria-checked': i === 1 }, t),
        ),
      ),
    ),
  );

const campos = () =>
  seccion(
    'Campos',
    fila(
      campo('Nombre de la magnitud', el('input', { value: 'Velocidad inicial' })),
      campo('Unidad', el('select', null, el('option', null, 'Metros por segundo'), el('option', null, 'km/h'))),
    ),
    fila(
      campo('Masa', el('input', { placeholder: 'Por ejemplo 2,5 kg' }), 'Acepta cualquier unidad de masa.'),
      campo(
        'Temperatura',
        el('input', { value: '-300 °C', 'aria-invalid': true }),
        'Está por debajo del cero absoluto.',
      ),
    ),
    fila(
      el('label', { class: 'torv-opcion' }, el('input', { type: 'checkbox', checked: true }), 'Numerar las páginas'),
      el('label', { class: 'torv-opcion' }, el('input', { type: 'radio', checked: true }), 'Vertical'),
      el('label', { class: 'torv-opcion' }, el('input', { type: 'radio' }), 'Apaisada'),
      el(
        'label',
        { class: 'torv-opcion' },
        el('input', { type: 'checkbox', role: 'switch', class: 'torv-interruptor', checked: true }),
        'Ajustar a la cuadrícula',
      ),
      el('input', { type: 'range', value: 40, 'aria-label': 'Opacidad' }),
    ),
  );

const listas = () => {
  const panel = el(
    'div',
    { class: 'torv-tarjeta', style: { flex: '1 1 240px', padding: 0 } },
    el(
      'div',
      { class: 'torv-tabs', role: 'tablist' },
      ['Símbolos', 'Plantillas', 'Variables'].map((t, i) =>
        el('button', { type: 'button', role: 'tab', 'aria-selected': i === 0 }, t),
      ),
    ),
    el(
      'div',
      { class: 'torv-seccion' },
      el(
        'div',
        { class: 'torv-caja-busca' },
        icono('magnifying-glass'),
        el('input', { placeholder: 'Buscar un símbolo' }),
      ),
    ),
    el(
      'div',
      { class: 'torv-seccion' },
      el(
        'div',
        { class: 'torv-chips' },
        ['Griego', 'Flechas', 'Conjuntos', 'Cálculo'].map((t, i) =>
          el('button', { type: 'button', class: ['torv-chip', !i && 'is-on'] }, t),
        ),
      ),
    ),
    el(
      'div',
      { class: 'torv-seccion' },
      el(
        'div',
        { class: 'torv-lista' },
        [
          ['Velocidad inicial', '12 m/s'],
          ['Ángulo de tiro', '35°'],
          ['Alcance', '13,8 m'],
        ].map(([t, d], i) =>
          el('button', { type: 'button', class: ['torv-fila', i === 1 && 'is-sel'] }, t, el('small', null, d)),
        ),
      ),
    ),
  );
  const otro = el('div', { class: 'torv-tarjeta', style: { flex: '1 1 200px' } });
  vacio(otro, 'Aún no hay variables. Escribe «v := 3 m/s» en la hoja y aparecerá aquí.');
  const progreso = el('progress', { class: 'torv-progreso', max: 100, value: 62, 'aria-label': 'Preparando' });
  otro.append(
    progreso,
    el(
      'p',
      { class: 'torv-nota is-warn', style: { marginTop: '12px' } },
      'Se recortaron 2 imágenes demasiado grandes.',
    ),
    el(
      'p',
      { class: 'torv-nota' },
      'Pulsa ',
      el('kbd', { class: 'torv-tecla' }, 'Ctrl'),
      ' ',
      el('kbd', { class: 'torv-tecla' }, 'K'),
      ' para buscar.',
    ),
  );
  return seccion('Panel, lista, tarjeta', el('div', { class: 'muestra-fila es-alta' }, panel, otro));
};

const tabla = () =>
  seccion(
    'Tabla',
    el(
      'table',
      { class: 'torv-tabla' },
      el(
        'thead',
        null,
        el(
          'tr',
          null,
          el('th', null, 'Material'),
          ['Densidad', 'Calor específico'].map((t) => el('th', { class: 'es-num' }, t)),
        ),
      ),
      el(
        'tbody',
        null,
        [
          ['Aluminio', '2 700 kg/m³', '897 J/(kg·K)'],
          ['Cobre', '8 960 kg/m³', '385 J/(kg·K)'],
          ['Plomo', '11 340 kg/m³', '129 J/(kg·K)'],
        ].map(([n, ...v]) =>
          el(
            'tr',
            null,
            el('td', null, n),
            v.map((t) => el('td', { class: 'es-num' }, t)),
          ),
        ),
      ),
    ),
  );

const cursores = () =>
  seccion(
    'Cursores',
    fila(
      Object.entries(DIBUJOS).map(([nombre, { svg }]) =>
        el(
          'div',
          { class: 'muestra-cursor', style: { cursor: css(nombre) } },
          el('img', { src: `data:image/svg+xml,${encodeURIComponent(svg)}`, alt: '' }),
          nombre,
        ),
      ),
    ),
  );

const busca = new URLSearchParams(location.search);
const pedido = busca.get('tema');
// `?video` shows the film instead
if (busca.has('video')) document.body.replaceChildren(await film());
else
  for (const tema of ['light', 'dark'].filter((t) => !pedido || t === pedido)) {
    document.body.append(
      el('div', { class: 'muestra-tema', 'data-theme': tema }, [
        hoja(),
        planos(),
        escenas(),
        botones(),
        campos(),
        flotantes(),
        cuadro(),
        listas(),
        tabla(),
        colores(),
        seccion('Iconos', Iconos.contactos()),
        cursores(),
      ]),
    );
  }
if (pedido || busca.has('video')) document.body.style.gridTemplateColumns = '1fr';
