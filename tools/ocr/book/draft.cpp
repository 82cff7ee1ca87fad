#include "tools/ocr/book/draft.h"
#include "core/extensions/strings.h"
#include "engine/storage/files.h"
#include "engine/storage/json.h"
#include "tools/ocr/book/messages.h"
#include <algorithm>

namespace ocr {

void Book::SetPageCount(int count)
{
    pages.resize(size_t(count));
    for (int n = 0; n < count; ++n)
        pages[size_t(n)].page = PictureName(n);
}

void Book::UsePagesAsCovers()
{
    _coverPageImage = _endPageImage = "";
    FillBlankCovers();
}

void Book::FillBlankCovers()
{
    if (Trimmed(_coverPageImage).empty())
        _coverPageImage = PictureName(0);
    if (Trimmed(_endPageImage).empty())
        _endPageImage = PictureName(std::max(PageCount() - 1, 0));
}

bool HasWords(const Page& page) { return !page.words.empty(); }

bool HasTimes(const Page& page)
{
    return std::ranges::any_of(page.words, [](const WordInfo& word) { return word.t > 0; });
}

bool HasNarration(const Page& page) { return !Trimmed(page.audio).empty(); }

bool HasPopup(const Page& page)
{
    return page.activity.pos.x != 0 || page.activity.pos.y != 0 || !Trimmed(page.activity.n).empty();
}

std::string PictureName(int page) { return "page-" + std::to_string(page) + ".png"; }
std::string NarrationName(int page) { return "page-" + std::to_string(page) + ".mp3"; }

// ---- the folder of all books ----

std::string ReturnBookNameFromPath(std::string_view path)
{
    const std::string_view file = path.substr(path.find_last_of("/\\") + 1);
    return std::string(file.substr(0, file.find('.')));
}

static constexpr std::string_view SlashInFolders = "\u2215"; // looks like a slash
std::string FolderName(std::string_view bookName) { return Replaced(std::string(bookName), "/", SlashInFolders); }

bool IsBookName(std::string_view name)
{
    constexpr std::string_view Forbidden("\\\0", 2);
    return !name.empty() && name != "." && name != ".." && name.find_first_of(Forbidden) == name.npos &&
           Files::Join("Books", name) != DownloadFolder;
}

std::vector<std::string> LocalBooks()
{
    std::vector<std::string> names;
    for (const std::string& entry : Files::List("Books"))
        if (const std::string name = entry.substr(0, entry.size() - 1); entry.ends_with('/') && IsBookName(name))
            names.push_back(Replaced(name, SlashInFolders, "/"));
    return names;
}

std::string Draft::Folder() const { return IsBookName(bookName) ? Files::Join("Books", FolderName(bookName)) : ""; }
std::string Draft::File(std::string_view name) const { return Folder().empty() ? "" : Files::Join(Folder(), name); }

int Draft::CountPictures() const
{
    int count = 0;
    while (!Folder().empty() && Files::Exists(Picture(count)))
        ++count;
    return count;
}

/// The record's file has the same name as its folder. While the folder is renamed, it contains the file under the old
/// and the new name. Therefore, the book can still be opened if the tool is closed halfway.
bool Draft::Rename(const std::string& name)
{
    const Draft before = *this;
    const std::string folder = Draft{name}.Folder();
    if (folder.empty() || Files::Exists(folder))
        return false;
    book._name = name;
    const bool isRenamed = Files::Write(File(FolderName(name) + ".txt"), ToJson(book, {._compact = true})) &&
                           (!Files::Exists(PdfFile()) || Files::Move(PdfFile(), File(FolderName(name) + ".pdf"))) &&
                           Files::Move(Folder(), folder);
    if (!isRenamed) {
        *this = before;
        return false;
    }
    bookName = name;
    Files::Delete(File(FolderName(before.bookName) + ".txt"));
    return true;
}

bool Draft::Load()
{
    std::string text;
    if (!Files::Read(RecordFile(), text))
        return false;
    std::erase_if(text, [](char letter) { return letter == '\n' || letter == '\r'; });
    Book read;
    if (!FromJson(text, read)) {
        LogError("No data can be read from Text file");
        return false;
    }
    book = std::move(read);
    book.FillBlankCovers();
    return true;
}

std::string Draft::Save() const
{
    if (Files::Write(RecordFile(), ToJson(book, {._compact = true})))
        return "";
    return std::string("Your changes are not saved: ") +
           (Files::HadNoRoom() ? "the disk is full" : "the book's folder can't be written");
}

bool Draft::SaveData() const
{
    const std::string fault = Save();
    if (!fault.empty())
        Tell(fault);
    return fault.empty();
}

}
