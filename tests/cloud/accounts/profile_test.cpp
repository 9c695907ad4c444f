/*
 * Checks how the player's profile is created, renamed, cached and kept in step with the service.
 * The fixture owns what outlives a restart, while the nested Game holds the objects that are built
 * anew by Start(). Tests set the service's answers, act through Ensure(), Rename() or
 * Synchronize(), and then compare Sent() with the expected requests. Sent() also uses up what it
 * returns, so its calls split a test into stretches.
 */
#include "analytics/events/RecordingAnalytics.h"
#include "cloud/accounts/ProfileAccess.h"
#include "cloud/accounts/ProfileEvents.h"
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/ProfileRecords.h"
#include "cloud/requests/faked_service.h"
#include "cloud/sync/NoSynchronizer.h"
#include "foundation/text/strings.h"

#include <gtest/gtest.h>

namespace {
constexpr auto unreachable = ReturnCode::ClientConnectionError;

// Creates the data on each call from the current level, so a test can change the progress by
// setting level.
struct Progress : IPublicDataCreator {
    Json Create() const override {
        return Json::Table({{"userProgression", Json::Table({{"progress", level}})}});
    }
    int level = 5;
};

struct DefaultAda : IDefaultProfileFactory {
    std::string GetDefaultProfileName() const override { return "Ada"; }
    Avatar GetDefaultProfileAvatar(std::string_view) const override {
        return {.Id = "baker", .Type = "game"};
    }
};

struct ProfileTest : testing::Test {
    ProfileTest() { Start(); }

    // Starts the game again, with everything that was stored.
    void Start() {
        // The old game has to go first: the assignment below would build the new one while the old
        // one still exists.
        game.reset();
        game = std::make_unique<Game>(*this);
    }

    static ProfileResult Named(const std::string& name, int level = 5) {
        Progress progress;
        progress.level = level;
        const AvatarDTO avatar{
            .Type = "game", .Value = "sailor", .Features = Json::Table({{"frame", "gold"}})};
        return {ProfileDTO{
            .Id = "p1", .UserName = name, .PublicData = progress.Create(), .Avatar = avatar}};
    }

    // The last parts of all paths that were requested since the last call.
    std::string Sent() {
        std::string paths;
        // The counter seen is a member, so each request is reported once. A url that ends in
        // "/profile/v1/get" adds "get ".
        for (; seen < service.web.sent.size(); ++seen)
            paths += std::string(Split(service.web.sent[seen].url, '/').back()) + " ";
        return paths;
    }
    std::string Ensure() {
        const EnumeratorResult<Profile> result;
        RunToEnd(game->access.EnsureProfileExists(result));
        // Holds after a failure too, when both names are empty.
        EXPECT_EQ(result.value.Name, game->access.GetLocalProfile().Name);
        return result.value.Name;
    }
    bool Rename(const std::string& name) {
        const EnumeratorResult<bool> wasSet;
        RunToEnd(game->access.SetProfileInformation(name, {}, wasSet));
        return wasSet;
    }
    // What a run of the synchronizer does.
    void Synchronize() {
        // Fetching and applying are two steps, and a test can change the profile between them. The
        // result stays empty if there is nothing to apply.
        const EnumeratorResult<std::optional<Profile>> result;
        RunToEnd(game->synchronizer.Synchronize(result));
        if (result.value) game->synchronizer.OnNewData(*result.value);
    }
    const Profile& Local() const { return game->access.GetLocalProfile(); }

    struct Game {
        explicit Game(ProfileTest& test)
            : profiles(test.service.requests, publicData, cache, test.analytics),
              synchronizer(test.runs, publicData, profiles, cache) {
            publicData.RegisterDataCreator(test.progress);
        }
        PublicDataProvider publicData;
        ProfileCache cache;
        const DefaultAda defaults;
        ProfileCloud profiles;
        ProfileSynchronizer synchronizer;
        // The parts given to access are declared above it, so they are constructed before it and
        // destroyed after it.
        ProfileAccess access{synchronizer, profiles, cache, defaults};
    };

    FakedService service;
    NoSynchronizer runs;
    Progress progress;
    RecordingAnalytics analytics{AddProfileEvents};
    std::size_t seen = 0;
    // Declared last, so the game is destroyed before the service, the progress and the analytics
    // that it was given.
    std::unique_ptr<Game> game;
};
}  // namespace

TEST_F(ProfileTest, IsCreatedOnFirstUse) {
    Synchronize();
    EXPECT_EQ(Sent(), "") << "nothing has needed one";
    EXPECT_EQ(ToText(Local()), "Invalid profile");

    service.Answer(Endpoints::CreateProfile, Named("Ada"));
    EXPECT_EQ(Ensure(), "Ada");
    // The service is asked first, and a profile is created only after that has brought none.
    EXPECT_EQ(Sent(), "get create ");
    const auto asked = service.LastRequest(Endpoints::CreateProfile);
    EXPECT_EQ(asked.UserName, "Ada");
    EXPECT_EQ(asked.Avatar->Value, "baker");
    EXPECT_EQ(JsonSerializer::Encode(asked.PublicData), R"({"userProgression":{"progress":5}})");
    EXPECT_EQ(analytics.Text(), "profileCreated ProfileId=p1 ProfileAvatarType=game\n");

    EXPECT_EQ(Ensure(), "Ada");
    Start();
    EXPECT_EQ(Ensure(), "Ada") << "even after a restart";
    EXPECT_EQ(Sent(), "");
    // The second start shows that clearing also removes the stored profile, not just the one in
    // memory.
    game->access.ClearCache();
    Start();
    EXPECT_FALSE(game->access.HasValidLocalProfile());
}

// After an error, the service may still have a profile.
TEST_F(ProfileTest, IsCreatedOnlyIfNoneExists) {
    // These errors don't prove that there is no profile, so nothing may be created. Ensure() and
    // Rename() send one "get" each, which makes "get get ".
    for (const int code : {unreachable, ReturnCode::NotAllowedOperation}) {
        service.Answer(Endpoints::GetProfile, {}, code);
        EXPECT_EQ(Ensure(), "") << code;
        EXPECT_FALSE(Rename("Bo")) << code;
        EXPECT_EQ(Sent(), "get get ") << code;
    }
    service.Answer(Endpoints::GetProfile, Named("Cleo"));
    EXPECT_EQ(Ensure(), "Cleo") << "the service has kept it";
    EXPECT_EQ(Local().Avatar.DefaultFeatures.Frame, "gold");
    EXPECT_EQ(Sent(), "get ");

    game->access.ClearCache();
    // This code, unlike the two above, says that the profile is missing, so creating one is
    // allowed.
    service.Answer(Endpoints::GetProfile, {}, ReturnCode::ProfileMissing);
    service.Answer(Endpoints::CreateProfile, Named("Bo"));
    // The new name goes straight into the created profile, so no update follows.
    EXPECT_TRUE(Rename("Bo"));
    EXPECT_EQ(Sent(), "get create ");
    EXPECT_EQ(service.LastRequest(Endpoints::CreateProfile).UserName, "Bo");
}

TEST_F(ProfileTest, NameComesFromTheServiceProgressFromTheGame) {
    service.Answer(Endpoints::GetProfile, Named("Ada"));
    Ensure();
    Start();
    // Drops the requests sent so far, so that the next check sees just those of Synchronize().
    Sent();
    // The service has another name and progress 3, while the game has 5. The name is taken over,
    // and the progress is sent back in an update.
    service.Answer(Endpoints::GetProfile, Named("Bo", 3));
    service.Answer(Endpoints::UpdateProfile, {}, unreachable);
    Synchronize();
    EXPECT_EQ(Sent(), "get update ");
    // The update leaves the name out, so it can't overwrite the one that the service has.
    EXPECT_FALSE(service.LastRequest(Endpoints::UpdateProfile).UserName);
    EXPECT_EQ(Local().Name, "Bo");
    EXPECT_EQ(JsonSerializer::Encode(Local().PublicData), R"({"userProgression":{"progress":5}})");

    service.Answer(Endpoints::UpdateProfile, Named("Bo"));
    Synchronize();
    EXPECT_EQ(Sent(), "update ") << "the service doesn't have the progress yet";
    // The update that failed before has left no event, so there is one line and not two.
    EXPECT_EQ(analytics.Text(), "profileEdited ProfileId=p1 ProfileAvatarType=game\n");
    Synchronize();
    EXPECT_EQ(Sent(), "");
    // The rename fails, and the local profile must keep the name that the service knows.
    progress.level = 6;
    service.Answer(Endpoints::UpdateProfile, {}, unreachable);
    EXPECT_FALSE(Rename("Cleo"));
    EXPECT_EQ(Local().Name, "Bo");

    // This forgets what the service had, but the local profile stays, and its name "Bo" is used to
    // create the profile again.
    game->access.ClearCachedCloudProfile();
    // A successful answer without a profile also counts as none.
    service.Answer(Endpoints::GetProfile, {});
    service.Answer(Endpoints::CreateProfile, Named("Bo", 6));
    Sent();
    Synchronize();
    EXPECT_EQ(Sent(), "get create ") << "the service has lost it";
    EXPECT_EQ(service.LastRequest(Endpoints::CreateProfile).UserName, "Bo");
}

TEST_F(ProfileTest, LateAnswersDontUndoChanges) {
    service.Answer(Endpoints::GetProfile, Named("Ada"));
    Ensure();
    const EnumeratorResult<std::optional<Profile>> fetched;
    // Fetches "Ada" but doesn't apply it yet, as if the answer were still on its way during the
    // rename.
    RunToEnd(game->synchronizer.Synchronize(fetched));
    service.Answer(Endpoints::UpdateProfile, Named("Bo"));
    EXPECT_TRUE(Rename("Bo"));
    game->synchronizer.OnNewData(fetched.value.value());
    EXPECT_EQ(Local().Name, "Bo");
    game->access.ClearCache();
    // Applying the old answer must not bring back a profile that was cleared in the meantime.
    game->synchronizer.OnNewData(fetched.value.value());
    EXPECT_FALSE(Local().IsValid()) << "the player has signed out";
}
