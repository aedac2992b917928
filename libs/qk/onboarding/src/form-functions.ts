import type { FormGroup } from '@angular/forms';
import { type Observable, combineLatest, distinctUntilChanged, map, startWith } from 'rxjs';
import { runScript } from './script/run-script';

/** Calls a method of a form's script with one argument, which comes as JSON. */
const evaluateJs = (method: string, argument: string, script: string): unknown => runScript(script, method, [argument]);

/** The answers of these fields, now and after each change; names without a field are left out. */
function getTargetControlsValueChanges$(form: FormGroup, names: readonly string[]): Observable<Record<string, unknown>> {
  const known = names.filter((name) => Object.hasOwn(form.controls, name));
  const changes = known.map((name) => {
    const control = form.controls[name];
    return control.valueChanges.pipe(startWith(control.value as unknown), distinctUntilChanged());
  });
  return combineLatest(changes).pipe(map((values) => Object.fromEntries(known.map((name, at) => [name, values[at]]))));
}

export const FormFunctions = { evaluateJs, getTargetControlsValueChanges$ };
