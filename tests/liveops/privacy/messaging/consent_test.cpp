#include "cloud/requests/fake_web.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/text/base64.h"
#include "foundation/time/clock.h"
#include "foundation/time/date.h"
#include "liveops/privacy/messaging/GameConsentInformation.h"
#include "liveops/privacy/messaging/TcString.h"
#include "persistence/device/ISystemInfo.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/opened_store.h"
#include "ui/views/stack/IViewPresentation.h"

#include <gtest/gtest.h>

namespace {
struct Consent : testing::Test, ISystemInfo, IViewPresentation, IUserConsentNativeBridge {
    std::string GetDeviceId() const override { return "device"; }
    std::string GetVersionCode() const override { return "1"; }
    std::string GetVersionName() const override { return "1"; }
    std::string GetLocaleCountryCode() const override { return "DK"; }
    void ShowView(IView&) override {}
    void CloseAndDestroyView(IView&, Animate) override {}
    Routine WaitForAnimatingViews() override { co_return; }
    std::string GetUserConsent() const override { return text; }

    std::string Granted(std::string stored) {
        text = std::move(stored);
        return NativeUserConsentRepository(*this).GetUserConsent().PurposesConsent.ToBinaryString();
    }

    OpenedStore store;
    FakeWeb web;
    StoredConsent stored;
    GameConsentInformation information{stored, web, *this, *this};
    GoogleUserConsentForm form{information};
    NativeUserConsentRepository repository{stored};
    UserMessagingPlatform platform{information, form, repository};
    std::string text;
};

// The form and its information return the errors that the test sets.
struct MoodyForm : IConsentForm {
    explicit MoodyForm(std::optional<FormError> error) : error(std::move(error)) {}
    void Show(FormCallback onDismissed) override { onDismissed(error); }
    std::optional<FormError> error;
};
struct MoodyInformation : IConsentInformation {
    void Update(bool, FormCallback callback) override {
        if (!isSilent) callback(updating);
    }
    Status ConsentStatus() const override { return Status::Required; }
    void Load(std::function<void(std::unique_ptr<IConsentForm>, const std::optional<FormError>&)>
                  callback) override {
        callback(std::make_unique<MoodyForm>(showing), loading);
    }
    std::optional<FormError> updating, loading, showing;
    bool isSilent = false;
};
}  // namespace

TEST_F(Consent, ReadsWhatIsStored) {
    const struct {
        const char *stored, *granted;
    } cases[] = {
        {"", "00000000000"},
        {"nonsense", "00000000000"},
        {R"({"IABTCF_gdprApplies": 0, "IABTCF_PurposeConsents": "000"})", "11111111111"},
        {R"({"IABTCF_gdprApplies": 1, "IABTCF_PurposeConsents": "1011"})", "10110000000"},
        {R"({"IABTCF_gdprApplies": 1, "IABTCF_PurposeConsents": "0000000000111"})", "00000000001"},
        {R"({"IABTCF_gdprApplies": 1})", "00000000000"},
    };
    for (const auto& [stored, granted] : cases) EXPECT_EQ(Granted(stored), granted) << stored;
}

TEST_F(Consent, KeepsAnAnswerInEveryCountry) {
    int changes = 0;
    const Connection changed = stored.Changed.Connect([&changes] { ++changes; });
    EXPECT_TRUE(platform.IsUserConsentRequired()) << "the service hasn't answered yet";
    web.answer = [](const WebCall&) {
        return WebAnswer{.status = 200, .body = R"({"required": false})"};
    };
    platform.Initialize();
    EXPECT_EQ(web.sent.back().url, "service:/ads/consent?country=DK");
    EXPECT_FALSE(platform.IsUserConsentRequired());
    EXPECT_TRUE(platform.GetUserConsent().PurposesConsent.AllPurposesConsented());

    information.StoreAnswer(PurposesConsent::DenyAll());
    EXPECT_TRUE(platform.HasUserConsentBefore());
    stored.SetRequired(false);
    EXPECT_EQ(platform.GetUserConsent().PurposesConsent.CountGranted(), 0u);
    EXPECT_EQ(platform.GetUserConsent().PublisherCountryCode, "DK");
    EXPECT_EQ(changes, 2);
    KorvanePlayerPrefs::WriteAndWait();
    store.Reopen();
    EXPECT_TRUE(platform.HasUserConsentBefore());
}

TEST_F(Consent, FailsWithTheErrorOfItsStep) {
    MoodyInformation moody;
    GoogleUserConsentForm moodyForm(moody);
    UserMessagingPlatform failing(moody, moodyForm, repository);
    int succeeded = 0, failed = 0;
    const Connection yes = failing.OnUserConsent.Connect([&](const UserConsent&) { ++succeeded; }),
                     no = failing.OnUserConsentFailed.Connect([&](const auto&) { ++failed; });
    const auto show = [&failing] {
        const EnumeratorResult<UserConsentResult> result;
        Fiber(failing.ShowConsentForm(result), FiberBucket::Manual).StepUntilTerminated();
        return result.value.Succeeded ? "" : result.value.Error.Message;
    };
    EXPECT_EQ(show(), "");
    moody.showing = FormError{3, "shown"};
    EXPECT_EQ(show(), "shown");
    moody.loading = FormError{2, "loaded"};
    EXPECT_EQ(show(), "loaded");
    moody.updating = FormError{1, "updated"};
    EXPECT_EQ(show(), "updated");
    EXPECT_EQ(succeeded, 1);
    EXPECT_EQ(failed, 3);
}

TEST_F(Consent, FormIsSkippedIfTheServiceIsSilent) {
    MoodyInformation moody;
    moody.isSilent = true;
    GoogleUserConsentForm moodyForm(moody);
    const EnumeratorResult<std::optional<FormError>> result;
    Fiber showing(moodyForm.Show(result), FiberBucket::Manual);
    showing.Step();
    EXPECT_FALSE(showing.IsTerminated());
    frameClock.unscaledTime += 30;
    showing.Step();
    EXPECT_TRUE(showing.IsTerminated());
    EXPECT_TRUE(result.value);
}

// Each character stands for six bits.
TEST(TcString, FollowsTheStandardFormat) {
    const std::string text =
        MakeTcString(PurposesConsent::FromBinaryString("10000000001"), "DK", "da",
                     DateTime::On(2026, 1, 1, 0, 0, 0, DateTime::Kind::Utc));
    EXPECT_EQ(text.size(), 44u) << "259 bits";
    EXPECT_EQ(text[0], 'C') << "version 2";
    EXPECT_EQ(text.substr(18, 2), "DA") << "the language";
    const std::string bytes = FromBase64Url(text).value();
    const auto bit = [&bytes](std::size_t at) { return bytes[at / 8] >> (7 - at % 8) & 1; };
    EXPECT_TRUE(bit(152) && !bit(153) && bit(162) && !bit(163)) << "the purposes";
}
