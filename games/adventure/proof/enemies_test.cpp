#include "engine/draw/line.h"
#include "games/adventure/enemies/adventure_enemy.h"
#include "games/adventure/enemies/smart_projectile_attack.h"
#include "games/adventure/fighting/explosives.h"
#include "games/adventure/fighting/shots.h"
#include "games/adventure/proof/in_layout.h"
#include <climits>

namespace adventure {

class Enemies : public InLayout {
protected:
    static Object& Made(std::string_view data, Point place) { return Add(data, place - PlaceOf(Hero())); }
};

TEST_F(Enemies, EachHurtsAHeroWhoStandsAndWaits)
{
    const struct {
        int _layout;
        const char* _name;
        Point _heroAt;
    } cases[] = {
        {2, "Caterpillar", {-1.5f, 0}},
        {4, "Hedgehog", {0, 2}},
        {7, "Spider", {0, -3}},
        {7, "Chipmunk", {-1, 0}},
        {17, "Bird", {-2, -3}},
        {8, "Hider", {-4, 0}},
        {8, "Monkey", {0, -3}},
        {10, "Crab", {-1.2f, 0}},
        {11, "Llama", {-3, 0}},
        {12, "FlameJet", {}},
        {12, "Fireball", {}},
        {13, "Ape", {-4.5f, 0}},
        {13, "Blowpipe", {-6, -0.4f}},
        {14, "Rooster", {-5, 0}},
        {14, "Puffball", {-0.7f, 0}},
        {16, "Parrot", {0, -3}},
        {20, "Snowman", {-1.5f, 0}},
        {21, "Goat", {-3, 0}},
        {21, "Eagle", {-2, -4}},
        {22, "Penguin", {-4.8f, 0}},
        {22, "Beam", {0, -3}},
        {23, "Seal", {-5, 0}},
        {24, "Skunk", {-2, 0}},
        {24, "Otter", {-5, 0}},
        {25, "MirroredBeam", {4.8f, -4}},
        {16, "Octopus", {-4.8f, 1.6f}},
    };
    for (const auto& row : cases) {
        const Trial trial(row._layout);
        PutHeroAt(Only(row._name), row._heroAt);
        EXPECT_TRUE(IsHurtWithin(12)) << row._name;
        EXPECT_EQ(GameManager::Instance->Respawns(), 0) << row._name;
    }
}

TEST_F(Enemies, TrapsSpringWhenTheHeroComes)
{
    const struct {
        int _layout;
        const char* _name;
        Point _wakesAt, _hitsAt;
    } cases[] = {
        {15, "Stones", {-5, -5}, {2, -6}},     {15, "Ember", {-9, 0}, {-3, 0}},    {24, "Icicles", {-6, -5}, {0, -5}},
        {18, "BubbleRing", {-6, -3}, {0, -3}}, {17, "Surprise", {-6, 0}, {-1, 0}},
    };
    for (const auto& row : cases) {
        const Trial trial(row._layout);
        const Ref<Object> trap = Only(row._name);
        Run(0.2f);
        PutHeroAt(trap, row._hitsAt);
        EXPECT_FALSE(IsHurtWithin(3)) << row._name;
        PutHeroAt(trap, row._wakesAt);
        Run(0.1f);
        PutHeroAt(trap, row._hitsAt);
        EXPECT_TRUE(IsHurtWithin(4)) << row._name;
    }
}

TEST_F(Enemies, JumpsOnTheHeadBeatThemAndCostNothing)
{
    const std::pair<int, const char*> cases[] = {{2, "Caterpillar"}, {3, "Snail"}, {5, "Frog"},     {6, "Bee"},
                                                 {11, "Llama"},      {13, "Ape"},  {20, "Snowman"}, {21, "Goat"}};
    for (const auto& [layout, name] : cases) {
        const Trial trial(layout);
        const Ref<Object> enemy = Only(name);
        for (int jumps = 0; jumps < 2 && !enemy->Get<Creature>()->isDead; ++jumps) {
            PutHeroAt(enemy, {0, 1.5f});
            Hero().velocity._y = -15;
            EXPECT_TRUE(HappensWithin(0.3f, [] { return Hero().velocity._y > 5; })) << name;
            Run(0.25f);
        }
        Run(2.5f);
        EXPECT_FALSE(enemy) << name;
        EXPECT_EQ(Hero().Health, Hero().maxHealth) << name;
    }
}

TEST_F(Enemies, LeftAloneNobodyFallsIntoTheWater)
{
    for (const int layout : {3, 5, 13, 20, 24}) {
        const Trial trial(layout);
        const size_t count = All<Creature>().Count();
        Hero().Get<Collider>()->SwitchOn(false);
        Hero().Frozen(true);
        Run(20);
        EXPECT_EQ(All<Creature>().Count(), count) << layout;
    }
}

TEST_F(Enemies, ASnailLeftInHisShellComesOutWhole)
{
    const Trial trial(3);
    const Ref<Object> snail = Only("Snail");
    for (int hits = 0; hits < 2; ++hits) {
        Hurt(*snail, 1, nullptr);
        Run(2.5f);
        EXPECT_EQ(snail->Get<Animator>()->State(), Name("Shake"));
        Run(1);
    }
    EXPECT_FALSE(snail->Get<Creature>()->isDead);
}

TEST_F(Enemies, AHiderCanOnlyBeHitWhileHeShows)
{
    const Trial trial(8);
    const Ref<Object> hider = Only("Hider");
    EXPECT_FALSE(hider->Get<Collider>()->IsOn());
    PutHeroAt(hider, {-3, 0});
    Run(0.3f);
    Thumbs().Play("f.......");
    EXPECT_TRUE(!hider || hider->Get<Creature>()->isDead);
}

TEST_F(Enemies, AFishLeapsOnceAndIsGone)
{
    const Trial trial(6);
    const Ref<Object> place = Only("LeapingFish"), fish = place->Find("Leaper");
    PutHeroAt(place, {-4, 1});
    EXPECT_TRUE(HappensWithin(2, [&] { return fish->WorldPosition()._y > 3; }));
    EXPECT_TRUE(HappensWithin(5, [&] { return !fish; }));
}

TEST_F(Enemies, AMonkeyStaysOnHisVineUntilHeIsHit)
{
    const Trial trial(8);
    const Ref<Object> branch = Only("Monkey"), monkey = branch->Find("Climber");
    PutHeroAt(branch, {-3.5f, -3});
    EXPECT_TRUE(HappensWithin(2, [&] { return monkey->Position()._y < -2; }));
    EXPECT_FALSE(HappensWithin(4, [&] { return monkey->Position()._y < -5; }));
    Hurt(*monkey, 1, nullptr);
    Run(1.1f);
    EXPECT_FALSE(monkey);
}

TEST_F(Enemies, ABlowThatIsCutOffDoesNoHarm)
{
    const Trial trial(21);
    const Ref<Object> goat = Only("Goat");
    PutHeroAt(goat, {-1.2f, 0});
    ASSERT_TRUE(HappensWithin(3, [&] { return goat->Get<Animator>()->State() == Name("AnimMeleeAttackStart"); }));
    EXPECT_FALSE(IsHurtWithin(0.2f));
    Hurt(*goat, 1, nullptr);
    EXPECT_FALSE(IsHurtWithin(1));
    EXPECT_TRUE(IsHurtWithin(2));
}

TEST_F(Enemies, AShooterWarnsAndThenFiresHisBurst)
{
    const Trial trial(25);
    PutHeroAt(Only("Snowman"), {-6.5f, 0});
    Hero().isBlinking = true;
    std::vector<double> times;
    const double start = Time::Now();
    for (; Time::Now() < start + 4.5; World::Frame(Thumbs::FrameTime))
        for (Projectile& shot : All<Projectile>())
            if (shot.Owner().Tag() != Name("Counted")) {
                shot.Owner().SetTag("Counted");
                times.push_back(Time::Now() - start);
            }
    ASSERT_EQ(times.size(), 3u);
    EXPECT_GT(times[0], 0.7);
    EXPECT_LT(times[2] - times[0], 1.5);
}

TEST_F(Enemies, ANewEffectReplacesTheOldAndTheSameOneKeepsItsTime)
{
    using enum ENEMYEFFECT;
    const Trial trial(21);
    AdventureEnemy& goat = *Only("Goat")->Get<AdventureEnemy>();
    const auto give = [&](ENEMYEFFECT effect) {
        effect == FREEZE    ? goat.Freeze(nullptr)
        : effect == BURNING ? goat.Burning(0, nullptr)
                            : goat.Shoking(0, nullptr);
    };
    const std::pair<ENEMYEFFECT, float> effects[] = {{BURNING, 1}, {FREEZE, 4}, {SHOKING, 2}};
    for (const auto& [old, oldTime] : effects)
        for (const auto& [fresh, time] : effects) {
            give(old);
            Run(0.5f);
            give(fresh);
            Run(time - (old == fresh ? 0.6f : 0.1f));
            EXPECT_EQ(goat.enemyEffect, fresh);
            EXPECT_EQ(goat.Get<Animator>()->Speed() == 0, fresh == FREEZE);
            EXPECT_EQ(goat.Get<ShakingHelper>()->IsShaking(), fresh == SHOKING);
            Run(0.2f);
            EXPECT_EQ(goat.enemyEffect, NONE);
        }
    goat.TakeDamage(0.9f, {}, nullptr, {}, BulletFeature::Normal);
    EXPECT_EQ(goat.currentHealth, 2);
    const Ref<Object> body = &goat.Owner();
    goat.Burning(float(INT_MAX), nullptr);
    Run(0.5f);
    EXPECT_TRUE(body && goat.isDead);
    Run(0.6f);
    EXPECT_FALSE(body);
}

TEST_F(Enemies, AnIceBudFreezesThemAndTheFrozenVanishAtOnce)
{
    const Trial trial(25);
    const Ref<Object> bud = LevelMapType::Instance->Find("Things/IceBud"),
                      goat = LevelMapType::Instance->Find("Things/Goat");
    PutHeroAt(bud, {});
    Run(0.2f);
    EXPECT_EQ(goat->Get<AdventureEnemy>()->enemyEffect, ENEMYEFFECT::FREEZE);
    Hurt(*goat, 2, nullptr);
    EXPECT_FALSE(goat);
}

TEST_F(Enemies, ALobPassesItsTargetAndTheSearchEndsWithoutGravity)
{
    const Trial trial(23);
    SmartProjectileAttack& seal = *Only("Seal")->Get<SmartProjectileAttack>();
    for (const ShootingType type : {ShootingType::FixedAngle, ShootingType::FixedForce})
        for (int place = 0; place < 10; ++place) {
            seal.shootingType = type;
            const Point target{-2 - 0.5f * float(place), float(place % 3 - 1)};
            EXPECT_LT(seal.NearestMiss({}, seal.Aim({}, target), target), 0.5f) << place;
        }
    seal.gravityScale = 0;
    EXPECT_LT(seal.Aim({}, {-4, 1})._x, 0);
}

TEST_F(Enemies, AnAmbushHoldsTheHeroWakesInOrderAndGivesTheKeyAtTheEnd)
{
    const Trial trial(26);
    const Ref<Object> ambush = Only("Ambush"), goat = ambush->Find("Animal1_0");
    const Ref<Object> penguins[] = {ambush->Find("Animal0_0"), ambush->Find("Animal0_1")};
    EXPECT_TRUE(goat->IsShown() && !goat->Get<Creature>()->IsOn() && !penguins[0]->IsShown());
    PutHeroAt(ambush, {});
    Run(0.5f);
    EXPECT_TRUE(!Hero().isPlaying && ambush->Find("Siren")->IsShown());
    Run(2);
    EXPECT_TRUE(Hero().isPlaying && !ambush->Find("Siren")->IsShown() && CameraFollow::Instance->isFollowing);
    EXPECT_TRUE(goat->Get<Creature>()->IsOn() && !penguins[0]->IsShown());
    Hurt(*goat, INT_MAX, nullptr);
    Run(2.5f);
    for (const Ref<Object>& penguin : penguins) {
        EXPECT_TRUE(penguin->Find("Canopy")->IsShown() || penguin->WorldPosition()._y < 1.1f);
        EXPECT_FALSE(GameManager::Instance->isHasKey());
        Hurt(*penguin, 1, nullptr);
        Run(2.2f);
    }
    EXPECT_TRUE(GameManager::Instance->isHasKey());
}

TEST_F(Enemies, APulleySinksToItsLimitAndComesBack)
{
    const Trial trial(23);
    const Ref<Object> pulley = Only("Pulley"), left = pulley->Find("Wheels/Left"), right = pulley->Find("Wheels/Right");
    PutHeroAt(left, {0, 0.1f});
    Run(3);
    EXPECT_NEAR(left->Position()._y, -1.2f, 0.01f);
    EXPECT_NEAR(right->Position()._y, 1.2f, 0.01f);
    EXPECT_TRUE(Hero().isGrounded());
    PutHeroAt(pulley, {-5, 1});
    Run(1.5f);
    EXPECT_NEAR(right->Position()._y, 0, 0.01f);
}

TEST_F(Enemies, AMirroredBeamHasThreeStretches)
{
    const Trial trial(25);
    const Ref<Object> ray = LevelMapType::Instance->Find("Things/MirroredBeam/Ray");
    ASSERT_TRUE(HappensWithin(4, [&] { return ray->IsShown() && ray->Get<Line>()->Count() == 4; }));
    EXPECT_LT(Distance(ray->Get<Line>()->At(3).Flat() - ray->WorldPosition().Flat(), Point{12, -4}), 0.3f);
}

TEST_F(Enemies, ShotsStopAtAThinWallFindTheirTargetAndBlastsWeakenOutwards)
{
    const Trial trial(2);
    Object& target = Made(R"({ "layer": "Enemies", "BoxCollider": { "size": [0.3, 1] }, "adventure.SimpleFlyingEnemy":
        { "health": 1000, "speedX": 0, "speedY": 0 } })",
                          {20, 30});
    const int& health = target.Get<Creature>()->currentHealth;
    const auto shot = [](Point place) -> Projectile& {
        return *Made(R"({ "adventure.SimpleProjectile": { "LayerCollision": "Enemies" } })", place).Get<Projectile>();
    };
    shot({10, 30}).Initialize(&Hero().Owner(), {1, 0}, {}, false, false, -1, 200);
    Run(0.5f);
    EXPECT_EQ(health, 950);
    shot({10, 32}).Initialize(&Hero().Owner(), {1, 0}, {}, false, true, 10, -1);
    Run(2);
    EXPECT_EQ(health, 940);
    for (const auto& [distance, left] : {std::pair{1.0f, 860}, {4.5f, 840}}) {
        Made(R"({ "adventure.Miner": { "targetLayer": "Enemies", "blowUpOnStart": true } })", {20.15f + distance, 30});
        Run(0.1f);
        EXPECT_EQ(health, left);
    }
}

TEST_F(Enemies, AnEnemyWhoMayChaseFollowsThroughTheAirOnceHeHasSeenTheHero)
{
    const Trial trial(2);
    const Object& chaser = Made(R"({ "layer": "Enemies", "BoxCollider": { "size": [1, 1], "trigger": true },
        "adventure.Controller2D": {}, "adventure.CheckTargetHelper": { "targetLayer": "Player" },
        "adventure.EnemyGrounded": { "gravity": 0, "attackType": "FireProjectileObj", "isAllowChasingPlayer": true } })",
                                PlaceOf(Hero()) + Point{3, 0.5f});
    Run(0.2f);
    Hero().Owner().SetWorldPosition(PlaceOf(Hero()) + Point{10, 3});
    Run(3);
    EXPECT_LT(Distance(chaser.WorldPosition().Flat(), PlaceOf(Hero())), 5.6f);
}

}
