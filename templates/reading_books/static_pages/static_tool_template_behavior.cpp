#include "templates/reading_books/static_pages/static_tool_template_behavior.h"
#include "backend/services/metadata_service.h"
#include "content/activity/template_canvases.h"
#include "content/assets/loading_progress.h"
#include "content/assets/remote_assets_resolver.h"
#include "content/designed_page/static_page.h"
#include "core/audio/audio_manager.h"
#include "core/pictures/image_download_handler.h"
#include "engine/scene/data.h"
#include "engine/ui/canvas.h"
#include "templates/reading_books/embedded/interactive_video_container.h"
#include <algorithm>

namespace static_pages {

COMPONENT(StaticToolTemplateBehavior);

static void SetSeen(StaticPage& page, bool seen)
{
    auto& group = *page.Get<CanvasGroup>();
    group.SetOpacity(seen ? 1 : 0);
    group.SetTakesTouches(seen);
}

void StaticToolTemplateBehavior::PrepareDownloadables()
{
    Activity::PrepareDownloadables();
    _records.clear();
    for (const std::string& id : ActivityInput()._staticPages)
        if (const auto* page = dynamic_cast<const StaticPageData*>(Metadata().GetProductionToolsData(id)))
            _records.push_back(*page);
    Progress().TotalPages = int(_records.size());

    for (const StaticPageData& page : _records)
        for (const StaticPageData::Element& element : page.pageElements) {
            if (!element)
                continue;
            if (const std::string voice = element->AssociatedAudioUrl(); !voice.empty())
                RemoteAssetsResolver().AddAudio(voice);
            if (const std::string picture = element->AssociatedImageUrl(); !picture.empty())
                RemoteAssetsResolver().AddImage(picture);
        }
}

bool StaticToolTemplateBehavior::CanMissFiles() const
{
    const auto canBeSeen = [](const StaticPageData::Element& element) {
        const std::string picture = element ? element->AssociatedImageUrl() : "";
        return element && (picture.empty() || ImageDownloadHandler::IsOnDisk(picture));
    };
    return std::ranges::any_of(
        _records, [&](const StaticPageData& page) { return std::ranges::any_of(page.pageElements, canBeSeen); });
}

void StaticToolTemplateBehavior::OnDataResolved()
{
    if (_records.empty())
        return OnContentDownloadFailed("KEY_DATA_ISSUE");
    Activity::OnDataResolved();
    if (ConfigParams().learningType != LearningType::EMBEDDED_ACTIVITY)
        _popupWindow->Owner().SetParent(&LayerOr(&TemplateCanvases::_overlayCanvas), Keep::Local);
    Start(BuildPages());
}

/// Also destroys the window, because OnDataResolved() may have moved it to a layer that outlives this template.
void StaticToolTemplateBehavior::OnDestroy()
{
    Activity::OnDestroy();
    if (_popupWindow)
        _popupWindow->Destroy();
}

/// Builds one page per frame. The first page and the arrows are shown once all are built.
Routine StaticToolTemplateBehavior::BuildPages()
{
    loadingProgress->Show();
    loadingProgress->Initialize(5);
    for (const StaticPageData& record : _records) {
        Object& made = Copy(*Packed("Prefabs/Templates/StaticPage"), _sheet.Get());
        StaticPage& page = *_staticPages.emplace_back(made.Get<StaticPage>());
        SetSeen(page, false);
        co_await NextFrame();
        page.Populate(record);
        loadingProgress->Next(nullptr);
    }
    loadingProgress->Complete(While(this, [this] { loadingProgress->Hide(); }));
    ShowActivePage();
}

void StaticToolTemplateBehavior::PopulateInput(size_t page)
{
    for (size_t each = 0; each < _staticPages.size(); ++each)
        SetSeen(*_staticPages[each], each == page);
}

void StaticToolTemplateBehavior::ShowEmbeddedContent(std::string_view contentId)
{
    AudioManager::instance()->StopFeedbackSfx();          // the voice of a text or picture
    std::ignore = _popupWindow->Open(contentId, nullptr); // unknown content opens nothing
}

}
