#pragma once
#include "backend/records/free_play.h"
#include "core/vocabulary/error_type.h"
#include "engine/core.h"
#include "engine/scene/needed.h"

class FreeplayItem;

/// The child's library: a shelf for each kind of content that the school has opened beside the assigned work.
class FreeplayCategoriesUI final : public Component {
public:
    // The section chosen last. It is kept while the child plays, and reset when this screen opens.
    static inline int _userSelectedAgeGroup = 0;      // of the books
    static inline int _userSelectedAlphabetGroup = 0; // of the letters

private:
    using FreePlayDTO = qirelora::content::freeplay::FreePlayDTO;
    using Category = qirelora::content::freeplay::Category;

    void OnStart() override;
    void OnFocus(bool focus) override;
    void LoadPageData();
    void OnArchivesReceived(bool success, const FreePlayDTO* groups, ErrorType error);
    void AddTile(const Category& category);
    void ShowFailure(ErrorType error);

    Needed<Object> _container;
    Needed<FreeplayItem> _categoryPrefab;
    std::vector<Colour> _colours; // the shelves take these in turn
    Needed<Object> _noFreePlayCategoryMsg;

    DESCRIBE(FreeplayCategoriesUI, Component, _container, _categoryPrefab, _colours, _noFreePlayCategoryMsg)
};
