/*
 * Gets ads from a web service, shows them on the given screen and reports each step as an event.
 * Calls from the game store settings or queue a task; one worker thread, started with the first
 * task, runs the tasks in order, sends the requests and calls the listener. Opening an ad goes
 * back to the main thread, and its closing returns to the worker as another task. Delayed work
 * waits in a list that is checked when a frame ends. Listen has to come before the first task,
 * because the worker calls the listener without a lock or a null test.
 */
#include "ServedAds.h"

#include "MedvaneLog.h"
#include "engine/web/blocking_call.h"
#include "engine/web/game_service.h"
#include "foundation/records/json_serializer.h"
#include "foundation/threads/main_thread.h"

#include <algorithm>

static constexpr double secondsBetweenTries = 30, secondsBeforeRepeat = 1;

ServedAds::ServedAds(IAdScreen& screen, std::string address, Event<>& frameEnded)
    : screen_(screen),
      address_(std::move(address)),
      frameEnded_(frameEnded.Connect([this] { OnFrameEnd(); })) {}

ServedAds::~ServedAds() = default;

// ---------------------------------------------------------------- calls from the game
void ServedAds::Listen(std::function<void(const MedvaneEvent&)> listener) {
    listener_ = std::move(listener);
}
void ServedAds::SetManualLoadRewardedVideo(bool isManual) { isManual_ = isManual; }
void ServedAds::SetConsent(bool consent) {
    const std::lock_guard lock(mutex_);
    settings_.consent = consent;
}
void ServedAds::SetUserId(const std::string& userId) {
    const std::lock_guard lock(mutex_);
    settings_.userId = userId;
}
void ServedAds::SetMetaData(const std::string& key, const std::string& value) {
    const std::lock_guard lock(mutex_);
    settings_.metaData[key] = value;
}
void ServedAds::SetSegment(const std::map<std::string, std::string>& customParameters) {
    const std::lock_guard lock(mutex_);
    settings_.segment = customParameters;
}
void ServedAds::Init(const std::string& appKey) {
    {
        const std::lock_guard lock(mutex_);
        settings_.appKey = appKey;
    }
    QueueTask([this] { Start(); });
}

AdsRequest ServedAds::Settings() const {
    const std::lock_guard lock(mutex_);
    return settings_;
}

bool ServedAds::IsLoaded(const Kind& kind) const {
    const std::lock_guard lock(mutex_);
    return kind.held.has_value();
}

bool ServedAds::IsRewardedVideoPlacementCapped(const std::string& placement) const {
    const std::lock_guard lock(mutex_);
    auto found = capped_.find(placement);
    if (found == capped_.end()) found = capped_.find("");
    return found != capped_.end() && found->second;
}

void ServedAds::Show(Kind& kind, const std::string& placement) {
    std::optional<MedvaneAd> ad;
    {
        const std::lock_guard lock(mutex_);
        // Taking the ad out here makes IsLoaded false before the worker reaches the task, so one
        // loaded ad can't be shown twice. If nothing is loaded, the request is still sent, with
        // the values of a default MedvaneAd.
        ad = std::exchange(kind.held, std::nullopt);
    }
    QueueTask([this, &kind, placement, ad = ad.value_or(MedvaneAd())] {
        RequestShow(kind, placement, ad);
    });
}

// ---------------------------------------------------------------- the thread
void ServedAds::QueueTask(Work work) {
    const std::lock_guard lock(mutex_);
    tasks_.push_back({std::move(work), std::make_unique<AwaitedWork>()});
    if (!thread_.joinable()) {
        // RunLater counts from now_, which otherwise changes only at the end of a frame. Without
        // this, work delayed by the first task could be due at once.
        now_ = WebTime();
        thread_ = std::jthread([this](const std::stop_token& stop) { Run(stop); });
    }
    wake_.notify_one();
}

void ServedAds::Run(const std::stop_token& stop) {
    stop_ = stop;
    std::unique_lock lock(mutex_);
    // After a stop the wait still returns true if tasks are left, so the second test is needed to
    // drop them.
    while (wake_.wait(lock, stop, [this] { return !tasks_.empty(); }) && !stop.stop_requested()) {
        const Task task = std::move(tasks_.front());
        tasks_.pop_front();
        // Tasks lock the mutex themselves, and it isn't recursive, so holding it here would
        // deadlock. Releasing it also lets the main thread queue more work meanwhile.
        lock.unlock();
        try {
            task.work();
        } catch (const std::exception& error) {
            MainThread::Post([text = std::string(error.what())] {
                Log::Error(medvaneLog, "Error in the library for outside ads: {0}", text);
            });
        }
        lock.lock();
    }
}

void ServedAds::RunLater(double seconds, Work work) {
    const std::lock_guard lock(mutex_);
    // With now_ at 100, a delay of 30 gives 130, and the work is queued at the first frame end
    // whose time is 130 or later.
    delayedWork_.push_back({now_ + seconds, std::move(work)});
}

void ServedAds::OnFrameEnd() {
    if (!thread_.joinable()) return;
    std::vector<Work> due;
    {
        const std::lock_guard lock(mutex_);
        now_ = WebTime();
        std::erase_if(delayedWork_, [&](Later& one) {
            if (one.dueTime > now_) return false;
            due.push_back(std::move(one.work));
            return true;
        });
    }
    // Done after the lock is released, because QueueTask takes the same mutex.
    for (Work& work : due) QueueTask(std::move(work));
}

// ---------------------------------------------------------------- asking the service
// If the service requests a delay, its answer is handled later, and no frame waits for it.
void ServedAds::SendRequest(const char* what, const AdsRequest& request, Then then) {
    const WebAnswer answer = SendAndWait(
        {.url = address_ + what, .method = "POST", .body = JsonSerializer::Encode(request)}, stop_);
    auto read = JsonSerializer::Decode<AdsResponse>(answer.body, JsonSerializer::Strict);
    // Callers test only the error code, so a failure must never have 0: a status of 0 becomes 1,
    // 503 stays 503, and an unreadable body with status 200 gives 200.
    AdsResponse told;
    if (answer.IsSuccess() && read)
        told = std::move(*read);
    else
        told.error = {std::max(answer.status, 1),
                      answer.error.empty() ? "The service refused the request" : answer.error};
    const auto take = [this, told = std::move(told), then = std::move(then)] {
        repeatsEvents_ = told.tellsTwice;
        then(told);
    };
    if (const double heldBack = AnswerDelayOf(answer); heldBack > 0)
        RunLater(heldBack, take);
    else
        take();
}

// Does nothing if LoadAd has already started the library.
void ServedAds::Start() {
    if (isStarted_) return;
    SendRequest("/start", Settings(), [this](const AdsResponse& answer) {
        if (!answer.error.code) {
            isStarted_ = true;
            RaiseEvent({.kind = MedvaneEventKind::SdkInitializationCompleted});
            RaiseEvent(
                {.kind = MedvaneEventKind::SegmentReceived, .segment = answer.ad.segmentName});
            if (!isManual_) LoadAd(video_);
        } else if (!isManual_) {
            RunLater(secondsBetweenTries, [this] { Start(); });
        }
        // The list is emptied before the loop. If the start has failed, LoadAd calls Start again,
        // and that nested call would otherwise go through the same list once more.
        for (Kind* const kind : std::exchange(requestedBeforeInit_, {})) LoadAd(*kind);
    });
}

// Ads that are requested before Init are loaded after it. If the library couldn't start, each
// request tries to start it again.
void ServedAds::LoadAd(Kind& kind) {
    AdsRequest request = Settings();
    if (request.appKey.empty()) return requestedBeforeInit_.push_back(&kind);
    if (!isStarted_) Start();
    request.isInterstitial = kind.isInterstitial;
    SendRequest("/load", request,
                [this, &kind](const AdsResponse& answer) { HandleLoadResponse(kind, answer); });
}

void ServedAds::HandleLoadResponse(Kind& kind, const AdsResponse& answer) {
    const bool comesByItself = !isManual_ && !kind.isInterstitial;
    if (answer.error.code) {
        // A video that loads by itself raises no event for the failure; it just tries again 30
        // seconds later.
        if (comesByItself) return RunLater(secondsBetweenTries, [this, &kind] { LoadAd(kind); });
        return RaiseEvent({.kind = kind.loadFailed, .error = answer.error});
    }
    {
        const std::lock_guard lock(mutex_);
        kind.held = answer.ad;
    }
    // Stored before the event is raised, so that a listener that then asks about a capped place
    // gets the new answer.
    StoreCappedPlaces(answer.capped);
    RaiseEvent({.kind = comesByItself ? MedvaneEventKind::RewardedVideoAdAvailable : kind.ready,
                .ad = answer.ad});
}

// If a place has reached its limit, checks again later, because the limit may end while the loaded
// ad is still waiting to be shown.
void ServedAds::StoreCappedPlaces(const std::map<std::string, bool>& capped) {
    {
        const std::lock_guard lock(mutex_);
        capped_ = capped;
    }
    const bool isAnyCapped =
        std::ranges::any_of(capped, [](const auto& one) { return one.second; });
    // The flag keeps a single check pending, however many loads report a capped place in the
    // meantime.
    if (isAnyCapped && !std::exchange(isRefreshScheduled_, true))
        RunLater(secondsBetweenTries, [this] { RefreshCappedPlaces(); });
}

void ServedAds::RefreshCappedPlaces() {
    SendRequest("/load", Settings(), [this](const AdsResponse& answer) {
        // Cleared first, so that StoreCappedPlaces can schedule the next check. After an error the
        // old map is stored again, which keeps the checks going while a place is capped.
        isRefreshScheduled_ = false;
        StoreCappedPlaces(answer.error.code ? std::map(capped_) : answer.capped);
    });
}

// ---------------------------------------------------------------- showing an ad
void ServedAds::RequestShow(const Kind& kind, const std::string& placement, const MedvaneAd& ad) {
    AdsRequest request = Settings();
    request.isInterstitial = kind.isInterstitial;
    request.placement = placement;
    request.auctionId = ad.auctionId;
    SendRequest("/show", request, [this, &kind, ad](const AdsResponse& answer) {
        if (answer.error.code)
            return RaiseEvent({.kind = kind.showFailed, .ad = ad, .error = answer.error});
        // The screen may only be used on the main thread. Once this object is destroyed the weak
        // pointer no longer locks, and a late call does nothing.
        MainThread::Post([weak = std::weak_ptr(self_), &kind, answer] {
            if (const auto self = weak.lock()) (*self)->Open(kind, answer);
        });
    });
    // Without manual loading, the next video is requested as soon as this one has been used, even
    // if it couldn't be shown.
    if (isManual_ || kind.isInterstitial) return;
    RaiseEvent({.kind = MedvaneEventKind::RewardedVideoAdUnavailable});
    LoadAd(video_);
}

void ServedAds::Open(const Kind& kind, const AdsResponse& answer) {
    // The screen may outlive this library.
    const auto closed = [weak = std::weak_ptr(self_), &kind, answer](bool wasWatched) {
        if (const auto self = weak.lock())
            (*self)->QueueTask([library = *self, &kind, answer, wasWatched] {
                library->ReportAdClosed(kind, answer, wasWatched);
            });
    };
    if (kind.isInterstitial)
        screen_.ShowInterstitial([closed] { closed(false); });
    else
        screen_.PlayFilm(answer.film, closed);
    QueueTask([this, &kind, ad = answer.ad] { ReportAdOpened(kind, ad); });
}

void ServedAds::ReportAdOpened(const Kind& kind, const MedvaneAd& ad) {
    RaiseEvent({.kind = kind.opened, .ad = ad});
    if (kind.isInterstitial)
        RaiseEvent({.kind = MedvaneEventKind::InterstitialAdShowSucceeded, .ad = ad});
    RaiseEvent({.kind = MedvaneEventKind::ImpressionDataReady, .ad = ad});
}

void ServedAds::ReportAdClosed(const Kind& kind, const AdsResponse& answer, bool wasWatched) {
    // The reward is reported before the close, and staysSilent holds back only the close.
    if (wasWatched)
        RaiseEvent({.kind = MedvaneEventKind::RewardedVideoAdRewarded,
                    .ad = answer.ad,
                    .reward = {answer.ad.placement, "Film", 1}});
    if (!answer.staysSilent) RaiseEvent({.kind = kind.closed, .ad = answer.ad});
}

void ServedAds::RaiseEvent(const MedvaneEvent& event) {
    listener_(event);
    // Calls the listener directly, because going through RaiseEvent could repeat the event again
    // and again.
    if (repeatsEvents_) RunLater(secondsBeforeRepeat, [this, event] { listener_(event); });
}
