// SPDX-License-Identifier: MIT
pragma solidity ^0.8.28;

interface Tradable {
    function transfer(address to, uint256 value) external returns (bool);
    function transferFrom(address from, address to, uint256 value) external returns (bool);
}

/// Trades out of its own stock, at whatever terms the call names: only for test money.
/// The zero address stands for the native coin.
contract Exchange {
    /// While it is closed, every trade reverts.
    bool public isClosed;

    function setClosed(bool closed) external {
        isClosed = closed;
    }

    function swap(address sell, uint256 sellAmount, address buy, uint256 buyAmount) external payable {
        _take(sell, sellAmount, 0);
        _give(buy, msg.sender, buyAmount);
    }

    /// The first half of a swap across networks. Its other arguments are the order that the service pays out.
    function bridge(address sell, uint256 sellAmount, uint256 fee, string calldata buyTokenId, uint256 buyAmount)
        external
        payable
    {
        require(bytes(buyTokenId).length > 0 && buyAmount > 0, "Nothing to pay out");
        _take(sell, sellAmount, fee);
    }

    /// The second half.
    function payOut(address buy, address to, uint256 buyAmount) external {
        _give(buy, to, buyAmount);
    }

    function _take(address token, uint256 amount, uint256 fee) private {
        require(!isClosed, "The exchange is closed");
        require(msg.value == fee + (token == address(0) ? amount : 0), "Wrong value");
        if (token != address(0)) {
            require(Tradable(token).transferFrom(msg.sender, address(this), amount), "Not paid");
        }
    }

    function _give(address token, address to, uint256 amount) private {
        if (token == address(0)) {
            (bool done, ) = to.call{value: amount}("");
            require(done, "Not delivered");
        } else {
            require(Tradable(token).transfer(to, amount), "Not delivered");
        }
    }
}
