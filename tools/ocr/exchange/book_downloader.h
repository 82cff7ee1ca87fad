#pragma once
#include "tools/ocr/book/draft.h"

/// The books that any copy of the tool has exported. They are matched with the local ones by name only.
namespace ocr::BookDownloader {

struct ServerBook {
    std::string id;
    Book book;
    bool isLocal = false;
};

Answer<std::vector<ServerBook>> GetNewBooksOnServer(); // none, and a message, if they can't be fetched
Answer<bool> DownloadBook(ServerBook wanted);          // its folder is complete, or isn't there

/// Yes only if there is such a book and the maker doesn't want to overwrite it.
Answer<bool> CheckBookExistOnServer(std::string name);
/// For developers: logs the version of each book at the service beside this one.
Routine GetOpenedBookVersion(int version);

}
