#include "games/adventure/bosses/boss_1_attack_order.h"
#include "games/adventure/bosses/ghost_sprites.h"
#include "games/adventure/proof/in_layout.h"
#include "games/adventure/story/dialogs.h"
#include <set>

namespace adventure {

class Bosses : public InLayout {
protected:
    static BossManager& Boss() { return *Thing("Arena/Boss").Get<BossManager>(); }
    static BOSS_1& Dragon() { return *Thing("Arena/Boss").Get<BOSS_1>(); }
    static Boss1AttackOrder& Orders() { return *Thing("Arena/Boss").Get<Boss1AttackOrder>(); }
    static bool IsBusy() { return Dragon().isDoingOtherAttacking() || Dragon().isAttackSpeed; }
    static bool HasControls() { return ControllerInput::Instance->IsShown() && Menu_GUI::Instance().IsShown(); }

    static void EnterArena()
    {
        PutHero(Thing("Arena").WorldPosition().Flat());
        Thumbs().Play(std::string(30, '.'));
    }
    static void MeetDragonWithoutOrders()
    {
        Orders().attackOrders.clear();
        EnterArena();
    }
};

TEST_F(Bosses, EveryAttackEndsInAHailOfHitsAndTheAimedOnesHurtAHeroWhoStandsStill)
{
    for (int attack = int(Attacks::Disappear); attack <= int(Attacks::Boomerang); ++attack) {
        const Trial trial(9);
        MeetDragonWithoutOrders();
        Dragon().currentHealth = Dragon().health = 1000;
        PutHero({PlaceOf(Dragon())._x - 6, 1});
        const Ref<Job> launched = Orders().Start(Orders().Launch(Attacks(attack)));
        EXPECT_EQ(IsBusy(), Attacks(attack) != Attacks::ThrowStone) << attack;
        float time = 0;
        for (; launched && time < 10; time += 0.125f, Run(0.125f))
            Hurt(Dragon().Owner(), 1, nullptr);
        EXPECT_FALSE(launched || IsBusy()) << attack;
        Run(std::max(2.5f - time, 1.0f));
        if (Attacks(attack) != Attacks::Disappear && Attacks(attack) != Attacks::FlyingSpreadBullet)
            EXPECT_LT(Hero().Health, 5) << attack;
    }
}

TEST_F(Bosses, EveryAttackEndsWhenTheHeroDiesInTheMiddle)
{
    for (int attack = int(Attacks::Disappear); attack <= int(Attacks::Boomerang); ++attack)
        for (const int lives : {0, 1}) {
            const Trial trial(9);
            MeetDragonWithoutOrders();
            Orders().Start(Orders().Launch(Attacks(attack)));
            Run(0.9f);
            GlobalValue::SetSaveLives(lives);
            GameManager::Instance->GameOver();
            Run(lives ? 6 : 0.1f);
            EXPECT_FALSE(IsBusy() || Dragon().isFlyingAttackPrepare) << attack << " with " << lives;
        }
}

TEST_F(Bosses, TheDragonIsSafeBeforeTheFightWhileHeIsGoneAndInADive)
{
    const Trial trial(9);
    const auto isHurt = [] {
        const int before = Dragon().currentHealth;
        Hurt(Dragon().Owner(), 1, nullptr);
        return Dragon().currentHealth < before;
    };
    EXPECT_FALSE(isHurt());
    MeetDragonWithoutOrders();
    Dragon().DisappearShowAction();
    Run(1.9f);
    EXPECT_FALSE(isHurt());
    Run(0.3f);
    Dragon().FlyingAttackCoAction();
    EXPECT_TRUE(isHurt()); // on its way up
    for (int i = 0; i < 50 && !Dragon().isFlyingAttackPrepare; ++i)
        Run(0.1f);
    EXPECT_FALSE(isHurt());
}

TEST_F(Bosses, TheOrdersGoRoundAndHoldAllTenAttacks)
{
    const Trial trial(9);
    LevelMapType::Instance->playerNoLimitLife = true;
    std::set<Attacks> attacks;
    for (const AttackOrder& order : Orders().attackOrders)
        attacks.insert(order.attackRandomList.begin(), order.attackRandomList.end());
    EXPECT_EQ(attacks.size(), 10);
    EnterArena();
    Run(1);
    Orders().Play(); // must not start a second schedule
    std::string seen = "0";
    for (int i = 0; i < 500 && seen.size() < 6; ++i, Run(0.125f))
        if (const char order = char('0' + Orders().current); order != seen.back())
            seen += order;
    EXPECT_EQ(seen, "012301");
}

TEST_F(Bosses, TheDragonsEndTakesTheControlsAndFinishesTheLayout)
{
    const Trial trial(9);
    EnterArena();
    Dragon().BoomerangAttackCoAction();
    Run(1);
    Hurt(Dragon().Owner(), std::numeric_limits<int>::max(), nullptr);
    EXPECT_FALSE(IsBusy() || HasControls() || FindObject("Boomerang"));
    const int health = Hero().Health;
    Hurt(Hero().Owner(), 1, nullptr);
    EXPECT_EQ(Hero().Health, health);
    Run(4.3f);
    EXPECT_TRUE(GameManager::IsPlaying());
    Run(1.5f);
    EXPECT_EQ(*AdventureConstant::CURRENT_LEVEL, 10);
    EXPECT_EQ(GameManager::Instance->MissionStarCollected, 3);
    EXPECT_TRUE(!Dragon().IsShown() && Thing("Arena/Prize").IsShown());
}

TEST_F(Bosses, ADartThatArrivesAfterTheGameIsLostWinsNoBook)
{
    for (const int layout : {9, 19, 29}) {
        const Trial trial(layout);
        EnterArena();
        GlobalValue::SetSaveLives(0);
        GameManager::Instance->GameOver();
        Hurt(Boss().Owner(), 100, nullptr);
        Run(0.5f);
        EXPECT_FALSE(Boss().isDead || Thing("Arena/Prize").IsShown()) << layout;
    }
}

TEST_F(Bosses, ARowHangsBelowALowCeiling)
{
    const Trial trial(9);
    MeetDragonWithoutOrders();
    Add(R"({ "layer": "Ground", "BoxCollider": { "size": [1, 1] } })", {0, 3.5f});
    Dragon().FallingObjectAttackCoAction();
    Run(0.1f);
    EXPECT_NEAR(FindObject("FallingApple")->WorldPosition()._y - PlaceOf(Hero())._y, 2.4f, 0.05f);
}

TEST_F(Bosses, DoingNothingOrOnlyRunningLosesToEach)
{
    for (const int layout : {9, 19, 29})
        for (const char move : {'.', 'r'}) {
            const Trial trial(layout);
            GlobalValue::SetSaveLives(0);
            EnterArena();
            EXPECT_TRUE(HasControls() && CameraFollow::Instance->isFollowing && !Hero().isFrozen && Boss().IsShown());
            EXPECT_EQ(Thing("Arena/Gate/Bars").Position()._y, 2);
            Thumbs().Play(std::string(8 * 90, move));
            EXPECT_TRUE(Hero().isDead) << layout << move;
        }
}

TEST_F(Bosses, ABossWhoDoesntEndTheLayoutDropsHisGiftAndGoes)
{
    const Trial trial(2);
    const Ref<Object> boss = &Add(R"({ "BoxCollider": { "trigger": true }, "BOSS_2": { "characterImage": "." },
        "EnemySpawnItem": { "forceSpawnObj": { "use": "Games/adventure/made/Key" } } })",
                                  {0, -0.5f});
    for (int hit = 0; hit < 5; ++hit) {
        EXPECT_FALSE(boss->Get<BossManager>()->isDead);
        Hurt(*boss, 100, nullptr);
    }
    Run(2.1f);
    EXPECT_TRUE(!boss && GameManager::IsPlaying() && GameManager::Instance->isHasKey());
}

TEST_F(Bosses, ADragonOfOtherDataSwatsOnlyInAChargeThrowsStonesThatFollowAndStaysWhenBeaten)
{
    const Trial trial(2);
    BOSS_1& boss = *Add(R"({ "BoxCollider": { "at": [0, 0.5], "trigger": true }, "CheckTargetHelper": {},
        "Controller2D": { "collisionMask": "Ground" }, "Animator": { "states": [{ "name": "A" }] },
        "BOSS_1": { "characterImage": ".", "MeleePoint": ".", "attackPoint": "High", "punchType": "OnlySpeedAttack",
            "deadBehavior": "None", "useTrack": true, "speadBullet": 1, "Stone": { "use": "./made/Pebble" } },
        "children": [{ "name": "High", "place": [0, 4] }] })")
                        .Get<BOSS_1>();
    boss.Play();
    Run(1.5f);
    EXPECT_FALSE(boss.isMeleeAttacking);
    boss.SpeedAttackCoAction();
    Run(0.1f);
    EXPECT_TRUE(boss.isMeleeAttacking);

    boss.Owner().Send("AnimThrowAttack");
    PutHero(PlaceOf(Hero()) + Point{3, 0});
    Run(2);
    EXPECT_EQ(Hero().Health, 4);

    Hurt(boss.Owner(), 10, nullptr);
    Run(6);
    EXPECT_TRUE(boss.isDead && boss.IsShown() && GameManager::IsPlaying());
}

TEST_F(Bosses, ATrailKeepsItsLengthFadesAndGoes)
{
    const Trial trial(2);
    GhostSprites& trail =
        *Add(R"({ "Sprite": { "picture": "pictures/owl" }, "GhostSprites": { "TrailSize": 4, "Spacing": 2 } })")
             .Get<GhostSprites>();
    trail.allowGhost = true;
    Run(9 / 64.0f);
    EXPECT_EQ(trail.Ghosts().size(), 3);
    Run(1);
    ASSERT_EQ(trail.Ghosts().size(), 4);
    EXPECT_EQ(trail.Ghosts()[3]->Opacity(), 0.75f);
    EXPECT_EQ(trail.Ghosts()[0]->Opacity(), 0);
    trail.allowGhost = false;
    Run(0.02f);
    EXPECT_FALSE(FindObject("GhostSprite"));
}

TEST_F(Bosses, DartsAreSpentKeepTheirRateAndBreakACrate)
{
    const Trial trial(9);
    const Ref<Object> crate = &Thing("Crate");
    LevelMapType::Instance->playerUnlimitedBullet = false;
    PutHero(crate->WorldPosition().Flat() - Point{1.5f, 0.4f});
    Thumbs().Play("f.f.f.....");
    EXPECT_FALSE(crate);
    EXPECT_EQ(GlobalValue::Bullets(), 1); // the second tap came too soon
    Thumbs().Play("f...");
    EXPECT_FALSE(Hero().Get<IRangeAttack>()->Fire(false));
}

// ---- conversations ----

TEST_F(Bosses, TheCamelGivesItsKeyOnceAndSaysLessTheSecondTime)
{
    const Trial trial(19);
    const Point before = Thing("Friend").WorldPosition().Flat() - Point{1.8f, 0};
    for (const int lines : {3, 1}) {
        PutHero(before);
        Run(0.2f);
        EXPECT_FALSE(ControllerInput::Instance->IsShown() || Menu_GUI::Instance().IsShown());
        int taps = 0;
        for (; DialogManager::Instance->isWorking; ++taps)
            DialogManager::Instance->Next();
        DialogManager::Instance->Next(); // one tap too many
        Run(0.2f);
        EXPECT_EQ(taps, lines);
        EXPECT_TRUE(HasControls());
        EXPECT_EQ(GameManager::Instance->isHasKey(), lines == 3);
        GameManager::Instance->SetHasKey(false);
        PutHero(before + Point{2, 0});
        Run(0.2f);
    }
}

TEST_F(Bosses, AConversationMayNarrowTheViewBeSkippedAndEndTheLayout)
{
    const Trial trial(2);
    const Object& talk = Add(R"({ "BoxCollider": { "trigger": true }, "DialogUITrigger": { "limitLeftPos": 1,
        "limitRightPos": 40, "isFinishLevel": true, "disableWhenDone": true, "dialogs": [{ "messages": "one" }, {}] } })");
    Run(0.5f);
    EXPECT_FALSE(CameraFollow::Instance->isFollowing);
    Run(1);
    EXPECT_TRUE(CameraFollow::Instance->isFollowing);
    EXPECT_EQ(CameraFollow::Instance->_min._x, PlaceOf(Hero())._x - 1);
    EXPECT_EQ(DialogManager::Instance->Owner().GetBelow<Text>()->Written(), "one");

    const Ref<Object> bubble = &Add(R"({ "DialogHandler": { "messages": "two", "messageContainer": ".",
        "LeftDialog": { "use": "./Speech" } } })");
    Run(0.5f);
    EXPECT_EQ(bubble->GetBelow<Text>()->Written(), "two");
    bubble->Send("Skip");
    EXPECT_FALSE(bubble || talk.IsShown() || DialogUITrigger::Talking);
    EXPECT_EQ(GameManager::Instance->State, GameManager::GameState::Finish);
}

TEST_F(Bosses, ASingleBubbleHandsOverToTheConversation)
{
    const Trial trial(2);
    DialogManager::Instance->StartDialog({{{}, {}, true, "one", {}}, {{}, {}, true, "two", {}}}, nullptr, false, false,
                                         nullptr);
    const Ref<Object> bubble =
        &Add(R"({ "DialogHandler": { "messageContainer": ".", "LeftDialog": { "use": "./Speech" } } })");
    Run(0.1f);
    bubble->Send("Next");
    Run(0.5f);
    EXPECT_FALSE(bubble);
    EXPECT_EQ(DialogManager::Instance->Owner().GetBelow<Text>()->Written(), "two");
}

}
