#include "home/free_play/freeplay_content_filter.h"
#include "engine/text/text.h"
#include "engine/ui/toggle.h"
#include "home/free_play/freeplay_categories_ui.h"
#include "home/free_play/freeplay_contents_ui.h"

COMPONENT(FreeplayContentFilter);
COMPONENT(FreeplayContentFilterAlphabet);

static int NumberOf(const Object& filter) { return std::atoi(std::string(filter.NameText()).c_str()); }

// ---- a tab ----

void FreeplayContentFilter::SetData(const CategorySectionData& section, FreeplayContentsUI& shelf)
{
    _section = section;
    _shelf = &shelf;
    _toggle->SetGroup(Owner().GetAbove<ToggleGroup>());
    for (const Ref<Text>& title : _titles)
        title->SetText(section._title);
    for (const Ref<Text>& subTitle : _subTitles) {
        subTitle->SetText(section._subTitle);
        subTitle->SetShown(!section._subTitle.empty());
    }
}

void FreeplayContentFilter::SetToggleOn() { _toggle->Set(true); }

void FreeplayContentFilter::OnToggleChanged()
{
    if (_toggle->Value())
        PopulateContents();
}

void FreeplayContentFilter::PopulateContents()
{
    FreeplayCategoriesUI::_userSelectedAgeGroup = NumberOf(Owner());
    _shelf->ShowSection(_section);
}

// ---- a group of letters ----

void FreeplayContentFilterAlphabet::SetData(const CategorySectionData& section, FreeplayContentsUI& shelf)
{
    _section = section;
    _shelf = &shelf;
    _toggle->SetGroup(Owner().GetAbove<ToggleGroup>());
    _title->SetText(section._title);
}

void FreeplayContentFilterAlphabet::SetToggleOn() { _toggle->Set(true); }

void FreeplayContentFilterAlphabet::OnToggleChanged(bool isOn)
{
    if (isOn)
        PopulateContents();
}

void FreeplayContentFilterAlphabet::PopulateContents()
{
    FreeplayCategoriesUI::_userSelectedAlphabetGroup = NumberOf(Owner());
    _shelf->ShowLetters(_section);
}

/// Closes the drop-down list, even if the child taps the group that is already chosen.
void FreeplayContentFilterAlphabet::HearClick(const PointerEvent&)
{
    if (!_section._contents.empty())
        _shelf->OnDisableDropDownMenu();
}
