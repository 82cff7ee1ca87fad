#include "activities/page/taps/different_picture.h"
#include "activities/page/common/shell/page_sounds.h"
#include "activities/page/common/shell/shuffles.h"
#include "core/audio/audio_manager.h"
#include "core/extensions/collections.h"
#include "engine/motion/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include <numeric>

namespace taps {

COMPONENT(StD_Manager);
COMPONENT(StD_pageTemplate);

void StD_Manager::FillPage(Object& page, size_t number) { page.Get<StD_pageTemplate>()->Fill(PagesData.at(number)); }

void StD_pageTemplate::Fill(const StD_Manager::PageData& data)
{
    std::vector<size_t> orders(itemsGroup.at(0)->ChildCount());
    std::iota(orders.begin(), orders.end(), 0);
    SwapWithAnother(orders);
    for (size_t row = 0; row < itemsGroup.size(); ++row)
        Init(*itemsGroup.at(row), data.itemsGroup.at(row), InTurn(orders, row));
    correctAnsCount = std::min(data.correctAnsCount, int(itemsGroup.size())); // each row has one right answer
}

void StD_pageTemplate::Init(Object& group, const StD_Manager::ItemGroup& pictures, size_t place)
{
    for (size_t i = 0; i < group.ChildCount(); ++i)
        group.Child(i).GetBelow<Image>()->SetPicture(pictures.items.at(i > 0));
    const Point3 first = group.Child(0).Position();
    group.Child(0).SetPosition(group.Child(place).Position());
    group.Child(place).SetPosition(first);
    _voices.push_back(pictures.correctVo);
}

void StD_pageTemplate::CorrectChoice(Ref<Object> group)
{
    if (AudioManager::instance()->IsVoPlaying()) // a voice is still naming the previous picture
        return void(Tween::Punch(group->Child(0)));
    Tween::ScaleTo(group->Child(0), 1.2f, 0.3f).ThereAndBack(3).Then([sound = _rightSfx] {
        PageSounds::Effect(sound);
    });
    for (Button* picture : group->GetAllBelow<Button>())
        picture->SetUsable(false);
    PageSounds::Say(PageSounds::From(_voices, size_t(group->Index())));
    if (CountRightAnswer())
        After(3, [this] { Owner().GetAbove<PagedActivity>()->LoadShapePage(); });
}

void StD_pageTemplate::WrongChoice(Ref<Object> picture)
{
    picture->Get<Graphic>()->_takesTouches = false;
    Tween::MoveX(*picture, picture->Position()._x + 30, 0.05f).ThereAndBack(4).Then([picture] {
        picture->Get<Graphic>()->_takesTouches = true;
    });
    PageSounds::Wrong();
    HelpAfterFailures(&picture->Parent()->Child(0));
}

}
