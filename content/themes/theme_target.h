#pragma once

/// A part of an activity that a theme may change, once.
template <class Value>
class ThemeTarget {
public:
    virtual ~ThemeTarget() = default;
    bool Applied() const { return _applied; }
    void Apply(const Value& value)
    {
        _applied = true;
        Take(value);
    }

private:
    virtual void Take(const Value& value) = 0;
    bool _applied = false;
};
