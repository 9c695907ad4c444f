/*
 * Carries a link from the operating system to the feature that handles its domain. The retriever
 * queues each URL and raises Arrived. The controller empties that queue when the boot completes,
 * when the game returns to the foreground, and on arrivals after the boot. Each link is parsed,
 * given to its handler if there is one, and usually reported to analytics.
 */
#include "DeepLinks.h"

#include "DeepLink.h"
#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "foundation/log/log.h"
#include "foundation/records/members.h"
#include "persistence/device/ActivityManager.h"

namespace {
constexpr LogCategory deepLinking{"DeepLinking"};

// Carries the link as it arrived. hasHandler is false if no feature had registered for its domain.
struct DeepLinkEvent : BasicEvent {
    DeepLinkEvent() = default;
    DeepLinkEvent(std::string deepLinkUrl, bool hasHandler)
        : deepLinkUrl(std::move(deepLinkUrl)), hasHandler(hasHandler) {}

    RequiredParam<std::string> deepLinkUrl;
    RequiredParam<bool> hasHandler;
    EventInfo Info() const override {
        return {.name = "deepLink",
                .description = "Logs whenever the game is activated from a deep link URL"};
    }
    void Members(MemberList& m) override {
        m("deepLinkUrl", deepLinkUrl);
        m("hasHandler", hasHandler);
        BasicEvent::Members(m);
    }
};
}  // namespace

void AddDeepLinkEvents(EventClasses& events) { events.Add<DeepLinkEvent>(); }

DeepLinkRetriever::DeepLinkRetriever()
    : opened_(ActivityManager::onOpenUrlEvent.Connect([this](std::string_view url) {
          // Queues a copy of the text before raising the event, because the controller reads the
          // queue while the event is being raised.
          urls_.emplace_back(url);
          Arrived.Raise();
      })) {}

DeepLinksController::DeepLinksController(DeepLinkRetriever& retriever,
                                         const DeepLinkHandlersRegistry& registry,
                                         IAnalytics& analytics,
                                         IApplicationLifeCycleEvents& lifeCycle)
    : retriever_(retriever),
      registry_(registry),
      analytics_(analytics),
      booted_(lifeCycle.BootCompleted.Connect([this] {
          hasBooted_ = true;
          HandleDeepLink();
      })),
      returned_(lifeCycle.ApplicationWillEnterForeground.Connect([this] { HandleDeepLink(); })),
      // A window that is in front all the time never raises the event above.
      arrived_(retriever.Arrived.Connect([this] {
          // Before the boot has completed, an arrival only waits in the queue, and BootCompleted
          // picks it up.
          if (hasBooted_) HandleDeepLink();
      })) {}

void DeepLinksController::HandleDeepLink() {
    while (retriever_.HasDeepLink()) {
        // Copies the link and removes it before handling it. If a handler causes another call of
        // HandleDeepLink, that call can't handle the same link twice. The loop also takes links
        // that are added meanwhile.
        const std::string url = retriever_.GetUrl();
        retriever_.Consume();
        NotifyDeepLinkHandlers(url);
    }
}

void DeepLinksController::NotifyDeepLinkHandlers(const std::string& deepLinkUrl) {
    const auto deepLink = DeepLink::Parse(deepLinkUrl);
    // A text that can't be parsed is only logged. It reaches neither a handler nor analytics.
    if (!deepLink) return Log::Warning(deepLinking, "\"{0}\" is not a link", deepLinkUrl);
    IDeepLinkHandler* const handler = registry_.GetHandler(deepLink->GetDomain());
    if (handler) handler->Handle(*deepLink);
    // A link without a handler is reported too. Only a handler that declares its links internal
    // prevents the report.
    if (!handler || !handler->HandlesInternalLinks())
        analytics_.LogEvent(DeepLinkEvent(deepLinkUrl, handler != nullptr));
}
