import { keys } from '../../keys/keys';

export const SettingKeys = keys(
  'setting',
  `
    featureFlags profile security notifications language faq saveChanges handle profileUpdated languageUpdated username
    bio noBio avatar avatarUploaded avatarDescription uploadAvatarDescription uploadAvatar cropAndSave dropAvatar
    supportedFileTypes browse avatarMinDimensions avatarMaxFileSize preview cards tierStatus tierAccountType campaignID
    theme height width strategyGroup iframeURLexplanation selectCampaign
  `,
  {
    panels: 'setting.widgets',
    copy: 'socialTrading.copy',
  },
);
