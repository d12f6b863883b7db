import { type ShareCodeType, ShareUtm } from '../../../core/wire/sharing';
import type { OutsideAddresses } from '../../../core/wire/url-configuration';

const CHANNEL_LETTERS = 3;

export interface SharedCode {
  /** Address of the service that resolves shared links. */
  base: string;
  codeType: ShareCodeType;
  commercialCode: string;
  code: string;
}

/** The link that leads to a shared code and tells where it was spread. */
export function shareLink({ base, codeType, commercialCode, code }: SharedCode, ...letters: ShareUtm[]): string {
  if (letters.length > CHANNEL_LETTERS) throw new Error('Proxy api only support 3 utms');
  return `${base}${codeType}${commercialCode}${letters.join('').padStart(CHANNEL_LETTERS, '0')}${code}`;
}

export interface ShareButton {
  icon: string;
  label: string;
  address: string;
}

/** A button for each social network whose address is set. */
export function shareButtons(
  shared: SharedCode,
  messageTemplate: string,
  networks: OutsideAddresses['socialNetworks'] = {},
): ShareButton[] {
  const encodedLink = (utm: ShareUtm): string => encodeURIComponent(shareLink(shared, ShareUtm.Social, utm));
  const encodedMessage = (utm: ShareUtm): string =>
    encodeURIComponent(messageTemplate.replace('{shareLink}', () => shareLink(shared, ShareUtm.Social, utm)));
  const { facebook, whatsapp, twitter } = networks;
  return [
    {
      icon: 'kq-facebook',
      label: 'BETCODE.FACEBOOK',
      address:
        facebook &&
        `${facebook}/sharer/sharer.php?u=${encodedLink(ShareUtm.Facebook)}&quote=${encodedMessage(ShareUtm.Facebook)}`,
    },
    {
      icon: 'kq-whatsapp',
      label: 'BETCODE.WHATSAPP',
      address: whatsapp && `${whatsapp}/send?text=${encodedMessage(ShareUtm.WhatsApp)}`,
    },
    {
      icon: 'kq-twitter',
      label: 'BETCODE.TWITTER',
      address: twitter && `${twitter}/intent/tweet?text=${encodedMessage(ShareUtm.Twitter)}`,
    },
  ].filter((button): button is ShareButton => !!button.address);
}
