#include "tests/walks/know_how.h"
#include "templates/letters_words/composing/tests/pupil.h"

static const KnowHow Words(Pupil::Known, [](const Attempt& attempt) {
    Pupil pupil(*attempt._activity, attempt._activity->Content(), &Stroke);
    pupil._isRight = !attempt.IsWrong();
    pupil.Move();
    return true;
});

static const UntilRight Kinds{ContentType::MasFem,           ContentType::Dash,         ContentType::DashShortSound,
                              ContentType::PronounSelection, ContentType::AdjectiveDab, ContentType::Emphasis};
