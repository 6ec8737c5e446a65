import { soportes } from '../../../core/documento/recoloca';
import type { Region } from '../../../core/documento/tipos';
import type { VistaHoja } from '../../../core/servicios';
import { ponComoPapel } from '../../../kits/dom';
import { registra } from '../../../torv';
import { altos, margenes } from '../../encabezados/franjas';
import { conCabezas, parteColumnas, repiteCabezas } from './columnas';
import { type Linea, type Marca, marcasDe } from './marcas';
import { Papel } from './papel';
import { parte } from './parte';
import { ajusta, cuerpoDe, haceSitio, type Pagina, type Pieza, reparte } from './reparte';

export interface Cortado {
  /** Where what is printed ends. */
  fin: number;
  /** Puts the sheet back as it was on the screen. `ponComoPapel(false)` paints its drawings for that, once all else is back too. */
  vuelve(): void;
}

interface Bloque extends Pieza {
  r: Region;
  encima: Marca[];
  /** It was made smaller. */
  menor?: true;
}

/** While it is there, everything shows what it is on paper: see `tools/reglas-de-papel`. */
export const CALCO = 'torv-calco';

/** Texts and rows go on anywhere. */
const CONTINUOS = new Set(['text', 'table', 'hojacalc', 'code']);
/** May be drawn a little smaller. */
const DIBUJOS = new Set(['plot', 'image', 'dibujo', 'plot3d', 'grafico', 'geogebra', 'circuito', 'vectores']);
/** What header rows add to a text. */
const FILA_MAS = 80;
/** Are of several parts. */
const CARTAS = /^(?:lab-|solve$|programa$)/;
/** Room for the head of a card with something below it. */
const CARTA = 420;

const TITULO = /^H[1-6]$/;

const altoDe = (r: Region): number => r.el?.offsetHeight ?? 0;

/** A text with a title and less than this below it only announces what follows. */
const ANUNCIO = 110;

/** A text that is a title, or ends with one, says nothing without what follows. */
function comoTitulo(r: Region): Pick<Pieza, 'titulo' | 'presenta'> {
  const cuerpo = r.type === 'text' ? r.el?.querySelector('.torv-tx-body') : null;
  const llenos = cuerpo ? [...cuerpo.children].filter((b) => b.textContent?.trim()) : [];
  const esTitulo = (b: Element | undefined): boolean => !!b && TITULO.test(b.tagName);
  return { titulo: esTitulo(llenos.at(-1)), presenta: esTitulo(llenos[0]) && altoDe(r) < ANUNCIO };
}

/** How far down a piece reaches with what is marked on it. What is marked over more than a page goes on over it. */
const conMarcas = (h: number, y: number, marcas: readonly Marca[], cuerpo: number): number =>
  Math.max(h, ...marcas.map((m) => m.fin() - y).filter((suyo) => suyo <= cuerpo));

/** What stands by itself, each with what lies on it. Whatever has nothing to print takes no room. */
function bloques({ doc }: VistaHoja, pagina: Pagina): Bloque[] {
  const sueloDe = soportes(doc);
  const encima = new Map<Region, Marca[]>();
  const todas = [...doc.regions.values()].filter((r) => r.el?.isConnected).map((r) => ({ r, suelo: sueloDe(r) }));
  const caja = (r: Region): Linea => ({ r, ...r.bounds() });
  const lineas = todas.flatMap(({ r, suelo }) => (suelo || r.calco ? [] : caja(r))).sort((a, b) => a.y - b.y);
  const dibujos = todas.flatMap(({ r, suelo }) => {
    const marcas = suelo || r.calco ? marcasDe(r, suelo, lineas, pagina) : [];
    for (const m of marcas) encima.set(m.suelo, [...(encima.get(m.suelo) ?? []), m]);
    return r.calco && marcas.length === 0 ? caja(r) : [];
  });
  return [...lineas, ...dibujos].map(({ r, x, y, w, h }) => {
    const marcas = encima.get(r) ?? [];
    return {
      r,
      encima: marcas,
      x,
      y,
      w,
      h,
      antes: conMarcas(h, y, marcas, cuerpoDe(pagina)),
      ...comoTitulo(r),
      comienzo: CONTINUOS.has(r.type) ? undefined : CARTA,
      sigue: r.type === 'table',
      porPartes: CARTAS.test(r.type) || CONTINUOS.has(r.type),
    };
  });
}

/** A card's head says little without the drawing below it or beside it. */
function comienzoDe({ el: caja }: Region, p: Papel): number {
  const dibujo = caja?.querySelector('.torv-lab-stage');
  if (!caja || !dibujo) return CARTA;
  const { y, h } = p.mide(dibujo);
  const arriba = y - p.mide(caja).y;
  return h > 0 && arriba < CARTA ? Math.max(CARTA, arriba + h) : CARTA;
}

/** A text stands on paper as a copy: what is cut in it is never read back. */
function copiaTexto(r: Region, p: Papel): HTMLElement | null {
  const cuerpo = r.el?.querySelector<HTMLElement>('.torv-tx-body');
  if (!cuerpo) return null;
  const copia = cuerpo.cloneNode(true) as HTMLElement;
  copia.removeAttribute('contenteditable');
  cuerpo.after(copia);
  p.estilo(cuerpo, 'display', 'none');
  p.alVolver(() => copia.remove());
  return copia;
}

/** A text that fits a page is no longer its region's own either, when its tables repeat their header rows. */
function enColumnas(r: Region, p: Papel): void {
  const cuerpo = r.type === 'text' ? r.el?.querySelector<HTMLElement>('.torv-tx-body') : null;
  const cabe = altoDe(r) + FILA_MAS < cuerpoDe(p.pagina);
  if (cabe && cuerpo && conCabezas(cuerpo)) repiteCabezas(copiaTexto(r, p)!);
}

function abre({ r }: Bloque, p: Papel): void {
  const texto = r.type === 'text';
  const caja = r.el!;
  const copia = texto ? copiaTexto(r, p) : null;
  caja.classList.add('es-partida');
  p.alVolver(() => caja.classList.remove('es-partida'));
  if (copia && Number(copia.style.columnCount) > 1) parteColumnas(copia, p);
  else parte(caja, p, texto);
  // As one piece the printer cuts it where the page ends; else the browser would lay it out again, without our gaps.
  const { offsetWidth, offsetHeight } = caja;
  p.estilo(caja, 'width', `${offsetWidth}px`);
  p.estilo(caja, 'height', `${offsetHeight}px`);
  p.estilo(caja, 'contain', 'size');
  // a text's own lines are no elements
  p.recorta(caja, !texto);
}

/** On paper nobody scrolls to the last columns of a wide table: it is written smaller. */
function encoge({ el }: Region, p: Papel): void {
  for (const caja of el?.querySelectorAll<HTMLElement>('.torv-corredizo:has(> table)') ?? []) {
    const cabe = caja.clientWidth / caja.scrollWidth;
    if (cabe < 0.995) p.estilo(caja.querySelector('table')!, 'zoom', String(Math.floor(cabe * 100) / 100));
  }
}

/** White paper, whatever the theme, and nothing on it that is for the screen. */
function enBlanco({ els: { paper } }: VistaHoja, p: Papel): void {
  const tema = paper.dataset.theme;
  document.body.classList.add(CALCO);
  paper.dataset.theme = 'light';
  p.alVolver(() => {
    document.body.classList.remove(CALCO);
    if (tema === undefined) delete paper.dataset.theme;
    else paper.dataset.theme = tema;
  });
}

/**
 * Lays out the sheet as it goes on paper: all rows are there, and neither a page's end nor a margin cuts anything that fits
 * a page. Elements move, records do not. For printing and every export, after `preparaExporta`; who calls it calls `vuelve`.
 */
export function cortaPaginas(hoja: VistaHoja): Cortado {
  const { enc, pie } = altos(margenes());
  const libre = hoja.pageMode === 'libre';
  const pagina = { alto: hoja.pageSize().h, enc, pie };
  const p = new Papel(hoja, pagina);
  const cuerpo = cuerpoDe(pagina);
  const piezas = bloques(hoja, pagina);
  enBlanco(hoja, p);
  const mueve = (b: Bloque, cuanto: number): void => {
    if (cuanto === 0) return;
    p.estilo(b.r.el!, 'margin-top', `${cuanto}px`);
    for (const m of b.encima) m.baja(cuanto, p);
  };
  try {
    for (const { r } of piezas) {
      const quita = r.muestraPapel?.();
      if (quita) p.alVolver(quita);
      enColumnas(r, p);
    }
    // drawings have their sizes on paper now
    ponComoPapel(true);
    for (const { r } of piezas) encoge(r, p);
    for (const b of piezas) {
      b.h = conMarcas(altoDe(b.r), b.y, b.encima, cuerpo);
      if (CARTAS.test(b.r.type)) b.comienzo = comienzoDe(b.r, p);
    }
    const impresas = piezas.filter((b) => b.h > 0);
    if (!libre) {
      for (const [b, menos] of ajusta(impresas, pagina, ({ r, encima }) => DIBUJOS.has(r.type) && !encima.length)) {
        p.estilo(b.r.el!, 'transform-origin', '0 0');
        p.estilo(b.r.el!, 'scale', String(menos));
        b.h *= menos;
        b.menor = true;
      }
    }
    const baja =
      libre || pagina.alto - enc - pie < 1
        ? haceSitio(piezas)
        : reparte(
            impresas,
            pagina,
            (b, cuanto) => {
              mueve(b, cuanto);
              const huecos = p.huecosDe(b.r.el!, () => abre(b, p));
              // a text flows round a photo wherever it ends a page; what is drawn goes with the words
              for (const m of b.encima.filter((m) => m.dibujada)) {
                const mas = huecos.reduce((n, h) => n + (b.y + h.y <= m.y ? h.alto : 0), 0);
                if (mas > 0) m.baja(cuanto + mas, p);
              }
              return huecos;
            },
            piezas,
          );
    for (const b of impresas) if (!b.r.el!.classList.contains('es-partida')) mueve(b, baja.get(b)!);
    const fin = impresas.reduce((n, b) => {
      const marcas = b.encima.map((m) => m.fin() - b.y);
      return Math.max(n, b.y + baja.get(b)! + Math.max(b.h, b.menor ? 0 : altoDe(b.r), ...marcas));
    }, 0);
    return { fin, vuelve: () => p.vuelve() };
  } catch (error) {
    p.vuelve();
    throw error;
  }
}

/** How the sheet lies on paper. It comes after the start: nobody prints before that. */
export const Corta = { cortaPaginas };

declare module '../../../torv' {
  interface Modulos {
    Corta: typeof Corta;
  }
}
registra('Corta', Corta);
