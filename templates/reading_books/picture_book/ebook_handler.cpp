#include "templates/reading_books/picture_book/ebook_handler.h"
#include "content/engines/ebook_prefab.h"
#include "content/hints/way_on.h"
#include "content/play/engine_action_resolver.h"
#include "content/play/item_done.h"
#include "content/play/scene_names.h"
#include "content/play/trouble.h"
#include "core/audio/audio_manager.h"
#include "engine/motion/tween.h"
#include "engine/scene/world.h"
#include "engine/text/text.h"
#include "engine/ui/canvas.h"
#include "engine/ui/devices/hand.h"
#include "engine/ui/image.h"
#include "shell/popups/qirel_utility.h"
#include "shell/popups/two_button_popup.h"
#include "shell/screens/ui_manager.h"
#include "templates/reading_books/page_curl/interactive_ebook_auto_flip.h"
#include "templates/reading_books/page_curl/interactive_ebook_controller.h"
#include <utility>

COMPONENT(EBookHandler);

using namespace EbookCurl;

// The book's CurrentPaper() while no page turns: the child then sees the middle one of the three papers.
constexpr int AtRest = 2;

static Object* EbookEngineAction(const ContentPlayer::EngineTask& task)
{
    EBookHandler* handler = EBookHandler::instance();
    if (!handler || !task._contentObject)
        return nullptr;
    handler->StartEbook(task._metadata, nullptr, *task._contentObject, task.Outcome());
    return &handler->Owner();
}
static const ContentPlayer::EngineSceneAction action(ContentPlayer::Constants::EBOOK_ENGINE_SCENE, EbookEngineAction);

// ---- opening ----

void EBookHandler::StartEbook(const ContentMetadata& metadata, const GamePlayParams*, const Object& ebook,
                              SceneProgressDelegate progressListener)
{
    _progressListener = std::move(progressListener);
    AudioManager::instance()->StopMusic();
    _book->interactable = false;
    if (const auto book = ebook.Get<EBookPrefab>(); !book || book->_imageList.empty()) {
        LogError("{}: {} has no pictures for its pages", metadata._id, PathOf(&ebook));
        return ContentPlayer::GiveUp(While(this, [this] { onQuit(); }));
    }
    _bookTitle->SetText(metadata._contentName);
    loadEbook(ebook);
}

void EBookHandler::loadEbook(const Object& ebook)
{
    Object& book = Copy(ebook, _canvasTransform.Get());
    book.SetScale(1);
    book.SetRect({});
    _bookPrefab = book.Get<EBookPrefab>();
    _book->_onFlipPage = [this](FLIP_MODE) { PageFlipped(); };
    _book->_onBookTap = [this] { OnBookTap(); };
    ShowPage();
    ShowButtons();
    Start(StartInteractivity());
}

Routine EBookHandler::StartInteractivity()
{
    co_await Listen(NarrationOf(0) ? NarrationOf(0).Seconds() : 1);
    _book->interactable = true;
}

// ---- when the child doesn't turn the page ----

void EBookHandler::SayTask() { _turnCall->Play(); }

bool EBookHandler::IsWaitingForChild() const
{
    return _bookPrefab && canLeftHotSpotWork() && !_narration && !_isPaused && _book->interactable &&
           !_book->IsTurning() && !Hand::IsCovered(Owner());
}

/// Returns the seconds until the child is told to turn the page. A child who reads alone, or has already turned a page,
/// gets more time to look at the picture.
float EBookHandler::Patience() const { return _curPage == 0 && !_wasMuted ? 2 : 30; }

HintSequence EBookHandler::GetHints()
{
    std::vector<const Object*> points;
    for (const Ref<Object>& point : handPointsList)
        points.push_back(&*point);
    return HintSequence().Add(Hint::FromComponents(points));
}

// ---- pages ----

int EBookHandler::PageCount() const { return _bookPrefab ? int(_bookPrefab->_imageList.size()) : 0; }

void EBookHandler::onLeftSelected()
{
    if (_book->interactable && canLeftHotSpotWork())
        _book->Get<InteractiveEbookAutoFlip>()->FlipLeftPage();
}

void EBookHandler::onRightSelected()
{
    if (_book->interactable && canRightHotSpotWork())
        _book->Get<InteractiveEbookAutoFlip>()->FlipRightPage();
}

void EBookHandler::PageFlipped()
{
    _curPage += AtRest - _book->CurrentPaper();
    Stop(_ending); // if the child has turned back from the last page, the book goes on
    ShowPage();
}

void EBookHandler::ShowPage()
{
    for (int paper = 0; paper < 3; ++paper) {
        const int page = _curPage + 1 - paper;
        const Picture picture = page >= 0 && page < PageCount() ? _bookPrefab->_imageList[page] : Picture();
        for (const Ref<Object>& face : {_book->papers[paper].Front, _book->papers[paper].Back})
            face->GetBelow<Image>()->SetPicture(picture);
    }
    _book->StartFlippingPaper = canLeftHotSpotWork() ? AtRest - 1 : AtRest;
    _book->EndFlippingPaper = canRightHotSpotWork() ? AtRest : AtRest - 1;
    _book->SetCurrentPaper(AtRest);

    constexpr float FullBar = 990;
    _progressRect->SetSize({FullBar * float(_curPage) / float(std::max(PageCount() - 1, 1)), _progressRect->Size()._y});
    AdjustButtons();
    Stop(_narration);
    _narration = Start(Narrate());
}

void EBookHandler::AdjustButtons()
{
    _leftButton->SetShown(canLeftHotSpotWork());
    _rightButton->SetShown(canRightHotSpotWork());
}

void EBookHandler::ShowButtons()
{
    _backButton->Show();
    _progressParent->Show();
    Mute(_wasMuted);
    AdjustButtons();
}

void EBookHandler::OnBookTap()
{
    if (!_scaling)
        _scaling = Start(Scale(!_controlsPanel->IsShown()));
}

Routine EBookHandler::Scale(bool shrink)
{
    constexpr float Shrunk = 0.76f, Duration = 0.1f;
    _controlsPanel->Show();
    Tween::FadeTo(_controlsPanel->Owner(), shrink ? 1 : 0, Duration);
    co_await Tween::ScaleTo(*_book->Owner().Parent(), shrink ? Shrunk : 1, Duration);
    _controlsPanel->SetShown(shrink);
}

// ---- the voice ----

Clip EBookHandler::NarrationOf(int page) const
{
    return size_t(page) < _bookPrefab->_audioList.size() ? _bookPrefab->_audioList[size_t(page)] : Clip();
}

Routine EBookHandler::Narrate()
{
    _turnCall->Stop();
    _audioSource->Stop();
    WayOn::SetOpen(*_backButton, false);
    if (const Clip narration = NarrationOf(_curPage)) {
        _audioSource->PlayClip(narration);
        if (_isPaused) // the child was asked whether to leave while the page was turning
            _audioSource->Pause();
        co_await Listen(narration.Seconds());
        OnPageNarrationOver.Raise();
    }
    if (canLeftHotSpotWork())
        co_return;
    if (_bookPrefab->isAudioEbooks) { // such a book never counts as completed, but the child can open the next item
        ContentPlayer::ItemCantBeDone.Raise(true);
        WayOn::SetOpen(*_backButton, true); // this book doesn't close by itself: the child has to tap Back
        co_return;
    }
    _progress = GameplayProgress::Complete;
    ContentPlayer::ItemDone.Raise();
    _ending = Start(EndAfterTheLastSound());
}

/// Waits for so many seconds, not counting the time while the narration is paused.
Routine EBookHandler::Listen(float seconds)
{
    for (float heard = 0; heard < seconds; heard += _isPaused ? 0 : Time::Frame())
        co_await NextFrame();
}

void EBookHandler::HoldNarration(bool hold)
{
    _isPaused = hold;
    hold ? _audioSource->Pause() : _audioSource->Resume();
}

void EBookHandler::PlaySFx(Clip clip) { _audioSource->PlayClip(std::move(clip)); }

void EBookHandler::Mute(bool mute)
{
    _wasMuted = mute;
    _muteButton->SetShown(!mute);
    _unmuteButton->SetShown(mute);
    _audioSource->SetMuted(mute);
}

// ---- the end ----

void EBookHandler::onBackSelected()
{
    if (_progress == GameplayProgress::Quit)
        return onQuit();
    _book->interactable = false;
    _book->SetCurrentPaper(AtRest); // stops a page that is still turning: PageFlipped() would cancel the ending
    Stop(_narration);
    Stop(_ending);
    _ending = After(0.5f, [this] { Report(GameplayProgress::Complete, 3); });
}

void EBookHandler::showQuitPopup()
{
    QirelUtility::AskBeforeLeaving(While(this, [this] { hideQuitPopup(); }), While(this, [this] { onQuit(); }));
    HoldNarration(true);
}

void EBookHandler::hideQuitPopup()
{
    UIManager::DestroyUI<TwoButtonPopup>();
    HoldNarration(false);
}

void EBookHandler::onQuit()
{
    AudioManager::instance()->StopMusic();
    AudioManager::instance()->PlayMusic();
    Report(GameplayProgress::Quit, 0);
}

Routine EBookHandler::EndAfterTheLastSound()
{
    constexpr float TimeToLook = 4; // at a last page that nobody reads aloud
    co_await Listen(NarrationOf(_curPage) ? 1.5f : TimeToLook);
    co_await Until([this] { return !_isPaused && !_audioSource->IsPlaying(); });
    After(0, [this] { Report(GameplayProgress::Complete, 3); });
}

void EBookHandler::Report(GameplayProgress progress, int stars)
{
    StopAll();
    _audioSource->Stop();
    UIManager::DestroyUI<TwoButtonPopup>();
    if (const auto listener = std::exchange(_progressListener, nullptr))
        listener(progress, stars, nullptr);
}
