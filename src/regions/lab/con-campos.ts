import { Document, type EntradaLab } from '../../core/documento';
import type { Documento, RegionRecord } from '../../core/documento/tipos';
import type { FuncionReal } from '../../core/evaluador/real';
import type { Valor } from '../../core/evaluador/valores';
import { partirLista } from '../../math/formulas/lectura-llana';
import { BaseRegion } from '../base';
import { COLORES_VEC, tok } from './colores';
import type { Lector } from './lee/lector';
import { aNumero, dentroDelTope } from './lee/numero';
import { cif, cifCampo, cifTex } from './numeros';
import { cortaPolos } from './polos';
import { registra } from './registro';
import { sanea } from './sanea';
import type { ClaveLab, DatosLab, IdPestana, MetaLab, PestanaDe, ValorLab } from './tipos';

/** What a calculation asks of a laboratory: its description, the texts of its fields and what they say. No page needed. */
export abstract class ConCampos<D extends DatosLab, M extends MetaLab> extends BaseRegion<D> {
  /** Read anew each time; `meta` of a region is the one it was built with. */
  declare static readonly META: MetaLab;
  /**
   * Which objects of each tab's drawing tell its results, by the names that their ids share (`claseDe`): "sol ts". "!ct"
   * tells none, whatever numbers stand in it.
   */
  static readonly RESPUESTAS: Readonly<Record<string, string>> = {};

  static validateData(r: RegionRecord, _avisa?: (texto: string) => void): DatosLab {
    // biome-ignore lint/complexity/noThisInStatic: the reader of each laboratory knows its own fields
    return sanea(r, this.META);
  }

  static readonly registra = registra;
  static readonly cif = cif;
  static readonly cifTex = cifTex;
  static readonly cifCampo = cifCampo;
  static readonly tok = tok;
  static readonly cortaPolos = cortaPolos;
  static readonly aNumero = aNumero;
  static readonly partirLista = (texto: string, _rot?: string): string[] => partirLista(texto);
  static readonly dentroDelTope = dentroDelTope;
  static readonly COLORES_VEC = COLORES_VEC;
  /** What the ribbon and the search know of each laboratory. */
  static get CATALOGO(): EntradaLab[] {
    return Document.laboratorios();
  }

  readonly meta: M;
  pestana: IdPestana<M>;
  /** The fields as they stand now, ahead of the record while something is typed. */
  campos: Record<string, string>;
  protected abstract readonly lector: Lector;

  constructor(doc: Documento, registro: RegionRecord) {
    super(doc, registro);
    this.meta = (new.target as unknown as { META: M }).META;
    this.pestana = this.data.pestana;
    this.campos = { ...this.data.campos };
  }

  pestanaActual(): PestanaDe<M> {
    return this.meta.pestanas.find((p) => p.id === this.pestana) ?? this.meta.pestanas[0]!;
  }

  /** The text of a field. */
  val<K extends ClaveLab<M>>(k: K): ValorLab<M, K> {
    return (this.campos[k] ?? '') as ValorLab<M, K>;
  }

  /** The label of a field as the user sees it now. */
  rotDe(k: ClaveLab<M>): string {
    return this.lector.rotulo(k);
  }

  /** The value of an expression of the sheet. */
  evalua(texto: string): Valor {
    return this.lector.evalua(texto);
  }

  /** The keys of the fields that an error is about. */
  culpables(error: string): string[] {
    return this.lector.culpables(error);
  }

  /** What to tell about a letter that stands alone and was taken for a unit; nothing for others. */
  letraSola(texto: string): string {
    return this.lector.letraSola(texto);
  }

  /** The number of a field, quantities in SI. With `opcional`, null for an empty one. */
  numero(k: ClaveLab<M>): number;
  numero(k: ClaveLab<M>, opcional: boolean): number | null;
  numero(k: ClaveLab<M>, opcional = false): number | null {
    return this.lector.numero(k, opcional);
  }

  /** The number of a field whose label carries a unit: bare numbers count in it, quantities are brought to it. */
  numeroEn(k: ClaveLab<M>, unidad: string): number;
  numeroEn(k: ClaveLab<M>, unidad: string, opcional: boolean): number | null;
  numeroEn(k: ClaveLab<M>, unidad: string, opcional = false): number | null {
    return this.lector.numero(k, opcional, unidad);
  }

  entero(k: ClaveLab<M>): number;
  entero(k: ClaveLab<M>, opcional: boolean): number | null;
  entero(k: ClaveLab<M>, opcional = false): number | null {
    return this.lector.entero(k, opcional);
  }

  /** With a unit, as `numeroEn`. */
  lista(k: ClaveLab<M>, opcional = false, unidad?: string): number[] {
    return this.lector.lista(k, opcional, unidad);
  }

  /** The unit in which the data of a list are written; empty where they have none. */
  unidadDeLista(k: ClaveLab<M>): string {
    return this.lector.unidadDeLista(k);
  }

  /** The expression of a field as a function of a name of its own, or of several. Where it has no value, NaN. */
  funcion(k: ClaveLab<M>, ...variables: string[]): FuncionReal {
    return this.lector.funcion(k, variables.length ? variables : ['x']);
  }

  /** The same of a text that is no field. `rot` begins what is told of its faults; `fijos` are constants of its own. */
  funcionTexto(
    texto: string,
    rot: string,
    variables: readonly string[],
    fijos?: Readonly<Record<string, number>>,
  ): FuncionReal {
    return this.lector.funcionTexto(texto, rot, variables, fijos);
  }

  /** A formula for an engine with a reader of its own: the card says that 1/2x was read as 1/(2x), and 1/2 x is a half. */
  comoFormula(texto: string): string {
    return this.lector.comoFormula(texto);
  }

  /** The lines of a field were read as columns of data: the card tells of 12,500 above 950 that it was read as 12,5. */
  enColumnas(k: ClaveLab<M>): void {
    this.lector.enColumnas(k);
  }

  ctex(x: unknown, n?: number): string {
    return cifTex(x, n);
  }
}
