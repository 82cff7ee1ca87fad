#include "templates/reading_books/phonic_book/karoke_behavior.h"
#include "core/audio/audio_manager.h"
#include "core/audio/audios_resolver.h"
#include "core/extensions/done.h"
#include "engine/scene/knots.h"
#include "engine/text/utf16.h"
#include "templates/reading_books/phonic_book/karoke_player.h"
#include <algorithm>

namespace phonic_book {

COMPONENT(KarokeBehavior);

std::vector<Curve::Knot> TimingOf(const std::vector<CustomKeyFrame>& keyFrames, float clipSeconds)
{
    if (keyFrames.size() < 2)
        return {{0, 0}, {clipSeconds, 1}};
    std::vector<Curve::Knot> timing;
    for (const CustomKeyFrame& frame : keyFrames)
        timing.push_back({frame._time, frame._value});
    if (timing.size() == 2 && timing.back()._time == 1)
        timing.back() = {clipSeconds, 1};
    std::ranges::stable_sort(timing, {}, &Curve::Knot::_time);
    return timing;
}

Answer<Clip> FetchNarration(Ref<Component> caller, AudibleTextInfo audible)
{
    if (audible._audioUrl.empty())
        co_return Clip();
    const auto clip = std::make_shared<Clip>();
    co_await Done([&](Action then) {
        const auto keep = [clip, then](const AudioResolverResponse& answer) {
            if (answer._status)
                *clip = answer._audioClips.front();
            then();
        };
        AudiosResolver::ResolveFromUrls(caller.Get(), keep, {audible.GetAudioUrl()});
    });
    co_return *clip;
}

void KarokeBehavior::Populate(const PhonicBookText& text, const AudibleTextInfo& audible)
{
    _keyFrames = text._customKeyFrames;
    _audible = audible;
    _karokePlayer->PopulateKaroke(audible._letters);

    // Positions are given for a page of this width. On a smaller one, lines of full size would hide the picture.
    constexpr float AuthoredWidth = 1840;
    const float width = Owner().Parent()->Size()._x, scale = std::min(width / AuthoredWidth, 1.0f);
    _karokePlayer->AdjustTextBackground(width * 0.96f, scale);
    const Point anchor = text._textPosition.Anchors();
    Owner().SetRect({anchor, anchor, anchor, text._textPosition.TextPosition() * scale, _karokePlayer->TextBgSize()});
}

Routine KarokeBehavior::HighlightText()
{
    constexpr float TimeToRead = 3; // seconds for the child to read the line if its voice is missing
    co_await Seconds(0.2f);
    if (_karokePlayer->IsTextHighlighted())
        co_return;
    const Clip narration = co_await FetchNarration(this, _audible);
    if (!narration)
        co_return co_await Seconds(TimeToRead);
    AudioManager::instance()->PlayVOSound(narration);
    const Ref<Job> colouring = Start(PlayTextHighlighting(TimingOf(_keyFrames, narration.Seconds())));
    co_await Until([&colouring] { return !colouring; });
    while (AudioManager::instance()->IsVoPlaying())
        co_await Seconds(0.5f);
}

/// Ends when the curve reaches 1, or at its last key if it stays below.
Routine KarokeBehavior::PlayTextHighlighting(std::vector<Curve::Knot> timing)
{
    for (float time = 0; time < timing.back()._time && CurveAt(timing, time) < 1; time += Time::Frame()) {
        _karokePlayer->UpdateMask(CurveAt(timing, time));
        co_await NextFrame();
    }
    _karokePlayer->UpdateMask(1);
}

void KarokeBehavior::Uncolour()
{
    StopAll();
    _karokePlayer->UpdateMask(0);
}

Routine KarokeBehavior::PlayHighlighting()
{
    const Clip narration = co_await FetchNarration(this, _audible);
    const std::u16string letters = Utf16(_audible._letters);
    if (!narration || letters.empty())
        co_return;
    AudioManager::instance()->PlayVOSound(narration);
    co_await _karokePlayer->PlayHighlighting(letters, narration.Seconds() / float(letters.size()) * 0.5f);
}

}
