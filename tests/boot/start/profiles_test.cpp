// Players' profiles, and the lives that others send them.
#include "game_run.h"
#include "shared_service.h"

namespace {
// The lines that begin with these words.
std::string LinesOf(const std::string& told, std::initializer_list<std::string_view> words) {
    std::string lines;
    for (const std::string_view line : Split(told, '\n'))
        for (const std::string_view word : words)
            if (line.starts_with(word)) lines += std::string(line) + "; ";
    return lines;
}
}  // namespace

TEST_F(GameTest, PlayersChooseTheirNameAndTheirFace) {
    const std::string open = "Input.Press Settings", edit = "Input.Press EditProfile",
                      confirm = "Input.Press Confirm";
    const auto told = RunCases({
        {"Service.Away on", "Player.Create", "Input.Press Close", "View.Texts", "Input.Press First",
         "Service.Away off", open, "Input.Press CreateProfile", "Input.Press Name",
         "Input.Type \"Your name\"", confirm, "View.Texts", "Input.Press First"},
        {open, "Input.Press CreateProfile", "Input.Press sailor", confirm, "Player.Print"},
        // The back key first ends the typing, then closes the view. The picture stays.
        {open, edit, "Input.Press baker", "Input.Press Name", "Input.Type ë", "Input.Key Escape",
         "Input.Key Escape", "Player.Print", edit, "Input.Press Name", "Input.Type ë",
         "Input.Press baker", confirm, "Player.Print"},
        {open, edit, "Input.Press sailor", "Service.Away on", confirm, "View.Texts",
         "Input.Press First", "Player.Print", "Service.Away off"},
        {open, "Service.Away on", edit, "View.Texts", "Service.Away off"},
        {"Player.Name Ida", open, edit, "Input.Press Name", "Input.Key Backspace",
         "Refused " + confirm, "Input.Press Name", "Input.Type \"🧵 🧵\"", "Refused " + confirm,
         "Player.Print"},
        // Two Chinese characters are long enough for a name.
        {"Player.Name Bo", open, edit, "Input.Press Name", "Input.Key Backspace",
         "Input.Key Backspace", "Input.Type 李明", confirm, "Player.Print"},
    });
    const auto seen = [&](int number) {
        return LinesOf(told[std::size_t(number)], {"name", "face"});
    };
    EXPECT_NE(told[0].find("weren't saved"), told[0].npos) << told[0];
    EXPECT_EQ(seen(1), "name Wrenna; face sailor; ");
    EXPECT_EQ(seen(2), "name Wrenna; face sailor; name Wrennaë; face baker; ");
    EXPECT_EQ(seen(3), "name Wrennaë; face baker; ");
    EXPECT_NE(told[3].find("weren't saved"), told[3].npos) << told[3];
    EXPECT_NE(told[4].find("connected to the internet"), told[4].npos) << told[4];
    EXPECT_EQ(seen(5), "name Ida; face baker; ");
    EXPECT_EQ(seen(6), "name 李明; face baker; ");
    EXPECT_NE(told[5].find("\"Confirm\" takes no touches now"), told[5].npos) << told[5];
    EXPECT_NE(told[0].find("choose a profile name"), told[0].npos) << told[0];
}

TEST_F(GameTest, FriendsSendLives) {
    const std::string told =
        RunCommands({"Player.Create", "Service.SendLife 2", "Lives.Use", "Cloud.Synchronize",
                     "Inbox.Print", "Service.Answer /profile/v1/inbox/useItem lost 1", "Inbox.Use",
                     "Lives.Print", "Cloud.Synchronize", "Inbox.Print", "Service.Print"});
    EXPECT_EQ(LinesOf(told, {"lives "}), "lives 5; lives used 1; ") << told;
    std::size_t sent = 0;
    for (const std::string_view line : Split(told, '\n')) sent += line.find(" life ") != line.npos;
    EXPECT_EQ(sent, 3u) << "the inbox must list two lives, and later one: " << told;
}

TEST_F(GameTest, ProfileIsTheSameOnAllDevices) {
    const SharedService shared(folder);
    options.service = shared.address;
    constants.GOOGLE_OPENID = "service:/signin";
    const auto play = [&](const char* machine, std::vector<std::string> commands) {
        options.dataFolder = folder / machine;
        return LinesOf(RunCommands(std::move(commands)), {"name", "lives ", "The inbox"});
    };
    // The window proposes the name and the face of the account.
    play("one", {"Account.SignIn Odile", "Input.Press Settings", "Input.Press CreateProfile",
                 "Input.Press Confirm", "Service.SendLife"});
    EXPECT_EQ(play("two", {"Account.SignIn Odile", "Player.Print", "Player.Name Ottilie",
                           "Cloud.Synchronize"}),
              "name Odile; ");
    // Both devices use the same life before either knows of the other.
    EXPECT_EQ(
        play("one", {"Levels.Play", "Levels.Win", "Input.Press GoHome", "Player.Print", "Lives.Use",
                     "Service.Answer /profile/v1/inbox/useItem 500 1", "Inbox.Use", "Lives.Print"}),
        "name Ottilie; lives 5; ");
    // At the end, the player signs out. The next player on this device doesn't get what was sent to
    // them.
    EXPECT_EQ(play("two", {"Cloud.Synchronize", "Lives.Use", "Inbox.Use", "Lives.Print",
                           "Service.SendLife", "Cloud.Synchronize", "Account.SignOut",
                           "Refused Inbox.Use"}),
              "lives 5; The inbox is empty; ");
    EXPECT_EQ(play("one", {"Cloud.Synchronize", "Lives.Print", "Service.Print"}),
              "lives 5; lives used 1; ");
}

// A new account takes over the name that the player has on this device.
TEST_F(GameTest, SigningOutBringsBackTheNameFromBefore) {
    const std::string told = RunCommands(
        {"Player.Name Ada", "Account.SignIn Odile", "Account.SignOut", "Player.Name Ben",
         "Account.SignIn Odile", "Player.Print", "Account.SignOut", "Player.Print",
         "Account.SignIn Cleo", "Player.Print", "Account.SignOut", "Player.Print"});
    EXPECT_EQ(LinesOf(told, {"name"}), "name Ada; name Ben; name Ben; ") << told;
}

TEST_F(GameTest, RejectsInvalidNamesAndMissingPresents) {
    const std::pair<std::string, std::string> cases[] = {
        {"Inbox.Use", "The inbox is empty"},
        {"Service.SendLife", "The player has no profile yet"},
        {"Player.Name B", "The service refused the name"},
        {"Player.Name " + std::string(10'000, 'o'), "The service refused the name"},
        {"Player.Name \"a\nb\"", "The service refused the name"},
        {"Player.Name \u3164\u3164\u3164", "The service refused the name"},
        {"Player.Name Bo", "\"Player.Name Bo\" was carried out"},
        {"Service.Rename " + std::string(21, 'o'), "A name can have at most 20 letters"},
        {"Service.Rename \"\u3000 \u3000\"", "A name must have at least 2 letters"},
        {"Service.SendLife", "\"Service.SendLife\" was carried out"},
        {"Cloud.Synchronize", "\"Cloud.Synchronize\" was carried out"},
        {"Inbox.Use", "The player already has all lives"},
        {"Inbox.Use moth", "The inbox has no \"moth\""},
    };
    std::vector<std::string> commands;
    for (const auto& [command, why] : cases) commands.push_back(command);
    const std::string refused = Refusals(commands);
    std::size_t at = 0;
    for (const auto& [command, why] : cases) {
        at = refused.find(why, at);
        ASSERT_NE(at, refused.npos) << why << refused;
    }
}
