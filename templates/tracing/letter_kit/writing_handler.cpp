#include "templates/tracing/letter_kit/writing_handler.h"
#include "engine/scene/scenes.h"
#include "engine/sound/speaker.h"
#include "engine/ui/input.h"
#include "templates/tracing/numbers/common_util.h"

namespace tracing {

COMPONENT(WritingHandler);
COMPONENT(Events);
COMPONENT(General);

void WritingHandler::BackToMenu() { Scenes::Load("AlphabetMenu"); }

void WritingHandler::OnLateFrame()
{
    if (Input::WentDown(Key::Escape))
        BackToMenu();
    if (hand) {
        hand->SetShown(bool(currentLineRender));
        hand->SetWorldPosition(Deep(Input::Pointer()._position - Point{hand->Size()._x / 2, 0}));
    }
}

void WritingHandler::RefreshProcess()
{
    EraseTraced();
    LoadLetter();
}

void WritingHandler::LoadPreviousLetter()
{
    if (currentLetterIndex < 1)
        return;
    CloseWinDialog();
    Item().Hide();
    --currentLetterIndex;
    RefreshProcess();
}

void WritingHandler::CloseWinDialog()
{
    Item().Show();
    LineRenderers_Parent->Show();
    if (menu)
        menu->Show();
    if (winDialog)
        winDialog->SetBool("isFadingIn", false);
}

WritingHandler* Events::Clicked() const
{
    WritingHandler* writing = PageActivity::Running<WritingHandler>();
    if (writing)
        CommonUtil::PlayOneShotClipAt(clickReleaseSFx, 1);
    return writing;
}

void Events::LoadTheNextLetter()
{
    if (WritingHandler* writing = Clicked()) {
        writing->CloseWinDialog();
        writing->LoadNextLetter();
    }
}

void Events::LoadThePreviousLetter()
{
    if (WritingHandler* writing = Clicked())
        writing->LoadPreviousLetter();
}

void Events::EraseLetter()
{
    if (WritingHandler* writing = Clicked())
        writing->RefreshProcess();
}

void Events::CloseWinDialog()
{
    if (WritingHandler* writing = PageActivity::Running<WritingHandler>())
        writing->CloseWinDialog();
}

void Events::LoadLetter(Ref<Object> button)
{
    const int index = CommonUtil::NumberInName(*button);
    if (index < 0)
        return LogError("{} names no letter", button->NameText());
    WritingHandler::currentLetterIndex = index;
    Scenes::Load("AlphabetWriting");
}

void Events::LoadAlphabetMenu()
{
    CommonUtil::PlayOneShotClipAt(clickReleaseSFx, 1);
    WritingHandler::BackToMenu();
}

void Events::ToggleMusic()
{
    if (!General::instance())
        return;
    Speaker& music = *General::instance()->Get<Speaker>();
    General::MusicFlag = !General::MusicFlag;
    if (General::MusicFlag)
        music.Stop();
    else
        music.Play();
}

}
