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
    void OnToggleChanged(); // bound to its toggle

private:
    void PopulateContents();

    Needed<Toggle> _toggle;
    std::vector<Ref<Text>> _titles, _subTitles; // two each: one shows if this tab is chosen, the other if not
    CategorySectionData _section;
    Ref<FreeplayContentsUI> _shelf;

    DESCRIBE(FreeplayContentFilter, Component, _toggle, _titles, _subTitles, OnToggleChanged)
};

/// An entry in the drop-down list above the shelf of letters. It shows the section for one group of letters.
class FreeplayContentFilterAlphabet final : public Component, public HearsClick {
public:
    using CategorySectionData = qirelora::content::freeplay::CategorySectionData;

    void SetData(const CategorySectionData& section, FreeplayContentsUI& shelf);
    void SetToggleOn();
    void OnToggleChanged(bool isOn); // bound to its toggle
    void HearClick(const PointerEvent&) override;

private:
    void PopulateContents();

    Needed<Toggle> _toggle;
    Needed<Text> _title;
    CategorySectionData _section;
    Ref<FreeplayContentsUI> _shelf;

    DESCRIBE(FreeplayContentFilterAlphabet, Component, _toggle, _title, OnToggleChanged)
};
