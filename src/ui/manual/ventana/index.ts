/*
 * Runs the manual's window: a search field and an index beside a page that shows one section or
 * all of them in a row. Ventana keeps the state as positions in one list of entries: the current
 * section, the ones that match the search, and whether all are on show. Choosing a section goes
 * through muestra, which repaints with pinta when the section changes, while typing goes through
 * filtra. Asking for an example closes the dialog with its id, and the exported abre loads it or
 * reopens the same window where it was.
 */
import { conModulo } from '../../../core/modulos';
import type { ServiciosApp } from '../../../core/servicios';
import { conDedo, el, oyentes, pela, ponEstilo } from '../../../kits/dom';
import { TORV } from '../../../torv';
import { cierraModal } from '../../app/avisos';
import { type Entrada, entradas } from './entradas';
import estilo from './estilo.css?inline';
import { type Indice, indice } from './indice';
import { desmarca, marca } from './marca';

ponEstilo(estilo);

/** The current section is the last that begins above this line of the page. */
const LINEA = 60;

const icono = (clase: string): HTMLElement => el('i', { class: `fa-solid ${clase}`, 'aria-hidden': 'true' });

/**
 * The logo is cloned because a node has only one place in the document; inserting the original
 * would take it out of the page.
 */
const pie = (): HTMLElement =>
  el(
    'footer',
    { class: 'torv-man-firma' },
    document.querySelector('.torv-logo')?.cloneNode(true),
    el('span', null, el('b', null, 'Torvaly'), 'F1 abre este manual'),
  );

/**
 * Field initialisers run from top to bottom and build on each other: the index and visibles need
 * lista, pagina needs contenido and pie, and el needs them all. Keep that order when adding a
 * field.
 */
class Ventana {
  /**
   * The article nodes are made once for each window and then moved in and out of the page, so they
   * are reused from one section to the next.
   */
  private readonly lista: readonly Entrada[] = entradas();
  private readonly indice: Indice = indice(this.lista, (i) => this.muestra(i));
  /**
   * No section yet. Being different from any real position, it makes the first muestra paint;
   * pinta itself needs a valid position and must not run before that.
   */
  private actual = -1;
  private todas = false;
  /**
   * Positions in lista, not entries, so they also serve for indice.botones.
   */
  private visibles: number[] = this.lista.map((_, i) => i);

  /** Where an example was asked for. */
  deja: { enlace: HTMLElement | null; altura: number } | null = null;

  readonly campo = el('input', {
    type: 'search',
    placeholder: 'Buscar en el manual',
    'aria-label': 'Buscar en el manual',
    autocomplete: 'off',
    'data-enter-propio': '',
    oninput: () => this.filtra(),
  });
  private readonly borra = el(
    'button',
    {
      type: 'button',
      class: 'torv-ibtn torv-man-borra',
      'aria-label': 'Borrar la búsqueda',
      hidden: true,
      onclick: () => this.limpia(),
    },
    icono('fa-xmark'),
  );
  private readonly cuenta = el('p', { class: 'torv-man-cuenta', role: 'status', hidden: true });
  private readonly capitulo = el('small');
  private readonly titulo = el('b');
  private readonly boton = el(
    'button',
    {
      type: 'button',
      class: 'torv-btn is-sm',
      'aria-pressed': 'false',
      title: 'Ver todas las secciones seguidas',
      onclick: () => this.alterna(),
    },
    icono('fa-scroll'),
    'Todo',
  );
  /**
   * One listener on the container serves the links of whichever articles are inside, which change
   * as sections are shown.
   */
  private readonly contenido = el('div', { class: 'torv-man-contenido', onclick: (ev: MouseEvent) => this.pulsa(ev) });
  private readonly antes = el('button', {
    type: 'button',
    class: 'torv-btn',
    // May ask for -1 from the first section; muestra wraps it around to the last.
    onclick: () => this.muestra(this.actual - 1),
  });
  private readonly despues = el('button', {
    type: 'button',
    class: 'torv-btn',
    onclick: () => this.muestra(this.actual + 1),
  });
  private readonly pie = el('footer', { class: 'torv-man-pie' }, this.antes, this.despues);
  private readonly pagina = el(
    'div',
    {
      class: 'torv-man-pagina',
      tabindex: 0,
      role: 'region',
      'aria-label': 'Texto del manual',
      onscroll: () => this.sigue(),
    },
    el('header', { class: 'torv-man-cabeza' }, el('div', null, this.capitulo, this.titulo), this.boton),
    this.contenido,
    this.pie,
  );
  readonly el = el(
    'div',
    { class: 'torv-man' },
    el(
      'div',
      { class: 'torv-man-lado' },
      el('div', { class: 'torv-caja-busca' }, icono('fa-magnifying-glass'), this.campo, this.borra),
      this.cuenta,
      this.indice.el,
      pie(),
    ),
    this.pagina,
  );

  /**
   * Folded with pela just as buscado is, so that accents and capitals do not matter when the two
   * are compared.
   */
  private get q(): string {
    return pela(this.campo.value.trim());
  }

  /**
   * Brings the page in line with actual, todas and the search. It does not touch the index or the
   * scroll position, which its callers see to.
   */
  private pinta(): void {
    const { capitulo, titulo } = this.lista[this.actual]!;
    const articulos = this.todas ? this.lista : [this.lista[this.actual]!];
    this.capitulo.textContent = capitulo;
    this.titulo.textContent = titulo;
    this.el.classList.toggle('es-todo', this.todas);
    const nuevos = articulos.map((e) => e.articulo);
    // Compares the nodes themselves and their order. While someone types, the articles usually
    // stay the same, and taking them out to put them back would be wasted work and would drop any
    // focus inside them.
    const iguales =
      nuevos.length === this.contenido.children.length && nuevos.every((n, i) => n === this.contenido.children[i]);
    if (!iguales) this.contenido.replaceChildren(...nuevos);
    // Comes after the swap, since an article that was put away during an earlier search may return
    // with its old marks.
    desmarca(this.contenido);
    for (const e of articulos) if (this.q && e.buscado.includes(this.q)) marca(e.articulo, this.q);
    const n = this.lista.length;
    // Adding n once is enough because d is only 1 or -1: with 8 sections, from 0 backwards, (0 - 1
    // + 8) % 8 = 7.
    const vecina = (d: number): string => this.lista[(this.actual + d + n) % n]!.titulo;
    this.antes.replaceChildren(icono('fa-arrow-left'), el('span', null, vecina(-1)));
    this.despues.replaceChildren(el('span', null, vecina(1)), icono('fa-arrow-right'));
    this.pie.hidden = this.todas;
  }

  /**
   * Takes any whole number as position. deGolpe jumps instead of gliding, for when the window has
   * just opened or its layout has changed.
   */
  muestra(i: number, deGolpe = false): void {
    const n = this.lista.length;
    // The remainder keeps the sign in JavaScript, hence the second one: with n = 8, -1 becomes 7
    // and 8 becomes 0.
    const nueva = ((i % n) + n) % n;
    const cambia = nueva !== this.actual;
    this.actual = nueva;
    this.indice.senala(nueva);
    if (cambia) this.pinta();
    // With all sections on show it scrolls even when the section is already the current one, so
    // choosing it again returns to its start. With a single one, the page goes to the top only on
    // a change.
    if (this.todas) {
      this.lista[nueva]!.articulo.scrollIntoView({ block: 'start', behavior: deGolpe ? 'instant' : 'smooth' });
    } else if (cambia) this.pagina.scrollTo({ top: 0, behavior: 'instant' });
  }

  /** With all sections on show, the index follows the reading. */
  private sigue(): void {
    if (!this.todas) return;
    const linea = this.pagina.getBoundingClientRect().top + LINEA;
    // Articles lie in list order, so their tops grow. With the page's top at 100 the line is at
    // 160, and tops of -300, 140 and 700 give position 1.
    const i = this.lista.findLastIndex((e) => e.articulo.getBoundingClientRect().top <= linea);
    // Above the first article findLastIndex gives -1, which counts as the first section. Comparing
    // with actual avoids touching the index on each scroll event.
    if (Math.max(0, i) !== this.actual) {
      this.actual = Math.max(0, i);
      this.indice.senala(this.actual, false);
    }
  }

  private alterna(): void {
    this.todas = !this.todas;
    this.boton.ariaPressed = String(this.todas);
    this.boton.classList.toggle('is-on', this.todas);
    // Called directly, because the section stays the same and muestra would therefore not repaint.
    // It also has to come first: the articles must be in the page before muestra can scroll to
    // one.
    this.pinta();
    this.muestra(this.actual, true);
  }

  private filtra(): void {
    const { q } = this;
    this.borra.hidden = !q;
    // An empty search is contained in any text, so clearing the field makes all sections visible
    // again.
    this.visibles = this.indice.filtra((e) => e.buscado.includes(q));
    const n = this.visibles.length;
    this.cuenta.hidden = !q;
    this.cuenta.textContent =
      n === 0 ? `Nada con «${this.campo.value.trim()}»` : n === 1 ? '1 sección' : `${n} secciones`;
    // the section that is called so, before one that only mentions it
    const seLlama = (i: number): boolean => pela(this.lista[i]!.titulo).includes(q);
    const mejor = this.visibles.find(seLlama) ?? this.visibles[0];
    // The current section stays if it matches, unless only other titles carry the words. Searching
    // for matrices from a section that merely mentions them moves to the one titled Matrices y
    // sistemas.
    const sirve = this.visibles.includes(this.actual) && (seLlama(this.actual) || !this.visibles.some(seLlama));
    // When the current section does not serve, mejor is a different one, so muestra repaints and
    // marks the words. Otherwise pinta is needed to refresh the marks for the new text.
    if (q && mejor !== undefined && !sirve) this.muestra(mejor);
    else this.pinta();
  }

  /**
   * Setting value from code fires no input event, so filtra is called by hand. Focus goes back to
   * the field because the button that was pressed has just been hidden.
   */
  private limpia(): void {
    this.campo.value = '';
    this.filtra();
    this.campo.focus();
  }

  /** The next shown section after one, around the end; the first when that one is hidden. */
  private siguiente(de: number, paso: 1 | -1 = 1): number | undefined {
    // A current section outside the results, or an empty result, gives -1. In the second case the
    // answer is undefined, and the Enter key then falls back to the current section.
    const k = this.visibles.indexOf(de);
    const n = this.visibles.length;
    return k < 0 ? this.visibles[0] : this.visibles[(k + paso + n) % n];
  }

  /** Before the dialog, which closes with Escape and keeps the arrows. */
  teclas(ev: KeyboardEvent): void {
    // Stops the event as well as its default action; as the listener sits on window in the capture
    // phase, the key reaches neither the dialog nor the field.
    const hace = (fn: () => void): void => {
      ev.preventDefault();
      ev.stopPropagation();
      fn();
    };
    const baja = ev.key === 'ArrowDown';
    if (ev.target === this.campo) {
      // Escape is taken only while there is text to clear. With an empty field it goes on to the
      // dialog.
      if (ev.key === 'Escape' && this.campo.value) hace(() => this.limpia());
      else if (ev.key === 'Enter') hace(() => this.muestra(this.siguiente(this.actual) ?? this.actual));
      else if (baja) hace(() => this.indice.botones[this.visibles[0] ?? -1]?.focus());
      // Other keys pass untouched, so that typing and moving the cursor work as usual.
      return;
    }
    // Keys pressed outside the index buttons are left alone, which lets the arrows scroll the page
    // when it has the focus.
    const i = this.indice.botones.indexOf(ev.target as HTMLButtonElement);
    if (i < 0 || !(baja || ev.key === 'ArrowUp')) return;
    hace(() => {
      // Steps from the focused button, not from the current section, and jumps over those that the
      // search has hidden.
      const otra = this.siguiente(i, baja ? 1 : -1)!;
      this.indice.botones[otra]!.focus();
      this.muestra(otra);
    });
  }

  private pulsa(ev: MouseEvent): void {
    // Looks upwards from the target, since the click may land on an element inside the link, such
    // as a search mark.
    const de = (atributo: string) =>
      (ev.target as Element).closest<HTMLElement>(`[${atributo}]`)?.getAttribute(atributo);
    // The video is compared with null, unlike the others, because an empty attribute is valid
    // there: it opens the film without a given chapter.
    const [video, ejemplo, seccion] = [de('data-man-video'), de('data-man-ejemplo'), de('data-man-seccion')];
    if (video == null && !ejemplo && !seccion) return;
    ev.preventDefault();
    if (seccion) this.muestra(this.lista.findIndex((e) => e.id === seccion));
    else if (ejemplo) {
      // Kept before closing, while the page still has its scroll position. The id given to
      // cierraModal is what enDialogo later answers.
      this.deja = { enlace: (ev.target as Element).closest('a'), altura: this.pagina.scrollTop };
      cierraModal(ejemplo);
    } else if (video != null) abreVideo(video);
  }

  /** As it was when an example was asked for. */
  vuelve(): void {
    this.indice.senala(this.actual);
    // Has to run once the dialog is open again, since an element outside the document cannot be
    // scrolled.
    this.pagina.scrollTo({ top: this.deja?.altura ?? 0, behavior: 'instant' });
  }

  /**
   * Without a section, or with an id that is not in the list, findIndex gives -1 and the first
   * section is shown.
   */
  abre(seccion?: string): void {
    this.muestra(
      Math.max(
        0,
        this.lista.findIndex((e) => e.id === seccion),
      ),
      true,
    );
  }
}

/**
 * The number arrives as text and counted from 0: video(4, ...) writes 3 in its link.
 */
const abreVideo = (capitulo: string): void =>
  conModulo('VideoTutorial', (v) => v.abrir(capitulo ? { capitulo: Number(capitulo) } : undefined));

/** Answers the example that was asked for, or null. */
async function enDialogo(app: ServiciosApp, ventana: Ventana, alAbrir: () => void): Promise<unknown> {
  // The key listener lives only as long as this dialog; it is ended below before answering, so a
  // reopened window does not handle each key twice.
  const vida = oyentes();
  vida.en(window, 'keydown', (ev) => ventana.teclas(ev), { capture: true });
  const cerrada = app.modal({
    title: 'Manual de Torvaly',
    body: ventana.el,
    wide: true,
    cls: 'torv-man-modal',
    focus: ventana.deja?.enlace ?? (conDedo() ? undefined : ventana.campo),
    buttons: [],
  });
  // Placed after app.modal so that the scrolling it does finds the window in the page.
  alAbrir();
  const ejemplo = await cerrada;
  vida.termina();
  return ejemplo;
}

/** The window of the manual. It stays open while the film plays, and comes back when an example is declined. */
export async function abre(app: ServiciosApp, seccion?: string): Promise<void> {
  // One window serves the whole loop, so the search, the section and the remembered link survive a
  // declined example.
  const ventana = new Ventana();
  let ejemplo = await enDialogo(app, ventana, () => ventana.abre(seccion));
  // Only an explicit false from carga reopens the manual. Closing without an example, a successful
  // load or a missing loader ends the loop.
  while (typeof ejemplo === 'string' && (await TORV.Manual?.carga?.(ejemplo)) === false) {
    ejemplo = await enDialogo(app, ventana, () => ventana.vuelve());
  }
}
