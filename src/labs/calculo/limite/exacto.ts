import { LabRegion, type ResultadoLab } from '../../../regions/lab';
import { paraMotor, pasosDelMotor, simbolico } from '../../comun';
import type { CalculoLab } from '..';
import type { Veredicto } from './veredicto';

const { cif } = LabRegion;
const INFINITO = /^(-)?oo$/;

/** Whether the exact answer says another thing than the table did. */
function contradice(exacto: number | null, { L, txt }: Veredicto, talla: number): boolean {
  if (exacto === null || /no basta/.test(txt)) return false;
  return L === undefined || Math.abs(exacto - L) > 2e-3 * Math.max(Math.min(1, talla), Math.abs(exacto));
}

/** The exact limit and how it is found, beside what the table said. */
export function exacto(
  lab: CalculoLab,
  { punto, lado }: { punto(): string; lado: string },
  v: Veredicto,
  talla: number,
  res: ResultadoLab,
): Promise<Partial<ResultadoLab> | undefined> {
  const pide = async (): Promise<Partial<ResultadoLab>> => {
    const r = await simbolico(lab, 'limite', {
      expresion: paraMotor(lab, lab.val('lf'), 'x'),
      variable: 'x',
      punto: punto(),
      lado,
    });
    const chip = { rot: 'límite exacto (SymPy)', tex: `\\displaystyle ${r.latex}`, clase: 'ok' };
    const pasos = [...(res.pasos ?? []), ...pasosDelMotor(r)];
    const infinito = INFINITO.exec(r.texto ?? '');
    if ((r.numero !== null || infinito) && /no basta/.test(v.txt)) {
      // the table could not decide, and now it is known
      const sabido = infinito
        ? { txt: `f(x) crece sin cota: tiende a ${infinito[1] ? '−' : '+'}∞ (no existe como número)`, clase: 'warn' }
        : { txt: `el límite existe: vale ${cif(r.numero, 8)}`, clase: 'ok' };
      const veredicto = { rot: 'veredicto', ...sabido, txt: `la tabla no basta para decidir, pero ${sabido.txt}` };
      return { resultados: [{ ...chip, clase: sabido.clase }, veredicto, ...res.resultados!.slice(2)], pasos };
    }
    if (!contradice(r.numero, v, talla)) return { resultados: [...res.resultados!, chip], pasos };
    return {
      resultados: [...res.resultados!.map((c) => (c.clase ? { ...c, clase: 'warn' } : c)), chip],
      pasos,
      aviso: `La tabla se queda corta aquí: vale el límite exacto, ${cif(r.numero, 8)}.`,
    };
  };
  return pide().catch(() => undefined);
}
