#pragma once
#include <cstdint>
#include <optional>

/// A variable that is reset to `First` after certain events, for example whenever a child has signed out. `Turn` is a
/// function that counts these events.
template <class T, uint32_t (*Turn)(), auto... First>
class BeginsAnew {
public:
    T& operator*()
    {
        if (!_value || _turn != Turn())
            _value.emplace(First...);
        _turn = Turn();
        return *_value;
    }
    T* operator->() { return &**this; }

private:
    std::optional<T> _value;
    uint32_t _turn = 0;
};
