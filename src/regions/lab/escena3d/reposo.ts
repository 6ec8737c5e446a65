import { el, esSafari, type Oyentes } from '../../../kits/dom';

const REPOSO = 800;

/**
 * Safari blurs the whole paper around a living scene. There, while nobody looks into one, its pictures stand in its place.
 * `quieta` says whether it has been drawn; `redibuja` draws it again, for a canvas that was away comes back empty.
 */
export class Reposo {
  private reloj: ReturnType<typeof setTimeout> | undefined;
  private fotos: [lienzo: HTMLCanvasElement, foto: HTMLImageElement][] = [];

  constructor(
    private readonly host: HTMLElement,
    private readonly quieta: () => boolean,
    redibuja: () => void,
    vida: Oyentes,
  ) {
    if (!esSafari()) return;
    vida.en(host, 'pointerenter', () => {
      const dormia = this.fotos.length > 0;
      this.despierta();
      if (dormia) redibuja();
    });
    vida.en(host, 'pointerleave', () => this.espera());
    vida.alAcabar(() => clearTimeout(this.reloj));
  }

  /** The scene itself. It rests again when it is left alone. */
  despierta(): void {
    for (const [lienzo, foto] of this.fotos) {
      foto.remove();
      lienzo.style.display = '';
    }
    this.fotos = [];
    this.espera();
  }

  private espera(): void {
    clearTimeout(this.reloj);
    if (esSafari()) this.reloj = setTimeout(() => this.retrata(), REPOSO);
  }

  private retrata(): void {
    const lienzos = [...this.host.querySelectorAll('canvas')];
    if (this.fotos.length > 0 || lienzos.length === 0) return;
    if (!this.quieta() || this.host.matches('.torv-selected *, :hover')) {
      this.espera();
      return;
    }
    this.fotos = lienzos.map((lienzo) => {
      const foto = el('img', { alt: '', src: lienzo.toDataURL() });
      foto.style.cssText = lienzo.style.cssText;
      lienzo.after(foto);
      lienzo.style.display = 'none';
      return [lienzo, foto];
    });
  }
}
