import { keyOf } from '@qk/onboarding';
import { merge, switchMap, tap } from 'rxjs';
import { ElementType } from '../description/element-type';
import type { FormElement } from '../description/form-description';
import { FormFieldType, inputElementTypes } from '../description/form-field-type';
import { styleClassOf } from '../description/form-type';
import type { FieldProps, FormField, FormInformation } from '../form-field';
import type { FormScript } from '../script/script';
import { specialMappingOf } from './choices';
import { buttonMappingFor, mappings } from './mappings';
import { type Hook, type Piece, type Step, hooks } from './steps';

function findMapping(element: FormElement, { formType }: FormInformation): Step[] | undefined {
  const { type } = element;
  if (type === ElementType.Button) return buttonMappingFor(element.action, formType);
  const isChoice = type === ElementType.Select || type === ElementType.RadioButton;
  return (isChoice && specialMappingOf(element)) || (Object.hasOwn(mappings, type) ? mappings[type] : undefined);
}

/** The forms library watches every property, also one without a value. */
const withoutGaps = (props: FieldProps): FieldProps =>
  Object.fromEntries(Object.entries(props).filter(([, value]) => value != null));

/** Turns an element of a form into a field; undefined if it is not one. */
export function mapElementToFieldConfig(
  element: FormElement,
  formScript: string | undefined,
  information: FormInformation,
): FormField | undefined {
  const { formType, refusals, scriptReady$, recount } = information;
  const steps = findMapping(element, information);
  if (!steps) return undefined;
  const script: FormScript | undefined = formScript ? { text: formScript, warn: information.warn } : undefined;
  const pieces: Piece[] = [...steps, hooks('js_visibility')].map((step) => step({ element, information, script }));
  const join = <Part>(read: (piece: Piece) => Part | undefined): Part => Object.assign({}, ...pieces.map(read));
  const started: Hook[] = pieces.flatMap((piece) => piece.hooks ?? []);
  const named = pieces.flatMap((piece) => piece.namedChecks ?? []);

  const type = pieces.findLast((piece) => piece.type)?.type ?? (element.type as FormFieldType);
  const holdsAnswer = inputElementTypes.includes(type);
  return {
    type,
    ...(holdsAnswer && { name: element.name, key: keyOf(element.name) }),
    defaultValue: pieces.findLast((piece) => 'defaultValue' in piece)?.defaultValue,
    className: `onboarding-form-field${type === FormFieldType.HiddenElementWithDependentValue ? ' hidden' : ''}`,
    props: withoutGaps({ formType, cssClasses: styleClassOf(formType), ...join((piece) => piece.props) }),
    validators: { ...join((piece) => piece.checks), ...(holdsAnswer && { validation: [...named, refusals.check] }) },
    validation: { messages: join((piece) => piece.messages) as Record<string, string> },
    hooks: {
      onInit: (field) =>
        scriptReady$.pipe(
          switchMap(() => merge(...started.map((start) => start(field as FormField)))),
          tap(() => {
            field.options?.detectChanges?.(field);
            recount();
          }),
        ),
    },
  };
}
