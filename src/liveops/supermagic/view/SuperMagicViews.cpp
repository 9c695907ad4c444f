#include "SuperMagicViews.h"

#include "SuperMagicSideButton.h"
#include "foundation/flows/run_flow.h"
#include "level/session/ILevelFlowStarter.h"
#include "liveops/supermagic/SuperMagicFeature.h"
#include "ui/views/stack/ShowUntil.h"

Routine SuperMagicViewFlow::Run() {
    const Ref<SuperMagicView> view = CreateView<SuperMagicView>(path_);
    const ViewAnswer<bool> plays{{view->PlayClicked, true}, {view->CloseClicked, false}};
    co_yield ShowUntil(viewPresentation_, view, plays);
    startsNextLevel_.value = plays.ValueOr(false);
    if (startsNextLevel_) levelFlowStarter_.StartNextLevel();
}

Routine SuperMagicIntroViewPlacement::Run(IPlacementViewMediator&,
                                          EnumeratorResult<bool> breakFlow) {
    if (activation_.TryDeactivate() || !activation_.TryActivate()) co_return;
    co_yield sideButton_.BreakChains();
    co_yield RunFlow(std::make_shared<SuperMagicViewFlow>(SuperMagicViewFlow::intro,
                                                          services_.viewPresentation,
                                                          services_.levelFlowStarter, breakFlow));
}

SuperMagicItemActivatedViewPlacement::SuperMagicItemActivatedViewPlacement(
    const SuperMagicViewServices& services, ISuperMagic& superMagic)
    : services_(services),
      acquired_(superMagic.SuperMagicAcquired.Connect([this] { mustShowItemAcquired_ = true; })),
      lost_(superMagic.SuperMagicLost.Connect([this] { mustShowItemAcquired_ = false; })) {}

Routine SuperMagicItemActivatedViewPlacement::Run(IPlacementViewMediator&) {
    if (!std::exchange(mustShowItemAcquired_, false)) co_return;
    co_yield RunFlow(std::make_shared<SuperMagicViewFlow>(
        SuperMagicViewFlow::itemActivated, services_.viewPresentation, services_.levelFlowStarter));
}
