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

/// The statement or instruction of a page, with a button to hear it. Small children can't read it: they hear it once
/// without the button, until any other voice speaks.
class QuestionText : public Component {
public:
    void ShowQuestion(const ActivityInstruction& activityInstruction);
    void OnSoundButtonClick();
    void SayAgain();             // without being asked; not while one is being said
    void TakeAsHeard();          // from now on only for who asks
    bool MaySpeak() const;       // no popup lies over it, nobody speaks or records
    static bool IsOneSpeaking(); // without being asked
    /// A tap on a card that wants to be dragged only says its word: after what tells so, not in its place.
    static void SayAfterTask(Component& card, Action say);
    void Disable() { Hide(); }

    static constexpr std::string_view Gap = "{0}";      // where a word is missing
    static std::string WithGaps(std::string_view text); // as the child reads it

protected:
    void OnEnable() override { SpeakIfNew(); }

    Needed<Text> _questionTxt;
    Ref<Button> _soundButton;
    ActivityInstruction _activityInstruction;

private:
    void SpeakIfNew();
    Routine SpeakInTime();
    Routine Speak(Clip clip);

    Ref<Speaker> _speaker;  // none: speaks only when asked
    float _speaksAfter = 1; // seconds
    bool _isNew = false;    // not heard yet
    Ref<Job> _speaking;
    static inline Ref<Speaker> _heard; // the one that spoke last

    DESCRIBE(QuestionText, Component, _questionTxt, _soundButton, _speaker, _speaksAfter, OnSoundButtonClick, Disable)
};
