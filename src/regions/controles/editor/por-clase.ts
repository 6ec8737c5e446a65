/*
 * Decides which fields the card of each class shows. The card calls the entry of its class while
 * it is being built, and that entry reads the item at that moment and returns the rows in order.
 * Some rows depend on other choices, such as the turn of a knob or the action of a button, so
 * those selects ask for a whole rebuild instead of a repaint.
 */
import type { Hijo } from '../../../kits/dom';
import { ACCIONES, DE_OPCIONES, SINO, sirveDe } from '../../../math/controles/acciones-tabla';
import { esDoble } from '../../../math/controles/clases';
import { buscaDestino } from '../../../math/controles/problemas';
import { nombresDe } from '../../../math/controles/registro';
import type { ClaseControl } from '../../../math/controles/tipos';
import { cambiaAngulo } from './cambios';
import { campo, type Ficha, nombre, numero, selector, unidad } from './campos';
import { editorOpciones } from './opciones';

/**
 * The limits shared by the plain numeric classes and by the range.
 */
const topes = (f: Ficha): Hijo[] => [numero(f, 'min', 'Mínimo'), numero(f, 'max', 'Máximo'), numero(f, 'paso', 'Paso')];
const conNumero = (f: Ficha): Hijo[] => [...topes(f), numero(f, 'inicial', 'Valor inicial')];

/**
 * Makes the handler of a select: `lee` turns the chosen text into what the item stores. `entera`
 * has to be true when the choice brings in or takes away other fields.
 */
const cambia =
  <V extends string | boolean>(f: Ficha, clave: keyof Ficha['it'], lee: (v: string) => V, entera = false) =>
  (v: string): void => {
    Object.assign(f.it, { [clave]: lee(v) });
    f.refresca('Cambiar un control', entera);
  };

/**
 * A select deals in texts but the item holds a boolean: `si` is stored as true and `no` as false,
 * and a missing value shows as `no`.
 */
const siNo = (f: Ficha, clave: 'inicial' | 'rejilla' | 'flecha', rotulo: string, [si, no]: [string, string]): Hijo =>
  selector(
    rotulo,
    [
      ['si', si],
      ['no', no],
    ],
    f.it[clave] ? 'si' : 'no',
    cambia(f, clave, (v) => v === 'si'),
  );

/**
 * With whole turns there is no maximum to ask for, and the minimum is labelled as the start; with
 * stops, both limits appear. That is why changing the turn rebuilds the card.
 */
function perilla(f: Ficha): Hijo[] {
  const { it } = f;
  const giros = [
    ['vuelta', 'Vueltas enteras'],
    ['tope', 'Con topes'],
  ] as const;
  const angulos = [
    ['deg', 'Grados (°)'],
    ['rad', 'Radianes'],
  ] as const;
  return [
    selector('Unidad', angulos, it.unidad, (v) => {
      // The same unit again converts nothing and records no step.
      if (v === it.unidad) return;
      cambiaAngulo(it, v);
      f.refresca('Unidad de una perilla', true);
    }),
    selector(
      'Giro',
      giros,
      it.giro,
      cambia(f, 'giro', (v) => v, true),
    ),
    numero(f, 'min', it.giro === 'tope' ? 'Mínimo' : 'Empieza en'),
    it.giro === 'tope' && numero(f, 'max', 'Máximo'),
    numero(f, 'paso', 'Paso'),
    numero(f, 'marcas', 'Marcas'),
    numero(f, 'inicial', 'Valor inicial'),
  ];
}

function boton(f: Ficha): Hijo[] {
  const { it, r } = f;
  // A button is expected to have an action at this point; those added from the gallery are born
  // with `reiniciar`.
  const accion = it.accion!;
  const sirve = sirveDe(accion);
  // Only controls of a class that suits the action are offered. Each name is an entry of its own,
  // so a control with two names appears twice. An action for which `sirveDe` gives nothing leaves
  // the list empty.
  const destinos = r.items
    .filter((d) => sirve?.vale(d.clase))
    .flatMap(nombresDe)
    .map((n): [string, string] => [n, n]);
  const elegido = it.destino ?? '';
  // A target that is no longer among the candidates is put first, so that the select shows what is
  // stored and not some other control. If none was chosen, that entry reads «elige…».
  const lista: [string, string][] = [
    ...(destinos.some(([n]) => n === elegido) ? [] : [[elegido, elegido || 'elige…'] as [string, string]]),
    ...destinos,
  ];
  const d = buscaDestino(r.items, elegido);
  const dos = d && esDoble(d.clase);
  const conValor = accion === 'poner' || accion === 'sumar';
  // The hint follows the target's class: two values for a double control, an option for those with
  // options, 1 or 0 for the yes-or-no ones, and a plain number otherwise, also when no target is
  // found.
  const ph = dos
    ? '2; 6'
    : d && DE_OPCIONES.includes(d.clase)
      ? 'una de sus opciones'
      : d && SINO.includes(d.clase)
        ? '1 o 0'
        : '10';
  // `reiniciar` asks for neither target nor value. Changing the action or the target rebuilds the
  // card, because the rows, the candidates or the hint may change.
  return [
    selector(
      'Qué hace',
      ACCIONES.map(([id, texto]) => [id, texto] as const),
      accion,
      cambia(f, 'accion', (v) => v, true),
    ),
    accion !== 'reiniciar' &&
      selector(
        'Sobre qué control',
        lista,
        elegido,
        cambia(f, 'destino', (v) => v, true),
      ),
    conValor && campo(f, 'valorAccion', accion === 'poner' ? 'Valor que pone' : 'Cuánto suma', { ph }),
  ];
}

/** The fields of each class, after its label. */
export const CAMPOS: Record<ClaseControl, (f: Ficha) => Hijo[]> = {
  // The record is typed by `ClaseControl`, so a new class does not compile until it has its entry
  // here.
  deslizador: (f) => [nombre(f, 'name', 'Nombre', 'm'), unidad(f), ...conNumero(f)],
  numero: (f) => [nombre(f, 'name', 'Nombre', 'n'), unidad(f), ...conNumero(f)],
  casilla: (f) => [nombre(f, 'name', 'Nombre', 'activo'), siNo(f, 'inicial', 'Empieza', ['Marcada', 'Sin marcar'])],
  interruptor: (f) => [nombre(f, 'name', 'Nombre', 'on'), siNo(f, 'inicial', 'Empieza', ['Encendido', 'Apagado'])],
  lista: (f) => [nombre(f, 'name', 'Nombre', 'g'), unidad(f), editorOpciones(f)],
  opciones: (f) => [
    nombre(f, 'name', 'Nombre', 'g'),
    unidad(f),
    selector(
      'Aspecto',
      [
        ['segmentado', 'Segmentos'],
        ['botones', 'Botones redondos'],
      ],
      f.it.estilo,
      cambia(f, 'estilo', (v) => v),
    ),
    editorOpciones(f),
  ],
  texto: (f) => [nombre(f, 'name', 'Nombre', 'grupo'), campo(f, 'inicial', 'Texto inicial')],
  // One control with two names: `inicial` belongs to the lower end and `inicial2` to the upper
  // one, and both share the limits, the step and the unit.
  rango: (f) => [
    nombre(f, 'name', 'Nombre de «desde»', 'x_1'),
    nombre(f, 'name2', 'Nombre de «hasta»', 'x_2'),
    ...topes(f),
    unidad(f),
    numero(f, 'inicial', 'Desde, al iniciar'),
    numero(f, 'inicial2', 'Hasta, al iniciar'),
  ],
  // No unit button here, since the knob has its own select with degrees and radians.
  perilla: (f) => [nombre(f, 'name', 'Nombre', 'θ'), ...perilla(f)],
  // Each axis has its own limits, but the step and the unit serve both; `inicial` is for x and
  // `inicial2` for y.
  pad: (f) => [
    nombre(f, 'name', 'Nombre de x', 'v_x'),
    nombre(f, 'name2', 'Nombre de y', 'v_y'),
    numero(f, 'xmin', 'x mínimo'),
    numero(f, 'xmax', 'x máximo'),
    numero(f, 'ymin', 'y mínimo'),
    numero(f, 'ymax', 'y máximo'),
    numero(f, 'paso', 'Paso'),
    unidad(f),
    numero(f, 'inicial', 'x inicial'),
    numero(f, 'inicial2', 'y inicial'),
    siNo(f, 'rejilla', 'Cuadrícula', ['Sí', 'No']),
    siNo(f, 'flecha', 'Flecha', ['Sí', 'No']),
  ],
  tiempo: (f) => [
    nombre(f, 'name', 'Nombre', 't'),
    unidad(f),
    numero(f, 'min', 'Desde'),
    numero(f, 'max', 'Hasta'),
    numero(f, 'paso', 'Paso Δt'),
    numero(f, 'inicial', 'Instante inicial'),
    selector(
      'Al final',
      [
        ['parar', 'Para'],
        ['bucle', 'Vuelve a empezar'],
      ],
      f.it.alFinal,
      cambia(f, 'alFinal', (v) => v),
    ),
  ],
  onda: (f) => [nombre(f, 'name', 'Nombre', 'λ'), ...conNumero(f)],
  boton,
};
