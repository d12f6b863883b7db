import AxeBuilder from '@axe-core/playwright';
import type { EventOnWire } from '../src/core/wire/catalogue.ts';
import { expect, test } from './support/site.ts';
