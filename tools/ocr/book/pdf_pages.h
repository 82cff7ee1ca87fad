#pragma once
#include "tools/ocr/book/draft.h"

namespace ocr {

/// `Spreads`: but for its first and last, each page of the PDF shows two of the book.
enum class PdfLayout { Portrait, Spreads, LandscapeOnePage };

struct PixelSize {
    int width = 0, height = 0;
    bool operator==(const PixelSize&) const = default;
};
PixelSize PictureSizeOf(Point points); // of a page of a PDF: at least 1024 high

/// Writes the pictures of a book and its copy of the PDF, and answers how many pages these are. 0: the PDF can't be
/// read to its end; then no folder has been made or changed.
Answer<int> RenderPdf(std::string pdf, std::string bookName, PdfLayout layout, Function<void(float)> progress);

/// Whether it can be read to its end.
Answer<bool> IsPicture(std::string file);
/// Writes a picture file as a PNG of the size of another one, which may be the file it replaces.
Answer<bool> FitPicture(std::string picture, std::string likeThis, std::string to);

}
