#include "Installation.h"
#include "foundation/log/recorded_log.h"
#include "level/next/MainProgressionModel.h"

#include <gtest/gtest.h>

namespace {
using Progress = MainProgressionModel::PersistableState;

struct Players : testing::Test {
    Players() {
        SettingsSections::All().Add<Inventory::PersistableState>("in", Table::Private);
        SettingsSections::All()
            .Add<Progress>("userProgression", Table::Private)
            .Publishes<MainProgressionModel::PublicData>("userProgression");
    }
    // Leaves a player's progress in the cloud, and signs them out again.
    void Visit(Installation& where, const std::string& name, int coins) {
        where.Start();
        where.Synchronize();
        where.Items().items["Coin"] = coins;
        EXPECT_TRUE(where.LogIn(name));
        where.Synchronize();
        EXPECT_TRUE(where.LogOut());
        where.Close();
    }
    static std::string UserOf(Installation& where) {
        const CloudUser* const user = where.Account().GetCloudUser();
        return user ? user->CloudId : "";
    }

    Town town;
    Installation one{town, "first"}, two{town, "second"}, three{town, "third"};
};
}  // namespace

TEST_F(Players, AreNeverMixed) {
    Visit(one, "Odile", 100);
    Visit(two, "Bo", 7);
    one.Start();
    EXPECT_TRUE(one.LogIn("Bo"));
    one.Synchronize();
    EXPECT_EQ(one.TakeLog(), "whose ");
    EXPECT_FALSE(one.Account().IsUserLoggedIn());
    EXPECT_EQ(one.Coins(), 100) << "the progress on this machine is kept";
    EXPECT_NE(one.Reported().find("loginCancelSwitchUser"), std::string::npos);

    one.player.choice = LoginPickResult::Continue;
    EXPECT_TRUE(one.LogIn("Bo"));
    one.Synchronize();
    EXPECT_EQ(one.TakeLog(), "whose farewell ");
    for (int i = 0; i < 3; ++i) {  // the old player's modules still run
        one.Win(1000);
        one.Synchronize();
    }
    EXPECT_NE(one.Reported().find("loginSwitchUser"), std::string::npos);
    one.Kill();
    for (Installation* const each : {&one, &two}) {
        each->Start();
        if (each == &two) EXPECT_TRUE(two.LogIn("Bo"));
        each->Synchronize();
        EXPECT_EQ(each->Coins(), 7);
        EXPECT_EQ(each->TakeLog(), "");
        each->Close();
    }
}

// A change was sent for one player, but not answered, when another player's progress replaces
// theirs.
TEST_F(Players, UnansweredChangeNeverReachesAnotherPlayer) {
    Visit(one, "Odile", 100);
    Visit(two, "Bo", 7);
    one.Start();
    EXPECT_TRUE(one.LogIn("Odile"));
    one.Synchronize();
    one.Win(50);
    town.Do("Answer", "/game/v2/user-settings/patch cut 1");
    one.Synchronize();
    EXPECT_TRUE(one.LogOut());
    one.player.choice = LoginPickResult::Continue;
    EXPECT_TRUE(one.LogIn("Bo"));
    one.Synchronize();
    EXPECT_EQ(one.TakeLog(), "whose farewell ");
    one.Kill();

    one.player.choice = LoginPickResult::Cancel;
    one.Start();
    EXPECT_EQ(one.Coins(), 7);
    EXPECT_TRUE(one.LogOut());
    EXPECT_TRUE(one.LogIn("Odile"));
    for (int i = 0; i < 3; ++i) one.Synchronize();
    EXPECT_EQ(one.TakeLog(), "whose ");
    one.Close();
    two.player.choice = LoginPickResult::Continue;
    two.Start();
    EXPECT_TRUE(two.LogIn("Odile"));
    two.Synchronize();
    two.Kill();
    two.Start();
    EXPECT_EQ(two.Coins(), 150);
    two.Close();
}

TEST_F(Players, NewPlayerTakesOverLocalProgress) {
    Visit(one, "Odile", 100);
    Visit(one, "Cleo", 120);
    two.Start();
    two.Synchronize();
    EXPECT_TRUE(two.LogIn("Cleo"));
    two.Synchronize();
    EXPECT_EQ(two.Coins(), 120);
    two.Close();
}

TEST_F(Players, AnOldBuildWaitsForItsUpdate) {
    one.Start();
    one.Synchronize();
    EXPECT_TRUE(one.LogIn("Odile"));
    one.Synchronize();
    town.Do("Require", "1.10");
    one.Win(5);
    one.Synchronize();
    one.Synchronize();
    EXPECT_EQ(one.TakeLog(), "needs 1.10 ");
    EXPECT_EQ(one.Status().GetCompatibilityStatus().RequiredApplicationVersion, "1.10");
    one.Close();

    for (const char* const version : {"1.9.5", "1.10"}) {
        one.version = version;
        one.Start();
        one.Boot();
        EXPECT_EQ(one.TakeLog(), version == std::string("1.10") ? "" : "needs 1.10 ") << version;
        one.Synchronize();
        EXPECT_EQ(one.Document().AnyLocalChanges(), version != std::string("1.10"));
        one.Close();
    }
    one.version = "1.2";
    one.Start();
    one.Win(5);
    one.Synchronize();
    EXPECT_FALSE(one.Status().GetCompatibilityStatus().IsSynchronizationEnabled);
    EXPECT_TRUE(one.LogOut());
    EXPECT_TRUE(one.Status().GetCompatibilityStatus().IsSynchronizationEnabled);
    one.Close();
}

TEST_F(Players, DeletedAccountIsUnknownOnAllMachines) {
    for (Installation* const each : {&one, &two}) {
        each->Start();
        each->Synchronize();
        each->Items().items["Coin"] = 50;
        EXPECT_TRUE(each->LogIn("Odile"));
        each->Synchronize();
        each->Close();
    }
    one.Start();
    const std::string former = UserOf(one);
    const DeleteUserResponse response = one.DeleteUser();
    EXPECT_TRUE(response.logoutSucceeded && response.deleteUserSucceeded) << response.error;
    EXPECT_NE(one.Reported().find("deleteAccountSucceed AccountType=google"), std::string::npos);
    EXPECT_NE(town.Do("Print").find("users 0"), std::string::npos) << town.Do("Print");
    EXPECT_FALSE(one.DeleteUser().logoutSucceeded) << "there is no account any more";
    one.Close();

    RecordedLog log;
    two.Start();
    EXPECT_EQ(UserOf(two), former);
    two.Synchronize();
    two.FramesUntil([this] { return UserOf(two).empty(); });
    EXPECT_EQ(UserOf(two), "");
    const std::string heard = log.Take();
    EXPECT_FALSE(heard.contains("error ")) << heard;
    EXPECT_FALSE(two.Account().HasValidExternalUser());
    EXPECT_EQ(two.Coins(), 50) << "the progress on this machine is kept";
    EXPECT_TRUE(two.LogIn("Odile"));
    two.Synchronize();
    EXPECT_NE(UserOf(two), former);
    EXPECT_EQ(two.TakeLog(), "");
    EXPECT_EQ(two.Coins(), 50);
    two.Close();
}

// Both machines have played on, and paid for something. The second one may have been signed out
// before, or the first one hasn't got the answer to the deletion.
TEST_F(Players, SigningInAfterDeletionKeepsProgressOfBothDevices) {
    Visit(three, "Bo", 7);
    int left = 0, payment = 0, coins = 0;
    const Connection heard =
        KorvanePlayerPrefs::PlayerDeleted.Connect([&](const auto&) { ++left; });
    enum class Case { Plain, SignedOutBefore, AnswerLost };
    for (const Case how : {Case::Plain, Case::SignedOutBefore, Case::AnswerLost}) {
        const bool isLost = how == Case::AnswerLost;
        for (Installation* const each : {&one, &two}) {
            each->Start();
            each->Synchronize();
            if (!each->Account().IsUserLoggedIn()) EXPECT_TRUE(each->LogIn("Odile"));
            each->Synchronize();
            EXPECT_EQ(each->Coins(), coins);
            if (each == &two && how == Case::SignedOutBefore) EXPECT_TRUE(two.LogOut());
            each->Close();
        }
        if (isLost) town.Do("Answer", "/users/v2/delete lost 1");
        one.Start();
        EXPECT_NE(one.DeleteUser().deleteUserSucceeded, isLost);
        one.Close();
        two.Start();
        two.Synchronize();
        two.FramesUntil([this] { return UserOf(two).empty(); });
        EXPECT_TRUE(two.LogIn("Bo"));
        two.Synchronize();
        EXPECT_EQ(two.TakeLog(), "whose ") << "it's still Odile's";
        two.Close();
        Installation &first = isLost ? two : one, &second = isLost ? one : two;
        for (Installation* const each : {&first, &second}) {
            each->Start();
            left = 0;
            each->Win(each == &first ? 100 : 200);
            Inventory::NoteCommonPresent(each->Document(),
                                         Inventory::NameOfPayment(std::to_string(++payment)),
                                         {{"Coin", 100}});
            EXPECT_TRUE(each->LogIn("Odile"));
            each->Synchronize();
            EXPECT_EQ(each->TakeLog(), "");
            EXPECT_TRUE(each->Account().IsUserLoggedIn()) << int(how);
            each->Synchronize();
            if (each == &second)
                EXPECT_EQ(each->Coins(), coins += 300) << "200 of these coins were paid for";
            each->Close();
        }
        EXPECT_EQ(left, how == Case::Plain ? 0 : 1) << "what the player wrote there is deleted";
    }
}

// Whenever the game is killed, the player is still signed in, or the account is gone. The disk has
// all changes until then, or only those that must be there.
TEST_F(Players, KilledDeletionLeavesTheAccountWholeOrGone) {
    one.framesForAnAnswer = 3;
    for (const bool isWritten : {true, false})
        for (int frames = 1; frames < 12; ++frames) {
            one.Start();
            if (!one.Account().IsUserLoggedIn()) EXPECT_TRUE(one.LogIn("Odile"));
            one.Synchronize();
            one.Save();
            KorvanePlayerPrefs::Configure([] { return true; }, 0);
            one.DeleteUser(frames);
            if (isWritten) KorvanePlayerPrefs::WriteAndWait();
            one.Kill();
            one.Start();
            one.Synchronize();
            one.Frames(20);
            const auto isClear = [this] {
                return one.Account().IsUserLoggedIn() != town.Do("Print").contains("users 0");
            };
            one.FramesUntil(isClear);
            EXPECT_TRUE(isClear()) << frames << " " << isWritten;
            one.Close();
        }
}

TEST_F(Players, UnansweredDeletionIsRetriedOrCancelled) {
    for (const char* const how : {"500", "cut", "lost"})
        for (const bool comesBack : {false, true}) {
            one.Start();
            one.Synchronize();
            EXPECT_TRUE(one.LogIn("Odile"));
            town.Do("Answer", std::string("/users/v2/delete ") + how + " 1");
            EXPECT_FALSE(one.DeleteUser().deleteUserSucceeded);
            one.Close();
            one.Start();
            if (comesBack) EXPECT_TRUE(one.LogIn("Odile"));
            for (int i = 0; i < 2; ++i) one.Synchronize();
            EXPECT_EQ(one.Account().IsUserLoggedIn(), comesBack);
            EXPECT_NE(town.Do("Print").contains("users 0"), comesBack) << how;
            if (comesBack) EXPECT_TRUE(one.DeleteUser().deleteUserSucceeded);
            one.Close();
        }
}

TEST_F(Players, AreSignedInOrNotNeverHalf) {
    enum class Step { In, Out, Delete };
    for (int frames = 1; frames < 60; frames += frames < 12 ? 1 : 12) {
        for (const Step step : {Step::In, Step::Out, Step::Delete}) {
            one.Start();
            const bool wasIn = one.Account().IsUserLoggedIn();
            int heard = 0;
            const auto hears = [&] { return one.Account().LoggedOut.Connect([&] { ++heard; }); };
            const Connection before = hears();
            if (step == Step::In) one.LogIn("Odile", frames);
            if (step == Step::Out) one.LogOut(frames);
            if (step == Step::Delete) {
                if (!wasIn) EXPECT_TRUE(one.LogIn("Odile"));
                one.DeleteUser(frames);
            }
            KorvanePlayerPrefs::WriteAndWait();
            one.Kill();
            one.Start();
            const Connection after = hears();
            one.Synchronize();
            one.Synchronize();
            one.Frames(20);
            const auto isWhole = [this] {
                return one.Account().HasValidExternalUser() == one.Account().HasValidCloudUser();
            };
            one.FramesUntil(isWhole);
            EXPECT_TRUE(isWhole()) << frames << " step " << int(step);
            if (wasIn && !one.Account().IsUserLoggedIn())
                EXPECT_GT(heard, 0) << "tournaments need this event " << frames << " " << int(step);
            EXPECT_EQ(one.TakeLog(), "") << "there was no other player";
            if (step == Step::In && !one.Account().IsUserLoggedIn())
                EXPECT_TRUE(one.LogIn("Odile"));
            one.Close();
        }
    }
}

// Each endpoint fails once in each way. The next attempt succeeds, and no coin is lost or doubled.
TEST_F(Players, TryAgainWhenSigningInFails) {
    one.Start();
    one.Synchronize();
    one.Win(50);
    for (const char* const path :
         {"/devices/v1/create-or-update", "/users/v4/create-or-update",
          "/game/v1/user-settings/get-friends", "/game/v1/user-settings/get",
          "/game/v1/user-settings/create", "/users/v1/logout-from-device"})
        for (const char* const how : {"lost", "cut", "odd", "500"}) {
            town.Do("Answer", std::string(path) + " " + how + " 1");
            for (int tries = 0; tries < 2 && !one.Account().IsUserLoggedIn(); ++tries)
                one.LogIn("Odile");
            EXPECT_TRUE(one.Account().IsUserLoggedIn()) << path << " " << how;
            for (int i = 0; i < 3; ++i) one.Synchronize();
            EXPECT_EQ(one.Coins(), 50) << path << " " << how;
            EXPECT_TRUE(one.LogOut());
            EXPECT_EQ(UserOf(one), "");
            town.Do("Answer", "* normal");
        }
    EXPECT_EQ(one.TakeLog(), "");
    one.Close();
}

TEST_F(Players, WithdrawnConsentSignsThemOut) {
    const auto isSignedOut = [this] { return UserOf(one).empty(); };
    one.Start();
    one.Synchronize();
    const auto signIn = [&] {
        EXPECT_TRUE(one.LogIn("Odile"));
        one.Synchronize();
    };
    signIn();
    int told = 0;
    const Connection heard = one.Account().LoggedOut.Connect([&] { ++told; });
    one.WithdrawConsent();
    one.FramesUntil(isSignedOut);
    EXPECT_EQ(UserOf(one), "");
    EXPECT_EQ(told, 1) << "tournaments and the team's view need this event";

    signIn();
    one.SpoilToken();
    one.Synchronize();
    one.FramesUntil(isSignedOut);
    EXPECT_EQ(UserOf(one), "");
    EXPECT_FALSE(one.Account().HasValidExternalUser());

    signIn();
    one.Save();
    Preferences elsewhere = one.OnDisk();  // another machine shares this folder
    elsewhere.SetWhole("played", 1);
    ASSERT_TRUE(elsewhere.Save());
    one.Run(one.Account().DoLogout({}, {.SilentLogout = true}));
    EXPECT_EQ(UserOf(one), "");
    EXPECT_EQ(one.OnDisk().Whole("played"), 1) << "the player hasn't done anything here";

    signIn();
    one.Save();
    elsewhere = one.OnDisk();
    elsewhere.SetWhole("played", 2);
    ASSERT_TRUE(elsewhere.Save());
    EXPECT_TRUE(one.DeleteUser().deleteUserSucceeded);
    EXPECT_FALSE(one.OnDisk().Has("played")) << "it was the player's decision";
    one.Close();
}

// Another program keeps this folder the same as one on another machine, where the player continues
// with what was won here.
TEST_F(Players, AGameThatWasLeftOpenSendsNothingThatCountsTwice) {
    one.Start();
    one.Synchronize();
    EXPECT_TRUE(one.LogIn("Odile"));
    one.Synchronize();
    one.Win(1);
    one.Synchronize();
    one.Win(100);
    one.Save();
    Preferences elsewhere = one.OnDisk();
    elsewhere.SetWhole("played", 1);
    ASSERT_TRUE(elsewhere.Save());
    one.Synchronize();
    one.Kill();
    EXPECT_EQ(one.OnDisk().Whole("played"), 1);
    one.Start();
    one.Win(10);
    one.Synchronize();
    EXPECT_EQ(one.Coins(), 111);
    one.Close();
}

TEST_F(Players, GameLeftOpenShowsProgressFromElsewhere) {
    for (Installation* const each : {&one, &two}) {
        each->Start();
        each->Synchronize();
        EXPECT_TRUE(each->LogIn("Odile"));
        each->Synchronize();
        each->Win(100);
        if (each == &two) each->Synchronize();
        each->Close();
    }
    one.Start();
    one.Save();
    Preferences elsewhere = one.OnDisk();
    elsewhere.SetWhole("played", 1);
    ASSERT_TRUE(elsewhere.Save());
    one.Synchronize();
    EXPECT_EQ(one.Coins(), 200);
    EXPECT_EQ(one.OnDisk().Whole("played"), 1);
    one.Win(1);
    one.Save();
    one.Synchronize();
    EXPECT_EQ(one.Coins(), 201);
    one.Close();
    two.Start();
    two.Synchronize();
    EXPECT_EQ(two.Coins(), 201);
    two.Close();
}

TEST_F(Players, CancelledSyncDoesNotBlockTheNext) {
    one.Start();
    one.Synchronize();
    EXPECT_TRUE(one.LogIn("Odile"));
    one.Synchronize();
    one.Win(5);
    {
        Fiber ended(one.Document().SyncUserSettingsAndWaitForFinish(), FiberBucket::Manual);
        for (int i = 0; i < 3; ++i) ended.Step();
    }
    one.Synchronize();
    EXPECT_FALSE(one.Document().AnyLocalChanges());
    one.Close();
}

TEST_F(Players, CanSwitchToAnotherSignIn) {
    using enum MigrateResult::StateEnum;
    Visit(two, "Taken", 9);
    one.Start();
    one.Synchronize();
    EXPECT_EQ(one.SwitchTo("apple", "Odile A."), NotLoggedInExternally);
    EXPECT_TRUE(one.LogIn("Odile"));
    const std::string user = UserOf(one);
    EXPECT_EQ(one.SwitchTo("google", "Odile"), AlreadyLoggedInToThisAccountType);
    EXPECT_EQ(one.SwitchTo("apple", ""), ExternalLoginFailed);
    EXPECT_EQ(one.SwitchTo("apple", "Odile A."), Success);
    EXPECT_EQ(UserOf(one), user);
    EXPECT_TRUE(one.Account().IsLoggedInToPlatform("apple"));
    EXPECT_EQ(one.SwitchTo("google", "Taken"), AlreadyLoggedInToThisAccountType);
    EXPECT_TRUE(one.Account().IsLoggedInToPlatform("apple"));
    EXPECT_EQ(UserOf(one), user);
    one.Close();
}

// It doesn't matter on which device the name was chosen, and whether the others had signed in
// before.
TEST_F(Players, HaveOneNameAndFaceOnAllTheirDevices) {
    for (Installation* const each : {&one, &two}) {
        each->Start();
        each->Synchronize();
        EXPECT_TRUE(each->LogIn("Odile"));
        each->Close();
    }
    const auto call = [](Installation& where, const char* name) {
        where.Start();
        const EnumeratorResult<bool> wasSet;
        where.Run(where.Account().SetProfileInformation(name, {}, wasSet));
        EXPECT_TRUE(wasSet) << name;
        where.Close();
    };
    const auto shown = [](Installation& where) {
        where.Start();
        const EnumeratorResult<Profile> profile;
        where.Run(where.Account().EnsureProfileExists(profile));
        where.Close();
        return profile.value.Name;
    };
    call(one, "Ada");
    EXPECT_EQ(shown(two), "Ada");
    call(two, "Bea");
    one.Start();
    one.Synchronize();
    one.Close();
    EXPECT_EQ(shown(one), "Bea");
    EXPECT_NE(town.Do("Print").find("profiles 1"), std::string::npos) << town.Do("Print");
}

TEST_F(Players, AreAsFarAsBeforeWhenTheySignInOnANewDevice) {
    for (Installation* const each : {&one, &two}) {
        each->Start();
        each->Synchronize();
        if (each == &one)
            each->Document().GetSettings<Progress>()->progress = 61;
        else
            town.Do("Answer", "/game/v1/user-settings/get 500 1");  // the document arrives late
        EXPECT_TRUE(each->LogIn("Odile"));
        each->Run(each->Account().EnsureProfileExists({}));
        each->Run(each->Document().SyncUserSettingsAndWaitForFinish());
        each->Frames(50);
        EXPECT_EQ(each->Document().GetSettings<Progress>()->progress, 61);
        each->Close();
    }
    one.Start();
    one.Synchronize();
    EXPECT_EQ(one.Reported().find("profileEdited"), std::string::npos) << "others see it already";
    one.Close();
}

TEST_F(Players, SeeHowFarTheirFriendsAre) {
    one.Start();
    one.Synchronize();
    EXPECT_TRUE(one.LogIn("Odile"));
    EXPECT_TRUE(one.Account().GetFriendsUsers().empty());
    one.Close();
    Visit(two, "Ada", 5);
    one.Start();
    one.Synchronize();
    const std::vector<CloudUser> friends = one.Account().GetFriendsUsers();
    ASSERT_EQ(friends.size(), 1u);
    EXPECT_EQ(friends[0].DisplayName, "Ada");
    EXPECT_EQ(friends[0].AuthSecret + friends[0].AccountType, "");
    one.Close();
    one.Start();
    town.Do("Answer", "/game/v1/user-settings/get-friends 500 1");
    one.Synchronize();
    EXPECT_EQ(one.Account().GetFriendsUsers().size(), 1u);
    EXPECT_TRUE(one.LogOut());
    EXPECT_TRUE(one.Account().GetFriendsUsers().empty());
    one.Close();
}

TEST_F(Players, KeepProgressWhenTheServiceLosesData) {
    one.Start();
    one.Synchronize();
    one.Win(100);
    EXPECT_TRUE(one.LogIn("Odile"));
    one.Synchronize();
    one.Win(600);
    UserSettingsDTO lost = one.Document().Get();  // as it was before the service lost data
    lost.Version += 5;
    lost.PrivateSettings = one.Document().GetPrivateSettings();
    one.Document().Set(lost);
    for (int i = 0; i < 2; ++i) one.Synchronize();
    EXPECT_EQ(one.Coins(), 700);
    EXPECT_EQ(one.Document().Get().Version, 2);
    one.Close();
}

TEST_F(Players, ARestoredBackupGoesToTheCloudAsAChange) {
    one.Start();
    one.Synchronize();
    one.Win(500);
    const SettingsTables backup = one.Document().UserSettingsToHashTable();
    EXPECT_TRUE(one.LogIn("Odile"));
    one.Synchronize();
    one.Win(-400);
    one.Synchronize();
    EXPECT_TRUE(one.Document().Restore(backup));
    one.Save();
    one.Kill();
    one.Start();
    one.Synchronize();
    EXPECT_EQ(one.Coins(), 500);
    one.Close();
    two.Start();
    two.Synchronize();
    EXPECT_TRUE(two.LogIn("Odile"));
    two.Synchronize();
    EXPECT_EQ(two.Coins(), 500);
    two.Close();
}
