/*
 * Turns areas of commented examples into the regions of one sheet, laid out from top to bottom. A
 * Papel holds the shared state: the regions so far, the next free y, the names already taken and
 * the errors. The order of calls matters, because each step writes at the y that the previous one
 * left, and a drawing's solution is made against the names placed above it. Plain regions advance
 * y by the estimate of altoDe, whereas written solutions are measured and placed by reparte.
 */
import type { RegionRecord } from '../../../core/documento/tipos';
import { nombreUnico } from '../../../core/grafo/nombres';
import type { AreaComentada, EjemploComentado, RegionEjemplo } from '../../../datos/ejemplos-comentados';
import { sanea as saneaCircuito } from '../../../math/circuito/modelo';
import { PlantillasCircuito } from '../../../math/circuito/plantillas';
import { Programa } from '../../../math/programa/bloques';
import { medidaPrevista, registroDe } from '../../../regions/base/filas/registros';
import { reparte } from '../../../regions/base/filas/reparte';
import { sanea as saneaVectores } from '../../../regions/vectores/modelo/sanea';
import { altoDe } from './alto';
import { type PideCircuito, type PideVectores, resuelveCircuito, resuelveVectores, type Solucion } from './soluciones';

const [X, DENTRO, AL_LADO] = [48, 64, 440];
const [ANCHO, ANCHO_DENTRO] = [700, 684];
/** A vectors region has its bars and its table beside the plane. */
const ALTO_DIBUJO: Readonly<Record<string, number>> = { circuito: 420, vectores: 660 };
const INTRODUCCION =
  '<p>Cada ejemplo trae su explicación y sus regiones: cambia un número, mueve un deslizador o un control, y todo lo que depende de él se recalcula.</p>';
const NOMBRES =
  '<p>Los nombres llevan el número de su ejemplo, como v₉, para que ninguno cambie las cuentas de otro: en la hoja, una definición vale para todo lo que está debajo.</p>';

/**
 * The look of the cover box: letra is a CSS font family for the title, color and color2 are the
 * two colours of its gradient, and sub is the line under the title.
 */
export interface Portada {
  letra: string;
  color: string;
  color2: string;
  sub: string;
}

/** The name that a formula defines, as the sheet knows it: f of f(x) := …, A_7 of a vector A with subscript 7. */
function nombreDefinido(latex: string): string | null {
  const [antes, ...resto] = latex.split('\\coloneq');
  if (resto.length === 0) return null;
  // Cuts off the arguments, then unwraps accents and braces and drops backslashes: \vec{A}_{7}
  // becomes A_7 and \rho_{1} becomes rho_1.
  const nombre = antes!
    .split('\\left(')[0]!
    .replace(/\\(?:vec|hat|mathrm|operatorname)(?![a-zA-Z])/g, '')
    .replace(/\\([a-zA-Z]+)/g, '$1')
    .replace(/[{}\s]/g, '');
  // A left side that isn't a single name, such as a sum, defines nothing.
  return /^\p{L}[\p{L}\d]*(?:_[\p{L}\d]+)?$/u.test(nombre) ? nombre : null;
}

/**
 * A region can bring several names: its own, or the one its formula defines, plus those of its
 * controls and of its vectors.
 */
function nombresDe(r: RegionRecord): string[] {
  const deLista = (v: unknown, k: 'name' | 'nombre'): string[] =>
    (Array.isArray(v) ? v : []).flatMap((o) => (typeof o?.[k] === 'string' ? [o[k]] : []));
  const propio = typeof r.name === 'string' ? r.name : nombreDefinido(String(r.latex ?? ''));
  return [...(propio ? [propio] : []), ...deLista(r.items, 'name'), ...deLista(r.vectores, 'nombre')];
}

const texto = (y: number, html: string, mas: object = {}): RegionRecord => ({
  type: 'text',
  x: X,
  y,
  w: ANCHO,
  caja: 'libre',
  html,
  ...mas,
});

/** What closes an example tells what came out: a handout leaves it to who gets it. */
const SOLUCION = { cuadro: { tipo: 'solucion', titulo: '', numerar: false } };
/** The title and the edges of its box. */
const ALTO_CUADRO = 50;

/** Places the regions of the examples one below the other, in reading order. */
class Papel {
  readonly regions: RegionRecord[] = [];
  /**
   * Holds names as nombreUnico returns them, so anything added or looked up must go through it
   * first.
   */
  readonly ocupados = new Set<string>();
  readonly errores: string[] = [];
  y = 40;

  pon(r: RegionRecord): void {
    this.regions.push(r);
    for (const n of nombresDe(r)) this.ocupados.add(nombreUnico(n));
  }

  baja(html: string, aire = 0): void {
    const r = texto(this.y, html);
    this.pon(r);
    this.y += altoDe(r) + aire;
  }

  /** A drawing with its model, and what its own button would write below it. */
  dibujo({ type, modelo, plantilla, resolver, w = ANCHO_DENTRO, h = ALTO_DIBUJO[type] }: RegionEjemplo): void {
    const alto = Number(h);
    const pide = resolver as (PideCircuito & PideVectores) | undefined;
    let suyo: object;
    let solucion: Solucion | null = null;
    // A copy, so that the drawing's own vector names can be added for the solver without touching
    // the shared set before the drawing is placed.
    const antes = new Set(this.ocupados);
    if (type === 'circuito') {
      // A named template wins over a model, and its name must exist.
      const m =
        typeof plantilla === 'string' ? PlantillasCircuito.modeloDe(plantilla)! : saneaCircuito(modelo as object);
      suyo = m;
      solucion = pide ? resuelveCircuito(m as Parameters<typeof resuelveCircuito>[0], pide, antes) : null;
    } else {
      const m = saneaVectores(modelo as Record<string, unknown>);
      suyo = m;
      for (const v of m.vectores) antes.add(nombreUnico(v.nombre));
      solucion = pide ? resuelveVectores(m, pide, antes) : null;
    }
    // The model is spread first so that the position and size given here prevail over fields of
    // the same name in it.
    this.pon({ ...suyo, type, x: DENTRO, y: this.y, w: Number(w), h: alto });
    this.y += alto + 20;
    if (solucion) this.escribe(solucion);
  }

  private escribe(solucion: Solucion): void {
    if ('error' in solucion) {
      // The drawing stays on the sheet without its solution, and the caller gets the message in
      // errores.
      this.errores.push(solucion.error);
      return;
    }
    // a box inside an example carries no number of its own
    const filas = solucion.filas.map((fila) =>
      fila.map((b) => (b.tipo === 'text' && b.cuadro ? { ...b, cuadro: { ...b.cuadro, numerar: false } } : b)),
    );
    const medidas = filas.map((fila) => fila.map((b) => medidaPrevista(b, fila.length, ANCHO_DENTRO)));
    const paginas = { alto: 0, bandas: false };
    const { sitios, fin } = reparte(medidas, { x: DENTRO, y: this.y, ancho: ANCHO_DENTRO, paginas });
    for (const fila of filas) {
      // One place is taken off the list per block, so this loop must visit the blocks in the same
      // order as the rows that were measured.
      for (const b of fila) this.pon({ ...registroDe(b, fila.length, ANCHO_DENTRO), ...sitios.shift()! });
    }
    // Later examples must see the names this solution defines as taken.
    for (const n of solucion.definidos) this.ocupados.add(nombreUnico(n));
    this.y = fin;
  }

  ejemplo({ titulo, explica, regiones }: EjemploComentado, n: number): void {
    this.baja(`<p><b>${n}. ${titulo}</b></p>${explica}`, 10);
    let anterior: RegionRecord | null = null;
    for (const dada of regiones) {
      // The clone keeps the catalogue intact, as r is changed below. The espera fields are dropped
      // so that they don't reach the sheet.
      const { espera: _, esperaRe: _re, esperaError: _error, lado, programa, ...r } = structuredClone(dada);
      if ((r.type === 'vectores' || r.type === 'circuito') && (r.modelo || r.plantilla)) {
        this.dibujo(r);
        // With no previous region, a lado region right after a drawing goes below it and not
        // beside it.
        anterior = null;
        continue;
      }
      if (programa) {
        r.prog = Programa.programaDe(programa as Parameters<typeof Programa.programaDe>[0]);
        r.verTraza ??= true;
      }
      // The last text of an example becomes its solution box, unless it sits beside another
      // region. The comparison is by identity, so it needs dada and not the clone.
      const cierra = r.type === 'text' && !lado && dada === regiones.at(-1);
      if (cierra) Object.assign(r, SOLUCION);
      const junto: boolean = Boolean(lado && anterior);
      const region: RegionRecord = { ...r, x: junto ? AL_LADO : DENTRO, y: junto ? anterior!.y! : this.y };
      this.pon(region);
      // Measures dada because r has lost programa, whose lines of code altoDe counts. A region at
      // the side adds no height, so the one on its left should be at least as tall. A plain
      // formula takes 42 + 12 = 54.
      if (!junto) this.y += altoDe(dada) + (cierra ? ALTO_CUADRO : 0) + 12;
      anterior = region;
    }
    this.y += 26;
  }
}

/** The regions of a commented sheet. `errores`: written solutions that could not be made. */
export function construyeEjemplos(
  areas: readonly AreaComentada[],
  { titulo, portada }: { titulo: string; portada?: Portada | undefined },
): { regions: RegionRecord[]; ejemplos: number; errores: string[] } {
  const papel = new Papel();
  if (portada) {
    const { letra, color, color2, sub } = portada;
    const html = `<h1 style="text-align:center"><span style="font-family:${letra};font-size:36px;color:#ffffff">${titulo}</span></h1><p style="text-align:center"><span style="font-family:var(--letra-dancing-script);font-size:21px;color:#ffffff">${sub}</span></p>`;
    const colores = { fondo: color, fondo2: color2 };
    const cuadro = {
      tipo: 'libre',
      aspecto: 'degradado',
      color,
      colores,
      titulo: '',
      verTitulo: false,
      numerar: false,
    };
    // Uses pon and a fixed step of 150, since the cover's large type would not fit the estimate
    // that baja makes for ordinary text.
    papel.pon(texto(papel.y, html, { cuadro }));
    papel.y += 150;
    papel.baja(INTRODUCCION + NOMBRES);
  } else papel.baja(`<h3>${titulo}</h3>${INTRODUCCION}${NOMBRES}`, 30);
  let n = 0;
  for (const area of areas) {
    papel.baja(`<h4>${area.titulo}</h4>${area.intro ?? ''}`, 10);
    // The count runs on across areas, so an example's number is unique in the sheet, and the final
    // n is the total returned.
    for (const ejemplo of area.ejemplos) papel.ejemplo(ejemplo, ++n);
    papel.y += 20;
  }
  return { regions: papel.regions, ejemplos: n, errores: papel.errores };
}
