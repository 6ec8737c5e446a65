import { comoSeTecleo } from '../../../core/escritura';
import { valueLatex } from '../../../core/evaluador/muestra';
import { motivoDe } from '../../../kits/comun';
import { el, focoDentro, type Hijo } from '../../../kits/dom';
import { tex } from '../../../kits/tipografia';
import { comaEnTex } from '../../../math/formulas/texfmt/coma';
import { type Parametro, Programa } from '../../../math/programa/bloques';
import { icono } from '../../base/piezas';
import { campoCorto } from '../corto';
import { valorDePrueba } from '../datos';
import type { ProgramaRegion } from '../region';

const EXPLICA = ' (con unidades si quieres: 3 m; un texto entre comillas: "Ana")';

function pistas({ nombre, tipo, defecto }: Parametro): { placeholder: string; title: string } {
  if (tipo === 'resto') {
    return { placeholder: `*${nombre}: 1, 2, 3`, title: `Los valores que recoge *${nombre}, separados por comas` };
  }
  if (tipo === 'clave') {
    return { placeholder: `**${nombre}: a = 1`, title: 'Argumentos con nombre: paso = 0.5, color = 2' };
  }
  const title = `Un valor para ${nombre}${EXPLICA}`;
  return defecto === null
    ? { placeholder: nombre, title }
    : { placeholder: `${nombre} = ${defecto}`, title: `${title}. Vacío: ${defecto}` };
}

function casilla(r: ProgramaRegion, p: Parametro): HTMLElement {
  const { nombre } = p;
  return campoCorto(
    { class: 'torv-pr-valor', 'aria-label': `Valor de prueba para ${nombre}`, ...pistas(p) },
    () => valorDePrueba(r.ahora.prueba, nombre),
    (texto) => {
      r.commit({ prueba: { ...r.ahora.prueba, [nombre]: texto } }, 'Probar la función');
      return true;
    },
    { min: 6, max: 40, aire: 2 },
  ).el;
}

function resultado({ _res: res, _falta: falta }: ProgramaRegion): Hijo {
  if (res?.ok && res.valor) {
    const valor = el('span', { class: 'torv-pr-da' });
    tex(valor, comaEnTex(valueLatex(res.valor, {})));
    return [' = ', valor];
  }
  if (res?.ok) {
    return el('span', { class: 'torv-pr-pista' }, ' muestra algo, pero no da un valor: para eso ponle un «devolver»');
  }
  if (res?.error) return el('span', { class: 'torv-pr-mal' }, ` ${comoSeTecleo(res.error.msg)}`);
  return el(
    'span',
    { class: 'torv-pr-pista' },
    falta
      ? comoSeTecleo(` escribe un valor para «${falta}» y verás el resultado y la traza`)
      : ' escribe un valor para ver el resultado y la traza',
  );
}

/** Where a function is tried with values of the user's. */
export class Prueba {
  readonly el = el('div', { class: 'torv-pr-prueba torv-no-imprime' });
  private readonly salida = el('span', { role: 'status' });

  constructor(private readonly r: ProgramaRegion) {}

  pinta(): void {
    const { r } = this;
    this.el.hidden = !r.esFuncion;
    this.salida.replaceChildren(...[resultado(r)].flat().flatMap((h) => (h ? [h as Node | string] : [])));
    // the row stays as it is under the caret
    if (!r.esFuncion || focoDentro(this.el)) return;
    try {
      const { lista } = Programa.leeFirma(r.prog.params);
      this.el.replaceChildren(
        icono('fa-solid fa-flask'),
        ` probar: ${r.prog.nombre}(`,
        ...lista.flatMap((p, i) => [
          ...(i > 0 ? [', '] : []),
          ...(p.soloNombre ? [`${p.nombre} = `] : []),
          casilla(r, p),
        ]),
        ')',
        this.salida,
      );
    } catch (error) {
      const motivo = motivoDe(error);
      this.el.replaceChildren(el('span', { class: 'torv-pr-mal' }, `Parámetros: ${motivo}`));
    }
  }
}
