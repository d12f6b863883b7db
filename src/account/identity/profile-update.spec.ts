import type { ProfileField } from '../../core/wire/security-policy';
import { knownDetails, profileUpdate } from './profile-update';

const field = (name: string, type: ProfileField['type'] = 'text') => ({ name, type }) as ProfileField;

it('what is known stands in the form, and whatever the form does not ask for is sent as it was', () => {
  const profile = {
    firstName: 'Ida',
    middleName: 'Mae',
    lastName: 'Meadows',
    gender: 'Female',
    country: 'GB',
    zipCode: '10200',
    incomeSource: 'Salary',
    phoneNumber: '+447700900142',
    street: '4 Lark Lane',
    region: 'North',
    city: 'Kingsmere',
    birthdate: '1990-03-01T05:00:00.000Z',
  };
  const fields = [field('phoneNumber'), field('address'), field('state'), field('birthdate', 'date')];
  const known = knownDetails(profile, fields);
  expect(known).toEqual({
    phoneNumber: '+447700900142',
    address: '4 Lark Lane',
    state: 'North',
    birthdate: '1990-03-01T05:00:00.000Z',
  });
  const typed = { ...known, phoneNumber: ' +447700900199 ', state: 'South', birthdate: '1990-03-02T00:00:00.000Z' };
  expect(profileUpdate(profile, fields, typed)).toEqual({
    firstName: 'Ida',
    middleName: 'Mae',
    lastName: 'Meadows',
    gender: 'Female',
    country: 'GB',
    zipCode: '10200',
    incomeSource: 'Salary',
    phoneNumber: '+447700900199',
    street: '4 Lark Lane',
    state: 'South',
    city: 'Kingsmere',
    birthdate: '1990-03-02T00:00:00.000Z',
  });
});
