#include "boot/configuration/IConfigGetter.h"
#include "foundation/call_log.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "liveops/entrypoints/FeatureSideButtonAnimations.h"

#include <gtest/gtest.h>

namespace {
struct Button : IFeatureSideButtonAnimator {
    Button(std::string name, Column column, float height, IFeatureSideButtonAnimatorRegistry& all)
        : name(std::move(name)), column(column), height(height), all(all) {
        all.Register(*this);
        all.Register(*this);
    }
    ~Button() override { all.Unregister(*this); }

    Column GetColumn() const override { return column; }
    float GetVerticalPosition() const override { return height; }
    bool HasAnimationsToPlay() const override { return steps > 0; }
    Routine PlayAnimations() override {
        for (; steps > 0; --steps) {
            AddToLog(name);
            co_yield NextStep;
        }
    }
    void StopAnimations() override { AddToLog("stop" + name); }

    std::string name;
    Column column;
    float height;
    int steps = 2;
    IFeatureSideButtonAnimatorRegistry& all;
};

struct SideButtonAnimationsTest : testing::Test, IConfigGetter<FeatureSideButtonAnimationsConfig> {
    SideButtonAnimationsTest() {
        FiberCtrl::Begin();
        TakeLog();
    }
    std::shared_ptr<const FeatureSideButtonAnimationsConfig> Get() const override {
        return std::make_shared<FeatureSideButtonAnimationsConfig>(enabled);
    }

    // Returns what is animated before the main screen continues.
    std::string Run() {
        Fiber mainFlow(system.animationsInvoker.Run());
        for (int i = 0; i < 10 && !mainFlow.IsTerminated(); ++i) FiberCtrl::Step();
        EXPECT_TRUE(mainFlow.IsTerminated());
        return TakeLog();
    }

    bool enabled = true;
    IFeatureSideButtonAnimatorEvents events;
    FeatureSideButtonAnimationsSystem system{events, *this};
    using Column = IFeatureSideButtonAnimator::Column;
    Button right{"C", Column::Right, 9, system.animatorRegistry},
        low{"B", Column::Left, 1, system.animatorRegistry};
    std::unique_ptr<Button> high =
        std::make_unique<Button>("A", Column::Left, 5, system.animatorRegistry);
};
}  // namespace

TEST_F(SideButtonAnimationsTest, AllMoveAtOnceWhenTheMainScreenIsBack) {
    EXPECT_EQ(Run(), "") << "no animations were requested";
    low.steps = 0;
    events.PrepareAnimations.Raise();
    events.PrepareAnimations.Raise();
    EXPECT_EQ(Run(), "A C A C");
    right.steps = 1;
    EXPECT_EQ(Run(), "") << "both requests have been used up";

    enabled = false;
    events.PrepareAnimations.Raise();
    EXPECT_EQ(Run(), "");
    enabled = true;
    events.PrepareAnimations.Raise();
    EXPECT_EQ(Run(), "C") << "the button still has its animation";
}

TEST_F(SideButtonAnimationsTest, TheyEndWhenTheScreenIsLost) {
    events.PrepareAnimations.Raise();
    Fiber mainFlow(system.animationsInvoker.Run());
    EXPECT_EQ(TakeLog(), "A B C");
    high.reset();
    FiberCtrl::Step();
    EXPECT_EQ(TakeLog(), "B C") << "a button may be destroyed while it moves";
    events.InterruptAnimations.Raise();
    EXPECT_EQ(TakeLog(), "stopC stopB");
    EXPECT_FALSE(system.animationsInvoker.IsRunning());
}
