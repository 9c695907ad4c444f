// Creates the main parts of the team chat, and registers its tab.
#pragma once
#include "ChatServices.h"
#include "ChatTutorials.h"
#include "HelpRequester.h"
#include "social/chat/Chat.h"
#include "social/chat/HelpKinds.h"
#include "social/chat/HelpSender.h"
#include "social/chat/ViewChatState.h"

namespace teams {
class ITabFactoryRegistry;

class TeamChatSystem {
public:
    TeamChatSystem(ITeamOperations& operations, const ITeamUserAccount& account,
                   ITeamSynchronizer& synchronizer, ITeamEvents& events, IDialogDisplayer& dialogs,
                   IViewPresentation& views, const TeamDetails& details, ITime& time,
                   IInventoryManager& inventory, IAnalytics& analytics, ITabFactoryRegistry& tabs,
                   IUserSettings& userSettings);

    ViewChatState viewChatState;
    HelpKinds helpKinds;
    Chat chat;
    ChatTutorialQueue tutorials{viewChatState};

private:
    HelpRequester requester_;
    HelpSender sender_;

public:
    ChatServices services;
};
}  // namespace teams
