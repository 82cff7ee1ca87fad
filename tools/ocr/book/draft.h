#pragma once
#include "content/inputs/ocr_book.h"
#include "engine/core.h"
#include "engine/storage/zero_or_one.h"
#include <optional>

namespace ocr {

using ocr_book::ActivityInfo;
using ocr_book::Page;
using ocr_book::WordInfo;

/// The record of a book, as it stands in its folder and at the content management.
struct Book {
    std::string _id; // "IB012"; empty until the first export
    std::string _name;
    int32_t _version = 0;
    static constexpr int32_t NotExported = -1; // but it has an id already
    int32_t _ebookMinimumTime = 45;            // seconds
    ZeroOrOne _listeningModeEnabled = 1;
    int32_t _onePage = 0; // 1: no page has a facing one
    std::string _coverPageImage, _endPageImage;
    std::string _bookPagesPath = ocr_book::PagesFolder();
    std::string _bookAudiosPath = ocr_book::AudiosFolder();
    std::vector<Page> pages;

    int PageCount() const { return int(pages.size()); }
    void SetPageCount(int count); // new pages know their picture
    void UsePagesAsCovers();
    void FillBlankCovers();
    bool HasOwnFront() const { return _coverPageImage.find("page-") == std::string::npos; }
    bool HasOwnBack() const { return _endPageImage.find("page-") == std::string::npos; }

    DESCRIBE_RECORD(Book, _id, _name, _version, _ebookMinimumTime, _listeningModeEnabled, _onePage, _coverPageImage,
                    _endPageImage, _bookPagesPath, _bookAudiosPath, pages)
};

bool HasNarration(const Page& page);
bool HasWords(const Page& page);
bool HasTimes(const Page& page);
bool HasPopup(const Page& page);

// ---- the files of a book ----

inline constexpr const char* FrontCoverFile = "cover-front.png";
inline constexpr const char* BackCoverFile = "cover-back.png";
std::string PictureName(int page);
std::string NarrationName(int page);

// ---- the folder of all books ----

inline constexpr const char* DownloadFolder = "Books/cashBook";
std::string ReturnBookNameFromPath(std::string_view path); // the file's name up to its first dot
bool IsBookName(std::string_view name);                    // it names a folder directly below the books
std::string FolderName(std::string_view bookName);         // no folder's name can have a slash
std::vector<std::string> LocalBooks();

/// A book that is being made: its folder and its record.
struct Draft {
    std::string bookName;
    Book book{};
    std::string begun{}; // the edition that its export took, if not all of it arrived: the next try asks nothing

    std::string Folder() const;                    // empty if the name is none
    std::string File(std::string_view name) const; // the same
    std::string RecordFile() const { return File(FolderName(bookName) + ".txt"); }
    std::string PdfFile() const { return File(FolderName(bookName) + ".pdf"); }
    std::string Picture(int page) const { return File(PictureName(page)); }
    int CountPictures() const;

    /// Its folder and files are called after it. No: there is a book of that name, or it can't be written.
    [[nodiscard]] bool Rename(const std::string& name);
    [[nodiscard]] bool Load(); // no: it has no record, or one that can't be read
    bool SaveData() const;     // tells the maker if it fails
    std::string Save() const;  // the same in silence: what went wrong, or nothing
};

}
