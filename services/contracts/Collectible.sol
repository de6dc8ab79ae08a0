// SPDX-License-Identifier: MIT
pragma solidity ^0.8.28;

interface CollectibleReceiver {
    function onERC721Received(address operator, address from, uint256 tokenId, bytes calldata data)
        external
        returns (bytes4);
}

/// An ERC-721 collection with metadata. Anybody may mint; the ids count from 1.
contract Collectible {
    uint256 public totalSupply;
    mapping(uint256 => address) private owners;
    mapping(address => uint256) private balances;
    mapping(uint256 => address) private approvals;
    mapping(address => mapping(address => bool)) public isApprovedForAll;
    string public name;
    string public symbol;
    string private baseURI;

    event Transfer(address indexed from, address indexed to, uint256 indexed tokenId);
    event Approval(address indexed owner, address indexed approved, uint256 indexed tokenId);
    event ApprovalForAll(address indexed owner, address indexed operator, bool approved);

    /// ERC-165, ERC-721 and its metadata.
    function supportsInterface(bytes4 id) external pure returns (bool) {
        return id == 0x01ffc9a7 || id == 0x80ac58cd || id == 0x5b5e139f;
    }

    function balanceOf(address owner) external view returns (uint256) {
        require(owner != address(0), "No owner");
        return balances[owner];
    }

    function ownerOf(uint256 tokenId) public view returns (address owner) {
        owner = owners[tokenId];
        require(owner != address(0), "No such token");
    }

    function getApproved(uint256 tokenId) external view returns (address) {
        ownerOf(tokenId);
        return approvals[tokenId];
    }

    function tokenURI(uint256 tokenId) external view returns (string memory) {
        ownerOf(tokenId);
        bytes memory digits;
        for (uint256 rest = tokenId; rest > 0; rest /= 10) {
            digits = bytes.concat(bytes1(uint8(48 + (rest % 10))), digits);
        }
        return string.concat(baseURI, string(digits));
    }

    /// @param base Where the metadata of all tokens is from now on: the local services may change their port.
    function mint(address to, string calldata base) external {
        baseURI = base;
        give(address(0), to, ++totalSupply);
    }

    function approve(address approved, uint256 tokenId) external {
        address owner = ownerOf(tokenId);
        require(actsFor(owner), "Not allowed");
        approvals[tokenId] = approved;
        emit Approval(owner, approved, tokenId);
    }

    function setApprovalForAll(address operator, bool approved) external {
        isApprovedForAll[msg.sender][operator] = approved;
        emit ApprovalForAll(msg.sender, operator, approved);
    }

    function transferFrom(address from, address to, uint256 tokenId) public {
        require(ownerOf(tokenId) == from, "Not the owner");
        require(actsFor(from) || approvals[tokenId] == msg.sender, "Not allowed");
        delete approvals[tokenId];
        balances[from] -= 1;
        give(from, to, tokenId);
    }

    function safeTransferFrom(address from, address to, uint256 tokenId) external {
        safeTransferFrom(from, to, tokenId, "");
    }

    function safeTransferFrom(address from, address to, uint256 tokenId, bytes memory data) public {
        transferFrom(from, to, tokenId);
        if (to.code.length == 0) return;
        bytes4 answer = CollectibleReceiver(to).onERC721Received(msg.sender, from, tokenId, data);
        require(answer == CollectibleReceiver.onERC721Received.selector, "Not accepted");
    }

    function actsFor(address owner) private view returns (bool) {
        return msg.sender == owner || isApprovedForAll[owner][msg.sender];
    }

    function give(address from, address to, uint256 tokenId) private {
        require(to != address(0), "No recipient");
        owners[tokenId] = to;
        balances[to] += 1;
        emit Transfer(from, to, tokenId);
    }
}
