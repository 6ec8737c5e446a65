import { coma } from '../../core/comun/texto';
import type { Bloque } from '../../core/documento/contenido';
import type { OpcionMenu } from '../../core/documento/tipos';
import { nameToLatex } from '../../core/escritura';
import type { EspecGrafo, Respuesta, Resultado } from '../../core/grafo/tipos';
import { bonito } from '../../core/unidades/formato';
import { quantity, scalar } from '../../core/unidades/magnitud';
import { motivoDe } from '../../kits/comun';
import { cine, copiaTexto, diceTexto, el, oyentes, tecladoDeCifras } from '../../kits/dom';
import { vuelveSiRueda } from '../../kits/gestos';
import { tex } from '../../kits/tipografia';
import { conAlias, nombreLimpio } from '../../math/controles/nombres';
import { limpia, num } from '../../math/controles/numeros';
import { cantidadTecleada } from '../../math/controles/tecleado';
import { unidadVale } from '../../math/controles/unidad';
import { avisoDeMiles, botonDeMiles, sinSignoDeMiles } from '../../math/formulas/lectura-llana';
import { rangoDeslizador, recorridoPara } from '../../math/vectores/tarjeta/numeros';
import { TORV } from '../../torv';
import { BaseRegion } from '../base';
import { quienesDefinen, seDaOtraVez, type ValorDeArriba, valorDeArriba, vigilaArriba } from '../base/arriba';
import { sinEsperar } from '../base/turno';
import { configura } from './configura';
import { contenido } from './contenido';
import { type DatosDeslizador, leeDeslizador, recorridoEn } from './datos';
import { construyeFila, type Fila } from './fila';

const avisa = (mensaje: string): void => void TORV.App?.toast(mensaje, { tipo: 'warn' });

/** What it has to say under its row, with the press that mends it. */
interface Dicho {
  dice: string;
  boton?: string;
  hace?(): void;
}

/** A name of the sheet whose value is moved on a track. */
export class SliderRegion extends BaseRegion<DatosDeslizador> {
  static validateData = leeDeslizador;

  readonly barraAlLado = true;
  private fila: Fila | null = null;
  private paso = 'Mover deslizador';

  // --- calculation ---------------------------------------------------------------------------------------------

  override graphSpec(): EspecGrafo | null {
    const name = nombreLimpio(this.ahora.name);
    return name ? { writes: conAlias(name), evalFn: () => this.valor() } : null;
  }

  /** The value that the sheet has. */
  private dado = Number.NaN;

  /** Read when the graph evaluates: the latest position of the hand counts. */
  private valor(): Respuesta {
    const { value, unit } = this.ahora;
    this.dado = value;
    try {
      return { value: unit ? quantity(value, unit) : scalar(value), display: null, kind: 'slider' };
    } catch (error) {
      const motivo = motivoDe(error);
      return { error: `La unidad «${unit}» del deslizador no se reconoce: ${motivo}` };
    }
  }

  override onResult(r: Resultado): void {
    this.lastResult = r;
    this.pintaFallo();
  }

  // --- screen --------------------------------------------------------------------------------------------------

  override render(): void {
    const fila = construyeFila(this.body!, () => this.configura());
    this.fila = fila;
    const { nombre, pista, numero, unidad } = fila;
    vuelveSiRueda(pista);
    pista.addEventListener('pointerdown', () => this.agarra());
    pista.addEventListener('input', () => this.mueve(pista.valueAsNumber));
    numero.addEventListener('focus', () => {
      this.alEntrar = this.ahora.value;
      this.tecleado = null;
    });
    numero.addEventListener('input', () => this.escribeNumero());
    numero.addEventListener('change', () => this.tomaTecleado(numero.value));
    nombre.addEventListener('change', () => this.alNombrar(nombre.value.trim()));
    unidad.addEventListener('change', () => this.alPonerUnidad(unidad.value.trim()));
    // It is read as it is written on paper, and edited as it is typed.
    unidad.addEventListener('focus', () => {
      cine(unidad, this.ahora.unit);
    });
    unidad.addEventListener('blur', () => this.refresca());
    this.refresca();
    this.pintaFallo();
    this.callaHoja?.();
    // another definition of its name may come or go anywhere
    this.callaHoja = vigilaArriba(
      this,
      () => [this.ahora.name],
      () => this.pintaFallo(),
    );
    // what it has to say takes lines of its own
    this.vigilaCrecimiento();
  }

  protected override beforeUnmount(): void {
    this.callaHoja?.();
  }

  private callaHoja?: () => void;

  private refresca(): void {
    if (!this.fila) return;
    const { nombre, compuesto, pista, numero, unidad } = this.fila;
    const { name, value, min, max, step, unit } = this.ahora;
    const foco = document.activeElement;
    // The ends come first: a value outside the old ones would be cut.
    Object.assign(pista, { min: String(min), max: String(max), step: String(Math.abs(step)) });
    this.pintaPista(value);
    numero.inputMode = tecladoDeCifras(min);
    pista.title = coma(`${min} … ${max} (paso ${step})`);
    if (this.tecleado !== value || foco !== numero) cine(numero, limpia(value));
    cine(nombre, name);
    tex(compuesto, nameToLatex(name));
    nombre.setAttribute('aria-invalid', String(!nombreLimpio(name)));
    cine(unidad, foco === unidad ? unit : bonito(unit));
  }

  private pintaPista(value: number): void {
    const { pista } = this.fila!;
    pista.value = String(value);
    const { min, max, unit } = this.ahora;
    const parte = Math.min(1, Math.max(0, (value - min) / (max - min) || 0));
    pista.style.setProperty('--lleno', `${100 * parte}%`);
    diceTexto(pista, `${limpia(value)} ${bonito(unit)}`);
  }

  /** The formulas below another definition of its name follow that one: the slider would move in vain, without a word. */
  private tapado(): string {
    const name = nombreLimpio(this.ahora.name);
    const definen = name ? quienesDefinen(this, name) : [];
    const otra = definen.includes(this.id) && definen.at(-1) !== this.id;
    return otra ? `${seDaOtraVez(name)}, y desde allí vale eso: borra esa línea o cambia el nombre.` : '';
  }

  private pintaFallo(): void {
    if (!this.fila) return;
    const { fallo } = this.fila;
    const error = this.lastResult?.error || this.tapado();
    fallo.hidden = !error;
    fallo.textContent = error;
    fallo.title = error;
    // who reads the printed sheet can do nothing about another definition, and the exercises round it are right
    fallo.classList.toggle('torv-no-imprime', !this.lastResult?.error);
    this.pintaAviso(this.lastResult?.error ? null : (this.deMiles() ?? this.deArriba()));
  }

  /** 1.500 was read as 1,5, as long as it is. */
  private deMiles(): Dicho | null {
    const { texto, value } = this.escrito;
    const dice = this.ahora.value === value && avisoDeMiles(texto);
    if (!dice) return null;
    const sinPunto = sinSignoDeMiles(texto);
    return { dice, ...(sinPunto !== texto && { boton: botonDeMiles(texto), hace: () => this.tomaTecleado(sinPunto) }) };
  }

  /** Its name had a value above: from here on the formulas follow the slider, which may begin with that value. */
  private deArriba(): Dicho | null {
    const { name, value, unit } = this.ahora;
    const antes = valorDeArriba(this, nombreLimpio(name));
    if (!antes) return null;
    const otro = antes.value !== value || antes.unit !== unit ? antes.texto : '';
    const dice = `Desde aquí, «${name}» vale lo que diga el deslizador${otro && `, y no ${otro}`}.`;
    return { dice, ...(otro && { boton: `Poner ${otro}`, hace: () => this.toma(antes) }) };
  }

  private pintaAviso(dicho: Dicho | null): void {
    const { aviso } = this.fila!;
    const { dice = '', boton, hace } = dicho ?? {};
    if (aviso.firstChild?.textContent === dice) return;
    aviso.hidden = !dice;
    const pulsa = (): void => {
      hace!();
      // the button that was pressed is gone
      this.el?.focus({ preventScroll: true });
    };
    aviso.replaceChildren(
      dice,
      boton ? el('button', { type: 'button', class: 'torv-btn is-sm', onclick: pulsa }, boton) : '',
    );
  }

  /** The value that its name had above, with room to move it. */
  private toma({ value, unit }: ValorDeArriba): void {
    const { min, max, step } = this.ahora;
    const cabe = value >= min && value <= max && Math.abs(value) >= step;
    this.commit({ unit, ...(!cabe && rangoDeslizador(value, value >= 0)), value }, 'Poner el valor de antes');
  }

  override recalcula(): void {
    sinEsperar(this, () => super.recalcula());
  }

  protected override alCambiar(claves: ReadonlySet<string>): boolean {
    this.refresca();
    // After a drag the sheet has the value already.
    return claves.size > 1 || !claves.has('value') || this.dado !== this.data.value;
  }

  // --- the hand ------------------------------------------------------------------------------------------------

  private enMano = false;

  /** From the press to the release it is one step, however long the hand rests on the way. */
  private agarra(): void {
    const fin = oyentes();
    this.enMano = true;
    this.pintaFallo();
    const suelta = (): void => {
      fin.termina();
      this.enMano = false;
      this._commitNow();
    };
    fin.en(window, 'pointerup', suelta);
    fin.en(window, 'pointercancel', suelta);
  }

  private mueve(value: number): void {
    this.paso = 'Mover deslizador';
    this.escribe({ value }, 0, this.enMano);
    this.pintaPista(value);
    cine(this.fila!.numero, limpia(value));
  }

  /** What the field of the value has come to while somebody types in it: of «500 g» the 500, until the field is left. */
  private tecleado: number | null = null;

  private escribeNumero(): void {
    const value = num(this.fila!.numero.value, Number.NaN);
    this.tecleado = Number.isNaN(value) ? this.ahora.value : value;
    if (Number.isNaN(value)) return;
    this.paso = 'Cambiar valor';
    this.escribe({ value });
    this.pintaPista(value);
  }

  /** The value before somebody began to type: of «2x» the 2 was taken in already. */
  private alEntrar = 0;

  /** What was typed last as its value, and the number that it came to. */
  private escrito = { texto: '', value: Number.NaN };

  private tomaTecleado(texto: string): void {
    this.paso = 'Cambiar valor';
    this.tecleado = null;
    this.tomaCantidad(texto);
    const { value, aMano } = this.ahora;
    const recorrido = aMano ? null : recorridoPara(value, this.ahora);
    if (recorrido) this.escribe(recorrido);
    this.escrito = { texto, value };
    this._commitNow();
    this.refresca();
    this.pintaFallo();
  }

  /** «1,2 m» typed as the value: the unit goes into its own field. Of anything else stays what it is worth here. */
  private tomaCantidad(texto: string): void {
    const llano = num(texto, Number.NaN);
    if (!Number.isNaN(llano)) this.escribe({ value: llano });
    if (!texto.trim() || !Number.isNaN(llano)) return;
    const [, cifras = '', unit = ''] = /^(.*\d)\s*([^\d\s].*)$/.exec(texto.trim()) ?? [];
    const value = num(cifras, Number.NaN);
    try {
      const escrita = !Number.isNaN(value) && unidadVale(unit);
      const nueva = escrita
        ? { value, unit }
        : cantidadTecleada(texto, this.doc.graph.scopeFor(this.id), this.ahora.unit);
      this.escribe({ ...recorridoEn(nueva.unit, this.ahora), ...nueva });
    } catch (error) {
      this.escribe({ value: this.alEntrar });
      avisa(`«${texto.trim()}»: ${motivoDe(error)}`);
    }
    this.refresca();
  }

  private alNombrar(texto: string): void {
    if (!nombreLimpio(texto)) {
      avisa(`El nombre «${texto}» no vale: letras, dígitos y _, sin empezar por dígito.`);
      this.refresca();
    } else this._commitNow();
  }

  private alPonerUnidad(texto: string): void {
    if (!unidadVale(texto)) {
      avisa(`La unidad «${texto}» no se reconoce.`);
      this.refresca();
    } else this._commitNow();
  }

  /** A name and a unit count when their field is left, or when the sheet is saved meanwhile. */
  protected override recoge(): void {
    if (!this.fila) return;
    const { nombre, unidad } = this.fila;
    const foco = document.activeElement;
    const name = nombreLimpio(nombre.value);
    if (name && name !== this.ahora.name) this.escribe({ name });
    const unit = unidad.value.trim();
    const cambiada = foco === unidad ? unit !== this.ahora.unit : unit !== bonito(this.ahora.unit);
    if (cambiada && unidadVale(unit)) this.escribe({ unit });
  }

  protected override guarda(parche: Partial<DatosDeslizador>): void {
    const label = 'name' in parche ? 'Renombrar deslizador' : 'unit' in parche ? 'Cambiar unidad' : this.paso;
    this.commit(parche, label);
  }

  // --- what the sheet asks of it -------------------------------------------------------------------------------

  private configura(): void {
    this._commitNow();
    void configura(this);
  }

  private copia(): void {
    const { name, value, unit } = this.ahora;
    void copiaTexto(`${name} := ${limpia(value)}${unit && ` ${unit}`}`);
  }

  override contextActions(): OpcionMenu[] {
    return [
      { label: 'Mínimo, máximo y paso…', icon: 'fa-solid fa-sliders', run: () => this.configura() },
      { label: `Copiar «${this.ahora.name} := valor»`, icon: 'fa-regular fa-copy', run: () => this.copia() },
    ];
  }

  protected override nombreHablado(): string {
    const { name, value, unit } = this.ahora;
    return `Deslizador ${name} := ${limpia(value)} ${bonito(unit)}`.trim();
  }

  enClaro(): string {
    const { name, value, unit } = this.ahora;
    return `${name} := ${limpia(value)} ${unit}`.trim();
  }

  override focus(): void {
    this.fila?.pista.focus({ preventScroll: true });
  }

  override contenido(): Bloque[] {
    return contenido(this);
  }

  resizable(): boolean {
    return true;
  }

  resizeAxes(): 'x' {
    return 'x';
  }

  minSize(): { w: number; h: number } {
    return { w: 260, h: 24 };
  }
}
