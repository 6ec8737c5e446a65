import type { Escena3D } from '../../../kits/escena3d/tipos';
import type { EspacioLab } from '../tipos';

const NADA: EspacioLab = { objetos: [] };

/** The drawing in space of a "3d" tab. Its kit comes with the first one, and how the user turned it stays. */
export class Espacio {
  escena: Escena3D | null = null;
  private que = NADA;
  private pedida = false;
  private acabado = false;

  constructor(private readonly host: HTMLElement) {}

  /** Without anything to draw, as after an error, the scene is left empty. */
  pinta(que = NADA): void {
    this.que = que;
    if (this.escena) this.muestra(this.escena);
    else if (!this.pedida) void this.estrena();
  }

  private async estrena(): Promise<void> {
    this.pedida = true;
    try {
      const { GG3D } = await import('../../../kits/escena3d');
      if (this.acabado) return;
      this.host.replaceChildren();
      const { vista, opciones } = this.que;
      this.escena = GG3D(this.host, { vista, opciones });
      this.muestra(this.escena);
    } catch (error) {
      console.error('La escena no se pudo cargar', error);
      this.pedida = false;
      if (!this.acabado) this.host.textContent = 'La escena 3D no está disponible.';
    }
  }

  private muestra(escena: Escena3D): void {
    const { opciones, objetos, alMostrar } = this.que;
    if (opciones) escena.setOpciones(opciones);
    escena.setObjetos(objetos);
    alMostrar?.(escena);
  }

  destruye(): void {
    this.acabado = true;
    this.escena?.destroy();
  }
}
