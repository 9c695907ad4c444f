// Screens of the older toolkit, between the game's own.
#include "game_run.h"
#include "ui/toolkit/views/UIView.h"

TEST_F(GameTest, ScreensOfTheToolkitAnswerLikeAllOthers) {
    const auto told = RunCases(
        {{"Toolkit.Show Gallery/ToolkitForm", "Input.Press Email", "Input.Type ada",
          "Input.Key Return", "View.Texts Error", "Input.Press Email", "Input.Type @b.c",
          "Input.Key Return", "Input.Press Name", "Input.Type Ada", "Input.Key Return"},
         {"Toolkit.Show Gallery/ToolkitList", "Input.Press Climb", "Toolkit.Lists",
          "Input.Press 30", "View.Texts Picked", "Input.Key Escape", "View.Stack"},
         // One above the other: only the top one answers, and the back key closes one at a time.
         {"View.Show Gallery/Page", "Toolkit.Show Gallery/ToolkitForm",
          "Toolkit.Show Gallery/ToolkitList", "Input.Press Close", "Input.Key Escape",
          "View.Stack"},
         // The back key ends the typing first.
         {"Toolkit.Show Gallery/ToolkitForm", "Input.Press Name",
          "Input.Type MoreThanTwentyLettersLong", "Input.Key Escape", "View.Texts Name",
          "Input.Key Escape"},
         // A list that is pulled past its end is back in place before the next command.
         {"Toolkit.Show Gallery/ToolkitList", "Input.Drag People 0 -700", "Toolkit.Lists"},
         {"Toolkit.Show Gallery/ToolkitMore", "Input.Press Hold", "View.Texts Counted",
          "Input.Press Next", "View.Stack"},
         {"Toolkit.Show Gallery/ToolkitMore", "Input.Press Wobbling", "Input.Drag Picker -300 0",
          "View.Texts Chosen", "Input.Press Write", "Input.Type Knots", "Input.Key Return",
          "View.Texts Counted", "Input.Press Close", "View.Stack"},
         {R"(Toolkit.Try 300 90 { UIElement: { size: "200 90" }, )"
          R"(UISprite: { atlas: "Gallery/Ruler", spriteName: "plain" }, )"
          R"(children: { Seal: { UIElement: { size: "40 40", autoSizing: 8 } } } })",
          "Toolkit.Tint . #FF0000", "Toolkit.Try 0 0 { AutoDestroy: {} }"},
         // The toolkit also has screens for signing in, which can replace the game's own.
         {"Account.Views default", "Account.Offer apple", "Input.Press Settings",
          "Input.Press SignIn", "Input.Press Understood", "Input.Press Info",
          "Input.Press Understood", "Input.Press google", "View.Texts Message", "Input.Press GoOn",
          "View.Stack", "Input.Press Settings", "Input.Press SignOut", "Input.Press google",
          "View.Texts Message", "Input.Press GoOn", "View.Stack"},
         // Unfinished text from an input method is shown in its field, and stays there.
         {"Toolkit.Show Gallery/ToolkitForm", "Input.Press Email", "Input.Compose 猫",
          "View.Texts Keyboard", "Input.Press Name", "View.Texts Email"}});
    EXPECT_NE(told[0].find("Your name cannot be empty 'ada' Is not a valid email address"),
              std::string::npos)
        << told[0];
    EXPECT_NE(told[0].find("result Ada ada@b.c\n"), std::string::npos) << told[0];
    EXPECT_NE(told[1].find("list People -400 -32440 800 32990 10 300\n"), std::string::npos)
        << told[1];
    EXPECT_NE(told[1].find("Picked: 30\nresult 0\nMainView\n"), std::string::npos) << told[1];
    EXPECT_EQ(told[2], "result 0\nresult 0\nPage\nMainView\n");
    EXPECT_NE(told[3].find("Typed: MoreThanTwentyLetter\nresult 0\n"), std::string::npos)
        << told[3];
    EXPECT_NE(told[4].find("list People -400 -32440 "), std::string::npos) << told[4];
    EXPECT_NE(told[5].find("Counted: 1\n"), std::string::npos) << told[5];
    EXPECT_NE(told[5].find("ToolkitList\nToolkitMore\nMainView\n"), std::string::npos) << told[5];
    EXPECT_NE(told[6].find("Chosen: 3\n"), std::string::npos) << told[6];
    EXPECT_NE(told[6].find("Counted: Knots\nresult 0\nMainView\n"), std::string::npos) << told[6];
    EXPECT_NE(told[7].find("element Seal 50 0 40 40\n"), std::string::npos);
    EXPECT_NE(told[7].find(" #FF0000FF\ntriangle . 0 1 2\n"), std::string::npos) << told[7];

    for (const char* const seen : {"You are signed in to google.\nMainView\n",
                                   "You are signed out.\nSettingsView\nMainView\n"})
        EXPECT_NE(told[8].find(seen), std::string::npos) << told[8];

    EXPECT_NE(told[9].find("Typed: <color=lagoon>猫"), std::string::npos) << told[9];
    EXPECT_NE(told[9].find("Typed: 猫\n"), std::string::npos) << told[9];

    const std::string refused =
        Refusals({"Toolkit.Tint . #FF0000", "Toolkit.Try 0 0 { UILabel: { txt: 1 } }",
                  "Toolkit.Show Nothing/Here", "Toolkit.Show ui/Button", "Account.Views nobody",
                  "Toolkit.Show Gallery/ToolkitForm", "Toolkit.Show Gallery/ToolkitList",
                  "Input.Press Email"});
    for (const char* const why :
         {"There is no template \"Nothing/Here\"", "\"ui/Button\" isn't a toolkit view",
          "The views must be default or own, not \"nobody\"", "There is no tree yet", "txt",
          "\"Email\" takes no touches now"})
        EXPECT_NE(refused.find(why), refused.npos) << refused;
}

// In one of these frames, the screen has left the stack, but not yet the tree.
TEST_F(GameTest, ToolkitScreenCanCloseDuringARestart) {
    addCommands = [](Commands& commands) {
        commands.Add("CloseAndRestart", "", {{"frames"}}, [&commands](int frames) -> Routine {
            NodeTree::Current().Root().FindBelow<UIView>()->Close(0);
            for (int i = 0; i < frames; ++i) co_yield NextStep;
            std::ignore = commands.Run("Restart");
        });
    };
    std::vector<std::string> script;
    for (const char* const frames : {"1", "2", "3", "4", "5"})
        script.insert(script.end(), {"Toolkit.Show Gallery/ToolkitList", "View.Show Gallery/Page",
                                     std::string("CloseAndRestart ") + frames});
    script.emplace_back("View.Stack");
    const std::string told = RunCommands(script);
    EXPECT_TRUE(told.ends_with("\nMainView\n")) << told;
}
