#include "SuperMagicClientSystem.h"

#include "engine/node/find_original.h"
#include "foundation/flows/flow.h"
#include "liveops/supermagic/SuperMagicFeature.h"

#include <algorithm>

Routine SuperMagicRunBoosterFlow::Run(IBoosterUtility& boosterUtility) {
    return superMagic_.IsSuperMagicAvailable()
               ? boosterUtility.TryPlaceAndRunBooster("DoubleMagic", *this)
               : Routine();
}

bool SuperMagicConsequence::IsValid(const LevelPlayingContext& context) const {
    return FlowContextMatching::IsMainFlow(context) && superMagic_.IsSuperMagicAvailable();
}

Routine SuperMagicConsequence::Show(IConsequenceView& view) {
    if (const Node* const original = FindOriginal("SuperMagic/SuperMagicConsequenceWidget"))
        view.AddConsequence(original->Copy());
    return {};
}

// ---------------------------------------------------------------- views that the player opens
static void ShowOnce(IFlowStack& flowStack, const char* path, const SuperMagicViewServices& views) {
    const auto isShown = [path](const std::shared_ptr<IFlow>& flow) {
        const auto* const shown = dynamic_cast<const SuperMagicViewFlow*>(flow.get());
        return shown && shown->Shows(path);
    };
    if (std::ranges::none_of(flowStack.TraverseStack(), isShown))
        flowStack.Push(std::make_shared<SuperMagicViewFlow>(path, views.viewPresentation,
                                                            views.levelFlowStarter));
}

SuperMagicInfoButtonWidgetHandler::SuperMagicInfoButtonWidgetHandler(
    IFlowStack& flowStack, const SuperMagicViewServices& views)
    : ComponentLifecycleHandler(InitializationTiming::Creation),
      flowStack_(flowStack),
      views_(views) {}

void SuperMagicInfoButtonWidgetHandler::InitializeComponent(SuperMagicInfoButtonWidget& button) {
    pressed_[&button] =
        button.Pressed.Connect([this] { ShowOnce(flowStack_, SuperMagicViewFlow::info, views_); });
}

// ---------------------------------------------------------------- the module
SuperMagicClientSystem::SuperMagicClientSystem(const SuperMagicClientServices& s)
    : sideButton_(s.superMagic, s.activation, s.sideButtonAnimators),
      arrival_(s.views, s.superMagic),
      intro_(s.views, s.activation, sideButton_),
      booster_(s.superMagic),
      consequence_(s.superMagic),
      infoButtons_(s.flowStack, s.views),
      sideButtonPressed_(sideButton_.Pressed.Connect(
          [&s] { ShowOnce(s.flowStack, SuperMagicViewFlow::intro, s.views); })) {
    s.placements.Register(arrival_);
    s.sideButtons.Register(sideButton_);
    s.placements.Register(intro_);
    s.preAttemptFlows.Register(booster_);
    s.consequences.Register(consequence_);
}
