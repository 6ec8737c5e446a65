import { el } from '../../../kits/dom';
import type { Lectura, Vector } from '../../../math/vectores/base/modelo';
import { TarjetaVector as T } from '../../../math/vectores/tarjeta';
import { componentes, conUnidad } from '../../../math/vectores/tarjeta/polar';
import { icono } from '../../base/piezas';
import type { VectoresRegion } from '../region';
import type { ErroresOps } from './capa';

const PISTA = {
  '2d': 'Sin vectores: pulse «+ Vector», «Dibujar» (y arrastre en el plano) o una plantilla.',
  '3d': 'Sin vectores: pulse «+ Vector» o elija una de las «Figuras».',
};

/** A vector's name: letter in italics, subscript below. */
export function nombreVisto(nombre: string): HTMLElement {
  const { base, sub } = T.partesRotulo(nombre);
  return el('span', { class: 'torv-vec-nombre' }, el('i', null, base || '?'), sub && el('sub', null, sub));
}

function valor(r: Lectura, enEspacio: boolean): string {
  if (!r.ok) return 'sin valor que se entienda';
  if (enEspacio) return `= ${componentes(r.comps, r.unidad, 3)} · módulo ${conUnidad(T.coma(r.modulo, 3), r.unidad)}`;
  if (r.angulo === null) return `= ${conUnidad('0', r.unidad)}`;
  return `= ${conUnidad(T.coma(r.modulo, 3), r.unidad)}∠${T.coma(r.angulo, 2)}°`;
}

/** A vector in the row: made anew when it is called or coloured otherwise, while its value changes in place. */
interface Ficha {
  el: HTMLElement;
  firma: string;
  vale: HTMLElement;
}

function ficha(r: VectoresRegion, v: Vector, firma: string): Ficha {
  const vale = el('span');
  const nodo = el(
    'button',
    { type: 'button', class: 'torv-vec-chip', dataset: { id: v.id }, onclick: () => r.abreTarjeta(v.id) },
    el('span', { class: 'torv-vec-punto', style: { background: v.color } }),
    nombreVisto(v.nombre),
    vale,
    v.deHoja && el('i', { class: 'fa-solid fa-link', title: 'lo define la hoja' }),
  );
  return { el: nodo, firma, vale };
}

const pon = (nodo: HTMLElement, texto: string): void => {
  if (nodo.textContent !== texto) nodo.textContent = texto;
};

export interface Pie {
  el: HTMLElement;
  pinta(deOps: ErroresOps): void;
}

/** The line below the drawing: what cannot be understood, and every vector with its value. */
export function hazPie(r: VectoresRegion): Pie {
  const fallo = el('span');
  const mas = el('small');
  let culpable: string | undefined;
  const error = el(
    'button',
    { type: 'button', onclick: () => culpable && r.abreTarjeta(culpable) },
    icono('fa-solid fa-triangle-exclamation'),
    fallo,
    mas,
  );
  const errores = el('div', { class: 'torv-vec-error torv-dice-fallo', role: 'status', hidden: true }, error);
  const pista = el('div', { class: 'torv-vec-pista' });
  const fila = el('div', { class: 'torv-vec-chips' });
  let fichas: Ficha[] = [];
  let elegido: string | null = null;

  function pintaErrores(vectores: readonly Vector[], deOps: ErroresOps): void {
    const vivos = r._errores.filter(({ id }) => !id || vectores.some((v) => v.id === id));
    const textos = [...vivos.map((e) => e.texto), ...deOps.map((e) => `Operación: ${e.error}`)];
    errores.hidden = !textos.length;
    culpable = vivos[0]?.id;
    pon(fallo, textos[0] ?? '');
    pon(mas, textos.length > 1 ? `(y ${textos.length - 1} más)` : '');
    error.title = textos.join('\n');
  }

  function pintaFichas(vectores: readonly Vector[]): void {
    const lecturas = r.lecturas();
    const firmas = vectores.map((v) => `${v.id} ${v.nombre} ${v.color} ${v.deHoja}`);
    if (firmas.join('|') !== fichas.map((f) => f.firma).join('|')) {
      const foco = fila.contains(document.activeElement) ? (document.activeElement as HTMLElement).dataset.id : null;
      const { scrollLeft } = fila;
      fichas = vectores.map((v, i) => fichas.find((f) => f.firma === firmas[i]) ?? ficha(r, v, firmas[i]!));
      fila.replaceChildren(...fichas.map((f) => f.el));
      fila.scrollLeft = scrollLeft;
      if (foco) fichas.find((f) => f.el.dataset.id === foco)?.el.focus({ preventScroll: true });
    }
    for (const [i, v] of vectores.entries()) {
      const { el: nodo, vale } = fichas[i]!;
      const leido = lecturas[v.id];
      nodo.classList.toggle('is-on', r.selId === v.id);
      nodo.classList.toggle('es-oculto', !!v.oculto);
      vale.className = leido?.ok === false ? 'torv-vec-falta' : 'torv-vec-vale';
      pon(vale, leido ? valor(leido, r.modelo.modo === '3d') : '');
      nodo.title = `${leido ? `${leido.ok ? leido.legible : leido.error} — ` : ''}clic: editar`;
    }
  }

  /** The chosen one is in sight. */
  function asoma(): void {
    if (r.selId === elegido) return;
    elegido = r.selId;
    const nodo = fichas.find((f) => f.el.dataset.id === elegido)?.el;
    if (!nodo) return;
    const [desde, hasta] = [
      nodo.offsetLeft - fila.offsetLeft - 8,
      nodo.offsetLeft - fila.offsetLeft + nodo.offsetWidth + 8,
    ];
    if (desde < fila.scrollLeft) fila.scrollLeft = desde;
    else if (hasta > fila.scrollLeft + fila.clientWidth) fila.scrollLeft = hasta - fila.clientWidth;
  }

  return {
    el: el('div', { class: 'torv-vec-pie' }, errores, pista, fila),
    pinta(deOps) {
      const { vectores } = r._vigente();
      pintaErrores(vectores, deOps);
      pista.hidden = vectores.length > 0;
      pon(pista, PISTA[r.modelo.modo]);
      fila.hidden = !vectores.length;
      pintaFichas(vectores);
      asoma();
    },
  };
}
