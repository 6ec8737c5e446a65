export { derivadaNum } from './derivada';
export { integralNum } from './integral';
export { derivadaNumN } from './orden';
export type { FuncionReal } from './punto';
export { raizNum } from './raiz';
