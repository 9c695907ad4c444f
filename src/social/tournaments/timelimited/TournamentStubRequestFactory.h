// A tournament without the service: every question is answered at once, with the player alone. Who
// makes the standings adds made-up players.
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
    std::function<Json()> createScoreParams = {};  // what the player has, as the service would say
};

class TournamentStubRequestFactory : public ITournamentRequestFactory {
public:
    explicit TournamentStubRequestFactory(StubRequestDependencies dependencies);

    // Fixes the end: so long from now, whatever the calendar says.
    Built<ITournamentStateRequest> BuildJoinRequest(std::string, Json, Json,
                                                    RequestPriority) override;
    Built<ITournamentStateRequest> BuildSubmitThenGetStatusRequest(std::string, Json,
                                                                   RequestPriority) override {
        return BuildPresentRequest({}, {});
    }
    Built<ITournamentRequest> BuildSubmitScoreRequest(std::string, Json, RequestPriority) override {
        return BuildPresentRequest({}, {});
    }
    Built<ITournamentStateRequest> BuildStatusRequest(std::string, RequestPriority) override {
        return BuildPresentRequest({}, {});
    }
    Built<ITournamentPresentRequest> BuildPresentRequest(std::string, RequestPriority) override;
    Built<ITournamentStateRequest> BuildUnclaimedRequest(std::string, RequestPriority) override {
        return BuildPresentRequest({}, {});
    }

private:
    const StubRequestDependencies d_;
};
}  // namespace tournaments
