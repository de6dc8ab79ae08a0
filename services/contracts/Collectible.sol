// SPDX-License-Identifier: MIT
pragma solidity ^0.8.28;

/// The part of ERC-721 that a wallet sees: owners and transfers. Anybody may mint.
contract Collectible {
    uint256 public totalSupply;
    mapping(uint256 => address) public ownerOf;
    mapping(address => uint256) public balanceOf;

    event Transfer(address indexed from, address indexed to, uint256 indexed tokenId);

    function mint(address to) external {
        move(address(0), to, ++totalSupply);
    }

    function transferFrom(address from, address to, uint256 tokenId) external {
        require(msg.sender == from && ownerOf[tokenId] == from, "Not the owner");
        balanceOf[from] -= 1;
        move(from, to, tokenId);
    }

    function move(address from, address to, uint256 tokenId) private {
        require(to != address(0), "No recipient");
        ownerOf[tokenId] = to;
        balanceOf[to] += 1;
        emit Transfer(from, to, tokenId);
    }
}
