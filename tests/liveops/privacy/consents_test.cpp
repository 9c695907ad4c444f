#include "analytics/events/RecordingAnalytics.h"
#include "boot/lifecycle/fake_life_cycle.h"
#include "foundation/fibers/fiber.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/time/clock.h"
#include "liveops/privacy/AgeInfo.h"
#include "liveops/privacy/AppTracking.h"
#include "liveops/privacy/PlayerConsents.h"
#include "persistence/store/opened_store.h"

#include <gtest/gtest.h>

namespace {
struct Machine : ISystemInfo {
    std::string GetDeviceId() const override { return "device-7"; }
    std::string GetVersionCode() const override { return "12"; }
    std::string GetVersionName() const override { return "1.2"; }
    std::string GetDeviceType() const override { return type; }
    std::string GetLocaleCountryCode() const override { return country; }
    OperatingSystemVersionNumber GetOperatingSystemVersion() const override { return version; }
    std::string type = "iOS", country = "DK";
    OperatingSystemVersionNumber version{14, 5, 0};
};

struct ConsentsTest : testing::Test {
    ConsentsTest() { FiberCtrl::Begin(); }
    void Start(Routine routine) {
        Fiber fiber(std::move(routine), FiberBucket::Manual);
        fiber.StepUntilTerminated();
    }
    OpenedStore store;
    Machine machine;
    RecordingAnalytics analytics{[](EventClasses& events) {
        AddAgeInfoEvents(events);
        AddAppTrackingEvents(events);
    }};
};

// A player who is asked to agree to the terms, and does or doesn't.
struct TermsTest : ConsentsTest, AgeInfoManager::IDataProvider, IAgeInfoFlowFactory {
    struct Question : IFlow {
        Question(bool agrees, EnumeratorResult<bool> accepted)
            : agrees(agrees), accepted(accepted) {}
        Routine Run() override {
            accepted.value = agrees;
            co_return;
        }
        const bool agrees;
        const EnumeratorResult<bool> accepted;
    };
    std::shared_ptr<const AgeInfoConfig> Config() const override {
        return std::make_shared<AgeInfoConfig>(config);
    }
    void ShowInvalidAgeView(int) override {}
    std::shared_ptr<IFlow> CreateAgeFlow(int age, EnumeratorResult<bool> accepted) override {
        asked = "from " + std::to_string(age);
        return std::make_shared<Question>(agrees, accepted);
    }
    std::shared_ptr<IFlow> CreateConsentFlow(EnumeratorResult<bool> accepted) override {
        asked = "terms";
        return std::make_shared<Question>(agrees, accepted);
    }
    std::string FindShownPrompt() {
        asked = "nothing";
        Start(manager.TryShowPopup());
        return asked;
    }
    AgeInfoConfig config{
        .IsActive = true,
        .CountryFilter = {{{{"DK", false, 18}, {"DK", true, 12}, {"KR", true, 14}}}}};
    bool agrees = true;
    std::string asked;
    FakeLifeCycle lifeCycle;
    AgeInfoManager manager{*this, analytics, *this, machine, lifeCycle};
};
}  // namespace

TEST_F(ConsentsTest, ComeByPriorityAndAreDecidedWhenTheirTurnComes) {
    std::string told;
    struct Question : IPlayerConsent {
        Question(std::string& told, int priority, std::function<bool()> isDue)
            : told(told), priority(priority), isDue(std::move(isDue)) {}
        int GetPriority() const override { return priority; }
        bool ShouldShow() const override { return isDue(); }
        Routine Show() override {
            co_yield NextStep;
            told += std::to_string(priority) + " ";
        }
        std::string& told;
        const int priority;
        const std::function<bool()> isDue;
    };
    Question last{told, 0, [&] { return told == "2 1 "; }}, first{told, 2, [] { return true; }},
        never{told, 3, [] { return false; }}, second{told, 1, [&] { return told == "2 "; }};
    PlayerConsentSystem consents;
    for (Question* const question : {&last, &first, &never, &second})
        consents.playerConsentRegistry.AddConsent(*question);
    Fiber asking(consents.playerConsentsPresenter.Show(), FiberBucket::Manual);
    asking.Step();
    EXPECT_TRUE(consents.playerConsentsPresenter.IsAsking());
    while (asking.Step()) EXPECT_FALSE(consents.playerConsentsPresenter.HasAsked());
    EXPECT_FALSE(consents.playerConsentsPresenter.HasAsked()) << "an answer may quit the game";
    ++frameClock.frame;
    EXPECT_TRUE(consents.playerConsentsPresenter.HasAsked());
    EXPECT_EQ(told, "2 1 0 ");
    EXPECT_FALSE(consents.playerConsentsPresenter.IsAsking());
}

TEST_F(TermsTest, AreAskedForUntilThePlayerAgrees) {
    int agreed = 0;
    const Connection heard = manager.OnConsentViewClosed.Connect([&] { ++agreed; });
    machine.country = "dk";
    EXPECT_EQ(FindShownPrompt(), "nothing");
    machine.country = "KR";
    agrees = false;
    EXPECT_EQ(FindShownPrompt(), "from 14");
    machine.country = "DK";
    EXPECT_EQ(FindShownPrompt(), "terms");
    EXPECT_EQ(analytics.Text(), "");
    config.IsActive = false;
    EXPECT_EQ(FindShownPrompt(), "nothing");
    config.IsActive = agrees = true;
    EXPECT_EQ(FindShownPrompt(), "terms");
    EXPECT_EQ(analytics.Text(), "userConsent ViewName=UserConsentView\n");
    EXPECT_EQ(agreed, 1);
    EXPECT_EQ(FindShownPrompt(), "nothing");
}

TEST_F(ConsentsTest, TrackingIsAskedForOnceWhereTheSystemWantsIt) {
    struct : IAppTrackingAuthorization, IConfigGetter<AppTrackingConfig> {
        void RequestAppTrackingAuthorization(std::function<void()> completed) override {
            completed();
        }
        TrackingAuthorizationStatus GetAppTrackingAuthorizationStatus() const override {
            return status;
        }
        std::shared_ptr<const AppTrackingConfig> Get() const override {
            return std::make_shared<AppTrackingConfig>(AppTrackingConfig{from});
        }
        TrackingAuthorizationStatus status = TrackingAuthorizationStatus::NotDetermined;
        std::string from = "14.5.0";
    } phone;
    std::string told;
    const auto start = [&] {
        PlayerConsentSystem consents;
        AppTrackingSystem tracking(analytics, machine, phone, consents.playerConsentRegistry,
                                   phone);
        const Connection heard = tracking.trackingStatus.OnStatusChanged.Connect(
            [&](TrackingAuthorizationStatus status) { told += std::to_string(int(status)); });
        const bool isDue = consents.playerConsentRegistry.GetConsents()[0]->ShouldShow();
        Start(consents.playerConsentsPresenter.Show());
        return isDue;
    };
    machine.version = {14, 4, 9};
    EXPECT_FALSE(start());
    machine.version = {14, 5, 0};
    machine.type = "PC";
    EXPECT_FALSE(start());
    machine.type = "iOS";
    EXPECT_TRUE(start());
    EXPECT_TRUE(start()) << "the player hasn't answered";
    phone.status = TrackingAuthorizationStatus::Denied;
    EXPECT_TRUE(start());
    EXPECT_FALSE(start());
    EXPECT_EQ(told, "2");
    EXPECT_EQ(analytics.Text(),
              "trackingAuthorizationCompleted TrackingAuthorizationStatus=Denied\n");
}
