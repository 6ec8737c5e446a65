import type { Exito, Fallo, Tarea } from '../tipos';
import { errorEnEspanol } from './errores';
import { type Motor, TIEMPO_CALCULO, TIEMPO_PAQUETES } from './motor';

export type ResultadoSimbolico = Exito | Fallo;

const CACHE_MAX = 300;

/** Operations that need one of the runtime's optional packages: operation → package. */
const PAQUETE: Readonly<Record<string, string>> = {};

/** How long a calculation that nobody waits for may hold the engine. */
const PACIENCIA = 3000;

const SIN_DUENO = 'la fórmula cambió';

type Crudo = Record<string, unknown>;

const texto = (v: unknown): string => (typeof v === 'string' ? v : '');
const lista = <T>(v: unknown): T[] | null => (Array.isArray(v) ? v : null);
const o = <T>(v: unknown): T | null => (v as T | undefined) ?? null;

/** The catalogue's answer field by field: nothing that is not listed here reaches a caller. */
export function normaliza(crudo: unknown, tarea: Tarea): ResultadoSimbolico {
  const { operacion } = tarea;
  if (!crudo || typeof crudo !== 'object') return { ok: false, error: 'el motor no devolvió nada', operacion };
  const r = crudo as Crudo;
  const aMedias = r.aMedias ? ({ aMedias: true } as const) : {};
  if (!r.ok) {
    const error = errorEnEspanol(texto(r.msg)) || 'SymPy no pudo con esta operación';
    return { ok: false, error, operacion, ...aMedias };
  }
  return {
    ok: true,
    latex: texto(r.latex),
    texto: texto(r.texto),
    pasos: lista(r.pasos) ?? [],
    numero: Number.isFinite(r.numero) ? (r.numero as number) : null,
    soluciones: o(r.soluciones),
    exactas: o(r.exactas),
    vivo: o(r.vivo),
    nota: o(r.nota),
    ...(r.matiza === true && { matiza: true }),
    svg: texto(r.svg).startsWith('<svg') ? texto(r.svg) : null,
    avisos: lista(r.avisos)?.map(String) ?? null,
    ladoI: o(r.ladoI),
    ladoD: o(r.ladoD),
    latex_corto: o(r.latex_corto),
    raices: lista(r.raices),
    ...(Array.isArray(r.vueltas) && { vueltas: r.vueltas as number[] }),
    operacion,
    variable: o(r.variable) ?? (tarea.variable as string | undefined) ?? null,
    error: null,
    ...aMedias,
  };
}

/** What a task asks for. However long the search was, its answer is the same when it came to its end. */
const claveDe = ({ paciencia: _, ...tarea }: Tarea): string => JSON.stringify(tarea);

/** Answers tasks, each different one once. */
export class Calculo {
  private readonly hechas = new Map<string, ResultadoSimbolico>();
  /** Whether somebody still waits for what is being calculated. */
  private sigue: () => boolean = () => true;

  constructor(private readonly motor: Motor) {}

  /** The stored answer of a task: the object itself, to be copied before anything is added. */
  guardada(tarea: Tarea): ResultadoSimbolico | undefined {
    return this.hechas.get(claveDe(tarea));
  }

  /**
   * One calculation. Never rejects because of the engine. `sigue` is asked when its turn comes: work that nobody waits
   * for any more is left out.
   */
  async calcula(tarea: Tarea, sigue: () => boolean = () => true): Promise<ResultadoSimbolico> {
    const hecha = this.guardada(tarea);
    if (hecha) return hecha;
    // One start for all who ask meanwhile, so that it fails once for all of them.
    const arrancado = this.motor.arranca();
    return this.motor.enCola(async () => {
      const falla = (error: string): ResultadoSimbolico => ({ ok: false, error, operacion: tarea.operacion });
      if (!sigue()) return falla(`Se canceló: ${SIN_DUENO}.`);
      if (!(await this.motor.prepara(arrancado))) {
        return { ...falla(this.motor.sinMotor()), motivo: { clase: 'sin-motor' } };
      }
      const ya = this.guardada(tarea);
      if (ya) return ya;
      this.sigue = sigue;
      return this.calculaAhora(tarea, falla).finally(() => {
        this.sigue = () => true;
      });
    });
  }

  /** Lets go of a calculation that nobody waits for any more. */
  sueltaViejas(): void {
    const { motor, sigue } = this;
    if (sigue() || motor.interrumpe(SIN_DUENO)) return;
    // Where Python cannot be interrupted, a new engine comes sooner than the end of a long calculation.
    setTimeout(() => {
      if (this.sigue === sigue && !sigue()) motor.reinicia(SIN_DUENO);
    }, PACIENCIA);
  }

  private async calculaAhora(tarea: Tarea, falla: (error: string) => ResultadoSimbolico): Promise<ResultadoSimbolico> {
    const { motor } = this;
    const pkg = PAQUETE[tarea.operacion];
    if (pkg) {
      const r = await motor.pide({ accion: 'paquete', pkg }, TIEMPO_PAQUETES);
      if (!r.ok) return falla(`No se pudo descargar ${pkg}: ${r.msg}`);
      if (motor.estado === 'listo') motor.anuncios.anuncia('SymPy listo', 100);
    }
    const r = await motor.pide(
      { accion: 'calcular', tarea },
      TIEMPO_CALCULO * Math.min(Math.max(tarea.paciencia ?? 1, 1), 4),
    );
    if (!r.ok) return falla(errorEnEspanol(r.msg) || 'fallo del motor');
    const resultado = normaliza(r.res, tarea);
    // who asks the same at ease may be told more
    if (!resultado.aMedias) this.guarda(claveDe(tarea), resultado);
    return resultado;
  }

  private guarda(clave: string, resultado: ResultadoSimbolico): void {
    const { hechas } = this;
    if (hechas.size >= CACHE_MAX) hechas.delete(hechas.keys().next().value!);
    hechas.set(clave, resultado);
  }
}
