#include "engine/scene/needed.h"
#include "engine/ui/button.h"
#include "games/hexa_puzzle/localization.h"
#include "games/hexa_puzzle/profile.h"
#include "games/hexa_puzzle/session_manager.h"
#include "games/hexa_puzzle/ui_controller.h"
#include "games/host/store/waits.h"
#include <utility>

namespace hexa_puzzle {

constexpr std::string_view LastDay = "lastRewardDay", LastDate = "lastRewardCollectionDate";

/// Offers gems once a day, more for each day in a row.
class DailyRewardManager final : public Singleton<DailyRewardManager> {
public:
    void Collect()
    {
        if (!std::exchange(isDailyRewardAvailable, false))
            return;
        CurrencyManager::Instance().AddGems(AppSettings::Read().dailyRewardsSettings.GetRewardForDay(currentRewardDay));
        GameStore::Set(LastDay, currentRewardDay);
        StoreNow(LastDate);
    }

    int currentRewardDay = 0;

private:
    void OnCreate() override
    {
        SessionManager::Instance().OnSessionUpdatedEvent.Add(this, [this] { Check(); });
    }
    void OnResume() override { Check(); }
    void Check()
    {
        if (!AppSettings::Read().useDailyRewards || isDailyRewardAvailable)
            return;
        // A child who has never collected gems has no stored date, and gets the reward of day 1.
        const int64_t nextDay = (StoredMoment(LastDate, 0) / SecondsInADay + 1) * SecondsInADay;
        if (Waits::SecondsLeft(LocalNow(), nextDay, SecondsInADay))
            return;
        if (LocalNow() / SecondsInADay != nextDay / SecondsInADay)
            GameStore::Delete(LastDay);
        currentRewardDay = GameStore::GetInt(LastDay) + 1;
        isDailyRewardAvailable = true;
        UIController::Instance().ShowDailyRewardsPopup();
    }

    bool isDailyRewardAvailable = false;

    DESCRIBE(DailyRewardManager, Singleton<DailyRewardManager>)
};

class DailyRewardPanel final : public Component {
public:
    void SetDay(int day, int today)
    {
        SetTextWithTag(*txtDay, "txtDay_FR", std::to_string(day));
        txtReward->SetNumber(AppSettings::Read().dailyRewardsSettings.GetRewardForDay(day));
        imgCheckmark->SetShown(day <= today);
        imgCollectedBorder->SetShown(day <= today);
        Get<CanvasGroup>()->SetOpacity(day < today ? 0.8f : 1);
        if (day != today)
            return;
        After(1, [this] { // even if the child closes the popup earlier
            UIController::Instance().PlayAddGemsAnimationAtPosition(GemsRewardPlacement->WorldPosition(), 0);
            DailyRewardManager::Instance().Collect();
        });
    }

private:
    Needed<Text> txtDay, txtReward;
    Needed<Object> imgCheckmark, imgCollectedBorder, GemsRewardPlacement;

    DESCRIBE(DailyRewardPanel, Component, txtDay, txtReward, imgCheckmark, imgCollectedBorder, GemsRewardPlacement)
};

class DailyRewards final : public Component {
    void OnEnable() override
    {
        const int today = DailyRewardManager::Instance().currentRewardDay;
        int day = std::max(today - 2, 1);
        for (DailyRewardPanel* panel : Owner().GetAllBelow<DailyRewardPanel>())
            panel->SetDay(day++, today);
        btnContinue->SetUsable(false);
        After(3, [this] { btnContinue->SetUsable(true); });
        UIController::Instance().EnableCurrencyBalanceButton();
    }

    Needed<Button> btnContinue;

    DESCRIBE(DailyRewards, Component, btnContinue)
};

COMPONENT(DailyRewardManager);
COMPONENT(DailyRewardPanel);
COMPONENT(DailyRewards);

}
