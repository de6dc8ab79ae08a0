// SPDX-License-Identifier: MIT
pragma solidity ^0.8.28;

/// What Optimism and Base charge for writing a transaction to Ethereum. The real ones compress it first.
contract GasPriceOracle {
    uint256 private feePerByte;

    /// The transaction is not signed yet: 68 bytes are counted for that.
    function getL1Fee(bytes calldata transaction) external view returns (uint256) {
        return (transaction.length + 68) * feePerByte;
    }
}
