#include "story/customization/choosing/ChoosingTest.h"
#include "story/customization/scenes/CustomizationActions.h"
#include "story/cutscenes/test_actions.h"

void RegisterCustomizationSceneClasses();

namespace {
struct CustomizationScenes : ChoosingTest {
    static void SetUpTestSuite() {
        ChoosingTest::SetUpTestSuite();
        RegisterTestActions();
        static const bool registered = (RegisterCustomizationSceneClasses(), true);
        ASSERT_TRUE(registered);
    }
    CustomizationScenes() {
        stage.system.logicRegistry.Register(choose);
        stage.system.logicRegistry.Register(change);
        stage.system.conditionLogicRegistry.Register(condition);
        for (const char* const id : {"table", "seat", "lamp"}) choices.model.SetVariation(id, "");
        TakeLog();
    }
    void Begin(const std::string& records) {
        player.Start(stage.Scene(Quoted("{ groups: [{ actions: [" + records + "] }] }"))->Run());
    }
    void UntilDone() {
        FramesUntil([this] { return player.IsTerminated(); });
    }

    using System = CustomizationSystem;
    TestStage stage;
    const ChangeCustomizationActionLogic::Services services{
        system.chooseCustomizationFlowEvents, props, system.animatorController,
        system.customizationTransitionController, system.customizationSnapshotFactory};
    ChooseCustomizationActionLogic choose{flows, system.customizationFlowFactory, customizables,
                                          choices.model, system.chooseCustomizationFlowEvents};
    ChangeCustomizationActionLogic change{customizables, choices.model, services};
    CustomizableConditionLogic condition{choices.model};
    Fiber player;
};
}  // namespace

TEST_F(CustomizationScenes, ConditionsSeeTheChoiceThatWasMade) {
    Begin(R"({ _type_: "ChooseCustomization", id: "nothing" },
             { _type_: "ChooseCustomization", id: "table", ac: ["lamp", "nothing"] },
             { _type_: "ChangeCustomization", customizableId: "seat", variationId: "sofa",
               Condition: [{ _type_: "CustomizableConditionData", customizableId: "table",
                             variationId: "oak" }] },
             { _type_: "ChangeCustomization", customizableId: "seat", variationId: "chair",
               Condition: [{ _type_: "CustomizableConditionData", customizableId: "lamp",
                             variationId: "tin", exclusive: true }] })");
    for (const char* const tapped : {"oak", "tin"}) {
        FramesUntil([&] {
            return View() &&
                   IdsOf(View()->tabs).ends_with(tapped == std::string("oak") ? "table" : "lamp");
        });
        Frames(10);
        EXPECT_FALSE(View()->showsCancel);
        View()->Tap(tapped);
        View()->AcceptClicked.Raise();
        Frame();
    }
    UntilDone();
    EXPECT_EQ(Now("table") + Now("lamp") + Now("seat"), "oaktinsofa");
    EXPECT_TRUE(choices.model.IsCustomizableUserEditable("nothing")) << "for when it's there again";
}

TEST_F(CustomizationScenes, ConditionsHandleMissingChoices) {
    const struct {
        const char *stored, *wanted;  // null: none
        bool isExclusive, holds;
    } cases[] = {
        {"oak", "oak", false, true},      {"oak", "oak", true, false},
        {"oak", "painted", false, false}, {"oak", "painted", true, true},
        {nullptr, "oak", false, false},   {nullptr, "oak", true, true},
        {nullptr, nullptr, false, true},  {"", nullptr, false, false},
    };
    const auto idOf = [](const char* id) { return id ? OptionalId(id) : std::nullopt; };
    for (const auto& one : cases) {
        choices.model.RemoveCustomizable("table");
        if (one.stored) choices.model.SetVariation("table", one.stored);
        CustomizableConditionData data;
        data.CustomizableId = "table";
        data.VariationId = idOf(one.wanted);
        data.IsExclusive = one.isExclusive;
        EXPECT_EQ(condition.AssessCondition(data), one.holds) << &one - cases;
    }
}

// Changes with the same effect share it.
TEST_F(CustomizationScenes, ParallelChangesAppearTogether) {
    wipes.effects = {{"table", "wide"}, {"seat", "round"}, {"lamp", "wide"}};
    std::string began;
    const Connection start = system.chooseCustomizationFlowEvents.FlowStarted.Connect(
        [&](const SharedCustomizable& one, OpenedBy) { began += one->Id(); });
    const auto record = [](const std::string& id, const std::string& variation) {
        return "{ _type_: 'ChangeCustomization', parallel: true, at: true, customizableId: '" + id +
               "', variationId: '" + variation + "' },";
    };
    const std::string together =
        record("table", "oak") + record("seat", "sofa") + record("lamp", "tin");
    Begin(together + "{ _type_: 'ParallelActionSyncPointActionData' }");
    Frames(3);
    EXPECT_EQ(Now("table") + Now("seat") + Now("lamp"), "") << "still the old look";
    UntilDone();
    Frames(20);
    EXPECT_EQ(TakeLog(), "wide round wide-clean round-clean");
    EXPECT_EQ(Now("table") + Now("seat") + Now("lamp"), "oaksofatin");
    EXPECT_EQ(began, "table");
}

TEST_F(CustomizationScenes, SkippedChangesAreNotAnimated) {
    wipes.effects = {{"table", "wide"}};
    Begin(
        "{ _type_: 'ChangeCustomization', parallel: true, at: true, customizableId: 'table', "
        "variationId: 'oak' }, { _type_: 'ParallelActionSyncPointActionData' }");
    UntilDone();
    Frames(20);
    EXPECT_EQ(Now("table") + " " + TakeLog(), "oak wide wide-clean");

    ChangeCustomizationActionData data;
    data.CustomizableId = "table";
    data.VariationId = "hatch";
    data.AnimateTransition = true;
    ActionRun run = stage.RunOf(data);
    run.isSkipping = true;
    EXPECT_FALSE(Fiber(change.Run(data, run), FiberBucket::Manual).Step());
    EXPECT_EQ(Now("table") + " " + TakeLog(), "hatch ");
}

TEST_F(CustomizationScenes, InterruptedEffectKeepsTheNewLook) {
    wipes.effects = {{"table", "a"}, {"seat", "b"}};
    const auto snapshot = system.customizationSnapshotFactory.CreateSnapshot({table, seat, lamp});
    choices.model.SetVariation("table", "oak");
    choices.model.SetVariation("seat", "sofa");
    Fiber fiber(system.customizationTransitionController.TransitionCustomizables(
        {table, seat, lamp}, snapshot, 0.1f, {}, nullptr));
    Frames(2);
    EXPECT_EQ(Now("table") + Now("seat"), "");
    fiber.Terminate();
    EXPECT_EQ(Now("table") + Now("seat"), "oaksofa");

    EnumeratorResult<std::shared_ptr<ICustomizationTransitionAnimator>> running;
    TakeLog();
    fiber.Start(system.customizationTransitionController.TransitionCustomizable(
        {.customizable = table, .fromVariation = "oak", .toVariation = "hatch"}, running));
    EXPECT_TRUE(running.value);
    EXPECT_EQ(Now("table"), "oak");
    fiber.Terminate();
    EXPECT_EQ(Now("table"), "hatch");
    EXPECT_EQ(TakeLog(), "a a-clean");
    EXPECT_FALSE(running.value);
}

TEST_F(CustomizationScenes, WaitForThingsThatMove) {
    props.isAnimating = true;
    Begin(
        "{ _type_: 'ChangeCustomization', customizableId: 'table', variationId: 'oak' },"
        "{ _type_: 'ChangeCustomization', customizableId: 'seat', variationId: 'throne' }");
    for (int i = 0; i < 5; ++i) {
        frameClock.time += 1;
        Frame();
    }
    EXPECT_FALSE(player.IsTerminated());
    Frames(3);
    EXPECT_TRUE(player.IsTerminated()) << "the game's time stands still";
    EXPECT_EQ(Now("table") + Now("seat"), "oak") << "there is no throne";
}

TEST_F(CustomizationScenes, SeparateModelLeavesTheStoryUnchanged) {
    CustomizationModel own(choices.document);
    own.StartNonPersistedState(std::source_location::current());
    CustomizationsActionsRegisterLogic apart(services);
    const auto logic = apart.RegisterLogic(stage.system.logicRegistry, customizables, own);
    Begin("{ _type_: 'ChangeCustomization', customizableId: 'table', variationId: 'oak' }");
    UntilDone();
    EXPECT_EQ(own.TryGetVariation("table"), OptionalId("oak"));
    EXPECT_EQ(Now("table"), "");
}
