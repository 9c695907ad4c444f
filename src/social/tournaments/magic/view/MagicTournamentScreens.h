// Shows Shimmerfest's views, each until the player has answered it.
#pragma once
#include "MagicTournamentAssetModel.h"
#include "MagicTournamentViews.h"
#include "social/tournaments/magic/MagicTournamentRewards.h"
#include "social/tournaments/magic/MagicTournamentSystem.h"

struct IProfileViews;
struct ISharedViewControllersFactory;
struct ISpendItemAnimationFlowFactory;
struct IViewPresentation;

namespace tournaments {
struct MagicTournamentScreenServices {
    MagicTournamentViewAssets& assets;
    IViewPresentation& views;
    MagicTournamentSystem& system;
    MagicTournamentRewards& rewards;
    MagicTournamentRepeatChecker& repeatChecker;
    MagicTournamentRepeater& repeater;
    ISpendItemAnimationFlowFactory& spending;
    ISharedViewControllersFactory& dialogs;
    IProfileViews& profileViews;
};

class MagicTournamentScreens {
public:
    explicit MagicTournamentScreens(const MagicTournamentScreenServices& services)
        : services_(services) {}

    Routine ShowInfoView() const;
    Routine ShowIntroView(EnumeratorResult<bool> viewDismissed) const {
        return ShowIntroView(&services_.views, viewDismissed);
    }
    // For pop-ups: their presenter counts the views that they show.
    Routine ShowIntroView(IViewPresentation* presenter, EnumeratorResult<bool> viewDismissed) const;
    Routine ShowMainView() const;
    Routine ShowEndView() const;
    Routine ShowErrorView() const;
    Routine ShowTooLateView() const;  // when it's too late to join
    Routine ShowProfileEditView() const;
    // Runs work that may take a while. Shows a spinner after a moment.
    Routine RunBehindSpinner(Routine work) const;

private:
    Routine OfferRetry(Ref<MagicTournamentOfferView> view, std::function<bool()> isAnswered) const;
    Routine RunBoardUntilClosed(Ref<MagicTournamentMainView> view) const;
    void FillLeaderboard(MagicTournamentMainView& view) const;
    void SetEndState(MagicTournamentEndView& view) const;

    const MagicTournamentScreenServices& services_;
};
}  // namespace tournaments
