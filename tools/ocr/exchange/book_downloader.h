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

/// Looks for a book of this name at the school. If there is one, asks the user whether a new book may overwrite it.
/// Returns true if the user refuses: then the new book needs another name.
Answer<bool> CheckBookExistOnServer(std::string name);
/// For developers: logs the version of each book at the school, and beside it `version`, the version of the open book.
/// In spite of the name, this function returns no version.
Routine GetOpenedBookVersion(int version);

}
