#include "ChoosingTest.h"
#include "foundation/captured_output.h"
#include "foundation/console/commands.h"
#include "story/characters/model/CharacterCustomizable.h"
#include "story/customizables/accessories/Accessory.h"
#include "story/customization/choosing/ChoosingCommands.h"

using enum ChosenCustomizationValidatorResult;

TEST_F(ChoosingTest, ShowsEachTapAndKeepsTheLastOne) {
    choices.model.SetVariation("table", "oak");
    auto& view = Open(table, {.CanCancel = true, .UserInitiated = true});
    EXPECT_TRUE(view.showsCancel);
    EXPECT_FALSE(view.showsAccept) << "not before the first tap";
    for (const char* const tapped : {"painted", "hatch"}) {
        view.Tap(tapped);
        EXPECT_EQ(Now("table"), tapped);
    }
    EXPECT_EQ(OnDisk("table"), "oak") << "the player hasn't accepted it yet";
    EXPECT_TRUE(view.showsAccept);
    view.AcceptClicked.Raise();
    UntilClosed();
    EXPECT_EQ(Now("table"), "hatch");
    EXPECT_TRUE(choices.model.IsCustomizableUserEditable("table"));
    EXPECT_EQ(OnDisk("table"), "hatch");
    EXPECT_EQ(stack.Count(), 0);
    EXPECT_EQ(TakeLog(), "loads forgets");
}

// Otherwise, the new look and its gift would be lost if the game is closed while the view leaves.
// What players choose in a scene is only saved afterwards, so that the old look can be restored.
TEST_F(ChoosingTest, LooksAndGiftsDontWaitUntilTheViewHasLeft) {
    auto& events = system.chooseCustomizationFlowEvents;
    const Connection accepted = events.SelectionAccepted.Connect(
        [this](const auto&) { AddToLog(View() ? "gift" : "late"); });
    const Connection ended = events.FlowEnded.Connect(
        [this](const auto&...) { AddToLog(OnDisk("table").value_or("none")); });
    const auto choose = [this](const char* look, bool isByPlayer) {
        TestChooseView& view = Open(table, {.UserInitiated = isByPlayer});
        view.Tap(look);
        TakeLog();
        view.AcceptClicked.Raise();
        UntilClosed();
        return TakeLog();
    };
    EXPECT_EQ(choose("painted", true), "gift painted forgets");
    EXPECT_EQ(choose("hatch", false), "gift builds-table builds-tableTop painted forgets");
    EXPECT_EQ(OnDisk("table"), "hatch");
}

// If the player opens the list, it begins at the new variation, because a mark may have led the
// player to it. If the story opens the list, it begins at the current variation.
TEST_F(ChoosingTest, OpensAtTheNewVariation) {
    choices.model.SetVariation("table", "oak");
    const auto opensAt = [&](const char* newest, bool isByPlayer) {
        TestChooseView::newest = newest;
        TestChooseView& view = Open(table, {.CanCancel = true, .UserInitiated = isByPlayer});
        const std::string focus = view.focus;
        view.CancelClicked.Raise();
        UntilClosed();
        return focus;
    };
    EXPECT_EQ(opensAt("hatch", true), "hatch");
    EXPECT_EQ(opensAt("hatch", false), "oak");
    EXPECT_EQ(opensAt("", true), "oak");
}

TEST_F(ChoosingTest, ShowsOptionsOnlyForPeople) {
    const auto shows = [&](const SharedCustomizable& one) {
        const bool shown = Open(one, {.CanCancel = true}).showsOptions;
        View()->CancelClicked.Raise();
        UntilClosed();
        return shown;
    };
    const auto hair = std::make_shared<CharacterCustomizable>();
    const auto scarf = std::make_shared<AccessoryCustomizable>();
    hair->SetId("hair");
    scarf->SetId("scarf");
    EXPECT_TRUE(shows(hair));
    EXPECT_TRUE(shows(scarf));
    EXPECT_FALSE(shows(table));
}

TEST_F(ChoosingTest, CancellingRestoresTheOldVariation) {
    choices.model.SetVariation("table", "oak");
    auto& view = Open(table, {.CanCancel = true, .UserInitiated = true});
    view.Tap("painted");
    view.Tap("cloth");
    view.AcceptClicked.Raise();
    view.CancelClicked.Raise();
    UntilClosed();
    EXPECT_EQ(Now("table"), "oak");
    EXPECT_EQ(Now("tableTop"), "none");
    EXPECT_FALSE(choices.model.IsCustomizableUserEditable("table"));
}

TEST_F(ChoosingTest, RefusedVariationsAreNotApplied) {
    const struct {
        const char* what;
        std::map<std::string, ChosenCustomizationValidatorResult> refusals;
        bool goesToTab, isLeft;
        const char* table;
    } cases[] = {
        {"all pass", {}, false, true, "painted"},
        {"the first row", {{"painted", Failed}}, false, false, "painted"},
        {"the second row", {{"cloth", Failed}}, false, false, "painted"},
        {"restored", {{"painted", FailedRevert}}, false, false, "oak"},
        {"restored on the way to a tab", {{"painted", FailedRevert}}, true, true, "oak"},
        {"a tab can't be reached", {{"painted", Failed}}, true, false, "painted"},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.what);
        choices.model.SetVariation("table", "oak");
        choices.model.SetVariation("tableTop", std::nullopt);
        refusals = one.refusals;
        auto& view = Open(table, {.UserInitiated = true});
        view.Tap("painted");
        view.Tap("cloth");
        if (one.goesToTab)
            view.CustomizableClicked.Raise(seat);
        else
            view.AcceptClicked.Raise();
        Frames(5);
        const bool isAtTab = View() && View()->choices.front().variation->Id() == "chair";
        EXPECT_EQ(!View() || isAtTab || flows.TraverseStack().empty(), one.isLeft);
        EXPECT_EQ(Now("table"), one.table);
        if (isAtTab) EXPECT_EQ(Now("tableTop"), "none") << "the cloth was for the refused table";

        if (one.goesToTab && !one.isLeft) {  // accepting later doesn't lead to the tab, either
            refusals.clear();
            view.AcceptClicked.Raise();
            UntilClosed();
            continue;
        }
        if (View()) View()->CancelClicked.Raise();
        UntilClosed();
    }
}

TEST_F(ChoosingTest, ForcedChoicesFollowEachOther) {
    choices.model.SetVariation("seat", "sofa");
    choices.model.SetVariation("table", "broken");  // an old variation that players can't choose
    auto& view = Open(table, {.ForcedCustomizables = {seat, table, lamp}});
    EXPECT_EQ(IdsOf(view.tabs), "seat table");
    EXPECT_FALSE(view.showsSecondary);
    view.Tap("oak");
    EXPECT_TRUE(view.showsSecondary);
    EXPECT_EQ(TakeLog(), "loads");
    view.AcceptClicked.Raise();
    Frames(5);
    EXPECT_EQ(IdsOf(view.tabs), "seat table lamp");
    view.Tap("tin");
    view.AcceptClicked.Raise();
    UntilClosed();
    EXPECT_EQ(TakeLog(), "builds-lamp forgets");
    EXPECT_EQ(Now("table") + Now("lamp"), "oaktin");
}

TEST_F(ChoosingTest, NothingChosenCanBeAcceptedWithoutATap) {
    const auto lips = TestCustomizable::Make("lips", {"", "rosehip"});
    customizables.RegisterCustomizable(lips);
    const auto goToLips = [&] {
        auto& view = Open(table, {.ForcedCustomizables = {table, lips}});
        EXPECT_FALSE(view.showsAccept);
        view.Tap("oak");
        view.AcceptClicked.Raise();
        Frames(5);
        EXPECT_EQ(IdsOf(view.tabs), "table lips");
        EXPECT_TRUE(view.showsAccept);
    };
    goToLips();
    flows.TerminateAll();
    EXPECT_EQ(Now("lips"), "none") << "if the flow is cut short, the player is asked again";
    goToLips();
    refusals = {{"rosehip", FailedRevert}};
    View()->Tap("rosehip");
    View()->AcceptClicked.Raise();
    Frames(5);
    EXPECT_TRUE(View()->showsAccept);
    View()->CustomizableClicked.Raise(table);
    Frames(5);
    View()->Tap("hatch");
    View()->AcceptClicked.Raise();
    Frames(5);
    ASSERT_TRUE(View()) << "after another tab, the player is asked again";
    EXPECT_EQ(IdsOf(View()->tabs), "table lips");
    View()->AcceptClicked.Raise();
    UntilClosed();
    EXPECT_EQ(Now("lips"), "");
    EXPECT_TRUE(Open(lips, {.ForcedCustomizables = {lips}}).showsAccept)
        << "it must also be shown the second time";
    flows.TerminateAll();
    choices.model.RemoveCustomizable("lips");
    EXPECT_TRUE(Open(lips, {.ForcedCustomizables = {lips}}).showsAccept);
}

TEST_F(ChoosingTest, RefusedVariationDoesntCountAsAChoice) {
    refusals = {{"painted", FailedRevert}};
    auto& view = Open(table);
    view.Tap("painted");
    view.Tap("cloth");
    view.AcceptClicked.Raise();
    Frames(5);
    EXPECT_EQ(Now("table"), "none");
    EXPECT_EQ(Now("tableTop"), "none");
    EXPECT_FALSE(view.showsAccept);
    EXPECT_FALSE(view.showsSecondary);
    view.Tap("oak");
    view.AcceptClicked.Raise();
    UntilClosed();
    EXPECT_EQ(Now("table"), "oak");
}

TEST_F(ChoosingTest, CancellingAtAnyTimeCleansUp) {
    props.framesToLoad = 3;
    wipes.effects = {{"table", "wipe"}};
    const std::size_t nodes = tree.PersistentScene().Children().size();
    for (int frames = 1; frames < 30; ++frames) {
        SCOPED_TRACE(frames);
        choices.model.SetVariation("table", "oak");
        Node& below = Show("", "Below").Root();
        Show("", "Top");
        Frames(3);
        int ended = 0;
        const Connection end = system.chooseCustomizationFlowEvents.FlowEnded.Connect(
            [&](const auto&...) { ++ended; });
        Fiber fiber(
            ::Run(system.customizationFlowFactory.CreateFlow(table, {.HideViewsBelow = true})));
        for (int frame = 0; frame < frames; ++frame) {
            if (View() && frame == 15) View()->Tap("painted");
            if (View() && frame == 16) View()->AcceptClicked.Raise();
            Frame();
        }
        fiber.Terminate();
        EXPECT_EQ(ended, 1);
        EXPECT_FALSE(View());
        EXPECT_EQ(Now("table"), frames > 16 ? "painted" : "oak") << "tried on, then accepted";
        const auto layer = stack.FindLayer(*below.Find<IView>());
        EXPECT_TRUE(layer->GetCamera()->VellumCamera()->Enabled());
        for (const Ref<IView>& view : stack.ViewsFromTop())
            framework.viewPresentation.CloseAndDestroyView(*view, Animate::No);
        Frames(2);
        EXPECT_EQ(tree.PersistentScene().Children().size(), nodes);
    }
}

TEST_F(ChoosingTest, WithoutAViewNothingIsChosen) {
    files.erase("Customization/ChooseCustomizationView");
    flows.Push(system.customizationFlowFactory.CreateFlow(table, {}));
    UntilClosed();
    EXPECT_EQ(Now("table"), "-");
}

TEST_F(ChoosingTest, TheCameraFollowsEachChoice) {
    const auto camera = system.chooseCustomizationCameraAnimatorFactory.Create(SnapToFirst::No);
    auto& view = Open(table, {.UserInitiated = true});
    view.CustomizableClicked.Raise(seat);
    Frames(3);
    view.CancelClicked.Raise();
    UntilClosed();
    EXPECT_EQ(TakeLog(), "loads to-table to-seat back forgets");
    camera->Release();
    Open(lamp).CancelClicked.Raise();
    UntilClosed();
    EXPECT_EQ(TakeLog(), "loads forgets");
}

// ---------------------------------------------------------------- commands
namespace {
struct ChoosingCommandsTest : ChoosingTest {
    // Returns what the command prints, and its error.
    std::string Do(const std::string& line) {
        CapturedOutput output(stdout);
        Fiber fiber(console.Run(line));
        FramesUntil([&] { return fiber.IsTerminated(); });
        std::string printed = output.Take();
        std::ranges::replace(printed, '\n', ';');
        return printed + console.Failure();
    }
    Commands console;
    ChoosingCommands commands{console,
                              customizables,
                              system.customizationFlowFactory,
                              system.chooseCustomizationFlowEvents,
                              system.chooseCustomizationCameraAnimatorFactory,
                              system.customizationPrizeHandlerRegistry,
                              flows,
                              stack};
};
}  // namespace

TEST_F(ChoosingCommandsTest, CommandsChooseAndLogChoices) {
    EXPECT_EQ(Do("Customization.Choose boat"), "There is no customizable \"boat\" here");
    EXPECT_EQ(Do("Customization.Pick oak"), "No choice is open");
    EXPECT_EQ(Do("Customization.Log on"), "");
    EXPECT_EQ(Do("Customization.Choose table"),
              "CustomizableChanged table;VariationsSeen table;VariationsSeen tableTop;"
              "FlowStarted table;");
    EXPECT_EQ(Do("Customization.Choose seat"), "Another choice is still open");
    EXPECT_EQ(Do("Customization.Pick broom"), "\"broom\" isn't offered");
    EXPECT_EQ(Do("Customization.Pick oak"), "CustomizationSelectionChanged table oak;");
    EXPECT_EQ(Do("Customization.Pick cloth"), "CustomizationSelectionChanged tableTop cloth;");
    struct Prize final : ICustomizationPrizeHandler {
        Routine ShowPrize(CustomizationPrizeContext context) override {
            AddToLog("prize-" + context.customizable->Id());
            context.showSecondaryCustomizables();
            co_return;
        }
    } prize;
    system.customizationPrizeHandlerRegistry.Register(prize);
    TakeLog();
    EXPECT_EQ(Do("Customization.Prize table"), "");
    EXPECT_EQ(TakeLog(), "prize-table");
    CapturedOutput output(stdout);
    View()->AcceptClicked.Raise();
    UntilClosed();
    EXPECT_EQ(output.Take(),
              "CustomizationChosen table oak\nCustomizationChosen tableTop cloth\n"
              "SelectionAccepted table\nCustomizableSelectedFlow table\nFlowEnded table\n");
    EXPECT_EQ(Do("Customization.Log off"), "");
}
