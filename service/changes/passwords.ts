import { wrong } from '../http/refusals';
import { texts } from '../http/texts';

const policy = /^(?!\.)(?=.*\d)(?=.*[!@#$%^&*])(?=.*[a-z])(?=.*[A-Z]).{8,}$/;

export const checkPassword = (password: string) => {
  if (!policy.test(password)) throw wrong(texts.weakPassword);
};
