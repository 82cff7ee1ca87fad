#pragma once
#include "tools/ocr/book/draft.h"

namespace ocr {

/// `Spreads`: except for the first and the last, each page of the PDF shows two pages of the book.
enum class PdfLayout { Portrait, Spreads, LandscapeOnePage };

struct PixelSize {
    int width = 0, height = 0;
    bool operator==(const PixelSize&) const = default;
};
PixelSize PictureSizeOf(Point points); // the picture's size for a PDF page of this size; at least 1024 pixels high

/// Saves the book's pages as pictures in its folder, and copies the PDF there. Returns how many pages the book has. If
/// the PDF can't be read to its end, this returns 0, and has neither made nor changed a folder.
Answer<int> RenderPdf(std::string pdf, std::string bookName, PdfLayout layout, Function<void(float)> progress);

/// Whether the file is a picture that can be read to its end.
Answer<bool> IsPicture(std::string file);
/// Converts a picture file to a PNG of the same size as `likeThis`, which may be the file that it replaces.
Answer<bool> FitPicture(std::string picture, std::string likeThis, std::string to);

}
