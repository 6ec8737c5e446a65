/*
 * Writes the power of each part and then the balance between what is delivered and what is
 * consumed. `escribe` takes the names of voltage and current from `obra.escritas`, so a part's
 * results come before its power. Each call adds the new power names to the running lists, and
 * `balance` sums those lists, so it belongs after the last part.
 */
import type { Bloque, FilasDeBloques } from '../../../core/ajenos';
import { modulo } from '../../../core/numerico/complejo';
import { cuadro } from '../../vectores/hoja/piezas';
import type { Pieza } from '../comun/tipos';
import { potenciaTex, totalTex } from '../hoja/balance';
import { escalar, type Nombre, tex } from '../hoja/nombre';
import { define, unidadPara, vale } from '../hoja/piezas';
import { subResultado } from './tensiones';
import type { Obra } from './tipos';

/** The powers of one kind, of the sources and of the rest. */
interface Cuenta {
  /**
   * Names, not numbers: the totals on the sheet are sums of these.
   */
  entregan: Nombre[];
  consumen: Nombre[];
}

export class Potencias {
  private readonly P: Cuenta = { entregan: [], consumen: [] };
  private readonly Q: Cuenta = { entregan: [], consumen: [] };
  /**
   * Largest apparent power so far; it sets the unit of the totals, so that they are read on the
   * scale of the parts.
   */
  private mayor = 0;

  constructor(private readonly obra: Obra) {}

  /** The power of a part whose voltage and current are written; a source's is what it delivers. */
  escribe(p: Pieza): Bloque[] {
    const { N, res, ca, opc, escritas, P } = this.obra;
    const { V, I } = escritas.get(p.id) ?? {};
    // A wire has no voltage and an opening no current, so neither gets a power nor enters the
    // balance. The same goes for a part whose results could not be written.
    if (!V || !I) return [];
    // The kind of part decides the side, not the sign of its power: a source that absorbs 5 W
    // stays among those that deliver, with −5 W.
    const lado = P.comp[p.id]!.k === 'Y' ? 'consumen' : 'entregan';
    const sub = subResultado(p, this.obra);
    const talla = modulo(res.S[p.id]!);
    this.mayor = Math.max(this.mayor, talla);
    const en = (unidad: string): string => unidadPara(unidad, talla);
    const producto = potenciaTex(tex(V.nombre), tex(I), ca, opc.convenio);
    const nueva = (letra: string): Nombre => N.define(escalar(letra, sub));
    // Direct current has no reactive power, so `Q` stays empty and the product is P itself.
    if (!ca) {
      const activa = nueva('P');
      this.P[lado].push(activa);
      return [define(activa, producto, en('W'))];
    }
    // All three names are defined first because P and Q are then written as the real and imaginary
    // parts of S.
    const [S, activa, reactiva] = [nueva('S'), nueva('P'), nueva('Q')];
    this.P[lado].push(activa);
    this.Q[lado].push(reactiva);
    const parte = (f: string): string => `\\operatorname{${f}}\\left(${tex(S)}\\right)`;
    return [
      define(S, producto, en('VA')),
      define(activa, parte('Re'), en('W')),
      define(reactiva, parte('Im'), en('var')),
      // 0 has no angle
      ...(talla > 0 ? [vale(`\\cos\\left(\\arg\\left(${tex(S)}\\right)\\right)`)] : []),
    ];
  }

  /** What is delivered and what is consumed come to the same. */
  balance(completo: boolean): FilasDeBloques {
    // `completo` comes from the caller; nothing here checks it against the parts that went through
    // `escribe`.
    const { N, ca } = this.obra;
    if (!completo) {
      const dice =
        'No se escribe: falta la potencia de las piezas de arriba, y sin ella lo entregado y lo consumido no darían lo mismo.';
      return [[cuadro('aviso', 'Balance de potencia', dice)]];
    }
    // Each kind gives one row with two totals, which should show the same value.
    const fila = (letra: string, en: string, { entregan, consumen }: Cuenta): Bloque[] => {
      const unidad = unidadPara(en, this.mayor);
      return [
        define(N.define(escalar(letra, 'ent')), totalTex(entregan), unidad),
        define(N.define(escalar(letra, 'cons')), totalTex(consumen), unidad),
      ];
    };
    const dice = `Lo que entregan las fuentes es lo que consumen las demás piezas${ca ? ': la potencia activa, P, y la reactiva, Q' : ''}.`;
    return [
      [cuadro('comprobacion', 'Balance de potencia', dice)],
      fila('P', 'W', this.P),
      ...(ca ? [fila('Q', 'var', this.Q)] : []),
    ];
  }
}
