import { el } from '../../../kits/dom';
import { TarjetaVector as T } from '../../../math/tarjeta-vector';
import { componentes, conUnidad } from '../../../math/tarjeta-vector/polar';
import type { Lectura, Vector } from '../../../math/vectores/modelo';
import { icono } from '../../base/piezas';
import type { RegionVectores } from '../tipos';
import type { ErroresOps } from './capa';

const PISTA = 'Sin vectores: pulse «+ Vector», «Dibujar» (y arrastre en el plano) o una plantilla.';

/** A vector's name: letter in italics, subscript below. */
export function nombreVisto(nombre: string): HTMLElement {
  const { base, sub } = T.partesRotulo(nombre);
  return el('span', { class: 'torv-vec-nombre' }, el('i', null, base || '?'), sub && el('sub', null, sub));
}

function valor(r: Lectura, enEspacio: boolean): string {
  if (!r.ok) return ' sin valor que se entienda';
  if (enEspacio) return ` = ${componentes(r.comps, r.unidad, 3)} · módulo ${conUnidad(T.coma(r.modulo, 3), r.unidad)}`;
  if (r.angulo === null) return ` = ${conUnidad('0', r.unidad)}`;
  return ` = ${conUnidad(T.coma(r.modulo, 3), r.unidad)}∠${T.coma(r.angulo, 2)}°`;
}

function ficha(r: RegionVectores, v: Vector): HTMLElement {
  const leido = r.lecturas()[v.id];
  const dicho = leido ? (leido.ok ? leido.legible : leido.error) : '';
  return el(
    'button',
    {
      type: 'button',
      class: ['torv-vec-chip', r.selId === v.id && 'is-on', leido && !leido.ok && 'is-err', v.oculto && 'es-oculto'],
      title: `${dicho}${dicho && ' — '}clic: editar`,
      dataset: { id: v.id },
      onclick: () => r.abreTarjeta(v.id),
    },
    el('span', { class: 'torv-vec-punto', style: { background: v.color } }),
    nombreVisto(v.nombre),
    leido && el('span', { class: leido.ok ? 'torv-vec-vale' : 'torv-vec-falta' }, valor(leido, r.modelo.modo === '3d')),
    v.deHoja && el('i', { class: 'fa-solid fa-link', title: 'lo define la hoja' }),
  );
}

function fallos(r: RegionVectores, deOps: ErroresOps): HTMLElement | null {
  const { vectores } = r._vigente();
  const vivos = r._errores.filter(({ id }) => !id || vectores.some((v) => v.id === id));
  const textos = [...vivos.map((e) => e.texto), ...deOps.map((e) => `Operación: ${e.error}`)];
  if (!textos.length) return null;
  return el(
    'div',
    { class: 'torv-vec-error', role: 'status', title: textos.join('\n') },
    icono('fa-solid fa-triangle-exclamation'),
    el('span', null, textos[0]),
    textos.length > 1 && el('span', { class: 'torv-vec-mas' }, ` (y ${textos.length - 1} más)`),
  );
}

/** The line below the drawing: what cannot be understood, and every vector with its value. */
export function pintaPie(r: RegionVectores, pie: HTMLElement, deOps: ErroresOps): void {
  const { vectores } = r._vigente();
  const foco = pie.contains(document.activeElement) ? (document.activeElement as HTMLElement).dataset.id : undefined;
  const lista = vectores.length
    ? el(
        'div',
        { class: 'torv-vec-chips' },
        vectores.map((v) => ficha(r, v)),
      )
    : el('div', { class: 'torv-vec-pista' }, PISTA);
  pie.replaceChildren(...[fallos(r, deOps), lista].filter((n) => n !== null));
  if (foco) pie.querySelector<HTMLElement>(`[data-id="${foco}"]`)?.focus({ preventScroll: true });
}
