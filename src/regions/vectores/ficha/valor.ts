/*
 * Builds the rows in which a plane vector can be written: text, components, polar form and
 * bearing. Whatever row is used, textoDe turns it into one text, which the card reads and hands
 * back through llena to fill the others. Missing or wrong numbers are thrown as errors whose
 * message is meant for the person typing. The rows share fields: polar and bearing take their unit
 * from the components row, and the bearing takes its length from the polar row. A vector defined
 * by the sheet gets the text row alone.
 */
import { el } from '../../../kits/dom';
import type { Lectura, Vector } from '../../../math/vectores/base/modelo';
import { TarjetaVector as T } from '../../../math/vectores/tarjeta';
import { boton } from '../../base/piezas';
import { casilla, llena } from '../../base/tarjeta';
import { campoNumero, fila, letras } from './campos';

/** `cosenos` is for space, `rumbo` for the plane. */
export type FilaValor = 'texto' | 'cart' | 'polar' | 'rumbo' | 'cosenos';

/** What the rows tell the card. */
export interface AlValor {
  /** A row is being typed in. */
  vive(f: FilaValor): void;
  /** False when the row gives no vector. */
  confirma(f: FilaValor): boolean;
  deja(): void;
  deslizador(que: 'modulo' | 'angulo' | 'x' | 'y'): void;
}

export interface FilasValor {
  el: HTMLElement;
  /** The text that a row gives. Throws what is missing in it. */
  textoDe(f: FilaValor): string;
  /** Fills the rows from a reading, all but the one that is being typed in. */
  llena(r: Lectura, salvo?: FilaValor): void;
  /** `vivo`: it is being typed in another row, and not saved. */
  ponTexto(texto: string, vivo?: boolean): void;
  /** The undo step of a row, where it has a name of its own. */
  pasos?: Partial<Record<FilaValor, string>>;
}

export type HazFilas = (v: Vector, al: AlValor) => FilasValor;

export const exige = (bien: boolean, falta: string): void => {
  if (!bien) throw new Error(falta);
};

/** The ways in which a vector is written, one beside the other: what is typed in one fills the rest. */
export function filasDeValor(v: Vector, al: AlValor): FilasValor {
  // Ties a field to its row, so that x, y and the unit all report as 'cart' and are read together.
  const de = (f: FilaValor) => ({
    alEscribir: () => al.vive(f),
    alConfirmar: () => al.confirma(f),
    alDejar: () => al.deja(),
  });
  const texto = casilla({
    clave: 'texto',
    etiqueta: 'El vector, como lo escribiría en el cuaderno',
    placeholder: '[3, 4] N   ·   5 N∠30°   ·   N 30° E 12 km',
    texto: '',
    ...de('texto'),
  });
  // Here the text is the only way in, so there are no other rows to fill: llena does nothing and
  // textoDe gives the same text for any row.
  if (v.deHoja) {
    return {
      el: fila('De la hoja', texto),
      textoDe: () => texto.value,
      llena() {},
      ponTexto: (t) => llena(texto, t),
    };
  }
  const x = campoNumero({ clave: 'x', etiqueta: 'Componente x', ...de('cart') });
  const y = campoNumero({ clave: 'y', etiqueta: 'Componente y', ...de('cart') });
  const u = casilla({ clave: 'u', etiqueta: 'Unidad', placeholder: 'unidad', texto: '', ...de('cart') });
  u.classList.add('es-corto');
  const m = campoNumero({ clave: 'm', etiqueta: 'Módulo', ...de('polar') });
  const g = campoNumero({ clave: 'g', etiqueta: 'Ángulo en grados, desde el eje x', ...de('polar') });
  const uPolar = el('span');
  // Picking a letter is a finished choice, with no typing to wait for, so it is previewed and
  // confirmed at once.
  const rumbo = (): void => {
    al.vive('rumbo');
    al.confirma('rumbo');
  };
  const ra = letras('ra', 'Desde el norte o el sur', 'NS', rumbo);
  const rg = campoNumero({ clave: 'rg', etiqueta: 'Grados del rumbo', ...de('rumbo') });
  const rb = letras('rb', 'Hacia el este o el oeste', 'EO', rumbo);
  const azimut = el('span', { class: 'torv-vf-nota' });
  const corredera = (que: 'modulo' | 'angulo' | 'x' | 'y', nombre: string): HTMLElement =>
    boton('fa-solid fa-sliders', `Hacer un deslizador ${nombre}`, () => al.deslizador(que));

  const TEXTO: Partial<Record<FilaValor, () => string>> = {
    texto: () => texto.value,
    cart() {
      const comps = [x.valor(), y.valor()];
      // A field without a number gives NaN, and one is enough to refuse the row.
      exige(
        !comps.some(Number.isNaN),
        'Escriba dos números en x e y (con coma o punto decimal). Para usar variables de la hoja, use la fila «Como texto».',
      );
      const unidad = T.unidadValida(u.value);
      if (!unidad.ok) throw new Error(unidad.error);
      return T.textoCart(comps, unidad.unidad);
    },
    polar() {
      const [modulo, angulo] = [m.valor(), g.valor()];
      // A length of 0 needs no angle: 0 with the angle blank passes and is written as components
      // [0, 0]. A length of 5 with the angle blank is refused.
      exige(
        modulo === 0 || (!Number.isNaN(modulo) && !Number.isNaN(angulo)),
        'Escriba el módulo y el ángulo en grados.',
      );
      // Checked after the NaN test, because NaN >= 0 is false too and would bring up the message
      // about negative lengths.
      exige(modulo >= 0, 'El módulo no puede ser negativo: gire el ángulo 180°.');
      const unidad = u.value.trim();
      return modulo === 0 ? T.textoCart([0, 0], unidad) : T.textoPolar(modulo, angulo, unidad);
    },
    rumbo() {
      // The length is that of the polar row; the bearing row holds only the two letters and the
      // degrees between them.
      const [modulo, grados] = [m.valor(), rg.valor()];
      exige(
        !Number.isNaN(modulo) && !Number.isNaN(grados),
        'Escriba los grados del rumbo y el módulo (en la fila de polares).',
      );
      // Both ends are allowed. Beyond 90° the other letter of north or south describes the
      // direction: 120° from the north is 60° from the south.
      exige(grados >= 0 && grados <= 90, 'Un rumbo va de 0° a 90° desde el norte o el sur.');
      return T.textoRumbo(modulo, T.anguloDeRumbo(ra.value, grados, rb.value), u.value.trim());
    },
  };
  return {
    el: el(
      'div',
      null,
      fila('Como texto', texto),
      fila(
        'Componentes',
        x.el,
        ' ; ',
        y.el,
        u,
        corredera('x', 'de la componente x'),
        corredera('y', 'de la componente y'),
      ),
      fila(
        'Polares',
        m.el,
        uPolar,
        '∠',
        g.el,
        '°',
        corredera('modulo', 'del módulo'),
        corredera('angulo', 'del ángulo'),
      ),
      fila('Rumbo', ra, rg.el, '°', rb, azimut),
    ),
    // Has no entry for 'cosenos', so it must not be asked for that row; the fields built here
    // report only the other four.
    textoDe: (f) => TEXTO[f]!(),
    ponTexto: (t) => llena(texto, t),
    llena(r, salvo) {
      // A failed reading leaves the rows with their last good numbers.
      if (!r.ok) return;
      const { comps, unidad } = r;
      const { modulo, angulo } = T.polar(comps);
      const direccion = T.rumboDe(angulo);
      // The skipped row keeps what is being typed, which rounding to 4 decimals could change under
      // the cursor. The unit field is part of this row and is spared with it.
      if (salvo !== 'cart') {
        x.pon(comps[0]!, 4);
        y.pon(comps[1]!, 4);
        llena(u, unidad);
      }
      if (salvo !== 'polar') {
        // Also runs while the bearing is typed: its length comes from this field and returns here
        // rounded.
        m.pon(modulo, 4);
        g.pon(angulo, 2);
      }
      uPolar.textContent = unidad;
      if (salvo !== 'rumbo') {
        // A vector without direction leaves the letters as they were and passes null for the
        // degrees.
        if (direccion) [ra.value, rb.value] = [direccion.a, direccion.b];
        rg.pon(direccion?.grados ?? null, 2);
      }
      azimut.textContent = direccion ? `azimut ${T.coma(direccion.azimut, 2)}°` : 'sin dirección';
    },
  };
}
