import { TestBed } from '@angular/core/testing';
import { NativePlugins } from '../../core/browser/native-plugins';
import { AppStateService } from '../../core/browser/app-state.service';
import { AppConfiguration } from '../../core/configuration/app-configuration';
import { UrlConfiguration } from '../../core/configuration/url-configuration';
import { startCore } from '../../core/testing/start-core';
import { type AppUpdatePlugin, NativeImportComponent } from './native-import.component';

describe('NativeImportComponent', () => {
  it.each([
    ['a newer application', () => Promise.resolve({ code: 201 }), true],
    ['the same application', () => Promise.resolve({ code: 202 }), false],
    ['a failure', () => Promise.reject(new Error('offline')), false],
  ])('%s: an update is announced or not', async (_name, answer, expected) => {
    const checkAppUpdate = vi.fn<AppUpdatePlugin['checkAppUpdate']>(answer);
    startCore({ providers: [{ provide: NativePlugins, useValue: { AppUpdate: { checkAppUpdate } } }] });
    let available: boolean | undefined;
    TestBed.inject(AppStateService).updateAvailable$.subscribe((value) => (available = value));
    TestBed.createComponent(NativeImportComponent).componentInstance.checkForUpdate('customer');
    TestBed.inject(UrlConfiguration).outside = { updateStorage: 'https://updates.example/' };
    TestBed.inject(UrlConfiguration).resolveUrlConfiguration();
    expect(checkAppUpdate).not.toHaveBeenCalled();

    TestBed.inject(AppConfiguration).fill({ operatorKey: 'larkfield' });
    TestBed.inject(AppConfiguration).resolveAppConfiguration();
    await Promise.resolve();
    expect(checkAppUpdate).toHaveBeenCalledExactlyOnceWith(
      'https://updates.example/android/larkfield/customer/update.xml',
    );
    await new Promise((resolve) => setTimeout(resolve));
    expect(available).toBe(expected);
  });
});
