#pragma once
#include "tools/ocr/book/draft.h"

namespace ocr {

/// `Spreads`: except for the first and the last, each page of the PDF shows two pages of the book.
enum class PdfLayout { Portrait, Spreads, LandscapeOnePage };

struct PixelSize {
    int width = 0, height = 0;
    bool operator==(const PixelSize&) const = default;
};
PixelSize PictureSizeOf(Point points); // for a page of a PDF; at least 1024 pixels high

/// Writes the pictures of a book and a copy of the PDF into the book's folder. Returns how many pages it has, or 0 if
/// the PDF can't be read to its end; then no folder has been made or changed.
Answer<int> RenderPdf(std::string pdf, std::string bookName, PdfLayout layout, Function<void(float)> progress);

/// Whether the file is a picture that can be read to its end.
Answer<bool> IsPicture(std::string file);
/// Converts a picture file to a PNG of the same size as `likeThis`, which may be the file that it replaces.
Answer<bool> FitPicture(std::string picture, std::string likeThis, std::string to);

}
