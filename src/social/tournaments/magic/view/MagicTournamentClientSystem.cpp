#include "MagicTournamentClientSystem.h"

#include "mainflow/IMainFlowPlacementsInvoker.h"
#include "mainflow/IMainViewController.h"
#include "ui/views/stack/IViewStack.h"

namespace tournaments {
MagicTournamentClientSystem::MagicTournamentClientSystem(const MagicTournamentClientServices& s)
    : launcher(s.flows),
      timer(s.flows.system, s.screens.rewards, s.flows.repeatChecker),
      activator_(s.flows, s.screens.rewards, s.screens.repeater,
                 [&s] {
                     const IView* const view = s.viewStack.ForemostView();
                     return view && s.mainViews.IsMainView(*view) && !s.popUps.CanRun();
                 }),
      placement_(s.flows, launcher, s.screens.rewards, activator_),
      button_({s.flows, launcher, s.screens.rewards, s.screens.assets, s.buttonAnimators}) {
    s.timers.RegisterFeatureTimer(timer);
    s.activators.Register(activator_);
    s.placements.Register(placement_);
    s.sideButtons.Register(button_);
}
}  // namespace tournaments
