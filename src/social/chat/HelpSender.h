// Helps others, and thanks the player for it. What is sent is noted before: the answer pays, or the
// next chat in which the player stands among the helpers. So the coins come once, whenever the
// connection or the program ends.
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
    bool IsThanked() const { return !details_.HelpReward().empty(); }  // with coins
    Routine SendHelp(RequestChatMessage request, EnumeratorResult<bool> result);

private:
    Routine Note(const std::string& requestId);
    void Pay(const std::string& requestId);
    void PayWhatIsKnown();

    IChat& chat_;
    const HelpKinds& kinds_;
    const ITeamUserAccount& account_;
    IDialogDisplayer& dialogs_;
    const TeamDetails& details_;
    IInventoryManager& inventory_;
    IUserSettings& userSettings_;
    std::set<std::string> helped_;                          // since the game began
    PlayerPrefsSignedString noted_{"Team", "SentHelpIds"};  // "a,b"
    const Connection fetched_;
};
}  // namespace teams
