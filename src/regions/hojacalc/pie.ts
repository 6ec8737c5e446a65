import { acota } from '../../kits/comun';
import { el, segunManos } from '../../kits/dom';
import { icono } from '../base/piezas';
import { signosDecimales } from '../math/lecturas/escrituras/signo-decimal';
import { muestraEnlace, quitaEnlace } from './enlaces';
import { COLORES } from './marcas';
import { dudaDeMiles, dudaDeNombre, dudaDeTexto } from './puro/dudas';
import type { Enlace } from './puro/enlaces';
import { HEAD, RH } from './puro/geometria';
import type { HojaCalcRegion } from './region';
import { alaVista } from './seleccion';

const PISTA =
  'Elige un rango (arrastrando, o clic en la letra de una columna) y pulsa «enlazar» para usarlo como variable de la hoja.';

function ficha(r: HojaCalcRegion, { nombre, rango, unidad }: Enlace, i: number): HTMLElement {
  const estado = r.estados.get(nombre);
  const detalle = [` ← ${rango}`, unidad, estado?.corto].filter(Boolean).join(' · ');
  return el(
    'span',
    {
      class: ['torv-hc-enlace', `enl-${i % COLORES}`, estado?.ok === false && 'es-error'],
      onpointerdown: (ev) => ev.stopPropagation(),
    },
    el(
      'button',
      { type: 'button', title: estado?.texto ?? '', onclick: () => muestraEnlace(r, i) },
      el('i', { class: 'torv-hc-punto', 'aria-hidden': 'true' }),
      el('b', null, nombre),
      detalle,
    ),
    el(
      'button',
      {
        type: 'button',
        class: 'torv-hc-quita torv-no-imprime',
        title: `Quitar el enlace «${nombre}»`,
        'aria-label': `Quitar el enlace «${nombre}»`,
        hidden: r.locked,
        onclick: () => quitaEnlace(r, i),
      },
      icono('fa-solid fa-xmark'),
    ),
  );
}

/** What was typed and may have been meant otherwise, and the press that writes it so. */
function dudas(r: HojaCalcRegion): HTMLElement[] {
  const hoja = r.hoja();
  const esVariable = (n: string): boolean => r.doc.graph.esVariable(n);
  return [
    dudaDeMiles(hoja, r.tecleadas, signosDecimales(r)),
    dudaDeTexto(hoja) ?? dudaDeNombre(hoja, esVariable),
  ].flatMap((d) =>
    d
      ? el(
          'p',
          { class: 'torv-hc-fallo es-duda torv-no-imprime' },
          icono('fa-solid fa-triangle-exclamation'),
          d.aviso,
          ' ',
          d.hoja &&
            el(
              'button',
              {
                type: 'button',
                class: 'torv-btn is-sm',
                hidden: r.locked,
                onpointerdown: (ev) => ev.stopPropagation(),
                onclick() {
                  r.ponHoja(d.hoja!, d.etiqueta!);
                  r.ui?.rejilla.focus({ preventScroll: true });
                },
              },
              d.boton,
            ),
        )
      : [],
  );
}

/** So much of the grid stays in any case: its headings and some rows. */
const MINIMO = HEAD + 3 * RH;

/** Until then a second press may follow. */
const DOBLE = 400;
/** Those under a press, which takes in what was being typed: the notice about it waits, or the press would meet it. */
const pulsadas = new WeakSet<HojaCalcRegion>();

/**
 * Who works in cells that reach below the window sees at its foot what is said about them. The grid makes room from below,
 * so that no cell is covered; of the tabs goes what was out of sight.
 */
export function asomaPie(r: HojaCalcRegion): void {
  const { ui, el: region, selected } = r;
  const lienzo = region?.closest('.torv-canvas');
  if (!ui || !region || !lienzo || pulsadas.has(r)) return;
  const { cuerpo, pestanas, pie } = ui;
  const enUso = selected || region.contains(document.activeElement);
  if (!enUso || !pie.querySelector('.es-duda')) {
    pie.style.margin = '';
    return;
  }
  const { bottom, height } = region.getBoundingClientRect();
  const zoom = height / region.offsetHeight;
  const fuera = (bottom - lienzo.getBoundingClientRect().top - lienzo.clientHeight) / zoom;
  const cabe = region.offsetHeight - pie.offsetHeight - cuerpo.offsetTop - MINIMO;
  const sube = Math.round(Math.max(0, Math.min(fuera, cabe)));
  const tapa = acota(sube - pie.offsetHeight, 0, pestanas.offsetHeight);
  pie.style.margin = `${-tapa}px 0 ${sube}px`;
}

/** It follows whatever moves the region in the window, and who leaves its cells. Answers what ends that. */
export function siguePie(r: HojaCalcRegion): () => void {
  const region = r.el!;
  const fin = new AbortController();
  const { signal } = fin;
  const asoma = (): void => asomaPie(r);
  document.addEventListener('scroll', asoma, { capture: true, passive: true, signal });
  region.addEventListener('focusout', (ev) => region.contains(ev.relatedTarget as Node | null) || asoma(), { signal });
  let reloj: ReturnType<typeof setTimeout> | undefined;
  const suelta = (): void => {
    if (!pulsadas.delete(r)) return;
    const { margin } = r.ui!.pie.style;
    asoma();
    // the chosen cell may have stood where the notice is now
    if (r.ui!.pie.style.margin !== margin) alaVista(r, r.sel.ar, r.sel.ac);
  };
  const escucha = { capture: true, signal };
  const pulsa = ({ type, target }: PointerEvent): void => {
    clearTimeout(reloj);
    if (type !== 'pointerdown') reloj = setTimeout(suelta, DOBLE);
    else if (region.contains(target as Node | null)) pulsadas.add(r);
  };
  for (const tipo of ['pointerdown', 'pointerup', 'pointercancel'] as const) addEventListener(tipo, pulsa, escucha);
  region.addEventListener('keydown', suelta, escucha);
  // another window, and another zoom
  const mira = new ResizeObserver(asoma);
  const lienzo = region.closest('.torv-canvas');
  for (const el of lienzo ? [lienzo, ...lienzo.querySelectorAll('.torv-zoom-box')] : []) mira.observe(el);
  return () => {
    clearTimeout(reloj);
    fin.abort();
    mira.disconnect();
  };
}

/** The links with what became of each, or how to make the first. */
export function pintaPie(r: HojaCalcRegion): void {
  llenaPie(r);
  asomaPie(r);
}

function llenaPie(r: HojaCalcRegion): void {
  const { ui, data } = r;
  if (!ui) return;
  ui.pie.hidden = !data.libro && data.enlaces.length === 0;
  ui.pie.classList.toggle('torv-no-imprime', data.enlaces.length === 0);
  if (data.enlaces.length === 0) {
    const pista = el('p', { class: 'torv-hc-pista' }, icono('fa-solid fa-circle-info'), segunManos(PISTA));
    const suyas = dudas(r);
    ui.pie.replaceChildren(...(suyas.length > 0 ? suyas : [pista]));
    return;
  }
  ui.pie.replaceChildren(
    ...dudas(r),
    ...data.enlaces.flatMap((enlace, i) => {
      const estado = r.estados.get(enlace.nombre);
      const error =
        estado?.ok === false &&
        el(
          'p',
          { class: 'torv-hc-fallo' },
          icono('fa-solid fa-triangle-exclamation'),
          `${enlace.nombre}: ${estado.texto}`,
        );
      return error ? [ficha(r, enlace, i), error] : [ficha(r, enlace, i)];
    }),
  );
}
