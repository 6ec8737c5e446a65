import { coma } from '../../core/comun/texto';
import { type Complejo, modulo } from '../../core/numerico/complejo';
import { recuerda } from '../../core/unidades/memo';
import { fichaDe } from '../../datos/piezas-circuito';
import { estadoInterruptor } from '../../math/circuito/comun/estructura';
import { bonito } from '../../math/circuito/comun/palabras';
import { potenciaDe, prefijoDe } from '../../math/circuito/comun/si';
import type { Convenio, ModeloCircuito, Pieza, Valores } from '../../math/circuito/comun/tipos';
import { leeLiteral } from '../../math/circuito/simbolos-ctikz/literal';
import { type LectorValor, type LecturaPieza, ValorCircuito } from '../../math/circuito/valor';
import { lectorEn } from './lectura';
import type { Aviso } from './tipos';

/** «4,7 kΩ» */
export function conPrefijo(x: number, unidad: string): string {
  if (!Number.isFinite(x)) return '—';
  if (Math.abs(x) < 1e-15) return `0 ${unidad}`;
  const e = potenciaDe(x);
  return `${coma(String(Number((x / 10 ** e).toPrecision(4))))} ${prefijoDe(e)}${unidad}`;
}

/** «9,95 V ∠1,84°»; a dash for what is missing. */
export function formatea(z: Complejo | null | undefined, unidad: string, ca: boolean): string {
  if (!z || !Number.isFinite(z.re) || !Number.isFinite(z.im)) return '—';
  if (!ca) return conPrefijo(z.re, unidad);
  const r = modulo(z);
  const grados = r < 1e-15 ? 0 : Math.round((Math.atan2(z.im, z.re) * 18000) / Math.PI) / 100 + 0;
  return `${conPrefijo(r, unidad)} ∠${coma(String(grados))}°`;
}

/** Records by part id have no prototype. */
export interface ValoresLeidos {
  valores: Valores;
  info: Record<string, LecturaPieza>;
  errores: Aviso[];
  avisos: Aviso[];
}

const literal = recuerda((clave): LecturaPieza => {
  const [convenio, tipo = '', ...texto] = clave.split('\n');
  return ValorCircuito.interpreta(texto.join('\n'), tipo, lectorEn(null), { convenio: convenio as Convenio });
});

/** A plain number is read once for all: no name of the sheet changes «2,2 kΩ». */
const lecturaDe = ({ valor, tipo }: Pieza, lee: LectorValor, convenio: Convenio): LecturaPieza =>
  leeLiteral(valor)
    ? literal([convenio, tipo, valor].join('\n'))
    : ValorCircuito.interpreta(valor, tipo, lee, { convenio });

const nombreDe = (p: Pieza): string => bonito(p.rotulo) || fichaDe(p.tipo).nombre;

/** The values of all parts in SI units, and what is to be said of those that have none. */
export function valoresDe(
  { piezas, analisis }: Pick<ModeloCircuito, 'piezas' | 'analisis'>,
  lee: LectorValor,
  convenio = analisis.convenio,
): ValoresLeidos {
  const leidos: ValoresLeidos = {
    valores: Object.create(null),
    info: Object.create(null),
    errores: [],
    avisos: [],
  };
  for (const p of piezas) {
    const { id, tipo } = p;
    const falla = (texto: string) => leidos.errores.push({ id, texto });
    if (tipo === 'SW') {
      if (!estadoInterruptor(p)) falla(`El interruptor ${p.rotulo || id} tiene que estar «abierto» o «cerrado».`);
    } else if (fichaDe(tipo).papel) {
      const lectura = lecturaDe(p, lee, convenio);
      leidos.info[id] = lectura;
      if (lectura.valor) {
        const { re, im } = lectura.valor;
        leidos.valores[id] = { re, im, papel: lectura.papel };
      } else if (p.valor.trim()) falla(`${nombreDe(p)}: ${lectura.error}`);
      else falla(`${nombreDe(p)} no tiene valor: escríbelo (doble clic sobre la pieza).`);
      leidos.avisos.push(...lectura.avisos.map((texto) => ({ id, texto: `${nombreDe(p)}: ${texto}` })));
    }
  }
  return leidos;
}
