/** Tells whether an account may trade; provided by the application that knows the account's status. */
export abstract class AbstractTradingAccountStatusCalculator {}
