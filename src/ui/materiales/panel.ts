import type { ApiPanel } from '../../core/paneles';
import { type Material, type Propiedad, TORV_MATERIALES } from '../../datos/materiales';
import { el, hazTabla, vacio } from '../../kits/dom';
import { Iconos } from '../../kits/iconos';
import { conserva } from '../barra-lateral/conserva';
import { cara } from '../paneles/cara';
import { enUnPaso } from '../paneles/secciones';
import { latexNombre, nombreVariable, numero, texto, unidad, valorDe, valorEnHoja } from './escribe';
import { estado, pon } from './estado';
import { busca, ordena } from './lista';

const { PROPS, CATEGORIAS } = TORV_MATERIALES;
const MAX_COMPARAR = 4;

interface Panel {
  api: ApiPanel;
  repinta(): void;
}

/** The value, which a press writes into the formula, and the button that defines it below with its name. */
function celda({ api }: Panel, m: Material, p: Propiedad, conUnidad: boolean): HTMLElement {
  if (valorDe(m, p) === null) return el('span', { class: 'torv-mat-valor' }, '—');
  const valor = texto(m, p);
  const nombre = nombreVariable(m, p);
  const inserta = `Insertar ${valor} en la fórmula activa`;
  return el(
    'span',
    { class: 'torv-mat-valor' },
    el(
      'button',
      {
        type: 'button',
        'aria-label': inserta,
        dataset: { tip: inserta },
        onclick: () => void api.insertar(valorEnHoja(m, p, api)),
      },
      conUnidad ? valor : numero(m, p),
    ),
    el(
      'button',
      {
        type: 'button',
        class: 'torv-mat-define',
        'aria-label': `Definir ${nombre}`,
        dataset: { tip: `Definir debajo: ${nombre} := ${valor}` },
        onclick: () => void api.formula(`${latexNombre(m, p)} \\coloneq ${valorEnHoja(m, p, api)}`, nombre),
      },
      ':=',
    ),
  );
}

/** In a window lower than this the properties take one line. */
const BAJA = 900;

function propiedades({ api, repinta }: Panel, actual: Propiedad): HTMLElement {
  return enUnPaso(
    el(
      'div',
      // whoever searches wants to see what was found, and on a laptop the substances need the room
      {
        class: api.consulta() || innerHeight < BAJA ? 'torv-mat-props es-fila' : 'torv-mat-props',
        role: 'radiogroup',
        'aria-label': 'Propiedad',
      },
      PROPS.map((p) =>
        el(
          'button',
          {
            type: 'button',
            role: 'radio',
            'aria-checked': String(p === actual),
            'aria-label': p.nombre,
            dataset: { tip: p.nota ? `${p.nombre} · ${p.nota}` : p.nombre },
            onclick: () => {
              pon({ prop: p.k });
              repinta();
            },
          },
          cara(p.simbolo),
          el('small', null, p.corto ?? p.nombre),
        ),
      ),
    ),
  );
}

function rotulaComparar(boton: HTMLElement): void {
  const n = estado.comparar.length;
  boton.classList.toggle('is-on', n > 0);
  boton.lastElementChild!.textContent = n > 0 ? `Comparar (${n})` : 'Comparar';
}

function botonComparar({ api, repinta }: Panel): HTMLElement {
  const boton = el(
    'button',
    {
      type: 'button',
      class: 'torv-btn',
      dataset: { tip: 'Marca sustancias con la casilla y compáralas en columnas' },
      onclick: () => {
        if (estado.comparar.length === 0) {
          api.aviso('Marca primero dos o más sustancias con su casilla.', { tipo: 'info' });
          return;
        }
        estado.vista = estado.vista === 'comparar' ? 'tabla' : 'comparar';
        repinta();
      },
    },
    Iconos.svg('tabla', { tam: 16 }),
    el('span', null),
  );
  rotulaComparar(boton);
  return boton;
}

const categorias = ({ repinta }: Panel): HTMLElement =>
  el(
    'select',
    {
      'aria-label': 'Categoría',
      value: estado.cat,
      onchange: (ev) => {
        pon({ cat: (ev.currentTarget as HTMLSelectElement).value });
        repinta();
      },
    },
    el('option', { value: '' }, 'Todas las categorías'),
    CATEGORIAS.map((c) => el('option', { value: c }, c)),
  );

function columna({ repinta }: Panel, cual: 'nombre' | 'valor', rotulo: string): HTMLElement {
  const activa = estado.orden === cual;
  const flecha = estado.asc ? ' ↑' : ' ↓';
  const sentido = estado.asc ? 'ascending' : 'descending';
  return el(
    'th',
    { scope: 'col', 'aria-sort': activa ? sentido : 'none' },
    el(
      'button',
      {
        type: 'button',
        dataset: { tip: `Ordenar por ${rotulo.toLowerCase()}` },
        onclick: () => {
          pon(activa ? { asc: !estado.asc } : { orden: cual, asc: cual === 'nombre' });
          repinta();
        },
      },
      rotulo + (activa ? flecha : ''),
    ),
  );
}

function casilla({ api }: Panel, m: Material, comparar: HTMLElement): HTMLElement {
  return el('input', {
    type: 'checkbox',
    // reached with the arrows, as the rest of the table
    tabindex: -1,
    'aria-label': `Comparar ${m.nombre}`,
    checked: estado.comparar.includes(m.nombre),
    onchange: (ev) => {
      const caja = ev.currentTarget as HTMLInputElement;
      if (!caja.checked) estado.comparar = estado.comparar.filter((nombre) => nombre !== m.nombre);
      else if (estado.comparar.length < MAX_COMPARAR) estado.comparar.push(m.nombre);
      else {
        caja.checked = false;
        api.aviso('Se comparan hasta cuatro a la vez.', { tipo: 'info' });
      }
      rotulaComparar(comparar);
    },
  });
}

/** Every property that an opened substance has. */
const detalle = (panel: Panel, m: Material): HTMLElement =>
  el(
    'dl',
    { class: 'torv-mat-detalle' },
    PROPS.filter((p) => valorDe(m, p) !== null).map((p) =>
      el('div', null, el('dt', null, cara(p.simbolo), p.nombre), el('dd', null, celda(panel, m, p, true))),
    ),
  );

function filas(panel: Panel, m: Material, p: Propiedad, comparar: HTMLElement): HTMLElement[] {
  const abierta = estado.abiertos.has(m.nombre);
  const nombre = el(
    'button',
    {
      type: 'button',
      'aria-expanded': String(abierta),
      dataset: { tip: `Ver todas las propiedades de ${m.nombre}` },
      onclick: () => {
        if (!estado.abiertos.delete(m.nombre)) estado.abiertos.add(m.nombre);
        panel.repinta();
      },
    },
    m.nombre,
    m.formula && el('small', null, m.formula),
  );
  const fila = el(
    'tr',
    null,
    el('td', null, casilla(panel, m, comparar)),
    el('th', { scope: 'row' }, nombre),
    el('td', null, celda(panel, m, p, false)),
  );
  return abierta ? [fila, el('tr', null, el('td', { colspan: 3 }, detalle(panel, m)))] : [fila];
}

function tabla(panel: Panel, lista: Material[], p: Propiedad, comparar: HTMLElement): HTMLElement {
  const u = unidad(p);
  return el(
    'table',
    { class: 'torv-mat-tabla', 'aria-label': `Sustancias y ${p.nombre.toLowerCase()}` },
    el(
      'thead',
      null,
      el(
        'tr',
        null,
        el('td', null),
        columna(panel, 'nombre', 'Sustancia'),
        columna(panel, 'valor', u ? `${p.nombre} (${u})` : p.nombre),
      ),
    ),
    enUnPaso(
      el(
        'tbody',
        null,
        lista.flatMap((m) => filas(panel, m, p, comparar)),
      ),
    ),
  );
}

function comparacion(panel: Panel, marcadas: Material[]): HTMLElement[] {
  const propias = PROPS.filter((p) => marcadas.some((m) => valorDe(m, p) !== null));
  const cabeza = marcadas.map((m) => el('th', { scope: 'col' }, m.nombre));
  const vuelve = (): void => {
    estado.vista = 'tabla';
    panel.repinta();
  };
  return [
    el(
      'div',
      { class: 'torv-mat-comparada' },
      hazTabla(
        { 'aria-label': 'Comparación de sustancias' },
        [el('td', null), cabeza],
        propias.map((p) => [
          el(
            'th',
            { scope: 'row', 'aria-label': p.nombre, dataset: { tip: p.nombre } },
            cara(p.simbolo),
            el('small', null, unidad(p)),
          ),
          marcadas.map((m) => el('td', null, celda(panel, m, p, false))),
        ]),
      ),
    ),
    el('button', { type: 'button', class: 'torv-btn is-tenue', onclick: vuelve }, '← Volver a la tabla'),
  ];
}

const PIE =
  'Valores típicos a 20 °C y 1 atm. Un clic en un valor lo escribe en la fórmula activa; «:=» lo define con nombre debajo. La raya es «no aplica».';

/** The panel «Materiales». */
export function pintaMateriales(host: HTMLElement, api: ApiPanel): void {
  const repinta = (): void => {
    const { scrollTop } = host;
    conserva(host, () => pintaMateriales(host, api));
    host.scrollTop = scrollTop;
  };
  const panel: Panel = { api, repinta };
  const p = PROPS.find(({ k }) => k === estado.prop) ?? PROPS[0]!;
  const q = api.consulta();
  const comparar = botonComparar(panel);
  const lista = busca(estado.cat, q);
  host.replaceChildren(propiedades(panel, p), el('div', { class: 'torv-mat-barra' }, categorias(panel), comparar));
  const marcadas = lista.filter((m) => estado.comparar.includes(m.nombre));
  if (estado.vista === 'comparar' && marcadas.length > 0) {
    host.append(...comparacion(panel, marcadas));
    return;
  }
  if (lista.length > 0) host.append(tabla(panel, ordena(lista, p, estado), p, comparar));
  else vacio(host, q ? `Ninguna sustancia coincide con «${q}».` : 'Sin sustancias en esta categoría.');
  host.append(el('p', { class: 'torv-mat-pie' }, PIE));
}
