#include "templates/reading_books/scanned_book/book.h"
#include "core/extensions/strings.h"
#include "core/pictures/image_download_handler.h"
#include "core/vocabulary/storage_addresses.h"
#include <algorithm>
#include <fmt/format.h>

namespace ocr_book {

static std::optional<int> Existing(int page, size_t pages)
{
    return page >= 0 && size_t(page) < pages ? std::optional(page) : std::nullopt;
}

int Book::EndSpread() const { return SpreadOf(int(pages.size()) - 1) + 1; }

std::optional<int> Book::LeftPage(int spread) const { return Existing(_onePage ? spread : 2 * spread, pages.size()); }
std::optional<int> Book::RightPage(int spread) const { return Existing(_onePage ? -1 : 2 * spread - 1, pages.size()); }

bool Book::CanBeHeard() const
{
    return _listeningModeEnabled == 1 &&
           std::ranges::any_of(pages, [](const Page& page) { return !Trimmed(page.audio).empty(); });
}

/// A book's paths name the storage in which the book was made. Replaces that storage's address by the current one.
static void MoveToBucket(std::string& path)
{
    if (!path.ends_with('/'))
        path += '/';
    const size_t scheme = path.find("://");
    if (scheme == path.npos || path.starts_with(StorageAddresses::BucketUrl))
        return;
    const size_t folder = path.find("/OCRToolData/"); // the old address may contain folders, too
    path.replace(0, (folder != path.npos ? folder : path.find('/', scheme + 3)) + 1, StorageAddresses::BucketUrl);
}

void Book::MoveToActiveBucket()
{
    MoveToBucket(_bookPagesPath);
    MoveToBucket(_bookAudiosPath);
}

static std::string Cover(std::string_view given, const std::string& page, const char* ownPicture)
{
    const std::string name(Trimmed(given));
    return name.empty() ? page : name.find("page-") != name.npos ? name : ownPicture;
}

std::string Book::CoverPicture() const { return Cover(_coverPageImage, pages.front().page, "cover-front.png"); }
std::string Book::EndPicture() const { return Cover(_endPageImage, pages.back().page, "cover-back.png"); }

/// Returns the address of a book's file, with the book's version. When an author exports the book again, the file names
/// stay the same. Only the new version tells the app to download the files again.
static std::string Below(const std::string& path, std::string_view name, const Book& book)
{
    return WithVersion(fmt::format("{}{}_{}", path, book._id, name), std::to_string(book._version));
}
std::string Book::PictureAddress(std::string_view name) const { return Below(_bookPagesPath, name, *this); }
std::string Book::AudioAddress(std::string_view name) const { return Below(_bookAudiosPath, name, *this); }

std::string Book::PictureFile(std::string_view name) const
{
    if (!folder.empty())
        return folder + std::string(name);
    return ImageDownloadHandler::ImageDirectory() + NoCrap(PictureAddress(name));
}

}
