#include "LumoraEocTournamentClientSystem.h"

#include "foundation/fibers/fiber_ctrl.h"

namespace tournaments {
LumoraEocTournamentClientSystem::LumoraEocTournamentClientSystem(
    const LumoraEocTournamentClientServices& s)
    : services_(s),
      endFlow_(s.flows),
      timer_(s.flows.system.activation),
      placement_(s.flows, endFlow_),
      button_(s.flows.system.activation, s.flows.assets),
      buttons_({s.flows.system, s.mainProgression, [this] {
                    if (Routine flow = StartFlow()) FiberCtrl::Pool().Run(std::move(flow));
                }}) {
    s.timers.RegisterFeatureTimer(timer_);
    s.placements.Register(placement_);
    s.sideButtons.Register(button_);
}

Routine LumoraEocTournamentClientSystem::StartFlow() {
    return services_.flowStack.IsFlowInStack<LumoraEocTournamentFlow>()
               ? Routine()
               : services_.flowStack.PushAndWait(
                     std::make_shared<LumoraEocTournamentFlow>(services_.flows, endFlow_));
}
}  // namespace tournaments
