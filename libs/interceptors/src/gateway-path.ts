/** A path of the gateway, as the endpoint table writes it. Assets, logs and outside addresses are none of the chain's business. */
export const isGatewayPath = (url: string): boolean => url.startsWith('/pubapi/');
