// Shows messages and questions about the synchronisation of the player's document.
#pragma once
#include "IUserSettingsQuestions.h"
#include "UserSettingsViews.h"
#include "cloud/usersettings/IUserSettingsProvider.h"
#include "foundation/flows/running_work.h"
#include "liveops/placements/IPlacementRunnable.h"

struct IAccount;
struct IStoreLauncher;
struct ISystemInfo;
struct IViewStack;

// Whether the next pop-ups ask the player to update. It isn't stored, because each start checks
// again.
struct IncompatibilityState {
    bool ShouldShowIncompatibleView = false;
    std::optional<std::string> MinRequiredVersion;
};

class UserSettingsProvider final : public IUserSettingsProvider, public IUserSettingsQuestions {
public:
    UserSettingsProvider(IncompatibilityState& state, const IAccount& account,
                         IViewStack& viewStack)
        : state_(state), account_(account), viewStack_(viewStack) {}

    void ShowIncompatibilityInfo(std::optional<std::string> minCompatibleVersion) override;
    Routine ShowApplicationQuitView() override;
    Routine ChooseUserSettingsForUserSwitch(Json localPrivateSettings, Json remotePrivateSettings,
                                            EnumeratorResult<LoginPickResult> result) override;
    bool IsPlayerAsked() const override { return isPlayerAsked_; }
    bool IsQuittingForNewPlayer() const override { return isQuittingForNewPlayer_; }

    static SettingsState StateOf(const Json& privateSettings);

private:
    On SetAskedUntilExit();
    std::string ExternalAccountType() const;

    IncompatibilityState& state_;
    const IAccount& account_;
    IViewStack& viewStack_;
    bool isPlayerAsked_ = false, isQuittingForNewPlayer_ = false;
    const std::shared_ptr<void> work_ = RunningWork::Add(
        "another player's progress", [this] { return isQuittingForNewPlayer_ && !isPlayerAsked_; });
};

// Asks the player to update the game if their document needs that, but only once in each run.
class IncompatibleVersionPlacement final : public IPlacementRunnableNoBreak {
public:
    IncompatibleVersionPlacement(const IncompatibilityState& state, IStoreLauncher& storeLauncher,
                                 const ISystemInfo& systemInfo, IViewStack& viewStack)
        : state_(state),
          storeLauncher_(storeLauncher),
          systemInfo_(systemInfo),
          viewStack_(viewStack) {}

    std::string ID() const override { return "IncompatibleVersionPlacement"; }
    Routine Run(IPlacementViewMediator& placementViewMediator) override;

private:
    const IncompatibilityState& state_;
    IStoreLauncher& storeLauncher_;
    const ISystemInfo& systemInfo_;
    IViewStack& viewStack_;
    bool updatePopupShownInThisSession_ = false;
};

class UserSettingsProviderSystem {
public:
    UserSettingsProviderSystem(IPlacementRunnableRegistry& placements,
                               IStoreLauncher& storeLauncher, ISystemInfo& systemInfo,
                               IAccount& account, IViewStack& viewStack);

private:
    IncompatibilityState state_;
    IncompatibleVersionPlacement placement_;

public:
    UserSettingsProvider userSettingsProvider;
};
