#pragma once
#include "content/inputs/ocr_book.h"
#include "engine/core.h"
#include "engine/storage/zero_or_one.h"
#include <optional>

namespace ocr {

using ocr_book::ActivityInfo;
using ocr_book::Page;
using ocr_book::WordInfo;

/// The record of a book. It is stored in the book's folder and, after an export, at the school's content management
/// service.
struct Book {
    std::string _id; // "IB012"; empty until the first export
    std::string _name;
    int32_t _version = 0;
    /// The value of _version while the book's first export is unfinished: the book has an id already, but the school
    /// doesn't have all its files yet.
    static constexpr int32_t HalfExported = -1;
    int32_t _ebookMinimumTime = 45; // seconds until the book counts as read
    ZeroOrOne _listeningModeEnabled = 1;
    int32_t _onePage = 0; // 1: the book shows single pages; 0: two pages side by side
    std::string _coverPageImage, _endPageImage;
    std::string _bookPagesPath = ocr_book::PagesFolder();
    std::string _bookAudiosPath = ocr_book::AudiosFolder();
    std::vector<Page> pages;

    int PageCount() const { return int(pages.size()); }
    void SetPageCount(int count); // also names each page's picture
    void UsePagesAsCovers();
    void FillBlankCovers();
    // These functions return false if the cover shows one of the book's pages.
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
bool IsBookName(std::string_view name);                    // true if a book's folder can have this name
std::string FolderName(std::string_view bookName);         // replaces slashes, which a folder's name can't have
std::vector<std::string> LocalBooks();

/// A book that somebody is making with this tool: its folder and its record.
struct Draft {
    std::string bookName;
    Book book{};
    /// An unfinished export leaves an entry in the school's list of books. This is a copy of that entry, as JSON. If
    /// the school's entry still equals the copy, the next export overwrites the entry without asking the user.
    std::string begun{};

    std::string Folder() const;                    // the folder's path; empty if no folder can be called bookName
    std::string File(std::string_view name) const; // the path of a file in that folder; empty if Folder() is empty
    std::string RecordFile() const { return File(FolderName(bookName) + ".txt"); }
    std::string PdfFile() const { return File(FolderName(bookName) + ".pdf"); }
    std::string Picture(int page) const { return File(PictureName(page)); }
    int CountPictures() const;

    /// Renames the book, its folder and its files. Returns false if another book has this name already, or if the files
    /// can't be written.
    [[nodiscard]] bool Rename(const std::string& name);
    [[nodiscard]] bool Load(); // returns false if the folder has no readable record
    bool SaveData() const;     // if this fails, shows a message
    std::string Save() const;  // like SaveData(), but shows no message: returns what went wrong, or an empty text
};

}
