// The Golden Thimble's flows: joining a run, seeing the standings, and getting the prizes.
#pragma once
#include "LumoraEocTournamentScreens.h"
#include "foundation/flows/flow.h"
#include "liveops/placements/IPlacementRunnable.h"

struct IInternetConnectionStatus;
struct IMainViewController;
struct IProfileViews;
struct IViewStack;

namespace tournaments {
// Makes sure that the player has a profile, so that others see a name.
class LumoraEocAccount {
public:
    LumoraEocAccount(IAccount& account, IProfileViews& profileViews,
                     ISharedViewControllersFactory& dialogs)
        : account_(account), profileViews_(profileViews), dialogs_(dialogs) {}
    const IAccount& Get() const { return account_; }
    bool HasValidAccount() const;
    Routine TryCreateAccount(EnumeratorResult<bool> succeeded) const;

private:
    IAccount& account_;
    IProfileViews& profileViews_;
    ISharedViewControllersFactory& dialogs_;
};

struct LumoraEocTournamentFlowServices {
    const LumoraEocTournamentScreens& screens;
    LumoraEocTournamentSystem& system;
    LumoraEocTournamentState& state;
    LumoraEocTournamentViewAssets& assets;
    const LumoraEocAccount& account;
    const IInternetConnectionStatus& connection;
    const IViewStack& viewStack;
    const IMainViewController& mainViews;

    bool IsMainScreenFree() const;
};

enum class RequestedBy { Nobody, Player };

// Ends a run that is over. The run stays until its prizes are paid, or the service answers that
// there are none.
class LumoraEocTournamentEndFlow {
public:
    explicit LumoraEocTournamentEndFlow(const LumoraEocTournamentFlowServices& services)
        : services_(services) {}
    // Errors are only shown if the player has asked for the end.
    Routine Run(RequestedBy askedBy) const;
    void Close() const;

private:
    Routine ShowAndPay() const;

    const LumoraEocTournamentFlowServices& services_;
};

class LumoraEocTournamentFlow : public IFlow {
public:
    LumoraEocTournamentFlow(const LumoraEocTournamentFlowServices& services,
                            const LumoraEocTournamentEndFlow& endFlow)
        : services_(services), endFlow_(endFlow) {}
    Routine Run() override;

private:
    const LumoraEocTournamentFlowServices& services_;
    const LumoraEocTournamentEndFlow& endFlow_;
};

// The pop-up that ends a run, begins the next one, and explains it.
class LumoraEocTournamentPlacement : public IRunnableNoBreak {
public:
    LumoraEocTournamentPlacement(const LumoraEocTournamentFlowServices& services,
                                 const LumoraEocTournamentEndFlow& endFlow)
        : services_(services), endFlow_(endFlow) {}
    std::string ID() const override { return "LumoraEocTournamentPlacement"; }
    Routine Run(IPlacementViewPresenter& viewPresenter) override;

private:
    Routine UpdateTournament() const;
    Routine Begin() const;
    void SendMissingPoints() const;

    const LumoraEocTournamentFlowServices& services_;
    const LumoraEocTournamentEndFlow& endFlow_;
};
}  // namespace tournaments
