#include "templates/tracing/numbers/scene_parts.h"
#include "templates/tracing/numbers/common_util.h"
#include "templates/tracing/numbers/screens.h"

namespace tracing {

COMPONENT(Logo);
COMPONENT(Area);
COMPONENT(StarsEffect);
COMPONENT(WinDialog);
COMPONENT(SingletonManager);

void Logo::OnStart()
{
    After(sleepTime, [this] { LoadScene(); });
}

void Logo::LoadScene() { SceneLoader::LoadScene(nextSceneName); }

void StarsEffect::CreateStarsEffect()
{
    if (!_effectTemplate)
        return;
    Object& effect = Copy(*_effectTemplate, starsEffectParent.Get());
    effect.SetWorldPosition(Deep(Flat(Owner().WorldPosition()), starEffectZPosition));
    effect.SetAngles({0, 180, 0});
}

void WinDialog::Close()
{
    StopAll();
    Area::Close();
    for (const Ref<Animator>& star : _starsFading) {
        star->SetBool("Running", false);
        CommonUtil::ShowChildren(star->Owner(), false);
    }
}

void WinDialog::SetLevelTitle(std::string_view title)
{
    if (levelTitle && !title.empty())
        levelTitle->SetText(title);
}

Routine WinDialog::FadeStars()
{
    for (size_t star = 0; int(star) < starsNumber && star < _starsFading.size(); ++star) {
        AudioSources::PlayEffect(starSoundEffect);
        _starsFading.at(star)->SetBool("Running", true);
        CommonUtil::ShowChildren(_starsFading.at(star)->Owner(), true);
        co_await Seconds(0.5f);
    }
}

void SingletonManager::InitManagers()
{
    for (const Ref<Object>& manager : values)
        if (!FindObject(manager->NameText()))
            CopyTo(*manager, nullptr, {});
}

}
