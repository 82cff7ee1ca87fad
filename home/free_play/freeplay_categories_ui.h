#pragma once
#include "backend/records/free_play.h"
#include "core/vocabulary/error_type.h"
#include "engine/core.h"
#include "engine/scene/needed.h"

class FreeplayItem;

/// The child's library: content that wasn't assigned, but that the school has opened for the child. There is a shelf
/// for each category.
class FreeplayCategoriesUI final : public Component {
public:
    // Two shelves are divided into sections. These are the indexes of the sections that the child chose last. They are
    // kept while the child plays something from a shelf, and set to 0 when this screen opens.
    static inline int _userSelectedAgeGroup = 0;      // the section of the shelf of books
    static inline int _userSelectedAlphabetGroup = 0; // the section of the shelf of letters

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
