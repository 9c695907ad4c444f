// The player's way to an account and back.
#include "boot/loading/BootView.h"
#include "foundation/time/clock.h"
#include "game_run.h"

namespace {
// The end of the line that begins so; of several the last one.
std::string Last(const std::string& told, std::string_view start) {
    std::string found = "?";
    for (const std::string_view line : Split(told, '\n'))
        if (line.starts_with(start)) found = line.substr(start.size());
    return found;
}
std::string NameOfUser(const std::string& told) {
    const std::string user = Last(told, "user ");
    return user.substr(user.rfind(' ') + 1);
}
}  // namespace

TEST_F(GameTest, SignsInAndOutThroughItsScreens) {
    std::string told = Tell({"Inventory.Give Coin 500", "Account.SignIn Odile", "Look",
                             "Account.Print", "Player.Print"});
    EXPECT_EQ(NameOfUser(told), "Odile") << told;
    EXPECT_EQ(Last(told, "copy "), "1") << told;
    EXPECT_EQ(Last(told, "Coin: "), "500");

    options.facts = {{"clockAhead", "432000"}};
    EXPECT_EQ(NameOfUser(Tell({"Cloud.Synchronize", "Account.Print"})), "Odile") << "5 days later";
    EXPECT_EQ(NameOfUser(Tell({"Service.Withdraw Odile", "Cloud.Synchronize", "Account.Print"})),
              "-")
        << "the consent was taken back";
    told = Refusals({"Account.SignOut", "Account.SignIn nobody", "Account.SignIn Odile",
                     "Account.SignIn Ben", "Account.SignOut", "Account.Way none",
                     "Account.SignIn Ben"});
    const char* const refusals[] = {"Nobody is signed in",        "Nobody has signed in",
                                    "\"Account.SignIn Odile\" was", "Somebody is signed in already",
                                    "\"Account.SignOut\" was"};
    for (const char* const refusal : refusals)
        EXPECT_NE(told.find(refusal), told.npos) << refusal << "\n" << told;
    told = Tell({"Account.SignIn Odile", "Account.Delete", "Account.Print", "Service.Print",
                 "Player.Print"});
    EXPECT_EQ(NameOfUser(told), "-");
    EXPECT_EQ(Last(told, "users "), "0");
    EXPECT_EQ(Last(told, "Coin: "), "500");
}

TEST_F(GameTest, NobodyWaitsLongForAServiceThatIsntThere) {
    options.service = "none";
    options.frames = 400;  // 7 seconds, most of them for screens that come and go
    options.step = 1.0 / 60;
    EXPECT_NE(Tell({"Account.SignIn Odile"}, 1).find("Nobody has signed in"), std::string::npos);
}

// A player may sign in before they begin.
TEST_F(GameTest, TheFirstScreenBeginsAnewToo) {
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
            std::ignore = host.CommandTable().Run("Restart");
        }
        if (frameClock.frame == 119) isNew = view && !first;
    });
    EXPECT_EQ(host.Run(), 0);
    EXPECT_TRUE(isNew);
}
