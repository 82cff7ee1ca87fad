#include "tools/ocr/exchange/book_downloader.h"
#include "engine/net/http.h"
#include "engine/storage/files.h"
#include "engine/storage/json.h"
#include "templates/reading_books/scanned_book/book.h"
#include "tools/ocr/book/messages.h"
#include "tools/service/custom_menu_items.h"
#include "tools/service/tool_settings.h"

namespace ocr {
namespace {

struct RemoteFile {
    std::string name, address;
};

bool IsPageFile(std::string_view name, std::string_view ending)
{
    constexpr std::string_view Start = "page-";
    const size_t digitsEnd = name.find_first_not_of("0123456789", Start.size());
    return name.starts_with(Start) && digitsEnd != name.npos && digitsEnd > Start.size() &&
           name.substr(digitsEnd) == ending;
}

/// Checks the names, because they come from outside and are used for a folder and its files.
bool HasSafeNames(const Book& book)
{
    return IsBookName(book._name) && std::ranges::all_of(book.pages, [](const Page& page) {
               return IsPageFile(page.page, ".png") && (!HasNarration(page) || IsPageFile(page.audio, ".mp3"));
           });
}

/// The book's files, with the addresses where a child's app would fetch them.
std::vector<RemoteFile> FilesOf(const std::string& id, const Book& book)
{
    ocr_book::Book stored;
    stored._id = id;
    stored._version = book._version;
    stored._bookPagesPath = book._bookPagesPath;
    stored._bookAudiosPath = book._bookAudiosPath;
    stored.MoveToActiveBucket();
    std::vector<RemoteFile> files;
    for (const Page& page : book.pages) {
        files.push_back({page.page, stored.PictureAddress(page.page)});
        if (HasNarration(page))
            files.push_back({page.audio, stored.AudioAddress(page.audio)});
    }
    if (book.HasOwnFront())
        files.push_back({FrontCoverFile, stored.PictureAddress(FrontCoverFile)});
    if (book.HasOwnBack())
        files.push_back({BackCoverFile, stored.PictureAddress(BackCoverFile)});
    return files;
}

Answer<bool> GetBytes(RemoteFile file)
{
    const HttpAnswer answer = co_await Http::Fetch({._address = file.address});
    if (!answer.IsGood())
        LogError("{}: {}", file.address, answer._error);
    co_return answer.IsGood() && answer._status / 100 == 2 &&
        Files::Write(Files::Join(DownloadFolder, file.name), answer._body);
}

/// Returns what went wrong, or nothing.
Answer<std::string> Download(std::string id, Book book)
{
    const Draft draft{book._name};
    if (!HasSafeNames(book))
        co_return "its record has names that no book may have";
    if (Files::Exists(draft.Folder()))
        co_return "there is a book of this name here";
    for (const RemoteFile& file : FilesOf(id, book))
        if (!co_await GetBytes(file))
            co_return file.name + " can't be fetched";
    const bool isKept =
        Files::Write(Files::Join(DownloadFolder, FolderName(book._name) + ".txt"), ToJson(book, {._compact = true})) &&
        Files::Move(DownloadFolder, draft.Folder());
    co_return isKept ? "" : "its folder can't be written";
}

}

Answer<std::vector<BookDownloader::ServerBook>> BookDownloader::GetNewBooksOnServer()
{
    const Busy busy;
    const HttpAnswer answer =
        co_await Http::Fetch({._address = ToolSettings::TemplatesAddress("Interactive3DBooksOCRData")});
    if (!answer.IsGood())
        LogError("Error ::: {}", answer._error);
    TextMap<Book> serverBooksData;
    if (!answer.IsGood() || (CustomMenuItems::HasRecords(answer._body) && !FromJson(answer._body, serverBooksData))) {
        Tell("The list of books can't be fetched");
        serverBooksData.Clear();
    }
    const std::vector<std::string> localbooksNames = LocalBooks();
    std::vector<ServerBook> books;
    for (const auto& [id, book] : serverBooksData)
        books.push_back({id, book, std::ranges::count(localbooksNames, book._name) > 0});
    co_return std::move(books);
}

Answer<bool> BookDownloader::DownloadBook(ServerBook wanted)
{
    const Busy busy;
    Log("Download Book: {}", wanted.id);
    wanted.book.FillBlankCovers();
    Files::Delete(DownloadFolder);
    const std::string failure = co_await Download(wanted.id, wanted.book);
    Files::Delete(DownloadFolder);
    if (!failure.empty())
        Tell("The book was not downloaded: " + failure);
    co_return failure.empty();
}

Answer<bool> BookDownloader::CheckBookExistOnServer(std::string name)
{
    const Busy busy;
    bool exists = false;
    co_await CustomMenuItems::GetInteractive3DBooksInfo([&](const TextMap<BookInfoObject>* books) {
        exists = books && std::ranges::any_of(*books, [&](const auto& entry) { return entry._value._name == name; });
    });
    co_return exists && !co_await AskToOverwrite();
}

Routine BookDownloader::GetOpenedBookVersion(int version)
{
    return CustomMenuItems::GetInteractive3DBooksInfo([version](const TextMap<BookInfoObject>* books) {
        for (const auto& [id, info] : books ? *books : TextMap<BookInfoObject>())
            Log("bookInfo._version: ({}) == ({})", info._version, version);
    });
}

}
