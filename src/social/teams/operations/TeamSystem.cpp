#include "TeamSystem.h"

namespace teams {
TeamSystem::TeamSystem(IAccount& account, IRequestFactory& requests,
                       const IConfigGetter<TeamConfig>& config,
                       IApplicationLifeCycleEvents& lifeCycle, IAnalytics& analytics,
                       IInventoryManager& inventory, ISharedViewControllersFactory& controllers,
                       ICloudResponseEvents& responses, IViewPresentation& views)
    : price_(inventory),
      status_(teamCloud, account, analytics, lifeCycle),
      teamDetails(config),
      time(responses, lifeCycle),
      teamUserAccount(account, cache_),
      teamCloud(requests, teamUserAccount, analytics),
      teamSynchronizer(teamCloud, cache_, account, teamEvents, status_, price_),
      dialogDisplayer(controllers, views),
      teamOperations({teamCloud, teamUserAccount, teamSynchronizer, teamEvents, dialogDisplayer,
                      teamDetails, price_, inventory, analytics}) {}
}  // namespace teams
