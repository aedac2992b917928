/** The popups that say why somebody can't join, for applications that let clients join from their own pages. */
export const loadRequirementPopups = () => import('./requirement-popups');
