#include "content/hints/hint_manager.h"
#include "content/hints/hint_hand_controller.h"
#include "content/hints/hint_helper.h"
#include <algorithm>

COMPONENT(HintManager);
COMPONENT(HintHelper);

void HintManager::Add(HintProvider* provider)
{
    if (provider)
        _providers.insert(_providers.begin(), provider);
}

void HintManager::Remove(HintProvider* provider)
{
    const auto found = std::find_if(_providers.begin(), _providers.end(),
                                    [provider](const Ref<HintProvider>& known) { return known.Get() == provider; });
    if (found == _providers.end())
        return;
    _providers.erase(found);
    if (_hintObject)
        _hintObject->Stop();
}

void HintManager::Play()
{
    std::erase_if(_providers, [](const Ref<HintProvider>& provider) { return !provider; });
    if (_providers.empty())
        return;
    for (const Hint& hint : _providers.front()->GetHints()._hints)
        hint.Play();
}

bool HintManager::IsShowing() { return instance() && instance()->Hand() && instance()->Hand()->Owner().IsShown(); }

void HintHelper::OnEnable()
{
    if (HintManager::instance())
        HintManager::instance()->Add(Get<HintProvider>());
}

void HintHelper::OnDisable()
{
    if (HintManager::instance())
        HintManager::instance()->Remove(Get<HintProvider>());
}
