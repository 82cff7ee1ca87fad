#pragma once
#include "tools/ocr/book/draft.h"

/// Functions for the books at the school, which were exported from this or another computer. If a book there and a book
/// on this computer have the same name, they count as the same book.
namespace ocr::BookDownloader {

struct ServerBook {
    std::string id;
    Book book;
    bool isLocal = false;
};

Answer<std::vector<ServerBook>> GetNewBooksOnServer(); // if this fails, shows a message and returns no books
Answer<bool> DownloadBook(ServerBook wanted);          // if this fails, leaves no incomplete folder

/// If the school has a book of this name, asks whether to overwrite it. Returns true only if the answer is no.
Answer<bool> CheckBookExistOnServer(std::string name);
/// For developers: logs the version of each book at the school, and `version` beside it for comparison.
Routine GetOpenedBookVersion(int version);

}
