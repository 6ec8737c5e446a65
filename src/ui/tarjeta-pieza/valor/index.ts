import { modulo } from '../../../core/numerico/complejo';
import { el } from '../../../kits/dom';
import { mayuscula } from '../../../math/circuito/comun/palabras';
import type { Pieza } from '../../../math/circuito/comun/tipos';
import { DEPENDIENTE, unidadDe } from '../../../math/circuito/tarjeta-pieza/dependiente';
import { casilla, repon } from '../../../regions/base/tarjeta';
import { TORV } from '../../../torv';
import { bandas } from '../bandas';
import { type Entendi, entendi } from '../entendi';
import { nota, opciones, seccion } from '../piezas';
import type { Ficha, Modo, Seccion } from '../tipos';
import { editorFasor } from './fasor';
import { editorNumero } from './numero';

/** How a value is written best: what the card cannot show as a number or a phasor is a formula. */
export function eligeModo(f: Ficha, p: Pieza): void {
  const d = f.descompone(p.valor);
  const { ajustes } = f;
  ajustes.unidad = unidadDe(p.tipo);
  ajustes.prefijo = '';
  if (d.ok) {
    ajustes.modo = d.forma === 'simple' ? 'numero' : 'fasor';
    ajustes.prefijo = d.prefijo;
    ajustes.unidad = d.unidad || ajustes.unidad;
  } else ajustes.modo = d.texto.trim() ? 'formula' : 'numero';
}

function editorFormula(f: Ficha, p: Pieza): Seccion {
  const caja = casilla({
    clave: 'libre',
    etiqueta:
      'Fórmula libre: un número con unidad («2.2 kΩ», «40 V∠30°», «(8 + 6i) Ω»), una variable de la hoja («R_1») o una cuenta («1/(ω·C_1)»)',
    texto: p.valor,
    alEscribir: (t) => f.vive(t),
    alConfirmar: (t) => f.confirma(t, 'Cambiar valor'),
    alDejar: () => f.deja(),
  });
  const b = (t: string): HTMLElement => el('b', null, t);
  return {
    el: el(
      'div',
      null,
      caja,
      nota(
        'Para que la pieza siga a la hoja: el nombre de una variable (',
        b('R_1'),
        ') o una cuenta (',
        b('1/(ω·C_1)'),
        '). Un número con unidad: ',
        b('2.2 kΩ'),
        ', ',
        b('40 V∠30°'),
        ', ',
        b('(8 + 6i) Ω'),
        '.',
      ),
    ),
    alDia(e) {
      if (!e.vivo) repon(caja, e.p.valor);
    },
  };
}

const EDITOR: Record<Modo, (f: Ficha, p: Pieza) => Seccion> = {
  numero: editorNumero,
  fasor: editorFasor,
  formula: editorFormula,
};

const PESTANAS: readonly { valor: Modo; texto: string; titulo: string }[] = [
  { valor: 'numero', texto: 'Número', titulo: 'Un número con su prefijo y su unidad' },
  { valor: 'fasor', texto: 'Fasor', titulo: 'Un fasor: módulo y ángulo, o parte real e imaginaria' },
  {
    valor: 'formula',
    texto: 'Fórmula',
    titulo: 'Una fórmula libre: el nombre de una variable de la hoja («R_1») o una cuenta («1/(ω·C_1)»)',
  },
];

const avisaModo = (texto: string): void => void TORV.App?.toast(texto, { tipo: 'info', ms: 5000 });

/** The first box of each way of writing. */
export const PRIMERA: Readonly<Record<Modo, string>> = { numero: 'num', fasor: 'mod', formula: 'libre' };

/** Goes on in another way of writing, when the value can be shown in it. Nothing is saved but what was being typed. */
function cambiaModo(f: Ficha, modo: Modo, texto: string): void {
  const { ajustes } = f;
  if (modo === ajustes.modo) return;
  const d = f.descompone(texto);
  if (modo !== 'formula' && !d.ok && texto.trim()) {
    const que = modo === 'fasor' ? 'fasor' : 'número';
    avisaModo(`«${texto}» es una fórmula (${d.razon}): para escribirlo como ${que}, bórrelo y escriba el número.`);
    return;
  }
  if (modo === 'numero' && d.ok && Math.abs(d.valor.im) > 1e-12 * modulo(d.valor)) {
    avisaModo(
      `«${texto}» tiene ángulo (parte imaginaria): no es un número real. Siga en «Fasor», o escriba el número nuevo en «Fórmula».`,
    );
    return;
  }
  f.confirmaPendiente();
  eligeModo(f, f.pieza()!);
  ajustes.modo = modo;
  f.rehaz(PRIMERA[modo]);
}

/** A part takes a phasor where the analysis has them, and sources and impedances alone. */
const conFasor = (f: Ficha, p: Pieza): boolean =>
  f.ajustes.modo === 'fasor' || (f.r.modelo.analisis.modo === 'ca' && ['Z', 'V', 'sV', 'I'].includes(p.tipo));

/** The value of a part: the three ways of writing it, and how it is understood. */
export function valor(f: Ficha, p: Pieza): Seccion & { entendi: Entendi } {
  const d = DEPENDIENTE[p.tipo];
  const editor = EDITOR[f.ajustes.modo](f, p);
  const linea = entendi(f);
  const colores = p.tipo === 'R' ? bandas(f) : null;
  let texto = p.valor;
  const lista = PESTANAS.filter((x) => x.valor !== 'fasor' || conFasor(f, p)).map((x) => ({
    ...x,
    clave: `modo-${x.valor}`,
  }));
  const pestanas = opciones('Cómo escribir el valor', lista, (m) => cambiaModo(f, m, texto));
  pestanas.alDia(f.ajustes.modo);
  return {
    entendi: linea,
    el: seccion(d ? `${mayuscula(d.nombre)} (${d.letra})` : 'Valor', pestanas.el, editor.el, linea.el, colores?.el),
    alDia(e) {
      texto = e.texto;
      editor.alDia(e);
      linea.alDia(e);
      colores?.alDia(e);
    },
  };
}
