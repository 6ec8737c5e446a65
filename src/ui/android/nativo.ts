/** What the Android shell offers the page: one asynchronous call. */
interface Cascara {
  nativo(operacion: string, datos?: Record<string, unknown>): Promise<Record<string, unknown>>;
}

const cascara = (): Cascara | undefined => (globalThis as { TORV_ANDROID?: Cascara }).TORV_ANDROID;

export const dentroDeAndroid = (): boolean => typeof cascara()?.nativo === 'function';

export const nativo = async (
  operacion: string,
  datos: Record<string, unknown> = {},
): Promise<Record<string, unknown>> => (await cascara()?.nativo(operacion, datos)) ?? {};
