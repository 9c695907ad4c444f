/*
 * Drives a stack of flows step by step and compares the order of their notices as text. Flows and
 * the stack's Changed hook write to one shared log; a helper steps all fibers once, then returns
 * and empties that log. Another helper prints the stack from the bottom up, followed by the top,
 * which can lag behind while a flow takes its time to leave. The random test counts overlapping
 * changes instead of reading the log.
 */
#include "foundation/flows/flow_stack.h"

#include "foundation/call_log.h"
#include "foundation/random/random.h"

#include <gtest/gtest.h>

namespace {
struct Named {
    std::string name;
    int steps;  // until it ends
    explicit Named(std::string name, int steps = 100) : name(std::move(name)), steps(steps) {}
};

// Casts across from IFlow to Named, so a flow that is no Named throws std::bad_cast. No flow gives
// "-".
std::string NameOf(const std::shared_ptr<IFlow>& flow) {
    return flow ? dynamic_cast<Named&>(*flow).name : "-";
}

template <class Kind> struct LoggingFlow : Kind, Named {
    using Named::Named;

    Routine Run() override {
        // The count falls after the yield. When a test sets steps to 0 while the flow waits, it
        // becomes -1 and the loop ends at the next step.
        for (AddToLog(name + "-runs"); steps > 0; --steps) co_yield NextStep;
        AddToLog(name + "-ends");
    }
    void OnExit() override { AddToLog(name + "-exit"); }
};

using PlainFlow = LoggingFlow<IFlow>;

struct NotifiedFlow : LoggingFlow<INotifiedFlow> {
    using LoggingFlow::LoggingFlow;
    // In the log "b<a" means that b enters from a, and "b>a" that b leaves to a. Slow flows double
    // the sign.
    void Enter(std::shared_ptr<IFlow> from) override { AddToLog(name + "<" + NameOf(from)); }
    void Leave(std::shared_ptr<IFlow> to) override { AddToLog(name + ">" + NameOf(to)); }
};

// Takes a step to enter and another one to leave.
struct SlowFlow : LoggingFlow<IFlowWithTransitions> {
    using LoggingFlow::LoggingFlow;
    Routine Enter(std::shared_ptr<IFlow> from) override {
        co_yield NextStep;
        // Logged after the yield, so the entry marks the end of the transition, not its start.
        AddToLog(name + "<<" + NameOf(from));
    }
    Routine Leave(std::shared_ptr<IFlow> to) override {
        co_yield NextStep;
        AddToLog(name + ">>" + NameOf(to));
    }
    void LeaveInstantly() override { AddToLog(name + ">>|"); }
};

struct FlowStackTest : testing::Test {
    // Drops what earlier tests have left in the shared log.
    FlowStackTest() { TakeLog(); }

    template <class Flow> std::shared_ptr<Flow> Push(std::string name, int steps = 100) {
        auto flow = std::make_shared<Flow>(std::move(name), steps);
        flows.Push(flow);
        return flow;
    }

    std::string Next() {
        FiberCtrl::Step();
        return TakeLog();
    }

    std::string Stack() const {
        std::string names;
        for (const auto& flow : flows.TraverseStack()) names += NameOf(flow);
        return names + " top " + NameOf(flows.Top());
    }

    // Declared before the connection, so it is destroyed after it.
    FlowStack flows;
    // The hook gets the new top first, but the log shows the old one first: "(ab)" is a change
    // from a to b.
    Connection changes = flows.Changed.Connect(
        [](const auto& now, const auto& old) { AddToLog("(" + NameOf(old) + NameOf(now) + ")"); });
};
}  // namespace

TEST_F(FlowStackTest, NotifiesFlowsWhenTheTopChanges) {
    const auto a = Push<NotifiedFlow>("a");
    // Plain notices come from within Push, while the body waits for the next step.
    EXPECT_EQ(TakeLog(), "(-a) a<-");
    EXPECT_EQ(Next(), "a-runs");
    const auto b = Push<NotifiedFlow>("b");
    EXPECT_EQ(TakeLog(), "a>b (ab) b<a");
    EXPECT_EQ(Next(), "b-runs");
    b->steps = 0;
    EXPECT_EQ(Next(), "b-ends b-exit b>a (ba) a<b");
    a->steps = 0;
    EXPECT_EQ(Next(), "a-ends a-exit a>- (a-)");
    EXPECT_EQ(Stack(), " top -");
}

TEST_F(FlowStackTest, FlowsBelowTheTopEndWithoutNotice) {
    const auto a = Push<NotifiedFlow>("a"), b = Push<NotifiedFlow>("b");
    Next();
    a->steps = 0;
    // Without a change of the top, neither Leave nor Changed is called.
    EXPECT_EQ(Next(), "a-ends a-exit");
    EXPECT_EQ(Stack(), "b top b");
}

TEST_F(FlowStackTest, WaitsForSlowTransitions) {
    Push<SlowFlow>("a");
    EXPECT_EQ(TakeLog(), "(-a)");
    EXPECT_EQ(Next(), "a<<-");
    Push<SlowFlow>("b");
    // The new flow is in the stack at once, but a stays on top until it has left.
    EXPECT_EQ(Stack(), "ab top a");
    EXPECT_EQ(Next(), "a-runs a>>b (ab)");
    EXPECT_EQ(Next(), "b<<a");
    EXPECT_EQ(Next(), "b-runs");
    flows.TerminateAll();
    // Only the top is told to leave instantly, and Changed is not called. The exits follow from
    // the bottom up.
    EXPECT_EQ(TakeLog(), "b>>| a-exit b-exit");
}

TEST_F(FlowStackTest, LetsEachFlowEnterBeforeItsBodyBegins) {
    Push<SlowFlow>("a");
    for (int i = 0; i < 2; ++i) Next();
    Push<SlowFlow>("b");
    Push<SlowFlow>("c");
    std::string all;
    for (int i = 0; i < 5; ++i) all += Next() + " ";
    // Although c was pushed right after b, b still enters and begins its body before it leaves. A
    // step that logged nothing would show as a double space.
    EXPECT_EQ(all, "a>>b (ab) b<<a b-runs b>>c (bc) c<<b c-runs ");
}

// Flows are pushed, end and are terminated at random, even by flows that are entering or leaving.
TEST_F(FlowStackTest, NeverMixesTwoChanges) {
    // Shared by all random flows. The fixed seed makes each run repeat the same choices, and
    // changing must never exceed 1.
    struct Chance {
        FlowStack& flows;
        SeededRandom random{1};
        int changing = 0, bodies = 0;
    } chance{flows};

    struct RandomFlow : IFlowWithTransitions, Named {
        explicit RandomFlow(Chance& chance) : Named("x"), chance(chance) {}
        Routine Enter(std::shared_ptr<IFlow>) override { return Change(); }
        Routine Leave(std::shared_ptr<IFlow>) override { return Change(); }
        void LeaveInstantly() override {}
        Routine Run() override {
            // Run is no coroutine itself, so this is checked at the moment the stack asks for the
            // body.
            EXPECT_TRUE(entered);
            ++chance.bodies;
            return Something();
        }

        Routine Change() {
            EXPECT_EQ(chance.changing++, 0);
            // An exit handler also runs when the change is terminated halfway. Without it,
            // TerminateAll during a change would leave the count raised, and the next change would
            // fail the check.
            co_yield OnExit([this] {
                --chance.changing;
                entered = true;
            });
            co_yield Something();
        }
        // Serves as body and as transition, so flows are pushed and terminated in the middle of a
        // change too. With 0 steps it ends without waiting.
        Routine Something() {
            if (chance.random.Range(0, 8) == 0)
                chance.flows.Push(std::make_shared<RandomFlow>(chance));
            if (chance.random.Range(0, 50) == 0) chance.flows.TerminateAll();
            for (int steps = chance.random.Range(0, 4); steps > 0; --steps) co_yield NextStep;
        }

        Chance& chance;
        bool entered = false;
    };

    for (int i = 0; i < 5000; ++i) {
        if (chance.random.Range(0, 5) == 0) flows.Push(std::make_shared<RandomFlow>(chance));
        FiberCtrl::Step();
    }
    // Makes sure that enough bodies have begun for the checks in them to mean something.
    EXPECT_GT(chance.bodies, 500);
    // Flows that are ending may still push others, so emptying the stack takes a while and has a
    // limit.
    for (int i = 0; i < 1000 && flows.Top(); ++i) FiberCtrl::Step();
    EXPECT_EQ(Stack(), " top -");
}

// While the top takes its time to leave, the flow below ends or another one is pushed.
TEST_F(FlowStackTest, NeverPutsAFlowOnTopThatHasEnded) {
    const auto a = Push<PlainFlow>("a");
    const auto b = Push<SlowFlow>("b", 1);
    for (int i = 0; i < 3; ++i) Next();
    // The body of b has ended, so b is out of the stack, yet it stays on top while it leaves.
    EXPECT_EQ(Stack(), "a top b");
    a->steps = 0;
    Next();
    Next();
    EXPECT_EQ(Stack(), " top -");

    // With 0 steps, c ends as soon as its body begins, so d arrives while c is leaving.
    Push<SlowFlow>("c", 0);
    for (int i = 0; i < 2; ++i) Next();
    Push<PlainFlow>("d");
    for (int i = 0; i < 3; ++i) Next();
    EXPECT_EQ(Stack(), "d top d");
}

TEST_F(FlowStackTest, PushesAndWaits) {
    Push<NotifiedFlow>("a");
    const Fiber waiting(flows.PushAndWait(std::make_shared<NotifiedFlow>("b", 1)));
    for (int i = 0; i < 2; ++i) EXPECT_FALSE(waiting.IsTerminated());
    Next();
    EXPECT_FALSE(waiting.IsTerminated());
    Next();
    Next();
    EXPECT_TRUE(waiting.IsTerminated());
    EXPECT_EQ(Stack(), "a top a");
}

TEST_F(FlowStackTest, PushAndWaitEndsWhenAllFlowsAreEnded) {
    const Fiber waiting(flows.PushAndWait(std::make_shared<NotifiedFlow>("a", 9)));
    Next();
    flows.TerminateAll();
    Next();
    // The wait ends although its flow was cut off long before its 9 steps were over.
    EXPECT_TRUE(waiting.IsTerminated());
}

TEST_F(FlowStackTest, FindsFlowsByKindFromBelow) {
    const auto a = Push<NotifiedFlow>("a"), b = Push<NotifiedFlow>("b");
    EXPECT_EQ(flows.Find<NotifiedFlow>(), a);
    // The search also takes a type that is no IFlow, and gives the lowest match.
    EXPECT_EQ(flows.Find<Named>()->name, "a");
    EXPECT_FALSE(flows.IsFlowInStack<SlowFlow>());
}

// The first flow ends all flows, itself included, and opens the next one from inside.
TEST_F(FlowStackTest, CanBeRestartedFromInside) {
    struct RestartingFlow : PlainFlow {
        FlowStack& flows;
        explicit RestartingFlow(FlowStack& flows) : PlainFlow("a"), flows(flows) {}
        Routine Run() override {
            flows.TerminateAll();
            flows.Push(std::make_shared<PlainFlow>("b"));
            AddToLog(name + "-goes");
            co_yield NextStep;
            AddToLog("NEVER");
        }
        void OnExit() override { flows.Push(std::make_shared<PlainFlow>("c")); }
    };
    flows.Push(std::make_shared<RestartingFlow>(flows));
    EXPECT_EQ(TakeLog(), "(-a)");
    // TerminateAll runs the exit handler, which pushes c, before the body goes on to push b; so c
    // lies below b. The ended body still runs to its next yield, but not beyond.
    EXPECT_EQ(Next(), "(-c) (cb) a-goes c-runs b-runs");
    EXPECT_EQ(Stack(), "cb top b");
}
