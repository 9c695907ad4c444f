#include "TournamentStubRequestFactory.h"

#include "cloud/accounts/IAccount.h"

#include <stdexcept>

namespace tournaments {
namespace {
class TournamentResponseStub : public ITournamentResponse {
public:
    explicit TournamentResponseStub(std::int64_t endAt) : endAt_(endAt) {}
    TournamentEntries Entries() const override { return {}; }
    TournamentProfiles Profiles() const override { return {}; }
    std::optional<TournamentResponseEntry> Entry() const override { return {}; }
    std::string FeatureId() const override { return {}; }
    std::string ErrorInfo() const override { return {}; }
    int ReturnCode() const override { return 0; }
    std::int64_t EndAt() const override { return endAt_; }
    bool Success() const override { return false; }

private:
    const std::int64_t endAt_;
};

// Answers every kind of request.
class TournamentPresentRequestStub : public ITournamentPresentRequest {
public:
    TournamentPresentRequestStub(TournamentResponseEntry own, Profile profile, double endTimestamp,
                                 std::string tournamentId)
        : ownEntry_(std::move(own)),
          profile_(std::move(profile)),
          endTimestamp_(endTimestamp),
          tournamentId_(tournamentId.empty() ? "cloud-simulator" : std::move(tournamentId)) {}

    Routine Run() override { co_yield NextStep; }
    const std::string& AnalyticsId() const override { return analyticsId_; }
    TournamentRequestError Error() const override { return TournamentRequestError::NoError; }
    std::shared_ptr<const ITournamentResponse> GetRawResponse() const override {
        return std::make_shared<TournamentResponseStub>(std::int64_t(endTimestamp_));
    }
    TournamentProfiles Profiles() const override { return std::vector{profile_}; }
    TournamentEntries Entries() const override { return std::vector{ownEntry_}; }
    std::optional<TournamentResponseEntry> Entry() const override { return ownEntry_; }
    std::string TournamentId() const override { return tournamentId_; }
    PresentResponseResult PresentResult() const override {
        return PresentResponseResult::Presented;
    }

private:
    const std::string analyticsId_;
    const TournamentResponseEntry ownEntry_;
    const Profile profile_;
    const double endTimestamp_;
    const std::string tournamentId_;
};
}  // namespace

TournamentStubRequestFactory::TournamentStubRequestFactory(StubRequestDependencies dependencies)
    : dependencies_(std::move(dependencies)) {
    if (!dependencies_.featureManager || !dependencies_.featureHandler || !dependencies_.account ||
        !dependencies_.timeModel || !dependencies_.retriever || !dependencies_.createScoreParams)
        throw std::logic_error("Dependencies are not fulfilled for stub request factory!");
}

using StubFactory = TournamentStubRequestFactory;

StubFactory::RequestPtr<ITournamentStateRequest> StubFactory::BuildJoinRequest(std::string, Json,
                                                                               Json,
                                                                               RequestPriority) {
    if (!dependencies_.featureManager->GetActivatedFeature(*dependencies_.featureHandler))
        throw std::logic_error("Join request being sent for a feature that is not active!");
    dependencies_.retriever->SetFeatureEndTime(
        double(dependencies_.retriever->Now() +
               dependencies_.timeModel->TournamentDurationMinutes() * std::int64_t(60)));
    return BuildPresentRequest({}, {});
}

StubFactory::RequestPtr<ITournamentPresentRequest> StubFactory::BuildPresentRequest(
    std::string, RequestPriority) {
    const Profile& known = dependencies_.account->GetProfile();
    const Profile profile{
        .Id = known.Id, .Name = known.Name, .Avatar = {.Id = known.Avatar.Id, .Type = "game"}};
    return std::make_shared<TournamentPresentRequestStub>(
        TournamentResponseEntry{known.Id, dependencies_.createScoreParams()}, profile,
        dependencies_.retriever->FeatureEndTime(), dependencies_.retriever->FeatureID());
}
}  // namespace tournaments
