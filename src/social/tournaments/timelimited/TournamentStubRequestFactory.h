// Simulates a tournament without the service. Each request succeeds at once, with the player as the
// only entry. The leaderboard factory then adds made-up players.
#pragma once
#include "TimeLimitedTournamentModel.h"

struct IAccount;

namespace tournaments {
struct StubRequestDependencies {
    const IFeatureManager* featureManager = nullptr;
    const IFeatureTypeHandler* featureHandler = nullptr;
    const IAccount* account = nullptr;
    const ITimeLimitedTournamentTimeModel* timeModel = nullptr;
    ITimeLimitedTournamentFeatureDataRetriever* retriever = nullptr;
    std::function<Json()> createScoreParams = {};  // the player's score, in the service's format
};

class TournamentStubRequestFactory : public ITournamentRequestFactory {
public:
    explicit TournamentStubRequestFactory(StubRequestDependencies dependencies);

    // Sets the end to a full run from now, whatever the calendar says.
    RequestPtr<ITournamentStateRequest> BuildJoinRequest(std::string, Json, Json,
                                                         RequestPriority) override;
    RequestPtr<ITournamentStateRequest> BuildSubmitThenGetStatusRequest(std::string, Json,
                                                                        RequestPriority) override {
        return BuildPresentRequest({}, {});
    }
    RequestPtr<ITournamentRequest> BuildSubmitScoreRequest(std::string, Json,
                                                           RequestPriority) override {
        return BuildPresentRequest({}, {});
    }
    RequestPtr<ITournamentStateRequest> BuildStatusRequest(std::string, RequestPriority) override {
        return BuildPresentRequest({}, {});
    }
    RequestPtr<ITournamentPresentRequest> BuildPresentRequest(std::string,
                                                              RequestPriority) override;
    RequestPtr<ITournamentStateRequest> BuildUnclaimedRequest(std::string,
                                                              RequestPriority) override {
        return BuildPresentRequest({}, {});
    }

private:
    const StubRequestDependencies dependencies_;
};
}  // namespace tournaments
