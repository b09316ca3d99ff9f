import { ChangeDetectionStrategy, Component, provideZonelessChangeDetection } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
@Component({ selector: 'app-root', changeDetection: ChangeDetectionStrategy.OnPush, template: 'x' })
class A {}
bootstrapApplication(A, { providers: [provideZonelessChangeDetection()] });
