/*
 * Checks when a device is registered with the service again and when it can sign requests. Each
 * test runs the registrator against a faked service through Register() and counts the requests
 * sent, so 0 means that the stored registration still held. State carries over between these
 * calls, so the order of the steps in a test matters.
 */
#include "cloud/accounts/DeviceSynchronization.h"
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/faked_service.h"
#include "cloud/sync/NoSynchronizer.h"
#include "engine/host/facts.h"
#include "foundation/time/calendar_clock.h"
#include "liveops/outreach/no_push.h"

#include <gtest/gtest.h>

namespace {
struct DeviceRegistrationTest : testing::Test {
    DeviceRegistrationTest() {
        hostFacts.language = "en";
        service.Answer(Endpoints::CreateOrUpdateDevice,
                       {CloudDeviceDTO{.Id = "d1", .PushEnabled = true, .CountryCode = "DE"}});
    }
    // The offset is set through a static call and would otherwise shift the calendar for later
    // tests.
    ~DeviceRegistrationTest() override { CalendarOffset::Set({}); }

    // Returns the number of requests that this takes.
    int Register() {
        const std::size_t before = service.web.sent.size();
        RunToEnd(devices.deviceRegistrator.CreateOrUpdateDevice());
        return int(service.web.sent.size() - before);
    }

    struct : NoPushNotification {
        std::string GetPlayerId() const override { return id; }
        std::string id;
    } push;
    FakedService service{FakedService::Signs::Nobody};
    NoSynchronizer synchronizer;
    // Members are constructed in the order of declaration, so push, service and synchronizer have
    // to stay above this one, which receives them.
    DeviceSynchronizationSystem devices{service.requests,
                                        push,
                                        service.core.authenticationProviderRepository,
                                        synchronizer,
                                        service.core.targetingParametersHandler,
                                        service.device};
};
}  // namespace

TEST_F(DeviceRegistrationTest, RegistersOnceAndAfterChanges) {
    EXPECT_EQ(Register(), 1);
    const LocalDeviceInfoDTO told =
        service.LastRequest(Endpoints::CreateOrUpdateDevice).Device.value();
    EXPECT_EQ(told.Uid, "device-7");
    EXPECT_EQ(told.SystemLanguage, "English");
    EXPECT_TRUE(told.PushEnabled);
    EXPECT_EQ(devices.deviceState.GetDevice()->CloudId, "d1");
    // A newly made DeviceState can know the device only from what was stored.
    EXPECT_TRUE(DeviceState().HasValidDevice()) << "even after a restart";
    EXPECT_EQ(Register(), 0);

    push.id = "p1";
    EXPECT_EQ(Register(), 1);
    // Both offsets count from the same day, so the limit lies between 29 and 30.1 days after the
    // last registration.
    CalendarOffset::Set(TimeSpan::FromDays(29));
    EXPECT_EQ(Register(), 0);
    CalendarOffset::Set(TimeSpan::FromDays(30.1));
    EXPECT_EQ(Register(), 1);
    devices.deviceState.ResetDevice();
    EXPECT_EQ(Register(), 1);
}

TEST_F(DeviceRegistrationTest, DeviceSignsRequestsOnceRegistered) {
    const auto& device = service.core.authenticationProviderRepository.GetAuthenticationProvider(
        AuthenticationMode::Device);
    const auto country = [&] {
        return service.core.targetingParametersHandler.GetTargetingParameters().Find("countryCode");
    };
    EXPECT_FALSE(country());
    // Neither answer registers the device: the first succeeds with code 0 but has no device, the
    // second has a device but fails with -1. That is why each round sends a request again.
    for (const auto& answer : {CreateOrUpdateDeviceResult(), {CloudDeviceDTO{.Id = "d1"}}}) {
        service.Answer(Endpoints::CreateOrUpdateDevice, answer, answer.Device ? -1 : 0);
        EXPECT_EQ(Register(), 1);
        EXPECT_FALSE(device.IsAvailable());
    }
    // An answer without an Id is still enough.
    service.Answer(Endpoints::CreateOrUpdateDevice, {CloudDeviceDTO{.CountryCode = "DE"}});
    EXPECT_EQ(Register(), 1);
    EXPECT_TRUE(device.IsAvailable());
    EXPECT_EQ(device.GetSecretPart(), "device-7");
    EXPECT_TRUE(country());
}

TEST(DeviceHash, NeverChanges) {
    // The expected text is fixed, not calculated here, so a change in how the hash is built fails
    // this test.
    EXPECT_EQ(DeviceRegistrator::BuildHash({}), "3f67b6a7b7aa00ae3287c8bf6e7ab14142ca122b");
}
