import { type Atomo, type Campo, nucleo } from './nucleo';

interface Estilo {
  metrics: Record<'num1' | 'num2' | 'denom2', number>;
  fracNum: Estilo;
  fracDen: Estilo;
}

interface Contexto {
  parent?: Contexto;
  mathstyle: Estilo;
}

interface Fraccion extends Atomo {
  render(contexto: Contexto): unknown;
}

/** TeX's distances, in em, of numerators and denominators from the line: in a tall fraction, and in one in an exponent. */
const ALTA = { num1: 0.677 };
const EN_EXPONENTE = { num2: 0.384, denom2: 0.344 };

const ponMedidas = (e: Estilo, medidas: Partial<Estilo['metrics']>): void => {
  for (const estilo of [e.fracNum, e.fracDen]) Object.assign(estilo.metrics, medidas);
};

/**
 * Makes the field draw fractions where the typesetter does, so that one can take the place of the other. The measures
 * belong to styles that all fields share, which only come to light while a fraction is drawn: the first one brings them.
 */
export function igualaFracciones(): void {
  const muestra = document.createElement('math-field') as Campo;
  muestra.value = '\\frac12';
  muestra.hidden = true;
  document.body.append(muestra);
  const fraccion = nucleo(muestra)?.model.at(muestra.lastOffset) as Fraccion | undefined;
  muestra.remove();
  if (fraccion?.type !== 'genfrac') return;
  const clase = Object.getPrototypeOf(fraccion) as Fraccion;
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
