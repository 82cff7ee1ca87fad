#include "games/make_ten/screen/sfx_button.h"
#include "engine/storage/settings.h"
#include "engine/ui/image.h"
#include "games/host/game_constants.h"
#include "games/host/mini_game_audio_manager.h"

namespace make_ten {

COMPONENT(SfxButton);

static bool IsMuted() { return Settings::GetInt(GameConstants::AUDIO_SFX_STATUS) == 1; }

void SfxButton::OnClick()
{
    if (MiniGameAudioManager* audio = MiniGameAudioManager::instance())
        audio->ToggleSFX(IsMuted());
}

void SfxButton::OnFrame() { icon->SetPicture(IsMuted() ? sfxOff : sfxOn); }

}
