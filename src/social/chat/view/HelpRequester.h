// Asks the team for help. The player chooses what they need, and can ask again after a waiting
// time.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "social/teams/ChatMessages.h"
#include "social/teams/Cooldown.h"

struct IViewPresentation;

namespace teams {
class HelpKinds;
class TeamDetails;
struct IChat;
struct IDialogDisplayer;
struct ITeamUserAccount;

class HelpRequester {
public:
    HelpRequester(const IChat& chat, const HelpKinds& kinds, const ITeamUserAccount& account,
                  IDialogDisplayer& dialogs, IViewPresentation& views, const TeamDetails& details,
                  ITime& time, ITeamEvents& events);

    // The player's own request for boosters, if these are ready to be claimed. They have to be
    // claimed before the player can ask again.
    std::optional<RequestChatMessage> FindClaimableBoosters() const;
    bool IsValid() const { return GetSecondsToWait() <= 0 && !FindClaimableBoosters(); }
    Routine ShowInvalidReason() const;

    double GetSecondsToWait() const { return cooldown_.GetRemainingSeconds(); }
    Routine RequestHelp(EnumeratorResult<bool> result);

private:
    const IChat& chat_;
    const HelpKinds& kinds_;
    const ITeamUserAccount& account_;
    IDialogDisplayer& dialogs_;
    IViewPresentation& views_;
    PlayerPrefsSignedString slot_{"Team", "LifeRequestCooldown"};
    Cooldown cooldown_;
};
}  // namespace teams
