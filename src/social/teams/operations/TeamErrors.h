// What the player reads when the service has refused something, and what such a refusal means if
// the same was asked before and no answer came.
#pragma once
#include <string>

namespace teams {
struct CloudOutcome;

enum class TeamRequest {
    Read,  // also what nobody has asked for: it fails without a word
    CreateTeam,
    UpdateTeam,
    JoinTeam,
    AskToJoinTeam,
    LeaveTeam,
    RemoveMember,
    AcceptInvite,
    RejectInvite,
    AcceptJoinRequest,
    RejectJoinRequest,
    SendInvite,
    SendLife,
    RequestLives,
    SendBooster,
    RequestBoosters,
    ClaimBoosters,
    SendChatMessage
};

// Empty where nothing is shown.
std::string TextOfError(TeamRequest request, const CloudOutcome& outcome);

// The first attempt may have done it.
bool MayBeDoneAlready(TeamRequest request, const CloudOutcome& outcome);
}  // namespace teams
