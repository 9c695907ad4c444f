// Opens the team window and keeps it up to date. Also fetches the team when the game starts, if the
// player is online and has a profile.
#pragma once
#include "IOpenTeamViewFlow.h"
#include "ITeamViewState.h"
#include "ITeamsAccessState.h"
#include "ITeamsClientStatus.h"
#include "TeamWindowServices.h"
#include "boot/configuration/IConfigGetter.h"
#include "engine/node/node.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/fiber.h"

struct IAccount;
struct IInternetConnectionStatus;
struct IProfileViews;
struct ISystemContentLoader;

namespace teams {
class TabSetWidget;
class TeamView;

class TeamsAccessState final : public ITeamsAccessState {
public:
    TeamsAccessState(const IMainProgressionModel& progression,
                     const IConfigGetter<TeamConfig>& config)
        : progression_(progression), config_(config) {}
    bool IsAvailable() const override;
    bool IsUnlocked() const override;

private:
    const IMainProgressionModel& progression_;
    const IConfigGetter<TeamConfig>& config_;
};

class TeamViewState final : public ITeamViewState {
public:
    bool IsOpen() const override { return isOpen_; }
    void Set(bool isOpen) {
        isOpen_ = isOpen;
        StateChanged.Raise();
    }

private:
    bool isOpen_ = false;
};

struct TeamInitializeServices {
    const IInternetConnectionStatus& connection;
    IAccount& account;
    IProfileViews& profileViews;
};

class OpenTeamViewFlow final : public IOpenTeamViewFlow {
public:
    OpenTeamViewFlow(const TeamWindowServices& services, const TeamInitializeServices& needs,
                     TeamViewState& state);

    void Run(FirstTab firstTab) override;
    bool IsRunning() const override { return !fiber_.IsTerminated(); }

    Routine Initialize(EnumeratorResult<bool> result) override;

private:
    Routine Open();
    Routine Prepare(EnumeratorResult<bool> result);
    Routine EnsureProfile(EnumeratorResult<bool> result);
    Routine LoadTeam(EnumeratorResult<bool> result);
    Routine ShowWindow();

    void UpdateTabSet();
    void CloseTabSet();
    Routine ReloadTeam();
    void Begin() {
        removalMessage_.Terminate();
        fiber_.Start(Open());
    }

    const TeamWindowServices& services_;
    const TeamInitializeServices initializeServices_;
    TeamViewState& state_;
    Ref<TeamView> view_;
    Ref<TabSetWidget> tabSet_;
    FirstTab firstTab_ = FirstTab::Usual;
    bool isClosing_ = false, isReloading_ = false;
    std::vector<Connection> connections_;
    Fiber reloadFiber_, removalMessage_, fiber_;
};

class TeamsClientStatus final : public ITeamsClientStatus {
public:
    TeamsClientStatus(ITeamEvents& events, OpenTeamViewFlow& flow, ISystemContentLoader& loader,
                      const IInternetConnectionStatus& connection, const IAccount& account);
    bool IsInitialized() const override { return isInitialized_; }

private:
    bool isInitialized_ = false;
    const Connection initialized_;
};
}  // namespace teams
