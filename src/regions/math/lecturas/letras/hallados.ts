import { abrevia } from '../../../../core/comun/texto';
import { comoSeTecleo, nameToLatex, nombreTecleado } from '../../../../core/escritura';
import { valueLatex, valueText } from '../../../../core/evaluador/muestra';
import type { Valor } from '../../../../core/evaluador/valores';
import type { Hallado } from '../../../../core/grafo/tipos';
import { comaEnTex, comaEnTexto } from '../../../../math/formulas/texfmt/coma';
import { enCorto } from '../../definiciones/forma';
import { formulaDe } from '../../definiciones/sitio';
import type { EstadoFormula, Vista } from '../../vista';
import type { Duda, Otra } from '../lecturas';

/** A value that a press writes keeps the figures that others are calculated with. */
const CIFRAS = 12;

const dicho = (nombre: string, valor: Valor): string =>
  nombreTecleado(`${nombre} = ${comaEnTexto(valueText(valor, { sig: 6 }))}`);

const definicion = (nombre: string, valor: Valor): string =>
  `${nameToLatex(nombre)}\\coloneq ${comaEnTex(valueLatex(valor, { sig: CIFRAS }))}`;

/** A button that gives names a value right above the formula: the newest one counts. */
function conValores(valores: readonly (readonly [nombre: string, valor: Valor])[], { latex }: EstadoFormula): Otra {
  const todos = valores.map(([n, v]) => dicho(n, v)).join(', ');
  return {
    boton: `Con ${abrevia(todos, 40)}`,
    latex,
    ayuda: `Escribe ${todos} encima de esta fórmula`,
    encima: valores.map(([n, v]) => definicion(n, v)),
    dice: `${todos} queda escrito encima como un valor: si cambian sus datos, cámbialo ahí.`,
  };
}

const deDonde = ({ de }: Hallado, e: EstadoFormula): string => {
  const escrita = formulaDe(de, e);
  return escrita ? `, de «${enCorto(escrita)}»` : '';
};

/** The found values that a formula counted with, and one press for the older ones that gave way. */
export function contadaConHallados(e: EstadoFormula): Duda[] {
  const { hallados = [], ofrecidos = [], needsSymbolic } = e.lastResult ?? {};
  const { _symbolic: s } = e;
  // 2ⁿ = 64 looks for the n anew
  const buscadas = (needsSymbolic && s && !s.pending && s.ok && s.hallazgo?.nombres) || [];
  const conOtro = hallados
    .filter((h) => !buscadas.includes(h.nombre))
    // an equation could have looked for the letter itself
    .filter((h) => (h.antes ? h.porque || dicho('', h.antes) !== dicho('', h.valor) : h.porque || needsSymbolic));
  const antes = conOtro.flatMap(({ nombre, antes: v }) => (v ? [[nombre, v] as const] : []));
  const contados = conOtro.map((h) => {
    const porque = h.porque ? ` (${h.porque})` : '';
    return `${dicho(h.nombre, h.valor)}${deDonde(h, e)}${porque}`;
  });
  return [
    ...(contados.length > 0
      ? [
          {
            aviso: `Calculado con ${contados.join('; ')}.`,
            aLaVista: conOtro.some((h) => h.porque),
            ...(antes.length > 0 && { otra: conValores(antes, e) }),
          },
        ]
      : []),
    ...ofrecidos.map((h) => ({
      aviso: `${dicho(h.nombre, h.valor)}${deDonde(h, e)}: ${h.antes ? 'aquí cuenta el valor que se mueve arriba' : 'con ese valor queda una sola letra'}.`,
      aLaVista: false,
      otra: conValores([[h.nombre, h.valor]], e),
    })),
  ];
}

/** An equation above has several answers, and any of them may be meant: a button for each. */
export function cualDeVarias(e: EstadoFormula): Vista | null {
  const { varias, error } = e.lastResult ?? {};
  if (!varias || !error) return null;
  const [cambia, ...letras] = varias.map((una) => {
    const {
      boton,
      ayuda,
      latex,
      encima = [],
      dice,
    } = conValores(
      una.map((h) => [h.nombre, h.valor] as const),
      e,
    );
    return { boton, ayuda, cambia: { latex, encima, ...(dice && { dice }) } };
  });
  const nombres = [...new Set(varias.flat().map((h) => `«${nombreTecleado(h.nombre)}»`))].join(', ');
  return {
    clase: 'is-pendiente',
    icono: 'fa-pen',
    titulo: comoSeTecleo(error),
    texto: `¿con qué valor de ${nombres}?`,
    define: nombres,
    enSuSitio: true,
    cambia: cambia!,
    letras,
  };
}
