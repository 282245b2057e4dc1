import { Platform } from 'react-native';

import { phones, type PhoneName } from './phones';

const isPhone = (name = ''): name is PhoneName => name in phones;

const wanted = process.env.PHONE;
const name = isPhone(wanted) ? wanted : Platform.OS === 'ios' ? 'iphone' : 'android';

/** The phone that the tests simulate: the one that PHONE names, or the usual one of the system. */
export const playedPhone = { name, ...phones[name] };
