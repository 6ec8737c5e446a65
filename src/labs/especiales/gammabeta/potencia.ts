/** c·x^m on an interval, and its integral. */
export interface Potencia {
  c: number;
  m: number;
  /** Null when it diverges. */
  valor: number | null;
  motivo: string | null;
}

type F = (x: number) => number;

/** What c is when f is c·x^m at twelve places; null when it is not. */
function coeficiente(f: F, la: number, lb: number, x1: number, m: number): number | null {
  const c = f(x1) / x1 ** m;
  if (!Number.isFinite(c) || c === 0) return null;
  for (let i = 1; i <= 12; i++) {
    const x = la + ((lb - la) * i) / 13;
    const [y, debe] = [f(x), c * x ** m];
    if (!(Math.abs(y - debe) <= 1e-10 * Math.max(Math.abs(debe), 1e-300))) return null;
  }
  return c;
}

/** The power that f is on [la, lb]: found at two places and tried at twelve more. Null when it is none. */
export function potenciaDelTramo(f: F | null, la: number, lb: number): Potencia | null {
  if (!f || !Number.isFinite(la) || !Number.isFinite(lb) || !(lb > la) || la < 0) return null;
  const [x1, x2] = [0.23, 0.71].map((k) => la + k * (lb - la)) as [number, number];
  const [y1, y2] = [f(x1), f(x2)];
  if (!Number.isFinite(y1) || !Number.isFinite(y2) || y1 * y2 <= 0) return null;
  const medido = Math.log(Math.abs(y2 / y1)) / Math.log(x2 / x1);
  if (!Number.isFinite(medido)) return null;
  const redondo = Math.round(medido * 840) / 840;
  const candidatos = Math.abs(medido - redondo) < 1e-9 ? [redondo, medido] : [medido];
  for (const m of candidatos) {
    const c = coeficiente(f, la, lb, x1, m);
    if (c !== null) return { c, m, ...integral(c, m, la, lb) };
  }
  return null;
}

function integral(c: number, m: number, la: number, lb: number): Pick<Potencia, 'valor' | 'motivo'> {
  const logaritmo = Math.abs(m + 1) < 1e-12;
  if (la === 0 && m <= -1) {
    const motivo = `La integral DIVERGE en 0: ∫₀ x^${String(m).replace('-', '−')} dx solo converge con el exponente mayor que −1.`;
    return { valor: null, motivo };
  }
  if (logaritmo) {
    return la > 0
      ? { valor: c * Math.log(lb / la), motivo: null }
      : {
          valor: null,
          motivo: 'La integral DIVERGE en 0: con el exponente −1 la primitiva es un logaritmo, y ln 0 no existe.',
        };
  }
  return { valor: (c * (lb ** (m + 1) - la ** (m + 1))) / (m + 1), motivo: null };
}
