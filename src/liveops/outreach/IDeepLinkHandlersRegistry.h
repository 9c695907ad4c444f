// Features register here to receive the links of a domain:
//
//   class EngagementRewardsDeepLinkHandler : public IDeepLinkHandler {
//       std::string GetDomain() const override { return "engagement-reward"; }
//       void Handle(const DeepLink& deepLink) override { … }
//   };
#pragma once
#include <string>

class DeepLink;

struct IDeepLinkHandler {
    virtual ~IDeepLinkHandler() = default;
    virtual std::string GetDomain() const = 0;  // in lower case
    virtual void Handle(const DeepLink& deepLink) = 0;
    // True if only the game itself makes these links. Then they aren't reported to analytics.
    virtual bool HandlesInternalLinks() const { return false; }
};

struct IDeepLinkHandlersRegistry {
    virtual ~IDeepLinkHandlersRegistry() = default;
    // Call this while modules are created. The handler must live as long as the program. If two
    // handlers have the same domain, the first one wins.
    virtual void Add(IDeepLinkHandler& deepLinkHandler) = 0;
};
