import { fichaDe } from '../../datos/piezas-circuito';
import { el } from '../../kits/dom';
import type { Pieza, TipoPieza } from '../../math/circuito/comun/tipos';
import { type Descomposicion, descompone } from '../../math/circuito/tarjeta-pieza/forma';
import type { LecturaPieza } from '../../math/circuito/valor';
import { enfocaClave, type Hueco, type Marco, marco, rehaz } from '../../regions/base/tarjeta';
import type { CircuitoRegion } from '../../regions/circuito/region';
import type { TarjetaAbierta } from '../../regions/circuito/tipos';
import { acciones, cabeza, tipos } from './cabeza';
import { calculo, control, interruptor, resultado } from './calculo';
import { interpreta, lector, omegaDe } from './lee';
import { nota, seccion } from './piezas';
import { rotulo } from './rotulo';
import type { Ajustes, Estado, Ficha, Seccion } from './tipos';
import { eligeModo, PRIMERA, valor } from './valor';

const MIDE: { readonly [T in TipoPieza]?: string } = {
  A: 'Un amperímetro ideal no tiene valor: mide la corriente que lo atraviesa, del borne a al b (por dentro es un cable).',
  Vm: 'Un voltímetro ideal no tiene valor: mide la tensión V(a) − V(b) entre sus bornes (por dentro no pasa corriente).',
};

const fija = (lo: HTMLElement): Seccion => ({ el: lo, alDia() {} });

/** The card in which one part of a circuit is written and explained. It keeps no copy: all that it shows is read again. */
export class Tarjeta implements TarjetaAbierta, Ficha {
  pid: string | null = null;
  readonly ajustes: Ajustes = {
    modo: 'numero',
    prefijo: '',
    unidad: '',
    serie: 'E24',
    bandas: 4,
    tolerancia: null,
    banda: null,
  };
  private marco: Marco | null = null;
  private secciones: Seccion[] = [];
  private linea: { falla(error: string): void } | null = null;
  /** The type that the card was built for. */
  private tipo: TipoPieza | null = null;
  /** A value that is being typed and not saved yet. */
  private vivo: string | null = null;
  /** Why the last thing that was typed could not be taken, until something else is or the part is worth something else. */
  private aviso = '';
  private avisoDe = '';

  constructor(readonly r: CircuitoRegion) {}

  get abierta(): boolean {
    return this.marco !== null;
  }

  pieza(): Pieza | null {
    return this.r.modelo.piezas.find((p) => p.id === this.pid) ?? null;
  }

  // --- life --------------------------------------------------------------------------------------------------------

  abre(pid: string, foco = ''): boolean {
    if (!this.r.modelo.piezas.some((p) => p.id === pid)) return false;
    if (pid !== this.pid) this.confirmaPendiente();
    this.marco ??= marco(this.r, () => this.sitio(), {
      clase: 'torv-pz',
      nombre: 'Pieza del circuito',
      alCerrar: (guarda) => this.alCerrar(guarda),
    });
    const otra = pid !== this.pid;
    this.pid = pid;
    if (otra || this.pieza()!.tipo !== this.tipo) this.construye();
    else this.refresca();
    this.marco.coloca();
    this.r._pintaCapa();
    if (foco) this.enfoca(foco);
    return true;
  }

  private enfoca(que: string): void {
    const clave = que === 'valor' ? (this.tipo === 'SW' ? 'switch' : PRIMERA[this.ajustes.modo]) : que;
    enfocaClave(this.marco!.el, clave);
    (document.activeElement as HTMLInputElement | null)?.select?.();
  }

  /** Where the part is in the window. */
  private sitio(): Hueco | null {
    const nodo = this.r.lienzo.querySelector(`[data-k="pieza"][data-id="${CSS.escape(this.pid ?? '')}"]`);
    return nodo?.getBoundingClientRect() ?? null;
  }

  sigue(): void {
    if (!this.marco) return;
    const { sel } = this.r;
    if (sel?.k !== 'pieza' || !this.r.modelo.piezas.some((p) => p.id === sel.id)) this.marco.cierra(true);
    else if (sel.id !== this.pid) this.abre(sel.id);
    else if (this.pieza()!.tipo !== this.tipo) {
      this.vivo = null;
      this.construye();
      this.marco.coloca();
    } else {
      this.refresca();
      this.marco.coloca();
    }
  }

  cierra(volverFoco = false): void {
    this.marco?.cierra(true);
    if (volverFoco) this.r.el?.focus({ preventScroll: true });
  }

  private alCerrar(guarda: boolean): void {
    if (guarda) this.confirmaPendiente();
    this.marco = null;
    this.secciones = [];
    this.pid = null;
    this.tipo = null;
    this.vivo = null;
    this.r._vistaPreviaTarjeta(null);
    if (guarda) this.r._pintaCapa();
  }

  // --- content -----------------------------------------------------------------------------------------------------

  rehaz(clave?: string): void {
    if (this.marco) this.construye(clave, this.pieza()?.tipo === this.tipo);
  }

  /** `mismo`: the way in which the value is written stays as the user has it. */
  private construye(clave?: string, mismo = false): void {
    const p = this.pieza();
    if (!p) return;
    if (!mismo) {
      eligeModo(this, p);
      this.ajustes.banda = null;
    }
    this.tipo = p.tipo;
    const cierra = (): void => this.cierra(true);
    const suyo = valorDe(this, p);
    this.linea = suyo.entendi;
    const deTipo = tipos(this, p);
    this.secciones = [
      cabeza(p, cierra),
      ...(deTipo ? [fija(deTipo)] : []),
      suyo.seccion,
      rotulo(this, p),
      ...(fichaDe(p.tipo).mide ? [control(this)] : []),
      calculo(this),
      resultado(this),
      acciones(this, p, () => this.cierra()),
    ];
    const [encabezado, ...resto] = this.secciones.map((s) => s.el);
    rehaz(this.marco!.el, [encabezado!, el('div', { class: 'torv-pz-cuerpo' }, resto)], clave);
    this.aviso = '';
    this.refresca();
  }

  refresca(): void {
    const p = this.pieza();
    if (!p || !this.marco) return;
    const texto = this.vivo ?? p.valor;
    const conValor = fichaDe(p.tipo).papel !== null;
    const estado: Estado = { p, texto, vivo: this.vivo !== null, leido: conValor ? this.lee(texto) : null };
    this.marco.el.setAttribute('aria-label', `${fichaDe(p.tipo).nombre} ${p.rotulo}`.trim());
    for (const s of this.secciones) s.alDia(estado);
    if (p.valor !== this.avisoDe) this.aviso = '';
    if (this.aviso) this.linea?.falla(this.aviso);
  }

  // --- what the sections ask ---------------------------------------------------------------------------------------

  lee(texto: string): LecturaPieza {
    return interpreta(this.r, this.pieza()!, texto);
  }

  descompone(texto: string): Descomposicion {
    const lee = lector(this.r);
    return descompone(texto, this.pieza()!.tipo, (t) => lee(t, { avisos: [], valorPieza: true }));
  }

  omega(): number | null {
    return omegaDe(this.r);
  }

  vive(texto: string): void {
    this.vivo = texto;
    this.aviso = '';
    this.r._vistaPreviaTarjeta({ id: this.pid!, valor: texto });
    this.refresca();
  }

  deja(): void {
    this.vivo = null;
    this.aviso = '';
    this.r._vistaPreviaTarjeta(null);
    this.refresca();
  }

  cambia(cambio: Parameters<CircuitoRegion['cambiaPieza']>[1], etiqueta: string): void {
    this.aviso = '';
    if (this.pieza()) this.r.cambiaPieza(this.pid!, cambio, etiqueta);
    this.refresca();
  }

  guarda(texto: string, etiqueta: string): void {
    this.vivo = null;
    this.cambia({ valor: texto }, etiqueta);
  }

  confirma(texto: string, etiqueta: string): void {
    this.guarda(texto, etiqueta);
    // the focus is on its way: whoever has gone on with Tab keeps the control that he is in
    setTimeout(() => {
      const p = this.pieza();
      if (!p || !this.marco || this.vivo !== null) return;
      const antes = { ...this.ajustes };
      eligeModo(this, p);
      if (this.ajustes.modo === antes.modo) return;
      const foco = document.activeElement;
      const enCasilla = Object.values(PRIMERA).includes((foco as HTMLElement | null)?.dataset?.clave ?? '');
      if (this.marco.el.contains(foco) && !enCasilla) Object.assign(this.ajustes, antes);
      else this.construye(enCasilla ? PRIMERA[this.ajustes.modo] : undefined);
    });
  }

  confirmaPendiente(): void {
    const { vivo } = this;
    this.vivo = null;
    if (vivo !== null && this.pieza()) this.r.cambiaPieza(this.pid!, { valor: vivo }, 'Cambiar valor');
  }

  avisa(error: string): void {
    this.aviso = error;
    this.avisoDe = this.pieza()?.valor ?? '';
    this.linea?.falla(error);
  }
}

/** The section in which a part says what it is worth; meters have nothing to say. */
function valorDe(f: Ficha, p: Pieza): { seccion: Seccion; entendi: { falla(error: string): void } | null } {
  if (p.tipo === 'SW') return { seccion: interruptor(f), entendi: null };
  const mide = MIDE[p.tipo];
  if (mide) return { seccion: fija(seccion('Lo que mide', nota(mide))), entendi: null };
  const suya = valor(f, p);
  return { seccion: suya, entendi: suya.entendi };
}
