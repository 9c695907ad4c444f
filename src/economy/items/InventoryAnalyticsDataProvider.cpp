#include "InventoryAnalyticsDataProvider.h"

#include "InventoryItem.h"
#include "InventoryService.h"
#include "analytics/pipeline/AnalyticsContextProvider.h"
#include "cloud/accounts/IAccount.h"
#include "foundation/flows/flow_stack.h"
#include "level/next/IMainLevels.h"

AnalyticsUserData InventoryAnalyticsDataProvider::GetUserData() const {
    AnalyticsUserData data{.context = context_.CreateContextString(),
                           .flowLocation = MakeFlowStackAsPath(flowStack_),
                           .userLives = items_.Get()->Get(InventoryItem::Life),
                           .userProgression = mainLevels_.GetFarthestUnlockedLevelIndex()};
    const std::optional<ExternalUser> user = account_.GetExternalUser();
    if (user && account_.IsLoggedInToPlatform("facebook"))
        data.facebookId = user->Id;
    else if (user && account_.IsLoggedInToPlatform("apple"))
        data.appleId = user->Id;
    return data;
}
