// Creates the services on which the team window, the chat and the inbox are built.
#pragma once
#include "DialogDisplayer.h"
#include "TeamOperations.h"
#include "social/teams/TeamClock.h"
#include "social/teams/TeamEvents.h"
#include "social/teams/TeamUserAccount.h"
#include "social/teams/cloud/FoundingPrice.h"
#include "social/teams/cloud/TeamCloud.h"
#include "social/teams/cloud/TeamSynchronizer.h"

struct IInventoryManager;

namespace teams {
class TeamSystem {
public:
    TeamSystem(IAccount& account, IRequestFactory& requests,
               const IConfigGetter<TeamConfig>& config, IApplicationLifeCycleEvents& lifeCycle,
               IAnalytics& analytics, IInventoryManager& inventory,
               ISharedViewControllersFactory& controllers, ICloudResponseEvents& responses,
               IViewPresentation& views);

private:
    TeamCache cache_;
    FoundingPrice price_;
    TeamStatusUpdater status_;

public:
    TeamDetails teamDetails;
    TeamEvents teamEvents;
    Time time;
    TeamUserAccount teamUserAccount;
    TeamCloud teamCloud;
    TeamSynchronizer teamSynchronizer;
    DialogDisplayer dialogDisplayer;
    TeamOperations teamOperations;
};
}  // namespace teams
