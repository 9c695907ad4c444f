// Keeps the latest standings, because several screens ask for them within moments. A request is
// recorded when it's built and can be reused once it has run. Requests that change the standings,
// such as joining, clear the cache or replace its contents. Each feature has its own cache.
#pragma once
#include "ITournamentRequestFactory.h"
#include "foundation/time/date.h"

struct IKorvaneDateTime;
template <class T> struct IConfigGetter;

namespace tournaments {
struct RequestTypeId {
    static constexpr const char *JoinRequestTypeId = "Join", *SubmitRequestTypeId = "Submit",
                                *StatusRequestTypeId = "Status", *PresentRequestTypeId = "Present";
};

struct TournamentRequestCachingSettings {
    bool CachingEnabled = false;
    int CacheDuration = 0;

    void Members(MemberList& m) {
        m("CachingEnabled", CachingEnabled);
        m("CacheDuration", CacheDuration,
          "Duration in seconds to preserve latest tournament state request.");
    }
};

// Reads the caching settings from the feature's configuration.
struct ITournamentRequestCachingSettingsGetter {
    virtual ~ITournamentRequestCachingSettingsGetter() = default;
    virtual TournamentRequestCachingSettings Get() const = 0;
};

template <class Config> class TournamentRequestCachingSettingsGetter
    : public ITournamentRequestCachingSettingsGetter {
public:
    explicit TournamentRequestCachingSettingsGetter(const IConfigGetter<Config>& config)
        : config_(config) {}
    TournamentRequestCachingSettings Get() const override {
        return config_.Get()->TournamentRequestCachingSettings;
    }

private:
    const IConfigGetter<Config>& config_;
};

struct ICachedTournamentStateRequest : ITournamentStateRequest {
    virtual DateTime CacheTime() const = 0;
};

// Returns the answer of another request. Running it sends nothing.
class CachedTournamentStateRequest : public ICachedTournamentStateRequest {
public:
    using Request = std::shared_ptr<ITournamentStateRequest>;
    CachedTournamentStateRequest(Request originalRequest, DateTime cacheTime)
        : originalRequest_(std::move(originalRequest)), cacheTime_(cacheTime) {}

    Routine Run() override;
    DateTime CacheTime() const override { return cacheTime_; }
    const std::string& AnalyticsId() const override { return originalRequest_->AnalyticsId(); }
    TournamentRequestError Error() const override { return originalRequest_->Error(); }
    std::shared_ptr<const ITournamentResponse> GetRawResponse() const override {
        return originalRequest_->GetRawResponse();
    }
    TournamentProfiles Profiles() const override { return originalRequest_->Profiles(); }
    TournamentEntries Entries() const override { return originalRequest_->Entries(); }
    std::optional<TournamentResponseEntry> Entry() const override {
        return originalRequest_->Entry();
    }
    std::string TournamentId() const override { return originalRequest_->TournamentId(); }

private:
    const Request originalRequest_;
    const DateTime cacheTime_;
};

struct ICachedTournamentStateRequestValidityChecker {
    virtual ~ICachedTournamentStateRequestValidityChecker() = default;
    virtual bool IsValid(const ICachedTournamentStateRequest& cached) const = 0;
};

class CachedTournamentStateRequestValidityChecker
    : public ICachedTournamentStateRequestValidityChecker {
public:
    CachedTournamentStateRequestValidityChecker(
        const ITournamentRequestCachingSettingsGetter& settings, const IKorvaneDateTime& clock)
        : settings_(settings), clock_(clock) {}
    bool IsValid(const ICachedTournamentStateRequest& cached) const override;

private:
    const ITournamentRequestCachingSettingsGetter& settings_;
    const IKorvaneDateTime& clock_;
};

struct ITournamentStateRequestCache {
    using CachedRequestPtr = std::shared_ptr<ICachedTournamentStateRequest>;
    using Request = std::shared_ptr<ITournamentStateRequest>;

    virtual ~ITournamentStateRequestCache() = default;
    virtual CachedRequestPtr TryGetCachedTournamentStateRequest(
        std::string_view requestTypeId, std::string_view featureInstanceId) = 0;
    virtual void RecordRequest(Request request, std::string requestTypeId,
                               std::string featureInstanceId) = 0;
    virtual void Clear() = 0;
};

// Keeps the latest request of each type, with the run that it was for.
class TournamentStateRequestCache : public ITournamentStateRequestCache {
public:
    explicit TournamentStateRequestCache(
        const ICachedTournamentStateRequestValidityChecker& validityChecker)
        : validityChecker_(validityChecker) {}

    CachedRequestPtr TryGetCachedTournamentStateRequest(
        std::string_view requestTypeId, std::string_view featureInstanceId) override;
    void RecordRequest(Request request, std::string requestTypeId,
                       std::string featureInstanceId) override;
    void Clear() override { cachedRequests_.clear(); }

private:
    struct Kept {
        std::string requestTypeId, featureInstanceId;
        CachedRequestPtr request;
    };

    const ICachedTournamentStateRequestValidityChecker& validityChecker_;
    std::vector<Kept> cachedRequests_;
};

class TournamentRequestFactoryCachingDecorator : public ITournamentRequestFactory {
public:
    TournamentRequestFactoryCachingDecorator(ITournamentRequestFactory& decoratee,
                                             ITournamentStateRequestCache& cache)
        : uncachedRequests_(decoratee), cache_(cache) {}

    RequestPtr<ITournamentStateRequest> BuildJoinRequest(std::string featureInstanceId,
                                                         Json joinParams, Json scoreParams,
                                                         RequestPriority priority) override;
    RequestPtr<ITournamentStateRequest> BuildSubmitThenGetStatusRequest(
        std::string featureInstanceId, Json scoreParams, RequestPriority priority) override;
    RequestPtr<ITournamentRequest> BuildSubmitScoreRequest(std::string featureInstanceId,
                                                           Json scoreParams,
                                                           RequestPriority priority) override;
    RequestPtr<ITournamentStateRequest> BuildStatusRequest(std::string featureInstanceId,
                                                           RequestPriority priority) override;
    RequestPtr<ITournamentPresentRequest> BuildPresentRequest(std::string featureInstanceId,
                                                              RequestPriority priority) override;
    RequestPtr<ITournamentStateRequest> BuildUnclaimedRequest(std::string identifier,
                                                              RequestPriority priority) override {
        return uncachedRequests_.BuildUnclaimedRequest(std::move(identifier), priority);
    }

private:
    ITournamentRequestFactory& uncachedRequests_;
    ITournamentStateRequestCache& cache_;
};
}  // namespace tournaments
