/** Tells whether an account may trade; bound by whoever knows the account's status. */
export abstract class AbstractTradingAccountStatusCalculator {}
