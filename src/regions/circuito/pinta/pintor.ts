import { svg } from '../../../kits/dom';
import type { Elegida, ModeloCircuito, Pieza } from '../../../math/circuito-comun/tipos';
import { type Clase, LISTA_DE } from '../../../math/esquema-editor';
import { SimbolosCtikz } from '../../../math/simbolos-ctikz';
import type { Caja } from '../../../math/simbolos-ctikz/pieza';
import type { Evaluacion } from '../tipos';
import { PINTA, type Tinta } from './elementos';
import type { Encuadre } from './encuadre';

/** From the back to the front. */
const ORDEN: readonly Clase[] = ['cable', 'pieza', 'tierra', 'rotulo', 'tension', 'corriente', 'lazo', 'texto'];

export interface Escena {
  m: ModeloCircuito;
  encuadre: Encuadre;
  sels: readonly Elegida[];
  evaluado: Evaluacion;
  /** Where wires meet. */
  uniones: ModeloCircuito['piezas'][number]['a'][];
}

interface Pintado {
  de: object;
  /** All else that its drawing depends on. */
  firma: string;
  texto: string;
  nodo: SVGGElement;
  caja?: Caja | null;
}

/** The drawing of a circuit. Each element has a group of its own, and only what changed is drawn again. */
export class Pintor {
  private readonly capas = Object.fromEntries(ORDEN.map((k) => [k, svg('g')])) as Record<Clase, SVGGElement>;
  private readonly uniones = svg('g', { class: 'torv-cir-uniones' });
  private readonly resultados = svg('g', { class: 'torv-cir-resultados', 'pointer-events': 'none' });
  /** What follows the pointer. */
  readonly gestos = svg('g', { class: 'torv-cir-gestos' });
  private readonly mundo = svg('g', null, [
    this.capas.cable,
    this.uniones,
    ORDEN.slice(1).map((k) => this.capas[k]),
    this.resultados,
    this.gestos,
  ]);
  readonly svg = svg('svg', { class: 'torv-cir-svg', role: 'img', 'aria-label': 'Esquema de circuito' }, this.mundo);
  private readonly hechos = new Map<string, Pintado>();
  private textos = { uniones: '', resultados: '', gestos: '' };

  pinta({ m, encuadre: { x, y, s }, sels, evaluado, uniones }: Escena): void {
    this.mundo.setAttribute('transform', `translate(${x} ${y})`);
    const elegidas = new Set(sels.map(({ k, id }) => `${k} ${id}`));
    const piezas = new Map(m.piezas.map((p) => [p.id, p]));
    const leido = (p: Pieza) => (evaluado.textos[p.id] === p.valor ? (evaluado.valores[p.id] ?? null) : null);
    const ca = m.analisis.modo === 'ca';
    const vistos = new Set<string>();
    for (const k of ORDEN) {
      const nodos = m[LISTA_DE[k]].map((x) => {
        const clave = `${k} ${x.id}`;
        vistos.add(clave);
        const elegida = elegidas.has(clave);
        return this.elemento(clave, k, x, { s, ca, elegida, leido, pieza: (id) => piezas.get(id) });
      });
      this.ordena(this.capas[k], nodos);
    }
    for (const clave of this.hechos.keys()) if (!vistos.has(clave)) this.hechos.delete(clave);
    this.pon('uniones', uniones.map((p) => SimbolosCtikz.union(p, { paso: s })).join(''));
  }

  /** The boxes of the labels, by part. */
  cajas(): Map<string, Caja> {
    return new Map([...this.hechos].flatMap(([k, { caja }]) => (caja ? [[k.slice('pieza '.length), caja]] : [])));
  }

  pon(donde: 'uniones' | 'resultados' | 'gestos', texto: string): void {
    if (this.textos[donde] === texto) return;
    this.textos[donde] = texto;
    this[donde].innerHTML = texto;
  }

  private elemento(clave: string, k: Clase, x: { id: string }, t: Tinta): SVGGElement {
    const antes = this.hechos.get(clave);
    const firma = `${t.s} ${t.ca} ${t.elegida} ${suLectura(k, x, t)}`;
    if (antes?.de === x && antes.firma === firma) return antes.nodo;
    const { svg: texto, caja } = PINTA[k](x, t);
    const nodo = antes?.nodo ?? svg('g', { 'data-k': k, 'data-id': x.id });
    nodo.classList.toggle('is-sel', t.elegida);
    if (antes?.texto !== texto) nodo.innerHTML = texto;
    this.hechos.set(clave, { de: x, firma, texto, nodo, caja });
    return nodo;
  }

  private ordena(capa: SVGGElement, nodos: readonly SVGGElement[]): void {
    const igual = capa.childElementCount === nodos.length && nodos.every((n, i) => capa.children[i] === n);
    if (!igual) capa.replaceChildren(...nodos);
  }
}

/** What the sheet read changes a part's label; a voltage mark stands clear of that label. */
function suLectura(k: Clase, x: { id: string }, t: Tinta): string {
  const p = k === 'pieza' ? (x as Pieza) : k === 'tension' ? t.pieza((x as { pieza?: string }).pieza!) : undefined;
  if (!p) return '';
  const v = t.leido(p);
  return `${v?.re} ${v?.im} ${v?.papel} ${k === 'tension' ? JSON.stringify(p) : ''}`;
}
