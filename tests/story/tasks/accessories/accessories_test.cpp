#include "boot/configuration/IConfigGetter.h"
#include "engine/canvas/text.h"
#include "foundation/flows/flow_stack.h"
#include "persistence/settings/IUserSettingsCloudSynchronizer.h"
#include "persistence/settings/UserSettingsManager.h"
#include "persistence/store/opened_store.h"
#include "story/customizables/accessories/Accessory.h"
#include "story/customizables/accessories/IEpisodeAccessoriesFactory.h"
#include "story/customization/TestCustomizable.h"
#include "story/customization/choosing/IChooseCustomizationFlowEvents.h"
#include "story/customization/choosing/IChooseCustomizationFlowFactory.h"
#include "story/customization/core/CustomizablesRegistry.h"
#include "story/customization/core/CustomizationModel.h"
#include "story/customization/items/CustomizationItemsSystem.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/GivenStory.h"
#include "story/tasks/accessories/AccessoryTaskButtons.h"
#include "story/tasks/flow/ChooseTaskRegistries.h"
#include "story/tasks/view/NewTaskAnimator.h"
#include "story/tasks/view/TaskCardFactoryRegistry.h"
#include "story/tasks/view/TaskCountWidgets.h"
#include "story/tasks/view/task_views.h"

namespace {
SettingsSections SectionsOfAccessories() {
    FiberCtrl::Begin();
    SettingsSections sections;
    sections.Add<CustomizationPersistableState>("props", Table::Private);
    sections.Add<CustomizationItemsPersistableState>("customizationItems", Table::Private);
    sections.Add<AppliedVariationsPersistableState>("appliedVariations", Table::Private);
    return sections;
}

Accessory Make(const char* id, const char* category) {
    Accessory accessory;
    accessory.id = id;
    accessory.category = category;
    return accessory;
}

// Wrenna may wear earrings and a bag in the wardrobe, once the player has chosen her dress.
struct AccessoriesTest : TaskViewsTest,
                         GivenEpisode,
                         CustomizationItemDatabase<Accessory>,
                         IEpisodeAccessoriesFactory,
                         IConfigGetter<CustomizationItemsConfig>,
                         IChooseCustomizationFlowFactory,
                         IChooseTaskButtonFactoryContext {
    AccessoriesTest() {
        SetItems({Make("pearls", "Ears"), Make("satchel", "Bag"), Make("hoops", "Ears"),
                  Make("ring", "Hands")});
        worn.accessories = {{{CustomizableType::Wardrobe, "WrennaBag"}, "Bag"},
                            {{CustomizableType::Wardrobe, "WrennaEars"}, "Ears"}};
        worn.nonAccessories[CustomizableType::Wardrobe] = {
            {CustomizableType::Wardrobe, "WrennaDress"}};
        place.locations.locations.push_back({.id = "Wardrobe"});
        customizables.RegisterCustomizable(TestCustomizable::Make("WrennaEars", {"pearls"}));
        files["AccessoryTasks/AccessoryTaskButton"] = R"({ place: {},
            ChooseTaskButton: { root: ".", title: "Title" }, children: { Title: { Text: {} } } })";
        files["AccessoryTasks/AccessoryTaskButtonLastCompleted"] = R"({
            like: "AccessoryTasks/AccessoryTaskButton", ClipPlayer: { clips: { Out: {} } },
            LastCompletedTaskButton: { animationPlayer: "." } })";
        files["AccessoryTasks/NewAccessoryTaskCard"] = "{ place: {}, NewTaskCard: {} }";
    }

    const Episode* CurrentEpisode() const override { return &place; }
    const EpisodeAccessories* TryCreateAccessories(const Episode*) override {
        return isKnown ? &worn : nullptr;
    }
    std::shared_ptr<const CustomizationItemsConfig> Get() const override {
        return std::make_shared<CustomizationItemsConfig>();
    }

    struct Choosing : IFlow {
        Routine Run() override {
            co_yield NextStep;
            AddToLog("chosen");
        }
    };
    std::shared_ptr<IFlow> CreateFlow(SharedCustomizable customizable,
                                      ChooseCustomizationFlowParameters parameters) override {
        if (parameters.UserInitiated) AddToLog(customizable->Id());
        return std::make_shared<Choosing>();
    }
    Node& TaskArea() const override { return *area; }
    void CloseFlow(std::function<void()> flowClosed) override { flowClosed(); }

    std::string Tasks() {
        std::string tasks;
        for (const AccessoryTask& task : retriever.GetAccessoryTasks())
            tasks += task.category + ":" + task.customizableId + " ";
        return tasks;
    }
    std::string News() {
        std::string tasks;
        for (const AccessoryTask& task : news.Tasks()) tasks += task.category + " ";
        return tasks;
    }

    OpenedStore store;
    SynchronizerSlot synchronizer;
    const SettingsSections sections = SectionsOfAccessories();
    UserSettingsManager document{0, synchronizer, {}, nullptr, sections};
    CustomizationModel choices{document};
    CustomizablesRegistry customizables;
    CustomizationItemsSystem items{document, *this, customizables};
    EpisodeAccessories worn;
    bool isKnown = true;
    Episode place;
    Ref<Node> area = tree.CurrentScene().AddChild("Area");

    AccessoryTaskRetriever retriever{choices, items.availableCustomizationItemModel, *this, *this,
                                     *this};
    NewAccessoryTaskCollection news;
    IChooseCustomizationFlowEvents choosing;
    const NewAccessoryTaskCollectionController controller{
        news, retriever, items.customizationItemsModel, *this, choosing, *this, *this};
};
}  // namespace

TEST_F(AccessoriesTest, AreOfferedOnceThePersonIsDressed) {
    auto& owned = items.customizationItemsModel;
    owned.SetAmount("hoops", 1);
    EXPECT_EQ(Tasks(), "") << "her dress comes first";
    choices.UnlockCustomizableForUserEditing("WrennaDress");
    EXPECT_EQ(Tasks(), "Ears:WrennaEars ");
    owned.SetAmount("pearls", 2);
    owned.SetAmount("satchel", 1);
    owned.SetAmount("ring", 1);
    EXPECT_EQ(Tasks(), "Ears:WrennaEars Bag:WrennaBag ");
    EXPECT_FALSE(retriever.TryGetAccessoryTaskFromCategory("Hands"));
    choices.UnlockCustomizableForUserEditing("WrennaEars");
    EXPECT_EQ(Tasks(), "Bag:WrennaBag ");

    isKnown = false;
    EXPECT_EQ(retriever.CountAvailableTasks(), 0);
    isKnown = true;
    worn.accessories = {{{CustomizableType::Salon, "HobbeHands"}, "Hands"}};
    CurrentEpisodeChanged.Raise();
    EXPECT_EQ(Tasks(), "Hands:HobbeHands ") << "in another episode";
}

TEST_F(AccessoriesTest, AreNewTasksOncePerCategory) {
    auto& owned = items.customizationItemsModel;
    owned.SetAmount("hoops", 1);
    EXPECT_EQ(News(), "");
    choices.UnlockCustomizableForUserEditing("WrennaDress");
    choosing.FlowEnded.Raise(TestCustomizable::Make("WrennaDress", {}), OpenedBy::Story);
    EXPECT_EQ(News(), "Ears ");
    for (const char* const id : {"satchel", "pearls", "nothing"}) owned.SetAmount(id, 1);
    EXPECT_EQ(News(), "Bag Ears ");

    TaskCardFactoryRegistry registry;
    const AccessoryTaskCardFactory cards(news, registry);
    TaskCardFactoryContext context{{}, *area};
    EXPECT_TRUE(registry.HasNewCards());
    registry.CreateCards(context);
    EXPECT_EQ(context.cards.size(), 2u);
    choosing.FlowEnded.Raise(TestCustomizable::Make("WrennaDress", {}), OpenedBy::Player);
    EXPECT_FALSE(registry.HasNewCards()) << "after the wardrobe, nothing is new";
}

TEST_F(AccessoriesTest, AreChosenFromTheListOfTasks) {
    choices.UnlockCustomizableForUserEditing("WrennaDress");
    items.customizationItemsModel.SetAmount("pearls", 1);
    FlowStack flows;
    IAccessoryTaskFlowEvents events;
    const AccessoryTaskFlowServices services{*this, *this, customizables, events};
    AccessoryTaskFlowFactory taskFlows(services);
    ChooseTaskButtonFactoryRegistry registry;
    AffordableTaskCountWidgetProviderFactory counters;
    const AccessoryTaskFactory buttons(retriever, flows, taskFlows,
                                       canvasViews.viewFocusAnimatorController, registry);
    const AffordableAccessoryTaskProvider provider(retriever, events, items.customizationItemsModel,
                                                   choosing, document, counters);
    const Connection changed = counters.Changed.Connect([] { AddToLog("counted"); });
    AffordableTaskCountWidgetProviderContext count{3};
    counters.Count(count);
    EXPECT_EQ(count.amount, 4);
    items.customizationItemsModel.SetAmount("satchel", 0);
    choosing.FlowEnded.Raise(TestCustomizable::Make("WrennaEars", {}), OpenedBy::Player);
    EXPECT_EQ(TakeLog(), "counted counted") << "again, since it may have changed";
    document.SettingsSynced.Raise();
    EXPECT_EQ(TakeLog(), "counted") << "another device may have brought some";

    const std::shared_ptr<IChooseTaskButtonFactoryContext> context(this, [](auto*) {});
    registry.CreateLastCompletedButton(context);
    EXPECT_TRUE(area->Children().empty());
    registry.CreateCustomButtons(context);
    auto* const button = area->FindBelow<IChooseTaskButton>();
    ASSERT_TRUE(button);
    EXPECT_EQ(area->FindBelow<Text>()->Get(), "Ears");
    button->Clicked.Raise();
    for (int i = 0; i < 12; ++i) Frame();
    EXPECT_EQ(TakeLog(), "WrennaEars chosen counted");
    EXPECT_TRUE(flows.TraverseStack().empty());

    // The button for the completed task is shown once, next to the other one.
    for (const std::size_t shown : {2u, 1u}) {
        registry.CreateLastCompletedButton(context);
        EXPECT_EQ(area->Children().size(), shown);
        Fiber animation(registry.AnimateLastCompletedButton());
        for (int i = 0; i < 5; ++i) Frame();
        EXPECT_TRUE(animation.IsTerminated());
        EXPECT_EQ(area->Children().size(), 1u);
    }
}
