#pragma once
#include "backend/analytics/analytic_param.h"
#include <vector>

/// A parameter and the values that it accepts.
struct AnalyticChoice {
    std::string_view _keyParam;
    std::vector<std::string_view> _values;
};

/// One event that is reported to the statistics of the app's makers.
class AnalyticParamGroup {
public:
    explicit AnalyticParamGroup(std::string_view eventName) : _eventName(eventName) {}
    AnalyticParamGroup& Add(std::string_view key, std::string_view value);
    /// Like the function above, but sets _isValid to false if `choice` doesn't accept the value.
    AnalyticParamGroup& Add(const AnalyticChoice& choice, std::string_view value);
    std::string Line() const;     // the whole event in one line
    std::string ToString() const; // the whole event in several lines

    const std::string_view _eventName;
    std::vector<AnalyticParam> _paramList;
    bool _isValid = true; // false: a parameter got a value that it doesn't accept, so the event isn't reported
};

class AnalyticEventListener {
public:
    virtual ~AnalyticEventListener() = default;
    virtual void ReportEvent(const AnalyticParamGroup& event, const std::vector<AnalyticParam>& userProperties) = 0;
};
