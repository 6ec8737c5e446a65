import { TablaRejilla } from '../../math/textos/tabla-rejilla';
import { alternaCabecera, aplicaPapeles, di, marcaCeldas, ponCaretEnCelda } from '../../regions/text/tabla';
import { ponLado } from './bordes';
import { enTabla, type LugarTabla, mapaDe, marcadasDe, sinRestos } from './lugar';

/** The cells that a decoration is for: the chosen ones, else the header. */
export function paraDecorar(lugar: LugarTabla): { celdas: HTMLTableCellElement[]; que: string } {
  const celdas = marcadasDe(lugar);
  if (celdas.length > 0) {
    return { celdas, que: celdas.length === 1 ? 'la celda elegida' : `las ${celdas.length} celdas elegidas` };
  }
  const { tabla } = lugar;
  const filas = Array.from((tabla.tHead ?? tabla).rows).slice(0, tabla.tHead ? undefined : 1);
  return { celdas: filas.flatMap((tr) => Array.from(tr.cells)), que: 'el encabezado' };
}

/** Makes the first row the header, or an ordinary row again. */
export function encabezadoPrimeraFila(): void {
  enTabla(({ region, tabla }) => {
    const hecho = alternaCabecera(tabla);
    if (hecho === 'nada') return;
    if (hecho === null) {
      di(
        'La primera fila tiene una celda combinada con la de abajo: divídela antes (el encabezado no puede entrar en el cuerpo de la tabla).',
        'warn',
      );
      return;
    }
    marcaCeldas(region, []);
    ponCaretEnCelda(tabla.rows[0]?.cells[0]);
    aplicaPapeles(tabla);
    const dicho = {
      quitada: 'La primera fila vuelve a ser una fila normal (sin encabezado). Ctrl+Z lo deshace.',
      puesta:
        'La primera fila es ahora el encabezado: la destaca el estilo de la tabla y puede repetirse en cada página. Ctrl+Z lo deshace.',
    };
    di(dicho[hecho], 'ok');
  });
}

/** On paper the header stands on every page, and no row is torn. */
export function repiteEncabezado(): void {
  enTabla(({ tabla }) => {
    if (tabla.dataset.repite === '1') {
      delete tabla.dataset.repite;
      di('El encabezado ya no se repite (y las filas se pueden partir entre páginas).', 'ok');
      return;
    }
    tabla.dataset.repite = '1';
    const falta = tabla.tHead ? '' : ' Esta tabla aún no tiene encabezado: «Primera fila como encabezado».';
    // on paper nothing gives way below it
    const sitio = tabla.tHead ? ' Con él la tabla crece en cada página nueva: deja ese sitio libre debajo.' : '';
    di(
      `Al imprimir, el encabezado se repite en cada página y ninguna fila se parte.${falta}${sitio}`,
      falta ? 'warn' : 'ok',
    );
  });
}

export type Decoracion = 'relleno' | 'doble' | 'versalitas' | 'vertical' | 'quita';

const VERTICAL = 'torv-tt-vert';
const vertical = (celda: Element): Element | null => celda.querySelector(`:scope > span.${VERTICAL}`);

function ponDerecho(celda: HTMLElement): void {
  const span = vertical(celda);
  if (!span) return;
  span.replaceWith(...span.childNodes);
  celda.style.textAlign = '';
  celda.style.verticalAlign = '';
}

function ponVertical(celda: HTMLElement): void {
  if (vertical(celda)) return;
  const span = document.createElement('span');
  span.className = VERTICAL;
  span.append(...celda.childNodes);
  celda.append(span);
  Object.assign(celda.style, { textAlign: 'center', verticalAlign: 'bottom' });
}

const DOBLE = '3px double var(--ink)';

/** What each decoration does to a cell. `quita`: all of them have it already. */
function decora(lugar: LugarTabla, tipo: Decoracion, quita: boolean): (celda: HTMLElement) => void {
  const m = mapaDe(lugar.tabla);
  const estilo = (propiedades: Partial<CSSStyleDeclaration>) => (celda: HTMLElement) =>
    void Object.assign(celda.style, propiedades);
  switch (tipo) {
    case 'relleno':
      return estilo({ backgroundColor: 'var(--accent)', color: 'var(--paper)', fontWeight: '700' });
    case 'doble':
      return (celda) => {
        celda.style.fontWeight = '700';
        ponLado(celda, 'bottom', DOBLE);
        for (const k of TablaRejilla.vecinos(m, m.de(celda), 'bottom')) ponLado(m.els[k]!, 'top', DOBLE);
      };
    case 'versalitas':
      return estilo({ fontVariantCaps: quita ? '' : 'small-caps' });
    case 'vertical':
      return quita ? ponDerecho : ponVertical;
    case 'quita':
      return (celda) => {
        ponDerecho(celda);
        estilo({ backgroundColor: '', color: '', fontWeight: '', fontVariantCaps: '' })(celda);
      };
  }
}

const NOMBRES: Record<Decoracion, readonly [puesta: string, quitada: string]> = {
  relleno: ['Relleno de color y letra blanca', ''],
  doble: ['Negrita con raya doble debajo', ''],
  versalitas: ['Versalitas', 'Sin versalitas'],
  vertical: ['Texto vertical', 'Texto horizontal otra vez'],
  quita: ['Decoración quitada', ''],
};

export function decoraEncabezado(tipo: Decoracion): void {
  enTabla((lugar) => {
    const { celdas, que } = paraDecorar(lugar);
    if (celdas.length === 0) return;
    const tienen = { versalitas: (c: HTMLElement) => c.style.fontVariantCaps === 'small-caps', vertical };
    const quita = (tipo === 'versalitas' || tipo === 'vertical') && celdas.every((celda) => tienen[tipo](celda));
    const aplica = decora(lugar, tipo, quita);
    for (const celda of celdas) {
      aplica(celda);
      sinRestos(celda);
    }
    di(`${NOMBRES[tipo][quita ? 1 : 0]} en ${que}. Ctrl+Z lo deshace.`, 'ok');
  });
}
