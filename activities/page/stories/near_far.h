#pragma once
#include "activities/page/common/shell/paged_activity.h"
#include "engine/scene/checks_itself.h"
#include "engine/scene/needed.h"

class PageStars;
namespace engine {
class Animator;
}

namespace stories {

/// Moves the owl while it calls "near" or "far". Each place where the owl can appear has its own owl object with this
/// component. Only one of these objects is visible at a time.
class NearFar_Character final : public Component {
public:
    void CallNear();
    void CallFar();
    void GoIdle();

private:
    void OnStart() override; // lets its speech bubble grow

    Needed<Animator> _mouth;
    Ref<Object> _bubble;
    float _targetScale = 1, _time = 0.3f;

    DESCRIBE(NearFar_Character, Component, _mouth, _bubble, _targetScale, _time, GoIdle)
};

/// The owl can appear at several places. They pulse one after another, and the child taps the place that pulses. Then
/// the owl appears there. Near and far places take turns, beginning with a near place.
class NearFar_Page final : public Component, public KnowsItsStep, public ChecksItself {
public:
    Hint Step() const override;
    void SendQirel(int destination);
    void PlayCloudAudio(Ref<Object> cloud);

private:
    void FindMistakes(std::vector<std::string>& mistakes) const override;
    void OnStart() override;
    void SetNextDest();

    std::vector<Needed<Object>> _destinations; // the places; the first child object of each is the owl at this place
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
