/*
 * Runs the video player: opens and closes it, keeps the time of the film, and brings picture,
 * voice and labels into step with it. Buttons, keys and the time line change one shared state. A
 * loop on animation frames moves the time with avanza while the film plays, and pinta compares the
 * result with what was last shown, so that it redraws, relabels or speaks where something differs.
 * Other methods empty pintado or cuadro to ask for that work again. The time is stored in the
 * preferences, and a later opening starts from it.
 */
import { acota } from '../../kits/comun';
import { daLaVuelta, el, oyentes, ponEstilo, prefs, sigueTamano, vigilaAspecto } from '../../kits/dom';
import { cubre, toast } from '../../ui/app/avisos';
import { escena } from '../escena';
import { GUION } from '../guion';
import * as lib from '../kit';
import { F } from '../kit/escenario';
import { olvidaAnchos } from '../kit/letras';
import { cuantasLlegaron } from '../kit/tarde';
import { construye, type Lugar, ordenPartes, ubica } from '../linea';
import type { EscenaVideo } from '../tipos';
import { clipDe } from '../voz';
import { construyePiezas, type Mandos, type Piezas, rotula } from './controles';
import { avanza, claveDe, type Estado, entradaDe, type Modo, posicion, reloj } from './estado';
import estilo from './estilo.css?inline';
import { dibuja, trozosSub } from './pinta';
import { borrador, pendiente } from './provisional';
import { elegirVoz, narrador } from './voz';

ponEstilo(estilo);

const POS = 'torv-video-pos';
const CAPITULOS = 'torv-video-capitulos';
/** More points than this look no better and cost a slow machine its pace. */
const ANCHO_MAXIMO = 1920;
/** A phone held across has no room for the list beside the picture: there it opens for one choice. */
const BAJA = matchMedia('(height < 500px)');
/** There the keyboard and the small picture leave no paper to write on. */
const TELEFONO = matchMedia('(width < 600px)');
const ESCRIBE = 'math-field, [contenteditable="true"], input:not([type=checkbox], [type=range]), textarea';
/**
 * Anything but a stored '0' counts as yes, so the list is there on a first visit.
 */
const conLista = (): boolean => !BAJA.matches && prefs.lee(CAPITULOS) !== '0';

/** Every typeface that the film draws with, asked for with a sign that it has. */
export async function letras(): Promise<void> {
  // The sample matters: the browser loads the faces whose range holds its characters. A typeface
  // that fails gives an empty list, so that Promise.all still waits for the others.
  const pide = (fuente: string, muestra = 'a'): Promise<unknown> =>
    document.fonts.load(fuente, muestra).catch(() => []);
  await Promise.all([
    ...[400, 500, 600, 700].map((w) => pide(`${w} 20px ${F.sans}`)),
    ...[400, 600].flatMap((w) => [pide(`${w} 20px ${F.mono}`), pide(`${w} 20px ${F.serif}`)]),
    pide(`400 20px ${F.math}`),
    pide(`italic 400 20px ${F.math}`),
    pide(`400 20px ${F.main}`),
    pide('400 20px "Serif griega"', 'α'),
    pide('400 20px "Noto Sans Math"', '√→'),
    pide('900 20px "Font Awesome 7 Free"', '\uf005'),
    pide('400 20px "Font Awesome 7 Free"', '\uf005'),
    pide('400 20px "Font Awesome 7 Brands"', '\uf3e2'),
  ]);
  olvidaAnchos();
}

/** The player of a film; its elements are built when it is opened first, and closing only hides them. */
export class Reproductor {
  /**
   * Changed in place and kept while the player is closed: speed, voice and subtitles are as they
   * were at the next opening.
   */
  private readonly e: Estado;
  private readonly voz = narrador(clipDe, () => this.sinVoz());
  private p: Piezas | undefined;
  private abierto = false;
  /** Whoever pauses wants to see the picture: the large button is for those who come, and for the end. */
  private empezado = false;
  private capitulos = conLista();
  /** What the canvas and the labels show now. */
  private pintado = '';
  private cuadro = '';
  /**
   * Time of the last frame in milliseconds; 0 makes the next frame count as no time at all.
   */
  private ultimo = 0;
  private previo: Element | null = null;
  private descubre: (() => void) | undefined;

  constructor(partes: Readonly<Record<string, readonly EscenaVideo[]>>) {
    this.e = {
      ...construye({ partes, guion: GUION, clipDe, pendiente, borrador }),
      t: 0,
      reproduciendo: false,
      vel: 1,
      voz: true,
      cc: true,
      modo: 'grande',
      hablada: '',
      espera: 0,
    };
  }

  /** A frame of any time, on a surface of somebody else's. */
  dibujar(c: CanvasRenderingContext2D, t: number, w: number, h: number, o?: { subtitulos?: boolean }): Lugar {
    return dibuja(c, this.e, t, w, h, o);
  }

  async abrir({ capitulo }: { capitulo?: number } = {}): Promise<void> {
    const { e } = this;
    if (!e.escenas.length) {
      toast('El video tutorial no está disponible: no llegaron sus escenas.', { tipo: 'warn' });
      return;
    }
    await letras();
    // No chapter, or NaN, leaves this undefined, and the film goes on where it was; chapter 0 is a
    // proper request.
    const pedido = Number.isFinite(capitulo) ? entradaDe(e, capitulo!) : undefined;
    // Read after the wait for the letters and set below with no wait between: of two overlapping
    // calls the second finds the player open, and only enlarges it or moves to its chapter.
    if (this.abierto) {
      this.cambiaModo('grande');
      if (pedido !== undefined) this.busca(pedido);
      return;
    }
    const p = this.piezas();
    this.previo = document.activeElement;
    this.abierto = true;
    this.empezado = false;
    this.ultimo = 0;
    // A requested chapter goes before the stored time; posicion takes whatever was stored and
    // makes a valid time of it.
    e.t = pedido ?? posicion((prefs.leeDatos(POS) as { t?: unknown } | null)?.t, e.total);
    p.raiz.hidden = false;
    this.cambiaModo('grande');
    this.muestraJuego();
    requestAnimationFrame(this.bucle);
    setTimeout(() => p.grande.focus({ preventScroll: true }), 30);
  }

  cerrar(): void {
    if (!this.abierto) return;
    // Silences the voice and stores the time. Once abierto is false, bucle ends at its next frame
    // without asking for another.
    this.pausa();
    this.abierto = false;
    this.p!.raiz.hidden = true;
    this.cubre(false);
    if (document.fullscreenElement) void document.exitFullscreen().catch(() => {});
    if (this.previo instanceof HTMLElement) this.previo.focus({ preventScroll: true });
  }

  private piezas(): Piezas {
    if (this.p) return this.p;
    const mandos: Mandos = {
      alterna: () => (this.e.reproduciendo ? this.pausa() : this.reproduce()),
      salta: (pasos) => this.salta(pasos),
      busca: (t) => this.busca(t),
      capitulo: (i) => {
        this.busca(entradaDe(this.e, i));
        if (BAJA.matches) this.muestraLista(false);
      },
      voz: () => this.alternaVoz(),
      cc: () => this.alternaCc(),
      velocidad: (vel) => {
        this.e.vel = vel;
        // The voice is told its speed when a sentence starts, so the current one is begun again.
        if (this.e.reproduciendo) this.dice();
      },
      minimiza: () => this.cambiaModo(this.e.modo === 'grande' ? 'mini' : 'grande'),
      colapsa: () => this.cambiaModo(this.e.modo === 'barra' ? 'mini' : 'barra'),
      pantalla: () => this.pantalla(),
      lista: () => {
        this.muestraLista(!this.capitulos);
        if (!BAJA.matches) prefs.guarda(CAPITULOS, this.capitulos ? '1' : '0');
      },
      cierra: () => this.cerrar(),
    };
    const p = construyePiezas(this.e.escenas, this.e.total, mandos);
    this.p = p;
    document.body.append(p.raiz);
    this.muestraLista(this.capitulos);
    this.muestraVoz();
    const vida = oyentes();
    vida.en(p.raiz, 'keydown', (ev) => this.tecla(ev));
    // a button pressed by hand does not keep the space bar, which then pauses the film
    vida.en(p.raiz, 'click', (ev) => {
      // detail is 0 for a click made with the keyboard: there the button keeps the focus.
      const conMano = ev.detail > 0 && (ev.target as Element).closest('button');
      if (conMano && this.abierto) p.grande.focus({ preventScroll: true });
    });
    vida.en(document, 'focusin', ({ target }) => {
      const escribe = target instanceof Element && !p.raiz.contains(target) && target.matches(ESCRIBE);
      if (escribe && this.abierto && this.e.modo === 'mini' && TELEFONO.matches) this.cambiaModo('barra');
    });
    BAJA.addEventListener('change', () => this.muestraLista(conLista()));
    this.arrastraLinea(p.linea);
    sigueTamano(p.lienzo.parentElement!, vida, (w, h, ratio) => {
      // At 1200 by 675 with a ratio of 2 the canvas would be 2400 wide; it is held to 1920, and
      // the height follows in proportion, 1080. The max avoids a division by zero while the
      // picture has no width.
      const puntos = Math.min(ANCHO_MAXIMO, Math.round(w * ratio));
      Object.assign(p.lienzo, { width: puntos, height: Math.round((puntos * h) / Math.max(1, w)) });
      // Setting the size of a canvas wipes it, so the picture has to be drawn again.
      this.cuadro = '';
    });
    // letters that arrive late
    vigilaAspecto(({ cambio }) => {
      if (cambio !== 'letras') return;
      olvidaAnchos();
      this.cuadro = '';
    });
    return p;
  }

  /**
   * An arrow function, so that it keeps its object when the browser calls it. It goes on while the
   * film is paused, which lets pinta show a seek or a new size.
   */
  private readonly bucle = (ahora: number): void => {
    if (!this.abierto) return;
    const { e } = this;
    const dt = this.ultimo ? (ahora - this.ultimo) / 1000 : 0;
    this.ultimo = ahora;
    if (e.reproduciendo) {
      const { t, espera, fin } = avanza(e, dt, this.voz.suena());
      Object.assign(e, { t, espera });
      if (fin) {
        // Before pausa, which ends in muestraJuego and shows the large button again by this value.
        this.empezado = false;
        this.pausa();
        prefs.guardaDatos(POS, { t: 0 });
      }
    }
    this.pinta();
    requestAnimationFrame(this.bucle);
  };

  private pinta(): void {
    const { e } = this;
    const p = this.p!;
    const lugar = ubica(e, e.t);
    if (e.modo !== 'barra') {
      const { width, height } = p.lienzo;
      // A paused film is not drawn again until its time, the canvas size or the count of late
      // arrivals changes.
      const cuadro = `${e.t} ${width} ${height} ${cuantasLlegaron()}`;
      if (cuadro !== this.cuadro && width && height) {
        this.cuadro = cuadro;
        dibuja(p.lienzo.getContext('2d')!, e, e.t, width, height);
      }
    }
    const clave = claveDe(lugar);
    if (clave !== this.pintado) {
      this.pintado = clave;
      this.rotula(lugar);
      if (e.reproduciendo) {
        // who closes the page in the middle goes on from this sentence
        prefs.guardaDatos(POS, { t: e.t });
        // Getting here does not prove that the sentence is new to the voice: reproduce has already
        // begun it, and switching the subtitles empties pintado in the middle of one.
        if (clave !== e.hablada) this.dice(lugar);
      }
    }
    const segundos = Math.round(e.t);
    // Rounded to seconds and compared first, so that these attributes are not rewritten on every
    // frame.
    if (p.linea.ariaValueNow !== String(segundos)) {
      p.linea.ariaValueNow = String(segundos);
      p.linea.ariaValueText = `${reloj(e.t)} de ${reloj(e.total)}`;
    }
    const tiempo = `${reloj(e.t)} / ${reloj(e.total)}`;
    if (p.tiempo.textContent !== tiempo) p.tiempo.textContent = tiempo;
    p.relleno.style.width = `${(100 * e.t) / e.total}%`;
  }

  /** What stands around the picture, for a new sentence. */
  private rotula({ i, escena, beat }: Lugar): void {
    const p = this.p!;
    const frase = escena.beats[beat];
    p.cc.replaceChildren(
      ...(this.e.cc && frase ? trozosSub(frase.t).map(({ s, sub }) => (sub ? el('sub', null, s) : s)) : []),
    );
    p.capitulo.textContent = `${i + 1}. ${escena.ch}`;
    for (const b of p.capitulos.querySelectorAll<HTMLElement>('[data-cap]')) {
      const suyo = b.dataset.cap === String(i);
      // Buttons that are already right are left alone, so the list scrolls when the chapter
      // changes and not at each sentence.
      if (suyo === (b.ariaCurrent === 'true')) continue;
      b.ariaCurrent = suyo ? 'true' : null;
      if (suyo && this.e.modo === 'grande') b.scrollIntoView({ block: 'nearest' });
    }
  }

  /** Says the sentence that is shown, from its beginning. */
  private dice(lugar = ubica(this.e, this.e.t)): void {
    const { e } = this;
    // Noted even with the voice off: it tells pinta that this sentence is dealt with, and avanza
    // which one the picture may wait for.
    e.hablada = claveDe(lugar);
    e.espera = 0;
    const frase = lugar.escena.beats[lugar.beat];
    if (e.voz && frase) this.voz.narra(frase, e.vel);
    else this.voz.calla();
  }

  private reproduce(): void {
    const { e } = this;
    // The end is kept 0.001 short of total, so a film that has ended falls within this margin and
    // begins again.
    if (e.t >= e.total - 0.01) e.t = 0;
    e.reproduciendo = true;
    this.empezado = true;
    // in the press itself: browsers want one before they speak
    this.dice();
    this.muestraJuego();
  }

  private pausa(): void {
    const { e } = this;
    e.reproduciendo = false;
    this.voz.calla();
    prefs.guardaDatos(POS, { t: e.t >= e.total - 0.01 ? 0 : e.t });
    this.muestraJuego();
  }

  private busca(t: number): void {
    // Callers may ask for a time out of range, such as 5 seconds before the start. Nothing is said
    // here: pinta notices another sentence and calls dice.
    this.e.t = acota(t, 0, this.e.total - 0.001);
    this.e.espera = 0;
    if (!this.e.reproduciendo) prefs.guardaDatos(POS, { t: this.e.t });
  }

  private salta(pasos: number): void {
    // entradaDe brings a number out of range back: one step back from the first chapter gives the
    // start of that chapter.
    this.busca(entradaDe(this.e, ubica(this.e, this.e.t).i + pasos));
  }

  private alternaVoz(): void {
    this.e.voz = !this.e.voz;
    if (this.e.reproduciendo) this.dice();
    this.muestraVoz();
  }

  private alternaCc(): void {
    this.e.cc = !this.e.cc;
    // Makes pinta write the subtitles anew; hablada stays, so the voice is not interrupted.
    this.pintado = '';
    this.muestraVoz();
  }

  /** The browser cannot speak Spanish: the film goes on, and its words are read. */
  private sinVoz(): void {
    this.e.cc = true;
    this.pintado = '';
    this.muestraVoz();
    toast('Este navegador no tiene una voz que lea el video: siga los subtítulos.', { tipo: 'info' });
  }

  private muestraVoz(): void {
    const { p, e } = this;
    if (!p) return;
    rotula(p.voz, e.voz ? 'volume-high' : 'volume-xmark', 'Voz', e.voz ? 'Quitar la voz' : 'Poner la voz');
    p.voz.ariaPressed = String(e.voz);
    p.subtitulos.ariaPressed = String(e.cc);
  }

  private muestraJuego(): void {
    const { p, e } = this;
    if (!p) return;
    rotula(p.juega, e.reproduciendo ? 'pause' : 'play', e.reproduciendo ? 'Pausa' : 'Reproducir');
    // a hidden button loses the focus, and with it the player its keys
    if (e.reproduciendo && document.activeElement === p.enorme) p.grande.focus({ preventScroll: true });
    p.enorme.hidden = this.empezado;
  }

  private muestraLista(si: boolean): void {
    this.capitulos = si;
    this.p!.raiz.classList.toggle('sin-capitulos', !this.capitulos);
    this.p!.verCaps.ariaPressed = String(this.capitulos);
  }

  /** In its large form the player lies over the page; small, the page is worked with beside it. */
  private cubre(si: boolean): void {
    document.body.classList.toggle('vt-modal-abierto', si);
    // The former cover is lifted before another is laid, so that two calls in a row with true
    // leave one and not two.
    this.descubre?.();
    this.descubre = si ? cubre(this.p!.raiz) : undefined;
  }

  private cambiaModo(modo: Modo): void {
    const p = this.p!;
    const grande = modo === 'grande';
    this.e.modo = modo;
    p.raiz.dataset.modo = modo;
    // opened from the manual, which stays open: over it, and no longer set aside by it
    p.raiz.classList.toggle('vt-sobre', document.querySelector('#torv-modal-root:not([hidden])') !== null);
    p.raiz.inert = false;
    if (grande) p.vt.setAttribute('aria-modal', 'true');
    else p.vt.removeAttribute('aria-modal');
    this.cubre(grande);
    p.colapsar.hidden = grande;
    if (grande) {
      const titulo = 'Minimizar (el video sigue en una esquina mientras usa la hoja)';
      rotula(p.min, 'down-left-and-up-right-to-center', 'Minimizar: seguir los pasos en la hoja', titulo);
    } else rotula(p.min, 'up-right-and-down-left-from-center', 'Ampliar el video');
    if (modo === 'barra') rotula(p.colapsar, 'chevron-up', 'Mostrar el video');
    else {
      const titulo = 'Contraer a una barra (la narración sigue)';
      rotula(p.colapsar, 'chevron-down', 'Contraer a una barra', titulo);
    }
    this.pintado = '';
    // Nothing is drawn while the player is a bar, so coming back from it needs a fresh picture.
    this.cuadro = '';
    this.e.hablada = '';
  }

  private pantalla(): void {
    const { vt } = this.p!;
    if (document.fullscreenElement) {
      void document.exitFullscreen().catch(() => {});
      return;
    }
    // Browsers tie a lock of the orientation to full screen, so it is asked for once that has been
    // reached. Where lock is missing or refused, the film simply stays as it is.
    const gira = (): void => {
      const giro = screen.orientation as ScreenOrientation & { lock?(o: string): Promise<void> };
      void giro?.lock?.('landscape').catch(() => {});
    };
    void vt
      .requestFullscreen?.()
      .then(gira)
      .catch(() => {});
  }

  private arrastraLinea(linea: HTMLElement): void {
    const lleva = (ev: PointerEvent): void => {
      const { left, width } = linea.getBoundingClientRect();
      // A line of 400 px pressed 100 px from its left asks for a quarter of the film. Dragged past
      // an end it gives a time out of range, which busca limits.
      this.busca(((ev.clientX - left) / width) * this.e.total);
    };
    linea.addEventListener('pointerdown', (ev) => {
      // With the capture the moves keep arriving when the pointer leaves the line; it ends when
      // the pointer is released, and the dragging with it.
      linea.setPointerCapture(ev.pointerId);
      lleva(ev);
    });
    linea.addEventListener('pointermove', (ev) => {
      if (linea.hasPointerCapture(ev.pointerId)) lleva(ev);
    });
  }

  /** The player's own keys: those of the sheet stay with the sheet. */
  private tecla(ev: KeyboardEvent): void {
    const { e } = this;
    const en = ev.target as HTMLElement;
    // Fields keep most of these keys for themselves; the time line is no field, so the arrows work
    // on it too.
    const campo = en.matches('input, select, textarea');
    const hace: Record<string, (() => void) | undefined> = {
      ' ': campo || en.closest('button') ? undefined : () => (e.reproduciendo ? this.pausa() : this.reproduce()),
      ArrowRight: campo ? undefined : () => this.busca(e.t + 5),
      ArrowLeft: campo ? undefined : () => this.busca(e.t - 5),
      Home: campo ? undefined : () => this.busca(entradaDe(e, 0)),
      End: campo ? undefined : () => this.salta(this.e.escenas.length),
      PageDown: () => this.salta(1),
      PageUp: () => this.salta(-1),
      Escape: e.modo === 'grande' ? () => this.cerrar() : undefined,
    };
    if (ev.key === 'Tab') {
      if (e.modo === 'grande') daLaVuelta(ev, this.p!.vt);
      return;
    }
    const accion = ev.ctrlKey || ev.altKey || ev.metaKey ? undefined : hace[ev.key];
    if (!accion) return;
    accion();
    // Reached by keys with an action alone: they neither scroll the page nor climb to its own
    // listeners.
    ev.preventDefault();
    ev.stopPropagation();
  }
}

/** The film's version of the program, for a scene that shows it. */
const ver = (): string => String((globalThis as { TORV_VERSION?: unknown }).TORV_VERSION ?? '');

/** What others find of the film once it is there, beside its player: its words and its kit. */
export const PUBLICO = {
  lib,
  guion: GUION,
  escena,
  ordenPartes,
  construir: construye,
  clipDe,
  trozosSub,
  elegirVoz,
  letras,
  ver,
};
