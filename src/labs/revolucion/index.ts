import type { OpcionMenu } from '../../core/documento/tipos';
import type { Escena3D, OpcionesEscena } from '../../kits/escena3d/tipos';
import { type DatosLab, LabRegion, type PestanaDe, type ResultadoLab } from '../../regions/lab';
import { arandelas } from './arandelas';
import { type Barra, hazBarra } from './barra';
import { capas } from './capas';
import { comparar } from './comparar';
import { discos } from './discos';
import { type Instante, objetos3D, type Ver } from './malla';
import { meta } from './meta';
import { pappus } from './pappus';
import type { Primitiva } from './primitiva';
import { superficie } from './superficie';
import type { ModeloRevolucion, ResultadoRevolucion } from './tipos';

const PESTANAS = { discos, arandelas, capas, comparar, pappus, superficie };

const GRADO = Math.PI / 180;
/** The opening: from where to where in degrees, and how long in ms. */
const [DESDE, HASTA, DURA] = [2, 360, 3000];
/** Calculations may wait so long while a slider moves. */
const PAUSA = 320;
/** In perspective, what is nearest grows past the box that was framed. */
const AIRE = 0.84;

const VISTA = { azimut: 58, elevacion: 18, tipo: 'perspectiva' } as const;
const OPCIONES: Partial<OpcionesEscena> = {
  ...{ autoEncuadre: false, rejilla: true, menor: true, ejes: true, numeros: true, nombres: true, apretar: true },
  // the sheet of the curve stands upright
  letras: ['x', '', 'y'],
};

/** Solids that open under the hand: what is calculated and what is drawn are two things, and only the first takes time. */
export class RevolucionLab extends LabRegion<DatosLab, typeof meta> {
  static override readonly META = meta;

  /** The last integral that the algebra engine solved. */
  primitiva: Primitiva | null = null;
  private readonly ver: Ver = { sup: true, reg: true, cor: true, ala: true };
  private barra: Barra | null = null;
  private modelo: ModeloRevolucion | null = null;
  /** What is drawn now; while nobody holds a slider, what the fields say. */
  private thVivo = 2 * Math.PI;
  private tcVivo = 0;
  private enMano = false;
  private fotograma: number | null = null;
  /** The scene that was framed last, and for what. */
  private encuadrada: { escena: Escena3D; clave: string | undefined } | null = null;

  calcula({ id }: PestanaDe<typeof meta>): ResultadoRevolucion {
    return PESTANAS[id](this);
  }

  // --- the drawing ---------------------------------------------------------------------------------------------

  private instante(m: ModeloRevolucion): Instante {
    return { ...m, ver: this.ver, thVivo: this.thVivo, tcVivo: this.tcVivo };
  }

  override pinta(res: (ResultadoLab & ResultadoRevolucion) | null): void {
    const modelo = res?.modelo ?? null;
    // a late part of an answer brings the same model, while the sliders may already be further on
    const otro = modelo !== this.modelo;
    this.modelo = modelo;
    if (!modelo) this.para();
    else if (otro && !this.enMano && this.fotograma === null)
      [this.thVivo, this.tcVivo] = [modelo.th * GRADO, modelo.tc];
    if (res && modelo) {
      res.espacio = {
        objetos: objetos3D(this.instante(modelo), false),
        vista: VISTA,
        opciones: OPCIONES,
        alMostrar: (escena) => this.encuadra(escena, modelo, res.clave3d),
      };
    }
    super.pinta(res);
    if (otro) this.ponBarra();
  }

  /** Frames the whole solid when it is another one: opening it never makes the picture jump. */
  private encuadra(escena: Escena3D, modelo: ModeloRevolucion, clave: string | undefined): void {
    if (this.encuadrada?.escena === escena && this.encuadrada.clave === clave) return;
    this.encuadrada = { escena, clave };
    const ver = { sup: true, reg: true, cor: false, ala: false };
    const entero = objetos3D({ ...this.instante(modelo), thVivo: 2 * Math.PI, ver }, true);
    const ahora = escena.getObjetos();
    escena.setObjetos(entero).encuadrar().zoom(AIRE).setObjetos(ahora);
  }

  /** Draws this instant again; nothing is calculated. */
  private redibuja3D(rapida: boolean): void {
    if (this.modelo) this.espacio?.prisa(rapida).setObjetos(objetos3D(this.instante(this.modelo), rapida));
  }

  // --- the bar -------------------------------------------------------------------------------------------------

  override construyeCuerpo(): void {
    this.para();
    this.enMano = false;
    this.barra = null;
    super.construyeCuerpo();
    const { ui } = this;
    if (!ui?.stage) return;
    ui.stage.classList.add('es-rev3d');
    this.barra = this.creaBarra();
    ui.stage.after(this.barra.raiz);
    this.ponBarra();
  }

  private creaBarra(): Barra {
    return hazBarra(
      {
        coge: () => {
          this.para();
          this.enMano = true;
          this._gesto = true;
        },
        suelta: () => this.suelta(),
        gira: (grados) => {
          this.para();
          this.thVivo = grados * GRADO;
          this.lleva('th', grados, 'Girar el sólido');
        },
        corta: (parte) => {
          if (!this.modelo) return;
          const { a, b } = this.modelo;
          this.tcVivo = a + (b - a) * parte;
          this.lleva('tc', Number(this.tcVivo.toPrecision(8)), 'Mover la rebanada');
        },
        alterna: (parte) => {
          this.ver[parte] = !this.ver[parte];
          this.redibuja3D(false);
        },
        anima: () => this.anima(),
      },
      this.ver,
    );
  }

  /** A slider moves: the drawing follows at once, the field and its step in their time. */
  private lleva(k: 'th' | 'tc', v: number, etiqueta: string): void {
    this.barra?.ponAngulo(this.thVivo / GRADO);
    this.barra?.ponCorte(this.modelo, this.tcVivo);
    this.redibuja3D(true);
    this.pon(k, v);
    this.edicion.apunta(etiqueta, PAUSA);
  }

  private suelta(): void {
    if (!this.enMano) {
      // by keyboard, a run of presses is one step
      this.redibuja3D(false);
      return;
    }
    this.enMano = false;
    this._gesto = false;
    this.redibuja3D(false);
    this._commitNow();
  }

  private ponBarra(): void {
    const { barra, modelo } = this;
    if (!barra) return;
    if (this.enMano || this.fotograma !== null) return;
    if (modelo) barra.ponAngulo(modelo.th);
    barra.ponCorte(modelo);
  }

  // --- the opening -----------------------------------------------------------------------------------------------

  /** Opens the solid from 2° to 360°, or stops where it is. */
  anima(): void {
    if (this.fotograma !== null) {
      this.para();
      return;
    }
    if (!this.modelo) return;
    let inicio: number | null = null;
    const paso = (ts: number): void => {
      if (this.fotograma === null) return;
      inicio ??= ts;
      const s = Math.min(1, (ts - inicio) / DURA);
      const grados = DESDE + (HASTA - DESDE) * s;
      this.thVivo = grados * GRADO;
      this.barra?.ponAngulo(grados);
      this.redibuja3D(s < 1);
      if (s < 1) this.fotograma = requestAnimationFrame(paso);
      else this.acaba();
    };
    this.fotograma = requestAnimationFrame(paso);
    this.barra?.ponCorre(true);
  }

  private acaba(): void {
    this.para();
    // open all round is what an empty field means
    if (this.val('th').trim() && this.modelo?.th !== HASTA) this.cambia('th', HASTA, true);
  }

  private para(): void {
    if (this.fotograma === null) return;
    cancelAnimationFrame(this.fotograma);
    this.fotograma = null;
    this.barra?.ponCorre(false);
  }

  protected override beforeUnmount(): void {
    this.para();
    this.barra = null;
    this.encuadrada = null;
    super.beforeUnmount();
  }

  override contextActions(): OpcionMenu[] {
    const { espacio } = this;
    const delSolido: OpcionMenu[] = [
      { icon: 'fa-solid fa-cube', label: 'Vista isométrica', run: () => espacio?.preset('iso') },
      { icon: 'fa-solid fa-crosshairs', label: 'Encuadrar el sólido', run: () => espacio?.encuadrar() },
    ];
    return [...(espacio ? delSolido : []), ...super.contextActions()];
  }
}
LabRegion.registra(RevolucionLab);
