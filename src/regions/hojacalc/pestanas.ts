import type { OpcionMenu } from '../../core/documento/tipos';
import { el } from '../../kits/dom';
import { pulsacionLarga } from '../../kits/gestos';
import { quitaHoja as quita, renombraHoja as renombra } from '../../math/hojacalc/formulas/estructura';
import { recalcula } from '../../math/hojacalc/formulas/recalcula';
import { LIM } from '../../math/hojacalc/libro/limites';
import { TORV } from '../../torv';
import { icono } from '../base/piezas';
import { sigueCambio } from './graficos';
import { hojaVacia } from './puro/celdas';
import { enlaceTrasHoja } from './puro/enlaces';
import type { HojaCalcRegion } from './region';
import { A1 } from './tipos';

/** Why a sheet cannot be called so; empty when it can. −1: a new sheet. */
function nombreMalo(r: HojaCalcRegion, escrito: string, i: number): string {
  const nombre = escrito.trim();
  if (!nombre) return 'El nombre no puede quedar vacío.';
  if (nombre.length > 31) return 'El nombre de una hoja tiene como máximo 31 letras (como en Excel).';
  if (/[\\/?*[\]:]/.test(nombre)) return 'El nombre de una hoja no puede llevar \\ / ? * [ ] ni «:».';
  if (/^'|'$/.test(nombre)) return 'El nombre no puede empezar ni terminar con un apóstrofo.';
  const otra = r.data.libro?.hojas.some((h, k) => k !== i && h.nombre.toLowerCase() === nombre.toLowerCase());
  return otra ? `Ya hay una hoja llamada «${nombre}».` : '';
}

/** The first of some names that is free. */
function libre(r: HojaCalcRegion, nombre: (n: number) => string, desde: number): string {
  let n = desde;
  while (nombreMalo(r, nombre(n), -1)) n++;
  return nombre(n);
}

const alPrincipio = (r: HojaCalcRegion): void => {
  r.sel = A1;
  r.otros = [];
};

export function cambiaPestana(r: HojaCalcRegion, i: number): void {
  if (i === r.data.activa || !r.data.libro?.hojas[i]) return;
  r.terminaEdicion(true);
  r.data.activa = i;
  alPrincipio(r);
  r.ui?.rejilla.scrollTo(0, 0);
  // No step of its own, but something to save.
  r.doc.emit('change', { ev: 'hojacalc-pestana', payload: r.id });
  r.pinta();
}

function nuevaHoja(r: HojaCalcRegion): boolean {
  if (!r.editable()) return false;
  const { hojas } = r.data.libro!;
  if (hojas.length >= LIM.hojas) {
    r.avisa(`Un libro tiene como máximo ${LIM.hojas} hojas.`, 'warn');
    return false;
  }
  const nombre = libre(r, (n) => `Hoja${n}`, hojas.length + 1);
  alPrincipio(r);
  r.commit({ libro: { hojas: [...hojas, hojaVacia(nombre)] }, activa: hojas.length }, `Nueva hoja ${nombre}`);
  return true;
}

function duplicaHoja(r: HojaCalcRegion, i: number): boolean {
  if (!r.editable()) return false;
  const { hojas } = r.data.libro!;
  if (hojas.length >= LIM.hojas) {
    r.avisa(`Un libro tiene como máximo ${LIM.hojas} hojas.`, 'warn');
    return false;
  }
  const origen = hojas[i]!;
  const nombre = libre(r, (n) => `${origen.nombre.slice(0, 26).trim()} (${n})`, 2);
  const libro = recalcula({ hojas: hojas.toSpliced(i + 1, 0, { ...origen, nombre }) });
  r.commit({ libro, activa: i + 1 }, `Duplicar hoja ${origen.nombre}`);
  return true;
}

function renombraHoja(r: HojaCalcRegion, i: number, escrito: string): boolean {
  if (!r.editable()) return false;
  const malo = nombreMalo(r, escrito, i);
  if (malo) {
    r.avisa(malo, 'warn');
    return false;
  }
  const { libro, enlaces } = r.data;
  const [viejo, nuevo] = [libro!.hojas[i]!.nombre, escrito.trim()];
  if (viejo === nuevo) return true;
  const etiqueta = `Renombrar hoja ${viejo} → ${nuevo}`;
  r.doc.history.batch(etiqueta, () => {
    const suyos = enlaces.map((e) => ({ ...e, rango: enlaceTrasHoja(e.rango, viejo, nuevo, false)! }));
    sigueCambio(r, (hoja, rango) => (hoja === viejo ? { hoja: nuevo, rango } : null));
    r.commit({ libro: recalcula(renombra(libro!, i, nuevo)), enlaces: suyos }, etiqueta);
  });
  return true;
}

async function renombraHojaDlg(r: HojaCalcRegion, i: number): Promise<void> {
  if (!r.editable() || !TORV.App) return;
  const texto = await TORV.App.prompt({
    title: 'Cambiar el nombre de la hoja',
    label:
      'Nombre nuevo (hasta 31 letras; sin \\ / ? * [ ] :). Las fórmulas y enlaces que la nombran se actualizan solos.',
    value: r.data.libro!.hojas[i]!.nombre,
  });
  if (texto !== null) renombraHoja(r, i, texto);
}

function quitaHoja(r: HojaCalcRegion, i: number): boolean {
  if (!r.editable()) return false;
  const { libro, enlaces, activa } = r.data;
  const { hojas } = libro!;
  if (hojas.length === 1) {
    r.avisa('Un libro necesita al menos una hoja.', 'warn');
    return false;
  }
  const { nombre } = hojas[i]!;
  const quedan = enlaces.filter((e) => enlaceTrasHoja(e.rango, nombre, null, i === 0) !== null);
  const perdidos = enlaces.filter((e) => !quedan.includes(e)).map((e) => e.nombre);
  const sigue = activa > i || activa >= hojas.length - 1 ? Math.max(0, activa - 1) : activa;
  alPrincipio(r);
  r.commit({ libro: recalcula(quita(libro!, i)), enlaces: quedan, activa: sigue }, `Eliminar hoja ${nombre}`);
  if (perdidos.length > 0) {
    const cuales = perdidos.length === 1 ? 'quitó el enlace' : 'quitaron los enlaces';
    r.avisa(`Con la hoja se ${cuales} ${perdidos.join(', ')}. Ctrl+Z lo devuelve todo.`, 'warn', 6000);
  }
  return true;
}

async function quitaHojaDlg(r: HojaCalcRegion, i: number): Promise<void> {
  const hoja = r.data.libro?.hojas[i];
  if (!hoja || !TORV.App) return;
  const datos = hoja.nfil > 0 ? ` con sus ${hoja.nfil} filas de datos` : '';
  const seguro = await TORV.App.confirm(
    `¿Eliminar la hoja «${hoja.nombre}»${datos}? Las fórmulas de otras hojas que la usan darán #¡REF!. Se puede deshacer con Ctrl+Z.`,
    { title: 'Eliminar hoja', ok: 'Eliminar', danger: true },
  );
  if (seguro) quitaHoja(r, i);
}

export function opcionesHoja(r: HojaCalcRegion, i: number): OpcionMenu[] {
  const unica = r.data.libro?.hojas.length === 1;
  const disabled = r.locked;
  return [
    { label: 'Nueva hoja', icon: 'fa-solid fa-plus', disabled, run: () => nuevaHoja(r) },
    {
      label: 'Cambiar el nombre…',
      icon: 'fa-solid fa-i-cursor',
      hint: 'doble clic',
      disabled,
      run: () => void renombraHojaDlg(r, i),
    },
    { label: 'Duplicar la hoja', icon: 'fa-regular fa-clone', disabled, run: () => duplicaHoja(r, i) },
    {
      label: 'Eliminar la hoja',
      icon: 'fa-solid fa-trash',
      danger: true,
      disabled: disabled || unica,
      ...(unica && { hint: 'es la única' }),
      run: () => void quitaHojaDlg(r, i),
    },
  ];
}

function pestana(r: HojaCalcRegion, i: number): HTMLElement {
  const { nombre, nfil, ncol } = r.data.libro!.hojas[i]!;
  const activa = i === r.data.activa;
  const menu = (ev: { clientX: number; clientY: number }): void => {
    cambiaPestana(r, i);
    TORV.App?.menu(opcionesHoja(r, i), ev.clientX, ev.clientY);
  };
  const nodo = el(
    'button',
    {
      type: 'button',
      role: 'tab',
      class: ['torv-hc-pest', activa && 'activa'],
      'aria-selected': String(activa),
      title: `${nombre} · ${nfil} filas × ${ncol} columnas. Doble clic: cambiar el nombre; clic derecho: más`,
      onpointerdown: (ev) => ev.stopPropagation(),
      onclick: () => cambiaPestana(r, i),
      ondblclick: () => void renombraHojaDlg(r, i),
      oncontextmenu(ev) {
        ev.preventDefault();
        ev.stopPropagation();
        menu(ev);
      },
    },
    nombre,
  );
  pulsacionLarga(nodo, menu, undefined, { soloToque: true });
  return nodo;
}

export function pintaPestanas(r: HojaCalcRegion): void {
  const { ui, data } = r;
  if (!ui) return;
  ui.pestanas.hidden = !data.libro;
  const mas = el(
    'button',
    {
      type: 'button',
      class: 'torv-hc-pest es-mas torv-no-imprime',
      title: 'Agregar una hoja nueva',
      'aria-label': 'Agregar una hoja nueva',
      onclick: () => nuevaHoja(r),
    },
    icono('fa-solid fa-plus'),
  );
  const antes = ui.pestanas.scrollLeft;
  const hojas = (data.libro?.hojas ?? []).map((_, i) => pestana(r, i));
  const lista = el('div', { class: 'torv-hc-hojas', role: 'tablist', 'aria-label': 'Hojas del libro' }, hojas);
  ui.pestanas.replaceChildren(lista, ...(r.locked ? [] : [mas]));
  ui.pestanas.scrollLeft = antes;
}
