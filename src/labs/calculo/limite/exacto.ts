import { LabRegion, type ResultadoLab } from '../../../regions/lab';
import { paraMotor, pasosDelMotor, simbolico } from '../../comun';
import type { CalculoLab } from '..';
import type { Veredicto } from './veredicto';

const { cif, cifTex } = LabRegion;
/** What the engine found: a number, one of the infinities, or that there is none. */
type Hallado = { L: number } | { infinito: 1 | -1 } | { ninguno: true };

function halladoEn(texto: string | null | undefined, numero: number | null): Hallado | null {
  const infinito = /^(-)?oo$/.exec(texto ?? '');
  if (infinito) return { infinito: infinito[1] ? -1 : 1 };
  if (numero !== null && Number.isFinite(numero)) return { L: numero };
  return texto === 'no existe' ? { ninguno: true } : null;
}

/** Whether the table told the same. */
function coincide(h: Hallado, v: Veredicto, talla: number): boolean {
  if ('L' in h) {
    return v.L !== undefined && Math.abs(h.L - v.L) <= 2e-3 * Math.max(Math.min(1, talla), Math.abs(h.L));
  }
  return 'infinito' in h ? v.infinito === h.infinito : v.L === undefined && !v.infinito;
}

function sabido(h: Hallado): Pick<Veredicto, 'clase' | 'txt'> {
  if ('L' in h) return { txt: `el límite existe: vale ${cif(h.L, 8)}`, clase: 'ok' };
  if ('ninguno' in h) return { txt: 'el límite no existe', clase: 'bad' };
  const donde = h.infinito < 0 ? '−∞' : '+∞';
  return { txt: `f(x) crece sin cota: tiende a ${donde} (no existe como número)`, clase: 'warn' };
}

/** The exact limit and how it is found, beside what the table said. */
export function exacto(
  lab: CalculoLab,
  { punto, lado }: { punto(): string; lado: string },
  v: Veredicto,
  talla: number,
  res: ResultadoLab,
): Promise<Partial<ResultadoLab> | undefined> {
  const pide = async (): Promise<Partial<ResultadoLab> | undefined> => {
    const r = await simbolico(lab, 'limite', {
      expresion: paraMotor(lab, lab.val('lf'), 'x'),
      variable: 'x',
      punto: punto(),
      lado,
    });
    const h = halladoEn(r.texto, r.numero);
    if (!h) return undefined;
    const { txt, clase } = sabido(h);
    const chip = { rot: 'límite exacto (SymPy)', pide: false as const, tex: `\\displaystyle ${r.latex}`, clase };
    const pasos = [...(res.pasos ?? []), ...pasosDelMotor(r)];
    if (/no basta/.test(v.txt)) {
      // the table could not decide, and now it is known
      const veredicto = { rot: 'veredicto', clase, txt: `la tabla no basta para decidir, pero ${txt}` };
      return { resultados: [chip, veredicto, ...res.resultados!.slice(2)], pasos };
    }
    if (coincide(h, v, talla)) {
      // the table's last digits give way to the exact ones
      const [de, a] = 'L' in h && v.L !== undefined ? [v.L, h.L] : [0, 0];
      const resultados = res.resultados!.map((c) => ({
        ...c,
        ...(c.tex && { tex: c.tex.replace(` = ${cifTex(de, 6)}`, ` = ${cifTex(a, 6)}`) }),
        ...(c.txt && { txt: String(c.txt).replace(cif(de, 6), cif(a, 6)) }),
      }));
      return { resultados: [...(de === a ? res.resultados! : resultados), chip], pasos };
    }
    // values that come to rest are there, whatever the engine makes of a function in pieces
    if ('ninguno' in h && v.L !== undefined) return undefined;
    // of two sides that end apart the engine may have seen one
    if ('L' in h && v.laterales?.some((x) => Math.abs(x - h.L) <= 1e-3 * Math.abs(h.L))) return undefined;
    return {
      resultados: [chip, { rot: 'veredicto', clase, txt }, ...res.resultados!.slice(2)],
      pasos,
      aviso:
        'L' in h
          ? `La tabla se queda corta aquí: vale el límite exacto, ${cif(h.L, 8)}.`
          : 'La tabla se queda corta aquí: vale lo que dice el cálculo exacto.',
    };
  };
  // the engine goes on where f has no real values, and finds a limit of something else
  return v.sinF ? Promise.resolve(undefined) : pide().catch(() => undefined);
}
