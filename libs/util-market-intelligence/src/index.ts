export * from './news-translations.service';
export * from './video';
export * from './yt-player.service';
