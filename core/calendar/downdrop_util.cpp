#include "core/calendar/downdrop_util.h"

COMPONENT(DowndropUtil);

static std::vector<Choice> Numbers(int first, int step, int count)
{
    std::vector<Choice> choices;
    for (int i = 0; i < count; ++i)
        choices.push_back({std::to_string(first + i * step), {}});
    return choices;
}

void DowndropUtil::GenerateDates(int lastDay)
{
    _downDrop->SetChoices(Numbers(1, 1, lastDay));
    _downDrop->Set(0);
}

void DowndropUtil::GenerateYear(int thisYear)
{
    _downDrop->SetChoices(Numbers(thisYear, -1, 11));
    _downDrop->Set(0);
}
