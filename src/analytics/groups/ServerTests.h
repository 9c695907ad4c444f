// Tests that the service runs on what it gives out: settings, archives, features. The game
// remembers them and tells them back when it asks for the same again.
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

// For who asks for such things: the tests that an earlier answer has told.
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

// For customer support: all that the player is in.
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
