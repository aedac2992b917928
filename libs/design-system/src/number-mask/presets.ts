import { NumberMask, type NumberParams } from './number-mask';
import type { TextMask } from './text-mask';

export const NumberMaskPresetType = { Basic: 'basic', Trading: 'trading' } as const;
export type NumberMaskPresetType = (typeof NumberMaskPresetType)[keyof typeof NumberMaskPresetType];

export interface NumberMaskArguments {
  /** Replaces the mask's own idea of what may stand in the field. */
  maskRegExp?: RegExp;
  numberParams: NumberParams;
  extraParams?: { separatorLimit?: number };
}

export const basicNumberMaskOptions = ({ maskRegExp, numberParams }: NumberMaskArguments): NumberParams => ({
  ...numberParams,
  maskRegExp,
});

/** For typing amounts quickly: the caret leaves a full whole part, and a zero cannot get in front of a number. */
export const tradingNumberMaskOptions = (settings: NumberMaskArguments): NumberParams => ({
  ...basicNumberMaskOptions(settings),
  ...settings.extraParams,
  guardsFirstDigit: true,
});

export const NUMBER_MASK_PRESETS: Record<NumberMaskPresetType, (settings: NumberMaskArguments) => TextMask> = {
  basic: (settings) => new NumberMask(basicNumberMaskOptions(settings)),
  trading: (settings) => new NumberMask(tradingNumberMaskOptions(settings)),
};
