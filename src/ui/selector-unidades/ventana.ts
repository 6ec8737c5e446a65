import type { SelectorUnidades } from '../../core/ajenos';
import { conDedo, daLaVuelta, el, icono, junto, type Oyentes, oyentes, sinFoco } from '../../kits/dom';
import { familiaDeSym } from './catalogo';
import { type Pintado, pintaBusqueda, pintaVista } from './panel';
import { valida } from './valida';
import { apunta, type Vista, vistas } from './vistas';

type Opciones = Parameters<SelectorUnidades['abre']>[0];

/** A press on the anchor closes the window; the click that ends that press must not open it again. */
const REBOTE = 400;
const ANCHO_FICHA_EXTRA = 6;

let abierto: Selector | null = null;
let cerradoPor: { ancla: HTMLElement; en: number } | null = null;

/** One opening of the window. */
class Selector {
  readonly el: HTMLElement;
  private readonly caja: HTMLInputElement;
  private readonly estado = el('span', { class: 'torv-su-estado', role: 'status' });
  private readonly panel = el('div', {
    class: 'torv-su-panel',
    id: 'torv-su-panel',
    role: 'listbox',
    'aria-label': 'Unidades',
  });
  private readonly columna = el('div', {
    class: 'torv-su-vistas',
    role: 'tablist',
    'aria-label': 'Magnitudes',
    'aria-orientation': 'vertical',
  });
  private readonly lista: Vista[] = vistas();
  private readonly oyentes: Oyentes = oyentes();
  private readonly valor: string;
  private vista: string;
  private pintado: Pintado | null = null;
  private i = -1;

  constructor(private readonly o: Opciones) {
    this.valor = o.valor ?? '';
    const suya = this.valor && familiaDeSym(this.valor);
    this.vista = (this.lista.find((v) => v.clave === suya) ?? this.lista[0]!).clave;
    this.caja = el('input', {
      type: 'text',
      role: 'combobox',
      placeholder: 'Busca: kg, newton, presión, m/s^2…',
      autocomplete: 'off',
      spellcheck: 'false',
      aria: { label: 'Buscar unidad', expanded: true, controls: 'torv-su-panel', autocomplete: 'list' },
      oninput: () => this.pinta(),
    });
    this.el = this.construye();
    this.pintaColumna();
    this.oyentes.en(this.columna, 'keydown', (ev) => this.enMagnitudes(ev));
    this.oyentes.en(this.el, 'keydown', (ev) => this.tecla(ev));
  }

  private construye(): HTMLElement {
    const titulo = this.o.titulo || 'Elegir unidad';
    const tecla = (t: string): HTMLElement => el('kbd', { class: 'torv-tecla' }, t);
    return el(
      'div',
      { class: 'torv-su', role: 'dialog', 'aria-modal': 'false', 'aria-label': titulo },
      el(
        'header',
        null,
        icono('fa-solid fa-ruler'),
        el('strong', null, titulo),
        this.o.sinUnidad !== false && this.botonSinUnidad(),
        el(
          'button',
          {
            type: 'button',
            class: 'torv-ibtn',
            title: 'Cerrar (Esc)',
            'aria-label': 'Cerrar',
            onclick: () => cierra(),
          },
          icono('fa-solid fa-xmark'),
        ),
      ),
      el(
        'div',
        { class: 'torv-su-busca' },
        el('label', { class: 'torv-caja-busca' }, icono('fa-solid fa-magnifying-glass'), this.caja),
        this.estado,
      ),
      el('div', { class: 'torv-su-cuerpo' }, this.columna, this.panel),
      el(
        'footer',
        null,
        el('span', null, 'También puedes escribir combinaciones, como kg*m/s^2, N/m o J/(kg*K)'),
        el('span', null, tecla('↑↓'), ' elegir ', tecla('Enter'), ' poner ', tecla('Esc'), ' cerrar'),
      ),
    );
  }

  private botonSinUnidad(): HTMLElement {
    return el(
      'button',
      {
        type: 'button',
        class: ['torv-btn is-sm', !this.valor && 'is-actual'],
        title: 'Sin unidad: el valor será un número a secas',
        onclick: () => this.elige(''),
      },
      icono('fa-solid fa-ban'),
      'Sin unidad',
    );
  }

  private pintaColumna(): void {
    let grupo: string | null = null;
    for (const v of this.lista) {
      if (v.grupo && v.grupo !== grupo) this.columna.append(el('h4', { role: 'presentation' }, v.grupo));
      grupo = v.grupo;
      const ver = (): void => {
        this.caja.value = '';
        this.vista = v.clave;
        this.pinta();
      };
      const pestana = el(
        'button',
        { type: 'button', role: 'tab', dataset: { clave: v.clave }, onclick: ver },
        v.nombre,
      );
      this.columna.append(sinFoco(pestana));
    }
  }

  pinta(): void {
    const texto = this.caja.value.trim();
    const vista = this.lista.find((v) => v.clave === this.vista) ?? this.lista[0]!;
    this.pintado = texto ? pintaBusqueda(texto, this.valor) : pintaVista(vista, this.valor);
    for (const p of this.columna.querySelectorAll<HTMLElement>('[role="tab"]')) {
      const aqui = !texto && p.dataset.clave === vista.clave;
      p.classList.toggle('is-aqui', aqui);
      p.setAttribute('aria-selected', String(aqui));
      p.tabIndex = p.dataset.clave === vista.clave ? 0 : -1;
      if (aqui) this.enColumna(p);
    }
    this.estado.textContent = this.pintado.estado;
    this.estado.classList.toggle('is-bien', !!this.pintado.estado);
    this.panel.replaceChildren(el('div', null, this.pintado.hijos));
    this.panel.scrollTop = 0;
    const { botones } = this.pintado;
    botones.forEach((b, i) => {
      b.addEventListener('click', () => this.elige(b.dataset.sym ?? ''));
      // a row that appears under a pointer at rest is nobody's choice
      b.addEventListener('pointermove', () => i !== this.i && this.marca(i, false));
    });
    this.marca(
      botones.findIndex((b) => b.classList.contains('is-actual')),
      false,
    );
    if (abierto === this) this.coloca();
  }

  /** Keeps the chosen magnitude in sight without moving the page around it. */
  private enColumna(pestana: HTMLElement): void {
    const { offsetTop, offsetHeight } = pestana;
    const { scrollTop, clientHeight } = this.columna;
    if (offsetTop < scrollTop || offsetTop + offsetHeight > scrollTop + clientHeight) {
      this.columna.scrollTop = offsetTop - clientHeight / 3;
    }
  }

  private marca(i: number, desplaza = true, enfoca = false): void {
    const botones = this.pintado?.botones ?? [];
    this.i = i;
    for (const [k, b] of botones.entries()) {
      b.classList.toggle('is-aqui', k === i);
      b.setAttribute('aria-selected', String(k === i));
    }
    const actual = botones[i];
    if (!actual) {
      this.caja.removeAttribute('aria-activedescendant');
      return;
    }
    this.caja.setAttribute('aria-activedescendant', actual.id);
    if (desplaza) actual.scrollIntoView({ block: 'nearest' });
    if (enfoca) actual.focus({ preventScroll: true });
  }

  private columnas(): number {
    const rejilla = this.pintado?.rejilla && this.panel.querySelector<HTMLElement>('.torv-su-rejilla');
    const primera = this.pintado?.botones[0];
    if (!rejilla || !primera) return 1;
    return Math.max(
      1,
      Math.floor((rejilla.clientWidth + ANCHO_FICHA_EXTRA) / (primera.offsetWidth + ANCHO_FICHA_EXTRA)),
    );
  }

  /** How far an arrow moves the mark; 0 for keys that are not the panel's. */
  private paso(tecla: string, enCaja: boolean): number {
    if (tecla === 'ArrowDown') return this.columnas();
    if (tecla === 'ArrowUp') return -this.columnas();
    if (!this.pintado?.rejilla || !enCaja) return 0;
    return tecla === 'ArrowRight' ? 1 : tecla === 'ArrowLeft' ? -1 : 0;
  }

  /** The magnitudes are one stop of Tab; the arrows open one after the other. */
  private enMagnitudes(ev: KeyboardEvent): void {
    const salto = { ArrowDown: 1, ArrowUp: -1 }[ev.key];
    const tabs = [...this.columna.querySelectorAll<HTMLElement>('[role="tab"]')];
    const i = tabs.indexOf(ev.target as HTMLElement);
    if (!salto || i < 0) return;
    ev.preventDefault();
    ev.stopPropagation();
    const destino = tabs.at((i + salto) % tabs.length)!;
    destino.click();
    destino.focus({ preventScroll: true });
  }

  private tecla(ev: KeyboardEvent): void {
    // The program's own shortcuts must not see what is typed here.
    ev.stopPropagation();
    if (ev.key === 'Escape') {
      ev.preventDefault();
      cierra();
      return;
    }
    if (ev.key === 'Tab') daLaVuelta(ev, this.el);
    const enCaja = ev.target === this.caja;
    const total = this.pintado?.botones.length ?? 0;
    const paso = total ? this.paso(ev.key, enCaja) : 0;
    if (paso) {
      ev.preventDefault();
      const destino = this.i < 0 ? 0 : Math.min(total - 1, Math.max(0, this.i + paso));
      this.marca(destino, true, !enCaja && this.panel.contains(ev.target as Node));
    } else if (ev.key === 'Enter' && enCaja) {
      ev.preventDefault();
      this.eligeMarcada();
    }
  }

  private eligeMarcada(): void {
    const marcada = this.pintado?.botones[this.i]?.dataset.sym;
    const escrita = valida(this.caja.value);
    if (marcada !== undefined) this.elige(marcada);
    else if (escrita.ok && !escrita.vacia) this.elige(escrita.sym);
  }

  private elige(sym: string): void {
    apunta(sym);
    cierra();
    this.o.onElige(sym);
  }

  coloca(): void {
    const tam = { w: this.el.offsetWidth || 560, h: this.el.offsetHeight || 420 };
    const ventana = { w: innerWidth, h: innerHeight };
    const caja = this.o.ancla?.isConnected ? this.o.ancla.getBoundingClientRect() : null;
    const { left, top } = caja
      ? junto(caja, tam, ventana)
      : { left: Math.max(8, (ventana.w - tam.w) / 2), top: Math.max(8, (ventana.h - tam.h) / 2) };
    this.el.style.left = `${Math.round(left)}px`;
    this.el.style.top = `${Math.round(top)}px`;
  }

  /** The press that opened the window does not close it: the page is watched from the next turn on. */
  arma(): void {
    if (abierto !== this) return;
    const primera = conDedo() ? this.pintado?.botones[0] : null;
    (primera ?? this.caja).focus({ preventScroll: true });
    this.oyentes.en(
      document,
      'pointerdown',
      (ev) => {
        const blanco = ev.target as Node;
        if (this.el.contains(blanco)) return;
        if (this.o.ancla?.contains(blanco)) {
          const rebote = { ancla: this.o.ancla, en: Number.POSITIVE_INFINITY };
          cerradoPor = rebote;
          // however long the button is held
          const suelta = (): void => void (rebote.en = Date.now());
          for (const tipo of ['pointerup', 'pointercancel'])
            addEventListener(tipo, suelta, { capture: true, once: true });
        }
        cierra();
      },
      { capture: true },
    );
    this.oyentes.en(window, 'resize', () => this.coloca());
  }

  destruye(): void {
    this.oyentes.termina();
    this.el.remove();
    if (this.o.ancla?.isConnected) this.o.ancla.focus({ preventScroll: true });
    try {
      this.o.alCerrar?.();
    } catch (error) {
      console.error(error);
    }
  }
}

/** Opens the window to choose a unit; null when it stays closed. */
export function abre(o: Opciones): HTMLElement | null {
  const rebote = cerradoPor;
  cerradoPor = null;
  if (rebote && rebote.ancla === o.ancla && Date.now() - rebote.en < REBOTE) return null;
  cierra();
  const selector = new Selector(o);
  document.body.append(selector.el);
  abierto = selector;
  selector.pinta();
  setTimeout(() => selector.arma());
  return selector.el;
}

export function cierra(): void {
  const selector = abierto;
  abierto = null;
  selector?.destruye();
}
