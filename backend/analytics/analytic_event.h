#pragma once
#include "backend/analytics/analytic_param.h"
#include <vector>

/// A parameter and the values that it accepts.
struct AnalyticChoice {
    std::string_view _keyParam;
    std::vector<std::string_view> _values;
};

/// One event for the app makers' statistics.
class AnalyticParamGroup {
public:
    explicit AnalyticParamGroup(std::string_view eventName) : _eventName(eventName) {}
    AnalyticParamGroup& Add(std::string_view key, std::string_view value);
    AnalyticParamGroup& Add(const AnalyticChoice& choice, std::string_view value); // also updates _isValid
    std::string Line() const;                                                      // all of it in one line
    std::string ToString() const;                                                  // all of it in several lines

    const std::string_view _eventName;
    std::vector<AnalyticParam> _paramList;
    bool _isValid = true; // false if a choice doesn't accept its value; then the event isn't reported
};

class AnalyticEventListener {
public:
    virtual ~AnalyticEventListener() = default;
    virtual void ReportEvent(const AnalyticParamGroup& event, const std::vector<AnalyticParam>& userProperties) = 0;
};
