#include "core/calendar/calendar_controller.h"
#include "core/calendar/downdrop_util.h"
#include "engine/scene/data.h"
#include "engine/scene/world.h"
#include <gtest/gtest.h>

/// The first and the last cell that show a day, such as "6..36".
static std::string Days(const Object& calendar)
{
    int first = -1, last = -1;
    const Object& days = *calendar.Find("Days");
    for (int i = 0; i < int(days.ChildCount()); ++i)
        if (days.Child(i).Child(0).IsOn()) {
            first = first < 0 ? i : first;
            last = i;
        }
    return std::to_string(first) + ".." + std::to_string(last);
}

TEST(Calendar, AMonthToChooseFrom)
{
    Object& object = Copy(*Packed("core/calendar/Calendar"), nullptr);
    CalendarController& calendar = *object.Get<CalendarController>();
    calendar.Initiazlize({2023, 7, 31}); // begins on a Saturday
    EXPECT_EQ(Days(object), "6..36");
    calendar.MonthPrev();
    EXPECT_EQ(Days(object), "4..33");
    calendar.YearNext();
    calendar.MonthPrev();
    calendar.MonthPrev();
    calendar.MonthPrev();
    EXPECT_EQ(Days(object), "5..35"); // March 2024

    std::string chosen;
    calendar.ShowCalendar([&](const DateTime& month, std::string_view day) {
        EXPECT_EQ(month._month, 3);
        chosen = day;
    });
    object.Find("Days")->Child(11).Get<CalendarDateItem>()->OnDateItemClick();
    EXPECT_EQ(chosen, "3/7/2024");
    EXPECT_FALSE(object.IsShown());

    calendar.YearPrev();
    calendar.MonthNext();
    EXPECT_EQ(Days(object), "6..35"); // April 2023
    calendar.ShowCalendar(*object.GetBelow<Text>(Hidden::Too));
    EXPECT_TRUE(object.IsShown());
    object.Destroy();
    World::Frame(0.1);
    EXPECT_FALSE(CalendarDateItem::OnClickAction);
}

TEST(Calendar, ListsOfNumbers)
{
    Object& object = Make("Years", nullptr);
    DropDown& list = object.Add<DropDown>();
    DowndropUtil& filler = object.Add<DowndropUtil>();
    filler.GenerateYear(2024);
    EXPECT_EQ(list.Choices().size(), 11u);
    EXPECT_EQ(list.Choices()[10]._text, "2014");
    filler.GenerateDates(28);
    EXPECT_EQ(list.Choices()[27]._text, "28");
    EXPECT_EQ(list.Chosen(), 0);
    object.Destroy();
}
