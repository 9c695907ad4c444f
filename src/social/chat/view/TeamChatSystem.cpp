#include "TeamChatSystem.h"

#include "social/teams/views/TabSets.h"

namespace teams {
TeamChatSystem::TeamChatSystem(ITeamOperations& operations, const ITeamUserAccount& account,
                               ITeamSynchronizer& synchronizer, ITeamEvents& events,
                               IDialogDisplayer& dialogs, IViewPresentation& views,
                               const TeamDetails& details, ITime& time,
                               IInventoryManager& inventory, IAnalytics& analytics,
                               ITabFactoryRegistry& tabs, IUserSettings& userSettings)
    : chat(operations, account, synchronizer, events, analytics),
      requester_(chat, helpKinds, account, dialogs, views, details, time, events),
      sender_(chat, helpKinds, account, dialogs, details, inventory, userSettings),
      services{chat, viewChatState, helpKinds, requester_, sender_, account, dialogs, tutorials} {
    tabs.Register(
        {ContentIdentifiers::CHAT_IDENTIFIER, "TeamChat/ChatTabButton", "TeamChat/ChatTabContent"});
}
}  // namespace teams
