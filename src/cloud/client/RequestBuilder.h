// Builds the body of a request from its parameters, the nonce, the context, and what other modules
// add for its endpoint.
#pragma once
#include "cloud/requests/IRequestDecorators.h"

struct IBuildProperties;
struct IInstallId;
struct IServerInformation;
struct ISystemInfo;

class RequestBuilder : public IContextDecorator, public IRequestMetaDataDecoratorRegistry {
public:
    RequestBuilder(const ISystemInfo& systemInfo, const IBuildProperties& buildProperties,
                   const IInstallId& installId, const IServerInformation& state)
        : systemInfo_(systemInfo),
          buildProperties_(buildProperties),
          installId_(installId),
          state_(state) {}

    // Throws if a name is used twice. Only decorators for an endpoint may replace existing values.
    Json GetRequestBody(Json parameters, std::string_view endPoint) const;

    void Register(const IContextDecorationProvider& provider) override;
    void RegisterProvider(const IRequestMetaDataDecorator& decorator) override;

private:
    using Decorators = std::vector<const IRequestMetaDataDecorator*>;
    Json MakeContext() const;
    Decorators GetProviders(std::string_view endPoint) const;

    const ISystemInfo& systemInfo_;
    const IBuildProperties& buildProperties_;
    const IInstallId& installId_;
    const IServerInformation& state_;
    std::vector<const IContextDecorationProvider*> contextProviders_;
    std::vector<std::pair<std::string, Decorators>> decorators_;  // by URL pattern, oldest first
};
