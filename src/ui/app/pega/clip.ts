import type { Region, RegionRecord } from '../../../core/documento';
import { DE_UNA_VEZ } from '../../../core/documento/pendientes';
import { enOrdenDeLectura } from '../../../core/grafo/filas';
import { campoDe, copiaTexto, focoHondo } from '../../../kits/dom';
import { ponAlDia } from '../../../regions/base/turno';
import { TORV } from '../../../torv';
import { avisaNombresCopiados, separaCopias } from '../../nombres-copiados';
import { muestraAlguna } from '../../sheet/deshecho';
import type { Aplicacion } from '../app';
import { acomodaJuntas } from '../inserta/region';
import { conPaquete, empaqueta, sanea } from './paquete';

type Accion = 'copy' | 'cut' | 'paste';

/** The browser's own event that follows a keyboard copy within this time only fills the system's clipboard. */
const MISMA_COPIA = 600;
/** How long a keyboard paste waits for the browser's own event. */
const ESPERA_PEGAR = 220;

/** Kept for the life of the page, so that regions travel from one sheet to another. */
export const portapapeles = {
  regiones: [] as RegionRecord[],
  que: 'regiones' as 'regiones' | 'figuras',
  /** The same regions for other programs. */
  texto: '',
  copiaTecla: Number.NEGATIVE_INFINITY,
  pegadoEn: Number.NEGATIVE_INFINITY,
};

function alSistema(texto: string, ev?: ClipboardEvent, html?: string): void {
  if (ev?.clipboardData) {
    ev.clipboardData.setData('text/plain', texto);
    if (html) ev.clipboardData.setData('text/html', html);
  }
  // A refusal changes nothing here: the program keeps its own copy.
  else void copiaTexto(texto, html);
}

/** What one works with says nothing of a region. */
const HERRAMIENTAS = '.torv-util, .torv-no-imprime, select, button, [role="toolbar"], [role="menu"]';

/** The text that a region shows, without the words of its tools. */
function textoVisto(nodo: HTMLElement): string {
  const ocultos = [...nodo.querySelectorAll<HTMLElement>(HERRAMIENTAS)].map((n) => [n, n.style.display] as const);
  for (const [n] of ocultos) n.style.display = 'none';
  // biome-ignore lint/performance/useDomNodeTextContent: the breaks between paragraphs belong to the text
  const texto = nodo.innerText;
  for (const [n, antes] of ocultos) n.style.display = antes;
  return texto;
}

/** What other programs get of a region. */
const enClaro = (r: Region): string => (r.enClaro?.() ?? (r.el ? textoVisto(r.el) : '')).trim();

/** Figures chosen inside a drawing go before the regions. True when there was such a drawing. */
function copiaFiguras(app: Aplicacion, cortar: boolean, ev?: ClipboardEvent): boolean {
  const papel = TORV.DibujoRegion?.papelConFiguras(app.doc);
  if (!papel) return false;
  const copia = papel.copiaFiguras(cortar);
  if (copia) {
    portapapeles.que = 'figuras';
    alSistema(copia.texto, ev);
    const una = copia.n === 1;
    const hecho = `${cortar ? 'cortada' : 'copiada'}${una ? '' : 's'}`;
    app.toast(
      `${una ? 'Figura' : `${copia.n} figuras`} ${hecho}: pégala${una ? '' : 's'} con Ctrl+V en este papel o en otro.`,
      { tipo: 'ok', ms: 2000 },
    );
  } else if (cortar) {
    app.toast('El papel está bloqueado: no se cortó nada. Desbloquéalo (Ctrl+L) o usa Copiar.', {
      tipo: 'warn',
      ms: 4000,
    });
  }
  return true;
}

function avisaBloqueadas(app: Aplicacion, n: number): void {
  const quien = n === 1 ? 'La región elegida está bloqueada' : `Las ${n} regiones elegidas están bloqueadas`;
  const cura = n === 1 ? 'Desbloquéala' : 'Desbloquéalas';
  app.toast(`${quien}: no se cortó nada. ${cura} primero (clic derecho → Desbloquear, o Ctrl+L) o usa Copiar.`, {
    tipo: 'warn',
    ms: 5000,
  });
}

const cuantas = (n: number, hecho: string): string => (n === 1 ? `1 región ${hecho}.` : `${n} regiones ${hecho}s.`);

function corta(app: Aplicacion, van: Region[], quedan: number): void {
  app.doc.remove(van.map((r) => r.id));
  const resto =
    quedan === 0
      ? ''
      : ` ${quedan} ${quedan === 1 ? 'bloqueada se quedó' : 'bloqueadas se quedaron'} en su sitio (no se copiaron).`;
  app.toast(cuantas(van.length, 'cortada') + resto, { tipo: resto ? 'warn' : 'ok', ms: resto ? 4500 : 1400 });
}

function copia(app: Aplicacion, cortar: boolean, ev?: ClipboardEvent): void {
  if (copiaFiguras(app, cortar, ev)) return;
  const elegidas = app.doc.selected();
  if (elegidas.length === 0) {
    app.toast('Selecciona una región primero.', { tipo: 'warn' });
    return;
  }
  const van = cortar ? elegidas.filter((r) => !r.locked) : elegidas;
  if (van.length === 0) {
    avisaBloqueadas(app, elegidas.length);
    return;
  }
  ponAlDia();
  portapapeles.regiones = van.map((r) => r.serialize());
  const paquete = empaqueta(portapapeles.regiones);
  portapapeles.que = 'regiones';
  portapapeles.texto = enOrdenDeLectura(van, (r) => r.order())
    .map(enClaro)
    .filter(Boolean)
    .join('\n');
  alSistema(portapapeles.texto, ev, conPaquete(portapapeles.texto, paquete));
  if (cortar) corta(app, van, elegidas.length - van.length);
  else app.toast(cuantas(van.length, 'copiada'), { tipo: 'ok', ms: 1400 });
}

/**
 * The records with the first that is read at the insertion point; the group is shifted so that none falls off the paper. A
 * text as wide as the page stays at its margin, and so do the lines that stand below it.
 */
function colocadas(app: Aplicacion, buenas: RegionRecord[]): RegionRecord[] {
  const p = app.sheet.insertPoint();
  const base = enOrdenDeLectura(buenas, (r) => [r.y ?? 0, r.x ?? 0])[0]!;
  const ancha = buenas.find((r) => r.type === 'text' && r.caja === 'pagina');
  const x = ancha ? (TORV.Pagina?.margenesPx().izq ?? 0) - (ancha.x ?? 0) : p.x - (base.x ?? 0);
  const sitios = buenas.map((r) => [x + (r.x ?? 0), p.y + (r.y ?? 0) - (base.y ?? 0)] as const);
  const falta = (i: 0 | 1): number => Math.max(0, -sitios.reduce((n, sitio) => Math.min(n, sitio[i]), 0));
  const [dx, dy] = [falta(0), falta(1)];
  return buenas.map(({ id: _, ...r }, i) => ({ ...r, x: sitios[i]![0] + dx, y: sitios[i]![1] + dy }) as RegionRecord);
}

function ponRegiones(app: Aplicacion, buenas: RegionRecord[]): string[] {
  const registros = colocadas(app, buenas);
  return app.doc.history.batch('Pegar', () => {
    const ids = registros.flatMap((r) => {
      try {
        return [app.doc.add(r, { select: false }).id];
      } catch (error) {
        console.warn('pegar', error);
        return [];
      }
    });
    separaCopias(app, ids);
    acomodaJuntas(app, ids);
    return ids;
  });
}

/** Near the edge of the paper a formula takes two lines: what it would cover then makes room, in the same undo step. */
function sinTaparse(app: Aplicacion, ids: string[]): void {
  app.doc.recompute();
  requestAnimationFrame(() =>
    requestAnimationFrame(() => {
      const formulas = ids.flatMap((id) => app.doc.regions.get(id) ?? []).filter((r) => r.type === 'math');
      for (const r of formulas.sort((a, b) => a.y - b.y)) app.doc.apartaDebajo(r, 0);
    }),
  );
}

function pega(app: Aplicacion): void {
  if (portapapeles.que === 'figuras' && TORV.DibujoRegion?.hayFiguras()) {
    TORV.DibujoRegion.pegaFigurasEnHoja(app);
    return;
  }
  if (portapapeles.regiones.length === 0) {
    app.toast('Copia primero una región (Ctrl+C) o pega una imagen desde el portapapeles.', { tipo: 'info' });
    return;
  }
  const { regions, omitidas, recortes } = sanea(portapapeles.regiones);
  if (omitidas > 0) {
    const quien = omitidas === 1 ? '1 región no se pegó' : `${omitidas} regiones no se pegaron`;
    app.toast(`${quien}: traían datos que no son de una hoja válida.`, { tipo: 'warn' });
  }
  if (recortes.length > 0) {
    const mas = recortes.length > 1 ? ` (y ${recortes.length - 1} más)` : '';
    app.toast(`Al pegar se recortó algo demasiado largo: ${recortes[0]}${mas}.`, { tipo: 'warn', ms: 8000 });
  }
  if (regions.length > DE_UNA_VEZ) {
    // they keep the places that they had among themselves
    app.doc.history.batch('Pegar', () => acomodaJuntas(app, app.doc.addMuchas(colocadas(app, regions), 'Pegar')));
    app.sheet.clearCrosshair();
    return;
  }
  const ids = regions.length > 0 ? ponRegiones(app, regions) : [];
  app.doc.select(ids);
  app.sheet.clearCrosshair();
  muestraAlguna(
    app.sheet,
    ids.flatMap((id) => app.doc.regions.get(id) ?? []),
  );
  avisaNombresCopiados(app, ids);
  sinTaparse(app, ids);
}

export function clipboard(app: Aplicacion, accion: Accion, ev?: ClipboardEvent): void {
  if (accion === 'paste') pega(app);
  else copia(app, accion === 'cut', ev);
}

/** Regions that came from the system's clipboard win over an older copy of the program's own. */
export function pegaPaquete(app: Aplicacion, regiones: RegionRecord[]): void {
  portapapeles.regiones = regiones;
  portapapeles.que = 'regiones';
  pega(app);
}

/** The keyboard's copy, cut and paste on the sheet. The browser may raise its own event too: the work is done once. */
export function clipboardTecla(app: Aplicacion, accion: Accion): void {
  if (accion !== 'paste') {
    if (app.doc.selection.size === 0) return;
    portapapeles.copiaTecla = performance.now();
    clipboard(app, accion);
    return;
  }
  const antes = portapapeles.pegadoEn;
  setTimeout(() => {
    if (portapapeles.pegadoEn === antes) void app.pegarDelSistema();
  }, ESPERA_PEGAR);
}

/** Firefox copies from, and pastes into, the field where a selection was left, though the focus is on the sheet. */
function sueltaSeleccion(ev: KeyboardEvent): void {
  if (!(ev.ctrlKey || ev.metaKey) || !/^[cxv]$/i.test(ev.key) || campoDe(focoHondo())) return;
  const seleccion = getSelection();
  if (campoDe(seleccion?.anchorNode ?? null)) seleccion?.removeAllRanges();
}

/** The browser's copy and cut events on the sheet. */
export function enlazaCopia(app: Aplicacion): void {
  const atiende = (ev: ClipboardEvent, accion: 'copy' | 'cut'): void => {
    if (campoDe(focoHondo()) || app.modalOpen()) return;
    if (performance.now() - portapapeles.copiaTecla <= MISMA_COPIA) {
      ev.preventDefault();
      const figuras = portapapeles.que === 'figuras' ? TORV.DibujoRegion?.paqueteFiguras() : null;
      const { regiones, texto } = portapapeles;
      if (figuras) alSistema(figuras, ev);
      else if (regiones.length > 0) alSistema(texto, ev, conPaquete(texto, empaqueta(regiones)));
    } else if (app.doc.selection.size > 0) {
      ev.preventDefault();
      clipboard(app, accion, ev);
    }
  };
  document.addEventListener('keydown', sueltaSeleccion, { capture: true });
  document.addEventListener('copy', (ev) => atiende(ev, 'copy'));
  document.addEventListener('cut', (ev) => atiende(ev, 'cut'));
}
