import { anuncia, conDedo, el, oyentes } from '../../../kits/dom';
import { GG3D } from '../../../kits/escena3d';
import type { Escena3D, InfoCuadro } from '../../../kits/escena3d/tipos';
import type { Recuadro } from '../../../kits/plano/tipos';
import type { Camara } from '../../../kits/proyeccion3d/tipos';
import type { ModoArrastre } from '../../../math/vectores/3d/arrastre';
import { enTema } from '../../../math/vectores/pulido/color';
import type { MemoriaRotulos } from '../../../math/vectores/rotulos/planea';
import type { HazFilas } from '../ficha/valor';
import { enPalabras } from '../pinta/imagen';
import { RADIO } from '../puntero/busca';
import type { VectoresRegion } from '../region';
import type { Espacio, GestoVector, Hueco, ItemMenu } from '../tipos';
import { type Barra, construyeBarra } from './barra';
import { alMedir, asegura, comoSeVe, encuadra, guardaVista, muestraVista } from './camara';
import { type Centro, panelCentro } from './centro';
import { TINTA } from './escena/colores';
import { hazInsignia } from './escena/insignia';
import { construye } from './escena/objetos';
import { filasEnEspacio } from './filas';
import { escuchaPuntero } from './puntero';
import { pasoDe } from './puntero/arrastra';
import { pintaEncima } from './rotulos/pinta';
import { enPixeles, planEspacio } from './rotulos/plan';
import { teclaVista } from './teclas';
import type { Asa, Construido, P3 } from './tipos';

const NADA: Construido = { objs: [], geo: [], textos: [], avisos: [], errores: [], pareja: null };

/** Choose and drag; turn, also over vectors; move the scene like a sheet. */
export type HerramientaEspacio = 'sel' | 'girar' | 'desplazar';

const PISTAS: Record<HerramientaEspacio | 'z', string> = {
  sel: 'Una punta se mueve en su plano horizontal (z fija). Doble toque: por el eje z.',
  z: 'Una punta sube y baja por el eje z (x, y fijas). Doble toque: al plano.',
  girar: 'La mano gira la escena (también sobre los vectores).',
  desplazar:
    'Arrastre en el vacío: la escena se desplaza como una hoja. Flechas: desplazar; RePág/AvPág: profundidad; Alt: por los ejes.',
};

/** So many of the places of a label lie right beside what it names. */
const JUNTO = 9;

/** The space that a region shows in place of its plane. */
export class VistaEspacio implements Espacio {
  esc: Escena3D | null = null;
  herr: HerramientaEspacio = 'sel';
  mover: ModoArrastre = 'plano';
  dibujo = NADA;
  /** How much of the right hand is shown of each cross product. */
  readonly mano = new Map<string, number>();
  relojMano: ReturnType<typeof setInterval> | undefined;
  /** What is dragged, and what the box of the scene keeps meanwhile. */
  gesto: GestoVector | null = null;
  reserva: P3[] = [];
  sobre: Asa | null = null;
  conDedo = conDedo();
  /** The scale and the angles for which the drawing was built. */
  visto = { escala: 1, azimut: 0, elevacion: 0 };

  readonly vida = oyentes();
  readonly host = el('div', { class: 'torv-vec-lienzo torv-ve-host torv-interactive' });
  readonly insignia = hazInsignia();
  /** What has to be known of the drawing; below it, where it covers nothing. */
  private readonly avisos = el('div', { class: 'torv-ve-avisos', role: 'status', hidden: true });
  private tapado: Recuadro | null = null;
  private readonly estado = el('div', { class: 'torv-ve-estado' });
  private readonly bar: Barra;
  readonly centro: Centro;
  private readonly el: HTMLElement;
  private papel = '#ffffff';
  private memoria: MemoriaRotulos = {};
  readonly filas: HazFilas = (v, al) => filasEnEspacio(v, al, () => pasoDe(this));

  constructor(readonly r: VectoresRegion) {
    this.bar = construyeBarra(this);
    this.centro = panelCentro(this);
    this.el = el('div', { class: 'torv-ve' }, this.barra, this.host, this.avisos, this.estado);
  }

  get barra(): HTMLElement {
    return this.bar.el;
  }

  get lienzo(): HTMLElement | null {
    return this.host.querySelector('canvas');
  }

  monta(): void {
    const { r, host, vida } = this;
    for (const delPlano of [r._lienzo, r._barra2]) if (delPlano) delPlano.hidden = true;
    r._lienzo!.after(this.el);
    const { azimut = 32, elevacion = 22, tipo = 'ortografica' } = r.modelo.vista3d ?? {};
    const papelOscuro = '#151c25';
    const ejes = [TINTA.x, TINTA.y, TINTA.z];
    this.esc = GG3D(host, {
      vista: { azimut, elevacion, tipo },
      // A dragged tip changes the box of the scene at every move: framed again, it would run away.
      autoEncuadre: false,
      opciones: { ayuda: false, nombres: false },
      coloresEjes: { claro: ejes, oscuro: ejes.map((c) => enTema(c, papelOscuro)) },
      pasoComun: true,
      alPintar: (ctx, cam, info) => this.alPintar(ctx, cam, info),
      dice: () => `Vectores en el espacio. ${enPalabras(r).replaceAll('\n', '. ')}`,
      onVista: () => guardaVista(this),
    });
    host.append(this.insignia.el);
    escuchaPuntero(this);
    this.pinta();
    this.dice();
    let medido = false;
    const mira = new ResizeObserver(() => {
      if (!host.clientHeight) return;
      host.style.setProperty('--torv-vec-alto', `${host.clientHeight}px`);
      if (medido) alMedir(this);
      else muestraVista(this);
      medido = true;
      r._acomodaBarras();
    });
    mira.observe(host);
    vida.alAcabar(() => mira.disconnect());
  }

  desmonta(): void {
    const { r } = this;
    r._tarjeta?.cierra(true);
    clearInterval(this.relojMano);
    this.vida.termina();
    this.esc?.destroy();
    this.esc = null;
    this.el.remove();
    r._plan = null;
    r._rotElegido = null;
    for (const delPlano of [r._lienzo, r._barra2]) if (delPlano) delPlano.hidden = false;
  }

  pinta(papel = this.gesto ? this.papel : this.r._papel()): void {
    const { r, esc, gesto } = this;
    this.papel = papel;
    if (!esc) return;
    this.visto = comoSeVe(esc);
    const px = enPixeles(esc.camara());
    this.dibujo = construye({
      r,
      papel,
      escala: this.visto.escala,
      mano: this.mano,
      enMano: gesto && gesto.tipo !== 'rotulo' ? gesto.id : null,
      reserva: this.reserva,
      largoPx(a, b) {
        const [p, q] = [px(a), px(b)];
        return p && q ? Math.hypot(q[0] - p[0], q[1] - p[1]) : 0;
      },
    });
    const { rejilla, menor, ejes } = r.modelo.vista;
    const op = esc.getOpciones();
    if (op.rejilla !== rejilla || op.ejes !== ejes || op.menor !== (menor !== false)) {
      esc.setOpciones({ rejilla, ejes, menor: menor !== false });
    }
    esc.setObjetos(this.dibujo.objs);
    this.tapado = this.insignia.pinta(this.dibujo);
    // Under a finger the scene keeps its size.
    if (!gesto) this.avisa(this.dibujo.avisos.join(' '));
    this.alDia();
  }

  private avisa(texto: string): void {
    if (this.avisos.textContent === texto) return;
    this.avisos.textContent = texto;
    this.avisos.hidden = !texto;
  }

  /** Over each frame of the scene. The kit would keep quiet about what fails here. */
  private alPintar(ctx: CanvasRenderingContext2D, cam: Camara, info: InfoCuadro): void {
    try {
      const { r, dibujo } = this;
      const px = enPixeles(cam);
      const memoria = info.exportando ? { ...this.memoria } : this.memoria;
      const plan = planEspacio(dibujo, r._vigente(), px, info, memoria, this.tapado);
      if (!info.exportando) r._plan = plan;
      const marcas = {
        elegido: r.selId,
        rotulo: r._rotElegido,
        asa: (this.gesto as Asa | null) ?? this.sobre,
        arrastra: !!this.gesto,
        enZ: this.mover === 'z',
        radio: this.conDedo ? RADIO.dedo : RADIO.raton,
      };
      pintaEncima(ctx, dibujo, px, plan, info.tema.papel, info.exportando || r.enPapel ? null : marcas);
    } catch (error) {
      console.error('espacio: rótulos', error);
    }
  }

  /** Other vectors have come under the old ids. */
  olvida(): void {
    this.mano.clear();
    this.memoria = {};
  }

  /** At rest, names that had to stand far from their arrows look again for a place beside them. */
  reacomoda(): void {
    const lejos = Object.entries(this.memoria).filter(([, m]) => m && m.i >= JUNTO);
    for (const [clave] of lejos) delete this.memoria[clave];
    if (lejos.length) this.repinta();
  }

  repinta(): void {
    this.esc?.redraw();
  }

  /** Bar, panel and pointer show how things stand. */
  alDia(): void {
    if (this.bar.alDia()) this.r._acomodaBarras();
    this.centro.alDia();
  }

  /** The line below the scene; without a text, what the pointer does. */
  dice(texto = PISTAS[this.herr === 'sel' && this.mover === 'z' ? 'z' : this.herr], enVoz = false): void {
    this.estado.textContent = texto;
    this.estado.title = texto;
    if (enVoz) anuncia('vectores', texto);
  }

  /** The gesture is over: what it told on the way is said aloud, and the line goes back. */
  acabaDeDecir(): void {
    anuncia('vectores', this.estado.textContent ?? '');
    this.dice();
  }

  eligeHerramienta(t: HerramientaEspacio): void {
    this.herr = this.herr === t ? 'sel' : t;
    this.sobre = null;
    this.alDia();
    this.dice();
    this.repinta();
  }

  modoMover(m: ModoArrastre): void {
    this.mover = m;
    this.herr = 'sel';
    this.alDia();
    this.dice(undefined, true);
    this.repinta();
  }

  acomoda(): void {
    this.bar.acomoda();
  }

  encuadra(): void {
    encuadra(this);
  }

  asegura(p?: P3): boolean {
    return asegura(this, p);
  }

  teclaVista(ev: KeyboardEvent): boolean {
    return teclaVista(this, ev);
  }

  rect(id: string): Hueco | null {
    const g = this.dibujo.geo.find((x) => x.id === id);
    if (!g || !this.esc) return null;
    const px = enPixeles(this.esc.camara());
    const [a, b] = [px(g.cola), px(g.punta)];
    const caja = this.host.getBoundingClientRect();
    if (!a || !b) return caja;
    const f = caja.width / this.host.clientWidth;
    const [xs, ys] = [0, 1].map((k) => [a[k]! * f, b[k]! * f]) as [number[], number[]];
    return {
      left: caja.left + Math.min(...xs) - 12,
      right: caja.left + Math.max(...xs) + 12,
      top: caja.top + Math.min(...ys) - 12,
      bottom: caja.top + Math.max(...ys) + 12,
    };
  }

  /** On white paper, whatever the theme is. */
  imagen(): string {
    if (!this.esc) return '';
    this.pinta('#ffffff');
    const png = this.esc.toPNG(2, { claro: true });
    this.pinta();
    return png;
  }

  itemsMas(): ItemMenu[] {
    return this.bar.itemsMas();
  }

  errores(): { id: string; error: string }[] {
    return this.dibujo.errores;
  }
}
