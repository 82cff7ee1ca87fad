#pragma once
#include "core/dates/dates.h"
#include "engine/core.h"
#include "engine/text/text.h"

/// One day of a calendar.
class CalendarDateItem final : public Component {
public:
    static inline Function<void(std::string_view)> OnClickAction; // the calendar that was filled last
    void OnDateItemClick();

    DESCRIBE(CalendarDateItem, Component, OnDateItemClick)
};

/// A month to choose a day from: six weeks that begin on Sunday. Its first cell is the template of the others.
class CalendarController final : public Component {
public:
    using Callback = Function<void(const DateTime& month, std::string_view day)>; // "3/7/2024"

    void Initiazlize(const DateTime& date);
    void YearPrev() { Move(-12); }
    void YearNext() { Move(12); }
    void MonthPrev() { Move(-1); }
    void MonthNext() { Move(1); }
    void ShowCalendar(Text& target);
    void ShowCalendar(Callback callback);
    void OnDateItemClick(std::string_view day);
    static int GetDays(int weekday) { return weekday >= 0 && weekday <= 6 ? weekday : 0; }

private:
    void OnStart() override; // with this month, if nobody named another
    void OnDestroy() override;
    void Move(int months);
    void Fill();
    Ref<Object> _calendarPanel;
    Ref<Text> _yearNumText, _monthNumText;
    Ref<Object> _item;
    std::vector<Ref<Object>> _dateItems;
    Ref<Text> _target;
    DateTime _dateTime;
    Callback _callback;

    DESCRIBE(CalendarController, Component, _calendarPanel, _yearNumText, _monthNumText, _item, YearPrev, YearNext,
             MonthPrev, MonthNext)
};
