import type { PunteroClase } from '../../core/ajenos';
import { conModulo } from '../../core/modulos';
import type { ModoZoom, ServiciosApp } from '../../core/servicios';
import { campoDeTexto, conDedo, el, focoHondo, type Oyentes, oyentes } from '../../kits/dom';
import { cuando, TORV } from '../../torv';
import { devuelveFoco } from '../campo-con-foco';
import { muestraAyuda } from './ayuda';
import { type Barra, creaBarra } from './barra';
import { Crono } from './crono';
import { ordenDeClase } from './orden';
import { alTeclear, hayGrande } from './teclas';

const MARCA = 'is-clase-foco';
const CADA = 250;

/** What there is only while a class is on. */
interface Sesion {
  app: ServiciosApp;
  vida: Oyentes;
  barra: Barra;
  punto: HTMLElement;
  /** How the sheet was seen before. */
  zoom: number;
  modo: ModoZoom;
  /** What had the focus. */
  antes: Element | null;
}

/**
 * Nothing is chosen nor waits to be written: keys that went on in a formula, or into the ribbon that is gone, would move
 * nothing, and others would change the sheet. It hears them again once somebody presses on the paper.
 */
function sueltaHoja({ doc, sheet }: ServiciosApp): void {
  if (doc.selection.size > 0) doc.select([]);
  sheet.clearCrosshair();
  sheet.enfoca();
}

/** Whoever was writing goes on there, if it is in sight and the class has chosen nothing else. */
function vuelveAEscribir({ doc, sheet }: ServiciosApp, antes: Element | null): void {
  const campo = campoDeTexto(antes);
  if (!campo || doc.selection.size > 0 || sheet.crosshair || conDedo()) return;
  const { top, bottom } = campo.getBoundingClientRect();
  const vista = sheet.els.canvas.getBoundingClientRect();
  const region = campo.closest<HTMLElement>('.torv-region')?.dataset.id;
  if (!region || top < vista.top || bottom > vista.bottom) return;
  doc.select([region]);
  devuelveFoco(antes);
}

/** What is open over the sheet, or being written there, goes as with a press beside it: it would take the keys of the class. */
function pulsaFuera(): void {
  for (const tipo of ['pointerdown', 'pointerup']) {
    document.body.dispatchEvent(new PointerEvent(tipo, { bubbles: true }));
  }
}

/** The sheet as a class sees it: large, without the program around it, one region after the other. */
export class Clase {
  /** The regions in the order of the class, by name. */
  orden: string[] = [];
  /** The current one; -1 while there is none. */
  i = -1;
  foco = false;
  puntero = false;
  readonly crono = new Crono();
  private sesion: Sesion | null = null;
  private reloj: ReturnType<typeof setInterval> | undefined;
  private oyePuntero = false;

  get activo(): boolean {
    return this.sesion !== null;
  }

  encendido(): boolean {
    return this.activo;
  }

  alterna(): void {
    if (this.activo) this.salir();
    else this.entrar();
  }

  entrar(): void {
    const app = TORV.App;
    if (this.activo || !app?.sheet || hayGrande()) return;
    const { zoom, zoomModo: modo } = app.sheet;
    const vida = oyentes();
    const foco = focoHondo();
    pulsaFuera();
    // the search of a gallery goes with it, and gives the focus back to the formula that it was opened for
    const antes = foco?.isConnected ? foco : focoHondo();
    // while the page is still as it was this costs no layout
    sueltaHoja(app);
    document.documentElement.dataset.clase = '1';
    const punto = el('div', { class: 'torv-clase-punto', hidden: true });
    const barra = creaBarra(this);
    document.body.append(barra.el, punto);
    this.sesion = { app, vida, barra, punto, zoom, modo, antes };
    vida.alAcabar(() => {
      barra.el.remove();
      punto.remove();
    });
    this.sigue(app, vida);
    this.zoom('ancho-pagina');
    muestraAyuda(vida);
    this.empieza();
    app.toast('Modo clase. Avanza con → o la barra espaciadora; sal con Esc.', { tipo: 'ok', ms: 3200 });
  }

  private sigue({ doc }: ServiciosApp, vida: Oyentes): void {
    vida.en(document, 'keydown', (ev) => alTeclear(ev, this), { capture: true });
    vida.en(
      document,
      'pointermove',
      ({ clientX, clientY }) => {
        if (this.sesion) this.sesion.punto.style.translate = `${clientX}px ${clientY}px`;
      },
      { capture: true },
    );
    for (const ev of ['add', 'remove', 'move'] as const) {
      vida.alAcabar(doc.on(ev, () => this.recalculaOrden(true)));
    }
    vida.alAcabar(doc.on('load', () => this.empieza()));
    if (this.oyePuntero) return;
    this.oyePuntero = true;
    cuando('PunteroClase', (p) => p.on(() => this.pinta()));
  }

  /** The sheet is again as it was, and where it was being looked at. */
  salir(): void {
    if (!this.sesion) return;
    const { app, vida, zoom, modo, antes } = this.sesion;
    this.sesion = null;
    delete document.documentElement.dataset.clase;
    vida.termina();
    if (TORV.PunteroClase?.activo) TORV.PunteroClase.apaga();
    this.quitaMarca();
    this.crono.para();
    clearInterval(this.reloj);
    Object.assign(this, { foco: false, puntero: false, i: -1 });
    const { sheet } = app;
    if (!zoom) return;
    const { left, top, width, height } = sheet.els.canvas.getBoundingClientRect();
    sheet.zoomModo = modo || 'fijo';
    sheet.setZoom(zoom, { clientX: left + width / 2, clientY: top + height / 2 }, { modo: true });
    vuelveAEscribir(app, antes);
  }

  private empieza(): void {
    this.recalculaOrden();
    this.va(0);
  }

  recalculaOrden(conserva = false): void {
    const actual = conserva ? this.orden[this.i] : undefined;
    this.orden = ordenDeClase(this.sesion?.app.doc.regions.values() ?? []);
    const nueva = actual === undefined ? -1 : this.orden.indexOf(actual);
    this.i = Math.min(nueva < 0 ? this.i : nueva, this.orden.length - 1);
    this.pinta();
  }

  private quitaMarca(): void {
    for (const n of document.querySelectorAll(`.${MARCA}`)) n.classList.remove(MARCA);
  }

  va(i: number): void {
    this.i = Math.max(0, Math.min(i, this.orden.length - 1));
    if (this.orden.length === 0) this.i = -1;
    const doc = this.sesion?.app.doc;
    const actual = doc?.regions.get(this.orden[this.i] ?? '');
    const region = actual && doc?.muestra(actual);
    if (region?.el) {
      this.quitaMarca();
      region.el.classList.add(MARCA);
      this.muestra(region.el, () => this.sesion?.app.sheet.scrollToRegion(region));
    }
    this.pinta();
  }

  /** In the middle; what is higher than the window from its beginning. */
  private muestra(nodo: HTMLElement, desdeArriba: () => void): void {
    const alto = this.sesion?.app.sheet.els.canvas.clientHeight ?? 0;
    if (nodo.getBoundingClientRect().height > alto) {
      desdeArriba();
      return;
    }
    const quieto = matchMedia('(prefers-reduced-motion: reduce)').matches;
    nodo.scrollIntoView({ block: 'center', inline: 'center', behavior: quieto ? 'auto' : 'smooth' });
  }

  siguiente(): void {
    this.pasa(this.i + 1);
  }

  anterior(): void {
    this.pasa(this.i - 1);
  }

  /** The user's own step, away from what was being done on the paper. */
  pasa(i: number): void {
    if (this.sesion) sueltaHoja(this.sesion.app);
    this.va(i);
  }

  zoom(paso: 'ancho-pagina' | 'mas' | 'menos'): void {
    this.sesion?.app.sheet.zoomA(paso);
  }

  alternaFoco(): void {
    this.foco = !this.foco;
    document.documentElement.dataset.clase = this.foco ? 'foco' : '1';
    this.pinta();
  }

  alternaPuntero(): void {
    this.puntero = !this.puntero;
    if (this.sesion) this.sesion.punto.hidden = !this.puntero;
    this.pinta();
  }

  conPuntero(hace: (p: PunteroClase) => void): void {
    conModulo('PunteroClase', hace);
  }

  alternaCrono(): void {
    clearInterval(this.reloj);
    if (this.crono.corriendo) this.crono.para();
    else {
      this.crono.arranca();
      this.reloj = setInterval(() => this.sesion?.barra.pintaCrono(), CADA);
    }
    this.pinta();
  }

  reiniciaCrono(): void {
    clearInterval(this.reloj);
    this.crono.reinicia();
    this.pinta();
  }

  pinta(): void {
    this.sesion?.barra.pinta();
  }
}
