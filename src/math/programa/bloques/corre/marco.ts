import { DependencyError } from '../../../../core/comun/errores';
import type { Ambito, Contexto } from '../../../../core/evaluador/contexto';
import type { Fn, Valor } from '../../../../core/evaluador/valores';
import type { Cuenta } from '../compila/codigo';

/**
 * What the formulas of a program see, or those of one call of its functions: texts, its own variables, its functions, and
 * behind them what stands around it.
 */
export class Marco implements Ambito {
  readonly variables = new Map<string, Valor>();
  readonly funciones = new Map<string, Fn>();
  /** Variables of the loops that are running, the innermost last. */
  readonly ciclos: string[] = [];
  /** Parameters and variables of loops: where one could stand for a unit, nobody means the unit. */
  private readonly propias = new Set<string>();
  /** The last value calculated: the program's own, when nothing is returned. */
  ultimo: Valor | undefined;

  constructor(
    readonly textos: ReadonlyMap<string, Cuenta>,
    private readonly fondo: Ambito | null,
    readonly ctx: Contexto,
    private readonly escribe: (texto: Cuenta, marco: Marco) => Valor,
    /** What its blocks give a value. */
    private readonly asignadas: ReadonlySet<string>,
    /** The program's own, and not that of a call of one of its functions: the trace follows it. */
    readonly principal: boolean,
  ) {}

  get(nombre: string): Valor | undefined {
    const propio = this.variables.get(nombre) ?? this.funciones.get(nombre);
    if (propio !== undefined) return propio;
    const texto = this.textos.get(nombre);
    if (texto) return this.escribe(texto, this);
    const deFuera = this.fondo?.get(nombre);
    if (deFuera !== undefined || !this.asignadas.has(nombre)) return deFuera;
    // «i := i + 1» means no imaginary number, while «V := 5 V» may well mean volts.
    throw new DependencyError(
      `«${nombre}» todavía no tiene valor cuando el programa llega aquí. Dáselo antes, por ejemplo ${nombre} := 0.`,
      undefined,
      false,
      true,
    );
  }

  isLocal(nombre: string): boolean {
    return (
      this.propias.has(nombre) ||
      this.funciones.has(nombre) ||
      this.textos.has(nombre) ||
      (this.fondo?.isLocal?.(nombre) ?? false)
    );
  }

  hint(nombre: string): string | undefined {
    return this.fondo?.hint?.(nombre);
  }

  recibe(nombre: string, valor: Valor): void {
    this.propias.add(nombre);
    this.variables.set(nombre, valor);
  }

  asigna(nombre: string, valor: Valor): void {
    this.variables.set(nombre, valor);
    this.ultimo = valor;
  }
}
