// SPDX-License-Identifier: MIT
pragma solidity ^0.8.28;

/// What every token here can do. How balances are kept is up to each kind.
abstract contract ERC20 {
    event Transfer(address indexed from, address indexed to, uint256 value);
    event Approval(address indexed owner, address indexed spender, uint256 value);

    mapping(address => mapping(address => uint256)) public allowance;

    function _move(address from, address to, uint256 value) internal virtual;

    function transfer(address to, uint256 value) external returns (bool) {
        _move(msg.sender, to, value);
        emit Transfer(msg.sender, to, value);
        return true;
    }

    function transferFrom(address from, address to, uint256 value) external returns (bool) {
        uint256 allowed = allowance[from][msg.sender];
        require(allowed >= value, "ERC20: insufficient allowance");
        if (allowed != type(uint256).max) {
            allowance[from][msg.sender] = allowed - value;
        }
        _move(from, to, value);
        emit Transfer(from, to, value);
        return true;
    }

    function approve(address spender, uint256 value) public virtual returns (bool) {
        allowance[msg.sender][spender] = value;
        emit Approval(msg.sender, spender, value);
        return true;
    }
}

/// An ordinary token. It has no constructor: genesis.ts writes the code and the storage below into a new chain.
contract Token is ERC20 {
    string public name;
    string public symbol;
    uint8 public decimals;
    uint256 public totalSupply;
    mapping(address => uint256) public balanceOf;

    function _move(address from, address to, uint256 value) internal override {
        require(balanceOf[from] >= value, "ERC20: transfer amount exceeds balance");
        balanceOf[from] -= value;
        balanceOf[to] += value;
    }
}

/// USDT on Ethereum: an allowance that isn't zero can only become zero.
contract Tether is Token {
    function approve(address spender, uint256 value) public override returns (bool) {
        require(value == 0 || allowance[msg.sender][spender] == 0);
        return super.approve(spender, value);
    }
}

/// CELO as a token: the same money as the native balance, moved by the chain's own transfer function.
contract CeloToken is ERC20 {
    string public constant name = "Celo native asset";
    string public constant symbol = "CELO";
    uint8 public constant decimals = 18;
    uint256 public constant totalSupply = 1_000_000_000 ether;
    address private constant NATIVE_TRANSFER = address(0xfd);

    function balanceOf(address owner) external view returns (uint256) {
        return owner.balance;
    }

    function _move(address from, address to, uint256 value) internal override {
        require(from.balance >= value, "transfer value exceeded balance of sender");
        (bool done, ) = NATIVE_TRANSFER.call(abi.encode(from, to, value));
        require(done, "CELO transfer failed");
    }
}
