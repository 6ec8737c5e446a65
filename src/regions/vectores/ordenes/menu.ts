import type { OpcionMenu } from '../../../core/documento/tipos';
import { TORV } from '../../../torv';
import type { ItemMenu } from '../tipos';

/** Opens the program's menu below a button. */
export function despliega(boton: HTMLElement, opciones: OpcionMenu[]): void {
  const { left, bottom } = boton.getBoundingClientRect();
  TORV.App?.menu(opciones, left, bottom + 4);
}

/** The same, with a heading where a group begins. */
export function abreMenu(boton: HTMLElement, items: readonly ItemMenu[]): void {
  const opciones = items.flatMap(({ grupo, texto, icono, titulo, fn }, i): OpcionMenu[] => {
    const entrada: OpcionMenu = { label: texto, icon: icono ?? 'fa-solid fa-angle-right', title: titulo, run: fn };
    return grupo && grupo !== items[i - 1]?.grupo ? [{ label: grupo, cabecera: true }, entrada] : [entrada];
  });
  despliega(boton, opciones);
}
