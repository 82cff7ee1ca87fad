#include "tools/editing/missing_files.h"
#include "engine/net/http.h"
#include "shell/popups/qirel_utility.h"
#include "templates/reading_books/embedded/interactive_video_container.h"
#include "templates/reading_books/story_book/ib_editor_utils.h"
#include <fmt/ranges.h>
#include <memory>
#include <set>

static bool IsMissing(const HttpAnswer& answer)
{
    return answer._status == 404 || answer._status == 403; // storages that list nothing answer 403
}

void TellIfMissing(const std::string& name, const std::string& address)
{
    if (name.empty())
        return;
    Http::Send(nullptr, {._address = address, ._method = "HEAD"}, [name](const HttpAnswer& answer) {
        if (IsMissing(answer))
            QirelUtility::ShowOneButtonPopup("The school has no file " + name +
                                                 ". Is it spelt right? With a wrong name no child can open this.",
                                             "Ok", nullptr, "Not found", true, true);
    });
}

// ---- a whole record ----

using Names = std::set<std::string>;

struct Named {
    Names _files, _contents; // addresses; ids that icons open
};

static Named NamedBy(const ToolsRecord& record)
{
    Named named;
    if (const auto* page = record.As<StaticPageData>())
        for (const StaticPageData::Element& element : page->pageElements) {
            if (!element)
                continue;
            named._files.insert({element->AssociatedAudioUrl(), element->AssociatedImageUrl()});
            if (const auto* icon = element.As<PopupElementData>())
                named._contents.insert(icon->contentId);
        }
    if (const auto* book = record.As<InteractiveEbooksEditorData>())
        for (const IEbookPaper& page : book->_ebookPages) {
            named._files.insert(IBEditorUtils::GetImageUrl(page._image));
            for (const IEbookLineData& line : page._lineData)
                named._files.insert(IBEditorUtils::GetAudioUrl(line._audioFile));
            if (page._contentDetails._position > 0)
                named._contents.insert(page._contentDetails._contentID);
        }
    named._files.erase("");
    named._contents.erase("");
    return named;
}

static Answer<Names> MissingAmong(Names addresses)
{
    constexpr int AtOnce = 8;
    const auto missing = std::make_shared<Names>();
    const auto open = std::make_shared<int>(0);
    for (const std::string& address : addresses) {
        if (*open == AtOnce)
            co_await Until([asked = open.get()] { return *asked < AtOnce; });
        ++*open;
        Http::Send(nullptr, {._address = address, ._method = "HEAD"}, [=](const HttpAnswer& answer) {
            if (IsMissing(answer))
                missing->insert(address.substr(address.rfind('/') + 1));
            --*open;
        });
    }
    co_await Until([asked = open.get()] { return *asked == 0; });
    co_return *missing;
}

Answer<std::vector<std::string>> FindMissing(ToolsRecord record)
{
    const Named named = NamedBy(record);
    const Names files = co_await MissingAmong(named._files);
    std::vector<std::string> missing;
    if (!files.empty())
        missing.push_back(
            fmt::format("No child can open {}: the school has no file {}.", record->id, fmt::join(files, ", ")));
    for (const std::string& id : named._contents)
        if (!InteractiveVideoContainer::CanOpen(id))
            missing.push_back(fmt::format("An icon of {} opens nothing: {} is no activity.", record->id, id));
    co_return missing;
}
