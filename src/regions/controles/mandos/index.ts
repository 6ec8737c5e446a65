import { el } from '../../../kits/dom';
import type { ClaseControl } from '../../../math/controles/tipos';
import { registra } from '../../../torv';
import { cifra } from './cifra';
import { lista, opciones } from './elegir';
import { onda } from './onda';
import { pad, pasoBonito } from './pad';
import { perilla } from './perilla';
import { rango } from './rango';
import { boton, casilla, deslizador, interruptor, numero, texto } from './simples';
import { tiempo } from './tiempo';
import type { ContextoMandos, ItemVivo, PintorMando } from './tipos';

export type * from './tipos';

/** Each painter knows what records of its class hold for certain. */
const PINTA: Record<ClaseControl, PintorMando<never>> = {
  deslizador,
  numero,
  casilla,
  interruptor,
  lista,
  opciones,
  texto,
  rango,
  perilla,
  pad,
  tiempo,
  onda,
  boton,
};

/** The row of a control. */
export function pinta(ctx: ContextoMandos, it: ItemVivo, i: number): HTMLElement {
  it._ui = null;
  const fila = el('div', { class: `torv-ct-item torv-ct-${it.clase}`, dataset: { i } });
  const pon = PINTA[it.clase](ctx, it as never, i, fila);
  if (it.clase !== 'boton' && it.name) (fila.querySelector('.torv-ct-f1') ?? fila).append(ctx.nom(it));
  it._ui = { pon, fila };
  return fila;
}

export const ControlesMandos = { pinta, cifra, PINTA, pasoBonito };

declare module '../../../torv' {
  interface Modulos {
    ControlesMandos: typeof ControlesMandos;
  }
}
registra('ControlesMandos', ControlesMandos);
