#include "core/extensions/collections.h"
#include "engine/scene/needed.h"
#include "engine/ui/image.h"
#include "games/kit/tap_menu.h"

namespace OneTapSoccer {

/// Pages through the faces of the figure on the splash.
class MenuController final : public TapMenu {
    Routine Answer(Name button) override
    {
        if (button != "Button-Next" && button != "Button-Prev")
            co_return; // any other button only sounds and bounces
        changeAvatar(button == "Button-Next" ? 1 : -1);
        co_await Seconds(0.25f);
    }

    void changeAvatar(int step)
    {
        selectedAvatarIndex = int(PlaceInTurn(availableAvatars, selectedAvatarIndex + step));
        PlayerAvatar->SetPicture(availableAvatars.at(size_t(selectedAvatarIndex)));
    }

    Needed<Image> PlayerAvatar;
    std::vector<Picture> availableAvatars;
    int selectedAvatarIndex = 0;

    DESCRIBE(MenuController, TapMenu, PlayerAvatar, availableAvatars)
};

COMPONENT(MenuController);

}
