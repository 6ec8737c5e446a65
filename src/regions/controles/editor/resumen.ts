import { bonito } from '../../../core/unidades/formato';
import { limpia } from '../../../math/controles/numeros';
import { leeOpciones } from '../../../math/controles/opciones';
import { problemaDe } from '../../../math/controles/problemas';
import type { Accion, ClaseControl, ItemControl } from '../../../math/controles/tipos';
import type { ItemVivo } from '../mandos/tipos';

const n = (v: number | undefined): string => limpia(v ?? 0);
const entre = ({ min, max }: ItemControl): string => `${n(min)} – ${n(max)}`;

const HACE: Record<Accion, (d: string, valor: string) => string> = {
  reiniciar: () => 'reinicia todos los controles',
  poner: (d, v) => `pone ${d} = ${v}`,
  sumar: (d, v) => `suma ${v} a ${d}`,
  alternar: (d) => `cambia ${d} (sí/no)`,
  azar: (d) => `${d} al azar`,
  inicial: (d) => `${d} a su valor inicial`,
  siguiente: (d) => `${d}: opción siguiente`,
  reproducir: (d) => `▶/⏸ de ${d}`,
};

/** A control in one line. */
export function resumen(it: ItemControl): string {
  const unidad = bonito(it.unidad ?? '');
  const conUnidad = ` · ${unidad || 'sin unidad'}`;
  switch (it.clase) {
    case 'deslizador':
    case 'numero':
    case 'rango':
      return `${entre(it)} · paso ${n(it.paso)}${conUnidad}`;
    case 'casilla':
    case 'interruptor':
      return it.inicial === true ? 'empieza marcado' : 'empieza sin marcar';
    case 'lista':
    case 'opciones': {
      const cuantas = leeOpciones(it.opciones).length;
      return `${cuantas} ${cuantas === 1 ? 'opción' : 'opciones'}${unidad && ` · ${unidad}`}`;
    }
    case 'perilla': {
      const giro = it.giro === 'tope' ? `de ${n(it.min)} a ${n(it.max)}` : 'vuelta completa';
      return `${giro} · ${it.unidad === 'rad' ? 'rad' : '°'}`;
    }
    case 'texto':
      return `«${it.inicial}»`;
    case 'pad':
      return `x ${n(it.xmin)}…${n(it.xmax)} · y ${n(it.ymin)}…${n(it.ymax)}${conUnidad}`;
    case 'tiempo': {
      const bucle = it.alFinal === 'bucle' ? ' · en bucle' : '';
      return `${entre(it)}${unidad && ` ${unidad}`} · Δt ${n(it.paso)}${bucle}`;
    }
    case 'onda':
      return `${entre(it)} nm`;
    case 'boton':
      return HACE[it.accion!](it.destino || '¿?', it.valorAccion ?? '');
  }
}

const AYUDA: Record<ClaseControl, string> = {
  deslizador: 'Arrástralo y todo lo que use {n} se recalcula. Las flechas lo mueven de {p} en {p}.',
  numero: 'Escribe el valor de {n}, o súbelo y bájalo de {p} en {p}.',
  casilla: '{n} vale 1 marcada y 0 sin marcar: multiplica por {n} lo que quieras quitar y poner.',
  interruptor: '{n} vale 1 encendido y 0 apagado: multiplica por {n} lo que quieras quitar y poner.',
  lista: '{n} recibe el valor de la opción elegida; el texto solo se lee.',
  opciones: '{n} recibe el valor de la opción elegida; el texto solo se lee.',
  texto: 'En un texto de la hoja, {{n}} muestra lo que se escriba aquí.',
  rango: '{n1} es «desde» y {n2} es «hasta»: sirven de límites de una integral o de una tabla.',
  perilla: 'Gira la aguja: {n} es el ángulo en {u}, medido desde la derecha en sentido antihorario.',
  pad: '{n1} y {n2} son las componentes del punto: arrástralo, o usa las flechas.',
  tiempo: 'Pulsa ▶ y {n} corre; con los botones avanza de {p} en {p}.',
  onda: '{n} es la longitud de onda de la luz, en nanómetros, con el color que se ve.',
  boton: 'Al pulsarlo actúa sobre otro control de este panel.',
};

/** How a control is used, with its own names in the sentence. */
export function ayudaDe(it: ItemControl): string {
  const nombre = it.name || '…';
  const huecos: Record<string, string> = {
    '{{n}}': `{${nombre}}`,
    '{n}': nombre,
    '{n1}': nombre,
    '{n2}': it.name2 || '…',
    '{p}': it.paso === undefined ? '1' : limpia(it.paso),
    '{u}': it.unidad === 'rad' ? 'radianes' : 'grados',
  };
  return AYUDA[it.clase].replace(/\{\{n\}\}|\{\w+\}/g, (hueco) => huecos[hueco] ?? hueco);
}

export function problemaVisible(it: ItemVivo, i: number, items: readonly ItemVivo[]): string | null {
  const malo = it._nombreMalo || it._nombreMalo2;
  if (malo) return `El nombre «${malo}» no vale: letras, dígitos y _, sin empezar por dígito.`;
  return problemaDe(it, i, items);
}
