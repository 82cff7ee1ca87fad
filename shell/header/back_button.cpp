#include "shell/header/back_button.h"
#include "engine/scene/data.h"
#include "engine/ui/image.h"
#include "shell/screens/app_common_data.h"

void ColourBackButton(std::string_view sceneName, Object* backButton)
{
    const auto* common = Packed<AppCommonData>("Settings/AppCommonData");
    auto image = backButton ? backButton->GetBelow<Image>(Hidden::Too) : nullptr;
    if (image && common)
        image->SetPicture(sceneName == "FreeplayContents" ? common->_backBttnWhite : common->_backBttnBlue);
}
