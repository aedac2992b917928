// In a file of its own, since nearly everybody who comes here has a real account.
export { SwitchToReal } from '@wv/account-forms';
