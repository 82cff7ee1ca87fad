#pragma once
#include "engine/scene/describe.h"
#include <algorithm>
#include <utility>

namespace engine {

/// Values by name, in the order they were added: a JSON object whose members are not known beforehand.
template <class T>
class TextMap {
public:
    struct Entry {
        std::string _key;
        T _value{};
        DESCRIBE_RECORD(Entry, _key, _value)
    };

    size_t Count() const { return _entries.size(); }
    bool IsEmpty() const { return _entries.empty(); }
    const T* Find(std::string_view key) const
    {
        const size_t at = Place(key);
        return at < _sorted.size() && Key(at) == key ? &_entries[_sorted[at]]._value : nullptr;
    }
    T* Find(std::string_view key) { return const_cast<T*>(std::as_const(*this).Find(key)); }
    bool Has(std::string_view key) const { return Find(key); }

    /// Adds the key at the end if it is new.
    T& operator[](std::string_view key)
    {
        const size_t at = Place(key);
        if (at == _sorted.size() || Key(at) != key) {
            _sorted.insert(_sorted.begin() + at, uint32_t(_entries.size()));
            _entries.push_back({std::string(key), T()});
        }
        return _entries[_sorted[at]]._value;
    }
    bool Remove(std::string_view key)
    {
        const T* found = Find(key);
        if (!found)
            return false;
        std::erase_if(_entries, [found](const Entry& e) { return &e._value == found; });
        _sorted.clear();
        return true;
    }
    void Clear() { _entries.clear(), _sorted.clear(); }

    auto begin() const { return _entries.begin(); }
    auto end() const { return _entries.end(); }

private:
    friend KindMaker<TextMap>;
    std::string_view Key(size_t at) const { return _entries[_sorted[at]]._key; }

    /// The key's index in _sorted, or where it would be inserted.
    size_t Place(std::string_view key) const
    {
        if (_sorted.size() != _entries.size()) {
            _sorted.resize(_entries.size());
            for (uint32_t i = 0; i < _sorted.size(); ++i)
                _sorted[i] = i;
            // Of two entries with the same key the later one counts: it is sorted first, and so found first.
            std::sort(_sorted.begin(), _sorted.end(), [this](uint32_t a, uint32_t b) {
                const int order = _entries[a]._key.compare(_entries[b]._key);
                return order ? order < 0 : a > b;
            });
        }
        const auto isLess = [this](uint32_t entry, std::string_view k) { return _entries[entry]._key < k; };
        return std::lower_bound(_sorted.begin(), _sorted.end(), key, isLess) - _sorted.begin();
    }

    std::vector<Entry> _entries;
    /// Indexes in _entries, sorted by key. If there aren't as many indexes as entries, Place() sorts them anew.
    mutable std::vector<uint32_t> _sorted;
};

template <class T>
struct KindMaker<TextMap<T>> {
    using Entry = typename TextMap<T>::Entry;
    static void* Resize(void* map, size_t count)
    {
        auto& self = *static_cast<TextMap<T>*>(map);
        self._sorted.clear();
        self._entries.resize(count);
        return self._entries.data();
    }
    static size_t Count(const void* map) { return static_cast<const TextMap<T>*>(map)->Count(); }
    static constexpr Kind Make()
    {
        return {Sort::List, false, sizeof(TextMap<T>), "map", &KindOf<Entry>, &Resize, &Count};
    }
};

}
