#include "engine/canvas/text.h"
#include "story/characters/model/CharacterCustomizationConfiguration.h"
#include "story/characters/model/CharactersController.h"
#include "story/customization/core/CustomizablesRegistry.h"
#include "story/customization/core/StoredChoices.h"
#include "story/cutscenes/stage.h"
#include "story/dialog/DialogLines.h"
#include "story/dialog/DialogView.h"
#include "ui/views/canvas/canvas_views.h"

void RegisterCutsceneClasses();
void RegisterDialogClasses();
void RegisterMediaClasses();
void RegisterViewEffects();

namespace {
constexpr const char* line =
    R"({ _type_: "dialog", m: "Good morning", sid: "Wrenna", t: "right" })";

struct DialogLinesTest : CanvasViewsTest {
    static void SetUpTestSuite() {
        CanvasViewsTest::SetUpTestSuite();
        static const bool registered = (RegisterCutsceneClasses(), RegisterViewEffects(),
                                        RegisterMediaClasses(), RegisterDialogClasses(), true);
        ASSERT_TRUE(registered);
    }

    // The view opens and closes in two frames each. Twelve letters take six frames, plus two to
    // fade in.
    DialogLinesTest() {
        files[DialogAssetsFactory::path] = R"({ place: {}, Canvas: {}, Bespoke: {},
            DialogView: { speech: "Speech", dialogNameTag: "Tag", nextButton: "Next",
                          nextSoundEffect: "Next", speechTypeWriter: "Speech", ink: "#0000FF" },
            children: {
                Speech: { Text: {}, TypeWriterEffect: { fadeSize: 4 },
                          TypeWriterEffectRunner: { charactersPerSecond: 40 } },
                Next: { SoundEffectTrigger: {} },
                Tag: { DialogNameTag: { pivot: "Label", leftPosition: "Left", nameLabel: "Name",
                                        rightPosition: "Right", roleLabel: "Role", lineImage: "Name" } },
                Left: { place: { left: 7, width: 5 } }, Right: { place: { right: 7, width: 5 } },
                Label: { children: { Name: { Text: {} }, Role: { Text: {} } } } } })";
        auto& sheet =
            tree.CurrentScene().AddChild("Wrenna").Add<CharacterCustomizationConfiguration>();
        sheet.characterName = "Wrenna";
        sheet.characterRole = "Tailor";
        sheet.dialogTextColor = {1, 0, 0, 1};
        people.CreateCharacter("Wrenna", &sheet);
        stage.system.logicRegistry.Register(logic);
        TakeLog();
    }

    void Begin(const std::string& action) {
        scene = stage.Scene("{ groups: [{ actions: [" + action + "] }] }");
        player.Start(scene->Run());
    }
    void Frames(int count) {
        for (; count > 0; --count) Frame();
    }
    DialogView& View() const { return dynamic_cast<DialogView&>(*stack.TopView()); }
    Node& Part(const char* name) const { return *View().Owner().FindNodes(name).at(0); }
    const Text& Words(const char* name) const { return *Part(name).Find<Text>(); }

    StoredChoices choices;
    CustomizablesRegistry customizables;
    CharactersCustomizationController customization{choices.model};
    CharactersController people{customization, customizables, nullptr};
    DialogSystem dialog{stack, people};
    DialogActionLogic logic{dialog.services};
    SceneStage stage;
    std::shared_ptr<Cutscene> scene;
    const Connection started = dialog.events.DialogStarted.Connect(
                         [](const DialogControllerEventContext& context) {
                             AddToLog(context.SpeakerId + ":" + context.Text);
                         }),
                     typed = dialog.events.DialogTyped.Connect([] { AddToLog("typed"); }),
                     idle = dialog.events.DialogIdle.Connect([] { AddToLog("idle"); }),
                     ended = dialog.events.DialogEnded.Connect([] { AddToLog("ended"); });
    Fiber player;
};
}  // namespace

TEST_F(DialogLinesTest, AreTypedAndWaitForATouch) {
    Begin(line);
    Frames(5);
    EXPECT_EQ(TakeLog(), "DialogView.in DialogView.in Wrenna:Good morning");
    EXPECT_EQ(Words("Speech").Get() + Words("Name").Get() + Words("Role").Get(),
              "Good morningWrennaTailor");
    EXPECT_EQ(Words("Speech").colour, Colour(1, 0, 0, 1));
    EXPECT_EQ(Part("Label").GetRectangle().GetPlacement(),
              Part("Right").GetRectangle().GetPlacement());
    EXPECT_FALSE(View().AwaitsAnswer());
    EXPECT_FALSE(Part("Next").ActiveSelf());
    Frames(10);
    EXPECT_TRUE(View().AwaitsAnswer());
    EXPECT_TRUE(Part("Next").ActiveSelf());
    Frames(30);
    EXPECT_EQ(TakeLog(), "typed");
    Frames(50);
    EXPECT_EQ(TakeLog(), "idle") << "once, two seconds after the last letter";
    View().Owner().Call("InvokeContinueClicked");
    Frames(7);
    EXPECT_EQ(TakeLog(), "ended DialogView.out DialogView.out");
    EXPECT_EQ(stack.Count(), 0);
    EXPECT_TRUE(player.IsTerminated());
}

TEST_F(DialogLinesTest, ATapCompletesTheTextAndTheNextOneContinues) {
    Begin(line);
    Frames(5);
    TakeLog();
    View().Owner().Call("Tap");
    EXPECT_TRUE(View().AwaitsAnswer());
    Frames(3);
    EXPECT_EQ(TakeLog(), "typed");
    View().Owner().Call("Tap");
    Frames(1);
    EXPECT_EQ(TakeLog(), "ended DialogView.out");
}

TEST_F(DialogLinesTest, UnknownSpeakersHaveNoNameAndInkColouredText) {
    Begin(R"({ _type_: "dialog", m: "Somebody hums", sid: "Nobody" })");
    Frames(2);
    EXPECT_FALSE(Part("Label").ActiveSelf());
    EXPECT_EQ(Words("Speech").colour, Colour(0, 0, 1, 1));
}

TEST_F(DialogLinesTest, EndWithTheirScene) {
    const struct {
        int frames;  // before the scene is skipped or ended
        bool skipped;
        const char* said;
    } cases[] = {
        {1, true,
         "DialogView.in DialogView.in Wrenna:Good morning ended DialogView.out DialogView.out"},
        {6, true,
         "DialogView.in DialogView.in Wrenna:Good morning ended DialogView.out DialogView.out"},
        {1, false, "DialogView.in DialogView.in"},
        {6, false, "DialogView.in DialogView.in Wrenna:Good morning ended"}};
    for (const auto& [frames, skipped, words] : cases) {
        Begin(line);
        Frames(frames);
        if (skipped)
            scene->Skip();
        else
            player.Terminate();
        Frames(3);
        EXPECT_EQ(TakeLog(), words) << frames;
        EXPECT_EQ(stack.Count(), 0) << frames;
    }
    Begin(std::string(R"({ _type_: "WaitAction", duration: 1 }, )") + line);
    Frames(2);
    scene->Skip();
    Frames(3);
    EXPECT_EQ(TakeLog(), "") << "lines aren't shown while the scene is skipped";
}

TEST_F(DialogLinesTest, ListenersCanHideAndSkipLines) {
    DialogControllerEventContext* shown = nullptr;
    const Connection listens =
        dialog.events.DialogStarted.Connect([&](auto& context) { shown = &context; });
    Begin(std::string(line) + "," + line);
    Frames(5);
    shown->DialogToggled.Raise(false);
    EXPECT_FALSE(Words("Speech").Enabled());
    shown->Skipped.Raise();
    Frames(8);
    EXPECT_TRUE(Words("Speech").Enabled()) << "the next line shows again";
}
