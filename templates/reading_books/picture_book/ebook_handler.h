#pragma once
#include "content/hints/reminder.h"
#include "content/play/play_outcome.h"
#include "core/single/scene_singleton.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"

class EBookPrefab;
namespace engine {
class CanvasGroup;
class Speaker;
class Text;
}
namespace EbookCurl {
class InteractiveEbookController;
}

/// Shows a picture book and reads it aloud. There are always three papers: for the previous, the current and the next
/// page. After each turn, the papers get new pictures.
class EBookHandler final : public SceneSingleton<EBookHandler>, public TaskGiver {
public:
    void StartEbook(const ContentMetadata& metadata, const GamePlayParams* parameters, const Object& ebook,
                    SceneProgressDelegate progressListener);

    void SayTask() override;
    bool IsWaitingForChild() const override; // true if the child should turn the page now
    float Patience() const override;
    int CurrentStep() const override { return _curPage; }
    bool IsReadAlone() const override { return _wasMuted; }
    HintSequence GetHints() override;

    // ---- for the components that a book brings along ----
    static inline Event<> OnPageNarrationOver;
    void PlaySFx(Clip clip); // stops the narration and plays this sound
    /// Pauses the voice, or lets the voice go on. After the last page, a book usually closes by itself, but never
    /// while the voice is paused. Pause the voice while you ask the child a question.
    void HoldNarration(bool hold);
    int GetCurrentEbookPageNumber() const { return _curPage; }

    // ---- the controls ----
    void onLeftSelected();
    void onRightSelected();
    void onBackSelected();
    void showQuitPopup();
    void hideQuitPopup();
    void onQuit();
    void OnMuteButton() { Mute(true); }
    void OnUnmuteButton() { Mute(false); }
    void OnBookTap();
    void ShowButtons();

private:
    void loadEbook(const Object& ebook);
    Routine StartInteractivity();
    void PageFlipped();
    void ShowPage();
    void AdjustButtons();
    bool canLeftHotSpotWork() const { return _curPage + 1 < PageCount(); }
    bool canRightHotSpotWork() const { return _curPage > 0; }
    int PageCount() const;
    Clip NarrationOf(int page) const;
    Routine Narrate();
    Routine Listen(float seconds);
    void Mute(bool mute);
    Routine Scale(bool shrink);
    Routine EndAfterTheLastSound();
    void Report(GameplayProgress progress, int stars);

    Needed<EbookCurl::InteractiveEbookController> _book;
    Ref<Object> _canvasTransform; // loadEbook() puts a copy of the book's packed object here
    Needed<Speaker> _audioSource;
    Needed<Object> _leftButton, _rightButton, _muteButton, _unmuteButton, _backButton, _progressParent, _progressRect;
    Needed<CanvasGroup> _controlsPanel;
    Needed<Text> _bookTitle;
    std::vector<Ref<Object>> handPointsList;
    Needed<Speaker> _turnCall; // asks the child to turn the page, even if the book is muted

    Ref<EBookPrefab> _bookPrefab;
    SceneProgressDelegate _progressListener;
    GameplayProgress _progress = GameplayProgress::Quit;
    int _curPage = 0;
    bool _isPaused = false;
    Ref<Job> _narration, _scaling, _ending;
    static inline bool _wasMuted = false; // true if the child has muted the voice; the next book is then muted, too

    DESCRIBE(EBookHandler, SceneSingleton<EBookHandler>, _book, _canvasTransform, _audioSource, _leftButton,
             _rightButton, _muteButton, _unmuteButton, _backButton, _progressParent, _progressRect, _controlsPanel,
             _bookTitle, handPointsList, _turnCall, onLeftSelected, onRightSelected, onBackSelected, showQuitPopup,
             OnMuteButton, OnUnmuteButton, ShowButtons)
};
