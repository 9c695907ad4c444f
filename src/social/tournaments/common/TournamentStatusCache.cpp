#include "TournamentStatusCache.h"

#include "foundation/fibers/fiber_helper.h"
#include "foundation/time/calendar_clock.h"

#include <algorithm>

namespace tournaments {
static constexpr auto statusRequestId = RequestTypeId::StatusRequestTypeId;

Routine CachedTournamentStateRequest::Run() { return FiberHelper::Wait(0.1f); }

bool CachedTournamentStateRequestValidityChecker::IsValid(
    const ICachedTournamentStateRequest& cached) const {
    const TournamentRequestCachingSettings settings = settings_.Get();
    if (!settings.CachingEnabled || settings.CacheDuration <= 0) return false;
    const auto response = cached.GetRawResponse();
    const double age = (clock_.UtcNow() - cached.CacheTime()).TotalSeconds();
    return response && response->Success() && !cached.HasError() && cached.HasStandings() &&
           age >= 0 &&  // the clock may have been set back
           age < settings.CacheDuration;
}

// ---------------------------------------------------------------- the cache
ITournamentStateRequestCache::CachedRequestPtr
TournamentStateRequestCache::TryGetCachedTournamentStateRequest(
    std::string_view requestTypeId, std::string_view featureInstanceId) {
    const auto kept = std::ranges::find(cachedRequests_, requestTypeId, &Kept::requestTypeId);
    if (kept == cachedRequests_.end()) return nullptr;
    if (kept->featureInstanceId == featureInstanceId && validityChecker_.IsValid(*kept->request))
        return kept->request;
    cachedRequests_.erase(kept);
    return nullptr;
}

void TournamentStateRequestCache::RecordRequest(Request request, std::string requestTypeId,
                                                std::string featureInstanceId) {
    std::erase_if(cachedRequests_,
                  [&](const Kept& kept) { return kept.requestTypeId == requestTypeId; });
    cachedRequests_.push_back(
        {std::move(requestTypeId), std::move(featureInstanceId),
         std::make_shared<CachedTournamentStateRequest>(std::move(request), DateTime::UtcNow())});
}

// ---------------------------------------------------------------- the caching factory
using CachingFactory = TournamentRequestFactoryCachingDecorator;

CachingFactory::RequestPtr<ITournamentStateRequest> CachingFactory::BuildJoinRequest(
    std::string featureInstanceId, Json joinParams, Json scoreParams, RequestPriority priority) {
    cache_.Clear();
    return uncachedRequests_.BuildJoinRequest(std::move(featureInstanceId), std::move(joinParams),
                                              std::move(scoreParams), priority);
}

// The answer to this request holds the latest standings, so it's recorded as a status request.
CachingFactory::RequestPtr<ITournamentStateRequest> CachingFactory::BuildSubmitThenGetStatusRequest(
    std::string featureInstanceId, Json scoreParams, RequestPriority priority) {
    const auto request = uncachedRequests_.BuildSubmitThenGetStatusRequest(
        featureInstanceId, std::move(scoreParams), priority);
    cache_.RecordRequest(request, statusRequestId, std::move(featureInstanceId));
    return request;
}

CachingFactory::RequestPtr<ITournamentRequest> CachingFactory::BuildSubmitScoreRequest(
    std::string featureInstanceId, Json scoreParams, RequestPriority priority) {
    cache_.Clear();
    return uncachedRequests_.BuildSubmitScoreRequest(std::move(featureInstanceId),
                                                     std::move(scoreParams), priority);
}

CachingFactory::RequestPtr<ITournamentStateRequest> CachingFactory::BuildStatusRequest(
    std::string featureInstanceId, RequestPriority priority) {
    if (auto cached = cache_.TryGetCachedTournamentStateRequest(statusRequestId, featureInstanceId))
        return cached;
    const auto request = uncachedRequests_.BuildStatusRequest(featureInstanceId, priority);
    cache_.RecordRequest(request, statusRequestId, std::move(featureInstanceId));
    return request;
}

CachingFactory::RequestPtr<ITournamentPresentRequest> CachingFactory::BuildPresentRequest(
    std::string featureInstanceId, RequestPriority priority) {
    cache_.Clear();
    return uncachedRequests_.BuildPresentRequest(std::move(featureInstanceId), priority);
}
}  // namespace tournaments
