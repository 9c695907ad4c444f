// The requests that TournamentRequestFactory builds. If you run a request twice, it's sent twice.
#pragma once
#include "TournamentCloudInterface.h"
#include "foundation/random/guid.h"

namespace tournaments {
// Fixes the course of a request: Run passes an answer holder to RunRequest, which the derived
// class implements with a call to the cloud interface, and then keeps what was put into it.
// Results and errors are read from response afterwards. The routine uses members of this object,
// so the request must stay alive until the routine has finished.
template <class Interface> class TournamentRequestBase : public Interface {
public:
    Routine Run() final {
        // Each run gets a new holder. It can be const and passed by value because the code relies
        // on copies of it sharing one result.
        const TournamentAnswer answer;
        co_yield RunRequest(answer);
        // Stored only once RunRequest has finished. Until then response is null or, in a second
        // run, still holds the previous answer.
        response = answer;
    }
    const std::string& AnalyticsId() const final { return analyticsId_; }
    TournamentRequestError Error() const final {
        // Before the first answer an empty response stands in, which reads as a failure. The
        // conditional yields a copy, and of a TournamentPresentResponse only the base part. That's
        // enough, because FindError reads just the error text and the return code.
        return FindError(response ? *response : TournamentResponse());
    }
    std::shared_ptr<const ITournamentResponse> GetRawResponse() const final { return response; }

protected:
    TournamentRequestBase(ITournamentCloudInterface& cloudInterface, RequestPriority priorityOfIt)
        : cloud(cloudInterface), priority(priorityOfIt) {}

    // Not owned, so it must outlive the request.
    ITournamentCloudInterface& cloud;
    const RequestPriority priority;
    std::shared_ptr<TournamentResponse> response;  // null until the request has run

private:
    // Private, so that callers have to go through Run, which stores the answer. The holder is
    // passed by value because an override can be a coroutine, and a reference parameter could
    // dangle while it's suspended.
    virtual Routine RunRequest(TournamentAnswer result) = 0;

    // Belongs to the object, not to a run: a request that's sent twice keeps its id.
    const std::string analyticsId_ = NewGuid();
};

// Adds the getters for the tournament's state. They read the stored answer on each call, so their
// results change when a run finishes.
template <class Interface = ITournamentStateRequest> class TournamentStateRequestBase
    : public TournamentRequestBase<Interface> {
public:
    TournamentProfiles Profiles() const final { return Answer().Profiles(); }
    TournamentEntries Entries() const final { return Answer().Entries(); }
    std::optional<TournamentResponseEntry> Entry() const final { return Answer().Entry(); }
    // Taken from the player's entry, so it's empty if the answer has no entry.
    std::string TournamentId() const final { return Answer().TournamentId(); }

protected:
    using TournamentRequestBase<Interface>::TournamentRequestBase;

private:
    // Lets the getters work before the request has run, when response is null. Returns a reference
    // to the stored answer or to a shared empty one, so unlike in Error nothing is copied.
    const TournamentResponse& Answer() const {
        static const TournamentResponse none;
        // The base class depends on a template parameter, so the compiler only finds response
        // through this.
        return this->response ? *this->response : none;
    }
};

class TournamentJoinRequest : public TournamentStateRequestBase<> {
public:
    TournamentJoinRequest(ITournamentCloudInterface& cloud, std::string featureInstanceId,
                          Json joinParams, Json scoreParams, RequestPriority priority)
        : TournamentStateRequestBase(cloud, priority),
          featureInstanceId_(std::move(featureInstanceId)),
          joinParams_(std::move(joinParams)),
          scoreParams_(std::move(scoreParams)) {}

private:
    // Not a coroutine itself: it hands on the routine of the cloud interface, which Run then waits
    // for. The holder can be moved because it isn't needed here again.
    Routine RunRequest(TournamentAnswer result) override {
        return cloud.JoinTournament(featureInstanceId_, joinParams_, scoreParams_,
                                    std::move(result), priority);
    }
    // The request has its own copies of the parameters, so it can run long after the caller's have
    // gone, and more than once.
    const std::string featureInstanceId_;
    const Json joinParams_, scoreParams_;
};

// Built on the plain request interface, so it offers no entries or profiles. Use
// TournamentSubmitThenGetStatusRequest if the standings are needed after the score was sent.
class TournamentSubmitScoreRequest : public TournamentRequestBase<ITournamentRequest> {
public:
    TournamentSubmitScoreRequest(ITournamentCloudInterface& cloud, std::string featureInstanceId,
                                 Json scoreParams, RequestPriority priority)
        : TournamentRequestBase(cloud, priority),
          featureInstanceId_(std::move(featureInstanceId)),
          scoreParams_(std::move(scoreParams)) {}

private:
    Routine RunRequest(TournamentAnswer result) override {
        return cloud.SubmitScore(featureInstanceId_, scoreParams_, std::move(result), priority);
    }
    const std::string featureInstanceId_;
    const Json scoreParams_;
};

// Makes two calls that look like one request to the caller. The status is only asked for once the
// submission has succeeded, and its answer is then the one that counts.
class TournamentSubmitThenGetStatusRequest : public TournamentStateRequestBase<> {
public:
    TournamentSubmitThenGetStatusRequest(ITournamentCloudInterface& cloud,
                                         std::string featureInstanceId, Json scoreParams,
                                         RequestPriority priority)
        : TournamentStateRequestBase(cloud, priority),
          featureInstanceId_(std::move(featureInstanceId)),
          scoreParams_(std::move(scoreParams)) {}

private:
    Routine RunRequest(TournamentAnswer result) override {
        const TournamentAnswer submitted;
        // Uses a holder of its own, so that the outcome of the submission can be checked before
        // result is filled. It's passed as a copy, not moved, because it's read below.
        co_yield cloud.SubmitScore(featureInstanceId_, scoreParams_, submitted, priority);
        // If the submission fails, its answer becomes that of the whole request, so Error tells
        // why. For example, the text "Tournament has ended" gives SubmitWindowEnded, and no status
        // call follows.
        if (submitted.value->Success())
            co_yield cloud.Status(featureInstanceId_, result, priority);
        else
            result.value = submitted;
    }
    const std::string featureInstanceId_;
    const Json scoreParams_;
};

// Asks for the standings without sending a score.
class TournamentStatusRequest : public TournamentStateRequestBase<> {
public:
    TournamentStatusRequest(ITournamentCloudInterface& cloud, std::string featureInstanceId,
                            RequestPriority priority)
        : TournamentStateRequestBase(cloud, priority),
          featureInstanceId_(std::move(featureInstanceId)) {}

private:
    Routine RunRequest(TournamentAnswer result) override {
        return cloud.Status(featureInstanceId_, std::move(result), priority);
    }
    const std::string featureInstanceId_;
};

class TournamentPresentRequest : public TournamentStateRequestBase<ITournamentPresentRequest> {
public:
    TournamentPresentRequest(ITournamentCloudInterface& cloud, std::string featureInstanceId,
                             RequestPriority priority)
        : TournamentStateRequestBase(cloud, priority),
          featureInstanceId_(std::move(featureInstanceId)) {}

    PresentResponseResult PresentResult() const override {
        // The base class stores the answer as a plain TournamentResponse, so the cast has to find
        // the present result again. It gives null both before the run and for an answer of another
        // type. The outcome is then Unknown, which RewardValidator doesn't accept.
        const auto answer = std::dynamic_pointer_cast<const TournamentPresentResponse>(response);
        return answer ? answer->PresentResult : PresentResponseResult::Unknown;
    }

private:
    Routine RunRequest(TournamentAnswer result) override {
        return cloud.Present(featureInstanceId_, std::move(result), priority);
    }
    const std::string featureInstanceId_;
};

// Looked up by an identifier, where the other requests take the id of a feature instance.
class TournamentUnclaimedRequest : public TournamentStateRequestBase<> {
public:
    TournamentUnclaimedRequest(ITournamentCloudInterface& cloud, std::string identifier,
                               RequestPriority priority)
        : TournamentStateRequestBase(cloud, priority), identifier_(std::move(identifier)) {}

private:
    Routine RunRequest(TournamentAnswer result) override {
        return cloud.Unclaimed(identifier_, std::move(result), priority);
    }
    const std::string identifier_;
};

// A request that has already failed, for callers that can't build a real one.
class TournamentErrorRequest : public ITournamentStateRequest {
public:
    // The co_return makes this a coroutine that ends without sending anything, so callers can run
    // it like a real request.
    Routine Run() override { co_return; }
    const std::string& AnalyticsId() const override { return analyticsId_; }
    // The same before and after Run, so callers needn't run the request to see that it failed.
    TournamentRequestError Error() const override { return TournamentRequestError::UnknownError; }
    std::shared_ptr<const ITournamentResponse> GetRawResponse() const override { return response_; }
    TournamentProfiles Profiles() const override { return {}; }
    TournamentEntries Entries() const override { return {}; }
    std::optional<TournamentResponseEntry> Entry() const override { return {}; }
    std::string TournamentId() const override { return {}; }

private:
    // Shared by all error requests, unlike the unique ids of real ones.
    const std::string analyticsId_ = "TournamentErrorRequest";
    // An empty answer, so that GetRawResponse doesn't return null here, as it does for a real
    // request that hasn't run.
    const std::shared_ptr<const ITournamentResponse> response_ =
        std::make_shared<TournamentResponse>();
};

// Each call builds a new request and only stores the parameters. Nothing is sent until the caller
// runs it.
class TournamentRequestFactory : public ITournamentRequestFactory {
public:
    explicit TournamentRequestFactory(ITournamentCloudInterface& cloud) : cloud_(cloud) {}

    RequestPtr<ITournamentStateRequest> BuildJoinRequest(std::string featureInstanceId,
                                                         Json joinParams, Json scoreParams,
                                                         RequestPriority priority) override {
        return std::make_shared<TournamentJoinRequest>(cloud_, std::move(featureInstanceId),
                                                       std::move(joinParams),
                                                       std::move(scoreParams), priority);
    }
    RequestPtr<ITournamentStateRequest> BuildSubmitThenGetStatusRequest(
        std::string featureInstanceId, Json scoreParams, RequestPriority priority) override {
        return std::make_shared<TournamentSubmitThenGetStatusRequest>(
            cloud_, std::move(featureInstanceId), std::move(scoreParams), priority);
    }
    // Returns the plain interface, because a submission alone gives no standings.
    RequestPtr<ITournamentRequest> BuildSubmitScoreRequest(std::string featureInstanceId,
                                                           Json scoreParams,
                                                           RequestPriority priority) override {
        return std::make_shared<TournamentSubmitScoreRequest>(cloud_, std::move(featureInstanceId),
                                                              std::move(scoreParams), priority);
    }
    RequestPtr<ITournamentStateRequest> BuildStatusRequest(std::string featureInstanceId,
                                                           RequestPriority priority) override {
        return std::make_shared<TournamentStatusRequest>(cloud_, std::move(featureInstanceId),
                                                         priority);
    }
    // Returns the more specific interface, so that callers can read PresentResult without a cast.
    RequestPtr<ITournamentPresentRequest> BuildPresentRequest(std::string featureInstanceId,
                                                              RequestPriority priority) override {
        return std::make_shared<TournamentPresentRequest>(cloud_, std::move(featureInstanceId),
                                                          priority);
    }
    RequestPtr<ITournamentStateRequest> BuildUnclaimedRequest(std::string identifier,
                                                              RequestPriority priority) override {
        return std::make_shared<TournamentUnclaimedRequest>(cloud_, std::move(identifier),
                                                            priority);
    }

private:
    // Each request gets this reference, so the interface must outlive the requests too, not just
    // the factory.
    ITournamentCloudInterface& cloud_;
};
}  // namespace tournaments
