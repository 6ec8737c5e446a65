/*
 * Reads the value written on each part of a circuit and sorts the outcome into numbers, reading
 * details, errors and notices. valoresDe goes through the parts once, and lecturaDe sends plain
 * numbers through a memo and the rest to the reader that the caller passes in. A part that cannot
 * be read gets an error and no entry in valores, and the loop goes on with the next.
 */
import { recuerda } from '../../core/unidades/memo';
import { fichaDe } from '../../datos/piezas-circuito';
import { estadoInterruptor } from '../../math/circuito/comun/estructura';
import { bonito } from '../../math/circuito/comun/palabras';
import type { Convenio, ModeloCircuito, Pieza, Valores } from '../../math/circuito/comun/tipos';
import { leeLiteral } from '../../math/circuito/simbolos-ctikz/literal';
import { type LectorValor, type LecturaPieza, ValorCircuito } from '../../math/circuito/valor';
import { lectorEn } from './lectura';
import type { Aviso } from './tipos';

/** Records by part id have no prototype. */
export interface ValoresLeidos {
  valores: Valores;
  info: Record<string, LecturaPieza>;
  errores: Aviso[];
  avisos: Aviso[];
}

/**
 * The memo has a single string as its key, so the three inputs are joined with line breaks. The
 * value goes last and is joined again here, so line breaks inside it survive the split.
 */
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

/** The values of all parts in SI units, and what is to be said of those that have none, or want the ω of the circuit. */
export function valoresDe(
  { piezas, analisis }: Pick<ModeloCircuito, 'piezas' | 'analisis'>,
  lee: LectorValor,
  { convenio = analisis.convenio, sinOmega }: { convenio?: Convenio; sinOmega?: string } = {},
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
    // A switch gets no number: only its state is checked, and it leaves nothing in valores or
    // info.
    if (tipo === 'SW') {
      if (!estadoInterruptor(p)) falla(`El interruptor ${p.rotulo || id} tiene que estar «abierto» o «cerrado».`);
    } else if (fichaDe(tipo).papel) {
      const lectura = lecturaDe(p, lee, convenio);
      leidos.info[id] = lectura;
      if (lectura.valor) {
        const { re, im } = lectura.valor;
        leidos.valores[id] = { re, im, papel: lectura.papel };
      } else if (p.valor.trim()) {
        // When the missing name is ω and the caller gave sinOmega, that text replaces the reader's
        // own error.
        const porOmega = /^(?:ω|omega)$/.test(lectura.sinValor ?? '');
        falla(`${nombreDe(p)}: ${(porOmega && sinOmega) || lectura.error}`);
      } else falla(`${nombreDe(p)} no tiene valor: escríbelo (doble clic sobre la pieza).`);
      leidos.avisos.push(...lectura.avisos.map((texto) => ({ id, texto: `${nombreDe(p)}: ${texto}` })));
    }
  }
  return leidos;
}
