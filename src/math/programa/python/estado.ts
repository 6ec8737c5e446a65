import type { OpcionesLectura } from '../../../core/lenguaje/tipos';
import { isUnit } from '../../../core/unidades/registro';
import { esFuncionProg, funcionesLocales } from '../bloques/arbol';
import { nombresDe } from '../bloques/nombres';
import type { ArbolPrograma } from '../bloques/tipos';
import type { Ayuda } from './ayudas';
import { type Clases, clasesDe, matricesDe } from './clases';

export interface OpcionesPython {
  /** Test values by parameter, as typed. */
  prueba?: Readonly<Record<string, string>>;
  /** Program functions that stand above the text already. */
  traidas?: ReadonlySet<string>;
  /** Names whose value stands above the text. */
  arriba?: ReadonlySet<string>;
  isFunction?(nombre: string): boolean;
  /** Only definitions. */
  soloDef?: boolean;
}

/** What one translation knows of its program, and what its text turns out to need. */
export class Estado {
  readonly clases: Clases;
  readonly modulos = new Set<string>();
  readonly ayudas = new Set<Ayuda>();
  readonly avisos = new Set<string>();
  /** Names of the program: never units. */
  readonly propios: ReadonlySet<string>;
  readonly lectura: OpcionesLectura;
  /** The ** parameter, which is a dictionary. */
  clave: string | null = null;
  /** Names that hold rows of rows. */
  readonly matrices: ReadonlySet<string>;
  /** What has a value so far, as the lines are written; null inside a function, which is called when it is called. */
  conValor: Set<string> | null = null;
  /** Texts inside the braces of another one take the other quotes. */
  enLlaves = false;

  constructor(
    prog: ArbolPrograma,
    readonly o: OpcionesPython,
  ) {
    const locales = funcionesLocales(prog);
    if (esFuncionProg(prog)) locales.add(prog.nombre);
    const propios = nombresDe(prog);
    this.propios = propios;
    this.clases = clasesDe(prog);
    this.matrices = matricesDe(prog);
    this.lectura = {
      isUnit: (n) => this.esUnidad(n),
      isFunction: (n) => locales.has(n) || Boolean(o.isFunction?.(n)),
      esVariable: (n) => propios.has(n),
    };
  }

  esVariable(n: string): boolean {
    return this.propios.has(n) || Boolean(this.o.arriba?.has(n));
  }

  /** Behind a number: in «V := 9 V» the variable has no value yet, and so it is the volt. */
  esUnidad(n: string): boolean {
    if (!isUnit(n) || this.o.arriba?.has(n)) return false;
    return !this.propios.has(n) || Boolean(this.conValor && !this.conValor.has(n));
  }

  usa(ayuda: Ayuda): string {
    this.ayudas.add(ayuda);
    return ayuda;
  }

  math(nombre: string): string {
    this.modulos.add('math');
    return `math.${nombre}`;
  }
}
