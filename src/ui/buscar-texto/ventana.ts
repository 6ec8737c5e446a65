import type { ServiciosApp } from '../../core/servicios';
import { focoHondo, sentidoHistoria } from '../../kits/dom';
import { TORV } from '../../torv';
import { devuelveFocoSiSeVe } from '../campo-con-foco';
import { indice, lugarDe, textos } from '../textos';
import { type Barra, creaBarra } from './barra';
import { Busqueda } from './busqueda';

const PAUSA = 120;
const LARGO = 80;

let barra: Barra | null = null;
let busqueda: Busqueda | null = null;
let reloj: ReturnType<typeof setTimeout> | undefined;
let reemplazando = false;
/** The last thing done here was a replacement: Ctrl+Z means that, and no letter of the fields. */
let recienCambiado = false;
/** What had the focus when it was opened. */
let antes: Element | null = null;

export const abierta = (): boolean => barra?.el.hidden === false;

function pinta(): void {
  if (!barra || !busqueda) return;
  const { q, res, actual } = busqueda;
  barra.cuenta(q ? [actual + 1, res.length] : null);
}

function busca(desdeElPrincipio: boolean): void {
  clearTimeout(reloj);
  reloj = undefined;
  if (!barra || !busqueda) return;
  busqueda.q = barra.q.value;
  busqueda.busca(desdeElPrincipio);
  pinta();
}

/** Searches after a pause in typing, and shows what it finds; a change of the sheet moves nothing. */
function programa(muestra: boolean): void {
  clearTimeout(reloj);
  reloj = setTimeout(() => {
    busca(false);
    if (muestra) busqueda?.muestra();
  }, PAUSA);
}

function alDia(): void {
  if (reloj !== undefined || barra?.q.value !== busqueda?.q) busca(false);
}

function mueve(paso: number): void {
  alDia();
  busqueda?.mueve(paso);
  pinta();
}

function cambiando<T>(fn: () => T): T {
  reemplazando = true;
  recienCambiado = true;
  try {
    return fn();
  } finally {
    reemplazando = false;
  }
}

function reemplaza(): void {
  alDia();
  if (!barra || !busqueda) return;
  if (busqueda.res.length === 0) {
    busca(true);
    return;
  }
  const { value } = barra.por;
  if (!cambiando(() => busqueda!.reemplaza(value))) {
    busqueda.app.toast('Esa casilla sale de una fórmula: su texto no se reemplaza.', { tipo: 'info' });
  }
  pinta();
}

function reemplazaTodo(): void {
  alDia();
  if (!barra || !busqueda) return;
  const { value } = barra.por;
  const n = busqueda.res.length > 0 ? cambiando(() => busqueda!.reemplazaTodo(value)) : 0;
  const { app } = busqueda;
  if (n === 0) app.toast('No hay nada que reemplazar.', { tipo: 'info' });
  else {
    const cuantas = `${n} ${n === 1 ? 'aparición' : 'apariciones'}`;
    app.toast(`Se reemplazaron ${cuantas}. Ctrl+Z lo deshace de una vez.`, { tipo: 'ok' });
  }
  busca(true);
}

export function cierra(): void {
  if (!barra || barra.el.hidden) return;
  const { el } = barra;
  const conFoco = el.contains(document.activeElement);
  clearTimeout(reloj);
  reloj = undefined;
  const hallada = busqueda?.res[busqueda.actual];
  busqueda?.olvida();
  el.hidden = true;
  if (!conFoco) return;
  // the next key goes to the text where the search ended, or else where one was
  if (hallada?.region.selected) hallada.region.restaura();
  else if (busqueda && !devuelveFocoSiSeVe(busqueda.app, antes)) busqueda.app.sheet.enfoca();
}

/** Both fields first, with what replaces, and then the other buttons: the second one is what follows the first. */
function tabula({ el }: Barra, paso: 1 | -1): void {
  const paradas = [...el.querySelectorAll<HTMLElement>('input, button')].filter((n) => n.offsetParent !== null);
  const primeras = paradas.filter((n) => n.matches('.torv-busca-q, .torv-busca-rep *'));
  const orden = [...primeras, ...paradas.filter((n) => !primeras.includes(n))];
  const aqui = orden.indexOf(document.activeElement as HTMLElement);
  orden.at((aqui + paso) % orden.length)?.focus();
}

function teclas(ev: KeyboardEvent): void {
  ev.stopPropagation();
  if (ev.isComposing || !barra || !busqueda) return;
  const enCampo = ev.target === barra.q || ev.target === barra.por;
  const historia = sentidoHistoria(ev);
  const cruzada = ev.ctrlKey || ev.metaKey ? ev.key.toLowerCase() : '';
  if (ev.key === 'Escape') cierra();
  else if (ev.key === 'Tab') tabula(barra, ev.shiftKey ? -1 : 1);
  else if (ev.key === 'Enter' && enCampo) {
    if (ev.target === barra.por && !ev.shiftKey) reemplaza();
    else mueve(ev.shiftKey ? -1 : 1);
  } else if (historia && recienCambiado) busqueda.app.doc.history[historia]();
  else if (cruzada === 'f' || cruzada === 'h') abre(busqueda.app, { reemplazar: cruzada === 'h' });
  else return;
  ev.preventDefault();
}

function crea(app: ServiciosApp): Barra {
  busqueda = new Busqueda(app);
  const nueva = creaBarra({
    busca: () => programa(true),
    mueve,
    opcion(clave) {
      if (!busqueda) return;
      busqueda.opciones[clave] = !busqueda.opciones[clave];
      nueva.opciones(busqueda.opciones);
      busca(true);
      busqueda.muestra();
    },
    reemplaza,
    reemplazaTodo,
    cierra,
    crece: () => coloca(nueva, app),
  });
  nueva.opciones(busqueda.opciones);
  nueva.el.addEventListener('keydown', teclas);
  nueva.el.addEventListener('input', () => {
    recienCambiado = false;
  });
  document.body.append(nueva.el);
  app.doc.on('change', () => {
    if (abierta() && !reemplazando) programa(false);
  });
  return nueva;
}

/** The words chosen in a text, as a query; none across lines or formulas. */
function elegido(app: ServiciosApp): string {
  const eleccion = getSelection();
  if (!eleccion?.rangeCount || eleccion.isCollapsed || barra?.el.contains(document.activeElement)) return '';
  const rango = eleccion.getRangeAt(0);
  const region = textos(app.doc).find((r) => r.cuerpo.contains(rango.commonAncestorContainer));
  if (!region) return '';
  const i = indice(region.cuerpo, { symbol: true });
  const texto = i.texto
    .slice(...lugarDe(i, rango))
    .replaceAll('\u200B', '')
    .trim();
  return texto.length <= LARGO && !/[\n\uFFFC]/.test(texto) ? texto : '';
}

/** On a telephone the bar would hide what it finds: there it lies over the ribbon. */
const ANGOSTA = 560;

function coloca({ el }: Barra, app: ServiciosApp): void {
  const lienzo = app.sheet.els.canvas.getBoundingClientRect();
  const top = innerWidth < ANGOSTA ? Math.max(4, lienzo.top - el.offsetHeight) : lienzo.top + 10;
  el.style.top = `${Math.round(top)}px`;
  el.style.left = `${Math.round(Math.max(8, Math.min(lienzo.right - 26, innerWidth - 8) - el.offsetWidth))}px`;
}

export function abre(app: ServiciosApp, { reemplazar = false } = {}): void {
  barra ??= crea(app);
  if (!barra.el.contains(document.activeElement)) antes = focoHondo();
  TORV.OrtografiaUI?.cierra();
  const q = elegido(app);
  if (q) barra.q.value = q;
  if (reemplazar) barra.conReemplazo(true);
  barra.el.hidden = false;
  coloca(barra, app);
  const campo = reemplazar && barra.q.value ? barra.por : barra.q;
  campo.focus({ preventScroll: true });
  campo.select();
  busca(true);
  busqueda?.muestra();
}
