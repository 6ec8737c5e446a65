import type { Region } from '../../../core/documento/tipos';
import { el } from '../../../kits/dom';
import { type ConCopias, type Copia, dicen, huella } from './copia';

const VIEJA = 'torv-de-antes';
/** After the last change, in ms. */
const REPOSO = 150;

/** Tells, in a region and on the lines that it wrote, that these hold values which it has no longer. */
export class AvisoCopias {
  private readonly texto = el('span');
  private readonly boton = el(
    'button',
    { type: 'button', class: 'torv-btn is-sm', onclick: () => void this.alPulsar() },
    'Escribir de nuevo',
  );
  private readonly nota = el(
    'div',
    { class: 'torv-copias torv-nota is-warn torv-no-imprime torv-interactive', role: 'status' },
    this.texto,
    this.boton,
  );
  private marcadas: HTMLElement[] = [];
  private suelta: (() => void) | null = null;
  private reloj: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly r: ConCopias) {}

  /** After each change of the region, and of the sheet while there is something to tell. */
  alDia(): void {
    if (!this.r.data.copias && !this.suelta) return;
    clearTimeout(this.reloj);
    this.reloj = setTimeout(() => this.mira(), REPOSO);
  }

  private mira(): void {
    const { r } = this;
    const viejas = this.viejas();
    const lineas = viejas.flatMap((c) => this.lineas(c).flatMap((l) => l.el ?? []));
    if (lineas.length === 0) {
      this.termina();
      return;
    }
    for (const l of this.marcadas) l.classList.toggle(VIEJA, lineas.includes(l));
    for (const l of lineas) l.classList.add(VIEJA);
    this.marcadas = lineas;
    const intactas = viejas.some((c) => this.intacta(c));
    this.boton.hidden = !intactas;
    this.texto.textContent = intactas
      ? 'Lo escrito en la hoja tiene los valores de antes.'
      : 'Lo escrito en la hoja tiene los valores de antes. Allí hay algo suyo y no se toca: vuelva a resolver y quite lo viejo.';
    if (!this.nota.isConnected) r.body?.append(this.nota);
    // lines come and go, and are written in, while the region rests
    this.suelta ??= r.doc.on('change', () => this.alDia());
  }

  termina(): void {
    clearTimeout(this.reloj);
    this.suelta?.();
    this.suelta = null;
    for (const l of this.marcadas) l.classList.remove(VIEJA);
    this.marcadas = [];
    this.nota.remove();
  }

  private lineas({ lineas }: Copia): Region[] {
    return lineas.flatMap((id) => this.r.doc.regions.get(id) ?? []);
  }

  private viejas(): Copia[] {
    const { r } = this;
    // what is painted late may be of a region that is gone
    if (r.doc.regions.get(r.id) !== r) return [];
    return (r.data.copias ?? []).filter((c) => c.de === r.id && huella(r.valoresCopiados(c.que)) !== c.valores);
  }

  /** All lines are there as they were written, and nobody else's stands among them. */
  private intacta(c: Copia): boolean {
    const lineas = this.lineas(c);
    if (lineas.length < c.lineas.length || dicen(lineas) !== c.tal) return false;
    const cajas = lineas.map((l) => l.bounds());
    const [arriba, abajo] = [Math.min(...cajas.map((b) => b.y)), Math.max(...cajas.map((b) => b.y + b.h))];
    return [...this.r.doc.regions.values()].every((otra) => {
      const { y, h } = otra.bounds();
      return lineas.includes(otra) || y + h <= arriba || y >= abajo;
    });
  }

  private async alPulsar(): Promise<void> {
    const { history } = this.r.doc;
    let escritas = 0;
    for (const c of this.viejas().filter((vieja) => this.intacta(vieja))) {
      const antes = history.pila.at(-1);
      await this.r.escribeDeNuevo(c.que, c.lineas);
      if (history.pila.at(-1) !== antes && escritas++ > 0) history.une('Escribir de nuevo');
    }
  }
}
