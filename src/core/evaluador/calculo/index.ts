export { seApaga } from './apaga';
export { derivadaNum } from './derivada';
export { derivadaEn, type Forma } from './exacta';
export { integralNum } from './integral';
export { derivadaNumN } from './orden';
export type { FuncionReal } from './punto';
export { raizNum } from './raiz';
