// Connects the game to customer support: buttons, badges and the pop-up for new messages.
#pragma once
#include "UnreadBadges.h"
#include "UserSupportButton.h"
#include "UserSupportViews.h"
#include "liveops/placements/IPlacementRunnable.h"
#include "support/talk/IPushNotificationHandler.h"

namespace support {
class UserSupportNewMessagesPlacementRunnable final : public IPlacementRunnableNoBreak {
public:
    UserSupportNewMessagesPlacementRunnable(IUserSupportViewControllerFactory& screens,
                                            IPlacementRunnableRegistry& registry)
        : screens_(screens) {
        registry.Register(*this);
    }
    std::string ID() const override { return "UserSupportNewMessages"; }
    Routine Run(IPlacementViewMediator&) override { return screens_.ShowPopup(); }

private:
    IUserSupportViewControllerFactory& screens_;
};

class UserSupportIntegration {
public:
    UserSupportIntegration(IUserSupportViewControllerFactory& screens,
                           IConversations& conversations, IUnreadMessages& unreadMessages,
                           IPlacementRunnableRegistry& placements)
        : buttons_(screens),
          badges(conversations, unreadMessages),
          newMessagesPlacement_(screens, placements) {}

private:
    UserSupportButtonLifecycleHandler buttons_;

public:
    UnreadBadges badges;

private:
    UserSupportNewMessagesPlacementRunnable newMessagesPlacement_;
};
}  // namespace support
