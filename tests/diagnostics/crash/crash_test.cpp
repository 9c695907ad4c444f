#include "analytics/events/EventMembers.h"
#include "analytics/events/RecordingAnalytics.h"
#include "diagnostics/crash/ClientErrorForwarder.h"
#include "diagnostics/crash/CrashAttachmentProviders.h"
#include "diagnostics/crash/CrashAttachmentsService.h"
#include "diagnostics/crash/CrashAttachmentsStorage.h"
#include "diagnostics/crash/PlatformAlertViewText.h"
#include "diagnostics/crash/RequestBody.h"
#include "diagnostics/crash/VigiloWrapper.h"
#include "engine/files/temporary_folder.h"
#include "foundation/log/recorded_log.h"
#include "foundation/time/fake_calendar.h"

#include <filesystem>
#include <gtest/gtest.h>

namespace {
struct CrashTest : testing::Test {
    // Lines of the session's log, without their times.
    std::string Session(const char* file = "session.log") const {
        std::string text = FileSystem::ReadAllText(folder / file).value_or("none");
        for (std::size_t at; (at = text.find(time)) != text.npos;) text.erase(at, time.size());
        return text;
    }

    const std::string time = "2026-03-01 08:05:00 ";
    const FakeCalendar calendar{DateTime::On(2026, 3, 1, 8, 5)};
    const TemporaryFolder folder;
    std::optional<VigiloWrapper> session{folder.path};
    IVigilo& vigilo = *session;
};
}  // namespace

TEST_F(CrashTest, TheLogsOfThisRunAndOfTheLastOneAreKept) {
    vigilo.SetUserIdentifier("loom");
    vigilo.LogMessage("Out of thread", MessageType::Warning, {{"colour", "red"}});
    vigilo.StartView("Shop");
    session.reset();
    session.emplace(folder.path);
    EXPECT_EQ(Session("last-session.log"),
              "user: loom\nwarning: Out of thread\n    colour = red\nview opened: Shop\n");
    EXPECT_EQ(Session(), "none");
}

TEST_F(CrashTest, LogContinuesAfterItsFolderIsDeleted) {
    vigilo.StartView("Shop");
    std::filesystem::remove_all(folder.path);
    vigilo.EndView("Shop");
    EXPECT_EQ(Session(), "view closed: Shop\n");
}

TEST_F(CrashTest, CrashFileContainsAllProvidersData) {
    CrashAttachmentDataProviderRegistry providers;
    providers.Register({"Short", [] { return std::string(255, 's'); }});
    providers.Register({"Long", [] { return std::string(256, 'l'); }});
    providers.Register({"Broken", []() -> std::string { throw std::runtime_error("torn"); }});
    EXPECT_THROW(providers.Register({"Long", {}}), std::invalid_argument);
    CrashAttachmentsStorage storage(folder / "files");
    CrashAttachmentsService(providers, storage, vigilo, "https://web/")
        .ProcessAndUploadAttachments();

    ASSERT_EQ(storage.GetIds().size(), 1u);
    const std::string id = storage.GetIds()[0];
    const std::string stored = storage.Load(id).value();
    EXPECT_TRUE(
        stored.starts_with(R"({"Broken":"torn (std::runtime_error) diagnostics_crash_test+0x)"))
        << stored;
    EXPECT_TRUE(stored.ends_with(R"(","Long":")" + std::string(256, 'l') + R"(","Short":")" +
                                 std::string(255, 's') + "\"}"))
        << stored;
    const std::string session = Session();
    EXPECT_TRUE(session.starts_with("property: Short = " + std::string(255, 's') + "\nproperty: "))
        << session;
    EXPECT_FALSE(session.contains("Long")) << session;
    EXPECT_TRUE(session.ends_with("property: CRASH_ATTACHMENT_URL = https://web/" + id + ".json\n"))
        << session;
}

TEST_F(CrashTest, FailedCrashFilesLeaveABreadcrumb) {
    ASSERT_TRUE(FileSystem::WriteAllBytes(folder / "files", "no folder"));
    const CrashAttachmentDataProviderRegistry none;
    CrashAttachmentsStorage storage(folder / "files");
    CrashAttachmentsService(none, storage, vigilo, "").ProcessAndUploadAttachments();
    EXPECT_TRUE(Session().starts_with(
        "breadcrumb: CrashAttachmentsService/CreateAndStoreCrashAttachment failed: Can't"))
        << Session();
}

TEST_F(CrashTest, DamagedFilesAreDeletedWithALine) {
    CrashAttachmentsStorage storage(folder.path);
    for (const char* text : {"{\"Data\": \"cut o", "{}", "[]", "", "{\"Data\": {}}"}) {
        ASSERT_TRUE(FileSystem::WriteAllBytes(folder / "a.json", text));
        RecordedLog log;
        EXPECT_EQ(storage.GetIds(), std::vector<std::string>{"a"});
        EXPECT_FALSE(storage.Load("a")) << text;
        EXPECT_TRUE(storage.GetIds().empty()) << text;
        EXPECT_TRUE(log.Take().starts_with("warning Vigilo: Deleted the damaged crash file a: "))
            << text;
    }
}

TEST(RequestBody, IsSignedByGameAndFile) {
    RequestBody body{.game = "tailor", .fileName = "1.json", .content = "{}"};
    const std::string signature = body.Signature("secret");
    EXPECT_EQ(signature, "f0f3d798f170fdbb4d648fae40e3f21fe2f3939ee90dda7008e9856fa031233b");
    body.content = "{\"other\": 1}";
    EXPECT_EQ(body.Signature("secret"), signature);
}

TEST(PlatformAlertViewText, FallsBackToFixedTexts) {
    PlatformAlertViewText texts{[] { return "Fehler"; },
                                [](const std::string& failure) { return "Ende: " + failure; },
                                [] { return "Gut"; }};
    EXPECT_EQ(texts.GetDisplayTexts("Riss").Description, "Ende: Riss");
    texts.confirm = []() -> std::string { throw std::runtime_error("no language"); };
    EXPECT_EQ(texts.GetDisplayTexts("Riss").Title, "Unexpected Error");
    EXPECT_EQ(texts.GetDisplayTexts("Riss").Confirm, "OK");
}

TEST_F(CrashTest, ClientErrorsReachTheLog) {
    RecordingAnalytics analytics;
    const ClientErrorForwarder forwarder(vigilo, analytics);
    analytics.LogEvent(ClientErrorEvent("PlacementsError", "here", nullptr, {"first"}));
    const analytics::Parameter named{.Id = "data0", .Value = {std::string("second")}};
    const analytics::Parameter unset{.Id = "userId"};
    analytics.EventLogged.Raise({"clientError", {named, unset}, {named, unset}});
    analytics.EventLogged.Raise({"sewn", {named}, {}});
    EXPECT_EQ(Session(),
              "error: ClientErrorEvent - PlacementsError\n    errorName = PlacementsError\n"
              "    stackTrace = here\n    data0 = first\n"
              "error: ClientErrorEvent\n    data0 = second\n"
              "    FAILED_TO_PARSE_EVENT = \"userId\" has no value\n");
}
