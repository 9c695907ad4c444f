#include "LevelViewTest.h"
#include "economy/lives/LifesConsequence.h"
#include "economy/lives/OwnedLives.h"
#include "engine/canvas/text.h"
#include "engine/draw/picture.h"
#include "foundation/files/file_system.h"
#include "level/next/ProgressionInMemory.h"
#include "level/session/Consequences.h"
#include "level/session/ILevelFlowStarter.h"
#include "level/view/ConsequencesContainer.h"
#include "level/view/LevelBackground.h"
#include "level/view/PlayLevelButton.h"
#include "mainflow/NoMainFlowPlacements.h"
#include "ui/views/widgets/ISimpleTooltipWidget.h"

namespace {
struct BackgroundTest : LevelViewTest {
    BackgroundTest() {
        for (const std::string path :
             {"LevelPlaying/GameBackgroundView", "Consequences/LosingLife"})
            files[path] =
                FileSystem::ReadAllText(SOURCE_FOLDER "/content/" + path + ".json").value_or("");
    }
};

Routine SayBehind(std::string word) {
    Say(word);
    co_return;
}

// Behind a level.
struct Harbour : Component, IGameViewBackgroundContent {
    bool RequiresFullReset() const override { return false; }
    void AttachToParent(Node& parent) override { Say("on " + parent.name); }
    Routine WaitUntilLoaded() override { return SayBehind("loads"); }
    Routine AnimateOut() override { return SayBehind("fades"); }
    Routine CleanUp() override { return {}; }
};

struct Content : IGameViewContentAssets {
    Ref<IGameViewContent> GetGameViewContent() const override { return {}; }
    Ref<IGameViewBackgroundContent> GetGameViewBackgroundContent() const override { return behind; }
    Ref<IGameViewBackgroundContent> behind;
};

struct Bubble : Component, ISimpleTooltipWidget {
    Node& ContentRoot() override { return Owner(); }
    void Show() override { Say("bubble"); }
    void Hide() override {}
};

// A view that asks before a level is lost.
struct ConsequencesTest : OwnedLives, BackgroundTest, IConsequenceView {
    ConsequencesTest() {
        static const auto prepared = [] {
            RegisterComponent<Bubble>("Bubble");
            return OpenPictures(CONTENT_FOLDER "/pictures");
        }();
        EXPECT_TRUE(prepared) << prepared.error();
        files["Asking"] =
            R"({ ConsequencesContainer: { row: "Row", more: "More", tooltip: "Bubble" },
                 children: { Row: {}, More: { active: false },
                             Bubble: { layer: 7, Bubble: {} } } })";
        view = templates.Copy("Asking", tree.CurrentScene());
    }

    void ShowMissingPieces() override {}
    void ShowConsequencePanel() override {}
    void AddConsequence(std::unique_ptr<Node> consequence) override {
        view->Find<ConsequencesContainer>()->AddConsequence(std::move(consequence));
    }
    void Add(std::string name) {
        auto icon = std::make_unique<Node>(std::move(name));
        icon->AddRectangle();
        icon->AddChild("Above").Add<Canvas>();
        AddConsequence(std::move(icon));
    }
    std::string In(std::string_view place) const {
        std::string names;
        for (const Node* const node : view->FindNode(place)->Children()) names += node->name + " ";
        return names;
    }

    Node* view;
};
}  // namespace

TEST_F(BackgroundTest, OneBackgroundStandsUntilItIsRemoved) {
    LevelBackground background(framework.viewPresentation);
    const auto run = [this](Routine routine) {
        const Fiber fiber(std::move(routine));
        for (int i = 0; i < 10 && !fiber.IsTerminated(); ++i) Frame();
        EXPECT_TRUE(fiber.IsTerminated());
        return Heard();
    };
    EXPECT_EQ(run(background.RemoveBackground(true, true)), "");
    Content content;
    content.behind = tree.CurrentScene().AddChild("harbour").Add<Harbour>();
    background.CreateAndShowBackground(&content);
    background.CreateAndShowBackground(nullptr);
    EXPECT_EQ(stack.Count(), 1);
    EXPECT_FALSE(background.DoesCurentBackgroundRequireResetting());
    EXPECT_EQ(run(background.WaitUntilFullyLoaded()), "on Ground loads");
    EXPECT_EQ(run(background.RemoveBackground(true, true)), "fades");
    EXPECT_FALSE(background.HasBackground());
    EXPECT_EQ(stack.Count(), 0);

    background.CreateAndShowBackground(nullptr);
    EXPECT_TRUE(background.DoesCurentBackgroundRequireResetting());
}

TEST_F(LevelViewTest, ThePlayButtonTellsTheNextLevelAndStartsIt) {
    struct : ILevelFlowStarter {
        void StartNextLevel() override { Say("start"); }
    } starter;
    struct : NoMainFlowPlacements {
        bool CanRun() const override { return pending; }
        bool pending = false;
    } placements;
    ProgressionInMemory progression;
    progression.SetProgress(11);
    const PlayLevelButtonLifecycleHandler handler(progression, starter, placements);

    files["Play"] = R"({ PlayLevelButton: { numberLabel: "Label", text: "Level {0}" },
                        children: { Label: { Text: {} } } })";
    Node& play = *templates.Copy("Play", tree.CurrentScene());
    const Text& label = *play.FindBelow<Text>();
    EXPECT_EQ(label.Get(), "Level 12");
    progression.SetProgress(12);
    progression.ProgressChanged.Raise();
    EXPECT_EQ(label.Get(), "Level 13");

    const auto& clicked = play.Find<PlayLevelButton>()->Clicked;
    placements.pending = true;
    clicked.Raise();
    EXPECT_EQ(Heard(), "");
    placements.pending = false;
    clicked.Raise();
    EXPECT_EQ(Heard(), "start");

    play.Destroy();
    tree.Bury();
    progression.ProgressChanged.Raise();  // nobody is left to hear it
}

TEST_F(ConsequencesTest, ALifeGoesUnlessTheyAreUnlimited) {
    Consequences consequences;
    const LifesConsequence life(lives, consequences);
    const LevelPlayingContext context("Main");
    const auto show = [&] {
        Fiber(consequences.ShowConsequences(context, *this), FiberBucket::Manual)
            .StepUntilTerminated();
    };
    inventory.Set("Life", 0, {});
    EXPECT_TRUE(consequences.HasAnyValidConsequences(context)) << "also when none was spent";
    EXPECT_FALSE(consequences.HasAnyValidConsequences(LevelPlayingContext("VideoMatchLevel")));
    show();
    Node* const heart = view->FindNode("Row/LosingLife");
    ASSERT_NE(heart, nullptr);
    EXPECT_FALSE(heart->FindNode("Torn")->Active());
    for (int i = 0; i < 20; ++i) Frame();
    EXPECT_TRUE(heart->FindNode("Torn")->Active());
    EXPECT_FALSE(heart->FindNode("Sewn")->Active());

    time.unlimited.Add("UnlimitedLives", TimeSpan::FromSeconds(60), {}, "", "");
    EXPECT_FALSE(consequences.HasAnyValidConsequences(context));
    show();
    EXPECT_EQ(In("Row"), "LosingLife ");
}

TEST_F(ConsequencesTest, WhatIsTooMuchForTheRowWaitsInTheBubble) {
    const Node& more = *view->FindNode("More");
    for (const char* const name : {"a", "b", "c", "d"}) Add(name);
    EXPECT_EQ(In("Row"), "d c b a ");
    EXPECT_FALSE(more.ActiveSelf());
    for (const char* const name : {"e", "f", "g", "h"}) Add(name);
    EXPECT_TRUE(more.ActiveSelf());
    EXPECT_EQ(In("Row"), "d c b a ");
    EXPECT_EQ(In("Bubble"), "e f g ") << "there is no place for the last one";

    Node& first = *view->FindNode("Bubble/e");
    EXPECT_EQ(first.GetRectangle().Size(), (Vector2{70, 70}));
    EXPECT_EQ(first.FindNode("Above")->layer, 7);
    EXPECT_EQ(first.FindBelow<Canvas>(), nullptr) << "it would lie above the bubble";
    view->Call("InvokeTooltipClicked");
    EXPECT_EQ(Heard(), "bubble");
}
