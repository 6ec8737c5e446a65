interface Problema {
  rot: string;
  nom: string;
  p1: string;
  x1: string;
  p2: string;
  x2: string;
  val: string;
  esc: string;
}

/** As they stand in schoolbooks, and scales that were in use. */
export const PROBLEMAS: Readonly<Record<string, Problema>> = {
  clasico: {
    ...{ rot: 'Hielo a 10, agua a 130', nom: 'Zeta', val: '70', esc: 'X' },
    ...{ p1: 'hielo', x1: '10', p2: 'agua', x2: '130' },
  },
  negativa: {
    ...{ rot: 'Hielo a −20, agua a 60', nom: 'Omega', val: '37', esc: 'C' },
    ...{ p1: 'hielo', x1: '-20', p2: 'agua', x2: '60' },
  },
  newton: {
    ...{ rot: 'La de Newton', nom: 'Newton', val: '20', esc: 'C' },
    ...{ p1: 'hielo', x1: '0', p2: 'agua', x2: '33' },
  },
  romer: {
    ...{ rot: 'La de Rømer', nom: 'Rømer', val: '20', esc: 'C' },
    ...{ p1: 'hielo', x1: '7.5', p2: 'agua', x2: '60' },
  },
  delisle: {
    ...{ rot: 'La de Delisle, que va al revés', nom: 'Delisle', val: '120', esc: 'X' },
    ...{ p1: 'agua', x1: '0', p2: 'hielo', x2: '150' },
  },
};
