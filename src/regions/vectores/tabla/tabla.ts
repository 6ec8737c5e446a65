import { el, porFotograma } from '../../../kits/dom';
import { VectoresTabla as T } from '../../../math/vectores/tabla';
import type { PlanDeColumnas } from '../../../math/vectores/tabla/columnas';
import { comoSeDejo } from '../../base/crecer';
import { enfocaClave, jubila, recogeCasilla } from '../../base/tarjeta';
import type { VectoresRegion } from '../region';
import type { TablaVectores } from '../tipos';
import { type Campo, COL, rotuloDe } from './columnas';
import { type CampoNuevo, creaVector, escribeCelda } from './escribe';
import { type FilaUI, hazFila } from './fila';
import { type FilaNueva, filaNueva } from './nueva';
import { resultados } from './resultados';

/** The least height of the drawing above. */
const MIN_PLANO = 260;
const MIN_ESPACIO = 320;
/** From here on the table scrolls, as its style sheet says. */
const ALTO_TABLA = 340;

/** Who still thinks about a number has not typed for less than this, in ms. */
const PAUSA_CELDA = 2000;

const CONVENCION = {
  2: 'θ: desde +x, antihorario · ángulos en grados',
  3: 'θ: desde +x en el plano xy · φ: desde +z (0° arriba) · ángulos en grados',
};

/** The table of vectors below their drawing, where all can be typed, and the results of their operations. */
export class TablaUI implements TablaVectores {
  /** What is typed in the row for a new vector. */
  nuevo: Partial<Record<CampoNuevo, string>> = {};
  private dos: string[] = [];
  private readonly abiertas = new Set<string>();
  private readonly errores = new Map<string, string>();
  private plan: PlanDeColumnas | null = null;
  private filas: FilaUI[] = [];
  private nueva: FilaNueva | null = null;
  private saltando = false;
  /** The height of the table when it was last looked at. */
  private alto = 0;
  /** How many vectors an opened region came with, until its table is looked at: with those it stands as it was left. */
  private deEntrada: number | null;

  private readonly cuerpo = el('tbody');
  private readonly pie = el('tfoot');
  private readonly cabeza = el('thead');
  private readonly anchos = el('colgroup');
  private readonly mensaje = el('p', { class: 'torv-vt-mensaje', role: 'status', hidden: true });
  private readonly convencion = el('small');
  private readonly pliega = el(
    'button',
    { type: 'button', title: 'Plegar o desplegar la tabla de vectores', onclick: () => this.plegar() },
    el('i', { class: 'fa-solid fa-angle-right', 'aria-hidden': 'true' }),
    'Tabla de vectores',
  );
  private readonly res;
  private readonly dentro: HTMLElement;
  readonly el: HTMLElement;

  constructor(readonly r: VectoresRegion) {
    this.deEntrada = r._deHoja ? r.data.vectores.length : null;
    this.res = resultados(r, () => this.dos);
    this.dentro = el(
      'div',
      { class: 'torv-vt-dentro' },
      el('table', null, this.anchos, this.cabeza, this.cuerpo, this.pie),
      this.mensaje,
      this.res.el,
    );
    this.el = el(
      'section',
      { class: 'torv-vt', 'aria-label': 'Tabla de vectores y resultados' },
      el('header', { class: 'torv-util' }, this.pliega, this.convencion),
      this.dentro,
    );
    this.el.addEventListener('keydown', (ev) => this.teclas(ev), { capture: true });
    // from one field of the row to the next there is a moment without a focus
    this.pie.addEventListener('focusout', () => setTimeout(() => this.dejaNueva()));
    // A press on a row chooses it, and never takes the region along.
    this.el.addEventListener('pointerdown', (ev) => ev.stopPropagation());
    // Other keys are the table's, but the history is the sheet's, and so is the key that leaves it.
    this.el.addEventListener('keydown', (ev) => {
      if (!ev.ctrlKey && !ev.metaKey && ev.key !== 'Escape') ev.stopPropagation();
    });
  }

  get dim(): 2 | 3 {
    return this.r.modelo.modo === '3d' ? 3 : 2;
  }

  /** Puts the table below the footer; it follows its own width. */
  monta(): void {
    this.r._pie!.after(this.el);
    const alMedir = porFotograma(() => {
      this.ancho = this.el.offsetWidth;
      const plan = this.planActual();
      if (plan && plan.ancho !== this.plan?.ancho) this.refresca();
      this.acomoda();
    });
    const mide = new ResizeObserver(() => alMedir());
    mide.observe(this.el);
    // scrolled, the table grows inside alone
    mide.observe(this.dentro);
    this.refresca();
  }

  private ancho = 0;
  private readonly dicho = new Map<string, string>();

  private planActual(): PlanDeColumnas | null {
    // Asked for at every frame of a drag: the page would be laid out each time.
    const ancho = (this.ancho ||= this.el.offsetWidth);
    return ancho ? T.planColumnas(ancho - 14, this.dim) : null;
  }

  refresca(): void {
    const { r } = this;
    const plegada = r.modelo.tabla !== null;
    this.pliega.setAttribute('aria-expanded', String(!plegada));
    const convencion = plegada ? '' : CONVENCION[this.dim];
    if (this.convencion.textContent !== convencion) this.convencion.textContent = convencion;
    this.dentro.hidden = plegada;
    r._pie!.classList.toggle('con-tabla', !plegada);
    const plan = plegada ? null : this.planActual();
    if (!plan) return;
    const conFoco = this.dentro.contains(document.activeElement)
      ? (document.activeElement as HTMLElement).dataset.clave
      : undefined;
    const filas = T.filas(r._vigente(), r.lecturas(), this.dim);
    const ids = new Set(filas.map((f) => f.id));
    this.dos = this.dos.filter((id) => ids.has(id));
    if (plan.ancho !== this.plan?.ancho || plan.fila.join() !== this.plan.fila.join()) this.ponColumnas(plan);
    if (filas.map((f) => f.id).join() !== this.filas.map((f) => f.id).join()) {
      this.filas = filas.map((f) => this.filas.find((x) => x.id === f.id) ?? hazFila(this, f.id, plan));
      this.cuerpo.replaceChildren(...this.filas.flatMap((f) => f.els));
    }
    for (const [i, f] of filas.entries()) {
      const dice = JSON.stringify(f);
      // During a drag only the rows that it changes are written anew.
      if (!r.gesto || this.dicho.get(f.id) !== dice) this.filas[i]!.pinta(f);
      this.dicho.set(f.id, dice);
    }
    this.nueva!.pinta();
    // other columns are other boxes, and who types goes on in the same one
    if (conFoco && !this.dentro.contains(document.activeElement)) enfocaClave(this.dentro, conFoco);
    const ultimo = [...this.errores.values()].at(-1) ?? '';
    this.mensaje.hidden = !ultimo;
    if (this.mensaje.textContent !== ultimo) this.mensaje.textContent = ultimo;
    this.res.pinta();
  }

  private ponColumnas(plan: PlanDeColumnas): void {
    this.plan = plan;
    jubila(this.dentro);
    this.filas = [];
    this.nueva = filaNueva(this, plan);
    // Without a width of its own it would be laid out by its contents.
    const tabla = this.anchos.parentElement!;
    tabla.style.width = `${plan.ancho}px`;
    tabla.dataset.modo = plan.modo;
    this.anchos.replaceChildren(...plan.fila.map((c) => el('col', { style: { width: `${plan.anchos[c]}px` } })));
    const titulos = plan.fila.map((c) =>
      el(
        'th',
        { scope: 'col', title: COL[c][1], class: [`es-${c}`, c === 'ver' && 'torv-util'] },
        rotuloDe(plan, c) || el('span', { class: 'torv-oculto' }, COL[c][1]),
      ),
    );
    this.cabeza.replaceChildren(el('tr', null, titulos));
    this.pie.replaceChildren(this.nueva.el);
  }

  /**
   * The region grows when its table has grown and leaves too little of the drawing. One that was opened, or made lower by
   * hand, stays as it is.
   */
  private acomoda(): void {
    const { r } = this;
    // what it says for a moment needs no lasting room
    const alto = this.cuerpo.parentElement!.offsetHeight + this.res.el.offsetHeight;
    const comoVino = this.deEntrada !== null && r.data.vectores.length <= this.deEntrada;
    const crece = alto > this.alto && !comoVino;
    this.alto = alto;
    this.deEntrada = null;
    if (!crece || !r.h || comoSeDejo(r)) return;
    // right after a press the bars are still on their way, and they will need their room
    const enReposo = r.el!.classList.contains('en-reposo');
    r.el!.classList.remove('en-reposo');
    const falta = this.falta();
    r.el!.classList.toggle('en-reposo', enReposo);
    if (falta > 0) r.doc.crece(r, r.h + Math.ceil(falta));
  }

  /** How much the drawing lacks. The table gives way to it: what it has given counts as missing. */
  private falta(): number {
    const { r } = this;
    const lienzo = r._esp?.host ?? r._lienzo;
    const cedido = Math.min(this.el.scrollHeight, ALTO_TABLA) - this.el.clientHeight;
    return (r._esp ? MIN_ESPACIO : MIN_PLANO) - (lienzo?.offsetHeight ?? 0) + Math.max(0, cedido);
  }

  // --- rows --------------------------------------------------------------------------------------------------------

  elegidos(): string[] {
    return this.dos;
  }

  /** Two at most: a third takes the place of the first. */
  elige(id: string, si = !this.dos.includes(id)): void {
    const otros = this.dos.filter((x) => x !== id);
    this.dos = si ? [...otros, id].slice(-2) : otros;
    this.r.elige(this.dos.at(-1) ?? null);
    this.refresca();
  }

  abierta(id: string): boolean {
    return this.abiertas.has(id);
  }

  abre(id: string): void {
    if (!this.abiertas.delete(id)) this.abiertas.add(id);
    this.refresca();
  }

  plegar(): void {
    const plegada = this.r.modelo.tabla !== null;
    this.r.cambiaModelo({ tabla: plegada ? null : true }, `${plegada ? 'Desplegar' : 'Plegar'} la tabla de vectores`);
  }

  // --- cells -------------------------------------------------------------------------------------------------------

  error(clave: string): string {
    return this.errores.get(clave) ?? '';
  }

  private reloj: ReturnType<typeof setTimeout> | undefined;

  /** What stands in a cell is the sheet's after a while, also when nobody leaves the cell. */
  recogeLuego(): void {
    clearTimeout(this.reloj);
    this.reloj = setTimeout(() => {
      if (this.el.contains(document.activeElement)) recogeCasilla();
    }, PAUSA_CELDA);
  }

  olvida(clave: string): void {
    this.errores.delete(clave);
    this.refresca();
  }

  /** Writes a cell. One that was refused keeps its text while the cursor stays in it. */
  escribe(id: string, campo: Campo, texto: string): boolean {
    const clave = `${id}:${campo}`;
    const nombre = this.r._vector(id)?.nombre;
    this.errores.clear();
    const error = escribeCelda(this.r, id, campo, texto);
    if (!error) {
      this.refresca();
      return true;
    }
    this.errores.set(clave, `${nombre ? `${nombre} · ` : ''}${COL[campo][0]}: ${error}`);
    this.refresca();
    if (!this.saltando) {
      setTimeout(() => {
        if ((document.activeElement as HTMLElement | null)?.dataset.clave === clave) return;
        // Left for good: the value in force is back, and the message, now no cell's, stays until something else is written.
        const dice = this.errores.get(clave);
        this.errores.delete(clave);
        if (dice) this.errores.set('', dice);
        this.refresca();
      });
    }
    return false;
  }

  /** Takes in a whole vector that stands in the last row, which looks entered. Half a one waits there. */
  recoge(): void {
    const escrita = Object.values(this.nuevo).some((texto) => texto.trim());
    if (!escrita || creaVector(this.r, this.nuevo)) return;
    this.vaciaNueva();
    this.refresca();
  }

  private apuntaNueva(): ReturnType<typeof creaVector> {
    const errores = creaVector(this.r, this.nuevo);
    this.errores.clear();
    for (const [c, error] of Object.entries(errores ?? {})) {
      this.errores.set(`nuevo:${c}`, `Vector nuevo · ${c}: ${error}`);
    }
    if (!errores) this.vaciaNueva();
    this.refresca();
    return errores;
  }

  /** Somebody has gone on to something else: the row becomes a vector, or says what it lacks. */
  dejaNueva(): void {
    const { doc, id } = this.r;
    const escrita = Object.values(this.nuevo).some((texto) => texto.trim());
    if (escrita && doc.regions.get(id) === this.r && !this.pie.contains(document.activeElement)) this.apuntaNueva();
  }

  crea(): boolean {
    const errores = this.apuntaNueva();
    const primera = (['x', 'y', 'z', 'unidad', 'nombre'] as const).find((c) => errores?.[c]) ?? 'x';
    enfocaClave(this.el, `nuevo:${primera}`);
    return !errores;
  }

  private vaciaNueva(): void {
    this.nuevo = {};
    for (const caja of this.pie.querySelectorAll('input')) caja.value = '';
  }

  private teclas(ev: KeyboardEvent): void {
    const caja = ev.target;
    if (!(caja instanceof HTMLInputElement) || caja.type !== 'text' || ev.isComposing) return;
    const enNueva = this.pie.contains(caja);
    if (ev.key === 'Enter' && enNueva) this.crea();
    else if (ev.key === 'Escape' && enNueva && Object.values(this.nuevo).some(Boolean)) {
      this.vaciaNueva();
      this.errores.clear();
      this.refresca();
    } else if (ev.key !== 'Enter' && ev.key !== 'Tab') return;
    else if (!this.salta(caja, ev.shiftKey ? -1 : 1)) return;
    ev.preventDefault();
    ev.stopPropagation();
  }

  /** To the next text cell, which confirms this one; false at the ends, where the key goes on its way. */
  private salta(caja: HTMLInputElement, paso: 1 | -1): boolean {
    const { clave = '' } = caja.dataset;
    // what is still wrong is found out anew; a cell with its old text again has nothing to confirm
    this.errores.delete(clave);
    this.saltando = true;
    caja.dispatchEvent(new Event('change'));
    this.saltando = false;
    if (this.errores.has(clave)) return true;
    // What was written may have made the row anew.
    const cajas = [...this.dentro.querySelectorAll<HTMLInputElement>('input[type="text"]:not([readonly])')];
    const destino = cajas[cajas.findIndex((c) => c.dataset.clave === clave) + paso];
    if (!destino) return false;
    destino.focus({ preventScroll: true });
    destino.select();
    return true;
  }
}
