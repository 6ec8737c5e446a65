/*
 * Registers the side panels with the palettes as soon as this module is loaded. Most entries get a
 * thin painter from pinta, which looks up the real one in TORV when it is called and, if the
 * painters have not come yet, waits for them and tries again. The instruments are different: their
 * module is requested when the panel is first painted without it. The help text of the commands
 * panel is chosen once, at loading, by what can be reached then.
 */
import { Document } from '../../core/documento';
import type { ApiPanel } from '../../core/paneles';
import { alcanzable, pide, TORV } from '../../torv';
import { alLlegar } from './llegada';
import type { PintoresPanel } from './pintores';

/** What the modules of this page let the catalogue offer. */
const AYUDA_COMANDOS =
  alcanzable('Operaciones') && Document.hay('plot')
    ? 'Todo lo que la hoja sabe hacer, en dieciséis áreas: los comandos que se ESCRIBEN en una fórmula (factor, solve, dsolve, derivada, integral, eigenvalues…), las funciones que calcula al instante (det, media, dot…), las líneas del comando plot y las operaciones del panel. Pulsa el «?» de cada uno para ver su sintaxis, o la tecla F1.'
    : 'Todo lo que la hoja sabe hacer por su nombre: los comandos que se ESCRIBEN en una fórmula (factor, solve, dsolve, derivada, integral, eigenvalues…) y las funciones que calcula al instante (det, media, dot…). Pulsa el «?» de cada uno para ver su sintaxis, o la tecla F1.';

/** What the panels hold comes after the start: nobody needs it to write the first formula. */
const pinta =
  (id: keyof typeof PintoresPanel) =>
  (host: HTMLElement, api: ApiPanel): void => {
    // Read at each call and not once at loading, because the painters may arrive after the panels
    // are registered.
    const { PintoresPanel: pintores } = TORV;
    if (pintores) pintores[id](host, api);
    else alLlegar('PintoresPanel', host, () => pinta(id)(host, api));
  };

/** It comes with the instruments themselves. */
function pintaInstrumentos(host: HTMLElement, api: ApiPanel): void {
  // Once the instruments are there, painting is left to them entirely, with the host as it stands.
  if (TORV.PanelInstrumentos) {
    TORV.PanelInstrumentos.pinta(host, api);
    return;
  }
  // Emptied at once, so nothing of an earlier painting remains while the instruments are on their
  // way.
  host.replaceChildren();
  // The notice is the second argument of then, so it answers only to a failed request; an error
  // thrown while painting is not reported as instruments that did not load.
  pide('Instrumentos').then(
    () => TORV.PanelInstrumentos?.pinta(host, api),
    () => api.aviso('Los instrumentos no están cargados.', { tipo: 'warn' }),
  );
}

/**
 * The entry type is taken from the parameter of registrar, so a change there is checked here
 * without a second declaration. Where refrescar is the same painter as render, that painter may
 * get a host that still holds its last painting and has to cope with it. Panels without refrescar
 * offer no refresh of their own.
 */
const PANELES: Parameters<NonNullable<typeof TORV.Palettes>['registrar']>[0][] = [
  {
    id: 'simbolos',
    titulo: 'Símbolos',
    icono: 'fa-solid fa-infinity',
    orden: 10,
    buscar: true,
    ayuda: 'Letras griegas, operadores, flechas, conjuntos… Un clic escribe el símbolo donde estés escribiendo.',
    render: pinta('simbolos'),
  },
  {
    id: 'plantillas',
    titulo: 'Plantillas',
    icono: 'fa-solid fa-square-root-variable',
    orden: 12,
    buscar: true,
    ayuda: 'Fracciones, raíces, integrales, matrices… con sus casillas por rellenar.',
    render: pinta('plantillas'),
  },
  {
    id: 'formulas',
    titulo: 'Fórmulas',
    icono: 'fa-solid fa-book',
    orden: 14,
    buscar: true,
    ayuda: 'Fórmulas hechas de matemáticas y física. Un clic añade la fórmula a la hoja.',
    render: pinta('formulas'),
  },
  {
    id: 'matematicas',
    titulo: 'Matemáticas',
    icono: 'fa-solid fa-calculator',
    orden: 20,
    buscar: true,
    ayuda: 'Cuentas con casillas: se rellenan y la hoja responde. Y las operaciones y fórmulas de matemáticas.',
    render: pinta('matematicas'),
  },
  {
    id: 'variables',
    titulo: 'Variables',
    icono: 'fa-solid fa-list',
    orden: 30,
    buscar: true,
    ayuda: 'Todo lo que la hoja define, con su valor de ahora mismo.',
    render: pinta('variables'),
    refrescar: pinta('variables'),
  },
  {
    id: 'fisica',
    titulo: 'Física',
    icono: 'fa-solid fa-atom',
    orden: 40,
    buscar: true,
    ayuda: 'Constantes que la hoja conoce por su nombre, unidades de cada magnitud y fórmulas de física.',
    render: pinta('fisica'),
  },
  {
    id: 'alinear',
    titulo: 'Alinear',
    icono: 'fa-solid fa-object-group',
    orden: 45,
    render: pinta('alinear'),
    refrescar: pinta('alinear'),
  },
  {
    id: 'capas',
    titulo: 'Capas',
    icono: 'fa-solid fa-layer-group',
    orden: 46,
    render: pinta('capas'),
    refrescar: pinta('capas'),
  },
  {
    id: 'instrumentos',
    titulo: 'Instrumentos',
    icono: 'fa-solid fa-ruler-combined',
    orden: 60,
    ayuda: 'Regla, transportador, escuadras y compás sobre la hoja; lápiz, y todas las figuras y sólidos para dibujar.',
    // A function and not a value, so the question is put when the palettes call it and not while
    // this list is built.
    hay: () => alcanzable('Instrumentos'),
    render: pintaInstrumentos,
    // Updates what the instruments have painted instead of painting anew, and does nothing while
    // their module is absent.
    refrescar: () => TORV.PanelInstrumentos?.refresca(),
  },
  {
    id: 'comandos',
    titulo: 'Comandos',
    icono: 'fa-solid fa-terminal',
    orden: 75,
    buscar: true,
    ayuda: AYUDA_COMANDOS,
    render: pinta('comandos'),
  },
  {
    id: 'programacion',
    titulo: 'Programación',
    icono: 'fa-brands fa-python',
    orden: 80,
    buscar: true,
    ayuda:
      'Celdas de Python listas para ejecutar (Ctrl+Intro): NumPy, gráficas, ajustes, ecuaciones diferenciales y SymPy. Lo que dejen en «resultado» vuelve a la hoja.',
    // Code cells are a kind of region that the document may lack; this entry tells the palettes
    // whether it has them.
    hay: () => Document.hay('code'),
    render: pinta('programacion'),
  },
  {
    id: 'historial',
    titulo: 'Historial',
    icono: 'fa-solid fa-clock-rotate-left',
    orden: 90,
    ayuda:
      'Las últimas acciones. Pulsa una para deshacer hasta ahí; las de arriba, en gris, son las que se pueden rehacer.',
    render: pinta('historial'),
    refrescar: pinta('historial'),
  },
];

// Runs on import, so Palettes has to be in TORV by then: with none there, the optional call skips
// every panel and nothing tries again later.
for (const panel of PANELES) TORV.Palettes?.registrar(panel);
