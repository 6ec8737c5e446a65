import { coma } from '../../core/comun/texto';
import { el, type Hijo } from '../../kits/dom';
import { comoSeDice } from '../../math/curvas/plot-comando/parentesis';
import { escribeNumero } from '../../math/formulas/lectura-llana';
import {
  cifra,
  colores,
  conTrazo,
  corredera,
  entrada,
  marcaDeTrazo,
  menu,
  pegaTabla,
  rotulado,
} from '../plot/edita/campos';
import { ESCALAS } from './plantillas';
import type { Plot3DRegion } from './region';
import type { Eje, Trazo3D } from './tipos';

type ConTexto = 'expr' | 'expr2' | 'expr3' | 'datos' | 'u' | 'v' | 'label';

export function formula(
  r: Plot3DRegion,
  i: number,
  clave: ConTexto,
  etiqueta: string,
  placeholder = '',
): HTMLInputElement {
  const campo = entrada(r, {
    clave: `${clave}${i}`,
    etiqueta,
    placeholder,
    class: clave === 'u' || clave === 'v' ? 'es-corto' : '',
    texto: () => r.ahora.traces[i]?.[clave] ?? '',
    toma: (t) => {
      const escrito = { [clave]: clave.startsWith('expr') ? comoSeDice(t) : t };
      const antes = r.data.traces[i];
      const ahora = { ...r.ahora.traces[i], ...escrito };
      // an example that was written over is the user's from then on
      return conTrazo(r, i, { ...escrito, ejemplos: antes?.ejemplos.filter((c) => ahora[c] === antes[c]) ?? [] });
    },
  });
  if (clave === 'datos') campo.addEventListener('paste', pegaTabla);
  return campo;
}

const linea = (...dentro: Hijo[]): HTMLElement => el('div', { class: 'torv-p3-linea' }, dentro);

const nota = (texto: string): HTMLElement => el('p', { class: 'torv-p3-nota' }, texto);

function parametro(r: Plot3DRegion, i: number, p: 'u' | 'v', muestras = 'muestras'): HTMLElement {
  return linea(
    rotulado('variable', formula(r, i, p, 'variable')),
    cifra(r, i, `${p}0`, 'desde'),
    cifra(r, i, `${p}1`, 'hasta'),
    cifra(r, i, `n${p}`, muestras),
  );
}

const EJES: Readonly<Record<'corte' | 'revolucion', readonly (readonly [Eje, string])[]>> = {
  corte: [
    ['x', 'plano x = c (curva de ∂f/∂y)'],
    ['y', 'plano y = c (curva de ∂f/∂x)'],
    ['z', 'plano z = c (nivel)'],
  ],
  revolucion: [
    ['x', 'alrededor del eje X (discos)'],
    ['y', 'alrededor del eje Y (capas)'],
  ],
};

const eje = (r: Plot3DRegion, i: number, t: Trazo3D, clase: 'corte' | 'revolucion', nombre: string): HTMLElement =>
  menu(nombre, `eje${i}`, t.eje, EJES[clase], (v) => r.commit(conTrazo(r, i, { eje: v as Eje }), nombre));

type Parte = (r: Plot3DRegion, i: number, t: Trazo3D) => Hijo[];

/** What each kind has besides its formulas. */
const PARTES: Readonly<Record<string, Parte>> = {
  sup: (r, i) => [
    parametro(r, i, 'u'),
    parametro(r, i, 'v'),
    linea(
      cifra(r, i, 'nivel0', 'niveles desde', null, 'auto'),
      cifra(r, i, 'nivel1', 'hasta', null, 'auto'),
      cifra(r, i, 'nivelPaso', 'cada', null, 'auto'),
    ),
    nota('Los niveles solo se ven con «Curvas de nivel» encendido; en blanco, el motor 3D los reparte solo.'),
  ],
  param: (r, i) => [parametro(r, i, 'u'), parametro(r, i, 'v')],
  curva: (r, i) => [parametro(r, i, 'u'), cifra(r, i, 'grosor', 'grosor de la línea', 3, '3')],
  campo: (r, i, t) => [
    parametro(r, i, 'u', 'flechas'),
    parametro(r, i, 'v', 'flechas'),
    cifra(r, i, 'w0', 'z desde', null, coma(escribeNumero(t.v0, 4))),
    cifra(r, i, 'w1', 'z hasta', null, coma(escribeNumero(t.v1, 4))),
    cifra(r, i, 'escalaCono', 'tamaño de las flechas', 0.5, '0,5'),
  ],
  puntos: (r, i) => [cifra(r, i, 'tamPunto', 'tamaño de los puntos', 4, '4')],
  revolucion: (r, i, t) => [
    eje(r, i, t, 'revolucion', 'Eje de giro'),
    parametro(r, i, 'u'),
    cifra(r, i, 'nv', 'vueltas'),
    nota('El ángulo da la vuelta entera solo. Debajo de la gráfica sale el volumen.'),
  ],
  corte: (r, i, t) => [
    eje(r, i, t, 'corte', 'Plano de corte'),
    nota(
      'La posición c se escribe en la fila del trazo: un número o un nombre de la hoja (un deslizador lo mueve). El plano corta la primera superficie z = f(x, y) y dibuja la curva del corte.',
    ),
  ],
};

const MARCAS: readonly [clave: 'malla' | 'soloMalla' | 'contornos' | 'proyecta' | 'invertida', texto: string][] = [
  ['malla', 'Malla'],
  ['soloMalla', 'Solo la malla'],
  ['contornos', 'Curvas de nivel'],
  ['proyecta', 'Proyectarlas en el suelo'],
  ['invertida', 'Paleta invertida'],
];

const CON_ESCALA = new Set(['sup', 'param', 'revolucion', 'campo']);

/** Everything that one trace has, below its row. */
export function detalle(r: Plot3DRegion, i: number, t: Trazo3D): HTMLElement {
  const paletas = [['', 'Automática'], ...ESCALAS.map((e) => [e, e])] as [string, string][];
  return el(
    'div',
    { class: 'torv-plot-detalle' },
    Object.hasOwn(PARTES, t.tipo) ? PARTES[t.tipo]!(r, i, t) : [],
    CON_ESCALA.has(t.tipo)
      ? rotulado(
          'paleta',
          menu('Paleta de color', `escala${i}`, t.escala, paletas, (escala) =>
            r.commit(conTrazo(r, i, { escala }), 'Paleta de color'),
          ),
        )
      : colores(r, i, t),
    t.tipo !== 'corte' && corredera(r, i, 'opacidad', 'opacidad', [0.1, 1, 0.05]),
    (t.tipo === 'sup' || t.tipo === 'param') && MARCAS.map(([clave, texto]) => marcaDeTrazo(r, i, clave, texto)),
    rotulado('leyenda', formula(r, i, 'label', 'Leyenda', 'texto libre')),
    el('button', { type: 'button', class: 'torv-btn is-sm', onclick: () => r.duplicaTrazo(i) }, 'Duplicar'),
  );
}
