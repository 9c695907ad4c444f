#include "engine/files/disk.h"
#include "foundation/files/file_system.h"
#include "game_run.h"

#include <algorithm>

namespace {
struct ScenesTest : GameTest {
    // The people who are there after a scene.
    const std::string home =
        "scene none\nperson Wrenna 0.37 -0.70 200\nperson Button -0.80 -0.75 165\n";

    int TimesHome(const std::string& told) const {
        int times = 0;
        for (std::size_t at = told.find(home); at != told.npos; at = told.find(home, at + 1))
            ++times;
        return times;
    }

    std::string File(const char* name, const std::string& text) {
        const std::string path = folder / name;
        EXPECT_TRUE(FileSystem::WriteAllBytes(path, text));
        return path;
    }
};
}  // namespace

TEST_F(ScenesTest, CommandsWaitForTheNextDialogLine) {
    const std::string scene = File("talk.json", R"({ groups: [{ actions: [
        { _type_: "PlaceCharacter", characterId: "Hobbe", position: { x: 1 }, rotation: { heading: -90 } },
        { _type_: "WaitAction", duration: 2 },
        { _type_: "dialog", m: "Cake… is cargo.", sid: "Hobbe", t: "left" },
        { _type_: "dialog", m: "Somebody laughs" } ] }] })");
    RunCommands({"Customization.Set shutters shutters-open"});  // lets light into the room
    EXPECT_EQ(RunCommands({"Cutscene.Begin " + scene, "View.Texts", "Cutscene.Stage",
                           "Input.Press Continue", "View.Texts", "Input.Press Continue",
                           "Cutscene.Stage"}),
              "PlayCutsceneView/Safe/Skip/Button/Label: Skip\n"
              "DialogView/Safe/Strip/Speech: Cake… is cargo.\n"
              "DialogView/Safe/Strip/Tag/Label/Name: Hobbe\n"
              "DialogView/Safe/Strip/Tag/Label/Role: Captain\n"
              "scene " +
                  scene +
                  "\nperson Hobbe 1.00 0.00 270\n"
                  "light default\n"
                  "PlayCutsceneView/Safe/Skip/Button/Label: Skip\n"
                  "DialogView/Safe/Strip/Speech: Somebody laughs\n" +
                  home + "light default\n");
}

// Skips each scene at three different moments.
TEST_F(ScenesTest, SkippedScenesEndLikeWatchedOnes) {
    std::vector<std::string> commands;
    for (const char* const moment : {"Wait 0", "Wait 1.5", "Input.Press Continue"})
        for (const char* const scene :
             {"shutters", "floor", "machine", "coat", "door", "window", "trunk", "opening"})
            commands.insert(commands.end(), {std::string("Cutscene.Begin Wrenna/") + scene, moment,
                                             "Cutscene.Skip", "Cutscene.Stage"});
    const std::string told = RunCommands(commands);
    EXPECT_EQ(TimesHome(told), 24) << told;
}

TEST_F(ScenesTest, SkipsStopWhereThePlayerChooses) {
    using Choices = std::vector<std::string>;
    std::vector<std::string> commands{"Customization.Set shutters shutters-open"};
    for (const auto& [scene, choices] : std::vector<std::pair<std::string, Choices>>{
             {"table", {"table-hatch"}},
             {"curtains", {"curtains-sea", "paper-stars"}},
             {"hair", {"wrenna-bob", "wrenna-freckles"}},
             {"lamp", {"lamp-lens"}},
             {"shelves", {"shelves-crates"}},
             {"orders", {"order-book-cat"}},
             {"seat", {"seat-sofa"}},
             {"sign", {"sign-tall"}},
             {"awning", {"awning-red", "boards-mint"}},
             {"flowers", {"flowers-lavender"}},
             {"dress", {"dress-plum"}},
             {"outfit", {"wrenna-smock", "rosehip-lips", "seafoam-eyes"}}}) {
        commands.insert(commands.end(), {"Cutscene.Begin Wrenna/" + scene, "Cutscene.Skip"});
        if (scene == "orders")  // first shows its torn page
            commands.insert(commands.end(), {"Input.Press Close", "Cutscene.Skip"});
        for (const std::string& variation : choices)
            commands.insert(commands.end(),
                            {"Customization.Pick " + variation, "Input.Press Accept", "Wait 5"});
        commands.insert(commands.end(), {"Cutscene.Skip", "Cutscene.Stage"});
    }
    const std::string told = RunCommands(commands);
    EXPECT_EQ(TimesHome(told), 12) << told;
}

TEST_F(ScenesTest, RepeatedScenesLeaveNothingBehind) {
    std::vector<std::pair<int, std::string>> counts;
    addCommands = [&counts](Commands& commands) {
        commands.Add("Count", "", [&counts] {
            counts.emplace_back(CountNodes(NodeTree::Current().Root()), StartedFibers());
        });
    };
    std::vector<std::string> commands;
    for (int i = 0; i < 12; ++i)
        commands.insert(commands.end(),
                        {"Cutscene.Begin Wrenna/coat",
                         i % 2 ? "Input.Press Skip/Button" : "Cutscene.Skip", "Count"});
    RunCommands(commands);
    ASSERT_EQ(counts.size(), 12u);
    EXPECT_EQ(counts[11], counts[1]);
}

// After following a person, a thing returns to where the scene has placed it.
TEST_F(ScenesTest, ThingsAndTheCameraGoBackToTheirPlaces) {
    const std::string scene = File("parcel.json", R"({ groups: [{ actions: [
        { _type_: "PlaceCharacter", characterId: "Hobbe", position: { x: -0.6 } },
        { _type_: "PlacePrefab", prefabId: "Parcel", position: { x: 0.9 } },
        { _type_: "AddCameraLocation", locationId: "near", position: { y: 1, z: -3 } },
        { _type_: "PlaceCamera", locationId: "near" },
        { _type_: "CharacterCustomizationHighlightActionData", characterId: "Hobbe", enable: true },
        { _type_: "PlayEffect", EffectId: "dust", parallel: true },
        { _type_: "MoveableFollowCharacterBoneActionData", moveableID: "Parcel",
          characterId: "Hobbe", boneId: "hobbe_rig:code_Head_M", XPos: true },
        { _type_: "MoveableMoveActionData", mid: "Hobbe", pos: { x: 0.5 } },
        { _type_: "dialog", m: "It comes along" },
        { _type_: "MoveableStopFollowActionData", moveableID: "Parcel" },
        { _type_: "CharacterCustomizationHighlightActionData", characterId: "Hobbe" },
        { _type_: "StopEffects", EffectId: "dust" },
        { _type_: "ResetCamera", animate: true },
        { _type_: "MoveableMoveActionData", mid: "Hobbe", pos: { x: -0.6 } },
        { _type_: "dialog", m: "It stays" },
        { _type_: "PlaceMoveableAtCharacterBoneActionData", moveableID: "Parcel",
          characterId: "Hobbe", boneId: "hobbe_rig:code_Head_M", XPos: true },
        { _type_: "dialog", m: "It's here" } ] }] })");
    std::vector<std::string> commands{"Camera.Print", "Cutscene.Begin " + scene};
    for (int i = 0; i < 4; ++i)
        commands.insert(commands.end(), {"Cutscene.Stage", "Camera.Print", "Input.Press Continue"});
    commands.pop_back();
    const std::string told = RunCommands(commands);
    std::vector<float> things, cameras;  // how far to the right, and how near
    for (const std::string_view line : Split(told, '\n')) {
        if (line.starts_with("thing Parcel "))
            things.push_back(std::stof(std::string(line.substr(13))));
        if (line.starts_with("place "))
            cameras.push_back(std::stof(std::string(line.substr(line.rfind(' ')))));
    }
    EXPECT_EQ(cameras, (std::vector<float>{-5, -3, -5, -5, -5})) << told;
    const float expected[] = {0.5f, 0.5f, -0.6f, 0.9f};
    ASSERT_EQ(things.size(), std::size(expected)) << told;
    for (std::size_t i = 0; i < things.size(); ++i) EXPECT_NEAR(things[i], expected[i], 0.05f) << i;
}

TEST_F(ScenesTest, RefusedSceneCommandsSayWhy) {
    const std::string broken = File("broken.json", "{ groups: [\n{ actions: } ] }");
    const std::pair<std::vector<std::string>, const char*> refused[] = {
        {{"Cutscene.Begin Wrenna/moon"}, "Wrenna/moon"},
        {{"Cutscene.Begin " + broken}, "broken.json"},
        {{"View.Stack", "Cutscene.Skip"}, "no scene to skip"},
        {{"Cutscene.Begin Wrenna/table", "Cutscene.Skip", "Cutscene.Skip"}, "needs an answer"},
        {{"Cutscene.Begin Wrenna/coat", "Cutscene.Begin Wrenna/door"},
         "Another scene is still playing\n"},
        {{"Cutscene.Begin Wrenna/home"}, "never ends"},
        {{"Levels.Play", "Cutscene.Begin Wrenna/coat"}, "on the main screen"},
        {{"Cutscene.Begin Brenwyn/easel"}, "Episodes.Switch Brenwyn"},
        {{"Cutscene.Begin Wrenna/coat", "Shop.Open"}, "over a scene"},
        {{"Cutscene.Begin Wrenna/coat", "Episodes.Switch Brenwyn"}, "from the main screen"}};
    for (const auto& [commands, words] : refused) {
        const std::string told = RunCommands(commands, 1);
        EXPECT_NE(told.find(words), told.npos) << told;
    }
}
