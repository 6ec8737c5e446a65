import type { CapaInstrumentos, CuentasFigura, Figura } from '../../core/ajenos';
import { coma } from '../../core/comun/texto';
import type { ApiPanel } from '../../core/paneles';
import { el } from '../../kits/dom';
import { COLORES } from '../../math/dibujo/trazos/paleta';
import { HERRAMIENTAS, INSTRUMENTOS } from '../../math/dibujo/trazos/utiles';
import { registra, TORV } from '../../torv';
import { enUnPaso } from '../paneles/secciones';

const GROSOR = { min: 1, max: 16, step: 0.5 };

interface Cuenta {
  clave: keyof CuentasFigura;
  rotulo: string;
  figura: string;
  min: number;
  max: number;
  /** Before the layer is made. */
  inicio: number;
  lee(capa: CapaInstrumentos): number;
}

const CUENTAS: readonly Cuenta[] = [
  { clave: 'lados', rotulo: 'Lados', figura: 'poligono', min: 3, max: 60, inicio: 6, lee: (c) => c.figuraLados },
  { clave: 'puntas', rotulo: 'Puntas', figura: 'estrella', min: 3, max: 30, inicio: 5, lee: (c) => c.figuraPuntas },
  {
    clave: 'dientes',
    rotulo: 'Dientes',
    figura: 'engranaje',
    min: 6,
    max: 40,
    inicio: 12,
    lee: (c) => c.figuraDientes,
  },
];

/** Paints what the layer holds now; null before anything was taken out. */
type Pinta = (capa: CapaInstrumentos | null) => void;

/**
 * What is done with the layer, which is made at the first use and not by looking at the panel. `enHoja`: whether it goes on
 * on the paper.
 */
type Usa = (hace: (capa: CapaInstrumentos) => void, enHoja?: (capa: CapaInstrumentos) => boolean) => void;

/** Here the panel would cover the paper that one is about to draw on. */
const enTelefono = matchMedia('(width < 700px)');

const conComa = (n: number, decimales: number): string => coma(n.toFixed(decimales));

const enciende = (boton: HTMLElement, on: boolean): void => boton.setAttribute('aria-pressed', String(on));

const seccion = (titulo: string, ...hijos: HTMLElement[]): HTMLElement =>
  el('section', { class: 'torv-seccion' }, el('h3', null, titulo), hijos);

const boton = (nombre: string, icono: string, tip: string, onclick: () => void): HTMLButtonElement =>
  el(
    'button',
    { type: 'button', class: 'torv-chip', 'aria-pressed': 'false', dataset: { tip }, onclick },
    el('i', { class: icono, 'aria-hidden': 'true' }),
    nombre,
  );

function instrumentos(usa: Usa, pintan: Pinta[]): HTMLElement {
  const botones = INSTRUMENTOS.map(([clave, nombre, icono]) => {
    const b = boton(nombre, icono, `Saca o guarda: ${nombre.toLowerCase()}`, () =>
      usa(
        (c) => c.alterna(clave),
        (c) => !c.hay(clave),
      ),
    );
    pintan.push((capa) => enciende(b, capa?.hay(clave) ?? false));
    return b;
  });
  const angulo = el('output', { id: 'torv-inst-ang' });
  const radio = el('output', { id: 'torv-inst-rad' });
  pintan.push((capa) => {
    const [g, cm] = [capa?.angulo() ?? null, capa?.radioCompas() ?? null];
    angulo.value = g === null ? '—' : `${coma(String(Math.round(g * 10) / 10))}°`;
    radio.value = cm === null ? '—' : `${conComa(cm, 2)} cm`;
  });
  return seccion(
    'Instrumentos',
    enUnPaso(el('div', { class: 'torv-chips' }, botones)),
    el('p', { class: 'torv-inst-medidas' }, 'Ángulo ', angulo, ' · Abertura del compás ', radio),
  );
}

function herramientas(usa: Usa, pintan: Pinta[]): HTMLElement {
  const botones = HERRAMIENTAS.map(([modo, nombre, icono, pista]) => {
    const b = boton(nombre, icono, `${nombre}: ${pista}`, () =>
      usa(
        (c) => c.setModo(modo),
        () => modo !== 'puntero',
      ),
    );
    pintan.push((capa) => enciende(b, (capa?.modo ?? 'puntero') === modo));
    return b;
  });
  return seccion('Herramienta', enUnPaso(el('div', { class: 'torv-chips' }, botones)));
}

function lapiz(usa: Usa, pintan: Pinta[]): HTMLElement {
  const colores = COLORES.map(({ id, t: nombre, v: css }) => {
    const b = el('button', {
      type: 'button',
      class: 'torv-inst-color',
      style: { '--color': css },
      'aria-label': nombre,
      'aria-pressed': 'false',
      dataset: { tip: nombre },
      onclick: () => usa((c) => c.setLapiz({ color: id })),
    });
    pintan.push((capa) => enciende(b, (capa?.lapiz.color ?? 'tinta') === id));
    return b;
  });
  const cuanto = el('output');
  const grosor = el('input', {
    type: 'range',
    ...GROSOR,
    'aria-label': 'Grosor del lápiz',
    oninput: () => usa((c) => c.setLapiz({ grosor: Number(grosor.value) })),
  });
  pintan.push((capa) => {
    const px = capa?.lapiz.grosor ?? 2;
    grosor.value = String(px);
    cuanto.value = `${px} px`;
  });
  return seccion(
    'Lápiz',
    enUnPaso(el('div', { class: 'torv-inst-colores' }, colores)),
    el('label', { class: 'torv-inst-grosor' }, 'Grosor', grosor, cuanto),
  );
}

/** A count with its two steps. Any change takes up the figure it belongs to. */
function paso(usa: Usa, pintan: Pinta[], c: Cuenta): HTMLElement {
  const pon = (capa: CapaInstrumentos, v: number): void =>
    capa.setFigura(c.figura, undefined, { [c.clave]: Math.max(c.min, Math.min(c.max, Math.trunc(v) || c.min)) });
  const escrito = (): void => usa((capa) => pon(capa, Number(campo.value)));
  const campo = el('input', {
    type: 'number',
    min: c.min,
    max: c.max,
    step: 1,
    'aria-label': c.rotulo,
    onchange: escrito,
    onkeydown: (ev) => ev.stopPropagation(),
  });
  pintan.push((capa) => {
    if (document.activeElement !== campo) campo.value = String(capa ? c.lee(capa) : c.inicio);
  });
  const salto = (nombre: string, signo: string, n: number): HTMLElement =>
    el(
      'button',
      {
        type: 'button',
        class: 'torv-ibtn is-sm',
        'aria-label': `${nombre} ${c.rotulo.toLowerCase()}`,
        onclick: () => usa((capa) => pon(capa, c.lee(capa) + n)),
      },
      signo,
    );
  return el('div', { class: 'torv-inst-paso' }, el('span', null, c.rotulo), salto('Menos', '−', -1), campo, [
    salto('Más', '+', 1),
  ]);
}

/** The picture of a figure: a vector drawing of its catalogue, or a sign of the icon font. */
function icono({ icono = 'fa-solid fa-shapes' }: Figura): Element {
  if (!icono.startsWith('<')) return el('i', { class: icono, 'aria-hidden': 'true' });
  const dibujo = new DOMParser().parseFromString(icono, 'image/svg+xml').documentElement;
  dibujo.setAttribute('aria-hidden', 'true');
  return document.importNode(dibujo, true);
}

function figuras(usa: Usa, pintan: Pinta[]): HTMLElement[] {
  const { Figuras } = TORV;
  if (!Figuras) return [];
  const grupos = [...new Set(Figuras.FIGURAS.map((f) => f.grupo))];
  const que = el('p', { class: 'torv-inst-medidas' });
  pintan.push((capa) => {
    const n = capa?.figuraLados ?? 0;
    if (!capa || n < 3) que.replaceChildren();
    else {
      const interior = conComa((180 * (n - 2)) / n, 1);
      que.textContent = `${Figuras.nombrePoligono(n)} · ángulo interior ${interior}° · estrella de ${capa.figuraPuntas} puntas`;
    }
  });
  return [
    ...grupos.map((titulo) =>
      seccion(
        titulo,
        enUnPaso(
          el(
            'div',
            { class: 'torv-inst-figuras' },
            Figuras.FIGURAS.filter((f) => f.grupo === titulo).map((f) => {
              const b = el(
                'button',
                {
                  type: 'button',
                  class: 'torv-ibtn',
                  'aria-label': f.nombre,
                  'aria-pressed': 'false',
                  dataset: { tip: `${f.nombre}\nArrastra sobre la hoja para dibujarla.` },
                  onclick: () =>
                    usa(
                      (c) => c.setFigura(f.id),
                      () => true,
                    ),
                },
                icono(f),
              );
              pintan.push((capa) => enciende(b, capa?.modo === 'figura' && capa.figuraId === f.id));
              return b;
            }),
          ),
        ),
      ),
    ),
    seccion('Polígono, estrella y engranaje', ...CUENTAS.map((c) => paso(usa, pintan, c)), que),
  ];
}

/** How the panel on show is brought up to date, and the layers that tell it when. */
let pinta: (() => void) | null = null;
const oidas = new WeakSet<CapaInstrumentos>();

function escucha(capa: CapaInstrumentos | null): CapaInstrumentos | null {
  if (capa && !oidas.has(capa)) {
    oidas.add(capa);
    capa.on('cambio', () => pinta?.());
    capa.on('medida', () => pinta?.());
  }
  return capa;
}

/** The panel «Instrumentos»: what is on the paper, the tool in hand, the pencil and every figure. */
function pintaInstrumentos(host: HTMLElement, { app, aviso, pal }: ApiPanel): void {
  const pintan: Pinta[] = [];
  const repinta = (): void => {
    const capa = escucha(app._instrumentos ?? null);
    for (const p of pintan) p(capa);
  };
  const usa: Usa = (hace, enHoja) => {
    const capa = escucha(TORV.Instrumentos?.para(app) ?? null);
    if (!capa) {
      aviso('Los instrumentos no están cargados.', { tipo: 'warn' });
      return;
    }
    // first, since an instrument comes out where the paper is seen
    if (enTelefono.matches && enHoja?.(capa) && pal.el.contains(host)) pal.toggleCollapsed(true, { sinGuardar: true });
    hace(capa);
    repinta();
  };
  host.replaceChildren(
    instrumentos(usa, pintan),
    herramientas(usa, pintan),
    lapiz(usa, pintan),
    ...figuras(usa, pintan),
  );
  pinta = repinta;
  repinta();
}

export const PanelInstrumentos = {
  pinta: pintaInstrumentos,
  /** The layer may have been made since the panel was painted. */
  refresca: (): void => pinta?.(),
};

declare module '../../torv' {
  interface Modulos {
    PanelInstrumentos: typeof PanelInstrumentos;
  }
}
registra('PanelInstrumentos', PanelInstrumentos);
