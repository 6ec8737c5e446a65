import type { Bloque, FilasDeBloques } from '../../../core/ajenos';
import { complejo, entre, modulo, por } from '../../../core/numerico/complejo';
import { cuadro } from '../../vectores/hoja/piezas';
import { bonito } from '../comun/palabras';
import type { Pieza } from '../comun/tipos';
import { escalar, type Nombre, tex } from '../hoja/nombre';
import { define, porFilas, texto, unidadPara, vale } from '../hoja/piezas';
import { type NotaReduccion, type Paso, type Reduccion, type Ref, reduce } from './reduce';
import type { Obra } from './tipos';

/** The impedance that a source sees, or why it is not asked for. */
export type Encargo = { fuente: Pieza; r: Reduccion } | { motivo: string };

export function encargoDe(obra: Obra): Encargo {
  const { P, z } = obra;
  const deClase = (...ks: string[]): Pieza[] => P.piezas.filter((p) => ks.includes(P.comp[p.id]!.k));
  const fuentes = deClase('E', 'J');
  const [fuente, otra] = fuentes;
  if (!fuente) return { motivo: 'El circuito no tiene ninguna fuente independiente desde la que mirar.' };
  if (otra) {
    return {
      motivo: `El circuito tiene ${fuentes.length} fuentes, y la impedancia equivalente se mira desde una sola: quite las demás para hallarla.`,
    };
  }
  const [dependiente] = deClase('VCVS', 'VCCS', 'CCVS', 'CCCS');
  if (!dependiente) return { fuente, r: reduce(P, fuente.id, z) };
  const porque = 'hay una fuente dependiente, que no es una impedancia';
  return { fuente, r: { ok: false, porque, notas: [] } };
}

const TITULO = 'Impedancia equivalente vista desde la fuente';

const SIN_ENTRAR: Record<NotaReduccion['porque'], string> = {
  corto: 'sus dos bornes están unidos: no lleva corriente',
  colgada: 'cuelga de un nodo sin salida: no lleva corriente',
  resonancia:
    'con los valores del dibujo está en resonancia con la que tiene en paralelo, y juntas no dejan pasar corriente',
};

function dicha(id: string, { N, P }: Obra): string {
  const suyo = N.deId.get(id);
  return suyo ? `$${tex(suyo.nombre)}$` : bonito(P.porId[id]?.rotulo || id);
}

function noEntran(notas: readonly NotaReduccion[], obra: Obra): string {
  const cuales = notas.map(({ id, porque }) => `${dicha(id, obra)} (${SIN_ENTRAR[porque]})`);
  return cuales.length ? ` No entran: ${cuales.join('; ')}.` : '';
}

function combinada({ tipo, de }: Paso, operando: (r: Ref) => string): string {
  const zs = de.map(operando);
  if (tipo === 'serie') return zs.join('+');
  if (zs.length === 2) return `\\frac{${zs.join('\\cdot ')}}{${zs.join('+')}}`;
  return `\\frac{1}{${zs.map((z) => `\\frac{1}{${z}}`).join('+')}}`;
}

/** The steps as a student writes them, and the current or voltage that follows. */
export function porSerieYParalelo(encargo: Encargo, obra: Obra): FilasDeBloques {
  if ('motivo' in encargo) return [[cuadro('nota', 'Impedancia equivalente', encargo.motivo)]];
  const { fuente, r } = encargo;
  const { N, P, opc } = obra;
  const E = N.de(fuente.id);
  if (!r.ok) {
    if (!r.sinCorriente) return [];
    const nada = `Entre los bornes de $${tex(E)}$ no pasa corriente: la red equivale a un circuito abierto, y no hay $Z_{eq}$ que escribir.`;
    return [[cuadro('nota', TITULO, nada + noEntran(r.notas, obra))]];
  }
  const nombres = new Map<number, Nombre>();
  const operando = (ref: Ref): string => tex('pieza' in ref ? N.de(ref.pieza) : nombres.get(ref.paso)!);
  const cuentas = { serie: 0, paralelo: 0 };
  const final = 'paso' in r.final ? r.final.paso : null;
  const pasos = r.orden.map((k): Bloque => {
    const paso = r.pasos[k]!;
    const sub = k === final ? 'eq' : `${paso.tipo[0]}${++cuentas[paso.tipo]}`;
    nombres.set(k, N.define(escalar('Z', sub)));
    return define(nombres.get(k)!, combinada(paso, operando), unidadPara('Ω', modulo(paso.z)));
  });
  let Zeq = final === null ? null : nombres.get(final)!;
  if (!Zeq) {
    Zeq = N.define(escalar('Z', 'eq'));
    pasos.push(define(Zeq, operando(r.final), unidadPara('Ω', modulo(r.z))));
  }
  const valor = opc.valores[fuente.id] ?? complejo(0);
  const consecuencia =
    P.comp[fuente.id]!.k === 'E'
      ? [
          [texto('La corriente que entrega la fuente, $I=E/Z_{eq}$:')],
          [vale(`\\frac{${tex(E)}}{${tex(Zeq)}}`, unidadPara('A', modulo(entre(valor, r.z))))],
        ]
      : [
          [texto('La tensión en los bornes de la fuente de corriente, $V=I_s\\cdot Z_{eq}$:')],
          [vale(`${tex(E)}\\cdot ${tex(Zeq)}`, unidadPara('V', modulo(por(valor, r.z))))],
        ];
  const explica = `Vista desde los bornes de $${tex(E)}$ (la fuente se quita y queda la red de impedancias). Paso a paso: en serie se suman, $Z=Z_1+Z_2$; en paralelo, $Z=\\frac{Z_1 Z_2}{Z_1+Z_2}$.`;
  return [[cuadro('paso', TITULO, explica + noEntran(r.notas, obra))], ...porFilas(pasos, 2), ...consecuencia];
}

/** Where series and parallel do not get there: what the source gives says it, once the results are written. */
export function porLaFuente(encargo: Encargo, obra: Obra): FilasDeBloques {
  if ('motivo' in encargo || encargo.r.ok || encargo.r.sinCorriente) return [];
  const { fuente, r } = encargo;
  const { N, P, res, escritas, avisos } = obra;
  const esTension = P.comp[fuente.id]!.k === 'E';
  const { V, I } = escritas.get(fuente.id) ?? {};
  const [Vp, Ip] = [res.Vp[fuente.id]!, res.I[fuente.id]!];
  const z = modulo(entre(Vp, Ip));
  const dato = esTension ? I : V?.nombre;
  const falta = `La impedancia equivalente no se pudo escribir: falta ${esTension ? 'la corriente' : 'la tensión'} de la fuente.`;
  if (!dato) {
    avisos.push(falta);
    return [];
  }
  const formula = esTension ? 'Z_{eq}=\\frac{E}{I_E}' : 'Z_{eq}=\\frac{V}{I_s}';
  const explica = `No se puede por serie y paralelo: ${r.porque}. Se calcula con lo que da la fuente: $${formula}$, con ${esTension ? 'la corriente' : 'la tensión'} que sale de las ecuaciones.`;
  const filas: FilasDeBloques = [[cuadro('paso', TITULO, explica)]];
  if (!Number.isFinite(z))
    return [[cuadro('nota', TITULO, `${explica} La fuente no entrega corriente: no hay $Z_{eq}$ que escribir.`)]];
  const E = tex(N.de(fuente.id));
  const cociente = esTension ? `\\frac{${E}}{${tex(dato)}}` : `\\frac{${tex(dato)}}{${E}}`;
  return [...filas, [define(N.define(escalar('Z', 'eq')), cociente, unidadPara('Ω', z))]];
}
