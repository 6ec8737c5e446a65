import type { OpcionMenu, Region } from '../../../core/documento/tipos';
import type { AccionCapa, Alineacion, Referencia, Reparto } from '../../../core/servicios';
import { campoDeTexto, focoHondo } from '../../../kits/dom';
import { regionDelFoco } from '../dentro';
import type { Sheet } from '../sheet';
import { centraEnPagina } from './alinea';
import { menuAspecto } from './aspecto';
import { borraSeleccion } from './seleccion';

const CAPAS: [AccionCapa, string, string][] = [
  ['frente', 'Traer al frente', 'fa-solid fa-angles-up'],
  ['subir', 'Subir una capa', 'fa-solid fa-angle-up'],
  ['bajar', 'Bajar una capa', 'fa-solid fa-angle-down'],
  ['fondo', 'Enviar al fondo', 'fa-solid fa-angles-down'],
];

type Fila = [string, Alineacion, string] | null;
const ALINEAR: Fila[] = [
  ['Bordes izquierdos', 'left', 'fa-solid fa-align-left'],
  ['Centros (misma X)', 'centerx', 'fa-solid fa-align-center'],
  ['Bordes derechos', 'right', 'fa-solid fa-align-right'],
  null,
  ['Bordes superiores', 'top', 'fa-solid fa-arrow-up-from-bracket'],
  ['Centros (misma Y)', 'centery', 'fa-solid fa-grip-lines'],
  ['Bordes inferiores', 'bottom', 'fa-solid fa-arrow-down-long'],
];
const MARGENES: [string, Alineacion][] = [
  ['Margen izquierdo', 'left'],
  ['Margen derecho', 'right'],
  ['Margen de arriba', 'top'],
  ['Margen de abajo', 'bottom'],
];
const REPARTIR: ([string, 'x' | 'y', Reparto] | null)[] = [
  ['En fila · bordes izquierdos', 'x', 'inicio'],
  ['En fila · centros', 'x', 'centro'],
  ['En fila · huecos iguales', 'x', 'espacio'],
  null,
  ['En columna · bordes superiores', 'y', 'inicio'],
  ['En columna · centros', 'y', 'centro'],
  ['En columna · huecos iguales', 'y', 'espacio'],
];

/** The entry that opens a side panel; none while there is no side bar. */
function panel(hoja: Sheet, id: string, label: string, hint?: string): OpcionMenu[] {
  const { palettes } = hoja.app;
  if (!palettes) return [];
  return [{ sep: true }, { label, hint, icon: 'fa-solid fa-table-columns', run: () => void palettes.mostrar(id) }];
}

function menuCapas(hoja: Sheet): OpcionMenu {
  const ids = [...hoja.doc.selection];
  return {
    label: 'Capas',
    icon: 'fa-solid fa-layer-group',
    sub: [
      ...CAPAS.map(([accion, label, icon]) => ({ label, icon, run: () => hoja.setZ(ids, accion) })),
      ...panel(hoja, 'capas', 'Ver todas las capas…'),
    ],
  };
}

function menuAlinear(hoja: Sheet): OpcionMenu {
  const con = (clase: Alineacion, ref: Referencia) => () => hoja.align(clase, { ref });
  return {
    label: 'Alinear',
    icon: 'fa-solid fa-align-left',
    sub: [
      ...ALINEAR.map((f): OpcionMenu => (f ? { label: f[0], icon: f[2], run: con(f[1], 'seleccion') } : { sep: true })),
      { sep: true },
      {
        label: 'Centrar en la página',
        icon: 'fa-solid fa-expand',
        run: () => centraEnPagina(hoja),
      },
      {
        label: 'Contra los márgenes',
        icon: 'fa-regular fa-square',
        sub: MARGENES.map(([label, clase]) => ({ label, run: con(clase, 'margenes') })),
      },
      ...panel(hoja, 'alinear', 'Abrir el panel…'),
    ],
  };
}

function menuDistribuir(hoja: Sheet): OpcionMenu {
  const pocas = hoja.doc.selection.size < 3;
  return {
    label: 'Distribuir',
    icon: 'fa-solid fa-bars-staggered',
    sub: [
      ...REPARTIR.map(
        (f): OpcionMenu =>
          f ? { label: f[0], disabled: pocas, run: () => hoja.distribute(f[1], f[2]) } : { sep: true },
      ),
      ...panel(hoja, 'alinear', 'Abrir el panel…', pocas ? 'hacen falta tres' : undefined),
    ],
  };
}

/**
 * Whoever was writing elsewhere gets the focus back, and a text the frame with it, before an entry does anything: it is for
 * the region of its menu all the same. The frame goes back to who writes, unless the entry has chosen something itself, or
 * has opened a card or a field of its region, which has the keys now.
 */
function para(ids: readonly string[], hoja: Sheet, entrada: OpcionMenu): OpcionMenu {
  if (entrada.sep) return entrada;
  const { run, sub } = entrada;
  const { doc } = hoja;
  const sonEllas = (): boolean => ids.length === doc.selection.size && ids.every((id) => doc.selection.has(id));
  const enEllas = (): boolean => ids.includes(regionDelFoco() ?? '');
  const hace = (): void => {
    const escrita = !enEllas() && campoDeTexto(focoHondo()) ? regionDelFoco() : null;
    if (!sonEllas()) doc.select([...ids]);
    run!();
    if (escrita && !enEllas() && (doc.selection.size === 0 || sonEllas())) doc.select([escrita]);
  };
  return { ...entrada, ...(run && { run: hace }), ...(sub && { sub: sub.map((e) => para(ids, hoja, e)) }) };
}

/** The menu of a region; what it does applies to the whole selection. */
export function menuRegion(hoja: Sheet, r: Region): OpcionMenu[] {
  const propias = r.contextActions?.() ?? [];
  const ids = [...hoja.doc.selection];
  const entradas: OpcionMenu[] = [
    ...propias,
    ...(propias.length > 0 ? [{ sep: true } as const] : []),
    menuAspecto(hoja, r),
    { label: 'Duplicar', hint: 'Ctrl+D', icon: 'fa-regular fa-clone', run: () => hoja.duplicate(ids) },
    {
      label: r.locked ? 'Desbloquear' : 'Bloquear',
      hint: 'Ctrl+L',
      icon: r.locked ? 'fa-solid fa-lock-open' : 'fa-solid fa-lock',
      run: () => hoja.doc.setLocked(ids, !r.locked),
    },
    menuCapas(hoja),
    ...(ids.length > 1 ? [menuAlinear(hoja), menuDistribuir(hoja)] : []),
    { sep: true },
    {
      label: 'Eliminar',
      hint: 'Supr',
      icon: 'fa-solid fa-trash-can',
      danger: true,
      run: () => borraSeleccion(hoja),
    },
  ];
  return entradas.map((e) => para(ids, hoja, e));
}
