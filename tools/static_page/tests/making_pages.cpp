#include "tools/static_page/tests/making_pages.h"
#include "core/arabic/rtl_text.h"
#include "engine/ui/devices/hand.h"
#include "tools/static_page/elements/text_element_editor.h"
#include <fmt/format.h>

StaticPageEditor& MakingPages::Editor() { return *Seen("Menu").GetAbove<StaticPageEditor>(); }

std::string MakingPages::Rows()
{
    std::string rows;
    for (const Text* label : Seen("Hierarchy").GetAllBelow<Text>())
        rows += (rows.empty() ? "" : ", ") + label->GetText();
    return rows;
}

Object& MakingPages::Add(std::string_view kind)
{
    Do(fmt::format("tap Add{}\nwait 0.25", kind));
    return Editor().SelectedElement()->Owner();
}

TextElementEditor& MakingPages::AddText(std::string_view words)
{
    Object& text = Add("Text");
    Do("tap Edit");
    Hand::Type(words);
    Do("tap Apply\nwait 0.05");
    return *text.Get<TextElementEditor>();
}

void MakingPages::Select(const Object& element)
{
    Hand::Tap(Hand::Middle(element));
    Do("wait 0.25");
}

void MakingPages::DragTo(const Object& element, Point onPage)
{
    Hand::Drag(Hand::Middle(element), Hand::PlaceOf(*element.Parent(), onPage), 0.25f);
}

void MakingPages::Shortcut(std::string_view keys) { Do(fmt::format("key {}\nwait 0.55", keys)); }

void MakingPages::PickColour(std::string_view hex)
{
    Do("tap Colour/Control");
    Fill("Hex/Control", hex);
    Do("tap Apply");
}

RtlText& MakingPages::Unit(const TextElementEditor& text, int index)
{
    for (const Ref<FittedTextRow>& row : text.Element().Rows()) {
        if (size_t(index) < row->TxtsList.size())
            return *row->TxtsList[size_t(index)];
        index -= int(row->TxtsList.size());
    }
    throw std::runtime_error("the text is shorter");
}

/// Drags the two cursors to these units, which are letters or spaces. Each cursor is held by its knob, and makes a
/// small detour, because a very short movement wouldn't count as a drag.
void MakingPages::Choose(const TextElementEditor& text, int startUnit, int endUnit)
{
    for (const auto& [cursor, unit] : {std::pair{"start", startUnit}, {"end", endUnit}}) {
        const Point from = Hand::Middle(Seen(fmt::format("{}/Knob", cursor)));
        const Point way = Hand::Middle(Unit(text, unit).Owner()) - Hand::Middle(Seen(fmt::format("{}/Bar", cursor)));
        Hand::Press(from);
        Hand::MoveTo(from + Point{0, -40}, 0.05f);
        Hand::MoveTo(from + way, 0.05f);
        Hand::Release();
        Do("wait 0.05");
    }
}
