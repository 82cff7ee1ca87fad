#include "tools/ocr/editor/ui_word_slide.h"
#include "engine/text/text.h"
#include "engine/ui/input.h"
#include "tools/ocr/editor/audio_player.h"
#include "tools/ocr/editor/ui_word_highliting_resizer.h"

namespace ocr {

COMPONENT(UI_WordSlide);

void UI_WordSlide::Stand(int word, float part)
{
    id = word;
    Owner()._name = Name("Marker" + std::to_string(word + 1));
    Find<Text>("Number")->SetNumber(word + 1);
    MoveTo(std::min(part, 1.f));
    Show();
}

void UI_WordSlide::HearClick(const PointerEvent&)
{
    AudioPlayer& audioPlayer = *Owner().GetAbove<AudioPlayer>();
    if (Input::IsDown(Key('D')))
        audioPlayer.DeleteMarker(id);
    else if (Input::IsDown(Key('G')))
        Owner().GetAbove<UI_WordHighlitingResizer>()->ShowHighlitingWord(id);
    else if (Input::IsDown(Key('X')))
        audioPlayer.XchangeMarker1(id);
    else
        audioPlayer.XchangeMarker2(id);
}

void UI_WordSlide::HearDrag(const PointerEvent& event)
{
    constexpr float Fineness = 0.25f, Margin = 2;
    const float width = Owner().Parent()->Size()._x;
    const float pos = _grip * width + Fineness * (event._position._x - event._start._x);
    if (pos > Margin && pos < width - Margin)
        MoveTo(pos / width);
}

void UI_WordSlide::HearDragEnd(const PointerEvent& event)
{
    if (!event._cancelled)
        Owner().GetAbove<AudioPlayer>()->UpdateWordPos(id, Owner().AnchorMin()._x);
}

}
