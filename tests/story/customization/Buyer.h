// A player who is offered things in views, with a shop that sells more coins.
#pragma once
#include "economy/items/OwnedItems.h"
#include "economy/shop/IShopViewFlowFactory.h"
#include "economy/visuals/ISpendItemAnimationFlowFactory.h"
#include "story/customization/PurchaseView.h"
#include "story/rendering/textures/TextureWidget.h"
#include "ui/views/canvas/canvas_views.h"

struct Buyer : OwnedItems, CanvasViewsTest {
    static void SetUpTestSuite() {
        CanvasViewsTest::SetUpTestSuite();
        Once<[] { RegisterComponent<TextureWidget>("TextureWidget"); }>();
    }
    template <auto registerClasses> static void Once() {
        static const bool done = (registerClasses(), true);
        ASSERT_TRUE(done);
    }
    using OwnedItems::OwnedItems;

    struct Moment final : IFlow {
        explicit Moment(std::function<void()> happens) : happens(std::move(happens)) {}
        Routine Run() override {
            happens();
            co_yield NextStep;
        }
        const std::function<void()> happens;
    };
    struct Shop final : IShopViewFlowFactory {
        explicit Shop(IInventoryService& inventory) : inventory(inventory) {}
        std::shared_ptr<IFlow> CreateFlow(int coinsNeeded) override {
            return std::make_shared<Moment>([this, coinsNeeded] {
                AddToLog(Format("shop:{0}", coinsNeeded));
                inventory.Add("Coin", coins, {});
            });
        }
        IInventoryService& inventory;
        int coins = 0;  // added on each visit
    };
    struct Spending final : ISpendItemAnimationFlowFactory {
        std::shared_ptr<IFlow> Create(SpendItemAnimation animation) override {
            return std::make_shared<Moment>(
                [cost = animation.cost] { AddToLog(Format("paid:{0}", cost)); });
        }
    };

    using Button = Event<> PurchaseView::*;
    // Presses these buttons one after another, each when the view is open. Returns the answer.
    ConfirmCustomizationItemResult Answer(IConfirmItemFlowFactory& flows,
                                          const SharedCustomizable& customizable,
                                          const SharedVariation& variation,
                                          const std::vector<Button>& buttons) {
        const EnumeratorResult<ConfirmCustomizationItemResult> result;
        const Fiber fiber(::Run(flows.Create(customizable, variation, result)));
        for (const Button button : buttons) {
            for (int i = 0; i < 4; ++i) Frame();
            auto* const view = dynamic_cast<PurchaseView*>(stack.TopView());
            if (view) (view->*button).Raise();
        }
        for (int i = 0; i < 8; ++i) Frame();
        EXPECT_TRUE(fiber.IsTerminated());
        EXPECT_EQ(stack.Count(), 0);
        return result;
    }

    Shop shop{inventory};
    Spending spending;
};
