import { el } from '../../../kits/dom';
import { comaEnTexto } from '../../../math/formulas/texfmt/coma';
import type { Corrida, FilaTraza } from '../../../math/programa/bloques';
import { icono } from '../../base/piezas';
import { asoma, tarjetaDe } from '../marcas';
import { pega } from '../pegado';
import type { ProgramaRegion } from '../region';
import { pintaConjuntos } from './conjuntos';

const RITMO = 450;

const nota = (texto: string): HTMLElement => el('p', { class: 'torv-pr-pista' }, texto);

function sinPasos({ _res: res, esFuncion }: ProgramaRegion): HTMLElement {
  if (res?.error) return nota('Sin traza: el programa se detuvo antes de asignar nada.');
  const mas = esFuncion && !res ? ' Escribe un valor en «probar».' : '';
  return nota(`Sin traza todavía: la traza apunta cada asignación («:=») y cada decisión.${mas}`);
}

function fila({ decision, nombre, valores }: FilaTraza, i: number, columnas: readonly string[]): HTMLElement {
  return el(
    'tr',
    { class: decision ? 'is-decision' : '', dataset: { paso: i } },
    el('td', null, i + 1),
    el('td', null, decision ? `⟶ ${nombre}` : `${nombre} :=`),
    columnas.map((c) =>
      el('td', { class: !decision && c === nombre ? 'is-cambia' : '' }, comaEnTexto(valores[c] ?? '')),
    ),
  );
}

/** The variables of the loops, which no block assigns, and then the others. */
function columnasDe({ columnas, filas }: Corrida['traza']): string[] {
  const deCiclos = filas.flatMap((f) => Object.keys(f.valores)).filter((c) => !columnas.includes(c));
  return [...new Set([...deCiclos, ...columnas])];
}

/** Every assignment and every decision of the run, and a player above the cards that walks through them. */
export class Traza {
  readonly el = el('div', { class: 'torv-pr-traza torv-no-imprime' });
  private reloj: ReturnType<typeof setInterval> | undefined;
  private filas: HTMLElement[] = [];
  private paso = 0;
  private readonly cuenta = el('span', { class: 'torv-pr-cuenta' });
  private readonly deslizador = el('input', {
    type: 'range',
    min: 1,
    step: 1,
    'aria-label': 'Paso de la traza',
    oninput: () => {
      this.para();
      this.lleva(Number(this.deslizador.value) - 1);
    },
  });
  private readonly play = el('button', {
    type: 'button',
    class: 'torv-ibtn',
    title: 'Reproducir paso a paso',
    'aria-label': 'Reproducir paso a paso',
    onclick: () => (this.reloj === undefined ? this.reproduce() : this.para()),
  });
  readonly mandos = el(
    'div',
    { class: 'torv-pr-mandos torv-pr-pasos torv-interactive torv-no-imprime', hidden: true },
    this.play,
    this.deslizador,
    this.cuenta,
  );
  private readonly caja = el('div', {
    class: 'torv-pr-rejilla torv-interactive torv-corredizo',
    tabindex: 0,
    onclick: (ev) => {
      const paso = (ev.target as Element).closest<HTMLElement>('[data-paso]')?.dataset.paso;
      if (paso) this.muestra(Number(paso));
    },
  });

  constructor(private readonly r: ProgramaRegion) {}

  pinta(): void {
    const { r } = this;
    this.para();
    const ver = r.ahora.verTraza;
    this.el.hidden = !ver;
    this.mandos.hidden = !ver || !r._res?.traza.filas.length;
    this.filas = [];
    r._encienda(null);
    if (!ver) {
      this.el.replaceChildren();
      return;
    }
    const traza = r._res?.traza;
    if (!traza?.filas.length) this.el.replaceChildren(sinPasos(r));
    else this.pintaPasos(traza);
  }

  private pintaPasos(traza: Corrida['traza']): void {
    const { filas, cortada } = traza;
    const columnas = columnasDe(traza);
    this.filas = filas.map((f, i) => fila(f, i, columnas));
    this.deslizador.max = String(filas.length);
    const cabeza = ['paso', 'qué pasó', ...columnas].map((c) => el('th', null, c));
    this.caja.replaceChildren(
      el('table', { class: 'torv-tabla' }, el('thead', null, el('tr', null, cabeza)), el('tbody', null, this.filas)),
    );
    this.el.replaceChildren(
      this.caja,
      ...(cortada ? [nota(`La traza se cortó en ${filas.length} pasos (el programa siguió hasta el final).`)] : []),
    );
    this.muestra(0);
    this.sigueVista();
  }

  private muestra(i: number): void {
    const { r, filas } = this;
    const pasos = r._res?.traza.filas ?? [];
    const paso = pasos[i];
    const renglon = filas[i];
    if (!paso || !renglon) return;
    filas[this.paso]?.classList.remove('is-actual');
    this.paso = i;
    renglon.classList.add('is-actual');
    this.deslizador.value = String(i + 1);
    this.cuenta.textContent = `paso ${i + 1} de ${filas.length}`;
    this.caja.scrollTop = Math.max(0, renglon.offsetTop - this.caja.clientHeight / 2);
    r._encienda(paso.id, paso.rama);
    this.conjuntosHasta(pasos, i);
  }

  /** The sheet was scrolled. */
  sigueVista(): void {
    const { mandos, r } = this;
    if (!mandos.hidden) pega(mandos, { desde: r.cuerpo.offsetTop - mandos.offsetHeight, aire: 0 });
  }

  /** Goes to a step, whose card comes into view. */
  private lleva(i: number): void {
    this.muestra(i);
    const id = this.r._res?.traza.filas[i]?.id;
    const cabeza = id && tarjetaDe(this.r, id)?.querySelector<HTMLElement>('.torv-pb-cab');
    if (cabeza) asoma(cabeza);
  }

  /** Each condition shows the sets of its last decision up to this step. */
  private conjuntosHasta(pasos: readonly FilaTraza[], i: number): void {
    const vistos = new Set<string>();
    for (let k = i; k >= 0; k--) {
      for (const [id, pruebas] of Object.entries(pasos[k]!.conj ?? {})) {
        if (vistos.has(id)) continue;
        vistos.add(id);
        const sitio = this.r.cuerpo.querySelector<HTMLElement>(`[data-pert="${CSS.escape(id)}"]`);
        if (sitio) pintaConjuntos(sitio, pruebas);
      }
    }
  }

  private reproduce(): void {
    const ultimo = this.filas.length - 1;
    let i = this.paso === ultimo ? -1 : this.paso;
    this.play.replaceChildren(icono('fa-solid fa-pause'));
    this.reloj = setInterval(() => {
      this.lleva(++i);
      if (i >= ultimo) this.para();
    }, RITMO);
  }

  para(): void {
    clearInterval(this.reloj);
    this.reloj = undefined;
    this.play.replaceChildren(icono('fa-solid fa-play'));
  }
}
