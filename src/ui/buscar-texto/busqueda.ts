import type { RegionTexto } from '../../core/ajenos';
import type { ServiciosApp } from '../../core/servicios';
import { BuscarTexto, type OpcionesBusqueda } from '../../math/textos/buscar-texto';
import { acerca, cambia, type Indice, indice, marca, muestraTexto, rangoDe, seCalcula, textos } from '../textos';

interface Hallada {
  region: RegionTexto;
  a: number;
  b: number;
}

const TODAS = 'torv-busca';
const ACTUAL = 'torv-busca-actual';
/** Marked at once; the others follow when the page is idle. */
const CERCA = 600;
const TANDA = 2000;

/** The matches of a query in the texts of the sheet, and the one that the user is at. */
export class Busqueda {
  q = '';
  opciones: OpcionesBusqueda = { mayus: false, palabra: false, sinTildes: true };
  res: Hallada[] = [];
  actual = -1;
  private indices = new Map<RegionTexto, Indice>();
  private pendiente: ReturnType<typeof setTimeout> | undefined;

  constructor(readonly app: ServiciosApp) {}

  /** Searches again: from the first match, or from where the user is. */
  busca(desdeElPrincipio: boolean): void {
    const antes = desdeElPrincipio ? undefined : this.res[this.actual];
    this.indices = new Map();
    this.res = this.q ? textos(this.app.doc).flatMap((region) => this.enTexto(region)) : [];
    this.actual = antes ? Math.max(0, this.desde(antes.region, antes.a)) : 0;
    if (this.res.length === 0) this.actual = -1;
    this.marca();
  }

  private enTexto(region: RegionTexto): Hallada[] {
    const i = indice(region.cuerpo, { symbol: true });
    const halladas = BuscarTexto.coincidencias(i.texto, this.q, this.opciones);
    if (halladas.length > 0) this.indices.set(region, i);
    return halladas.map(([a, b]) => ({ region, a, b }));
  }

  /** The first match of a text at a position or after it; -1 when there is none. */
  private desde(region: RegionTexto, pos: number): number {
    return this.res.findIndex((h) => h.region === region && h.a >= pos);
  }

  private rango({ region, a, b }: Hallada): Range | null {
    const i = this.indices.get(region);
    return i ? rangoDe(i, a, b) : null;
  }

  /** Colours the matches, those around the current one first. */
  private marca(): void {
    clearTimeout(this.pendiente);
    const { res, actual } = this;
    const desde = Math.max(0, actual - CERCA / 2);
    const rangos = (a: number, b: number): Range[] =>
      res.slice(a, b).flatMap((h, n) => (a + n === actual ? [] : (this.rango(h) ?? [])));
    const hecha = marca(TODAS, rangos(desde, desde + CERCA));
    const aqui = res[actual] && this.rango(res[actual]);
    marca(ACTUAL, aqui ? [aqui] : [], 1);
    if (!hecha) return;
    const tandas: [number, number][] = [[0, desde]];
    for (let n = desde + CERCA; n < res.length; n += TANDA) tandas.push([n, n + TANDA]);
    const sigue = (): void => {
      const tanda = tandas.shift();
      if (!tanda) return;
      for (const rango of rangos(...tanda)) hecha.add(rango);
      this.pendiente = setTimeout(sigue, 30);
    };
    if (res.length > CERCA) this.pendiente = setTimeout(sigue, 60);
  }

  /** Brings the current match into view. */
  muestra(): void {
    const rango = this.res[this.actual] && this.rango(this.res[this.actual]!);
    if (!rango) return;
    const { canvas } = this.app.sheet.els;
    // where the browser cannot colour ranges, what is chosen is the mark
    if (typeof Highlight === 'undefined') muestraTexto(canvas, rango);
    else acerca(canvas, rango);
  }

  mueve(paso: number): void {
    if (this.res.length === 0) this.busca(true);
    const n = this.res.length;
    if (n === 0) return;
    this.actual = (this.actual + paso + n) % n;
    this.marca();
    this.muestra();
  }

  private cambia({ region, a, b }: Hallada, por: string): number | null {
    const i = this.indices.get(region);
    const rango = i && rangoDe(i, a, b);
    if (!rango || seCalcula(rango.startContainer)) return null;
    const nuevo = BuscarTexto.conFormaDe(i.texto.slice(a, b), por, this.opciones);
    return cambia(i, a, b, nuevo) ? nuevo.length : null;
  }

  /** Replaces the current match and goes to the next; false when it is calculated and stays. */
  reemplaza(por: string): boolean {
    const hallada = this.res[this.actual];
    if (!hallada) return true;
    const { region, a, b } = hallada;
    // what was typed before is a step of its own
    region.commitNow();
    const largo = this.cambia(hallada, por);
    if (largo !== null) {
      region.onInput();
      region.commitNow();
    }
    const resto = textos(this.app.doc);
    const despues = new Set(resto.slice(resto.indexOf(region) + 1));
    this.busca(true);
    const enRegion = this.desde(region, a + (largo ?? b - a));
    const siguiente = enRegion < 0 ? this.res.findIndex((h) => despues.has(h.region)) : enRegion;
    if (this.res.length > 0) this.actual = Math.max(0, siguiente);
    this.marca();
    this.muestra();
    return largo !== null;
  }

  /** Replaces every match, as one step. Returns how many changed. */
  reemplazaTodo(por: string): number {
    const regiones = new Set(this.res.map((h) => h.region));
    for (const region of regiones) region.commitNow();
    let hechas = 0;
    this.app.doc.history.batch('Reemplazar todo', () => {
      const tocadas = new Set<RegionTexto>();
      // from the last, so that no change moves one that is still to come
      for (const hallada of this.res.toReversed()) {
        if (this.cambia(hallada, por) === null) continue;
        hechas++;
        tocadas.add(hallada.region);
      }
      for (const region of tocadas) {
        region.onInput();
        region.commitNow();
      }
    });
    return hechas;
  }

  olvida(): void {
    clearTimeout(this.pendiente);
    this.res = [];
    this.actual = -1;
    this.indices = new Map();
    for (const nombre of [TODAS, ACTUAL]) marca(nombre, []);
  }
}
