#include "games/match_kit/base_scene.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/scene/data.h"
#include "engine/ui/canvas.h"
#include <algorithm>
#include <utility>

namespace match_kit {

COMPONENT(Popup);
COMPONENT(BaseScene);

constexpr float Darkness = 0.859375f, FadeSeconds = 0.2f;

void Popup::OnStart()
{
    onOpen.Raise();
    if (_closesAfter > 0)
        After(_closesAfter, "Close");
}

void Popup::Close()
{
    if (std::exchange(_isClosed, true))
        return;
    onClose.Raise();
    if (parentScene)
        parentScene->ClosePopup(*this);
    Animator* animator = Get<Animator>();
    if (!animator)
        return Destroy();
    if (auto group = Get<CanvasGroup>())
        group->SetTakesTouches(false);
    animator->Play("Close");
    Owner().DestroyAfter(0.5f);
}

Popup& BaseScene::OpenPopup(const Object& packed)
{
    Object& panel = Copy(*Packed("Games/match_kit/Panel"), canvas.Get());
    Tween::FadeTo(panel, Darkness, FadeSeconds).Ease(Ease::Linear);
    Popup& popup = *Copy(packed, canvas.Get()).Get<Popup>();
    popup.parentScene = this;
    _open.push_back({&popup, &panel});
    return popup;
}

void BaseScene::CloseCurrentPopup()
{
    if (HasPopup())
        _open.back()._popup->Close();
}

void BaseScene::ClosePopup(const Popup& popup)
{
    const auto layer = std::ranges::find_if(_open, [&](const Layer& open) { return open._popup.Get() == &popup; });
    if (layer == _open.end())
        return;
    const Ref<Object> panel = layer->_panel;
    _open.erase(layer);
    Tween::FadeTo(*panel, 0, FadeSeconds).Ease(Ease::Linear).Then([panel] { panel->Destroy(); });
}

}
