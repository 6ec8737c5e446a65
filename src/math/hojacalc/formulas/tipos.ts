/** One end of a reference. */
export interface Extremo {
  /** As written in front of it, or null. */
  hoja: string | null;
  cAbs: boolean;
  c: number;
  rAbs: boolean;
  r: number;
}

export type TokenRef = { t: 'ref'; a: Extremo };
export type TokenRng = { t: 'rng'; a: Extremo; b: Extremo; cols?: true };

/** Both list separators are the operator «,». */
export type Token =
  | { t: 'str'; v: string }
  | TokenRef
  | TokenRng
  | { t: 'num'; v: number; txt: string }
  | { t: 'nom'; v: string }
  | { t: 'err'; v: string }
  | { t: 'op'; v: string }
  | { t: 'fin' };

export type Operador = '=' | '<>' | '<' | '>' | '<=' | '>=' | '&' | '+' | '-' | '*' | '/' | '^';

export type NodoHC =
  | { t: 'num'; v: number }
  | { t: 'str'; v: string }
  | { t: 'bool'; v: boolean }
  | { t: 'errlit'; v: string }
  | { t: 'vacio' }
  | { t: 'nombre'; v: string }
  | TokenRef
  | { t: 'rng'; a: Extremo; b: Extremo }
  | { t: 'fn'; n: string; args: NodoHC[] }
  | { t: 'par' | 'neg' | 'pct'; a: NodoHC }
  | { t: 'bin'; op: Operador; l: NodoHC; r: NodoHC };

/** «es»: decimal comma and «;» between arguments. «en»: decimal point and «,». */
export type Modo = 'es' | 'en';

export const MARCAS: Readonly<Record<Modo, { decimal: string; lista: string }>> = {
  es: { decimal: ',', lista: ';' },
  en: { decimal: '.', lista: ',' },
};
