import { el } from '../../../kits/dom';
import type { Pieza } from '../../../math/circuito/comun/tipos';
import { DEPENDIENTE, unidadDe } from '../../../math/circuito/tarjeta-pieza/dependiente';
import { type Descomposicion, forma, recompone } from '../../../math/circuito/tarjeta-pieza/forma';
import { coma, conPrefijo, escalaDe, leeNumero } from '../../../math/circuito/tarjeta-pieza/numeros';
import { pasoSerie } from '../../../math/circuito/tarjeta-pieza/series';
import { avisoDeMiles } from '../../../math/formulas/lectura-llana';
import { boton } from '../../../regions/base/piezas';
import { casilla, repon } from '../../../regions/base/tarjeta';
import { fila, opciones } from '../piezas';
import type { Ajustes, Ficha, Seccion } from '../tipos';
import { prefijos, unidadViva } from './prefijos';

const CON_PREFIJO = /^([+\-−]?(?:\d+(?:[.,]\d*)?|[.,]\d+)(?:[eE][+-]?\d+)?)\s*([pnuµμmkKMG])$/;
const PREFIJO: Readonly<Record<string, string>> = { u: 'µ', μ: 'µ', K: 'k' };

/** The value that a number box says: «2,2», «4,7k» and «2,2 kΩ» are numbers, anything else a formula. */
export function textoDeNumero(texto: string, { prefijo, unidad }: Pick<Ajustes, 'prefijo' | 'unidad'>): string {
  const t = texto.trim();
  if (!t) return '';
  const suelto = leeNumero(t);
  if (suelto !== null) return recompone({ forma: 'simple', numero: suelto, prefijo, unidad });
  const [, n, p = ''] = (unidad && CON_PREFIJO.exec(t)) || [];
  if (n) return recompone({ forma: 'simple', numero: leeNumero(n)!, prefijo: PREFIJO[p] ?? p, unidad });
  // 10∠45° in a box that says V
  const [, modulo = '', angulo] = (unidad && /^([^∠]+)(∠.*[^VAΩ\s])$/.exec(t)) || [];
  const numero = angulo ? leeNumero(modulo) : null;
  if (numero !== null) return recompone({ forma: 'simple', numero, prefijo, unidad }) + angulo;
  const entero = forma(t);
  return entero?.forma === 'simple' ? recompone(entero) : t;
}

/** What the box shows of a value; null when it is no plain number. */
function enCasilla(d: Descomposicion, { prefijo }: Ajustes): string | null {
  if (!d.ok) return d.texto.trim() ? null : '';
  if (d.forma === 'simple') return coma(d.numero, 12);
  return d.valor.im === 0 ? coma(Number((d.valor.re / escalaDe(prefijo)).toPrecision(12)), 12) : null;
}

const SERIES = [
  { valor: 'E12', texto: 'E12', titulo: 'Serie E12 (IEC 60063): 12 valores por década, ±10 %', clave: 'serie-E12' },
  { valor: 'E24', texto: 'E24', titulo: 'Serie E24 (IEC 60063): 24 valores por década, ±5 %', clave: 'serie-E24' },
] as const;

/** The next commercial value above or below. A value of the sheet gives way to the number. */
function paso(f: Ficha, texto: string, dir: 1 | -1): void {
  const { ajustes } = f;
  const { ok, valor, papel } = f.lee(texto);
  if (!ok || !valor || valor.im !== 0 || !(valor.re > 0)) {
    f.avisa('Las flechas recorren los valores comerciales de un valor positivo: escriba primero el número.');
    return;
  }
  const nuevo = pasoSerie(valor.re, ajustes.serie, dir);
  if (nuevo === null) return;
  const { numero, prefijo } = conPrefijo(nuevo);
  ajustes.prefijo = prefijo;
  ajustes.unidad = papel === 'Z' ? 'Ω' : unidadDe(f.pieza()!.tipo);
  f.guarda(
    recompone({ forma: 'simple', numero, prefijo, unidad: ajustes.unidad }),
    `Valor comercial (${ajustes.serie})`,
  );
}

/** A number with its prefix and unit, and the arrows to the next commercial values. */
export function editorNumero(f: Ficha, p: Pieza): Seccion {
  const { ajustes } = f;
  const letra = DEPENDIENTE[p.tipo]?.letra;
  const comercial = p.tipo === 'R' || p.tipo === 'L' || p.tipo === 'C';
  const caja = casilla({
    clave: 'num',
    etiqueta: `${letra ?? 'Valor'}: un número («2,2»); también se puede escribir entero («2,2 kΩ», «4,7k»)`,
    texto: enCasilla(f.descompone(p.valor), ajustes) ?? '',
    alEscribir: (t) => f.vive(textoDeNumero(t, ajustes)),
    alConfirmar(t) {
      f.confirma(textoDeNumero(t, ajustes), 'Cambiar valor');
      const miles = avisoDeMiles(t);
      if (miles) f.avisa(miles);
    },
    alDejar: () => f.deja(),
  });
  // a battery may stand the other way round, and «4,7k» has a letter
  caja.inputMode = 'text';
  const unidad = unidadViva(f);
  const anda = (dir: 1 | -1): void => paso(f, caja.value.trim() ? textoDeNumero(caja.value, ajustes) : '', dir);
  const flecha = (dir: 1 | -1): HTMLElement | false => {
    const [cual, icono, tecla] = dir > 0 ? ['siguiente', 'up', 'arriba'] : ['anterior', 'down', 'abajo'];
    const titulo = `Valor comercial ${cual} (serie ${ajustes.serie}, IEC 60063). En la casilla: flecha ${tecla}`;
    const b =
      comercial && boton(`fa-solid fa-chevron-${icono}`, titulo, () => anda(dir), dir > 0 ? 'e-mas' : 'e-menos');
    if (b) b.tabIndex = -1;
    return b;
  };
  if (comercial) {
    caja.addEventListener('keydown', (ev) => {
      const dir = ev.key === 'ArrowUp' ? 1 : ev.key === 'ArrowDown' ? -1 : 0;
      if (!dir || ev.isComposing) return;
      ev.preventDefault();
      anda(dir);
    });
  }
  const deUnidad = prefijos(f, (prefijo) => {
    ajustes.prefijo = prefijo;
    if (leeNumero(caja.value) === null) f.refresca();
    else f.guarda(textoDeNumero(caja.value, ajustes), 'Cambiar el prefijo');
  });
  const series = opciones(
    'Valores comerciales',
    SERIES,
    (serie) => {
      ajustes.serie = serie;
      f.rehaz();
    },
    { fuera: true },
  );
  series.alDia(ajustes.serie);
  return {
    el: el(
      'div',
      null,
      fila(letra && `${letra} =`, flecha(-1), caja, unidad.el, flecha(1)),
      deUnidad.el,
      comercial && fila(el('span', { class: 'torv-pz-que' }, 'Valores comerciales:'), series.el),
    ),
    alDia(e) {
      if (!e.vivo) {
        const d = f.descompone(e.p.valor);
        if (d.ok && d.forma === 'simple')
          Object.assign(ajustes, { prefijo: d.prefijo, unidad: d.unidad || ajustes.unidad });
        const texto = enCasilla(d, ajustes);
        if (texto !== null) repon(caja, texto);
      }
      unidad.alDia(e);
      deUnidad.alDia(e);
    },
  };
}
