import { API } from '@wv/core/config';

export const VideoTypes = { EducationalVideos: 'EducationalVideos', VideoTutorials: 'VideoTutorials' } as const;
export type VideoTypes = (typeof VideoTypes)[keyof typeof VideoTypes];

interface VideoKind {
  /** The text above the videos. */
  title: string;
  list: string;
  /** Where the gateway learns that the client watches one, and has watched it. */
  start?: string;
  complete?: string;
}

const { educationalVideos, videoTutorials } = API;

export const VIDEO_KINDS: Readonly<Record<VideoTypes, VideoKind>> = {
  [VideoTypes.EducationalVideos]: {
    title: 'edu_videos',
    list: educationalVideos.getEducationalVideos,
    start: educationalVideos.startVideo,
    complete: educationalVideos.completeVideo,
  },
  [VideoTypes.VideoTutorials]: { title: 'edu_tutorials', list: videoTutorials.getVideoTutorials },
};
