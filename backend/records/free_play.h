#pragma once
#include "core/vocabulary/content_metadata.h"

/// The content that children can play even if it wasn't assigned to them.
namespace qirelora::content::freeplay {

struct ContentData {
    std::string _contentId;
    std::string _contentName;
    bool _gamesAvailable = false;
    bool _eneAvailable = false;
    const ContentMetadata* _contentMetadata() const; // null for content that the app doesn't know
    DESCRIBE_RECORD(ContentData, _contentId, _contentName, _gamesAvailable, _eneAvailable)
};

struct CategorySectionData {
    std::string _title;
    std::string _subTitle;
    std::vector<ContentData> _contents;
    DESCRIBE_RECORD(CategorySectionData, _title, _subTitle, _contents)
};

struct Category {
    std::string _id;
    std::string _text;
    std::string _textEn;
    std::string _thumbUrl;
    std::string _description;
    std::vector<CategorySectionData> _contentsDetail;
    DESCRIBE_RECORD(Category, _id, _text, _textEn, _thumbUrl, _description, _contentsDetail)
};

struct FreePlayDTO {
    std::vector<Category> _category;
    DESCRIBE_RECORD(FreePlayDTO, _category)
};

}
