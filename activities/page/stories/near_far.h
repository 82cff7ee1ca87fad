#pragma once
#include "activities/page/common/shell/paged_activity.h"
#include "engine/scene/checks_itself.h"
#include "engine/scene/needed.h"

class PageStars;
namespace engine {
class Animator;
}

namespace stories {

/// The owl at one of its places.
class NearFar_Character final : public Component {
public:
    void CallNear();
    void CallFar();
    void GoIdle();

private:
    void OnStart() override; // its bubble pops up

    Needed<Animator> _mouth;
    Ref<Object> _bubble;
    float _targetScale = 1, _time = 0.3f;

    DESCRIBE(NearFar_Character, Component, _mouth, _bubble, _targetScale, _time, GoIdle)
};

/// Places invite a tap one after another, and the owl appears there: first near, then far, and so on.
class NearFar_Page final : public Component, public KnowsItsStep, public ChecksItself {
public:
    Hint Step() const override;
    void SendQirel(int destination);
    void PlayCloudAudio(Ref<Object> cloud);

private:
    void FindMistakes(std::vector<std::string>& mistakes) const override;
    void OnStart() override;
    void SetNextDest();

    std::vector<Needed<Object>> _destinations; // the first child of each is the owl there
    Needed<Object> _currentQirel;
    Clip _bubblySFX, _pressSFX;
    std::vector<Ref<Object>> _clouds;
    size_t _correctAnswerCount = 0;

    DESCRIBE(NearFar_Page, Component, _destinations, _currentQirel, _bubblySFX, _pressSFX, _clouds, SendQirel,
             PlayCloudAudio)
};

class NearFar_Template final : public PagedActivity {
public:
    void PlayStar(int star);
    void GameEnd();

private:
    void OnStart() override;
    size_t PageCount() const override { return Pages.size(); }
    const Object& PageTemplate(size_t page) const override { return *Pages.at(page); }

    std::vector<Ref<Object>> Pages;
    Clip _correctSFX, _doneSFX;
    Ref<PageStars> _stars;

    DESCRIBE(NearFar_Template, PagedActivity, Pages, _correctSFX, _doneSFX, _stars)
};

}
