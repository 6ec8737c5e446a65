import { el } from '../../kits/dom';
import { defineNombre, nombreSinValor } from './definir';
import { botonDeFormula, icono } from './piezas';
import type { RegionFormula } from './tipos';

/** The red pill of a formula that cannot be calculated; in warning colours when the fault is in a formula above. */
export function pintaError(r: RegionFormula, mensaje: string, heredado = false): void {
  const { pill } = r;
  pill.classList.add(heredado ? 'is-heredado' : 'is-error');
  pill.title = mensaje;
  pill.tabIndex = 0;
  pill.append(
    icono(heredado ? 'fa-arrow-up' : 'fa-triangle-exclamation'),
    el('span', { class: 'torv-err-txt' }, mensaje),
    el('span', { class: 'torv-globe', role: 'tooltip' }, mensaje),
  );
  const nombre = heredado ? null : nombreSinValor(mensaje);
  if (!nombre) return;
  const titulo = `Crea «${nombre} := …» encima de esta fórmula`;
  pill.append(botonDeFormula('torv-err-fix', titulo, [`Definir «${nombre}»`], () => defineNombre(r, nombre)));
}
