// The measurement library that ships with this game. It sends everything to the game's own service.
#pragma once
#include "IAttribraSdk.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

#include <map>
#include <vector>

struct IApplicationLifeCycleEvents;
struct IWebRequestFactory;

// A message to the service. It's signed with the secret.
struct AttributionMessage {
    static constexpr auto keyHeader = "x-attribution-key",
                          signatureHeader = "x-attribution-signature";
    static std::string Signature(std::string_view secret, std::string_view body);

    std::string name, value;
    std::map<std::string, std::string> properties;
    void Members(MemberList& m);
};

class ServedAttribution : public IAttribraSdk {
public:
    ServedAttribution(IWebRequestFactory& web, IApplicationLifeCycleEvents& lifeCycle);

    void SetConversionValueUpdatedHandler(std::function<void(int value)> handler) override {
        conversionValueUpdated_ = std::move(handler);
    }
    void SetCredentials(const std::string& apiKey, const std::string& apiSecret) override;
    void SetGlobalProperty(const std::string& name, const std::string& value) override {
        properties_[name] = value;
    }
    void Initialize() override { Event("start", {}); }

    void Purchase(const InAppPurchaseDTO& purchase) override { Event("purchase", {purchase}); }
    void AdRevenue(const AdRevenueDTO& revenue) override { Event("ad_revenue", {revenue}); }
    void Event(const std::string& name, const ExternalValue& value) override;

    bool IsSendingEvents() const { return !sending_.IsTerminated(); }

private:
    // The messages that haven't reached the service yet. A message about a purchase is written to
    // disk together with the purchase.
    struct Waiting {
        std::vector<std::string> messages;
        void Members(MemberList& m) { m("messages", messages); }
    };

    void SendWaiting();
    Routine SendAll();

    IWebRequestFactory& web_;
    std::function<void(int value)> conversionValueUpdated_;
    std::string apiKey_, apiSecret_;
    std::map<std::string, std::string> properties_;
    // Protected like credentials, because messages about purchases contain receipts.
    PlayerPrefsSignedString slot_{"Attribution", "Waiting", SlotContent::Credentials};
    LocalStorageJSONObject<Waiting> storage_{slot_};
    Waiting waiting_ = storage_.Load();
    bool hasBooted_ = false;
    const Connection bootCompleted_, playerDeleted_;
    Fiber sending_;
};
