#pragma once
#include "content/hints/reminder.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include "templates/reading_books/story_book/ib_enumerations.h"

namespace engine {
class Button;
class Speaker;
class Text;
}
class ImageCache;
class TemplatesHud;

namespace story_book {

/// Appears after a book's last page. Here, children confirm that they have read the book, and rate it. If they have
/// read for too short a time, the page asks them to read the book again.
class InteractiveEbookEndPage final : public Component, public TaskGiver {
public:
    void Populate(bool wasLongEnough, int earlierRating, std::string_view pictureUrl); // also shows the page

    // These functions help a child who doesn't know how to go on: a voice and a hand show which button to tap. After
    // the child has rated the book, the help comes sooner, because the rating alone doesn't end the book.
    void SayTask() override;
    bool IsWaitingForChild() const override;
    HintSequence GetHints() override;
    float Patience() const override { return _isRated ? 2 : 10; }
    int CurrentStep() const override { return _wasLongEnough + _isRated; }

    Function<void(EBOOK_CONTAINER)> _onPressBackButton;
    Action _onBookComplete;
    Function<void(int)> _onPressFeedback; // passes 1 if the child liked the book, otherwise -1

private:
    void OnPressComplete();
    void OnPressFeedback(int status); // `status` is a STUDENT_FEEDBACK
    void ShowRating(int rating);
    const Button& WayOn() const;

    Needed<TemplatesHud> _hud;
    Ref<Text> _endPageMessage;
    Needed<Button> _completeButton, _likeButton, _dislikeButton;
    Needed<Object> _likeChosen, _dislikeChosen;
    std::vector<Ref<Object>> _longEnough; // shown if the child has read long enough
    Needed<Object> _tooShort;             // shown if the child has read for too short a time
    Ref<ImageCache> _endImage;
    Needed<Object> _bookCompleteStamp;
    Ref<Speaker> _voice;
    Clip _readAgain, _wasItGood; // the messages, spoken for children who can't read them
    Clip _sayThatItIsRead;
    bool _wasLongEnough = false, _isRated = false;

    DESCRIBE(InteractiveEbookEndPage, Component, _hud, _endPageMessage, _completeButton, _likeButton, _dislikeButton,
             _likeChosen, _dislikeChosen, _longEnough, _tooShort, _endImage, _bookCompleteStamp, _voice, _readAgain,
             _wasItGood, _sayThatItIsRead, OnPressComplete, OnPressFeedback)
};

}
