import { diceValor, el } from '../../kits/dom';
import { arrastra } from '../../kits/gestos';
import { ESTILOS } from './datos';
import { type PantallaTabla, rotula } from './pantalla';
import type { TableRegion } from './region';
import type { DatosTabla } from './tipos';

const MINIMO = 4;

/** The widths after moving the border to the right of a column by d per cent; null when a column would be too narrow. */
function mueveBorde(anchos: readonly number[], j: number, d: number): number[] | null {
  const [a, b] = [anchos[j]!, anchos[j + 1]!];
  const izquierda = Math.max(MINIMO, a + d);
  const derecha = Math.max(MINIMO, b - d);
  if (izquierda + derecha > a + b + 0.01) return null;
  return anchos.with(j, izquierda).with(j + 1, derecha);
}

const vigentes = ({ anchos, columns }: Pick<DatosTabla, 'anchos' | 'columns'>): boolean =>
  anchos.length === columns.length && anchos.length > 0;

function ponAnchos({ anchos, columns }: Pick<DatosTabla, 'anchos' | 'columns'>, p: PantallaTabla): void {
  const explicitos = vigentes({ anchos, columns });
  p.tabla.classList.toggle('is-anchos', explicitos);
  p.anchos.replaceChildren(
    ...columns.map((_, j) => el('col', { style: { width: explicitos ? `${anchos[j]!.toFixed(2)}%` : null } })),
  );
}

/** Style, fixed header and widths, as the table has them now. */
export function aplicaAspecto(t: DatosTabla, p: PantallaTabla): void {
  for (const { id } of ESTILOS) p.tabla.classList.toggle(`torv-tv-${id}`, id === t.estilo);
  p.tabla.classList.toggle('is-fija', t.fija);
  p.tabla.classList.toggle(
    'is-titulada',
    t.columns.every(({ head }) => head !== ''),
  );
  p.fija.setAttribute('aria-pressed', String(t.fija));
  rotula(
    p.fija,
    t.fija ? 'El encabezado se queda fijo (pulsa para soltarlo)' : 'El encabezado se desplaza (pulsa para fijarlo)',
  );
  ponAnchos(t, p);
}

/** Puts each grip on the right border of its column, as tall as the table. */
export function colocaGrips(p: PantallaTabla): void {
  const alto = `${p.tabla.offsetHeight}px`;
  for (const [j, asa] of [...p.asas.children].entries()) {
    const th = p.columnas[j]?.th;
    if (!th || !(asa instanceof HTMLElement)) continue;
    asa.style.left = `${th.offsetLeft + th.offsetWidth}px`;
    asa.style.height = alto;
  }
  fijaAlto(p);
}

/** Paper needs the height of a table whose rows do not all show, and shows whole rows. */
function fijaAlto({ caja, tabla, cabeza, cuerpo }: PantallaTabla): void {
  const arriba = cabeza.offsetHeight;
  const fila = (tabla.offsetHeight - arriba) / cuerpo.childElementCount;
  const caben = Math.floor((caja.clientHeight - arriba) / fila);
  const cortada = caja.scrollHeight > caja.clientHeight + 1 && caben > 0;
  caja.style.setProperty('--alto', cortada ? `${arriba + caben * fila}px` : 'auto');
}

function anchosDeAhora(p: PantallaTabla): number[] {
  const medidos = p.columnas.map(({ th }) => th.offsetWidth);
  const suma = medidos.reduce((a, b) => a + b, 0);
  return medidos.map((w) => (w / suma) * 100);
}

const guarda = (r: TableRegion, anchos: number[]): void => r.commit({ anchos }, 'Ancho de columna');

function estira(r: TableRegion, p: PantallaTabla, asa: HTMLElement, j: number): void {
  let inicio: number[] = [];
  let ancho = 1;
  let puestos: number[] | null = null;
  arrastra(asa, {
    // it is as high as the table: up and down a finger scrolls
    toque: 'pan-y',
    empieza(ev) {
      ev.stopPropagation();
      inicio = anchosDeAhora(p);
      // On the screen, where the zoom counts as it does for the pointer.
      ancho = p.tabla.getBoundingClientRect().width || 1;
      puestos = null;
    },
    mueve({ dx }) {
      const nuevos = dx === 0 && !puestos ? null : mueveBorde(inicio, j, (dx / ancho) * 100);
      if (!nuevos) return;
      puestos = nuevos;
      ponAnchos({ anchos: nuevos, columns: r.ahora.columns }, p);
    },
    acaba({ cancelado }) {
      if (puestos && cancelado) ponAnchos(r.ahora, p);
      else if (puestos) guarda(r, puestos);
    },
  });
}

const PASOS: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1 };

function conTeclas(r: TableRegion, p: PantallaTabla, ev: KeyboardEvent, j: number): void {
  const paso = PASOS[ev.key];
  const nuevos = paso && mueveBorde(anchosDeAhora(p), j, ev.shiftKey ? paso * 5 : paso);
  if (!nuevos) return;
  ev.preventDefault();
  ev.stopPropagation();
  guarda(r, nuevos);
}

/** One grip for each column but the last. */
export function construyeGrips(r: TableRegion, p: PantallaTabla): void {
  p.asas.replaceChildren(
    ...r.ahora.columns.slice(1).map((_, j) => {
      const titulo = `Arrastra para cambiar el ancho de la columna ${j + 1}`;
      const asa = el('div', {
        class: 'torv-tb-asa torv-interactive',
        role: 'separator',
        tabindex: 0,
        title: titulo,
        aria: { label: titulo, orientation: 'vertical' },
        onkeydown: (ev) => conTeclas(r, p, ev, j),
      });
      estira(r, p, asa, j);
      diceValor(asa, () => anchosDeAhora(p)[j] ?? 0);
      return asa;
    }),
  );
}
