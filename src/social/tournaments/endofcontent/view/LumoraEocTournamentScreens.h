// Shows the Golden Thimble's views, each until the player has answered it.
#pragma once
#include "LumoraEocTournamentViews.h"
#include "social/tournaments/endofcontent/LumoraEocTournamentSystem.h"

struct IFlowStack;
struct IRewardFlowFactory;
struct ISharedViewControllersFactory;
struct IViewPresentation;

namespace tournaments {
struct LumoraEocTournamentScreenServices {
    LumoraEocTournamentSystem& system;
    LumoraEocTournamentViewAssets& assets;
    IViewPresentation& views;
    IFlowStack& flowStack;
    IRewardFlowFactory& rewardFlows;
    const IRewardIconFactoryRegistry& rewardIcons;
    const IRewardIconAmountTextProviderRegistry& amountTexts;
    ISharedViewControllersFactory& dialogs;
};

class LumoraEocTournamentScreens {
public:
    explicit LumoraEocTournamentScreens(const LumoraEocTournamentScreenServices& services)
        : services_(services),
          iconFactory_(services.assets, services.rewardIcons, services.amountTexts) {}

    Routine ShowIntro() const;
    Routine ShowInfo() const;
    Routine ShowError(const ITournamentRequest* request = nullptr) const;  // says why it failed
    // Shows the standings, and gives the prizes for all goals that have been reached.
    Routine ShowBoard() const;
    Routine ShowEnd(std::shared_ptr<ITournamentLeaderboard> leaderboard) const;
    Routine ShowPaid(LumoraEocTournamentPayments::Paid paid) const;
    Routine RunBehindSpinner(Routine work) const;

private:
    Routine RunIntroUntilClosed(Ref<LumoraEocTournamentIntroView> view) const;
    Routine RunBoardUntilClosed(Ref<LumoraEocLeaderboardView> view) const;
    Routine RunEndViewUntilClosed(Ref<LumoraEocTournamentEndView> view,
                                  std::shared_ptr<ITournamentLeaderboard> leaderboard) const;
    Routine LoadLeaderboard(Ref<LumoraEocLeaderboardWidget> widget,
                            EnumeratorResult<bool> isShown) const;
    void PopulateEntries(const LumoraEocLeaderboardWidget& widget,
                         const ITournamentLeaderboard& leaderboard) const;
    void SetGoalMarkers(const LumoraEocTournamentStretchGoals& goals) const;
    float GoalFraction(int score) const;
    Routine AnimateGoals(Ref<LumoraEocLeaderboardView> view) const;

    const LumoraEocTournamentScreenServices& services_;
    mutable LumoraEocRewardIconFactory iconFactory_;
};
}  // namespace tournaments
