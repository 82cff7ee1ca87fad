#pragma once
#include "engine/scene/needed.h"
#include "shell/screens/screen_base.h"

class ImageCache;
class ChangeAvatarUI;

/// One of the pictures on the screen ChangeAvatarUI.
class AvatarPrefab final : public Component {
public:
    void Load(const std::string& url, ChangeAvatarUI& screen);
    const std::string& Url() const { return _url; }
    void SetSelected(bool selected);
    void OnClick();

private:
    Needed<ImageCache> _picture;
    Needed<Object> _tickMark;
    Ref<ChangeAvatarUI> _screen;
    std::string _url;

    DESCRIBE(AvatarPrefab, Component, _picture, _tickMark, OnClick)
};

/// The screen on which children choose a picture for their profile. A tap on a picture saves the choice at once.
class ChangeAvatarUI final : public ScreenBase {
public:
    void SetSelectedPrefab(AvatarPrefab& avatar);
    void OnBackButton() override;

private:
    void OnStart() override;
    void PopulateList();
    void ShowOwn(); // puts the tick mark on the picture that the child has now

    Needed<AvatarPrefab> _avatarPrefab; // copied for each picture
    Needed<Object> _contentList;

    DESCRIBE(ChangeAvatarUI, ScreenBase, _avatarPrefab, _contentList)
};
