import type { FormaCuadro } from '../../../core/ajenos';
import { conModulo } from '../../../core/modulos';
import { el, sinFoco } from '../../../kits/dom';
import { Cuadros } from '../../../math/textos/cuadros';
import { alcanzable } from '../../../torv';
import { bt, fila, selecta } from '../panel/piezas';
import type { TextRegion } from '../region';
import { cambiaCuadro, quitaCuadro } from './cambia';
import { abrePaletaCuadro, type ClavePaleta } from './colores';

type Opciones = readonly (readonly [valor: string, texto: string])[];

const DE_FORMA: readonly (readonly [clave: keyof FormaCuadro, rotulo: string, paso: string, opciones: Opciones])[] = [
  [
    'grosor',
    'Grosor del marco del cuadro',
    'Grosor del cuadro',
    [
      ['', 'Grosor…'],
      ['0', 'Sin marco'],
      ['1', '1 px'],
      ['1.5', '1,5 px'],
      ['2', '2 px'],
      ['3', '3 px'],
      ['4', '4 px'],
      ['6', '6 px'],
      ['8', '8 px'],
    ],
  ],
  [
    'radio',
    'Esquinas del cuadro',
    'Esquinas del cuadro',
    [
      ['', 'Esquinas…'],
      ['0', 'Rectas'],
      ['4', 'Suaves'],
      ['8', 'Redondeadas'],
      ['14', 'Muy redondeadas'],
      ['24', 'Píldora'],
    ],
  ],
  [
    'linea',
    'Línea del cuadro',
    'Línea del cuadro',
    [
      ['', 'Línea…'],
      ['solid', 'Continua'],
      ['dashed', 'A trazos'],
      ['dotted', 'Punteada'],
      ['double', 'Doble'],
    ],
  ],
  [
    'sombra',
    'Sombra del cuadro',
    'Sombra del cuadro',
    [
      ['', 'Sombra…'],
      ['0', 'Sin sombra'],
      ['1', 'Suave'],
      ['2', 'Media'],
      ['3', 'Marcada'],
    ],
  ],
  [
    'lado',
    'Lados con marco',
    'Lados del cuadro',
    [
      ['', 'Lados…'],
      ['todo', 'Los cuatro'],
      ['izq', 'Barra a la izquierda'],
      ['arriba', 'Solo arriba'],
      ['abajo', 'Solo abajo'],
      ['izq-arriba', 'Izquierda y arriba'],
      ['arriba-abajo', 'Arriba y abajo'],
      ['ninguno', 'Ninguno'],
    ],
  ],
  [
    'pestana',
    'Dónde va la pestaña o la etiqueta',
    'Título del cuadro',
    [
      ['', 'Título a…'],
      ['izq', 'la izquierda'],
      ['centro', 'el centro'],
      ['der', 'la derecha'],
    ],
  ],
];

const COLORES: readonly (readonly [icono: string, titulo: string, clave: ClavePaleta])[] = [
  ['fa-border-all', 'Color del marco del cuadro', 'marco'],
  ['fa-fill-drip', 'Color de fondo del cuadro', 'fondo'],
  ['fa-heading', 'Color de la banda del título', 'titulo'],
  ['fa-font', 'Color de la letra del título', 'letraTitulo'],
  ['fa-circle-half-stroke', 'Segundo color del degradado', 'fondo2'],
];

interface Filas {
  sin: HTMLElement;
  con: HTMLElement[];
  tipo: HTMLSelectElement;
  aspecto: HTMLSelectElement;
  titulo: HTMLElement;
  numerar: HTMLElement;
  forma: [keyof FormaCuadro, HTMLSelectElement][];
}

const filas = new WeakMap<TextRegion, Filas>();

const galeria = (r: TextRegion, ancla?: HTMLElement): void =>
  conModulo('CuadrosGaleria', (g) => g.paraRegion(r, ancla));

function filaCuadro(r: TextRegion): [HTMLElement, Pick<Filas, 'tipo' | 'aspecto' | 'titulo' | 'numerar'>] {
  const tipos = Cuadros.TIPOS.map((t) => [t.id, t.nombre ?? 'Libre (sin nombre)'] as const);
  const formas = Cuadros.FORMAS.map((f) => [f.id, f.nombre] as const);
  const tipo = selecta(
    r,
    'Tipo de cuadro',
    tipos,
    (id) => cambiaCuadro(r, { tipo: id, numerar: Cuadros.tipo(id).numera }, 'Tipo del cuadro'),
    'libre',
  );
  const aspecto = selecta(
    r,
    'Forma del cuadro',
    formas,
    (id) => cambiaCuadro(r, { aspecto: id, forma: null }, 'Forma del cuadro'),
    'banda',
  );
  const titulo = bt('fa-heading', 'Con título / sin título', () =>
    cambiaCuadro(r, { verTitulo: r.cuadro?.verTitulo === false ? null : false }, 'Título del cuadro'),
  );
  const numerar = bt('fa-list-ol', 'Numerar («Teorema 1, 2…», por tipo y en orden de lectura)', () =>
    cambiaCuadro(r, { numerar: !r.cuadro?.numerar }, 'Numerar el cuadro'),
  );
  const nodo = fila(
    'Cuadro',
    bt('fa-table-cells-large', 'Galería de cuadros: cambiar el estilo entero', (b) => galeria(r, b)),
    tipo,
    aspecto,
    bt('fa-palette', 'Color del cuadro (paleta)', (b) => abrePaletaCuadro(r, 'base', b)),
    titulo,
    numerar,
    bt('fa-ban', 'Quitar el cuadro (el texto se queda)', () => quitaCuadro(r)),
  );
  return [nodo, { tipo, aspecto, titulo, numerar }];
}

/** The rows of the format panel for the box, or for putting one. */
export function filasCuadro(r: TextRegion): HTMLElement[] {
  const convierte = el(
    'button',
    {
      type: 'button',
      class: 'torv-btn is-sm torv-tx-cqconv',
      title:
        'Pone este texto dentro de un cuadro de colores (como los tcolorbox de LaTeX): Definición, Teorema, Ejemplo, Nota…',
      onclick: () => galeria(r, convierte),
    },
    el('i', { class: 'fa-solid fa-rectangle-list', 'aria-hidden': 'true' }),
    ' Convertir en cuadro…',
  );
  const [deCuadro, partes] = filaCuadro(r);
  const forma = DE_FORMA.map(([clave, rotulo, paso, opciones]): Filas['forma'][number] => [
    clave,
    selecta(
      r,
      rotulo,
      opciones,
      (v) => cambiaCuadro(r, { forma: { [clave]: /^-?\d/.test(v) ? Number(v) : v || null } }, paso),
      '',
    ),
  ]);
  const deForma = fila(
    'Forma',
    COLORES.map(([icono, titulo, clave]) => bt(icono, titulo, (b) => abrePaletaCuadro(r, clave, b))),
    forma.map(([, lista]) => lista),
    bt('fa-rotate-left', 'Volver a la forma y los colores del estilo', () =>
      cambiaCuadro(r, { forma: null, colores: null }, 'Forma del cuadro'),
    ),
  );
  const sin = fila('Cuadro', sinFoco(convierte));
  filas.set(r, { sin, con: [deCuadro, deForma], ...partes, forma });
  return [sin, deCuadro, deForma];
}

/** Shows the rows that fit, and in them what the box is like. */
export function sincronizaPanelCuadro(r: TextRegion): void {
  const f = filas.get(r);
  if (!f) return;
  const { cuadro } = r;
  f.sin.hidden = cuadro !== null || !alcanzable('CuadrosGaleria');
  for (const nodo of f.con) nodo.hidden = cuadro === null;
  if (r.ui.filaMarco instanceof HTMLElement) r.ui.filaMarco.hidden = cuadro !== null;
  if (!cuadro) return;
  f.tipo.value = cuadro.tipo;
  f.aspecto.value = cuadro.aspecto;
  for (const [clave, lista] of f.forma) lista.value = String(cuadro.forma?.[clave] ?? '');
  f.titulo.classList.toggle('is-on', cuadro.verTitulo !== false);
  f.numerar.classList.toggle('is-on', cuadro.numerar);
}
