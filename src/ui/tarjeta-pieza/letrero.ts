import { el } from '../../kits/dom';
import type { Letrero, Pieza } from '../../math/circuito/comun/tipos';
import { SimbolosCtikz } from '../../math/circuito/simbolos-ctikz';
import { casilla, enfocaClave, llena } from '../../regions/base/tarjeta';
import { conSubs, opciones, rotulo } from './piezas';
import type { Estado, Ficha, Seccion } from './tipos';

type ModoLetrero = 'auto' | 'evaluado' | 'libre';

const MODOS = [
  {
    valor: 'auto',
    clave: 'letrero-auto',
    texto: 'Automático',
    titulo: 'De libro: el rótulo y el valor como en las guías (R₁ = 2,2 kΩ)',
  },
  {
    valor: 'evaluado',
    clave: 'letrero-evaluado',
    texto: 'Lo que calcula la hoja',
    titulo: 'El número que leyó la hoja: si la pieza vale una variable (R_1), el letrero dice su valor (R₁ = 2,2 kΩ)',
  },
  {
    valor: 'libre',
    clave: 'letrero-libre',
    texto: 'Escrito a mano',
    titulo:
      'Un letrero propio. Si después cambia el valor de la pieza, la tarjeta avisa de que el letrero se quedó atrás',
  },
] as const;

/** The label as books have it: by itself, with what the sheet calculates, or by hand. */
export function letrero(f: Ficha, p: Pieza): Seccion {
  /** The box is open, and nothing is saved yet. */
  let abierto = false;
  let estado: Estado | null = null;
  const previa = el('p', { class: 'torv-pz-nota', role: 'status' });
  const deMano = (x: Pieza): string => (x.letrero?.modo === 'libre' ? x.letrero.texto : '');

  const dicho = (x: Pieza, { vivo, texto }: Pick<Estado, 'vivo' | 'texto'>) =>
    SimbolosCtikz.letreroDe(x, vivo ? null : f.r.evaluado.valores[x.id], {
      ca: f.r.modelo.analisis.modo === 'ca',
      valorTexto: vivo ? texto : null,
    });

  const pinta = (): void => {
    if (!estado) return;
    const suya = estado.p;
    const modo: ModoLetrero = abierto ? 'libre' : (suya.letrero?.modo ?? 'auto');
    modos.alDia(modo);
    caja.hidden = modo !== 'libre';
    const escrito = abierto ? (SimbolosCtikz.letreroLibre(suya, caja.value) ?? undefined) : suya.letrero;
    const { rot, val, negrita, aviso } = dicho({ ...suya, letrero: escrito }, estado);
    previa.replaceChildren(
      'El dibujo dirá: ',
      el(negrita ? 'b' : 'span', null, rot && rotulo(rot), rot && val && ' = ', conSubs(val), !rot && !val && '—'),
      ...(aviso ? [el('small', { class: 'is-warn' }, aviso)] : []),
    );
  };
  const guarda = (nuevo: Letrero | undefined, etiqueta: string): void => {
    abierto = false;
    f.cambia({ letrero: nuevo }, etiqueta);
  };
  const caja = casilla({
    clave: 'letrero',
    etiqueta: 'El letrero, escrito a mano (por ejemplo «Z_L = j6 Ω»)',
    texto: deMano(p),
    alEscribir: pinta,
    alDejar: pinta,
    alConfirmar(t) {
      const nuevo = SimbolosCtikz.letreroLibre(f.pieza()!, t);
      guarda(nuevo ?? undefined, nuevo ? 'Letrero escrito a mano' : 'Letrero automático');
    },
  });
  const modos = opciones(
    'Qué dice el letrero',
    MODOS,
    (modo) => {
      if (modo === 'auto') guarda(undefined, 'Letrero automático');
      else if (modo === 'evaluado') guarda({ modo }, 'Letrero con lo que calcula la hoja');
      else if (estado) {
        abierto = true;
        const { rot, val } = dicho(estado.p, estado);
        if (!caja.value) llena(caja, [rot, val].filter(Boolean).join(' = '));
        pinta();
        enfocaClave(caja.parentElement!, 'letrero');
        caja.select();
      }
    },
    { clase: 'torv-segmento torv-pz-letrero' },
  );
  return {
    el: el('div', null, el('h5', null, 'Letrero junto a la pieza'), modos.el, caja, previa),
    alDia(e) {
      estado = e;
      if (!abierto) llena(caja, deMano(e.p));
      pinta();
    },
  };
}
