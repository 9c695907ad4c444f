// A/B tests that the service runs on settings, archives and features. The game saves them, and
// sends them back when it asks for the same thing again.
#pragma once
#include "AbTestEvents.h"
#include "cloud/requests/IRequestDecorators.h"
#include "foundation/events/event.h"

class PersistableStateHandler;
struct ICloudResponseEvents;

class CloudMetaDataListener {
public:
    CloudMetaDataListener(ICloudResponseEvents& responses, PersistableStateHandler& state,
                          const ab_tests::AnalyticsReporter& reporter);

private:
    void ResponseMetaDataReceived(const Json& metaData, std::string_view endPoint);

    PersistableStateHandler& state_;
    const ab_tests::AnalyticsReporter& reporter_;
    const Connection received_;
};

// Adds the tests from earlier answers of an endpoint to new requests to it.
class ActiveServerAbTestRequestMetaDataProvider final : public IRequestMetaDataDecorator {
public:
    ActiveServerAbTestRequestMetaDataProvider(IRequestMetaDataDecoratorRegistry& registry,
                                              const PersistableStateHandler& state);
    std::string GetMetaDataKey() const override { return "abTests"; }
    Json GetMetaDataValue(std::string_view endPoint) const override;
    std::vector<std::string> GetEndPoints() const override;

private:
    const PersistableStateHandler& state_;
};

// Adds all tests that the player is in to messages for customer support.
class ActiveAnyAbTestRequestMetaDataProvider final : public IRequestMetaDataDecorator {
public:
    ActiveAnyAbTestRequestMetaDataProvider(IRequestMetaDataDecoratorRegistry& registry,
                                           const PersistableStateHandler& state);
    std::string GetMetaDataKey() const override { return "abTests"; }
    Json GetMetaDataValue(std::string_view endPoint) const override;
    std::vector<std::string> GetEndPoints() const override;

private:
    const PersistableStateHandler& state_;
};
