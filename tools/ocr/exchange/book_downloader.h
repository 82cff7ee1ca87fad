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

/// Returns true if the name is taken: the school has a book of this name, and the user doesn't want to overwrite that
/// book. The user is only asked if there is such a book.
Answer<bool> CheckBookExistOnServer(std::string name);
/// For developers: logs the version of each book at the school. `version` is the version of the open book, which is
/// logged beside each of them for comparison.
Routine GetOpenedBookVersion(int version);

}
