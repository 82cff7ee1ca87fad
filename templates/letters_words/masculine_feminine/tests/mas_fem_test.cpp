#include "content/activity/tests/playing_activity.h"
#include "content/themes/theme_behavior.h"
#include "engine/ui/image.h"
#include "templates/letters_words/masculine_feminine/cards.h"

using namespace masculine_feminine;

namespace {

class MasFem : public PlayingActivity {
protected:
    std::vector<MasFemDrag*> Stack() const { return _canvases->Owner().GetAllBelow<MasFemDrag>(); }
    Object& Side(bool left) const { return *Seen("ToLeft")->Parent()->Find(left ? "Left" : "Right"); }
    void Throw(bool rightly) const
    {
        constexpr int Feminine = 2; // on the left
        Drag(Stack().back()->Owner(), Side((Stack().back()->PanelId() == Feminine) == rightly));
        Run(0.4f);
    }
    int Lit() const
    {
        int lit = 0;
        for (const Image* icon : _canvases->Owner().GetAllBelow<Image>())
            lit += icon->Owner().Parent()->NameText() == "Icons" && icon->Opacity() == 1;
        return lit;
    }
};

}

TEST_F(MasFem, EveryCardMustReachItsSide)
{
    PlayAsQuestion(Content("MasFem_1"), LearningType::FORMATIVE_ASSESSMENT);
    RunUntilReady();
    Throw(false);
    Drag(Stack().back()->Owner(), *Seen("ToLeft")->Parent()->Find("Owl")); // the middle
    Run(0.4f);
    EXPECT_EQ(Stack().size(), 6u);
    EXPECT_EQ(Stack().back()->Owner().Position()._x, 0);
    for (int thrown = 0; thrown < 6; ++thrown) {
        EXPECT_EQ(Lit(), thrown);
        Throw(true);
    }
    RunUntil([this] { return _reports > 0; });
    EXPECT_EQ(_correct, 1) << "a won page is one right answer";
    EXPECT_EQ(_total, 8);
}

TEST_F(MasFem, APictureStaysAMomentInItsHouse)
{
    Play(Content("MasFem_2"));
    RunUntilReady();
    const Ref<Object> picture = Stack().back()->Find("Picture");
    Throw(true);
    Run(0.8f);
    ASSERT_TRUE(picture);
    EXPECT_EQ(picture->Parent()->NameText(), "Window");
    Run(1.5f);
    EXPECT_FALSE(picture);
    while (!Stack().empty() && !HasFailure())
        Throw(true);
    RunUntil([this] { return _reports > 0; });
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
}

TEST_F(MasFem, AThemeDoesNotLightWhatIsStillToCome)
{
    Object& themes = Make("Themes", nullptr).Add<ThemeBehavior>().Owner();
    Play(Content("MasFem_1"));
    RunUntilReady();
    Throw(true);
    for (Image* icon : _canvases->Owner().GetAllBelow<Image>())
        if (icon->Owner().Parent()->NameText() == "Icons")
            icon->SetTint({0.5f, 0.5f, 1, 1}); // as a theme does it
    EXPECT_EQ(Lit(), 6);
    ThemeBehavior::Instance->OnThemeApplied.Raise();
    EXPECT_EQ(Lit(), 1);
    themes.Destroy();
}

TEST_F(MasFem, ASlotShowsItsTickForAMoment)
{
    Pack("Slot",
         R"({ "masculine_feminine.EmptyCardMasFem": { "whiteBG": "White", "childComponent": "Picture", "tick": "Tick",
        "on": true }, "children": [ { "name": "White", "hidden": true }, { "name": "Picture", "Image": {} },
        { "name": "Tick", "Image": { "picture": "pictures/star" } } ] })");
    Object& slot = Copy(*Packed("Slot"), nullptr);
    slot.Get<EmptyCardMasFem>()->SetSpriteData(Picture{});
    EXPECT_TRUE(slot.Get<EmptyCardMasFem>()->IsDone() && slot.Find("White")->IsOn());
    Run(2);
    EXPECT_EQ(slot.Find<Image>("Tick")->Opacity(), 0);
    slot.Destroy();
}
