// Passes links to the features that handle them: when the game has booted, when the player comes
// back, and while the game is running.
#pragma once
#include "IDeepLinkHandlersRegistry.h"
#include "foundation/events/event.h"

#include <deque>
#include <map>

class EventClasses;
struct IAnalytics;
struct IApplicationLifeCycleEvents;

class DeepLinkHandlersRegistry : public IDeepLinkHandlersRegistry {
public:
    void Add(IDeepLinkHandler& deepLinkHandler) override {
        // Stores the domain as it is now, and a pointer that the registry doesn't own.
        handlers_.try_emplace(deepLinkHandler.GetDomain(), &deepLinkHandler);
    }
    // The comparison is exact. It works with the lower-case domain that DeepLink returns because
    // handlers give theirs in lower case too.
    IDeepLinkHandler* GetHandler(std::string_view domain) const {  // or null
        const auto found = handlers_.find(domain);
        return found == handlers_.end() ? nullptr : found->second;
    }

private:
    std::map<std::string, IDeepLinkHandler*, std::less<>> handlers_;
};

// Links that have arrived, but haven't been handled yet.
class DeepLinkRetriever {
public:
    DeepLinkRetriever();

    bool HasDeepLink() const { return !urls_.empty(); }
    // Returns a copy, which stays valid after Consume. An empty string means that nothing is
    // waiting.
    std::string GetUrl() const { return urls_.empty() ? "" : urls_.front(); }
    void Consume() {
        // Removing from an empty deque would be undefined, so an extra call does nothing.
        if (!urls_.empty()) urls_.pop_front();
    }
    Event<> Arrived;

private:
    std::deque<std::string> urls_;
    // Declared after urls_, so it is destroyed before the queue that its callback fills.
    Connection opened_;
};

class DeepLinksController {
public:
    DeepLinksController(DeepLinkRetriever& retriever, const DeepLinkHandlersRegistry& registry,
                        IAnalytics& analytics, IApplicationLifeCycleEvents& lifeCycle);

private:
    // Handles all waiting links, oldest first.
    void HandleDeepLink();
    void NotifyDeepLinkHandlers(const std::string& deepLinkUrl);

    DeepLinkRetriever& retriever_;
    const DeepLinkHandlersRegistry& registry_;
    IAnalytics& analytics_;
    // Set by BootCompleted and never reset.
    bool hasBooted_ = false;
    const Connection booted_, returned_, arrived_;
};

void AddDeepLinkEvents(EventClasses& events);

// The controller receives references to the other two members, so it must stay declared last: it
// is created after them and destroyed before them.
struct DeepLinkSystem {
    DeepLinkSystem(IApplicationLifeCycleEvents& lifeCycle, IAnalytics& analytics)
        : controller{retriever, deepLinkHandlersRegistry, analytics, lifeCycle} {}

    DeepLinkHandlersRegistry deepLinkHandlersRegistry;
    DeepLinkRetriever retriever;
    DeepLinksController controller;
};
