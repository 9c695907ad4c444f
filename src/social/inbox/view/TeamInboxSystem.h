// Creates the main parts of the team inbox, and the console command that claims lives.
#pragma once
#include "InboxTab.h"
#include "social/inbox/LivesClaimer.h"
#include "social/inbox/PeriodicInboxStateSynchronizer.h"

class Commands;

namespace teams {
class TeamInboxSystem {
public:
    TeamInboxSystem(ITeamOperations& operations, const ITeamUserAccount& account,
                    const ::IInbox& profileInbox, IProfileInboxSynchronizer& profileSynchronizer,
                    IProfileInboxConsumer& consumer, IInventoryManager& inventory,
                    const ILivesManager& lives, const TeamScreens& screens,
                    IVisualRewardFactory& visualRewards,
                    IRewardWidgetControllerFactory& rewardWidgets, ITabFactoryRegistry& tabs,
                    Commands& commands);

    TeamInbox inbox;
    ViewInboxState viewInboxState;

private:
    LivesClaimer claimer_;

public:
    InboxServices services;
};
}  // namespace teams
