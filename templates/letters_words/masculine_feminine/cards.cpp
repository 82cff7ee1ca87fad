#include "templates/letters_words/masculine_feminine/cards.h"
#include "backend/services/metadata_service.h"
#include "content/dragging/finger_place.h"
#include "content/dragging/way_back.h"
#include "core/pictures/image_cache.h"
#include "engine/text/text.h"
#include "engine/ui/image.h"
#include <fmt/format.h>

namespace masculine_feminine {

COMPONENT(CenterCardMasFem);
COMPONENT(MasFemDrag);
COMPONENT(EmptyCardMasFem);

void CenterCardMasFem::Populate(std::string_view key, int panelId)
{
    const AudibleTextInfo word = Metadata().GetAudible(key);
    BaseOption::PopulateFromKey(key);
    if (!word.GetImageUrl().empty())
        _imageCache->LoadImage(word.GetImageUrl());
    _currentText->SetText(word._letters);
    OnClick = [](IActivityOption& card) { card.PlayOptionAudio(nullptr); };
    Owner()._name = fmt::format("{} {}", key, panelId).c_str();
}

// ---- throwing ----

void MasFemDrag::Populate(int id, Object& field, MasFemDragDropDelegate listener)
{
    _id = id;
    _field = &field;
    _initialPosition = Owner().Position();
    _dragDropListener = std::move(listener);
}

void MasFemDrag::ResetPosition() { _wayBack = Tween::MoveTo(Owner(), _initialPosition, WayBackSeconds); }

void MasFemDrag::HearDrag(const PointerEvent& event)
{
    Owner().SetWorldPosition(FingerPlace(Owner(), event._position));
}

void MasFemDrag::HearDragEnd(const PointerEvent& event)
{
    if (event._cancelled)
        return ResetPosition();
    const Rectangle field = _field->LocalRect();
    const float across = (_field->ToLocal(Owner().WorldPosition())._x - field._x) / field._width;
    _dragDropListener(*this, across < 0.4f   ? DropDirection::Left
                             : across > 0.6f ? DropDirection::Right
                                             : DropDirection::None);
}

// ---- a slot ----

void EmptyCardMasFem::SetSpriteData(Picture sprite)
{
    _isDone = true;
    _whiteBG->Show();
    _childComponent->SetPicture(sprite);
    _childComponent->SetOpacity(1);
    Tween::FadeTo(*_tick, 0, 0.3f).Delay(1.5f);
}

}
