#include "engine/draw/line.h"
#include "engine/draw/sprite.h"
#include "engine/motion/animation.h"
#include "engine/physics/body.h"
#include "engine/ui/button.h"
#include "engine/ui/devices/hand.h"
#include "games/adventure/proof/in_layout.h"
#include <cmath>

namespace adventure {

using SmallParts = InLayout;

static float AngleOf(const Object& object) { return std::round(ShortestTurn(0, object.Angles()._z)); }
static std::string_view PictureOf(Object& object) { return object.Get<Sprite>()->GetPicture().ToText(); }

TEST_F(SmallParts, ThatRunByThemselves)
{
    using O = Object&;
    const struct {
        std::string _data;
        float _seconds;
        bool (*_holds)(O);
        void (*_first)(O) = [](O) {};
    } cases[] = {
        {R"("AutoScale": {})", 1, [](O it) { return it.Scale()._x > 1.19f; }},
        {R"("AutoScale": {})", 1.53f, [](O it) { return it.Scale()._x < 1.02f; }},
        {R"("AutoRotateStep": { "target": "." })", 1.5f, [](O it) { return AngleOf(it) == 90; }},
        {R"("RotateObjController": { "target": "." })", 1, [](O it) { return AngleOf(it) == 45; },
         [](O it) { Hurt(it, 1, nullptr), Hurt(it, 1, nullptr); }},
        {R"("AutoSetBoolAnim": {}, "Animator": { "states": [{ "name": "A" }] })", 2.9f,
         [](O it) { return it.Get<Animator>()->Bool("open"); }},
        {R"("AutoSetBoolAnim": {}, "Animator": { "states": [{ "name": "A" }] })", 3.1f,
         [](O it) { return !it.Get<Animator>()->Bool("open"); }},
        {R"("Sprite": {}, "SimpleAnimation": { "ratePerSprite": 1, "spriters": ["pictures/owl", "pictures/key"] })",
         1.5f, [](O it) { return PictureOf(it).starts_with("pictures/key"); }},
        {R"("Line": {}, "DrawLineHelper": { "Paths": "." },
            "children": [{ "name": "A" }, { "name": "B", "hidden": true }, { "name": "C", "place": [1, 0] }])",
         0.1f, [](O it) { return it.Get<Line>()->Points().size() == 2; }},
        {R"("Speaker": {}, "PlaySoundWhenPlayerInRange": {})", 0.3f,
         [](O it) { return it.Get<Speaker>()->Volume() == 0.6f; }},
        {R"("Speaker": {}, "PlaySoundWhenPlayerInRange": { "onlyWhileMoving": true })", 0.3f,
         [](O it) { return it.Get<Speaker>()->Volume() == 0; }},
        {R"("EffectChoose": { "effectType": "Effect2", "effects": ["A", "B"] },
            "children": [{ "name": "A" }, { "name": "B", "hidden": true }])",
         0.1f, [](O it) { return !it.Find("A")->IsShown() && it.Find("B")->IsShown(); }},
        {R"("EffectChooseHelper": { "effects": [{ "use": "Games/Kit/Effects/Flame" }], "setFxAsChild": true })", 0.1f,
         [](O it) { return it.ChildCount() == 1; }},
        {R"("EffectChooseHelper": { "effects": [{ "use": "Games/Kit/Effects/Flame" }] }, "AutoRotate": {})", 0.1f,
         [](O it) { return FindObject("Flame")->Get<FollowObject>()->target == &it; }},
        {R"("Sprite": {}, "Animation": { "clips": [{ "name": "clipTrigger", "length": 0.5 }] },
            "AnimDisableAuto": { "SpriteRandom": ["pictures/key"] })",
         0.6f, [](O it) { return !it.IsShown() && it.Scale()._x < 1 && PictureOf(it).starts_with("pictures/key"); }},
        {R"("Sprite": {}, "CameraFadeInEffect": {})", 0.5f,
         [](O it) { return std::abs(it.Get<Sprite>()->Opacity() - 0.5f) < 0.05f; }},
        {R"("Sprite": {}, "SetLayerFollowPlayer": {})", 0.1f,
         [](O it) { return it.Get<Sprite>()->DrawLayer() == Name("Player"); }},
        {R"("CameraController": { "target": "Far" }, "children": [{ "name": "Far" }])", 1,
         [](O it) { return it.WorldPosition()._x > PlaceOf(Hero())._x + 4 && it.WorldPosition()._z < -14; }},
        {R"("Camera": { "on": false }, "CameraAutoZoomInOutUI": {})", 1.5f,
         [](O it) { return std::abs(it.Get<Camera>()->_size - 4.5f) < 0.05f; }},
        {R"("SetActiveObjInRange": {}, "children": [{ "name": "A", "hidden": true,
            "children": [{ "name": "C", "place": [21, 0] }] }, { "name": "B", "place": [21, 0] }])",
         0.1f, [](O it) { return it.Find("A")->IsShown() && !it.Find("B")->IsOn() && !it.Find("A/C")->IsOn(); },
         [](O it) { it.Get<IListener>()->IPlay(); }},
        {R"("Button": {}, "BtnShowDartHitFX": { "dartFX": { "use": "Games/Kit/Effects/Flame" }, "targetScript": ".",
            "functionCall": "Play" }, "Animation": { "playWhenShown": false,
            "tracks": [{ "of": ".", "changes": "X", "curve": [[0, 0], [9, 1]] }] })",
         0.3f, [](O it) { return it.ChildCount() == 1 && it.Get<Animation>()->IsPlaying(); },
         [](O it) { it.Get<Button>()->Click(); }},
        {R"("BtnPressFX": {}, "Animator": { "states": [{ "name": "A" }] })", 0,
         [](O it) { return it.Get<Animator>()->Bool("holding"); }, [](O it) { it.Get<HearsEnter>()->HearEnter({}); }},
        {R"("PlatformController": { "Paths": ".", "isLoop": false, "route": { "cyclic": true, "speed": 9,
            "waitTime": 0, "localWaypoints": [[0, 0], [2, 0], [2, 2]] } }, "BoxCollider": { "trigger": true })",
         2, [](O it) { return Distance(it.WorldPosition().Flat(), PlaceOf(Hero()) + Point{2, 4}) < 0.1f; }},
        {R"("SimplePathedMoving": { "manualControl": true, "route": { "speed": 2, "localWaypoints": [[0, 0], [3, 0]] } })",
         0.5f, [](O it) { return it.Position()._x == PlaceOf(Hero())._x; }},
        {R"("SimplePathedMoving": { "manualControl": true, "route": { "speed": 2, "localWaypoints": [[0, 0], [3, 0]] } })",
         0.5f, [](O it) { return it.Position()._x > PlaceOf(Hero())._x + 0.8f; }, [](O it) { it.Send("Play"); }},
        {R"("PlatformControllerSwitcher": { "targetControl": "Lift" }, "children": [{ "name": "Lift", "BoxCollider": {},
            "PlatformController": { "route": { "speed": 2, "localWaypoints": [[0, 0], [0, 3]] } } }])",
         0.5f, [](O it) { return it.Find("Lift")->Position()._y > 0.8f; }, [](O it) { Hurt(it, 1, nullptr); }},
        {R"("BoxCollider": {}, "Controller2D": {}, "SimpleGravityObject": { "gravity": 0 })", 0.2f,
         [](O it) { return it.Position()._x > PlaceOf(Hero())._x + 0.1f; }, [](O it) { Hurt(it, 1, &Hero().Owner()); }},
        {R"x("name": "Ends", "Teleport": { "position1": "A", "position2": "B" }, "children": [{ "name": "B", "place": [5, 0] },
            { "name": "Ball" }, { "name": "A", "TeleportPoint": { "teleport": "Ends" },
            "Animation": { "calls": [{ "call": "TeleportPoint.TeleportObj(Ball)" }] } }])x",
         0.1f, [](O it) { return it.Find("Ball")->Position()._x == 5; }},
    };
    for (const auto& row : cases) {
        const Trial trial(2);
        const Ref<Object> it = &Add("{" + row._data + "}", {0, 2});
        Run(0.01f);
        row._first(*it);
        Run(row._seconds);
        EXPECT_TRUE(it && row._holds(*it)) << row._data << " after " << row._seconds;
    }
}

TEST_F(SmallParts, ABackgroundScrollsWithTheCamera)
{
    const Trial trial(2);
    const Object& sky =
        Add(R"({ "Sprite": {}, "BackGroundController": { "layers": [{ "sprite": ".", "speed": 0.01 }] } })");
    const float start = PlaceOf(*Camera::Main())._x;
    Thumbs().Play(std::string(24, 'r'));
    struct Opened : Sprite {
        using Sprite::_offset;
    };
    const float offset = (sky.Get<Sprite>()->*&Opened::_offset)._x;
    EXPECT_NEAR(offset, (PlaceOf(*Camera::Main())._x - start) / 100, 0.002f);
    EXPECT_GT(offset, 0.01f);
}

TEST_F(SmallParts, AFallingBodyIsHeldFallsOnAndIsPutBack)
{
    const Trial trial(2);
    const Object& stone = Add(R"({ "Body": {}, "CircleCollider": {}, "FallingObj": {} })", {0, 30});
    const float high = stone.Position()._y;
    Run(0.5f);
    Broadcast(&IListener::IOnStopMovingOn);
    const float held = stone.Position()._y;
    Run(0.5f);
    EXPECT_TRUE(held < high && stone.Position()._y == held);
    Broadcast(&IListener::IOnStopMovingOff);
    Run(0.5f);
    EXPECT_LT(stone.Position()._y, held);
    GameManager::Instance->GameOver();
    Run(0.5f);
    EXPECT_EQ(stone.Position()._y, high);
}

TEST_F(SmallParts, AHitEndsOnlyWhatCanBeHit)
{
    const Trial trial(2);
    Object& hero = Hero().Owner();
    Object& shot = Add(R"({ "SimpleProjectile": { "timeToLive": 99 } })", {0, 50});
    const struct {
        const char* _data;
        bool _isEnded;
        Object& _from;
    } cases[] = {
        {R"("SimpleProjectile": {})", true, hero},
        {R"("PathedProjectile": {})", false, hero},
        {R"("PathedProjectile": { "canBeKill": true })", true, hero},
        {R"("FallingProjectileBulletBullet": {})", false, hero}, // it still hangs
        {R"("FireBallAI": {})", false, hero},
        {R"("FireBallAI": {})", true, shot},
        {R"("FireBallAI": { "isKillByProjectile": false })", false, shot},
        {R"("FireEvil": {})", true, hero},
        {R"("SmartRotationObject": {})", false, hero},
    };
    for (const auto& row : cases) {
        const Ref<Object> it = &Add("{" + std::string(row._data) + "}", {0, 30});
        Hurt(*it, 1, &row._from);
        EXPECT_EQ(!it || !it->IsShown(), row._isEnded) << row._data;
    }
}

TEST_F(SmallParts, AChildWhoOnlyRanRightIsToldToGoDownTheWell)
{
    const Trial trial(1);
    const Object& well = Thing("Well");
    PutHeroAt(&well, {-1.4f, -1});
    Thumbs thumbs;
    thumbs.Play("rr......................");
    const Ref<Object> hint = FindObject("FirstSteps/Inside");
    ASSERT_TRUE(hint && hint->IsShown());
    thumbs.Play("d.............");
    EXPECT_GT(PlaceOf(Hero())._x, well.WorldPosition()._x + 4);
    EXPECT_FALSE(hint->IsShown());
}

TEST_F(SmallParts, AMagnetPullsTheCoinsAround)
{
    const Trial trial(2);
    Only("Nothing");
    for (const float x : {-3.0f, 3.0f, 9.0f})
        Add(R"({ "use": "./made/Coin", "name": "Coin" })", {x, 2});
    Add(R"({ "use": "./made/Magnet" })");
    Run(3);
    EXPECT_EQ(*AdventureConstant::coins, 2);
}

TEST_F(SmallParts, AnAreaMayTakeALifeOrClearEnemiesAway)
{
    const Trial trial(2);
    const Object& beetle = Add(R"({ "BoxCollider": { "trigger": true }, "Body": { "kind": "Moved" }, "EnemyAI": {},
        "Controller2D": {} })",
                               {20, 20});
    Add(R"({ "BoxCollider": { "trigger": true }, "KillPlayerOnTouch": { "killEnemies": true } })", {20, 20});
    Run(0.1f);
    EXPECT_FALSE(beetle.IsShown());
    for (const bool isProtected : {true, false}) {
        Hero().GodMode = isProtected;
        const Ref<Object> area = &Add(R"({ "BoxCollider": { "trigger": true }, "KillPlayerOnTouch": {} })");
        Run(0.1f);
        EXPECT_EQ(GameManager::Instance->Respawns(), isProtected ? 0 : 1);
        area->Destroy();
    }
}

TEST_F(SmallParts, ALedgeLetsHimUpAndDownThrough)
{
    const Trial trial(2);
    Only("Nothing");
    const float ledge = PlaceOf(Hero())._y + 2;
    Add(R"({ "layer": "Platform", "tag": "Through", "BoxCollider": { "size": [9, 0.4], "at": [0, -0.2] } })", {0, 2});
    Thumbs thumbs;
    thumbs.Play("jjjj....");
    EXPECT_NEAR(PlaceOf(Hero())._y, ledge, 0.05f);
    thumbs.Play("d...");
    EXPECT_LT(PlaceOf(Hero())._y, ledge - 1);
}

TEST_F(SmallParts, AHeroWhoRunsDropsThroughALedgeAndRunsOn)
{
    const Trial trial(2);
    Only("Nothing");
    Add(R"({ "layer": "Platform", "tag": "Through", "BoxCollider": { "size": [40, 0.4], "at": [0, -0.2] } })", {0, 2});
    PutHero(PlaceOf(Hero()) + Point{0, 2.1f});
    const auto touch = [](std::string_view button, int finger) {
        Input::InjectDown(Hand::Middle(*ControllerInput::Instance->Find(button)), finger);
        Run(0.2f);
    };
    const float ledge = PlaceOf(Hero())._y - 0.2f;
    Thumbs thumbs; // allows two fingers at once; its destructor lifts them
    touch("PLATFORM/Right", 0);
    touch("PLATFORM/Down", 1);
    EXPECT_LT(PlaceOf(Hero())._y, ledge);
    Input::InjectUp(1);
    Run(0.5f);
    EXPECT_GT(Hero().velocity._x, 3);
}

TEST_F(SmallParts, ABrickBreaksIntoPiecesThatFadeAway)
{
    const Trial trial(9);
    Hurt(Thing("Brick"), 1, nullptr);
    Run(1);
    EXPECT_TRUE(FindObject("Piece0"));
    Run(2.5f);
    EXPECT_FALSE(FindObject("Piece0"));
}

TEST_F(SmallParts, APicturePanelStopsTheTimeOnce)
{
    const Trial trial(9);
    const Point flag = Thing("Advice").WorldPosition().Flat();
    for (const float scale : {0.0f, 1.0f}) {
        PutHero(flag);
        Run(0.2f);
        EXPECT_EQ(Time::Scale, scale);
        Thumbs().Play("..");
        EXPECT_EQ(Time::Scale, 1);
        PutHero(flag + Point{1.5f, 0});
        Run(0.2f);
    }
}

TEST_F(SmallParts, TheKeysSteerAndOneLetGoMeanwhileDoesNotStick)
{
    const Trial trial(2);
    const auto holdOver = [](auto begin, auto end) {
        Hand::HoldKey(Key::Right);
        Run(0.2f);
        EXPECT_GT(Hero().velocity._x, 3);
        begin();
        Hand::ReleaseKey(Key::Right);
        Run(0.1f);
        end();
        Run(0.5f);
        EXPECT_LT(Hero().velocity._x, 0.1f);
    };
    holdOver([] { Time::Scale = 0; }, [] { Time::Scale = 1; });
    holdOver([] { MenuManager::Instance->TurnController(false); }, [] { MenuManager::Instance->TurnController(true); });
    Hand::PressKey(Key('F'));
    Hand::HoldKey(Key::Space);
    Run(0.3f);
    EXPECT_TRUE(GlobalValue::Bullets() == 2 && PlaceOf(Hero())._y > 3);
    Input::Reset();
}

TEST_F(SmallParts, AHeroWithTwoJumpsHasOneInTheAirAndARunnerOneButton)
{
    const Trial trial(2);
    Object& old = Hero().Owner();
    GameManager::Instance->Player =
        Add(R"({ "use": "./Owl", "AdventurePlayer": { "numberOfJumpMax": 2 } })").Get<AdventurePlayer>();
    old.Destroy();
    Hero().PausePlayer(false);
    Run(0.2f);
    for (const bool rises : {true, true, false}) {
        Hero().Jump();
        EXPECT_EQ(Hero().velocity._y > 0, rises);
        Run(0.5f);
    }
    LevelMapType::Instance->controllerType = CONTROLLER::RUNNER;
    const Object& pad = Copy(*Packed("Games/adventure/Pad"), &MenuManager::Instance->Owner());
    Run(0.1f);
    EXPECT_TRUE(pad.Find("RUNNER/Run")->IsShown() && !pad.Find("PLATFORM/Left")->IsShown());
}

TEST_F(SmallParts, TheCameraStandsStraightAfterShakesThatOverlap)
{
    const Trial trial(2);
    for (int shake = 0; shake < 3; ++shake, Run(0.07f))
        ShakeScreen();
    Run(2);
    EXPECT_NEAR(ShortestTurn(0, Camera::Main()->Owner().Angles()._z), 0, 0.001f);
}

TEST_F(SmallParts, TheOverlayTellsTheFrameTime)
{
    const Trial trial(2);
    const Object& mode = Add(R"({ "GameMode": { "showInfor": true, "overlay": "." }, "Text": {} })");
    Run(2);
    EXPECT_TRUE(mode.Get<Text>()->Written().starts_with("15.6 ms (64 fps)  "));
}

}
