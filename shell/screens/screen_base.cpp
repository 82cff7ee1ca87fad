#include "shell/screens/screen_base.h"
#include "engine/draw/texture.h"

void ScreenBase::DestroyGameObject()
{
    _isLeaving = true;
    Destroy();
}

void ScreenBase::OnBackButton()
{
    if (_backButtonListener)
        _backButtonListener();
}

void ScreenBase::OnClickSettings()
{
    if (_settingsButtonListener)
        _settingsButtonListener();
}

void ScreenBase::OnDestroy()
{
    Texture::DropUnused();
    if (_destroyListener)
        _destroyListener();
}
