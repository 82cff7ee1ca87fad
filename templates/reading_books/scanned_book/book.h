#pragma once
#include "content/inputs/ocr_book.h"
#include <optional>

namespace ocr_book {

/// A book as the viewer reads it. Spreads count from 0, which has only the first page, on its left.
struct Book : Interactive3DBooksOCRDataInput {
    int32_t _onePage = 0; // 1: pages are shown one by one
    std::string folder;   // of the book tool, ending in "/"; empty: the files are the school's

    /// The last one lies behind all that is to read.
    int LastSpread() const;
    int SpreadOf(int page) const { return _onePage ? page : (page + 1) / 2; }
    std::optional<int> LeftPage(int spread) const;
    std::optional<int> RightPage(int spread) const;

    bool CanBeHeard() const; // its author allows it, and somebody reads at least one page
    void MoveToActiveBucket();
    std::string CoverPicture() const; // names, as those of the pages
    std::string EndPicture() const;
    std::string PictureAddress(std::string_view name) const;
    std::string AudioAddress(std::string_view name) const;
    std::string PictureFile(std::string_view name) const; // on this device

    DESCRIBE_RECORD(Book, _onePage)
};

}
