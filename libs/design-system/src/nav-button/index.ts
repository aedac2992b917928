export * from '../offered/nav-button';
