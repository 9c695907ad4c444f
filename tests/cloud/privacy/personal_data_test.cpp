#include "analytics/events/RecordingAnalytics.h"
#include "boot/lifecycle/fake_life_cycle.h"
#include "cloud/accounts/FakeAccount.h"
#include "cloud/privacy/PersonalData.h"
#include "cloud/privacy/PersonalProperties.h"
#include "liveops/outreach/ITrackingStatus.h"
#include "persistence/store/opened_store.h"

#include <gtest/gtest.h>

namespace {
struct Machine : ISystemInfo {
    std::string GetDeviceId() const override { return "device-7"; }
    std::string GetVersionCode() const override { return "12"; }
    std::string GetVersionName() const override { return "1.2"; }
};

struct PersonalDataTest : testing::Test {
    OpenedStore store;
    FakeAccount account;
    Machine machine;
    struct : ITrackingStatus {
        TrackingAuthorizationStatus GetTrackingAuthorizationStatus() const override {
            return TrackingAuthorizationStatus::NotSupported;
        }
    } tracking;
    FakeLifeCycle lifeCycle;
    RecordingAnalytics analytics{AddPersonalDataEvents};
};
}  // namespace

TEST_F(PersonalDataTest, IsLoggedOnceAndAfterEachChange) {
    for (const bool isFirstRun : {true, false}) {
        PersonalProperties properties(account, machine, tracking);
        const PersonalDataUpdateController data(properties, analytics, lifeCycle);
        lifeCycle.BootWasCompleted();
        EXPECT_EQ(analytics.Text(), isFirstRun ? "personalData DeviceId=device-7\n" : "");
        lifeCycle.ApplicationWillEnterForeground.Raise();
        tracking.OnStatusChanged.Raise(TrackingAuthorizationStatus::Denied);
        EXPECT_EQ(analytics.Text(), "");
    }
    EXPECT_EQ(PlayerPrefsSignedString("personal-data", "personal-properties").Load(),
              "6A8485206CE073BD05EEC370B42E8B5A");
    PersonalProperties properties(account, machine, tracking);
    const PersonalDataUpdateController data(properties, analytics, lifeCycle);
    account.LogIn("u1");
    EXPECT_EQ(analytics.Text(),
              "personalData ExternalId=x-u1 AccountType=google DeviceId=device-7\n");
    account.profile.Name = "Ada";
    account.ProfileSynced.Raise();
    EXPECT_EQ(analytics.Text(),
              "personalData ProfileName=Ada ExternalId=x-u1 AccountType=google "
              "DeviceId=device-7\n");
    account.LogOut();
    EXPECT_EQ(analytics.Text(), "personalData ProfileName=Ada DeviceId=device-7\n");
}
