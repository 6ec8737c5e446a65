import { anuncia, el, sinFoco } from '../../kits/dom';
import { TORV } from '../../torv';
import { accionesDe } from './acciones';
import { figura } from './figura';
import { cabenEn, pintaLatex } from './formula';
import { pasosPlegados } from './pasos';
import { icono } from './piezas';
import type { SolveRegion } from './region';
import type { Accion, Comprobacion, Hecha, Vista } from './tipos';

/** Numbers in words as they are read here; what somebody typed stays as it was. */
const conComas = (texto: string): string =>
  texto.replace(/«[^»]*»|(\d)\.(?=\d)/g, (todo, cifra?: string) => (cifra ? `${cifra},` : todo));

const nota = (texto: string): HTMLElement =>
  el('p', { class: 'torv-solve-nota' }, icono('fa-circle-info'), el('span', null, texto));

const fichas = (textos: readonly string[]): HTMLElement =>
  el(
    'div',
    { class: 'torv-solve-fichas' },
    textos.map((t) => el('span', { class: 'torv-solve-ficha' }, t)),
  );

const comprobacion = (filas: readonly Comprobacion[]): HTMLElement =>
  el(
    'div',
    { class: 'torv-solve-comp' },
    el('b', null, 'Comprobación'),
    filas.map(({ bien, latex }) =>
      el(
        'div',
        { class: bien ? 'is-bien' : 'is-mal' },
        icono(bien ? 'fa-circle-check' : 'fa-circle-xmark'),
        pintaLatex(el('span'), latex),
      ),
    ),
  );

const boton = ({ icono: clase, texto, titulo, hace }: Accion): HTMLElement => {
  const b = el(
    'button',
    { type: 'button', class: 'torv-btn is-sm is-tenue', title: titulo, onclick: () => hace(b) },
    icono(clase),
    texto,
  );
  return b;
};

const fila = (acciones: readonly Accion[]): HTMLElement | false =>
  acciones.length > 0 &&
  sinFoco(
    el(
      'div',
      { class: 'torv-solve-acciones torv-no-imprime' },
      acciones.flatMap((a) => [boton(a), a.pie && el('small', null, a.pie)]),
    ),
  );

/** The engine writes decimals with a comma, the results around it have a point. */
const conPunto = (latex: string): string => latex.replaceAll('{,}', '.');

/** The answer, what it came from and what can be done with it. */
export class Resultado {
  readonly el = el('div', { class: 'torv-solve-result', role: 'group', 'aria-label': 'Resultado' });
  readonly estado = el('span', { class: 'torv-solve-status' });
  private clave = '';
  private vista: Vista | null = null;

  constructor(private readonly r: SolveRegion) {
    cabenEn(this.el);
  }

  muestra(vista: Vista): void {
    const {
      grafica: _,
      solucion: __,
      ...vistos
    } = 'hecha' in vista ? vista.hecha : { grafica: null, solucion: null, ...vista };
    const clave = JSON.stringify([vistos, 'estado' in vista && vista.estado]);
    this.vista = vista;
    // an answer that stays keeps its open steps
    if (clave === this.clave) return;
    this.clave = clave;
    if ('pendiente' in vista) this.espera(vista.pendiente, vista.conMotor);
    else {
      this.el.classList.remove('is-espera', 'is-pendiente');
      this.el.classList.toggle('is-error', 'error' in vista);
      if ('error' in vista) this.falla(vista.error, vista.pasos ?? [], vista.ofertas ?? []);
      else this.pinta(vista.hecha, vista.estado, vista.titulo ?? '');
    }
  }

  /** A new key dims the answer before; the start of the engine is told with its progress. */
  private espera(texto: string, conMotor = false): void {
    const arranca = conMotor && TORV.SymPy && TORV.SymPy.estado() !== 'listo';
    const dice = arranca ? `cargando el motor simbólico… ${Math.round(TORV.SymPy!.progreso()?.pct ?? 0)} %` : texto;
    const hayAntes = this.el.childElementCount > 0 && !this.el.classList.contains('is-pendiente');
    if (conMotor && hayAntes && !this.el.classList.contains('is-error')) {
      this.el.classList.add('is-espera');
      this.estado.textContent = dice;
      return;
    }
    this.el.classList.remove('is-espera', 'is-error');
    this.el.classList.add('is-pendiente');
    this.el.replaceChildren(el('p', null, dice));
    this.estado.textContent = '';
  }

  /** The engine tells how far it is. */
  avanza(): void {
    if (this.vista && 'pendiente' in this.vista) this.espera(this.vista.pendiente, this.vista.conMotor);
  }

  private falla(error: string, pasos: Hecha['pasos'], ofertas: readonly Accion[]): void {
    this.estado.textContent = '';
    this.el.replaceChildren(
      el('p', { class: 'torv-solve-fallo' }, icono('fa-triangle-exclamation'), el('span', null, conComas(error))),
      ...(pasos.length ? [pasosPlegados(`Lo que se hizo (${pasos.length})`, pasos)] : []),
      ...[fila(ofertas)].filter((f) => f instanceof Node),
    );
  }

  private pinta(cruda: Hecha, estado: string, titulo: string): void {
    const hecha: Hecha = {
      ...cruda,
      latex: conPunto(cruda.latex),
      pasos: cruda.pasos.map((p) => ({ ...p, latex: conPunto(p.latex) })),
    };
    const { latex, pasos, svg } = hecha;
    const dibujo = svg ? figura(svg) : null;
    const acciones = accionesDe(this.r, hecha);
    const partes = [
      pintaLatex(
        el('div', { class: ['torv-solve-latex torv-solve-encoge', hecha.aproximada && 'is-aprox'] }),
        latex,
        true,
      ),
      hecha.fichas?.length && fichas(hecha.fichas),
      hecha.comprobaciones?.length && comprobacion(hecha.comprobaciones),
      pasos.length &&
        pasosPlegados(`${hecha.solucion ? 'Ver los pasos, uno a uno' : 'Pasos'} (${pasos.length})`, pasos),
      dibujo && el('div', { class: 'torv-solve-figura' }, dibujo),
      ...(hecha.notas ?? []).filter((n) => !!n).map((n) => nota(n!)),
      fila(hecha.ofertas ?? []),
      fila(acciones.filter((a) => a.pie)),
      fila(acciones.filter((a) => !a.pie)),
    ];
    this.el.replaceChildren(...partes.filter((p) => p instanceof Node));
    this.estado.textContent = estado;
    this.estado.title = titulo;
    if (this.r.escribiendo || this.r.el?.contains(document.activeElement))
      anuncia(this.r.id, `Resultado: ${this.el.querySelector('.torv-solve-latex')?.textContent ?? ''}`);
  }
}
