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

/// A tab above a shelf. Its object is named after its section's number.
class FreeplayContentFilter final : public Component {
public:
    using CategorySectionData = qirelora::content::freeplay::CategorySectionData;

    void SetData(const CategorySectionData& section, FreeplayContentsUI& shelf);
    void SetToggleOn();
    void OnToggleChanged(); // bound to its toggle

private:
    void PopulateContents();

    Needed<Toggle> _toggle;
    std::vector<Ref<Text>> _titles, _subTitles; // two each: one shows while the tab is chosen, one while it is not
    CategorySectionData _section;
    Ref<FreeplayContentsUI> _shelf;

    DESCRIBE(FreeplayContentFilter, Component, _toggle, _titles, _subTitles, OnToggleChanged)
};

/// A group of letters in the list that opens above their shelf.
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
