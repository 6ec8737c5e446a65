import { isBool, type Valor } from '../../../../core/evaluador/valores';
import { variableQueTapa } from '../../../../core/evaluador/variables';
import type { Igualada, PruebaCaso } from '../compila/codigo';
import type { TipoCiclo } from '../tipos';
import { iguales, ordena } from './compara';
import { Alto } from './cuenta';
import { seCumple } from './decide';
import { conElemento } from './elemento';
import { escrito } from './escribe';
import { MAX_LETRAS_SALIDA, MAX_SALIDA } from './limites';
import { funcionDe, SinValor } from './llamada';
import type { Marco } from './marco';
import { SOLO_COMPARA } from './mensaje';
import { type Hace, type Ordenes, type Proceso, Senal } from './proceso';

function asigna(marco: Marco, p: Proceso, id: string, nombre: string, valor: Valor): Senal {
  marco.asigna(nombre, valor);
  if (marco.principal) p.traza?.asigna(marco, p.pasos, id, nombre);
  return Senal.sigue;
}

/** Notes which way a decision went: the branch's id, "sino", "otro", or nothing when none was taken. */
function decidido(marco: Marco, p: Proceso, id: string, texto: string, rama: string): void {
  if (rama) {
    const ramas = (p.corrida.ramas[id] ??= Object.create(null) as Record<string, number>);
    ramas[rama] = (ramas[rama] ?? 0) + 1;
  }
  const dudas = p.sacaDudas();
  if (marco.principal) p.traza?.decide(marco, p.pasos, id, texto, rama, dudas);
}

function coincide(prueba: PruebaCaso, sujeto: Valor, marco: Marco, p: Proceso): boolean {
  if (prueba.p === 'otro') return true;
  if (prueba.p === 'rango') {
    const [a, b] = [p.valor(prueba.a, marco), p.valor(prueba.b, marco)];
    if (ordena(a, b) > 0) {
      const [desde, hasta] = prueba.txt.split('..');
      throw new Alto(`El rango «${prueba.txt}» va de mayor a menor: escríbelo de menor a mayor (${hasta}..${desde}).`);
    }
    return ordena(a, sujeto) <= 0 && ordena(sujeto, b) <= 0;
  }
  const valor = p.valor(prueba.valor, marco);
  if (isBool(valor) && !isBool(sujeto)) {
    throw new Alto(SOLO_COMPARA);
  }
  if (prueba.op === '=' || prueba.op === '≠') return iguales(sujeto, valor) === (prueba.op === '=');
  const orden = ordena(sujeto, valor);
  return { '<': orden < 0, '>': orden > 0, '≤': orden <= 0, '≥': orden >= 0 }[prueba.op];
}

const si: Hace<'si'> = ({ id, ramas, sino }, marco, p) => {
  for (const [i, rama] of ramas.entries()) {
    p.donde = rama.id;
    if (!seCumple(rama.cond, marco, p, i ? 'si no, si' : 'si', rama.id)) continue;
    decidido(marco, p, id, `${rama.txt} → sí`, rama.id);
    return p.corre(rama.cuerpo, marco);
  }
  decidido(marco, p, id, `${ramas.map((r) => r.txt).join('; ')} → no`, sino ? 'sino' : '');
  return sino ? p.corre(sino, marco) : Senal.sigue;
};

const segun: Hace<'segun'> = ({ id, sujeto, txt, casos, otro }, marco, p) => {
  const valor = p.valor(sujeto, marco);
  const que = (): string => `${txt} = ${escrito(valor, p.formato)}`;
  for (const caso of casos) {
    p.donde = caso.id;
    p.decide = 'caso';
    if (!caso.pruebas.some((prueba) => coincide(prueba, valor, marco, p))) continue;
    p.decide = null;
    decidido(marco, p, id, `${que()} → ${caso.txt}`, caso.id);
    return p.corre(caso.cuerpo, marco);
  }
  p.decide = null;
  decidido(marco, p, id, `${que()} → ${otro ? 'en otro caso' : 'ninguno'}`, otro ? 'otro' : '');
  return otro ? p.corre(otro, marco) : Senal.sigue;
};

/** «S = 0» is every beginner's first line. */
function compruebaIgualada(
  { nombre, signo, escrito: bien, mide }: Igualada,
  id: string,
  marco: Marco,
  p: Proceso,
): void {
  if (variableQueTapa(nombre, marco) === undefined) {
    throw new Alto(
      `«${nombre}» todavía no tiene valor, y «${signo}» solo compara. Para darle uno escribe «:=», así: ${bien}`,
    );
  }
  if (mide || p.corrida.visitas[id] !== 1) return;
  const msg = `Aquí «${signo}» compara y no guarda nada. Si querías cambiar «${nombre}», escribe «:=», así: ${bien}`;
  p.corrida.avisos.push({ id, tipo: 'compara', msg });
}

export const BLOQUES: Omit<Ordenes, TipoCiclo> = {
  nada: () => Senal.sigue,
  romper: () => Senal.romper,
  continuar: () => Senal.continuar,
  asigna: ({ id, nombre, valor }, marco, p) => asigna(marco, p, id, nombre, p.valor(valor, marco)),
  elemento({ id, nombre, indices, valor }, marco, p) {
    const donde = indices.map((i) => p.valor(i, marco));
    return asigna(
      marco,
      p,
      id,
      nombre,
      conElemento(variableQueTapa(nombre, marco), nombre, donde, p.valor(valor, marco)),
    );
  },
  auxiliar({ id, funcion }, marco, p) {
    marco.recibe(funcion.nombre, funcionDe(funcion, marco, p));
    if (marco.principal) p.traza?.asigna(marco, p.pasos, id, funcion.nombre);
    return Senal.sigue;
  },
  calcula({ id, valor, igualada }, marco, p) {
    if (igualada) compruebaIgualada(igualada, id, marco, p);
    try {
      marco.ultimo = p.valor(valor, marco);
    } catch (error) {
      // saluda("Ana"), where the function only shows something
      const llamada = valor.c === 'formula' && valor.expr.type === 'call' ? valor.expr.name : null;
      if (!(error instanceof SinValor) || error.quien.nombre !== llamada) throw error;
    }
    return Senal.sigue;
  },
  devolver({ valor }, marco, p) {
    marco.ultimo = p.valor(valor, marco);
    return Senal.devolver;
  },
  mostrar({ id, nombre, valor }, marco, p) {
    const v = p.valor(valor, marco);
    const texto = escrito(v, p.formato);
    const { salida } = p.corrida;
    p.letras += texto.length;
    if (salida.length < MAX_SALIDA && p.letras <= MAX_LETRAS_SALIDA)
      salida.push({ id, texto: nombre ? `${nombre} = ${texto}` : texto });
    else p.corrida.salidaOmitida++;
    return Senal.sigue;
  },
  si,
  segun,
};
