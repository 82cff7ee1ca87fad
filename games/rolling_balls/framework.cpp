#include "games/rolling_balls/framework.h"
#include "engine/draw/graphic.h"
#include "engine/draw/solid.h"
#include "engine/motion/tween.h"
#include "engine/scene/tried.h"
#include "engine/storage/files.h"
#include "engine/storage/json.h"
#include "engine/text/text.h"
#include "engine/ui/canvas.h"
#include "shell/language/localized_text.h"
#include <algorithm>
#include <utility>

namespace rolling_balls {

static std::string SaveFile() { return GameStore::PathOf("save.json"); }

void SaveManager::OnCreate()
{
    Singleton::OnCreate();
    if (std::string text; !Files::Read(SaveFile(), text) || !FromJson(text, _records))
        _records = {};
}

std::optional<std::string> SaveManager::LoadSave(std::string_view saveId) const
{
    const std::string* record = _records.Find(saveId);
    return record ? std::optional(*record) : std::nullopt;
}

void SaveManager::Save()
{
    for (const Ref<ISaveable>& saveable : _saveables)
        if (saveable)
            _records[saveable->SaveId()] = saveable->Save();
    if (!Files::Write(SaveFile(), ToJson(_records)))
        LogError("rolling_balls: {} can't be written", SaveFile());
}

uint32_t EventManager::RegisterEventHandler(const std::string& id, const Component* owner, EventHandler handler)
{
    return _handlers[id].Add(owner, std::move(handler));
}

void EventManager::UnRegisterEventHandler(const std::string& id, uint32_t registration)
{
    if (_handlers.contains(id))
        _handlers[id].Remove(registration);
}

void EventManager::SendEvent(const std::string& id, Data data)
{
    if (!_handlers.contains(id) || !Fits(id, data))
        return;
    if (_hasStarted)
        _handlers[id].Raise(id, data);
    else
        _earlyEvents.emplace_back(id, std::move(data));
}

bool EventManager::Fits(const std::string& id, const Data& data) const
{
    const DataTypes table = GetEventDataTypes();
    const auto types = table.find(id);
    const auto typeOf = [](const std::any& item) { return std::type_index(item.type()); };
    std::string_view mistake;
    if (types == table.end())
        mistake = "Event Id does not exists in the data types dictionary";
    else if (types->second.size() != data.size())
        mistake = "Number of data items does not match number of types the event is expecting";
    else if (!std::ranges::equal(types->second, data, {}, {}, typeOf))
        mistake = "Mismatched data type for event";
    if (!mistake.empty())
        LogError("[EventManager] {}, eventId: {}", mistake, id);
    return mistake.empty();
}

void EventManager::OnStart()
{
    _hasStarted = true;
    for (auto& [id, data] : std::exchange(_earlyEvents, {}))
        SendEvent(id, std::move(data));
}

void CoroutineStarter::Run(Routine routine)
{
    CoroutineStarter& starter = Make("routine", nullptr).Add<CoroutineStarter>();
    starter.Start(starter.RunAndGo(routine));
}

Routine CoroutineStarter::RunAndGo(Routine routine)
{
    co_await Tried(routine);
    Destroy();
}

static void SetInUse(Object& object, bool isInUse)
{
    CanvasGroup& group = object.Get<CanvasGroup>() ? *object.Get<CanvasGroup>() : object.Add<CanvasGroup>();
    group.SetOpacity(isInUse ? 1 : 0);
    group.SetUsable(isInUse);
    group.SetTakesTouches(isInUse);
}

Object& OpacityPool::GetObject()
{
    const auto idle = std::ranges::find_if(
        _objects, [](const Ref<Object>& object) { return object && !object->Get<CanvasGroup>()->_takesTouches; });
    Object& object = idle != _objects.end() ? **idle : *_objects.emplace_back(&Copy(*_original, _parent.Get()));
    SetInUse(object, true);
    return object;
}

void OpacityPool::ReturnObjectToPool(Object& object)
{
    object.SetParent(_parent.Get(), Keep::Local);
    SetInUse(object, false);
}

void WallPiece::SetMaterial(Material* material) { Get<Solid>()->SetMaterial(material); }

void WallPiece::HearEnter(const PointerEvent&)
{
    _isUnderPointer = true;
    OnMouseEnterPiece.Raise(this);
}

void WallPiece::HearLeave(const PointerEvent&)
{
    _isUnderPointer = false;
    OnMouseExitPiece.Raise(this);
}

void WallPiece::OnFrame()
{
    if (_isUnderPointer)
        OnMouseOverPiece.Raise(this);
}

/// The handle of a switch in a list. The handle takes all drags itself. Otherwise they would scroll the list.
class ToggleSliderHandle final : public Component, public HearsDrag {
    void HearDragBegin(const PointerEvent&) override {}
    void HearDrag(const PointerEvent&) override {}
    void HearDragEnd(const PointerEvent&) override {}

    DESCRIBE(ToggleSliderHandle, Component)
};

/// Tints its object's graphic in one colour after another.
class ColorBackground final : public Component {
    void OnStart() override { Start(Change()); }
    Routine Change()
    {
        const int count = int(_colors.size());
        if (count == 0)
            co_return;
        int shown = Random::Whole(0, count);
        Get<Graphic>()->SetTint(_colors.at(size_t(shown)));
        if (count == 1)
            co_return;
        co_await Seconds(_startDelay);
        for (;;) {
            shown = (shown + Random::Whole(1, count)) % count;
            co_await Tween::ColourTo(Owner(), _colors.at(size_t(shown)), _phaseDuration)
                .Ease(_animationCurve)
                .Delay(_stayDuration);
        }
    }

    std::vector<Colour> _colors;
    float _startDelay = 0, _phaseDuration = 1, _stayDuration = 1;
    Curve _animationCurve;
    DESCRIBE(ColorBackground, Component, _colors, _startDelay, _phaseDuration, _stayDuration, _animationCurve)
};

/// The end of a level, for playing without the host's popup.
class LevelResultPopup final : public Component {
    /// `result` is the level, the score and the number of balls added.
    void ShowResult(std::vector<int> result)
    {
        _levelNumberText->SetText(Localized("KEY_ROLLING_LEVEL") + " " + std::to_string(result.at(0)));
        _scoreText->SetText(Localized("KEY_ROLLING_SCORE") + "  " + std::to_string(result.at(1)));
        _ballIncreaseText->SetText("+" + std::to_string(result.at(2)) + " " + Localized("KEY_ROLLING_BALLS"));
        _ballIncreaseText->SetShown(result[2] > 0);
        Show();
    }

    Ref<Text> _levelNumberText, _scoreText, _ballIncreaseText;
    DESCRIBE(LevelResultPopup, Component, _levelNumberText, _scoreText, _ballIncreaseText, ShowResult)
};

COMPONENT(SaveManager);
COMPONENT(CoroutineStarter);
COMPONENT(WallPiece);
COMPONENT(ToggleSliderHandle);
COMPONENT(ColorBackground);
COMPONENT(LevelResultPopup);

}
