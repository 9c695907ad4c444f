// Everything that choices need, with a view that the tests operate. The customizables aren't in a
// place: ToldProps only records what would happen there.
#pragma once
#include "foundation/flows/flow_stack.h"
#include "story/customization/NoOutfits.h"
#include "story/customization/TestCustomizable.h"
#include "story/customization/choosing/CustomizationSystem.h"
#include "story/customization/choosing/IChooseCustomizationView.h"
#include "story/customization/core/CustomizablesRegistry.h"
#include "story/customization/core/StoredChoices.h"
#include "story/episodes/IEpisodeCharacterCustomizablesFactory.h"
#include "story/props/ICachedPropVariationLoader.h"
#include "story/props/IPropVisualizerController.h"
#include "ui/views/canvas/canvas_views.h"
#include "ui/views/stack/GenericView.h"

#include <algorithm>

inline std::string IdsOf(const auto& things) {
    std::string ids;
    for (const auto& one : things) ids += (ids.empty() ? "" : " ") + one->Id();
    return ids;
}

struct TestChooseView final : GenericView, IChooseCustomizationView {
    struct VariationButton final : ICustomizableVariationButton {
        VariationButton(Node& root, bool isNew) : root(root), isNew(isNew) {}
        Node& Root() override { return root; }
        bool IsMarkedNew() const override { return isNew; }
        Node& root;
        const bool isNew;
        Connection clicked;
    };

    void UpdateUI(const IChoosableCustomizable& customizable, ICustomizableVariationButtonFactory&,
                  const ChooseCustomizationFlowParameters& parameters) override {
        canCancel = parameters.CanCancel;
        showsOptions = parameters.ShowOptions;
        choices.clear();
        buttons.clear();
        for (const SharedCustomizable& row : customizable.AllCustomizables())
            for (const auto& group : customizable.GetSortedVariationCollection(row).SortedGroups)
                for (const SharedVariation& variation : group.variations) AddButton(row, variation);
    }
    void AddButton(const SharedCustomizable& row, const SharedVariation& variation) {
        auto& button = buttons.emplace_back(
            std::make_unique<VariationButton>(Owner(), variation->Id() == newest));
        button->clicked = button->ButtonClicked.Connect(
            [this, row, variation] { VariationChanged.Raise(row, variation); });
        choices.push_back({variation, button.get()});
    }
    void UpdateTabs(const IChoosableCustomizable&, const std::vector<SharedCustomizable>& all,
                    const ChooseCustomizationFlowParameters&) override {
        tabs = all;
    }
    void SetLockedTabs(bool) override {}
    double DelayBeforeFadingOut() const override { return 0; }
    void HideFlowUI(bool hide) override { showsCancel = !hide && canCancel; }
    void DisableAccept() override { showsAccept = false; }
    void EnableAccept() override { showsAccept = true; }
    void HideSecondary() override { showsSecondary = false; }
    void ShowSecondary() override { showsSecondary = true; }
    void FocusMainVariation(const OptionalId& id) override { focus = id.value_or("-"); }
    void FocusSecondaryVariation(const OptionalId&) override {}
    std::vector<Choice> Choices() const override { return choices; }

    void Tap(const std::string& variation) {
        const auto found = std::ranges::find(choices, variation,
                                             [](const Choice& one) { return one.variation->Id(); });
        if (found == choices.end()) throw std::runtime_error(variation + " isn't offered");
        found->button->ButtonClicked.Raise();
    }

    static inline std::string newest;  // the variation that is marked as new
    std::string focus;
    std::vector<Choice> choices;
    std::vector<std::unique_ptr<VariationButton>> buttons;
    std::vector<SharedCustomizable> tabs;
    bool showsOptions = false;
    bool canCancel = false, showsCancel = false, showsAccept = false, showsSecondary = false;
};

struct ToldProps final : IPropVisualizerController, ICachedPropVariationLoader {
    void InitializeComponent(PropVisualizer&) override {}
    void TeardownComponent(PropVisualizer&) override {}
    void Step() override {}
    bool AnyAnimating() const override { return isAnimating; }
    void PlayBuildAnimation(const std::string& id) override { AddToLog("builds-" + id); }
    std::vector<IPropVariationVisualizer*> IterateVariationVisualizers(
        const std::string&) override {
        return {};
    }
    Routine CacheVariations(std::vector<SharedVariation>) override {
        AddToLog("loads");
        for (int i = 0; i < framesToLoad; ++i) co_yield NextStep;
    }
    void ClearCache() override { AddToLog("forgets"); }

    bool isAnimating = false;
    int framesToLoad = 0;
};

// A wipe that takes some frames before and after the new look.
struct Wipe final : ICustomizationTransitionAnimator {
    explicit Wipe(std::string effect) : effect(std::move(effect)) {}
    Routine PlaySwapAnimation() override {
        AddToLog(effect);
        co_yield NextStep;
        co_yield NextStep;
        ApplyToModel();
    }
    Routine PlayPostSwapAnimation() override { co_yield NextStep; }
    void CleanUp() override { AddToLog(effect + "-clean"); }
    const std::string& EffectID() const override { return effect; }
    bool IsSkippable() const override { return true; }
    const std::string effect;
};

// Creates a wipe for each customizable in "effects", which maps ids of customizables to ids of
// effects.
struct Wipes final : ICustomizationTransitionAnimatorFactory {
    std::shared_ptr<ICustomizationTransitionAnimator> CreateAnimator(
        const CustomizationTransition& transition) override {
        const auto found = effects.find(transition.customizable->Id());
        return found != effects.end() ? std::make_shared<Wipe>(found->second) : nullptr;
    }
    std::map<std::string, std::string> effects;
};

struct NoFlights final : ICustomizationCameraAnimatorFactory {
    struct Flight final : ICustomizationCameraAnimator, IShiftCameraAnimator {
        void AnimateToCustomizable(const IObjectId& one) override { AddToLog("to-" + one.Id()); }
        void AnimateToInitial() override { AddToLog("back"); }
        void Release() override {}
        Routine AnimatedRelease() override { co_return; }
        bool IsAnimating() const override { return false; }
    };
    std::unique_ptr<ICustomizationCameraAnimator> Create(SnapToFirst) override {
        return std::make_unique<Flight>();
    }
    std::unique_ptr<IShiftCameraAnimator> CreateShift(ShiftCameraAnimatorMode) override {
        return std::make_unique<Flight>();
    }
};

struct NobodyToDress final : IEpisodeCharacterCustomizablesFactory {
    const EpisodeCharacterCustomizableCollection* TryCreateCustomizables() override {
        return nullptr;
    }
    const EpisodeCharacterCustomizableCollection* TryCreateCustomizables(const Episode*) override {
        return nullptr;
    }
};

struct NoButtons final : ICustomizableButtonPool {
    Routine LoadPool() override { co_return; }
    CustomizableButton* Create(ICustomizableVisualizer&) override { return nullptr; }
    bool Destroy(CustomizableButton&) override { return false; }
};

struct ChoosingTest : CanvasViewsTest, IVariationSorter, IChosenCustomizationValidator {
    static void SetUpTestSuite() {
        CanvasViewsTest::SetUpTestSuite();
        static const bool registered = (RegisterComponent<TestChooseView>("TestChooseView"), true);
        ASSERT_TRUE(registered);
    }
    ChoosingTest() {
        files["Customization/ChooseCustomizationView"] =
            "{ place: {}, Canvas: {}, TestChooseView: {} }";
        system.variationSorterRegistry.RegisterSorter(*this);
        system.chosenCustomizationValidatorRegistry.Register(*this);
        system.customizationTransitionAnimatorFactoryController.RegisterFactory(wipes);
        for (const auto& one : {table, tableTop, seat, lamp})
            customizables.RegisterCustomizable(one);
    }

    void Sort(const SharedCustomizable&, const std::vector<SharedVariation>& variations,
              SortedVariationCollection& sorted) override {
        sorted["Shop"] = variations;
    }
    // Variations that aren't in "refusals" pass.
    Routine ValidateSelection(
        SharedCustomizable, SharedVariation variation,
        EnumeratorResult<ChosenCustomizationValidatorResult> result) override {
        const auto refused = refusals.find(variation->Id());
        if (refused != refusals.end()) result.value = refused->second;
        co_return;
    }

    void Frames(int count) {
        for (; count > 0; --count) Frame();
    }
    void FramesUntil(const std::function<bool()>& done) {
        for (int frames = 0; !done(); ++frames) {
            if (frames == 200) throw std::runtime_error("this never happens: " + TakeLog());
            Frame();
        }
    }
    // Opens a choice, and waits until its view reacts to touches.
    TestChooseView& Open(const SharedCustomizable& customizable,
                         ChooseCustomizationFlowParameters parameters = {}) {
        flow = system.customizationFlowFactory.CreateFlow(customizable, std::move(parameters));
        flows.Push(flow);
        FramesUntil([this] { return View(); });
        Frames(10);
        return *View();
    }
    TestChooseView* View() const { return dynamic_cast<TestChooseView*>(stack.TopView()); }
    void UntilClosed() {
        FramesUntil([this] { return flows.TraverseStack().empty(); });
        Frame();
    }
    std::string Now(const std::string& id) const {
        return choices.model.TryGetVariation(id).value_or("-").value_or("none");
    }

    // The variation that the game would load at its next start.
    OptionalId OnDisk(const std::string& id) {
        KorvanePlayerPrefs::OnFrameEnd();
        return choices.OnDisk().customizableVariations[id];
    }

    const std::shared_ptr<TestCustomizable> table =
        TestCustomizable::Make("table", {"-broken", "oak", "painted", "hatch"});
    const std::shared_ptr<TestCustomizable> tableTop =
        TestCustomizable::Make("tableTop", {"plain", "cloth"});
    const std::shared_ptr<TestCustomizable> seat =
        TestCustomizable::Make("seat", {"chair", "sofa"});
    const std::shared_ptr<TestCustomizable> lamp = TestCustomizable::Make("lamp", {"tin", "glass"});

    std::map<std::string, ChosenCustomizationValidatorResult> refusals;
    StoredChoices choices;
    CustomizablesRegistry customizables;
    ToldProps props;
    NoFlights flights;
    Wipes wipes;
    NobodyToDress nobody;
    const NoOutfits outfits;
    NoButtons noButtons;
    CustomizationSystem system{choices.model,
                               stack,
                               motion.playerFactory,
                               customizables,
                               props,
                               props,
                               canvasViews.viewFocusAnimatorController,
                               contentLoader,
                               flights,
                               nobody,
                               outfits,
                               noButtons};
    FlowStack flows;  // declared after all that open flows use, so that it's destroyed first
    std::shared_ptr<IFlow> flow;
};
