#pragma once
#include "content/inputs/ocr_book.h"
#include <optional>

namespace ocr_book {

/// A scanned book. A spread consists of the two pages that are seen at the same time. Spreads are counted from 0.
/// Spread 0 has only one page, the first one, on the left.
struct Book : Interactive3DBooksOCRDataInput {
    int32_t _onePage = 0; // 1: pages are shown one by one
    std::string folder;   // folder of a book from the authors' book tool, ends in "/"; empty for a book from the school

    /// Returns the number of the spread after the last page. This spread is empty: when the child turns to it, the end
    /// page appears.
    int LastSpread() const;
    int SpreadOf(int page) const { return _onePage ? page : (page + 1) / 2; }
    std::optional<int> LeftPage(int spread) const;
    std::optional<int> RightPage(int spread) const;

    bool CanBeHeard() const; // true if its author allows it, and at least one page has a voice
    /// Makes the book's paths point to the present school's storage. Until then, they begin with the address of the
    /// storage in which the book was made.
    void MoveToActiveBucket();
    std::string CoverPicture() const; // returns a file name
    std::string EndPicture() const;
    std::string PictureAddress(std::string_view name) const;
    std::string AudioAddress(std::string_view name) const;
    std::string PictureFile(std::string_view name) const; // returns the path of the file on this device

    DESCRIBE_RECORD(Book, _onePage)
};

}
