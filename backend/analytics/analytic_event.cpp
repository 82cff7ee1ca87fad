#include "backend/analytics/analytic_event.h"
#include <algorithm>

AnalyticParamGroup& AnalyticParamGroup::Add(std::string_view key, std::string_view value)
{
    _paramList.push_back({key, std::string(value)});
    return *this;
}

AnalyticParamGroup& AnalyticParamGroup::Add(const AnalyticChoice& choice, std::string_view value)
{
    _isValid = _isValid && std::ranges::count(choice._values, value);
    return Add(choice._keyParam, value);
}

std::string AnalyticParamGroup::Line() const
{
    std::string text(_eventName);
    for (const AnalyticParam& param : _paramList)
        text.append(&param == &_paramList[0] ? ": " : ", ").append(param._keyParam).append(" = ").append(param._value);
    return text;
}

std::string AnalyticParamGroup::ToString() const
{
    std::string text = "Event Details :\n\tEvent Name : " + std::string(_eventName) + "\n";
    text += _paramList.empty() ? "\tParameters Empty" : "\tParameters Details :\n";
    for (const AnalyticParam& param : _paramList)
        text.append("\t\tParameter : ")
            .append(param._keyParam)
            .append("\n\t\tValue : ")
            .append(param._value)
            .append("\n");
    return text;
}
