// An answer of the tournament service. If the request was never sent, it looks like a failed one.
#pragma once
#include "ITournamentRequestFactory.h"
#include "cloud/requests/CloudResponse.h"

namespace tournaments {
class TournamentResponse : public ITournamentResponse {
public:
    // Replaces both parts together, so the data and the return code belong to the same answer.
    void SetData(GenericTournamentProfileStatusResult result, CloudResponse response);

    TournamentEntries Entries() const override;
    TournamentProfiles Profiles() const override;
    std::optional<TournamentResponseEntry> Entry() const override;
    std::string FeatureId() const override { return result_.FeatureId; }
    std::string ErrorInfo() const override { return response_.GetErrorInfo(); }
    int ReturnCode() const override { return response_.GetReturnCode(); }
    std::int64_t EndAt() const override { return result_.EndAt; }
    bool Success() const override { return response_.WasSuccessful(); }

    std::string TournamentId() const;
    bool HasValidPlayerEntry() const { return result_.Entry.has_value(); }
    bool HasValidCompetitors() const { return result_.Competitors.has_value(); }
    // The checks build on each other: entries need competitors, and users need entries. The
    // getters call them before they dereference the optional parts, so keep that chain.
    bool HasValidEntries() const {
        return HasValidCompetitors() && !result_.Competitors->Entries.empty();
    }
    // Profiles without any entries don't count, so Profiles returns an empty list then.
    bool HasValidUsers() const { return HasValidEntries() && result_.Competitors->Profiles; }

private:
    GenericTournamentProfileStatusResult result_;
    CloudResponse response_;
};

// Recognized by a dynamic cast, so it must be stored as this type. A plain TournamentResponse
// reads as Unknown.
struct TournamentPresentResponse : TournamentResponse {
    PresentResponseResult PresentResult = PresentResponseResult::Unknown;
};

// Checks known error texts first, then return codes.
TournamentRequestError FindError(const ITournamentResponse& response);

struct TournamentResponseResolver : ITournamentResponseResolver {
    bool CanPresentReward(const ITournamentStateRequest& request) const override {
        return CanShowLeaderboard(request);
    }
    bool CanShowLeaderboard(const ITournamentStateRequest& request) const override {
        // Two separate conditions: an answer without an error is still refused if it was presented
        // before. For requests without a present result, only the error decides. RewardValidator
        // differs, as it accepts PreviouslyPresented.
        return !WasAlreadyPresented(request) && !request.HasError();
    }
    bool WasAlreadyPresented(const ITournamentStateRequest& request) const override {
        return GetResponseResultAsPresent(request) == PresentResponseResult::PreviouslyPresented;
    }
    PresentResponseResult GetResponseResultAsPresent(
        const ITournamentStateRequest& request) const override;
};
}  // namespace tournaments
