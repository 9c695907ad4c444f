// Requests to the service about tournaments. Build one, yield it, then read the outcome from it.
//
//   const auto status = requests.BuildStatusRequest(runId, RequestPriority::Interactive);
//   co_yield ::Run(status);
//   if (!status->HasError()) Show(leaderboards.BuildLeaderboardFromRequest(*status));
//
// Building a request sends nothing. Don't read it before it has run.
#pragma once
#include "cloud/accounts/Profile.h"
#include "cloud/requests/Endpoint.h"
#include "cloud/requests/TournamentRecords.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/fiber_runnable.h"

namespace tournaments {
// Analytics reports these as numbers, which TournamentEvents.cpp explains. Add new ones at the end.
NAMED_ENUM(TournamentRequestError, NoError, UnknownError, SubmitWindowEnded, JoinWindowEnded,
           TournamentNotFound)

using PresentResponseResult = PresentResultEnum;  // the service's own values

// A player's entry in a tournament. Each feature has its own keys in ScoreObject.
struct TournamentResponseEntry {
    std::string ProfileId;
    Json ScoreObject = Json::Table({});

    bool IsOwnedByProfile(std::string_view profileId) const {
        return !ProfileId.empty() && ProfileId == profileId;
    }
};

using TournamentEntries = std::optional<std::vector<TournamentResponseEntry>>;
using TournamentProfiles = std::optional<std::vector<Profile>>;

// If the answer has no entries, both lists are nullopt, not empty.
struct ITournamentResponse {
    virtual ~ITournamentResponse() = default;
    virtual TournamentEntries Entries() const = 0;
    virtual TournamentProfiles Profiles() const = 0;
    virtual std::optional<TournamentResponseEntry> Entry() const = 0;  // the player's own
    virtual std::string FeatureId() const = 0;
    virtual std::string ErrorInfo() const = 0;
    virtual int ReturnCode() const = 0;
    virtual std::int64_t EndAt() const = 0;  // seconds since 1970; 0 if the answer has none
    virtual bool Success() const = 0;
};

struct ITournamentRequest : IFiberRunnable {
    virtual const std::string& AnalyticsId() const = 0;
    virtual TournamentRequestError Error() const = 0;
    virtual std::shared_ptr<const ITournamentResponse> GetRawResponse() const = 0;
    bool HasError() const { return Error() != TournamentRequestError::NoError; }
    bool HasNoAnswer() const { return Error() == TournamentRequestError::UnknownError; }
};

struct ITournamentStateRequest : ITournamentRequest {
    virtual TournamentProfiles Profiles() const = 0;
    virtual TournamentEntries Entries() const = 0;
    virtual std::optional<TournamentResponseEntry> Entry() const = 0;  // the player's own
    virtual std::string TournamentId() const = 0;  // the group's; empty if the player has no entry
    std::string ProfileId() const {                // the player's; empty if they have no entry
        const auto own = Entry();
        return own ? own->ProfileId : "";
    }
    // Once the player has joined, they're in both lists themselves. So if a list is missing, the
    // answer is incomplete.
    bool HasStandings() const { return Entries() && Profiles(); }
};

// Receives the request that a routine has sent. Null if it hasn't sent any.
using TournamentStateResult = EnumeratorResult<std::shared_ptr<ITournamentStateRequest>>;

struct ITournamentPresentRequest : ITournamentStateRequest {
    virtual PresentResponseResult PresentResult() const = 0;
};

struct ITournamentRequestFactory {
    template <class T> using RequestPtr = std::shared_ptr<T>;

    virtual ~ITournamentRequestFactory() = default;
    virtual RequestPtr<ITournamentStateRequest> BuildJoinRequest(std::string featureInstanceId,
                                                                 Json joinParams, Json scoreParams,
                                                                 RequestPriority priority) = 0;
    // Only asks for the status if the service has accepted the score.
    virtual RequestPtr<ITournamentStateRequest> BuildSubmitThenGetStatusRequest(
        std::string featureInstanceId, Json scoreParams, RequestPriority priority) = 0;
    virtual RequestPtr<ITournamentRequest> BuildSubmitScoreRequest(std::string featureInstanceId,
                                                                   Json scoreParams,
                                                                   RequestPriority priority) = 0;
    virtual RequestPtr<ITournamentStateRequest> BuildStatusRequest(std::string featureInstanceId,
                                                                   RequestPriority priority) = 0;
    virtual RequestPtr<ITournamentPresentRequest> BuildPresentRequest(std::string featureInstanceId,
                                                                      RequestPriority priority) = 0;
    // Asks for an earlier run with an unclaimed prize. The identifier is the feature's type.
    virtual RequestPtr<ITournamentStateRequest> BuildUnclaimedRequest(std::string identifier,
                                                                      RequestPriority priority) = 0;
};

// Interprets the answer of a request for the final standings. The request must have run.
struct ITournamentResponseResolver {
    virtual ~ITournamentResponseResolver() = default;
    virtual bool CanPresentReward(const ITournamentStateRequest& request) const = 0;
    virtual bool CanShowLeaderboard(const ITournamentStateRequest& request) const = 0;
    virtual bool WasAlreadyPresented(const ITournamentStateRequest& request) const = 0;
    virtual PresentResponseResult GetResponseResultAsPresent(
        const ITournamentStateRequest& request) const = 0;
};
}  // namespace tournaments
