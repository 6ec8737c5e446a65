import { el } from '../../../kits/dom';
import { tex } from '../../../kits/tipografia';
import { TORV } from '../../../torv';
import type { MatrixRegion } from '../region';

/** A dialog that explains a result, filled from top to bottom. */
export class Vista {
  private readonly caja = el('div', { class: 'torv-mz-pasos' });

  constructor(
    private readonly r: MatrixRegion,
    private readonly titulo: string,
  ) {}

  parrafo(texto: string): this {
    if (texto) this.caja.append(el('p', null, texto));
    return this;
  }

  /** Mathematics under a heading; without LaTeX, its text. */
  bloque(titulo: string, latex: string, llano = ''): this {
    const formula = el('div', { class: [latex && 'torv-mz-formula'] });
    if (latex) tex(formula, latex, { display: true });
    else formula.textContent = llano;
    this.caja.append(el('section', null, el('h3', null, titulo), formula));
    return this;
  }

  pon(nodo: HTMLElement): this {
    this.caja.append(nodo);
    return this;
  }

  abre(): void {
    void TORV.App?.modal({
      title: `${this.titulo} · ${this.r.ahora.name}`,
      body: this.caja,
      buttons: [{ label: 'Cerrar', value: null, primary: true }],
      wide: true,
    });
  }
}
