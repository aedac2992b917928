import type { AssetClassEnum } from '../records/enumerations';
import { shared } from '../watchlists/display-names';

const assetClassNames: Record<AssetClassEnum, string> = {
  ...shared,
  INDICES: 'watchlists_indices',
  PRECIOUS_METALS: 'watchlists_preciousMetals',
  ENERGIES: 'watchlists_energies',
};

/** A translation key; for a class that we do not know the gateway's own name, made readable. */
export function getAssetClassDisplayName(assetClass: string, fallback = ''): string {
  if (Object.hasOwn(assetClassNames, assetClass)) return assetClassNames[assetClass as AssetClassEnum];
  const words = fallback.toLowerCase().replaceAll('_', ' ');
  return words.charAt(0).toUpperCase() + words.slice(1);
}
