import type { RespuestaSimbolica } from '../../core/ajenos';
import type { Sentencia } from '../../core/lenguaje/tipos';
import type { Formato } from '../../core/unidades/tipos';
import type { Campo } from '../../kits/campo';
import type { RegionDe } from '../base';

/** What a formula saves besides the keys of every region. */
export interface DatosFormula {
  latex: string;
  /** How its result is written, where the user chose it. */
  formato?: Formato;
}

/** The formula region as the files around it see it: the region keeps the state, they act on it. */
export interface RegionFormula extends RegionDe<DatosFormula> {
  /** The formula now; ahead of the saved one while the user types. */
  readonly latex: string;
  /** Reading it makes the field. */
  readonly mf: Campo;
  /** Shows the result. */
  readonly pill: HTMLElement;
  readonly formato: Formato | null;
  /** The field has the focus. */
  editing: boolean;
  /** The user is in the middle of a formula. */
  readonly escribiendo: boolean;
  parseError: string | null;
  /** The text that the last result belongs to; behind `latex` until the next calculation. */
  calculada: string | null;
  _st: Sentencia | null;
  /** The algebra engine's last answer, and the formula it was asked for. */
  _symbolic: RespuestaSimbolica | null;
  _symbolicPedido: string | null;
  _paint(): void;
  _recalc(): void;
  _commitNow(): void;
  _onInput(): void;
  setFormato(f: Formato | null, etiqueta?: string): void;
  insert(latex: string): void;
  typeKey(tecla: string): void;
}
