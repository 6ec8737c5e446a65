import { numeroEscrito } from '../../core/comun/bloque';
import { coma } from '../../core/comun/texto';
import { fichaDe } from '../../datos/piezas-circuito';
import { el, type Hijo } from '../../kits/dom';
import { estadoInterruptor } from '../../math/circuito/comun/estructura';
import { bonito } from '../../math/circuito/comun/palabras';
import type { Elegida, Lazo, ModeloCircuito, Pieza } from '../../math/circuito/comun/tipos';
import { LISTA_DE } from '../../math/circuito/editor';
import { enlaza } from '../base';
import { ajeno } from './ajenos';
import { boton, conSub } from './barra/piezas';
import {
  borra,
  cambiaAnotacion,
  cambiaPieza,
  giraElegida,
  inviertePieza,
  ladoElegida,
  reflejaElegida,
} from './ordenes/ediciones';
import { nombrePieza } from './pinta/nombres';
import type { CircuitoRegion } from './region';

type Elemento = ModeloCircuito[(typeof LISTA_DE)[Elegida['k']]][number];

const elementoDe = (m: ModeloCircuito, { k, id }: Elegida): Elemento | undefined =>
  (m[LISTA_DE[k]] as Elemento[]).find((x) => x.id === id);

interface Campo {
  rotulo: string;
  titulo?: string;
  /** What its undo step is called. */
  paso: string;
  ancho: string;
  /** The first one that Enter on the drawing comes to. */
  primero?: boolean;
  texto(x: Elemento): string;
  /** What a text changes; null when it cannot be taken. */
  toma(texto: string): object | null;
}

/** A field that writes in the selected element while it is typed in. */
function campo(r: CircuitoRegion, s: Elegida, c: Campo): HTMLElement {
  const lista = LISTA_DE[s.k];
  const nodo = el('input', {
    type: 'text',
    class: 'torv-cir-in',
    'aria-label': c.rotulo,
    title: c.titulo ?? c.rotulo,
    spellcheck: 'false',
    autocomplete: 'off',
    style: { width: c.ancho },
    dataset: { valor: c.primero ? '' : undefined },
    onpointerdown: (ev) => ev.stopPropagation(),
    onfocus: () => {
      r.paso = c.paso;
    },
    onkeydown: (ev) => {
      if (ev.key === 'Escape' || (ev.key === 'Enter' && !ev.isComposing)) {
        ev.preventDefault();
        ev.stopPropagation();
        r.toca();
      }
    },
  });
  enlaza(r, nodo, {
    texto() {
      const x = elementoDe(r.ahora, s);
      return x ? c.texto(x) : nodo.value;
    },
    toma(texto) {
      const cambio = c.toma(texto);
      const todos = r.ahora[lista] as Elemento[];
      return cambio && { [lista]: todos.map((x) => (x.id === s.id ? { ...x, ...cambio } : x)) };
    },
  });
  return el('label', null, `${c.rotulo} `, nodo);
}

function selector(
  titulo: string,
  opciones: readonly (readonly [string, string])[],
  valor: string,
  cambia: (v: string) => void,
): HTMLElement {
  const nodo = el(
    'select',
    { class: 'torv-cir-in', title: titulo, 'aria-label': titulo, onchange: () => cambia(nodo.value) },
    opciones.map(([v, texto]) => el('option', { value: v }, texto)),
  );
  nodo.value = valor;
  return nodo;
}

const fila = (...hijos: Hijo[]): HTMLElement => el('div', { class: 'torv-cir-insp' }, hijos);

const papelera = (r: CircuitoRegion, titulo: string, s: Elegida): HTMLElement =>
  boton({ clase: 'fa-solid fa-trash-can', titulo, haz: () => borra(r, [s]) });

// --- parts ---------------------------------------------------------------------------------------------------------

const girar = (r: CircuitoRegion): HTMLElement =>
  boton({
    clase: 'fa-solid fa-rotate-right',
    titulo: 'Girar 90° (R; Mayús+R al revés)',
    haz: () => giraElegida(r, 1),
  });

function chip(r: CircuitoRegion, p: Pieza, legible: string): HTMLElement {
  const { nombre } = fichaDe(p.tipo);
  const mide = p.tipo === 'A' || p.tipo === 'Vm';
  const estado = p.tipo === 'SW' && estadoInterruptor(p);
  const valor: Hijo = estado
    ? ` · ${estado}`
    : legible
      ? [' = ', conSub(legible)]
      : !mide && [' · ', el('span', { class: 'torv-cir-falta' }, 'sin valor que se entienda')];
  const abre = (): void => r.abreTarjeta('valor');
  return el(
    'div',
    { class: 'torv-cir-insp es-resumen' },
    el(
      'button',
      {
        type: 'button',
        class: 'torv-cir-chip',
        title: 'Editar el valor (doble clic sobre la pieza, Intro o F2)',
        'aria-label': `Editar ${nombre}`,
        onpointerdown: (ev) => ev.stopPropagation(),
        onclick: abre,
      },
      el('b', null, nombre),
      p.rotulo && [' ', conSub(bonito(p.rotulo))],
      valor,
    ),
    boton({
      clase: 'fa-solid fa-pen',
      titulo: 'Editar la pieza: valor, unidad, rótulo, tipo… (doble clic, Intro o F2)',
      texto: 'Editar',
      haz: abre,
    }),
    girar(r),
    papelera(r, 'Borrar la pieza (Supr)', { k: 'pieza', id: p.id }),
  );
}

function valorEnPie(r: CircuitoRegion, s: Elegida, p: Pieza): Hijo {
  if (p.tipo === 'A' || p.tipo === 'Vm') return null;
  if (p.tipo === 'SW') {
    const estados = [['cerrado', 'cerrado'] as const, ['abierto', 'abierto'] as const];
    const ahora = p.valor.trim().toLowerCase() === 'abierto' ? 'abierto' : 'cerrado';
    return selector('Estado del interruptor', estados, ahora, (valor) =>
      cambiaPieza(r, p.id, { valor }, 'Abrir o cerrar el interruptor'),
    );
  }
  return campo(r, s, {
    rotulo: 'valor',
    titulo: 'Valor: un número con su unidad («2 kΩ», «40 V∠30°», «(3+4i) Ω») o una variable de la hoja («R_1»)',
    paso: 'Cambiar valor',
    ancho: '8em',
    primero: true,
    texto: (x) => (x as Pieza).valor,
    toma: (valor) => ({ valor }),
  });
}

function controlEnPie(r: CircuitoRegion, p: Pieza): Hijo {
  const { mide } = fichaDe(p.tipo);
  if (!mide) return null;
  const otras = r.modelo.piezas.filter((x) => x.id !== p.id).map((x) => [x.id, nombrePieza(x)] as const);
  const que = mide === 'V' ? 'tensión' : 'corriente';
  return selector(
    `La pieza cuya ${que} controla esta fuente`,
    [['', '(control)'], ...otras],
    p.control ?? '',
    (control) => cambiaPieza(r, p.id, { control }, 'Cambiar el control'),
  );
}

const LETREROS = [
  ['ambos', 'rótulo y valor'],
  ['rotulo', 'solo rótulo'],
  ['valor', 'solo valor'],
  ['nada', 'sin letrero'],
] as const;

/** The small editor that serves while the card is not there. */
function piezaEnPie(r: CircuitoRegion, s: Elegida, p: Pieza): HTMLElement {
  return fila(
    el('b', null, fichaDe(p.tipo).nombre),
    valorEnPie(r, s, p),
    campo(r, s, {
      rotulo: 'rótulo',
      paso: 'Cambiar rótulo',
      ancho: '4.5em',
      primero: p.tipo === 'A' || p.tipo === 'Vm',
      texto: (x) => (x as Pieza).rotulo,
      toma: (rotulo) => ({ rotulo }),
    }),
    controlEnPie(r, p),
    selector('Qué se escribe junto a la pieza', LETREROS, p.ver ?? 'ambos', (ver) =>
      cambiaPieza(r, p.id, { ver: ver === 'ambos' ? undefined : ver }, 'Qué dice el letrero'),
    ),
    girar(r),
    boton({
      clase: 'fa-solid fa-left-right',
      titulo: 'Reflejar el símbolo (F)',
      haz: () => reflejaElegida(r),
    }),
    boton({
      clase: 'fa-solid fa-right-left',
      titulo: 'Invertir: cambia el sentido (en una fuente, su polaridad) (Mayús+F)',
      haz: () => inviertePieza(r),
    }),
    boton({
      clase: 'fa-solid fa-arrows-up-down',
      titulo: 'Letrero al otro lado (y a su sitio)',
      haz: () => ladoElegida(r),
    }),
    papelera(r, 'Borrar la pieza (Supr)', s),
  );
}

// --- notes ---------------------------------------------------------------------------------------------------------

const TITULOS: Readonly<Record<Exclude<Elegida['k'], 'pieza'>, string>> = {
  corriente: 'Corriente dibujada',
  lazo: 'Corriente de malla',
  tension: 'Tensión',
  texto: 'Texto',
  tierra: 'Tierra',
  rotulo: 'Nombre de nodo',
  cable: 'Cable',
};

function nombre(r: CircuitoRegion, s: Elegida): HTMLElement {
  const esTexto = s.k === 'texto';
  return campo(r, s, {
    rotulo: esTexto ? 'dice' : 'nombre',
    paso: 'Cambiar el nombre',
    ancho: esTexto ? '14em' : '5em',
    primero: true,
    texto: (x) => (x as { texto: string }).texto,
    // without a text there would be nothing left to click on
    toma: (t) => ((esTexto || s.k === 'rotulo') && !t.trim() ? null : { texto: t.slice(0, esTexto ? 120 : 24) }),
  });
}

const deLazo = (r: CircuitoRegion, s: Elegida, l: Lazo): Hijo[] => [
  selector(
    'Sentido de la corriente de malla',
    [
      ['horario', 'horario ↻'],
      ['antihorario', 'antihorario ↺'],
    ],
    l.sentido,
    (sentido) => cambiaAnotacion(r, s, { sentido }, 'Sentido de la malla'),
  ),
  campo(r, s, {
    rotulo: 'radio',
    paso: 'Tamaño de la malla',
    ancho: '3em',
    texto: (x) => coma(String((x as Lazo).r)),
    toma(t) {
      const n = numeroEscrito(t);
      return n > 0 && n < 1e9 ? { r: Math.min(8, Math.max(0.4, Math.round(10 * n) / 10)) } : null;
    },
  }),
];

function deNota(r: CircuitoRegion, s: Elegida): Hijo[] {
  const m = r.modelo;
  const alOtroLado = (lado: 1 | -1): HTMLElement =>
    boton({
      clase: 'fa-solid fa-arrows-up-down',
      titulo: 'El nombre al otro lado',
      haz: () => cambiaAnotacion(r, s, { lado: lado === 1 ? -1 : 1 }, 'Nombre al otro lado'),
    });
  switch (s.k) {
    case 'corriente': {
      const { a, b, lado } = m.corrientes.find((x) => x.id === s.id)!;
      const vuelta = boton({
        clase: 'fa-solid fa-right-left',
        titulo: 'Al revés (cambia el sentido)',
        haz: () => cambiaAnotacion(r, s, { a: b, b: a }, 'Corriente al revés'),
      });
      return [nombre(r, s), vuelta, alOtroLado(lado)];
    }
    case 'tension': {
      const { invertida, lado } = m.tensiones.find((x) => x.id === s.id)!;
      const polos = boton({
        clase: 'fa-solid fa-right-left',
        titulo: 'Cambiar de lado el + y el −',
        haz: () => cambiaAnotacion(r, s, { invertida: !invertida }, 'Polaridad de la tensión'),
      });
      return [nombre(r, s), polos, alOtroLado(lado)];
    }
    case 'lazo':
      return [nombre(r, s), ...deLazo(r, s, m.lazos.find((x) => x.id === s.id)!)];
    case 'texto': {
      const { tono } = m.textos.find((x) => x.id === s.id)!;
      const tonos = [['tinta', 'negro'] as const, ['cian', 'cian'] as const];
      const color = selector('Color del texto', tonos, tono, (v) =>
        cambiaAnotacion(r, s, { tono: v }, 'Color del texto'),
      );
      return [nombre(r, s), color];
    }
    case 'rotulo':
      return [nombre(r, s)];
    default:
      return [];
  }
}

/** What edits the one thing that is selected. `firma` tells when it has to be made anew. */
export function inspector(r: CircuitoRegion): { firma: string; el?: () => HTMLElement } {
  const s = r.sel;
  const x = s && elementoDe(r.modelo, s);
  if (!s || !x) return { firma: '' };
  if (s.k !== 'pieza') {
    const titulo = TITULOS[s.k];
    return {
      firma: `${s.k} ${JSON.stringify(x)}`,
      el: () => fila(el('b', null, titulo), deNota(r, s), papelera(r, 'Borrar (Supr)', s)),
    };
  }
  const p = x as Pieza;
  const ui = ajeno('TarjetaPiezaUI');
  const legible = ui?.legibleDe(r, p);
  return {
    firma: `${JSON.stringify(p)} ${legible}`,
    el: () => (legible === undefined ? piezaEnPie(r, s, p) : chip(r, p, legible)),
  };
}
