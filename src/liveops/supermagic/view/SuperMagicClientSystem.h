// Everything that players see of super magic.
#pragma once
#include "SuperMagicSideButton.h"
#include "SuperMagicViews.h"
#include "SuperMagicWidgets.h"
#include "board/boosters/IBoosterUtility.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "level/session/IConsequence.h"
#include "level/start/IPreAttemptRunner.h"

#include <map>

struct IFlowStack;

// While the player has the magic, each main level begins with it.
class SuperMagicRunBoosterFlow : public IMainPreAttemptRunnerSubFlow, IBoosterResultHandler {
public:
    explicit SuperMagicRunBoosterFlow(const ISuperMagic& superMagic) : superMagic_(superMagic) {}
    Routine Run(IBoosterUtility& boosterUtility) override;

private:
    void BoosterTriggered() override {}  // nothing is used up
    void BoosterCancelled() override {}

    const ISuperMagic& superMagic_;
};

// Warns players who give up a level that they'll lose the magic.
class SuperMagicConsequence : public IConsequence {
public:
    explicit SuperMagicConsequence(const ISuperMagic& superMagic) : superMagic_(superMagic) {}
    bool IsValid(const LevelPlayingContext& context) const override;
    Routine Show(IConsequenceView& view) override;

private:
    const ISuperMagic& superMagic_;
};

class SuperMagicInfoButtonWidgetHandler : ComponentLifecycleHandler<SuperMagicInfoButtonWidget> {
public:
    SuperMagicInfoButtonWidgetHandler(IFlowStack& flowStack, const SuperMagicViewServices& views);

private:
    void InitializeComponent(SuperMagicInfoButtonWidget& button) override;
    void TeardownComponent(SuperMagicInfoButtonWidget& button) override { pressed_.erase(&button); }

    IFlowStack& flowStack_;
    const SuperMagicViewServices views_;
    std::map<const SuperMagicInfoButtonWidget*, Connection> pressed_;
};

struct SuperMagicClientServices {
    IPlacementRunnableRegistry& placements;
    IFeatureSideButtonsRegistry& sideButtons;
    IFeatureSideButtonAnimatorRegistry& sideButtonAnimators;
    IConsequenceRegistry& consequences;
    IMainPreAttemptRunnerSubFlowRegistry& preAttemptFlows;
    IFlowStack& flowStack;
    ISuperMagic& superMagic;
    SuperMagicActivation& activation;
    SuperMagicViewServices& views;
};

class SuperMagicClientSystem {
public:
    explicit SuperMagicClientSystem(const SuperMagicClientServices& services);

private:
    SuperMagicSideButton sideButton_;
    SuperMagicItemActivatedViewPlacement arrival_;
    SuperMagicIntroViewPlacement intro_;
    SuperMagicRunBoosterFlow booster_;
    SuperMagicConsequence consequence_;
    const SuperMagicInfoButtonWidgetHandler infoButtons_;
    const Connection sideButtonPressed_;
};
