export * from './news-translations.service';
export * from './yt-player.service';
