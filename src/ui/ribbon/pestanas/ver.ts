/*
 * Builds the five groups of the `ver` tab: grid, zoom, sheet, panels and class. Controls that must
 * show a state (lists, checkboxes, the zoom field and its label) are stored in `cinta.ctl`, where
 * `sync` in sincroniza.ts finds them and writes the current values. The plain buttons only send an
 * order to the sheet, the app or a module. What depends on an optional module is decided when the
 * group is mounted, so a control that is left out then is also left out of the syncing.
 */
import { conModulo } from '../../../core/modulos';
import { el } from '../../../kits/dom';
import { cajaNumero } from '../../../regions/base/caja-numero';
import { alcanzable, TORV } from '../../../torv';
import { TAMANOS } from '../../pagina/registro';
import { type CintaPropia, type OpcionesBoton, registraGrupo } from '../tipos';
import { bajo, casilla, coloca, lista } from './comun';
import { ponIman, ponReglas } from './hoja';

/**
 * The first of each pair has to equal a value of `sheet.gridMode`: syncing passes over a value
 * that has no option in the list.
 */
const GRIDS: [valor: string, rotulo: string][] = [
  ['ninguna', 'Liso'],
  ['cuadricula', 'Cuadriculado'],
  ['puntos', 'Puntos'],
  ['milimetrada', 'Milimetrado'],
];

function montaCuadricula(cinta: CintaPropia, grupo: HTMLElement): void {
  const { ctl } = cinta;
  const { Pagina } = TORV;
  // Tells the syncing which source the list follows: the page's `fondo.id` when true,
  // `sheet.gridMode` when false. It has to agree with the options chosen below, and both are
  // settled once, at mounting.
  ctl.gridEsFondo = !!Pagina;
  const opciones = Pagina ? Pagina.FONDOS.map((f): [string, string] => [f.id, f.nombre]) : GRIDS;
  ctl.grid = lista('Cuadrícula de la hoja', opciones, (valor) =>
    Pagina ? Pagina.setFondo(valor) : cinta.sheet.setGrid(valor),
  );
  const iman = casilla('Ajustar al mover', 'Lo que mueves se ajusta a la cuadrícula', (on) => ponIman(cinta, on));
  ctl.snap = iman.caja;
  cinta._pila(grupo, ctl.grid, iman.el);
}

/** A percentage to type. Enter applies it, Escape puts the present one back. */
function campoZoom(cinta: CintaPropia): HTMLElement {
  // The field works in percent and the sheet in a factor: 150 is passed on as 1.5, and 900 would
  // be 9 but is cut to 4, which is 400 %. Zero, a negative number or NaN fails the comparison and
  // leaves the zoom alone.
  const aplica = (cuanto: number): void => {
    if (cuanto > 0) cinta.sheet.zoomA(Math.min(4, cuanto / 100));
    // Runs in either case and reads the zoom back from the sheet, so a refused or cut entry does
    // not stay in the field.
    campo.value = String(Math.round(cinta.sheet.zoom * 100));
  };
  const campo = cajaNumero([25, 400, 25], aplica, { class: 'torv-campo', 'aria-label': 'Zoom en porcentaje' });
  cinta.ctl.zoom = campo;
  return el('label', { class: 'torv-rzoom', 'data-tip': 'Escribe el zoom que quieras' }, campo, '%');
}

function montaZoom(cinta: CintaPropia, grupo: HTMLElement): void {
  const { sheet } = cinta;
  const lupa = cinta._btn({
    svg: 'lupa',
    label: '100 %',
    title: 'Elegir el zoom',
    sinIndice: true,
    cls: 'is-big es-cifra',
    run: (boton) => sheet.menuZoom(...bajo(boton)),
  });
  // The caption doubles as the zoom readout: `sync` replaces the initial «100 %» with the present
  // value. If the button has no caption element, the button itself takes the text.
  cinta.ctl.zoomLab = lupa.querySelector<HTMLElement>('.torv-rrotulo') ?? lupa;
  grupo.append(lupa);
  const real = cinta._btn({
    svg: 'lupa',
    label: 'Tamaño real',
    title: 'La hoja al 100 %',
    key: 'Ctrl+0',
    alias: 'zoom 100',
    cls: 'is-row',
    run: () => void sheet.zoomA('100'),
  });
  cinta._pila(grupo, campoZoom(cinta), real);
  // `q` is the word that `zoomA` acts on and `svg` only the icon. They differ in most cases: the
  // whole page is asked for as `pagina-completa` but drawn with `ajustar`.
  const zoom = (q: string, svg: string, label: string, title: string, key?: string): OpcionesBoton => ({
    svg,
    label,
    title,
    key,
    alias: 'zoom',
    cls: 'is-row',
    run: () => void sheet.zoomA(q),
  });
  coloca(cinta, grupo, [
    zoom('mas', 'acercar', 'Acercar', 'Ver la hoja más grande', 'Ctrl++'),
    zoom('menos', 'alejar', 'Alejar', 'Ver la hoja más pequeña', 'Ctrl+-'),
    zoom('ancho-pagina', 'ancho-pagina', 'Ancho de página', 'La hoja ocupa todo el ancho de la ventana'),
    zoom('pagina-completa', 'ajustar', 'Página completa', 'La página entera cabe en la ventana'),
  ]);
}

function montaHoja(cinta: CintaPropia, grupo: HTMLElement): void {
  const { ctl } = cinta;
  // Without the page module there is no size list. `ctl.page` then stays unset, which both the
  // stacking below and `sync` allow for.
  if (TORV.Pagina) {
    const tamanos = Object.entries(TAMANOS).map(([id, t]): [string, string] => [id, t.nombre]);
    ctl.page = lista('Tamaño de la hoja', tamanos, (tamano) => TORV.Pagina?.set({ tamano }));
  }
  const reglas = casilla('Reglas', 'Reglas con márgenes, sangrías y tabuladores', (on) => ponReglas(cinta, on));
  ctl.rulers = reglas.caja;
  cinta._pila(grupo, ...(ctl.page ? [ctl.page] : []), reglas.el);
}

function montaPaneles(cinta: CintaPropia, grupo: HTMLElement): void {
  const { app } = cinta;
  const { palettes } = app;
  const botones: OpcionesBoton[] = [];
  // `palettes` may be absent. As a constant it stays narrowed inside the callbacks, so they need
  // no check of their own.
  if (palettes) {
    botones.push({
      svg: 'paneles',
      label: 'Paneles',
      title: 'Muestra u oculta los paneles del lado derecho',
      alias: 'barra lateral paletas',
      cls: 'is-big',
      run: () => palettes.toggleCollapsed(),
    });
  }
  // Needs both: the module has to be reachable, and the order to show the keyboard goes through
  // `palettes`.
  if (palettes && alcanzable('Teclado')) {
    botones.push({
      svg: 'teclado',
      label: 'Teclado',
      title: 'Muestra u oculta el teclado matemático',
      alias: 'teclas símbolos pantalla',
      cls: 'is-big',
      run: () => palettes.toggleKeyboard(),
    });
  }
  // Added without a condition, so the group has at least this button. The order of the pushes is
  // the order given to `coloca`.
  botones.push({
    svg: 'tema',
    label: 'Tema',
    title: 'Cambia entre el tema claro y el oscuro',
    alias: 'modo oscuro claro noche colores apariencia',
    cls: 'is-big',
    run: () => app.toggleTheme(),
  });
  if (alcanzable('GuiaFormula')) {
    botones.push({
      svg: 'idea',
      label: 'Guía',
      title: 'Vuelve a mostrar la guía que acompaña a la fórmula que escribes',
      cls: 'is-big',
      // Only clears the flag and draws nothing itself; the message therefore speaks of the guide
      // coming out while a formula is being written.
      run: () => {
        conModulo('GuiaFormula', (guia) => {
          guia.apagada = false;
        });
        app.toast('La guía vuelve a salir al escribir en una fórmula.', { tipo: 'ok' });
      },
    });
  }
  coloca(cinta, grupo, botones);
}

function montaClase(cinta: CintaPropia, grupo: HTMLElement): void {
  const { app } = cinta;
  const botones: OpcionesBoton[] = [];
  if (alcanzable('ModoClase')) {
    botones.push({
      svg: 'clase',
      label: 'Modo clase',
      title: 'La hoja a pantalla completa, para proyectarla',
      key: 'F5',
      alias: 'presentar presentación proyectar',
      cls: 'is-big',
      run: () => conModulo('ModoClase', (clase) => clase.entrar()),
    });
  }
  if (alcanzable('Compartir')) {
    botones.push({
      svg: 'compartir',
      label: 'Compartir',
      title: 'Un enlace o un código QR con la hoja dentro',
      alias: 'enlace qr enviar',
      cls: 'is-big',
      run: () => conModulo('Compartir', (c) => c.abre(app)),
    });
  }
  // This one goes through a command of the app and asks for no module, so the group is not left
  // empty when the two above are missing.
  botones.push({
    svg: 'pantalla',
    label: 'Pantalla completa',
    title: 'El programa ocupa toda la pantalla',
    key: 'F11',
    alias: 'proyector maximizar grande',
    cls: 'is-row',
    run: () => app.command('pantalla-completa'),
  });
  // Tested directly on TORV at mounting, unlike the entries that ask `alcanzable`; the press looks
  // it up again.
  if (TORV.CintaSimple) {
    botones.push({
      svg: 'cinta-simple',
      label: 'Cinta simple',
      title: 'Oculta Matemáticas, Unidades y Constantes; todo sigue en el buscador',
      alias: 'principiantes sencilla menos botones',
      cls: 'is-row',
      run: () => TORV.CintaSimple?.alterna(),
    });
  }
  coloca(cinta, grupo, botones);
}

/**
 * These groups are offered in every case; what a missing module takes away is left out inside the
 * mounting functions.
 */
const siempre = (): boolean => true;

registraGrupo({ tab: 'ver', titulo: 'Cuadrícula', orden: 10, hay: siempre, monta: montaCuadricula });
registraGrupo({ tab: 'ver', titulo: 'Zoom', orden: 20, hay: siempre, monta: montaZoom });
registraGrupo({ tab: 'ver', titulo: 'Hoja', orden: 30, hay: siempre, monta: montaHoja });
registraGrupo({ tab: 'ver', titulo: 'Paneles', orden: 40, hay: siempre, monta: montaPaneles });
registraGrupo({ tab: 'ver', titulo: 'Clase', orden: 50, hay: siempre, monta: montaClase });
