import { TwoFaChannel } from '@app/server/actions/two-fa.actions';
import type { TwoFaEditContext, TwoFaScope } from './two-fa.types';

export enum TwoFaChannelAttribute {
  PHONE_NUMBER = 'PHONE_NUMBER',
  CODE = 'CODE',
  DISPATCH_TARGET_ID = 'DISPATCH_TARGET_ID',
  IS_DEEP_LINK = 'IS_DEEP_LINK',
}

interface ChannelDetails {
  phoneNumber?: string | null;
  code?: string | null;
  channel?: TwoFaChannel;
  weakSecurityConsent?: boolean;
  editContext?: TwoFaEditContext;
  dispatchTargetId?: string;
}

/** What the server is told of a way of verification. */
export class TwoFaChannelRequest {
  static readonly $type = 'TwoFaChannelRequest';

  readonly phoneNumber?: string | null;
  readonly code?: string | null;
  readonly channel: TwoFaChannel;
  readonly weakSecurityConsent?: boolean;
  readonly channelAttributes: Partial<Record<TwoFaChannelAttribute, string | boolean>>;
  readonly activeElements: TwoFaScope[] | null;

  constructor(details: ChannelDetails) {
    const { phoneNumber, code, channel, weakSecurityConsent, editContext, dispatchTargetId } = details;
    const isAccessApp = channel === TwoFaChannel.ACCESS_APP;
    this.phoneNumber = phoneNumber;
    this.code = code;
    this.channel = channel ?? TwoFaChannel.SMS;
    this.weakSecurityConsent = weakSecurityConsent;
    this.channelAttributes = {
      ...(phoneNumber && { [TwoFaChannelAttribute.PHONE_NUMBER]: phoneNumber }),
      ...(isAccessApp && { [TwoFaChannelAttribute.IS_DEEP_LINK]: true }),
      ...(isAccessApp && dispatchTargetId && { [TwoFaChannelAttribute.DISPATCH_TARGET_ID]: dispatchTargetId }),
      ...(code && { [TwoFaChannelAttribute.CODE]: code }),
    };
    this.activeElements = editContext ? (editContext.elements ?? []).map(({ type }) => type) : null;
  }
}
