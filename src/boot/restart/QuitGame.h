// Asks whether the player wants to quit.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/flows/flow.h"
#include "story/customization/choosing/IAnswersWithFirstOption.h"
#include "ui/views/stack/GenericView.h"

#include <map>

struct IViewStack;

struct IQuitGameInvoker {
    virtual ~IQuitGameInvoker() = default;
    Event<> QuitGameInvoked;
};

// Add it to a node with a LifecycleBroadcaster. Buttons and the back key call "InvokeQuitGame".
class QuitGameInvoker : public Component, public IQuitGameInvoker {
public:
    void Actions(ActionList& a) override;
};

class QuitGameView : public GenericView, public IAnswersWithFirstOption {
public:
    void Actions(ActionList& a) override;
    void AnswerWithFirstOption() override { CancelClicked.Raise(); }
    Event<> CancelClicked, QuitClicked;
};

class QuitGameFlow : public IFlow {
public:
    explicit QuitGameFlow(IViewStack& viewStack) : viewStack_(viewStack) {}
    Routine Run() override;

private:
    IViewStack& viewStack_;
};

class QuitGameSystem : ComponentLifecycleHandler<IQuitGameInvoker> {
public:
    QuitGameSystem(IViewStack& viewStack, IFlowStack& flowStack)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          viewStack_(viewStack),
          flowStack_(flowStack) {}

private:
    void InitializeComponent(IQuitGameInvoker& invoker) override;
    void TeardownComponent(IQuitGameInvoker& invoker) override { invokers_.erase(&invoker); }
    void AskOnce();

    IViewStack& viewStack_;
    IFlowStack& flowStack_;
    std::map<const IQuitGameInvoker*, Connection> invokers_;
};
