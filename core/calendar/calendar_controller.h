#pragma once
#include "core/dates/dates.h"
#include "engine/core.h"
#include "engine/text/text.h"

/// One day of a calendar.
class CalendarDateItem final : public Component {
public:
    static inline Function<void(std::string_view)> OnClickAction; // set by the last calendar that was initialised
    void OnDateItemClick();

    DESCRIBE(CalendarDateItem, Component, OnDateItemClick)
};

/// Shows the days of a month and lets the user choose a day. There are always six rows of seven cells, and each row
/// begins with Sunday. `_item` is the first cell. All other cells are copies of `_item`.
class CalendarController final : public Component {
public:
    using Callback = Function<void(const DateTime& month, std::string_view day)>; // `day`: "3/7/2024" for 7 March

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
    void OnStart() override; // shows the present month if none has been set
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
