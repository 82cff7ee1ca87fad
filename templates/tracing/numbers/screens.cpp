#include "templates/tracing/numbers/screens.h"
#include "engine/scene/app.h"
#include "engine/scene/scenes.h"
#include "engine/ui/input.h"

namespace tracing {

COMPONENT(Dialog);
COMPONENT(UIEvents);
COMPONENT(EscapeEvent);

static void OpenDialog(std::string_view name)
{
    for (Dialog& dialog : All<Dialog>())
        if (dialog.Owner().NameText() == name && !dialog.visible)
            dialog.Open();
}

void SceneLoader::LoadScene(std::string_view name)
{
    NumbersGameController* game = PageActivity::Running<NumbersGameController>();
    if (game && (name == "Game" || name == "Album")) {
        game->PutShapeAway();
        game->Find("Album")->SetShown(name == "Album");
        game->Find("Game")->SetShown(name == "Game");
        if (name == "Game")
            game->CreateShape();
    } else if (!name.empty())
        Scenes::Load(name);
}

void Dialog::SetVisible(bool isVisible)
{
    visible = isVisible;
    whiteAreaAnimator->SetBool("Running", visible);
    Get<Animator>()->SetBool("On", visible);
}

void UIEvents::SpeechClickEvent()
{
    if (Game().shape)
        Game().shape->Spell();
}

void UIEvents::ResetShape()
{
    if (!Game().shape || Game().shape->completed)
        return Game().ResetShape();
    Game().DisableGameManager();
    OpenDialog("ResetConfirmDialog");
}

void UIEvents::ResetConfirmDialogEvent(Ref<Object> button)
{
    if (button->NameText() == "YesButton")
        Game().ResetShape();
    button->GetAbove<Dialog>()->Close();
    Game().EnableGameManager();
}

void UIEvents::AlbumShapeEvent(Ref<Object> entry)
{
    if (const TableShape* chosen = entry ? entry->Get<TableShape>() : nullptr; chosen && !chosen->isLocked)
        TableShape::selectedShape = chosen->ID;
}

void UIEvents::PointerButtonEvent(Ref<Object> dot)
{
    Owner().GetBelow<ScrollSlider>()->GoTo(dot->Get<Pointer>()->group->Index);
}

void UIEvents::LeaveApp() { App::Quit(); }

void EscapeEvent::OnFrame()
{
    if (Input::WentDown(Key::Escape))
        OnEscapeClick();
}

void EscapeEvent::OnEscapeClick()
{
    leaveTheApplication ? OpenDialog("ExitConfirmDialog") : SceneLoader::LoadScene(sceneName);
}

}
