// The present for a choice: granted once, and displayed with the amounts from before the grant.
#include "boot/configuration/IConfigGetter.h"
#include "economy/grants/IGameItemsDistributor.h"
#include "rewards/core/IRewardWidgetController.h"
#include "rewards/core/IVisualRewardFactory.h"
#include "rewards/core/RewardPackageWidget.h"
#include "story/customization/Buyer.h"
#include "story/customization/TestCustomizable.h"
#include "story/customization/choosing/CustomizationRegistries.h"
#include "story/customization/choosing/IChooseCustomizationView.h"
#include "story/customization/items/CustomizationPrizeRewardHandler.h"
#include "story/customization/items/CustomizationRewards.h"

// Runs the whole ceremony for a present and records its order in the call log. Prizes plays the
// configuration, the distributor and both visual factories itself, so the handler calls back into
// the fixture at each stage. Show drives the handler frame by frame, touches the view where one
// has opened, and returns what was logged. The given presents are kept in the fixture's document,
// so a second Show in the same test meets the memory of the first.
void RegisterCustomizationItemClasses();

namespace {
struct ShownWidget final : IRewardWidgetController {
    void Initialize(Node&, std::vector<Ref<IRewardTransactionTarget>>) override {}
    void HidePackage() override {}
    void ShowItems() override {}
    // With a bare co_return these routines end without waiting for anything, so the flow goes
    // straight on to its next stage.
    Routine RunOpenFlow(RewardStateWriter) override { co_return; }
    Routine RunOpen() override { co_return AddToLog("open"); }
    void AddReward(std::shared_ptr<VisualReward>, Node&) override {}
    Routine RunClaimFlow() override { co_return AddToLog("claim"); }
    void ShowCurrentAmounts() override {}
};

struct Prizes : Buyer,
                IConfigGetter<CustomizationRewardConfig>,
                IGameItemsDistributor,
                IVisualRewardFactory,
                IRewardWidgetControllerFactory {
    static void SetUpTestSuite() {
        Buyer::SetUpTestSuite();
        Once<RegisterCustomizationItemClasses>();
        Once<[] { RegisterComponent<RewardPackageWidget>("RewardPackageWidget"); }>();
    }
    Prizes()
        : Buyer([](SettingsSections& sections) {
              sections.Add<CustomizationRewardsPersistableState>("customizationRewards",
                                                                 Table::Private);
          }) {
        files[CustomizationRewardView::path] =
            R"({ place: {}, Canvas: {}, CustomizationRewardView: { packageWidget: "A", rewardAnimation: ".", targetFrame: "B", rewardAnchor: "A",
                                                     rewardWidgetPivot: "B", claimPivot: "B", backgroundAnimation: "." },
                 ClipPlayer: {}, children: { A: { place: {}, RewardPackageWidget: {} }, B: { place: {} } } })";
    }
    std::shared_ptr<const CustomizationRewardConfig> Get() const override {
        auto config = std::make_shared<CustomizationRewardConfig>();
        // Two rewards share one name to settle which is granted. The first wins, so the log has
        // "grant:5" and not 9.
        for (const int amount : {5, 9})
            config->Rewards.push_back({"the hat", {.items = {{{"Inventory", "Coin"}, amount}}}});
        return config;
    }
    void Distribute(const GameItemsDistributionPackage& granted) override {
        AddToLog(Format("grant:{0}", granted.package.items.front().amount));
    }
    std::shared_ptr<VisualReward> CreateVisualReward(
        std::shared_ptr<const RewardPackage>) override {
        // Logged when the visual is made. Its place before "grant:5" in the expected text shows
        // that the visual exists before the amounts can change.
        AddToLog("display");
        return std::make_shared<VisualReward>();
    }
    std::unique_ptr<IRewardWidgetController> CreateRewardWidgetController(
        std::shared_ptr<VisualReward>) override {
        return std::make_unique<ShownWidget>();
    }

    std::string Show(const std::string& id) {
        const Fiber fiber(handler.ShowPrize({TestCustomizable::Make(id, {}),
                                             {},
                                             [] { AddToLog("started"); },
                                             [] { AddToLog("second-row"); }}));
        // Touches the reward and then the claim button, with twelve frames before each for the
        // view to get ready. If no view has opened, as for "shoe", the cast gives null and the
        // touch is skipped.
        for (Event<> CustomizationRewardView::* const touch :
             {&CustomizationRewardView::RewardClicked, &CustomizationRewardView::ClaimClicked}) {
            for (int i = 0; i < 12; ++i) Frame();
            if (auto* const view = dynamic_cast<CustomizationRewardView*>(stack.TopView()))
                (view->*touch).Raise();
        }
        for (int i = 0; i < 12; ++i) Frame();
        // However the ceremony went, it must have ended by itself and left no view on the stack.
        EXPECT_TRUE(fiber.IsTerminated());
        EXPECT_EQ(stack.Count(), 0);
        return TakeLog();
    }

    CustomizationRewardGetter getter{*this};
    GivenRewardsModel given{document};
    CustomizationPrizeHandlerRegistry registry;
    CustomizationPrizeRewardHandler handler{{stack, getter, *this, *this, *this, given}, registry};
};
}  // namespace

TEST_F(Prizes, AreGivenOnce) {
    EXPECT_EQ(Show("shoe"), "") << "there is no present for it";
    // The grant comes before "open" and "claim", so the player has the present before the widget
    // is opened.
    EXPECT_EQ(Show("hat"), "started display grant:5 second-row open claim");
    EXPECT_EQ(Show("hat"), "");

    // Merging joins both sides, so a present given on either device counts as given on both.
    CustomizationRewardsPersistableState own{{{"A", true}}};
    own.MergeFromOther({{{"B", true}}}, nullptr);
    EXPECT_EQ(own.GivenRewards, (std::map<std::string, bool>{{"A", true}, {"B", true}}));
}
