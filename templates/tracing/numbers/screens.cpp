#include "templates/tracing/numbers/screens.h"
#include "content/engines/common_game_handler.h"
#include "engine/scene/app.h"
#include "engine/scene/scenes.h"

namespace tracing {

COMPONENT(Dialog);
COMPONENT(UIEvents);
COMPONENT(EscapeEvent);

/// Opens one dialog at a time, and stops the tracing behind it.
static void OpenDialog(std::string_view name)
{
    NumbersGameController* game = PageActivity::Running<NumbersGameController>();
    if (!game || game->HasWon())
        return;
    for (const Dialog& dialog : All<Dialog>())
        if (dialog.visible)
            return;
    for (Dialog& dialog : All<Dialog>())
        if (dialog.Owner().NameText() == name) {
            game->DisableGameManager();
            dialog.Open();
        }
}

void SceneLoader::LoadScene(std::string_view name)
{
    NumbersGameController* game = PageActivity::Running<NumbersGameController>();
    if (game && (name == "Game" || name == "Album")) {
        if (!game->Find(name))
            return;
        game->PutShapeAway();
        for (const char* screen : {"Album", "Game"})
            if (Object* found = game->Find(screen))
                found->SetShown(name == screen);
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
    OpenDialog("ResetConfirmDialog");
}

void UIEvents::ResetConfirmDialogEvent(Ref<Object> button)
{
    if (button->NameText() == "YesButton")
        Game().ResetShape();
    button->GetAbove<Dialog>()->Close();
    Game().EnableGameManager();
}

void UIEvents::ExitConfirmDialogEvent(Ref<Object> button)
{
    button->GetAbove<Dialog>()->Close();
    Game().EnableGameManager();
    if (CommonGameHandler* host = CommonGameHandler::instance(); host && button->NameText() == "YesButton")
        host->onQuit();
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

bool EscapeEvent::HearBack()
{
    OnEscapeClick();
    return true;
}

void EscapeEvent::OnEscapeClick()
{
    leaveTheApplication ? OpenDialog("ExitConfirmDialog") : SceneLoader::LoadScene(sceneName);
}

}
