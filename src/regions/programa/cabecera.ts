import type { Resultado } from '../../core/grafo/tipos';
import { el } from '../../kits/dom';
import { tex } from '../../kits/tipografia';
import { comaEnTex, comaEnTexto } from '../../math/formulas/texfmt/coma';
import { Programa } from '../../math/programa/bloques';
import { esNombre } from '../../math/programa/bloques/nombre';
import { boton, icono } from '../base/piezas';
import { avisa } from './avisa';
import { campoCorto } from './corto';
import { leyenda } from './menus/leyenda';
import { leeParametros } from './parametros';
import type { ProgramaRegion } from './region';

const AYUDA_PARAMETROS = [
  'Parámetros separados por comas, como en Python:',
  'x, y         los de siempre',
  'n = 2        con valor por defecto',
  '*datos       recoge los que sobren en un vector',
  '**opciones   recoge los que lleguen con nombre (paso = 0.5)',
].join('\n');

/** The first line of the region: the program's name and parameters, its result and its tools. */
export class Cabecera {
  private readonly nombre;
  private readonly params;
  private readonly doc;
  private readonly parentesis: HTMLElement;
  private readonly asigna = el('span', { class: 'torv-pr-asigna' }, ':=');
  private readonly comoFuncion: HTMLButtonElement;
  private readonly resultado = el('div', { class: 'torv-pr-res', role: 'status' });
  private readonly filaDoc: HTMLElement;
  private readonly flujo: HTMLButtonElement;
  private readonly python: HTMLButtonElement;
  private readonly traza: HTMLButtonElement;
  readonly partes: HTMLElement[];

  constructor(private readonly r: ProgramaRegion) {
    this.nombre = campoCorto(
      {
        class: 'torv-pr-nombre',
        placeholder: 'nombre',
        'aria-label': 'Nombre del programa (así se usa en la hoja)',
        title: 'Con nombre, el programa publica su valor en la hoja; con parámetros, es una función: f(x)',
      },
      () => r.prog.nombre,
      (t) => this.nombra(t.trim()),
      { min: 8, max: 24, aire: 1 },
    );
    this.params = campoCorto(
      {
        class: 'torv-pr-params',
        placeholder: 'parámetros',
        'aria-label': 'Parámetros, separados por comas',
        title: AYUDA_PARAMETROS,
      },
      () => r.prog.params.join(', '),
      (t) => this.ponParametros(t),
      { min: 11, max: 34, aire: 2 },
    );
    this.doc = campoCorto(
      {
        class: 'torv-pr-doc',
        placeholder: '¿qué hace esta función? (sale como ayuda al usarla en la hoja)',
        'aria-label': 'Descripción de la función',
        spellcheck: 'true',
      },
      () => r.prog.doc ?? '',
      (t) => {
        r.prog.doc = t.trim();
        r._guarda('Descripción');
        return true;
      },
      { min: 60, max: 60, aire: 0 },
    );
    this.filaDoc = el('div', { class: 'torv-pr-filadoc' }, this.doc.el);
    this.comoFuncion = el(
      'button',
      {
        type: 'button',
        class: 'torv-btn is-sm is-tenue torv-no-imprime',
        title: 'Usarlo como FUNCIÓN aunque no tenga parámetros: en la hoja se escribe nombre()',
        onclick: () => this.alternaFuncion(),
      },
      'ƒ( )',
    );
    this.flujo = boton('fa-solid fa-diagram-project', 'Diagrama de flujo del programa', () => r.alternaPanel('flujo'));
    this.python = boton('fa-brands fa-python', 'Ver como Python (para copiarlo o abrirlo en una celda de código)', () =>
      r.alternaPanel('python'),
    );
    this.traza = boton(
      'fa-solid fa-shoe-prints',
      'Traza: el valor de cada variable en cada paso, con reproducción',
      () => r.alternaTraza(),
    );
    this.parentesis = el('span', null, '(', this.params.el, ')');
    this.partes = [this.construye(), this.filaDoc];
    this.pinta();
  }

  private construye(): HTMLElement {
    const { r } = this;
    return el(
      'div',
      { class: 'torv-pr-cab' },
      el('span', { class: 'torv-pr-rotulo' }, icono('fa-solid fa-puzzle-piece'), ' Programa'),
      el('span', { class: 'torv-pr-firma' }, this.nombre.el, this.parentesis, this.asigna),
      this.comoFuncion,
      this.resultado,
      el(
        'div',
        { class: 'torv-pr-utiles torv-no-imprime' },
        el(
          'button',
          {
            type: 'button',
            class: 'torv-btn is-sm is-tenue',
            title: 'Asistente: dime qué quieres que haga tu programa y lo escribo',
            onclick: () => r.abreAsistente(),
          },
          icono('fa-solid fa-wand-magic-sparkles'),
          'asistente',
        ),
        boton('fa-solid fa-book-open', 'Ejemplos de programas, por áreas', () => r.abreEjemplos()),
        this.flujo,
        this.python,
        this.traza,
        boton('fa-solid fa-question', 'Cómo se usa: colores, atajos y textos', (ev) =>
          leyenda(r, ev.currentTarget as HTMLElement),
        ),
      ),
    );
  }

  private nombra(nombre: string): boolean {
    if (nombre && !esNombre(nombre)) {
      avisa(`«${nombre}» no sirve como nombre: letras, cifras y _, sin empezar por cifra.`);
      return false;
    }
    this.r.prog.nombre = nombre;
    this.guardaFirma();
    return true;
  }

  private ponParametros(texto: string): boolean {
    const params = leeParametros(texto);
    if (!params) return false;
    this.r.prog.params = params;
    this.guardaFirma();
    return true;
  }

  private guardaFirma(): void {
    const { nombre, params } = this.r.prog;
    if (params.length > 0 && !nombre) avisa('Una función necesita nombre: escríbelo a la izquierda de los paréntesis.');
    this.r._guarda('Firma del programa', true);
  }

  private alternaFuncion(): void {
    const { prog } = this.r;
    prog.funcion = !prog.funcion;
    this.r._guarda(prog.funcion ? 'Es una función' : 'No es una función', true);
  }

  /** Brings up to date what hangs on the signature and on the panels that are open. */
  pinta(): void {
    const { prog, ahora, esFuncion } = this.r;
    for (const campo of [this.nombre, this.params, this.doc]) campo.pinta();
    this.comoFuncion.hidden = !prog.nombre || prog.params.length > 0;
    this.comoFuncion.ariaPressed = String(Boolean(prog.funcion) || prog.params.length > 0);
    this.filaDoc.hidden = !esFuncion;
    // on paper nothing is left to fill in
    this.filaDoc.classList.toggle('torv-no-imprime', !prog.doc);
    for (const parte of [this.nombre.el, this.asigna]) parte.classList.toggle('torv-no-imprime', !prog.nombre);
    this.parentesis.classList.toggle('torv-no-imprime', !esFuncion);
    this.flujo.ariaPressed = String(ahora.panel === 'flujo');
    this.python.ariaPressed = String(ahora.panel === 'python');
    this.traza.ariaPressed = String(ahora.verTraza);
  }

  muestra({ error, display, extra }: Pick<Resultado, 'error' | 'display' | 'extra'>): void {
    const caja = this.resultado;
    const funcion = (extra as { funcion?: boolean } | undefined)?.funcion;
    caja.classList.toggle('is-funcion', Boolean(funcion));
    caja.classList.toggle('is-error', Boolean(error));
    // the card says the same, at more length
    caja.classList.toggle('is-breve', Boolean(this.r._res?.error?.bloque));
    caja.title = '';
    if (funcion) {
      const { doc } = this.r.prog;
      caja.replaceChildren('función de la hoja');
      caja.title = `Úsala en cualquier fórmula: ${Programa.firmaTexto(this.r.prog)}${doc ? `\n${doc}` : ''}`;
    } else if (error) {
      caja.replaceChildren(icono('fa-solid fa-triangle-exclamation'), ' ', error);
      caja.title = error;
    } else if (display) {
      const valor = el('span');
      tex(valor, comaEnTex(display.latex));
      caja.replaceChildren('=', valor);
      caja.title = comaEnTexto(display.texto);
    } else caja.replaceChildren();
  }
}
