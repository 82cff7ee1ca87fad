#pragma once
#include "backend/records/games_path.h"
#include "core/vocabulary/error_type.h"
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "shell/popups/this_child.h"
#include <span>

namespace engine {
class ScrollView;
}
class AGameController;

/// One part of the games path, with places for several games. Despite the name, the games in a part can belong to
/// different school terms.
class GamesPathTermController final : public Component {
public:
    std::vector<Ref<AGameController>> _aGameControllers; // in the order of the path

    DESCRIBE(GamesPathTermController, Component, _aGameControllers)
};

/// The screen with the path of all games, from the bottom to the top. If the child has time left for games, a tap on a
/// game starts it.
class GamesPathUI final : public Component {
public:
    void OnClickGameIcon(AGameController& game);
    void ScrollToOpenGame(); // scrolls to the furthest game that is open

    float maximumScrollAllowed = 1; // from 0 to 1; keeps the child from scrolling past the last game

private:
    using AllGames = qirelora::games::rewards::AllGames;
    using ATermGames = qirelora::games::rewards::ATermGames;
    using AllowedScreenTime = qirelora::games::rewards::AllowedScreenTime;

    void OnStart() override;
    void OnFocus(bool focus) override;
    void OnFrame() override;
    void Open();
    void FetchPageData();
    void ShowFailure(ErrorType error);
    void OnScreenTimeReceived(bool success, const AllowedScreenTime* allowed, ErrorType error);
    void OnReceivedAllGamesData(const AllGames* path);
    void OnStarsReceived();
    void FillPath(const AllGames& path);
    void PopulateATermGames(const ATermGames& term, std::span<const Ref<AGameController>> places,
                            bool isLastGameOnPathUnlockedOrFinished);
    void LetScrollTo(size_t filled); // `filled`: the number of places with a game
    static int GetIndexToShowDetails(const ATermGames& term, bool isLastGameOnPathUnlockedOrFinished);
    static void LoadIcons(std::vector<Ref<AGameController>> places);
    bool IsCompleteInSight() const;
    Routine RemoveLoadingSoon();
    void Play(const AGameController& place);

    std::vector<Ref<GamesPathTermController>> _termGamesController;
    Ref<Object> _clockHand;
    /// Invisible objects. While one of them is switched on, the voice that explains this screen (ScreenGuide) says why
    /// no game starts: games are closed at this hour (`_gamesRest`), or the child has no time left today (`_timeIsUp`).
    Needed<Object> _gamesRest, _timeIsUp;
    Needed<ScrollView> _scrollRect;

    static inline ThisChild<std::string> _latestGame; // when the path opens again, it is scrolled to this game
    std::vector<Ref<AGameController>> _nextToOpen;    // the games to be unlocked next, at most one for each school term
    bool _isLoading = true;                           // true until the school's first answer
    bool _isScreenTimeKnown = false;                  // false: the next tap asks the school again
    Ref<AGameController> _tapped;                     // a game that starts as soon as the screen time is known

    DESCRIBE(GamesPathUI, Component, maximumScrollAllowed, _termGamesController, _clockHand, _gamesRest, _timeIsUp,
             _scrollRect, ScrollToOpenGame)
};
