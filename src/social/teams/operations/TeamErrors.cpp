/*
 * Turns a refused team request into the translated message that the player reads, and tells which
 * refusals may hide an earlier success. TextOfError chooses by the kind of request and leaves
 * those with several possible reasons to a helper, which compares the return code or the service's
 * text and falls back to a general message. MayBeDoneAlready looks at the same outcome and shares
 * some of the text constants, so that both recognize a refusal by the same words. Nothing is
 * remembered between calls.
 */
#include "TeamErrors.h"

#include "social/teams/cloud/ITeamCloud.h"
#include "ui/languages/L.h"

namespace teams {
namespace {
// Texts that the service sends, from Teams.cpp and TeamChat.cpp in service/subjects/. They have to
// match exactly, and so do those in the functions below.
constexpr const char *isInTeam = "Profile is already part of a team",
                     *alreadyAskedText = "A request to join this team was already made",
                     *lifeAlreadySentText = "Life already send to this request",
                     *itemAlreadySentText = "Item already send to this request";

// Serves both founding and editing. The caller passes its general message already translated and
// gets it back unchanged for every code except the one for invalid data.
std::string TextOfSettingsError(int code, std::string otherwise) {
    return code == ReturnCode::InvalidOrMissingDataInBody
               ? L::Get(
                     "The chosen team name is invalid. Emojis and other special characters are not "
                     "allowed.")
               : otherwise;
}

// Also serves AskToJoinTeam, after that request's own text has been ruled out. The comparisons are
// exact, so a text that differs by a single letter or full stop ends in the general message at the
// bottom.
std::string TextOfJoinError(const std::string& why) {
    if (why == isInTeam) return L::Get("You're already part of a team.");
    if (why == "Team is full") return L::Get("The team you tried to join is already full.");
    if (why == "Team level requirement not met")
        return L::Get(
            "You're not at a high enough level to join this team. Complete more levels, then try "
            "again.");
    if (why == "Profile joined too many teams")
        return L::Get(
            "You’ve joined too many teams during the past 24 hours. Please wait a bit before "
            "trying to join another team.");
    return L::Get("Failed to join team. Please try again later.");
}

std::string TextOfLifeError(const std::string& why) {
    // A refused id is presented to the player as a request that has already been fulfilled.
    if (why == "Invalid lifeRequestId")
        return L::Get("All lives for this request has already been sent.");
    if (why == lifeAlreadySentText) return L::Get("You already sent a life to this request.");
    return L::Get("Could not send life. Please try again later.");
}

std::string TextOfBoosterError(const std::string& why) {
    if (why == "Invalid inventoryItemRequestId")
        return L::Get("All boosters for this request has already been sent.");
    // After a retry, SendWithRetry treats this text as success, so the player sees the message
    // only if the first attempt was refused.
    if (why == itemAlreadySentText) return L::Get("You already sent a booster to this request.");
    return L::Get("Could not send booster. Please try again later.");
}

std::string TextOfClaimError(const std::string& why) {
    if (why == "Inventory item request already claimed")
        return L::Get("You already claimed these items.");
    if (why == itemAlreadySentText) return L::Get("You already sent a booster to this request.");
    return L::Get("Could not claim boosters. Please try again later.");
}
}  // namespace

std::string TextOfError(TeamRequest request, const CloudOutcome& outcome) {
    // The names are bound by position, so the return code has to stay the first member of
    // CloudOutcome and the text the second.
    const auto& [code, why] = outcome;
    const bool isNotAllowed = code == ReturnCode::NotAllowedOperation;
    // Without a default case, compilers that check switches over enums can point out a new request
    // that has no text. At run time it would get the empty string.
    switch (request) {
        // Leads to the empty string at the end, which ShowRequestError takes as a sign to show
        // nothing.
        case TeamRequest::Read: break;
        case TeamRequest::CreateTeam:
            return isNotAllowed
                       ? L::Get("You're already part of a team.")
                       : TextOfSettingsError(
                             code, L::Get("Failed to create team. Please try again later."));
        case TeamRequest::UpdateTeam:
            return TextOfSettingsError(code,
                                       L::Get("Failed to update team. Please try again later."));
        case TeamRequest::JoinTeam: return TextOfJoinError(why);
        case TeamRequest::AskToJoinTeam:
            return why == alreadyAskedText
                       ? L::Get(
                             "You already tried to join this team. Please wait for the owner of "
                             "the team to respond to your request.")
                       : TextOfJoinError(why);
        case TeamRequest::LeaveTeam:
        case TeamRequest::RemoveMember:
            return L::Get("Failed to leave team. Please try again later.");
        case TeamRequest::AcceptInvite:
            return L::Get("Failed to accept invite. Please try again later.");
        case TeamRequest::RejectInvite:
            return L::Get("Failed to reject invite. Please try again later.");
        case TeamRequest::AcceptJoinRequest:
            return L::Get("Failed to accept user. Please try again later.");
        case TeamRequest::RejectJoinRequest:
            return L::Get("Failed to reject user. Please try again later.");
        case TeamRequest::SendInvite:
            return L::Get("Failed to invite friend. Please try again later.");
        case TeamRequest::SendLife: return TextOfLifeError(why);
        case TeamRequest::RequestLives:
            return L::Get("Failed to send request for life. Please try again later.");
        case TeamRequest::SendBooster: return TextOfBoosterError(why);
        case TeamRequest::RequestBoosters:
            return L::Get("Failed to send request for boosters. Please try again later.");
        case TeamRequest::ClaimBoosters: return TextOfClaimError(why);
        case TeamRequest::SendChatMessage:
            return isNotAllowed
                       ? L::Get("Failed to send chat message. You're no longer part of this team.")
                       : L::Get("Failed to send chat message. Please try again later.");
    }
    return "";
}

// Covers only refusals that say the wanted state exists already. For example, a join whose answer
// was lost is refused on the second try with isInTeam. The player could also be in another team,
// so a caller that needs certainty has to check.
bool MayBeDoneAlready(TeamRequest request, const CloudOutcome& outcome) {
    switch (request) {
        case TeamRequest::CreateTeam: return outcome.returnCode == ReturnCode::NotAllowedOperation;
        case TeamRequest::JoinTeam: return outcome.errorInfo == isInTeam;
        case TeamRequest::AskToJoinTeam: return outcome.errorInfo == alreadyAskedText;
        case TeamRequest::SendLife: return outcome.errorInfo == lifeAlreadySentText;
        case TeamRequest::SendBooster: return outcome.errorInfo == itemAlreadySentText;
        default: return false;
    }
}
}  // namespace teams
