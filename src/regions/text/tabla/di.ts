import { TORV } from '../../../torv';

let ultimo: HTMLElement | undefined;

/** Tells what was done to a table, or why not. The next notice takes the place of the last: a pile would hide the table. */
export function di(texto: string, tipo: 'ok' | 'info' | 'warn' = 'info'): void {
  ultimo?.remove();
  ultimo = TORV.App?.toast(texto, { tipo });
}
