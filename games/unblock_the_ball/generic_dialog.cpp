#include "games/unblock_the_ball/generic_dialog.h"
#include "engine/text/text.h"

namespace unblock_the_ball {

COMPONENT(GenericDialog);

void GenericDialog::OnStart()
{
    Owner().SetRect({});
    Hide();
}

void GenericDialog::SetActiveDialog(Name name, std::string_view text)
{
    for (const Ref<Object>& dialog : dialogs) {
        dialog->SetShown(dialog->_name == name);
        if (dialog->_name == name && text != "default")
            dialog->Find<Text>("Text")->SetText(text);
    }
}

}
