import { type Atomo, type Caja, type Campo, nucleo } from './nucleo';
import { esOcioso } from './ociosos';
import { redondea } from './redondas';

interface Estilo {
  metrics: Record<'num1' | 'num2' | 'denom2', number>;
  fracNum: Estilo;
  fracDen: Estilo;
}

interface Contexto {
  parent?: Contexto;
  mathstyle: Estilo;
}

interface Pintable extends Atomo {
  render(contexto: Contexto): Caja | null;
}

/** TeX's distances, in em, of numerators and denominators from the line: in a tall fraction, and in one in an exponent. */
const ALTA = { num1: 0.677 };
const EN_EXPONENTE = { num2: 0.384, denom2: 0.344 };

const ponMedidas = (e: Estilo, medidas: Partial<Estilo['metrics']>): void => {
  for (const estilo of [e.fracNum, e.fracDen]) Object.assign(estilo.metrics, medidas);
};

/** Fractions stand where the typesetter puts them. Their measures only come to light while one is drawn. */
function igualaFraccion(clase: Pintable): void {
  const pinta = clase.render;
  clase.render = function (contexto) {
    clase.render = pinta;
    let raiz = contexto;
    while (raiz.parent) raiz = raiz.parent;
    ponMedidas(raiz.mathstyle, ALTA);
    ponMedidas(raiz.mathstyle.fracNum.fracNum, EN_EXPONENTE);
    return pinta.call(this, contexto);
  };
}

/** No air around, nor between the sign of a root and what is under it: «2√3», «f(x)». */
function quitaAire(clase: Pintable): void {
  const pinta = clase.render;
  clase.render = function (contexto) {
    const caja = pinta.call(this, contexto);
    for (const c of caja ? [caja, ...(caja.children ?? [])] : []) if (c.type === 'inner') c.type = 'ord';
    return caja;
  };
}

/** Idle parentheses stay in the formula and are not drawn. */
function callaOciosos(clase: Pintable): void {
  quitaAire(clase);
  const pinta = clase.render;
  clase.render = function (contexto) {
    if (!esOcioso(this)) return pinta.call(this, contexto);
    const { leftDelim, rightDelim } = this;
    Object.assign(this, { leftDelim: undefined, rightDelim: undefined });
    try {
      return pinta.call(this, contexto);
    } finally {
      Object.assign(this, { leftDelim, rightDelim });
    }
  };
}

const IGUALA: Record<string, (clase: Pintable) => void> = {
  genfrac: igualaFraccion,
  surd: quitaAire,
  leftright: callaOciosos,
  mord: redondea,
};

/**
 * Makes the field draw as the typesetter does, so that one can take the place of the other. All fields share the
 * classes of their atoms; a formula that is never seen brings them.
 */
export function igualaDibujo(): void {
  const muestra = document.createElement('math-field') as Campo;
  muestra.value = '\\frac12\\sqrt2\\left(x\\right)';
  muestra.hidden = true;
  document.body.append(muestra);
  const modelo = nucleo(muestra)?.model;
  for (let i = 0; modelo && i <= muestra.lastOffset; i++) {
    const atomo = modelo.at(i);
    IGUALA[atomo.type]?.(Object.getPrototypeOf(atomo));
  }
  muestra.remove();
}
