// Which one when:
// - openModule, openRoutes: what another application exposes. import() itself: a part of this one that the client has asked for.
// - loadInBackground: a script that loads by itself. A failure of it is nobody's news, but must not last until a reload.
// - whyNotLoaded: what to tell the client when something couldn't be loaded.
export * from './container';
export * from './fetch-ahead';
export * from './init-mfe';
export * from './load-chunk';
export * from './load-in-background';
export * from './open-application';
export * from './why-not-loaded';
