#pragma once
#include "core/single/persistent_singleton.h"

struct NotifyCustomCall;

/// The only operations that push messages may call by name.
class NotifyDataPresenter final : public PersistentSingleton<NotifyDataPresenter> {
public:
    void ExecuteFunctionality(const NotifyCustomCall& call);
    void PlayContent(std::string_view contentId);
    void OnInviteFriends();
    void NavigateToAvatar();

private:
    DESCRIBE(NotifyDataPresenter, PersistentSingleton<NotifyDataPresenter>, PlayContent, OnInviteFriends,
             NavigateToAvatar)
};
