#include "games/make_ten/screen/sfx_button.h"
#include "engine/ui/image.h"
#include "games/host/sound/mini_game_audio_manager.h"
#include "games/host/store/game_constants.h"
#include "games/host/store/game_store.h"

namespace make_ten {

COMPONENT(SfxButton);

static bool IsMuted() { return GameStore::GetInt(GameConstants::AUDIO_SFX_STATUS) == 1; }

void SfxButton::OnClick() { GameAudio().ToggleSFX(IsMuted()); }

void SfxButton::OnFrame() { icon->SetPicture(IsMuted() ? sfxOff : sfxOn); }

}
