#pragma once
#include "backend/records/free_play.h"
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"

namespace engine {
class Text;
}
class AppHeaderNew;
class FreeplayContentFilter;
class FreeplayContentFilterAlphabet;
class FreeplayContentListAdapter;

/// One shelf of the library. The shelf of books has tabs for the child's age. The shelf of letters has a drop-down list
/// of letter groups.
class FreeplayContentsUI final : public Component {
public:
    using Category = qirelora::content::freeplay::Category;
    using CategorySectionData = qirelora::content::freeplay::CategorySectionData;

    void PopulateContents(const Category* category);
    void ShowSection(const CategorySectionData& section);
    void ShowLetters(const CategorySectionData& group); // also closes the list of letter groups

    void OnEnableDropDownMenu();
    void OnDisableDropDownMenu();
    void OnBackBtnClick();

private:
    enum class Filters { None, Tabs, Letters };
    /// What the child hears when the shelf of a category opens.
    struct Greeting {
        std::string _category;
        Clip _says;
        DESCRIBE_RECORD(Greeting, _category, _says)
    };
    struct Kind;
    static const Kind& KindOf(const Category& category);

    void OnStart() override;
    void OnDestroy() override;
    void PopulateContentFilters(const Category& category);
    void MakeTabs(const Category& category);
    void MakeLetterGroups(const Category& category);

    Ref<AppHeaderNew> appHeader;
    Needed<Object> _contentFilterContainer, _contentFilterDropdownContainer;
    Needed<Object> _contentFilterHorizontal; // the row of tabs
    Needed<FreeplayContentFilter> _freeplayContentFilter;
    // The drop-down list of letter groups, and the object inside the list that contains the entries.
    Needed<Object> _dropdownOptions, _contentFilterDropDownAlphabets;
    Needed<FreeplayContentFilterAlphabet> _freeplayDropdownAlphabetPrefab;
    Needed<Text> _dropdownLabel;
    Needed<FreeplayContentListAdapter> _adapter;
    Needed<Object> _emptyArchivesList;
    std::vector<Greeting> _greetings;
    std::string _categoryName; // for the statistics

    DESCRIBE(FreeplayContentsUI, Component, _contentFilterContainer, _contentFilterDropdownContainer,
             _contentFilterHorizontal, _freeplayContentFilter, _dropdownOptions, _contentFilterDropDownAlphabets,
             _freeplayDropdownAlphabetPrefab, _dropdownLabel, _adapter, _emptyArchivesList, _greetings,
             OnEnableDropDownMenu, OnDisableDropDownMenu)
};
