#include "ChoosingTest.h"
#include "engine/canvas/text.h"
#include "story/characters/model/CharacterCustomizable.h"
#include "story/customization/choosing/LinkedCustomizable.h"
#include "story/customization/view/CustomizationSelectionWidget.h"
#include "story/rendering/textures/TextureWidget.h"

void RegisterCustomizationViewClasses();
void RegisterTextureClasses();

// ---------------------------------------------------------------- what is offered together
TEST_F(ChoosingTest, SecondaryItemIsFoundByRegistrationOrIdPrefix) {
    const auto secondary = [this](const SharedCustomizable& main) {
        const SharedCustomizable found =
            system.choosableCustomizableFactory.Create(main)->SecondaryCustomizable();
        return found ? found->Id() : "-";
    };
    EXPECT_EQ(secondary(table), "tableTop");
    EXPECT_EQ(secondary(tableTop), "-");
    customizables.Secondaries().Register("table", "unknown");
    EXPECT_EQ(secondary(table), "tableTop");
    customizables.Secondaries().Register("table", "lamp");
    EXPECT_EQ(secondary(table), "lamp");
}

TEST_F(ChoosingTest, OffersWhatCanBeChosenOrBought) {
    const auto dress = TestCustomizable::Make("dress", {"-rags", "silk"});
    auto hair = std::make_shared<CharacterCustomizable>();
    for (const char* const id : {"bun", "curls"}) {
        hair->variationsList.push_back(std::make_shared<CharacterVariation>());
        hair->variationsList.back()->id = id;
    }
    hair->variationsList[1]->isPurchasable = true;
    const auto offered = [this](const SharedCustomizable& one) {
        const auto sorted =
            system.choosableCustomizableFactory.Create(one)->GetSortedVariationCollection(one);
        return IdsOf(sorted.SortedGroups.front().variations);
    };
    EXPECT_EQ(offered(dress), "silk");
    EXPECT_EQ(offered(hair), "curls");
    EXPECT_EQ(IdsOf(system.choosableCustomizableFactory.Create(table)->AllVariations()),
              "broken oak painted hatch plain cloth");
}

TEST_F(ChoosingTest, PeopleAreDressedByKind) {
    struct Dressed : IEpisodeCharacterCustomizablesFactory {
        EpisodeCharacterCustomizableCollection all{{{CustomizableType::Salon, "table"},
                                                    {CustomizableType::Wardrobe, "lamp"},
                                                    {CustomizableType::Salon, "hidden"},
                                                    {CustomizableType::Salon, "seat"}}};
        const EpisodeCharacterCustomizableCollection* TryCreateCustomizables() override {
            return &all;
        }
        const EpisodeCharacterCustomizableCollection* TryCreateCustomizables(
            const Episode*) override {
            return &all;
        }
    } dressed;
    const CharacterCustomizablesFinder finder(dressed, customizables,
                                              system.customizableButtonVisibilityRegistry);
    EXPECT_FALSE(finder.IsAnyVisibleWithType(CustomizableType::Salon));
    for (const char* const id : {"table", "seat", "lamp"})
        choices.model.UnlockCustomizableForUserEditing(id);
    EXPECT_TRUE(finder.IsAnyVisibleWithType(CustomizableType::Salon));
    EXPECT_EQ(IdsOf(finder.FindCustomizablesWithSameTypeAsCustomizable(*seat)), "table seat");
    EXPECT_EQ(IdsOf(finder.FindCustomizablesWithSameTypeAsCustomizable(*tableTop)), "");
}

// ---------------------------------------------------------------- registries
TEST(CustomizationRegistries, FactoriesAreAskedInTheirOrder) {
    struct Factory : ICustomizableVariationButtonFactory {
        Factory(int order, const char* name, bool makes = false)
            : order(order), name(name), makes(makes) {}
        int Order() const override { return order; }
        std::unique_ptr<Node> TryCreateButton(const SharedCustomizable&,
                                              const SharedVariation&) override {
            AddToLog(name);
            return makes ? std::make_unique<Node>(name) : nullptr;
        }
        const int order;
        const char* const name;
        const bool makes;
    } usual(0, "usual", true), a(0, "a"), b(100, "b"), c(50, "c"), d(50, "d"), last(-1, "e", true);
    CustomizableVariationButtonFactoryRegistry registry(usual);
    for (Factory* const one : {&a, &b, &c, &d}) registry.Register(*one);
    TakeLog();
    EXPECT_EQ(registry.TryCreateButton(nullptr, nullptr)->name, "usual");
    EXPECT_EQ(TakeLog(), "b c d a usual");
    registry.Register(last);
    EXPECT_EQ(registry.TryCreateButton(nullptr, nullptr)->name, "e");
}

TEST(CustomizationRegistries, OneProviderCanRefuse) {
    struct Provider : ICustomizationAvailabilityProvider {
        explicit Provider(bool answer) : answer(answer) {}
        bool Ask() const { return AddToLog(answer ? "yes" : "no"), answer; }
        bool IsVariationAvailable(const SharedCustomizable&,
                                  const SharedVariation&) const override {
            return Ask();
        }
        bool IsVariationVisible(const SharedCustomizable&, const SharedVariation&) const override {
            return true;
        }
        bool IsVariationPreferred(const SharedCustomizable&,
                                  const SharedVariation&) const override {
            return Ask();
        }
        const bool answer;
    };
    const Provider yes(true), no(false);
    CustomizationAvailabilityProviderRegistry registry;
    EXPECT_TRUE(registry.IsVariationPreferred(nullptr, nullptr));
    for (const Provider* const one : {&yes, &no, &yes}) registry.Register(*one);
    TakeLog();
    EXPECT_FALSE(registry.IsVariationAvailable(nullptr, nullptr));
    EXPECT_EQ(TakeLog(), "yes no");
    EXPECT_TRUE(registry.IsVariationVisible(nullptr, nullptr));
}

TEST_F(ChoosingTest, TheUsualButtonShowsAnIconOrANumber) {
    static const bool registered =
        (RegisterCustomizationViewClasses(), RegisterTextureClasses(), true);
    ASSERT_TRUE(registered);
    files["Customization/CustomizableVariationButton"] = R"({
        place: {},
        CustomizableVariationButton: {
          icon: "Icon", label: "Label", iconRoot: "Picture", noIconRoot: "Number",
          noIconNumber: "Number", selection: "Mark", buyContent: "Buy", priceLabel: "Buy/Price",
        },
        children: {
          Icon: { TextureWidget: {} }, Label: { Text: {} }, Picture: {}, Number: { Text: {} },
          Mark: {
            CustomizationSelectionWidget: { selectedPivot: "On", deselectedPivot: "Off" },
            children: { On: {}, Off: {} },
          },
          Buy: { children: { Price: { Text: {} } } },
        } })";
    struct Outfits final : IOutfitsCustomizationModel {
        bool IsPurchased(const std::string& id) const override { return id == "hatch"; }
        bool IsPurchasable(const std::string& id) const override { return id != "broken"; }
        int GetPrice(const std::string&) const override { return 40; }
    } const sold;
    const CustomizationSelectionWidgetController marks(choices.model);
    DefaultCustomizableVariationButtonFactory factory(sold);
    choices.model.SetVariation("table", "hatch");
    Node& row = Show("").Root();
    const auto shown = [](Node& button) {
        std::string names;
        for (const char* const path : {"Picture", "Number", "Mark/On", "Mark/Off", "Buy"})
            if (button.FindNode(path)->ActiveSelf()) names += std::string(path) + " ";
        return names + button.FindNode("Number")->Find<Text>()->Get();
    };
    std::vector<Node*> buttons;
    for (const SharedVariation& variation : table->Variations())
        buttons.push_back(&row.Add(factory.TryCreateButton(table, variation)));
    EXPECT_EQ(shown(*buttons[0]), "Number Mark/Off 0");
    EXPECT_EQ(shown(*buttons[2]), "Number Mark/Off Buy 2");
    EXPECT_EQ(shown(*buttons[3]), "Number Mark/On 3");
    choices.model.SetVariation("table", "painted");
    buttons[2]->FindNode("Icon")->Find<TextureWidget>()->SetIsLoaded(true);
    EXPECT_EQ(shown(*buttons[2]), "Picture Mark/On Buy 2");
    EXPECT_EQ(shown(*buttons[3]), "Number Mark/Off 3");
    EXPECT_EQ(buttons[2]->FindNode("Icon")->Find<TextureWidget>()->TextureId(), "tablepainted");
}

// ---------------------------------------------------------------- in the place
TEST_F(ChoosingTest, ThingsBesideAChoicePlayWithIt) {
    struct Marker final : Component, ICustomizableVisualizer {
        std::string id = "table";
        const std::string& CustomizableId() const override { return id; }
        void SetCustomizableId(std::string) override {}
        CustomizableType Type() const override { return CustomizableType::Primary; }
        void SetType(CustomizableType) override {}
    };
    struct Player final : ISceneObjectAnimationPlayer {
        void Play(Node& node, Ref<SceneObjectAnimation>) override { AddToLog(node.name); }
        void Stop(Node&) override {}
        void Clear() override {}
        void Step() override {}
        bool AnyRunning() const override { return false; }
    } player;
    IChooseCustomizationFlowEvents events;
    const CustomizableSelectionAnimatorController controller(player, events);
    const auto add = [this](const char* name, bool hasProp, bool fromScenes) -> Node& {
        auto node = std::make_unique<Node>(name);
        auto& animator = node->Add<CustomizableSelectionAnimator>();
        animator.animator = node->Add<SceneObjectAnimator>();
        if (hasProp) animator.prop = node->Add<Marker>();
        animator.shouldPlayFromCutsceneFlows = fromScenes;
        node->Add<LifecycleBroadcaster>();
        return tree.CurrentScene().Add(std::move(node));
    };
    add("lamp", true, false);
    add("curtain", true, true);
    add("end", false, false);
    Node& off = add("off", true, true);
    off.SetActive(false);
    const auto heardOf = [&](const SharedCustomizable& one, OpenedBy by) {
        events.FlowStarted.Raise(one, by);
        AddToLog("|");
        events.FlowEnded.Raise(one, by);
        return TakeLog();
    };
    EXPECT_EQ(heardOf(table, OpenedBy::Player), "lamp curtain | end");
    EXPECT_EQ(heardOf(table, OpenedBy::Story), "curtain |");
    EXPECT_EQ(heardOf(seat, OpenedBy::Player), "| end");
}

TEST_F(ChoosingTest, LinksAreFollowedOnlyOneStep) {
    struct Marker final : Component, ICustomizableVisualizer {
        std::string id;
        const std::string& CustomizableId() const override { return id; }
        void SetCustomizableId(std::string newId) override { id = std::move(newId); }
        CustomizableType Type() const override { return CustomizableType::Primary; }
        void SetType(CustomizableType) override {}
    };
    const LinkedCustomizableController links(choices.model);
    const auto follow = [this](const char* who, const char* whom, const char* when,
                               const char* then) -> Node& {
        auto node = std::make_unique<Node>(who);
        if (*who) node->Add<Marker>().id = who;
        auto& link = node->Add<LinkedCustomizable>();
        link.LinkedCustomizableId = whom;
        link.LinkedVariations = {{when, then}};
        node->Add<LifecycleBroadcaster>();
        return tree.CurrentScene().Add(std::move(node));
    };
    Node& rug = follow("rug", "sofa", "red", "rose");
    follow("cat", "rug", "rose", "pink");
    follow("sofa", "rug", "rose", "red");
    follow("", "sofa", "red", "lost");
    choices.model.SetVariation("sofa", "red");
    EXPECT_EQ(Now("sofa") + Now("rug") + Now("cat"), "redrose-");
    choices.model.SetVariation("sofa", "blue");
    EXPECT_EQ(Now("rug"), "none") << "there is no variation to go with it";
    EXPECT_EQ(links.IterateLinkedCustomizableIDs("sofa"), std::vector<std::string>{"rug"});
    rug.Destroy();
    Frame();
    choices.model.SetVariation("sofa", "red");
    EXPECT_EQ(Now("rug"), "none");
}
