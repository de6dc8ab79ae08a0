// SPDX-License-Identifier: MIT
pragma solidity ^0.8.28;

interface IToken {
    function balanceOf(address owner) external view returns (uint256);
}

/// The least that a unit of gas costs, in each currency that pays for gas.
contract GasPriceMinimum {
    mapping(address => uint256) public getGasPriceMinimum;
}

/// Lets a token with fewer than 18 decimals pay for gas, whose price would be lost in rounding otherwise.
contract FeeCurrencyAdapter {
    address public adaptedToken;
    uint256 private unit;
    uint8 public constant decimals = 18;

    function balanceOf(address owner) external view returns (uint256) {
        return IToken(adaptedToken).balanceOf(owner) * unit;
    }
}
