#pragma once
#include "content/inputs/ocr_book.h"
#include <optional>

namespace ocr_book {

/// A scanned book. A spread consists of the two pages that are seen at the same time. Spreads are counted from 0.
/// Spread 0 has only one page, the first one, on the left.
struct Book : Interactive3DBooksOCRDataInput {
    int32_t _onePage = 0; // 1: pages are shown one by one
    /// The folder with the files of a book that is being made with the book tool. Ends in "/". Empty for books that
    /// come from the school.
    std::string folder;

    /// Returns the number of the empty spread after the last page. When the child turns to it, the end page appears.
    int EndSpread() const;
    int SpreadOf(int page) const { return _onePage ? page : (page + 1) / 2; }
    std::optional<int> LeftPage(int spread) const;
    std::optional<int> RightPage(int spread) const;

    bool CanBeHeard() const; // true if its author allows it, and at least one page has a voice
    /// Changes the book's paths so that they lead to the storage ("bucket") that the app uses now. In the book's data,
    /// they lead to the storage in which the book was made.
    void MoveToActiveBucket();
    std::string CoverPicture() const; // returns a file name
    std::string EndPicture() const;
    std::string PictureAddress(std::string_view name) const;
    std::string AudioAddress(std::string_view name) const;
    std::string PictureFile(std::string_view name) const; // returns the path of the file on this device

    DESCRIBE_RECORD(Book, _onePage)
};

}
