// SPDX-License-Identifier: MIT
pragma solidity ^0.8.28;

import {Exchange} from "./Exchange.sol";
import {ERC20} from "./Token.sol";

/// Takes one token for shares whose price grows, and pays a reward in another for every full hour.
/// Both come out of its own stock, and anybody may turn its clock: only for test money.
contract Pool {
    event Transfer(address indexed from, address indexed to, uint256 value);

    uint256 private constant ONE = 1e27;
    uint8 public constant decimals = 18;

    ERC20 public asset;
    ERC20 public rewardToken;
    Exchange public exchange;
    /// What the asset's smallest unit is in 18 decimals.
    uint256 public unit;
    /// When a share was worth one of the asset.
    uint256 public openedAt;
    /// By how much a share's price is multiplied every second, in 27 decimals.
    uint256 public growth;
    /// Units of the reward token for a whole share and an hour.
    uint256 public rewardRate;
    /// Seconds by which its clock is ahead.
    uint256 public skipped;

    uint256 public totalSupply;
    mapping(address => uint256) public balanceOf;
    /// What was paid for the shares that an owner holds.
    mapping(address => uint256) private paid;
    mapping(address => uint256) private rewardsDue;
    mapping(address => uint256) private countedAt;

    function deposit(uint256 assets, address owner) external {
        asset.transferFrom(msg.sender, address(this), assets);
        _mint(owner, assets);
    }

    /// The zero address sells the native coin.
    function swapAndDeposit(address sell, uint256 sellAmount, uint256 assets) external payable {
        if (sell != address(0)) {
            ERC20(sell).transferFrom(msg.sender, address(this), sellAmount);
            ERC20(sell).approve(address(exchange), sellAmount);
        }
        exchange.swap{value: msg.value}(sell, sellAmount, address(asset), assets);
        _mint(msg.sender, assets);
    }

    function withdraw(uint256 shares) external {
        uint256 held = balanceOf[msg.sender];
        require(shares > 0 && shares <= held, "Not that many shares");
        _countRewards(msg.sender);
        paid[msg.sender] -= (paid[msg.sender] * shares) / held;
        balanceOf[msg.sender] = held - shares;
        totalSupply -= shares;
        emit Transfer(msg.sender, address(0), shares);
        asset.transfer(msg.sender, ((shares * _price(block.timestamp)) / ONE + unit / 2) / unit);
    }

    function claim() external {
        _countRewards(msg.sender);
        uint256 due = rewardsDue[msg.sender];
        require(due > 0, "Nothing to claim");
        rewardsDue[msg.sender] = 0;
        rewardToken.transfer(msg.sender, due);
    }

    function grant(address owner, uint256 reward) external {
        rewardsDue[owner] += reward;
    }

    function skip(uint256 time) external {
        skipped += time;
    }

    /// Takes the time, since the last block of a quiet chain is old.
    function read(address owner, uint256 time)
        external
        view
        returns (uint256 price, uint256 supply, uint256 shares, uint256 cost, uint256 rewards)
    {
        return (_price(time), totalSupply, balanceOf[owner], paid[owner], _rewards(owner, time));
    }

    function _mint(address owner, uint256 assets) private {
        uint256 shares = (assets * unit * ONE) / _price(block.timestamp);
        require(shares > 0, "Nothing to deposit");
        _countRewards(owner);
        paid[owner] += assets;
        balanceOf[owner] += shares;
        totalSupply += shares;
        emit Transfer(address(0), owner, shares);
    }

    function _countRewards(address owner) private {
        rewardsDue[owner] = _rewards(owner, block.timestamp);
        countedAt[owner] = block.timestamp + skipped;
    }

    function _rewards(address owner, uint256 time) private view returns (uint256) {
        uint256 clock = time + skipped;
        uint256 fullHours = clock > countedAt[owner] ? (clock - countedAt[owner]) / 1 hours : 0;
        return rewardsDue[owner] + (balanceOf[owner] * rewardRate * fullHours) / 1e18;
    }

    /// The growth to the power of the pool's age, by squaring.
    function _price(uint256 time) private view returns (uint256 price) {
        price = ONE;
        uint256 factor = growth;
        for (uint256 age = time + skipped - openedAt; age > 0; age /= 2) {
            if (age % 2 == 1) price = (price * factor) / ONE;
            factor = (factor * factor) / ONE;
        }
    }
}
