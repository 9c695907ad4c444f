#include "TournamentResponse.h"

namespace tournaments {
void TournamentResponse::SetData(GenericTournamentProfileStatusResult result,
                                 CloudResponse response) {
    result_ = std::move(result);
    response_ = std::move(response);
}

TournamentEntries TournamentResponse::Entries() const {
    if (!HasValidEntries()) return {};
    std::vector<TournamentResponseEntry> entries;
    for (const auto& sent : result_.Competitors->Entries)
        if (!sent.Profile.empty()) entries.push_back({sent.Profile, sent.Score});
    return entries;
}

TournamentProfiles TournamentResponse::Profiles() const {
    if (!HasValidUsers()) return {};
    std::vector<Profile> profiles;
    for (const ProfileDTO& sent : *result_.Competitors->Profiles)
        profiles.push_back(Profile::From(sent));
    return profiles;
}

std::optional<TournamentResponseEntry> TournamentResponse::Entry() const {
    if (!HasValidPlayerEntry()) return {};
    return TournamentResponseEntry{result_.Entry->Profile, result_.Entry->Score};
}

std::string TournamentResponse::TournamentId() const {
    return HasValidPlayerEntry() ? std::to_string(result_.Entry->TournamentId) : "";
}

// The texts must match those in service/subjects/Tournaments.cpp exactly, because a refusal that
// isn't known here counts as a missing answer. Players whose last points arrive too late would then
// get no prize: the game doesn't ask for the result before the service has answered.
TournamentRequestError FindError(const ITournamentResponse& response) {
    using enum TournamentRequestError;
    const std::string text = response.ErrorInfo();
    const int code = response.ReturnCode();
    if (text == "No tournament is currently running") return JoinWindowEnded;
    if (text == "Tournament has ended") return SubmitWindowEnded;
    if (code == ReturnCode::NotFound || code == ReturnCode::ProfileMissing)
        return TournamentNotFound;
    if (code == ReturnCode::InvalidOrMissingDataInBody &&
        text == "Could not find tournament entry for device/user")
        return TournamentNotFound;
    // Stricter than elsewhere, where positive return codes also count as success.
    return code == ReturnCode::NoError ? NoError : UnknownError;
}

PresentResponseResult TournamentResponseResolver::GetResponseResultAsPresent(
    const ITournamentStateRequest& request) const {
    const auto response =
        std::dynamic_pointer_cast<const TournamentPresentResponse>(request.GetRawResponse());
    return response ? response->PresentResult : PresentResponseResult::Unknown;
}
}  // namespace tournaments
