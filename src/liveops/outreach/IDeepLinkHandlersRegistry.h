// Where a feature says that it wants the links of a domain:
//
//   struct SeasonPassDeepLinkHandler : IDeepLinkHandler {
//       std::string GetDomain() const override { return "season-pass"; }
//       void Handle(const DeepLink& deepLink) override { … }
//   };
#pragma once
#include <string>

class DeepLink;

struct IDeepLinkHandler {
    virtual ~IDeepLinkHandler() = default;
    virtual std::string GetDomain() const = 0;  // in small letters
    virtual void Handle(const DeepLink& deepLink) = 0;
    // Only the game makes such links, for itself: nobody was brought here by one.
    virtual bool AreOwnLinks() const { return false; }
};

struct IDeepLinkHandlersRegistry {
    virtual ~IDeepLinkHandlersRegistry() = default;
    // While modules are built. It must live as long as the program. The first one of a domain wins.
    virtual void Add(IDeepLinkHandler& deepLinkHandler) = 0;
};
