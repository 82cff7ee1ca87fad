#pragma once
#include "content/inputs/ocr_book.h"
#include <optional>

namespace ocr_book {

/// A book as the viewer reads it. Spreads are counted from 0; spread 0 has only the first page, on its left.
struct Book : Interactive3DBooksOCRDataInput {
    int32_t _onePage = 0; // 1: pages are shown one by one
    std::string folder;   // where the authors' book tool keeps it, ending in "/"; empty for a book from the school

    /// The empty spread behind the last page.
    int LastSpread() const;
    int SpreadOf(int page) const { return _onePage ? page : (page + 1) / 2; }
    std::optional<int> LeftPage(int spread) const;
    std::optional<int> RightPage(int spread) const;

    bool CanBeHeard() const;          // true if its author allows it, and at least one page has a voice
    void MoveToActiveBucket();        // replaces the storage address in the book's paths by the school's current one
    std::string CoverPicture() const; // a file name, like those of the pages
    std::string EndPicture() const;
    std::string PictureAddress(std::string_view name) const;
    std::string AudioAddress(std::string_view name) const;
    std::string PictureFile(std::string_view name) const; // on this device

    DESCRIBE_RECORD(Book, _onePage)
};

}
