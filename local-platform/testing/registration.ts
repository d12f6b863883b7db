/** Somebody new, as the registration form sends it. */
export const registration = {
  login: '+447700900142',
  password: 'Meadow77',
  referrerCode: null,
  recaptchaToken: null,
  profile: {
    email: 'ida@mail.example',
    lastName: 'Meadows',
    firstName: 'Ida',
    birthdate: '1990-05-17T00:00:00.000Z',
    gender: 'Female',
    address: '4 Lark Lane',
    city: 'Kingsmere',
    country: 'United Kingdom',
  },
};
