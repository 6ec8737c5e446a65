/*
 * Builds the menus of the side bar: one that lists all panels, and one for a single panel. The
 * entries are worked out from the bar's state when a menu opens, and each one acts by calling a
 * method of the bar or of its keyboard. The general menu leads on to the panel menu for the upper
 * dock's active panel.
 */
import type { OpcionMenu } from '../../core/documento/tipos';
import type { Barra } from './barra';
import { reparteEn } from './disposicion';
import { definicion, paneles } from './registro';

/** Where a panel is; nothing while all are in the one dock on show. */
function donde(barra: Barra, id: string): string | undefined {
  // Closed is tested first, as a closed panel still has a dock and would otherwise be reported by
  // it.
  if (!barra.abierto(id)) return 'cerrado';
  if (barra.flota(id)) return 'flotante';
  if (!barra.estado.dobleDock) return undefined;
  return barra.dockDe(id) === 'b' ? 'abajo' : 'arriba';
}

/** Its own buttons have no room in a low bar. */
function deTeclado({ teclado }: Barra): OpcionMenu[] {
  if (!teclado) return [];
  // Read when the menu is built; label, icon and action all follow from this one reading, so they
  // agree.
  const flota = teclado.el.classList.contains('es-flotante');
  return [
    { icon: 'fa-solid fa-keyboard', label: 'Teclado matemático', run: () => teclado.alterna() },
    {
      icon: flota ? 'fa-solid fa-down-left-and-up-right-to-center' : 'fa-solid fa-arrow-up-right-from-square',
      label: flota ? 'Devolver el teclado al lateral' : 'Teclado flotante',
      run: () => teclado.ponFlotante(!flota),
    },
  ];
}

/** The menu of all panels. */
export function menuPaneles(barra: Barra, x: number, y: number): HTMLElement {
  const todos: OpcionMenu[] = paneles().map(({ id, titulo }) => ({
    icon: barra.abierto(id) ? 'fa-solid fa-square-check' : 'fa-regular fa-square',
    label: titulo,
    hint: donde(barra, id),
    run: () => void barra.mostrar(id),
  }));
  // The upper dock's panel alone gets this shortcut; with none active there, the entry is left
  // out.
  const activo = barra.estado.activo.a;
  const opciones: OpcionMenu[] = activo
    ? [
        {
          icon: 'fa-solid fa-border-all',
          label: `Opciones de «${definicion(activo)?.titulo ?? activo}»…`,
          // The second menu opens at the same point as the first.
          run: () => void menuPanel(barra, activo, x, y),
        },
      ]
    : [];
  const restablece: OpcionMenu = {
    icon: 'fa-solid fa-rotate-left',
    label: 'Restablecer los paneles',
    run: () => void barra.restablece(),
  };
  return barra.app.menu([...todos, { sep: true }, ...opciones, restablece, ...deTeclado(barra)], x, y);
}

function deFlotante(barra: Barra, id: string): OpcionMenu[] {
  const max = barra.estado.flot[id]?.max;
  return [
    {
      icon: 'fa-solid fa-right-to-bracket',
      label: 'Volver a acoplar en el lateral',
      // The dock assignment is kept while a panel floats, so it goes back to the dock it came
      // from.
      run: () => void barra.acopla(id, barra.dockDe(id)),
    },
    {
      icon: max ? 'fa-solid fa-window-restore' : 'fa-solid fa-window-maximize',
      label: max ? 'Volver al tamaño de antes' : 'Agrandar a toda la pantalla',
      run: () => void barra.maximiza(id),
    },
  ];
}

function deAcoplado(barra: Barra, id: string): OpcionMenu[] {
  const saca: OpcionMenu = {
    icon: 'fa-solid fa-arrow-up-right-from-square',
    label: 'Desacoplar en una ventana flotante',
    run: () => void barra.desacopla(id),
  };
  // Sharing the height makes sense only with both docks in use.
  if (!barra.estado.dobleDock) return [saca];
  return [
    saca,
    {
      icon: 'fa-solid fa-arrows-up-down',
      label: 'Repartir mitad y mitad los dos muelles',
      run: () => void barra.reparte(0.5),
    },
  ];
}

/** One place along the tabs of its dock, past panels of the order that stand elsewhere. */
function mover(barra: Barra, id: string): OpcionMenu[] {
  const vecinos = reparteEn(barra.estado, barra.dockDe(id), paneles()).map((p) => p.id);
  const lugar = vecinos.indexOf(id);
  // A closed or floating panel is not among the tabs and gives -1; a lone tab has nowhere to go.
  if (lugar < 0 || vecinos.length < 2) return [];
  const opcion = (icon: string, label: string, otro: string | undefined, detras: number): OpcionMenu => ({
    icon,
    label,
    disabled: !otro,
    // The neighbour's place is looked up in the whole order, so hidden panels are jumped over.
    // With order a, b, c, d and b closed, moving a to the right aims past c: 2 + 1 = 3, which
    // gives b, c, a, d. At either end there is no neighbour and the option is disabled; falling
    // back to id merely keeps the expression valid.
    run: () => void barra.mueve(id, barra.orden().indexOf(otro ?? id) + detras),
  });
  return [
    opcion('fa-solid fa-arrow-left', 'Mover a la izquierda', vecinos[lugar - 1], 0),
    opcion('fa-solid fa-arrow-right', 'Mover a la derecha', vecinos[lugar + 1], 1),
    { sep: true },
  ];
}

/** The menu of one panel; null when there is no such panel. */
export function menuPanel(barra: Barra, id: string, x: number, y: number): HTMLElement | null {
  const panel = definicion(id);
  // A menu can be asked for an id that is not registered.
  if (!panel) return null;
  const abajo = barra.dockDe(id) === 'b';
  return barra.app.menu(
    [
      ...mover(barra, id),
      {
        icon: 'fa-regular fa-window-maximize',
        label: abajo ? 'Acoplar arriba' : 'Acoplar abajo',
        // Works for a floating panel as well: acopla takes its window away and docks it on the
        // side opposite to its recorded one.
        run: () => void barra.acopla(id, abajo ? 'a' : 'b'),
      },
      ...(barra.flota(id) ? deFlotante(barra, id) : deAcoplado(barra, id)),
      { icon: 'fa-solid fa-xmark', label: `Cerrar «${panel.titulo}»`, danger: true, run: () => void barra.cerrar(id) },
    ],
    x,
    y,
  );
}
