import type { CampoOperacion, TipoCampo } from '../../core/ajenos';
import { el } from '../../kits/dom';
import { TORV } from '../../torv';
import { type CampoCorto, enlaza } from '../base';
import { tomaSoloDatos } from '../base/solo-datos';
import { camposDe, PRIMERA } from './datos';
import { alIntro, botonResuelve, casillaPublicar, rotulada } from './piezas';
import type { SolveRegion } from './region';

const opciones = (pares: readonly (readonly [valor: string, texto: string])[]): HTMLElement[] =>
  pares.map(([value, texto]) => el('option', { value }, texto));

/** How much of a line a field takes. */
const ANCHO: Readonly<Record<TipoCampo, string>> = {
  numero: '',
  variable: '',
  select: 'es-media',
  expresion: 'es-ancha',
  texto: 'es-ancha',
  multilinea: 'es-ancha',
  matriz: 'es-ancha',
  vector: 'es-ancha',
};

/** The label holds the help too, which is no part of the name. */
const seLlama = ({ etiqueta, ayuda }: CampoOperacion) => ({
  'aria-label': etiqueta,
  'aria-description': ayuda || null,
});

/** A longer help under a narrow field would be a column of words. */
const AYUDA_CORTA = 40;

/** The operation, its fields and the name for the sheet. */
export class FormularioOperacion {
  private campos = el('div');

  constructor(private readonly r: SolveRegion) {}

  private get op(): string {
    return this.r.ahora.op ?? PRIMERA;
  }

  construye(): HTMLElement {
    const { r } = this;
    const operacion = TORV.Operaciones?.get(this.op);
    this.listas.clear();
    this.campos = el(
      'div',
      { class: 'torv-solve-campos' },
      (operacion?.campos ?? []).map((c) => this.campo(c)),
    );
    return el(
      'div',
      { class: 'torv-solve-form' },
      this.selectores(),
      operacion && el('p', { class: 'torv-solve-que' }, operacion.descripcion),
      this.campos,
      el(
        'div',
        { class: 'torv-solve-linea' },
        rotulada('Publicar', casillaPublicar(r, 'nombre (opcional)')),
        botonResuelve(r, 'Calcular'),
      ),
    );
  }

  private selectores(): HTMLElement {
    const { AREAS, lista } = TORV.Operaciones!;
    const actual = AREAS.find((a) => lista(a.id).some((o) => o.id === this.op)) ?? AREAS[0]!;
    const elige = (op: string): void => this.r.commit({ op, datos: undefined }, 'Elegir operación');
    const area = el(
      'select',
      { value: actual.id, onchange: () => elige(lista(area.value)[0]!.id) },
      opciones(AREAS.map((a) => [a.id, a.nombre])),
    );
    const operacion = el(
      'select',
      { value: this.op, onchange: () => elige(operacion.value) },
      opciones(lista(actual.id).map((o) => [o.id, o.nombre])),
    );
    return el('div', { class: 'torv-solve-elige' }, rotulada('Área', area), rotulada('Operación', operacion));
  }

  private get datos(): Record<string, string> {
    return camposDe(this.r.ahora);
  }

  private valor(campo: CampoOperacion): string {
    return this.datos[campo.nombre] ?? '';
  }

  private toma(campo: CampoOperacion, texto: string) {
    return { datos: { ...this.datos, [campo.nombre]: texto } };
  }

  private campo(c: CampoOperacion): HTMLElement {
    const control = c.opciones ? this.eleccion(c, c.opciones) : this.escrito(c);
    return el(
      'label',
      { class: ['torv-solve-campo', ANCHO[c.tipo] || (c.ayuda.length > AYUDA_CORTA && 'es-ancha')] },
      el('span', { class: 'torv-solve-label' }, c.etiqueta),
      control,
      c.ayuda && el('small', null, c.ayuda),
    );
  }

  private escrito(c: CampoOperacion): CampoCorto {
    const { r } = this;
    const alta = c.tipo === 'multilinea';
    const props = { class: 'torv-solve-find', spellcheck: 'false', autocomplete: 'off', ...seLlama(c) };
    const campo: CampoCorto = alta
      ? el('textarea', { ...props, rows: Math.min(8, Math.max(2, this.valor(c).split('\n').length)) })
      : el('input', { ...props, type: 'text' });
    if (!alta) alIntro(campo, () => r.resuelve());
    tomaSoloDatos(campo, TORV.Operaciones!.valoresPorDefecto(this.op)[c.nombre] ?? '');
    return enlaza(r, campo, { texto: () => this.valor(c), toma: (texto) => this.toma(c, texto) });
  }

  private eleccion(c: CampoOperacion, de: Readonly<Record<string, string>>): HTMLSelectElement {
    const lista = el(
      'select',
      {
        value: this.valor(c),
        ...seLlama(c),
        onchange: () => this.r.commit(this.toma(c, lista.value), 'Editar la operación'),
      },
      opciones(Object.entries(de)),
    );
    this.listas.set(lista, c);
    return lista;
  }

  private readonly listas = new Map<HTMLSelectElement, CampoOperacion>();

  /** Linked fields follow by themselves; the lists follow here. */
  alDia(): void {
    for (const [lista, campo] of this.listas) lista.value = this.valor(campo);
  }

  enfoca(): void {
    this.campos.querySelector<HTMLElement>('input, textarea, select')?.focus({ preventScroll: true });
  }
}
