// The endpoints of the tournament service, with one routine for each. The result always holds an
// answer; it's empty if the device isn't registered yet.
#pragma once
#include "TournamentResponse.h"
#include "foundation/fibers/enumerator_result.h"

struct IAccount;
struct IRequestFactory;

namespace tournaments {
using TournamentAnswer = EnumeratorResult<std::shared_ptr<TournamentResponse>>;

struct ITournamentCloudInterface {
    virtual ~ITournamentCloudInterface() = default;
    virtual Routine Status(std::string featureInstanceId, TournamentAnswer result,
                           RequestPriority priority) = 0;
    virtual Routine Present(std::string featureInstanceId, TournamentAnswer result,
                            RequestPriority priority) = 0;
    virtual Routine JoinTournament(std::string featureInstanceId, Json joinParams, Json scoreParams,
                                   TournamentAnswer result, RequestPriority priority) = 0;
    virtual Routine SubmitScore(std::string featureInstanceId, Json scoreParams,
                                TournamentAnswer result, RequestPriority priority) = 0;
    virtual Routine Unclaimed(std::string identifier, TournamentAnswer result,
                              RequestPriority priority) = 0;
};

class TournamentCloudInterface : public ITournamentCloudInterface {
public:
    TournamentCloudInterface(IRequestFactory& requests, const IAccount& account)
        : requests_(requests), account_(account) {}

    Routine Status(std::string featureInstanceId, TournamentAnswer result,
                   RequestPriority priority) override;
    Routine Present(std::string featureInstanceId, TournamentAnswer result,
                    RequestPriority priority) override;
    Routine JoinTournament(std::string featureInstanceId, Json joinParams, Json scoreParams,
                           TournamentAnswer result, RequestPriority priority) override;
    Routine SubmitScore(std::string featureInstanceId, Json scoreParams, TournamentAnswer result,
                        RequestPriority priority) override;
    Routine Unclaimed(std::string identifier, TournamentAnswer result,
                      RequestPriority priority) override;

private:
    template <class E> Routine SendRequest(E endpoint, typename E::Parameters parameters,
                                           TournamentAnswer result, RequestPriority priority);

    IRequestFactory& requests_;
    const IAccount& account_;
};
}  // namespace tournaments
