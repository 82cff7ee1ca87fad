#include "engine/device/device.h"
#include "engine/scene/needed.h"
#include "engine/ui/canvas.h"
#include "games/car_racing/game_manager.h"

namespace CarGame {

/// Lets the child choose a car and a track, and then starts the race.
class LevelSelectScreen final : public Component {
public:
    void OnPress_CarSelect(int index)
    {
        *GlobalData = {_carTemplates.at(size_t(index)), index};
        Mark(_cars, index);
    }

    void OnPress_levelSelect(int id)
    {
        _trackToLoad = id;
        Mark(_tracks, id);
    }

    void OnPress_startGame()
    {
        Hide();
        TrackParent->Show();
        TrackParent->Child(size_t(_trackToLoad)).Show();
    }

private:
    static void Mark(const std::vector<Ref<CanvasGroup>>& buttons, int chosen)
    {
        for (int index = 0; const Ref<CanvasGroup>& button : buttons) {
            button->SetOpacity(index == chosen ? 1 : 0.65f);
            button->Find("Chosen")->SetShown(index++ == chosen);
        }
    }

    void OnStart() override
    {
        OnPress_CarSelect(GlobalData->selectedCarIndex);
        OnPress_levelSelect(0);
    }

    std::vector<Ref<Object>> _carTemplates;
    std::vector<Ref<CanvasGroup>> _cars, _tracks;
    Ref<Object> TrackParent;
    int _trackToLoad = 0;

    DESCRIBE(LevelSelectScreen, Component, _carTemplates, _cars, _tracks, TrackParent, OnPress_CarSelect,
             OnPress_levelSelect, OnPress_startGame)
};
COMPONENT(LevelSelectScreen);

/// Lets the child choose a car only. A mark moves to the chosen one.
class CarSelectScreen final : public Component {
public:
    void OnPress_selectCar(Ref<Object> car) { GlobalData->selectedCar = car; }

    void SetSelector(Ref<Object> holder)
    {
        _selector->Show();
        _selector->SetWorldPosition(holder->WorldPosition());
    }

private:
    void OnEnable() override { _selector->Hide(); }

    Needed<Object> _selector;

    DESCRIBE(CarSelectScreen, Component, _selector, OnPress_selectCar, SetSelector)
};
COMPONENT(CarSelectScreen);

/// The title, followed by a picture of the controls.
class TitleScreenManager final : public Component {
public:
    void StartButtonPressed() { ShowControlsSchema(true); }
    void OnPressBack() { ShowControlsSchema(false); }

private:
    void ShowControlsSchema(bool show)
    {
        _controlsSchema->SetShown(show);
        _titleHolder->SetShown(!show);
    }

    void OnEnable() override
    {
        ShowControlsSchema(false);
        _exitButton->SetShown(!Device::IsHandheld);
    }

    Needed<Object> _controlsSchema, _titleHolder, _exitButton;

    DESCRIBE(TitleScreenManager, Component, _controlsSchema, _titleHolder, _exitButton, StartButtonPressed, OnPressBack)
};
COMPONENT(TitleScreenManager);

}
