import { type Area, badInput, bodyOf, readText } from '../gateway.ts';

const LARGEST = 2_097_152;

const document = (id: string, title: string) => ({ id, title, url: `https://www.example.com/legal/${id}.pdf` });

/** Topics of the help centre, each with what clients ask about it most. */
const TOPICS: Record<string, string> = {
  'Opening an account': 'Which documents do I need?',
  Verification: 'How long does verification take?',
  Deposits: 'When does my deposit arrive?',
  Withdrawals: 'Why does my withdrawal go back to my card?',
  'Trading platforms': 'Where do I find my log-in for the platform?',
  'Orders and positions': 'What is the difference between a stop and a limit order?',
  'Margin and leverage': 'What happens at a margin call?',
  'Swaps and fees': 'When is swap charged?',
  Bonuses: 'Can I withdraw my bonus?',
  Security: 'How do I log out a lost phone?',
};
const slugOf = (text: string) => text.toLowerCase().replace(/\W+/g, '-');

/** How clients reach the broker's people, and what they have agreed to. */
export const support: Area = (app, { mails, sessions }) => {
  const base = '/pubapi/client-support-v1/v1/im';

  app.post(`${base}/send-email`, (request) => {
    const client = sessions.clientOf(request);
    const form = request.body instanceof FormData ? request.body : new FormData();
    const { department, subject, message } = Object.fromEntries(form);
    if (typeof subject !== 'string' || typeof message !== 'string' || !subject || message.length < 10)
      throw badInput({ message: 'Subject and message are needed' });
    const files = form.getAll('files').filter((file) => file instanceof File);
    if (files.length > 3 || files.some(({ size }) => size > LARGEST)) throw badInput({ files: 'Too many or too large' });
    const text = [`From ${client.email}`, message, ...files.map(({ name }) => name)].join('\n');
    mails.push({ to: `${department}@example.com`, subject, text });
    return { data: {} };
  });

  app.post(`${base}/rating`, (request) => {
    const client = sessions.clientOf(request);
    mails.push({ to: 'ideas@example.com', subject: `From ${client.email}`, text: readText(bodyOf(request), 'comment') });
    return { data: {} };
  });

  app.get('/pubapi/users/v1/documents/legal', (request) => {
    sessions.clientOf(request);
    return {
      generalTitle: 'Legal documents',
      categories: [
        {
          title: 'Your agreement',
          documents: [
            document('client-agreement', 'Client agreement'),
            document('order-execution', 'Order execution policy'),
            document('conflicts', 'Conflicts of interest policy'),
          ],
        },
        {
          title: 'Risk and privacy',
          documents: [
            document('risk', 'Risk disclosure'),
            document('privacy', 'Privacy policy'),
            document('cookies', 'Cookie policy'),
          ],
        },
        {
          title: 'Complaints',
          documents: [
            document('vz_complaints_handling_policy', 'Complaints policy'),
            document('vz_complaints_form', 'Complaint form'),
          ],
        },
      ],
    };
  });

  app.get('/pubapi/marketing-cms/api/v1/help-center/home', () => ({
    data: Object.entries(TOPICS).map(([title, question]) => ({
      categoryTitle: title,
      categorySlug: slugOf(title),
      categorySeoTitle: title,
      categorySeoDescription: title,
      questions: [
        {
          questionSlug: slugOf(question),
          question,
          questionSeoTitle: question,
          answer: 'Our support team will be happy to tell you.',
          questionSeoDescription: question,
        },
      ],
    })),
  }));
};
