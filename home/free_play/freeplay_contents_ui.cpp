#include "home/free_play/freeplay_contents_ui.h"
#include "backend/analytics/analytics_service.h"
#include "engine/sound/speaker.h"
#include "engine/text/text.h"
#include "engine/ui/groups.h"
#include "home/free_play/freeplay_categories_ui.h"
#include "home/free_play/freeplay_content_filter.h"
#include "home/free_play/freeplay_content_list_adapter.h"
#include "shell/header/app_header_new.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/ui_manager.h"

COMPONENT(FreeplayContentsUI);

struct FreeplayContentsUI::Kind {
    const char* _id;
    const char* _name;
    Filters _filters;
};

const FreeplayContentsUI::Kind& FreeplayContentsUI::KindOf(const Category& category)
{
    static constexpr Kind kinds[] = {{"7", "E-Book", Filters::Tabs},
                                     {"8", "Letters & Sounds", Filters::Letters},
                                     {"11", "Games", Filters::None},
                                     {"6", "Activities", Filters::None},
                                     {"9", "Videos", Filters::None}};
    static constexpr Kind other{"", "", Filters::None};
    for (const Kind& kind : kinds)
        if (category._id == kind._id)
            return kind;
    return other;
}

void FreeplayContentsUI::OnStart()
{
    UIManager::LoadUI<LoadingUI>();
    appHeader = &UIManager::LoadUI<AppHeaderNew>();
    appHeader->_backButtonListener = While(this, [this] { OnBackBtnClick(); });
    const auto* scene = dynamic_cast<const FreeplayContentsScene*>(SceneManager::_instance().Peek());
    PopulateContents(scene ? &scene->_freeplayCategoryContents : nullptr);
}

void FreeplayContentsUI::PopulateContents(const Category* category)
{
    if (!category) {
        UIManager::DestroyAllUIs();
        return QirelUtility::ShowOneButtonPopup("KEY_DATA_ISSUE", "KEY_OK", While(this, [this] { OnBackBtnClick(); }));
    }
    appHeader->OnSetSubTitle(category->_text);
    for (const Greeting& greeting : _greetings)
        if (greeting._category == category->_id)
            Get<Speaker>()->SetClip(greeting._says);
    if (!category->_contentsDetail.empty())
        PopulateContentFilters(*category);

    // Keeps the loading picture for two seconds, so that the first pictures have time to arrive.
    UIManager::instance()->After(2, [] { UIManager::DestroyUI<LoadingUI>(); });
}

void FreeplayContentsUI::OnBackBtnClick() { SceneManager::_instance().Unload(); }

void FreeplayContentsUI::OnDestroy()
{
    if (!appHeader)
        return;
    appHeader->_backButtonListener = nullptr;
    appHeader->OnSetSubTitle("");
    appHeader->Show();
}

// ---- sections ----

void FreeplayContentsUI::PopulateContentFilters(const Category& category)
{
    const Kind& kind = KindOf(category);
    _categoryName = kind._name;
    _contentFilterContainer->SetShown(kind._filters == Filters::Tabs);
    _contentFilterDropdownContainer->SetShown(kind._filters == Filters::Letters);
    LayoutGroup::LayOutNow(Owner()); // the list gets the room that they leave
    switch (kind._filters) {
    case Filters::Tabs: MakeTabs(category); break;
    case Filters::Letters: MakeLetterGroups(category); break;
    case Filters::None: ShowSection(category._contentsDetail.front()); break;
    }
    Statistics().ReportEventVisitedQireloraSection(_categoryName);
}

/// The layout places the tabs from left to right, but the first section belongs at the right end. So the last tab is
/// made first.
void FreeplayContentsUI::MakeTabs(const Category& category)
{
    for (int i = int(category._contentsDetail.size()) - 1; i >= 0; --i) {
        Object& tab = Copy(_freeplayContentFilter->Owner(), _contentFilterHorizontal.Get());
        tab._name = Name(std::to_string(i));
        tab.Get<FreeplayContentFilter>()->SetData(category._contentsDetail[size_t(i)], *this);
    }
    if (Object* tab = _contentFilterHorizontal->Find(std::to_string(FreeplayCategoriesUI::_userSelectedAgeGroup)))
        tab->Get<FreeplayContentFilter>()->SetToggleOn();
}

void FreeplayContentsUI::MakeLetterGroups(const Category& category)
{
    Object& list = *_contentFilterDropDownAlphabets;
    for (size_t i = 0; i < category._contentsDetail.size(); ++i) {
        Object& entry = Copy(_freeplayDropdownAlphabetPrefab->Owner(), &list);
        entry._name = Name(std::to_string(i));
        entry.Get<FreeplayContentFilterAlphabet>()->SetData(category._contentsDetail[i], *this);
    }
    if (Object* entry = list.Find(std::to_string(FreeplayCategoriesUI::_userSelectedAlphabetGroup)))
        entry->Get<FreeplayContentFilterAlphabet>()->SetToggleOn();
}

void FreeplayContentsUI::ShowSection(const CategorySectionData& section)
{
    _adapter->CustomStart(section, _categoryName);
    _emptyArchivesList->SetShown(section._contents.empty());
}

void FreeplayContentsUI::ShowLetters(const CategorySectionData& group)
{
    if (group._contents.empty())
        return;
    _dropdownLabel->SetText(group._title);
    ShowSection(group);
    OnDisableDropDownMenu();
}

void FreeplayContentsUI::OnEnableDropDownMenu()
{
    _dropdownOptions->Show();
    appHeader->Hide();
}

void FreeplayContentsUI::OnDisableDropDownMenu()
{
    _dropdownOptions->Hide();
    appHeader->Show();
}
