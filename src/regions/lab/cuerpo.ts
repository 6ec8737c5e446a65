import { el, enIndices, segunManos, sinFoco } from '../../kits/dom';
import { boton, icono } from '../base/piezas';
import { hazCampo } from './campos/campo';
import { type Alrededor, vigila, vigilaVista } from './pinta/reparto';
import { quieto } from './pinta/sosten';
import type { LabRegion } from './region';
import type { CajasSalida, CampoLab, Celdas, Editores, PestanaLab, UiLab } from './tipos';

const A_CUAL: Record<string, (actual: number) => number> = {
  ArrowRight: (i) => i + 1,
  ArrowLeft: (i) => i - 1,
  Home: () => 0,
  End: () => -1,
};

/** The tabs are one stop for the Tab key; the arrows, Home and End walk among them. */
function conFlechas(tabs: HTMLElement): HTMLElement {
  tabs.addEventListener('keydown', (ev) => {
    const todas = [...tabs.querySelectorAll<HTMLElement>('[role="tab"]')];
    const actual = todas.indexOf(ev.target as HTMLElement);
    const cual = A_CUAL[ev.key]?.(actual);
    if (cual === undefined || actual < 0) return;
    ev.preventDefault();
    ev.stopPropagation();
    const otra = todas.at(cual % todas.length);
    otra?.focus();
    otra?.click();
  });
  return tabs;
}

/** The head of the card: what laboratory it is, and its tabs. */
export function hazCabeza(lab: LabRegion): { cab: HTMLElement; tabs: HTMLElement } {
  const { icono: glifo, titulo, pestanas } = lab.meta;
  const tabs = el(
    'div',
    { class: 'torv-tabs torv-lab-tabs', role: 'tablist', 'aria-label': titulo },
    pestanas.map(({ id, nombre, ayuda }) =>
      el(
        'button',
        {
          type: 'button',
          role: 'tab',
          title: ayuda || nombre,
          dataset: { pestana: id },
          onclick: () => lab.cambiaPestana(id),
        },
        nombre,
      ),
    ),
  );
  tabs.hidden = pestanas.length < 2;
  const cab = el('div', { class: 'torv-lab-cab' }, icono(glifo), el('span', null, titulo));
  return { cab, tabs: sinFoco(conFlechas(tabs)) };
}

/** Marks the tab that is open, which also takes the focus if it was in what the change has removed. */
export function marcaPestana(tabs: HTMLElement, id: string, conFoco: boolean): void {
  for (const tab of tabs.querySelectorAll<HTMLElement>('[role="tab"]')) {
    const suya = tab.dataset.pestana === id;
    tab.ariaSelected = String(suya);
    tab.tabIndex = suya ? 0 : -1;
    if (suya && conFoco) tab.focus({ preventScroll: true });
  }
  centraPestana(tabs);
}

/** Brings the chosen tab to the middle of a row that is too long, so that its neighbours can be reached too. */
export function centraPestana(tabs: HTMLElement): void {
  const suya = tabs.querySelector<HTMLElement>('[aria-selected="true"]');
  if (suya && tabs.isConnected) tabs.scrollLeft = suya.offsetLeft - (tabs.clientWidth - suya.offsetWidth) / 2;
}

/** The form of a tab, with its editors and rows noted in the maps given. */
export const hazFormulario = (lab: LabRegion, p: PestanaLab, inputs: Editores, celdas: Celdas): HTMLElement =>
  el(
    'div',
    { class: 'torv-lab-campos' },
    p.campos.map((c) => hazCampo(lab, c, inputs, celdas)),
  );

/** The boxes in which a result is written; empty ones take no room. */
export function hazSalida(alrededor?: Alrededor): Required<CajasSalida> {
  const res = el('div', { class: 'torv-lab-res' });
  vigila(res, alrededor);
  return {
    err: el('div', { class: 'torv-lab-error torv-dice-fallo', role: 'status', hidden: true }),
    aviso: el('div', { class: 'torv-lab-aviso', hidden: true }),
    res,
    tabla: el('div', { class: 'torv-lab-tabla torv-interactive torv-corredizo', hidden: true }),
    pasos: el('div', { class: 'torv-lab-pasos' }),
    nota: el('div', { class: 'torv-lab-nota', hidden: true }),
  };
}

type Escenario = Pick<UiLab, 'stage' | 'host' | 'btnAmpliar' | 'btnFit' | 'stage2' | 'host2' | 'paleta'>;

const SIN_DIBUJO: Escenario = {
  stage: null,
  host: null,
  btnAmpliar: null,
  btnFit: null,
  stage2: null,
  host2: null,
  paleta: null,
};

/** A scene that was tapped is the finger's, until another place is touched. */
function tomaConToque(host: HTMLElement): void {
  host.addEventListener('click', () => {
    if (host.classList.contains('es-en-mano')) return;
    host.classList.add('es-en-mano');
    const suelta = ({ target }: Event): void => {
      if (host.contains(target as Node)) return;
      host.classList.remove('es-en-mano');
      document.removeEventListener('pointerdown', suelta, true);
    };
    document.addEventListener('pointerdown', suelta, true);
  });
}

function hazEscenario(lab: LabRegion, p: PestanaLab): Escenario {
  if (!p.dibujo) return SIN_DIBUJO;
  if (p.dibujo === '3d') {
    // whoever draws in it, a drag there turns the scene and does not move the card
    const host = el('div', { class: 'torv-lab-host es-3d torv-interactive' });
    tomaConToque(host);
    return { ...SIN_DIBUJO, host, stage: el('div', { class: ['torv-lab-stage es-3d', p.alto && 'es-alto'] }, host) };
  }
  const host = el('div', { class: 'torv-lab-host' });
  const btnAmpliar = boton('fa-solid fa-expand', 'Ampliar: ver el plano en una ventana grande', () => lab.ampliar());
  btnAmpliar.ariaLabel = 'Ampliar el plano';
  const btnFit = boton('fa-solid fa-crosshairs', 'Encuadrar lo dibujado', () => lab.encuadraTarjeta());
  btnFit.ariaLabel = 'Encuadrar';
  const barra = sinFoco(el('div', { class: 'torv-lab-barra torv-no-imprime' }, btnAmpliar, btnFit));
  const host2 = p.grafica ? el('div', { class: 'torv-lab-host es-grafica' }) : null;
  return {
    host,
    btnAmpliar,
    btnFit,
    stage: el('div', { class: ['torv-lab-stage', p.alto && 'es-alto', p.bajo && 'es-bajo'] }, host, barra),
    host2,
    stage2: host2 && el('div', { class: 'torv-lab-stage es-grafica', hidden: true }, host2),
    paleta: el('div', { class: 'torv-lab-paleta' }),
  };
}

/** One line of help; a press shows the rest. */
function hazAyuda(texto: string | undefined): HTMLElement | null {
  if (!texto) return null;
  const ayuda = el(
    'button',
    {
      type: 'button',
      class: 'torv-lab-ayuda',
      'aria-expanded': 'false',
      onclick: () => {
        ayuda.ariaExpanded = String(ayuda.ariaExpanded !== 'true');
      },
    },
    icono('fa-solid fa-circle-info'),
    enIndices(segunManos(texto)),
  );
  return ayuda;
}

type CajasBase = Pick<Required<CajasSalida>, 'err' | 'aviso' | 'res'>;

/**
 * The drawing and what one works it with: beside it where the card is wide enough, else above it and short. Where the
 * results stand before the drawing, they are one row there that opens.
 */
function hazMesa(lab: LabRegion, p: PestanaLab, campos: HTMLElement, cajas: CajasBase, vista: HTMLElement) {
  const { err, aviso, res } = cajas;
  const [arriba, abajo] = p.dibujoAntes
    ? [[campos, err, aviso], [res]]
    : [
        [campos, err],
        [aviso, res],
      ];
  const mandos = el('div', { class: 'torv-lab-mandos' }, arriba);
  const salida = el('div', { class: ['torv-lab-salida', !p.dibujoAntes && 'es-de-paso'] }, abajo);
  const conLista = p.campos.some((c: CampoLab) => c.tipo === 'vectores');
  const mesa = el('div', { class: ['torv-lab-mesa', !p.dibujoAncho && 'es-al-lado', conLista && 'con-lista'] });
  if (p.dibujoAntes) {
    mesa.append(mandos, vista, salida);
    return mesa;
  }
  const abre = boton('fa-solid fa-chevron-down', 'Ver todos los resultados', () => {
    const abierta = salida.classList.toggle('es-abierta');
    abre.ariaExpanded = String(abierta);
    abre.title = abierta ? 'Ver una fila de resultados' : 'Ver todos los resultados';
    lab.doc.apartaDebajo(lab);
  });
  abre.classList.add('torv-lab-abre', 'torv-no-imprime');
  abre.ariaExpanded = 'false';
  salida.append(abre);
  mesa.append(mandos, salida, vista);
  return mesa;
}

/** Everything below the tabs, for the tab that is open. */
export function hazCuerpo(lab: LabRegion, tabs: HTMLElement, cuerpo: HTMLElement): UiLab {
  const p = lab.pestanaActual();
  const inputs: Editores = {};
  const celdas: Celdas = {};
  const salida = hazSalida((haz) => quieto(lab, haz));
  const escenario = hazEscenario(lab, p);
  const { err, aviso, res, tabla, pasos, nota } = salida;
  const { stage, stage2, paleta } = escenario;
  const campos = hazFormulario(lab, p, inputs, celdas);
  const dibujos = [stage, stage2, paleta].filter((parte) => parte !== null);
  const vista = el('div', { class: 'torv-lab-vista' }, dibujos);
  if (stage) vigilaVista(res, vista);
  const frente = stage ? [hazMesa(lab, p, campos, salida, vista)] : [campos, err, aviso, res];
  const partes = [hazAyuda(p.ayuda), ...frente, tabla, pasos, nota];
  cuerpo.replaceChildren(...partes.filter((parte) => parte !== null));
  cuerpo.ariaLabel = p.nombre;
  return { ...salida, ...escenario, inputs, celdas, tabs, cuerpo, barra3d: null };
}
