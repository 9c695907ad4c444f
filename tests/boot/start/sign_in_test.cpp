// The player's way to an account and back.
#include "boot/loading/BootView.h"
#include "engine/files/preferences.h"
#include "engine/images/bitmap.h"
#include "foundation/files/file_system.h"
#include "foundation/records/json_serializer.h"
#include "foundation/time/clock.h"
#include "game_run.h"
#include "press_anything.h"
#include "shared_service.h"

namespace {
// The rest of the last line that begins like this.
std::string Last(const std::string& told, std::string_view start) {
    std::string found = "?";
    for (const std::string_view line : Split(told, '\n'))
        if (line.starts_with(start)) found = line.substr(start.size());
    return found;
}
constexpr const char* wasDone = " was carried out";  // follows the command

std::string NameOfUser(const std::string& told) {
    const std::string user = Last(told, "user ");
    return user.substr(user.rfind(' ') + 1);
}
}  // namespace

TEST_F(GameTest, SignsInAndOutThroughItsScreens) {
    std::string told = RunCommands({"Inventory.Give Coin 500", "Account.SignIn Odile", "Look",
                                    "Account.Print", "Player.Print"});
    EXPECT_EQ(NameOfUser(told), "Odile") << told;
    EXPECT_EQ(Last(told, "copy "), "1") << told;
    EXPECT_EQ(Last(told, "Coin: "), "500");

    options.facts = {{"clockAhead", "432000"}};
    EXPECT_EQ(NameOfUser(RunCommands({"Cloud.Synchronize", "Account.Print"})), "Odile")
        << "the player must still be signed in after 5 days";
    const std::string old = "Placement.Run IncompatibleVersionPlacement";
    told = RunCommands({"Service.Require 9.0", "Inventory.Give star 1", "Cloud.Synchronize", old,
                        "View.Texts Message", "Input.Press Update", old, "View.Stack",
                        "Service.Require"});
    EXPECT_TRUE(told.contains("needs version 9.0 of the game. This is version 1.0")) << told;
    EXPECT_TRUE(told.contains("\nMainView\n")) << "the message must only appear once: " << told;
    EXPECT_EQ(
        NameOfUser(RunCommands({"Service.Withdraw Odile", "Cloud.Synchronize", "Account.Print"})),
        "-")
        << "the consent was taken back";
    const std::pair<std::string, const char*> cases[] = {
        {"Account.SignOut", "Nobody is signed in"},
        {"Account.SignIn nobody", "Nobody has signed in"},
        {"Account.SignIn Odile", wasDone},
        {"Account.SignIn Ben", "Somebody is signed in already"},
        {"Account.Switch google", "The player has an account of this type already"},
        {"Account.Switch apple", "The player didn't sign in there"},
        {"Account.Offer apple", wasDone},
        {"Service.Answer /users/v4/create-or-update 500 1", wasDone},
        {"Account.Switch apple", "The service refused the account, or can't be reached"},
        {"Account.Switch apple", wasDone},
        {"Account.Switch google", wasDone},
        {"Account.SignOut", wasDone},
        {"Account.Way direct", wasDone},
        {"Service.Answer /signin/token 500 1", wasDone},
        {"Account.SignIn Odile", "Nobody has signed in"},
        {"Account.SignIn Odile", wasDone},
        {"Account.SignOut", wasDone},
        {"Account.Way none", wasDone},
        {"Account.SignIn Ben", "Nobody has signed in"},
    };
    std::vector<std::string> commands;
    std::string expected;
    for (const auto& [command, why] : cases) {
        commands.push_back(command);
        expected += (why == wasDone ? "\"" + command + "\"" : "") + why + "\n";
    }
    told = Refusals(commands);
    EXPECT_TRUE(told.starts_with(expected)) << told;
    told = Refusals(
        {"Account.SignIn Odile", "Service.Answer /users/v2/delete 500 1", "Account.Delete"});
    EXPECT_NE(told.find("your account will be deleted as soon as"), told.npos) << told;
    told = RunCommands({"Account.SignIn Odile", "Account.Delete", "Account.Print", "Service.Print",
                        "Player.Print"});
    EXPECT_EQ(NameOfUser(told), "-");
    EXPECT_EQ(Last(told, "users "), "0");
    EXPECT_EQ(Last(told, "Coin: "), "500");
}

// On two devices, with crash reports and events that are waiting to be sent.
TEST_F(GameTest, DeletingTheAccountDeletesAllPersonalData) {
    const SharedService shared(folder);
    options.service = shared.address;
    const std::string crash = "CrashReporting.[Vellum_Script_Crash]ForceCrashScriptNullReference";
    const std::string picture = folder / "Mine.png";
    ASSERT_TRUE(FileSystem::WriteAllBytes(picture, WritePng(Bitmap(8, 8, 0xFF3020A0))));
    RunCommands({"Support.Write Walrus one", "Account.SignIn Walrusina", "Player.Name Walrusette",
                 "Account.SignOut", "Player.Name Walrusello", "Account.SignIn Walrusina"});
    RunCommands({"Support.Write Walrus two", "Support.Picture " + picture, "Wait 1", crash}, 1);
    options.dataFolder = folder / "other";
    RunCommands({"Player.Name Walrusine", "Account.SignIn Walrusina take"});
    RunCommands({"Support.Write Walrus three", "Service.Answer /crash-attachments 500 1", crash},
                1);
    std::filesystem::remove(picture);

    const auto left = [this] {
        std::string files;
        for (const std::string& file :
             FileSystem::EnumerateFiles(folder.path, "*", FileSystem::PathMode::FullPath,
                                        FileSystem::SearchOption::AllDirectories)) {
            const std::string bytes = FileSystem::ReadAllBytes(file).value_or("");
            if (bytes.contains("Walrus") || bytes.starts_with("\x89PNG")) files += file + "\n";
        }
        for (const char* const player : {"data", "other"})  // preferences are packed
            if (JsonSerializer::Encode(
                    Preferences::Open(folder / player + "/preferences").value().All())
                    .contains("Walrus"))
                files += player;
        return files;
    };
    for (const char* const place : {"/CrashAttachments/", ".rawevents", ".png", "dataother"})
        EXPECT_TRUE(left().contains(place)) << place;
    options.dataFolder = folder / "data";
    RunCommands({"Account.Delete"});
    options.dataFolder = folder / "other";
    RunCommands({"Cloud.Synchronize"});
    EXPECT_EQ(left(), "");
}

TEST_F(GameTest, SigningInKeepsOrReplacesLocalProgress) {
    const SharedService shared(folder);
    options.service = shared.address;
    RunCommands({"Inventory.Give Coin 500", "Account.SignIn Odile"});
    options.dataFolder = folder / "other";
    const std::vector<std::string> look = {"Account.Print", "Player.Print"};
    const auto after = [&](std::vector<std::string> commands) {
        commands.insert(commands.end(), look.begin(), look.end());
        const std::string told = RunCommands(std::move(commands));
        return NameOfUser(told) + " " + Last(told, "Coin: ");
    };
    EXPECT_EQ(after({"Inventory.Give Coin 7", "Account.SignIn Ben", "Account.SignOut"}), "- 7");
    // If the player keeps the local progress, the toolkit's screens don't show them as signed in.
    const std::string told =
        RunCommands({"Account.SignIn Odile", "Account.Views default", "Input.Press Settings",
                     "Input.Press SignIn", "Input.Press google", "Cloud.Synchronize",
                     "Input.Press ShowDiff", "Input.Press Close", "View.Stack", "Player.Print"});
    EXPECT_TRUE(told.starts_with("SettingsView\nMainView\n")) << told;
    EXPECT_EQ(Last(told, "Coin: "), "7");
    EXPECT_EQ(after({"Account.SignIn Odile take"}), "? ?")
        << "the game must end before it prints anything";
    EXPECT_EQ(after({}), "Odile 500");

    options.dataFolder = folder / "new";
    EXPECT_EQ(after({"Service.Slow 3", "Account.SignIn Odile", "Service.Slow 0"}), "Odile 500")
        << "the game restarts when everything has arrived";

    options.dataFolder = folder / "slow";
    const std::string covered = RunCommands(
        {"Service.Slow 2", "Input.Press Settings", "Input.Press SignIn", "Input.Press Understood",
         "Input.Press google", "Input.Key Escape", "Wait 0.5", "View.Stack"});
    EXPECT_TRUE(covered.starts_with("SpinnerView\n"))
        << "until then, the player mustn't start a level, because the restart would end it: "
        << covered;
}

TEST_F(GameTest, RandomPressesLoseNoProgress) {
    addCommands = [](Commands& commands) {
        commands.Add("PressAnything", "", {{"times"}}, [&commands](int times) {
            return PressAnything(
                &commands, times,
                {{"Settings", "SignIn", "SignOut", "Account", "google", "Info", "Close", "GoOn",
                  "Delete", "Understood"},
                 {"Service.Withdraw Ada", "Account.Views default", "Account.Views own"}});
        });
    };
    const std::string pressed =
        RunCommands({"Inventory.Give Coin 123", "Account.SignIn Ada", "PressAnything 250"});
    EXPECT_FALSE(HasFailure()) << pressed;
    const std::string told = RunCommands({"Cloud.Synchronize", "Account.Print", "Player.Print"});
    EXPECT_EQ(Last(told, "Coin: "), "123") << told;
    EXPECT_TRUE(NameOfUser(told) == "-" || NameOfUser(told) == "Ada") << told;
}

TEST_F(GameTest, SigningInFailsQuicklyWithoutAService) {
    options.service = "none";
    options.frames = 400;  // 7 seconds, most of them for screens that come and go
    options.step = 1.0 / 60;
    EXPECT_NE(RunCommands({"Account.SignIn Odile"}, 1).find("Nobody has signed in"),
              std::string::npos);
}

TEST_F(GameTest, BootScreenCanRestart) {
    options.frames = 120;
    Host host({"Test", "test", "1.0", 1}, options);
    ConstantsProvider known = ConstantsFor(host);
    Game game(host, known);
    game.Start();
    Ref<BootView> first;
    bool isNew = false;
    const Connection frames = host.FrameEnded.Connect([&] {
        auto* const view = NodeTree::Current().Root().FindBelow<BootView>();
        if (frameClock.frame == 60) {
            first = view;
            std::ignore = host.GetCommands().Run("Restart");
        }
        if (frameClock.frame == 119) isNew = view && !first;
    });
    EXPECT_EQ(host.Run(), 0);
    EXPECT_TRUE(isNew);
}
