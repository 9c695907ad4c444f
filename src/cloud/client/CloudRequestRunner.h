#pragma once
#include "IDeviceRegistratorPropertyInjector.h"
#include "RequestQueue.h"
#include "cloud/requests/ICloudRequestRunner.h"

class CloudResponseEvents;
class RequestBuilder;
struct IAuthenticationProviderRepository;
struct IInstallId;
struct IServerInformation;
struct IWebRequest;
struct IWebRequestFactory;
struct WebAnswer;

struct CloudRequestConfiguration {
    std::string Host;  // endpoints are appended to it
    std::string SharedGameSecret;
    double defaultRequestTimeoutInSeconds = 30, interactiveRequestTimeoutInSeconds = 10;
};

class CloudRequestRunner : public ICloudRequestRunner, public IDeviceRegistratorPropertyInjector {
public:
    struct Services {
        const RequestBuilder& requestBuilder;
        const IServerInformation& state;
        const IAuthenticationProviderRepository& authenticationProviders;
        CloudResponseEvents& responseEvents;
        IInstallId& installId;
        IWebRequestFactory& web;
    };
    CloudRequestRunner(CloudRequestConfiguration configuration, Services needs)
        : configuration_(std::move(configuration)), services_(needs) {}

    Routine ExecuteRequest(CloudCall call, EnumeratorResult<CloudResponse> response) override;
    void SetDeviceRegistrator(IClientDeviceRegistrator& registrator) override {
        deviceRegistrator_ = &registrator;
    }

private:
    using SentRequest = std::shared_ptr<IWebRequest>;

    bool CanBeSigned(const CloudCall& call) const;
    bool CanBeProcessed(std::string_view endpoint) const;
    static Routine FailWithoutSending(const CloudCall& call,
                                      EnumeratorResult<CloudResponse> response, int returnCode,
                                      std::string why);
    Routine Attempt(CloudCall call, EnumeratorResult<CloudResponse> response);
    SentRequest Send(const CloudCall& call, std::string url, std::string body);
    Routine WaitFor(SentRequest request, double seconds);
    double TimeoutFor(RequestPriority priority) const;
    void StoreInstallId(const WebAnswer& answer);

    const CloudRequestConfiguration configuration_;
    const Services services_;
    RequestQueue queue_;
    IClientDeviceRegistrator* deviceRegistrator_ = nullptr;
};
