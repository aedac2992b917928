// In a file of its own, since nearly everybody who copies has a real account.
export { SwitchToReal } from '@wv/account-forms';
