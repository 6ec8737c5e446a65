/*
 * Builds the text tab: letter, paragraph, insertion, search and text box groups. Most buttons look
 * up the chosen text region at the moment of the press, act on it and then refresh the tab through
 * syncTexto. The lists and the command buttons are kept in cinta.ctl.texto, which the groups fill
 * while mounting and syncTexto reads to show the format at the caret. Lists take the focus, so
 * they save the text's range first. The first group also starts the listener that follows the
 * caret.
 */
import type { EstiloParrafo, RegionTexto } from '../../../../core/ajenos';
import { Document } from '../../../../core/documento';
import { conModulo } from '../../../../core/modulos';
import { el, porFotograma } from '../../../../kits/dom';
import { SelectorLetra } from '../../../../kits/selector-letra';
import { alcanzable, pide, TORV } from '../../../../torv';
import { type CintaPropia, type ControlesTexto, type OpcionesBoton, registraGrupo } from '../../tipos';
import { coloca, lista, menuBajo } from '../comun';
import { textoElegido } from './region';
import { syncTexto } from './sincroniza';

/**
 * The button comes along so that palettes and menus can open next to it.
 */
type Accion = (r: RegionTexto, boton: HTMLButtonElement) => unknown;

/** Acts on the chosen text; the press has left the caret where it was. */
const en = (cinta: CintaPropia, accion: Accion) => (boton: HTMLButtonElement) => {
  // Looked up on each press, since the selection changes while the button stays; with no text
  // region chosen the press does nothing.
  const r = textoElegido(cinta);
  if (!r) return;
  accion(r, boton);
  // Runs as soon as the action returns and does not wait for a promise, so it shows only what was
  // changed synchronously.
  syncTexto(cinta);
};

/** A list takes the focus from the text: what is chosen there is remembered first, and applied when the key is over. */
function listaTexto(
  cinta: CintaPropia,
  nombre: string,
  opciones: [string, string][],
  accion: (r: RegionTexto, valor: string) => void,
): HTMLSelectElement {
  // The empty first option shows the list's name and stands for no choice.
  const nodo = lista(nombre, [['', nombre], ...opciones], (valor) => {
    // Back to the name at once: a select reports only changes, so without this the same value
    // could not be chosen twice in a row. The choice itself is safe in valor.
    nodo.value = '';
    // The region is fixed now, before the delay, so the value goes to the text that was chosen
    // when the list was used.
    const r = textoElegido(cinta);
    // Enter is still on its way to the text, where it would begin a paragraph.
    if (valor && r) setTimeout(() => accion(r, valor));
  });
  // A pointer press is caught before the focus moves; the focus event covers arrival by keyboard.
  for (const ev of ['pointerdown', 'focus']) nodo.addEventListener(ev, () => textoElegido(cinta)?.guardaRango());
  return nodo;
}

/**
 * Made on first use with only the button table; the letter and paragraph groups add familia,
 * tamano and estilo. The cast hides that gap, and syncTexto touches all three, so both groups must
 * be mounted before it runs.
 */
const controles = (cinta: CintaPropia): ControlesTexto => (cinta.ctl.texto ??= { ordenes: {} } as ControlesTexto);

/**
 * The keys are editing command names: they go to the region's cmd on a press and to
 * queryCommandState when the button's state is shown.
 */
const ORDENES: Record<string, [svg: string, nombre: string, atajo?: string]> = {
  bold: ['negrita', 'Negrita', 'Ctrl+B'],
  italic: ['cursiva', 'Cursiva', 'Ctrl+I'],
  underline: ['subrayado', 'Subrayado', 'Ctrl+U'],
  strikeThrough: ['tachado', 'Tachado'],
  superscript: ['superindice', 'Superíndice'],
  subscript: ['subindice', 'Subíndice'],
  justifyLeft: ['izquierda', 'Alinear a la izquierda'],
  justifyCenter: ['centro', 'Centrar'],
  justifyRight: ['derecha', 'Alinear a la derecha'],
  justifyFull: ['justificado', 'Justificar'],
};

function ordenes(cinta: CintaPropia, nombres: string[]): HTMLElement {
  const botones = nombres.map((orden) => {
    const [svg, title, key] = ORDENES[orden]!;
    const boton = cinta._btn({ svg, title, key, cls: 'is-ico', run: en(cinta, (r) => r.cmd(orden)) });
    // Stored under its command so that syncTexto can light or dim it.
    controles(cinta).ordenes[orden] = boton;
    return boton;
  });
  return el('div', { class: 'torv-rlinea' }, botones);
}

/**
 * The keys are searched for inside the style ids, so each must be a piece of the id of its box
 * style.
 */
const ICONO_CAJA: Record<string, string> = {
  concepto: 'fa-solid fa-lightbulb',
  aviso: 'fa-solid fa-triangle-exclamation',
  ejemplo: 'fa-solid fa-flask',
  clave: 'fa-solid fa-key',
  recuerda: 'fa-solid fa-thumbtack',
};

/**
 * The first key found in the id decides the icon; undefined means that the style is no box, which
 * lets this serve as the filter in menuCajas.
 */
const claveCaja = (e: EstiloParrafo): string | undefined => Object.keys(ICONO_CAJA).find((k) => e.id.includes(k));

function menuCajas(cinta: CintaPropia, boton: HTMLElement): void {
  // The region is looked up when the entry is picked, not when the menu opens.
  const aplica = (id: string) => () => textoElegido(cinta)?.aplicaEstiloNombre(id);
  const cajas = (TORV.TextKit?.ESTILOS ?? []).filter(claveCaja);
  // A style named «Caja · Aviso» is listed as «Aviso». Without TextKit there are no boxes to list,
  // and only the separator and the removal entry remain; removing means applying the body style.
  menuBajo(cinta, boton, [
    ...cajas.map((e) => ({
      label: e.nombre.replace(/^Caja · /, ''),
      icon: ICONO_CAJA[claveCaja(e)!],
      run: aplica(e.id),
    })),
    { sep: true },
    { label: 'Quitar la caja (párrafo normal)', icon: 'fa-solid fa-xmark', run: aplica('torv-st-cuerpo') },
  ]);
}

const boton = (cinta: CintaPropia, svg: string, label: string, title: string, accion: Accion): OpcionesBoton => ({
  svg,
  label,
  title,
  cls: 'is-row',
  run: en(cinta, accion),
});

/**
 * The position in this array sets the group's order in the tab, and whichever comes first also
 * starts the caret listener.
 */
const GRUPOS: [titulo: string, monta: (cinta: CintaPropia, grupo: HTMLElement) => void][] = [
  [
    'Letra',
    (cinta, grupo) => {
      const c = controles(cinta);
      // The value keeps its unit because it goes to font-size as it is; only the label loses it,
      // so «12px» reads «12».
      const tamanos = (TORV.TextKit?.TAMANOS ?? []).map((t): [string, string] => [t, t.replace('px', '')]);
      c.familia = SelectorLetra.crea({
        opciones: TORV.TextKit?.FAMILIAS ?? [],
        rotulo: 'Letra',
        aria: 'Letra',
        // Opening the picker moves the focus, so the range is saved beforehand, as listaTexto does
        // for the plain lists.
        alAbrir: () => textoElegido(cinta)?.guardaRango(),
        alElegir: (v) => textoElegido(cinta)?.ponLetra(v),
      });
      c.tamano = listaTexto(cinta, 'Tamaño', tamanos, (r, v) => r.aplicaInline('font-size', v));
      cinta._pila(
        grupo,
        el('div', { class: 'torv-rlinea es-letra' }, c.familia, c.tamano),
        ordenes(cinta, ['bold', 'italic', 'underline', 'strikeThrough', 'superscript', 'subscript']),
      );
      coloca(cinta, grupo, [
        boton(cinta, 'color', 'Color', 'Color de la letra', (r, b) => r.abrePaleta('color', b)),
        boton(cinta, 'resaltador', 'Resaltado', 'Color de fondo del texto', (r, b) => r.abrePaleta('fondo', b)),
      ]);
    },
  ],
  [
    'Párrafo',
    (cinta, grupo) => {
      const estilos = (TORV.TextKit?.ESTILOS ?? []).map((e): [string, string] => [e.id, e.nombre]);
      const c = controles(cinta);
      c.estilo = listaTexto(cinta, 'Estilo', estilos, (r, v) => r.aplicaEstiloNombre(v));
      const alinea = ordenes(cinta, ['justifyLeft', 'justifyCenter', 'justifyRight', 'justifyFull']);
      cinta._pila(grupo, c.estilo, alinea);
      coloca(cinta, grupo, [
        boton(cinta, 'lista', 'Listas', 'Viñetas, números y casillas', (r, b) => r.abreSelectorListas(b)),
        {
          svg: 'cuadro',
          label: 'Caja',
          title: 'Caja de concepto, aviso o ejemplo para el párrafo',
          cls: 'is-row',
          // Not wrapped in en: the menu needs only the button to open, and its entries find the
          // region themselves or do nothing.
          run: (b) => menuCajas(cinta, b),
        },
      ]);
    },
  ],
  [
    'Insertar',
    (cinta, grupo) =>
      coloca(cinta, grupo, [
        boton(cinta, 'matematica', 'Fórmula', 'Una fórmula dentro del texto', (r) => r.pideFormula()),
        boton(cinta, 'deslizador', 'Valor vivo', 'Un valor de la hoja que se pone al día solo', (r, b) =>
          r.pideValorVivo(b),
        ),
        boton(cinta, 'tabla', 'Tabla', 'Una tabla dentro del texto', (r, b) => r.abreRejillaTabla?.(b)),
        ...(alcanzable('TablaUnicode')
          ? [
              boton(cinta, 'griego', 'Símbolo', 'Todos los símbolos, por nombre o por código', () =>
                conModulo('TablaUnicode', (t) => t.abre(cinta.app)),
              ),
            ]
          : []),
      ]),
  ],
  [
    'Buscar',
    (cinta, grupo) =>
      coloca(cinta, grupo, [
        ...(alcanzable('BuscarUI')
          ? [
              boton(cinta, 'lupa', 'Reemplazar', 'Buscar y reemplazar en los textos de la hoja', () =>
                conModulo('BuscarUI', (b) => b.abre(cinta.app, { reemplazar: true })),
              ),
            ]
          : []),
        ...(alcanzable('OrtografiaUI')
          ? [
              boton(cinta, 'ortografia', 'Ortografía', 'Revisar la ortografía de la hoja', () =>
                conModulo('OrtografiaUI', (o) => o.abre(cinta.app)),
              ),
            ]
          : []),
      ]),
  ],
  [
    'Caja de texto',
    (cinta, grupo) =>
      coloca(cinta, grupo, [
        boton(cinta, 'columnas', 'Columnas', 'Repartir el texto en columnas', (r, b) =>
          menuBajo(
            cinta,
            b,
            ['Una columna', 'Dos columnas', 'Tres columnas', 'Cuatro columnas'].map((label, i) => ({
              label,
              // The index starts at zero and the columns at one: «Tres columnas» is index 2 and
              // asks for 3.
              run: () => r.ponColumnas(i + 1),
            })),
          ),
        ),
        boton(cinta, 'limpiar', 'Limpiar', 'Quitar el formato de lo elegido', (r) => r.limpiaFormato()),
        boton(cinta, 'paneles', 'Panel completo', 'Abrir el panel con todo el formato del texto', (r) =>
          r.togglePanel(true),
        ),
        ...(alcanzable('CuadrosGaleria')
          ? [
              boton(cinta, 'cuadro', 'Convertir en cuadro', 'El texto elegido pasa a un cuadro de color', (_r, b) =>
                conModulo('CuadrosGaleria', (g) => g.convierte(cinta.app, b)),
              ),
            ]
          : []),
        boton(cinta, 'tabla', 'Barra de la tabla', 'Volver a mostrar la barra de diseño de la tabla', async () =>
          (await pide('TablaDisenno')).reabre(),
        ),
      ]),
  ],
];

/**
 * Both are needed: the sheet must know text regions, and TextKit supplies the fonts, sizes and
 * styles that the lists are filled with.
 */
const hayTexto = (): boolean => Document.hay('text') && !!TORV.TextKit;

GRUPOS.forEach(([titulo, monta], i) => {
  registraGrupo({
    tab: 'texto',
    titulo,
    orden: (i + 1) * 10,
    // Both buttons of «Buscar» depend on a module, so with neither within reach the group would be
    // empty and is left out. The other groups have buttons that need no such check.
    hay: () => hayTexto() && (titulo !== 'Buscar' || alcanzable('BuscarUI') || alcanzable('OrtografiaUI')),
    monta: (cinta: CintaPropia, grupo) => {
      monta(cinta, grupo);
      // Tied to one group so that mounting the tab's groups adds a single listener rather than one
      // for each.
      if (i === 0) sigueCursor(cinta);
    },
  });
});

/** The tab shows the format wherever the caret goes. */
function sigueCursor(cinta: CintaPropia): void {
  // Created once, outside the listener, so that all the selection events share the same scheduled
  // repaint.
  const pinta = porFotograma(() => syncTexto(cinta));
  document.addEventListener('selectionchange', () => {
    // The event fires for selections anywhere in the page; while another tab is open there is
    // nothing to show.
    if (cinta.tab === 'texto') pinta();
  });
}
