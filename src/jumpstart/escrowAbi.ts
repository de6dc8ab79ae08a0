import { parseAbi } from 'viem'

/** The contract that keeps, for each link's address, a list of token deposits and one of NFTs. */
export const jumpstartEscrowAbi = parseAbi([
  'function depositERC20(address beneficiary, address token, uint256 amount)',
  'function depositERC721(address beneficiary, address token, uint256 tokenId)',
  'function claimERC20(uint256 index, address beneficiary, bytes signature, address sendTo)',
  'function claimERC721(uint256 index, address beneficiary, bytes signature, address sendTo)',
  'function reclaimERC20(address beneficiary, uint256 index)',
  'function reclaimERC721(address beneficiary, uint256 index)',
  'function erc20Claims(address, uint256) view returns (address token, address depositor, uint256 amount, bool claimed)',
  'function erc721Claims(address, uint256) view returns (address token, address depositor, uint256 tokenId, bool claimed)',

  'event ERC20Deposited(address indexed depositor, address indexed beneficiary, address indexed token, uint256 amount, uint256 index)',
  'event ERC20Claimed(address indexed beneficiary, address sentTo, address indexed token, uint256 amount)',
  'event ERC20Reclaimed(address indexed beneficiary, address sentTo, address indexed token, uint256 amount)',
  'event ERC721Deposited(address indexed depositor, address indexed beneficiary, address indexed token, uint256 tokenId, uint256 index)',
  'event ERC721Claimed(address indexed beneficiary, address sentTo, address indexed token, uint256 tokenId)',
  'event ERC721Reclaimed(address indexed beneficiary, address sentTo, address indexed token, uint256 tokenId)',

  'error AlreadyClaimed()',
  'error ECDSAInvalidSignature()',
  'error ECDSAInvalidSignatureLength(uint256 length)',
  'error ECDSAInvalidSignatureS(bytes32 s)',
  'error InvalidAmount()',
  'error InvalidIndexOrBeneficiary()',
  'error InvalidSender()',
  'error InvalidSignature()',
])
