// How tournaments ask the service: build a request, yield it, then read the outcome from it.
//
//   const auto status = requests.BuildStatusRequest(featureInstanceId,
//   RequestPriority::Interactive); co_yield ::Run(status); if (!status->HasError())
//   Show(leaderboards.BuildLeaderboardFromRequest(*status));
//
// Building sends nothing, and nothing is read before it has run.
#pragma once
#include "cloud/accounts/Profile.h"
#include "cloud/requests/Endpoint.h"
#include "cloud/requests/TournamentRecords.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/fiber_runnable.h"

namespace tournaments {
// The numbers are told to analytics.
NAMED_ENUM(TournamentRequestError, NoError, UnknownError, SubmitWindowEnded, JoinWindowEnded,
           TournamentNotFound)

using PresentResponseResult = PresentResultEnum;  // as the service says it

// What somebody has in a tournament. The keys of the score belong to the feature that sent it.
struct TournamentResponseEntry {
    std::string ProfileId;
    Json ScoreObject = Json::Table({});

    bool IsOwnedByProfile(std::string_view profileId) const {
        return !ProfileId.empty() && ProfileId == profileId;
    }
};

using TournamentEntries = std::optional<std::vector<TournamentResponseEntry>>;
using TournamentProfiles = std::optional<std::vector<Profile>>;

// None of these lists is ever empty: there are none then.
struct ITournamentResponse {
    virtual ~ITournamentResponse() = default;
    virtual TournamentEntries Entries() const = 0;
    virtual TournamentProfiles Profiles() const = 0;
    virtual std::optional<TournamentResponseEntry> Entry() const = 0;  // the player's own
    virtual std::string FeatureId() const = 0;
    virtual std::string ErrorInfo() const = 0;
    virtual int ReturnCode() const = 0;
    virtual std::int64_t EndAt() const = 0;  // seconds since 1970; 0 where the answer has none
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
    virtual std::string TournamentId() const = 0;  // of the group; empty without an own entry
    std::string ProfileId() const {                // the player's; empty without an own entry
        const auto own = Entry();
        return own ? own->ProfileId : "";
    }
    // Whoever has joined is in both lists. So without one, a part of the answer is missing.
    bool HasStandings() const { return Entries() && Profiles(); }
};

// Where a routine leaves the request that it has sent. Null as long as nothing was asked.
using TournamentStateResult = EnumeratorResult<std::shared_ptr<ITournamentStateRequest>>;

struct ITournamentPresentRequest : ITournamentStateRequest {
    virtual PresentResponseResult PresentResult() const = 0;
};

struct ITournamentRequestFactory {
    template <class T> using Built = std::shared_ptr<T>;

    virtual ~ITournamentRequestFactory() = default;
    virtual Built<ITournamentStateRequest> BuildJoinRequest(std::string featureInstanceId,
                                                            Json joinParams, Json scoreParams,
                                                            RequestPriority priority) = 0;
    // The status is asked for only if the score was taken.
    virtual Built<ITournamentStateRequest> BuildSubmitThenGetStatusRequest(
        std::string featureInstanceId, Json scoreParams, RequestPriority priority) = 0;
    virtual Built<ITournamentRequest> BuildSubmitScoreRequest(std::string featureInstanceId,
                                                              Json scoreParams,
                                                              RequestPriority priority) = 0;
    virtual Built<ITournamentStateRequest> BuildStatusRequest(std::string featureInstanceId,
                                                              RequestPriority priority) = 0;
    virtual Built<ITournamentPresentRequest> BuildPresentRequest(std::string featureInstanceId,
                                                                 RequestPriority priority) = 0;
    // Of an earlier run whose prize waits. The identifier is sent as its kind.
    virtual Built<ITournamentStateRequest> BuildUnclaimedRequest(std::string identifier,
                                                                 RequestPriority priority) = 0;
};

// What became of asking for the end, by a request that has run.
struct ITournamentResponseResolver {
    virtual ~ITournamentResponseResolver() = default;
    virtual bool CanPresentReward(const ITournamentStateRequest& request) const = 0;
    virtual bool CanShowLeaderboard(const ITournamentStateRequest& request) const = 0;
    virtual bool WasAlreadyPresented(const ITournamentStateRequest& request) const = 0;
    virtual PresentResponseResult GetResponseResultAsPresent(
        const ITournamentStateRequest& request) const = 0;
};
}  // namespace tournaments
