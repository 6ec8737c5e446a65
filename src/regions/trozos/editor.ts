import { el } from '../../kits/dom';
import { comoSeDice } from '../../math/curvas/plot-comando/parentesis';
import { nombreDeHoja } from '../../math/formulas/lectura-llana';
import { TORV } from '../../torv';
import type { BaseRegion } from '../base';
import { enfocaClave, type Marco, marco, rehaz } from '../base/tarjeta';
import { icono } from '../math/piezas';
import { entrada } from '../plot/edita/campos';
import { TOPES } from './datos';
import type { TrozosRegion } from './region';
import type { DatosTrozos, Modo, Rama } from './tipos';

const MODOS: [modo: Modo, texto: string, titulo: string][] = [
  [
    'escalones',
    'con escalones',
    'Se define con diferencias de escalones de Heaviside: la forma que entiende la transformada de Laplace. En cada borde vale lo que dice la llave (el escalón vale 1 en su salto).',
  ],
  [
    'tramos',
    'por tramos',
    'Se define con trozos(condición, valor, …): exacta en los saltos, ideal para evaluar y graficar.',
  ],
];

const avisa = (texto: string): void => void TORV.App?.toast(texto, { tipo: 'warn' });

const glifo = (i: number, n: number): string => (n === 1 ? '{' : i === 0 ? '⎧' : i === n - 1 ? '⎩' : '⎨');

/** The card beside a piecewise function in which its branches are written. */
export class Editor {
  private tarjeta: Marco | null = null;

  constructor(private readonly r: TrozosRegion & BaseRegion<DatosTrozos>) {}

  abre(foco = 'expr0'): void {
    const { r } = this;
    if (r.locked || !r.el) return;
    if (!this.tarjeta) {
      this.tarjeta = marco(r, r.el, {
        clase: 'torv-tz-tarjeta',
        nombre: 'Tramos de la función',
        alCerrar: (guarda) => {
          if (guarda) r._commitNow();
          this.tarjeta = null;
        },
      });
      this.pinta();
    }
    enfocaClave(this.tarjeta.el, foco);
    if (document.activeElement instanceof HTMLInputElement) document.activeElement.select();
  }

  cierra(): void {
    this.tarjeta?.cierra();
  }

  /** The fields follow the record by themselves; the rest is made anew when it is another. */
  alDia(antes: Readonly<DatosTrozos>): void {
    const { variable, modo, dibujo, ramas } = this.r.ahora;
    const igual = variable === antes.variable && modo === antes.modo && dibujo === antes.dibujo;
    if (!igual || ramas.length !== antes.ramas.length) this.pinta();
  }

  /** Escape takes back what was typed since the field was entered, saved or not; pressed again it closes the card. */
  private casilla(o: Omit<Parameters<typeof entrada>[1], 'onkeydown'>): HTMLInputElement {
    const { r } = this;
    let alEntrar = '';
    const campo = entrada(r, {
      ...o,
      onkeydown: (ev) => {
        if (ev.isComposing) return;
        if (ev.key === 'Enter') campo.blur();
        else if (ev.key === 'Escape' && campo.value !== alEntrar) {
          r.escribe(o.toma(alEntrar) ?? {});
          r._commitNow();
          campo.value = o.texto();
        } else return;
        ev.preventDefault();
        ev.stopPropagation();
      },
    });
    campo.addEventListener('focus', () => {
      alEntrar = campo.value;
    });
    return campo;
  }

  private cabecera(): HTMLElement {
    const { r } = this;
    const nombre = this.casilla({
      clave: 'name',
      etiqueta: 'Nombre de la función',
      maxlength: 24,
      class: 'es-nombre',
      texto: () => r.ahora.name,
      toma: (t) => (nombreDeHoja(t.trim()) ? { name: t.trim() } : null),
      alDejar: (t) => t && avisa(`El nombre «${t}» no vale: letras, dígitos y _, sin empezar por dígito.`),
    });
    const variable = this.casilla({
      clave: 'variable',
      etiqueta: 'Variable',
      maxlength: 24,
      class: 'es-nombre',
      texto: () => r.ahora.variable,
      toma: (t) => (nombreDeHoja(t.trim()) ? { variable: t.trim() } : null),
      alDejar: (t) => t && avisa(`La variable «${t}» no vale.`),
    });
    const modos = MODOS.map(([modo, texto, title]) =>
      el(
        'button',
        {
          type: 'button',
          title,
          'aria-pressed': String(r.ahora.modo === modo),
          onclick: () => r.ahora.modo !== modo && r.commit({ modo }, 'Modo de la función a trozos'),
        },
        texto,
      ),
    );
    return el(
      'div',
      { class: 'torv-tz-cabecera' },
      nombre,
      '(',
      variable,
      ') =',
      el('span', { class: 'torv-segmento', role: 'group', 'aria-label': 'Cómo se define en la hoja' }, modos),
    );
  }

  private fila(i: number, n: number): HTMLElement {
    const { r } = this;
    const { variable } = r.ahora;
    const parte = (clave: keyof Rama, etiqueta: string, placeholder: string, maxlength: number): HTMLInputElement =>
      this.casilla({
        clave: `${clave}${i}`,
        etiqueta,
        placeholder,
        maxlength,
        class: `es-${clave}`,
        texto: () => r.ahora.ramas[i]?.[clave] ?? '',
        toma: (t) => ({ ramas: r.ahora.ramas.map((x, k) => (k === i ? { ...x, [clave]: comoSeDice(t) } : x)) }),
      });
    const quita = `Quitar el tramo ${i + 1}`;
    return el(
      'div',
      { class: 'torv-tz-fila' },
      el('span', { class: 'torv-tz-llave', 'aria-hidden': 'true' }, glifo(i, n)),
      parte('expr', `Expresión del tramo ${i + 1}`, `expresión en ${variable}`, TOPES.expr),
      'si',
      parte('desde', 'Desde (incluido)', '−∞', TOPES.limite),
      `≤ ${variable} <`,
      parte('hasta', 'Hasta (no incluido)', '+∞', TOPES.limite),
      el(
        'button',
        {
          type: 'button',
          class: 'torv-ibtn is-sm',
          title: 'Quitar este tramo',
          'aria-label': quita,
          onclick: () => r.quitaTramo(i),
        },
        icono('fa-xmark'),
      ),
    );
  }

  private pie(): HTMLElement {
    const { r } = this;
    const { ramas, dibujo } = r.ahora;
    const lleno = ramas.length >= TOPES.tramos;
    const orden = (clase: string, texto: string, title: string, run: () => void, mas = {}): HTMLElement =>
      el('button', { type: 'button', class: 'torv-btn is-sm', title, onclick: run, ...mas }, icono(clase), texto);
    const anade = lleno
      ? `Ya hay ${ramas.length} tramos: es lo más que admite una función a trozos (${TOPES.tramos}).`
      : 'Añade un tramo que empieza donde acaba el último';
    return el(
      'div',
      { class: 'torv-tz-pie' },
      orden('fa-plus', 'Añadir tramo', anade, () => r.agregaTramo(), { disabled: lleno }),
      orden('fa-chart-line', 'Gráfica', 'Mostrar u ocultar la gráfica', () => r.alternaDibujo(), {
        'aria-pressed': String(dibujo),
      }),
      orden(
        'fa-square-root-variable',
        'Laplace',
        'Crea debajo una región matemática con ℒ(f(t), t, s) →, que el motor simbólico resuelve',
        () => r.insertaLaplace(),
      ),
      orden('fa-equals', 'Evaluar', 'Crea debajo una región matemática que evalúa la función en un punto', () =>
        r.insertaEvaluacion(),
      ),
    );
  }

  private pinta(): void {
    if (!this.tarjeta) return;
    const n = this.r.ahora.ramas.length;
    const filas = Array.from({ length: n }, (_, i) => this.fila(i, n));
    rehaz(this.tarjeta.el, [this.cabecera(), ...filas, this.pie()]);
    this.tarjeta.coloca();
  }
}
