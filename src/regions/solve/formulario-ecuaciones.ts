import type { Campo, CampoPerezoso } from '../../kits/campo';
import { campoPerezoso, muestra } from '../../kits/campo';
import { mismosDatos } from '../../kits/comun';
import { el, focoDentro, sentidoHistoria } from '../../kits/dom';
import { enlaza } from '../base';
import { configuraCampo } from '../math/campo';
import { queBuscar } from './busca';
import { alIntro, botonIcono, botonResuelve, casilla, casillaPublicar, icono, rotulada } from './piezas';
import type { SolveRegion } from './region';

/** The equations, the unknowns and the name for the sheet. */
export class FormularioEcuaciones {
  private filas: CampoPerezoso[] = [];
  private caja = el('div', { class: 'torv-solve-given' });
  private ultimo = 0;
  private buscar: HTMLInputElement = el('input');

  constructor(private readonly r: SolveRegion) {}

  construye(): HTMLElement {
    const { r } = this;
    this.pintaFilas();
    const buscar = enlaza(r, casilla('x, y', 'Incógnitas separadas por coma'), {
      texto: () => r.ahora.find,
      toma: (find) => {
        if (find !== r.ahora.find) r.sigueBuscar = false;
        return { find };
      },
    });
    this.buscar = buscar;
    const publicar = casillaPublicar(r, 'nombre para usar el resultado en la hoja (opcional)');
    publicar.title =
      'Con una sola solución numérica se publica la incógnita tal cual. Con varias, o si quieres otro nombre, escríbelo aquí.';
    alIntro(buscar, () => r.resuelve());
    return el(
      'div',
      { class: 'torv-solve-form' },
      el(
        'div',
        { class: 'torv-solve-dado' },
        el('span', { class: 'torv-solve-label' }, 'Dado'),
        this.caja,
        el(
          'button',
          { type: 'button', class: 'torv-btn is-sm is-tenue', onclick: () => this.anade() },
          icono('fa-plus'),
          'Añadir una ecuación',
        ),
      ),
      el('div', { class: 'torv-solve-linea' }, rotulada('Buscar', buscar), botonResuelve(r, 'Resolver')),
      el('div', { class: 'torv-solve-linea' }, rotulada('Publicar', publicar)),
    );
  }

  private pintaFilas(): void {
    const { given } = this.r.ahora;
    this.filas = given.map((latex, i) => this.fila(latex, i));
    this.caja.replaceChildren(
      ...this.filas.map((f, i) =>
        el(
          'div',
          { class: 'torv-solve-row' },
          el('div', { class: 'torv-solve-mf' }, f.el),
          botonIcono('fa-xmark', 'Quitar esta ecuación', () => this.quita(i)),
        ),
      ),
    );
  }

  private fila(latex: string, i: number): CampoPerezoso {
    const { r } = this;
    const alCrear = (mf: Campo): void => {
      const onEscape = (): void => {
        r.doc.select([r.id]);
        r.el?.focus({ preventScroll: true });
      };
      configuraCampo(mf, { onEnter: () => r.resuelve(), onEscape });
      mf.addEventListener(
        'keydown',
        (ev) => {
          const sentido = sentidoHistoria(ev);
          if (!sentido) return;
          ev.preventDefault();
          ev.stopPropagation();
          r.doc.history[sentido]();
        },
        { capture: true },
      );
      mf.addEventListener('focusin', () => {
        this.ultimo = i;
      });
      mf.addEventListener('focusout', () => {
        r._commitNow();
        this.pintaUnidades(i);
      });
      mf.addEventListener('input', () => this.escribe(i, mf.value));
    };
    return campoPerezoso(latex, { etiqueta: `Ecuación ${i + 1}`, alCrear });
  }

  private escribe(i: number, latex: string): void {
    const given = this.r.ahora.given.with(i, latex);
    this.r.escribe({ given, ...this.conBusca(given) });
  }

  /** A new block asks for what its equations leave open, until somebody writes in «Buscar». */
  private conBusca(given: readonly string[]): { find?: string } {
    const find = this.r.sigueBuscar ? queBuscar(this.r, given) : null;
    if (find === null) return {};
    this.buscar.value = find;
    return { find };
  }

  /** A field tells of a key a moment after it: a step taken in between would write the older text over the newer one. */
  recoge(): void {
    for (const [i, f] of this.filas.entries()) {
      const escrita = this.r.ahora.given[i];
      if (f.vivo && escrita !== undefined && !muestra(f.mf, escrita)) this.escribe(i, f.mf.value);
    }
  }

  private anade(): void {
    const { given } = this.r.ahora;
    this.r.commit({ given: [...given, ''] }, 'Añadir una ecuación');
    this.filas.at(-1)?.enfoca();
  }

  /** The only one is emptied. */
  private quita(i: number): void {
    const { given } = this.r.ahora;
    if (given.length === 1 && !given[0]) return;
    const quedan = given.length > 1 ? given.toSpliced(i, 1) : [''];
    this.r.commit({ given: quedan, ...this.conBusca(quedan) }, 'Quitar una ecuación');
  }

  /** What was read as units, row by row. */
  unidades: readonly ReadonlySet<string>[] = [];

  /** They are drawn upright, in the rows that nobody is writing in. */
  redondea(unidades: readonly (readonly string[])[]): void {
    if (
      mismosDatos(
        unidades,
        this.unidades.map((u) => [...u]),
      )
    )
      return;
    this.unidades = unidades.map((u) => new Set(u));
    for (const [i, f] of this.filas.entries()) if (!focoDentro(f.el)) this.pintaUnidades(i);
  }

  private pintaUnidades(i: number): void {
    const suyas = this.unidades[i];
    if (suyas) this.filas[i]?.redondea(suyas);
  }

  alDia(claves: ReadonlySet<string>): boolean {
    const { given } = this.r.ahora;
    if (!claves.has('given')) return true;
    if (given.length !== this.filas.length) this.pintaFilas();
    else for (const [i, f] of this.filas.entries()) f.pon(given[i]!);
    return true;
  }

  enfoca(): void {
    (this.filas[this.ultimo] ?? this.filas[0])?.enfoca();
  }

  /** Writes in the equation where the user was. */
  insert(latex: string): void {
    const i = this.filas[this.ultimo] ? this.ultimo : 0;
    const fila = this.filas[i];
    if (!fila) return;
    fila.enfoca();
    fila.mf.insert(latex, {
      insertionMode: 'replaceSelection',
      selectionMode: /#[?@0]/.test(latex) ? 'placeholder' : 'after',
      focus: true,
      silenceNotifications: true,
    });
    this.escribe(i, fila.mf.value);
  }
}
