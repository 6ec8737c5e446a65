import { motivoDe } from '../../../kits/comun';
import { copiaTexto, el } from '../../../kits/dom';
import { pide } from '../../../torv';
import { boton, icono } from '../../base/piezas';
import { avisa } from '../avisa';
import { asoma } from '../marcas';
import { abreEnCelda } from '../python/celda';
import { contextoPython } from '../python/contexto';
import type { ProgramaRegion } from '../region';
import type { PanelAbierto } from '../tipos';
import { dibujaFlujo } from './flujo';

const COPIADO = 1500;

/** The whole program as Python, with what it takes from the sheet. */
async function enPython(r: ProgramaRegion): Promise<string> {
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

/** What a panel shows now: two with the same `clave` look the same. */
interface Vista {
  clave: string;
  pinta(): HTMLElement[];
}

interface Clase {
  icono: string;
  titulo: string;
  falla: string;
  lee(r: ProgramaRegion): Promise<Vista>;
}

const VISTAS: Readonly<Record<PanelAbierto, Clase>> = {
  flujo: {
    icono: 'fa-solid fa-diagram-project',
    titulo: ' Diagrama de flujo',
    falla: 'No se pudo dibujar: ',
    async lee(r) {
      const diagrama = (await pide('ProgramaFlujo')).diagrama(structuredClone(r.prog));
      return { clave: JSON.stringify(diagrama), pinta: () => dibujaFlujo(r, diagrama) };
    },
  },
  python: {
    icono: 'fa-brands fa-python',
    titulo: ' Como Python',
    falla: 'No se pudo traducir: ',
    async lee(r) {
      const codigo = await enPython(r);
      return { clave: codigo, pinta: () => pintaPython(r, codigo) };
    },
  },
};

const pintaPython = (r: ProgramaRegion, codigo: string): HTMLElement[] => [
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

/** Shows the program as a flowchart or as Python. */
export class Panel {
  readonly el = el('div', { class: 'torv-pr-panel' });
  private readonly dentro = el('div');
  private abierto: PanelAbierto | null = null;
  private visto = '';
  private turno = 0;
  private luz: string | null = null;
  private porAsomar = false;

  constructor(private readonly r: ProgramaRegion) {}

  /** Follows the program and what it takes from the sheet; what would look the same stays, and keeps its place. */
  pinta(): void {
    const { panel } = this.r.ahora;
    this.turno++;
    this.el.hidden = !panel;
    if (panel !== this.abierto) this.abre(panel);
    if (panel) void this.llena(VISTAS[panel], this.turno);
  }

  /** Whoever opens it now wants to see it. */
  asoma(): void {
    this.porAsomar = true;
  }

  private abre(panel: PanelAbierto | null): void {
    this.abierto = panel;
    this.visto = '';
    this.dentro.replaceChildren();
    if (!panel) {
      this.el.replaceChildren();
      return;
    }
    const cierra = boton('fa-solid fa-xmark', 'Cerrar', () => this.r.alternaPanel(panel));
    cierra.classList.add('torv-no-imprime');
    const { icono: clase, titulo } = VISTAS[panel];
    this.el.replaceChildren(el('div', { class: 'torv-pr-titulo' }, icono(clase), titulo, cierra), this.dentro);
  }

  private async llena({ lee, falla }: Clase, turno: number): Promise<void> {
    let vista: Vista;
    try {
      vista = await lee(this.r);
    } catch (error) {
      const clave = falla + motivoDe(error);
      vista = { clave, pinta: () => [el('p', { class: 'torv-pr-mal' }, clave)] };
    }
    // a later one is on its way
    if (turno !== this.turno || vista.clave === this.visto) return;
    this.visto = vista.clave;
    this.dentro.replaceChildren(...vista.pinta());
    this.enciende(this.luz);
    if (this.porAsomar) asoma(this.el);
    this.porAsomar = false;
  }

  /** Lights the figure of a block; null puts the light out. */
  enciende(id: string | null): void {
    this.luz = id;
    this.dentro.querySelector('.torv-pr-fig.is-actual')?.classList.remove('is-actual');
    if (id) this.dentro.querySelector(`[data-fid="${CSS.escape(id)}"]`)?.classList.add('is-actual');
  }
}
