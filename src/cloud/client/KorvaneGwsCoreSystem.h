// The client of the game's web service: creates its parts and connects them.
#pragma once
#include "AuthenticationProviderRepository.h"
#include "CloudRequestRunner.h"
#include "CloudResponseEvents.h"
#include "CloudUrl.h"
#include "RequestBuilder.h"
#include "TargetingParametersHandler.h"
#include "cloud/requests/IRequestFactory.h"

struct IConstantsProvider;

class KorvaneGwsCoreSystem {
public:
    KorvaneGwsCoreSystem(IInstallTime& installTime, ISystemInfo& systemInfo,
                         IBuildProperties& buildProperties, IInstallId& installId,
                         IConstantsProvider& constants, IWebRequestFactory& web);

    PersistableCloudUrlCache changedCloudUrl;
    RequestState serverInformation;
    AuthenticationProviderRepository authenticationProviderRepository;
    RequestBuilder requestBuilder;  // other modules register here what they add to requests
    CloudResponseEvents cloudResponseEvents{serverInformation};
    CloudRequestRunner cloudRequestRunner;
    TargetingParametersHandler targetingParametersHandler;

private:
    CloudRequestConfiguration MakeConfiguration(const IConstantsProvider& constants) const;

    const CloudTargetingParametersProvider targetingParametersProvider_;
};

class RequestFactory : public IRequestFactory {
public:
    explicit RequestFactory(ICloudRequestRunner& runner) : runner_(runner) {}

private:
    ICloudRequestRunner& Runner() override { return runner_; }

    ICloudRequestRunner& runner_;
};
