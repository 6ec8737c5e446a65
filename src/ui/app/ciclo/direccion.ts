/** A shared sheet in the address of the page. */
export const HOJA_EN_DIRECCION = /[#&]h=([\w-]+)/;
