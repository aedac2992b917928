export const PollAnswerTypeEnum = { SINGLE: 'single', MULTIPLE: 'multiple' } as const;
export type PollAnswerTypeEnum = (typeof PollAnswerTypeEnum)[keyof typeof PollAnswerTypeEnum];

export const PollStatus = { OPEN: 'open', CLOSED: 'closed' } as const;
export type PollStatus = (typeof PollStatus)[keyof typeof PollStatus];
