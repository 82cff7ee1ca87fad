#pragma once
#include "content/inputs/reading_books_inputs.h"
#include "core/vocabulary/spoken_texts.h"
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"

namespace phonic_book {

class KarokePlayer;

/// Seconds of the narration and the share of the line that is coloured by then. Without key frames of its own, or
/// with the two that the editor begins with, a line is coloured evenly.
std::vector<Curve::Knot> TimingOf(const std::vector<CustomKeyFrame>& keyFrames, float clipSeconds);

/// The narration that the word bank names; none if there is none or it can't be fetched.
Answer<Clip> FetchNarration(Ref<Component> caller, AudibleTextInfo audible);

/// One narrated line of a page.
class KarokeBehavior final : public Component {
public:
    void Populate(const PhonicBookText& text, const AudibleTextInfo& audible);
    /// Ends when voice and colour have. A line that has been begun before, or has no narration, is passed over.
    /// Once begun, the colour runs to the end, also when nobody waits for it any more.
    Routine HighlightText();
    void Uncolour();
    Routine PlayHighlighting(); // letter by letter

private:
    Routine PlayTextHighlighting(std::vector<Curve::Knot> timing);

    Needed<KarokePlayer> _karokePlayer;
    std::vector<CustomKeyFrame> _keyFrames;
    AudibleTextInfo _audible;

    DESCRIBE(KarokeBehavior, Component, _karokePlayer)
};

}
