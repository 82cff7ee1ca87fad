#include "content/web_player/fullscreener.h"
#include "content/web_player/web_gl_player.h"
#include "engine/device/messages.h"

COMPONENT(Fullscreener);

void Fullscreener::OnFrame()
{
    const WebGLPlayer* player = WebGLPlayer::instance();
    _button->SetShown(player && player->_fullScreenButtonState);
}

void Fullscreener::OnPress() { HostingPage::Tell("fullscreen"); }
