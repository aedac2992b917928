/** A rule for passwords, as the gateway describes it. */
export interface PasswordRequirement {
  /** Met where it finds a match anywhere in the password. */
  regex: string;
  /** In the client's language. */
  errorMsg: string;
}

export interface PasswordRule {
  text: string;
  isMetBy: (password: string) => boolean;
}

/** Rules whose pattern the browser can't read are left out, so that they don't block anyone: the gateway checks again. */
export function readRules(requirements: readonly PasswordRequirement[], report: (unreadable: string) => void): PasswordRule[] {
  return requirements.flatMap(({ regex, errorMsg: text }) => {
    try {
      const pattern = new RegExp(regex);
      return [{ text, isMetBy: (password: string) => password !== '' && pattern.test(password) }];
    } catch {
      report(regex);
      return [];
    }
  });
}
