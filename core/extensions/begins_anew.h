#pragma once
#include <cstdint>
#include <optional>

/// A value that resets itself to `First` when `Turn` returns another number than at the last access. ThisChild, for
/// example, is a BeginsAnew whose `Turn` counts how often children have signed out.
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
