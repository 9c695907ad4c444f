// Reveals show changes in the story's places, and leave nothing behind.
#include "foundation/files/file_system.h"
#include "game_run.h"
#include "story/reveals/people/CharacterCustomizationTransitionDatabase.h"

namespace {
const std::string nothing = "overlay off\ncopies 0\ncamera off\nfog off\npaused off\nleft -\n";

struct Reveals : GameTest {
    std::string Scene(const std::string& name, const std::string& records) const {
        const std::string path = folder / (name + ".json");
        EXPECT_TRUE(
            FileSystem::WriteAllBytes(path, "{ groups: [{ actions: [" + records + "] }] }"));
        return "Cutscene.Begin " + path;
    }
};
}  // namespace

TEST_F(Reveals, CommandUsesTheScenesEffect) {
    const std::pair<const char*, const char*> cases[] = {
        {"table table-oak PropWipeDissolve", "table table-oak PropWipe Dissolve"},
        {"table table-hatch", "table table-hatch none -"},
        {"walls paper-waves", "walls paper-waves PropWipe HorizontalMask"},
        {"seat-fabric fabric-gulls PropWipeFromSides",
         "seat-fabric fabric-gulls PropWipe FromSides"},
        {"WrennaHair wrenna-curls", "WrennaHair wrenna-curls HairStorm Dissolve"},
        {"WrennaTorso wrenna-smock Unravel", "WrennaTorso wrenna-smock Unravel VerticalMaskDown"},
        {"WrennaHair wrenna-bob Lost", "WrennaHair wrenna-bob none -"},
    };
    addCommands = [](Commands& table) {
        table.Add("NameLostEffect", "", [] {
            using Database = CharacterCustomizationTransitionDatabase;
            const auto* const known = Templates::Current().FindData<Database>(Database::path);
            const_cast<Database*>(known)->additionalStoryEffects.emplace_back("Lost");
        });
    };
    std::vector<std::string> commands{"NameLostEffect"};
    std::string expected;
    for (const auto& [command, told] : cases) {
        commands.insert(commands.end(), {std::string("Reveal.Play ") + command, "Reveal.Print"});
        expected += std::string(told) + "\n" + nothing;
    }
    EXPECT_EQ(RunCommands(commands), expected);
    EXPECT_EQ(Refusals({"Reveal.Play sofa sofa-red", "Reveal.Play table sofa-red",
                        "Reveal.Play table table-oak Explosion"}),
              "There is no \"sofa\" to change here\n\"table\" has no variation \"sofa-red\"\n"
              "There is no effect \"Explosion\"\n");
}

// Whatever cuts a reveal short, the new look is shown and the place is free again.
TEST_F(Reveals, InterruptedRevealsKeepTheNewLook) {
    const std::string curls = Scene("curls", R"(
        { _type_: "PlaceCharacter", characterId: "Wrenna" },
        { _type_: "ChangeCustomization", customizableId: "WrennaHair", variationId: "wrenna-curls", at: true })");
    const std::string whirl = Scene("whirl", R"(
        { _type_: "PlaceCharacter", characterId: "Wrenna" },
        { _type_: "CharacterRevealFXActionData", characterId: "Wrenna" })");
    const std::string cover = Scene("cover", R"(
        { _type_: "PlaceCharacter", characterId: "Wrenna" },
        { _type_: "SetRevealLoc", locationId: "Workroom", resetProps: true }, { _type_: "EnableRCam" },
        { _type_: "AddRevealCharacterActionData", characterId: "Wrenna" },
        { _type_: "ShowRevOverlay", animate: 5 }, { _type_: "WaitAction", duration: 9 })");
    const std::string dream =
        Scene("dream",
              R"({ _type_: "DreamTransitionActionData" }, { _type_: "WaitAction", duration: 9 })");
    const auto told = RunCases({
        {curls, "Wait 0.5", "Reveal.Print", "Restart", "Reveal.Print", "Customization.Print"},
        {whirl, "Wait 1", "Reveal.Print", "Cutscene.Skip", "Reveal.Print"},
        {"Customization.Set table table-oak", cover, "Wait 1", "Reveal.Print", "Cutscene.Skip",
         "Reveal.Print", "Props.Print"},
        {dream, "Wait 1.5", "Cutscene.Skip", "View.Stack", "Reveal.Print"},
    });
    const auto after = [](const std::string& during) { return during + nothing; };
    EXPECT_TRUE(told[0].starts_with(
        after("overlay on\ncopies 1\ncamera on\nfog off\npaused off\nleft -\n")))
        << told[0];
    EXPECT_NE(told[0].find("WrennaHair wrenna-curls"), std::string::npos);
    EXPECT_EQ(told[1], after("overlay off\ncopies 0\ncamera off\nfog on\npaused off\nleft -\n"));
    EXPECT_TRUE(told[2].starts_with(
        after("overlay on\ncopies 1\ncamera on\nfog off\npaused off\nleft -\n")))
        << told[2];
    EXPECT_NE(told[2].find("prop table table-oak"), std::string::npos) << told[2];
    EXPECT_EQ(told[3], "MainView\n" + nothing);
}

// With pictures, because without them there is nothing to wipe away.
TEST_F(Reveals, AreDoneByHand) {
    const std::string sweep = Scene("sweep", R"(
        { _type_: "InteractiveChangeCustomization", cId: "floor", var: "floor-swept", it: "InteractiveCustomizationPaint" },
        { _type_: "WaitAction", duration: 1 })");
    EXPECT_EQ(RunCommands({"Reveal.Play floor floor-swept Paint", "Reveal.Print"}),
              "floor floor-swept none -\n" + nothing);
    EXPECT_EQ(Refusals({"Reveal.Follow"}), "There is nothing to change by hand\n");

    options.headless = false;
    options.pictureFile = folder / "end.png";
    options.width = 270;  // small, so that drawing is fast
    options.height = 480;
    const std::string open = "overlay off\ncopies 0\ncamera off\nfog off\npaused on\nleft 100\n";
    const std::string dusty = "Customization.Set floor floor-dusty";
    const auto told = RunCases({
        {dusty, "Reveal.Play floor floor-swept Paint", "Reveal.Print", "Reveal.Follow",
         "Reveal.Print", "Props.Print"},
        {dusty, "Reveal.Play floor floor-swept Paint", "Restart", "Reveal.Print", "Props.Print"},
        {dusty, sweep, "Reveal.Print", "Cutscene.Skip", "Reveal.Print", "Props.Print"},
        {dusty, "Reveal.Play floor floor-swept Peel", "Reveal.Follow", "Reveal.Print",
         "Props.Print"},
        {dusty, "Reveal.Play floor floor-swept TapToPlace", "Reveal.Follow", "Reveal.Print",
         "Props.Print"},
    });
    EXPECT_TRUE(told[0].starts_with("floor floor-swept Paint -\n" + open + nothing)) << told[0];
    EXPECT_TRUE(told[1].starts_with("floor floor-swept Paint -\n" + nothing)) << told[1];
    EXPECT_TRUE(told[2].starts_with(open + nothing)) << told[2];
    EXPECT_TRUE(told[3].starts_with("floor floor-swept Peel -\n" + nothing)) << told[3];
    EXPECT_TRUE(told[4].starts_with("floor floor-swept TapToPlace -\n" + nothing)) << told[4];
    for (const std::string& one : told)
        EXPECT_NE(one.find("prop floor floor-swept"), one.npos) << one;
}

TEST_F(Reveals, RepeatedRevealsLeakNothing) {
    std::vector<std::string> commands;
    const auto playSome = [&commands](int times) {
        for (int i = 0; i < times; ++i)
            for (const char* const look :
                 {"WrennaHair wrenna-curls", "walls paper-waves", "WrennaHair wrenna-bob",
                  "table table-oak PropWipe", "walls paper-stars", "table table-hatch PropWipe"})
                commands.push_back(std::string("Reveal.Play ") + look);
        commands.insert(commands.end(), {"Wait 3", "Count"});
    };
    std::vector<std::pair<int, std::string>> counts;
    addCommands = [&counts](Commands& table) {
        table.Add("Count", "", [&counts] {
            counts.emplace_back(CountNodes(NodeTree::Current().Root()), StartedFibers());
        });
    };
    playSome(1);
    playSome(3);
    RunCommands(commands);
    ASSERT_EQ(counts.size(), 2u);
    EXPECT_EQ(counts[0], counts[1]);
}

// Two cameras show the place with different looks in each frame. Each look must only be created
// once.
TEST_F(Reveals, AWipeMakesEachLookOnce) {
    std::vector<std::uint64_t> numbers;
    addCommands = [&numbers](Commands& table) {
        table.Add("Number", "", [&numbers] { numbers.push_back(Node().Number()); });
    };
    RunCommands({"Number", "Reveal.Play table table-oak PropWipe", "Number"});
    ASSERT_EQ(numbers.size(), 2u);
    EXPECT_LT(numbers[1] - numbers[0], 300u);
}
