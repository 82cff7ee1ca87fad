#pragma once
#include <cstdio>
#include <string>
#include <vector>

/// Tells a long test how much it has to do. "all" means everything, and "3/8" means the third of eight parts. Any other
/// text is the name of something to test.
class Share {
public:
    explicit Share(const std::string& which)
        : _isShare(which == "all" || (std::sscanf(which.c_str(), "%d/%d", &_number, &_of) == 2 && _of > 0))
    {}
    explicit operator bool() const { return _isShare; } // false for a name
    /// Whether the entry with this number belongs to the share. Entries are counted from 0.
    bool Has(int number) const { return _isShare && number % _of == _number - 1; }
    /// Removes everything outside this share from the list. For a name the list stays whole.
    template <class List>
    void Deal(List& all) const
    {
        int number = 0;
        std::erase_if(all, [&](const auto&) { return _isShare && !Has(number++); });
    }

private:
    int _number = 1, _of = 1;
    bool _isShare;
};
