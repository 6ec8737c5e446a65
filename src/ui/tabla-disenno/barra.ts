import { el, type Hijo, icono, sinFoco } from '../../kits/dom';
import { TORV } from '../../torv';
import { alcance } from './alcance';
import { cierra, coloca, montaAsa } from './coloca';
import { describe, enEspanol, estado, type Modo } from './estado';
import { abreGaleria } from './galeria';
import { iconoGuias } from './iconos';
import { donde } from './lugar';
import {
  menuBordes,
  menuElegir,
  menuEncabezado,
  menuEstructura,
  menuGrosor,
  menuOrden,
  menuTipo,
  paletaLetra,
  paletaRaya,
  paletaRelleno,
  rejillaAlinea,
} from './menus';
import { modoPincel } from './modos';

type Accion = (boton: HTMLElement) => void;

const flecha = (): HTMLElement => el('i', { class: 'fa-solid fa-caret-down torv-ttbar-car', 'aria-hidden': 'true' });

function boton(titulo: string, accion: Accion, ...dentro: Hijo[]): HTMLButtonElement {
  const b = el(
    'button',
    {
      type: 'button',
      class: 'torv-ibtn torv-ttbar-b',
      title: titulo,
      aria: { label: titulo },
      onclick: (ev) => {
        ev.preventDefault();
        ev.stopPropagation();
        accion(b);
      },
    },
    dentro,
  );
  return b;
}

/** A control that opens a menu. */
function desplegable(titulo: string, accion: Accion, ...dentro: Hijo[]): HTMLButtonElement {
  const b = boton(titulo, accion, dentro, flecha());
  b.classList.add('es-menu');
  b.setAttribute('aria-haspopup', 'menu');
  return b;
}

const MODOS: readonly (readonly [modo: Modo, icono: string, titulo: string])[] = [
  ['pintar', 'paintbrush', 'Pincel: pintar rayas con este formato'],
  ['dibujar', 'pencil', 'Lápiz: dibujar rayas, partir celdas y trazar diagonales'],
  ['borrar', 'eraser', 'Borrador de rayas'],
  ['copiar', 'eye-dropper', 'Cuentagotas: copiar el formato de una raya'],
  ['elegir', 'arrow-pointer', 'Elegir rayas'],
];

function alternaGuias(): void {
  const word = TORV.TablaWord;
  const region = donde()?.region;
  if (!word) return;
  word.cuadricula = !word.cuadricula;
  if (region) word.pintaGuias(region);
  pintaBarra();
}

/** The controls that show the state of the toolbar. */
interface Partes {
  barra: HTMLElement;
  alcance: HTMLElement;
  grosor: HTMLElement;
  numero: HTMLElement;
  tipo: HTMLElement;
  color: HTMLElement;
  sombra: HTMLElement;
  modos: Map<Modo, HTMLElement>;
  guias: HTMLElement;
  pliega: HTMLElement;
}

let partes: Partes | null = null;

function conFlechas(barra: HTMLElement): void {
  barra.addEventListener('keydown', (ev) => {
    const paso = { ArrowRight: 1, ArrowLeft: -1 }[ev.key];
    if (ev.key === 'Escape') {
      ev.preventDefault();
      donde()?.region.restauraGuardado();
    }
    // plain keys are no business of the sheet's: Delete would take the text away
    if (!ev.ctrlKey && !ev.metaKey) ev.stopPropagation();
    if (!paso) return;
    const botones = [...barra.querySelectorAll<HTMLElement>('button')].filter((b) => b.offsetParent);
    const i = botones.indexOf(document.activeElement as HTMLElement) + paso;
    ev.preventDefault();
    botones.at(i % botones.length)?.focus();
  });
}

/** The arrows go from one button to the next, Escape back to the text. */
export const enfocaBarra = (): void => partes?.alcance.focus({ preventScroll: true });

const grupo = (...botones: HTMLElement[]): HTMLElement => el('span', { class: 'torv-ttbar-grupo' }, botones);

/** Builds the toolbar, once. */
export function hazBarra(): HTMLElement {
  const muestra = (): HTMLElement => el('span', { class: 'torv-ttbar-muestra' });
  const numero = el('span', { class: 'torv-ttbar-t' });
  const [grosor, tipo] = [muestra(), muestra()];
  const color = el('span', { class: 'torv-ttbar-color' });
  const sombra = el('span', { class: 'torv-ttbar-ult' });
  const asa = el('span', {
    class: 'torv-grip torv-ttbar-asa',
    title: 'Arrastra para mover la barra; doble clic: a su sitio',
  });
  const aQue = el('button', {
    type: 'button',
    class: 'torv-ttbar-alc',
    title: 'A qué se aplica lo que pulses',
    'aria-haspopup': 'menu',
    onclick: () => menuElegir(aQue),
  });
  const modos = new Map(
    MODOS.map(([modo, nombre, titulo]) => [
      modo,
      boton(titulo, () => modoPincel(modo), icono(`fa-solid fa-${nombre}`)),
    ]),
  );
  const guias = boton('Guías: líneas de puntos donde la tabla no tiene rayas', alternaGuias, iconoGuias());
  const pliega = boton('', () => {
    estado.plegada = !estado.plegada;
    coloca();
  });
  const barra = el(
    'div',
    { class: 'torv-ttbar torv-no-imprime', role: 'toolbar', aria: { label: 'Diseño de la tabla' }, hidden: true },
    asa,
    el('b', { class: 'torv-ttbar-rot' }, 'Tabla'),
    aQue,
    grupo(
      desplegable('Filas, columnas y celdas', menuEstructura, icono('fa-solid fa-table')),
      desplegable('Título y encabezado', menuEncabezado, icono('fa-solid fa-heading')),
      boton('Estilos de tabla', () => abreGaleria(), icono('fa-solid fa-swatchbook')),
    ),
    grupo(
      desplegable('Relleno de las celdas', paletaRelleno, icono('fa-solid fa-fill-drip'), sombra),
      desplegable('Color de la letra', paletaLetra, icono('fa-solid fa-font')),
      desplegable('Alinear en la celda', rejillaAlinea, icono('fa-solid fa-align-center')),
      desplegable('Ordenar las filas', menuOrden, icono('fa-solid fa-arrow-down-short-wide')),
    ),
    grupo(
      desplegable('Bordes', menuBordes, icono('fa-solid fa-border-all')),
      desplegable('Grosor de las rayas', menuGrosor, grosor, numero),
      desplegable('Tipo de raya', menuTipo, tipo),
      desplegable('Color de las rayas', paletaRaya, color),
    ),
    grupo(...modos.values(), guias),
    grupo(
      pliega,
      boton('Cerrar la barra de la tabla', () => cierra(), icono('fa-solid fa-xmark')),
    ),
  );
  partes = { barra, alcance: aQue, grosor, numero, tipo, color, sombra, modos, guias, pliega };
  montaAsa(asa, barra);
  conFlechas(barra);
  return sinFoco(barra);
}

function pintaPlegada({ barra, pliega }: Partes): void {
  const { plegada } = estado;
  const titulo = plegada
    ? 'Restaurar la barra: enseñar todos sus botones'
    : 'Colapsar la barra: dejar solo «Tabla» y a qué se aplica';
  barra.classList.toggle('is-plegada', plegada);
  pliega.replaceChildren(icono(`fa-solid fa-${plegada ? 'window-restore' : 'window-minimize'}`));
  pliega.title = titulo;
  pliega.ariaLabel = titulo;
  pliega.ariaExpanded = String(!plegada);
}

/** Shows the state: the format of lines, the mode, and to what the commands apply. */
export function pintaBarra(): void {
  if (!partes) return;
  const { estilo, pincel, ultimaSombra } = estado;
  const p = partes;
  p.grosor.style.borderTop = `${estilo.grosor}px solid currentColor`;
  p.numero.textContent = enEspanol(estilo.grosor);
  p.tipo.style.borderTop = `${estilo.tipo === 'double' ? 3 : 2}px ${estilo.tipo} currentColor`;
  p.color.style.background = estilo.color;
  p.color.title = describe();
  p.sombra.style.background = ultimaSombra || 'var(--accent-soft)';
  for (const [modo, b] of p.modos) b.ariaPressed = String(modo === pincel);
  p.guias.ariaPressed = String(TORV.TablaWord?.cuadricula ?? false);
  const texto = alcance();
  p.alcance.replaceChildren(texto, ...(texto && pincel !== 'elegir' ? [flecha()] : []));
  p.alcance.hidden = !texto;
  pintaPlegada(p);
}
