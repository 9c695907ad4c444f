#include "TournamentCloudInterface.h"

#include "cloud/accounts/IAccount.h"
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/IRequestFactory.h"
#include "cloud/requests/SharedRecords.h"

namespace tournaments {
// ---------------------------------------------------------------- reading answers
static void StoreAnswer(TournamentResponse& kept,
                        const GenericTournamentProfileStatusResult& result,
                        const CloudResponse& response) {
    kept.SetData(result, response);
}

static void StoreAnswer(TournamentResponse& kept, const NullResult&,
                        const CloudResponse& response) {
    kept.SetData({}, response);
}

static void StoreAnswer(TournamentResponse& kept,
                        const GenericTournamentProfilePresentResult& result,
                        const CloudResponse& response) {
    kept.SetData({result, {}, 0}, response);
    if (response.WasSuccessful())
        static_cast<TournamentPresentResponse&>(kept).PresentResult = result.PresentResult;
}

template <class E> static std::shared_ptr<TournamentResponse> MakeEmptyAnswer(const E&) {
    if constexpr (std::is_same_v<typename E::Result, GenericTournamentProfilePresentResult>)
        return std::make_shared<TournamentPresentResponse>();
    else
        return std::make_shared<TournamentResponse>();
}

// ---------------------------------------------------------------- sending requests
template <class E>
Routine TournamentCloudInterface::SendRequest(E endpoint, typename E::Parameters parameters,
                                              TournamentAnswer result, RequestPriority priority) {
    const std::shared_ptr<TournamentResponse> answer = result.value = MakeEmptyAnswer(endpoint);
    if (!account_.HasValidCloudDevice()) co_return;
    auto request = requests_.Create(endpoint, parameters, priority);
    co_yield request.Execute();
    StoreAnswer(*answer, request.GetResult(), request.GetResponse());
}

Routine TournamentCloudInterface::Status(std::string featureInstanceId, TournamentAnswer result,
                                         RequestPriority priority) {
    return SendRequest(Endpoints::GenericTournamentProfileStatus, {std::move(featureInstanceId)},
                       std::move(result), priority);
}

Routine TournamentCloudInterface::Present(std::string featureInstanceId, TournamentAnswer result,
                                          RequestPriority priority) {
    return SendRequest(Endpoints::GenericTournamentProfilePresent, {std::move(featureInstanceId)},
                       std::move(result), priority);
}

Routine TournamentCloudInterface::JoinTournament(std::string featureInstanceId, Json joinParams,
                                                 Json scoreParams, TournamentAnswer result,
                                                 RequestPriority priority) {
    return SendRequest(
        Endpoints::GenericTournamentProfileJoin,
        {{std::move(featureInstanceId)}, std::move(joinParams), std::move(scoreParams)},
        std::move(result), priority);
}

Routine TournamentCloudInterface::SubmitScore(std::string featureInstanceId, Json scoreParams,
                                              TournamentAnswer result, RequestPriority priority) {
    return SendRequest(Endpoints::GenericTournamentProfileSubmit,
                       {{std::move(featureInstanceId)}, std::move(scoreParams)}, std::move(result),
                       priority);
}

Routine TournamentCloudInterface::Unclaimed(std::string identifier, TournamentAnswer result,
                                            RequestPriority priority) {
    return SendRequest(Endpoints::GenericTournamentProfileGetPastUnclaimed, {std::move(identifier)},
                       std::move(result), priority);
}
}  // namespace tournaments
