/*
 * Checks the links and stored results of a measurement partner, and the milestones that
 * ServedAttribution sends over a faked web. A listener turns analytics events into milestones, and
 * the library holds them until the game has booted, then sends them in order. Unsent ones outlast
 * the library object in the opened store, so a later run can send them.
 */
#include "analytics/events/ExternalAnalytics.h"
#include "analytics/events/RecordingAnalytics.h"
#include "boot/lifecycle/fake_life_cycle.h"
#include "cloud/requests/fake_web.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/records/json_serializer.h"
#include "liveops/outreach/attribution/AttribraSystem.h"
#include "liveops/outreach/attribution/ServedAttribution.h"
#include "persistence/device/ISystemInfo.h"
#include "persistence/store/opened_store.h"

#include <gtest/gtest.h>

namespace {
struct Phone : ISystemInfo {
    std::string GetDeviceId() const override { return "my phone"; }
    std::string GetVersionCode() const override { return "1"; }
    std::string GetVersionName() const override { return "1"; }
    std::string GetDeviceType() const override { return "Android"; }
};
}  // namespace

TEST(Attribution, BuildsTrackingLinks) {
    const Phone phone;
    const AttribraMobileMeasurementPartner partner(phone);
    // Values are escaped but the slash of the path isn't: "Shop & more" becomes Shop%20%26%20more.
    // An empty field leaves its parameter out, as pscn in the impression below.
    EXPECT_EQ(partner.GetClickTrackingUrl("tailor", "app/link", {"Shop & more"}).value_or(""),
              "service:/attribution/click/app/link?_smtype=3&pcn=tailor&pscn=Shop%20%26%20more"
              "&p=Android&ve=0.0.1&andi=my%20phone");
    EXPECT_EQ(partner.GetImpressionTrackingUrl("tailor", "a/b", {"", CampaignInfo{"7", "", "cat"}})
                  .value_or(""),
              "service:/attribution/impression/a/b?_smtype=3&pcn=tailor&pcid=7&pcrn=cat"
              "&p=Android&ve=0.0.1&andi=my%20phone");
    // The path needs two parts that aren't empty; otherwise there is no link at all.
    for (const char* const bad : {"", "app", "/link", "app/"})
        EXPECT_FALSE(partner.GetClickTrackingUrl("tailor", bad, {})) << bad;
}

TEST(Attribution, IsStoredWhenItArrives) {
    OpenedStore store;
    const Phone phone;
    AttribraMobileMeasurementPartner partner(phone);
    {
        MobileMeasurementPartnerSystem system;
        int changes = 0;
        const Connection changed =
            system.persistableAttributionCache.AttributionChanged.Connect([&] { ++changes; });
        system.mobileMeasurementPartnerRegistry.Register(partner);
        // Registering a partner twice must not connect it twice, or one attribution would raise
        // changes to 2.
        system.mobileMeasurementPartnerRegistry.Register(partner);
        EXPECT_EQ(system.mobileMeasurementPartnerRegistry.GetMeasurementPartners().size(), 1u);
        partner.AttributionReceived.Raise({.Campaign = "summer"});
        EXPECT_EQ(changes, 1);
    }
    // A new cache object, made after the system has gone, can know the campaign only from the
    // store.
    EXPECT_EQ(PersistableAttributionCache().GetAttribution().Campaign, "summer");
}

TEST(Attribution, SendsMilestonesInOrder) {
    OpenedStore store;
    FakeLifeCycle lifeCycle;
    FakeWeb web;
    std::string heard;
    bool isAway = true;
    // While the web is away, nothing is heard. Afterwards each body must match the signature in
    // the second header, and only a purchase is answered with a conversion value, 5.
    web.answer = [&](const WebCall& call) {
        if (isAway) return WebAnswer{.error = "away"};
        const auto message = JsonSerializer::Decode<AttributionMessage>(*call.body).value();
        EXPECT_EQ(call.headers[1].second, AttributionMessage::Signature("secret", *call.body));
        heard += message.name + "=" + message.value + "/" + message.properties.at("who") + " ";
        return WebAnswer{.status = 200, .body = message.name == "purchase" ? "5" : ""};
    };
    ServedAttribution library(web, lifeCycle);
    int worth = 0;
    library.SetConversionValueUpdatedHandler([&worth](int value) { worth = value; });
    library.SetCredentials("key", "secret");
    library.SetGlobalProperty("who", "me");
    library.Initialize();
    AttribraExternalAnalyticsListener listener(library);
    listener.Track("coins_used", {5});
    EXPECT_TRUE(web.sent.empty()) << "nothing is sent before the game has booted";
    lifeCycle.BootWasCompleted();
    // start and coins_used both wait, but only one message was tried: a failed one holds back
    // those behind it, which keeps the order.
    EXPECT_EQ(web.sent.size(), 1u);
    isAway = false;
    listener.Track("", {1});
    listener.Track("day_completed", {});
    listener.Track("in_app_purchase", {InAppPurchaseDTO{.Identifier = "hat"}});
    EXPECT_EQ(heard.substr(0, heard.find("purchase")),
              "start=/me coins_used=5/me day_completed=/me ");
    EXPECT_EQ(worth, 5);
}

TEST(Attribution, UnsentMilestonesAreSentInTheNextRun) {
    OpenedStore store;
    const auto messagesOfRun = [](bool isAway) {
        FakeLifeCycle lifeCycle;
        FakeWeb web;
        web.answer = [=](const WebCall&) { return WebAnswer{.status = isAway ? 503 : 200}; };
        ServedAttribution library(web, lifeCycle);
        // The purchase is made before the boot, and a 503 leaves it stored. The second run sends
        // it and the 200 removes it, so the third has nothing to send.
        if (isAway) library.Purchase({.Identifier = "hat"});
        lifeCycle.BootWasCompleted();
        return web.sent.size();
    };
    EXPECT_EQ(messagesOfRun(true), 1u);
    EXPECT_EQ(messagesOfRun(false), 1u);
    EXPECT_EQ(messagesOfRun(false), 0u);
}
