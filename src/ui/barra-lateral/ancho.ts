import { conDedo, diceValor, el, prefs } from '../../kits/dom';
import { arrastra } from '../../kits/gestos';
import type { Barra } from './barra';
import { despierta } from './pinta';
import { ajustaTiras } from './tiras';

/** Narrowest side bar, and the part of the window that the widest may take. */
const SIDE_MIN = 232;
const SIDE_MAX_FRAC = 0.6;
const NATURAL = 300;
/** Seven keys that a finger does not miss. */
const NATURAL_DEDO = 340;
/** On a small screen the bar lies under the sheet: least height, and what it leaves of the window. */
const ALTO_MIN = 180;
const ALTO_RESTO = 260;
const PASO = 12;
const PASO_LARGO = 40;

/** The same as in the style sheet. */
const bajoLaHoja = matchMedia(
  '(width < 700px), (width < 900px) and (orientation: portrait), (width < 900px) and (height > 560px) and (pointer: coarse)',
);

/** The side of the bar that can be dragged: its width, or its height when it lies under the sheet. */
interface Medida {
  clave: string;
  variable: string;
  natural: number | null;
  acota(px: number): number;
  mide(caja: DOMRect): number;
  /** Keys that make the bar grow and shrink. */
  crece: string;
  mengua: string;
  rotulo: string;
}

const ANCHO: Medida = {
  clave: 'torv-side-w',
  variable: '--side-w',
  natural: conDedo() ? NATURAL_DEDO : NATURAL,
  acota: (px) => {
    const mayor = Math.max(SIDE_MIN + 60, Math.round(innerWidth * SIDE_MAX_FRAC));
    return Math.max(SIDE_MIN, Math.min(Math.round(px), mayor));
  },
  mide: (caja) => caja.width,
  crece: 'ArrowLeft',
  mengua: 'ArrowRight',
  rotulo: 'Ancho del panel: arrastra, o usa las flechas izquierda y derecha',
};

const ALTO: Medida = {
  clave: 'torv-side-h',
  variable: '--side-h',
  natural: null,
  acota: (px) => Math.max(ALTO_MIN, Math.min(Math.round(px), innerHeight - ALTO_RESTO)),
  mide: (caja) => caja.height,
  crece: 'ArrowUp',
  mengua: 'ArrowDown',
  rotulo: 'Alto del panel: arrastra, o usa las flechas arriba y abajo',
};

const medida = (): Medida => (bajoLaHoja.matches ? ALTO : ANCHO);

/** Applies a size, or the natural one; answers what was applied. */
function aplica(barra: Barra, m: Medida, px: number | null, silencioso: boolean): number {
  const valor = px === null ? m.natural : m.acota(px);
  if (valor === null) barra.el.style.removeProperty(m.variable);
  else barra.el.style.setProperty(m.variable, `${valor}px`);
  if (!silencioso) {
    if (valor === null) prefs.borra(m.clave);
    else prefs.guarda(m.clave, String(valor));
  }
  barra.teclado?.mide();
  barra.app.sheet.fitPages();
  return valor ?? Math.round(m.mide(barra.el.getBoundingClientRect()));
}

export const setAncho = (barra: Barra, px: number, silencioso: boolean): number => aplica(barra, ANCHO, px, silencioso);

/** Lower than this, the bar has no room for a panel and the keyboard, whose keys are larger for the fingers. */
const BAJA = conDedo() ? 760 : 520;

/** Marks a low bar, where a panel and the keyboard take turns. */
export function vigilaAlto(barra: Barra): () => void {
  const vigia = new ResizeObserver(() => barra.el.classList.toggle('es-baja', barra.el.clientHeight < BAJA));
  vigia.observe(barra.el);
  return () => vigia.disconnect();
}

/** A panel was asked for: in a low bar the keyboard makes room. */
export function haceSitio({ el: lado, teclado }: Barra): void {
  const tapado = lado.clientHeight < BAJA && teclado?.el.parentElement === lado;
  if (tapado) teclado.cede();
}

/** Under the sheet the keyboard comes up by itself when fingers write: the bar is open for its panels. */
export function alAbrir(barra: Barra): void {
  if (conDedo() && bajoLaHoja.matches) haceSitio(barra);
}

/** Two panels, one above the other, need this much. */
const PARA_DOS = 400;

/** A second panel was put below the first. */
export function haceSitioParaDos({ el: lado, docksEl, estado, teclado }: Barra): void {
  const apretados = docksEl.clientHeight > 0 && docksEl.clientHeight < PARA_DOS;
  if (estado.dobleDock && apretados && teclado?.el.parentElement === lado) teclado.cede();
}

/** The sizes that were stored. */
export function restaura(barra: Barra): void {
  for (const m of [ANCHO, ALTO]) {
    const px = Number.parseInt(prefs.lee(m.clave) ?? '', 10);
    if (px) barra.el.style.setProperty(m.variable, `${m.acota(px)}px`);
  }
}

/** The grip on the edge towards the sheet. */
export function asaAncho(barra: Barra): HTMLElement {
  const actual = (): number => medida().mide(barra.el.getBoundingClientRect());
  let inicio = 0;
  const asa = el('div', {
    class: 'torv-side-asa',
    role: 'separator',
    tabindex: 0,
    ondblclick: () => void aplica(barra, medida(), medida().natural, false),
    onkeydown: (ev) => {
      const m = medida();
      const paso = ev.shiftKey ? PASO_LARGO : PASO;
      const destino: Record<string, () => number | null> = {
        [m.crece]: () => actual() + paso,
        [m.mengua]: () => actual() - paso,
        Home: () => m.natural,
      };
      if (!Object.hasOwn(destino, ev.key)) return;
      ev.preventDefault();
      ev.stopPropagation();
      aplica(barra, m, destino[ev.key]!(), false);
    },
  });
  const rotula = (): void => {
    asa.ariaLabel = medida().rotulo;
    asa.ariaOrientation = bajoLaHoja.matches ? 'horizontal' : 'vertical';
  };
  rotula();
  diceValor(asa, actual);
  bajoLaHoja.addEventListener('change', rotula);
  arrastra(asa, {
    empieza: () => {
      inicio = actual();
      barra.el.classList.add('is-estirando');
    },
    mueve: ({ dx, dy }) => void aplica(barra, medida(), inicio - (bajoLaHoja.matches ? dy : dx), true),
    acaba: ({ movido, cancelado }) => {
      barra.el.classList.remove('is-estirando');
      if (cancelado) aplica(barra, medida(), inicio, true);
      else if (movido && actual() !== inicio) prefs.guarda(medida().clave, String(Math.round(actual())));
      ajustaTiras(barra);
    },
  });
  return asa;
}

/** Folds or unfolds the bar. */
export function pliega(barra: Barra, pedida: boolean | undefined, { sinGuardar = false } = {}): void {
  const estaba = barra.el.classList.contains('is-plegada');
  const plegada = pedida ?? !estaba;
  if (plegada === estaba) return;
  barra.el.classList.toggle('is-plegada', plegada);
  const titulo = plegada ? 'Desplegar la paleta' : 'Plegar la paleta';
  barra.plegar.dataset.tip = titulo;
  barra.plegar.removeAttribute('title');
  barra.plegar.ariaLabel = `${titulo} lateral`;
  barra.plegar.ariaExpanded = String(!plegada);
  if (!sinGuardar) prefs.guarda('torv-side', plegada ? '0' : '1');
  if (plegada) barra.dormida = true;
  else {
    despierta(barra);
    alAbrir(barra);
    barra.teclado?.mide();
    ajustaTiras(barra);
  }
  barra.app.sheet.updateCtxbar();
}
