#pragma once
#include "tools/ocr/book/draft.h"

/// The books that any copy of the tool has exported. They are matched with the local ones by name only.
namespace ocr::BookDownloader {

struct ServerBook {
    std::string id;
    Book book;
    bool isLocal = false;
};

Answer<std::vector<ServerBook>> GetNewBooksOnServer(); // empty if they can't be fetched; the maker is told
Answer<bool> DownloadBook(ServerBook wanted);          // leaves its folder either complete or absent

/// True only if there is such a book and the maker doesn't want to overwrite it.
Answer<bool> CheckBookExistOnServer(std::string name);
/// For developers: logs each book's version at the service, beside `version`.
Routine GetOpenedBookVersion(int version);

}
