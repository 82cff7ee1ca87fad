#include "core/calendar/calendar_controller.h"

COMPONENT(CalendarDateItem);
COMPONENT(CalendarController);

static constexpr int CellCount = 42;
static constexpr Point CellStep{31, -25};

static std::string TextOf(const Object& cell)
{
    const Text* text = cell.Child(0).Get<Text>();
    return text ? text->GetText() : "";
}

void CalendarDateItem::OnDateItemClick()
{
    if (OnClickAction && Owner().Child(0).IsOn())
        OnClickAction(TextOf(Owner()));
}

// ---- one month ----

void CalendarController::Initiazlize(const DateTime& date)
{
    for (size_t i = 1; i < _dateItems.size(); ++i)
        if (_dateItems[i])
            _dateItems[i]->Destroy();
    _dateItems = {_item};
    const Point3 first = _item->Position();
    for (int i = 1; i < CellCount; ++i) {
        Object& cell = Copy(*_item, _item->Parent());
        cell._name = std::string_view("Item" + std::to_string(i + 1));
        cell.SetPosition({first._x + CellStep._x * float(i % 7), first._y + CellStep._y * float(i / 7), first._z});
        _dateItems.push_back(&cell);
    }
    _dateTime = date;
    Fill();
    CalendarDateItem::OnClickAction = While(this, [this](std::string_view day) { OnDateItemClick(day); });
}

void CalendarController::OnStart()
{
    if (_dateItems.empty())
        Initiazlize(DateTime::Now());
}

void CalendarController::OnDestroy() { CalendarDateItem::OnClickAction = nullptr; }

void CalendarController::Move(int months)
{
    const int month = _dateTime._year * 12 + _dateTime._month - 1 + months;
    _dateTime._year = month / 12;
    _dateTime._month = month % 12 + 1;
    _dateTime._day = std::min(_dateTime._day, DaysOfMonth(_dateTime._year, _dateTime._month));
    Fill();
}

void CalendarController::Fill()
{
    const int first = GetDays(WeekdayOf({_dateTime._year, _dateTime._month, 1}));
    const int days = DaysOfMonth(_dateTime._year, _dateTime._month);
    for (int i = 0; i < int(_dateItems.size()); ++i) {
        Object& label = _dateItems[i]->Child(0);
        const int day = i - first + 1;
        label.SetShown(day >= 1 && day <= days);
        if (Text* text = label.Get<Text>(); text && label.IsOn())
            text->SetNumber(day);
    }
    _yearNumText->SetNumber(_dateTime._year);
    _monthNumText->SetNumber(_dateTime._month);
}

// ---- choosing ----

void CalendarController::ShowCalendar(Text& target)
{
    _target = &target;
    _calendarPanel->Show();
    _calendarPanel->SetWorldPosition({965, 475, 0});
}

void CalendarController::ShowCalendar(Callback callback)
{
    _callback = std::move(callback);
    _calendarPanel->Show();
}

void CalendarController::OnDateItemClick(std::string_view day)
{
    const std::string text = _monthNumText->GetText() + "/" + std::string(day) + "/" + _yearNumText->GetText();
    if (_callback)
        _callback(_dateTime, text);
    _calendarPanel->Hide();
}
