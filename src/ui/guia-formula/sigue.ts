import type { ServiciosApp } from '../../core/servicios';
import { antesDelCursor, type Campo, enfocaCampo } from '../../kits/campo';
import { porFotograma, prefs } from '../../kits/dom';
import { arrastra } from '../../kits/gestos';
import { TORV } from '../../torv';
import { campoConFoco } from '../campo-con-foco';
import { Barra } from './barra';
import { type Caja, cajaEn, colocaGuia, colocaSinTapar, type Obstaculo, type Punto, solape } from './coloca';
import { contexto } from './contexto';

const CADA = 200;
/** A canvas narrower than this is a phone's. */
const ESTRECHO = 600;
/** Pauses in typing that the bar waits for, to come and to change: it would flash at every power. */
const PAUSA = { salir: 500, cambiar: 250 } as const;
const TRAS_SALIR = 60;
const UMBRAL = 3;
const CLAVE_POS = 'torv-guia-pos';
const CLAVE_APAGADA = 'torv-guia-apagada';
/** Room for the formula to grow before a bar at its side has to step back. */
const CRECE = 48;
const HUECO = /\\placeholder/g;
/** What floats beside a formula while it is written. */
const FLOTANTES = '.torv-ctxbar, .torv-firma';

let app: ServiciosApp | null = null;
let barra: Barra | null = null;
let mf: Campo | null = null;
/** What was last looked at, since when it stands so, and whether the bar has told it. */
let ultimo = '';
let desde = 0;
let dicho = false;
let apagada = false;
let arrastrando = false;
/** The field whose guide was sent away with Escape, until the focus leaves it. */
let callada: Campo | null = null;
/** What was written when Escape closed something else: nothing new comes up in its place. */
let silencio = '';
let pos: Punto | null = null;

function leePos(): Punto | null {
  const p = prefs.leeDatos(CLAVE_POS) as Partial<Punto> | null;
  return p && Number.isFinite(p.x) && Number.isFinite(p.y) ? { x: p.x!, y: p.y! } : null;
}

// --- place -------------------------------------------------------------------------------------------------------

const visible = (c: Caja): boolean => c.right > c.left && c.bottom > 0 && c.top < innerHeight;

/** Keeps a box of this size on the screen. */
function encaja({ x, y }: Punto, w: number, h: number): Punto {
  return { x: Math.max(4, Math.min(x, innerWidth - w - 4)), y: Math.max(4, Math.min(y, innerHeight - h - 4)) };
}

function propios(campo: Campo): Caja[] {
  const region = campo.closest('.torv-region') ?? campo;
  const flotan = [...document.querySelectorAll(FLOTANTES)].filter((n) =>
    n.checkVisibility({ opacityProperty: true, visibilityProperty: true }),
  );
  return [region, ...flotan].map((n) => n.getBoundingClientRect()).filter(visible);
}

function ajenos(campo: Campo): Caja[] {
  const suya = campo.closest('.torv-region');
  return [...document.querySelectorAll('.torv-layer > .torv-region')].flatMap((n) => {
    const c = n === suya ? null : n.getBoundingClientRect();
    return c && visible(c) ? [c] : [];
  });
}

const conHolgura = ({ left, top, right, bottom }: Caja): Obstaculo => ({
  left,
  top,
  right: right + CRECE,
  bottom,
  propio: true,
});

/** Where the bar was put, and the field's place then: it stays as long as it is in nobody's way. */
let puesta: { caja: Caja; campo: Caja; mf: Campo } | null = null;

function sirve(campo: Campo, r: Caja, w: number, h: number, suyos: Caja[]): boolean {
  if (puesta?.mf !== campo || puesta.campo.left !== r.left || Math.abs(puesta.campo.top - r.top) > 30) return false;
  const caja = cajaEn({ x: puesta.caja.left, y: puesta.caja.top }, w, h);
  return w <= puesta.caja.right - puesta.caja.left + CRECE && suyos.every((o) => solape(caja, o) === 0);
}

function coloca(): void {
  if (!barra?.visible || !mf || arrastrando) return;
  const lienzo = document.getElementById('torv-canvas')?.getBoundingClientRect();
  const lim = lienzo ?? { left: 0, top: 0, right: innerWidth, bottom: innerHeight };
  const ancho = Math.round(Math.min(760, Math.max(160, lim.right - lim.left - 14)));
  barra.el.style.maxWidth = `${ancho}px`;
  const { offsetWidth: w, offsetHeight: h } = barra.el;
  if (pos) {
    barra.el.classList.remove('sin-sitio');
    barra.pon(encaja(pos, w, h));
    return;
  }
  const r = mf.getBoundingClientRect();
  const suyos = propios(mf);
  if (sirve(mf, r, w, h, suyos)) return;
  const obstaculos = [...suyos.map(conHolgura), ...ajenos(mf)];
  const donde = [r, w, h, lim, innerHeight, obstaculos] as const;
  const sitio = colocaSinTapar(...donde) ?? (lim.right - lim.left < ESTRECHO ? null : colocaGuia(...donde));
  barra.el.classList.toggle('sin-sitio', sitio === null);
  puesta = sitio && { caja: cajaEn(sitio, w, h), campo: r, mf };
  if (sitio) barra.pon(sitio);
}

export function sueltaPosicion(): void {
  pos = null;
  prefs.borra(CLAVE_POS);
  barra?.el.classList.remove('is-fija');
  puesta = null;
  coloca();
}

function montaAsa({ el: nodo, asa, pon }: Barra): void {
  let dentro: Punto = { x: 0, y: 0 };
  const sitio = (x: number, y: number): Punto =>
    encaja({ x: x - dentro.x, y: y - dentro.y }, nodo.offsetWidth, nodo.offsetHeight);
  arrastra(asa, {
    umbral: UMBRAL,
    empieza(ev) {
      ev.preventDefault();
      ev.stopPropagation();
      const caja = nodo.getBoundingClientRect();
      dentro = { x: ev.clientX - caja.left, y: ev.clientY - caja.top };
      arrastrando = true;
    },
    mueve({ x, y }) {
      nodo.classList.add('is-moviendo');
      pon.call(barra, sitio(x, y));
    },
    acaba({ x, y, movido }) {
      arrastrando = false;
      nodo.classList.remove('is-moviendo');
      if (mf?.isConnected && !mf.hasFocus()) enfocaCampo(mf);
      if (!movido) return;
      pos = sitio(x, y);
      nodo.classList.add('is-fija');
      prefs.guardaDatos(CLAVE_POS, pos);
    },
  });
  asa.addEventListener('dblclick', sueltaPosicion);
}

// --- what it says ------------------------------------------------------------------------------------------------

/** One thing at a time: while a list is open it has the place beside the formula. */
const hayLista = (): boolean => Boolean(TORV.AutoUnidades?.abierta() || TORV.AutoFormula?.abierta());

function calla(): void {
  barra?.oculta();
  ultimo = '';
}

const huellaDe = (campo: Campo): string => `${antesDelCursor(campo)}\u241f${campo.value}`;

function pinta(campo: Campo): void {
  const conFirma = document.querySelector('.torv-firma:not([hidden])') !== null;
  const tramos = contexto(antesDelCursor(campo), (n) => app!.doc?.graph.isFunction(n) ?? false);
  const huecos = campo.value.match(HUECO)?.length ?? 0;
  // the hint under the formula already tells which argument of the call is being written
  const sobra = conFirma && huecos === 0 && tramos.at(-1)?.tipo === 'fn';
  dicho = true;
  if (sobra) barra!.oculta();
  else if (barra!.di({ mf: campo, tramos, huecos, sinFirma: conFirma })) coloca();
}

function revisa(): void {
  if (!app || !barra || arrastrando) return;
  const campo = apagada ? null : campoConFoco(app);
  if (campo !== callada) callada = null;
  if (!campo) silencio = '';
  if (!campo || callada || hayLista()) {
    calla();
    mf = campo;
    return;
  }
  const huella = huellaDe(campo);
  if (huella !== ultimo || campo !== mf) {
    ultimo = huella;
    mf = campo;
    desde = Date.now();
    dicho = huella === silencio;
  }
  if (!dicho && Date.now() - desde >= (barra.visible ? PAUSA.cambiar : PAUSA.salir)) pinta(campo);
  else coloca();
}

export const estaApagada = (): boolean => apagada;

/** Turns the guide off, or on again, in this browser. */
export function apaga(si: boolean): void {
  apagada = si;
  if (si) prefs.guarda(CLAVE_APAGADA, '1');
  else prefs.borra(CLAVE_APAGADA);
  revisa();
}

/** Hears the key before everybody. */
function vigilaEscape(ev: KeyboardEvent): void {
  silencio = ev.key === 'Escape' && mf?.isConnected ? huellaDe(mf) : '';
}

/** Lists and hints hear the key first, on the window; the field hears it after the guide. */
function escape(ev: KeyboardEvent): void {
  if (ev.key !== 'Escape' || ev.isComposing || !barra?.visible || !mf?.hasFocus() || mf.mode === 'latex') return;
  ev.preventDefault();
  ev.stopImmediatePropagation();
  callada = mf;
  calla();
}

/** Starts the guide, once for the life of the page. */
export function sigue(servicios: unknown): void {
  if (app) return;
  app = servicios as ServiciosApp;
  apagada = prefs.lee(CLAVE_APAGADA) === '1';
  pos = leePos();
  barra = new Barra(() => apaga(true));
  barra.el.classList.toggle('is-fija', pos !== null);
  montaAsa(barra);
  document.body.append(barra.el);
  document.addEventListener('focusin', revisa);
  document.addEventListener('focusout', () => setTimeout(revisa, TRAS_SALIR));
  window.addEventListener('keydown', vigilaEscape, { capture: true });
  document.addEventListener('keydown', escape, { capture: true });
  const recoloca = porFotograma(coloca);
  document.addEventListener('scroll', recoloca, { capture: true, passive: true });
  window.addEventListener('resize', recoloca);
  setInterval(revisa, CADA);
}
