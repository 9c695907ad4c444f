/*
 * Runs the complete upload path against fake collectors: records go to files and are sent in
 * lists, while counts are gathered by day and sent on their own. Store and Send drive their
 * routines by hand, whereas counts travel in fibers that Count moves forward. What was sent comes
 * back as text, with collector, device and content. Restart replaces the uploads object but keeps
 * files and preferences, which shows what survives a new start.
 */
#include "analytics/upload/AnalyticsUploads.h"
#include "engine/files/roots.h"
#include "fake_collectors.h"
#include "foundation/fibers/fiber.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/time/fake_calendar.h"
#include "persistence/store/InstallId.h"
#include "persistence/store/opened_store.h"

#include <gtest/gtest.h>

namespace {
struct UploadsTest : testing::Test {
    UploadsTest() {
        // Must be set before Restart, which creates the object that works in this folder.
        fileRoots.data = store.folder.path;
        Restart();
    }
    ~UploadsTest() override {
        // Fibers outlive a single test, and those left over may still refer to the uploads object.
        // They are dropped here, before the members are destroyed.
        FiberCtrl::AbandonAll();
        FiberCtrl::Begin();
    }

    void Restart(int sendToStagingModulo = 0) {
        KorvanePlayerPrefs::OnFrameEnd();
        // "hello" is the only event that devices without an install id may send. The permission is
        // looked up through the fixture at each call, so a test can change it midway.
        const AnalyticsEnvironment::Services services{
            data, installId, collectors.web, [](std::string_view name) { return name == "hello"; },
            [this] { return mayLeave; }};
        // The old object has to go before the new one is built, or two of them would use the same
        // folder for a moment.
        uploads.reset();
        uploads = std::make_unique<AnalyticsUploads>(services, sendToStagingModulo);
    }

    static void RunToEnd(Routine routine) {
        Fiber fiber(std::move(routine), FiberBucket::Manual);
        while (fiber.Step()) {
        }
    }
    // The length pads the record, so a test can fill a file with a single event.
    void Store(const char* name, int length = 0) const {
        RunToEnd(uploads->DoStoreEvent(
            {Json::Table({{"eventName", name}, {"rest", std::string(std::size_t(length), 'x')}}),
             name}));
    }
    std::string Send() {
        RunToEnd(uploads->UploadEvents());
        return collectors.Text();
    }

    std::string Count(std::initializer_list<const char*> names) {
        for (const char* const name : names)
            uploads->LogEvent("schema", name, (calendar.now - DateTime::On(1970, 1, 1)).Seconds());
        // Collectors answer one frame later, so several steps are needed for requests that follow
        // each other.
        for (int i = 0; i < 10; ++i) FiberCtrl::Step();
        return collectors.Text();
    }

    OpenedStore store;
    FakeCalendar calendar{DateTime::On(2026, 1, 5, 23, 59, 59)};
    ApplicationData data{.AppId = "tailor", .UserId = "abc", .VersionName = "1.2", .Secret = "key"};
    InstallId installId;
    FakeCollectors collectors;
    std::unique_ptr<AnalyticsUploads> uploads;
    bool mayLeave = true;
};

// Takes the code as text, which allows answers such as null or a fraction.
const WebAnswer Code(const char* code) {
    return {.status = 200, .body = std::string("{\"rc\":") + code + "}"};
}
}  // namespace

TEST_F(UploadsTest, RecordsWaitUntilTheDeviceIsRegistered) {
    Store("coat");
    Store("hat");
    // Without an install id the records stay in their file, and nothing is requested.
    EXPECT_EQ(Send(), "");
    installId.Set("me");
    EXPECT_EQ(Send(), "main me: coat hat\n");
    EXPECT_EQ(collectors.last.url, "service:/main/collect/v5/tailor");
    // The sixth header holds the signature of the body, made with the secret of the application.
    EXPECT_EQ(collectors.last.headers[5].second,
              analytics::Signature("key", *collectors.last.body));
    // A widely known example of HMAC-SHA256, which checks the function independently of the
    // upload.
    EXPECT_EQ(analytics::Signature("key", "The quick brown fox jumps over the lazy dog"),
              "f7bc83f430538424b13298e6aa6fb143ef4d59a14946175997479dbc2d1a3cd8");
    Restart();
    // The accepted records are gone from the disk too.
    EXPECT_EQ(Send(), "");
}

TEST_F(UploadsTest, UploadsWaitForPermission) {
    mayLeave = false;
    installId.Set("me");
    for (const char* const name : {"hello", "coat"}) Store(name);
    Fiber upload(uploads->UploadEvents(), FiberBucket::Manual);
    // The upload keeps waiting, however often it is stepped, as long as the permission is missing.
    for (int i = 0; i < 3; ++i) upload.Step();
    EXPECT_EQ(Count({"coat"}), "");
    Store("hat");
    mayLeave = true;
    while (upload.Step()) {
    }
    // "hat" was stored while the waiting upload already held the file with "coat", so it has a
    // request of its own. "hello" is absent because a registered device doesn't store it.
    EXPECT_EQ(Count({}), "main me: coat\nmain me: hat\nmain me: 2026-01-05 1.2 coat*1\n");
}

TEST_F(UploadsTest, EventsLoggedDuringAnUploadAreSentNext) {
    installId.Set("me");
    Store("coat");
    bool isFirst = true;
    collectors.whileBusy = [&] {
        // This runs for every request. Without the guard, the request for "hat" would store
        // another one, and so on without end.
        if (!std::exchange(isFirst, false)) return;
        Store("hat");
        // The inner call has to return while the outer upload is unfinished, or this loop would
        // never end.
        RunToEnd(uploads->UploadEvents());
    };
    EXPECT_EQ(Send(), "main me: coat\nmain me: hat\n");
}

TEST_F(UploadsTest, FailedUploadsKeepTheirRecords) {
    installId.Set("me");
    const char *const later = "main me: coat\n", *const fromTheNext = "eu me: coat\neu me: hat\n";
    // What the first and second upload send, and what is left after a restart. Code 0 accepts
    // "coat". Code -3 doesn't stop the upload: "hat" follows, and "coat" is tried again only after
    // a restart. All other answers, even status 500 with code 0, end the upload, and the next one
    // sends both records to the other collector.
    const struct {
        WebAnswer answer;
        const char *first, *then, *afterRestart;
    } cases[] = {
        {Code("0"), "main me: coat\nmain me: hat\n", "", ""},
        {Code("-3"), "main me: coat\nmain me: hat\n", "", "main me: coat\n"},
        {Code("-1000.5"), later, fromTheNext, ""},
        {Code("null"), later, fromTheNext, ""},
        {{.status = 200, .body = "<html>"}, later, fromTheNext, ""},
        {{.status = 500, .body = R"({"rc":0})"}, later, fromTheNext, ""},
        {{.error = "cut off"}, later, fromTheNext, ""},
    };
    for (const auto& one : cases) {
        Restart();
        Store("coat", 16000);  // fills its file
        Store("hat");
        collectors.answers = {one.answer};
        EXPECT_EQ(Send(), one.first) << one.answer.body;
        EXPECT_EQ(Send(), one.then) << one.answer.body;
        Restart();
        EXPECT_EQ(Send(), one.afterRestart) << one.answer.body;
    }
}

TEST_F(UploadsTest, DeletedFolderIsCreatedAgain) {
    installId.Set("me");
    const std::string pools = store.folder / "KorvaneAnalytics";
    Store("lost");
    std::filesystem::remove_all(pools);
    Store("coat");
    EXPECT_EQ(Send(), "main me: coat\n");
    std::filesystem::remove_all(pools);
    // A file with the folder's name prevents the folder from being created. Storing must still
    // come to an end, though the record is lost.
    ASSERT_TRUE(FileSystem::WriteAllBytes(pools, "in the way"));
    Store("lost");
    std::filesystem::remove(pools);
    Store("hat");
    EXPECT_EQ(Send(), "main me: hat\n");
}

TEST_F(UploadsTest, EachDeviceComesBackToItsOwnCollector) {
    installId.Set("me");
    Store("coat");
    // Each failure moves on to the next collector, and after the second it is the first one's turn
    // again.
    for (const char* const expected : {"main me: coat\n", "eu me: coat\n", "main me: coat\n"}) {
        collectors.answers = {{.error = "away"}};
        EXPECT_EQ(Send(), expected);
    }
    // The third failure would lead to "eu"; the reset goes back to the device's own collector.
    uploads->ResetActiveCollectors();
    EXPECT_EQ(Send(), "main me: coat\n");
    data.UserId = "a";  // its hash is odd
    Restart();
    Store("coat");
    EXPECT_EQ(Send(), "eu me: coat\n");
}

TEST_F(UploadsTest, UnregisteredDevicesSendOnlyAllowedEvents) {
    Store("hello");
    Store("coat");
    collectors.answers = {Code("-1000")};
    // Only "hello" leaves, under the device name UNKNOWN. "coat" stays behind until there is an
    // install id.
    EXPECT_EQ(Send(), "main UNKNOWN: hello\n");
    Restart();
    // Stores another "hello" during the upload. It isn't part of that upload and waits for the
    // next one.
    collectors.whileBusy = [&] { Store("hello"); };
    EXPECT_EQ(Send(), "main UNKNOWN: hello\n");
    collectors.whileBusy = [] {};
    Restart();
    installId.Set("me");
    Store("hello");  // dropped, because the device is registered
    // The waiting "hello" is still sent as UNKNOWN, although the device has an id by now.
    EXPECT_EQ(Send(), "main UNKNOWN: hello\nmain me: coat\n");
    Restart();
    EXPECT_EQ(Send(), "");
}

TEST_F(UploadsTest, SomeDevicesAlsoSendToStaging) {
    installId.Set("me");
    // The user of this fixture is chosen for 1 and 2 but not for 4. Zero and negative values turn
    // staging off.
    for (const auto& [modulo, expected] : {std::pair(-1, "main me: coat\n"),
                                           {0, "main me: coat\n"},
                                           {4, "main me: coat\n"},
                                           {1, "main me: coat\nstaging me: coat\n"},
                                           {2, "main me: coat\nstaging me: coat\n"}}) {
        Restart(modulo);
        Store("coat");
        EXPECT_EQ(Send(), expected) << modulo;
        // Counts follow the same choice as records.
        EXPECT_EQ(Count({"coat"}).contains("staging"), modulo > 0 && modulo < 4) << modulo;
    }
}

// ---------------------------------------------------------------- counts
TEST_F(UploadsTest, CountsAreSentByDay) {
    EXPECT_EQ(Count({"coat", "hat"}), "");
    installId.Set("me");
    // "coat" was packed on its own by the first call. "hat" was still being gathered, so 1 + 2
    // events make 3.
    EXPECT_EQ(Count({"hat", "hat"}),
              "main me: 2026-01-05 1.2 coat*1\nmain me: 2026-01-05 1.2 hat*3\n");
    EXPECT_EQ(collectors.last.url, "service:/main/count/v1/tailor");

    collectors.answers = {{.error = "away"}, {.error = "away"}};
    EXPECT_EQ(Count({"hat"}), "main me: 2026-01-05 1.2 hat*1\n");
    // Passes midnight, so later events belong to January 6.
    calendar.now = calendar.now + TimeSpan::FromSeconds(1);
    // The package of the day before goes first and fails again. The new "hat" is counted but not
    // sent yet.
    EXPECT_EQ(Count({"hat"}), "main me: 2026-01-05 1.2 hat*1\n");
    // Steps alone send nothing; only another logged event starts a new attempt.
    EXPECT_EQ(Count({}), "");
    EXPECT_EQ(Count({"hat"}), "main me: 2026-01-05 1.2 hat*1\nmain me: 2026-01-06 1.2 hat*2\n");
}

TEST_F(UploadsTest, OnlyRefusedCountsAreDropped) {
    installId.Set("me");
    const std::string hat = " me: 2026-01-05 1.2 hat*1\n", coat = " me: 2026-01-05 1.2 coat*1\n";
    // The answer to "hat", and what is sent once "coat" is counted. Code -1 drops the "hat"
    // package. The other answers keep it, and -1000 or an unreadable body also changes the
    // collector, while a lost connection stays with the same one.
    const std::pair<WebAnswer, std::string> cases[] = {
        {Code("-1"), "main" + coat},
        {Code("-1000"), "eu" + hat + "eu" + coat},
        {{.status = 200, .body = "<html>"}, "eu" + hat + "eu" + coat},
        {{.error = "away"}, "main" + hat + "main" + coat},
    };
    for (const auto& [answer, next] : cases) {
        Restart();
        collectors.answers = {answer};
        EXPECT_EQ(Count({"hat"}), "main" + hat);
        EXPECT_EQ(Count({"coat"}), next) << answer.body;
    }
}

TEST_F(UploadsTest, CountsOfMoreThanThirtyDaysAgoAreForgotten) {
    const DateTime start = calendar.now;
    // Thirty days are still kept and 31 are not, for packed and gathered counts alike.
    for (const int days : {30, 31}) {
        calendar.now = start;
        Count({"coat", "hat"});  // "coat" is already in a package, "hat" isn't
        calendar.now = start + TimeSpan::FromDays(days);
        Restart();
        installId.Set("me");
        const std::string sent = Count({"shoe"});
        EXPECT_EQ(sent.contains("coat"), days == 30) << sent;
        EXPECT_EQ(sent.contains("hat"), days == 30) << sent;
        // The next round must start unregistered again, so that its first counts are kept and not
        // sent.
        installId.Delete();
    }
}
