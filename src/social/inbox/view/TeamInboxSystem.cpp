#include "TeamInboxSystem.h"

#include "economy/inbox/IInbox.h"
#include "foundation/collections/contains.h"
#include "foundation/console/commands.h"
#include "social/teams/operations/ITeamOperations.h"

namespace teams {
static void AddCommands(Commands& commands, LivesClaimer& claimer, const ::IInbox& inbox) {
    const auto ids = [&inbox] { return CollectLives(inbox).LifeIds; };
    commands.Add("Inbox.Use", "Claims a life that somebody has sent, by default the oldest",
                 {{"id", ids}}, [&claimer, &commands, ids](std::optional<std::string> id) {
                     const std::vector<std::string> all = ids();
                     if (id && !Contains(all, *id))
                         return commands.Fail("The inbox has no \"" + *id + "\"");
                     if (all.empty()) return commands.Fail("The inbox is empty");
                     if (!claimer.CanReceiveLives())
                         return commands.Fail("The player already has all lives");
                     claimer.Claim({id.value_or(all[0])});
                 });
}

TeamInboxSystem::TeamInboxSystem(ITeamOperations& operations, const ITeamUserAccount& account,
                                 const ::IInbox& profileInbox,
                                 IProfileInboxSynchronizer& profileSynchronizer,
                                 IProfileInboxConsumer& consumer, IInventoryManager& inventory,
                                 const ILivesManager& lives, const TeamScreens& screens,
                                 IVisualRewardFactory& visualRewards,
                                 IRewardWidgetControllerFactory& rewardWidgets,
                                 ITabFactoryRegistry& tabs, Commands& commands)
    : inbox(operations, account, profileInbox, profileSynchronizer),
      claimer_(profileInbox, consumer, inventory, lives),
      services{inbox,   viewInboxState, claimer_,      operations,
               account, screens,        visualRewards, rewardWidgets} {
    tabs.Register({ContentIdentifiers::INBOX_IDENTIFIER, "TeamInbox/InboxTabButton",
                   "TeamInbox/InboxTabContent"});
    AddCommands(commands, claimer_, profileInbox);
}
}  // namespace teams
