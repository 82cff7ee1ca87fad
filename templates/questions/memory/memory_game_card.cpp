#include "templates/questions/memory/memory_game_card.h"
#include "core/pictures/image_cache.h"
#include "core/vocabulary/spoken_texts.h"
#include "engine/draw/shape.h"
#include "engine/motion/animation.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "engine/ui/image.h"
#include <utility>

namespace memory {

COMPONENT(MemoryGameCard);

void MemoryGameCard::Populate(int pair, std::string key, const AudibleTextInfo& word, Picture pattern)
{
    constexpr float LargestPicture = 256;
    _id = pair;
    _key = std::move(key);
    _frontSprite->SetPicture(pattern);
    _word->SetText(word._letters);
    if (_backSprite)
        _backSprite->LoadImage(word.GetImageUrl(), LargestPicture, false);
    SetNormalBackground();
}

void MemoryGameCard::Flip()
{
    if (_isOver)
        return;
    if (!std::exchange(_isFlipped, true))
        Get<Animation>()->PlayClip("MemoryGameFlip");
    OnTurned.Raise(*this);
}

void MemoryGameCard::Reset()
{
    _isOver = _isFlipped = false;
    _win->Hide();
    Get<Animation>()->PlayClip("MemoryGameFlipBack");
}

void MemoryGameCard::Win()
{
    _isOver = true;
    _win->Show();
    Tween::Punch(Owner());
}

Routine MemoryGameCard::InitialAnimation()
{
    Get<Animation>()->PlayClip("MemoryGameFlip");
    co_await Seconds(5);
    Reset();
}

void MemoryGameCard::ShowSide(bool isFace)
{
    _background->SetColour(isFace ? _flippedBackground : _normalBackground);
    _frontSprite->SetShown(!isFace);
    _face->SetShown(isFace);
}

}
