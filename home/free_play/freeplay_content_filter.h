#pragma once
#include "backend/records/free_play.h"
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"

namespace engine {
class Text;
class Toggle;
}
class FreeplayContentsUI;

/// A tab above a shelf of the library. Each tab stands for one section of the shelf, and a tap on the tab shows that
/// section. The tab's object has the section's index as its name, so that the shelf can find the tab again.
class FreeplayContentFilter final : public Component {
public:
    using CategorySectionData = qirelora::content::freeplay::CategorySectionData;

    void SetData(const CategorySectionData& section, FreeplayContentsUI& shelf);
    void SetToggleOn();
    void OnToggleChanged(); // the toggle calls this when it changes

private:
    void PopulateContents();

    Needed<Toggle> _toggle;
    // Each of these has two texts: the first is visible while the tab is chosen, the second while it isn't.
    std::vector<Ref<Text>> _titles, _subTitles;
    CategorySectionData _section;
    Ref<FreeplayContentsUI> _shelf;

    DESCRIBE(FreeplayContentFilter, Component, _toggle, _titles, _subTitles, OnToggleChanged)
};

/// An entry in the drop-down list above the shelf of letters. Each entry stands for one group of letters, and a tap on
/// the entry shows the contents for these letters.
class FreeplayContentFilterAlphabet final : public Component, public HearsClick {
public:
    using CategorySectionData = qirelora::content::freeplay::CategorySectionData;

    void SetData(const CategorySectionData& section, FreeplayContentsUI& shelf);
    void SetToggleOn();
    void OnToggleChanged(bool isOn); // the toggle calls this when it changes
    void HearClick(const PointerEvent&) override;

private:
    void PopulateContents();

    Needed<Toggle> _toggle;
    Needed<Text> _title;
    CategorySectionData _section;
    Ref<FreeplayContentsUI> _shelf;

    DESCRIBE(FreeplayContentFilterAlphabet, Component, _toggle, _title, OnToggleChanged)
};
