#pragma once
#include "core/single/persistent_singleton.h"

struct NotifyCustomCall;

/// The functions that a push message can call with a NotifyCustomCall.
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
