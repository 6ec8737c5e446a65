/** What is written of a circuit, over the names of its parts: leaves for their values and for the unknowns of a system. */
export type Expr =
  | { t: 'num'; v: number; im?: number }
  /** Unknown number k. */
  | { t: 'x'; k: number }
  /** The value of a source, the gain of a dependent one, the impedance of a passive part, its admittance. */
  | { t: 'fuente'; id: string }
  | { t: 'k'; id: string }
  | { t: 'Z'; id: string }
  | { t: 'Y'; id: string }
  | { t: '+'; a: readonly Expr[] }
  | { t: '*'; a: readonly Expr[] }
  | { t: 'neg'; x: Expr }
  | { t: '/'; a: Expr; b: Expr };

interface ConId {
  id: string;
}

export const NUM = (v: number): Expr => ({ t: 'num', v });
export const eX = (k: number): Expr => ({ t: 'x', k });
export const eF = ({ id }: ConId): Expr => ({ t: 'fuente', id });
export const eK = ({ id }: ConId): Expr => ({ t: 'k', id });
export const eZ = ({ id }: ConId): Expr => ({ t: 'Z', id });
export const eY = ({ id }: ConId): Expr => ({ t: 'Y', id });
export const eNeg = (x: Expr): Expr => ({ t: 'neg', x });
export const eDiv = (a: Expr, b: Expr): Expr => ({ t: '/', a, b });

/** One operand stands for itself. */
const varios =
  (t: '+' | '*') =>
  (a: readonly Expr[]): Expr =>
    a.length === 1 ? a[0]! : { t, a };
export const eSuma = varios('+');
export const ePor = varios('*');

export const esNulo = (e: Expr): boolean => e.t === 'num' && e.v === 0 && !e.im;

/** Every expression inside one, itself included. */
export function recorre(e: Expr, visita: (e: Expr) => void): void {
  visita(e);
  if (e.t === '+' || e.t === '*') for (const x of e.a) recorre(x, visita);
  else if (e.t === 'neg') recorre(e.x, visita);
  else if (e.t === '/') {
    recorre(e.a, visita);
    recorre(e.b, visita);
  }
}
