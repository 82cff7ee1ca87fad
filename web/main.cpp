#include "content/web_player/web_gl_player.h"
#include "engine/app/main_loop.h"
#include "engine/device/messages.h"
#include "engine/scene/scenes.h"
#include "engine/scene/web/browser.h"
#include "engine/storage/files.h"

int main()
{
    SetDataFolder(Script("keptFiles")["Folder"].as<std::string>());
    // The page may have been opened by a link that signs a child in. If another child has signed in while the page
    // loaded, the link no longer counts. That is why findLink() is only called now.
    Links::SetAtStart(Script("findLink")().as<std::string>());
    if (!MainLoop::Open(1024, 768, true))
        return HostingPage::Tell("crashed", "there is no WebGL 2"), 0;
    if (Script("isPlayer").as<bool>())
        WebGLPlayer::StartApp();
    else
        Scenes::Load(0);
    MainLoop::Run();
}
