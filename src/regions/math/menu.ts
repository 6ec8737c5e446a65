import { numeroEscrito } from '../../core/comun/bloque';
import { Document } from '../../core/documento';
import type { OpcionMenu } from '../../core/documento/tipos';
import { isQuantity } from '../../core/evaluador/valores';
import { conModulo } from '../../core/modulos';
import type { ServiciosApp } from '../../core/servicios';
import { Units } from '../../core/unidades';
import type { Formato, Quantity } from '../../core/unidades/tipos';
import { copiaTexto, escapaXml } from '../../kits/dom';
import { comaEnTexto } from '../../math/formulas/texfmt/coma';
import { alcanzable, TORV } from '../../torv';
import { appendUnit } from './acciones';
import { muestraValor } from './contenido';
import type { MathRegion } from './region';

const MAX_UNIDADES = 10;
const MODOS = ['fraccion', 'cientifica', 'ingenieria'];

async function copia(texto: string, mensaje: string): Promise<void> {
  if (await copiaTexto(texto)) TORV.App?.toast(mensaje, { tipo: 'ok' });
  else TORV.App?.toast('No se pudo copiar', { tipo: 'bad' });
}

/** What the menu of a formula speaks to: all chosen formulas, when it is one of them. */
function elegidas(r: MathRegion): MathRegion[] {
  const todas = r.selected ? r.doc.selected().filter((o) => o.type === r.type) : [];
  return todas.length > 1 ? (todas as unknown as MathRegion[]) : [r];
}

const aTodas = (r: MathRegion, etiqueta: string, haz: (una: MathRegion) => void): void =>
  r.doc.history.batch(etiqueta, () => elegidas(r).forEach(haz));

const ponFormato = (r: MathRegion, formato: Formato, etiqueta: string): void =>
  aTodas(r, etiqueta, (una) => una.setFormato(formato, etiqueta));

/** The unit for all chosen results that can be told in it. */
function muestraEn(r: MathRegion, unidad: string): void {
  const { value } = r.lastResult ?? {};
  const dim = value && isQuantity(value) ? value.dim : null;
  aTodas(r, `Mostrar en ${unidad}`, (una) => {
    const { value: v, display } = una.lastResult ?? {};
    if (una === r || (display && dim && v && isQuantity(v) && Units.dimEq(v.dim, dim))) appendUnit(una, unidad);
  });
}

const marca = (si: boolean): string => (si ? 'fa-solid fa-check' : 'fa-regular fa-circle');

function eligeUnidad(r: MathRegion): void {
  if (alcanzable('SelectorUnidades')) {
    conModulo('SelectorUnidades', (selector) =>
      selector.abre({
        ancla: r.pill,
        valor: '',
        sinUnidad: false,
        titulo: 'Mostrar el resultado en',
        onElige: (u) => muestraEn(r, u),
      }),
    );
    return;
  }
  void TORV.App?.prompt({
    title: 'Mostrar el resultado en otra unidad',
    label: 'Unidad (m/s, km/h, N, kJ, °C…)',
    value: '',
    mono: true,
  }).then((u) => {
    if (u?.trim()) muestraEn(r, u);
  });
}

function menuMostrar(r: MathRegion, v: Quantity): OpcionMenu {
  const lista = Units.sugerencias(v).slice(0, MAX_UNIDADES);
  return {
    label: 'Mostrar en…',
    icon: 'fa-solid fa-right-left',
    sub: [
      ...lista.map((s) => ({
        label: Units.bonito(s.sym),
        hint: s.nombre === s.sym ? undefined : s.nombre,
        run: () => muestraEn(r, s.escribir || s.sym),
      })),
      ...(lista.length > 0 ? [{ sep: true } as const] : []),
      { label: 'Buscar otra unidad…', icon: 'fa-solid fa-magnifying-glass', run: () => eligeUnidad(r) },
      { label: 'Unidades del SI', icon: 'fa-solid fa-ruler', run: () => muestraEn(r, Units.siTexto(v.dim)) },
    ],
  };
}

async function otrosDecimales(r: MathRegion): Promise<void> {
  const respuesta = await TORV.App?.prompt({
    title: 'Decimales',
    label: 'Cuántos decimales (0 a 15)',
    value: String(r.formato?.dec ?? 4),
  });
  if (!respuesta?.trim()) return;
  const dec = Math.min(15, Math.max(0, Math.round(numeroEscrito(respuesta) || 0)));
  ponFormato(r, { dec, modo: null }, 'Decimales');
}

function opcionesDecimales(r: MathRegion): OpcionMenu[] {
  const f: Formato = r.formato ?? {};
  const sinDec = f.dec === undefined || f.dec === null;
  const opcion = (label: string, nuevo: Formato, on: boolean, etiqueta = label): OpcionMenu => ({
    label,
    icon: marca(on),
    run: () => ponFormato(r, { modo: null, ...nuevo }, etiqueta),
  });
  const auto = sinDec && (f.sig ?? 6) === 6 && !MODOS.includes(f.modo ?? '');
  const cifras = (n: number): OpcionMenu =>
    opcion(`${n} cifras significativas`, { sig: n, dec: null }, f.sig === n && sinDec);
  const decimales = (n: number): OpcionMenu =>
    opcion(n === 0 ? 'Sin decimales' : `${n} decimal${n === 1 ? '' : 'es'}`, { dec: n }, f.dec === n);
  return [
    opcion('Automático (6 cifras)', { sig: 6, dec: null }, auto, 'Decimales automáticos'),
    { sep: true },
    cifras(3),
    cifras(4),
    { sep: true },
    ...[0, 1, 2, 3, 4, 6, 10].map(decimales),
    { sep: true },
    { label: 'Otro número de decimales…', icon: 'fa-solid fa-keyboard', run: () => void otrosDecimales(r) },
  ];
}

const menuDecimales = (r: MathRegion): OpcionMenu => ({
  label: 'Decimales',
  icon: 'fa-solid fa-list-ol',
  sub: opcionesDecimales(r),
});

/** A result, or the value that a definition shows. */
const conNumero = (res: MathRegion['lastResult']): boolean => Boolean(res?.display || (res?.writes && res.value));

/** The same choices, for who asks for them by their name. */
export function eligeDecimales(app: ServiciosApp): void {
  const r = app.doc.selected().find((o) => o.type === 'math' && conNumero(o.lastResult));
  if (!r?.el) {
    app.toast('Elige primero una fórmula que tenga resultado.');
    return;
  }
  const { left, bottom } = r.el.getBoundingClientRect();
  app.menu(opcionesDecimales(r as unknown as MathRegion), left, bottom + 4);
}

/** The number stays decimal when it has no reasonable fraction: the user is told. */
function avisaSinFraccion(r: MathRegion): void {
  void r.pintada().then(() => {
    if (!r.lastResult?.display?.texto.includes('.')) return;
    TORV.App?.toast('Ese número no tiene una fracción exacta razonable: se deja en decimal.', {
      tipo: 'info',
      ms: 3200,
    });
  });
}

function menuForma(r: MathRegion): OpcionMenu {
  const modo = r.formato?.modo ?? null;
  const opcion = (label: string, nuevo: Formato['modo'], etiqueta: string, hint?: string): OpcionMenu => ({
    label,
    hint,
    icon: marca(modo === nuevo),
    run: () => {
      ponFormato(r, { modo: nuevo }, etiqueta);
      if (nuevo === 'fraccion') avisaSinFraccion(r);
    },
  });
  return {
    label: 'Forma del número',
    icon: 'fa-solid fa-superscript',
    sub: [
      opcion('Decimal', null, 'Como decimal'),
      opcion('Fracción exacta', 'fraccion', 'Como fracción'),
      opcion('Notación científica', 'cientifica', 'Notación científica', '4,7×10⁴'),
      opcion('Notación de ingeniería', 'ingenieria', 'Notación de ingeniería', '47×10³ · k, M, µ…'),
    ],
  };
}

/** The buttons beside the formula, also those that wait for room: Tab goes past them, from formula to formula. */
function deSusBotones(r: MathRegion): OpcionMenu[] {
  const botones = [...(r.el?.querySelectorAll<HTMLElement>('.torv-err-fix, .torv-sym-btn') ?? [])];
  const entradas = botones
    .filter((b) => !b.closest('[hidden]'))
    .map((b) => ({
      label: b.textContent,
      title: b.title,
      icon: 'fa-solid fa-wand-magic-sparkles',
      run: () => b.click(),
    }));
  return entradas.length > 0 ? [...entradas, { sep: true }] : [];
}

function resultado(r: MathRegion): string {
  const { display } = (muestraValor(r) && r.lastResult) || {};
  return comaEnTexto(display?.texto || display?.latex || '');
}

/** One line for each chosen formula. */
const textos = (r: MathRegion, de: (una: MathRegion) => string): string =>
  elegidas(r).map(de).filter(Boolean).join('\n');

/** Replaces the formula by a text that reads the same, result included. Who was writing elsewhere goes on there. */
export function aTexto(r: MathRegion): void {
  const { doc, x, y, editing, selected } = r;
  const entero = r.enClaro();
  doc.history.batch('Convertir a texto', () => {
    doc.remove(r.id);
    doc.add({ type: 'text', x, y, html: `<p>${escapaXml(entero)}</p>` }, { select: selected, focus: editing });
  });
}

export function accionesDeMenu(r: MathRegion): OpcionMenu[] {
  const res = r.lastResult;
  const { display, value } = res ?? {};
  const conUnidad = value && isQuantity(value) && !value.isDimensionless() ? value : null;
  const conTexto = Document.hay('text');
  return [
    ...deSusBotones(r),
    {
      label: 'Copiar LaTeX',
      icon: 'fa-solid fa-code',
      run: () =>
        void copia(
          textos(r, (una) => una.latex),
          'LaTeX copiado',
        ),
    },
    ...(resultado(r)
      ? [
          {
            label: 'Copiar resultado',
            icon: 'fa-solid fa-copy',
            run: () => void copia(textos(r, resultado), 'Resultado copiado'),
          },
        ]
      : []),
    ...(conUnidad ? [menuMostrar(r, conUnidad)] : []),
    ...(conNumero(res ?? null) ? [{ sep: true } as const, menuDecimales(r), menuForma(r)] : []),
    ...(conTexto
      ? [
          ...(display ? [{ sep: true } as const] : []),
          { label: 'Convertir a texto', icon: 'fa-solid fa-font', run: () => aTodas(r, 'Convertir a texto', aTexto) },
        ]
      : []),
  ];
}
