/*
 * Keeps one floating card in step with the selected vector, the sheet and what is being typed.
 * Typing passes through vive, which previews the row's text, reads it and fills the other rows;
 * confirming passes through confirma and guardaTexto, which write it to the sheet. refresca goes
 * the other way, from the sheet to the fields, and leaves the value rows alone while `vivo` or
 * `fallo` is set. Pending text belongs to `vid`, so it has to be saved before `vid` changes or is
 * cleared.
 */
import { motivoDe } from '../../../kits/comun';
import { el } from '../../../kits/dom';
import { tex } from '../../../kits/tipografia';
import type { Modelo, Vector } from '../../../math/vectores/base/modelo';
import { TarjetaVector as T } from '../../../math/vectores/tarjeta';
import type { BaseRegion } from '../../base';
import { boton } from '../../base/piezas';
import { casilla, enfocaClave, llena, type Marco, marco, rehaz } from '../../base/tarjeta';
import { esFuncion, textoDe } from '../lecturas';
import { escribeValor } from '../ordenes/cambia';
import { geometriaDe } from '../pinta/geometria';
import type { VectoresRegion } from '../region';
import type { Hueco, TarjetaAbierta } from '../tipos';
import { type Aspecto, aspecto } from './aspecto';
import { pintaEntendi, pintaFallo } from './entendi';
import { type FilasValor, type FilaValor, filasDeValor } from './valor';

/** Where a vector is in the window; null when it is not drawn. */
function rectVector(r: VectoresRegion, id: string): Hueco | null {
  if (r._esp) return r._esp.rect(id);
  const M = r._mapa();
  const g = M && geometriaDe(r, M).find((x) => x.id === id);
  if (!g || !r.plano) return null;
  const caja = r.plano.el.getBoundingClientRect();
  // The points of the arrow are in the plane's own pixels, but the box is measured as shown on
  // screen. A plane 800 px wide shown at 400 gives 0.5, so a point at 100 falls 50 px from the
  // left edge.
  const f = caja.width / r.plano.el.clientWidth;
  // Tail and tip are paired by axis, since an arrow may point left or up and either end can be the
  // smaller one.
  const [xs, ys] = [0, 1].map((eje) => [g.a[eje]! * f, g.b[eje]! * f]) as [number[], number[]];
  return {
    left: caja.left + Math.min(...xs) - 12,
    right: caja.left + Math.max(...xs) + 12,
    top: caja.top + Math.min(...ys) - 12,
    bottom: caja.top + Math.max(...ys) + 12,
  };
}

/** The content of the card for one vector. */
interface Contenido {
  valor: FilasValor;
  aspecto: Aspecto;
  nombre: HTMLInputElement;
  muestra: HTMLElement;
  aviso: HTMLElement;
  entendi: HTMLElement;
}

/** The card in which a vector is written, in any form, and dressed. What is typed shows at once and is saved when it is confirmed. */
export class Ficha implements TarjetaAbierta {
  vid: string | null = null;
  private marco: Marco | null = null;
  private dentro: Contenido | null = null;
  /** What is being typed and not saved yet. */
  private vivo: { fila: FilaValor; texto: string } | null = null;
  /** What was typed last could not be taken: that and why stay until something else is done, whatever the sheet computes. */
  private fallo = false;

  constructor(private readonly r: VectoresRegion & BaseRegion<Modelo>) {}

  get abierta(): boolean {
    return this.marco !== null;
  }

  abre(id: string, foco = 'texto'): void {
    const v = this.r._vector(id);
    if (!v) return;
    // Pending text is saved to the vector in `vid`, so this must come before `vid` takes the new
    // id.
    if (id !== this.vid) this.confirmaPendiente();
    // An open frame is reused. Its callback reads `vid` when it is called, so the same frame can
    // follow another vector.
    this.marco ??= marco(this.r, () => (this.vid ? rectVector(this.r, this.vid) : null), {
      clase: 'torv-vf',
      nombre: 'Vector',
      alCerrar: (guarda) => this.alCerrar(guarda),
    });
    // Opening the same vector again keeps its fields, and with them any text not saved yet; only
    // the focus moves.
    if (id !== this.vid || !this.dentro) {
      this.vid = id;
      this.construye(v);
    }
    this.refresca();
    this.marco.coloca();
    enfocaClave(this.marco.el, foco);
    (document.activeElement as HTMLInputElement | null)?.select?.();
  }

  private alCerrar(guarda: boolean): void {
    // Saving needs both `vid` and `dentro`, for the target and the name of the undo step, so it
    // goes before they are cleared.
    if (guarda) this.confirmaPendiente();
    this.marco = null;
    this.dentro = null;
    this.vid = null;
    this.vivo = null;
    this.r.vistaPrevia('', null);
  }

  cierra(guarda: boolean): void {
    this.marco?.cierra(guarda);
  }

  /**
   * Follows the selection of the region: closes, moves to another vector or just repaints. It does
   * nothing while the card is closed.
   */
  sigue(): void {
    if (!this.marco) return;
    this.fallo = false;
    const { selId } = this.r;
    // Pending text is kept if something is still selected or the card's own vector still exists.
    // With nothing selected and that vector gone, it is dropped.
    if (!selId || !this.r._vector(selId)) this.cierra(selId !== null || !!(this.vid && this.r._vector(this.vid)));
    else if (selId !== this.vid) {
      this.confirmaPendiente();
      this.vid = selId;
      this.construye(this.r._vector(selId)!);
      this.refresca();
      this.marco.coloca();
    } else this.refresca();
  }

  /**
   * Builds the fields anew for one vector and forgets an earlier failure. The text row starts
   * empty, so callers run refresca afterwards to fill it from the sheet.
   */
  private construye(v: Vector): void {
    const { r } = this;
    this.fallo = false;
    const [entendi, muestra, aviso] = [
      el('div', { class: 'torv-vf-entendi', role: 'status' }),
      el('span', { class: 'torv-vf-muestra', 'aria-hidden': 'true' }),
      el('p', { class: 'torv-vf-aviso', role: 'status', hidden: true }),
    ];
    const nombre = casilla({
      clave: 'nombre',
      etiqueta: 'Nombre del vector en la hoja',
      texto: v.nombre,
      alEscribir: () => this.pintaNombre(),
      alConfirmar: (t) => r.cambiaVector(v.id, { nombre: t }, 'Renombrar el vector').ok,
      alDejar: () => this.pintaNombre(),
    });
    // A space view that brings its own rows takes the place of the plane ones; both get the same
    // callbacks.
    const valor = (r._esp?.filas ?? filasDeValor)(v, {
      vive: (f) => this.vive(f),
      confirma: (f) => this.confirma(f),
      deja: () => this.deja(),
      deslizador: (que) => {
        // The card closes first, so that what was typed is saved before the slider is made.
        // Closing clears `vid`, which is why `v.id` is used below.
        this.cierra(true);
        if (que === 'x' || que === 'y') void r.hazDeslizadorComp(v.id, que === 'x' ? 0 : 1);
        else void r.hazDeslizador(v.id, que);
      },
    });
    const vestido = aspecto(r, v.id, (error) => this.falla(error));
    this.dentro = { valor, aspecto: vestido, nombre, muestra, aviso, entendi };
    rehaz(this.marco!.el, [
      el(
        'div',
        { class: 'torv-vf-cabeza' },
        muestra,
        nombre,
        v.deHoja && el('small', { title: 'Lo define la hoja' }, 'de la hoja'),
        boton('fa-solid fa-trash-can', 'Borrar el vector', () => r.borra(v.id)),
        boton('fa-solid fa-xmark', 'Cerrar', () => this.cierra(true)),
      ),
      aviso,
      valor.el,
      entendi,
      el('hr'),
      vestido.el,
    ]);
  }

  private pintaNombre(): void {
    const { nombre, muestra, aviso } = this.dentro!;
    tex(muestra, nombre.value.trim() ? T.rotuloTex(T.plano(nombre.value)) : '?', { muda: true });
    const revisado = T.nombreValido(nombre.value, { usados: this.r._usados(this.vid ?? ''), esFuncion });
    // A vector defined by the sheet gets no warning about its name, even when the check fails.
    const falta = revisado.ok || this.r._vector(this.vid!)?.deHoja ? '' : revisado.error;
    aviso.textContent = falta;
    aviso.hidden = !falta;
  }

  /** A row is being typed in: the drawing and the other rows follow. */
  private vive(f: FilaValor): void {
    const { valor, entendi } = this.dentro!;
    this.fallo = false;
    try {
      const texto = valor.textoDe(f);
      // Set before the preview: a refresca that runs from here on sees it and does not overwrite
      // the row being typed in.
      this.vivo = { fila: f, texto };
      this.r.vistaPrevia(this.vid!, { valor: texto });
      const leido = this.r._interpreta(texto, { formula: this.r._vector(this.vid!)?.deHoja });
      pintaEntendi(entendi, leido, texto);
      valor.llena(leido, f);
      // The text field is left alone when it is the source, as rewriting it would disturb the
      // typing.
      if (f !== 'texto') valor.ponTexto(texto, true);
    } catch (error) {
      // A row that gives no text leaves nothing pending, so closing the card now saves neither it
      // nor the last good text.
      this.vivo = null;
      this.falla(motivoDe(error));
    }
  }

  private falla(error: string): void {
    // The flag keeps refresca from painting the saved reading over the message.
    this.fallo = true;
    pintaFallo(this.dentro!.entendi, error);
  }

  private confirma(f: FilaValor): boolean {
    const { valor } = this.dentro!;
    this.fallo = false;
    try {
      const texto = valor.textoDe(f);
      // Cleared only once the row has given its text, and before saving: with `vivo` still set,
      // the refresca in guardaTexto would skip the value rows.
      this.vivo = null;
      this.guardaTexto(texto, valor.pasos?.[f]);
      return true;
    } catch (error) {
      this.falla(motivoDe(error));
      return false;
    }
  }

  private guardaTexto(texto: string, paso = 'Cambiar el valor del vector'): void {
    const v = this.vid && this.r._vector(this.vid);
    if (!v) return;
    // Text equal to the saved one makes no edit and no undo step; the preview is taken away and
    // the rows go back to the saved form.
    if (texto === textoDe(v)) {
      this.r.vistaPrevia(v.id, null);
      this.refresca();
    } else escribeValor(this.r, v.id, texto, paso);
  }

  confirmaPendiente(): void {
    const { vivo } = this;
    // Emptied before saving, so a second call finds nothing pending and cannot save the same text
    // twice.
    this.vivo = null;
    if (vivo) this.guardaTexto(vivo.texto, this.dentro?.valor.pasos?.[vivo.fila]);
  }

  /**
   * Gives up what was typed: with both flags down and the preview gone, refresca brings back the
   * saved value.
   */
  private deja(): void {
    this.vivo = null;
    this.fallo = false;
    this.r.vistaPrevia(this.vid!, null);
    this.refresca();
  }

  refresca(): void {
    const v = this.vid && this.r._vector(this.vid);
    if (!this.dentro || !v) return;
    const { valor, aspecto: vestido, nombre, entendi } = this.dentro;
    llena(nombre, v.nombre);
    this.pintaNombre();
    vestido.alDia(v);
    // Name and looks are brought up to date above in any case; the value rows wait until nothing
    // is being typed and no failure is on show.
    if (this.vivo || this.fallo) return;
    const texto = textoDe(v);
    const leido = this.r._lect[v.id] ?? null;
    valor.ponTexto(texto);
    if (leido) valor.llena(leido);
    pintaEntendi(entendi, leido, texto);
  }
}
