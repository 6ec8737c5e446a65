import type { FilasDeBloques } from '../../../core/ajenos';
import type { RegionRecord } from '../../../core/documento/tipos';
import type { ModeloCircuito } from '../../../math/circuito/comun/tipos';
import type { Modelo } from '../../../math/vectores/base/modelo';
import { medidaPrevista, registroDe } from '../../../regions/base/filas/registros';
import { reparte } from '../../../regions/base/filas/reparte';
import type { HojaEjemplo, Tramo } from '../tipos';
import { type PideCircuito, type PideVectores, resuelveCircuito, resuelveVectores } from './soluciones';

const [X, ANCHO] = [48, 700];
const PAGINA = { alto: 1056, bandas: false };
const INTRO = 130;

type Nota = Extract<FilasDeBloques[number][number], { tipo: 'text' }>;
export const nota = (html: string, cuadro?: Nota['cuadro']): Nota => ({
  tipo: 'text',
  html,
  ...(cuadro && { cuadro }),
});

/** A region with what it writes below itself, and texts around. */
export interface Parte {
  antes?: Nota;
  alto?: number;
  circuito?: ModeloCircuito;
  vectores?: Modelo;
  resuelve?: PideCircuito & PideVectores;
  despues?: readonly Nota[];
}

/**
 * A sheet of regions and their written solutions, made by the engines that the regions' own buttons use. The places are
 * estimates: all rows are laid out again once their sizes are known, so what stands before a region belongs to the rows
 * of the one above.
 */
export class Escrita {
  private readonly regions: RegionRecord[] = [];
  private readonly tramos: Tramo[] = [{ trasDe: 'intro', filas: [] }];
  private readonly ocupados = new Set<string>();
  readonly errores: string[] = [];
  private y = INTRO;

  constructor(
    private readonly title: string,
    intro: string,
  ) {
    this.regions.push({ id: 'intro', type: 'text', x: X, y: 40, w: ANCHO, caja: 'pagina', html: intro });
  }

  private filas(filas: FilasDeBloques): void {
    const medidas = filas.map((fila) => fila.map((b) => medidaPrevista(b, fila.length, ANCHO)));
    const { sitios, fin } = reparte(medidas, { x: X, y: this.y, ancho: ANCHO, paginas: PAGINA });
    for (const fila of filas) {
      const ids = fila.map((b) => this.pon({ ...registroDe(b, fila.length, ANCHO), ...sitios.shift()! }));
      this.tramos.at(-1)!.filas.push(ids);
    }
    this.y = fin;
  }

  private pon(r: RegionRecord): string {
    const id = `r${this.regions.length}`;
    this.regions.push({ ...r, id });
    return id;
  }

  anade({ antes, alto = 400, circuito, vectores, resuelve, despues = [] }: Parte): this {
    if (antes) this.filas([[antes]]);
    const tipo = circuito ? 'circuito' : 'vectores';
    const base = this.pon({ ...structuredClone(circuito ?? vectores), type: tipo, x: X, y: this.y, w: ANCHO, h: alto });
    this.tramos.at(-1)!.filas.push([base]);
    this.tramos.push({ trasDe: base, filas: [] });
    this.y += alto + 18;
    for (const v of vectores?.vectores ?? []) this.ocupados.add(v.nombre);
    if (resuelve) {
      const solucion = circuito
        ? resuelveCircuito(circuito, resuelve, this.ocupados)
        : resuelveVectores(vectores!, resuelve, this.ocupados);
      if ('error' in solucion) this.errores.push(solucion.error);
      else {
        for (const n of solucion.definidos) this.ocupados.add(n);
        this.filas(solucion.filas);
      }
    }
    this.filas(despues.map((n) => [n]));
    return this;
  }

  cierra(...notas: Nota[]): HojaEjemplo & { errores: string[] } {
    this.filas(notas.map((n) => [n]));
    return { title: this.title, regions: this.regions, tramos: this.tramos, encajar: true, errores: this.errores };
  }
}
