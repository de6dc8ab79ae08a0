// SPDX-License-Identifier: MIT
pragma solidity ^0.8.28;

import {Collectible} from "./Collectible.sol";
import {ERC20} from "./Token.sol";

/// Holds tokens and NFTs for whoever has a link's key, until they are claimed or their depositor takes them back.
contract Escrow {
    struct Deposit {
        address token;
        address depositor;
        /// An amount, or an NFT's id.
        uint256 value;
        bool claimed;
    }

    /// By the address of the link's key. A read past the end of a list reverts without a reason.
    mapping(address => Deposit[]) public erc20Claims;
    mapping(address => Deposit[]) public erc721Claims;

    event ERC20Deposited(
        address indexed depositor, address indexed beneficiary, address indexed token, uint256 amount, uint256 index
    );
    event ERC20Claimed(address indexed beneficiary, address sentTo, address indexed token, uint256 amount);
    event ERC20Reclaimed(address indexed beneficiary, address sentTo, address indexed token, uint256 amount);
    event ERC721Deposited(
        address indexed depositor, address indexed beneficiary, address indexed token, uint256 tokenId, uint256 index
    );
    event ERC721Claimed(address indexed beneficiary, address sentTo, address indexed token, uint256 tokenId);
    event ERC721Reclaimed(address indexed beneficiary, address sentTo, address indexed token, uint256 tokenId);

    error AlreadyClaimed();
    error ECDSAInvalidSignature();
    error ECDSAInvalidSignatureLength(uint256 length);
    error ECDSAInvalidSignatureS(bytes32 s);
    error InvalidAmount();
    error InvalidIndexOrBeneficiary();
    error InvalidSender();
    error InvalidSignature();

    /// Half the curve's order: every signature has a twin above it.
    uint256 private constant HIGHEST_S = 0x7FFFFFFFFFFFFFFFFFFFFFFFFFFFFFFF5D576E7357A4501DDFE92F46681B20A0;

    function depositERC20(address beneficiary, address token, uint256 amount) external {
        if (amount == 0) revert InvalidAmount();
        uint256 index = add(erc20Claims[beneficiary], token, amount);
        require(ERC20(token).transferFrom(msg.sender, address(this), amount), "Transfer failed");
        emit ERC20Deposited(msg.sender, beneficiary, token, amount, index);
    }

    function depositERC721(address beneficiary, address token, uint256 tokenId) external {
        uint256 index = add(erc721Claims[beneficiary], token, tokenId);
        Collectible(token).transferFrom(msg.sender, address(this), tokenId);
        emit ERC721Deposited(msg.sender, beneficiary, token, tokenId, index);
    }

    function claimERC20(uint256 index, address beneficiary, bytes calldata signature, address sendTo) external {
        Deposit storage deposit = close(erc20Claims[beneficiary], index);
        checkSignature(index, beneficiary, signature, sendTo);
        require(ERC20(deposit.token).transfer(sendTo, deposit.value), "Transfer failed");
        emit ERC20Claimed(beneficiary, sendTo, deposit.token, deposit.value);
    }

    function claimERC721(uint256 index, address beneficiary, bytes calldata signature, address sendTo) external {
        Deposit storage deposit = close(erc721Claims[beneficiary], index);
        checkSignature(index, beneficiary, signature, sendTo);
        Collectible(deposit.token).safeTransferFrom(address(this), sendTo, deposit.value);
        emit ERC721Claimed(beneficiary, sendTo, deposit.token, deposit.value);
    }

    function reclaimERC20(address beneficiary, uint256 index) external {
        Deposit storage deposit = close(erc20Claims[beneficiary], index);
        if (deposit.depositor != msg.sender) revert InvalidSender();
        require(ERC20(deposit.token).transfer(msg.sender, deposit.value), "Transfer failed");
        emit ERC20Reclaimed(beneficiary, msg.sender, deposit.token, deposit.value);
    }

    function reclaimERC721(address beneficiary, uint256 index) external {
        Deposit storage deposit = close(erc721Claims[beneficiary], index);
        if (deposit.depositor != msg.sender) revert InvalidSender();
        Collectible(deposit.token).transferFrom(address(this), msg.sender, deposit.value);
        emit ERC721Reclaimed(beneficiary, msg.sender, deposit.token, deposit.value);
    }

    function add(Deposit[] storage deposits, address token, uint256 value) private returns (uint256 index) {
        index = deposits.length;
        deposits.push(Deposit(token, msg.sender, value, false));
    }

    /// Before anything is paid, so that a token can't call back and be paid twice.
    function close(Deposit[] storage deposits, uint256 index) private returns (Deposit storage deposit) {
        if (index >= deposits.length) revert InvalidIndexOrBeneficiary();
        deposit = deposits[index];
        if (deposit.claimed) revert AlreadyClaimed();
        deposit.claimed = true;
    }

    /// The key signs who is paid, so whoever sees the signature can't turn it to themselves.
    function checkSignature(uint256 index, address beneficiary, bytes calldata signature, address sendTo) private pure {
        if (signature.length != 65) revert ECDSAInvalidSignatureLength(signature.length);
        bytes32 s = bytes32(signature[32:64]);
        if (uint256(s) > HIGHEST_S) revert ECDSAInvalidSignatureS(s);
        bytes32 message = keccak256(abi.encodePacked(beneficiary, sendTo, index));
        bytes32 digest = keccak256(abi.encodePacked("\x19Ethereum Signed Message:\n32", message));
        address signer = ecrecover(digest, uint8(signature[64]), bytes32(signature[:32]), s);
        if (signer == address(0)) revert ECDSAInvalidSignature();
        if (signer != beneficiary) revert InvalidSignature();
    }
}
