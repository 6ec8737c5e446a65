export { derivadaNum, derivadaNumN } from './derivada';
export { integralNum } from './integral';
export type { FuncionReal } from './punto';
export { raizNum } from './raiz';
