// For feature applications that read a form's description long before they show the form.
export * from './element-type';
export * from './form-description';
export * from './form-field-type';
export * from './form-type';
