/*
 * Keeps an SVG drawing in step with the circuit and redraws only what changed. Pintor.pinta turns
 * the records of each class into Trazo objects, and a Capa compares them by key with what it
 * holds, calling hace just for those that differ. Names and pointer marks arrive separately,
 * through pintaNombres and ponGestos, into groups above the rest. The boxes from cajas belong to
 * the last pinta, so they are read after it.
 */
import { svg } from '../../../kits/dom';
import type { Elegida, MarcaTension, ModeloCircuito, P2, Pieza, ValorPieza } from '../../../math/circuito/comun/tipos';
import { type Clase, LISTA_DE } from '../../../math/circuito/editor';
import { SimbolosCtikz } from '../../../math/circuito/simbolos-ctikz';
import type { Caja } from '../../../math/circuito/simbolos-ctikz/pieza';
import type { Evaluacion } from '../tipos';
import { type Dibujado, PINTA } from './elementos';
import type { Encuadre } from './encuadre';

/** From the back to the front. */
const ORDEN: readonly Clase[] = ['cable', 'pieza', 'tierra', 'rotulo', 'tension', 'corriente', 'lazo', 'texto'];

export interface Escena {
  m: ModeloCircuito;
  encuadre: Encuadre;
  sels: readonly Elegida[];
  evaluado: Evaluacion;
  /** Where wires meet. */
  uniones: P2[];
}

/** Something that has a group of its own in the drawing. */
export interface Trazo {
  /**
   * Must be unique within its layer, since the layer keeps one group for each key.
   */
  clave: string;
  /** The record that it is drawn from, and all else that its drawing depends on. */
  de: object;
  /**
   * The record is compared by identity, so whatever else hace reads has to show in this text or in
   * leido; otherwise the old drawing stays.
   */
  firma: string;
  leido?: ValorPieza | null;
  hace(): Dibujado;
  /** What its group carries besides. */
  marcas?: { k: Clase; id: string; elegida: boolean };
}

interface Pintado {
  de: object;
  firma: string;
  leido: ValorPieza | null;
  texto: string;
  nodo: SVGGElement;
  caja?: Caja | null;
}

/**
 * Compares contents, so a new evaluation with the same reading causes no redraw.
 */
const mismoValor = (u: ValorPieza | null, v: ValorPieza | null): boolean =>
  u === v || (u?.re === v?.re && u?.im === v?.im && u?.papel === v?.papel);

/** A group of drawings of which only those that changed are drawn again. */
class Capa {
  private hechos = new Map<string, Pintado>();

  constructor(readonly nodo: SVGGElement) {}

  pinta(trazos: readonly Trazo[]): void {
    const antes = this.hechos;
    // The Map keeps the order of trazos, which is also the order of painting.
    this.hechos = new Map(trazos.map((t) => [t.clave, this.pintado(t, antes.get(t.clave))]));
    for (const [clave, { nodo }] of antes) if (!this.hechos.has(clave)) nodo.remove();
    // Walks the children beside the wanted order and moves only those out of place. With A B C on
    // screen and A C B wanted, A matches, C goes in before B, and B then matches without being
    // moved.
    let aqui = this.nodo.firstChild;
    for (const { nodo } of this.hechos.values()) {
      if (nodo === aqui) aqui = aqui.nextSibling;
      else this.nodo.insertBefore(nodo, aqui);
    }
  }

  private pintado({ de, firma, leido = null, hace, marcas }: Trazo, antes: Pintado | undefined): Pintado {
    if (antes?.de === de && antes.firma === firma && mismoValor(antes.leido, leido)) return antes;
    const { svg: texto, caja } = hace();
    // A group is reused for as long as its key lasts, so its data attributes are written only
    // once, while the selection class is set at each redraw.
    const nodo = antes?.nodo ?? svg('g', marcas && { 'data-k': marcas.k, 'data-id': marcas.id });
    if (marcas) nodo.classList.toggle('is-sel', marcas.elegida);
    // A changed record can still give the same markup, and then the nodes inside are left alone.
    if (antes?.texto !== texto) nodo.innerHTML = texto;
    return { de, firma, leido, texto, nodo, caja };
  }

  cajas(): Caja[] {
    return [...this.hechos.values()].flatMap((h) => h.caja ?? []);
  }
}

/** The drawing of a circuit. */
export class Pintor {
  private readonly capas = Object.fromEntries(ORDEN.map((k) => [k, new Capa(svg('g'))])) as Record<Clase, Capa>;
  private readonly uniones = new Capa(svg('g'));
  private readonly nombres = new Capa(svg('g', { 'pointer-events': 'none' }));
  /** What follows the pointer. */
  private readonly gestos = svg('g', { class: 'torv-cir-gestos' });
  /**
   * Junctions lie over the wires but under the parts; names and pointer marks come last, on top.
   */
  private readonly mundo = svg('g', null, [
    this.capas.cable.nodo,
    this.uniones.nodo,
    ORDEN.slice(1).map((k) => this.capas[k].nodo),
    this.nombres.nodo,
    this.gestos,
  ]);
  readonly svg = svg('svg', { class: 'torv-cir-svg', role: 'img', 'aria-label': 'Esquema de circuito' }, this.mundo);
  private deGestos = '';

  pinta({ m, encuadre: { x, y, s }, sels, evaluado, uniones }: Escena): void {
    // Only the shift goes in the transform. The scale goes into the coordinates and the
    // signatures, so panning redraws nothing and zooming redraws every element.
    this.mundo.setAttribute('transform', `translate(${x} ${y})`);
    const elegidas = new Set(sels.map(({ k, id }) => `${k} ${id}`));
    const piezas = new Map(m.piezas.map((p) => [p.id, p]));
    // A reading counts only while the text it came from is still the part's text; after an edit it
    // is null until the evaluation catches up.
    const leido = (p: Pieza) => (evaluado.textos[p.id] === p.valor ? (evaluado.valores[p.id] ?? null) : null);
    const ca = m.analisis.modo === 'ca';
    const estrechas = SimbolosCtikz.apilados(m.piezas, (p) => SimbolosCtikz.textoDe(p, null, { ca, leido: leido(p) }));
    const comun = { s, ca, leido, pieza: (id: string) => piezas.get(id) };
    for (const k of ORDEN) {
      const trazos = m[LISTA_DE[k]].map((e): Trazo => {
        const elegida = elegidas.has(`${k} ${e.id}`);
        // A voltage mark is drawn from its part too, but de is just the mark, so the part goes
        // into the signature as JSON: dragging the part redraws the mark.
        const suya = k === 'pieza' ? (e as Pieza) : k === 'tension' ? piezas.get((e as MarcaTension).pieza) : undefined;
        return {
          clave: e.id,
          de: e,
          // a voltage mark stands clear of its part's label
          firma: `${s} ${ca} ${elegida}${k === 'tension' ? JSON.stringify(suya) : ''}${estrechas.has(e.id)}`,
          leido: suya && leido(suya),
          hace: () => PINTA[k](e, { ...comun, elegida, apilado: estrechas.has(e.id) }),
          marcas: { k, id: e.id, elegida },
        };
      });
      this.capas[k].pinta(trazos);
    }
    // A junction has no record of its own: its point is the key, as in "3,4", and the painter
    // stands in as a source that never changes, so only the scale redraws it.
    const union = (p: P2): Trazo => ({
      clave: `${p}`,
      de: this,
      firma: `${s}`,
      hace: () => ({ svg: SimbolosCtikz.union(p, { paso: s }) }),
    });
    this.uniones.pinta(uniones.map(union));
  }

  pintaNombres(trazos: readonly Trazo[]): void {
    this.nombres.pinta(trazos);
  }

  /** The boxes of the labels of the parts. */
  cajas(): Caja[] {
    return this.capas.pieza.cajas();
  }

  ponGestos(texto: string): void {
    // The same markup again leaves the present nodes in place instead of building them anew.
    if (this.deGestos === texto) return;
    this.deGestos = texto;
    this.gestos.innerHTML = texto;
  }
}
