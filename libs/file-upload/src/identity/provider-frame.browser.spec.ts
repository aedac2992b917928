import { TestBed } from '@angular/core/testing';
import { ProviderFrameComponent } from './provider-frame';

it('believes only the provider, and only that the check has succeeded', () => {
  const { componentInstance, componentRef } = TestBed.createComponent(ProviderFrameComponent);
  componentRef.setInput('address', 'https://check.example/page?id=1');
  componentRef.setInput('name', 'Identity check');
  TestBed.tick();
  const succeeded = vi.fn();
  componentInstance.succeeded.subscribe(succeeded);
  const say = (data: unknown, origin = 'https://check.example') =>
    window.dispatchEvent(new MessageEvent('message', { data, origin }));

  const success = JSON.stringify({ payload: { value: 'success' } });
  say(success, 'https://check.example.evil.example');
  say(success, location.origin);
  for (const data of ['success', '{}', 'null', '{"payload":{"value":"failure"}}', { payload: { value: 'success' } }]) say(data);
  expect(succeeded).not.toHaveBeenCalled();
  say(success);
  expect(succeeded).toHaveBeenCalledOnce();
});
