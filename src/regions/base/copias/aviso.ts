import { el } from '../../../kits/dom';
import { type ConCopias, type Copia, esDeOtro, estan, huella, intacta } from './copia';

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
  private sueltan: (() => void)[] | null = null;
  private reloj: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly r: ConCopias) {}

  /** After each change of the region, and of the sheet while there is something to tell. */
  alDia(): void {
    if (!this.r.data.copias && !this.sueltan) return;
    clearTimeout(this.reloj);
    this.reloj = setTimeout(() => this.mira(), REPOSO);
  }

  private mira(): void {
    const { doc, body } = this.r;
    const viejas = this.viejas();
    if (viejas.length === 0) {
      this.termina();
      return;
    }
    // lines come and go, and are written in, while the region rests
    this.sueltan ??= (['change', 'reemplaza'] as const).map((ev) => doc.on(ev, () => this.alDia()));
    const dudosas = viejas.filter((c) => !esDeOtro(doc, c));
    this.marca(dudosas.flatMap((c) => estan(doc, c).flatMap((l) => l.el ?? [])));
    if (dudosas.length === 0) {
      this.nota.remove();
      return;
    }
    const intactas = dudosas.some((c) => intacta(doc, c));
    this.boton.hidden = !intactas;
    this.texto.textContent = intactas
      ? 'Lo escrito en la hoja tiene los valores de antes.'
      : 'Lo escrito en la hoja tiene los valores de antes. Allí hay cambios suyos, que no se tocan: vuelva a resolver y quite lo viejo.';
    if (!this.nota.isConnected) body?.append(this.nota);
  }

  private marca(lineas: HTMLElement[]): void {
    for (const l of this.marcadas) l.classList.toggle(VIEJA, lineas.includes(l));
    for (const l of lineas) l.classList.add(VIEJA);
    this.marcadas = lineas;
  }

  termina(): void {
    clearTimeout(this.reloj);
    for (const suelta of this.sueltan ?? []) suelta();
    this.sueltan = null;
    this.marca([]);
    this.nota.remove();
  }

  private viejas(): Copia[] {
    const { r } = this;
    // what is painted late may be of a region that is gone
    if (r.doc.regions.get(r.id) !== r) return [];
    return (r.data.copias ?? []).filter(
      (c) => c.de === r.id && huella(r.valoresCopiados(c.que)) !== c.valores && estan(r.doc, c).length > 0,
    );
  }

  private async alPulsar(): Promise<void> {
    const { doc } = this.r;
    const { history } = doc;
    let escritas = 0;
    for (const c of this.viejas().filter((vieja) => intacta(doc, vieja))) {
      const antes = history.pila.at(-1);
      await this.r.escribeDeNuevo(c.que, c.lineas);
      if (history.pila.at(-1) !== antes && escritas++ > 0) history.une('Escribir de nuevo');
    }
  }
}
