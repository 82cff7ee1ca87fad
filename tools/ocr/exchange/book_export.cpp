#include "tools/ocr/exchange/book_export.h"
#include "core/extensions/done.h"
#include "engine/storage/json.h"
#include "shell/uploads/file_uploader.h"
#include "templates/reading_books/embedded/interactive_video_container.h"
#include "tools/editing/questions.h"
#include "tools/ocr/book/messages.h"
#include "tools/service/custom_menu_items.h"
#include "tools/service/school_key.h"
#include <charconv>
#include <fmt/format.h>

namespace ocr {

COMPONENT(BookExport);

std::string NextBookId(const TextMap<BookInfoObject>& books)
{
    uint32_t highest = 0;
    for (const auto& [id, book] : books) {
        uint32_t number = 0;
        if (id.starts_with("IB"))
            std::from_chars(id.data() + 2, id.data() + id.size(), number);
        highest = std::max(highest, number);
    }
    return fmt::format("IB{:03}", uint64_t(highest) + 1);
}

static std::vector<FileData> FilesToUpload(const Draft& draft, bool settingsExport)
{
    std::vector<FileData> files;
    const auto addPicture = [&](std::string name) {
        files.push_back({name, FileType::IMAGE, "", "OCRToolData/books_pages", draft.Folder()});
    };
    const int pages = settingsExport ? 0 : draft.book.PageCount();
    if (draft.book.HasOwnFront())
        addPicture(FrontCoverFile);
    for (int page = 0; page < pages; ++page)
        addPicture(PictureName(page));
    if (draft.book.HasOwnBack())
        addPicture(BackCoverFile);
    for (int page = 0; page < pages; ++page)
        if (HasNarration(draft.book.pages[size_t(page)]))
            files.push_back({NarrationName(page), FileType::AUDIO, "", "OCRToolData/books_audios", draft.Folder()});
    return files;
}

/// As they are about to be uploaded, wherever the book was begun.
static void NameFiles(Book& book)
{
    book._bookPagesPath = ocr_book::PagesFolder();
    book._bookAudiosPath = ocr_book::AudiosFolder();
    for (int n = 0; Page & page : book.pages) {
        page.page = PictureName(n);
        page.audio = HasNarration(page) ? NarrationName(n) : "";
        ++n;
    }
}

void BookExport::ExportData(std::shared_ptr<Draft> draft, bool settingsExport)
{
    if (!_export)
        _export = Start(Export(std::move(draft), settingsExport));
}

/// Their icons name nothing that an icon can open: a child would tap in vain.
static std::vector<int> PagesWithDeadIcon(const Book& book)
{
    std::vector<int> pages;
    for (int number = 0; const Page& page : book.pages) {
        if (!page.activity.id.empty() && !InteractiveVideoContainer::CanOpen(page.activity.id))
            pages.push_back(number);
        ++number;
    }
    return pages;
}

Routine BookExport::Export(std::shared_ptr<Draft> draft, bool settingsExport)
{
    const Busy busy;
    draft->book._name = draft->bookName;
    const std::optional<Edition> edition = co_await GetThisBookId(draft);
    if (!edition)
        co_return;
    settingsExport &= !edition->_isFirst; // that would be published without its pages
    if (!settingsExport)
        NameFiles(draft->book);
    draft->SaveData();
    if (!co_await UploadDataToS3(draft, edition->_id, settingsExport))
        co_return;
    if (!co_await PostRecords(draft, *edition))
        co_return Tell(SchoolKey::AdviceOr("ErrorInPostingDataToMongoDb"));
    Tell("Book info & data posted to MongoDB", "Success");
    if (const std::vector<int> pages = PagesWithDeadIcon(draft->book); !pages.empty())
        Start(Questions::Tell(NamePages(pages) + ": the icon opens nothing. The school has no activity of that id.",
                              "Not found"));
}

/// Others may export a new book at the same time, and the next number is the same for all: a book takes it before its
/// files go there. Children don't hear of it yet.
static Answer<bool> TakeId(std::shared_ptr<Draft> draft, std::string id)
{
    Book& book = draft->book;
    book._id = id;
    book._version = Book::NotExported;
    draft->SaveData();
    bool isPosted = false;
    co_await CustomMenuItems::PostBookInfoToLCMSDb(
        "[" + ToJson(BookInfoObject{._id = id, ._name = book._name}, {._compact = true}) + "]",
        [&](bool outcome) { isPosted = outcome; });
    co_return isPosted;
}

/// The service's edition is that which this book was exported as last, or downloaded from.
static bool IsOwn(const Book& book, const std::string& id, const BookInfoObject& present)
{
    return book._id == id && book._version >= present._version;
}

Answer<std::optional<BookExport::Edition>> BookExport::GetThisBookId(std::shared_ptr<Draft> draft)
{
    std::string taken;                      // by a new book
    for (std::optional<int32_t> agreed;;) { // others may export while the question stands
        std::optional<TextMap<BookInfoObject>> books;
        co_await CustomMenuItems::GetInteractive3DBooksInfo([&](const TextMap<BookInfoObject>* listed) {
            if (listed)
                books = *listed;
        });
        if (!books) {
            Tell("The list of books can't be fetched, so nothing was exported");
            co_return std::nullopt;
        }
        const auto same =
            std::ranges::find_if(*books, [&](auto& entry) { return entry._value._name == draft->bookName; });
        if (same == books->end() && !taken.empty() && !books->Has(taken)) // the service takes its time to list it
            co_return Edition{taken};
        if (same == books->end()) { // also if somebody else has taken that id
            taken = NextBookId(*books);
            if (co_await TakeId(draft, taken))
                continue;
            Tell(SchoolKey::AdviceOr("ErrorInPostingDataToMongoDb"));
            co_return std::nullopt;
        }
        const int32_t present = same->_value._version;
        if (draft->book._id == same->_key && draft->book._version == Book::NotExported && present == 0)
            co_return Edition{same->_key};
        if (agreed == present)
            co_return Edition{same->_key, std::max(draft->book._version, present) + 1, false};
        const bool isOwn = IsOwn(draft->book, same->_key, same->_value);
        if (!co_await (isOwn ? AskToOverwrite() : AskToOverwriteOthers(draft->bookName)))
            co_return std::nullopt;
        agreed = present;
    }
}

Answer<bool> BookExport::UploadDataToS3(std::shared_ptr<Draft> draft, std::string bookId, bool settingsExport)
{
    std::vector<std::string> missing;
    for (const FileData& file : FilesToUpload(*draft, settingsExport)) {
        const auto hasArrived = std::make_shared<bool>(false);
        co_await Done([&](Action then) {
            FileUploader::ReadAndUploadFile(*this, file, bookId, [hasArrived, then](const auto& response) {
                *hasArrived = response.success;
                SchoolKey::NoteAnswer(response.status);
                then();
            });
        });
        if (!*hasArrived)
            missing.push_back(file.fileName);
    }
    if (!missing.empty())
        Tell(
            SchoolKey::AdviceOr("The book was not published. These files could not be uploaded: " + NameSome(missing)));
    co_return missing.empty();
}

/// The book takes its new number with the first record. After an export that failed before, somebody else may be the
/// one who has that number at the service.
Answer<bool> BookExport::PostRecords(std::shared_ptr<Draft> draft, Edition edition)
{
    const auto document = [](const auto& record) { return "[" + ToJson(record, {._compact = true}) + "]"; };
    Book& book = draft->book;
    const BookInfoObject info{._id = edition._id,
                              ._name = book._name,
                              ._version = edition._version,
                              ._ebookMinimumTime = book._ebookMinimumTime,
                              ._onePage = book._onePage,
                              ._listeningModeEnabled = book._listeningModeEnabled};
    bool isPosted = false;
    const auto note = [&](bool outcome) { isPosted = outcome; };
    co_await CustomMenuItems::PostBookInfoToLCMSDb(document(info), note);
    if (!isPosted)
        co_return false;
    book._id = edition._id;
    book._version = edition._version;
    draft->SaveData();
    Log("book id is:  {}", book._id);
    co_await CustomMenuItems::PostBookOCRDataToLCMSDb(document(book), note);
    co_return isPosted;
}

}
