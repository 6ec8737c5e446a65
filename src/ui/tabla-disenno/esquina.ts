import { el, svg } from '../../kits/dom';
import { TextKit } from '../../regions/text/kit';
import { comoPaso, di, sePuede } from '../../regions/text/tabla';
import { diagonales, ponDiagonal } from './diagonales';
import { donde, elegidas, mapaDe, sinRestos } from './lugar';
import { abreVentana, boton, ensaya, escribeTexto, pie, type Ventana } from './ventana';

const ESQUINA = 'torv-cell-esquina';
/** The label of the columns, at the top right, and that of the rows, at the bottom left. */
const ROTULOS = { arriba: 'torv-tt-esqa', abajo: 'torv-tt-esqb' } as const;

type Rotulos = Record<keyof typeof ROTULOS, string>;

function lee(celda: Element): Rotulos {
  if (!celda.classList.contains(ESQUINA)) {
    return { arriba: 'Columnas', abajo: TextKit.textoPlano(celda).trim() || 'Filas' };
  }
  const de = (clase: string): string => {
    const span = celda.querySelector(`.${clase}`);
    return span ? TextKit.textoPlano(span).trim() : '';
  };
  return { arriba: de(ROTULOS.arriba), abajo: de(ROTULOS.abajo) };
}

function parte(celda: HTMLElement, rotulos: Rotulos): void {
  const spans = (['arriba', 'abajo'] as const).map((cual) => {
    const span = el('span', { class: ROTULOS[cual] });
    escribeTexto(span, rotulos[cual]);
    return span;
  });
  celda.replaceChildren(...spans);
  celda.removeAttribute('data-f');
  celda.classList.add(ESQUINA);
  if (diagonales(celda).includes('db')) return;
  ponDiagonal(celda, 'db', false, { grosor: 1, tipo: 'solid', color: celda.style.color || 'var(--ink)' });
}

function entera(celda: HTMLElement, { arriba, abajo }: Rotulos): void {
  celda.classList.remove(ESQUINA);
  ponDiagonal(celda, 'db', true);
  celda.replaceChildren();
  escribeTexto(celda, [arriba, abajo].filter((texto) => texto.trim()).join(' / '));
  if (!celda.hasChildNodes()) celda.append(el('br'));
  sinRestos(celda);
}

const TOPE = 60;
let abierta: Ventana | null = null;

/** Splits the corner cell of a two-way table by a diagonal, with a label on each side. */
export function abreEsquina(): void {
  if (abierta) {
    abierta.cierra(false);
    return;
  }
  const lugar = donde();
  if (!lugar) {
    di('Haz clic dentro de una tabla y vuelve a pulsar.');
    return;
  }
  const { region, tabla } = lugar;
  const m = mapaDe(tabla);
  const celda = m.els[elegidas(m, lugar)[0] ?? m.ocupa[0]?.[0] ?? -1];
  if (!celda || !sePuede(region)) return;
  region.commitNow();

  const era = celda.classList.contains(ESQUINA);
  const antes = Array.from(celda.childNodes);
  const atributos = ['class', 'style', 'data-f'].map((nombre) => [nombre, celda.getAttribute(nombre)] as const);
  const rotulos = lee(celda);
  const repon = (): void => {
    celda.replaceChildren(...antes);
    for (const [nombre, valor] of atributos) {
      if (valor === null) celda.removeAttribute(nombre);
      else celda.setAttribute(nombre, valor);
    }
  };
  const deja = ensaya(region, () => parte(celda, rotulos), repon);
  let quita = false;

  const campo = (cual: keyof Rotulos, rotulo: string): HTMLElement => {
    const caja = el('input', {
      type: 'text',
      class: 'torv-campo',
      maxlength: TOPE,
      value: rotulos[cual],
      oninput: () => {
        rotulos[cual] = caja.value;
        vista[cual].textContent = caja.value;
        if (celda.isConnected) parte(celda, rotulos);
      },
    });
    return el('label', { class: 'torv-campo-rotulo' }, el('span', null, rotulo), caja);
  };
  const vista = {
    arriba: el('b', { class: 'is-a' }, rotulos.arriba),
    abajo: el('b', { class: 'is-b' }, rotulos.abajo),
  };
  const raya = svg('line', { x1: 0, y1: 0, x2: 100, y2: 100, 'vector-effect': 'non-scaling-stroke' });
  const ventana = abreVentana(region, {
    titulo: 'Celda de esquina partida',
    clase: 'torv-ttesq',
    junto: () => tabla,
    contenido: [
      el(
        'p',
        { class: 'torv-ttventana-sub' },
        'Para tablas de doble entrada: una diagonal y un rótulo a cada lado. Luego se pueden retocar escribiendo en la celda, y la diagonal con «Elegir rayas».',
      ),
      campo('arriba', 'Arriba a la derecha (las columnas)'),
      campo('abajo', 'Abajo a la izquierda (las filas)'),
      el(
        'div',
        { class: 'torv-ttesq-vista', 'aria-hidden': 'true' },
        svg('svg', { viewBox: '0 0 100 100', preserveAspectRatio: 'none' }, raya),
        vista.arriba,
        vista.abajo,
      ),
      pie(
        era &&
          boton('Quitar', () => {
            quita = true;
            ventana.cierra();
          }),
        boton('Cancelar', () => ventana.cierra(false)),
        boton('Aplicar', () => ventana.cierra(), 'is-primary'),
      ),
    ],
    alCerrar(guarda) {
      abierta = null;
      deja();
      if (!guarda || !celda.isConnected) return;
      comoPaso(region, () => (quita ? entera : parte)(celda, rotulos));
      if (quita) {
        di('Celda de esquina quitada (los rótulos quedan escritos en la celda). Ctrl+Z lo deshace.', 'ok');
      } else {
        const { arriba, abajo } = rotulos;
        di(`Celda de esquina partida: «${arriba}» arriba y «${abajo}» abajo. Ctrl+Z lo deshace.`, 'ok');
      }
    },
  });
  abierta = ventana;
  const primero = ventana.el.querySelector('input');
  primero?.focus({ preventScroll: true });
  primero?.select();
}
