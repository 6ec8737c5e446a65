import type { EstadoMotor } from '../tipos';
import { Canal, type Contestacion, type Oyentes, type Peticion } from './canal';
import { creaCola } from './cola';
import { MAX_INTENTOS, mensajeSinMotor, ofreceSinRed } from './errores';
import { Anuncios } from './estado';
import type { Recursos } from './recursos';

export const TIEMPO_CALCULO = 45_000;
export const TIEMPO_ARRANQUE = 120_000;
export const TIEMPO_PAQUETES = 120_000;
/** How long an interrupted calculation may take to let go before its worker is ended. */
const TIEMPO_SOLTAR = 3000;

/** Why a calculation ends that its user stopped. */
export const A_PETICION = 'se pidió parar';

/** What an interruption leaves in the byte that both sides see. */
const INTERRUMPE = 2;

const SE_REINICIA = 'El motor se reinicia solo en el próximo cálculo.';

const entre = (msg: string): string => (msg ? ` (${msg})` : '');

/** A started worker that changes hands. */
export interface Cedido {
  canal: Canal;
  senal: Uint8Array | null;
}

interface Fracaso {
  /** For those who wait for an answer. */
  motivo: string;
  anuncio: string;
  /** What went wrong, when it may have been the network. */
  oferta?: string;
}

/** The worker's life: it starts with the first request, answers one at a time, and is replaced when it hangs. */
export class Motor {
  readonly anuncios = new Anuncios();
  private readonly cola = creaCola();
  /** Jobs that are not done. */
  private pendientes = 0;
  /** Starts that failed in a row. */
  intentos = 0;
  /** Whether Python cells have left something in the running engine. */
  conMemoria = false;
  private canal: Canal | null = null;
  private senal: Uint8Array | null = null;
  private inicio: Promise<boolean> | null = null;
  /** Ends the wait for the start in progress, wherever it hangs. */
  private corta: (() => void) | null = null;
  /** How many requests there have been. Only the last one can be running. */
  private pedidas = 0;
  /** Why the running request is being stopped. */
  private parada: string | null = null;
  /** Nobody has asked for the engine that is starting: that it cannot is no news. */
  private callado = false;
  /** An engine failed on this page: those that follow start the long way, which asks less of the browser. */
  private escarmentado = false;

  /** `toma`: a worker that runs already and may be had, or null; then one is started. */
  constructor(
    private readonly reune: (despacio: boolean) => Promise<Recursos | null>,
    private readonly toma?: () => Promise<Cedido | null>,
  ) {}

  /** Does a job when those before it are done. */
  enCola<T>(trabajo: () => Promise<T>): Promise<T> {
    this.pendientes++;
    return this.cola(trabajo).finally(() => this.pendientes--);
  }

  /** Gives its worker away for good, unless somebody needs it now. The next question starts another one. */
  async cede(): Promise<Cedido | null> {
    if (this.pendientes > 0 || !this.inicio || !(await this.inicio)) return null;
    const { canal, senal } = this;
    // somebody may have come while it started
    if (this.pendientes > 0 || !canal) return null;
    this.canal = null;
    this.suelta('');
    this.anuncios.anuncia('', 0, 'apagado');
    return { canal, senal };
  }

  get estado(): EstadoMotor {
    return this.anuncios.estado;
  }

  sinMotor(): string {
    return mensajeSinMotor(this.anuncios.ultimo.msg, this.intentos);
  }

  /** Starts the engine for who may need it soon. A failure is told, and counts, once somebody asks. */
  adelanta(): void {
    if (this.inicio || this.estado !== 'apagado') return;
    void this.arranca();
    this.callado = true;
  }

  /** Starts the engine or joins the start in progress. Never rejects. */
  arranca(): Promise<boolean> {
    this.callado = false;
    if (this.inicio) return this.inicio;
    if (this.estado === 'fallo' && this.intentos >= MAX_INTENTOS) return Promise.resolve(false);
    this.anuncios.anuncia('arrancando el motor simbólico…', 3, 'cargando');
    const cortado = new Promise<boolean>((resuelve) => {
      this.corta = () => resuelve(false);
    });
    const arranque = Promise.resolve().then(() => this.inicia(() => this.inicio === inicio));
    const inicio: Promise<boolean> = Promise.race([cortado, arranque]);
    this.inicio = inicio;
    return inicio;
  }

  /**
   * The engine for somebody whose turn has come. `arrancado`: the start that he has waited for, which fails once for all who
   * did. One that was cut off is no failure, and neither is an engine that has ended since: another start follows.
   */
  async prepara(arrancado: Promise<boolean>): Promise<boolean> {
    let hay = await arrancado;
    do {
      if (!hay && this.estado === 'fallo') return false;
      hay = await this.arranca();
    } while (!hay);
    return true;
  }

  /** Starts an engine that failed or was ended, however often it did. */
  reintenta(): void {
    if (this.inicio) return;
    this.reinicia('se vuelve a intentar');
    void this.arranca();
  }

  /** Ends the engine. The next request brings a new one. */
  reinicia(motivo = 'reinicio'): void {
    this.suelta(motivo);
    this.intentos = 0;
    this.anuncios.anuncia('motor reiniciado', 0, 'apagado');
  }

  /** One request to the worker. Never rejects; one that takes too long is stopped. */
  async pide(peticion: Peticion, ms = TIEMPO_CALCULO): Promise<Contestacion> {
    const { canal } = this;
    if (!canal) return { ok: false, msg: 'el motor simbólico no está arrancado' };
    this.pedidas++;
    this.parada = null;
    this.senal?.fill(0);
    const reloj = setTimeout(() => this.para(`el cálculo tardó más de ${Math.round(ms / 1000)} s`), ms);
    const contestacion = await canal.pide(peticion);
    clearTimeout(reloj);
    if (!contestacion.ok && contestacion.muerto && canal === this.canal) {
      this.reinicia();
      return { ok: false, msg: `Se canceló: Python se cerró. ${SE_REINICIA}` };
    }
    if (!this.parada || canal !== this.canal) return contestacion;
    // Stopped without losing the engine: Python's own words for it say nothing to the user.
    const parada = `Se canceló: ${this.parada}.`;
    return contestacion.ok ? { ...contestacion, parada } : { ok: false, msg: parada };
  }

  /** Asks Python to let go of what it is doing. False where the page cannot reach it. */
  interrumpe(motivo: string): boolean {
    if (!this.canal?.ocupado || !this.senal) return false;
    this.parada = motivo;
    this.senal.fill(INTERRUMPE);
    return true;
  }

  /** Stops what is running, and the engine with it when it does not listen. */
  para(motivo: string): void {
    const { canal, pedidas } = this;
    if (!this.interrumpe(motivo)) {
      if (canal) this.reinicia(motivo);
      return;
    }
    const mira = (otraVez: boolean): void => {
      // Still the same request, whoever else wants it stopped: Python does not listen inside one long operation.
      if (this.canal !== canal || this.pedidas !== pedidas || !canal?.ocupado) return;
      // One that has heard, and has emptied the byte, is told once more: on a busy machine it takes its time to let go.
      if (otraVez && this.senal?.[0] === 0 && this.interrumpe(motivo)) setTimeout(mira, TIEMPO_SOLTAR, false);
      else this.reinicia(motivo);
    };
    setTimeout(mira, TIEMPO_SOLTAR, true);
  }

  /** One start. What hangs in it is given up when nothing has been heard of it for so long. */
  private async inicia(vigente: () => boolean): Promise<boolean> {
    let reloj: ReturnType<typeof setTimeout> | undefined;
    const avanza = (): void => {
      clearTimeout(reloj);
      reloj = setTimeout(() => {
        if (!vigente()) return;
        this.fracasa({
          motivo: 'la descarga de Python tardó más de dos minutos',
          anuncio: 'sin motor: la descarga tardó demasiado',
          oferta: 'tardó más de dos minutos',
        });
      }, TIEMPO_ARRANQUE);
    };
    avanza();
    const listo = await this.levanta(vigente, avanza);
    clearTimeout(reloj);
    return listo;
  }

  private async levanta(vigente: () => boolean, avanza: () => void): Promise<boolean> {
    const oyentes: Oyentes = {
      progreso: (msg, pct) => {
        if (this.estado === 'cargando') avanza();
        this.anuncios.anuncia(msg, pct);
      },
      caida: (msg) => this.cae(msg),
    };
    const cedido = await this.toma?.();
    if (cedido) {
      cedido.canal.pasaA(oyentes);
      if (vigente()) return this.empieza(cedido);
      cedido.canal.cierra('');
    }
    if (!vigente()) return false;
    const recursos = await this.reune(this.escarmentado).catch((error: Error) => error);
    if (!vigente()) return false;
    if (recursos instanceof Error) return this.noCarga(recursos.message);
    if (!recursos) return this.fracasa({ motivo: '', anuncio: 'el programa se construyó sin el motor de álgebra' });
    let canal: Canal;
    try {
      canal = new Canal(recursos.crea(), oyentes);
    } catch (error) {
      const msg = error instanceof Error ? error.message : '';
      return this.fracasa({ motivo: '', anuncio: `el navegador no permite crear el worker${entre(msg)}` });
    }
    this.canal = canal;
    const { inicio } = recursos;
    this.senal = inicio.accion === 'init' && inicio.senal ? new Uint8Array(inicio.senal) : null;
    const r = await canal.pide(inicio);
    if (!vigente()) return false;
    if (!r.ok) return this.noCarga(r.msg);
    return this.empieza({ canal, senal: this.senal });
  }

  private empieza({ canal, senal }: Cedido): true {
    this.canal = canal;
    this.senal = senal;
    this.callado = false;
    this.intentos = 0;
    this.anuncios.anuncia('SymPy listo', 100, 'listo');
    return true;
  }

  private noCarga(msg: string): false {
    const oferta = msg || 'no se pudo cargar';
    return this.fracasa({
      motivo: `no se pudo cargar el motor${msg && `: ${msg}`}`,
      anuncio: this.conReintento(`sin motor: ${oferta}`),
      oferta,
    });
  }

  private cae(msg: string): void {
    this.fracasa({
      motivo: `el motor se cayó${entre(msg)}`,
      anuncio: this.conReintento(`sin motor: ${msg || 'falló la carga'}`),
      oferta: msg || 'load failed',
    });
  }

  private conReintento(anuncio: string): string {
    return this.intentos + 1 < MAX_INTENTOS ? `${anuncio} · se reintentará` : anuncio;
  }

  private fracasa({ motivo, anuncio, oferta }: Fracaso): false {
    const { callado } = this;
    this.escarmentado = true;
    this.suelta(motivo);
    if (callado) {
      this.anuncios.anuncia('', 0, 'apagado');
      return false;
    }
    this.intentos++;
    this.anuncios.anuncia(anuncio, 100, 'fallo');
    if (oferta) ofreceSinRed(oferta);
    return false;
  }

  private suelta(motivo: string): void {
    const { canal } = this;
    this.canal = null;
    this.inicio = null;
    this.corta?.();
    this.senal = null;
    this.parada = null;
    this.conMemoria = false;
    this.callado = false;
    canal?.cierra(`Se canceló: ${motivo}. ${SE_REINICIA}`);
  }
}
