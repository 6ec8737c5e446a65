import { valueText } from '../../core/evaluador/muestra';
import { motivoDe } from '../../kits/comun';
import { el } from '../../kits/dom';
import { comaEnTexto } from '../../math/formulas/texfmt/coma';
import { leeRango, rangoTxt } from '../../math/hojacalc/libro/rangos';
import { TORV } from '../../torv';
import { valorEnlace } from './evalua';
import { type Enlace, esNombre, esUnidad, propuesta } from './puro/enlaces';
import type { HojaCalcRegion } from './region';

const CAMPOS = [
  ['nombre', 'Nombre de la variable', 'Letras, dígitos y _ ; empieza por letra (t, y, masa, v_0…).'],
  ['rango', 'Rango', 'B2:B20, B:B (la columna entera, sin su encabezado), Hoja1!A1:C5…'],
  ['unidad', 'Unidad (opcional)', 'La de todos los valores: s, m, kg, m/s, N… Vacía: números puros.'],
] as const;

const MAX_MUESTRA = 220;

/** What the link will be, in words, with the beginning of its values. */
function describe(r: HojaCalcRegion, enlace: Enlace): HTMLElement[] {
  try {
    const v = valorEnlace(r.data.libro, enlace, r.data.activa);
    const que =
      v.forma === 'escalar'
        ? 'un número'
        : v.forma === 'matriz'
          ? `una tabla de ${v.nfil} × ${v.ncol}`
          : `un vector de ${v.nfil * v.ncol} valores`;
    const sin = v.encabezado ? ` (se salta el encabezado «${v.encabezado.join(', ')}»)` : '';
    // Of thousands of values only the first can be seen.
    const breve =
      v.forma === 'escalar' ? v : valorEnlace(r.data.libro, { ...enlace, rango: principio(v.rango) }, r.data.activa);
    const texto = comaEnTexto(valueText(breve.valor, { sig: 6 }));
    const corta = texto.length > MAX_MUESTRA || breve.nfil < v.nfil;
    return [
      el('p', { class: 'es-ok' }, `✓ ${enlace.nombre || '…'} será ${que}${sin}.`),
      el('code', null, corta ? `${texto.slice(0, MAX_MUESTRA).replace(/\]$/, '')}…` : texto),
    ];
  } catch (error) {
    return [el('p', { class: 'es-mal' }, `⚠ ${motivoDe(error)}`)];
  }
}

const principio = (texto: string): string => {
  const R = leeRango(texto);
  return rangoTxt({ ...R, r1: Math.min(R.r1, R.r0 + 40) });
};

/** Why the link cannot be saved; empty when it can. */
function fallo(r: HojaCalcRegion, { nombre, rango, unidad }: Enlace, indice: number | undefined): string {
  if (!esNombre(nombre)) {
    return `«${nombre}» no vale como nombre: letras, dígitos y guion bajo, empezando por letra.`;
  }
  if (r.data.enlaces.some((e, i) => i !== indice && e.nombre === nombre))
    return `Ya hay un enlace llamado «${nombre}».`;
  try {
    leeRango(rango);
  } catch (error) {
    return motivoDe(error);
  }
  if (!esUnidad(unidad)) return `La unidad «${unidad}» tiene signos que no se entienden.`;
  try {
    valorEnlace({ hojas: [{ nombre: '', nfil: 1, ncol: 1, celdas: [[['n', 1]]] }] }, { rango: 'A1', unidad });
    return '';
  } catch (error) {
    return motivoDe(error);
  }
}

async function pregunta(r: HojaCalcRegion, inicial: Enlace, antes: Enlace | undefined): Promise<Enlace | null> {
  const muestra = el('div', { class: 'torv-hc-muestra', role: 'status' });
  const lee = (): Enlace => ({
    nombre: campos.nombre.value.trim(),
    rango: campos.rango.value.trim(),
    unidad: campos.unidad.value.trim(),
  });
  const pinta = (): void => muestra.replaceChildren(...describe(r, lee()));
  const campo = (clave: keyof Enlace): HTMLInputElement =>
    el('input', {
      type: 'text',
      class: 'torv-campo is-mono',
      value: inicial[clave],
      spellcheck: 'false',
      autocomplete: 'off',
      oninput: pinta,
    });
  const campos = { nombre: campo('nombre'), rango: campo('rango'), unidad: campo('unidad') };
  pinta();
  const acepta = await TORV.App?.modal({
    title: antes ? `Cambiar el enlace «${antes.nombre}»` : 'Enlazar un rango con la hoja',
    body: el(
      'div',
      { class: 'torv-hc-dialogo' },
      CAMPOS.map(([clave, rotulo, ayuda]) =>
        el('label', { class: 'torv-campo-rotulo' }, el('span', null, rotulo), campos[clave], el('small', null, ayuda)),
      ),
      muestra,
    ),
    buttons: [
      { label: 'Cancelar', value: false },
      { label: antes ? 'Guardar' : 'Enlazar', value: true, primary: true },
    ],
    focus: campos.nombre,
  });
  return acepta ? lee() : null;
}

/** Asks for a link and makes it, or changes the one at a place. */
export async function dialogoEnlace(r: HojaCalcRegion, indice?: number): Promise<void> {
  if (!r.editable()) return;
  const antes = indice === undefined ? undefined : r.data.enlaces[indice];
  let enlace: Enlace | null = antes ?? propuesta(r.hoja(), r.sel);
  for (;;) {
    enlace = await pregunta(r, enlace, antes);
    if (!enlace || !r.editable()) return;
    const motivo = fallo(r, enlace, indice);
    if (!motivo) break;
    r.avisa(motivo, 'warn', 5000);
  }
  const rango = leeRango(enlace.rango);
  const nuevo: Enlace = {
    nombre: enlace.nombre,
    rango: rangoTxt({ ...rango, hoja: rango.hoja ?? r.hoja().nombre }),
    unidad: enlace.unidad,
  };
  try {
    valorEnlace(r.data.libro, nuevo);
  } catch {
    r.avisa(
      'Enlazado, pero ahora mismo da error (se ve en el pie). Corrige las celdas y se arregla solo.',
      'warn',
      5000,
    );
  }
  const { enlaces } = r.data;
  const lista = antes ? enlaces.with(indice!, nuevo) : [...enlaces, nuevo];
  r.commit({ enlaces: lista }, `${antes ? 'Cambiar enlace' : 'Enlazar'} ${nuevo.nombre}`);
}

export function quitaEnlace(r: HojaCalcRegion, i: number): void {
  const enlace = r.data.enlaces[i];
  if (enlace && !r.locked) r.commit({ enlaces: r.data.enlaces.toSpliced(i, 1) }, `Quitar enlace ${enlace.nombre}`);
}

/** Chooses the cells of a link, and offers what can be done with it. */
export function muestraEnlace(r: HojaCalcRegion, i: number): void {
  const { data, ui } = r;
  const enlace = data.enlaces[i];
  if (!enlace || !ui) return;
  if (data.libro) {
    const rango = leeRango(enlace.rango);
    r.eligeRangoTxt(rangoTxt({ ...rango, hoja: rango.hoja ?? data.libro.hojas[0]!.nombre }));
  }
  const caja = ui.pie.getBoundingClientRect();
  TORV.App?.menu(
    [
      {
        label: `Cambiar el enlace «${enlace.nombre}»…`,
        icon: 'fa-solid fa-pen',
        disabled: r.locked || !data.libro,
        run: () => void dialogoEnlace(r, i),
      },
      { label: 'Quitar el enlace', icon: 'fa-solid fa-link-slash', disabled: r.locked, run: () => quitaEnlace(r, i) },
    ],
    caja.left + 20,
    caja.top - 70,
  );
}
