import { motivoDe } from '../../../kits/comun';
import { copiaTexto, el, type Hijo } from '../../../kits/dom';
import { pide } from '../../../torv';
import { boton, icono } from '../../base/piezas';
import { avisa } from '../avisa';
import { abreEnCelda } from '../python/celda';
import { contextoPython } from '../python/contexto';
import type { PanelAbierto, RegionPrograma } from '../tipos';
import { dibujaFlujo } from './flujo';

const COPIADO = 1500;

/** The whole program as Python, with what it takes from the sheet. */
async function enPython(r: RegionPrograma): Promise<string> {
  const python = await pide('ProgramaPython');
  const isFunction = (n: string): boolean => r.doc.graph.isFunction(n);
  const { texto, traidas, arriba } = contextoPython(r, python);
  const { codigo } = python.traduce(structuredClone(r.prog), { prueba: r.ahora.prueba, traidas, arriba, isFunction });
  return texto ? `${texto}\n\n${codigo}` : codigo;
}

function botonCopia(codigo: string): HTMLElement {
  const copia = el(
    'button',
    {
      type: 'button',
      class: 'torv-btn is-sm',
      title: 'Copiar el código',
      onclick: async () => {
        if (!(await copiaTexto(codigo))) {
          avisa('No se pudo copiar: selecciona el texto y usa Ctrl+C.');
          return;
        }
        copia.textContent = '¡Copiado!';
        setTimeout(() => copia.replaceChildren('Copiar'), COPIADO);
      },
    },
    'Copiar',
  );
  return copia;
}

const VISTAS: Readonly<
  Record<
    PanelAbierto,
    { icono: string; titulo: string; falla: string; pinta(r: RegionPrograma): Promise<HTMLElement[]> }
  >
> = {
  flujo: {
    icono: 'fa-solid fa-diagram-project',
    titulo: ' Diagrama de flujo',
    falla: 'No se pudo dibujar: ',
    pinta: async (r) => dibujaFlujo(r, (await pide('ProgramaFlujo')).diagrama(structuredClone(r.prog))),
  },
  python: {
    icono: 'fa-brands fa-python',
    titulo: ' Como Python',
    falla: 'No se pudo traducir: ',
    async pinta(r) {
      const codigo = await enPython(r);
      return [
        el(
          'div',
          { class: 'torv-pr-mandos' },
          botonCopia(codigo),
          el(
            'button',
            {
              type: 'button',
              class: 'torv-btn is-sm',
              title: 'Una celda de código debajo, con este programa, y lo ejecuta',
              onclick: () => void abreEnCelda(r, codigo),
            },
            'Abrir en una celda de Python',
          ),
        ),
        el('pre', { class: 'torv-pr-codigo torv-interactive', tabindex: 0 }, codigo),
      ];
    },
  },
};

/** Shows the program as a flowchart or as Python. */
export class Panel {
  readonly el = el('div', { class: 'torv-pr-panel' });
  private readonly dentro = el('div');
  private turno = 0;

  constructor(private readonly r: RegionPrograma) {}

  pinta(): void {
    const { panel } = this.r.ahora;
    this.turno++;
    this.el.hidden = !panel;
    if (!panel) {
      this.el.replaceChildren();
      return;
    }
    const vista = VISTAS[panel];
    const cierra = boton('fa-solid fa-xmark', 'Cerrar', () => this.r.alternaPanel(panel));
    cierra.classList.add('torv-no-imprime');
    this.el.replaceChildren(
      el('div', { class: 'torv-pr-titulo' }, icono(vista.icono), vista.titulo, cierra),
      this.dentro,
    );
    void this.llena(vista, this.turno);
  }

  private async llena(vista: (typeof VISTAS)[PanelAbierto], turno: number): Promise<void> {
    let hijos: Hijo[];
    try {
      hijos = await vista.pinta(this.r);
    } catch (error) {
      hijos = [el('p', { class: 'torv-pr-mal' }, vista.falla + motivoDe(error))];
    }
    // a later one is on its way
    if (turno === this.turno) this.dentro.replaceChildren(...(hijos as HTMLElement[]));
  }

  /** Lights the figure of a block; null puts the light out. */
  enciende(id: string | null): void {
    this.dentro.querySelector('.torv-pr-fig.is-actual')?.classList.remove('is-actual');
    if (id) this.dentro.querySelector(`[data-fid="${CSS.escape(id)}"]`)?.classList.add('is-actual');
  }
}
