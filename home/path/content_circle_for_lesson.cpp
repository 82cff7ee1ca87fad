#include "home/path/content_circle_for_lesson.h"
#include "backend/services/metadata_service.h"
#include "content/progress/content_play_progress_handler.h"
#include "content/progress/vain_tries.h"
#include "core/bundles/ab_download_manager.h"
#include "engine/draw/shape.h"
#include "engine/scene/data.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "home/games_path/screen_time/game_screen_timer.h"
#include "home/path/base_deliverable_contents.h"
#include "shell/language/localized_text.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/ui_manager.h"
#include <algorithm>

COMPONENT(ContentCircleForLesson);
COMPONENT(ContentCircleForGR);
COMPONENT(ContentKinds);

using BackendResponse::DeliverableContent;

void ContentCircleForLesson::Show(BaseDeliverableContents& path, int index)
{
    _path = &path;
    _index = index;
    const ContentKinds& kinds = *Packed<ContentKinds>("home/path/Kinds");
    const ContentKinds::Kind& kind = KindAmong(kinds);
    _base_icon->SetPicture(kinds.IconOf(kind, Type()));
    _content_text->SetText(Localized(kind._name));
    SetColorIcons();
    _status->SetShown(IsCompleted());
    _next->SetShown(IsMarkedAsNext());
    _flag->SetShown(IsLast());
    _button->SetUsable(IsInteractive());
}

// ---- how far the child has got ----

static std::vector<DeliverableContent>& Contents()
{
    return BaseDeliverableContents::DeliverableEntity->_deliverableContents;
}

const DeliverableContent& ContentCircleForLesson::ContentAt(int index) const { return Contents()[size_t(index)]; }
ContentType ContentCircleForLesson::Type() const { return Own()._contentType(); }
bool ContentCircleForLesson::IsLast() const { return _index + 1 == int(Contents().size()); }

/// Whether the child can go on past this content: it is done, or was tried in vain often enough.
bool ContentCircleForLesson::IsBehind(const DeliverableContent& content) const
{
    return content._status == ContentProgress::COMPLETED ||
           VainTries(_path->Deliverable()._id, content._contentId).AreEnough();
}

bool ContentCircleForLesson::IsOpen() const
{
    return Own()._status == ContentProgress::PENDING && (_index == 0 || IsBehind(ContentAt(_index - 1)));
}

/// Content that can't be done is next again once nothing else is left: it may have been repaired.
bool ContentCircleForLesson::IsNextInQueue() const
{
    const auto isLeft = [this](const DeliverableContent& content) {
        return content._status == ContentProgress::PENDING && !IsBehind(content);
    };
    return IsOpen() && (isLeft(Own()) || std::ranges::none_of(Contents(), isLeft));
}

/// All games open together, when everything before them is done. Nobody records whether a game was played.
bool ContentCircleForLesson::IsGamesEnabled() const
{
    for (int i = _index - 1; i >= 0; --i)
        if (ContentAt(i)._contentType() != ContentType::WordsGames)
            return IsBehind(ContentAt(i));
    return true;
}

/// When all work is done, the first game is marked as next, as long as the child may still play today.
bool ContentCircleForLesson::IsRewardNext() const
{
    const auto isGame = [](const DeliverableContent& content) {
        return content._contentType() == ContentType::WordsGames;
    };
    return isGame(Own()) && IsGamesEnabled() && (_index == 0 || !isGame(ContentAt(_index - 1))) &&
           !GameScreenTimer::IsTimeUp();
}

/// Whether the enrichment comes next and isn't done. Then the card before it can't be repeated yet.
bool ContentCircleForLesson::IsEnrichmentNext() const
{
    const auto& enrichment = BaseDeliverableContents::DeliverableEntity->_deliverableAssociatedEne;
    if (IsLast() || (enrichment && enrichment->_eneStatus == ContentProgress::COMPLETED))
        return false;
    const DeliverableContent& next = ContentAt(_index + 1);
    return next._contentType() == ContentType::EnE && next._status == ContentProgress::PENDING && !IsBehind(next);
}

bool ContentCircleForLesson::IsInteractive() const
{
    const ContentType type = Type();
    if (type == ContentType::WordsGames)
        return IsGamesEnabled();
    if (IsOpen())
        return true;
    if (!IsCompleted())
        return false;
    const auto& enrichment = BaseDeliverableContents::DeliverableEntity->_deliverableAssociatedEne;
    const bool isAssessed = enrichment && enrichment->_assessmentStatus == ContentProgress::COMPLETED;
    return type == ContentType::EnE || (type == ContentType::Assessment && isAssessed) || !IsEnrichmentNext();
}

// ---- its look ----

Picture ContentKinds::IconOf(const Kind& kind, ContentType type) const
{
    if (&kind == &_activity)
        for (const Doing& doing : _doings)
            if (std::ranges::count(doing._types, type))
                return doing._icon;
    return kind._icon;
}

const ContentKinds::Kind& ContentCircleForLesson::KindAmong(const ContentKinds& kinds) const
{
    const ContentType type = Type();
    return IsVideo(type)                     ? kinds._video
           : type == ContentType::Assessment ? kinds._assessment
           : type == ContentType::WordsGames ? kinds._game
           : type == ContentType::EnE        ? kinds._ene
                                             : kinds._activity;
}

void ContentCircleForLesson::SetColorIcons()
{
    const bool isDone = IsCompleted();
    const bool isOpen = IsOpen() || (Type() == ContentType::WordsGames && IsGamesEnabled());
    _base_container->SetColour(isDone ? _color_blue : Colour{});
    _base_icon->SetTint(isDone ? Colour{} : isOpen ? _color_blue : _color_gray);
}

// ---- playing ----

static bool HasToBeFetched(const std::string& contentId)
{
    const ContentMetadata* content = Metadata().GetContentMetadata(contentId);
    const auto bundles = ABDownloadManager::instance();
    return content && bundles && NeedsBundle(content->_contentType) &&
           !bundles->IsBundleDownloaded(content->getBundleName(), content->_hash());
}

void ContentCircleForLesson::OnPressContentCard()
{
    QirelUtility::IfConnected(*this, [this] {
        _path->_contentPlayInfo.contentId = Own()._contentId;
        if (HasToBeFetched(Own()._contentId))
            UIManager::LoadUI<LoadingUI>(); // stays until the content plays or fails, or the child stops waiting
        else
            _button->SetUsable(false);
        Play();
    });
}

void ContentCircleForLesson::Play()
{
    _path->_contentPlayInfo.type = "Lesson Activity";
    ContentPlayProgressHandler::GetHandler(_path->Deliverable(), Own(), _path->_contentPlayInfo).Play();
}

// ---- on the path of a book ----

const ContentKinds::Kind& ContentCircleForGR::KindAmong(const ContentKinds& kinds) const
{
    const ContentType type = Type();
    const bool isBook = type == ContentType::InteractiveEbooks || type == ContentType::Interactive3DBooksOCRData;
    return isBook ? kinds._interactiveBook : ContentCircleForLesson::KindAmong(kinds);
}

void ContentCircleForGR::Play()
{
    _path->_contentPlayInfo.type = "Guided Reading Activity";
    ContentPlayProgressHandler::GetGRHandler(_path->Deliverable(), Own(), _path->_contentPlayInfo).Play();
}
