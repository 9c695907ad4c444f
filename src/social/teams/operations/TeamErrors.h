// The error messages that players read when the service has refused a request, and which refusals
// may mean that an earlier attempt has worked.
#pragma once
#include <string>

namespace teams {
struct CloudOutcome;

enum class TeamRequest {
    Read,  // or any other request whose refusal isn't shown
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

// Returns an empty string if no error is shown.
std::string TextOfError(TeamRequest request, const CloudOutcome& outcome);

// True if the refusal may mean that an earlier attempt, which got no answer, has worked.
bool MayBeDoneAlready(TeamRequest request, const CloudOutcome& outcome);
}  // namespace teams
