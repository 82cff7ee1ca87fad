#pragma once
#include "tools/ocr/book/draft.h"

namespace ocr {

/// How the PDF shows the book's pages. `Spreads` means two pages of the book on each page of the PDF, except for the
/// first and the last.
enum class PdfLayout { Portrait, Spreads, LandscapeOnePage };

struct PixelSize {
    int width = 0, height = 0;
    bool operator==(const PixelSize&) const = default;
};
/// Returns how large the picture of a PDF page should be: at least 1024 pixels high. `points` is the size of the PDF
/// page.
PixelSize PictureSizeOf(Point points);

/// Saves the book's pages as pictures in its folder, and copies the PDF there. Returns how many pages the book has. If
/// a part of the PDF can't be read, returns 0 and changes no files.
Answer<int> RenderPdf(std::string pdf, std::string bookName, PdfLayout layout, Function<void(float)> progress);

/// Returns true if the file is a picture without damage.
Answer<bool> IsPicture(std::string file);
/// Copies a picture into a PNG file, and scales the copy to the size of another picture. All parameters are paths:
/// `picture` is the original, `likeThis` the picture with the wanted size, and `to` the new file. `to` may be the same
/// path as `likeThis`.
Answer<bool> FitPicture(std::string picture, std::string likeThis, std::string to);

}
