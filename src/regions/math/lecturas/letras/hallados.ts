import { abrevia } from '../../../../core/comun/texto';
import { comoSeTecleo, nameToLatex, nombreTecleado } from '../../../../core/escritura';
import { valueLatex, valueText } from '../../../../core/evaluador/muestra';
import type { Valor } from '../../../../core/evaluador/valores';
import type { Hallado } from '../../../../core/grafo/tipos';
import { comaEnTex, comaEnTexto } from '../../../../math/formulas/texfmt/coma';
import { enCorto } from '../../definiciones/forma';
import { antes, formulaDe, type Sitio } from '../../definiciones/sitio';
import type { EstadoFormula, Vista } from '../../vista';
import { ecuacionesJuntas } from '../ecuaciones/juntas';
import type { Duda, Otra } from '../lecturas';

/** A value that a press writes keeps the figures that others are calculated with. */
const CIFRAS = 12;

const dicho = (nombre: string, valor: Valor): string =>
  nombreTecleado(`${nombre} = ${comaEnTexto(valueText(valor, { sig: 6 }))}`);

const definicion = (nombre: string, valor: Valor): string =>
  `${nameToLatex(nombre)}\\coloneq ${comaEnTex(valueLatex(valor, { sig: CIFRAS }))}`;

/**
 * A button that gives names a value right above the formula: the newest one counts. Above a function that reads them, since
 * it takes no value from below.
 */
export function conValores(valores: readonly Hallado[], { doc, latex = '' }: Pick<Sitio, 'doc'> & { latex?: string }) {
  const todos = valores.map((h) => dicho(h.nombre, h.valor)).join(', ');
  const leen = valores.flatMap(({ lee = '' }) => doc.graph.nodes.get(lee) ?? []);
  const sobre = leen.reduce((a, b) => (antes(b.order, a.order) ? b : a), leen[0]!)?.id;
  return {
    boton: `Con ${abrevia(todos, 40)}`,
    latex,
    ayuda: 'Escribe ese valor encima',
    encima: valores.map((h) => definicion(h.nombre, h.valor)),
    ...(sobre !== undefined && { sobre }),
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
  const viejos = conOtro.flatMap((h) => (h.antes ? { ...h, valor: h.antes } : []));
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
            ...(viejos.length > 0 && { otra: conValores(viejos, e) }),
          },
        ]
      : []),
    ...ofrecidos.map((h) => ({
      aviso: `${dicho(h.nombre, h.valor)}${deDonde(h, e)}: ${h.antes ? 'aquí cuenta el valor que se mueve arriba' : 'con ese valor queda una sola letra'}.`,
      aLaVista: false,
      otra: conValores([h], e),
    })),
  ];
}

/** Asks for one of several answers, or for that of a system. */
export function queLetra(varias: readonly (readonly Hallado[])[]): string {
  const todas = varias.flat();
  const nombres = [...new Set(todas.map((h) => `«${nombreTecleado(h.nombre)}»`))].join(', ');
  return todas.some((h) => h.enSistema) ? `${nombres}: falta resolver el sistema` : `¿con qué valor de ${nombres}?`;
}

/** What the last equation of a system offers, from further down. */
function resuelveAlli(id: string, { doc }: EstadoFormula): Otra[] {
  const suya = doc.regions?.get(id) as unknown as EstadoFormula | undefined;
  return (suya && ecuacionesJuntas(suya))?.flatMap(({ otra }) => (otra ? { ...otra, en: id } : [])) ?? [];
}

/** An equation above has several answers, and any of them may be meant: a button for each. */
export function cualDeVarias(e: EstadoFormula): Vista | null {
  const { varias, error } = e.lastResult ?? {};
  if (!varias || !error) return null;
  const sistema = varias.flat().find((h) => h.enSistema)?.de;
  const deSistema = sistema === undefined ? [] : resuelveAlli(sistema, e);
  const [cambia, ...letras] = [...deSistema, ...varias.map((una) => conValores(una, e))].map(
    ({ boton, ayuda, ...cambia }) => ({ boton, ayuda, cambia }),
  );
  return {
    clase: 'is-pendiente',
    icono: 'fa-pen',
    titulo: comoSeTecleo(error),
    texto: queLetra(varias),
    define: varias[0]![0]!.nombre,
    enSuSitio: true,
    cambia: cambia!,
    letras,
  };
}
