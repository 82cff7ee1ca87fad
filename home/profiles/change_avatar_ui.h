#pragma once
#include "shell/screens/screen_base.h"

class ImageCache;
class ChangeAvatarUI;

/// One picture to choose from.
class AvatarPrefab final : public Component {
public:
    void Load(const std::string& url, ChangeAvatarUI& screen);
    const std::string& Url() const { return _url; }
    void SetSelected(bool selected);
    void OnClick();

private:
    Ref<ImageCache> _picture;
    Ref<Object> _tickMark;
    Ref<ChangeAvatarUI> _screen;
    std::string _url;

    DESCRIBE(AvatarPrefab, Component, _picture, _tickMark, OnClick)
};

/// The child chooses a picture of itself. The choice counts at once.
class ChangeAvatarUI final : public ScreenBase {
public:
    void SetSelectedPrefab(AvatarPrefab& avatar);
    void OnBackButton() override;

private:
    void OnStart() override;
    void PopulateList();
    void ShowOwn(); // what the school knows

    Ref<AvatarPrefab> _avatarPrefab; // template
    Ref<Object> _contentList;

    DESCRIBE(ChangeAvatarUI, ScreenBase, _avatarPrefab, _contentList)
};
