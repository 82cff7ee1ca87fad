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
    AnalyticParamGroup& Add(const AnalyticChoice& choice, std::string_view value); // an unknown value voids the event
    std::string Line() const;                                                      // for a log
    std::string ToString() const;                                                  // over several lines

    const std::string_view _eventName;
    std::vector<AnalyticParam> _paramList;
    bool _isSound = true;
};

class AnalyticEventListener {
public:
    virtual ~AnalyticEventListener() = default;
    virtual void ReportEvent(const AnalyticParamGroup& event, const std::vector<AnalyticParam>& userProperties) = 0;
};
