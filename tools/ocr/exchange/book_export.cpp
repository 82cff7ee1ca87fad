#include "tools/ocr/exchange/book_export.h"
#include "core/extensions/done.h"
#include "engine/storage/json.h"
#include "shell/uploads/file_uploader.h"
#include "templates/reading_books/embedded/interactive_video_container.h"
#include "tools/editing/questions.h"
#include "tools/ocr/book/messages.h"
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

/// Changes the file names in the book's record to the names that the upload uses. A book that was downloaded from
/// another storage may have other names.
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

/// Pages whose icon names something that no icon can open: a child would tap it in vain.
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
    // The id under which the school has all of this book's pages. Empty after an unfinished export.
    const std::string arrivedAs = draft->begun.empty() ? draft->book._id : "";
    const std::optional<Edition> edition = co_await GetThisBookId(draft);
    if (!edition)
        co_return;
    // The settings can only be exported alone if the school already has this book's pages. It doesn't have them if the
    // book is new, or replaces a different book.
    settingsExport &= !edition->_isFirst && edition->_info._id == arrivedAs;
    if (!settingsExport)
        NameFiles(draft->book);
    draft->SaveData();
    if (!co_await UploadDataToS3(draft, *edition, settingsExport) || !co_await PostBook(draft, *edition))
        co_return;
    draft->begun.clear();
    Tell("Book info & data posted to MongoDB", "Success");
    if (const std::vector<int> pages = PagesWithDeadIcon(draft->book); !pages.empty())
        Start(Questions::Tell(NamePages(pages) + ": the icon opens nothing. The school has no activity of that id.",
                              "Not found"));
}

// ---- the edition ----

static BookInfoObject InfoOf(const Book& book, const std::string& id, int32_t version)
{
    BookInfoObject info{._id = id,
                        ._name = book._name,
                        ._version = version,
                        ._ebookMinimumTime = book._ebookMinimumTime,
                        ._onePage = book._onePage,
                        ._listeningModeEnabled = book._listeningModeEnabled};
    info._text = ToJson(info, {._compact = true});
    return info;
}

static Answer<std::optional<TextMap<BookInfoObject>>> FetchBooks()
{
    std::optional<TextMap<BookInfoObject>> books;
    co_await CustomMenuItems::GetInteractive3DBooksInfo([&](const TextMap<BookInfoObject>* listed) {
        if (listed)
            books = *listed;
    });
    if (!books)
        Tell("The list of books can't be fetched, so nothing was exported");
    co_return std::move(books);
}

/// Returns the service's entry for this book, or an empty entry if there is none. Looks for the book's name first, and
/// then for its id, because the author may have corrected the name.
static BookInfoObject FindPresent(const TextMap<BookInfoObject>& books, const Draft& draft)
{
    const Book& book = draft.book;
    const BookInfoObject* own = books.Find(book._id);
    // The id was reserved for an export that didn't finish. Somebody else may have taken the id since then.
    if (own && book._version == Book::HalfExported && own->_text != draft.begun)
        own = nullptr;
    const auto found = std::ranges::find_if(books, [&](const auto& entry) { return entry._value._name == book._name; });
    if (found != books.end() && !(own && own->_name == book._name))
        return found->_value;
    return own ? *own : BookInfoObject();
}

BookExport::Edition BookExport::Edition::After(const BookInfoObject& present, const Book& book, std::string newId)
{
    const bool isNew = present._id.empty(), isBegun = book._id == present._id && book._version == Book::HalfExported;
    const bool isFirst = isNew || (isBegun && present._version == 0);
    const int32_t version = isFirst ? 0 : std::max(book._version, present._version) + 1;
    return {InfoOf(book, isNew ? newId : present._id, version), present._text, isFirst};
}

// ---- asking first ----

/// Asks whether the service's book with this id is the same one under another name. It may be a different book, because
/// each school has its own numbering.
static Answer<bool> MayRename(std::shared_ptr<Draft> draft, std::string presentName)
{
    if (co_await AskToRename(presentName))
        co_return true;
    if (!co_await AskToAdd(presentName))
        co_return false;
    draft->book._id = "";
    draft->book._version = 0;
    co_return true;
}

/// Asks whether the service's book may be replaced. The draft's version is the number of the edition that was last
/// exported or downloaded here. If the service has a higher number, the book was changed elsewhere.
static Answer<bool> MayReplace(std::shared_ptr<Draft> draft, BookInfoObject present)
{
    const Book& book = draft->book;
    if (book._id != present._id)
        co_return co_await AskToOverwriteAnother(book._name);
    const bool isRenamed = book._name != present._name;
    if (isRenamed && !co_await MayRename(draft, present._name))
        co_return false;
    if (book._id == present._id && book._version < present._version)
        co_return co_await AskToOverwriteOthers(book._name);
    co_return isRenamed || co_await AskToOverwrite();
}

/// Returns the edition that the export may take. Others may export while a question is open, so the list is fetched
/// again after each question.
Answer<std::optional<BookExport::Edition>> BookExport::Agree(std::shared_ptr<Draft> draft, std::string agreed)
{
    for (;;) {
        const std::optional<TextMap<BookInfoObject>> books = co_await FetchBooks();
        if (!books)
            co_return std::nullopt;
        const BookInfoObject present = FindPresent(*books, *draft);
        const Edition next = Edition::After(present, draft->book, NextBookId(*books));
        if (next._isFirst || agreed == present._text)
            co_return next;
        if (!co_await MayReplace(draft, present))
            co_return std::nullopt;
        agreed = present._text;
    }
}

// ---- reserving the edition ----

/// Returns false if somebody else has taken the id meanwhile. Not every service prevents this. If the id isn't in the
/// list yet, returns true, because the service may be slow.
bool BookExport::Edition::Stands(const TextMap<BookInfoObject>& books) const
{
    const BookInfoObject* listed = books.Find(_info._id);
    return !listed || listed->_text == _replaced || listed->_name == _info._name;
}

Answer<CustomMenuItems::Reception> BookExport::Take(std::shared_ptr<Draft> draft, Edition edition)
{
    CustomMenuItems::Reception reception;
    co_await CustomMenuItems::PostBookInfoToLCMSDb("[" + edition._info._text + "]",
                                                   [&](auto outcome) { reception = outcome; },
                                                   {CustomMenuItems::BooksInfo, edition._info._id, edition._replaced});
    if (reception._isTaken) {
        draft->book._id = edition._info._id;
        draft->book._version = edition._isFirst ? Book::HalfExported : edition._info._version;
        draft->SaveData();
        draft->begun = edition._info._text;
    }
    co_return reception;
}

/// Reserves the book's next edition before any file is uploaded. From then on the school refuses the files of exports
/// that began earlier. Children don't get the new edition yet.
Answer<std::optional<BookExport::Edition>> BookExport::GetThisBookId(std::shared_ptr<Draft> draft)
{
    std::string agreed = draft->begun;
    for (bool wasLate = false;;) {
        const std::optional<Edition> next = co_await Agree(draft, agreed);
        if (!next)
            co_return std::nullopt;
        agreed = next->_replaced;
        const CustomMenuItems::Reception reception = co_await Take(draft, *next);
        if (reception._isTaken) {
            const std::optional<TextMap<BookInfoObject>> books = co_await FetchBooks();
            if (!books || next->Stands(*books))
                co_return books ? next : std::nullopt;
        } else if (!reception._isLate || std::exchange(wasLate, true)) {
            Tell(SchoolKey::AdviceOr("ErrorInPostingDataToMongoDb"));
            co_return std::nullopt;
        }
    }
}

// ---- sending the book ----

CustomMenuItems::SeenRecord BookExport::Edition::AsSeen() const
{
    return {CustomMenuItems::BooksInfo, _info._id, _info._text};
}

static void TellOvertaken(const Book& book)
{
    Tell(book._name + ": somebody else has begun to export it since you did, so yours was not published. It is kept "
                      "here. Export it again to overwrite theirs.");
}

Answer<bool> BookExport::UploadDataToS3(std::shared_ptr<Draft> draft, Edition edition, bool settingsExport)
{
    std::vector<std::string> missing;
    for (FileData& file : FilesToUpload(*draft, settingsExport)) {
        file.condition = edition.AsSeen().Condition();
        const auto answer = std::make_shared<FileUploadResponse>();
        co_await Done([&](Action then) {
            FileUploader::ReadAndUploadFile(*this, file, edition._info._id, [answer, then](const auto& response) {
                *answer = response;
                then();
            });
        });
        SchoolKey::NoteAnswer(answer->status);
        if (answer->status == CustomMenuItems::LateStatus) {
            TellOvertaken(draft->book);
            co_return false;
        }
        if (!answer->success)
            missing.push_back(file.fileName);
    }
    if (!missing.empty())
        Tell(
            SchoolKey::AdviceOr("The book was not published. These files could not be uploaded: " + NameSome(missing)));
    co_return missing.empty();
}

Answer<bool> BookExport::PostBook(std::shared_ptr<Draft> draft, Edition edition)
{
    draft->book._version = edition._info._version;
    draft->SaveData();
    Log("book id is:  {}", draft->book._id);
    CustomMenuItems::Reception reception;
    co_await CustomMenuItems::PostBookOCRDataToLCMSDb(
        "[" + ToJson(draft->book, {._compact = true}) + "]", [&](auto outcome) { reception = outcome; },
        edition.AsSeen());
    if (reception._isLate)
        TellOvertaken(draft->book);
    else if (!reception._isTaken)
        Tell(SchoolKey::AdviceOr("ErrorInPostingDataToMongoDb"));
    co_return reception._isTaken;
}

}
