// Sends help to other members, and pays the player coins for it. Each request is noted before the
// help is sent. The coins are paid when the answer arrives, or when the chat later lists the player
// among the helpers. So they're paid once, even if the connection fails or the game is closed.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "social/teams/ChatMessages.h"
#include "social/teams/TeamConfig.h"

#include <set>

struct IInventoryManager;
struct IUserSettings;

namespace teams {
class HelpKinds;
struct IChat;
struct IDialogDisplayer;
struct ITeamUserAccount;

class HelpSender {
public:
    HelpSender(IChat& chat, const HelpKinds& kinds, const ITeamUserAccount& account,
               IDialogDisplayer& dialogs, const TeamDetails& details, IInventoryManager& inventory,
               IUserSettings& userSettings);

    bool CanHelp(const RequestChatMessage& request) const;
    bool HasReward() const { return !details_.HelpReward().empty(); }  // helpers get coins
    Routine SendHelp(RequestChatMessage request, EnumeratorResult<bool> result);

private:
    Routine SaveRequestId(const std::string& requestId);
    void Pay(const std::string& requestId);
    void PayConfirmedHelp();

    IChat& chat_;
    const HelpKinds& kinds_;
    const ITeamUserAccount& account_;
    IDialogDisplayer& dialogs_;
    const TeamDetails& details_;
    IInventoryManager& inventory_;
    IUserSettings& userSettings_;
    std::set<std::string> helpedIds_;                             // since the game was started
    PlayerPrefsSignedString sentHelpIds_{"Team", "SentHelpIds"};  // "a,b"
    const Connection fetched_;
};
}  // namespace teams
