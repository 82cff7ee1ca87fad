#pragma once

/// Base of the parts of an activity that a theme can change. A theme changes each part only once.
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
