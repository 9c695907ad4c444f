#include "TournamentStatusDisplay.h"

#include "engine/canvas/text.h"
#include "foundation/text/format.h"

namespace tournaments {
void TournamentStatusDisplay::Members(MemberList& m) {
    m("loading", loadingPivot_);
    m("error", errorPivot_);
    m("errorLabel", errorLabel_);
    m("identifiers", tournamentIdentifiersLabel_);
}

void TournamentStatusDisplay::Initialize(const ITournamentTextProvider* textProvider,
                                         std::string tournamentId, std::string tournamentBucketId) {
    textProvider_ = textProvider;
    tournamentId_ = std::move(tournamentId);
    tournamentBucketId_ = std::move(tournamentBucketId);
}

std::string TournamentStatusDisplay::GetTournamentIdentifiersText() const {
    return Format("ID: {0} - B: {1}", tournamentId_, tournamentBucketId_);
}

void TournamentStatusDisplay::Show(bool isLoading, bool isError, const std::string& error) {
    loadingPivot_->SetActive(isLoading);
    errorPivot_->SetActive(isError);
    if (isError) errorLabel_->Set(error);
    if (!tournamentIdentifiersLabel_) return;
    tournamentIdentifiersLabel_->Owner().SetActive(isError);
    if (isError) tournamentIdentifiersLabel_->Set(GetTournamentIdentifiersText());
}

static std::string ErrorText(const ITournamentTextProvider& texts,
                             TournamentStatusDisplayLoadingType type,
                             TournamentRequestError error) {
    using enum TournamentStatusDisplayLoadingType;
    switch (type) {
        case Leaderboard: return texts.GetLocalizedLeaderboardErrorMessage(error);
        case Reward: return texts.GetLocalizedRewardErrorMessage(error);
    }
    return texts.GetLocalizedErrorMessage(error);
}

void TournamentStatusDisplay::ReflectLoadingStatus(TournamentStatusDisplayLoadingStatus status,
                                                   TournamentStatusDisplayLoadingType type,
                                                   TournamentRequestError error) {
    using enum TournamentStatusDisplayLoadingStatus;
    Show(status == Loading, status == Error,
         status == Error && textProvider_ ? ErrorText(*textProvider_, type, error) : "");
}

void TournamentStatusDisplay::ReflectLoadingStatusAlreadyPresented() {
    Show(false, true,
         textProvider_ ? textProvider_->GetLocalizedAlreadyPresentedErrorMessage() : "");
}
}  // namespace tournaments
