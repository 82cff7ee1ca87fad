#pragma once
#include "core/vocabulary/spoken_texts.h"
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"

namespace engine {
class Button;
class Speaker;
class Text;
}

/// The statement or instruction of a page, with a button to hear it. As small children can't read, it also speaks once
/// by itself, until any other voice begins.
class QuestionText : public Component {
public:
    void ShowQuestion(const ActivityInstruction& activityInstruction);
    void OnSoundButtonClick();
    void SayAgain();             // speaks again without a tap, unless any QuestionText is speaking
    void TakeAsHeard();          // until the next question, it only speaks when its button is tapped
    bool MaySpeak() const;       // true if the child can reach its button and no other voice is heard
    static bool IsOneSpeaking(); // true while any QuestionText speaks without a tap
    /// For a tap on a card that has to be dragged: such a tap only says the card's word. If a QuestionText is speaking,
    /// `say` is called when it has finished, so that the word doesn't cut the task off.
    static void SayAfterTask(Component& card, Action say);
    void Disable() { Hide(); }

    static constexpr std::string_view Gap = "{0}";      // where a word is missing
    static std::string WithGaps(std::string_view text); // dots in place of each Gap, for the child to read

protected:
    void OnEnable() override { SpeakIfNew(); }

    Needed<Text> _questionTxt;
    Ref<Button> _soundButton;
    ActivityInstruction _activityInstruction;

private:
    void SpeakIfNew();
    Routine SpeakInTime();
    Routine Speak(Clip clip);

    Ref<Speaker> _speaker;  // if null, it only speaks when its button is tapped
    float _speaksAfter = 1; // seconds
    bool _isNew = false;    // not heard yet
    Ref<Job> _speaking;
    static inline Ref<Speaker> _heard; // the speaker that was used last, by any QuestionText

    DESCRIBE(QuestionText, Component, _questionTxt, _soundButton, _speaker, _speaksAfter, OnSoundButtonClick, Disable)
};
