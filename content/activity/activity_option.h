#pragma once
#include "engine/core.h"
#include "engine/scene/values.h"

class ThemeColorTarget;

struct OptionStateColors {
    Colour normalColor{111 / 255.f, 111 / 255.f, 111 / 255.f, 1};
    Colour correctColor{121 / 255.f, 193 / 255.f, 62 / 255.f, 1};
    Colour wrongColor{1, 74 / 255.f, 74 / 255.f, 1};
    void ReplaceStateColors(const OptionStateColors& others) { *this = others; }
    DESCRIBE_RECORD(OptionStateColors, normalColor, correctColor, wrongColor)
};

/// How the outline around a right or wrong answer blinks.
struct OptionStateAnimationParams {
    bool showOutLine = false;
    float outlineDistance = 5;
    float outlineAnimationSpeed = 0.5f; // seconds to fade in or out
    float outlineRepetition = 5;
    void SetParamsForAttempt();      // blinks once, slowly
    void SetParamsForHighlighting(); // blinks several times
    DESCRIBE_RECORD(OptionStateAnimationParams, showOutLine, outlineDistance, outlineAnimationSpeed, outlineRepetition)
};

/// One answer that a child can tap or drag: a letter, syllable, word or picture.
class IActivityOption {
public:
    virtual ~IActivityOption() = default;

    std::string OptionKey; // names an entry of the word bank, which has the text, its picture and its voice
    bool IsCorrect = false;
    Function<void(IActivityOption&)> OnClick; // set by the template; called when the child taps the option

    virtual ThemeColorTarget* OptionColorComponent() const = 0; // may be null
    virtual OptionStateColors& StateColors() = 0;
    virtual OptionStateAnimationParams& StateAnimationParams() = 0;
    virtual void PopulateFromKey(std::string_view key) = 0;
    virtual void PlayWrongState() = 0;
    virtual void PlayCorrectState() = 0;
    virtual void PlayNormalState() = 0;
    /// Says the option's word, then calls `callback`, even if another sound cuts the word off. `callback` isn't called
    /// if the activity has been closed meanwhile.
    virtual void PlayOptionAudio(Action callback) = 0;
    virtual void SetInteractivity(bool value) = 0;
};
