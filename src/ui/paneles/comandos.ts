/*
 * Paints the catalogue of commands by areas, each entry as a card with a chip that tells what a
 * press does and, where the help can be reached, a «?» button beside it. The query gives a set of
 * matching entries, and each area then shows its own entries that are in that set. If the
 * catalogue is not there yet, the panel is painted when it arrives.
 */
import { conModulo } from '../../core/modulos';
import type { ApiPanel } from '../../core/paneles';
import { el, vacio } from '../../kits/dom';
import type { FichaComando, TipoComando } from '../../math/formulas/catalogo-comandos';
import { alcanzable, TORV } from '../../torv';
import { dibujaLinea } from '../escribe-formula';
import { alLlegar } from './llegada';
import { familiaPerezosa } from './secciones';

/**
 * The small label on a card; its tip is added at the end of the card's tooltip.
 */
interface Chip {
  texto: string;
  cls: string;
  tip: string;
}

/** What a press on each kind of card will do. */
const CHIPS: Record<TipoComando, Chip> = {
  funcion: { texto: 'al instante', cls: 'es-ya', tip: 'Lo calcula la hoja al instante, exacto y sin conexión.' },
  comando: {
    texto: 'motor',
    cls: 'es-motor',
    tip: 'Lo resuelve el motor simbólico, con los pasos. La primera vez tarda unos segundos.',
  },
  grafica: { texto: 'gráfica', cls: 'es-graf', tip: 'Crea una región Gráfica y la dibuja.' },
  panel: {
    texto: 'panel',
    cls: 'es-panel',
    tip: 'Abre esta operación del panel derecho, con sus casillas y sus pasos.',
  },
};

/**
 * An operation is opened by its name and a plot is drawn from its LaTeX. Functions and engine
 * commands share the last branch: both are only written into the sheet.
 */
function usa(x: FichaComando, api: ApiPanel): void {
  if (x.tipo === 'panel') api.pal.abreOperacion(x.n);
  else if (x.tipo === 'grafica') void dibujaLinea(api.app, x.tex);
  else api.insertar(x.tex, { source: 'comandos' });
}

function ficha(x: FichaComando, api: ApiPanel): HTMLElement {
  const chip = CHIPS[x.tipo];
  const ejemplo = x.ej && `\n\nEjemplo: ${x.ej}`;
  const ayuda = el(
    'button',
    {
      type: 'button',
      class: 'torv-ibtn is-sm',
      'aria-label': `Ayuda de ${x.n}`,
      dataset: { tip: `Cómo se escribe «${x.n}» (también con F1)` },
      // The button hands itself to the help. The name can be used inside its own definition
      // because the handler runs on a press, when the constant has its value.
      onclick: () => conModulo('AyudaComando', (a) => a.abre(x.n, ayuda)),
    },
    '?',
  );
  return el(
    'div',
    { class: 'torv-comando' },
    el(
      'button',
      {
        type: 'button',
        class: 'torv-comando-carta',
        'aria-label': `${x.rot}: ${x.desc}`,
        dataset: { tip: `${x.rot}\n${x.desc}${ejemplo}\n\n${chip.tip}` },
        onclick: () => usa(x, api),
      },
      el('span', null, el('code', null, x.n), el('span', null, x.rot), el('em', { class: chip.cls }, chip.texto)),
      el('small', null, x.desc),
    ),
    alcanzable('AyudaComando') && ayuda,
  );
}

/**
 * The sentence about the «?» is left out when the help cannot be reached, as the cards have no
 * such button then.
 */
const intro = (): HTMLElement =>
  el(
    'p',
    { class: 'torv-panel-intro' },
    ['Lo que lleva ', el('b', null, 'al instante'), ' lo calcula la hoja sola. '],
    ['Lo que lleva ', el('b', null, 'motor'), ' lo resuelve SymPy con sus pasos. '],
    alcanzable('AyudaComando') && ['Pulsa el ', el('b', null, '?'), ' de cada uno para ver cómo se escribe.'],
  );

/** The catalogue knows which plots and operations are there; its commands need the algebra engine. */
const sirve = (x: FichaComando): boolean => x.tipo !== 'comando' || alcanzable('SymPy');

/** The panel «Comandos»: everything that the sheet does by name. */
export function pintaComandos(host: HTMLElement, api: ApiPanel): void {
  const { CatalogoComandos } = TORV;
  if (!CatalogoComandos) {
    alLlegar('CatalogoComandos', host, () => pintaComandos(host, api));
    return;
  }
  const q = api.consulta();
  // Membership goes by object identity, so busca and porArea have to hand out the same entry
  // objects, not copies. Commands that need the engine are dropped here, so the counts of the
  // areas leave them out too.
  const hallados = new Set(CatalogoComandos.busca(q).filter(sirve));
  if (!q) host.append(intro());
  let primera = true;
  for (const area of CatalogoComandos.AREAS) {
    const fichas = CatalogoComandos.porArea(area.id).filter((x) => hallados.has(x));
    if (fichas.length === 0) continue;
    // A search sets this flag for every area shown; without one only the first area gets it.
    familiaPerezosa(host, area.nombre, null, fichas.length, Boolean(q) || primera, (body) =>
      body.append(...fichas.map((x) => ficha(x, api))),
    );
    primera = false;
  }
  if (primera) vacio(host, `Nada coincide con «${q}».`);
}
