#pragma once
#include <cstdint>
#include <optional>

/// A variable that is reset when the number returned by `Turn` changes. If `Turn` counts the children who have signed
/// out, for example, no child gets the previous child's value. `First` is the value after a reset.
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
