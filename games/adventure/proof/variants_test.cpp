// Settings of enemies, shots and traps that no layout uses, and things that seldom happen to them.
#include "games/adventure/bosses/ghost_sprites.h"
#include "games/adventure/enemies/adventure_enemy.h"
#include "games/adventure/enemies/smart_projectile_attack.h"
#include "games/adventure/fighting/explosives.h"
#include "games/adventure/fighting/shots.h"
#include "games/adventure/proof/in_layout.h"
#include <fmt/format.h>

namespace adventure {

class Variants : public InLayout {
protected:
    /// Creates an enemy with only the components that it needs, five units to the right of the hero. The tests use
    /// layout 4, because the ground there is flat.
    static Object& Animal(std::string_view kind, std::string_view values, std::string_view more = {})
    {
        return Add(fmt::format(R"({{ "layer": "Enemies", "BoxCollider": {{ "at": [0, 0.5], "trigger": true }}, {}
            "Controller2D": {{ "collisionMask": "Ground" }}, "Animator": {{ "states": [{{ "name": "A" }}] }},
            "CheckTargetHelper": {{ "targetLayer": "Player", "detectDistance": 3 }}, "{}": {{ {} }} }})",
                               more, kind, values),
                   {5, 0.05f});
    }
    static AdventureEnemy& General(std::string_view values)
    {
        return *Animal("SmartEnemyGrounded", values).Get<AdventureEnemy>();
    }
    static bool MovesWithin(float seconds, const Object& object)
    {
        const float x = object.WorldPosition()._x;
        return HappensWithin(seconds, [&] { return object.WorldPosition()._x != x; });
    }
    static size_t CountOf(Name tag) { return AllTagged(tag).size(); }
};

TEST_F(Variants, AWalkerCountsDamageOrIsImmortalAndAGrenadeEndsAnyOther)
{
    const Trial trial(4);
    Object& counting = Animal("EnemyAI", R"("healthType": "HealthAmount", "health": 50)");
    Hurt(counting, 49, nullptr);
    EXPECT_FALSE(counting.Get<Creature>()->isDead);
    Hurt(counting, 1, nullptr);
    EXPECT_TRUE(counting.Get<Creature>()->isDead);

    Creature& immortal = *Animal("EnemyAI", R"("healthType": "Immortal")").Get<Creature>();
    Creature& tough = *Animal("EnemyAI", R"("maxHitToKill": 3)").Get<Creature>();
    Add(R"({ "Grenade": { "collisionLayer": "Enemies" } })", {5, 0}).Get<Grenade>()->DoExplosion();
    EXPECT_TRUE(tough.isDead && !immortal.isDead);
}

TEST_F(Variants, AKnockFromBelowBeatsAnEnemyOnTheBlock)
{
    const Trial trial(4);
    const Ref<Object> block = Only("GiftBox");
    Creature& guard = *Animal("EnemyGrounded", R"("health": 20000, "moveSpeed": 0)").Get<Creature>();
    guard.Owner().SetWorldPosition(block->WorldPosition().Flat() + Point{0, 0.6f});
    PutHeroAt(block, {0, -3.5f});
    Thumbs().Play(".jjj");
    EXPECT_TRUE(guard.isDead);
}

TEST_F(Variants, TheStopEventHoldsGuardsFlyersAndPlatforms)
{
    const Trial trial(4);
    const std::pair<const char*, const char*> kinds[] = {
        {"EnemyGrounded", ""},
        {"SimpleFlyingEnemy", ""},
        {"PlatformController", R"("route": { "waitTime": 0, "localWaypoints": [[0, 0], [9, 0]] })"}};
    for (const auto& [kind, values] : kinds) {
        const Object& animal = Animal(kind, values);
        Run(0.1f);
        Broadcast(&IListener::IOnStopMovingOn);
        EXPECT_FALSE(MovesWithin(0.5f, animal)) << kind;
        Broadcast(&IListener::IOnStopMovingOff);
        EXPECT_TRUE(MovesWithin(0.1f, animal)) << kind;
    }
}

TEST_F(Variants, WhenTheGameIsLostAnEnemyStandsOrGoesOnToEat)
{
    const Trial trial(4);
    const AdventureEnemy& resting = General("");
    const AdventureEnemy& hungry = General(R"("playerDieBehavior": "EATING")");
    Run(0.1f);
    GlobalValue::SetSaveLives(0);
    GameManager::Instance->GameOver();
    EXPECT_TRUE(!resting.isPlaying && resting.enemyState == ENEMYSTATE::IDLE);
    EXPECT_EQ(hungry.enemyState, ENEMYSTATE::WALK);
}

TEST_F(Variants, AFishThatIsHitFallsBackIntoTheWater)
{
    const Trial trial(4);
    const Ref<Object> fish = &Animal("MonsterFish", "", R"("Body": { "kind": "Moved" },)");
    Hurt(*fish, 1, nullptr);
    EXPECT_FALSE(fish->Get<Collider>()->IsOn());
    EXPECT_TRUE(HappensWithin(4, [&] { return !fish; }));
}

TEST_F(Variants, TheHeroAndTheEnemiesBarsCanBeTakenOut)
{
    const Trial trial(4);
    Hurt(General(R"("health": 9, "healthbarObj": { "use": "./made/HealthBar" })").Owner(), 1, nullptr);
    EXPECT_EQ(CountOf("HealthBar"), 1);
    GameManager::Instance->DestroyItems();
    EXPECT_TRUE(CountOf("HealthBar") == 0 && !GameManager::Instance->Player);
}

TEST_F(Variants, AKnockBackStunsLongerAndAShockingShotShocks)
{
    const Trial trial(4);
    AdventureEnemy& enemy = General(R"("health": 9, "hitBehavior": "CANKNOCKBACK")");
    Run(0.1f);
    Hurt(enemy.Owner(), 1, nullptr);
    EXPECT_FALSE(MovesWithin(1.9f, enemy.Owner()));
    EXPECT_TRUE(MovesWithin(0.3f, enemy.Owner()));
    enemy.TakeDamage(1.0f, {}, nullptr, {}, BulletFeature::Shocking);
    EXPECT_EQ(enemy.enemyEffect, ENEMYEFFECT::SHOKING);
}

TEST_F(Variants, AnEnemyWhoChasesFromTheStartMayStandWhenHeHasLostTheHero)
{
    const Trial trial(4);
    AdventureEnemy& enemy = General(R"("startAction": "CHASING", "dismissDetectPlayerAct": "Stand")");
    Run(0.3f);
    EXPECT_TRUE(enemy.isPlayerDetected && enemy.velocity._x < 0);
    PutHeroAt(&enemy.Owner(), {12, 2});
    Run(1);
    EXPECT_FALSE(enemy.isPlayerDetected);
    EXPECT_NEAR(enemy.velocity._x, 0, 0.01f);
}

TEST_F(Variants, AnAlarmIsOnlyLogged)
{
    const Trial trial(4);
    const AdventureEnemy& enemy = General(R"("startAction": "CHASING", "detectPlayerAct": "Alarm")");
    Run(0.3f);
    EXPECT_TRUE(enemy.isPlayerDetected);
    ++_errorsExpected;
}

TEST_F(Variants, AnExplodedOneLeavesPuddlesAndBursts)
{
    const Trial trial(4);
    AdventureEnemy& enemy = General(R"("bloodPuddleFX": { "use": "./made/Splash", "tag": "Puddle" },
        "explosionFX": [{ "use": "./made/Splash", "tag": "Burst" }])");
    enemy.SetEnemyEffect(ENEMYEFFECT::EXPLOSION);
    Hurt(enemy.Owner(), 1, nullptr);
    EXPECT_TRUE(CountOf("Puddle") >= 3 && CountOf("Puddle") <= 5); // one is from the hit
    EXPECT_TRUE(CountOf("Burst") == 1 || CountOf("Burst") == 2);
}

TEST_F(Variants, AnEagleStaysWhenTheHeroIsPutBackDuringHisWarning)
{
    const Trial trial(21);
    const Ref<Object> eagle = Only("Eagle");
    PutHeroAt(eagle, {-2, -4});
    ASSERT_TRUE(HappensWithin(1, [&] { return eagle->Find("Alarm")->IsShown(); }));
    GameManager::Instance->GameOver();
    Run(4);
    EXPECT_TRUE(eagle && !eagle->Find("Alarm")->IsShown());
}

TEST_F(Variants, AHiderWhoWasSwitchedOffAndOnThrowsOnceARound)
{
    const Trial trial(8);
    const Ref<Object> hider = Only("Hider");
    for (const bool on : {false, true})
        hider->Get<Creature>()->SwitchOn(on);
    PutHeroAt(hider, {-5, 0});
    Hero().isBlinking = true;
    for (int round = 0; round < 4; ++round) {
        ASSERT_TRUE(HappensWithin(2.1f, [&] { return hider->Get<Collider>()->IsOn(); }));
        EXPECT_FALSE(HappensWithin(1.9f, [&] { return !hider->Get<Collider>()->IsOn(); }));
        Run(0.3f);
    }
}

TEST_F(Variants, AGrenadeThatNeverLandsGoes)
{
    const Trial trial(4);
    const Ref<Object> grenade = &Add(R"({ "use": "./made/BigSnowball" })", {0, -10});
    EXPECT_TRUE(HappensWithin(16, [&] { return !grenade; }));
}

TEST_F(Variants, APowerShotBlastsThoseNearItsEnd)
{
    const Trial trial(4);
    const Creature& near = *Animal("EnemyGrounded", R"("health": 500, "moveSpeed": 0)").Get<Creature>();
    Add(R"({ "SimpleProjectile": { "timeToLive": 0.3,
        "newBulletEffect": { "use": "./made/Splash", "Grenade": { "collisionLayer": "Enemies" } } } })",
        {1, 2})
        .Get<Projectile>()
        ->Initialize(&Hero().Owner(), {1, 0}, {}, true);
    Run(0.5f);
    EXPECT_EQ(near.currentHealth, 400);
}

TEST_F(Variants, ABarrelPointsWhereItShootsAtItsFixedTarget)
{
    const Trial trial(4);
    Object& cannon = Add(R"({ "SmartProjectileAttack": { "arrow": { "use": "./made/Lob" }, "firePoint": ".",
        "fixedTarget": "Mark", "cannonBody": "Barrel", "stepForceCheck": 0.1 },
        "children": [{ "name": "Barrel" }, { "name": "Mark", "place": [4, 0] }] })",
                         {2, 1});
    EXPECT_TRUE(cannon.Get<SmartProjectileAttack>()->Shoot(nullptr));
    EXPECT_FALSE(cannon.Get<SmartProjectileAttack>()->Shoot(nullptr));
    Run(0.1f);
    EXPECT_NEAR(cannon.Find("Barrel")->Angles()._z, 45, 0.1f);
    const Ref<Object> lob = FindObject("Lob");
    EXPECT_TRUE(
        HappensWithin(2, [&] { return Distance(cannon.Find("Mark")->WorldPosition(), lob->WorldPosition()) < 0.5f; }));
}

TEST_F(Variants, AZoneMaySpareTheRisingHeroAndHurtOnlyOnce)
{
    const Trial trial(2);
    Thumbs().Play(".");
    Hero().Jump();
    Add(R"({ "BoxCollider": { "size": [9, 12], "trigger": true },
        "GiveDamageToTarget": { "targetLayer": "Player", "deadDamageToPlayer": "FallTo", "repeatDamage": false } })");
    EXPECT_FALSE(IsHurtWithin(0.25f));
    Run(4);
    EXPECT_EQ(Hero().Health, Hero().maxHealth - 1);
}

TEST_F(Variants, AnAmbushMaySendAMessageAndGiveNoKey)
{
    const Trial trial(2);
    const Object& ambush = Add(R"({ "BoxCollider": { "trigger": true }, "GroupEnemySystem": { "getKeyType": "NOKEY",
        "sendMessage": true, "enemyGroup": [{ "miniGroup": ["Rival"] }], "showOrderGroup": [1], "targetCameraLook": "Rival" },
        "children": [{ "name": "Rival", "place": [6, 0], "BoxCollider": {}, "BOSS_2": { "characterImage": "." },
            "Animator": { "states": [{ "name": "Waits", "next": [{ "to": "Fights", "when": ["Attack"] }] }, { "name": "Fights" }] } }] })");
    Run(1);
    EXPECT_EQ(ambush.Find<Animator>("Rival")->State(), Name("Fights"));
    ambush.Find("Rival")->Hide();
    Run(0.1f);
    EXPECT_TRUE(GroupEnemySystemUI::Instance->Find("Clean")->IsShown());
    EXPECT_FALSE(GameManager::Instance->isHasKey());
}

TEST_F(Variants, ABallWeighsAPulleyDown)
{
    const Trial trial(23);
    const Ref<Object> right = Only("Pulley")->Find("Wheels/Right");
    Add(R"({ "layer": "Platform", "BoxCollider": {}, "Controller2D": { "collisionMask": "Ground, Platform" },
        "SimpleGravityObject": {} })")
        .SetWorldPosition(right->WorldPosition().Flat() + Point{0, 1});
    Run(3);
    EXPECT_NEAR(right->Position()._y, -1.2f, 0.01f);
}

TEST_F(Variants, AFlameBurnsInTheChosenColour)
{
    const Trial trial(2);
    for (int choice = 0; const char* colour : {"Red", "Blue", "Green"}) {
        const Object& flame = Add(fmt::format(
            R"({{ "use": "./made/BossFlame", "Boss_SuperAttackFlame": {{ "effectChoose": {} }} }})", choice++));
        Run(1.2f);
        for (const std::string_view other : {"Red", "Blue", "Green"})
            EXPECT_EQ(flame.Find(other)->IsShown(), other == colour);
    }
}

TEST_F(Variants, AGateThatIsSetToManualComesDownOnlyWhenTold)
{
    const Trial trial(2);
    Object& gate = Add(R"({ "BoxCollider": { "trigger": true }, "CloseGateBoss": { "TheGate": "Bars" },
        "children": [{ "name": "Bars", "place": [0, 3] }] })");
    gate.Send("SetManual");
    Run(0.5f);
    EXPECT_EQ(gate.Find("Bars")->Position()._y, 3);
    gate.Send("ActiveTheGate");
    Run(1.1f);
    EXPECT_NEAR(gate.Find("Bars")->Position()._y, -3, 0.01f);
}

TEST_F(Variants, ATrailHasItsMaterialsInBandsAndShrinksAtRest)
{
    const Trial trial(2);
    Object& mover = Add(R"({ "Sprite": {}, "Body": { "gravity": 0 },
        "GhostSprites": { "TrailSize": 4, "RenderOnMotion": true, "ghostMaterial": ["New", "Old"] },
        "children": [{ "name": "New", "Material": {} }, { "name": "Old", "Material": {} }] })");
    GhostSprites& trail = *mover.Get<GhostSprites>();
    trail.allowGhost = true;
    mover.Get<Body>()->SetVelocity({1, 0});
    Run(0.2f);
    ASSERT_EQ(trail.Ghosts().size(), 4);
    for (size_t i = 0; i < 4; ++i)
        EXPECT_EQ(trail.Ghosts()[i]->GetMaterial(), mover.Find<Material>(i < 2 ? "Old" : "New"));
    trail.ClearTrail();
    Run(0.1f);
    EXPECT_EQ(trail.Ghosts().size(), 2);
    mover.Get<Body>()->SetVelocity({});
    Run(0.1f);
    EXPECT_TRUE(trail.Ghosts().empty());
}

TEST_F(Variants, AHeldWallLetsTheHeroSlideDownAsFastOnASlowTablet)
{
    for (const double frames : {60, 30, 15}) {
        const Trial trial(2);
        Add(R"({ "layer": "Ground", "BoxCollider": { "size": [1, 60] } })", {1.5f, 0});
        Thumbs::WaitForPlay();
        PutHero(PlaceOf(Hero()) + Point{0, 12});
        ControllerInput::Instance->MoveRight();
        for (int waited = 0; waited < 100 && !Hero().wallSliding; ++waited)
            World::Frame(1 / frames);
        ASSERT_TRUE(Hero().wallSliding);
        Run(0.5f, 1 / frames);
        const float high = PlaceOf(Hero())._y;
        Run(2, 1 / frames);
        EXPECT_NEAR(high - PlaceOf(Hero())._y, 1.6f, 0.1f) << frames << " frames a second";
    }
}

TEST_F(Variants, ADartThrownFromAWallFliesAwayFromIt)
{
    const Trial trial(2);
    const float wall =
        Add(R"({ "layer": "Ground", "BoxCollider": { "size": [1, 20] } })", {1.5f, 0}).WorldPosition()._x;
    Thumbs thumbs;
    thumbs.Play("RRRRr");
    ASSERT_TRUE(HappensWithin(0.5f, [] { return Hero().wallSliding; }));
    Hero().RangeAttack(false);
    Run(0.35f);
    ASSERT_TRUE(FindObject("Dart"));
    EXPECT_LT(FindObject("Dart")->WorldPosition()._x, wall - 2);
}

}
